/*
 * Holds the words of the peer call page in three languages, from which textsIn picks by the page's
 * language when the module loads.
 */
import { textsIn } from '../../model/texts/texts-in';
import { language } from '../play/language';

/**
 * The topic texts end in a space on purpose: Demo appends the topic's name right behind them. The
 * lost text is what Demo shows when the call could not begin.
 */
export const texts = textsIn(language, {
  title: {
    pt: 'Vídeo de navegador a navegador',
    es: 'Video de navegador a navegador',
    en: 'Video from browser to browser',
  },
  topic: { pt: 'Sala/assunto: ', es: 'Sala/tema: ', en: 'Room/topic: ' },
  others: { pt: 'Quem mais está aqui', es: 'Quién más está aquí', en: 'Who else is here' },
  alone: {
    pt: 'Por enquanto só você está aqui. Abra esta página em outra janela ou mande o endereço a alguém.',
    es: 'Por ahora solo estás tú. Abre esta página en otra ventana o envía la dirección a alguien.',
    en: 'Only you are here so far. Open this page in another window, or send somebody its address.',
  },
  me: { pt: 'Sua câmera', es: 'Tu cámara', en: 'Your camera' },
  lost: {
    pt: 'Sem conexão. Abra a página outra vez daqui a pouco.',
    es: 'Sin conexión. Vuelve a abrir la página en un momento.',
    en: 'There is no connection. Please open the page again in a moment.',
  },
});
