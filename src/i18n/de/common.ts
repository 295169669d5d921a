export default {
  at: 'um',
  atTime: '${date} um ${time}',
  gender: { all: 'Alle Kunden', female: 'Frauen', kids: 'Kinder', male: 'Männer' },
  submit: 'Bestätigen',
};
