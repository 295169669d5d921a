/*
 * Puts a prompt in the store that carries the callback to the scanner.
 */
import { useDispatch } from 'react-redux';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { ScanCallback } from './barcodes';

/** Opens the camera, which reads one code. */
export function useCameraScan(onGoBack: ScanCallback): () => void {
  const dispatch = useDispatch();
  // The prompt holds the onGoBack of the render whose function was called.
  return () => {
    dispatch(
      currentPromptHasChanged({
        localizedText: 'cameraReader/scan',
        camera: { active: true, flow: { onGoBack } },
        actions: [{ localizedText: 'actions/cancel' }],
      }),
    );
  };
}
