export default {
  at: 'om',
  gender: { all: 'Alle klanten', female: 'Vrouwen', kids: 'Kinderen', male: 'Mannen' },
  submit: 'Bevestigen',
};
