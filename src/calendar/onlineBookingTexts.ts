import type { Language } from '../i18n/languages';
import type { Translate } from '../i18n/translation';

/** Online booking writes labels of its own into titles and comments, in French or German. */

const COMMENT_LABEL = /(?:^Commentaire laissé par le client|Vom Kunden hinterlassener Kommentar) *: */gim;
const CHOSEN = /choisi\(e\)s?$/;

/** The comment with its label in the language of the interface; one without a label gets the prefix. */
export function translateVeventComment(
  comment: string | null | undefined,
  translate: Translate,
  prefix = '',
): string | null {
  if (!comment) return null;
  const translated = comment.replace(COMMENT_LABEL, () => translate('veventDetails/customer/comment'));
  return translated === comment ? prefix + comment : translated;
}

/** Leaves out the French ending "choisi(e)" of a title elsewhere than in French. */
export const translateVeventTitle = (title: string | null | undefined, language: Language): string | null =>
  title ? (language === 'fr' ? title : title.replace(CHOSEN, '')) : null;
