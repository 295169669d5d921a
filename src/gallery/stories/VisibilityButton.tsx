/*
 * Shows a button whose text depends on whether something is closed. The "isClosed" knob alone
 * decides that state, since a press is only logged; both texts are given as translation paths.
 */
import { VisibilityButton } from '../../components/buttons/VisibilityButton';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'VisibilityButton',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <VisibilityButton
          localizedOpenText={knobs.text('localizedOpenText', 'calendars/set/buttons/showDeleted')}
          localizedClosedText={knobs.text('localizedClosedText', 'calendars/set/buttons/hideDeleted')}
          isClosed={knobs.boolean('isClosed', false)}
          onPress={action('onPress')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
