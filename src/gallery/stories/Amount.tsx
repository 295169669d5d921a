/*
 * Shows the amount input holding a value that can be changed. WithValue gives its child function
 * the present amount and a setter, and the input calls that setter when an amount is confirmed.
 */
import { Amount } from '../../components/inputs/Amount';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

export default {
  title: 'Amount',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      // The knob supplies only the initial amount; after that the value comes from WithValue.
      render: ({ knobs, action }) => (
        <WithValue initial={knobs.number('amount', 1250)} log={action('onConfirm')}>
          {(amount, setAmount) => (
            <Amount
              amount={amount}
              title={knobs.text('title', 'Carte bancaire')}
              integer={knobs.boolean('integer', false)}
              onConfirm={setAmount}
              style={{ width: 120 }}
            />
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;
