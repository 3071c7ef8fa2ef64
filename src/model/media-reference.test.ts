/*
 * Resolves media references against one room with its own lists and one pack, by id first and then
 * by position.
 */
import { describe, expect, it } from 'vitest';
import { mediaAddress } from './media-reference';

/**
 * Own icons take places 0 and 1 and the pack's go on from there, so `i3d-3` is the kite.
 */
const room = {
  textures: {
    icons: [{ id: 7, i3d: 'deep.png', i2d: 'flat.png' }, { i3d: 'nameless.png' }],
    models: [{ id: 1, model: 'chair.glb' }, { name: 'nothing' }],
  },
  packs: {
    toys: {
      id: 'toys',
      icons: [{ id: 9, i3d: 'ball.png' }, { i3d: 'kite.png' }],
      models: [{ fbx: 'robot.fbx', model: 'robot.glb' }],
    },
  },
};

describe('a thing finds its picture or model', () => {
  it.each<[string, string | undefined, string]>([
    ['i3d-7', 'deep.png', 'the richer of its two pictures'],
    ['i3d-1', 'nameless.png', 'by position'],
    ['i3d-9', 'ball.png', 'in a pack, named like an own one'],
    ['i3d-3', 'kite.png', 'in a pack, counted on after the own ones'],
    ['pack-toys-i3d-9', 'ball.png', 'in a pack, by the pack'],
    ['i3d-40', undefined, 'nowhere'],
  ])('%s is %s: %s', (reference, url) => {
    expect(mediaAddress(room, reference, 'icons')).toBe(url);
  });

  it('takes the richer of two forms of a model, and counts entries without one', () => {
    // No model has the id 2, so places count: the chair, the entry without a file, then the robot,
    // whose `fbx` goes before its `model`.
    expect(mediaAddress(room, 'model-2', 'models')).toBe('robot.fbx');
  });
});
