export default {
  service: {
    labels: {
      hasSortedAttribution: 'Zufällige Zuteilung',
      hasSortedAttributionText:
        'Wer online bucht, ohne jemanden auszuwählen, kommt zufällig zu einem der freien Mitarbeiter. Ist dies ausgeschaltet, kommt er zum ersten freien Mitarbeiter in der Reihenfolge Ihrer Kalender.',
      hasSortedAttributionTitle: 'Zuteilung der Online-Termine',
      shortName: 'Kurzname',
    },
  },
  set: {
    buttons: {
      sortSets: 'Kategorien sortieren',
    },
  },
};
