export default {
  multi: { switch: 'Mehrere Mitarbeiter gleichzeitig' },
  peopleRequired: 'Benötigte Mitarbeiter',
  ressourcesRequired: 'Benötigte Kabinen oder Geräte',
};
