/*
 * Adds the texts of the room's media window, the street view and the dialog for outside pages, in
 * Portuguese, Spanish and English. They are added when the module is first imported, so a
 * component can import it for that effect alone, as ExternalLinkModal does.
 */
import { addTexts } from '../../texts/dictionary';

/** The small window that plays what is shown in the room. */
export const texts = addTexts({
  POPUP: { pt: 'O que passa na sala', es: 'Lo que se ve en la sala', en: 'Playing in the room' },
  POPUP_WATCH: { pt: 'Assistir', es: 'Ver', en: 'Watch' },
  POPUP_HEAR: { pt: 'Ouvir', es: 'Escuchar', en: 'Listen' },
  POPUP_SMALL: { pt: 'Recolher', es: 'Plegar', en: 'Fold up' },
  POPUP_LARGE: { pt: 'Ver de novo', es: 'Volver a ver', en: 'Show again' },
  POPUP_STREET: {
    pt: 'Vista da rua. Arraste para olhar em volta.',
    es: 'Vista de la calle. Arrastra para mirar alrededor.',
    en: 'Street view. Drag to look around.',
  },
  POPUP_FORWARD: { pt: 'Seguir pela rua', es: 'Seguir por la calle', en: 'Go on' },
  POPUP_BACKWARD: { pt: 'Voltar pela rua', es: 'Volver por la calle', en: 'Go back' },
  POPUP_NO_STREET: {
    pt: 'Não há vista da rua neste lugar.',
    es: 'No hay vista de la calle en este lugar.',
    en: 'There’s no street view of this place.',
  },
  LINK_PAGE: { pt: 'Página', es: 'Página', en: 'Page' },
  LINK_LARGE: { pt: 'Tela cheia', es: 'Pantalla completa', en: 'Full size' },
  LINK_SMALL: { pt: 'Tamanho normal', es: 'Tamaño normal', en: 'Normal size' },
  LINK_NONE: {
    pt: 'Aqui não há página para abrir.',
    es: 'Aquí no hay página para abrir.',
    en: 'There is no page to open here.',
  },
  POPUP_WINDOW: { pt: 'Abrir em outra janela', es: 'Abrir en otra ventana', en: 'Open in a window' },
});

/**
 * The type is taken from texts, so a key added above needs no second entry here. The name
 * mediaPopup must not be used for other texts, since merged interfaces allow no property with two
 * different types.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    mediaPopup: typeof texts;
  }
}
