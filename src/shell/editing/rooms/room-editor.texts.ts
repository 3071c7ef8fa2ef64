/*
 * Adds the names and hints of the editor's tools to the dictionary as soon as it is loaded, and
 * makes their keys known to the type checker. The list of sections refers to these texts by key, a
 * name and a `_TEXT` hint for each tool.
 */
import { addTexts } from '../../texts/dictionary';

/** The room editor's own frame; each of its sections has texts of its own. */
export const texts = addTexts({
  ROOM_EDITOR: { pt: 'Esta sala', es: 'Esta sala', en: 'This room' },
  ROOM_EDITOR_BACK: { pt: 'Ferramentas', es: 'Herramientas', en: 'All tools' },
  ROOM_EDITOR_UNDO: { pt: 'Desfazer', es: 'Deshacer', en: 'Undo' },
  ROOM_FURNISH: { pt: 'Mobiliar', es: 'Amueblar', en: 'Furnish' },
  ROOM_FURNISH_TEXT: {
    pt: 'Escolha coisas e ponha onde quiser',
    es: 'Elige cosas y ponlas donde quieras',
    en: 'Pick things and put them where you like',
  },
  ROOM_DATA: { pt: 'Nome e entrada', es: 'Nombre y entrada', en: 'Name and entrance' },
  ROOM_DATA_TEXT: {
    pt: 'Como a sala se chama e onde se chega',
    es: 'Cómo se llama la sala y dónde se llega',
    en: 'What the room is called and where people arrive',
  },
  ROOM_SPACES: { pt: 'Áreas e fundos', es: 'Áreas y fondos', en: 'Areas and backgrounds' },
  ROOM_SPACES_TEXT: {
    pt: 'Imagens, panoramas e os caminhos entre eles',
    es: 'Imágenes, panoramas y los caminos entre ellos',
    en: 'Pictures, panoramas and the ways between them',
  },
  ROOM_GRIDS: { pt: 'Chão e conversas', es: 'Suelo y conversaciones', en: 'Floor and talk zones' },
  ROOM_GRIDS_TEXT: {
    pt: 'Pinte onde se anda e onde se conversa',
    es: 'Pinta por dónde se camina y dónde se conversa',
    en: 'Paint where people walk and where they talk',
  },
  ROOM_PLOTS: { pt: 'Terrenos e chaves', es: 'Terrenos y llaves', en: 'Plots and keys' },
  ROOM_PLOTS_TEXT: {
    pt: 'Faça um terreno novo ou uma chave para amigos',
    es: 'Crea un terreno nuevo o una llave para amigos',
    en: 'Make a new plot, or a key for friends',
  },
});

/**
 * Extends the shared interface by the type of the object above, so a key added there counts as a
 * known one without further work.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    /**
     * Must be a name that no other feature uses, as one property can't be declared with two types.
     */
    roomEditor: typeof texts;
  }
}
