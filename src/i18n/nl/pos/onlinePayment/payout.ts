export default {
  details: 'Details van de uitbetaling',
  explanation: 'Wat uw klanten online betaald hebben, wordt elke week op uw bankrekening gestort.',
  export: 'Exporteren',
  tpeExplanation:
    'Wat uw klanten online en op de betaalterminal betaald hebben, wordt elke week op uw bankrekening gestort.',
};
