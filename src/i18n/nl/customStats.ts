/**
 * Dutch labels for a statistics period and its customer groups, including new customers only.
 */
export default {
  from: 'Van',
  to: 'tot',
  allCustomers: 'Alle klanten',
  allNewCustomers: 'Alle klanten - enkel nieuwe',
  newWomen: 'Vrouwen - enkel nieuwe',
};
