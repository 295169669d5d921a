/**
 * Confirms saved settings, deleted appointments and instalment outcomes in French. The three
 * appointment bodies all state that the client has been refunded, so they fit only cases where the
 * money really goes back. deferredPaymentTitle.failed has no matching body, because its title
 * already holds the full message and the advice to retry.
 */
export default {
  paramsSavedTitle: 'Sauvegarde effectuée',
  paramsSavedBody: 'Vos modifications ont bien été prises en compte.',
  appointmentDeletedTitle: 'Rendez-vous supprimé',
  prePayedAppointmentDeletedBody: "Le client a été remboursé de ce qu'il avait payé en ligne.",
  nullCancelRateAppointmentBody: "Aucuns frais d'annulation ne s'appliquent : le client a été remboursé.",
  nullNoShowRateAppointmentTitle: 'Client non venu',
  nullNoShowRateAppointmentBody: "Aucuns frais ne s'appliquent : le client a été remboursé.",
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
