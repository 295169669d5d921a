/*
 * Lets somebody replace a forgotten password with plain HTML forms and a mailed link. Without a
 * code the page asks for an address and has the link sent; with one it shows the password form,
 * and posting that form saves the new password. No step is remembered on the server: the code goes
 * from the link into a hidden field and is read again on each request, and `lang` travels in the
 * link and the form actions.
 */
import type { Language } from '../../src/i18n/languages';
import { type Answer, type Endpoint, Refusal } from '../http/exchange';
import { escapeHtml, webPage } from '../http/webPage';
import { languageOf } from '../language';
import type { Outbox } from '../outbox';
import { type Account, AccountError, type Accounts, checkPassword, looksLikeEmail, normalizeEmail } from './accounts';
import type { Limiter } from './limiter';
import { resetTexts } from './resetTexts';

const resetPath = '/reinitialiser-mot-de-passe';

export function createResetMail(accounts: Accounts, outbox: Outbox) {
  return async (account: Account, origin: string, language: Language) => {
    const texts = resetTexts[language];
    const link = `${origin}${resetPath}?lang=${language}&code=${accounts.resetCode(account)}`;
    await outbox.send({ to: account.email, subject: texts.mailSubject, text: texts.mail(link) });
  };
}

interface Page {
  text?: string;
  error?: string;
  /** Already HTML. */
  content?: string;
}

/**
 * `text` and `error` are escaped here, `content` is not: whoever builds it escapes what it
 * contains.
 */
const draw = (language: Language, { text, error, content = '' }: Page): Answer =>
  webPage({
    language,
    title: resetTexts[language].title,
    content: `${error ? `<p class="error" role="alert">${escapeHtml(error)}</p>` : ''}
${text ? `<p>${escapeHtml(text)}</p>` : ''}
${content}`,
  });

/**
 * Only the label is escaped. Values inside `attributes` must arrive escaped, as `emailForm` does
 * with the address.
 */
const field = (label: string, attributes: string) =>
  `<label>${escapeHtml(label)}<input required ${attributes}></label>`;

/**
 * After an error the typed address is put back into the field, so that it can be corrected.
 */
function emailForm(language: Language, error?: string, email = ''): Answer {
  const texts = resetTexts[language];
  const input = field(texts.email, `type="email" name="email" autocomplete="username" value="${escapeHtml(email)}"`);
  return draw(language, {
    text: texts.askEmail,
    ...(error ? { error } : {}),
    content: `<form method="post" action="${resetPath}?lang=${language}">${input}<button>${escapeHtml(texts.send)}</button></form>`,
  });
}

function passwordForm(language: Language, account: Account, code: string, error?: string): Answer {
  const texts = resetTexts[language];
  const newPassword = 'type="password" autocomplete="new-password" minlength="6"';
  return draw(language, {
    text: `${texts.choose} ${account.email}`,
    ...(error ? { error } : {}),
    content: `<form method="post" action="${resetPath}?lang=${language}">
<input type="hidden" name="code" value="${escapeHtml(code)}">
${field(texts.password, `name="password" ${newPassword}`)}
${field(texts.repeat, `name="repeat" ${newPassword}`)}
<button>${escapeHtml(texts.save)}</button>
</form>`,
  });
}

/** The page where a forgotten password is replaced. It works without scripts, on any device that got the message. */
export function resetPage(
  accounts: Accounts,
  limiter: Limiter,
  sendReset: ReturnType<typeof createResetMail>,
): Endpoint {
  // Serves both the opened link and the posted form. The code is read first each time, because it
  // may have expired or been used since the form was drawn.
  async function choosePassword(language: Language, code: string, form: URLSearchParams): Promise<Answer> {
    const texts = resetTexts[language];
    const account = accounts.readResetCode(code);
    if (!account) return emailForm(language, texts.expired);
    // Asks for presence, not content: an opened link brings an empty form and gets the fields
    // without an error, while a password posted empty goes on to the checks below.
    if (!form.has('password')) return passwordForm(language, account, code);
    const password = form.get('password') ?? '';
    if (password !== form.get('repeat')) return passwordForm(language, account, code, texts.different);
    try {
      // `changePassword` makes the same check, but its error would leave this function. Caught
      // here, it draws the form again with the code still in it.
      checkPassword(password);
    } catch (error) {
      if (error instanceof AccountError) return passwordForm(language, account, code, texts.weak);
      throw error;
    }
    // This moves the account's `validSince`, which the code must match, so opening the link again
    // leads to the `expired` message.
    await accounts.changePassword(account.uid, password);
    return draw(language, {
      text: texts.saved,
      content: `<a class="button" href="/">${escapeHtml(texts.open)}</a>`,
    });
  }

  return async (call) => {
    if (call.path !== resetPath) return undefined;
    // The language in the link wins over the browser's, so the page matches the message it was
    // opened from.
    const language = languageOf(call.query.get('lang') ?? String(call.headers['accept-language'] ?? ''));
    if (call.method === 'GET' || call.method === 'HEAD') {
      const code = call.query.get('code');
      // Opening the link changes nothing and doesn't use up the code; only a post does.
      return code ? choosePassword(language, code, new URLSearchParams()) : emailForm(language);
    }
    if (call.method !== 'POST') throw new Refusal(405, 'Only GET and POST are answered here.');
    const form = new URLSearchParams(await call.text());
    const code = form.get('code');
    // A code decides before an address is looked for: the password form posts no `email`.
    if (code) return choosePassword(language, code, form);
    const texts = resetTexts[language];
    const email = normalizeEmail(form.get('email') ?? '');
    // The limiter remembers what it counts, so that must be short.
    if (!looksLikeEmail(email)) return emailForm(language, texts.unknownEmail, email);
    // Same key as in `sendOobCode`, so where both share a limiter their requests add up.
    if (!limiter.take(`reset ${email}`, call.address)) return emailForm(language, texts.tooMany, email);
    const account = accounts.findByEmail(email);
    if (!account) return emailForm(language, texts.unknownEmail, email);
    await sendReset(account, call.origin, language);
    return draw(language, { text: texts.sent });
  };
}
