// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { globalUI } from '../../core/globalUI/state';
import { RecordForm } from './RecordForm';

function Unnamed() {
  const [error, setError] = useState<string>();
  return (
    <RecordForm error={error} save={() => setError('nameIsMissing')} dismiss={vi.fn()}>
      {null}
    </RecordForm>
  );
}

it('what is wrong with a form comes into view at each try to save it', () => {
  const scroll = vi.spyOn(Element.prototype, 'scroll').mockReturnValue(undefined);
  render(
    <Provider store={legacy_createStore(combineReducers({ globalUI }))}>
      <Unnamed />
    </Provider>,
  );
  for (const tries of [1, 2]) {
    fireEvent.click(screen.getByLabelText('actions/validate'));
    screen.getByText('nameIsMissing');
    expect(scroll).toHaveBeenCalledTimes(tries);
  }
});
