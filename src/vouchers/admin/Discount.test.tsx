// @vitest-environment happy-dom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { startStore } from '../../shell/store.fake';
import { userUpdatedDiscountInfo } from '../actions';
import { businessDiscountsHaveChanged } from '../discounts';
import { Discount } from './Discount';

vi.mock('../../core/environment', () => ({ env: {} }));

test('a value is saved with its type, which somebody else may change meanwhile', () => {
  const store = startStore();
  store.dispatch(businessDiscountsHaveChanged({ discounts: { a: { name: 'Student', type: 'percent', value: 10 } } }));
  render(
    <Provider store={store}>
      <Discount discountId="a" dismiss={vi.fn()} />
    </Provider>,
  );
  fireEvent.change(screen.getByDisplayValue('10'), { target: { value: '20' } });
  fireEvent.click(screen.getByLabelText('actions/validate'));
  expect(store.passed.at(-1)).toEqual(
    userUpdatedDiscountInfo({ discountId: 'a', discount: { type: 'percent', value: 20 } }),
  );
  store.stop();
});
