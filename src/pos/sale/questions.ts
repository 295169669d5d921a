import { call, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import { veventsSelector } from '../../calendar/state';
import { businessCustomStats } from '../../core/business/selectors';
import { currentDropdownChanged, currentPromptHasChanged } from '../../core/globalUI/state';
import { lazyComponent } from '../../core/lazyComponent';
import { askFiscalService, askForConnection, type FiscalRecord } from '../germany/fiscalSale';
import { userHasSetGenderForPassingCustomer, type Validation } from './actions';
import { getNextReceiptData } from './openPeriod';
import type { PreparedReceipt } from './preparation';

/** What people have answered before a sale is stored. */
export interface Answers {
  readonly customerGender?: string;
  readonly fiscal?: FiscalRecord;
}

/** Nothing when they gave up: then nothing is sold. */
type Question = (receipt: PreparedReceipt, request: Validation) => SagaGenerator<Answers | undefined>;

export function* askForPeriod(): SagaGenerator<Answers | undefined> {
  const next = yield* getNextReceiptData('receipt');
  return next && {};
}

const GenderAlert = lazyComponent(() => import('../screens/GenderAlert'), 'GenderAlert');

/** Salons that keep statistics of their customers also count those who only pass by. */
function* askForGender({ customer }: PreparedReceipt): SagaGenerator<Answers | undefined> {
  if (customer?.name || !(yield* select(businessCustomStats))) return {};
  const props = { skipPositionning: true, noTouchWrap: true };
  yield* put(currentDropdownChanged({ component: GenderAlert, props }));
  const { answer } = yield* race({
    answer: take(userHasSetGenderForPassingCustomer),
    closed: take(currentDropdownChanged),
  });
  if (!answer) return undefined;
  yield* put(currentDropdownChanged(null));
  return { customerGender: answer.payload.gender };
}

/** A visit is cashed once, also when two tablets have it in hand. */
function* refuseCashedVisit({ appointment }: PreparedReceipt): SagaGenerator<Answers | undefined> {
  const vevents = yield* select(veventsSelector);
  if (!Object.keys(appointment ?? {}).some((id) => vevents.get(id)?.receipt)) return {};
  yield* put(
    currentPromptHasChanged({
      localizedText: 'pos/validation/visitIsCashed',
      actions: [{ localizedText: 'actions/ok' }],
    }),
  );
  return undefined;
}

/** The questions that can stop a sale, in their order, one line each. */
const QUESTIONS: readonly Question[] = [
  askForConnection,
  refuseCashedVisit,
  askForPeriod,
  askForGender,
  askFiscalService,
];

export function* askAll(receipt: PreparedReceipt, request: Validation): SagaGenerator<Answers | undefined> {
  let answers: Answers = {};
  for (const question of QUESTIONS) {
    const given = yield* call(question, receipt, request);
    if (!given) return undefined;
    answers = { ...answers, ...given };
  }
  return answers;
}
