/**
 * Labels French statistics filters; "Du" and "au" differ in case because they frame one date
 * range.
 */
export default {
  from: 'Du',
  to: 'au',
  allCustomers: 'Tous clients',
  allNewCustomers: 'Tous clients - nouveaux uniquement',
  newWomen: 'Femmes - nouveaux uniquement',
};
