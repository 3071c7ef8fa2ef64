import type { TextTable } from '../../../model/texts/texts-in';

/** What all public pages say. */
export const common = {
  home: { pt: 'Página inicial', es: 'Página de inicio', en: 'Home' },
  language: { pt: 'Idioma do site', es: 'Idioma del sitio', en: 'Site language' },
  pages: { pt: 'Páginas', es: 'Páginas', en: 'Pages' },
  menu: { pt: 'Menu', es: 'Menú', en: 'Menu' },
  dark: { pt: 'Modo escuro', es: 'Modo oscuro', en: 'Dark mode' },
  logIn: { pt: 'Entrar ou criar conta', es: 'Entrar o crear cuenta', en: 'Log in or sign up' },
  enter: { pt: 'Ir para a praça', es: 'Ir a la plaza', en: 'Go to the plaza' },
  walkIn: { pt: 'Visitar agora', es: 'Visitar ahora', en: 'Walk in now' },
  talk: { pt: 'Falar com a gente', es: 'Hablar con nosotros', en: 'Talk to us' },
  close: { pt: 'Fechar', es: 'Cerrar', en: 'Close' },
  previous: { pt: 'Anterior', es: 'Anterior', en: 'Previous' },
  next: { pt: 'Próximo', es: 'Siguiente', en: 'Next' },
  top: { pt: 'Voltar ao topo', es: 'Volver arriba', en: 'Back to top' },
  skip: { pt: 'Ir para o conteúdo', es: 'Ir al contenido', en: 'Skip to content' },

  rooms: { pt: 'Salas abertas agora', es: 'Salas abiertas ahora', en: 'Rooms you can visit right now' },
  events: { pt: 'Na agenda', es: 'En la agenda', en: 'Coming up' },
  eventsWait: {
    pt: 'A agenda está chegando.',
    es: 'La agenda está llegando.',
    en: 'The programme is on its way.',
  },

  contact: {
    pt: 'Conte o que você imagina',
    es: 'Cuéntanos qué imaginas',
    en: 'Tell us what you have in mind',
  },
  contactText: {
    pt: 'Uma pessoa lê e responde em até um dia útil.',
    es: 'Una persona lo lee y responde en un día hábil.',
    en: 'A person reads it and answers within a working day.',
  },
  callBack: { pt: 'A gente liga para você', es: 'Te llamamos', en: 'We’ll call you' },
  callBackText: {
    pt: 'Deixe seu contato e uma linha sobre o que procura.',
    es: 'Deja tu contacto y una línea sobre lo que buscas.',
    en: 'Leave your details and a line about what you’re after.',
  },
  name: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  email: { pt: 'E-mail', es: 'Correo', en: 'Email' },
  phone: { pt: 'Telefone', es: 'Teléfono', en: 'Phone' },
  subject: { pt: 'Assunto', es: 'Asunto', en: 'Subject' },
  comment: { pt: 'Mensagem', es: 'Mensaje', en: 'Message' },
  send: { pt: 'Enviar', es: 'Enviar', en: 'Send' },
  sent: {
    pt: '',
    es: 'Recibimos tu mensaje. Te respondemos pronto.',
    en: 'We’ve got your message and will answer soon.',
  },
  subscribed: {
    pt: '',
    es: 'Tu correo está en la lista.',
    en: 'Your address is on the list.',
  },
  failed: {
    pt: 'O envio não foi confirmado. O que você escreveu continua aqui: tente de novo daqui a pouco.',
    es: 'El envío no se confirmó. Lo que escribiste sigue aquí: inténtalo de nuevo en un rato.',
    en: 'We couldn’t confirm that it was sent. What you wrote is still here: try again in a moment.',
  },
  offline: {
    pt: 'Você está sem conexão. O que você escreveu continua aqui.',
    es: 'No tienes conexión. Lo que escribiste sigue aquí.',
    en: 'You’re offline. What you wrote is still here.',
  },
  wrong: {
    pt: 'Falta alguma coisa. Confira os campos e envie de novo.',
    es: 'Falta algo. Revisa los campos y envía de nuevo.',
    en: 'Something’s missing. Check the fields and send it again.',
  },

  news: { pt: 'A agenda no seu e-mail', es: 'La agenda en tu correo', en: 'The programme in your inbox' },
  newsText: {
    pt: 'Um e-mail por semana, com o que vai acontecer e onde.',
    es: 'Un correo por semana, con lo que va a pasar y dónde.',
    en: 'One email a week, with what’s on and where.',
  },
  subscribe: { pt: 'Assinar', es: 'Suscribirme', en: 'Subscribe' },
  newsVisit: {
    pt: 'Escolha um terreno, mobilie e chame os amigos.',
    es: 'Elige un terreno, amuéblalo e invita a tus amigos.',
    en: 'Pick a plot, furnish it and have friends over.',
  },
  newsTitle: { pt: 'Tenha um lugar seu', es: 'Ten un lugar tuyo', en: 'Have a place of your own' },
  newsMap: { pt: 'Ver os terrenos', es: 'Ver los terrenos', en: 'See the plots' },

  exit: { pt: 'Antes de ir', es: 'Antes de irte', en: 'Before you go' },
  exitText: {
    pt: 'Quer ver por dentro? Leva um clique e nenhum cadastro.',
    es: '¿Quieres verlo por dentro? Un clic, sin registro.',
    en: 'Want to see it from the inside? It takes one click and no sign-up.',
  },

  cookies: {
    pt: 'Guardamos no seu navegador o idioma, sua conta e o que você já viu. Nada vai para anunciantes.',
    es: 'Guardamos en tu navegador el idioma, tu cuenta y lo que ya viste. Nada llega a anunciantes.',
    en: 'We keep your language, your account and what you’ve seen in your browser. Nothing goes to advertisers.',
  },
  accept: { pt: 'Entendi', es: 'Entendido', en: 'Got it' },

  message: { pt: 'Falar pelo WhatsApp', es: 'Hablar por WhatsApp', en: 'Chat on WhatsApp' },
  messageText: {
    pt: 'Diga quem você é, e a conversa continua no WhatsApp.',
    es: 'Dinos quién eres, y la charla sigue en WhatsApp.',
    en: 'Say who you are, and we’ll go on talking on WhatsApp.',
  },
  messageGoing: { pt: '', es: 'Vas a pasar a WhatsApp.', en: 'You’re being taken to WhatsApp.' },
  messageOpen: { pt: 'Abrir o WhatsApp', es: 'Abrir WhatsApp', en: 'Open WhatsApp' },
  film: { pt: 'Um passeio pelas salas', es: 'Un paseo por las salas', en: 'A walk through the rooms' },

  footer: {
    pt: 'Lugares para visitar com outras pessoas, direto no navegador.',
    es: 'Lugares para visitar con otras personas, directo en el navegador.',
    en: 'Places to visit with other people, right in your browser.',
  },
} as const satisfies TextTable<string>;
