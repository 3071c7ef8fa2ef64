/*
 * Hands things to `thingElsewhere` with a room that has one entry in each media list, and checks
 * which references turn into addresses.
 */
import { expect, it } from 'vitest';
import { thingElsewhere } from './elsewhere';
import type { RoomRecord } from './room';

/**
 * The icon's `dimensions` reach a thing only in a room that `viewOf` calls deep, so this one must
 * stay such a room.
 */
const room: RoomRecord = {
  id: '7',
  background3d: [{ id: 0 }],
  textures: {
    icons: [{ id: 1, i2d: 'fire.png', cols: 4, rows: 2, dimensions: { x: 1.5, y: 3 } }],
    images: [{ id: 2, url: 'bowl.png' }],
    audios: [{ id: 3, url: 'bell.mp3' }],
    animation: [{ id: 4, url: 'turn.glb' }],
    models: [{ id: 5, model: 'bowl.glb', img: 'bowl-small.png' }],
    videos: [{ id: 6, url: 'potter.mp4' }],
  },
};

it.each([
  ['a picture', { thumbnail: 'img-2' }, { thumbnail: 'bowl.png' }],
  [
    'an animated icon, as large as it was',
    { thumbnail: 'i2d-1' },
    { thumbnail: 'fire.png', cols: 4, rows: 2, dimension: { x: 1.5, y: 3 } },
  ],
  [
    'a model, by whose picture one knows it',
    { model: 'model-5' },
    { model: 'bowl.glb', thumbnail: 'bowl-small.png' },
  ],
  ['a film', { video: 'video-6' }, { video: 'potter.mp4' }],
  ['what the room has no longer', { model: 'model-99', thumbnail: 'img-98' }, {}],
  ['an address', { model: 'https://a.b/c.glb', thumbnail: '/d.png' }, {}],
])('takes along %s', (_, thing, more) => {
  // The row's additions are laid over the thing itself, so an empty object means that it comes
  // back unchanged.
  expect(thingElsewhere(thing, room)).toEqual({ ...thing, ...more });
});

it('takes along what its actions play, those that follow on others too, but leaves what another room has', () => {
  // `param` is spread last, so the expected actions below can put an address over the reference.
  const sound = (param: object) => ({ kind: 'audioShow', param: { url: 'texture-3', ...param } });
  const way = (animation: string) => ({
    kind: 'walkAnimation',
    param: { keyFrames: [{ time: 1, animation }] },
  });
  // An action that names this very room is resolved like one that names none. The one from room 8
  // keeps `texture-3`, although this room has an audio 3 too.
  const here = { ...sound({ room: '7' }), triggers: { onSuccess: [sound({})] } };
  const triggers = { onClick: [here, sound({ room: '8' })], onClose: [way('texture-4')] };
  expect(thingElsewhere({ triggers }, room).triggers).toEqual({
    onClick: [
      {
        ...sound({ room: '7', url: 'bell.mp3' }),
        triggers: { onSuccess: [sound({ url: 'bell.mp3' })] },
      },
      sound({ room: '8' }),
    ],
    onClose: [way('turn.glb')],
  });
});
