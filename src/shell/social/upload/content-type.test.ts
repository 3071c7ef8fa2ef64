/*
 * Makes tiny files out of strings and checks that kindOf goes by their first bytes, also when
 * there are too few or none.
 */
import { expect, test } from 'vitest';
import { kindOf } from './content-type';

// Two rows have 'ftyp' in the right place and still give undefined: 'heic' is a picture, and 'qt'
// is not taken as MP4.
test.each([
  ['\x89PNG\r\n\x1a\n\0\0\0\r', 'image/png'],
  ['\xff\xd8\xff\xe0\0\x10JFIF', 'image/jpeg'],
  ['\0\0\0\x20ftypisom', 'video/mp4'],
  ['\0\0\0\x20ftypheic', undefined],
  ['\0\0\0\x14ftypqt  ', undefined],
  ['glTF\x02\0\0\0', 'model/gltf-binary'],
  ['<svg onload=', undefined],
  ['', undefined],
])('a file that begins with %j is %s', async (text, kind) => {
  // One character becomes one byte, so '\x89' stays 0x89; encoding as UTF-8 would make two bytes
  // of it.
  const bytes = Uint8Array.from(text, (letter) => letter.charCodeAt(0));
  // Name and type claim PNG in each row, so a kindOf that believed them would fail.
  expect(await kindOf(new File([bytes], 'id-1.png', { type: 'image/png' }))).toBe(kind);
});
