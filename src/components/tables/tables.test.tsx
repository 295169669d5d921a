// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { Quantity } from './Quantity';
import { Table } from './Table';
import { Tag } from './Tag';

afterEach(cleanup);

describe('Table', () => {
  const sales = [
    { id: 'a', total: 20 },
    { id: 'sum', total: 22, isFooter: true },
    { id: 'b', total: 2 },
  ];
  const props = {
    header: ['id', { raw: 'Sum' }, null],
    data: sales,
    formatRow: ({ id, total }: { id: string; total: number }) => [
      { text: id },
      { text: total, isAmount: true },
      false as const,
    ],
    formatFooter: ({ total }: { total: number }) => [{ text: 'all' }, { text: total }],
  };

  it('draws rows and footers where they stand, below the titles', () => {
    render(<Table {...props} />);
    expect(screen.getAllByRole('row').map(({ textContent }) => textContent)).toEqual(['IDSUM', 'a20', 'all22', 'b2']);
  });

  it('opens the detail of a data row, not of a footer', () => {
    const showDetail = vi.fn();
    render(<Table {...props} showDetail={showDetail} detailProps={({ id }) => ({ receiptId: id })} />);
    fireEvent.click(screen.getByText('all'));
    fireEvent.click(screen.getByText('b'));
    expect(showDetail.mock.calls).toEqual([[{ receiptId: 'b' }]]);
  });

  it('shows the first kind of content that a cell describes', () => {
    const onPress = vi.fn();
    const cells = [
      { label: 'paid', tagType: 'green', text: 'no' },
      { label: 'Raw', isRaw: true },
      { localizedText: 'key', onPress },
      { text: 'open', onPress },
      { component: 'drawn', text: 'no' },
    ] as const;
    render(<Table header={[]} data={[cells]} />);
    expect(screen.getAllByRole('cell').map(({ textContent }) => textContent)).toEqual([
      'paid',
      'Raw',
      'key',
      'open',
      'drawn',
    ]);
    fireEvent.click(screen.getByRole('button', { name: 'open' }));
    expect(onPress).toHaveBeenCalledOnce();
  });
});

it('shows the plain text of a tag before its translated one', () => {
  render(<Tag type="red" text="Late" localizedText="key" />);
  expect(screen.queryByText('key')).toBeNull();
  expect(screen.getByText('Late')).toBeTruthy();
});

describe('Quantity', () => {
  it.each([
    ['steps from its value', { quantity: 5 }, '5', [[4], [6]]],
    ['stops at 0', { quantity: 0 }, '0', [[1]]],
    ['stops at its greatest value', { quantity: 3, max: 3 }, '3', [[2]]],
    ['starts from 1 when nothing is set', {}, '1', [[0], [2]]],
    ['starts from an empty field', { defaultQuantity: '' as const }, '', [[1]]],
  ])('%s', (_, props, shown, steps) => {
    const setQuantity = vi.fn();
    render(<Quantity {...props} setQuantity={setQuantity} />);
    expect(screen.getByTestId('quantity-value-container').textContent).toBe(shown);
    fireEvent.click(screen.getByRole('button', { name: 'controls/decrease' }));
    fireEvent.click(screen.getByRole('button', { name: 'controls/increase' }));
    expect(setQuantity.mock.calls).toEqual(steps);
  });

  it('tells its owner of a press when it steps nothing itself', () => {
    const onDecrement = vi.fn();
    render(<Quantity quantity={5} onDecrement={onDecrement} />);
    fireEvent.click(screen.getByRole('button', { name: 'controls/decrease' }));
    expect(onDecrement).toHaveBeenCalledOnce();
  });
});
