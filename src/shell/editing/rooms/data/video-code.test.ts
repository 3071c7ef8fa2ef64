/*
 * Pins down how `videoCode` reads bare codes and watch, short and embed addresses, and where it
 * answers empty rather than undefined.
 */
import { expect, it } from 'vitest';
import { videoCode } from './video-code';

it.each([
  ['', ''],
  [' aqz-KE-bpKQ ', 'aqz-KE-bpKQ'],
  ['https://www.youtube.com/watch?v=aqz-KE-bpKQ&t=12', 'aqz-KE-bpKQ'],
  ['youtu.be/aqz-KE-bpKQ?si=x', 'aqz-KE-bpKQ'],
  ['https://www.youtube.com/embed/aqz-KE-bpKQ', 'aqz-KE-bpKQ'],
  ['https://youtube.com.example.org/watch?v=aqz-KE-bpKQ', undefined],
  ['my holiday', undefined],
])('finds the film in "%s"', (text, code) => {
  expect(videoCode(text)).toBe(code);
});
