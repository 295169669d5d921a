/**
 * Labels the staff and equipment a service needs. The key is spelled ressourcesRequired, and
 * lookups must match that spelling.
 */
export default {
  multi: { switch: 'Plusieurs collaborateurs en même temps' },
  peopleRequired: 'Collaborateurs nécessaires',
  ressourcesRequired: 'Cabines ou appareils nécessaires',
};
