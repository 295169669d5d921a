/**
 * React and long works go on in later turns of the page, so that taps come first. Browsers lack `setImmediate`, and React
 * would take a message channel in its place. But an iPad ends the process that carries its messages while the browser is
 * in the background: React would wait for a lost one for good, and draw only what is urgent. What a window tells itself
 * always arrives.
 */
const TURN = 'turn';
const waiting: (() => void)[] = [];

addEventListener('message', ({ data }) => {
  if (data === TURN) waiting.shift()?.();
});

Object.assign(globalThis, {
  setImmediate(callback: () => void) {
    waiting.push(callback);
    postMessage(TURN);
  },
});
