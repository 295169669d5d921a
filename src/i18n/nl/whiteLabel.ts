/**
 * One Dutch sentence in two pieces; the first ends in a space for the second.
 */
export default {
  manageText1: 'Om uw website te beheren, meldt u zich op uw computer aan bij uw Brivane-omgeving of tikt u ',
  manageText2: 'hier',
};
