/*
 * Checks the conversion between form steps and stored steps in both directions. The first group
 * looks at what saving does with pauses and incomplete steps; the last test saves, rebuilds
 * records from the result and opens them, which must give the same steps again.
 */
import { Map } from 'immutable';
import { describe, expect, it } from 'vitest';
import { textOf } from '../../calendar/floatingTime';
import type { Vevent } from '../../calendar/records';
import type { Service } from '../../core/business/records';
import { PAUSE, type StepRecord } from '../steps/records';
import { stepsFromStored, stepsToSave } from './storedSteps';

const services = Map<string, Service>({
  cut: { name: 'Coupe', prices: { default: 4200 } },
  colour: { name: 'Couleur', sequence: [{ serviceId: 'dye' }, { serviceId: PAUSE }, { serviceId: 'cut' }] },
});

const part = (service: string, duration: number, calendars: string[], extra = {}) => ({
  service,
  duration,
  calendars,
  ...extra,
});
const pause = (duration: number) => part(PAUSE, duration, []);
/**
 * The 65 minutes are the sum of the parts in the tests that use it, 30 + 15 + 20, as opening
 * computes the duration anew.
 */
const colour = (...steps: NonNullable<StepRecord['steps']>): StepRecord => ({
  service: 'colour',
  duration: 65,
  calendars: [],
  price: '97',
  steps,
});

describe('steps as they are saved', () => {
  it('leave free pauses between them', () => {
    const saved = stepsToSave([colour(part('dye', 30, ['ana']), pause(10), pause(5), part('cut', 20, ['bea']))]);
    // The pauses of 10 and 5 add up to 15: they lengthen the first part to 45 and become the
    // offset of the next. They still count as places, hence index 4.
    expect(saved).toMatchObject([
      { service: 'dye', serviceOriginIndex: 1, userDuration: 45, serviceOriginPrice: 9700 },
      { service: 'cut', serviceOriginIndex: 4, offset: 15 },
    ]);
  });

  it('keep a pause that occupies a cabin', () => {
    // pauseCalendars is what makes this pause a step to save; the same pause without it would turn
    // into an offset.
    const red = { ...pause(35), calendars: ['red'], pauseCalendars: ['red'] };
    const saved = stepsToSave([colour(part('dye', 30, ['ana']), red, part('cut', 20, ['bea']))]);
    expect(saved.map(({ service, offset }) => [service, offset])).toEqual([
      ['dye', undefined],
      [PAUSE, undefined],
      ['cut', undefined],
    ]);
  });

  it('leave out what takes no time or nobody', () => {
    const steps = [part('cut', 0, ['ana']), part('cut', 30, []), part('cut', 30, ['ana'], { price: '12,50' })];
    expect(stepsToSave(steps)).toEqual([{ service: 'cut', duration: 30, calendars: ['ana'], price: 1250 }]);
  });
});

it('what was saved opens as it was', () => {
  const steps = [
    colour(part('dye', 30, ['ana'], { price: '60' }), pause(15), part('cut', 20, ['bea'], { price: '37' })),
    part('cut', 30, ['ana', 'red'], { price: '42' }),
  ];
  // Minutes since midnight. The parts start at 600 and 645, 15 after the first one ends, and the
  // last step at 665.
  let at = 600;
  const stored = stepsToSave(steps).map(({ offset = 0, calendars, ...step }, index): Vevent => {
    const start = at + offset;
    at = start + step.duration;
    return {
      id: `${index}`,
      sequence: '0,1,2',
      ...step,
      start: textOf(start),
      startTime: start,
      calendars: calendars.join(),
    };
  });
  const opened = stepsFromStored(stored, services);
  expect(opened).toMatchObject(steps);
  // The ids come from the records made above, so they are removed before comparing.
  expect(stepsToSave(opened).map(({ id, ...step }) => step)).toEqual(stepsToSave(steps));
});
