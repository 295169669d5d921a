// @vitest-environment happy-dom
import { cleanup, render, screen } from '@testing-library/react';
import { Fragment } from 'react';
import { Text, TextInput } from 'react-native';
import { afterEach, expect, test } from 'vitest';
import { Gap } from './Gap';

afterEach(cleanup);

test('a field keeps its focus when something comes or goes before it', () => {
  // The error shifts both fields, and the advice also shifts the first one inside its group.
  const form = (hasError: boolean) => (
    <Gap>
      {hasError && <Text>error</Text>}
      <Fragment key="group">
        {hasError && <Text>advice</Text>}
        <TextInput />
      </Fragment>
      <TextInput aria-label="second" />
    </Gap>
  );
  const { rerender } = render(form(false));
  for (const field of screen.getAllByRole('textbox')) {
    // Focus belongs to the DOM node: had React mounted a new field in place of this one,
    // `activeElement` would no longer be it.
    field.focus();
    rerender(form(true));
    expect(document.activeElement).toBe(field);
    rerender(form(false));
    expect(document.activeElement).toBe(field);
  }
});
