import { ColorPalletButton } from '../../components/buttons/ColorPalletButton';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'ColorPalletButton',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <ColorPalletButton
          localizedText={knobs.text('localizedText', 'admin/colorPicker/unavailabilitiesColor')}
          onPress={action('onPress')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
