/** Moves a drawn element through `frames`, once, and leaves it as the last one says. */
export function animate(element: unknown, frames: Keyframe[], duration: number): void {
  if (element instanceof HTMLElement && typeof element.animate === 'function') {
    element.animate(frames, { duration, easing: 'ease-in-out', fill: 'both' });
  }
}
