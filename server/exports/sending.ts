/*
 * Picks the recipients out of a request and mails them a finished file with a short text in their
 * language. recipientsIn either returns at least one address or throws, so its result can go
 * straight to sendExport.
 */
import type { Language } from '../../src/i18n/languages';
import { looksLikeEmail, normalizeEmail } from '../accounts/accounts';
import { isBranch } from '../database/values';
import { Refusal } from '../http/exchange';
import type { Attachment, Outbox } from '../outbox';
import { textIn } from '../salons';

/**
 * Addresses beyond this number are dropped without an error.
 */
const mostRecipients = 20;

/** The addresses that were chosen: as texts, or as entries of a form that say whether they are. */
export function recipientsIn(emails: unknown): string[] {
  const chosen = Object.values(isBranch(emails) ? emails : {}).map((entry) => {
    if (typeof entry === 'string') return entry;
    return isBranch(entry) && entry['selected'] === true ? textIn(entry, 'email') : '';
  });
  // The order matters: normalizing first lets two spellings of one address merge in the Set, and
  // filtering before the cut keeps unusable entries from taking up places.
  const addresses = [...new Set(chosen.map(normalizeEmail).filter(looksLikeEmail))].slice(0, mostRecipients);
  if (addresses.length === 0) throw new Refusal(400, 'No address was chosen.');
  return addresses;
}

const texts: Readonly<Record<Language, (what: string, salon: string) => string>> = {
  fr: (what, salon) => `Bonjour,\n\nVous trouverez ci-joint\u00a0: ${what}.\n\n${salon}`,
  de: (what, salon) => `Guten Tag,\n\nanbei erhalten Sie: ${what}.\n\n${salon}`,
  nl: (what, salon) => `Beste,\n\nIn de bijlage vindt u: ${what}.\n\n${salon}`,
};

/**
 * All recipients share one message, so each sees the others' addresses.
 */
interface Export {
  to: readonly string[];
  language: Language;
  /** What the file holds, as people call it. */
  what: string;
  salon: string;
  file: Attachment;
}

export const sendExport = (outbox: Outbox, { to, language, what, salon, file }: Export) =>
  outbox.send({
    to: to.join(', '),
    subject: `${what} – ${salon}`,
    text: texts[language](what, salon),
    attachments: [file],
  });
