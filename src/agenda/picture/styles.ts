import {
  mdiAccountOutline,
  mdiAt,
  mdiCheckCircleOutline,
  mdiCloseCircleOutline,
  mdiCreditCardOutline,
  mdiFileDocumentOutline,
  mdiLockOutline,
  mdiSync,
} from '@mdi/js';
import { colors } from '../../components/theme/colors';

/** What small signs tell of a visit, in the order in which they stand. */
export const SIGNS = {
  recurring: mdiSync,
  honored: mdiCheckCircleOutline,
  missed: mdiCloseCircleOutline,
  website: mdiAt,
  locked: mdiLockOutline,
  card: mdiCreditCardOutline,
  new: mdiAccountOutline,
  comment: mdiFileDocumentOutline,
} as const;

export type Sign = keyof typeof SIGNS;

const drawn = (path: string): string =>
  `url("data:image/svg+xml,${encodeURIComponent(`<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24'><path d='${path}'/></svg>`)}")`;

/** Masks are parsed once for all blocks, where drawings would be parsed for each. */
const signs = Object.entries(SIGNS)
  .map(([name, path]) => `.${name}{-webkit-mask-image:${drawn(path)};mask-image:${drawn(path)}}`)
  .join('');

const SHADOW = '0 0 5px 0 rgba(52,66,62,.04),0 0 10px 0 rgba(52,66,62,.07)';

export const PICTURE_STYLES = `
body{margin:0;overflow:hidden;font:400 12px/16px "Open Sans",sans-serif;-webkit-font-smoothing:antialiased;user-select:none}
.picture{position:relative;overflow:hidden}
.dimmed{filter:blur(1px)}
.dimmed .col::after{content:"";position:absolute;inset:0;background:${colors.overlay}}
.col{position:absolute;top:0;bottom:0;contain:strict}
.closed{position:absolute;left:0;right:0;background-color:rgba(207,212,210,.4);opacity:.4}
.v{position:absolute;box-sizing:border-box;overflow:hidden;border-radius:4px;box-shadow:${SHADOW};padding:4px 3px 3px 4px;overflow-wrap:anywhere}
.s{line-height:14px;padding:0 3px 0 4px}
.v p{margin:0;overflow:hidden}
.v span{margin-right:4px}
.v span:first-of-type{font-weight:700}
.v i{display:inline-block;width:12px;height:12px;margin-right:4px;vertical-align:-2px;background:currentColor;-webkit-mask-size:contain;mask-size:contain}
.v>b{position:absolute;right:0;bottom:0;width:28px;height:28px;font-size:11px;line-height:16px;text-align:right;padding:12px 3px 0 0;box-sizing:border-box}
${signs}`;
