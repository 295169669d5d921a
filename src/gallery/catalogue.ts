/*
 * Collects the default export of every module in the stories folder and sorts the groups for the
 * list. A new story file needs no registration here.
 */
import type { StoryGroup } from './story';

/** The groups that stand first, in this order; all others follow by title. */
const FIRST = [
  'DatePicker footer',
  'Chart',
  'Tabs',
  'Table',
  'KeyIndicator',
  'Input With Unit',
  'PaymentMethodsAdminIndex',
  'StocksAdminIndex',
  'Tag',
  'ServicesAdminIndex',
  'AccessCodeAdminIndex',
  'ProductsAdminIndex',
  'LoyaltyProgramsAdminIndex',
  'GiftVouchersAdminIndex',
  'DiscountsAdminIndex',
  'CuresAdminIndex',
  'CalendarsAdminIndex',
  'Quantity select',
  'AdminIndexItemsSet',
  'AdminIndexItem',
  'AdminIndexItemsList',
  'AdminIndexHeader',
  'ScanButton',
  'VisibilityButton',
  'SynchronizeButton',
  'SortButton',
  'ExportButton',
  'ColorPalletButton',
  'Switch',
  'Search input',
  'AddButton',
  'Checkbox icon',
  'Online Payment Banner',
  'RadioButton',
];

/**
 * Vite expands this call at build time, so the pattern has to be a literal. Eager loading makes
 * the groups available at once, without promises.
 */
const files = import.meta.glob<StoryGroup>('./stories/*.tsx', { eager: true, import: 'default' });

/**
 * "Chart" gets 1. Titles not listed all get the length of FIRST, so their difference is 0 and
 * localeCompare decides.
 */
const placeOf = ({ title }: StoryGroup): number => (FIRST.includes(title) ? FIRST.indexOf(title) : FIRST.length);

/** Every group of the gallery, one file each. */
export const catalogue: readonly StoryGroup[] = Object.values(files).sort(
  (a, b) => placeOf(a) - placeOf(b) || a.title.localeCompare(b.title),
);
