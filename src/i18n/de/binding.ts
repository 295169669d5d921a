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
    updateFuture: 'Diesen und alle folgenden',
    updateInstance: 'Nur diesen',
    updateRrule: 'Alle Termine',
  },
  rruleUpdatePrompt: {
    text: 'Diese Zuordnung wiederholt sich. Was möchten Sie ändern?',
    title: {
      create: 'Neue Zuordnung',
      edit: 'Zuordnung ändern',
    },
    updateFuture: 'Diesen und alle folgenden',
    updateInstance: 'Nur diesen',
    updateRrule: 'Alle Termine',
  },
};
