export default {
  refused: {
    receipt: "Un ticket n'a pas été accepté",
    register: "Une opération de caisse n'a pas été acceptée",
    calendar: "Une modification de l'agenda n'a pas été acceptée",
    customer: "Une modification d'une fiche client n'a pas été acceptée",
    product: "Une modification d'un produit n'a pas été acceptée",
    voucher: "Une modification d'un bon ou d'un forfait n'a pas été acceptée",
    salon: "Une modification de l'établissement n'a pas été acceptée",
    other: "Une modification n'a pas été acceptée",
    body: 'Elle reste gardée sur cette tablette et sera envoyée de nouveau à votre prochaine connexion.',
  },
  storageFull: {
    title: 'La mémoire de la tablette est pleine',
    body: "Gardez cette page ouverte jusqu'au retour de la connexion : les dernières saisies seraient perdues. Puis libérez de la place.",
  },
};
