/**
 * Forms one German sentence from two pieces, so that "hier" can be styled or tapped separately;
 * manageText1 keeps its trailing space for the join.
 */
export default {
  manageText1: 'Um Ihre Website zu verwalten, melden Sie sich am Computer in Ihrem Brivane-Bereich an oder tippen Sie ',
  manageText2: 'hier',
};
