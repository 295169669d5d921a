/*
 * Shows the checkbox component in its radio form, unchecked and checked, with no handler or state
 * behind it.
 */
import { Checkbox } from '../../components/Checkbox';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'RadioButton',
  frames: [CenteredFrame],
  stories: [
    { name: 'Radio unchecked', render: () => <Checkbox radio aria-label="Radio" /> },
    { name: 'Radio checked', render: () => <Checkbox radio checked aria-label="Radio" /> },
  ],
} satisfies StoryGroup;
