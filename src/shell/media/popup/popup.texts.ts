import { addTexts } from '../../texts/dictionary';

/** The small window that plays what is shown in the room. */
export const texts = addTexts({
  POPUP: { pt: 'O que passa na sala', es: 'Lo que se ve en la sala', en: 'Playing in the room' },
  POPUP_WATCH: { pt: 'Assistir', es: 'Ver', en: 'Watch' },
  POPUP_HEAR: { pt: 'Ouvir', es: 'Escuchar', en: 'Listen' },
  POPUP_SMALL: { pt: 'Só ouvir', es: 'Solo escuchar', en: 'Just listen' },
  POPUP_LARGE: { pt: 'Ver de novo', es: 'Volver a ver', en: 'Show again' },
  POPUP_WINDOW: { pt: 'Abrir em outra janela', es: 'Abrir en otra ventana', en: 'Open in a window' },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    mediaPopup: typeof texts;
  }
}
