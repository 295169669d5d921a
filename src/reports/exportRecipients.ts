import type { ExportRecipient } from '../accounting/state';

/** The own address first, then those to which the salon has sent before, each once. */
export function exportRecipients(own = '', remembered?: string | null): readonly ExportRecipient[] {
  const others = new Set((remembered ?? '').split(',').filter((email) => email && email !== own));
  return [
    { email: own, selected: true, undeletable: true },
    ...[...others].map((email) => ({ email, selected: true })),
  ];
}
