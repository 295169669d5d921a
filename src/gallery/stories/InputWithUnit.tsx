import { InputWithUnit } from '../../components/inputs/InputWithUnit';
import type { StoryGroup } from '../story';

export default {
  title: 'Input With Unit',
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <InputWithUnit
          value={knobs.number('value', 4)}
          unit={knobs.text('unit', 'Heures')}
          setValue={action('setValue')}
        />
      ),
    },
  ],
} satisfies StoryGroup;
