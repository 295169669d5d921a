export default {
  at: 'à',
  gender: { all: 'Tout type de client', female: 'Femme', kids: 'Enfants', male: 'Homme' },
  submit: 'Valider',
};
