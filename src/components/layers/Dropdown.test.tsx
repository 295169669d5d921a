// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { Text, TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { DropdownProps } from '../../core/globalUI/records';
import { currentDropdownChanged, globalUI } from '../../core/globalUI/state';
import { toasts } from '../../core/toasts/state';
import { guardWayBack } from '../../platform/focus';
import { Dropdown, type DropdownAnchorProps, type DropdownHandle } from './Dropdown';
import { type DropdownContentProps, DropdownWrapper } from './DropdownWrapper';
import { Modal } from './Modal';
import { Prompt } from './Prompt';
import { WarningModal } from './WarningModal';

const Choices = ({ label, computedPosition, dismiss }: DropdownContentProps & { label: string }) => (
  <>
    <Text>{`${label} at ${computedPosition.top}`}</Text>
    <Text onPress={dismiss}>choose</Text>
  </>
);

const Failing = () => {
  throw new Error('broken');
};

const setUp = (anchor: Partial<DropdownAnchorProps> = {}) => {
  const store = legacy_createStore(combineReducers({ globalUI, toasts }));
  const drawn = (props: DropdownProps) => (
    <Provider store={store}>
      <Dropdown component={Choices} props={props} {...anchor}>
        {anchor.children ?? <Text>anchor</Text>}
      </Dropdown>
      <DropdownWrapper />
      <Prompt />
    </Provider>
  );
  const { rerender } = render(drawn({ label: 'choices' }));
  return { store, change: (props: DropdownProps) => rerender(drawn(props)) };
};

const pressAnchor = () => fireEvent.click(screen.getByRole('button', { name: 'anchor' }));
const isOpen = () => screen.queryByText(/^choices/) !== null;

describe('Dropdown', () => {
  beforeEach(() => {
    vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(100, 460, 200, 40));
  });
  afterEach(() => {
    cleanup();
    vi.restoreAllMocks();
  });

  it.each([
    ['below its anchor', {}, 500],
    ['above it when the content would not fit', { knownHeight: 378 }, 460 - 378 - 3],
    ['near the top when it is centred', { center: true }, 75],
  ])('opens %s', async (_, anchor, top) => {
    setUp(anchor);
    pressAnchor();
    expect(await screen.findByText(`choices at ${top}`)).toBeTruthy();
  });

  it('closes by its content, by a touch outside and by Escape, and gives the focus back', async () => {
    setUp();
    for (const close of [
      () => fireEvent.click(screen.getByText('choose')),
      () => fireEvent.click(screen.getByText(/^choices/)),
      () => fireEvent.keyDown(document, { key: 'Escape' }),
    ]) {
      const anchor = screen.getByRole('button', { name: 'anchor' });
      anchor.focus();
      pressAnchor();
      await waitFor(() => expect(isOpen()).toBe(true));
      expect(document.activeElement).not.toBe(anchor);
      close();
      expect(isOpen()).toBe(false);
      expect(document.activeElement).toBe(anchor);
    }
  });

  it('is closed by the way back of the browser, which closes no form and leads nowhere', async () => {
    const goBack = async () => {
      const isBack = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }));
      history.back();
      await act(() => isBack);
      await waitFor(() => expect(history.state).toBe(here));
    };
    guardWayBack();
    const dismissForm = vi.fn();
    render(
      <Modal dismiss={dismissForm}>
        <TextInput />
      </Modal>,
    );
    setUp();
    pressAnchor();
    const here = history.state;
    await waitFor(() => expect(isOpen()).toBe(true));
    await goBack();
    expect(isOpen()).toBe(false);
    await goBack();
    expect(dismissForm).not.toHaveBeenCalled();
  });

  it('tells its opener of a touch outside, unless only the content may close it', () => {
    const { store } = setUp();
    const onBlur = vi.fn();
    const open = (props: DropdownProps) =>
      act(() => {
        store.dispatch(currentDropdownChanged({ component: Choices, props: { label: 'choices', ...props }, onBlur }));
      });
    open({ noTouchWrap: true });
    fireEvent.click(screen.getByText(/^choices/));
    expect(isOpen()).toBe(true);
    expect(onBlur).not.toHaveBeenCalled();
    open({});
    fireEvent.click(screen.getByText(/^choices/));
    expect(isOpen()).toBe(false);
    expect(onBlur).toHaveBeenCalledOnce();
  });

  it('is closed by a touch beside a card that fills it, unless only the content may close it', () => {
    const { store } = setUp();
    const card = { skipPositionning: true, title: 'sure?', onSubmit: vi.fn() };
    const touchBeside = (props: DropdownProps) => {
      act(() => void store.dispatch(currentDropdownChanged({ component: WarningModal, props })));
      fireEvent.click(screen.getByText('sure?'));
      fireEvent.click(screen.getByRole('alertdialog'));
      return store.getState().globalUI.currentDropdown !== null;
    };
    expect(touchBeside({ ...card, noTouchWrap: true })).toBe(true);
    expect(touchBeside(card)).toBe(false);
    expect(card.onSubmit).not.toHaveBeenCalled();
  });

  it.each([false, true])(
    'hands new properties to the open content, and opens nothing when it is closed (above prompts: %s)',
    async (usePromptLayer) => {
      const { change } = setUp({ usePromptLayer });
      change({ label: 'other' });
      pressAnchor();
      await screen.findByText('other at 500');
      change({ label: 'choices' });
      await screen.findByText('choices at 500');
      fireEvent.click(screen.getByText('choose'));
      change({ label: 'other' });
      await new Promise((resolve) => setTimeout(resolve, 5));
      expect(screen.queryByText(/ at /)).toBeNull();
    },
  );

  it('closes when its content fails, and leaves the form behind it as it was', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const { store } = setUp({ component: Failing, children: <TextInput defaultValue="" aria-label="note" /> });
    fireEvent.change(screen.getByLabelText('note'), { target: { value: 'typed' } });
    fireEvent.click(screen.getByRole('button'));
    await waitFor(() => expect(store.getState().toasts).toHaveLength(1));
    expect(store.getState().globalUI.currentDropdown).toBeNull();
    expect(screen.getByLabelText<HTMLInputElement>('note').value).toBe('typed');
  });

  it('opens by its handle when it is disabled', async () => {
    const ref = createRef<DropdownHandle>();
    setUp({ disabled: true, ref });
    fireEvent.click(screen.getByText('anchor'));
    await new Promise((resolve) => setTimeout(resolve, 5));
    expect(isOpen()).toBe(false);
    act(() => ref.current?.focus());
    await waitFor(() => expect(isOpen()).toBe(true));
  });
});
