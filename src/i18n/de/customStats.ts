/**
 * Texts for choosing a period and a customer group; "nur neue" narrows a group to new customers.
 */
export default {
  from: 'Vom',
  to: 'bis',
  allCustomers: 'Alle Kunden',
  allNewCustomers: 'Alle Kunden - nur neue',
  newWomen: 'Frauen - nur neue',
};
