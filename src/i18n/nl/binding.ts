/**
 * Dutch texts for linking employees, cabins and services, where a link may repeat. Editing and
 * deleting each have their own prompt with the same three scopes: this occurrence, this and the
 * following ones, or the whole series. The scope labels are duplicated in both prompts, so a
 * change of wording must be made twice.
 */
export default {
  isGone: 'Deze koppeling is intussen verwijderd.',
  label: {
    people: 'Medewerkers',
    resources: 'Cabines',
    services: 'Diensten',
  },
  placeholder: {
    allServices: 'Alle diensten',
    people: 'Medewerkers kiezen',
    resources: 'Cabines kiezen',
  },
  rruleDeletePrompt: {
    text: 'Deze koppeling wordt herhaald. Wat wilt u verwijderen?',
    updateFuture: 'Deze en de volgende',
    updateInstance: 'Alleen deze',
    updateRrule: 'De hele reeks',
  },
  rruleUpdatePrompt: {
    text: 'Deze koppeling wordt herhaald. Wat wilt u wijzigen?',
    title: {
      create: 'Nieuwe koppeling',
      edit: 'Koppeling wijzigen',
    },
    updateFuture: 'Deze en de volgende',
    updateInstance: 'Alleen deze',
    updateRrule: 'De hele reeks',
  },
};
