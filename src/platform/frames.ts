/** A hidden tab gets no frames: then a timer stands in. */
const LONGEST_WAIT = 100;

/** Runs the callback once, with the next frame or shortly after. The result takes that back. */
export function onNextFrame(callback: () => void): () => void {
  const cancel = () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
  const run = () => {
    cancel();
    callback();
  };
  const frame = requestAnimationFrame(run);
  const timer = setTimeout(run, LONGEST_WAIT);
  return cancel;
}
