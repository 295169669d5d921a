export default {
  failed: "La vente n'a pas pu être enregistrée. Veuillez réessayer.",
  notKept: "La mémoire de la tablette est pleine : la vente n'a pas été enregistrée.",
};
