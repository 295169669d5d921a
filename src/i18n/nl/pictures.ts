/**
 * Dutch help on managing photos. `handle` breaks off after "tikt u", so `here` completes the
 * sentence as a separate piece.
 */
export default {
  handle: "Om uw foto's te beheren, meldt u zich op uw computer aan bij uw Brivane-omgeving of tikt u",
  here: 'hier',
  howToUseHeader: "Hoe voegt u foto's toe?",
  howToUseTextTab: "Uw eigen foto's voegt u toe in de mobiele app, onder “Foto's toevoegen”.",
};
