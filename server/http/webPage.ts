/*
 * Builds the complete HTML answer for pages that the server shows by itself. webPage sets a title
 * and ready-made content into one fixed frame, with the styles inside the page and headers that
 * limit what a browser may load or submit. The title goes through escapeHtml, but the content goes
 * in as it is, so a caller must escape outside text in it first.
 */
import { colors } from '../../src/components/theme/colors';
import type { Language } from '../../src/i18n/languages';
import type { Answer } from './exchange';

/**
 * One pass over the text, so the ampersands of new references are not escaped again: < becomes
 * &#60; and a double quote becomes &#34;, which holds in text and in quoted attributes.
 */
export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

/**
 * Must stay inline: the policy sent with the page blocks linked style sheets, web fonts and
 * images. The first fonts named here therefore show only on devices that have them installed.
 */
const styles = `
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: ${colors.grey100};
    font: 16px/1.5 "Open Sans Variable", "Open Sans", system-ui, sans-serif; color: ${colors.grey900}; }
  main { box-sizing: border-box; width: min(420px, 100% - 32px); margin: 16px; padding: 32px; background: #fff;
    border-radius: 8px; box-shadow: 0 2px 16px rgb(0 0 0 / 10%); }
  main.wide { width: min(720px, 100% - 32px); }
  h1 { margin: 0 0 16px; font-size: 22px; line-height: 1.3; }
  p { margin: 0 0 16px; overflow-wrap: anywhere; }
  .error { padding: 12px; border-radius: 4px; background: ${colors.red100}; color: ${colors.red900}; }
  table { width: 100%; border-collapse: collapse; margin: 0 0 16px; }
  th, td { padding: 8px 0; border-bottom: 1px solid ${colors.grey200}; text-align: left; }
  th + th:last-child, td:last-child { text-align: right; }
  label { display: block; margin: 0 0 16px; font-weight: 600; font-size: 14px; }
  input { box-sizing: border-box; width: 100%; height: 48px; margin-top: 4px; padding: 0 12px; font: inherit;
    border: 1px solid ${colors.grey400}; border-radius: 4px; }
  button, .button { box-sizing: border-box; display: block; width: 100%; height: 48px; border: 0; border-radius: 4px;
    background: ${colors.green700}; color: #fff; font: inherit; font-weight: 600; line-height: 48px; text-align: center;
    text-decoration: none; cursor: pointer; }
  :focus-visible { outline: 3px solid ${colors.green200}; outline-offset: 1px; }
  @media print { body { background: none; } main { box-shadow: none; } }
`;

interface Page {
  language: Language;
  /**
   * Plain text, escaped by webPage: a caller that escapes it too would make the references
   * visible.
   */
  title: string;
  /** Already HTML. */
  content: string;
  isWide?: boolean;
}

/** A page of the server's own: it works without scripts, on any device. */
export const webPage = ({ language, title, content, isWide = false }: Page): Answer => ({
  headers: {
    'Content-Type': 'text/html; charset=utf-8',
    'Content-Security-Policy':
      "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; frame-ancestors 'none'; base-uri 'none'",
    // Its address can hold a secret: no other site may learn it.
    'Referrer-Policy': 'same-origin',
  },
  body: `<!doctype html>
<html lang="${language}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)} – BrivanePro</title>
<style>${styles}</style>
<main${isWide ? ' class="wide"' : ''}>
<h1>${escapeHtml(title)}</h1>
${content}
</main>
</html>`,
});
