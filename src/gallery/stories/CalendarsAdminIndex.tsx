/*
 * Shows the whole calendar administration page on sample data. SamplePage receives the business,
 * the action tool and a table of names for the calls the page makes, and the page itself is drawn
 * inside it with a feed key.
 */
import { CalendarsAdmin } from '../../calendar/admin/CalendarsAdmin';
import { FeedKey } from '../../calendar/admin/feed';
import { userToggledSortedAttributionSetting } from '../../core/business/actions';
import {
  userDeletedCalendar,
  userDeletedCalendarSet,
  userRestoredCalendar,
  userRestoredCalendarSet,
} from '../../core/business/calendars';
import { SamplePage } from '../SamplePage';
import { calendars } from '../sampleSalon';
import type { StoryGroup } from '../story';

/**
 * Keys are either the type of an action creator, read from the creator so that the two cannot
 * drift apart, or a written name followed by parameter names. The parameters matter: Calendar with
 * a set id is an addition, and with a calendarId as well it is an edit.
 */
const calls = {
  'Calendar calendarSetId': 'onCalendarAdd',
  'Calendar calendarSetId calendarId': 'onCalendarEdit',
  [userDeletedCalendar.type]: 'onCalendarDelete',
  [userRestoredCalendar.type]: 'onRestoreCalendar',
  'CalendarSet calendarSetId': 'onCalendarSetEdit',
  [userDeletedCalendarSet.type]: 'onCalendarSetDelete',
  [userRestoredCalendarSet.type]: 'onRestoreSet',
  SortCalendars: 'onSortPress',
  'SortCalendars calendarSetId': 'onSetSort',
  [userToggledSortedAttributionSetting.type]: 'onHasSortedAttributionToggle',
};

export default {
  title: 'CalendarsAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action, knobs }) => (
        <SamplePage
          action={action}
          businessId={knobs.text('businessId', 'test')}
          business={{ calendars, settings: { hasSortedAttribution: knobs.boolean('hasSortedAttribution', true) } }}
          calls={calls}
        >
          <FeedKey value="sample">
            <CalendarsAdmin />
          </FeedKey>
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;
