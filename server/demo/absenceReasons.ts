/**
 * Builds the reasons for absence of several countries from one fixed table, as a flat record. Each
 * country gets the whole table under keys that begin with its code, and groups stand beside the
 * reasons that point to them. Texts are keys for translation, not words to show.
 */
interface Entry {
  readonly code: string;
  /** Ending of the key under which the text stands. */
  readonly text: string;
  /**
   * Code of the group entry, without a country; the group must be in the table too. Groups
   * themselves have neither category nor colours.
   */
  readonly category?: string;
  readonly color?: readonly [soft: string, strong: string, text: string];
}

/**
 * The order counts: an entry's position gives its `index`, so inserting one renumbers those after
 * it.
 */
const ENTRIES: readonly Entry[] = [
  { code: 'GROUP_LEAVE', text: 'leaves' },
  { code: 'GROUP_HEALTH', text: 'health' },
  { code: 'GROUP_OTHER', text: 'others' },
  { code: 'GROUP_NO_WORK', text: 'noWork' },
  { code: 'PAID_LEAVE', text: 'payedLeave', category: 'GROUP_LEAVE', color: ['#C6F6D5', '#68D391', '#276749'] },
  { code: 'UNPAID_LEAVE', text: 'unpayedLeave', category: 'GROUP_LEAVE', color: ['#FEFCBF', '#F6E05E', '#975A16'] },
  { code: 'FAMILY_EVENT', text: 'familyEvent', category: 'GROUP_LEAVE', color: ['#FED7E2', '#F687B3', '#97266D'] },
  { code: 'SICK_LEAVE', text: 'sickLeave', category: 'GROUP_HEALTH', color: ['#FED7D7', '#FC8181', '#9B2C2C'] },
  { code: 'WORK_INJURY', text: 'workAccident', category: 'GROUP_HEALTH', color: ['#FEEBC8', '#F6AD55', '#9C4221'] },
  { code: 'PARENTAL', text: 'parentalLeave', category: 'GROUP_HEALTH', color: ['#E9D8FD', '#B794F4', '#553C9A'] },
  { code: 'TRAINING', text: 'training', category: 'GROUP_OTHER', color: ['#BEE3F8', '#63B3ED', '#2C5282'] },
  { code: 'SCHOOL', text: 'school', category: 'GROUP_OTHER', color: ['#B2F5EA', '#4FD1C5', '#285E61'] },
  { code: 'UNEXCUSED', text: 'unjustified', category: 'GROUP_OTHER', color: ['#E2E8F0', '#A0AEC0', '#2D3748'] },
  { code: 'NO_WORK', text: 'noWork', category: 'GROUP_NO_WORK', color: ['#EDF2F7', '#CBD5E0', '#4A5568'] },
];

/** Why staff can be away, for every country. A country finds its own by its code, so no key may hold that of another. */
export function absenceReasons(countries: readonly string[]): Record<string, unknown> {
  // For `FR`, the fifth entry becomes `FR_PAID_LEAVE` with `index` 5 and `category_id`
  // `FR_GROUP_LEAVE`; the numbering starts again at 1 for the next country. Fields that don't
  // apply are left out, not stored as empty, and `is_no_work` marks both the group and its reason.
  return Object.fromEntries(
    countries.flatMap((country) =>
      ENTRIES.map(({ code, text, category, color }, index) => [
        `${country}_${code}`,
        {
          text: `veventForm.absence.${text}`,
          index: index + 1,
          ...(code.endsWith('NO_WORK') && { is_no_work: true }),
          ...(category && { category_id: `${country}_${category}` }),
          ...(color && {
            tag_bg_color: color[0],
            tag_text_color: color[2],
            border_color: color[1],
            pattern_color: color[0],
            text_color: color[2],
          }),
        },
      ]),
    ),
  );
}
