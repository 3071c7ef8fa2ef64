/*
 * Registers the words for painting a room's grids, in Portuguese, Spanish and English, and makes
 * their keys known to the type checker. The object given to addTexts is the one source for both:
 * its result is exported and its type is merged into FeatureTexts. The grid code imports the
 * module just for this effect and then names the texts by key, so the import must stay even where
 * nothing from it is used by name.
 */
import { addTexts } from '../../../texts/dictionary';

/**
 * Some keys serve in two places, so a new wording has to fit both. GRID_WALLS names a grid to
 * choose and is the title of the question before all walls are removed; GRID_NOT_SAVED goes with a
 * failed stroke as well as with a failed removal.
 */
export const texts = addTexts({
  GRID_NOT_SAVED: {
    pt: 'A pintura não foi salva. Tente de novo.',
    es: 'La pintura no se guardó. Inténtalo de nuevo.',
    en: 'What you painted wasn’t saved. Try again.',
  },
  GRID_WALLS: { pt: 'Onde não se anda', es: 'Por donde no se camina', en: 'Where nobody walks' },
  GRID_FAINT: {
    pt: 'Onde se fica transparente',
    es: 'Donde se ve transparente',
    en: 'Where people are see-through',
  },
  GRID_TALKS: { pt: 'Zonas de conversa', es: 'Zonas de conversación', en: 'Talk zones' },
  GRID_TALKS_HINT: {
    pt: 'Quem está na mesma cor conversa à parte.',
    es: 'Quienes están en el mismo color conversan aparte.',
    en: 'People on the same colour talk among themselves.',
  },
  GRID_ZONE: { pt: 'Conversa', es: 'Conversación', en: 'Talk' },
  GRID_STAGE: { pt: 'Palco: só se assiste', es: 'Escenario: solo se mira', en: 'Stage: people only watch' },
  GRID_SILENT: { pt: 'Silêncio', es: 'Silencio', en: 'Silence' },
  GRID_BRUSH: { pt: 'Pincel', es: 'Pincel', en: 'Brush' },
  GRID_BOX: { pt: 'Retângulo', es: 'Rectángulo', en: 'Rectangle' },
  GRID_RUBBER: { pt: 'Borracha', es: 'Goma', en: 'Eraser' },
  GRID_WALK: { pt: 'Andar', es: 'Caminar', en: 'Walk' },
  GRID_SIZE: { pt: 'Tamanho', es: 'Tamaño', en: 'Size' },
  GRID_DONE: { pt: 'Pronto', es: 'Listo', en: 'Done' },
  GRID_PAINT_HINT: {
    pt: 'Arraste no chão para pintar. Ao terminar, vale para todos na sala.',
    es: 'Arrastra por el suelo para pintar. Al terminar vale para todos en la sala.',
    en: 'Drag over the floor to paint. Once you are done it holds for everybody here.',
  },
  GRID_KEYS: {
    pt: 'Com o teclado: as setas levam de um quadrado a outro e a barra de espaço pinta. No retângulo, marque dois cantos.',
    es: 'Con el teclado: las flechas llevan de un cuadro a otro y la barra espaciadora pinta. En el rectángulo, marca dos esquinas.',
    en: 'By keyboard: arrow keys go from tile to tile and Space paints. For a rectangle, mark two corners.',
  },
  GRID_KEYS_GO: { pt: 'Pintar com o teclado', es: 'Pintar con el teclado', en: 'Paint by keyboard' },
  GRID_NO_FLOOR: {
    pt: 'Esta sala não tem chão para pintar.',
    es: 'Esta sala no tiene suelo que pintar.',
    en: 'This room has no floor to paint.',
  },
  GRID_ERASE_WALLS: {
    pt: 'Tirar todas as paredes…',
    es: 'Quitar todas las paredes…',
    en: 'Remove all walls…',
  },
  GRID_ERASE_ASK: {
    pt: 'Todos vão poder andar em toda a sala. Quer tirar todas as paredes pintadas?',
    es: 'Todos podrán caminar por toda la sala. ¿Quitar todas las paredes pintadas?',
    en: 'Everybody will be able to walk all over the room. Remove all painted walls?',
  },
  GRID_REMOVE: { pt: 'Tirar', es: 'Quitar', en: 'Remove' },
});

/**
 * Merges into the interface declared in the keys module. The property name has to differ from
 * those of other features, because two declarations of one property with different types don't
 * compile.
 */
declare module '../../../texts/keys' {
  interface FeatureTexts {
    roomGrids: typeof texts;
  }
}
