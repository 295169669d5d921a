/*
 * Writes the plain-text mail about a confirmed or cancelled visit. The sentences come from a table
 * by language and kind; visitMail picks the entry, fills in the salon, the day and the time, and
 * joins the lines. It only returns the message, so sending it is up to the caller.
 */
import { type DateFormat, formatDate, parseDate } from '../../src/helpers/dates';
import { formatPhoneNumber } from '../../src/helpers/phoneNumbers';
import type { Language } from '../../src/i18n/languages';
import type { Message } from '../outbox';
import type { Salon } from '../salons';

export interface Visit {
  /** Local, such as "2026-03-29 09:30". */
  start: string;
  services: readonly string[];
}

/**
 * Whole sentences are functions because languages place the salon, the day and the time
 * differently: German wants a comma after the weekday and "Uhr" after the time.
 */
interface Texts {
  subject(salon: string): string;
  opening(salon: string): string;
  at(weekday: string, date: string, time: string): string;
  closing: string;
}

/**
 * These are also the keys of the table below, so a new kind doesn't compile until each language
 * has its texts.
 */
type Kind = 'confirmed' | 'cancelled';

const texts: Readonly<Record<Language, Readonly<Record<Kind, Texts>> & { hello: string; phone: string }>> = {
  fr: {
    hello: 'Bonjour,',
    phone: 'Téléphone\u00a0:',
    confirmed: {
      subject: (salon) => `Votre rendez-vous chez ${salon}`,
      opening: (salon) => `Votre rendez-vous chez ${salon} est confirmé\u00a0:`,
      at: (weekday, date, time) => `${weekday} ${date} à ${time}`,
      closing: 'Un empêchement\u00a0? Prévenez-nous dès que possible. À bientôt\u00a0!',
    },
    cancelled: {
      subject: (salon) => `Votre rendez-vous chez ${salon} est annulé`,
      opening: (salon) => `Votre rendez-vous chez ${salon} a été annulé\u00a0:`,
      at: (weekday, date, time) => `${weekday} ${date} à ${time}`,
      closing: "Appelez-nous pour convenir d'une autre date.",
    },
  },
  de: {
    hello: 'Guten Tag,',
    phone: 'Telefon:',
    confirmed: {
      subject: (salon) => `Ihr Termin bei ${salon}`,
      opening: (salon) => `Ihr Termin bei ${salon} ist bestätigt:`,
      at: (weekday, date, time) => `${weekday}, ${date} um ${time} Uhr`,
      closing: 'Sie sind verhindert? Geben Sie uns bitte so früh wie möglich Bescheid. Bis bald!',
    },
    cancelled: {
      subject: (salon) => `Ihr Termin bei ${salon} wurde abgesagt`,
      opening: (salon) => `Ihr Termin bei ${salon} wurde abgesagt:`,
      at: (weekday, date, time) => `${weekday}, ${date} um ${time} Uhr`,
      closing: 'Rufen Sie uns an, um einen neuen Termin zu vereinbaren.',
    },
  },
  nl: {
    hello: 'Beste,',
    phone: 'Telefoon:',
    confirmed: {
      subject: (salon) => `Uw afspraak bij ${salon}`,
      opening: (salon) => `Uw afspraak bij ${salon} is bevestigd:`,
      at: (weekday, date, time) => `${weekday} ${date} om ${time} uur`,
      closing: 'Kunt u niet komen? Laat het ons zo snel mogelijk weten. Tot binnenkort!',
    },
    cancelled: {
      subject: (salon) => `Uw afspraak bij ${salon} is geannuleerd`,
      opening: (salon) => `Uw afspraak bij ${salon} is geannuleerd:`,
      at: (weekday, date, time) => `${weekday} ${date} om ${time} uur`,
      closing: 'Bel ons om een nieuwe afspraak te maken.',
    },
  },
};

/** What a customer is told about a visit, in the language of the salon. */
export function visitMail(kind: Kind, to: string, salon: Salon, { start, services }: Visit): Message {
  const { name, language, timeZone, phoneNumber } = salon;
  // The greeting and the phone label are shared by both kinds; the rest comes from the entry of
  // this kind.
  const { hello, phone, [kind]: own } = texts[language];
  // The start names no zone, so it is read in the salon's.
  const date = parseDate(start, 'isoMinute', timeZone);
  // In French, 2027-03-01 09:30 gives "lundi", "1er mars 2027" and "09:30".
  const written = (format: DateFormat) => formatDate(date, format, language);
  // Empty texts become blank lines. A salon without a phone number gets no phone line, and a
  // number that can't be formatted is shown as it is stored.
  const lines = [
    hello,
    '',
    own.opening(name),
    '',
    own.at(written('weekday'), written('LL'), written('LT')),
    ...services.map((service) => `- ${service}`),
    '',
    own.closing,
    '',
    name,
    ...(phoneNumber
      ? [`${phone} ${formatPhoneNumber({ number: phoneNumber, format: 'NATIONAL' }) || phoneNumber}`]
      : []),
  ];
  return { to, subject: own.subject(name), text: lines.join('\n') };
}
