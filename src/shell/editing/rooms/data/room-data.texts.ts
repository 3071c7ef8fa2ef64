/*
 * Gives the shared dictionary the Portuguese, Spanish and English wording for a room's data and
 * its entrance. The `addTexts` call runs as soon as the module is imported, so an import for its
 * side effect is enough. The type of the same object is then merged into the key declarations
 * below, which ties the typed names to the wording itself.
 */
import { addTexts } from '../../../texts/dictionary';

/**
 * A key needs its wording in all three languages. ROOM_DATA_RELOAD starts with a colon because it
 * continues another text: "Game server" followed by it reads "Game server: shows after a reload of
 * the page."
 */
export const texts = addTexts({
  ROOM_DATA_NAME: { pt: 'Nome da sala', es: 'Nombre de la sala', en: 'Name of the room' },
  ROOM_DATA_NAMELESS: {
    pt: 'Dê um nome à sala.',
    es: 'Ponle un nombre a la sala.',
    en: 'Give the room a name.',
  },
  ROOM_DATA_COMPANY: { pt: 'Empresa', es: 'Empresa', en: 'Company' },
  ROOM_DATA_COMPANY_HINT: {
    pt: 'Quem a administra também cuida desta sala.',
    es: 'Quien la administra también cuida de esta sala.',
    en: 'Whoever runs it looks after this room too.',
  },
  ROOM_DATA_NO_COMPANY: { pt: 'Nenhuma', es: 'Ninguna', en: 'None' },
  ROOM_DATA_VIDEO: { pt: 'Vídeo ao fundo', es: 'Video de fondo', en: 'Video in the background' },
  ROOM_DATA_VIDEO_HINT: {
    pt: 'Link ou código do YouTube. Aparece atrás de salas vistas de cima.',
    es: 'Enlace o código de YouTube. Se ve detrás de las salas vistas desde arriba.',
    en: 'YouTube link or code. Shows behind rooms that are seen from above.',
  },
  ROOM_DATA_SERVER: { pt: 'Servidor do jogo', es: 'Servidor del juego', en: 'Game server' },
  ROOM_DATA_SAVED: { pt: 'Dados atualizados', es: 'Datos actualizados', en: 'Changes saved' },
  /** After what was changed. */
  ROOM_DATA_RELOAD: {
    pt: ': aparece depois de recarregar a página.',
    es: ': se ve al recargar la página.',
    en: ': shows after a reload of the page.',
  },
  ROOM_DATA_FAILED: {
    pt: 'Não conseguimos salvar. Tente outra vez.',
    es: 'No pudimos guardar. Inténtalo otra vez.',
    en: 'We couldn’t save that. Please try again.',
  },
  ROOM_ENTRANCE: { pt: 'Entrada', es: 'Entrada', en: 'Entrance' },
  ROOM_ENTRANCE_TEXT: {
    pt: 'Vá até onde as pessoas devem chegar e confirme.',
    es: 'Ve hasta donde debe llegar la gente y confirma.',
    en: 'Walk to where people should arrive, then confirm.',
  },
  ROOM_ENTRANCE_HERE: {
    pt: 'Chegar onde estou agora',
    es: 'Llegar donde estoy ahora',
    en: 'Arrive where I stand now',
  },
  ROOM_ENTRANCE_TITLE: { pt: 'Posição', es: 'Posición', en: 'Position' },
  ROOM_ENTRANCE_SAVED: { pt: 'Posição atualizada', es: 'Posición actualizada', en: 'Position updated' },
});

declare module '../../../texts/keys' {
  interface FeatureTexts {
    /**
     * `typeof` keeps this in step with the object, so no second list of keys needs care. The
     * property name must differ from those of other features.
     */
    roomData: typeof texts;
  }
}
