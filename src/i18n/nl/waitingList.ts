/**
 * Dutch texts for the waiting list: the question before switching it on, its two states and the
 * confirmations.
 */
export default {
  activateQuestionTitle: 'Wilt u de wachtlijst inschakelen?',
  activated: 'Ingeschakeld',
  deactivated: 'Uitgeschakeld',
  title: 'Wachtlijst inschakelen',
  toast: {
    activated: { text: 'U heeft de wachtlijst ingeschakeld.' },
    deactivated: { text: 'U heeft de wachtlijst uitgeschakeld.' },
    settings: { title: 'Instellingen opgeslagen' },
  },
};
