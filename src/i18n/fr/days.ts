export default {
  long: {
    monday: 'Lundi',
    tuesday: 'Mardi',
    wednesday: 'Mercredi',
    thursday: 'Jeudi',
    friday: 'Vendredi',
    saturday: 'Samedi',
    sunday: 'Dimanche',
  },
  short: {
    monday: 'Lun.',
    tuesday: 'Mar.',
    wednesday: 'Mer.',
    thursday: 'Jeu.',
    friday: 'Ven.',
    saturday: 'Sam.',
    sunday: 'Dim.',
  },
  veryShort: {
    monday: 'L',
    tuesday: 'M',
    wednesday: 'M',
    thursday: 'J',
    friday: 'V',
    saturday: 'S',
    sunday: 'D',
  },
};
