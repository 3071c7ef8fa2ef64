/*
 * Registers the labels and hints for things on tiles, in Portuguese, Spanish and English, and
 * declares their keys to the type system. The registration happens when the module is loaded, so a
 * component that uses these keys has to import it, even if it needs nothing by name.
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
  TILES_SEAT: { pt: 'É um assento', es: 'Es un asiento', en: 'It is a seat' },
  TILES_SEAT_HINT: {
    pt: 'Quem anda até ela senta. Vire-a em “Lugar”.',
    es: 'Quien camina hasta ella se sienta. Gírala en «Lugar».',
    en: 'Whoever walks onto it sits down. Turn it under “Place”.',
  },
  TILES_SITS: {
    pt: 'Deslocar quem senta, em pontos',
    es: 'Desplazar a quien se sienta, en puntos',
    en: 'Shift whoever sits, in dots',
  },
  TILES_NAMED: { pt: 'Desta sala, pelo nome', es: 'De esta sala, por nombre', en: 'This room’s, by name' },
  TILES_FORGET: {
    pt: 'Tirar esta imagem da sala',
    es: 'Quitar esta imagen de la sala',
    en: 'Take this picture out of the room',
  },
  TILES_FORGET_TEXT: {
    pt: 'Outras coisas que a mostram ficam sem imagem.',
    es: 'Otras cosas que la muestran se quedan sin imagen.',
    en: 'Other things that show it are left without a picture.',
  },
  TILES_QUIET: { pt: 'Silêncio em volta', es: 'Silencio alrededor', en: 'Silence around it' },
  TILES_QUIET_HINT: {
    pt: 'Quem está perto dela não fala nem ouve.',
    es: 'Quienes están cerca no hablan ni oyen.',
    en: 'Those who are near neither talk nor hear.',
  },
  TILES_QUIET_AREA: { pt: 'Ninguém fala em', es: 'Nadie habla en', en: 'Nobody talks on' },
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
 * Adds to an interface of another module and leaves nothing at run time. The path must lead to the
 * module that declares FeatureTexts, or the two declarations don't merge.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    /**
     * Taken from the object above, so a text added there is in the type at once. The property name
     * has to be this module's own: a second declaration of it with another type wouldn't compile.
     */
    itemTiles: typeof texts;
  }
}
