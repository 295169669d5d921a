import { useState } from 'react';
import { changedFields } from '../../helpers/changedFields';

/**
 * The fields of a form over stored settings. It holds only what was typed and shows the rest as it is stored, so what
 * colleagues save meanwhile appears, and takes nothing away that is being typed.
 */
export function useStoredFields<Fields extends object>(stored: Fields) {
  const [typed, setTyped] = useState<Partial<Fields>>({});
  const values: Fields = { ...stored, ...typed };
  const changed = changedFields(stored, values);
  // What is stored by now is no edit any more: a colleague's next change shows.
  if (Object.keys(typed).length > Object.keys(changed).length) setTyped(changed);
  return {
    values,
    /** What differs from the stored settings: only this is saved. */
    changed,
    isChanged: Object.keys(changed).length > 0,
    change: (fields: Partial<Fields>) => setTyped((former) => ({ ...former, ...fields })),
    reset: () => setTyped({}),
  };
}
