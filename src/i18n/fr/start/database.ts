/**
 * Words the notices for data that could not be stored or sent. Under refused, there is a title for
 * each kind of data, other covers the rest, and body is the shared explanation that the entry
 * stays on the tablet and is sent again at the next sign-in. lostReceipt is different: that sale
 * must be typed in again, so ${amount} and ${time} help to identify it.
 */
export default {
  refused: {
    receipt: "Un ticket n'a pas été accepté",
    register: "Une opération de caisse n'a pas été acceptée",
    calendar: "Une modification de l'agenda n'a pas été acceptée",
    customer: "Une modification d'une fiche client n'a pas été acceptée",
    product: "Une modification d'un produit n'a pas été acceptée",
    voucher: "Une modification d'une carte cadeau ou d'une cure n'a pas été acceptée",
    salon: "Une modification de l'établissement n'a pas été acceptée",
    other: "Une modification n'a pas été acceptée",
    body: 'La saisie reste sur cette tablette et sera envoyée de nouveau quand vous vous reconnecterez à votre compte.',
  },
  lostReceipt:
    "Un ticket de ${amount}, du ${time}, n'a pas pu être enregistré : sa journée de caisse n'existe plus. Saisissez de nouveau cette vente.",
  storageFull: {
    title: 'La mémoire de la tablette est pleine',
    body: "Gardez cette page ouverte jusqu'au retour de la connexion, sinon les dernières saisies seront perdues. Libérez ensuite de la place.",
  },
};
