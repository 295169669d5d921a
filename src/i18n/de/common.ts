export default {
  at: 'um',
  gender: { all: 'Alle Kunden', female: 'Frauen', kids: 'Kinder', male: 'Männer' },
  submit: 'Bestätigen',
};
