/*
 * Shows the checkbox icon in each of its three states, with the icon name open to change through a
 * knob.
 */
import { CheckboxIcon, type CheckboxIconName } from '../../components/CheckboxIcon';
import { CenteredFrame } from '../frames';
import type { Story, StoryGroup } from '../story';

const NAMES = ['checkboxUnchecked', 'checkboxChecked', 'checkboxPartiallyChecked'] as const;

const story = (name: string, initial: CheckboxIconName): Story => ({
  name,
  render: ({ knobs }) => {
    // The knob holds free text, so it is looked up among the known names; a half-typed name
    // matches none and falls back to the story's own icon.
    const chosen = knobs.text('name', initial);
    return <CheckboxIcon name={NAMES.find((icon) => icon === chosen) ?? initial} />;
  },
});

export default {
  title: 'Checkbox icon',
  frames: [CenteredFrame],
  stories: [
    story('Default', 'checkboxUnchecked'),
    story('Checked', 'checkboxChecked'),
    story('Partially checked', 'checkboxPartiallyChecked'),
  ],
} satisfies StoryGroup;
