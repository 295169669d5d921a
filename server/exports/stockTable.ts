/*
 * Lays out a catalogue as a stock list with a closing row of totals. The nesting is followed from
 * sets to their products to the batches of each product, each level in its stored order. Prices
 * and values are in cents, and the totals grow as the rows are made, so they cover exactly the
 * rows listed. The words are exported because the e-mail names the file with them too.
 */
import type { Language } from '../../src/i18n/languages';
import { type Fields, fieldsIn, textIn } from '../salons';
import type { Cell, Table } from './tableFile';

interface Words {
  name: string;
  set: string;
  product: string;
  code: string;
  type: string;
  price: string;
  quantity: string;
  value: string;
  total: string;
  types: Readonly<Record<string, string>>;
}

export const stockWords: Readonly<Record<Language, Words>> = {
  fr: {
    name: 'Stock',
    set: 'Catégorie',
    product: 'Produit',
    code: 'Code EAN',
    type: 'Type',
    price: "Prix d'achat HT",
    quantity: 'Quantité',
    value: 'Valorisation',
    total: 'Total',
    types: { technical: 'Technique', resale: 'Revente', mixed: 'Mixte' },
  },
  de: {
    name: 'Lagerbestand',
    set: 'Kategorie',
    product: 'Produkt',
    code: 'EAN-Code',
    type: 'Art',
    price: 'Einkaufspreis netto',
    quantity: 'Menge',
    value: 'Wert',
    total: 'Summe',
    types: { technical: 'Kabinettware', resale: 'Verkauf', mixed: 'Gemischt' },
  },
  nl: {
    name: 'Voorraad',
    set: 'Categorie',
    product: 'Product',
    code: 'EAN-code',
    type: 'Soort',
    price: 'Aankoopprijs excl. btw',
    quantity: 'Aantal',
    value: 'Waarde',
    total: 'Totaal',
    types: { technical: 'Salongebruik', resale: 'Verkoop', mixed: 'Gemengd' },
  },
};

/**
 * A missing or unreadable sort counts as 0, and equal ones keep the order in which the entries are
 * stored.
 */
const inOrder = (entries: Fields) =>
  Object.values(entries)
    .map(fieldsIn)
    .sort((one, other) => (Number(one['sort']) || 0) - (Number(other['sort']) || 0));

/** Each batch of each product with its value. What is deleted counts as long as some of it is there. */
export function stockTable(catalogue: Fields, day: string, language: Language): Table {
  const words = stockWords[language];
  const rows: Cell[][] = [];
  const total = { quantity: 0, value: 0 };
  for (const set of inOrder(catalogue)) {
    for (const product of inOrder(fieldsIn(set['children']))) {
      const loose = Number(product['stock']) || 0;
      // Stock noted on the product itself becomes a last batch without a price. With a batch of 4
      // at 250 and 3 loose, the rows hold 4 worth 1000 and 3 without a value; the totals gain 7
      // and 1000.
      const batches = [...inOrder(fieldsIn(product['stocks'])), ...(loose ? [{ quantity: loose }] : [])];
      // Batches of zero are left out, but negative quantities stay and lower the totals.
      const held = batches.filter(({ quantity }: Fields) => quantity);
      if (held.length === 0 && (product['deletedAt'] || set['deletedAt'])) continue;
      // The product's own type goes before that of its set. A type without a translation is shown
      // as stored.
      const type = textIn(product, 'type') || textIn(set, 'type') || 'mixed';
      // A product with nothing in stock that is not deleted still gets one row, with quantity 0
      // and no price or value.
      for (const batch of held.length > 0 ? held : [fieldsIn(undefined)]) {
        const { purchasePrice } = fieldsIn(batch);
        const quantity = Number(fieldsIn(batch)['quantity']) || 0;
        // An unknown price leaves the cell empty, while a price of 0 gives a value of 0.
        const value = typeof purchasePrice === 'number' ? purchasePrice * quantity : null;
        total.quantity += quantity;
        total.value += value ?? 0;
        const code = product['eanCode'];
        rows.push([
          textIn(set, 'name'),
          textIn(product, 'name'),
          code === undefined ? null : String(code),
          words.types[type] ?? type,
          typeof purchasePrice === 'number' ? purchasePrice : null,
          quantity,
          value,
        ]);
      }
    }
  }
  return {
    name: `${words.name} ${day}`,
    columns: [
      { title: words.set, type: 'text' },
      { title: words.product, type: 'text' },
      { title: words.code, type: 'text' },
      { title: words.type, type: 'text' },
      { title: words.price, type: 'money' },
      { title: words.quantity, type: 'number' },
      { title: words.value, type: 'money' },
    ],
    rows: [...rows, [words.total, null, null, null, null, total.quantity, total.value]],
  };
}
