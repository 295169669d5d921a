import { useSelector } from 'react-redux';
import { businessGoodsTags, type GoodsTag } from '../../catalogue/goodsTags/state';
import type { Translate } from '../../i18n/translation';

interface ShownTag extends Pick<GoodsTag, 'name' | 'goods'> {
  readonly isChild?: boolean;
}

/** Each kind of service, followed by those below it. */
export const useTags = (): readonly (readonly [id: string, tag: ShownTag])[] =>
  [...useSelector(businessGoodsTags)].flatMap(([id, tag]) => [
    [id, tag] as const,
    ...[...tag.children].map(([childId, child]) => [childId, { ...child, isChild: true }] as const),
  ]);

/** The usual kinds have names in each language. */
export function nameOfTag({ name = '' }: Pick<GoodsTag, 'name'>, translate: Translate): string {
  const key = `businesses/advancedStatsTags/${name}`;
  const text = translate(key);
  return text === key ? name : text;
}
