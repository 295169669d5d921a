export default {
  footer: 'Werk gewoon verder: uw wijzigingen blijven bewaard en worden verzonden zodra de verbinding terug is.',
  since: 'Al ${minutesSinceLastConnection} geen verbinding',
  stepOne: '1. Controleer of de wifi van de tablet aanstaat.',
  stepTwo: '2. Trek de stekker van de router uit, wacht tien seconden en steek hem weer in.',
};
