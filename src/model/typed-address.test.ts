/*
 * Checks what becomes of an address that somebody typed or pasted: a usable link, a film's player,
 * or a bare code. In the tables an empty string stays empty, while undefined means that the input
 * was refused.
 */
import { expect, test } from 'vitest';
import { filmFrom, filmUrl, linkFrom, videoCode } from './typed-address';

test.each([
  ['https://example.com/a b', 'https://example.com/a b'],
  [' praca.com.br/loja ', 'https://praca.com.br/loja'],
  ['praça.com.br:8080?a=1', 'https://praça.com.br:8080?a=1'],
  ['<iframe width="9" src="https://example.com/x"></iframe>', 'https://example.com/x'],
  ['/standins/documents/1', '/standins/documents/1'],
  ['', ''],
  ['javascript:alert(1)', undefined],
  ['not an address', undefined],
  ['https://not an address', undefined],
  ['ana@praca.com.br', undefined],
  ['2.7', undefined],
])('%j leads to %j', (typed, link) => expect(linkFrom(typed)).toBe(link));

const PLAYER = 'https://www.youtube.com/embed/aqz-KE-bpKQ';

// "transmissao" has the eleven characters of a code but only small letters, so it counts as a
// word. An address that is already the player's keeps its query, whereas a watch page's is
// dropped.
test.each([
  ['https://www.youtube.com/watch?v=aqz-KE-bpKQ&t=12', PLAYER],
  ['youtu.be/aqz-KE-bpKQ?si=x', PLAYER],
  ['www.youtube.com/live/aqz-KE-bpKQ', PLAYER],
  [' aqz-KE-bpKQ ', PLAYER],
  [`${PLAYER}?start=9`, `${PLAYER}?start=9`],
  ['praca.com.br/film.mp4', 'https://praca.com.br/film.mp4'],
  ['/assets/films/dusk.webm', '/assets/films/dusk.webm'],
  ['', ''],
  ['transmissao', undefined],
  ['https://www.youtube.com/@praca', undefined],
  ['javascript:alert(2)', undefined],
])('%j is the film %j', (typed, film) => expect(filmFrom(typed)).toBe(film));

// The site's name must end the host, not merely begin it.
test.each([
  ['', ''],
  ['aqz-KE-bpKQ', 'aqz-KE-bpKQ'],
  [PLAYER, 'aqz-KE-bpKQ'],
  ['https://youtube.com.example.org/watch?v=aqz-KE-bpKQ', undefined],
  ['my holiday', undefined],
])('%j has the code %j', (typed, code) => expect(videoCode(typed)).toBe(code));

// Sixty-five characters with many dots: a pattern that tried every way to split them would hang
// here.
test('an address that never ends in a name holds nobody up', () => {
  const endless = `${'a.'.repeat(32)}1`;
  expect(linkFrom(endless)).toBeUndefined();
});

test('what is stored as it was typed is shown all the same', () => {
  expect(filmUrl('youtube.com/watch?v=aqz-KE-bpKQ')).toBe(PLAYER);
  expect(filmUrl('assets/films/dusk.webm')).toBe('assets/films/dusk.webm');
});
