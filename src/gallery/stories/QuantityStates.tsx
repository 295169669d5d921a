/*
 * Shows the quantity control in its form with a single setQuantity handler, with WithValue holding
 * the number. Knobs set the bounds, the warning and error marks and whether the buttons are
 * hidden.
 */
import { Quantity } from '../../components/tables/Quantity';
import { colors } from '../../components/theme';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

export default {
  title: 'Quantity states',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      // The defaults leave room on both sides: from 1, the minimum 0 is one below and the maximum
      // 5 four above. WithValue is not told the bounds.
      render: ({ knobs, action }) => (
        <WithValue initial={knobs.number('quantity', 1)} log={action('setQuantity')}>
          {(quantity, setQuantity) => (
            <Quantity
              quantity={quantity}
              setQuantity={setQuantity}
              min={knobs.number('min', 0)}
              max={knobs.number('max', 5)}
              hasWarning={knobs.boolean('hasWarning', false)}
              hasError={knobs.boolean('hasError', false)}
              hideQuantityButtons={knobs.boolean('hideQuantityButtons', false)}
              style={{ padding: 24, backgroundColor: colors.grey200 }}
            />
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;
