import type { Language } from '../i18n/languages';
import type { Translate } from '../i18n/translation';

/** Online booking writes labels of its own into titles and comments, in French or German. */

/** Whoever adds to such a comment stores its label as the form shows it, in any of the three languages. */
const COMMENT_LABEL =
  /(?:^(?:Commentaire laissé par le client|Commentaire du client|Opmerking van de klant)|Vom Kunden hinterlassener Kommentar|Kommentar des Kunden)\s*: */gim;
const CHOSEN = /choisi\(e\)s?$/;

export const isFromCustomer = (comment: string): boolean => comment.search(COMMENT_LABEL) >= 0;

/** The comment with its label in the language of the interface; one without a label gets the prefix. */
export function translateVeventComment(
  comment: string | null | undefined,
  translate: Translate,
  prefix = '',
): string | null {
  if (!comment) return null;
  if (!isFromCustomer(comment)) return prefix + comment;
  const label = translate('veventDetails/customer/comment');
  // Behind a label that needs no translation, people type and delete as everywhere.
  return comment.replace(COMMENT_LABEL, (found) => (found.startsWith(label.trimEnd()) ? found : label));
}

/** Leaves out the French ending "choisi(e)" of a title elsewhere than in French. */
export const translateVeventTitle = (title: string | null | undefined, language: Language): string | null =>
  title ? (language === 'fr' ? title : title.replace(CHOSEN, '')) : null;
