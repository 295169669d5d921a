export default {
  failed: "La vente n'a pas pu être enregistrée. Veuillez réessayer.",
  notKept: "La mémoire de la tablette est pleine : la vente n'a pas été enregistrée.",
  notRefunded: "Le montant conservé n'a pas pu être encaissé : le client n'a pas été remboursé.",
  packageIsSpent:
    "La cure a été utilisée entre-temps et n'a plus assez de séances. Retirez-la et choisissez un autre règlement.",
  visitIsCashed: 'Ce rendez-vous a déjà été encaissé.',
  voucherIsSpent:
    'La carte cadeau a été utilisée entre-temps et ne suffit plus. Retirez-la et choisissez un autre règlement.',
};
