import { ExportButton } from '../../components/buttons/ExportButton';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'ExportButton',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <ExportButton
          localizedText={knobs.text('localizedText', 'products/set/buttons/exportStock')}
          onPress={action('onPress')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
