import { beforeAll, describe, expect, it, vi } from 'vitest';
import { loadSalonTexts } from '../../i18n/translation';
import { stateAfter } from '../../shell/store.fake';
import { currentBusinessChanged, userNavigatedToModuleTab } from '../globalUI/state';
import type { State } from '../store/state';
import { businessHasLoaded } from './actions';
import { hideNF525, hidePolicies, hideWhiteLabel, localeInferredFromLanguage } from './countryGates';
import type { LoadedBusiness } from './records';
import * as selectors from './selectors';

vi.mock('../environment', () => ({ env: {} }));

const open = (business: LoadedBusiness): State =>
  stateAfter(currentBusinessChanged({ businessId: 'salon' }), businessHasLoaded({ id: 'salon', business }));

type Selector = (state: State) => unknown;

it.each<[string, Selector, unknown]>([
  ['country', selectors.currentBusinessCountryCode, 'FR'],
  ['language', selectors.currentBusinessLanguage, 'fr'],
  ['time zone', selectors.businessTimeZone, 'Europe/Paris'],
  ['legal version', selectors.businessLegalVersion, 0],
  ['online appointments', selectors.businessHasClosedOnlineAppointments, false],
  ['delays', selectors.businessDelays, { latestDelay: 0, soonestDelay: 43_200, latestCancellationDelay: 0 }],
])('while no salon is open there is a %s all the same', (_, selector, expected) => {
  expect(selector(stateAfter())).toEqual(expected);
});

it.each<[string, LoadedBusiness, Selector, unknown]>([
  [
    'a soonest delay of 0 counts as none',
    { settings: { delays: { latest: 60, soonest: 0, cancellation: 120 } } },
    selectors.businessDelays,
    { latestDelay: 60, soonestDelay: 43_200, latestCancellationDelay: 120 },
  ],
  [
    'online booking that never was opened is closed',
    { bvStatus: 3 },
    selectors.businessHasClosedOnlineAppointments,
    true,
  ],
  ['open booking', { bvStatus: 3, ica: true }, selectors.businessHasClosedOnlineAppointments, false],
  ['a salon without online booking', { bvStatus: 2, ica: false }, selectors.businessHasClosedOnlineAppointments, false],
  [
    'legal versions come back with holes',
    { legalVersions: [null, { name: 'a' }, { name: 'b' }] },
    selectors.businessLegalVersion,
    2,
  ],
  [
    'a shop needs its module',
    { settings: { clickAndCollect: { status: 'on' } } },
    selectors.businessClickAndCollectEnabled,
    false,
  ],
  ['a salon in Belgium', { countryCode: 'BE' }, hideNF525, true],
  ['a salon in Belgium', { countryCode: 'BE' }, hidePolicies, true],
  ['a salon in Germany', { countryCode: 'DE' }, hidePolicies, false],
  ['a Dutch-speaking salon', { language: 'nl' }, hideWhiteLabel, true],
  ['a Dutch-speaking salon', { language: 'nl' }, localeInferredFromLanguage, 'nl_NL'],
  ['a language that is not spoken', { language: 'en' }, localeInferredFromLanguage, 'fr_FR'],
  [
    'a colour of the former palette',
    { services: { s: { children: { a: { color: '#ADA7FC' } } } } },
    selectors.currentBusinessHasSomeLegacyColor,
    true,
  ],
  [
    'the same of a deleted service',
    { services: { s: { children: { a: { color: '#ada7fc', deletedAt: 1 } } } } },
    selectors.currentBusinessHasSomeLegacyColor,
    false,
  ],
])('%s', (_, business, selector, expected) => {
  expect(selector(open(business))).toEqual(expected);
});

it('the register is no tab of a salon without it', () => {
  const toRegister = userNavigatedToModuleTab({ tab: 'POS' });
  const load = (modules: LoadedBusiness['modules']) => businessHasLoaded({ id: 'salon', business: { modules } });
  const current = currentBusinessChanged({ businessId: 'salon' });
  expect(selectors.currentModuleTab(stateAfter(current, load({}), toRegister))).toBe('CALENDAR');
  expect(selectors.currentModuleTab(stateAfter(current, load({ pos: true }), toRegister))).toBe('POS');
});

describe('exceptions of the opening hours', () => {
  const state = open({
    openingHoursExceptions: {
      may: { from: '2024-05-01', to: '2024-05-01' },
      summer: { from: '2024-08-05', to: '2024-08-20' },
      june: { from: '2024-06-10' },
    },
  });
  beforeAll(() => loadSalonTexts());

  it('come newest first, each with a name', () => {
    const names = selectors.businessOpeningHoursExceptions(state).map(({ name }) => name);
    expect(names.entrySeq().toArray()).toEqual([
      ['summer', 'Du 05/08/2024 au 20/08/2024'],
      ['june', 'Le 10/06/2024'],
      ['may', 'Le 01/05/2024'],
    ]);
  });
});
