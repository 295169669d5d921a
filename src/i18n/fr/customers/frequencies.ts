export default {
  errorLoading: "Les données n'ont pas pu être chargées. Vérifiez la connexion et réessayez.",
};
