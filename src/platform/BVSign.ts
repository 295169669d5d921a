import { getPublicKey, hashes, sign, utils } from '@noble/ed25519';
import { sha512 } from '@noble/hashes/sha2.js';
import { base64ToBytes, bytesToBase64 } from './identifiers';
import { storage } from './storage';

// The browser's own cryptography is missing on pages that came over plain http.
hashes.sha512 = sha512;

const KEY = 'signingKey';

let key: Promise<Uint8Array> | undefined;

/** Made once per installation. */
function secretKey(): Promise<Uint8Array> {
  key ??= storage.getOrMake(KEY, () => bytesToBase64(utils.randomSecretKey())).then(base64ToBytes);
  key.catch(() => {
    key = undefined;
  });
  return key;
}

/** Signs texts with Ed25519: the same text gets the same signature on the same device. */
export const BVSign = {
  sign: async (text: string): Promise<string> => bytesToBase64(sign(new TextEncoder().encode(text), await secretKey())),

  /** With it, anybody can verify what this device has signed. */
  publicKey: async (): Promise<string> => bytesToBase64(getPublicKey(await secretKey())),
};
