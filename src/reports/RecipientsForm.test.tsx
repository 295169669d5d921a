// @vitest-environment happy-dom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { startStore } from '../shell/store.fake';
import { RecipientsForm } from './RecipientsForm';

vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

it('an address with a mistake is told, also when no other one is ticked', () => {
  const onSubmit = vi.fn();
  render(
    <Provider store={startStore()}>
      <RecipientsForm onSubmit={onSubmit} />
    </Provider>,
  );
  const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
  const send = () => fireEvent.click(screen.getByLabelText('actions/validate'));
  // getAllByRole throws when there is no checkbox, so document.body is there only for the type of
  // an indexed access.
  fireEvent.click(screen.getAllByRole('checkbox')[0] ?? document.body);
  type('accounts@');
  send();
  // getByText throws when the text is missing, which makes this line a check without expect.
  screen.getByText('emailPicker/invalid');
  expect(onSubmit).not.toHaveBeenCalled();
  type('accounts@salon.example');
  send();
  // The typed address comes last in the list and counts as selected without being ticked.
  expect(onSubmit.mock.lastCall?.[0].emails.at(-1)).toEqual({ email: 'accounts@salon.example', selected: true });
});
