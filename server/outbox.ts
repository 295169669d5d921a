import { randomBytes } from 'node:crypto';
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { writeWhole } from './wholeFile';

export interface Message {
  /** An e-mail address or a phone number. */
  to: string;
  subject?: string;
  text: string;
}

export interface Outbox {
  send(message: Message): Promise<void>;
}

/** A header line holds one line of text, whatever comes from outside. */
const oneLine = (text: string) => text.replace(/[\r\n]+/g, ' ');
const encodedWord = (text: string) => `=?utf-8?B?${Buffer.from(oneLine(text)).toString('base64')}?=`;

/** Every message to a person becomes a file that mail programs open: with one, read it there; without, hand it on. */
export function openOutbox(folder: string): Outbox {
  return {
    async send({ to, subject = '', text }) {
      const now = new Date();
      const name = `${now.toISOString().replace(/[:.]/g, '-')}-${randomBytes(3).toString('hex')}.eml`;
      const lines = [
        `Date: ${now.toUTCString()}`,
        'From: BrivanePro <noreply@brivane.example>',
        `To: ${oneLine(to)}`,
        `Subject: ${encodedWord(subject)}`,
        'MIME-Version: 1.0',
        'Content-Type: text/plain; charset=utf-8',
        'Content-Transfer-Encoding: 8bit',
        '',
        text,
        '',
      ];
      await mkdir(folder, { recursive: true, mode: 0o700 });
      await writeWhole(join(folder, name), lines.join('\r\n'));
      console.log(`A message was written: ${join(folder, name)}`);
    },
  };
}
