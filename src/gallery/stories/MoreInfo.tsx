import { Prompt } from '../../components/layers/Prompt';
import { MoreInfo } from '../../components/messages/MoreInfo';
import { OwnStore } from '../OwnStore';
import type { StoryGroup } from '../story';

export default {
  title: 'MoreInfo',
  stories: [
    {
      name: 'Default',
      render: ({ knobs }) => (
        <OwnStore>
          <MoreInfo
            title={knobs.text('title', 'ui/offlineError')}
            text={knobs.text('text', 'ui/offlineErrorSubtitle')}
            style={{ alignSelf: 'flex-start' }}
          />
          <Prompt />
        </OwnStore>
      ),
    },
  ],
} satisfies StoryGroup;
