import { randomBytes } from 'node:crypto';
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { writeWhole } from './wholeFile';

export interface Message {
  /** Of its file, without an ending: a message that is written again takes the place of the former one. */
  name?: string;
  /** An e-mail address or a phone number. */
  to: string;
  subject?: string;
  text: string;
  attachments?: readonly Attachment[];
}

export interface Attachment {
  name: string;
  type: string;
  content: string | Uint8Array;
}

export interface Outbox {
  send(message: Message): Promise<void>;
}

/** A header line holds one line of text, whatever comes from outside. */
const oneLine = (text: string) => text.replace(/[\r\n]+/g, ' ');
const encodedWord = (text: string) => `=?utf-8?B?${Buffer.from(oneLine(text)).toString('base64')}?=`;

const textPart = (text: string) => [
  'Content-Type: text/plain; charset=utf-8',
  'Content-Transfer-Encoding: 8bit',
  '',
  text,
  '',
];

const attachmentPart = ({ name, type, content }: Attachment) => [
  `Content-Type: ${type}`,
  `Content-Disposition: attachment; filename*=utf-8''${encodeURIComponent(name)}`,
  'Content-Transfer-Encoding: base64',
  '',
  Buffer.from(content).toString('base64').replace(/.{76}/g, '$&\r\n'),
  '',
];

function contents(text: string, attachments: readonly Attachment[]): string[] {
  if (attachments.length === 0) return textPart(text);
  const boundary = randomBytes(16).toString('hex');
  const parts = [textPart(text), ...attachments.map(attachmentPart)];
  return [
    `Content-Type: multipart/mixed; boundary="${boundary}"`,
    '',
    ...parts.flatMap((part) => [`--${boundary}`, ...part]),
    `--${boundary}--`,
    '',
  ];
}

const newName = (now: Date) => `${now.toISOString().replace(/[:.]/g, '-')}-${randomBytes(3).toString('hex')}`;

/** Every message to a person becomes a file that mail programs open: with one, read it there; without, hand it on. */
export function openOutbox(folder: string): Outbox {
  return {
    async send({ name, to, subject = '', text, attachments = [] }) {
      const now = new Date();
      const file = join(folder, `${name ?? newName(now)}.eml`);
      const lines = [
        `Date: ${now.toUTCString()}`,
        'From: BrivanePro <noreply@brivane.example>',
        `To: ${oneLine(to)}`,
        `Subject: ${encodedWord(subject)}`,
        'MIME-Version: 1.0',
        ...contents(text, attachments),
      ];
      await mkdir(folder, { recursive: true, mode: 0o700 });
      await writeWhole(file, lines.join('\r\n'));
      console.log(`A message was written: ${file}`);
    },
  };
}
