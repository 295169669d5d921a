/*
 * Shows a switch on, off, in three sizes and with a label. Presses are only logged: no state is
 * kept here, so isChecked stays what the story passes.
 */
import type { ComponentProps } from 'react';
import { ToggleSwitch } from '../../components/inputs/ToggleSwitch';
import { CenteredFrame } from '../frames';
import type { Story, StoryGroup } from '../story';

const story = (name: string, props: ComponentProps<typeof ToggleSwitch> = {}): Story => ({
  name,
  // Without a visible label the story's name becomes the accessible one. The logging onToggle
  // comes last, so props can't replace it.
  render: ({ action }) => <ToggleSwitch aria-label={name} {...props} onToggle={action('onToggle')} />,
});

const withLabel = (name: string, label: string): Story => ({
  name,
  render: ({ knobs, action }) => (
    <ToggleSwitch
      label={knobs.text('ToggleSwitch label', label)}
      labelStyle={knobs.object('label style', { color: 'blue' })}
      onToggle={action('onToggle')}
    />
  ),
});

export default {
  title: 'Switch',
  frames: [CenteredFrame],
  stories: [
    withLabel('Default', 'Label'),
    story('Toggled', { isChecked: true }),
    story('Not toggled'),
    story('Large', { size: 'large' }),
    story('Medium', { size: 'medium' }),
    story('Small', { size: 'small' }),
    withLabel('With label', 'Coucou'),
  ],
} satisfies StoryGroup;
