import latinExtended from '@fontsource-variable/open-sans/files/open-sans-latin-ext-wght-normal.woff2?url';
import latin from '@fontsource-variable/open-sans/files/open-sans-latin-wght-normal.woff2?url';

const face = (address: string, range: string): string =>
  `@font-face{font-family:"Open Sans";font-weight:300 800;src:url("${address}") format("woff2");unicode-range:${range}}`;

const FONTS =
  face(latinExtended, 'U+0100-02BA,U+1E00-1E9F,U+20A0-20AB') + face(latin, 'U+0000-00FF,U+2000-206F,U+20AC');

/** The document of a picture that is drawn once and then changed from the page. Nothing in it can run. */
export const pictureDocument = (styles: string): string =>
  `<!DOCTYPE html><html><head><meta charset="UTF-8"><style>${FONTS}${styles}</style></head><body><div class="picture"></div></body></html>`;

const LONGEST_WAIT = 500;

/** Resolves when the font is there, or is long in coming: text that is drawn before would be drawn again. */
export async function pictureFont(frame: HTMLIFrameElement | null): Promise<void> {
  const loading = frame?.contentDocument?.fonts.load('12px "Open Sans"').catch(console.warn);
  await Promise.race([loading, new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
}

export interface PictureColumn {
  readonly key: string;
  readonly left: number;
  readonly width: number;
  readonly html: string;
}

interface Drawn {
  readonly element: HTMLElement;
  readonly column: PictureColumn;
}

const drawn = new WeakMap<Document, readonly Drawn[]>();

/** Writes the columns that have changed since the last time. */
export function drawPicture(
  frame: HTMLIFrameElement,
  columns: readonly PictureColumn[],
  { width, height, isDimmed }: { readonly width: number; readonly height: number; readonly isDimmed: boolean },
): void {
  const page = frame.contentDocument;
  const picture = page?.querySelector<HTMLElement>('.picture');
  if (!page || !picture) return;
  picture.style.width = `${Math.floor(width)}px`;
  picture.style.height = `${Math.floor(height)}px`;
  picture.classList.toggle('dimmed', isDimmed);
  const former = drawn.get(page) ?? [];
  const now = columns.map((column, index): Drawn => {
    const held = former[index];
    const element = held?.element ?? picture.appendChild(page.createElement('div'));
    element.className = 'col';
    if (held?.column.left !== column.left) element.style.left = `${column.left}px`;
    if (held?.column.width !== column.width) element.style.width = `${column.width}px`;
    if (held?.column.html !== column.html) element.innerHTML = column.html;
    return { element, column };
  });
  for (const { element } of former.slice(columns.length)) element.remove();
  drawn.set(page, now);
}
