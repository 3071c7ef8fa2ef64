/*
 * Hands the words of the feed to addTexts in Portuguese, Spanish and English as soon as the module
 * is first loaded, so it has to be imported before a screen looks up a FEED_ key. Each entry
 * carries all three languages. The entries for views and likes hold two forms parted by a bar, the
 * one for a single thing first, as in 'view|views'; the Spanish 'me gusta|me gusta' repeats itself
 * so that it has two as well. Posts and followers have a key for each form instead. The type of
 * the result feeds the declaration at the end.
 */
import { addTexts } from '../texts/dictionary';

/** The feed of places, its cards and profiles. */
export const texts = addTexts({
  FEED_PAGE: { pt: 'Lugares de todo mundo', es: 'Lugares de todos', en: 'Everybody’s places' },
  FEED_FEED: { pt: 'Lugares', es: 'Lugares', en: 'Places' },
  FEED_PROFILE: { pt: 'Perfil', es: 'Perfil', en: 'Profile' },
  FEED_MAKE: { pt: 'Criar um lugar', es: 'Crear un lugar', en: 'Make a place' },
  FEED_WORLD: { pt: 'O mundo desta página', es: 'El mundo de esta página', en: 'The world on this page' },
  FEED_WHOLE: { pt: 'Ver em tela cheia', es: 'Ver a pantalla completa', en: 'Show it whole' },
  FEED_BACK: { pt: 'Voltar aos lugares', es: 'Volver a los lugares', en: 'Back to the places' },
  FEED_NEW_WINDOW: {
    pt: 'Abrir em outra janela',
    es: 'Abrir en otra ventana',
    en: 'Open in another window',
  },
  FEED_GONE: {
    pt: 'Este lugar não existe mais.',
    es: 'Este lugar ya no existe.',
    en: 'This place is no longer there.',
  },
  FEED_NOT_FOUND: {
    pt: 'Não conseguimos abrir este lugar. Confira a internet e tente de novo.',
    es: 'No pudimos abrir este lugar. Revisa la conexión e inténtalo de nuevo.',
    en: 'We couldn’t open this place. Check your connection and try again.',
  },
  FEED_EMPTY: { pt: 'Nenhum lugar ainda', es: 'Todavía no hay lugares', en: 'No places yet' },
  FEED_EMPTY_TEXT: {
    pt: 'Crie o primeiro com algumas fotos em 360°.',
    es: 'Crea el primero con unas fotos en 360°.',
    en: 'Make the first one from a few 360° pictures.',
  },
  FEED_ENTER: { pt: 'Visitar', es: 'Visitar', en: 'Visit' },
  FEED_LOOK: { pt: 'Ver e comentar', es: 'Ver y comentar', en: 'Look and comment' },
  FEED_VIEWS: { pt: 'visita|visitas', es: 'visita|visitas', en: 'view|views' },
  FEED_LIKES: { pt: 'curtida|curtidas', es: 'me gusta|me gusta', en: 'like|likes' },
  FEED_PEEK: { pt: 'Espiar', es: 'Echar un vistazo', en: 'Peek inside' },
  FEED_LIKE: { pt: 'Curtir', es: 'Me gusta', en: 'Like' },
  FEED_EDIT: { pt: 'Editar o cartão', es: 'Editar la tarjeta', en: 'Edit the card' },
  FEED_COMMENTS: { pt: 'Comentários', es: 'Comentarios', en: 'Comments' },
  FEED_NO_COMMENTS: {
    pt: 'Ninguém comentou ainda.',
    es: 'Nadie ha comentado todavía.',
    en: 'Nobody has said anything yet.',
  },
  FEED_EARLIER: {
    pt: 'Ver comentários anteriores',
    es: 'Ver comentarios anteriores',
    en: 'See earlier comments',
  },
  FEED_COMMENT: { pt: 'Seu comentário', es: 'Tu comentario', en: 'Your comment' },
  FEED_SEND: { pt: 'Comentar', es: 'Comentar', en: 'Comment' },
  FEED_NEEDS_ACCOUNT: {
    pt: 'Com uma conta você comenta lugares e segue quem os faz.',
    es: 'Con una cuenta comentas lugares y sigues a quien los hace.',
    en: 'With an account you can comment on places and follow those who make them.',
  },
  FEED_NOT_SENT: {
    pt: 'Não conseguimos guardar. Tente de novo.',
    es: 'No pudimos guardarlo. Inténtalo de nuevo.',
    en: 'We couldn’t save it. Try again.',
  },
  FEED_FILM: { pt: 'Vídeo do lugar', es: 'Video del lugar', en: 'A film of the place' },
  FEED_ADVERT: { pt: 'Anúncio', es: 'Anuncio', en: 'Advert' },
  FEED_FOLLOW: { pt: 'Seguir', es: 'Seguir', en: 'Follow' },
  FEED_FOLLOWING: { pt: 'Seguindo', es: 'Siguiendo', en: 'Following' },
  FEED_POST: { pt: 'Publicação', es: 'Publicación', en: 'Post' },
  FEED_POSTS: { pt: 'Publicações', es: 'Publicaciones', en: 'Posts' },
  FEED_FOLLOWER: { pt: 'Seguidor', es: 'Seguidor', en: 'Follower' },
  FEED_FOLLOWERS: { pt: 'Seguidores', es: 'Seguidores', en: 'Followers' },
  FEED_FOLLOWS: { pt: 'Segue', es: 'Sigue a', en: 'Follows' },
  FEED_NO_POSTS: { pt: 'Nada publicado ainda', es: 'Nada publicado todavía', en: 'Nothing posted yet' },
  FEED_NOBODY: { pt: 'Ninguém ainda', es: 'Nadie todavía', en: 'Nobody yet' },
  FEED_NO_PROFILE: {
    pt: 'Seu perfil começa com uma conta',
    es: 'Tu perfil empieza con una cuenta',
    en: 'Your profile begins with an account',
  },
  FEED_NO_PROFILE_TEXT: {
    pt: 'Com ela você publica lugares, comenta e segue pessoas.',
    es: 'Con ella publicas lugares, comentas y sigues a personas.',
    en: 'With one you post places, comment and follow people.',
  },
  FEED_NO_SUCH: {
    pt: 'Não encontramos este perfil',
    es: 'No encontramos este perfil',
    en: 'We can’t find this profile',
  },
});

/**
 * Widens a module that exists already instead of declaring a new one, which TypeScript does only
 * because this file has imports and exports of its own. The path has to lead to the real keys
 * module. Nothing of this block is left at run time: it makes the keys known to the type checker,
 * while the call above brings in the words.
 */
declare module '../texts/keys' {
  // Interfaces of one name merge, so each feature can add its own member here without touching a
  // common list. The name has to stay the same as in the keys module, or a separate interface
  // would come into being.
  interface FeatureTexts {
    /**
     * The member's name has to differ from those of other features: two merged members of one name
     * and different types don't compile. Taking the type from the constant spares a second list of
     * keys.
     */
    social: typeof texts;
  }
}
