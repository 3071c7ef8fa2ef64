/*
 * Loads a small isometric document and checks which tiles, textures and tints its layers end up
 * with. Tile numbers run on across both sheets, so one layer can cover the end of a sheet, an
 * empty tile and a number beyond both.
 */
import { expect, it } from 'vitest';
import { Engine, Tiled, type TiledDocument } from './index';
import { paintedCells } from './tiled';

/**
 * Makes 2 by 2 cells, so the sheets hold numbers 1 to 4 and 5 to 8.
 */
const set = { tilewidth: 10, tileheight: 10, imagewidth: 20, imageheight: 20 };
const file: TiledDocument = {
  width: 2,
  height: 2,
  tilewidth: 64,
  orientation: 'isometric',
  tilesets: [
    { ...set, image: 'ground.png', firstgid: 1 },
    { ...set, image: 'trees.png', firstgid: 5 },
  ],
  layers: [
    // None, the last of the first sheet, the second of the other; the last one is turned.
    { type: 'tilelayer', name: 'floor', width: 2, data: [0, 4, 6, 0x80000001] },
    { type: 'objectgroup', name: 'signs' },
    { type: 'tilelayer', name: 'collision', width: 2, data: [0, 0, 1, 0x80000040] },
  ],
};

it('makes a tile map of each layer of tiles, and knows where a tile was taken away', () => {
  const tiled = new Engine().addComponent(Tiled);
  tiled.tint = ({ name }) => (name === 'floor' ? { colour: [1, 2, 3], opacity: 0.5 } : null);
  const [floor, signs, walls] = tiled.loadJson(file, { address: 'https://maps.test/a/map.json' });
  expect(signs!.map).toBeNull();
  // Number 6 becomes cell 6 - 5 + 1 = 2 of the second sheet.
  expect([...floor!.map!.sections.values()].flatMap(({ tiles }) => [...tiles.values()])).toEqual([
    { x: 1, y: 0, texture: 0, cell: 4 },
    { x: 0, y: 1, texture: 1, cell: 2 },
  ]);
  expect(floor!.map).toMatchObject({ depth: 0, isometricMounts: true, tile: { width: 64, height: 64 } });
  expect(floor!.map!.textures[1]).toMatchObject({
    url: 'https://maps.test/a/trees.png',
    overlay: { opacity: 0.5 },
  });
  // The floor's tint sits on copies, so the sheets this layer shares stay untinted.
  expect(walls!.map!.textures[1]!.overlay).toBeNull();
  expect(paintedCells(file.layers[2]!, 2)).toEqual([{ x: 0, y: 1, value: 1 }]);
});
