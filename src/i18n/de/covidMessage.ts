/**
 * Texts for a salon's message that online bookers see once they have picked a time. The
 * remainingChars forms depend on the count: 1 has a singular, zero announces the limit, and 12
 * gives "Noch 12 Zeichen".
 */
export default {
  errors: {
    MISSING_MESSAGE_ERROR: 'Geben Sie eine Nachricht ein oder schalten Sie sie aus',
  },
  info2:
    'Wer online bucht, kann eine Nachricht von Ihnen lesen. Sie erscheint, sobald der Kunde die Uhrzeit gewählt hat.',
  isActive2: 'Die Nachricht auf meiner Brivane-Seite anzeigen',
  isActiveStatus: 'SICHTBARKEIT',
  message2: 'NACHRICHT',
  remainingChars_one: 'Noch 1 Zeichen',
  remainingChars_other: 'Noch ${remaining} Zeichen',
  remainingChars_zero: 'Länger darf der Text nicht sein',
};
