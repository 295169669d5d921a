export default {
  deferredPaymentTitle: {
    paid: 'Rate kassiert',
    unpaid: 'Als unbezahlt markiert',
    failed: 'Der Vorgang wurde nicht gespeichert. Bitte versuchen Sie es erneut.',
  },
  deferredPaymentBody: {
    paid: 'Die Zahlung ist in der heutigen Kasse verbucht.',
    unpaid: 'Die offenen Raten werden nicht mehr erwartet.',
  },
};
