/**
 * Supplies the French text for signing in, signing up, resetting a password, choosing a business
 * and logging out. acceptCGV1 and acceptCGV2 are two halves of one sentence, so they must be
 * edited together and shown in that order. PASSWORD_WAS_RESET sits under error although it reports
 * a successful change and asks for a new sign-in. The text of UNKNOWN_ERROR speaks of an e-mail
 * that could not be sent, so it suits that step rather than a general failure. Ordinary quotes
 * leave ${tel}, ${appVersion} and ${email} as literal text to be filled later, so their names must
 * survive any rewording.
 */
export default {
  accMenu: {
    contactTelBis: '',
    contactTelDefault: '',
    customerContact: 'Service client : ${tel}',
    withoutCode: '',
  },
  appVersion: 'Version ${appVersion}',
  button: {
    nf525: 'Certificat NF525',
    acceptCGV1: "J'accepte les",
    acceptCGV2: "conditions générales d'utilisation",
    changeBusiness: "Changer d'établissement",
    logingIn: 'Connexion…',
    login: 'Se connecter',
    logout: 'Se déconnecter',
    signup: 'Créer mon compte',
    submitForgottenPassword: "Recevoir l'e-mail",
    submittingForgottenPassword: 'Envoi…',
  },
  error: {
    CGV_NOT_ACCEPTED: "Veuillez accepter les conditions générales d'utilisation.",
    INVALID_EMAIL_ERROR: "Cette adresse e-mail n'est pas valide.",
    MISSING_EMAIL_ERROR: 'Veuillez saisir votre adresse e-mail.',
    PASSWORD_CONFIRMATION_DOES_NOT_MATCH: 'Les deux mots de passe sont différents.',
    PASSWORD_WAS_RESET: 'Votre mot de passe a été modifié. Connectez-vous avec le nouveau.',
    SIGN_IN_HAS_ENDED:
      'Votre session a pris fin, sans doute parce que le mot de passe a été modifié. Reconnectez-vous.',
    TOO_MANY_ATTEMPTS: 'Trop de tentatives. Attendez quelques minutes, puis réessayez.',
    UNKNOWN_ERROR: "L'e-mail n'a pas pu être envoyé. Vérifiez l'adresse et la connexion, puis réessayez.",
    USER_NOT_CREATED:
      "Il n'y a pas d'invitation pour cette adresse e-mail. Demandez à votre établissement de vous inviter.",
    WEAK_PASSWORD: "Ce mot de passe est trop court : choisissez-en un d'au moins six caractères.",
    WRONG_CREDENTIALS: 'E-mail ou mot de passe incorrect.',
    NETWORK_ERROR: 'Pas de réponse du serveur. Vérifiez la connexion Internet, puis réessayez.',
    invalidPassword: 'Mot de passe incorrect.',
  },
  link: {
    login: 'Déjà inscrit ? Se connecter',
    logout: 'Se déconnecter',
    passwordForgotten: 'Mot de passe oublié ?',
    signup: 'Première connexion ?',
  },
  loading: {
    failed: "L'établissement n'a pas pu être ouvert",
    failedSubtitle: 'Vérifiez la connexion Internet, puis réessayez.',
    retry: 'Réessayer',
  },
  placeholder: {
    choosePassword: 'Choisissez un mot de passe',
    email: 'Adresse e-mail',
    password: 'Mot de passe',
    passwordConfirmation: 'Confirmez le mot de passe',
  },
  prompt: {
    confirmChangeBusiness: "Voulez-vous changer d'établissement ?",
    confirmLogout: 'Voulez-vous vous déconnecter ?',
    confirmPassword: 'Le mot de passe de ${email} a été modifié. Saisissez le nouveau mot de passe pour continuer.',
    noOfflineChangeBusiness: "Une connexion Internet est nécessaire pour changer d'établissement.",
    noOfflineLogout:
      'Une connexion Internet est nécessaire pour vous déconnecter : sans elle, vous ne pourriez plus vous reconnecter.',
    passwordForgotten:
      'Indiquez votre adresse e-mail : nous vous enverrons un lien pour choisir un nouveau mot de passe.',
    success: "C'est envoyé ! Ouvrez l'e-mail et suivez le lien pour choisir un nouveau mot de passe.",
  },
  selectBusiness: 'Quel établissement voulez-vous ouvrir ?',
  welcome: 'Bienvenue',
};
