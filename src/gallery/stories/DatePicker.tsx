import { DateTime } from 'luxon';
import { DatePicker } from '../../components/pickers/DatePicker';
import { DatePickerComparison } from '../../components/pickers/DatePickerComparison';
import { Minical } from '../../components/pickers/Minical';
import { RangeDatePicker } from '../../components/pickers/RangeDatePicker';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

const day = (date: number): DateTime => DateTime.local(2026, 3, date);

export default {
  title: 'DatePicker',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <WithValue initial={day(10)} log={action('onSelect')}>
          {(date, setDate) => (
            <DatePicker date={date} onSelect={setDate} disabled={knobs.boolean('disabled', false)} style={WIDE} />
          )}
        </WithValue>
      ),
    },
    {
      name: 'Bounds',
      render: ({ action }) => (
        <DatePicker
          date={day(10)}
          minDate={day(5)}
          maxDate={day(20)}
          disableHighlightToday
          onSelect={action('onSelect')}
          style={WIDE}
        />
      ),
    },
    {
      name: 'Range',
      render: ({ knobs, action }) => {
        const days = { startDate: day(knobs.number('first day', 3)), endDate: day(knobs.number('last day', 9)) };
        return <RangeDatePicker key={JSON.stringify(days)} {...days} onSelect={action('onSelect')} />;
      },
    },
    {
      name: 'Year',
      render: ({ action }) => (
        <DatePicker
          byYear
          date={day(10)}
          displayedValue="2026"
          userSelectYear={action('userSelectYear')}
          style={WIDE}
        />
      ),
    },
    {
      name: 'Compared year',
      render: ({ knobs, action }) => (
        <DatePicker
          byYear
          isComparison
          date={day(10)}
          displayedValue="2025"
          currentYearComparison={knobs.number('currentYearComparison', 2025)}
          periodTypeForStats="byDay"
          userChoseYearToCompare={action('userChoseYearToCompare')}
          style={WIDE}
        />
      ),
    },
    {
      name: 'Comparison',
      render: ({ knobs, action }) => (
        <WithValue initial={true} log={action('onCheckboxPress')}>
          {(isChecked, setIsChecked) => (
            <DatePickerComparison
              text={knobs.text('text', 'Comparer')}
              comparingYearIsChecked={isChecked}
              onCheckboxPress={() => setIsChecked(!isChecked)}
              date={day(10)}
              displayedValue="2025"
              currentYearComparison={2025}
              userChoseYearToCompare={action('userChoseYearToCompare')}
              isByCustomDate={knobs.boolean('isByCustomDate', false)}
              periodId={{ comparingStartDate: day(3), comparingEndDate: day(9) }}
              onCustomNavToDate={action('onCustomNavToDate')}
            />
          )}
        </WithValue>
      ),
    },
    {
      name: 'Minical',
      render: ({ knobs, action }) => (
        <Minical
          date={day(10)}
          highlightDates={[day(10), day(11), day(12)]}
          disableHighlightToday={knobs.boolean('disableHighlightToday', false)}
          onSelect={action('onSelect')}
        />
      ),
    },
  ],
} satisfies StoryGroup;

const WIDE = { width: 280 };
