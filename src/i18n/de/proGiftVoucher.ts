export default {
  allow: {
    templates: 'Angebotene Motive',
  },
  template: {
    name: 'Motiv ${number}',
    selection: {
      information: 'Mindestens ein Motiv muss ausgewählt bleiben',
    },
  },
};
