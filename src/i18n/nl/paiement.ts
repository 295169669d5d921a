export default {
  online_paymentLabel: 'Online laten betalen bij het boeken',
  online_paymentLabelActivated: 'Wordt online betaald bij het boeken',
  statusLabel: 'Status',
};
