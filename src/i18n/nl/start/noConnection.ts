export default {
  footer: 'Werk gewoon verder: uw wijzigingen blijven bewaard en worden verzonden zodra de verbinding terug is.',
  registerFooter:
    'Zonder verbinding kan er niet worden afgerekend en kan de kassa niet worden geopend of afgesloten. Al het andere blijft bewaard en wordt verzonden zodra de verbinding terug is.',
  since: 'Al ${minutesSinceLastConnection} geen verbinding',
  stepOne: '1. Controleer of de wifi van de tablet aanstaat.',
  stepTwo: '2. Trek de stekker van de router uit, wacht tien seconden en steek hem weer in.',
};
