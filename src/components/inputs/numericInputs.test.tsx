// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { type ReactElement, useState } from 'react';
import { afterEach, expect, test } from 'vitest';
import { France } from '../../helpers/countries';
import { formatIncompletePhoneNumber } from '../../helpers/phoneNumbers';
import { IntegerInput } from './IntegerInput';
import { PercentInput } from './PercentInput';
import { PriceInput } from './PriceInput';
import { TextInput } from './TextInput';

afterEach(cleanup);

type Value = number | null;

interface Owned {
  readonly value: Value;
  readonly setValue: (value: Value) => void;
}

/** An input whose owner takes over what it reports, and can also change the value without it. */
function setUp(initial: Value, draw: (owned: Owned) => ReactElement) {
  const reported: Value[] = [];
  const owned = (value: Value) =>
    draw({
      value,
      setValue: (next) => {
        reported.push(next);
        change(next);
      },
    });
  const { rerender } = render(owned(initial));
  const change = (value: Value) => rerender(owned(value));
  const field = screen.getByRole<HTMLInputElement>('textbox');
  return {
    change,
    shown: () => field.value,
    leave: () => fireEvent.blur(field),
    type: (text: string) => {
      fireEvent.change(field, { target: { value: text } });
      return [reported.at(-1), field.value];
    },
  };
}

test('a price stays as it was typed while its owner holds that amount', () => {
  const { shown, type, change } = setUp(null, (owned) => <PriceInput {...owned} skipInitialZero nullify />);
  expect(shown()).toBe('');
  expect(type('12,5')).toEqual([1250, '12,5']);
  expect(type('1 234,56')).toEqual([123456, '1 234,56']);
  expect(type('1.234,56')).toEqual([123456, '1234,56']);
  expect(type('12€x')).toEqual([1200, '12']);
  expect(type('')).toEqual([null, '']);
  change(2550);
  expect(shown()).toBe('25,50');
  change(0);
  expect(shown()).toBe('');
});

test('a price of the catalogue has no minus sign', () => {
  const { type } = setUp(null, (owned) => <PriceInput {...owned} noNegativeValue />);
  expect(type('-7,50')).toEqual([750, '7,50']);
});

test('a price without these liberties shows and reports 0', () => {
  const { shown, type } = setUp(null, (owned) => <PriceInput {...owned} />);
  expect(shown()).toBe('0');
  expect(type('7')).toEqual([700, '7']);
  expect(type('')).toEqual([0, '']);
});

test('a percentage has a comma and ends at 100', () => {
  const { shown, type, change } = setUp(12.5, (owned) => <PercentInput {...owned} />);
  expect(shown()).toBe('12,5');
  expect(type('7,5')).toEqual([7.5, '7,5']);
  expect(type('150')).toEqual([100, '150']);
  expect(type('-20')).toEqual([20, '20']);
  expect(type('')).toEqual([Number.NaN, '0']);
  expect(type('05')).toEqual([5, '5']);
  expect(type(',')).toEqual([Number.NaN, ',']);
  expect(type(',5')).toEqual([0.5, ',5']);
  change(null);
  expect(shown()).toBe('0');
});

test('a whole number ignores all else, and an empty field stays empty only when nobody typed the 0', () => {
  const { shown, type, change } = setUp(4, (owned) => (
    <IntegerInput {...owned} nullify noNegativeValue maxValue={500} />
  ));
  expect(type('4a')).toEqual([undefined, '4']);
  expect(type('12.9')).toEqual([12, '12.9']);
  expect(type('-5')).toEqual([5, '5']);
  expect(type('900')).toEqual([500, '500']);
  expect(type('')).toEqual([null, '']);
  change(0);
  expect(shown()).toBe('');
  expect(type('0')).toEqual([0, '0']);
});

function Phone() {
  const [number, setNumber] = useState('06 12 34 56 78');
  return <TextInput value={number} onChangeText={(text) => setNumber(formatIncompletePhoneNumber(text, France))} />;
}

test('a whole number can be typed key by key', () => {
  const { shown, type, leave } = setUp(25, (owned) => <IntegerInput {...owned} />);
  expect(['2', '2,', '2,5'].map(type)).toEqual([
    [2, '2'],
    [2, '2,'],
    [2, '2,5'],
  ]);
  leave();
  expect(shown()).toBe('2');
  expect(['-', '-7'].map(type)).toEqual([
    [Number.NaN, '-'],
    [-7, '-7'],
  ]);
});

test('a text that its owner groups anew keeps the caret where someone corrects it', async () => {
  render(<Phone />);
  const field = screen.getByRole<HTMLInputElement>('textbox');
  fireEvent.change(field, { target: { value: '06 12 4 56 78', selectionStart: 6, selectionEnd: 6 } });
  await Promise.resolve();
  expect([field.value, field.selectionStart]).toEqual(['06 12 45 67 8', 5]);
});
