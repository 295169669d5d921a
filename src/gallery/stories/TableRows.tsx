/*
 * Shows a table with day headings, tagged sales and a footer, with and without a detail handler.
 * All kinds of row share one array, and the fields that are set decide how a row is formatted.
 */
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { TAG_TYPES, type TagType } from '../../components/tables/Tag';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';

interface Sale {
  readonly customer?: string;
  readonly total?: string;
  readonly tag?: TagType;
  /** The title of a block of sales. */
  readonly day?: string;
  readonly isFooter?: boolean;
}

/**
 * The texts are written out by hand, total included: 200,00 + 20,00 + 1 045,50 = 1 265,50. A
 * changed sale needs the footer changed too.
 */
const sales: readonly Sale[] = [
  { day: 'Mardi 26 octobre' },
  { customer: 'Camille Martin', total: '200,00 €', tag: TAG_TYPES.GREEN },
  { customer: 'Nour Benali', total: '20,00 €', tag: TAG_TYPES.RED },
  { day: 'Mercredi 27 octobre' },
  { customer: 'Élise Lambert', total: '1 045,50 €', tag: TAG_TYPES.GREEN },
  { customer: 'Total', total: '1 265,50 €', isFooter: true },
];

const header = ['customer', 'status', 'actions', 'total'].map((title) => `pos/period/receipts/${title}`);

/**
 * The nulls hold the places of status and actions, so the total stays under the fourth header.
 */
const footerCells = ({ customer, total }: Sale): TableCells => [
  { text: customer },
  null,
  null,
  { text: total, isAmount: true },
];

const table = ({ knobs, action }: StoryTools, isPressable: boolean) => {
  // A row with a day becomes one cell, and Object.assign sets isSubHeader on the array itself,
  // which therefore stays an array. Other rows get four cells in the order of the header.
  const formatRow = ({ customer, total, tag, day }: Sale): TableCells =>
    day
      ? Object.assign([{ text: day }], { isSubHeader: true })
      : [
          { text: customer },
          { label: 'pos/period/receipts/status', tagType: tag },
          { text: 'actions/edit', onPress: action('onPress') },
          { text: total, isAmount: true },
        ];
  return (
    <Table
      header={header}
      data={sales}
      formatRow={formatRow}
      formatFooter={footerCells}
      isSmallStat={knobs.boolean('isSmallStat', false)}
      showDetail={isPressable ? action('showDetail') : undefined}
      detailProps={({ customer }) => ({ customer })}
    />
  );
};

export default {
  title: 'Table rows',
  frames: [PaddedScrollFrame],
  stories: [
    { name: 'Default', render: (tools) => table(tools, false) },
    { name: 'With details', render: (tools) => table(tools, true) },
  ],
} satisfies StoryGroup;
