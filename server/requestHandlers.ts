import { sendRequestedExport } from './exports/requests';
import type { CarryOut } from './requests';

/** What the server does by itself when a tablet asks for it, by the node in which the requests lie. */
export const requestHandlers: Readonly<Record<string, CarryOut>> = {
  pos_exports: sendRequestedExport,
};
