/*
 * Answers calls to /pro with a short page that names the page asked for and explains that it is
 * not available. The path in the query selects a Page, which in turn selects the title in the
 * language of the browser.
 */
import type { Language } from '../../src/i18n/languages';
import { type Endpoint, Refusal } from '../http/exchange';
import { escapeHtml, webPage } from '../http/webPage';
import { languageOf } from '../language';

type Page = 'pictures' | 'website';

/**
 * Several paths may lead to the same page; a path that is not listed gets a 404.
 */
const pages: Readonly<Record<string, Page>> = {
  '/admin/pictures': 'pictures',
  '/pos/admin/pictures': 'pictures',
  '/admin/whiteLabelWebsite/domain': 'website',
  '/whiteLabelWebsite/domain': 'website',
};

interface Texts extends Readonly<Record<Page, string>> {
  readonly explanation: string;
}

/**
 * The Record type makes the compiler demand texts for each Language.
 */
const texts: Readonly<Record<Language, Texts>> = {
  fr: {
    pictures: 'Photos du salon',
    website: 'Site Internet du salon',
    explanation:
      "Ici s'ouvrirait cette page de l'application web professionnelle. Cette installation de BrivanePro n'en a pas.",
  },
  de: {
    pictures: 'Fotos des Salons',
    website: 'Website des Salons',
    explanation:
      'Hier würde sich diese Seite der Webanwendung für Profis öffnen. Diese Installation von BrivanePro hat keine.',
  },
  nl: {
    pictures: "Foto's van het salon",
    website: 'Website van het salon',
    explanation:
      'Hier zou deze pagina van de webtoepassing voor professionals opengaan. Deze installatie van BrivanePro heeft er geen.',
  },
};

/** Stands in for the web application in which pictures and websites are managed. */
export const professionalPage: Endpoint = (call) => {
  // Undefined leaves the call unanswered here, whereas an unknown page under /pro is refused.
  if (call.path !== '/pro') return undefined;
  const path = call.query.get('path') ?? '';
  // The path comes from the query. Without hasOwn, a word like 'constructor' would find an
  // inherited member and pass as a page.
  const page = Object.hasOwn(pages, path) ? pages[path] : undefined;
  if (!page) throw new Refusal(404, 'There is no such page.');
  const language = languageOf(String(call.headers['accept-language'] ?? ''));
  const { [page]: title, explanation } = texts[language];
  return webPage({ language, title, content: `<p>${escapeHtml(explanation)}</p>` });
};
