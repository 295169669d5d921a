/*
 * Turns the words an operator typed into one action on the running server. `command` separates the
 * options from the plain words, takes the first word as a name in the `commands` table and runs
 * that entry with the rest. Entries either write to the database themselves or hand over to the
 * module that owns the matter. Each answers a sentence for the operator, and an answer of
 * undefined or empty text means that the words did not fit, which `command` turns into the usage
 * line. The table also feeds the help text, so an entry is described in one place.
 */
import type { BackEnd } from '../backEnd';
import { smsModePath, smsModes } from '../campaigns/campaigns';
import { answerCampaign, listCampaigns } from '../campaigns/operator';
import { defaultDatabase, serverDatabase } from '../database/names';
import { fiscalModePath, fiscalModes } from '../functions/germany';
import { switchModule } from '../modules';
import { notifyAll } from '../notifications/notifications';
import { paymentModes, setPaymentMode } from '../payments/mode';
import { answerDescriptions } from '../presence/descriptions';
import { rateLastVisit } from '../reviews/operator';
import { placeOrder } from '../shop/ordering';
import { giveOrder, type Order } from './orders';

/**
 * `run` reports wrong words by returning undefined, not by throwing: an error it throws passes
 * through `command` to the caller.
 */
interface Command {
  usage: string;
  purpose: string;
  /** Answers what to tell the operator, or nothing when the words make no sense. */
  run(words: readonly string[], options: ReadonlyMap<string, string>, backEnd: BackEnd): Promise<string | undefined>;
}

/**
 * Shared ending for the orders that tablets fetch themselves, in contrast to maintenance and
 * release.
 */
const soon = 'Tablets show it when they open a salon, and open ones within three minutes.';

/**
 * Builds the part that pause, update and terms have in common. The words "back at noon" become one
 * message again.
 */
function orderOf(status: Order['status'], words: readonly string[], options: ReadonlyMap<string, string>): Order {
  const message = words.join(' ');
  // Without words the `message` key is left out altogether, so the standard texts for terms are
  // not overwritten by an empty one.
  return { status, isRequired: options.has('required'), ...(message ? { message } : {}) };
}

const commands: Readonly<Record<string, Command>> = {
  maintenance: {
    usage: 'maintenance hard|light|off',
    purpose: 'covers every tablet at once, or uncovers it',
    // This is a setting of its own and not an order: "idle" does not undo it, only "maintenance
    // off" does.
    async run([mode = ''], _options, { database }) {
      // A missing word has become '' by the default above, which is not in the list and so leads
      // to the usage line too.
      if (!['hard', 'light', 'off'].includes(mode)) return undefined;
      await database.write(defaultDatabase, 'app_settings/maintenance_mode', mode);
      return `Maintenance is ${mode}.`;
    },
  },
  pause: {
    usage: 'pause [message]',
    purpose: 'shows a maintenance card with your message until "idle"',
    async run(words, options, { database }) {
      await giveOrder(database, orderOf('maintenance', words, options));
      return `Maintenance card ordered. ${soon}`;
    },
  },
  update: {
    usage: 'update [--required] [message]',
    purpose: 'asks to fetch the new release, until "idle"',
    async run(words, options, { database }) {
      await giveOrder(database, orderOf('update', words, options));
      return `Update card ordered. ${soon}`;
    },
  },
  terms: {
    usage: 'terms --link=ADDRESS [--required] [--id=ID] [message]',
    purpose: 'asks each salon once to accept new terms, until "idle"',
    async run(words, options, { database }) {
      const link = options.get('link') ?? '';
      // Nobody can accept what is not there to be read.
      if (!/^https?:\/\/./.test(link)) return undefined;
      // With `||`, an empty "--id=" also falls back to the date in UTC, for example
      // "terms-2030-01-31". A second order on that day gets the same id, so salons recorded as
      // having accepted it are not asked again unless another id is given.
      const termsId = options.get('id') || `terms-${new Date().toISOString().slice(0, 10)}`;
      // The id becomes one segment of the path under which consents are looked up, so a slash or a
      // dot must not get in.
      if (!/^[\w-]+$/.test(termsId)) return undefined;
      await giveOrder(database, { ...orderOf('consentToTerms', words, options), termsId, link });
      return `Terms card ordered for "${termsId}". ${soon}`;
    },
  },
  idle: {
    usage: 'idle',
    purpose: 'takes back "pause", "update" and "terms"',
    async run(_words, _options, { database }) {
      // All orders share one place. Null empties it, whichever of the three commands filled it,
      // and a new order replaces the one before.
      await giveOrder(database, null);
      return 'No order is left. Open tablets close their card within three minutes.';
    },
  },
  release: {
    usage: 'release VERSION|none [--required] [description]',
    purpose: 'announces a release at once to tablets that run an older one',
    async run([version = '', ...words], options, { database }) {
      const isVersion = /^\d+(\.\d+){0,2}$/.test(version);
      if (!isVersion && version !== 'none') return undefined;
      const notice = {
        // Tablets keep a notice until the next one: one that is older than they are closes it.
        currentVersion: isVersion ? version : '0',
        isRequired: options.has('required'),
        isCodePush: false,
        ...(words.length > 0 ? { description: words.join(' ') } : {}),
      };
      await database.write(defaultDatabase, 'app_settings/last_app_version', notice);
      return isVersion ? `Release ${version} is announced.` : 'No release is announced any more.';
    },
  },
  fiscal: {
    usage: 'fiscal ok|tse-error|refuse',
    purpose: 'sets what the stand-in for the German fiscal service answers',
    async run([mode = ''], _options, { database }) {
      if (!fiscalModes.some((each) => each === mode)) return undefined;
      await database.write(serverDatabase, fiscalModePath, mode);
      return `The fiscal service answers "${mode}" from now on.`;
    },
  },
  payments: {
    usage: 'payments ok|decline|refuse|lost',
    purpose: 'sets what the stand-in for the payment platform does: with "lost" its answers never arrive',
    async run([word = ''], _options, { database }) {
      const mode = paymentModes.find((each) => each === word);
      if (!mode) return undefined;
      await setPaymentMode(database, mode);
      return `The payment platform answers "${mode}" from now on.`;
    },
  },
  module: {
    usage: 'module SALON pos|clickAndShop|onlinePayment|tpe|timeClock on|off',
    purpose: 'gives a salon, known by its id or a part of its name, a module, or takes it away',
    run: (words, _options, { database }) => switchModule(database, words),
  },
  description: {
    usage: 'description accept|refuse',
    purpose: 'answers the texts about themselves that salons have sent; an accepted one stands on the public page',
    // The word goes on unchecked, as '' when it is missing, so the result of `answerDescriptions`
    // decides whether the usage line appears.
    run: async ([answer = ''], _options, { database }) => answerDescriptions(database, answer),
  },
  campaign: {
    usage: 'campaign [ID accept|refuse|send]',
    purpose: 'lists the SMS campaigns that wait for you, and answers one; "send" does not wait for its time',
    async run([id, answer = ''], _options, backEnd) {
      // Without an id there is nothing to answer, so the waiting campaigns are listed instead.
      return id ? answerCampaign(backEnd, id, answer) : listCampaigns(backEnd.database);
    },
  },
  sms: {
    usage: 'sms ok|refuse',
    purpose: 'sets whether the stand-in for the SMS service answers; while it refuses, campaigns wait',
    async run([mode = ''], _options, { database }) {
      if (!smsModes.some((each) => each === mode)) return undefined;
      await database.write(serverDatabase, smsModePath, mode);
      return `The SMS service ${mode === 'ok' ? 'answers' : 'refuses everything'} from now on.`;
    },
  },
  review: {
    usage: 'review [STARS]',
    purpose: 'lets a customer of the last open day rate the visit, with 1 to 5 stars',
    async run([stars = '4'], _options, backEnd) {
      // The pattern admits a single digit from 1 to 5, so `Number` cannot yield NaN or a fraction
      // here. Without a word the rating is 4.
      return /^[1-5]$/.test(stars) ? rateLastVisit(backEnd, Number(stars)) : undefined;
    },
  },
  shop: {
    usage: 'shop collect|ship',
    purpose: 'lets a customer order two products in a salon’s online shop, to be fetched or sent',
    run: async ([kind = ''], _options, backEnd) =>
      kind === 'collect' || kind === 'ship' ? placeOrder(backEnd, kind) : undefined,
  },
  notice: {
    usage: 'notice TEXT',
    purpose: 'tells every salon something under the bell',
    async run(words, _options, { database }) {
      const text = words.join(' ');
      // The check comes first so that a bare "notice" sends nothing to the salons.
      return text ? `Told ${await notifyAll(database, text)} salons.` : undefined;
    },
  },
};

/**
 * Built once when the module loads, in the order of the table.
 */
const help = [
  'npm run control -- COMMAND',
  '',
  ...Object.values(commands).map(({ usage, purpose }) => `  ${usage}\n      ${purpose}`),
].join('\n');

/** Carries out what an operator typed. */
export async function command(typed: readonly string[], backEnd: BackEnd): Promise<{ done: boolean; text: string }> {
  // Options may stand anywhere among the words. If one is given twice, the later value wins.
  const options = new Map(
    typed
      .filter((word) => word.startsWith('--'))
      .map((word): [string, string] => {
        const [name = '', ...value] = word.slice(2).split('=');
        // Puts back the equals signs inside a value: "--id=a=b" splits into "id", "a" and "b" and
        // gives "a=b". A bare "--required" gives '', which is why it is asked for with `has` and
        // not by its value.
        return [name, value.join('=')];
      }),
  );
  const [name = '', ...words] = typed.filter((word) => !word.startsWith('--'));
  // Looks at own keys only. Otherwise a typed "constructor" or "toString" would find what every
  // object inherits and be taken for a command.
  const wanted = Object.hasOwn(commands, name) ? commands[name] : undefined;
  const text = await wanted?.run(words, options, backEnd);
  if (text) return { done: true, text };
  // A known command gets its own usage line. Otherwise the full help follows, which counts as done
  // only if nothing at all was typed; an unknown name is a failure.
  return wanted
    ? { done: false, text: `Usage: npm run control -- ${wanted.usage}` }
    : { done: typed.length === 0, text: help };
}
