/**
 * French texts for merging two customer records, including the message for a failed merge.
 */
export default {
  cancel: 'Ignorer',
  error: {
    webFusion: {
      text: "Les deux fiches n'ont pas pu être fusionnées. Vérifiez la connexion et réessayez.",
    },
  },
  result: 'Résultat',
  submit: 'Fusionner',
};
