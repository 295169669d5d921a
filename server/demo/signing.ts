import { createPublicKey, generateKeyPairSync, type KeyObject, sign } from 'node:crypto';
import { type SignedReceipt, signedText, storedForm } from '../../src/pos/signature';

/** The key of the tablet on which the demo's sales were made. */
export interface SigningKey {
  /** Base64, as a tablet notes it in the journal. */
  readonly publicKey: string;
  signature(receipt: SignedReceipt, previousSignature: string | null): string;
}

export function newSigningKey(privateKey: KeyObject = generateKeyPairSync('ed25519').privateKey): SigningKey {
  const { x = '' } = createPublicKey(privateKey).export({ format: 'jwk' });
  return {
    publicKey: Buffer.from(x, 'base64url').toString('base64'),
    signature: (receipt, previousSignature) =>
      storedForm(sign(null, Buffer.from(signedText(receipt, previousSignature)), privateKey).toString('base64')),
  };
}
