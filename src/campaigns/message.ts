/** What a text message may hold, and what it costs. */

const GSM_ALPHABET = new Set(
  '@£$¥èéùìòÇ\nØø\rÅåΔ_ΦΓΛΩΠΨΣΘΞÆæßÉ !"#¤%&\'()*+,-./0123456789:;<=>?¡ABCDEFGHIJKLMNOPQRSTUVWXYZÄÖÑÜ§¿abcdefghijklmnopqrstuvwxyzäöñüà',
);

/** They take the room of two characters. */
const ALLOWED_MULTI_BYTES = new Set('€');

const TO_GSM: Readonly<Record<string, string>> = {
  '‘': "'",
  '’': "'",
  '“': '"',
  '”': '"',
  '«': '"',
  '»': '"',
};

const CHARACTERS_PER_SMS = 160;

export const WRONG_CONTENT = 'smsCampaign/error/charactersNotAllowed';
export const EMPTY_CONTENT = 'smsCampaign/error/emptyContent';

const isValid = (character: string) => GSM_ALPHABET.has(character) || ALLOWED_MULTI_BYTES.has(character);

const withoutDiacritics = (character: string) => character.normalize('NFD').replace(/[\u0300-\u036f]/g, '');

/** What is sent in the place of a character; nothing when it can't be sent. */
function sentFor(character: string): string | undefined {
  if (isValid(character)) return character;
  const plain = withoutDiacritics(character);
  // Letters of other alphabets stay refused, with or without their accents.
  return Array.from(plain).every(isValid) ? plain : TO_GSM[character];
}

export type PieceKind = 'valid' | 'replaced' | 'refused';

/** Neighbours that are drawn alike. */
export interface Piece {
  readonly kind: PieceKind;
  readonly text: string;
}

export interface MessageAnalysis {
  /** What the customers get. */
  readonly text: string;
  readonly pieces: readonly Piece[];
  readonly length: number;
  readonly smsCount: number;
  readonly errors: readonly string[];
}

export const withPlainLineFeeds = (text: string): string => text.replace(/\r\n?/g, '\n');

/** Looks at a text in 16-bit units, as it is counted. */
export function analyzeSmsText(typed: string): MessageAnalysis {
  const pieces: { kind: PieceKind; text: string }[] = [];
  let text = '';
  let length = 0;
  for (let place = 0; place < typed.length; place += 1) {
    const character = typed.charAt(place);
    const sent = sentFor(character);
    const kind = sent === undefined ? 'refused' : sent === character ? 'valid' : 'replaced';
    const drawn = sent ?? character;
    text += drawn;
    length += ALLOWED_MULTI_BYTES.has(drawn) ? 2 : drawn.length;
    const last = pieces.at(-1);
    if (last?.kind === kind) last.text += drawn;
    else pieces.push({ kind, text: drawn });
  }
  const hasRefused = pieces.some(({ kind }) => kind === 'refused');
  const errors = typed === '' ? [EMPTY_CONTENT] : hasRefused ? [WRONG_CONTENT] : [];
  return { text, pieces, length, smsCount: Math.ceil(length / CHARACTERS_PER_SMS), errors };
}

interface Order {
  readonly hits: number;
  readonly smsPrice: number;
  /** Messages that the text takes. */
  readonly smsCount?: number;
}

/** Whole cents from a price in euros, without what binary fractions add. */
const centsOf = (euros: number) => Math.floor(Number((100 * euros).toFixed(6)));

/** Euros for a message to all recipients. Each SMS costs whole cents. */
export const messagePrice = ({ hits, smsPrice, smsCount = 1 }: Order): number =>
  (centsOf(smsPrice) * smsCount * hits) / 100;

/** Euros as they stand under the steps of the wizard: those of one SMS to each recipient. */
export const quotedPrice = ({ hits, smsPrice }: Order): string => (smsPrice * hits).toFixed(2);
