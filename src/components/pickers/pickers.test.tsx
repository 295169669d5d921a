// @vitest-environment happy-dom
import { legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { France } from '../../helpers/countries';
import { rootReducer } from '../../shell/store.fake';
import { Amount } from '../inputs/Amount';
import { PhoneInput } from '../inputs/PhoneInput';
import { DropdownWrapper } from '../layers/DropdownWrapper';
import { AmountPad, amountAfter } from './AmountPad';
import { ColorPicker } from './ColorPicker';
import { type EmailEntry, EmailsPicker } from './EmailsPicker';
import { TimePickerInput } from './TimePickerInput';

vi.mock('../../core/environment', () => ({ env: {} }));

const draw = (element: ReactElement) =>
  render(
    <Provider store={legacy_createStore(rootReducer)}>
      {element}
      <DropdownWrapper />
    </Provider>,
  );

beforeEach(() => {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(100, 10, 200, 60));
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

test.each([
  [['1', '2', '5'], 0, 125],
  [['00'], 125, 12500],
  [['0', '0', '7'], 0, 7],
  [['←'], 125, 12],
  [['←'], -5, 0],
  [['3'], -5, -53],
  [['9'], 1_000_000_000_000_000, 1_000_000_000_000_000],
])('the keys %j make %i into %i', (keys, amount, expected) => {
  expect(keys.reduce((current, key) => amountAfter(key, current), amount)).toBe(expected);
});

test('the amount pad reports 0 only as a plain number, and closes in any case', () => {
  const onConfirm = vi.fn();
  const dismiss = vi.fn();
  const confirm = () => fireEvent.click(screen.getByRole('button', { name: 'actions/validate' }));
  const { unmount } = draw(<AmountPad onConfirm={onConfirm} dismiss={dismiss} />);
  confirm();
  expect([onConfirm.mock.calls, dismiss.mock.calls.length]).toEqual([[], 1]);
  unmount();
  draw(<AmountPad onConfirm={onConfirm} dismiss={dismiss} integer />);
  confirm();
  expect([onConfirm.mock.calls, dismiss.mock.calls.length]).toEqual([[[0]], 2]);
});

test('what a bar-code scanner types into the amount pad is no amount', () => {
  const onConfirm = vi.fn();
  draw(<AmountPad amount={1500} onConfirm={onConfirm} dismiss={() => {}} />);
  const pad = screen.getByText('00').closest('[tabindex="-1"]') ?? document.body;
  for (const [index, key] of [...'4006381333931'].entries()) {
    const event = new KeyboardEvent('keydown', { key, bubbles: true });
    Object.defineProperty(event, 'timeStamp', { value: 1000 + 4 * index });
    fireEvent(pad, event);
  }
  fireEvent.click(screen.getByRole('button', { name: 'actions/validate' }));
  expect(onConfirm).toHaveBeenCalledExactlyOnceWith(1500);
});

test('the Escape key closes the open amount pad without reporting anything', async () => {
  const onConfirm = vi.fn();
  draw(<Amount amount={1250} title="Cash" onConfirm={onConfirm} />);
  fireEvent.click(screen.getByRole('button', { name: 'Cash 1250' }));
  fireEvent.keyDown(await screen.findByText('00'), { key: 'Escape' });
  expect(screen.queryByText('00')).toBeNull();
  expect(onConfirm).not.toHaveBeenCalled();
});

test('an address is listed once, whatever its case, and a protected one cannot be removed', () => {
  let entries: readonly EmailEntry[] = [
    { email: 'salon@example.com', selected: false, undeletable: true },
    { email: 'office@example.com', selected: true },
    { email: 'salon@example.com', selected: false },
  ];
  const picker = () => (
    <EmailsPicker
      emails={entries}
      setEmails={(emails) => {
        entries = emails;
        rerender(picker());
      }}
    />
  );
  const { rerender } = render(picker());
  const field = screen.getByRole<HTMLInputElement>('textbox');
  const add = (email: string) => {
    fireEvent.change(field, { target: { value: email } });
    fireEvent.click(screen.getByText(/^actions\/add$/i));
  };
  fireEvent.change(field, { target: { value: 'new@example' } });
  expect(screen.queryByText(/^actions\/add$/i)).toBeNull();
  add('Salon@example.com');
  add('new@example.com');
  expect(field.value).toBe('');
  fireEvent.click(screen.getAllByText('actions/delete')[0] ?? field);
  expect(entries).toEqual([
    { email: 'salon@example.com', selected: true, undeletable: true },
    { email: 'new@example.com', selected: true },
  ]);
});

test('a phone number can be deleted from its end, through the brackets that are written by themselves', () => {
  const store = legacy_createStore(rootReducer);
  const canada = { ...France, countryCode: 'CA' };
  const owned = (number: string) => (
    <Provider store={store}>
      <PhoneInput
        country={canada}
        onCountryChange={vi.fn()}
        number={number}
        onNumberChange={(next) => rerender(owned(next))}
      />
    </Provider>
  );
  const { rerender } = render(owned('(506) 23'));
  const field = screen.getByRole<HTMLInputElement>('textbox');
  const shown: string[] = [];
  while (field.value !== '' && shown.length < 10) {
    fireEvent.change(field, { target: { value: field.value.slice(0, -1) } });
    shown.push(field.value);
  }
  expect(shown).toEqual(['(506) 2', '(506)', '50', '5', '']);
});

test('the end of an empty time range makes it start at midnight', async () => {
  const onChange = vi.fn();
  draw(
    <TimePickerInput
      editorHours={[[540, 720], []]}
      index={1}
      j={1}
      rangeHour="18"
      rangeMinutes="30"
      onChange={onChange}
    />,
  );
  fireEvent.click(screen.getByRole('button', { name: '18:30' }));
  fireEvent.click(await screen.findByText('actions/validate'));
  expect(onChange).toHaveBeenCalledWith([
    [540, 720],
    [0, 1110],
  ]);
});

test('the colour already chosen closes the palette without being reported', async () => {
  const setColor = vi.fn();
  draw(<ColorPicker color="#111111" palette={['#111111', '#222222']} setColor={setColor} />);
  for (const isCurrent of [true, false]) {
    fireEvent.click(screen.getByRole('button', { name: 'controls/color' }));
    await screen.findAllByRole('radio');
    fireEvent.click(screen.getByRole('radio', { checked: isCurrent }));
    expect(screen.queryByRole('radio')).toBeNull();
  }
  expect(setColor.mock.calls).toEqual([['#222222']]);
});
