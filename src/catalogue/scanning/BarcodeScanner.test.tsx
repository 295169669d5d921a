// @vitest-environment happy-dom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeAll, expect, it, vi } from 'vitest';
import { Prompt } from '../../components/layers/Prompt';
import { loadSalonTexts } from '../../i18n/translation';
import { readCodes } from '../../platform/camera';
import { promptAttachments } from '../../shell/promptContents';
import { startStore } from '../../shell/store.fake';
import { businessProductsHaveChanged } from '../products/state';
import { CameraScanButton } from './CameraScanButton';

vi.mock('../../core/environment', () => ({ env: {} }));
// The fake reader doesn't call back by itself and returns an empty stop function, so the test
// decides when a code is read.
vi.mock('../../platform/camera', () => ({ cameraIsAllowed: () => true, readCodes: vi.fn(() => () => {}) }));

beforeAll(() => loadSalonTexts(), 60_000);

it('the button opens the camera, which hands over the code that it reads with its product', async () => {
  const store = startStore();
  // The product has '0123' while the camera will hand over '123', so the match depends on the
  // candidate with a zero put in front.
  store.dispatch(businessProductsHaveChanged({ products: { set: { children: { soap: { eanCode: '0123' } } } } }));
  const onGoBack = vi.fn();
  render(
    <Provider store={store}>
      <CameraScanButton payload={{ onGoBack }} />
      <Prompt attachments={promptAttachments} />
    </Provider>,
  );
  fireEvent.click(screen.getByRole('button'));
  // The scanner starts reading in an effect after the prompt has appeared, hence the wait.
  await vi.waitFor(() => expect(readCodes).toHaveBeenCalledOnce());
  // Cameras leave out a zero at the beginning.
  vi.mocked(readCodes).mock.lastCall?.[1]('123');
  // The callback gets the code as it was read, not the one that matched.
  expect(onGoBack).toHaveBeenCalledExactlyOnceWith('123', 'soap');
  await vi.waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
  store.stop();
});
