/**
 * Words the German switch for the waiting list, its current state and the toasts after a change.
 * The name activated occurs twice: at the top it is a state label, under toast it is an object.
 * The settings toast has a title where the other two have text.
 */
export default {
  activateQuestionTitle: 'Möchten Sie die Warteliste einschalten?',
  activated: 'Eingeschaltet',
  deactivated: 'Ausgeschaltet',
  title: 'Warteliste einschalten',
  toast: {
    activated: { text: 'Sie haben die Warteliste eingeschaltet.' },
    deactivated: { text: 'Sie haben die Warteliste ausgeschaltet.' },
    settings: { title: 'Einstellungen gespeichert' },
  },
};
