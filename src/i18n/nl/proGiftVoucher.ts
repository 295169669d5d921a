export default {
  allow: {
    templates: 'Aangeboden ontwerpen',
  },
  template: {
    name: 'Ontwerp ${number}',
    selection: {
      information: 'Er moet minstens één ontwerp geselecteerd blijven',
    },
  },
};
