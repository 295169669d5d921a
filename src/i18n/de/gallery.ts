/**
 * Texts of a component gallery, with labels for calls and inputs.
 */
export default {
  calls: 'Aufrufe',
  inputs: 'Eingaben',
  newLook: 'Neues Aussehen',
  title: 'Komponentengalerie',
};
