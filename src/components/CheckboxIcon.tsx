import { Glyph } from './Glyph';
import { colors } from './theme/colors';

/** The outline of a square with rounded corners that fills the view, on a grid of 16. */
const OUTLINE =
  'M3 0h10a3 3 0 0 1 3 3v10a3 3 0 0 1-3 3H3a3 3 0 0 1-3-3V3a3 3 0 0 1 3-3Zm0 1.5A1.5 1.5 0 0 0 1.5 3v10A1.5 1.5 0 0 0 3 14.5h10a1.5 1.5 0 0 0 1.5-1.5V3A1.5 1.5 0 0 0 13 1.5Z';

const DRAWINGS = {
  checkboxUnchecked: OUTLINE,
  checkboxChecked: `${OUTLINE}M6.8 11.6 3.5 8.3l1.1-1.1 2.2 2.2 4.6-4.7 1.1 1.1Z`,
  checkboxPartiallyChecked: `${OUTLINE}M4 7.2h8v1.6H4Z`,
} as const;

export type CheckboxIconName = keyof typeof DRAWINGS;

/** What a record says of its check state may be any value: all that count as true mean checked. */
export const stateNameOf = (checked: unknown) => {
  if (checked === 'partial') return 'PartiallyChecked';
  return checked ? 'Checked' : 'Unchecked';
};

export const checkboxIconOf = (checked: unknown): CheckboxIconName => `checkbox${stateNameOf(checked)}`;

interface CheckboxIconProps {
  name: CheckboxIconName;
  color?: string;
  size?: number;
  viewBox?: string;
}

export function CheckboxIcon({ name, color = colors.grey800, size = 16, viewBox = '0 0 16 16' }: CheckboxIconProps) {
  return <Glyph path={DRAWINGS[name] ?? ''} color={color} size={size} viewBox={viewBox} />;
}
