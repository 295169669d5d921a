/*
 * Supplies the wording of a fiscal archive in French, German and Dutch: the names of its files and
 * folders, its title, and the explanatory text that accompanies the data. `readMe` picks the
 * function for a language from `explanations` and hands it one `Explanation`, with which the
 * function fills a template literal. Inside the template, `aligned` lays out the list of files and
 * `commandFor` writes the OpenSSL command for the worked example. Nothing is stored between calls,
 * so the result depends on the arguments and these constants alone. The prose spells out the
 * signing rules, so it is true only as long as receipts are signed that way.
 */
import type { Language } from '../../../src/i18n/languages';

/**
 * `readMe` and `text` carry their extension. `periods`, `receipts`, `duplicates` and `journal` are
 * stems to which the texts add ".csv" or ".jsonl", and `keys` and `example` are folders.
 */
export interface FileNames {
  readonly readMe: string;
  /**
   * One stem serves two files: "periodes" gives periodes.csv with sums in euros and periodes.jsonl
   * with the stored records in cents.
   */
  readonly periods: string;
  readonly receipts: string;
  readonly duplicates: string;
  readonly journal: string;
  readonly keys: string;
  /**
   * Holds the signed text and signature.bin. The latter keeps its name in all three languages, as
   * SHA256SUMS does.
   */
  readonly example: string;
  /**
   * The signed text must lie in this file without a line break at its end: OpenSSL checks the
   * bytes as they are, and one more would make it refuse.
   */
  readonly text: string;
}

/**
 * `Record<Language, …>` makes the compiler demand an entry for a new language. The names have
 * neither accents nor spaces; `commandFor` puts them unquoted into a shell command, so a space
 * would split a path in two.
 */
export const fileNames: Readonly<Record<Language, FileNames>> = {
  fr: {
    readMe: 'LISEZ-MOI.txt',
    periods: 'periodes',
    receipts: 'tickets',
    duplicates: 'duplicatas',
    journal: 'journal',
    keys: 'cles',
    example: 'exemple',
    text: 'texte.txt',
  },
  de: {
    readMe: 'LIESMICH.txt',
    periods: 'kassenperioden',
    receipts: 'belege',
    duplicates: 'duplikate',
    journal: 'journal',
    keys: 'schluessel',
    example: 'beispiel',
    text: 'text.txt',
  },
  nl: {
    readMe: 'LEESMIJ.txt',
    periods: 'periodes',
    receipts: 'tickets',
    duplicates: 'duplicaten',
    journal: 'logboek',
    keys: 'sleutels',
    example: 'voorbeeld',
    text: 'tekst.txt',
  },
};

/**
 * A title and not a path, so it may contain a space. The export test expects "Archive fiscale
 * 2026-03.zip": this name, a space and the period.
 */
export const archiveNames: Readonly<Record<Language, string>> = {
  fr: 'Archive fiscale',
  de: 'Kassendaten',
  nl: 'Fiscaal archief',
};

/**
 * One signed receipt, shown in full. `text`, `signature` and `keyFile` must belong together, or
 * the command printed for the reader fails on an intact archive.
 */
export interface Example {
  readonly receipt: string;
  readonly text: string;
  /**
   * Printed as base64 for the eye, while the command reads the same signature as bytes from
   * signature.bin.
   */
  readonly signature: string;
  /**
   * A path as seen from the unpacked archive's top folder, because the command is run there and
   * takes it unchanged.
   */
  readonly keyFile: string;
}

interface Explanation {
  readonly salon: string;
  readonly period: string;
  /**
   * Quoted as given, without a check against the language, so they must be the names under which
   * the archive's files were written.
   */
  readonly names: FileNames;
  /**
   * When undefined, the whole section with the example and its command is left out.
   */
  readonly example: Example | undefined;
}

const aligned = (rows: readonly (readonly [name: string, purpose: string])[]) => {
  // The longest name sets the width. In French that is "duplicatas.jsonl" with 16 characters, so
  // "cles/" gets 11 spaces of padding, and two more separate it from its purpose.
  const width = Math.max(...rows.map(([name]) => name.length));
  return rows.map(([name, purpose]) => `  ${name.padEnd(width)}  ${purpose}`).join('\n');
};

/**
 * Has to stay on one line that begins with "openssl ", since the export test finds it that way and
 * runs it in a shell. `-rawin` passes the text itself, because Ed25519 signs a message and not a
 * digest made beforehand. The templates call this only where `example` is set; without one the key
 * path would read "undefined".
 */
const commandFor = ({ names, example }: Explanation) =>
  `openssl pkeyutl -verify -pubin -inkey ${example?.keyFile} -rawin -in ${names.example}/${names.text} -sigfile ${names.example}/signature.bin`;

/**
 * Under the rules written here, a first sale of 55 € at 20 %, with no signature before it, gives
 * "5500:2000,5500,", then the time, then ",1-1,VENTE,N,". The seventh field is empty, so the text
 * ends with a comma.
 */
const fr = (explanation: Explanation) => {
  const { salon, period, names, example } = explanation;
  // Line breaks and indentation in the template reach the reader as they stand. Indenting the
  // prose to match the code would also move the command away from the start of its line.
  return `ARCHIVE FISCALE DE LA CAISSE
${salon}, période ${period}

CE QUE CONTIENT CETTE ARCHIVE

${names.periods}.csv et ${names.receipts}.csv se lisent dans un tableur : les journées de caisse
avec leurs sommes, et chaque ligne de chaque ticket.

Les fichiers .jsonl contiennent les mêmes données telles que la caisse les a enregistrées,
un enregistrement JSON par ligne :
${aligned([
  [`${names.periods}.jsonl`, 'les journées de caisse (ouverture, opérations, clôture)'],
  [`${names.receipts}.jsonl`, 'les tickets, avec "periodId", la journée à laquelle ils appartiennent'],
  [`${names.duplicates}.jsonl`, 'les duplicatas imprimés'],
  [`${names.journal}.jsonl`, 'les événements techniques'],
  [`${names.keys}/`, 'les clés publiques des caisses'],
  ['SHA256SUMS', 'les empreintes des fichiers (commande : sha256sum -c SHA256SUMS)'],
])}

Les montants des fichiers .jsonl sont en centimes, ceux des fichiers .csv en euros.

COMMENT UN TICKET EST SIGNÉ

Chaque ticket porte une signature Ed25519 (RFC 8032). Elle est calculée sur un texte
de sept champs séparés par des virgules :
  1. pour chaque taux de TVA, du plus petit au plus grand : la somme TTC des lignes ("price"),
     ":" et le taux multiplié par 10 000, sur quatre chiffres au moins (20 % = 2000, 5,5 % = 0550) ;
     les taux sont séparés par "|". Les montants et les taux s'écrivent sans arrondi
     (7 % = 700.0000000000001) ;
  2. la somme de ces montants ;
  3. la date et l'heure du ticket ("gdhTimestamp") ;
  4. "sequence", un tiret, "number" ;
  5. VENTE, ou ANNULATION quand "status" vaut "cancellation" ;
  6. O quand le ticket suit une signature, sinon N ;
  7. cette signature, telle qu'elle est enregistrée, sinon rien.

La signature précédente est celle du ticket d'avant dans la même journée et la même séquence.
Pour le premier ticket, c'est "lastReceiptLastPeriodSignature" de la journée ; une annulation
qui vient en premier n'en a pas. Après un ticket sans signature, la chaîne
reprend comme pour un premier ticket. Ainsi, un ticket modifié, ajouté ou retiré rompt la chaîne.
Le retrait du dernier ticket d'une journée se voit à la journée suivante : son
"lastReceiptLastPeriodSignature" doit être une signature de la dernière journée précédente qui a des tickets.

Dans les fichiers, les signatures sont en base64, où "-" remplace "+", "_" remplace "/"
et "." remplace "=".
${
  example
    ? `
EXEMPLE : LE TICKET ${example.receipt}

Texte signé (${names.example}/${names.text}, sans saut de ligne à la fin) :
${example.text}

Signature en base64 (${names.example}/signature.bin la contient sous forme d'octets) :
${example.signature}

Cette commande, lancée dans ce dossier, la vérifie avec OpenSSL 3 :

${commandFor(explanation)}

Elle répond "Signature Verified Successfully". Changez une lettre du texte, et elle refuse.
`
    : ''
}`;
};

/**
 * The words VENTE, ANNULATION, O and N and the quoted field names stay untranslated, as they are
 * what the signed text and the records really contain.
 */
const de = (explanation: Explanation) => {
  const { salon, period, names, example } = explanation;
  return `KASSENDATEN FÜR DAS FINANZAMT
${salon}, Zeitraum ${period}

WAS DIESES ARCHIV ENTHÄLT

${names.periods}.csv und ${names.receipts}.csv lassen sich mit einer Tabellenkalkulation lesen:
die Kassentage mit ihren Summen und jede Zeile jedes Belegs.

Die Dateien mit der Endung .jsonl enthalten dieselben Daten so, wie die Kasse sie gespeichert hat,
einen JSON-Datensatz je Zeile:
${aligned([
  [`${names.periods}.jsonl`, 'Kassentage (Eröffnung, Ein- und Auszahlungen, Abschluss)'],
  [`${names.receipts}.jsonl`, 'Belege, mit "periodId", dem Kassentag, zu dem sie gehören'],
  [`${names.duplicates}.jsonl`, 'gedruckte Duplikate'],
  [`${names.journal}.jsonl`, 'technische Ereignisse'],
  [`${names.keys}/`, 'öffentliche Schlüssel der Kassen'],
  ['SHA256SUMS', 'Prüfsummen der Dateien (Befehl: sha256sum -c SHA256SUMS)'],
])}

Beträge stehen in den Dateien .jsonl in Cent, in den Dateien .csv in Euro.

WIE EIN BELEG SIGNIERT IST

Jeder Beleg trägt eine Signatur nach Ed25519 (RFC 8032). Sie gilt für einen Text aus sieben Feldern,
die durch Kommas getrennt sind:
  1. für jeden Steuersatz, den kleinsten zuerst: die Bruttosumme der Zeilen ("price"), ":" und der Satz
     mal 10.000, mit mindestens vier Ziffern (19 % = 1900); Sätze sind durch "|" getrennt. Beträge und
     Sätze stehen ungerundet (7 % = 700.0000000000001);
  2. die Summe dieser Beträge;
  3. Datum und Uhrzeit des Belegs ("gdhTimestamp");
  4. "sequence", ein Bindestrich, "number";
  5. VENTE für einen Verkauf, ANNULATION für ein Storno ("status" ist "cancellation");
  6. O, wenn der Beleg auf eine Signatur folgt, sonst N;
  7. diese Signatur, wie sie gespeichert ist, sonst nichts.

Die vorige Signatur ist die des Belegs davor am selben Kassentag und in derselben Sequenz. Beim ersten
Beleg ist es "lastReceiptLastPeriodSignature" des Kassentags; ein Storno an erster Stelle hat keine.
Nach einem Beleg ohne Signatur beginnt die Kette wie bei einem ersten Beleg. Ein geänderter,
hinzugefügter oder entfernter Beleg unterbricht daher die Kette. Fehlt der letzte Beleg eines Kassentags,
zeigt es der nächste: Seine "lastReceiptLastPeriodSignature" muss eine Signatur des letzten Kassentags davor
sein, der Belege hat.

In den Dateien stehen die Signaturen in Base64, mit "-" statt "+", "_" statt "/" und "." statt "=".
${
  example
    ? `
BEISPIEL: BELEG ${example.receipt}

Signierter Text (${names.example}/${names.text}, ohne Zeilenumbruch am Ende):
${example.text}

Signatur in Base64 (${names.example}/signature.bin enthält sie als Bytes):
${example.signature}

Dieser Befehl prüft sie mit OpenSSL 3, wenn er in diesem Ordner ausgeführt wird:

${commandFor(explanation)}

Er antwortet "Signature Verified Successfully". Ändern Sie einen Buchstaben des Textes, und er lehnt ab.
`
    : ''
}`;
};

/**
 * Gives the same seven fields in the same order as the French and German texts. A change to the
 * signing rules has to be made in all three.
 */
const nl = (explanation: Explanation) => {
  const { salon, period, names, example } = explanation;
  // The example begins and ends with a line break, and its alternative is empty, so the text ends
  // with exactly one line break either way.
  return `FISCAAL ARCHIEF VAN DE KASSA
${salon}, periode ${period}

WAT DIT ARCHIEF BEVAT

${names.periods}.csv en ${names.receipts}.csv leest u met een rekenblad: de kassadagen met hun totalen
en elke regel van elk ticket.

De bestanden op .jsonl bevatten dezelfde gegevens zoals de kassa ze heeft bewaard, één JSON-record per regel:
${aligned([
  [`${names.periods}.jsonl`, 'de kassadagen (opening, verrichtingen, afsluiting)'],
  [`${names.receipts}.jsonl`, 'de tickets, met "periodId", de kassadag waarbij ze horen'],
  [`${names.duplicates}.jsonl`, 'afgedrukte duplicaten'],
  [`${names.journal}.jsonl`, 'technische gebeurtenissen'],
  [`${names.keys}/`, "de publieke sleutels van de kassa's"],
  ['SHA256SUMS', 'controlesommen van de bestanden (opdracht: sha256sum -c SHA256SUMS)'],
])}

Bedragen staan in de .jsonl-bestanden in eurocent, in de .csv-bestanden in euro.

HOE EEN TICKET ONDERTEKEND IS

Elk ticket draagt een Ed25519-handtekening (RFC 8032) op een tekst van zeven velden, gescheiden door komma's:
  1. per btw-tarief, het laagste eerst: het totaal van de regels incl. btw ("price"), ":" en het tarief maal
     10.000, met minstens vier cijfers (21 % = 2100); tarieven zijn gescheiden door "|", alles zonder afronding;
  2. de som van deze bedragen;
  3. datum en uur van het ticket ("gdhTimestamp");
  4. "sequence", een koppelteken, "number";
  5. VENTE voor een verkoop, ANNULATION voor een annulering ("status" is "cancellation");
  6. O als het ticket op een handtekening volgt, anders N;
  7. die handtekening zoals ze bewaard is, anders niets.

De vorige handtekening is die van het ticket ervoor in dezelfde kassadag en dezelfde reeks. Voor het eerste
ticket is het "lastReceiptLastPeriodSignature" van de kassadag; een annulering die als eerste komt, heeft er
geen. Na een ticket zonder handtekening begint de ketting zoals bij een eerste ticket. Een gewijzigd,
toegevoegd of verwijderd ticket verbreekt dus de ketting. Ontbreekt het laatste ticket van een kassadag, dan
blijkt dat uit de volgende: haar "lastReceiptLastPeriodSignature" moet een handtekening zijn van de laatste
kassadag ervoor die tickets heeft.

In de bestanden staan handtekeningen in base64, met "-" in plaats van "+", "_" in plaats van "/" en "." in
plaats van "=".
${
  example
    ? `
VOORBEELD: TICKET ${example.receipt}

Ondertekende tekst (${names.example}/${names.text}, zonder regeleinde aan het slot):
${example.text}

Handtekening in base64 (${names.example}/signature.bin bevat ze als bytes):
${example.signature}

Deze opdracht controleert ze met OpenSSL 3, uitgevoerd in deze map:

${commandFor(explanation)}

Ze antwoordt "Signature Verified Successfully". Wijzig één letter van de tekst en ze weigert.
`
    : ''
}`;
};

/**
 * `satisfies` checks that each language has its function, so a new one cannot be forgotten here
 * without a compile error.
 */
const explanations = { fr, de, nl } satisfies Record<Language, (explanation: Explanation) => string>;

/**
 * The lookup relies on the type: a language that comes from outside must be narrowed to `Language`
 * first, or the call would hit undefined and throw.
 */
export const readMe = (language: Language, explanation: Explanation): string => explanations[language](explanation);
