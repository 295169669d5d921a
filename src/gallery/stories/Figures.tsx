import { PercentageTableCellComparison } from '../../components/figures/PercentageTableCellComparison';
import { Pie } from '../../components/figures/Pie';
import { PriceTableCellComparison } from '../../components/figures/PriceTableCellComparison';
import { QuantityTableCellComparison } from '../../components/figures/QuantityTableCellComparison';
import { StockValue } from '../../components/figures/StockValue';
import { TableCellComparison } from '../../components/figures/TableCellComparison';
import { Row } from '../../components/selects/Row';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';

const shares = [
  { share: 50, color: { r: 72, g: 187, b: 120 } },
  { share: 30, color: { r: 66, g: 133, b: 244 } },
  { share: 20, color: { r: 246, g: 173, b: 85 } },
];

export default {
  title: 'Figures',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Stock values',
      render: ({ knobs }) => (
        <Row>
          <StockValue title="allStockValueRelooked" value={knobs.number('value', 1234500)} />
          <StockValue title="allMixedValue" value={310000} />
        </Row>
      ),
    },
    {
      name: 'Price comparison',
      render: ({ knobs }) => (
        <PriceTableCellComparison
          value={knobs.number('value', 123400)}
          previousValue={knobs.number('previousValue', 110000)}
          evolution={knobs.number('evolution', 12.18)}
        />
      ),
    },
    {
      name: 'Quantity comparison',
      render: ({ knobs }) => (
        <QuantityTableCellComparison
          value={knobs.number('value', 12)}
          previousValue={knobs.number('previousValue', 15)}
          evolution={knobs.number('evolution', -20)}
        />
      ),
    },
    {
      name: 'Percentage comparison',
      render: ({ knobs }) => (
        <PercentageTableCellComparison
          value={knobs.number('value', 0.5)}
          previousValue={knobs.number('previousValue', 0)}
          evolution={knobs.number('evolution', 0)}
        />
      ),
    },
    {
      name: 'Text comparison',
      render: ({ knobs }) => (
        <TableCellComparison
          value={knobs.text('value', '1 h 30')}
          previousValue={knobs.text('previousValue', '1 h 15')}
          evolution={knobs.number('evolution', 20)}
          evolutionPrecision={knobs.number('evolutionPrecision', 1)}
        />
      ),
    },
    {
      name: 'Shares',
      render: ({ knobs }) => (
        <Pie
          data={knobs.object('data', shares)}
          accessorKey="share"
          width={280}
          height={300}
          r={knobs.number('r', 94)}
          R={knobs.number('R', 120)}
        />
      ),
    },
  ],
} satisfies StoryGroup;
