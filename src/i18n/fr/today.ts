/**
 * Gives the French word for today, in double quotes because the word contains an apostrophe.
 */
export default "Aujourd'hui";
