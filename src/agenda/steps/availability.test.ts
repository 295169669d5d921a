import { DateTime } from 'luxon';
import { expect, it, vi } from 'vitest';
import { bindingAddedOrUpdated } from '../../calendar/actions';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { stateAfter } from '../../shell/store.fake';
import { availabilityReader } from './availability';

vi.mock('../../core/environment', () => ({ env: {} }));

it('a colleague in the same binding ties nobody to a cabin, and so speaks for none and against none', () => {
  const calendars = {
    staff: { system: 'people', children: { lea: {}, max: {} } },
    rooms: { system: 'resources', children: { lilac: {} } },
  } as const;
  const binding = (bindingId: string, ids: string) =>
    bindingAddedOrUpdated({
      calendarId: 'lea',
      bindingId,
      binding: { start: '2031-03-07 09:00', startTime: 540, duration: 60, calendars: ids },
    });
  const state = stateAfter(
    currentBusinessChanged({ businessId: 'salon' }),
    businessHasLoaded({ id: 'salon', business: { calendars } }),
    binding('both', 'lea,max'),
    binding('room', 'lea,lilac'),
  );
  expect(availabilityReader(state)(DateTime.fromISO('2031-03-07T09:30'), 30).ties('lea')).toEqual([['lilac']]);
});
