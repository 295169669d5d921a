interface GoneVisit {
  readonly start?: string;
  readonly customer?: { readonly name?: string } | null;
}

/** Somebody else has deleted the item meanwhile. It stays deleted. */
export class VisitIsGone extends Error {
  readonly visit: GoneVisit | undefined;

  constructor(message: string, visit?: GoneVisit) {
    super(message);
    this.visit = visit;
  }
}

/** Somebody has cashed the visit meanwhile. It stays where it is. */
export class VisitIsPaid extends VisitIsGone {}

/** The network was lost before it was known what others have done. The request is made once more when it is back. */
export class NoAnswer extends Error {}
