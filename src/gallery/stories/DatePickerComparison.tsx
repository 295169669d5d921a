import { DatePickerComparison } from '../../components/pickers/DatePickerComparison';
import { WithRelooking } from '../../components/relooking';
import { CenteredFrame } from '../frames';
import type { Story, StoryGroup } from '../story';

const story = (name: string): Story => ({
  name,
  render: ({ knobs, action }) => (
    <DatePickerComparison text={knobs.text('text', 'Comparer')} onCheckboxPress={action('onCheckboxPress')} />
  ),
});

export default {
  title: 'DatePicker footer',
  frames: [CenteredFrame, WithRelooking],
  stories: [story('Default'), story('Is checked'), story('With value')],
} satisfies StoryGroup;
