import { expect, it } from 'vitest';
import { productsTreeOf } from '../catalogue/products/state';
import { changedOffers, offeredProducts } from './offers';
import { keyOfAddress, notifiedAddresses } from './orders/notifiedAddresses';

const sets = {
  care: {
    name: 'Care',
    children: { soap: { name: 'Soap', clickAndCollect: true }, oil: { name: 'Oil' }, old: { deletedAt: 1 } },
  },
  more: { name: 'Care', children: { comb: { name: 'Comb', clickAndShop: true } } },
  empty: { name: 'Empty' },
};

it('changes only the chosen products that are not yet as wanted', () => {
  expect(changedOffers(sets, 'clickAndCollect', ['soap', 'oil', 'old'], true)).toEqual({
    'care/children/oil/clickAndCollect': true,
    'care/children/old/clickAndCollect': true,
  });
  expect(changedOffers(sets, 'clickAndCollect', ['soap', 'oil'], false)).toEqual({
    'care/children/soap/clickAndCollect': false,
  });
});

it('shows sets of one name as one', () => {
  const groups = offeredProducts(
    productsTreeOf({ ...sets, care: { ...sets.care, children: { oil: { name: 'Oil' } } } }),
  );
  expect(groups).toEqual({
    Care: [
      { id: 'oil', name: 'Oil', isFirstLabel: false, isSecondLabel: false },
      { id: 'comb', name: 'Comb', isFirstLabel: true, isSecondLabel: false },
    ],
  });
});

it('keeps an address in small letters, and refuses one that would lie elsewhere', () => {
  const key = keyOfAddress('Lea@Salon.example') ?? '';
  expect(notifiedAddresses({ [key]: 1, '%': 1 })).toEqual([{ key, email: 'lea@salon.example' }]);
  expect([keyOfAddress('ab?c@salon.example'), keyOfAddress('łéa@salon.example')]).toEqual([undefined, undefined]);
});
