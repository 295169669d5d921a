export default {
  failed: "La vente n'a pas pu être enregistrée. Veuillez réessayer.",
  notKept: "La mémoire de la tablette est pleine : la vente n'a pas été enregistrée.",
  notRefunded: "Le montant conservé n'a pas pu être encaissé : le client n'a pas été remboursé.",
  visitIsCashed: 'Ce rendez-vous a déjà été encaissé.',
};
