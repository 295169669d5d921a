export default {
  noOfflineLoading: 'Sans connexion, les semaines passées ne peuvent pas être affichées.',
};
