/*
 * Holds the words of the registration, account and invoice pages, one complete set for each
 * language. The pages pick a set by the salon's language, or by the browser's when an address has
 * run out. The sets are plain text: escaping is left to the pages, so markup written here would be
 * shown as it stands.
 */
import type { Language } from '../../src/i18n/languages';

/**
 * No member is optional, so a new text has to be added in every language before the code compiles.
 */
interface Texts {
  readonly registration: string;
  readonly explanation: (salon: string) => string;
  readonly finish: string;
  readonly account: string;
  /**
   * Stands beside the sum that no payout has included yet.
   */
  readonly balance: string;
  readonly payouts: string;
  readonly noMoney: string;
  /**
   * Shown with status 410 when the code in an address opens neither an account nor an invoice.
   */
  readonly over: string;
  readonly invoice: (number: string) => string;
  readonly issued: string;
  /**
   * On an invoice this is the salon itself, whose name stands beside the label.
   */
  readonly customer: string;
  readonly amount: string;
  readonly conditions: string;
}

/** Of the pages that stand in for those of a payment platform, and of invoices. */
export const pageTexts: Readonly<Record<Language, Texts>> = {
  fr: {
    registration: 'Compte de paiement',
    // The no-break space keeps the colon on the line of the word before it, as French sets a space
    // there.
    explanation: (salon) =>
      `Cette page remplace celle d'une plateforme de paiement\u00a0: elle ne demande aucun document, et aucun argent ne circule. ${salon} reçoit un compte de démonstration.`,
    finish: "Terminer l'inscription",
    account: 'Mon compte de paiement',
    balance: 'Solde à virer',
    payouts: 'Virements',
    noMoney: 'Démonstration : aucun argent ne circule.',
    over: "Cette adresse n'est plus valable. Ouvrez-la de nouveau depuis BrivanePro.",
    invoice: (number) => `Facture ${number}`,
    issued: 'Date',
    customer: 'Client',
    amount: 'Montant TTC',
    conditions: 'Conditions',
  },
  de: {
    registration: 'Zahlungskonto',
    explanation: (salon) =>
      `Diese Seite ersetzt die einer Zahlungsplattform: Sie verlangt keine Dokumente, und es fließt kein Geld. ${salon} erhält ein Demokonto.`,
    finish: 'Anmeldung abschließen',
    account: 'Mein Zahlungskonto',
    balance: 'Noch auszuzahlen',
    payouts: 'Auszahlungen',
    noMoney: 'Demo: Es fließt kein Geld.',
    over: 'Diese Adresse gilt nicht mehr. Öffnen Sie sie noch einmal in BrivanePro.',
    invoice: (number) => `Rechnung ${number}`,
    issued: 'Datum',
    customer: 'Kunde',
    amount: 'Bruttobetrag',
    conditions: 'Bedingungen',
  },
  nl: {
    registration: 'Betaalrekening',
    explanation: (salon) =>
      `Deze pagina vervangt die van een betaalplatform: ze vraagt geen documenten en er gaat geen geld om. ${salon} krijgt een demorekening.`,
    finish: 'Inschrijving voltooien',
    account: 'Mijn betaalrekening',
    balance: 'Nog uit te betalen',
    payouts: 'Uitbetalingen',
    noMoney: 'Demo: er gaat geen geld om.',
    over: 'Dit adres is niet meer geldig. Open het opnieuw in BrivanePro.',
    invoice: (number) => `Factuur ${number}`,
    issued: 'Datum',
    customer: 'Klant',
    amount: 'Bedrag incl. btw',
    conditions: 'Voorwaarden',
  },
};
