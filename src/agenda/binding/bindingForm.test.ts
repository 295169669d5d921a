import { DateTime } from 'luxon';
import { expect, it, vi } from 'vitest';
import { bindingAddedOrUpdated, recurringBindingAddedOrUpdated } from '../../calendar/actions';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { stateAfter } from '../../shell/store.fake';
import { openBinding, requestOfForm, withStart } from './bindingForm';

vi.mock('../../core/environment', () => ({ env: {} }));

const calendars = {
  staff: { system: 'people', children: { lea: { name: 'Léa' }, max: { name: 'Max', deletedAt: 1 } } },
  rooms: { system: 'resources', children: { lilac: { name: 'Lilas', deletedAt: 1 } } },
} as const;
const services = {
  hair: {
    children: { cut: { formula: 'lea' }, shave: { formula: 'max' }, both: { sequence: [{ serviceId: 'cut' }] } },
  },
};
const friday = '2031-03-07';
const tied = { calendars: 'lea,max,lilac', services: 'cut', duration: 60 };

const state = stateAfter(
  currentBusinessChanged({ businessId: 'salon' }),
  businessHasLoaded({ id: 'salon', business: { calendars, services, openingHours: 'Fr 09:00-12:00 14:00-19:00' } }),
  bindingAddedOrUpdated({
    calendarId: 'lea',
    bindingId: 'single',
    binding: { ...tied, id: 'single', start: `${friday} 09:00`, startTime: 540 },
  }),
  recurringBindingAddedOrUpdated({
    calendarId: 'lea',
    bindingId: 'weekly',
    binding: { ...tied, id: 'weekly', rrule: { freq: 'WEEKLY', byDay: 'SA', dtStart: '2031-03-01 10:00' } },
  }),
);

const opened = (item: Parameters<typeof openBinding>[1]) => {
  const form = openBinding(state, item);
  return form && requestOfForm(form);
};

it('proposes the free hours of the day and all that the calendar can do', () => {
  expect(opened({ calendarId: 'lea', day: friday, startTime: 0 })).toMatchObject({
    start: `${friday} 10:00`,
    duration: 540,
    peopleCalendars: ['lea'],
    resourcesCalendars: [],
    services: ['cut', 'both'],
  });
});

it('opens a series with its first date, without people who have left', () => {
  expect(opened({ calendarId: 'lea', id: 'weekly', occurence: '2031-03-15 10:00' })).toMatchObject({
    start: '2031-03-01 10:00',
    rrule: { freq: 'WEEKLY', byDay: ['SA'] },
    peopleCalendars: ['lea'],
    resourcesCalendars: ['lilac'],
  });
  expect(opened({ calendarId: 'lea', id: 'gone' })).toBeNull();
});

it('keeps the end when the start moves within the day, and the duration when the day changes', () => {
  const form = openBinding(state, { id: 'single' });
  const start = form?.start ?? DateTime.now();
  expect(form && withStart(form, start.set({ hour: 9, minute: 20 })).duration).toBe(40);
  expect(form && withStart(form, start.plus({ days: 1, hours: 2 })).duration).toBe(60);
  expect(form && requestOfForm({ ...form, allDay: true })).toMatchObject({ start: `${friday} 00:00`, duration: 1440 });
});
