export default {
  at: 'à',
  atTime: '${date} à ${time}',
  gender: { all: 'Tout type de client', female: 'Femme', kids: 'Enfants', male: 'Homme' },
  submit: 'Valider',
};
