import { KeyIndicator } from '../../components/figures/KeyIndicator';
import { Row } from '../../components/selects/Row';
import { CenteredFrame } from '../frames';
import type { Story, StoryGroup } from '../story';

const story = (name: string, currentValue: string, previousValue: string, evolution: number): Story => ({
  name,
  render: ({ knobs }) => (
    <Row>
      <KeyIndicator
        title={knobs.text('title', 'Chiffre d affaires TTC')}
        currentValue={knobs.text('currentValue', currentValue)}
        previousValue={knobs.text('previousValue', previousValue)}
        percentageEvolution={knobs.number('percentageEvolution', evolution)}
      />
    </Row>
  ),
});

export default {
  title: 'KeyIndicator',
  frames: [CenteredFrame],
  stories: [
    story('Default', '123.00 €', '100.00 €', 23),
    {
      name: 'Simple',
      render: ({ knobs }) => (
        <Row>
          <KeyIndicator
            title={knobs.text('title', 'Chiffre d affaires TTC')}
            currentValue={knobs.text('currentValue', '123.00 €')}
          />
        </Row>
      ),
    },
    story('Green', '123.00 €', '100.00 €', 23),
    story('Grey', '123.00 €', '123.00 €', 0),
    story('LightGrey', '100.00 €', '123.00 €', -23),
  ],
} satisfies StoryGroup;
