export default {
  admin: {
    accessCode: 'Code de pointage',
    error: {
      alreadyUsed: 'Erreur : ce code est déjà utilisé',
      codeEmpty: 'Erreur : merci de renseigner les champs',
      differentCodes: 'Erreur : les deux codes ne sont pas les mêmes',
    },
    newAccessCode: 'Nouveau code de pointage',
    title: { create: 'Créer le code de pointage', edit: 'Modifier le code de pointage' },
    verifyAccessCode: 'Vérifier le code de pointage',
  },
  calendar: {
    clockIn: {
      clockInProgress: 'Pointage en cours ...',
      code: 'Rentrez votre code de pointage',
      error: { code: 'Code pointage inconnu' },
      isClockedIn: 'Entrée pointée',
      presence: 'Pointage',
      totalDuration: 'Total',
      worked: 'travaillées',
    },
  },
  code: {
    abortDelete:
      '${name} a pointé une entrée. Une sortie doit être pointée avant de pouvoir supprimer le code de pointage.',
    abortDeleteSet:
      'Un ou plusieurs collaborateurs ont pointé une entrée. Ils doivent pointer une sortie avant que la catégorie puisse être supprimée.',
  },
  toast: {
    InProgressError: "Vous ne pouvez pas modifier un pointage en cours, merci d'enregistrer une sortie.",
    closed: '${name} a pointé une sortie',
    createCode: 'Le code de pointage pour ${name} est créé',
    deleteCode: 'Le code de pointage pour ${name} est supprimé',
    open: '${name} a pointé une entrée',
    updateCode: 'Le code de pointage pour ${name} est modifié',
  },
};
