/**
 * Greets in French by name: "Studio" gives "Bienvenue chez Studio".
 */
export default {
  welcome: 'Bienvenue chez ${name}',
};
