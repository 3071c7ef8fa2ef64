import { addTexts } from '../../texts/dictionary';

/** The panel of whoever looks after a room. */
export const texts = addTexts({
  CONTROL_ROOM: { pt: 'Som e filme da sala', es: 'Sonido y video de la sala', en: 'Sound and video here' },
  CONTROL_LOCKED: { pt: 'Sala trancada', es: 'Sala cerrada con llave', en: 'The room is locked' },
  CONTROL_LOCKED_HINT: {
    pt: 'Só entra quem tem a chave ou é convidado.',
    es: 'Solo entra quien tiene la llave o es invitado.',
    en: 'Only people with its key, or who are asked in, can enter.',
  },
  CONTROL_VOICES: { pt: 'Quem se ouve', es: 'Quién se oye', en: 'Who is heard' },
  CONTROL_NEAR: { pt: 'Quem está perto', es: 'Quien está cerca', en: 'Whoever is near' },
  CONTROL_NEAR_ME: {
    pt: 'Quem está perto, e eu em toda parte',
    es: 'Quien está cerca, y yo en todas partes',
    en: 'Whoever is near, and me everywhere',
  },
  CONTROL_ALL: { pt: 'Todos, em toda parte', es: 'Todos, en todas partes', en: 'Everybody, everywhere' },
  CONTROL_MUTE: { pt: 'Só eu', es: 'Solo yo', en: 'Only me' },
  CONTROL_FILM: { pt: 'Filme para todos', es: 'Video para todos', en: 'A video for everybody' },
  CONTROL_FILM_HINT: {
    pt: 'Endereço do YouTube ou de um vídeo. Vazio, nada passa.',
    es: 'Dirección de YouTube o de un video. Si está vacío, no se ve nada.',
    en: 'Address of a video, on YouTube or elsewhere. Empty: nothing is playing.',
  },
  CONTROL_FILM_WRONG: {
    pt: 'Use um endereço que comece com https://',
    es: 'Usa una dirección que empiece con https://',
    en: 'Use an address that begins with https://',
  },
  CONTROL_FILM_OWN: { pt: 'Vídeos desta sala', es: 'Videos de esta sala', en: 'This room’s videos' },
  CONTROL_FILM_BRING: { pt: 'Trazer um vídeo', es: 'Traer un video', en: 'Bring a video' },
  CONTROL_SHOW: { pt: 'Mostrar a todos', es: 'Mostrar a todos', en: 'Show everybody' },
  CONTROL_NOTICE: { pt: 'Aviso a todos', es: 'Aviso a todos', en: 'A notice to everybody' },
  CONTROL_SEND: { pt: 'Avisar', es: 'Avisar', en: 'Tell them' },
  CONTROL_DONE: { pt: 'Feito', es: 'Hecho', en: 'Done' },
  CONTROL_FAILED: {
    pt: 'Isso não deu certo. Tente outra vez.',
    es: 'Eso no salió bien. Inténtalo otra vez.',
    en: 'That didn’t work. Please try again.',
  },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    roomControl: typeof texts;
  }
}
