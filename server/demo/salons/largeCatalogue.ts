/*
 * Fills up the catalogue of a salon with generated services and products until it is about as long
 * as a large one. Both functions count what the salon already has and return only the additional
 * sets, leaving the salon itself unchanged. Names, prices and stocks are worked out from the
 * position in the list, without chance, so the same salon gives the same result each time.
 */
import { names, type ProductSet, type Salon, type ServiceSet } from '../salon';

/**
 * The 25 techniques in 11 lengths make 275 services at most, so this total is reached only if the
 * salon brings 25 of its own.
 */
const SERVICES = 300;
const PRODUCT_SETS = 40;
const PRODUCTS = 2000;

const techniques = names(`
  Coloration sans ammoniaque, Coloration végétale, Ton sur ton, Mèches au peigne, Mèches papier, Ombré, Contouring,
  Décoloration, Gommage du cuir chevelu, Soin à la kératine, Soin aux huiles, Soin express, Permanente, Mini-vague,
  Défrisage, Brushing lisse, Brushing bouclé, Séchage naturel, Tresses, Attaches, Coupe transformation, Coupe
  entretien, Coupe au rasoir, Pose d’extensions, Dépose d’extensions
`);
const lengths = names(`
  cheveux très courts, cheveux courts, carré, cheveux mi-longs, cheveux longs, cheveux très longs, cheveux fins,
  cheveux épais, cheveux bouclés, cheveux crépus, formule duo
`);
const houses = names(`
  Atelier Avoine, Maison Tilleul, Clairbois, Rive Nacrée, Lin et Sauge, Belle Écorce, Pierre Ponce, Aubépine & Fils,
  Sel de Loire, Petit Cèdre, Lumière d’Ocre, Les Trois Figuiers, Hauteville, Poudre de Lune, Verveine Sauvage,
  Comptoir des Barbiers, Ongles du Sud, Grand Calme, Écume, Fleur de Coton
`);
const kinds = names(`
  Shampoing, Après-shampoing, Masque, Sérum, Huile, Spray, Crème de jour, Crème de nuit, Gel coiffant, Cire, Laque,
  Mousse, Poudre, Lotion, Baume, Gommage, Savon, Vernis, Base, Dissolvant, Peigne, Brosse, Pince, Lime, Serviette
`);
const sizes = names('30 ml, 50 ml, 75 ml, 100 ml, 150 ml, 200 ml, 250 ml, 500 ml');
const colors = ['pink200', 'purple200', 'blue200', 'teal200', 'green200', 'orange200'];

/** Services that are seldom booked, so that the price list is as long as that of a large house. */
export function moreServices({ serviceSets }: Salon): ServiceSet[] {
  const missing = SERVICES - serviceSets.flatMap(({ services }) => services).length;
  // Each set takes up to 25 of what is missing: with 270 missing, the last one gets 270 - 250 =
  // 20. Without the lower limit of 0, a negative end would make slice count from the back and add
  // services again.
  return lengths.map((length, setIndex) => ({
    name: `À la carte : ${length}`,
    color: colors[setIndex % colors.length] ?? '',
    services: techniques.slice(0, Math.max(0, missing - setIndex * techniques.length)).map((technique, index) => ({
      key: `${setIndex}-${index}`,
      name: `${technique}, ${length}`,
      minutes: 15 + 15 * ((index + setIndex) % 6),
      price: 1500 + 500 * ((index * 7 + setIndex) % 20),
      skill: 'hair',
      audience: 'female',
      share: 0,
    })),
  }));
}

export function moreProducts({ productSets }: Salon): ProductSet[] {
  const missing = PRODUCTS - productSets.flatMap(({ products }) => products).length;
  const setCount = PRODUCT_SETS - productSets.length;
  // Array.from treats a negative length as 0, so a salon that already has enough products gets no
  // more.
  const goods = Array.from({ length: missing }, (_, index) => {
    // Runs from 300 to 1890 in steps of 10. Index 5 gives 185 % 160 = 25, so 550; times 2.2 and
    // rounded to 50, the client pays 1200.
    const purchasePrice = 300 + ((index * 37) % 160) * 10;
    const kind = kinds[index % kinds.length];
    const size = sizes[Math.floor(index / kinds.length) % sizes.length];
    // Goes up once all 200 pairs of kind and size are used, which keeps names distinct: index 230
    // becomes "Spray n° 2 50 ml".
    const line = Math.floor(index / (kinds.length * sizes.length)) + 1;
    return {
      name: `${kind} n° ${line} ${size}`,
      price: Math.round((purchasePrice * 2.2) / 50) * 50,
      purchasePrice,
      stock: 2 + ((index * 13) % 30),
      stockThreshold: 2,
    };
  });
  // The end of one slice is rounded just as the start of the next, so no product is lost or
  // doubled: 1997 goods in 39 sets begin with 0 to 51 and 51 to 102. With at most 40 sets each
  // house comes up no more than twice, and the suffix tells the two apart.
  return Array.from({ length: setCount }, (_, index) => ({
    name: `${houses[index % houses.length]}${index < houses.length ? '' : ', cabine'}`,
    color: colors[index % colors.length] ?? '',
    type: index < houses.length ? 'resale' : 'mixed',
    products: goods.slice(Math.round((index * missing) / setCount), Math.round(((index + 1) * missing) / setCount)),
  }));
}
