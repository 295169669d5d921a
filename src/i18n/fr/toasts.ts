export default {
  deferredPaymentTitle: {
    paid: 'Échéance encaissée',
    unpaid: 'Déclaré impayé',
    failed: "L'opération n'a pas été enregistrée. Veuillez réessayer.",
  },
  deferredPaymentBody: {
    paid: 'Le paiement est enregistré dans la caisse du jour.',
    unpaid: 'Les échéances restantes ne sont plus attendues.',
  },
};
