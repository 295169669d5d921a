export default {
  noOfflineRefund:
    'Sans connexion, les rendez-vous de ce ticket ne peuvent pas être chargés : il ne peut pas être annulé.',
};
