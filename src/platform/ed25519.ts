import { getPublicKey, hashes, sign, utils, verify } from '@noble/ed25519';
import { sha512 } from '@noble/hashes/sha2.js';
import { base64ToBytes, bytesToBase64 } from './identifiers';

// The browser's own cryptography is missing on pages that came over plain http.
hashes.sha512 = sha512;

const bytesOf = (text: string): Uint8Array => new TextEncoder().encode(text);

/** Signs and checks texts. Keys and signatures are base64. */
export const ed25519 = {
  newKey: (): string => bytesToBase64(utils.randomSecretKey()),
  publicKey: (secretKey: string): string => bytesToBase64(getPublicKey(base64ToBytes(secretKey))),
  sign: (text: string, secretKey: string): string => bytesToBase64(sign(bytesOf(text), base64ToBytes(secretKey))),
  verify(text: string, signature: string, publicKey: string): boolean {
    try {
      return verify(base64ToBytes(signature), bytesOf(text), base64ToBytes(publicKey));
    } catch {
      // Not a signature or not a key.
      return false;
    }
  },
};
