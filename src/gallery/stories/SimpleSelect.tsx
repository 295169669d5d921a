/*
 * Shows the simple select over the app's list of languages, starting on 'fr'.
 */
import { languages } from '../../auth/languages';
import { SimpleSelect } from '../../components/selects/SimpleSelect';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

export default {
  title: 'SimpleSelect',
  stories: [
    {
      name: 'Default',
      // WithValue's setter is passed directly as onSelect, so a choice is both logged and shown as
      // selected.
      render: ({ knobs, action }) => (
        <WithValue initial={knobs.text('selectedItem', 'fr')} log={action('onSelect')}>
          {(selectedItem, onSelect) => (
            <SimpleSelect items={languages} selectedItem={selectedItem} onSelect={onSelect} />
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;
