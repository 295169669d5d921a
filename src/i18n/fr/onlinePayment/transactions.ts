/**
 * French notice that a year's transactions are not listed but can be exported by e-mail.
 */
export default {
  over1Month: "Les transactions d'une année ne s'affichent pas ici. Exportez-les pour les recevoir par e-mail.",
};
