/*
 * Hands the phone's questions and notes about rooms to the shared dictionary as the module loads,
 * so importing it is enough. Each key has its text in Portuguese, Spanish and English. Two of them
 * are halves around a number and need their spaces and stops: with 4 people they read "People in
 * the room: 4. Go in?".
 */
import { addTexts } from '../texts/dictionary';

/** What the phone asks about rooms. */
export const texts = addTexts({
  FAVORITE_ROOM_SCREEN_8: { pt: 'Você está aqui', es: 'Estás aquí', en: 'You’re here' },
  FAVORITE_ROOM_SCREEN_9: {
    pt: 'Esta é a sala em que você está agora.',
    es: 'Esta es la sala en la que estás ahora.',
    en: 'This is the room you’re in.',
  },
  FAVORITE_ROOM_SCREEN_10: {
    pt: 'Quer ir para esta sala?',
    es: '¿Quieres ir a esta sala?',
    en: 'Go to this room?',
  },
  FAVORITE_ROOM_SCREEN_11: {
    pt: 'Tirar dos favoritos?',
    es: '¿Quitar de favoritos?',
    en: 'Remove from favourites?',
  },
  FAVORITE_ROOM_SCREEN_12: {
    pt: 'A sala continua existindo, só sai da sua lista.',
    es: 'La sala sigue existiendo, solo sale de tu lista.',
    en: 'The room stays; it just leaves your list.',
  },
  FAVORITE_ROOM_SCREEN_13: { pt: 'Mudar o nome', es: 'Cambiar el nombre', en: 'Rename' },
  FAVORITE_ROOM_SCREEN_14: {
    pt: 'Só você vê este nome.',
    es: 'Solo tú ves este nombre.',
    en: 'Only you see this name.',
  },
  /** Before and after how many people are there. */
  FAVORITE_ROOM_SCREEN_17: {
    pt: 'Pessoas na sala: ',
    es: 'Personas en la sala: ',
    en: 'People in the room: ',
  },
  FAVORITE_ROOM_SCREEN_18: { pt: '. Quer entrar?', es: '. ¿Quieres entrar?', en: '. Go in?' },
});

/**
 * Adds these keys to the shared type of texts; it exists for type checking alone and leaves
 * nothing at run time.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    phone: typeof texts;
  }
}
