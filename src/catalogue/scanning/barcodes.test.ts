// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { isValidEAN } from '../../helpers/eanCodes';
import { startStore } from '../../shell/store.fake';
import { businessProductsHaveChanged } from '../products/state';
import { attachBarCodeListener, barCodeSideEffects, findProductByCode, releaseBarCodeListener } from './barcodes';

vi.mock('../../core/environment', () => ({ env: {} }));

const CODE = '4006381333931';
/**
 * `former` stands before `oat` with the same code, so taking the first match would give the
 * deleted one. `old` is alone with '0123'.
 */
const products = {
  set: {
    children: {
      former: { eanCode: CODE, deletedAt: 5 },
      oat: { eanCode: CODE },
      old: { eanCode: '0123', deletedAt: 1 },
    },
  },
};

let store: ReturnType<typeof startStore>;
/**
 * Goes on from test to test, so the time stamps never run backwards.
 */
let time = 0;
beforeEach(() => {
  store = startStore(barCodeSideEffects);
  store.dispatch(businessProductsHaveChanged({ products }));
});
// The first test leaves `below` attached. The saga empties the listeners when it ends; otherwise
// the next test's scan would go to `below` instead of opening the sale.
afterEach(() => store.stop());

/** Types into the field that has the focus, as a keyboard and a scanner do. */
function type(keys: string, pause: number) {
  for (const key of [...keys, 'Enter']) {
    time += pause;
    const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
    // An event's own time stamp can't be assigned, so a property of the same name covers it with
    // the pretended time.
    Object.defineProperty(event, 'timeStamp', { value: time });
    const field = document.activeElement;
    field?.dispatchEvent(event);
    // A dispatched event types nothing, so the character is added by hand, and the field keeps its
    // '5' only if the scan handling undoes this.
    if (field instanceof HTMLInputElement && key !== 'Enter') field.value += key;
  }
  time += 1000;
}

it('the screen on top gets the scans, and the field that had the focus keeps what it held', () => {
  const field = document.body.appendChild(document.createElement('input'));
  field.value = '5';
  field.focus();
  // `top` asks for the notice, so the prompt appears although the product is known.
  const [below, top] = [vi.fn(), vi.fn(() => ({ displayError: true }))];
  attachBarCodeListener(below);
  attachBarCodeListener(top);
  type(CODE, 4);
  expect(top).toHaveBeenCalledWith(CODE, 'oat');
  expect(field.value).toBe('5');
  expect(store.getState().globalUI.currentPrompt).toMatchObject({ localizedText: 'pos/eanCode/unknownAlert' });
  releaseBarCodeListener(top);
  type(CODE, 4);
  expect(below).toHaveBeenCalledTimes(1);
  // Neither run counts as a scan: the first has 120 ms between its keys, the second ends in 2
  // where the check digit is 1.
  type(CODE, 120);
  type('4006381333932', 4);
  expect(below).toHaveBeenCalledTimes(1);
  field.remove();
});

it('without a screen that listens, the sale opens with the product', () => {
  type(CODE, 4);
  expect(store.getState().globalUI.currentRoute).toMatchObject({ name: 'POSCurrentSale', props: { intentId: 'oat' } });
});

it('a deleted product is found when no other has the code', () => {
  const all = new Map(
    Object.entries(products.set.children).map(([id, product]) => [id, { ...product, category: 'set' }]),
  );
  // A code has to match exactly; '123' finds '0123' only because the caller passes both.
  expect([
    findProductByCode(all, '0123'),
    findProductByCode(all, '123'),
    findProductByCode(all, '123', '0123'),
  ]).toEqual(['old', undefined, 'old']);
});

// The first twelve digits of CODE, weighted 1 and 3 in turn, add up to 89, so 1 is the check digit
// that reaches 90, and 0 is refused.
it.each([
  [CODE, true],
  ['40170725', true],
  ['036000291452', true],
  ['4006381333930', false],
  ['123456789', false],
  ['', false],
])('%j as a bar code: %s', (code, isValid) => {
  expect(isValidEAN(code)).toBe(isValid);
});
