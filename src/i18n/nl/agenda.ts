/**
 * Dutch agenda greeting; plain quotes keep `${name}` literal, as a placeholder to be filled later.
 */
export default {
  welcome: 'Welkom bij ${name}',
};
