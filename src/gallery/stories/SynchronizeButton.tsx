import { SynchronizeButton } from '../../components/buttons/SynchronizeButton';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'SynchronizeButton',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <SynchronizeButton
          localizedText={knobs.text('localizedText', 'calendars/set/buttons/synchroPartners')}
          onPress={action('onPress')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
