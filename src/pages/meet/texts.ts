/*
 * Holds what the meeting page says in Portuguese, Spanish and English, and has textsIn pick by the
 * page's language when the module loads. The page's main script writes most words into elements by
 * key, and uses a few directly, such as the title and the notices after copying. The language is
 * settled once, so a change of it reaches these words only when the page loads again.
 */
import { PRODUCT } from '../../model/platform';
import { textsIn } from '../../model/texts/texts-in';
import { language } from '../play/language';

/**
 * The keys are also what data-text and data-label attributes name, and the compiler doesn't see
 * those: whoever renames a key has to change the markup with it. The about text serves twice, as
 * the page's description and as the words of a tweet. It and the greeting stay plain text here,
 * because the main script encodes them before they go into an address.
 */
export const texts = textsIn(language, {
  title: { pt: 'Encontro aberto', es: 'Encuentro abierto', en: 'Open meeting' },
  lead: {
    pt: 'Entre por vídeo, veja o que passa e chame quem você quiser.',
    es: 'Entra por video, mira lo que se transmite y llama a quien quieras.',
    en: 'Join by video, watch what is on, and ask in whomever you like.',
  },
  about: {
    pt: 'Um encontro aberto a todos: converse por vídeo, veja o que passa e chame seus amigos.',
    es: 'Un encuentro abierto a todos: conversa por video, mira lo que se transmite y llama a tus amigos.',
    en: 'A meeting open to everybody: talk by video, watch what is on, and bring your friends.',
  },
  greeting: {
    pt: `Olá, ${PRODUCT}! Quero saber mais sobre o Metaverso`,
    es: `¡Hola, ${PRODUCT}! Quiero saber más sobre el Metaverso`,
    en: `Hello, ${PRODUCT}! I’d like to know more about the Metaverse`,
  },
  menu: { pt: 'Menu', es: 'Menú', en: 'Menu' },
  home: { pt: 'Início', es: 'Inicio', en: 'Home' },
  world: { pt: 'Ir para o mundo', es: 'Ir al mundo', en: 'Go to the world' },
  meeting: { pt: 'Só a reunião', es: 'Solo la reunión', en: 'The meeting alone' },
  share: { pt: 'Compartilhar', es: 'Compartir', en: 'Share' },
  copy: { pt: 'Copiar o endereço', es: 'Copiar la dirección', en: 'Copy the address' },
  copied: { pt: 'URL copiada!', es: '¡Dirección copiada!', en: 'Address copied!' },
  notCopied: {
    pt: 'O navegador não deixou copiar. O endereço está na barra dele.',
    es: 'El navegador no dejó copiar. La dirección está en su barra.',
    en: 'The browser didn’t let us copy. You find the address in its bar.',
  },
  video: { pt: 'Reunião por vídeo', es: 'Reunión por video', en: 'Video meeting' },
  film: { pt: 'Transmissão', es: 'Transmisión', en: 'On air' },
  chat: { pt: 'Perguntas', es: 'Preguntas', en: 'Questions' },
  close: { pt: 'Fechar', es: 'Cerrar', en: 'Close' },
  write: { pt: 'Escreva sua pergunta', es: 'Escribe tu pregunta', en: 'Write your question' },
  send: { pt: 'Enviar', es: 'Enviar', en: 'Send' },
  hello: {
    pt: 'Oi! O que você quer saber?',
    es: '¡Hola! ¿Qué quieres saber?',
    en: 'Hi! What would you like to know?',
  },
  askWhat: { pt: 'O que é isto?', es: '¿Qué es esto?', en: 'What is this?' },
  what: {
    pt: 'Um encontro aberto: quem tem o endereço entra na mesma reunião por vídeo.',
    es: 'Un encuentro abierto: quien tiene la dirección entra en la misma reunión por video.',
    en: 'An open meeting: everybody with the address joins the same video call.',
  },
  askHow: { pt: 'Como eu entro?', es: '¿Cómo entro?', en: 'How do I join?' },
  how: {
    pt: 'Aperte “Entrar na reunião”. Você não precisa de conta, só de câmera ou microfone.',
    es: 'Pulsa “Entrar en la reunión”. No necesitas cuenta, solo cámara o micrófono.',
    en: 'Press “Join the meeting”. You need no account, just a camera or a microphone.',
  },
  askTalk: {
    pt: 'Quero falar com alguém',
    es: 'Quiero hablar con alguien',
    en: 'I’d like to talk to somebody',
  },
  talk: {
    pt: 'Nossa equipe responde por mensagem:',
    es: 'Nuestro equipo responde por mensaje:',
    en: 'Our team answers by message:',
  },
  open: { pt: 'Abrir a conversa', es: 'Abrir la conversación', en: 'Open the conversation' },
});

/**
 * Follows from the keys above, so a new text extends it by itself. The main script casts attribute
 * values to this type, which checks nothing at run time.
 */
export type Said = keyof typeof texts;
