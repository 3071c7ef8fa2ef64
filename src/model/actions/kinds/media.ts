/*
 * Describes the actions that play a sound or show a picture, a video or a panorama. Each keeps its
 * medium in `url`, picked from the matching list of the room, together with the `room` it comes
 * from. Sounds, pictures and videos also accept an older name for `url`, so actions stored earlier
 * can still be read.
 */
import { say } from '../fields/field';
import { pick, silentText, sourceRoom, text } from '../fields/fields';
import { record } from '../record';

/**
 * Shared by `imageShow` and `videoShow`, which both store it as `text`.
 */
const caption = text(say('Legenda', 'Texto al pie', 'Caption'), { lines: true });

/**
 * Its only outcome is 'onSuccess'; pictures and videos also have 'onFail' and 'onClose'.
 */
export const audioShow = record({
  caption: say('Tocar um som', 'Reproducir un sonido', 'Play a sound'),
  names: ['Iniciar audio'],
  line: say('Toca um som da sala.', 'Reproduce un sonido de la sala.', 'Plays one of the room’s sounds.'),
  icon: 'audio',
  menus: { onClick: 5, onClose: 4, onGrab: 4, onHandClick: 1 },
  second: { kind: 'audioShowActionSecond', menu: 1 },
  hands: true,
  outcomes: ['onSuccess'],
  fields: {
    // Older actions carry the address under the medium's own name.
    url: pick(say('Som', 'Sonido', 'Sound'), 'audios', { older: ['audio'], required: true }),
    room: sourceRoom,
  },
});

export const imageShow = record({
  caption: say('Mostrar uma imagem', 'Mostrar una imagen', 'Show a picture'),
  names: ['Abrir imagem', 'Iniciar imagem'],
  line: say(
    'Mostra uma imagem grande, com legenda.',
    'Muestra una imagen grande, con un texto al pie.',
    'Shows a large picture, with a caption.',
  ),
  icon: 'image',
  menus: { onClick: 6, onClose: 5 },
  second: { kind: 'imageShowActionSecond', menu: 2 },
  outcomes: ['onSuccess', 'onFail', 'onClose'],
  fields: {
    url: pick(say('Imagem', 'Imagen', 'Picture'), 'images', { older: ['image'], required: true }),
    text: caption,
    room: sourceRoom,
  },
});

/**
 * Like `imageShow`, it falls back to an older name, here 'video'. Taking that name out would leave
 * actions stored under it without their film.
 */
export const videoShow = record({
  caption: say('Passar um vídeo', 'Mostrar un video', 'Play a video'),
  names: ['Abrir vídeo', 'Iniciar video'],
  line: say('Passa um filme da sala.', 'Muestra un video de la sala.', 'Plays one of the room’s videos.'),
  icon: 'video',
  menus: { onClick: 3, onClose: 3 },
  second: { kind: 'videoShowActionSecond', menu: 3 },
  outcomes: ['onSuccess', 'onFail', 'onClose'],
  fields: {
    url: pick(say('Vídeo', 'Video', 'Video'), 'videos', { older: ['video'], required: true }),
    text: caption,
    room: sourceRoom,
  },
});

/**
 * The three offsets ignore what is stored: a saved `dx` of 2 still reads as 0.5. They have no
 * control in the form, and neither has `space`.
 */
export const panoramaShow = record({
  caption: say('Mostrar um panorama', 'Mostrar un panorama', 'Show a panorama'),
  names: ['panoramaShow'],
  line: say(
    'Mostra uma foto de 360 graus ao lado da coisa.',
    'Muestra una foto de 360 grados junto a la cosa.',
    'Shows a 360-degree picture beside the thing.',
  ),
  icon: 'panorama',
  menus: { onClose: 14 },
  fields: {
    /** The small picture; choosing it sets the large one and its space. */
    url: pick(say('Panorama', 'Panorama', 'Panorama'), 'panoramas', { required: true }),
    fullUrl: silentText,
    dx: { control: { as: 'nothing' }, read: () => 0.5 },
    dy: { control: { as: 'nothing' }, read: () => 0.5 },
    dz: { control: { as: 'nothing' }, read: () => 0.5 },
    space: {
      control: { as: 'nothing' },
      // Keeps a number as it is and turns everything else into text: "3" stays "3", true becomes
      // "true", and null or undefined becomes empty text.
      read: (value) => (typeof value === 'number' ? value : String(value ?? '')),
    },
    room: sourceRoom,
  },
});
