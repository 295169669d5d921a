/**
 * Folds payment and payout statuses into fewer Dutch labels: `paid`, `payment` and `charge` all
 * show "Betaald", and three refund keys show "Terugbetaald".
 */
export default {
  paid: 'Betaald',
  payment: 'Betaald',
  charge: 'Betaald',
  refund: 'Terugbetaald',
  payment_refund: 'Terugbetaald',
  repaid: 'Terugbetaald',
  adjustment: 'Kosten teruggegeven',
  in_transit: 'Onderweg',
  pending: 'In afwachting',
  canceled: 'Geannuleerd',
  failed: 'Mislukt',
};
