/*
 * Holds the wording for resetting a password in French, German and Dutch: the form that asks for
 * an address, the form for the new password, the refusals, and the message that carries the link.
 * The entries are plain strings except the body of the message, which is a function because the
 * link goes inside the text. Nothing is checked or sent here; the table is indexed by language and
 * its fields are read as they stand.
 */
import type { Language } from '../../src/i18n/languages';

interface ResetTexts {
  title: string;
  askEmail: string;
  email: string;
  send: string;
  sent: string;
  unknownEmail: string;
  /**
   * An unfinished sentence: the three versions end in a preposition (pour, für, voor), so the
   * account it is about has to follow.
   */
  choose: string;
  password: string;
  repeat: string;
  save: string;
  saved: string;
  open: string;
  /**
   * The minimum of 6 characters is part of the sentence in each language, so another minimum means
   * changing three texts.
   */
  weak: string;
  different: string;
  expired: string;
  tooMany: string;
  mailSubject: string;
  /**
   * The link goes into the body as it is given, neither encoded nor completed, so it has to be a
   * full address.
   */
  mail(link: string): string;
}

/**
 * The Record type makes the compiler refuse a table that lacks a language or a field.
 */
export const resetTexts: Record<Language, ResetTexts> = {
  fr: {
    title: 'Réinitialiser le mot de passe',
    askEmail: 'Indiquez votre adresse e-mail. Vous recevrez un lien pour choisir un nouveau mot de passe.',
    email: 'Adresse e-mail',
    send: 'Recevoir le lien',
    sent: 'Le lien a été envoyé. Consultez votre messagerie.',
    unknownEmail: "Aucun compte n'utilise cette adresse.",
    choose: 'Choisissez un nouveau mot de passe pour',
    password: 'Nouveau mot de passe',
    repeat: 'Confirmez le mot de passe',
    save: 'Enregistrer',
    saved: 'Votre mot de passe a été changé. Connectez-vous avec le nouveau.',
    open: 'Ouvrir BrivanePro',
    weak: 'Le mot de passe doit compter au moins 6 caractères.',
    different: 'Les deux mots de passe sont différents.',
    expired: "Ce lien n'est plus valable. Demandez-en un nouveau.",
    tooMany: 'Trop de demandes. Réessayez dans quelques minutes.',
    mailSubject: 'Votre mot de passe BrivanePro',
    // The hour is promised in words only; nothing here sets it. If the links get another lifetime,
    // this sentence has to change in each language.
    mail: (link) =>
      `Bonjour,\n\nPour choisir un nouveau mot de passe, ouvrez ce lien dans l'heure qui vient :\n\n${link}\n\nSi vous n'avez rien demandé, ignorez ce message : votre mot de passe reste le même.\n\nBrivanePro`,
  },
  de: {
    title: 'Passwort zurücksetzen',
    askEmail: 'Geben Sie Ihre E-Mail-Adresse ein. Sie erhalten einen Link, um ein neues Passwort zu wählen.',
    email: 'E-Mail-Adresse',
    send: 'Link anfordern',
    sent: 'Der Link wurde gesendet. Bitte prüfen Sie Ihr Postfach.',
    unknownEmail: 'Zu dieser Adresse gibt es kein Konto.',
    choose: 'Wählen Sie ein neues Passwort für',
    password: 'Neues Passwort',
    repeat: 'Passwort wiederholen',
    save: 'Speichern',
    saved: 'Ihr Passwort wurde geändert. Melden Sie sich mit dem neuen an.',
    open: 'BrivanePro öffnen',
    weak: 'Das Passwort muss mindestens 6 Zeichen lang sein.',
    different: 'Die beiden Passwörter sind verschieden.',
    expired: 'Dieser Link ist nicht mehr gültig. Fordern Sie einen neuen an.',
    tooMany: 'Zu viele Anfragen. Versuchen Sie es in einigen Minuten noch einmal.',
    mailSubject: 'Ihr Passwort für BrivanePro',
    // Blank lines keep the link on a line of its own, so no punctuation touches it.
    mail: (link) =>
      `Guten Tag,\n\num ein neues Passwort zu wählen, öffnen Sie innerhalb einer Stunde diesen Link:\n\n${link}\n\nWenn Sie das nicht angefordert haben, können Sie diese Nachricht ignorieren: Ihr Passwort bleibt, wie es ist.\n\nBrivanePro`,
  },
  nl: {
    title: 'Wachtwoord opnieuw instellen',
    askEmail: 'Vul uw e-mailadres in. U ontvangt een link om een nieuw wachtwoord te kiezen.',
    email: 'E-mailadres',
    send: 'Link aanvragen',
    sent: 'De link is verstuurd. Kijk in uw mailbox.',
    unknownEmail: 'Er is geen account met dit adres.',
    choose: 'Kies een nieuw wachtwoord voor',
    password: 'Nieuw wachtwoord',
    repeat: 'Herhaal het wachtwoord',
    save: 'Opslaan',
    saved: 'Uw wachtwoord is gewijzigd. Meld u aan met het nieuwe.',
    open: 'BrivanePro openen',
    weak: 'Het wachtwoord moet minstens 6 tekens hebben.',
    different: 'De twee wachtwoorden zijn verschillend.',
    expired: 'Deze link is niet meer geldig. Vraag een nieuwe aan.',
    tooMany: 'Te veel aanvragen. Probeer het over enkele minuten opnieuw.',
    mailSubject: 'Uw wachtwoord voor BrivanePro',
    mail: (link) =>
      `Beste,\n\nOpen binnen een uur deze link om een nieuw wachtwoord te kiezen:\n\n${link}\n\nHeeft u dit niet aangevraagd? Dan kunt u dit bericht negeren: uw wachtwoord blijft hetzelfde.\n\nBrivanePro`,
  },
};
