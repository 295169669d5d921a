// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { FormFooter } from '../forms/FormFooter';
import type { FormAction } from '../forms/formAction';
import { LinksRow } from '../messages/LinksRow';
import { WithRelooking } from '../relooking';
import { Button, type ButtonProps } from './Button';
import { Confirmation, DOUBLE_TAP } from './Confirmation';
import { Link } from './Link';

afterEach(cleanup);

describe('Button', () => {
  it.each<[string, ButtonProps, string]>([
    ['in capitals', { text: 'Save' }, 'SAVE'],
    ['as written', { text: 'Save', noUpcase: true }, 'Save'],
    ['raw text unchanged', { text: 'Save', rawText: 'Ok' }, 'Ok'],
    ['what it waits for', { text: 'Save', pendingText: 'Saving', pending: true }, 'SAVING'],
    ['what it waits for when disabled', { text: 'Save', pendingText: 'Saving', disabled: true }, 'SAVING'],
    [
      'nothing but its text when pending is denied',
      { text: 'Save', pendingText: 'Saving', disabled: true, pending: false },
      'SAVE',
    ],
  ])('shows %s', (_, props, label) => {
    render(<Button {...props} />);
    expect(screen.getByRole('button').textContent).toBe(label);
  });

  it('keeps the case in the new look', () => {
    render(
      <WithRelooking>
        <Button text="Save" />
      </WithRelooking>,
    );
    expect(screen.getByText('Save')).toBeTruthy();
  });

  it('takes presses while pending, not when disabled', () => {
    const onPress = vi.fn();
    const { rerender } = render(<Button text="Save" pending onPress={onPress} />);
    fireEvent.click(screen.getByRole('button'));
    rerender(<Button text="Save" disabled onPress={onPress} />);
    fireEvent.click(screen.getByRole('button'));
    expect(onPress).toHaveBeenCalledOnce();
  });
});

describe('what asks for a second press', () => {
  const steps = { initialProps: { text: 'Delete' }, confirmProps: { text: 'Really?' } };
  it.each([
    [
      'Confirmation',
      (onPress: () => void) => (
        <Confirmation {...steps} onPress={onPress}>
          {(props) => <Link {...props} />}
        </Confirmation>
      ),
    ],
    ['LinksRow', (onPress: () => void) => <LinksRow links={[{ onPress, confirm: steps }]} />],
  ])('%s', (_, draw) => {
    const onPress = vi.fn();
    render(draw(onPress));
    vi.useFakeTimers();
    fireEvent.click(screen.getByText('Delete'));
    // A double tap only asks.
    fireEvent.click(screen.getByText('Really?'));
    expect(onPress).not.toHaveBeenCalled();
    vi.advanceTimersByTime(DOUBLE_TAP);
    fireEvent.click(screen.getByText('Really?'));
    expect(onPress).toHaveBeenCalledOnce();
    vi.useRealTimers();
  });

  const drawAlone: [string, (action: FormAction) => ReactNode][] = [
    ['LinksRow', (action) => <LinksRow links={[action]} />],
    ['FormFooter', (action) => <FormFooter rightActions={[action]} />],
  ];
  it.each(drawAlone)('%s asks anew for an action that takes the place of another', (_, draw) => {
    const onPress = vi.fn();
    const { rerender } = render(draw({ onPress, confirm: steps }));
    fireEvent.click(screen.getByText('Delete'));
    rerender(draw({ onPress, confirm: { initialProps: { text: 'Refund' }, confirmProps: { text: 'Refund now?' } } }));
    expect(screen.getByText('Refund')).toBeTruthy();
  });
});
