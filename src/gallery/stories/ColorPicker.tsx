/*
 * Shows the colour picker with its default palette, with a former colour and with a palette of its
 * own. WithValue holds the chosen colour, so picking one updates the picker.
 */
import type { ComponentProps } from 'react';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { UNAVAILABILITIES_PALETTE } from '../../helpers/palette';
import { PaddedScrollFrame } from '../frames';
import type { Story, StoryGroup } from '../story';
import { WithValue } from '../WithValue';

/**
 * Options are spread before color and setColor, so a story cannot replace the live value or its
 * setter by mistake.
 */
const story = (name: string, initial: string, options?: Partial<ComponentProps<typeof ColorPicker>>): Story => ({
  name,
  render: ({ knobs, action }) => (
    <WithValue initial={knobs.text('color', initial)} log={action('setColor')}>
      {(color, setColor) => <ColorPicker {...options} color={color} setColor={setColor} />}
    </WithValue>
  ),
});

export default {
  title: 'ColorPicker',
  frames: [PaddedScrollFrame],
  stories: [
    story('Default', '#38A169'),
    story('Former colour', '#ffba6d'),
    story('Own palette', UNAVAILABILITIES_PALETTE[2] ?? '', {
      palette: UNAVAILABILITIES_PALETTE,
      size: 3,
      localizedLabel: 'admin/colorPicker/unavailabilitiesColor',
    }),
  ],
} satisfies StoryGroup;
