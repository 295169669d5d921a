/*
 * Serves the registration, account and invoice pages and hands out the addresses that lead to
 * them. Registration ends in a redirect that carries a code to the application, which trades it
 * for an account through `takeRegistrationCode`. The addresses of accounts and invoices end in a
 * pass, and what was stored with the pass says whose data is shown. Figures come fresh from the
 * ledger and the database at each view.
 */
import type { Language } from '../../src/i18n/languages';
import type { Database } from '../database/database';
import { type Answer, type Call, type Endpoint, Refusal } from '../http/exchange';
import { endPass, givePass, giveSharedPass, readPass } from '../http/passes';
import { escapeHtml, webPage } from '../http/webPage';
import { languageOf } from '../language';
import { readSalon, type Salon, salonIds, textIn } from '../salons';
import { type Books, payoutsOf, waitingBalance } from './ledger';
import { pageTexts } from './pageTexts';

const registrationPath = '/payments/registration';
const accountPath = '/payments/account/';
const invoicePath = '/invoices/';

const localeOf = ({ language, countryCode }: Salon) => `${language}-${countryCode}`;

/**
 * Amounts are in cents and always in euros, whatever the country, which only shapes the format:
 * 1250 becomes 12,50 € for a French salon.
 */
const money = (salon: Salon, cents: number) =>
  new Intl.NumberFormat(localeOf(salon), { style: 'currency', currency: 'EUR' }).format(cents / 100);

/**
 * Takes milliseconds. The time zone can change the date: 23:30 UTC on 31 March is already 1 April
 * in Paris.
 */
const day = (salon: Salon, at: number) =>
  new Intl.DateTimeFormat(localeOf(salon), { dateStyle: 'long', timeZone: salon.timeZone }).format(at);

/**
 * Every cell is escaped here, so callers pass plain text; text escaped beforehand would show its
 * entities.
 */
const table = (rows: readonly (readonly string[])[]) =>
  `<table>${rows.map((cells) => `<tr>${cells.map((cell) => `<td>${escapeHtml(cell)}</td>`).join('')}</tr>`).join('')}</table>`;

/** The code with which a salon that has registered gets its account, once. */
export async function takeRegistrationCode({ database, businessId }: Books, code: string) {
  const pass = readPass(database, code);
  // An unknown code has no pass and fails the same comparison. The check comes before `endPass`,
  // so another salon's attempt leaves the code usable for its owner.
  if (pass?.['registers'] !== businessId) throw new Refusal(403, 'This registration is not known.');
  await endPass(database, code);
}

/** Stands in for the registration with a payment platform: it asks for nothing, and leads back to the application. */
async function register(database: Database, call: Call): Promise<Answer> {
  const businessId = call.query.get('@') ?? '';
  if (!salonIds(database).includes(businessId)) throw new Refusal(404, 'There is no such salon.');
  if (call.method === 'POST') {
    // The pass is shared, so a form sent twice leads back with the same code. Status 303 makes the
    // browser fetch the new address with GET, and the part after # stays in the browser for the
    // application to read.
    const code = await giveSharedPass(database, 'registers', businessId);
    return { status: 303, headers: { Location: `/#connect/${code}/${businessId}` }, body: '' };
  }
  const { language, name } = readSalon(database, businessId);
  const texts = pageTexts[language];
  // The salon stays in the query of the form's address, where the POST reads it again;
  // `URLSearchParams` encodes the "@" and the id.
  const action = `${registrationPath}?${new URLSearchParams({ '@': businessId })}`;
  return webPage({
    ...{ language, title: texts.registration },
    content: `<p>${escapeHtml(texts.explanation(name))}</p>
<form method="post" action="${escapeHtml(action)}"><button>${escapeHtml(texts.finish)}</button></form>`,
  });
}

export const accountAddress = async ({ database, businessId }: Books): Promise<string> =>
  accountPath + (await givePass(database, { account: businessId }));

function showAccount(database: Database, businessId: string): Answer {
  const salon = readSalon(database, businessId);
  const texts = pageTexts[salon.language];
  const books = { database, businessId };
  // The ledger counts payouts in seconds as the platform does, while `day` wants milliseconds.
  const payouts = payoutsOf(books).map(({ created, amount }) => [day(salon, created * 1000), money(salon, amount)]);
  return webPage({
    ...{ language: salon.language, title: texts.account },
    content: `<p>${escapeHtml(`${salon.name} – ${texts.noMoney}`)}</p>
${table([[texts.balance, money(salon, waitingBalance(books))]])}
<h2>${escapeHtml(texts.payouts)}</h2>${table(payouts)}`,
  });
}

const invoiceAt = (database: Database, { database: name, id }: Salon, invoiceId: string): unknown =>
  database.read(name, `business_brivane_invoices/${id}/${invoiceId}`);

/** Leads to an invoice of the salon, for some minutes. */
export async function invoiceAddress({ database, businessId }: Books, invoiceId: string): Promise<string> {
  const invoice = invoiceAt(database, readSalon(database, businessId), invoiceId);
  // A draft is answered like an invoice that does not exist, so its existence is not given away.
  if (!invoice || textIn(invoice, 'status') === 'draft') throw new Refusal(404, 'There is no such invoice.');
  return invoicePath + (await givePass(database, { invoiceOf: businessId, invoiceId }));
}

function showInvoice(database: Database, businessId: string, invoiceId: string): Answer {
  const salon = readSalon(database, businessId);
  const texts = pageTexts[salon.language];
  // What is read is unknown to the compiler; `Object` lets its fields be read without a cast.
  const invoice = Object(invoiceAt(database, salon, invoiceId));
  return webPage({
    ...{ language: salon.language, title: texts.invoice(textIn(invoice, 'number')), isWide: true },
    content: `<p>BrivanePro</p>${table([
      [texts.customer, salon.name],
      [texts.issued, day(salon, Number(invoice.createdAt))],
      [texts.conditions, textIn(invoice, 'conditions')],
      [texts.amount, money(salon, Number(invoice.amount))],
    ])}`,
  });
}

/**
 * No pass means no salon to take a language from, so the caller supplies one. The status comes
 * after the spread so that it replaces the page's own.
 */
const isOver = (language: Language): Answer => {
  const { account, over } = pageTexts[language];
  return { ...webPage({ language, title: account, content: `<p>${escapeHtml(over)}</p>` }), status: 410 };
};

/** Pages that open beside the application. */
export const paymentPages =
  (database: Database): Endpoint =>
  async (call) => {
    if (call.path === registrationPath) return register(database, call);
    // Registration must match exactly, but these two are prefixes with the code of the pass behind
    // them. Any other path gets undefined instead of an answer.
    const path = [accountPath, invoicePath].find((each) => call.path.startsWith(each));
    if (!path) return undefined;
    const pass = readPass(database, call.path.slice(path.length));
    // The fields of the pass, not the prefix, decide which page appears. A pass with neither
    // field, such as a registration code, ends at the page for addresses that have run out.
    const [account, invoiceOf] = [textIn(pass, 'account'), textIn(pass, 'invoiceOf')];
    if (account) return showAccount(database, account);
    if (invoiceOf) return showInvoice(database, invoiceOf, textIn(pass, 'invoiceId'));
    return isOver(languageOf(String(call.headers['accept-language'] ?? '')));
  };
