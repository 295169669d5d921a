export default {
  withdrawalVATRate: 'Reden en btw-tarief',
};
