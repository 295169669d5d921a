import { ScanButton } from '../../components/buttons/ScanButton';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'ScanButton',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <ScanButton localizedText={knobs.text('localizedText', 'cameraReader/scan')} onPress={action('onPress')} />
      ),
    },
  ],
} satisfies StoryGroup;
