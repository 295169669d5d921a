/**
 * Texts for assignments that tie staff, cabins and services together. A repeating one can be
 * changed or deleted in three reaches: this one, this and the following ones, or the whole series.
 * Both prompts word these choices alike, so a change to one belongs in the other.
 */
export default {
  isGone: 'Diese Zuordnung wurde inzwischen gelöscht.',
  label: {
    people: 'Mitarbeiter',
    resources: 'Kabinen',
    services: 'Leistungen',
  },
  placeholder: {
    allServices: 'Alle Leistungen',
    people: 'Mitarbeiter auswählen',
    resources: 'Kabinen auswählen',
  },
  rruleDeletePrompt: {
    text: 'Diese Zuordnung wiederholt sich. Was möchten Sie löschen?',
    updateFuture: 'Diese und alle folgenden',
    updateInstance: 'Nur diese',
    updateRrule: 'Die ganze Serie',
  },
  rruleUpdatePrompt: {
    text: 'Diese Zuordnung wiederholt sich. Was möchten Sie ändern?',
    title: {
      create: 'Neue Zuordnung',
      edit: 'Zuordnung ändern',
    },
    updateFuture: 'Diese und alle folgenden',
    updateInstance: 'Nur diese',
    updateRrule: 'Die ganze Serie',
  },
};
