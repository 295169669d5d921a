export default {
  apt: 'Termine:',
  bothAppointments: 'Die Termine beider Karteien bleiben erhalten und stehen gemeinsam beim zusammengeführten Kunden.',
  bothLoyaltyCards:
    'Die Treuekarten beider Karteien bleiben erhalten. Haben beide dieselbe Karte, werden Punkte und Guthaben addiert.',
  customerInfos: 'Kundeninformationen:',
  cures: 'Beauty-Pakete:',
  curesPreserved: 'Die Beauty-Pakete beider Karteien bleiben erhalten.',
  duplicatesDetected:
    'Diese Kunden sind vermutlich doppelt angelegt. Wählen Sie aus, welche Angaben bleiben sollen, und führen Sie die beiden zusammen.',
  forInfo:
    'Hier erscheinen nur Kunden mit ähnlichem Namen, gleicher Telefonnummer oder gleicher E-Mail-Adresse. Zwei online angelegte Konten werden nie zusammengeführt.',
  ifTooManyDuplicates:
    'Wenn es sehr viele sind, melden Sie sich bei uns: Wir können alle auf einmal zusammenführen. Das lässt sich nicht rückgängig machen.',
  infosConcatened: 'Die Notizen beider Karteien bleiben erhalten, eine nach der anderen.',
  knowMore: 'Mehr erfahren',
  loyaltyCard: 'Treuekarten:',
  mask: 'Ausblenden',
  moreInfo: 'Was beim Zusammenführen mit den Angaben geschieht:',
  noMoreDuplicate: 'Ihre Kundenkartei enthält keine doppelten Einträge mehr.',
};
