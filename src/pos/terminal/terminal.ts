import { call, type SagaGenerator, select } from 'typed-redux-saga';
import { currentBusinessId } from '../../core/globalUI/state';
import { PushToastAction, type Toast } from '../../core/toasts/state';
import { askTerminal, type TerminalOperations } from '../../data/paymentPlatform';
import type { CardReaderKit, DeviceServices, KitError } from '../../platform/cardReaders';

/** What the tasks of the terminal work with. */
export interface Terminal {
  readonly kit: CardReaderKit;
  readonly services: DeviceServices;
}

/** The kit tells its failures in its answers. */
export class ReaderFailure extends Error {
  constructor(readonly reason: KitError) {
    super(reason.message ?? `The card reader failed: ${reason.code}`);
  }
}

export function checked<Result extends { readonly error?: KitError }>(result: Result): Result {
  if (result.error) throw new ReaderFailure(result.error);
  return result;
}

export const codeOf = (error: unknown) => (error instanceof ReaderFailure ? error.reason.code : undefined);

/** Asks the payment platform in the name of the open salon. */
export function* ask<Type extends keyof TerminalOperations>(
  type: Type,
  request: TerminalOperations[Type]['request'],
): SagaGenerator<TerminalOperations[Type]['answer']> {
  const businessId = (yield* select(currentBusinessId)) ?? '';
  return yield* call(() => askTerminal(type, businessId, request));
}

/** `notice('tpe/readers/toaster/connexion/error', …)`: with a description where the notice says what it is about. */
export const notice = (name: string, toast: Partial<Toast>) =>
  PushToastAction({
    ...toast,
    title: `${name}/title`,
    ...(toast.bodyArgs && { body: `${name}/description` }),
  });
