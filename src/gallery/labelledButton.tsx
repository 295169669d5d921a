import type { ComponentType } from 'react';
import type { LabelledButtonProps } from '../components/buttons/ButtonWithIcon';
import { CenteredFrame } from './frames';
import type { StoryGroup } from './story';

/** The group of a button of which one can change the label. */
export const labelledButton = (
  title: string,
  Button: ComponentType<LabelledButtonProps>,
  localizedText: string,
): StoryGroup => ({
  title,
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <Button localizedText={knobs.text('localizedText', localizedText)} onPress={action('onPress')} />
      ),
    },
  ],
});
