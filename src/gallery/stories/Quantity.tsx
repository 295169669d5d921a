/*
 * Shows the quantity control in its form with separate increment and decrement handlers.
 */
import { WithRelooking } from '../../components/relooking';
import { Quantity } from '../../components/tables/Quantity';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'Quantity select',
  frames: [CenteredFrame, WithRelooking],
  stories: [
    {
      name: 'Default',
      // The number comes straight from the knob and the handlers just log, so pressing a button
      // does not change it.
      render: ({ knobs, action }) => (
        <Quantity
          quantity={knobs.number('quantity', 4)}
          onDecrement={action('onDecrement')}
          onIncrement={action('onIncrement')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
