/**
 * Texts for merging customers that were probably entered twice. They promise what a merge keeps:
 * the appointments, packages, notes and loyalty cards of both. If both hold the same card, points
 * and credit are added, so 30 and 20 points give 50. forInfo names the criteria for a match and
 * rules out merging two accounts created online, and ifTooManyDuplicates warns that a bulk merge
 * cannot be undone.
 */
export default {
  apt: 'Termine:',
  bothAppointments: 'Die Termine beider Kunden bleiben erhalten und stehen gemeinsam beim zusammengeführten Kunden.',
  bothLoyaltyCards:
    'Die Treuekarten beider Kunden bleiben erhalten. Haben beide dieselbe Karte, werden Punkte und Guthaben addiert.',
  customerInfos: 'Kundeninformationen:',
  cures: 'Beauty-Pakete:',
  curesPreserved: 'Die Beauty-Pakete beider Kunden bleiben erhalten.',
  duplicatesDetected:
    'Diese Kunden sind vermutlich doppelt angelegt. Wählen Sie aus, welche Angaben bleiben sollen, und führen Sie die beiden zusammen.',
  forInfo:
    'Hier erscheinen nur Kunden mit ähnlichem Namen, gleicher Telefonnummer oder gleicher E-Mail-Adresse. Zwei online angelegte Konten werden nie zusammengeführt.',
  ifTooManyDuplicates:
    'Wenn es sehr viele sind, melden Sie sich bei uns: Wir können alle auf einmal zusammenführen. Das lässt sich nicht rückgängig machen.',
  infosConcatened: 'Die Notizen beider Kunden bleiben erhalten, eine nach der anderen.',
  knowMore: 'Mehr erfahren',
  loyaltyCard: 'Treuekarten:',
  mask: 'Ausblenden',
  moreInfo: 'Was beim Zusammenführen mit den Angaben geschieht:',
  noMoreDuplicate: 'Ihre Kundenliste enthält keine doppelten Einträge mehr.',
};
