import type { BrandContent } from './records';

export type Medium = { readonly picture: string } | { readonly videoId: string };

const addressesOf = ({ media }: BrandContent): readonly string[] => Object.values(media ?? {}).filter(Boolean);

/** The address in full, when it is one of the web. */
function webAddress(address: string): string | undefined {
  try {
    const { protocol, href } = new URL(address, window.location.href);
    return protocol === 'https:' || protocol === 'http:' ? href : undefined;
  } catch {
    return undefined;
  }
}

/** The part of a video's address that names it. Nothing else may come into the address of the player. */
const videoIdOf = (address: string): string | undefined => /\/([\w-]+)$/.exec(address)?.[1];

/** The pictures and videos that can be shown, in their order. */
export const mediaOf = (content: BrandContent): readonly Medium[] =>
  addressesOf(content).flatMap((address): Medium[] => {
    if (address.includes('youtube')) {
      const videoId = videoIdOf(address);
      return videoId ? [{ videoId }] : [];
    }
    const picture = webAddress(address);
    return picture ? [{ picture }] : [];
  });

/** The picture that stands for the content in a list. */
export function thumbnailOf(content: BrandContent): string | undefined {
  const address = addressesOf(content).find((each) => /\.(jpg|png)$/.test(each));
  return address && webAddress(address);
}

/** Paragraphs are separated by a slash and the letter n. */
export const paragraphsOf = ({ description = '' }: BrandContent): readonly string[] => description.split('/n');
