/**
 * Labels the toolbar controls in French; leftPanel names both directions because one text covers
 * showing and hiding.
 */
export default {
  hide: 'MASQUER',
  leftPanel: 'Afficher ou masquer le menu',
};
