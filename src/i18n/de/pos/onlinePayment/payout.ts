export default {
  details: 'Details der Auszahlung',
  explanation: 'Was Ihre Kunden online bezahlt haben, wird jede Woche auf Ihr Bankkonto überwiesen.',
  export: 'Exportieren',
  tpeExplanation:
    'Was Ihre Kunden online und am Kartenterminal bezahlt haben, wird jede Woche auf Ihr Bankkonto überwiesen.',
};
