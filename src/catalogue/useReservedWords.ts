import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { currentBusinessCountryCode } from '../core/business/selectors';
import { sentenceContainsOneOfTheseWords } from '../helpers/wording';
import { useTranslate } from '../i18n/translation';

const PAUSE_IN_TYPING = 500;

/**
 * Tells which texts of a form hold a word that the salon may not use: when typing pauses, and once more when it is saved.
 * Texts that are as they were when the form opened are accepted.
 */
export function useReservedWords<Field extends string>(texts: Readonly<Record<Field, string>>) {
  const translate = useTranslate();
  const countryCode = useSelector(currentBusinessCountryCode);
  const [initial] = useState(texts);
  const [checked, setChecked] = useState(texts);
  const typed = JSON.stringify(texts);
  useEffect(() => {
    const timer = setTimeout(() => setChecked(JSON.parse(typed)), PAUSE_IN_TYPING);
    return () => clearTimeout(timer);
  }, [typed]);

  const wordIn = (field: Field, sentence: string) =>
    sentence === initial[field] ? undefined : sentenceContainsOneOfTheseWords({ sentence, countryCode, translate });
  return {
    wordingErrorOf: (field: Field) => wordIn(field, checked[field]),
    /** Whether nothing in these fields, or in any, stands against saving; what does is shown from then on. */
    areAccepted: (fields = Object.keys(texts) as Field[]): boolean => {
      setChecked(texts);
      return fields.every((field) => !wordIn(field, texts[field]));
    },
  };
}
