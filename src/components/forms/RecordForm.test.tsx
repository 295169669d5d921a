// @vitest-environment happy-dom
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { globalUI } from '../../core/globalUI/state';
import { RecordForm } from './RecordForm';

/**
 * Plays two ways in which a save can fail: save returns false when a field tells what is wrong, or
 * it sets an error text for the form to show.
 */
function Form({ isToldByField }: { isToldByField: boolean }) {
  const [error, setError] = useState<string>();
  return (
    <RecordForm error={error} save={() => (isToldByField ? false : setError('nameIsMissing'))} dismiss={vi.fn()}>
      {null}
    </RecordForm>
  );
}

afterEach(() => {
  cleanup();
  // Gives Element.prototype its own scroll back, so that calls are counted afresh in the next
  // case.
  vi.restoreAllMocks();
});

it.each([false, true])('what is wrong comes into view at each try to save (told by a field: %s)', (isToldByField) => {
  const scroll = vi.spyOn(Element.prototype, 'scroll').mockReturnValue(undefined);
  render(
    <Provider store={legacy_createStore(combineReducers({ globalUI }))}>
      <Form isToldByField={isToldByField} />
    </Provider>,
  );
  // The second try sets the same error text again, which changes no state, so the scroll must come
  // from the try itself.
  for (const tries of [1, 2]) {
    fireEvent.click(screen.getByLabelText('actions/validate'));
    expect(scroll).toHaveBeenCalledTimes(tries);
  }
});
