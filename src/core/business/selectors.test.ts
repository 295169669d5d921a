import { Map, Set } from 'immutable';
import { beforeAll, describe, expect, it, vi } from 'vitest';
import { loadSalonTexts } from '../../i18n/translation';
import { stateAfter } from '../../shell/testStore';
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

describe('trees', () => {
  const state = open({
    services: {
      colour: {
        sort: 2,
        children: {
          balayage: { prices: { min: 80, max: 120 } },
          extensions: { prices: { onQuotation: true } },
        },
      },
      cuts: { sort: 1, children: { men: { sort: 2 }, women: { sort: 1 }, hidden: { appHidden: true } } },
      gone: { deletedAt: 1, children: { perm: {} } },
    },
  });

  it.each<[string, (state: State) => { keySeq(): { toArray(): string[] } } | undefined, string[]]>([
    ['services with a fixed price', selectors.businessOrderedServicesTreeWithFixedPrice, ['cuts']],
    ['services to show', selectors.businessOrderedAllServicesTree, ['cuts', 'colour']],
    ['all services in one list', selectors.businessOrderedAllServices, ['women', 'men', 'balayage', 'extensions']],
    [
      'and those that are hidden or deleted',
      selectors.businessOrderedAllServicesIncludingHidden,
      ['women', 'men', 'hidden', 'balayage', 'extensions', 'perm'],
    ],
  ])('%s', (_, selector, expected) => {
    expect(selector(state)?.keySeq().toArray()).toEqual(expected);
  });
});

it.each<[Parameters<typeof selectors.skillsOfFormula>[0], string[]]>([
  [undefined, []],
  ['lea', ['lea']],
  [{ and: ['lea', { xor: { qty: 1, from: ['cabin1', 'cabin2'] } }] }, ['cabin1', 'cabin2', 'lea']],
])('the formula %j needs %j', (formula, skills) => {
  expect(selectors.skillsOfFormula(formula).toArray().sort()).toEqual(skills);
});

it('a composed service needs what its steps need, and its pauses keep calendars busy', () => {
  const sequence = [{ serviceId: 'cut' }, { serviceId: 'PAUSE', calendars: 'c1,,c2' }, { serviceId: 'PAUSE' }];
  const children = { cut: { formula: 'lea', deletedAt: 1 }, both: { sequence } };
  const { services, pauses } = selectors.skillsByService(open({ services: { set: { children } } }));
  expect(services.get('both')?.toArray().sort()).toEqual(['c1', 'c2', 'lea']);
  expect(pauses.equals(Map({ both: Map({ 1: Set(['c1', 'c2']) }) }))).toBe(true);
});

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
    const settings = selectors.getSettingsCalendar(open({}));
    expect(settings.keySeq().toArray()).toEqual(keys);
    expect(settings.valueSeq().toArray()).toEqual(keys.map((_, order) => ({ enabled: order > 0, order })));
  });

  it('the colour has a setting of its own', () => {
    const state = open({
      settings: { useColoredCalendar: true, calendar: { showHoursCalendar: { enabled: false, order: 5 } } },
    });
    expect(selectors.getSettingsDataList(state)).toMatchObject({
      useColoredCalendar: { enabled: true, order: 0 },
      showHoursCalendar: { enabled: false, order: 5 },
      showServicesCalendar: { enabled: true, order: 3 },
    });
  });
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
