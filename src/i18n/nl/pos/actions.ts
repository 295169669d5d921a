export default {
  openCashDrawer: 'Kassalade openen',
};
