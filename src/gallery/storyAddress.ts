import { onLink, startLink } from '../platform/links';

export interface StoryPlace {
  readonly group: string;
  readonly story: string;
  /** Shown in the new look, whatever its frames choose. */
  readonly isRelooked: boolean;
}

const START = '#story/';

/** A page address such as `/#story/Tag/Orange` opens one story directly; `?new` after it shows the new look. */
export function placeIn(address: string | undefined): StoryPlace | undefined {
  const { hash } = new URL(address ?? 'about:blank');
  if (!hash.startsWith(START)) return undefined;
  const [path = '', look] = hash.slice(START.length).split('?');
  const [group = '', story = ''] = path.split('/').map(decodeURIComponent);
  return { group, story, isRelooked: look === 'new' };
}

export const startPlace = (): StoryPlace | undefined => placeIn(startLink()?.url);

export const onPlace = (listener: (place: StoryPlace) => void): (() => void) =>
  onLink(({ url }) => {
    const place = placeIn(url);
    if (place) listener(place);
  });
