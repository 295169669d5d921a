/*
 * Shows the table in the new look with fixed rows and no knobs. The rows set how many lines there
 * are, while the cell texts come from formatRow.
 */
import { WithRelooking } from '../../components/relooking';
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { TAG_TYPES } from '../../components/tables/Tag';
import type { StoryGroup } from '../story';

const header = ['sequence', 'number', 'time', 'status', 'customer', 'total', 'actions'].map(
  (title) => `pos/period/receipts/${title}`,
);

const sale = { sequence: 0, date: '2021-10-26T09:30:00+02:00', customer: 'Camille Martin', status: 'paid' };
/**
 * The last row is marked as the footer and carries the sum of the others: 20000 + 2000 = 22000.
 */
const rows = [
  { ...sale, id: '-MmzkZ8vR3b1cQ0aXfLd', number: 1, total: 20000 },
  { ...sale, id: '-MmzkaW2pT7dYh4eKgSu', number: 2, total: 2000 },
  { isFooter: true, count: 2, total: 22000 },
];

/**
 * Takes no argument, so each row it formats shows the same cells. There are seven, one for each
 * header title.
 */
const formatRow = (): TableCells => [
  { text: 'first' },
  { text: 'two' },
  { text: '232.32€', isAmount: true },
  { text: 'test' },
  { label: 'pos/period/receipts/status', tagType: TAG_TYPES.ORANGE },
  { text: 'test', isLink: true },
  { text: '123' },
];

export default {
  title: 'Table',
  stories: [
    {
      name: 'Default',
      render: () => (
        <WithRelooking>
          <Table header={header} data={rows} formatRow={formatRow} formatFooter={() => []} />
        </WithRelooking>
      ),
    },
  ],
} satisfies StoryGroup;
