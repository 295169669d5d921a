/**
 * Greeting whose ${name} stays literal here, because ordinary quotes do not interpolate.
 */
export default {
  welcome: 'Willkommen bei ${name}',
};
