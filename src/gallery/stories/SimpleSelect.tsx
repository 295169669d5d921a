import { List } from 'immutable';
import { SimpleSelect } from '../../components/selects/SimpleSelect';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

const languages = List([
  { id: 'fr', name: 'Français' },
  { id: 'de', name: 'Deutsch' },
  { id: 'nl', name: 'Nederlands' },
]);

export default {
  title: 'SimpleSelect',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <WithValue initial="fr" log={action('onSelect')}>
          {(selectedItem, onSelect) => (
            <SimpleSelect items={languages} selectedItem={selectedItem} onSelect={onSelect} />
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;
