import { colors } from '../../components/theme/colors';
import signsFont from './signs.ttf?inline';

/**
 * What small signs tell of a visit, in the order in which they stand. They are letters, since drawings would take most of
 * the time in which a day is painted. After a change in `signs.svg`: `npx svg2ttf --ts 0 signs.svg signs.ttf`.
 */
export const SIGNS = {
  recurring: '\uE000',
  honored: '\uE001',
  missed: '\uE002',
  website: '\uE003',
  locked: '\uE004',
  card: '\uE005',
  new: '\uE006',
  comment: '\uE007',
} as const;

export type Sign = keyof typeof SIGNS;

const SHADOW = '0 0 5px 0 rgba(52,66,62,.04),0 0 10px 0 rgba(52,66,62,.07)';

export const PICTURE_STYLES = `
@font-face{font-family:Signs;font-weight:300 800;src:url("${signsFont}")}
body{margin:0;overflow:hidden;font:400 12px/16px "Open Sans",Signs,sans-serif;-webkit-font-smoothing:antialiased;user-select:none}
.picture{position:relative;overflow:hidden}
.dimmed{filter:blur(1px)}
.dimmed .col::after{content:"";position:absolute;inset:0;background:${colors.overlay}}
.col{position:absolute;top:0;bottom:0;contain:strict}
.closed{position:absolute;left:0;right:0;background-color:rgba(207,212,210,.4);opacity:.4}
.v{position:absolute;width:100%;box-sizing:border-box;overflow:clip;border-radius:4px;box-shadow:${SHADOW};padding:4px 3px 3px 4px;overflow-wrap:anywhere}
.n{box-shadow:none}
.s{line-height:14px;padding:0 3px 0 4px}
.v p{margin:0;overflow:hidden}
.v span{margin-right:4px}
.v span:first-of-type{font-weight:700}
.v i{font-style:normal}
.v>b{position:absolute;right:0;bottom:0;width:28px;height:28px;font-size:11px;line-height:16px;text-align:right;padding:12px 3px 0 0;box-sizing:border-box}`;
