/*
 * Turns calls to `/functions/<name>` into runs of the functions that the other modules export.
 * Feeds are tried first and get only the query; everything else must be a POST whose body is read
 * as a record. The function receives the caller as something to ask for, not as a value, so tokens
 * are judged only where a function needs to know who calls. When modules share a name, the one
 * spread later wins.
 */
import type { Identity } from '../accounts/accounts';
import type { BackEnd } from '../backEnd';
import { type Answer, bearerToken, type Call, type Endpoint, megabyte, Refusal } from '../http/exchange';
import { accountingFunctions } from './accounting';
import { authFunctions } from './auth';
import { calendarFeeds, calendarFunctions } from './calendar';
import { campaignsFunctions } from './campaigns';
import { catalogueFunctions } from './catalogue';
import { coreFunctions } from './core';
import { customersFunctions } from './customers';
import type { FunctionRequest, ServerFunction } from './function';
import { germanyFunctions } from './germany';
import { onlinePaymentFunctions } from './onlinePayment';
import { paymentsFunctions } from './payments';
import { posFunctions } from './pos';
import { presenceFunctions } from './presence';
import { printingFunctions } from './printing';
import { reviewsFunctions } from './reviews';
import { shopFunctions } from './shop';
import { staffFunctions } from './staff';
import { statisticsFunctions } from './statistics';

/** Every server function by the name under which the application calls it. */
const functions: Readonly<Record<string, ServerFunction>> = {
  ...accountingFunctions,
  ...authFunctions,
  ...calendarFunctions,
  ...campaignsFunctions,
  ...catalogueFunctions,
  ...coreFunctions,
  ...customersFunctions,
  ...germanyFunctions,
  ...onlinePaymentFunctions,
  ...paymentsFunctions,
  ...posFunctions,
  ...presenceFunctions,
  ...printingFunctions,
  ...reviewsFunctions,
  ...shopFunctions,
  ...staffFunctions,
  ...statisticsFunctions,
};

/** What is fetched by its address alone. */
const feeds: Readonly<Record<string, (query: URLSearchParams, backEnd: BackEnd) => Promise<Answer>>> = {
  ...calendarFeeds,
};

/**
 * Body fields that may hold a token besides the one in the header.
 */
const tokenFields = ['token', 'userToken', 'firebaseToken'];

/** Who calls: everyone whose token comes along must be the same person. */
function identifyCaller(call: Call, request: FunctionRequest, { accounts }: BackEnd): Identity {
  const given = [bearerToken(call), ...tokenFields.map((field) => request[field])];
  const tokens = given.filter((token): token is string => typeof token === 'string' && token !== '');
  const identities = tokens.map((token) => accounts.identify(token));
  const [caller] = identities;
  // An unknown token counts as a mismatch: a valid header beside an expired `userToken` is
  // refused, and so is a call without tokens.
  if (!caller || identities.some((identity) => identity?.uid !== caller.uid)) {
    throw new Refusal(401, 'Sign in to do this.');
  }
  return caller;
}

export function functionsEndpoint(backEnd: BackEnd): Endpoint {
  return async (call) => {
    const name = /^\/functions\/(\w+)$/.exec(call.path)?.[1];
    // Undefined leaves a path that is not of this form unanswered here.
    if (!name) return undefined;
    // Only own names count; otherwise "toString" or "constructor" would be found on the prototype.
    const feed = Object.hasOwn(feeds, name) ? feeds[name] : undefined;
    if (feed && (call.method === 'GET' || call.method === 'HEAD')) return feed(call.query, backEnd);
    const called = Object.hasOwn(functions, name) ? functions[name] : undefined;
    if (!called) throw new Refusal(404, `There is no function "${name}".`);
    if (call.method !== 'POST') throw new Refusal(405, 'Only POST is answered here.');
    // Reading a long request keeps everybody waiting.
    const isKnown = backEnd.accounts.identify(bearerToken(call) ?? '') !== undefined;
    const request = await call.record(isKnown ? 10 * megabyte : megabyte);
    // A function that returns nothing is answered with an empty record, so the reply is always
    // JSON.
    return { json: (await called.run(request, () => identifyCaller(call, request, backEnd), backEnd)) ?? {} };
  };
}
