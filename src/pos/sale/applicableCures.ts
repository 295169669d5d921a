import { createSelector } from '@reduxjs/toolkit';
import { OrderedMap } from 'immutable';
import type { State } from '../../core/store/state';
import { customerSelector } from '../../customers/state';
import { compareTexts } from '../../helpers/ordering';
import { businessAllCures, type EmittedCure, emittedCuresSelector } from '../../vouchers/cures';
import { isPast } from '../../vouchers/validity';
import type { ApplicableCure } from './records';
import { currentReceiptLines, currentReceiptPaymentMethods, selectCurrentReceiptCustomerIdSelector } from './selectors';

interface Candidate extends Omit<EmittedCure, 'quantity'> {
  readonly quantity: number;
  readonly cureName?: string;
  readonly isNew?: boolean;
}

/** The packages that this sale sells to its own customer: they can pay at once. */
export const currentCures = createSelector(
  [currentReceiptLines, businessAllCures],
  (lines, definitions): OrderedMap<string, Candidate> =>
    OrderedMap(
      lines.flatMap(({ cureId, cureCustomer, emittedCuresId }) => {
        const definition = cureId && !cureCustomer ? definitions.get(cureId) : undefined;
        if (!definition || !cureId) return [];
        const { quantity = 0, services, price, name } = definition;
        const cure = {
          modelId: cureId,
          isNew: true,
          quantity,
          services,
          remainingAmount: price,
          cureName: name,
        };
        return (emittedCuresId ?? []).map((id): [string, Candidate] => [id, cure]);
      }),
    ),
);

const currentCustomer = (state: State) =>
  customerSelector(state, { customerId: selectCurrentReceiptCustomerIdSelector(state) });

const customerCures = createSelector(
  [(state: State) => currentCustomer(state)?.cures, emittedCuresSelector, businessAllCures],
  (held, emitted, definitions): OrderedMap<string, Candidate> =>
    OrderedMap(
      Object.keys(held ?? {})
        .sort(compareTexts)
        .flatMap((id): [string, Candidate][] => {
          const cure = emitted.get(id);
          const quantity = cure?.quantity ?? 0;
          if (!cure || cure.deletedAt || quantity <= 0) return [];
          return [[id, { ...cure, quantity, cureName: definitions.get(cure.modelId ?? '')?.name }]];
        }),
    ),
);

interface AppliedCure {
  readonly isAlreadyApplied: true;
}

const isApplied = (cure: ApplicableCure | AppliedCure): cure is AppliedCure => 'isAlreadyApplied' in cure;

const unusedCure = (id: string, cure: Candidate): ApplicableCure => ({
  id,
  modelId: cure.modelId ?? null,
  cureName: cure.cureName ?? null,
  quantity: 0,
  unitPrice: cure.unitPrice ?? 0,
  lastVisitPrice: cure.lastVisitPrice ?? 0,
  services: {},
  lines: {},
  isNew: cure.isNew ?? null,
  originalQuantity: cure.quantity || null,
  remainingAmount: cure.remainingAmount ?? null,
});

/** Which packages can pay which lines: the oldest ones first, those that are sold on this sale last. */
export const applicableCures = createSelector(
  [customerCures, currentCures, currentReceiptLines, currentReceiptPaymentMethods],
  (held, sold, lines, payments) => {
    let cures = OrderedMap<string, ApplicableCure | AppliedCure>();
    let assignedLines = OrderedMap<number, number>();
    for (const [id, candidate] of held.concat(sold)) {
      if (isPast(candidate.expires)) continue;
      const isUsed = payments.some(({ emittedCureId }) => emittedCureId === id);
      for (const serviceId of Object.keys(candidate.services ?? {})) {
        for (const [index, line] of lines.entries()) {
          if (line.serviceId !== serviceId || line.paymentCureId) continue;
          if (isUsed) {
            cures = cures.set(id, { isAlreadyApplied: true });
            continue;
          }
          const found = cures.get(id);
          const cure = found && !isApplied(found) ? found : unusedCure(id, candidate);
          const assigned = assignedLines.get(index, 0);
          const visits = Math.min(candidate.quantity - cure.quantity, (line.quantity ?? 1) - assigned);
          if (visits <= 0) continue;
          const quantity = cure.quantity + visits;
          assignedLines = assignedLines.set(index, assigned + visits);
          cures = cures.set(id, {
            ...cure,
            quantity,
            services: { ...cure.services, [serviceId]: (cure.services[serviceId] ?? 0) + visits },
            lines: {
              ...cure.lines,
              [index]: { quantity: visits, ...(quantity === candidate.quantity && { willBeThelastUse: true }) },
            },
          });
        }
      }
    }
    return { cures, assignedLines };
  },
);

export const currentApplicableCures = createSelector(
  [applicableCures],
  ({ cures }): OrderedMap<string, ApplicableCure> =>
    OrderedMap(
      cures.entrySeq().flatMap(([id, cure]): [string, ApplicableCure][] => (isApplied(cure) ? [] : [[id, cure]])),
    ),
);
