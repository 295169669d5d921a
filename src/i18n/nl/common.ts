export default {
  at: 'om',
  atTime: '${date} om ${time}',
  gender: { all: 'Alle klanten', female: 'Vrouwen', kids: 'Kinderen', male: 'Mannen' },
  submit: 'Bevestigen',
};
