import { Map, Set } from 'immutable';
import { describe, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import type { LoadedBusiness } from '../../core/business/records';
import { currentBusinessChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { stateAfter } from '../../shell/store.fake';
import {
  businessOrderedAllServicesIncludingHidden,
  businessOrderedServicesTreeWithFixedPrice,
  skillsByService,
} from './skills';

vi.mock('../../core/environment', () => ({ env: {} }));

const stateWith = (business: LoadedBusiness): State =>
  stateAfter(currentBusinessChanged({ businessId: 'salon' }), businessHasLoaded({ id: 'salon', business }));

describe('trees', () => {
  const state = stateWith({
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
    ['services with a fixed price', businessOrderedServicesTreeWithFixedPrice, ['cuts']],
    [
      'all services, hidden and deleted ones too',
      businessOrderedAllServicesIncludingHidden,
      ['women', 'men', 'hidden', 'balayage', 'extensions', 'perm'],
    ],
  ])('%s', (_, selector, expected) => {
    expect(selector(state)?.keySeq().toArray()).toEqual(expected);
  });
});

it('a composed service needs what its steps need, and its pauses keep calendars busy', () => {
  const sequence = [{ serviceId: 'cut' }, { serviceId: 'PAUSE', calendars: 'c1,,c2' }, { serviceId: 'PAUSE' }];
  const children = { cut: { formula: 'lea', deletedAt: 1 }, both: { sequence } };
  const { services, pauses } = skillsByService(stateWith({ services: { set: { children } } }));
  expect(services.get('both')?.toArray().sort()).toEqual(['c1', 'c2', 'lea']);
  expect(pauses.equals(Map({ both: Map({ 1: Set(['c1', 'c2']) }) }))).toBe(true);
});
