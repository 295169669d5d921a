/**
 * Dutch labels for a component gallery showing inputs and calls.
 */
export default {
  calls: 'Aanroepen',
  inputs: 'Invoer',
  newLook: 'Nieuwe weergave',
  title: 'Componentengalerij',
};
