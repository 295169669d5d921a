import { compareTexts } from '../../src/helpers/ordering';
import { digitsOf } from '../../src/helpers/texts';
import type { Filter, Hit } from './filters';
import { distance, phoneHas, readQuery, wordsOf } from './matching';

interface Entry {
  hit: Hit;
  words: readonly string[];
  /** How many of the words are the name's. They come first. */
  names: number;
  phone: string;
  sortName: string;
}

export interface Page {
  hits: Hit[];
  nbHits: number;
  nbPages: number;
}

export const pageOf = (all: readonly Hit[], page: number, hitsPerPage: number): Page => ({
  hits: all.slice(page * hitsPerPage, (page + 1) * hitsPerPage),
  nbHits: all.length,
  nbPages: Math.ceil(all.length / hitsPerPage),
});

// Worse than an error in the name: whoever looks for Orane does not mean all who have an address at orange.example.
const besideTheName = 3;

/** Records that are found by the words and phone numbers in them. */
export class SearchIndex {
  private readonly entries = new Map<string, Entry>();
  private sorted: Entry[] | undefined;

  constructor(private readonly fields: readonly string[]) {}

  get(id: string): Hit | undefined {
    return this.entries.get(id)?.hit;
  }

  put(id: string, hit: Hit) {
    const text = this.fields.map((field) => String(hit[field] ?? '')).join(' ');
    const phone = digitsOf(String(hit['phone'] ?? ''));
    const words = wordsOf(text);
    const names = wordsOf(String(hit['name'] ?? ''));
    this.entries.set(id, { hit, words, names: names.length, phone, sortName: names.join(' ') });
    this.sorted = undefined;
  }

  remove(id: string) {
    if (this.entries.delete(id)) this.sorted = undefined;
  }

  clear() {
    this.entries.clear();
    this.sorted = undefined;
  }

  private byName(): Entry[] {
    this.sorted ??= [...this.entries.values()].sort((one, other) => compareTexts(one.sortName, other.sortName));
    return this.sorted;
  }

  /** The best hits first; equally good ones by name. */
  search(text: string, filter: Filter, page: number, hitsPerPage: number): Page {
    const ranks = this.rank(text);
    const found: Entry[][] = [];
    for (const entry of this.byName()) {
      const rank = ranks(entry);
      if (rank === undefined || !filter(entry.hit)) continue;
      found[rank] ??= [];
      found[rank].push(entry);
    }
    return pageOf(
      found.flat().map(({ hit }) => hit),
      page,
      hitsPerPage,
    );
  }

  /** Judges entries: the sum of how far each typed word is from the closest one there. */
  private rank(text: string): (entry: Entry) => number | undefined {
    const { words, digits } = readQuery(text);
    const typed = words.filter((word) => digits === '' || !digits.includes(word));
    // Names repeat a thousand times in a large salon: each is judged once.
    const judge = (word: string, isLast: boolean) => {
      const known = new Map<string, number | undefined>();
      return (entry: Entry) => {
        let best: number | undefined;
        for (const [place, there] of entry.words.entries()) {
          if (!known.has(there)) known.set(there, distance(word, there, isLast));
          const far = known.get(there);
          if (far === undefined) continue;
          best = Math.min(best ?? Number.POSITIVE_INFINITY, place < entry.names ? far : far + besideTheName);
          if (best === 0) break;
        }
        return best;
      };
    };
    const judges = (wanted: string[]) => wanted.map((word) => judge(word, word === words.at(-1)));
    const texts = judges(typed);
    const numbers = judges(words.filter((word) => !typed.includes(word)));
    const sum = (all: ((entry: Entry) => number | undefined)[], entry: Entry) => {
      let total = 0;
      for (const each of all) {
        const found = each(entry);
        if (found === undefined) return undefined;
        total += found;
      }
      return total;
    };
    return (entry) => {
      const ofTexts = sum(texts, entry);
      if (ofTexts === undefined || digits === '') return ofTexts;
      const hasPhone = entry.phone !== '' && phoneHas(entry.phone, digits);
      const ofNumbers = hasPhone ? 0 : sum(numbers, entry);
      return ofNumbers === undefined ? undefined : ofTexts + ofNumbers;
    };
  }
}
