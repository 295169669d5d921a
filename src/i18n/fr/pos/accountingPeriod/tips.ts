/**
 * French headings for tips per staff member; resources labels the unassigned ones.
 */
export default {
  calendar: 'Collaborateur',
  calendarTotal: 'Pourboire Total (Nbre)',
  notLoaded: "Les pourboires n'ont pas pu être chargés. Vérifiez la connexion et réessayez.",
  resources: 'Non attribués',
  total: 'Total',
};
