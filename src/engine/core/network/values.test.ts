/*
 * Sends values through `writeValue` and back through `readValue`, then gives the reader cut,
 * altered and handmade bytes. Bad bytes may end in a `WireError` and in no other failure.
 */
import { expect, test } from 'vitest';
import { ByteReader, ByteWriter, WireError } from './bytes';
import { readValue, writeValue, type Value } from './values';

const written = (value: Value) => {
  const writer = new ByteWriter(1);
  writeValue(writer, value);
  return writer.take();
};

test.each<[string, Value]>([
  ['nothing', undefined],
  ['null', null],
  ['edges of one and two bytes', [-65, -64, 63, 64, 127, 128]],
  ['large and odd numbers', [2 ** 48, -(2 ** 47), 2 ** 53, 0.1, -0, Infinity, NaN, 1e300]],
  ['any script', { name: 'João 😀 日本' }],
  ['nested data', { pos: [{ x: 1, y: 2.5, force: true }], none: null, empty: {} }],
])('%s comes back as it was', (_, value) => {
  // `toEqual` tells -0 from 0 and takes NaN as equal to itself, so both are really checked.
  expect(readValue(new ByteReader(written(value)))).toEqual(value);
});

test('no cut or altered message reads past its end, hangs or fails otherwise', () => {
  const whole = written({ list: [1, 'two', { three: 3 }], text: 'some text', number: 1.5 });
  for (let end = 0; end < whole.length; end++) {
    expect(() => readValue(new ByteReader(whole.subarray(0, end)))).toThrow(WireError);
  }
  for (let at = 0; at < whole.length; at++) {
    // The lowest and highest byte, without and with the top bit.
    for (const byte of [0, 0x7f, 0x80, 0xff]) {
      const altered = whole.slice();
      altered[at] = byte;
      try {
        readValue(new ByteReader(altered));
      } catch (error) {
        // An altered byte may still make a valid value, such as another letter, so not throwing is
        // fine too.
        expect(error).toBeInstanceOf(WireError);
      }
    }
  }
});

// The leading numbers are tags: 4 a whole number, 7 a list, 8 a map. The 9 is the length of the
// key.
test.each<[string, number[]]>([
  ['a list said to be huge', [7, 0xff, 0xff, 0xff, 0x7f]],
  [
    'lists within lists without end',
    Array<number>(5000)
      .fill(7)
      .flatMap((tag) => [tag, 1]),
  ],
  ['a number that never ends', [4, ...Array<number>(40).fill(0xff)]],
  ['a field that would change every object', [8, 1, 9, ...new TextEncoder().encode('__proto__'), 8, 0]],
])('refuses %s', (_, bytes) => {
  expect(() => readValue(new ByteReader(Uint8Array.from(bytes)))).toThrow(WireError);
});
