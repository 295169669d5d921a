/*
 * Shows a picker of hours and minutes, and the input that edits one range within the opening hours
 * of an editor. In both stories WithValue keeps the current value and passes it back in after a
 * change.
 */
import { View } from 'react-native';
import { TimePicker } from '../../components/pickers/TimePicker';
import { TimePickerInput } from '../../components/pickers/TimePickerInput';
import { formatHours, formatMinutes } from '../../helpers/time';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

export default {
  title: 'TimePicker',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Default',
      // Each handler copies the held time and replaces one part: choosing 10 hours at 9 and 5
      // gives 10 and 5. Without the copy the other part would be lost.
      render: ({ knobs, action }) => (
        <WithValue
          initial={{ hours: knobs.number('hours', 9), minutes: knobs.number('minutes', 5) }}
          log={action('onChange')}
        >
          {(time, setTime) => (
            <TimePicker
              {...time}
              onHoursSelect={(hours) => setTime({ ...time, hours })}
              onMinutesSelect={(minutes) => setTime({ ...time, minutes })}
              disabled={knobs.boolean('disabled', false)}
            />
          )}
        </WithValue>
      ),
    },
    {
      name: 'TimePickerInput',
      // Hour and minutes both come from the first number of the first range, 540 at the start. If
      // the knob is emptied to [], 0 stands in.
      render: ({ knobs, action }) => (
        <WithValue<readonly (readonly number[])[]>
          initial={knobs.object('editorHours', [[540, 1080]])}
          log={action('onChange')}
        >
          {(ranges, setRanges) => (
            <View style={{ flexDirection: 'row' }}>
              <TimePickerInput
                rangeHour={formatHours(ranges[0]?.[0] ?? 0)}
                rangeMinutes={formatMinutes(ranges[0]?.[0] ?? 0)}
                editorHours={ranges}
                index={0}
                j={0}
                onChange={setRanges}
              />
            </View>
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;
