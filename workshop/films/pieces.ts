/*
 * Builds a fragmented MP4 in memory from pictures that are already packed. The head describes the
 * one track and leaves its sample tables empty, since each piece brings the lengths and sizes of
 * its own pictures. Boxes are nested by joining buffers from the inside out, so a length is known
 * when it is written.
 */
import type { Packed } from './packed';

/** How many units of time a second has. */
const SCALE = 15_000;

/**
 * Puts packed pictures (H.264) together to a film in pieces, as broadcasts are sent: a head, and a piece for each whole
 * picture with those that follow it.
 */
export function filmInPieces(
  pictures: readonly Packed[],
  { width, height, seconds, setup }: { width: number; height: number; seconds: number; setup: Uint8Array },
): Buffer {
  const end = seconds * SCALE;
  // Rounding the moments and not the lengths keeps errors from adding up. 83 milliseconds become
  // 1245 units.
  const times = pictures.map(({ time }) => Math.round((time * SCALE) / 1000));
  // The first picture has to be a whole one, as those before the first whole one would land in no
  // piece.
  const wholes = pictures.flatMap(({ isWhole }, at) => (isWhole ? [at] : []));
  const pieces = wholes.map((from, at) => {
    const to = wholes[at + 1] ?? pictures.length;
    // A picture lasts until the next one, even if that opens another piece, and the last until
    // `end`: in a film of 2 seconds, one at 1900 milliseconds gets 30000 - 28500 = 1500. Moments
    // therefore have to rise and stay below `seconds`.
    const lengths = times.slice(from, to).map((time, i) => (times[from + i + 1] ?? end) - time);
    return pieceOf(at + 1, times[from]!, pictures.slice(from, to), lengths);
  });
  return Buffer.concat([headOf(width, height, setup), ...pieces]);
}

function pieceOf(number: number, start: number, pictures: readonly Packed[], lengths: number[]): Buffer {
  const run = (offset: number) =>
    box(
      'moof',
      full('mfhd', 0, 0, u32(number)),
      box(
        'traf',
        // Places are counted from the beginning of this box.
        full('tfhd', 0, 0x02_00_00, u32(1)),
        full('tfdt', 1, 0, u32(0, start)),
        full(
          'trun',
          0,
          0x00_07_01,
          u32(pictures.length, offset),
          ...pictures.map(({ bytes, isWhole }, at) =>
            u32(lengths[at]!, bytes.length, isWhole ? 0x02_00_00_00 : 0x01_01_00_00),
          ),
        ),
      ),
    );
  // The offset of the pictures depends on the length of the box that contains it. A first run with
  // 0 measures that box, which stays as long with any number, and 8 more skip the head of `mdat`.
  return Buffer.concat([run(run(0).length + 8), box('mdat', ...pictures.map(({ bytes }) => bytes))]);
}

function headOf(width: number, height: number, setup: Uint8Array): Buffer {
  const matrix = u32(0x10000, 0, 0, 0, 0x10000, 0, 0, 0, 0x40000000);
  const size = Buffer.concat([u16(width), u16(height)]);
  const picture = box(
    'avc1',
    Buffer.alloc(6),
    u16(1),
    Buffer.alloc(16),
    size,
    u32(0x480000, 0x480000, 0),
    u16(1),
    Buffer.alloc(32),
    u16(24, 0xffff),
    box('avcC', setup),
  );
  const tables = [
    full('stsd', 0, 0, u32(1), picture),
    full('stts', 0, 0, u32(0)),
    full('stsc', 0, 0, u32(0)),
    full('stsz', 0, 0, u32(0, 0)),
    full('stco', 0, 0, u32(0)),
  ];
  const media = box(
    'minf',
    full('vmhd', 0, 1, Buffer.alloc(8)),
    box('dinf', full('dref', 0, 0, u32(1), full('url ', 0, 1))),
    box('stbl', ...tables),
  );
  return Buffer.concat([
    box('ftyp', Buffer.from('iso5'), u32(512), Buffer.from('iso5iso6mp41')),
    box(
      'moov',
      full(
        'mvhd',
        0,
        0,
        u32(0, 0, SCALE, 0, 0x10000),
        u16(0x100, 0),
        u32(0, 0),
        matrix,
        Buffer.alloc(24),
        u32(2),
      ),
      box(
        'trak',
        full('tkhd', 0, 3, u32(0, 0, 1, 0, 0, 0, 0), u16(0, 0, 0, 0), matrix, u32(width << 16, height << 16)),
        box(
          'mdia',
          full('mdhd', 0, 0, u32(0, 0, SCALE, 0), u16(0x55c4, 0)),
          full('hdlr', 0, 0, u32(0), Buffer.from('vide'), Buffer.alloc(13)),
          media,
        ),
      ),
      box('mvex', full('trex', 0, 0, u32(1, 1, 0, 0, 0))),
    ),
  ]);
}

/** A part of the file: how long it is, its name, and what is in it. */
function box(name: string, ...inside: Uint8Array[]): Buffer {
  // The length counts its own four bytes and the four of the name, so 100 bytes inside give 108.
  const length = inside.reduce((sum, one) => sum + one.length, 8);
  return Buffer.concat([u32(length), Buffer.from(name, 'latin1'), ...inside]);
}

const full = (name: string, version: number, flags: number, ...inside: Uint8Array[]) =>
  box(name, u32(version * 0x1000000 + flags), ...inside);

function u32(...values: number[]): Buffer {
  const bytes = Buffer.alloc(4 * values.length);
  // `width << 16` turns negative from 32768 on; `>>> 0` makes it the unsigned number that the
  // write accepts.
  values.forEach((value, at) => bytes.writeUInt32BE(value >>> 0, 4 * at));
  return bytes;
}

function u16(...values: number[]): Buffer {
  const bytes = Buffer.alloc(2 * values.length);
  // Nothing is wrapped here: a value outside 0 to 65535 throws.
  values.forEach((value, at) => bytes.writeUInt16BE(value, 2 * at));
  return bytes;
}
