/**
 * Dutch explanation of online gift cards. `explanation` introduces the three dashed cases, which
 * should stay together and in order: prepaid online booking, paying in the salon with the code,
 * and paying the difference for a dearer service.
 */
export default {
  canActivate: 'In uw professionele omgeving kiest u welke diensten cadeau gedaan kunnen worden.',
  case1: '– Online geboekt: de gekregen dienst is al betaald.',
  case2: '– In het salon: u rekent af met de code van de bon.',
  case3: '– Een duurdere dienst: de klant betaalt het verschil.',
  conditions: 'Voorwaarden',
  explanation: 'Wie de cadeaubon krijgt, gebruikt hem op drie manieren:',
  functioning: 'Online cadeaubonnen',
  month: 'maanden',
  validityPeriod: 'Gekregen diensten blijven geldig',
  weeklyPayments: 'Het geld van de verkochte bonnen komt elke week op uw bankrekening.',
};
