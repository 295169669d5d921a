/**
 * Dutch texts explaining how duplicate customer records are found and merged. The label entries
 * pair with sentences on what happens to each kind of data: appointments and packages from both
 * records are kept, notes are placed one after the other, and balances are added when both hold
 * the same loyalty card. They also promise that two accounts created online are never merged and
 * warn that automatic bulk merging can't be undone, so the wording must stay in step with the
 * merge behaviour.
 */
export default {
  apt: 'Afspraken:',
  bothAppointments: 'de afspraken van beide fiches blijven behouden en staan samen bij de samengevoegde klant.',
  bothLoyaltyCards:
    'de klantenkaarten van beide fiches blijven behouden. Hebben beide dezelfde kaart, dan worden de punten en het tegoed opgeteld.',
  customerInfos: 'Klantgegevens:',
  cures: 'Pakketten:',
  curesPreserved: 'de pakketten van beide fiches blijven behouden.',
  duplicatesDetected:
    'Deze klanten staan waarschijnlijk dubbel in uw bestand. Kies welke gegevens u wilt behouden en voeg de twee fiches samen.',
  forInfo:
    'Hier verschijnen alleen klanten met een gelijkende naam, hetzelfde telefoonnummer of hetzelfde e-mailadres. Twee online aangemaakte accounts worden nooit samengevoegd.',
  ifTooManyDuplicates:
    'Zijn het er heel veel? Neem contact met ons op: wij kunnen ze allemaal automatisch samenvoegen. Dat kan niet ongedaan worden gemaakt.',
  infosConcatened: 'de notities van beide fiches blijven behouden, de ene na de andere.',
  knowMore: 'Meer informatie',
  loyaltyCard: 'Klantenkaarten:',
  mask: 'Verbergen',
  moreInfo: 'Wat er bij het samenvoegen met de gegevens gebeurt:',
  noMoreDuplicate: 'Uw klantenbestand bevat geen dubbele klanten meer.',
};
