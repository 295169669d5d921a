/*
 * Shows the camera picture and ends the prompt with the first code that it reads. When the video
 * element is there, an effect starts the reader; a code is looked up among the products in the
 * store, the prompt is closed, and the callback gets the code and the product's id. If the camera
 * isn't allowed or fails, a notice takes the place of the picture.
 */
import { createElement, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useStore } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme/colors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { cameraIsAllowed, readCodes } from '../../platform/camera';
import { businessProducts } from '../products/state';
import { findProductByCode, type ScanCallback } from './barcodes';

export interface ScanFlow {
  readonly onGoBack: ScanCallback;
}

/** The camera of the tablet; it reads one code. */
export function BarcodeScanner({ props: { onGoBack } }: { props: ScanFlow }) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const video = useRef<HTMLVideoElement>(null);
  const [hasFailed, setHasFailed] = useState(!cameraIsAllowed());
  const scanned = useRef(onGoBack);
  // Without a dependency list this runs after each render, so a new onGoBack is used without
  // starting the camera again.
  useEffect(() => {
    scanned.current = onGoBack;
  });
  useEffect(() => {
    if (hasFailed || !video.current) return;
    // For '123' the candidates are '123', '0123' and '23', in that order, so an exact match wins.
    const take = (code: string) => {
      const products = businessProducts(store.getState());
      // Cameras leave out a zero at the beginning, or add one.
      const productId = findProductByCode(products, code, `0${code}`, code.slice(1));
      // Closed before the callback runs: the other way round, this null would wipe out a prompt
      // that the callback opens.
      dispatch(currentPromptHasChanged(null));
      scanned.current(code, productId);
    };
    // The returned function is the effect's cleanup, which stops the reading when the scanner goes
    // away.
    return readCodes(video.current, take, () => setHasFailed(true));
  }, [hasFailed, dispatch, store]);
  return (
    <View style={styles.view}>
      {hasFailed ? (
        <LocalizedText path="cameraReader/notAllowed" style={styles.notice} />
      ) : (
        createElement('video', { ref: video, muted: true, playsInline: true, style: PICTURE })
      )}
    </View>
  );
}

const PICTURE = { width: '100%', height: '100%', objectFit: 'cover' } as const;

const styles = StyleSheet.create({
  view: {
    width: 800,
    maxWidth: '100%',
    height: 500,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.black,
  },
  notice: { color: colors.white, fontSize: 16, lineHeight: 24, textAlign: 'center', padding: 32 },
});
