import { isTextField } from './focus';

/** Less is a bar of the browser, not a keyboard. */
const LEAST_HEIGHT = 120;

/** Where the keyboard on the screen begins, in points from the window's top; nothing while there is none. */
const keyboardTop = (): number | undefined => {
  const { visualViewport: visible } = window;
  if (!visible || visible.scale > 1 || !isTextField(document.activeElement)) return undefined;
  const top = visible.offsetTop + visible.height;
  return window.innerHeight - top >= LEAST_HEIGHT ? top : undefined;
};

/** Tells, each time the keyboard appears, how much of the focused field it hides, and 0 when it has gone. */
export function watchHiddenByKeyboard(onChange: (points: number) => void): () => void {
  const { visualViewport: visible } = window;
  let isShown = false;
  const onResize = () => {
    const top = keyboardTop();
    if (isShown === (top !== undefined)) return;
    isShown = top !== undefined;
    const bottom = document.activeElement?.getBoundingClientRect().bottom ?? 0;
    onChange(top === undefined ? 0 : Math.max(0, bottom - top));
  };
  visible?.addEventListener('resize', onResize);
  return () => visible?.removeEventListener('resize', onResize);
}
