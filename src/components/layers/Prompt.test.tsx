// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { lazy } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { PromptRecord } from '../../core/globalUI/records';
import { currentPromptHasChanged, globalUI, pushPromptToQueue } from '../../core/globalUI/state';
import { toasts } from '../../core/toasts/state';
import { Prompt } from './Prompt';

const setUp = (first?: PromptRecord) => {
  const store = legacy_createStore(combineReducers({ globalUI, toasts }));
  render(
    <Provider store={store}>
      <Prompt
        contents={{ AWAITED: lazy(() => new Promise(() => {})) }}
        attachments={{ accessCode: Pad, camera: Scanner }}
      />
    </Provider>,
  );
  const put = (prompt: PromptRecord) => act(() => void store.dispatch(currentPromptHasChanged(prompt)));
  if (first) put(first);
  return { store, put };
};

const shown = () => screen.queryByRole('alertdialog')?.textContent;
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

const Custom = ({ name, dismiss }: { name: string; dismiss: () => void }) => <Text onPress={dismiss}>{name}</Text>;

const Pad = ({ actionName }: { actionName?: string }) => {
  if (actionName === 'broken') throw new Error('broken');
  return <Text>{actionName}</Text>;
};
const Scanner = () => <Text>ner</Text>;

describe('Prompt', () => {
  afterEach(cleanup);

  it('shows queued prompts one by one, each after the one before it was closed', () => {
    const { store } = setUp({ text: 'current' });
    act(() => {
      store.dispatch(pushPromptToQueue({ text: 'first' }));
      store.dispatch(pushPromptToQueue({ text: 'second' }));
    });
    for (const text of ['current', 'first', 'second']) {
      expect(shown()).toBe(`${text}OK`);
      press('OK');
    }
    expect(shown()).toBeUndefined();
  });

  it('closes before it runs an ordinary action, and leaves the closing to one that captures it', () => {
    const { store, put } = setUp();
    const isOpen = () => Boolean(store.getState().globalUI.currentPrompt);
    const ordinary = vi.fn(() => isOpen());
    put({ text: 'a', actions: [{ text: 'go', onPress: ordinary }] });
    press('go');
    expect(ordinary).toHaveReturnedWith(false);
    const capturing = vi.fn();
    put({ text: 'b', actions: [{ text: 'go', captureDismiss: true, onPress: capturing }] });
    press('go');
    expect(isOpen()).toBe(true);
    act(() => capturing.mock.lastCall?.[0]());
    expect(isOpen()).toBe(false);
  });

  it('waits for an action that ends later, which closes its own prompt only', () => {
    const onPress = vi.fn();
    const prompt = { text: 'saving', actions: [{ text: 'save', dismissAsync: true, onPress }] } satisfies PromptRecord;
    const { put } = setUp(prompt);
    const done = () => act(() => onPress.mock.lastCall?.[0]());
    press('save');
    expect(screen.getByRole('progressbar')).toBeTruthy();
    press('save');
    expect(onPress).toHaveBeenCalledOnce();
    done();
    expect(shown()).toBeUndefined();

    put({ ...prompt });
    press('save');
    put({ text: 'another' });
    expect(screen.queryByRole('progressbar')).toBeNull();
    done();
    expect(shown()).toBe('anotherOK');
  });

  it('is dismissed by a touch on the dimmed screen, not by one on the box', () => {
    const onPress = vi.fn();
    setUp({ text: 'question', details: [{ text: 'detail' }], actions: [{ text: 'yes', onPress }] });
    fireEvent.click(screen.getByText('question'));
    fireEvent.click(screen.getByText('detail'));
    expect(shown()).toBeTruthy();
    fireEvent.click(screen.getByRole('alertdialog'));
    expect(shown()).toBeUndefined();
    expect(onPress).not.toHaveBeenCalled();
  });

  it('can be closed while the code of its content is awaited', () => {
    setUp({ key: 'AWAITED' });
    press('OK');
    expect(shown()).toBeUndefined();
  });

  it('draws a component with what closes it, and a spinner before anything else', () => {
    const { put } = setUp({ component: Custom, componentProps: { name: 'custom' } });
    fireEvent.click(screen.getByText('custom'));
    expect(screen.queryByText('custom')).toBeNull();
    put({ globalSpinner: true, text: 'unseen' });
    expect(screen.getByRole('progressbar')).toBeTruthy();
    expect(screen.queryByText('unseen')).toBeNull();
  });

  it('shows what was handed over for it, and closes alone when that fails', () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const flow = { onGoBack: () => {} };
    const { store, put } = setUp({
      text: 'code?',
      actions: [],
      accessCode: { actionName: 'pad' },
      camera: { active: false, flow },
    });
    expect(shown()).toBe('code?pad');
    put({ text: 'scan', actions: [], camera: { active: true, flow } });
    expect(shown()).toBe('scanner');
    put({ text: 'code?', accessCode: { actionName: 'broken' } });
    expect(shown()).toBeUndefined();
    expect(store.getState().toasts).toMatchObject([{ type: 'error', title: 'ui/layerFailure' }]);
  });
});
