/*
 * Checks how a stored file is cut to a requested range, and which requests count as files.
 */
import { expect, test } from 'vitest';
import { isFile, partOf } from './video-cache';

// Ten bytes end at 9: 8-99 is cut to 8-9, -3 starts at 10 - 3 = 7, and 10- starts past the end.
test.each<[range: string, status: number, text: string, place: string | null]>([
  ['bytes=0-', 206, '0123456789', 'bytes 0-9/10'],
  ['bytes=2-4', 206, '234', 'bytes 2-4/10'],
  ['bytes=8-99', 206, '89', 'bytes 8-9/10'],
  ['bytes=-3', 206, '789', 'bytes 7-9/10'],
  ['bytes=10-', 416, '', 'bytes */10'],
  ['pages=1-2', 200, '0123456789', null],
])('the range "%s" of a stored video is answered with %i', async (range, status, text, place) => {
  const part = await partOf(new Response('0123456789'), range);
  expect([part.status, await part.text(), part.headers.get('Content-Range')]).toEqual([status, text, place]);
});

test('only files that are fetched are looked up', () => {
  // The ending is sought in the path alone, so ?alt=media doesn't hide .mp4.
  const at = (method: string, path: string) => isFile({ method, url: `https://site.example${path}` });
  expect(at('GET', '/v0/b/files/o/events%2Fhall.mp4?alt=media')).toBe(true);
  expect(at('POST', '/hall.mp4')).toBe(false);
  expect(at('GET', '/google.firestore.v1.Firestore/Listen/channel?RID=1')).toBe(false);
});
