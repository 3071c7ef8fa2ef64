import { addTexts } from './dictionary';

/** Header, footer and the pages that stand outside the worlds. */
export default addTexts({
  SITE_PLAZA: { pt: 'Ir para a praça', es: 'Ir a la plaza', en: 'Go to the plaza' },
  HOME: { pt: 'Página inicial', es: 'Página de inicio', en: 'Home' },
  SITE_LANGUAGE: { pt: 'Idioma do site', es: 'Idioma del sitio', en: 'Site language' },
  LOG_OUT_ASK: { pt: 'Quer sair da conta?', es: '¿Quieres cerrar sesión?', en: 'Log out?' },
  LOG_OUT_TEXT: {
    pt: 'Isso vale para todas as abas deste navegador.',
    es: 'Vale para todas las pestañas de este navegador.',
    en: 'This goes for every tab of this browser.',
  },
  SESSION_ENDED: {
    pt: 'Sua sessão terminou',
    es: 'Tu sesión terminó',
    en: 'Your session has ended',
  },
  SESSION_ENDED_TEXT: {
    pt: 'Entre de novo para continuar com a sua conta.',
    es: 'Entra de nuevo para seguir con tu cuenta.',
    en: 'Log in again to go on with your account.',
  },
  SESSION_RETURN: { pt: 'Entrar de novo', es: 'Entrar de nuevo', en: 'Log in again' },
  ACCOUNT_ELSEWHERE: {
    pt: 'Sua conta entrou em outro lugar',
    es: 'Tu cuenta entró en otro lugar',
    en: 'Your account came in somewhere else',
  },
  ACCOUNT_ELSEWHERE_TEXT: {
    pt: 'Ela está na mesma sala em outro aparelho ou em outra janela, e só pode estar lá uma vez. Por isso esta página saiu.',
    es: 'Está en la misma sala en otro dispositivo o en otra ventana, y solo puede estar allí una vez. Por eso esta página salió.',
    en: 'It’s in the same room on another device or in another window, and can only be there once. So this page left.',
  },
  LOG_OUT: { pt: 'Sair da conta', es: 'Cerrar sesión', en: 'Log out' },
  FOOTER_TEXT: {
    pt: 'Lugares para visitar com outras pessoas, direto no navegador.',
    es: 'Lugares para visitar con otras personas, directo en el navegador.',
    en: 'Places to visit with other people, right in your browser.',
  },
  FOOTER_PAGES: { pt: 'Mais páginas', es: 'Más páginas', en: 'More pages' },
  FOOTER_PLACES: { pt: 'Lugares de todos', es: 'Lugares de todos', en: 'Places people share' },
  FOOTER_EMAIL: {
    pt: 'Receba a agenda dos mundos por e-mail',
    es: 'Recibe la agenda de los mundos por correo',
    en: 'Get upcoming events by email',
  },
  FOOTER_SUBSCRIBE: { pt: 'Assinar', es: 'Suscribirme', en: 'Subscribe' },
  FOOTER_EMAIL_WRONG: {
    pt: 'Confira o e-mail: falta alguma coisa.',
    es: 'Revisa el correo: falta algo.',
    en: 'Check the email address: something’s missing.',
  },
  FOOTER_FAILED: {
    pt: 'Não conseguimos anotar seu e-mail. Tente mais tarde.',
    es: 'No pudimos anotar tu correo. Inténtalo más tarde.',
    en: 'We couldn’t save your email. Try again later.',
  },
  FOOTER_DONE: {
    pt: 'Pronto. A próxima agenda chega no seu e-mail.',
    es: 'Listo. La próxima agenda llega a tu correo.',
    en: 'Done. Look out for the next ones in your inbox.',
  },
});
