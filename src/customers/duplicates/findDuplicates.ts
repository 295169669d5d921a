import type { Map as Collection } from 'immutable';
import { paced } from '../../data/slices';
import type { Customer } from '../records';
import { letterPairs, similarity, telltales } from './similarity';

export interface ComparedCustomer extends Customer {
  readonly id: string;
  /** Holds an account of the online booking. */
  readonly web: boolean;
}

/** Two customers who are probably the same person. Whoever has an account comes first. */
export type Duplicates = readonly [ComparedCustomer, ComparedCustomer];

const hasAccount = (customerId: string): boolean => !customerId.startsWith('-');

interface Candidate {
  readonly order: number;
  readonly customer: ComparedCustomer;
  readonly pairs: ReadonlySet<string>;
  isTaken: boolean;
}

const LEAST_SCORE = 1.5;

/** Up to 4: names count twice, the same number and the same address once each. */
function scoreOf(one: Candidate, other: Candidate): number {
  const isShared = (field: 'phone' | 'email') =>
    Boolean(one.customer[field]) && one.customer[field] === other.customer[field];
  return 2 * similarity(one.pairs, other.pairs) + Number(isShared('phone')) + Number(isShared('email'));
}

/**
 * Finds who stands twice in the file, one pair after the other. Everybody without an account is compared with those who
 * have one and with those before; whoever was paired is left out from then on. Two accounts are never a pair.
 */
export async function* findDuplicates(customers: Collection<string, Customer>): AsyncGenerator<Duplicates, void> {
  const pace = paced();
  const named: { readonly customer: ComparedCustomer; readonly pairs: readonly string[] }[] = [];
  const frequency = new Map<string, number>();
  for (const [id, customer] of customers) {
    if (!customer.name || customer.deletedAt) continue;
    const pairs = letterPairs(customer.name.toLowerCase());
    for (const pair of pairs) frequency.set(pair, (frequency.get(pair) ?? 0) + 1);
    named.push({ customer: { ...customer, id, web: hasAccount(id) }, pairs });
    if (pace.isLate()) await pace.rest();
  }

  const candidates = new Map<string, Candidate[]>();
  const places = ({ phone, email }: Customer, pairs: readonly string[]): readonly string[] => [
    ...(phone ? [`phone ${phone}`] : []),
    ...(email ? [`email ${email}`] : []),
    ...telltales(pairs, frequency),
  ];
  let order = 0;
  const add = (candidate: Candidate, at: readonly string[]) => {
    for (const place of at) {
      const there = candidates.get(place);
      if (there) there.push(candidate);
      else candidates.set(place, [candidate]);
    }
  };

  for (const isAccount of [true, false]) {
    for (const { customer, pairs } of named) {
      if (customer.web !== isAccount) continue;
      const candidate = { order: order++, customer, pairs: new Set(pairs), isTaken: false };
      const at = places(customer, pairs);
      let best: { readonly candidate: Candidate; readonly score: number } | undefined;
      if (!isAccount) {
        const met = new Set(at.flatMap((place) => candidates.get(place) ?? []));
        for (const other of met) {
          if (other.isTaken) continue;
          const score = scoreOf(candidate, other);
          const isBetter = !best || score > best.score || (score === best.score && other.order < best.candidate.order);
          if (score >= LEAST_SCORE && isBetter) best = { candidate: other, score };
        }
      }
      if (best) {
        best.candidate.isTaken = true;
        yield [best.candidate.customer, customer];
      } else {
        add(candidate, at);
      }
      if (pace.isLate()) await pace.rest();
    }
  }
}
