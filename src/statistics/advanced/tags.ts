import { useSelector } from 'react-redux';
import { businessGoodsTags, type GoodsTag } from '../../catalogue/goodsTags/state';
import type { Translate } from '../../i18n/translation';

interface ShownTag extends Pick<GoodsTag, 'name' | 'goods'> {
  readonly isChild?: boolean;
}

export type ShownTags = readonly (readonly [id: string, tag: ShownTag])[];

/** Each kind of service, followed by those below it. */
export const useTags = (): ShownTags =>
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
