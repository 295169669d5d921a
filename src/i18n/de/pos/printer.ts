export default {
  error: {
    title: 'Der Drucker ist nicht erreichbar',
    hint_0: 'Prüfen Sie der Reihe nach:',
    hint_1: 'Das Tablet ist mit dem Netz des Salons verbunden.',
    hint_2: 'Die Adresse des Druckers ist auf dem Server richtig eingestellt.',
    hint_3: 'Der Drucker ist angeschlossen und eingeschaltet.',
    hint_4: 'Im Papierfach liegt Papier, und es ist geschlossen.',
    hint_5: 'Schalten Sie den Drucker aus und wieder ein, und versuchen Sie es noch einmal.',
    hint_6: 'Bleibt das Problem bestehen, rufen Sie unseren Kundenservice an.',
  },
  ticket: { title: 'Beleg', print: 'Drucken' },
};
