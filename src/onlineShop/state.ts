import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import { clickAndCollectEmailsNotification } from './actions';
import type { NotifiedAddresses } from './orders/notifiedAddresses';

/** The addresses that hear of new orders. */
export const clickAndCollectReducer = reducer<{ readonly mails: NotifiedAddresses }>({ mails: {} }, (slice) =>
  slice.on(clickAndCollectEmailsNotification, (_, { mails }) => ({ mails: mails ?? {} })),
);

export const clickAndCollectMails = (state: State): NotifiedAddresses => state.clickAndCollectReducer.mails;
