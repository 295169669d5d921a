import type { BarcodeDetector } from 'barcode-detector/ponyfill';
import readerAddress from 'zxing-wasm/reader/zxing_reader.wasm?url';

const PAUSE_BETWEEN_LOOKS = 150;

/** Whether a page may use a camera at all: browsers allow it only over https and on the machine itself. */
export const cameraIsAllowed = (): boolean => Boolean(navigator.mediaDevices?.getUserMedia);

async function newDetector(): Promise<BarcodeDetector> {
  const { BarcodeDetector: Detector, prepareZXingModule } = await import('barcode-detector/ponyfill');
  // The reader comes from our own server.
  prepareZXingModule({ overrides: { locateFile: () => readerAddress } });
  return new Detector({ formats: ['ean_8', 'ean_13', 'upc_a', 'upc_e'] });
}

/** Shows the camera in a video element and looks for a code until one was found, or the returned function is called. */
export function readCodes(video: HTMLVideoElement, onCode: (code: string) => void, onFailure: () => void): () => void {
  let isOver = false;
  let stream: MediaStream | undefined;
  const stop = () => {
    isOver = true;
    for (const track of stream?.getTracks() ?? []) track.stop();
  };
  const look = async (detector: BarcodeDetector) => {
    while (!isOver) {
      const [found] = document.hidden ? [] : await detector.detect(video);
      if (found && !isOver) {
        stop();
        onCode(found.rawValue);
        return;
      }
      await new Promise((resolve) => setTimeout(resolve, PAUSE_BETWEEN_LOOKS));
    }
  };
  const start = async () => {
    stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
    if (isOver) return stop();
    video.srcObject = stream;
    await video.play();
    await look(await newDetector());
  };
  start().catch((error: unknown) => {
    if (isOver) return;
    console.warn('The camera could not be used.', error);
    stop();
    onFailure();
  });
  return stop;
}
