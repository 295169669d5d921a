import { RECEIPT_LINE_LENGTH } from '../ticketLines';

export interface PrintedBlock {
  /** Lines joined by line breaks, already laid out for the width of the paper. */
  readonly text: string;
  /** Titles stand in the middle, in bold; totals are bold. */
  readonly look?: 'title' | 'strong';
}

/** What comes out of the printer in one piece. */
export type PrintedDocument = readonly PrintedBlock[];

const centred = (line: string): string =>
  ' '.repeat(Math.max(0, Math.floor((RECEIPT_LINE_LENGTH - line.length) / 2))) + line;

/** Each block as it stands on the paper. */
export const laidOut = (document: PrintedDocument): PrintedDocument =>
  document.map((block) =>
    block.look === 'title'
      ? {
          ...block,
          text: block.text
            .split('\n')
            .map((line) => centred(line.trim()))
            .join('\n'),
        }
      : block,
  );
