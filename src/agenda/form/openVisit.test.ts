/*
 * Opens and pastes visits against a store filled by real actions, and checks two rules: when a
 * pasted visit counts as moved rather than new, and that one paid service freezes the whole visit.
 */
import { expect, it, vi } from 'vitest';
import { veventAddedOrUpdated } from '../../calendar/actions';
import { parseDate } from '../../helpers/dates';
import { stateAfter } from '../../shell/store.fake';
import { openVisit, pasteVisit, receiptOfVisit } from './openVisit';

// Vitest lifts this call above the imports, so the modules loaded there already get the fake
// environment.
vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

const receipt = { periodId: 'today', id: 'receipt' };

it.each([
  ['was cut is the same visit', { isCut: true }, {}, true],
  ['was copied is another one, of a customer who is known by now', { isCut: false }, {}, false],
  ['was cut and cashed since is another one, too', { isCut: true }, { receipt }, false],
])('what %s', (_, { isCut }, changes, isMoved) => {
  // newCustomer serves as a probe: only a visit that moves may carry it on.
  const vevent = { start: '2026-03-09 10:00', duration: 30, newCustomer: true, ...changes };
  const state = stateAfter(veventAddedOrUpdated({ veventId: 'visit', calendarId: 'lea', vevent }));
  const clip = { sequence: ['visit'], isRecurring: false, isCut };
  const pasted = pasteVisit(state, clip, { calendarId: 'lea' }, parseDate('2026-03-10 12:00', 'isoMinute'));
  expect([pasted?.pastedFrom?.sequence, pasted?.carried.newCustomer]).toEqual(
    isMoved ? [['visit'], true] : [undefined, undefined],
  );
});

it.each(['cut', 'care'])(
  'a visit of which only one service is paid, the %s, shows its ticket and can’t be cashed as a whole',
  (paid) => {
    // The ids double as names of the services; joined, they form the sequence each stored step
    // holds.
    const sequence = ['cut', 'care'];
    const steps = sequence.map((veventId) => {
      const vevent = { start: '2026-03-09 10:00', duration: 30, sequence: sequence.join() };
      return veventAddedOrUpdated({
        ...{ veventId, calendarId: 'lea' },
        vevent: veventId === paid ? { ...vevent, receipt } : vevent,
      });
    });
    const state = stateAfter(...steps);
    // Opened from either service, paid or not, the answer has to be the same.
    for (const id of sequence) {
      expect(openVisit(state, { id, sequence })?.isFrozen).toBe(true);
      expect(receiptOfVisit(state, { id, sequence })).toEqual(receipt);
    }
  },
);
