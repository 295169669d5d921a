/*
 * Shows the search input with text and empty. Neither story holds state: the value is a knob or a
 * constant, and onChange just logs.
 */
import { SearchInput } from '../../components/inputs/SearchInput';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

export default {
  title: 'Search input',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <SearchInput value={knobs.text('Value', 'Un éléphant 🐘')} onChange={action('onChange')} />
      ),
    },
    { name: 'Empty', render: ({ action }) => <SearchInput value="" onChange={action('onChange')} /> },
  ],
} satisfies StoryGroup;
