export default {
  withdrawalVATRate: 'Grund und MwSt.-Satz',
};
