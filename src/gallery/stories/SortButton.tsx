import { SortButton } from '../../components/buttons/SortButton';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'SortButton',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <SortButton
          localizedText={knobs.text('localizedText', 'services/set/buttons/sortSets')}
          onPress={action('onPress')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
