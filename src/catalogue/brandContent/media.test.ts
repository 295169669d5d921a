// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { mediaOf, paragraphsOf, thumbnailOf } from './media';

// The script address fails on its protocol, and the video with a query fails because its end is no
// plain id. The relative path is completed with the origin of the page.
it('shows pictures and videos in their order, and nothing whose address could be something else', () => {
  const media = {
    a: 'https://brand.example/oat.png',
    b: 'https://www.youtube.com/embed/Ab_9-x',
    c: 'javascript:alert(1)',
    d: 'https://www.youtube.com/embed/x?autoplay=1"',
    e: '/brands/avoine.png',
  };
  expect(mediaOf({ media })).toEqual([
    { picture: 'https://brand.example/oat.png' },
    { videoId: 'Ab_9-x' },
    { picture: `${window.location.origin}/brands/avoine.png` },
  ]);
  // A thumbnail needs an address that ends in .jpg or .png, so .jpeg doesn't count.
  expect(thumbnailOf({ media: ['https://brand.example/oat.jpeg'] })).toBeUndefined();
  expect(mediaOf({})).toEqual([]);
});

it('begins a paragraph at a slash and an n, not at a line break', () => {
  expect(paragraphsOf({ description: 'One\nstill one./nTwo.' })).toEqual(['One\nstill one.', 'Two.']);
});
