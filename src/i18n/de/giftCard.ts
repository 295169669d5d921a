/**
 * Texts explaining online vouchers for services. explanation announces three ways of use and case1
 * to case3 list them, so a case added or removed changes that number too. In case3 the customer
 * pays the difference: 50 € towards a 70 € service leaves 20 €.
 */
export default {
  canActivate: 'Welche Leistungen verschenkt werden können, wählen Sie in Ihrem Online-Bereich.',
  case1: '– Online gebucht: Die verschenkte Leistung ist schon bezahlt.',
  case2: '– Im Salon: Sie lösen den Gutschein mit seinem Code ein.',
  case3: '– Eine teurere Leistung: Der Kunde zahlt den Unterschied.',
  conditions: 'Bedingungen',
  explanation: 'Wer den Gutschein bekommt, kann ihn auf drei Arten verwenden:',
  functioning: 'Onlinegutscheine',
  month: 'Monate',
  validityPeriod: 'Verschenkte Leistungen gelten',
  weeklyPayments: 'Das Geld der verkauften Gutscheine kommt jede Woche auf Ihr Bankkonto.',
};
