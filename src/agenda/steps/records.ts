import type { FormStep, FormSubStep } from '../../calendar/requests';

export const PAUSE = 'PAUSE';

export interface SubStep extends FormSubStep {
  /** Of a service whose parts overlap: minutes after its start. */
  readonly offset?: number;
}

/** A step of the form. What it holds besides is the form's own and passes through. */
export interface StepRecord extends FormStep {
  readonly steps?: readonly SubStep[] | null;
  /** The parts of the service go on at the same time. */
  readonly isSynchronous?: boolean;
}
