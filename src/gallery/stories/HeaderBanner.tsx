import { HeaderBanner } from '../../components/layout/HeaderBanner';
import type { StoryGroup } from '../story';

export default {
  title: 'Online Payment Banner',
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <HeaderBanner
          title={knobs.text('title', 'Title')}
          callToActions={knobs.object('callToActions', [{ text: 'Press me !', onPress: action('onPress1') }])}
        />
      ),
    },
  ],
} satisfies StoryGroup;
