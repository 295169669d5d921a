import type { PromptAttachments } from '../components/layers/Prompt';
import type { AnyComponent } from '../core/globalUI/records';
import { lazyComponent } from '../core/lazyComponent';
import { NoConnectionDetails } from './connection/NoConnectionDetails';

/** What a prompt shows in place of a text, by the prompt's `key`; one line each, loaded lazily if a connection is sure. */
export const promptContents: Readonly<Record<string, AnyComponent>> = {
  NO_CONNECTION: NoConnectionDetails,
};

const accessCodePads = () => import('../auth/accessCodes/pads');

/** What a prompt shows below its text, by the field of the prompt that holds its properties. */
export const promptAttachments = {
  accessCode: lazyComponent(async () => ({ Pad: (await accessCodePads()).AccessCodeGate }), 'Pad'),
  accessCodeRelooked: lazyComponent(async () => ({ Pad: (await accessCodePads()).ActionCodePad }), 'Pad'),
  camera: lazyComponent(() => import('../catalogue/scanning/BarcodeScanner'), 'BarcodeScanner'),
} satisfies PromptAttachments;
