/*
 * Registers the captions for laying a thing on a room's tiles and for choosing or playing the
 * frames of a sheet, each in Portuguese, Spanish and English.
 */
import { addTexts } from '../../texts/dictionary';

/** What only things in rooms of tiles have. */
export const texts = addTexts({
  TILES: { pt: 'No chão da sala', es: 'En el suelo de la sala', en: 'On the room’s tiles' },
  TILES_BLOCKED: { pt: 'Não se anda por', es: 'No se camina por', en: 'Nobody walks on' },
  TILES_ASIDE: { pt: 'Ao lado', es: 'Al lado', en: 'Aside' },
  TILES_BELOW: { pt: 'Abaixo', es: 'Abajo', en: 'Below' },
  TILES_WIDTH: { pt: 'Largura', es: 'Ancho', en: 'Width' },
  TILES_HEIGHT: { pt: 'Altura', es: 'Alto', en: 'Height' },
  TILES_SHEET: { pt: 'Imagem de vários quadros', es: 'Imagen de varios cuadros', en: 'A sheet of frames' },
  TILES_CELL: { pt: 'Quadro', es: 'Cuadro', en: 'Frame' },
  TILES_PLAY: { pt: 'Passar os quadros', es: 'Pasar los cuadros', en: 'Play the frames' },
  TILES_PLAY_HINT: {
    pt: 'Do primeiro até o escolhido, sem parar.',
    es: 'Del primero al elegido, sin parar.',
    en: 'From the first to the chosen one, again and again.',
  },
});

/**
 * Declaration merging adds these texts to the shared interface. The property name must differ from
 * those of other features, or their types would clash.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    itemTiles: typeof texts;
  }
}
