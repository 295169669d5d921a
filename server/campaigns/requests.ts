/*
 * Turns loose data, from a request or a stored campaign, into typed targets and a message, or
 * throws a Refusal with status 400. askedIn checks single values first and then whether they fit
 * together, because offerFor and hasItsNumbers need complete targets. messageIn does the same for
 * text, sender and time, but gathers its reasons so that they are told together.
 */
import { DateTime } from 'luxon';
import { analyzeSmsText } from '../../src/campaigns/message';
import { validateSendAt, validateSender } from '../../src/campaigns/sending';
import {
  GENDERS,
  hasItsNumbers,
  offerFor,
  PERIOD_MODES,
  PUNCTUAL_TYPES,
  STANDING_RULES,
  servicesThatCount,
  type TargetPeriod,
  type Targets,
  UNITS,
} from '../../src/campaigns/targets';
import { isBranch } from '../database/values';
import { Refusal } from '../http/exchange';
import { type Salon, textIn } from '../salons';

/** Targets as the recipients are found by them. */
export interface Asked {
  readonly targets: Targets;
  /**
   * Null lets visits count whatever their service.
   */
  readonly services: readonly string[] | null;
}

/**
 * Returning never lets it stand where a value is expected, as after "??", without widening the
 * type.
 */
const refuse = (what: string): never => {
  throw new Refusal(400, `${what} cannot be used.`);
};

/**
 * Gives back the member of the list, not the value, so the narrow type needs no cast.
 */
function oneOf<Member extends string>(members: readonly Member[], value: unknown, what: string): Member {
  return members.find((member) => member === value) ?? refuse(what);
}

/**
 * Numbers stay as they were typed, "3" or 3, for later reading. Anything else becomes null, also
 * the false that comes from asking a field of something that is no branch.
 */
const typed = (value: unknown) => (typeof value === 'number' || typeof value === 'string' ? value : null);

function instantIn(period: unknown, field: string): string | null {
  const text = textIn(period, field);
  // An empty text means that no day was chosen and becomes null. A text that is no ISO date is
  // refused.
  return text === '' || DateTime.fromISO(text).isValid ? text || null : refuse(`"${field}"`);
}

/**
 * Fields are checked even when the mode does not use them: an unreadable "to" is refused for a
 * period since the beginning too.
 */
const periodIn = (period: unknown): TargetPeriod => ({
  mode: oneOf(PERIOD_MODES, textIn(period, 'mode'), 'The period'),
  from: instantIn(period, 'from'),
  to: instantIn(period, 'to'),
  sinceNumber: typed(isBranch(period) && period['sinceNumber']),
  sinceType: oneOf(UNITS, textIn(period, 'sinceType'), 'The period'),
});

function targetsIn(request: Readonly<Record<string, unknown>>): Targets {
  const { byBest, sendBefore } = request;
  const shared = {
    gender: oneOf(GENDERS, request['gender'], 'The gender'),
    type: oneOf(PUNCTUAL_TYPES, request['type'], 'The target'),
    period: periodIn(request['period']),
  };
  const minAppointment = typed(isBranch(byBest) && byBest['minAppointment']);
  // A branch under "sendBefore" makes the request a standing rule, which must then name a known
  // campaign. Without it, "campaign" is not looked at.
  if (!isBranch(sendBefore)) return { ...shared, byBest: { minAppointment } };
  return {
    ...shared,
    campaign: oneOf(STANDING_RULES, request['campaign'], 'The campaign'),
    byBest: { minAppointment, sinceNumber: null, sinceType: 'months' },
    sendBefore: {
      num: typed(sendBefore['num']),
      unit: oneOf(UNITS, textIn(sendBefore, 'unit'), 'The day of sending'),
    },
  };
}

/** Reads targets from a request or a stored campaign. What would reach nobody, or everybody by mistake, is refused. */
export function askedIn(request: unknown): Asked {
  const fields = isBranch(request) ? request : refuse('The targets');
  const targets = targetsIn(fields);
  const { periods } = offerFor(targets);
  // An empty list means that the target offers no periods, and then any known mode passes.
  if (periods.length > 0 && !periods.includes(targets.period.mode)) refuse('The period');
  if (!hasItsNumbers(targets)) refuse('A number that is missing or not above 0');
  // The keys are ignored, and values that are not texts are dropped without a refusal.
  const chosen = Object.values(isBranch(fields['services']) ? fields['services'] : {});
  const services = chosen.filter((id) => typeof id === 'string');
  return { targets, services: servicesThatCount(targets, services) };
}

/** More than any phone puts together. */
const LONGEST_TEXT = 10_000;

/** What customers get and when, by the same rules as in the wizard. */
export function messageIn(campaign: unknown, { timeZone }: Salon) {
  const typed = textIn(campaign, 'text');
  // Length comes first, so that the analysis is spared a huge text.
  const { text, errors } = typed.length > LONGEST_TEXT ? refuse('So long a text') : analyzeSmsText(typed);
  const sender = textIn(campaign, 'sender');
  const sendAt = Number(isBranch(campaign) && campaign['sendAt']);
  // A missing or unreadable time becomes the first moment of 1970, which gives validateSendAt a
  // real date to judge.
  const moment = DateTime.fromMillis(sendAt || 0, { zone: timeZone });
  const reasons = [...errors, ...validateSender(sender), ...validateSendAt(moment, {})];
  if (reasons.length > 0) throw new Refusal(400, reasons.join(', '));
  return { text, sender, sendAt };
}
