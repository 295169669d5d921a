/*
 * Turns pending events from the store into technical events and journals them in an endless saga.
 * Each round selects the list, translates every entry through EVENTS, hands the results to
 * pushTechnicalEvent and then reports how many entries it went through. It waits for a new event
 * only when a fresh look at the store finds nothing pending.
 */
import { call, put, select, take } from 'typed-redux-saga';
import {
  isPendingEvent,
  type PendingEvent,
  pendingEvents,
  pendingEventsWereJournalled,
} from '../../core/pendingEvents';
import { type JournalAuthor, pushTechnicalEvent, type TechnicalEvent } from './technicalEvents';

const DEGRADED_MODE_ENDS = { code: 120, description: 'Fin mode dégradé' };

/** The accents of this text are stored apart from their letters. */
const CENTRALISED = 'Centralisation des données après la fin du mode dégradé'.normalize('NFD');

const explained = (code: number, description: string, editorDescription: string): TechnicalEvent => ({
  code,
  description,
  payload: { editorDescription },
});

/**
 * A newly added event type doesn't compile until it has its entry here. One pending event may
 * become several technical events, in the order of the array.
 */
const EVENTS: Readonly<Record<PendingEvent['type'], (payload: unknown) => readonly TechnicalEvent[]>> = {
  OFFLINE_SAFE_SIGNATURE_MISMATCH: () => [
    explained(
      90,
      'Détection d’un défaut d’intégrité dans les données sécurisées',
      'La signature utilisée pour sécuriser les écritures effectuées en mode dégradé ne correspond pas aux écritures en sortie du mode dégradé.',
    ),
  ],
  OFFLINE_SAFE_SIGNATURE_MISSING: () => [
    explained(
      901,
      'La signature sécurisant les écritures en mode dégradé est manquante',
      "Cet événement est normal lors de la première installation de l'application. Elle peut indiquer que l'utilisateur a supprimé les données de l'application ou qu'il a désinstallé et réinstallé l'application.",
    ),
  ],
  DEVICE_ORIGIN_CREATION: () => [
    explained(
      902,
      "Premier démarrage d'une application",
      "Cet événement se produit au premier démarrage de l'application ou si l'utilisateur efface les données de l'application, ou s'il désinstalle et réinstalle l'application.",
    ),
  ],
  COMMITTING_OFFLINE_WRITES: () => [
    DEGRADED_MODE_ENDS,
    { code: 123, description: 'Renvoi forcé de données vers le système central' },
  ],
  COMMITTING_OFFLINE_WRITES_FROM_MEMORY: () => [{ code: 125, description: CENTRALISED }],
  APP_WAS_UPDATED: (payload) => {
    // Object() turns a null or missing payload into an empty object, so destructuring can't throw;
    // without isMajor the update counts as minor, code 255.
    const { isMajor } = Object(payload);
    return [
      {
        code: isMajor ? 250 : 255,
        description: `Installation d’une nouvelle version ${isMajor ? 'majeure' : 'mineure'} du logiciel`,
      },
    ];
  },
};

/** Writes what has happened on this tablet, be it before the register was open. */
export function* journalPendingEvents(author: JournalAuthor): Generator {
  while (true) {
    const pending = yield* select(pendingEvents);
    for (const { type, payload } of pending) yield* call(pushTechnicalEvent, author, ...EVENTS[type](payload));
    // Counts the list selected above, not what the store holds by now: events that came in during
    // the calls are left for the next round.
    if (pending.length > 0) yield* put(pendingEventsWereJournalled({ count: pending.length }));
    // An event that arrived during the calls has already been dispatched, and take alone would
    // sleep until another one came.
    if ((yield* select(pendingEvents)).length === 0) yield* take(isPendingEvent);
  }
}
