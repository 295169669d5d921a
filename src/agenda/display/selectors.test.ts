import { describe, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import type { LoadedBusiness } from '../../core/business/records';
import { currentBusinessChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { stateAfter } from '../../shell/store.fake';
import { getSettingsCalendar, getSettingsDataList } from './selectors';

vi.mock('../../core/environment', () => ({ env: {} }));

const stateWith = (business: LoadedBusiness): State =>
  stateAfter(currentBusinessChanged({ businessId: 'salon' }), businessHasLoaded({ id: 'salon', business }));

describe('display settings of appointments', () => {
  const keys = [
    'useColoredCalendar',
    'showHoursCalendar',
    'showCustomerNameCalendar',
    'showServicesCalendar',
    'showTitleOrNoteCalendar',
    'showLinkedAgendaCalendar',
  ];

  it('everything but the colour is shown until the salon decides otherwise', () => {
    const settings = getSettingsCalendar(stateWith({}));
    expect(settings.keySeq().toArray()).toEqual(keys);
    expect(settings.valueSeq().toArray()).toEqual(keys.map((_, order) => ({ enabled: order > 0, order })));
  });

  it('the colour has a setting of its own', () => {
    const state = stateWith({
      settings: { useColoredCalendar: true, calendar: { showHoursCalendar: { enabled: false, order: 5 } } },
    });
    expect(getSettingsDataList(state)).toMatchObject({
      useColoredCalendar: { enabled: true, order: 0 },
      showHoursCalendar: { enabled: false, order: 5 },
      showServicesCalendar: { enabled: true, order: 3 },
    });
  });
});
