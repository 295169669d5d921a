/*
 * Keeps a single standing order for the tablets and answers them when they ask for it. `giveOrder`
 * stores the order in the server's own database and then changes a signal in the default one. A
 * tablet's ping reaches `remoteControlEndpoint`, where `answerTo` reads the stored order and
 * shapes it for that salon. Terms are held back from salons that have accepted them, so the same
 * order can yield different answers.
 */
import { randomUUID } from 'node:crypto';
import type { Language } from '../../src/i18n/languages';
import type { Database } from '../database/database';
import { defaultDatabase, serverDatabase } from '../database/names';
import { type Endpoint, isRecord, megabyte, Refusal } from '../http/exchange';
import { languageOf } from '../language';

/** What the remote control tells the tablets until the next order. */
export interface Order {
  /**
   * There is no "idle" here: the absence of an order stands for it.
   */
  status: 'update' | 'maintenance' | 'consentToTerms';
  isRequired: boolean;
  /** The operator's own words; without them the texts below speak. */
  message?: string;
  /**
   * Both belong to "consentToTerms" alone; the other answers leave them out.
   */
  termsId?: string;
  link?: string;
}

/**
 * These are spread into the answer as they are, so the keys are what the tablet receives. The
 * operator's message replaces only `message`; title and buttons stay in the salon's language.
 */
const termsTexts: Record<Language, Record<'title' | 'message' | 'linkText' | 'consentText' | 'dismissText', string>> = {
  fr: {
    title: 'Nos conditions générales changent',
    message: 'Pour continuer à utiliser BrivanePro, lisez et acceptez les nouvelles conditions générales.',
    linkText: 'Lire les conditions générales',
    consentText: "J'accepte",
    dismissText: 'Plus tard',
  },
  de: {
    title: 'Unsere Nutzungsbedingungen ändern sich',
    message: 'Um BrivanePro weiter zu nutzen, lesen und akzeptieren Sie bitte die neuen Nutzungsbedingungen.',
    linkText: 'Nutzungsbedingungen lesen',
    consentText: 'Ich stimme zu',
    dismissText: 'Später',
  },
  nl: {
    title: 'Onze algemene voorwaarden veranderen',
    message: 'Lees en aanvaard de nieuwe algemene voorwaarden om BrivanePro te blijven gebruiken.',
    linkText: 'Algemene voorwaarden lezen',
    consentText: 'Ik ga akkoord',
    dismissText: 'Later',
  },
};

const orderPath = 'remote_control/order';

/** Keeps the order and calls the tablets to ask for it. */
export async function giveOrder(database: Database, order: Order | null) {
  // A fresh key marks each order as a new one, even if its content equals the last. Null passes
  // through `&&` unchanged and clears the order.
  await database.write(serverDatabase, orderPath, order && { ...order, idempotencyKey: randomUUID() });
  // Must come after the order is written: a tablet that asks as soon as the signal changes would
  // otherwise get the previous order.
  await database.write(defaultDatabase, 'app_settings/remote_control_signal', { '.sv': 'timestamp' });
}

function answerTo(ping: Record<string, unknown>, database: Database): Record<string, unknown> {
  const order = database.read(serverDatabase, orderPath);
  if (!isRecord(order)) return { status: 'idle' };
  const { status, isRequired, message, idempotencyKey, termsId, link } = order;
  // Maintenance and update go out alike to every salon, without a look at who is asking.
  if (status !== 'consentToTerms') return { status, idempotencyKey, message, updateIsRequired: isRequired };
  const businessId = String(ping['businessId'] ?? '');
  const consents = database.read(serverDatabase, `terms_consents/${termsId}`);
  // The presence of the salon's key is enough, whatever its value. Consents are kept per terms id,
  // so a new id asks everybody again.
  if (isRecord(consents) && Object.hasOwn(consents, businessId)) return { status: 'idle' };
  const business = isRecord(ping['business']) ? ping['business'] : {};
  const texts = termsTexts[languageOf(String(business['language'] ?? ''))];
  return {
    status,
    idempotencyKey,
    termsId,
    link,
    consentIsRequired: isRequired,
    ...texts,
    ...(message ? { message } : {}),
  };
}

/** Where tablets ask for their orders. */
export function remoteControlEndpoint(database: Database): Endpoint {
  return async (call) => {
    // Undefined leaves the call to other endpoints; a wrong method on this very path is refused
    // instead.
    if (call.path !== '/remote-control/pingRemoteControl') return undefined;
    if (call.method !== 'POST') throw new Refusal(405, 'Only POST is answered here.');
    // The whole record of the salon comes along.
    return { json: answerTo(await call.record(5 * megabyte), database) };
  };
}
