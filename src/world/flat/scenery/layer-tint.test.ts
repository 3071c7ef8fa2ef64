/*
 * Checks which colour and opacity a layer gets from the room's colours, the map's own tint, or
 * neither.
 */
import { expect, it } from 'vitest';
import { layerTint } from './layer-tint';

const colours = {
  floor: { color: '#808080', transparency: 0.3 },
  roof: { color: '#f00' },
  wall: { color: '#ffffff' },
  sea: { color: '#00ff00', transparency: 0.9 },
};

// "dfloor" has no entry, so it borrows from "floor": 128 - 100 = 28, and 0.3 + 0.2 = 0.5. For
// "dsea" 0.9 + 0.2 is capped at 1. White in the room's colours wins over the map's tint, and eight
// digits are no colour here.
it.each<[string, string | undefined, object | null]>([
  ['floor', '#000000', { colour: [128, 128, 128], opacity: 0.3 }],
  ['dfloor', undefined, { colour: [28, 28, 28], opacity: 0.5 }],
  ['xfloor', undefined, { colour: [128, 128, 128], opacity: 0.3 }],
  ['droof', undefined, { colour: [155, 0, 0], opacity: 0.7 }],
  ['dsea', undefined, { colour: [0, 155, 0], opacity: 1 }],
  ['wall', '#123456', null],
  ['grass', '#0f0', { colour: [0, 255, 0], opacity: 0.5 }],
  ['grass', '#ff00ff00', null],
  ['grass', undefined, null],
])('the layer "%s" of the colour %s is tinted %j', (name, tintcolor, tint) =>
  expect(layerTint({ name, tintcolor }, colours)).toEqual(tint),
);
