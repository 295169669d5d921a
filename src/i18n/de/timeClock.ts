export default {
  admin: {
    accessCode: 'Stempelcode',
    error: {
      alreadyUsed: 'Fehler: Dieser Code wird bereits verwendet',
      codeEmpty: 'Fehler: Bitte füllen Sie die Felder aus',
      differentCodes: 'Fehler: Die beiden Codes stimmen nicht überein',
    },
    newAccessCode: 'Neuer Stempelcode',
    title: { create: 'Stempelcode anlegen', edit: 'Stempelcode ändern' },
    verifyAccessCode: 'Stempelcode bestätigen',
  },
  calendar: {
    clockIn: {
      clockInProgress: 'Noch eingestempelt …',
      code: 'Geben Sie Ihren Stempelcode ein',
      error: { code: 'Stempelcode unbekannt' },
      isClockedIn: 'Eingestempelt',
      presence: 'Stempeln',
      totalDuration: 'Gesamt',
      worked: 'gearbeitet',
    },
  },
  code: {
    abortDelete:
      '${name} ist eingestempelt. Der Stempelcode kann erst gelöscht werden, wenn ${name} sich ausgestempelt hat.',
    abortDeleteSet:
      'Eine oder mehrere Personen sind eingestempelt. Die Kategorie kann erst gelöscht werden, wenn sie sich ausgestempelt haben.',
  },
  toast: {
    InProgressError: 'Eine laufende Stempelzeit kann nicht geändert werden. Bitte stempeln Sie zuerst aus.',
    closed: '${name} hat sich ausgestempelt',
    createCode: 'Der Stempelcode von ${name} wurde angelegt',
    deleteCode: 'Der Stempelcode von ${name} wurde gelöscht',
    open: '${name} hat sich eingestempelt',
    updateCode: 'Der Stempelcode von ${name} wurde geändert',
  },
};
