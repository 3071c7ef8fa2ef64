import { addTexts } from '../texts/dictionary';

/** Pages that talk to a social network and a calendar. */
export const texts = addTexts({
  SOCIAL_TITLE: { pt: 'Suas redes', es: 'Tus redes', en: 'Your networks' },
  SOCIAL_TEXT: {
    pt: 'Conecte sua conta e veja aqui o que suas páginas publicaram.',
    es: 'Conecta tu cuenta y mira aquí lo que publicaron tus páginas.',
    en: 'Connect your account to see here what your pages have posted.',
  },
  SOCIAL_CONNECT: { pt: 'Conectar minha conta', es: 'Conectar mi cuenta', en: 'Connect my account' },
  SOCIAL_PAGES: { pt: 'Escolha uma página', es: 'Elige una página', en: 'Choose a page' },
  SOCIAL_NO_ACCOUNT: {
    pt: 'não encontramos uma conta profissional ligada a esta página.',
    es: 'no encontramos una cuenta profesional vinculada a esta página.',
    en: 'we couldn’t find a business account linked to this page.',
  },
  SOCIAL_EXAMPLE: { pt: 'Página de exemplo', es: 'Página de ejemplo', en: 'Example page' },
  SOCIAL_LIKES: { pt: 'curtida|curtidas', es: 'me gusta|me gusta', en: 'like|likes' },
  SOCIAL_COMMENTS: { pt: 'comentário|comentários', es: 'comentario|comentarios', en: 'comment|comments' },
  SOCIAL_UNREACHABLE: {
    pt: 'A rede social não respondeu. Tente mais tarde.',
    es: 'La red social no respondió. Inténtalo más tarde.',
    en: 'The social network didn’t answer. Try again later.',
  },
  CALENDAR_TITLE: { pt: 'Sua agenda', es: 'Tu agenda', en: 'Your calendar' },
  CALENDAR_IN: { pt: 'Conectar a agenda', es: 'Conectar la agenda', en: 'Connect calendar' },
  CALENDAR_NEXT: { pt: 'Próximos eventos:', es: 'Próximos eventos:', en: 'Upcoming events:' },
  CALENDAR_NONE: {
    pt: 'Nenhum evento por vir.',
    es: 'No hay eventos próximos.',
    en: 'No upcoming events found.',
  },
  CALENDAR_OUT: { pt: 'Desconectar', es: 'Desconectar', en: 'Disconnect' },
});

declare module '../texts/keys' {
  interface FeatureTexts {
    integration: typeof texts;
  }
}
