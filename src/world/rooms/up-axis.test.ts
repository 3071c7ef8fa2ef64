/*
 * Builds small imitations of FBX settings, binary and written out, and expects yIsUp to say true
 * for axis 1 alone.
 */
import { expect, test } from 'vitest';
import { yIsUp } from './up-axis';

const word = (text: string) => `S${String.fromCharCode(text.length)}\0\0\0${text}`;
/**
 * UpAxisSign comes first with the value 1; only the length before each name, 10 against 6, keeps
 * it from being read as UpAxis.
 */
const binary = (name: string, axis: number) =>
  `${['UpAxisSign', name].map((one) => word(one) + word('int') + word('Integer') + word('')).join('I\x01\0\0\0')}I${String.fromCharCode(axis)}\0\0\0`;

test.each([
  ['binary, along y', binary('UpAxis', 1), true],
  ['binary, along z', binary('UpAxis', 2), false],
  ['what the program had before counts for nothing', binary('OriginalUpAxis', 1), false],
  ['written out, along y', 'P: "UpAxis", "int", "Integer", "",1', true],
  ['written out, along z', 'P: "UpAxis", "int", "Integer", "",2', false],
])('a file says which way is up: %s', (_, content, up) => {
  expect(yIsUp(Uint8Array.from(content, (letter) => letter.charCodeAt(0)).buffer)).toBe(up);
});
