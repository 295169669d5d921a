/*
 * Shows a pair of radio buttons in two layouts, which differ in the inline flag passed to one
 * story builder.
 */
import { RadioButtons } from '../../components/pickers/RadioButtons';
import { CenteredFrame } from '../frames';
import type { Story, StoryGroup } from '../story';
import { WithValue } from '../WithValue';

const options = [
  { value: true, localizedText: 'common/yes' },
  { value: false, localizedText: 'common/notMatter' },
];

const story = (name: string, inline: boolean): Story => ({
  name,
  // onChange ignores what it is given and stores the opposite of the current value: while true is
  // held, a call stores false. This works for two boolean options; a third would need the chosen
  // value itself.
  render: ({ knobs, action }) => (
    <WithValue initial={knobs.boolean('value', true)} log={action('onChange')}>
      {(value, setValue) => (
        <RadioButtons
          values={options}
          value={value}
          onChange={() => setValue(!value)}
          inline={inline}
          gap={{
            container: { gap: knobs.number('gap', 12), direction: 'horizontal' },
            content: { gap: 4, direction: 'horizontal' },
          }}
        />
      )}
    </WithValue>
  ),
});

export default {
  title: 'RadioButtons',
  frames: [CenteredFrame],
  stories: [story('Inline', true), story('Marks above texts', false)],
} satisfies StoryGroup;
