/*
 * Holds the texts of partner brands and builds the table of products by scanned code. The table
 * mixes the first product of the salon's shelf with a fixed list, and chooses the picture by
 * brand.
 */
import type { ShelfProduct } from './register';

/** What partner brands tell about their products. The pictures come with the application. */
export const brandContents = {
  'atelier-avoine': {
    brand: 'Atelier Avoine',
    gamme: 'Douceur',
    name: 'Rituel douceur à l’avoine',
    title: 'Un cuir chevelu apaisé, des cheveux légers',
    description:
      'Le lait d’avoine calme les cuirs chevelus sensibles et laisse la fibre souple, sans l’alourdir./nVotre coiffeur l’applique au bac, avec un massage de cinq minutes.',
    media: ['/brands/avoine.png'],
  },
  'atelier-tilleul': {
    brand: 'Maison Tilleul',
    gamme: 'Couleur végétale',
    name: 'Couleur végétale au tilleul',
    title: 'Une couleur qui respecte le cheveu',
    description:
      'Des pigments de plantes, mélangés au salon selon votre base./nLa couleur s’estompe en douceur et se ravive en une visite.',
    media: ['/brands/tilleul.png'],
  },
};

/**
 * Products offered by a scan though no shelf has to hold them; their codes become the keys of the
 * table.
 */
const others = [
  { code: '2000000000152', name: 'Après-shampoing à l’avoine 200 ml', brand: 'Atelier Avoine', purchasePrice: 820 },
  { code: '2000000000169', name: 'Masque à l’avoine 200 ml', brand: 'Atelier Avoine', purchasePrice: 1140 },
  { code: '2000000000176', name: 'Spray démêlant enfant 150 ml', brand: 'Atelier Avoine', purchasePrice: 610 },
  { code: '2000000000183', name: 'Poudre végétale châtain 100 g', brand: 'Maison Tilleul', purchasePrice: 950 },
  { code: '2000000000190', name: 'Poudre végétale cuivre 100 g', brand: 'Maison Tilleul', purchasePrice: 950 },
];

/** The catalogue in which all salons look scanned codes up: one product that is on the shelf, and some that are not. */
export function productCatalogue([first]: readonly ShelfProduct[]): Record<string, unknown> {
  // The shelf calls its code eanCode, so it is copied to code to match the fixed list. An empty
  // shelf gives undefined here, and the table then has the five fixed products alone.
  const known = first && { ...first, code: first.eanCode, brand: 'Atelier Avoine' };
  // If the shelf product shared a code with the fixed list, the fixed one would win, as it comes
  // later.
  return Object.fromEntries(
    [...(known ? [known] : []), ...others].map(({ code, name, brand, purchasePrice }) => [
      code,
      {
        name,
        brand,
        purchasePrice,
        images: [brand === 'Atelier Avoine' ? '/brands/avoine.png' : '/brands/tilleul.png'],
      },
    ]),
  );
}
