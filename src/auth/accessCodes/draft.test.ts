/*
 * Checks the pure functions behind the form of a code, without a store or a database: why a draft
 * is refused, how its paths turn into routes and rights, what an edit changes of newer data, and
 * which entries the form offers. The cases on codes vary one shared draft; the offered entries
 * come from a small menu of their own.
 */
import { describe, expect, it } from 'vitest';
import { codeChanges, type Draft, errorOf, savedCode } from './draft';
import { offeredRights, type Right } from './rights';

const draft: Draft = { name: 'Léa', accessCode: '2222', isMaster: false, paths: [], hasTemporalAccess: false };

// Emptiness is judged before format, so no name with '22' gives empty_fields. The id is that of
// the code being edited: 1111 belongs to '0', so '0' may keep it while '-tom' may not take it.
it.each([
  ['', '2222', undefined, 'empty_fields'],
  ['Léa', '', undefined, 'empty_fields'],
  ['', '22', undefined, 'empty_fields'],
  ['Léa', '222', undefined, 'code_format_error'],
  ['Léa', '22a2', undefined, 'code_format_error'],
  ['Léa', '1111', undefined, 'exist'],
  ['Léa', '1111', '-tom', 'exist'],
  ['Léa', '1111', '0', undefined],
  ['Léa', '2222', undefined, undefined],
])('%j with the code %j, stored as %j, is refused as %s', (name, accessCode, id, error) => {
  const codes = { '0': { accessCode: '1111', allowedActions: {} }, '-tom': { accessCode: '3333', allowedActions: {} } };
  expect(errorOf({ ...draft, name, accessCode }, codes, id)).toBe(error);
});

it('what the master code names is guarded, what another code names it allows', () => {
  const paths = ['services', 'delete-vevent'];
  const master = savedCode({ ...draft, isMaster: true, paths });
  const other = savedCode({ ...draft, paths });
  expect([master.routes, other.routes]).toEqual([['services'], ['services']]);
  // Whether an action is named is compared with isMaster: true !== true gives false for the master
  // code, true !== false gives true for another. An unnamed action comes out the other way round.
  expect(master.allowedActions).toMatchObject({ canDeleteVevent: false, canUpdateVevent: true });
  expect(other.allowedActions).toMatchObject({ canDeleteVevent: true, canUpdateVevent: false });
});

it.each<[string, Partial<Draft>, object]>([
  ['its name', { name: 'Léa B.' }, { name: 'Léa B.', allowedActions: {} }],
  ['a screen', { paths: ['services', 'delete-receipt', 'stocks'] }, { routes: ['stocks'], allowedActions: {} }],
  ['an action', { paths: ['services'] }, { allowedActions: { canDeleteReceipt: false } }],
])('a form that changes %s of a code gives no right back that was taken meanwhile', (_, changes, saved) => {
  const loaded = { ...draft, paths: ['services', 'delete-receipt'] };
  // Meanwhile services was taken away and the code became 4444. Adding stocks therefore saves only
  // stocks as routes, and 4444 appears in no result because the form didn't touch it.
  const present = { ...loaded, accessCode: '4444', paths: ['delete-receipt'] };
  expect(codeChanges({ loaded, wanted: { ...loaded, ...changes }, present })).toEqual(saved);
});

describe('a code is offered', () => {
  const rights: Right[] = [
    {
      value: 'admin',
      localizedTitle: 'admin',
      children: [
        { value: 'services', localizedTitle: 'services', children: [{ value: 'services-new', localizedTitle: 'new' }] },
        { value: 'upsell', localizedTitle: 'upsell', skipCheckAccess: true },
        { value: 'access-settings', localizedTitle: 'access', children: [{ value: 'accessCode' }] },
        { value: 'accounting-menu', localizedTitle: 'overview' },
        { value: 'accounting-menu', localizedTitle: 'cash' },
      ],
    },
  ];
  const offered = (isMaster: boolean, ...restrictedRoutes: string[]) =>
    offeredRights(rights, { isMaster, restrictedRoutes, translate: (key) => key }).toJS();

  it('everything, when it is the master code, which always guards the codes themselves', () => {
    // upsell is skipped, the lock on access-settings passes down to its child, and the two
    // accounting-menu entries merge under the first name.
    expect(offered(true)).toEqual({
      admin: {
        name: 'admin',
        children: {
          services: { name: 'services', children: { 'services-new': { name: 'new' } } },
          'access-settings': {
            name: 'access',
            isDisabled: true,
            children: { accessCode: { name: 'accessCode', isDisabled: true } },
          },
          'accounting-menu': { name: 'overview' },
        },
      },
    });
  });

  it('what needs a code, when it is another one', () => {
    expect(offered(false)).toEqual({});
    // services and admin aren't restricted themselves; they stay as parents of services-new.
    // accessCode is dropped although restricted, and its emptied parent goes with it.
    expect(offered(false, 'accessCode', 'services-new')).toEqual({
      admin: {
        name: 'admin',
        children: { services: { name: 'services', children: { 'services-new': { name: 'new' } } } },
      },
    });
  });
});
