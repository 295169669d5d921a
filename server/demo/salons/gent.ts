/*
 * Describes one salon as plain data, with nothing calculated except the lists of names, which are
 * split from text. Its parts refer to each other by strings: steps of packages, the weekly visit
 * and the goods tags all name services by their key. The compiler sees those keys as ordinary
 * strings, so a renamed service has to be changed in each of these places by hand. Prices are in
 * cents, lengths of services and opening hours in minutes. Names may run over a line break, as
 * names() turns any run of white space into one space.
 */
import { names, type Salon } from '../salon';

/**
 * The package colour-cut-style has 0 for minutes and price because both follow from its steps: 30
 * + 35 + 30 + 30 = 125 minutes and 4400 + 3100 + 2900 = 10400 cents. Only one person has the skill
 * barber and is off on We, so nobody with that skill is there for man or beard that day; colour is
 * covered on all open days. Nobody has a lunch hour, since the salon closes from 720 to 780 on Tu
 * to Fr. The holiday 39 is Ascension Day, counted from Easter. Shares of 0.16 and 0.13 leave 0.71
 * for women.
 */
export const gent: Salon = {
  business: {
    name: 'Kapsalon Wilgenroos',
    corporateName: 'Wilgenroos BV',
    countryCode: 'BE',
    language: 'nl',
    timeZone: 'Europe/Brussels',
    slug: 'kapsalon-wilgenroos-gent',
    address: { street: 'Spinnershof 27', postalCode: '9000', locality: 'Gent', country: 'België' },
    location: { lat: 51.0602, lng: 3.7219 },
    phoneNumber: '+32451204718',
    VATCode: 'BE1008452361',
    smsSender: 'WILGENROOS',
    campaignSmsSender: 'WILGENROOS',
    description: 'Klein buurtsalon aan het water, voor dames, heren en kinderen. Koffie van de brander om de hoek.',
  },
  settings: {
    useColoredCalendar: true,
    delays: { latest: 60, soonest: 64800, cancellation: 1440 },
    pos: { defaultVatRate: 0.21, customStats: true },
    notification: { skipMailAfterVeventCreation: false },
    onlinePayment: {
      onlinePayment: false,
      status: true,
      lateCancellationDelay: 24,
      lateCancellationRate: 30,
      noShowRate: 50,
    },
    tpe: { readerUsed: 'multi', discoveringMethod: 'bluetoothScan' },
  },
  modules: { pos: true, nacrelleLoyalty: true, onlinePayment: true, stripeTPE: true },
  joined: '2022-09-06T12:51:08Z',
  hours: {
    Tu: [
      [540, 720],
      [780, 1080],
    ],
    We: [
      [540, 720],
      [780, 1080],
    ],
    Th: [
      [540, 720],
      [780, 1200],
    ],
    Fr: [
      [540, 720],
      [780, 1080],
    ],
    Sa: [[510, 960]],
  },
  holidays: ['01-01', '05-01', '07-21', '08-15', '11-01', '11-11', '12-25', 39],
  pace: 0.65,
  staffSet: { name: 'Team', color: 'teal300' },
  staff: [
    { name: 'Lieselot', color: 'teal400', skills: ['hair', 'colour'] },
    { name: 'Jorne', color: 'blue300', skills: ['hair', 'barber'], dayOff: 'We' },
    { name: 'Fien', color: 'pink300', skills: ['hair', 'colour'], dayOff: 'Tu' },
  ],
  resourceSet: { name: 'Toestellen', color: 'orange200' },
  resources: [{ name: 'Droogkap', color: 'orange100', kind: 'heat' }],
  serviceSets: [
    {
      name: 'Dames',
      color: 'pink300',
      services: [
        {
          key: 'cut-and-style',
          name: 'Wassen, knippen en brushen',
          shortName: 'WKB',
          minutes: 60,
          price: 5400,
          skill: 'hair',
          audience: 'female',
          share: 13,
        },
        { key: 'cut', name: 'Knippen dames', minutes: 30, price: 3100, skill: 'hair', audience: 'female', share: 2 },
        { key: 'style', name: 'Brushing', minutes: 30, price: 2900, skill: 'hair', audience: 'female', share: 6 },
        {
          key: 'updo',
          name: 'Opsteekkapsel',
          description: 'Voor een huwelijk plannen we vooraf een proefkapsel.',
          minutes: 60,
          price: { min: 6000, max: 9000 },
          skill: 'hair',
          audience: 'female',
          share: 1,
        },
      ],
    },
    {
      name: 'Kleur',
      color: 'orange300',
      services: [
        {
          key: 'colour-cut-style',
          name: 'Uitgroei kleuren, knippen en brushen',
          shortName: 'Kleur + WKB',
          minutes: 0,
          price: 0,
          skill: 'colour',
          audience: 'female',
          share: 9,
          steps: [{ key: 'roots' }, { pause: 35 }, { key: 'cut' }, { key: 'style' }],
        },
        {
          key: 'roots',
          name: 'Uitgroei kleuren',
          shortName: 'Uitgroei',
          minutes: 30,
          price: 4400,
          skill: 'colour',
          audience: 'female',
          share: 0,
          online: 'webHidden',
        },
        {
          key: 'highlights',
          name: 'Highlights met folie',
          shortName: 'Highlights',
          minutes: 90,
          price: { min: 8500 },
          skill: 'colour',
          audience: 'female',
          share: 3,
        },
      ],
    },
    {
      name: 'Heren en kinderen',
      color: 'blue300',
      services: [
        { key: 'man', name: 'Knippen heren', minutes: 30, price: 2800, skill: 'barber', audience: 'male', share: 14 },
        { key: 'beard', name: 'Baard trimmen', minutes: 20, price: 1700, skill: 'barber', audience: 'male', share: 4 },
        {
          key: 'child',
          name: 'Knippen kinderen (t.e.m. 12 jaar)',
          shortName: 'Kind',
          minutes: 30,
          price: 1900,
          skill: 'hair',
          audience: 'child',
          share: 4,
        },
      ],
    },
  ],
  weeklyVisit: 'style',
  productSets: [
    {
      name: 'Verzorging',
      color: 'green200',
      type: 'resale',
      products: [
        { name: 'Shampoo gekleurd haar 250 ml', price: 1950, purchasePrice: 880, stock: 9, stockThreshold: 3 },
        { name: 'Conditioner lijnzaad 200 ml', price: 2100, purchasePrice: 940, stock: 6, stockThreshold: 3 },
        { name: 'Matte wax 75 ml', price: 1650, purchasePrice: 720, stock: 8, stockThreshold: 2 },
      ],
    },
  ],
  loyalty: {
    name: 'Spaarkaart',
    color: 'teal300',
    type: 'visits',
    collects: { condition: 1, points: 1 },
    reward: { type: 'custom', condition: 8, name: 'Gratis haarmasker' },
    validity: { expires: false },
    mustSubscribe: false,
    price: 0,
  },
  discounts: [{ name: 'Student -10 %', color: 'blue300', type: 'percent', value: 10 }],
  paymentMethods: [
    { name: 'Ecocheques', color: 'green300' },
    { name: 'Overschrijving', color: 'blue300' },
  ],
  goodsTags: [
    { name: 'Coupe', services: ['cut-and-style', 'cut', 'man', 'child'] },
    { name: 'Brushing', services: ['style'] },
    { id: 'FORME', name: 'Forme', services: ['updo'] },
    {
      id: 'COLORATION',
      name: 'Global Coloration',
      services: ['roots', 'highlights'],
      children: [
        { id: 'COLORATION_1', name: 'Coloration', services: ['roots'] },
        { id: 'COLORATION_2', name: 'Mèches & Balayage', services: ['highlights'] },
      ],
    },
  ],
  giftVouchers: [],
  cures: [],
  clients: {
    shares: { male: 0.16, child: 0.13 },
    firstNames: {
      female: names(`
        An, Annelies, Ariane, Charlotte, Chloë, Christel, Dorien, Els, Evelien, Femke, Griet, Hanne, Hilde, Ilse,
        Imane, Inge, Isaura, Jolien, Karen, Katrien, Kaat, Leen, Lore, Lotte, Marijke, Mieke, Nele, Noor, Rita,
        Sarah, Silke, Sofie, Stien, Tine, Veerle, Yasmina
      `),
      male: names(`
        Arne, Bart, Bram, Dries, Geert, Hamza, Jelle, Joris, Kobe, Koen, Lander, Maarten, Pieter, Robbe, Ruben,
        Senne, Stijn, Thijs, Wannes, Wout
      `),
      child: names(`
        Alixe, Cas, Finn, Juna, Lou, Marcel, Nora, Oona, Staf, Warre
      `),
    },
    lastNames: names(`
      Baeten, Bauwens, Bogaert, Buyse, Carlier, Claeys, Coppens, De Backer, De Clercq, De Groote, De Pauw, De
      Rycke, De Vos, Demeyere, Dhaenens, Dossche, El Amrani, Gheysens, Goethals, Haegeman, Heirman, Lippens, Maes,
      Naessens, Neyt, Özdemir, Poelman, Roels, Rogiers, Schepens, Steyaert, Temmerman, Van Acker, Van Damme, Van
      de Velde, Van Hecke, Van Hoorde, Vercammen, Verhelst, Vermeire, Verstraete, Wauters, Willems, Wyffels
    `),
    faithful: [],
    mailDomains: ['postvak.example', 'brievenbus.example'],
    // Belgium keeps no numbers for fiction; no operator was given these.
    phones: [
      { prefix: '+32451', digits: 6 },
      { prefix: '+32452', digits: 6 },
    ],
    notes: {
      female: [
        'Uitgroei 7/0 + 7/1, 6 %, 35 min.',
        'Gevoelige hoofdhuid, milde shampoo.',
        'Komt liefst vroeg op de dag.',
        'Laat haar pony groeien.',
        'Fijn haar, niet uitdunnen.',
      ],
      male: ['Zijkanten stand 3, boven met de schaar.', 'Baard: lengte houden aan de kin.'],
      child: ['Zit graag in de rode stoel.'],
    },
  },
  cards: {
    hasAccount: false,
    atReader: 0,
    readers: [
      { serialNumber: 'BRV-20-1093', label: '', deviceType: 'BRV 20', batteryLevel: 0.5, hasUpdate: true },
      { serialNumber: 'BRV-20-1178', label: '', deviceType: 'BRV 20', batteryLevel: 0.9 },
    ],
    lastDay: ['savedCard'],
    nextDay: [],
    price: 5400,
  },
  words: {
    walkIn: 'Zonder afspraak',
    lunch: 'Middagpauze',
    training: 'Opleiding kleuren',
    stayedAway: 'Niet komen opdagen, zonder bericht.',
    register: { bank: 'Naar de bank', change: 'Wisselgeld', returned: 'Product teruggebracht' },
    onlineNotes: [],
    recipes: ['7/0 + 7/1 half om half, 6 %, 35 min.', '8/3, 6 %, 30 min. Punten enkel de laatste 5 min.'],
    notes: ['Brengt een foto mee.', 'Komt misschien 10 min later.', 'Wil de lengte behouden.'],
  },
};
