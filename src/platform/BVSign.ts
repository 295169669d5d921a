import { ed25519 } from './ed25519';
import { storage } from './storage';

const KEY = 'signingKey';

let key: Promise<string> | undefined;

/** Made once per installation. */
function secretKey(): Promise<string> {
  key ??= storage.getOrMake(KEY, ed25519.newKey);
  key.catch(() => {
    key = undefined;
  });
  return key;
}

/** Signs texts with Ed25519: the same text gets the same signature on the same device. */
export const BVSign = {
  sign: async (text: string): Promise<string> => ed25519.sign(text, await secretKey()),

  /** With it, anybody can verify what this device has signed. */
  publicKey: async (): Promise<string> => ed25519.publicKey(await secretKey()),
};
