/**
 * Names French input controls, such as date arrows, a number pad, a colour field and the password
 * toggle. The toggle needs two labels because its action reverses with the state.
 */
export default {
  color: 'Couleur',
  hidePassword: 'Masquer le mot de passe',
  hours: 'Heures',
  minutes: 'Minutes',
  nextDay: 'Jour suivant',
  nextMonth: 'Mois suivant',
  phoneCountry: 'Indicatif : ${country}',
  previousDay: 'Jour précédent',
  previousMonth: 'Mois précédent',
  removeLastDigit: 'Effacer le dernier chiffre',
  showPassword: 'Afficher le mot de passe',
};
