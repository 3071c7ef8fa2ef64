/*
 * Hands addTexts the wording for the card's editor in three languages as soon as the module is
 * imported. The limit of 2 GB is written out in ADVERT_NO_FILM, while the check in the component
 * compares with LARGEST, so a change of that limit has to be made in these sentences too.
 */
import { addTexts } from '../../texts/dictionary';

/** A card's own picture, film and words. */
export const texts = addTexts({
  ADVERT_HEADING: { pt: 'O cartão do lugar', es: 'La tarjeta del lugar', en: 'The place’s card' },
  ADVERT_DESCRIPTION: { pt: 'Descrição', es: 'Descripción', en: 'Description' },
  ADVERT_WORDS: { pt: 'Palavras-chave', es: 'Palabras clave', en: 'Keywords' },
  ADVERT_PICTURE: { pt: 'Escolher outra foto', es: 'Elegir otra foto', en: 'Choose another picture' },
  ADVERT_CROP: { pt: 'Usar este recorte', es: 'Usar este recorte', en: 'Use this part' },
  ADVERT_NO_PICTURE: {
    pt: 'Isto não é uma imagem que o navegador conheça.',
    es: 'Esto no es una imagen que el navegador conozca.',
    en: 'This isn’t a picture the browser knows.',
  },
  ADVERT_FILM: { pt: 'Endereço do vídeo', es: 'Dirección del video', en: 'Address of the film' },
  ADVERT_SEND_FILM: { pt: 'Enviar um vídeo MP4', es: 'Subir un video MP4', en: 'Upload an MP4 film' },
  ADVERT_NO_FILM: {
    pt: 'Escolha um arquivo MP4 de até 2 GB.',
    es: 'Elige un archivo MP4 de hasta 2 GB.',
    en: 'Choose an MP4 file of up to 2 GB.',
  },
  ADVERT_SAVED: { pt: 'Salvo', es: 'Guardado', en: 'Saved' },
});

/**
 * Adds the keys to FeatureTexts for the type checker; nothing of it remains at run time.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    advertising: typeof texts;
  }
}
