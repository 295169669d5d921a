/*
 * Writes the message that tells a customer why a review was turned down. The reason is checked
 * against the texts first; then the salon's language chooses the words, and the salon's name goes
 * into subject, opening and signature. Nothing is sent here: the caller gets the message, or
 * `undefined`.
 */
import type { Language } from '../../src/i18n/languages';
import type { RejectionReason } from '../../src/reviews/records';
import type { Message } from '../outbox';
import type { Salon } from '../salons';

/** As the customer reads them. */
type Reason = Exclude<RejectionReason, 'unknownService'> | 'unknownServiceClient';

interface Texts {
  readonly subject: (salon: string) => string;
  readonly opening: (salon: string) => string;
  readonly reasons: Readonly<Record<Reason, string>>;
}

const texts: Readonly<Record<Language, Texts>> = {
  fr: {
    subject: (salon) => `Votre avis sur ${salon}`,
    // French puts a space before the colon; the non-breaking one keeps the colon from slipping to
    // the next line.
    opening: (salon) =>
      `Bonjour,\n\n${salon} n'a pas publié l'avis que vous avez laissé après votre visite. Motif\u00a0:`,
    reasons: {
      illegal: 'Il contient des propos injurieux ou illégaux.',
      spam: "C'est un spam, ou il est sans rapport avec la visite.",
      unknownServiceClient: "D'après le salon, vous n'y avez pas reçu cette prestation.",
      commercial: 'Il contient de la publicité.',
    },
  },
  de: {
    subject: (salon) => `Ihre Bewertung von ${salon}`,
    opening: (salon) =>
      `Guten Tag,\n\n${salon} hat die Bewertung nicht veröffentlicht, die Sie nach Ihrem Besuch abgegeben haben. Grund:`,
    reasons: {
      illegal: 'Sie ist beleidigend oder rechtswidrig.',
      spam: 'Sie ist Spam oder hat nichts mit dem Besuch zu tun.',
      unknownServiceClient: 'Nach Angabe des Salons haben Sie diese Dienstleistung dort nicht erhalten.',
      commercial: 'Sie enthält Werbung.',
    },
  },
  nl: {
    subject: (salon) => `Uw review van ${salon}`,
    opening: (salon) => `Beste,\n\n${salon} heeft de review die u na uw bezoek gaf niet gepubliceerd. Reden:`,
    reasons: {
      illegal: 'Ze bevat beledigende of onwettige taal.',
      spam: 'Ze is spam of heeft niets met het bezoek te maken.',
      unknownServiceClient: 'Volgens het salon heeft u deze dienst daar niet gekregen.',
      commercial: 'Ze bevat reclame.',
    },
  },
};

/**
 * French can stand for every language, since the type demands the same reasons of each.
 * `Object.hasOwn` keeps inherited names such as `toString` from passing as reasons. Plain
 * `unknownService` has no text here and is not one either.
 */
const isReason = (reason: string): reason is Reason => Object.hasOwn(texts.fr.reasons, reason);

/** Tells a customer why a review isn't published, in the language of the salon; nothing when there is no such reason. */
export function rejectionMail(to: string, { name, language }: Salon, reason: string): Message | undefined {
  if (!isReason(reason)) return undefined;
  const { subject, opening, reasons } = texts[language];
  // For `Maison`, in French, with `spam`: the subject is `Votre avis sur Maison`; the text is the
  // opening, the sentence on spam and `Maison`, with an empty line between them.
  return { to, subject: subject(name), text: `${opening(name)}\n\n${reasons[reason]}\n\n${name}` };
}
