export default {
  openCashDrawer: 'Kassenschublade öffnen',
};
