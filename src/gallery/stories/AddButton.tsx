import { AddButton } from '../../components/buttons/AddButton';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'AddButton',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <AddButton localizedText={knobs.text('localizedText', 'actions/add')} onPress={action('onPress')} />
      ),
    },
  ],
} satisfies StoryGroup;
