/** Somebody else has deleted the item meanwhile. It stays deleted. */
export class VisitIsGone extends Error {}
