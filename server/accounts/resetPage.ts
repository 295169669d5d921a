import { colors } from '../../src/components/theme/colors';
import type { Language } from '../../src/i18n/languages';
import { type Answer, type Endpoint, Refusal } from '../http/exchange';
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

const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

const styles = `
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: ${colors.grey100};
    font: 16px/1.5 "Open Sans Variable", "Open Sans", system-ui, sans-serif; color: ${colors.grey900}; }
  main { box-sizing: border-box; width: min(420px, 100% - 32px); margin: 16px; padding: 32px; background: #fff;
    border-radius: 8px; box-shadow: 0 2px 16px rgb(0 0 0 / 10%); }
  h1 { margin: 0 0 16px; font-size: 22px; line-height: 1.3; }
  p { margin: 0 0 16px; overflow-wrap: anywhere; }
  .error { padding: 12px; border-radius: 4px; background: ${colors.red100}; color: ${colors.red900}; }
  label { display: block; margin: 0 0 16px; font-weight: 600; font-size: 14px; }
  input { box-sizing: border-box; width: 100%; height: 48px; margin-top: 4px; padding: 0 12px; font: inherit;
    border: 1px solid ${colors.grey400}; border-radius: 4px; }
  button, .button { box-sizing: border-box; display: block; width: 100%; height: 48px; border: 0; border-radius: 4px;
    background: ${colors.green700}; color: #fff; font: inherit; font-weight: 600; line-height: 48px; text-align: center;
    text-decoration: none; cursor: pointer; }
  :focus-visible { outline: 3px solid ${colors.green200}; outline-offset: 1px; }
`;

interface Page {
  text?: string;
  error?: string;
  /** Already HTML. */
  content?: string;
}

function draw(language: Language, { text, error, content = '' }: Page): Answer {
  const { title } = resetTexts[language];
  return {
    headers: {
      'Content-Type': 'text/html; charset=utf-8',
      'Content-Security-Policy':
        "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; frame-ancestors 'none'; base-uri 'none'",
      // The address holds the code: no other site may learn it.
      'Referrer-Policy': 'same-origin',
    },
    body: `<!doctype html>
<html lang="${language}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)} – BrivanePro</title>
<style>${styles}</style>
<main>
<h1>${escapeHtml(title)}</h1>
${error ? `<p class="error" role="alert">${escapeHtml(error)}</p>` : ''}
${text ? `<p>${escapeHtml(text)}</p>` : ''}
${content}
</main>
</html>`,
  };
}

const field = (label: string, attributes: string) =>
  `<label>${escapeHtml(label)}<input required ${attributes}></label>`;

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
  async function choosePassword(language: Language, code: string, form: URLSearchParams): Promise<Answer> {
    const texts = resetTexts[language];
    const account = accounts.readResetCode(code);
    if (!account) return emailForm(language, texts.expired);
    if (!form.has('password')) return passwordForm(language, account, code);
    const password = form.get('password') ?? '';
    if (password !== form.get('repeat')) return passwordForm(language, account, code, texts.different);
    try {
      checkPassword(password);
    } catch (error) {
      if (error instanceof AccountError) return passwordForm(language, account, code, texts.weak);
      throw error;
    }
    await accounts.changePassword(account.uid, password);
    return draw(language, {
      text: texts.saved,
      content: `<a class="button" href="/">${escapeHtml(texts.open)}</a>`,
    });
  }

  return async (call) => {
    if (call.path !== resetPath) return undefined;
    const language = languageOf(call.query.get('lang') ?? String(call.headers['accept-language'] ?? ''));
    if (call.method === 'GET' || call.method === 'HEAD') {
      const code = call.query.get('code');
      return code ? choosePassword(language, code, new URLSearchParams()) : emailForm(language);
    }
    if (call.method !== 'POST') throw new Refusal(405, 'Only GET and POST are answered here.');
    const form = new URLSearchParams(await call.text());
    const code = form.get('code');
    if (code) return choosePassword(language, code, form);
    const texts = resetTexts[language];
    const email = normalizeEmail(form.get('email') ?? '');
    // The limiter remembers what it counts, so that must be short.
    if (!looksLikeEmail(email)) return emailForm(language, texts.unknownEmail, email);
    if (!limiter.take(`reset ${email}`, call.address)) return emailForm(language, texts.tooMany, email);
    const account = accounts.findByEmail(email);
    if (!account) return emailForm(language, texts.unknownEmail, email);
    await sendReset(account, call.origin, language);
    return draw(language, { text: texts.sent });
  };
}
