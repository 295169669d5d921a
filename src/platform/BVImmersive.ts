/** Hides the bars of the system. A browser decides that by itself: nothing to do. */
export const BVImmersive = {
  goImmersive(): void {},
};
