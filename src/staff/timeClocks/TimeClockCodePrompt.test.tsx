// @vitest-environment happy-dom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { startStore } from '../../shell/store.fake';
import { timeclocksCodesHaveLoaded, updateTimeClockCode } from './state';
import { TimeClockCodePrompt } from './TimeClockCodePrompt';

vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../../data/database', () => ({}));

test('a code is typed twice, and belongs to one person only', () => {
  const store = startStore();
  store.dispatch(timeclocksCodesHaveLoaded({ timeClocksCodes: { lea: { code: '0204' }, max: { code: 1293 } } }));
  const dismiss = vi.fn();
  render(
    <Provider store={store}>
      <TimeClockCodePrompt action="edit" calendarId="lea" dismiss={dismiss} />
    </Provider>,
  );
  const save = (digits: string) => {
    for (const digit of digits) fireEvent.click(screen.getByRole('button', { name: digit }));
    fireEvent.click(screen.getByText('actions/save'));
  };
  const refused = (reason: string) => screen.getByText(`timeClock/admin/error/${reason}`);
  save('0204');
  refused('codeEmpty');
  // The first row is whole: what follows is its repetition.
  save('1111');
  refused('differentCodes');
  save('12931293');
  refused('alreadyUsed');
  expect(dismiss).not.toHaveBeenCalled();
  save('02040204');
  expect(store.passed.at(-1)).toEqual(updateTimeClockCode({ calendarId: 'lea', timeClockCode: '0204' }));
  expect(dismiss).toHaveBeenCalledOnce();
  store.stop();
});
