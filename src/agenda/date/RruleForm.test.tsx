// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import type { FormRule } from '../../calendar/requests';
import { parseDate } from '../../helpers/dates';
import { startStore } from '../../shell/store.fake';
import { RruleEditor } from './RruleForm';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

const weekly: FormRule = { freq: 'WEEKLY', interval: 1, byDay: ['MO'] };

it.each([
  ['as it was before', weekly],
  ['no more when it was new', null],
])('whoever goes back from the editor finds the visit repeated %s', (_, former) => {
  const [setRrule, dismiss] = [vi.fn(), vi.fn()];
  const start = parseDate('2026-03-09 10:00', 'isoMinute');
  render(
    <Provider store={startStore()}>
      <RruleEditor
        former={former}
        rrule={{ ...weekly, interval: 2 }}
        setRrule={setRrule}
        start={start}
        dismiss={dismiss}
      />
    </Provider>,
  );
  fireEvent.click(screen.getByLabelText('actions/back'));
  expect(setRrule.mock.calls).toEqual([[former]]);
  expect(dismiss).toHaveBeenCalledOnce();
});
