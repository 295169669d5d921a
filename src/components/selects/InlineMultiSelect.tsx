import { memo } from 'react';
import { SelectList } from './SelectList';
import type { SelectProps } from './selectProps';

type InlineMultiSelectProps = Omit<Extract<SelectProps, { multi: true }>, 'multi' | 'inline' | 'dropdown' | 'ref'>;

/** The list of a multiple select, drawn in place. */
export const InlineMultiSelect = memo(function InlineMultiSelect(props: InlineMultiSelectProps) {
  return <SelectList multi withCheckboxes noElevation inline {...props} />;
});
