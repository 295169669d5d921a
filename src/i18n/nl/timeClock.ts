export default {
  admin: {
    accessCode: 'Prikklokcode',
    error: {
      alreadyUsed: 'Fout: deze code wordt al gebruikt',
      codeEmpty: 'Fout: vul de velden in',
      differentCodes: 'Fout: de twee codes zijn niet dezelfde',
    },
    newAccessCode: 'Nieuwe prikklokcode',
    title: { create: 'Prikklokcode aanmaken', edit: 'Prikklokcode wijzigen' },
    verifyAccessCode: 'Prikklokcode bevestigen',
  },
  calendar: {
    clockIn: {
      clockInProgress: 'Nog ingeklokt…',
      code: 'Voer uw prikklokcode in',
      error: { code: 'Onbekende prikklokcode' },
      isClockedIn: 'Ingeklokt',
      presence: 'Prikklok',
      totalDuration: 'Totaal',
      worked: 'gewerkt',
    },
  },
  code: {
    abortDelete: '${name} is ingeklokt en moet eerst uitklokken voordat de prikklokcode verwijderd kan worden.',
    abortDeleteSet:
      'Een of meer medewerkers zijn ingeklokt. Ze moeten eerst uitklokken voordat de categorie verwijderd kan worden.',
  },
  toast: {
    InProgressError: 'Een lopende registratie kan niet worden gewijzigd. Klok eerst uit.',
    closed: '${name} heeft uitgeklokt',
    createCode: 'De prikklokcode van ${name} is aangemaakt',
    deleteCode: 'De prikklokcode van ${name} is verwijderd',
    open: '${name} heeft ingeklokt',
    updateCode: 'De prikklokcode van ${name} is gewijzigd',
  },
};
