/*
 * Puts the words around a talk into the dictionary, each in Portuguese, Spanish and English. The
 * modal, the popup page and the media page import this for its effect alone and then look the
 * texts up by key, so a renamed key has to be changed in those places too. Some lines have more
 * than one use: NPC_FAILED is a warning when a choice fails, and also what the character says when
 * it is asked too often. NPC_TIED_STAY and NPC_TIED_LATER label the two buttons that leave() tells
 * apart, so their meanings must not be swapped.
 */
import { addTexts } from '../texts/dictionary';

/** Talking with characters. */
export const texts = addTexts({
  NPC_SEARCHING: { pt: 'buscando', es: 'buscando', en: 'just a moment' },
  NPC_PAGE: { pt: 'Conversa', es: 'Charla', en: 'Conversation' },
  SHOP_PAGE: { pt: 'Loja', es: 'Tienda', en: 'Shop' },
  NPC_SHOP: { pt: 'Para levar para casa', es: 'Para llevar a casa', en: 'To take home' },
  NPC_BACK: { pt: 'Perguntas anteriores', es: 'Preguntas anteriores', en: 'Earlier questions' },
  NPC_LEAVE: { pt: 'Encerrar conversa', es: 'Terminar la charla', en: 'End conversation' },
  NPC_CHOICES: { pt: 'O que dizer', es: 'Qué decir', en: 'What to say' },
  NPC_FAR: { pt: 'Você está longe da interação', es: 'Estás demasiado lejos', en: 'You’re too far away' },
  NPC_FAR_TEXT: { pt: 'Se aproxime para interagir', es: 'Acércate para hablar', en: 'Come closer to talk' },
  NPC_TIED: { pt: 'Falha', es: 'Todavía no', en: 'Not yet' },
  NPC_TIED_TEXT: {
    pt: 'Você não pode pular essa conversa pois está associada a uma tarefa. Responda as perguntas para poder continuar.',
    es: 'Esta charla es parte de una tarea. Responde las preguntas para continuar.',
    en: 'This conversation is part of a task. Answer the questions to go on.',
  },
  NPC_TIED_STAY: { pt: 'Continuar conversando', es: 'Seguir charlando', en: 'Keep talking' },
  NPC_TIED_LATER: { pt: 'Deixar para depois', es: 'Dejarlo para después', en: 'Leave it for later' },
  NPC_ASK: { pt: 'Pergunte o que quiser', es: 'Pregunta lo que quieras', en: 'Ask anything' },
  NPC_SEND: { pt: 'Perguntar', es: 'Preguntar', en: 'Ask' },
  NPC_SPEAK: { pt: 'Perguntar por voz', es: 'Preguntar con la voz', en: 'Ask by voice' },
  NPC_ALOUD: { pt: 'Ouvir as respostas', es: 'Escuchar las respuestas', en: 'Hear the answers' },
  NPC_QUIET: { pt: 'Parar de ler em voz alta', es: 'Dejar de leer en voz alta', en: 'Stop reading aloud' },
  NPC_VIDEO: { pt: 'Abrir o vídeo', es: 'Abrir el video', en: 'Open the video' },
  NPC_NOT_UNDERSTOOD: {
    pt: 'Desculpe mas eu não entendi a pergunta. Pode repetir por favor?',
    es: 'Perdona, no entendí la pregunta. ¿Me la repites?',
    en: 'Sorry, I didn’t understand the question. Could you say it again?',
  },
  NPC_FAILED: {
    pt: 'Não deu certo agora. Tente de novo daqui a pouco.',
    es: 'No funcionó. Inténtalo de nuevo en un momento.',
    en: 'That didn’t work. Try again in a moment.',
  },
  NPC_POPUP_WAIT: { pt: 'Abrindo', es: 'Abriendo', en: 'Opening' },
  NPC_SHOP_EMPTY: { pt: 'Nada à venda agora', es: 'Nada a la venta ahora', en: 'Nothing for sale right now' },
  MEDIA_AGAIN: { pt: 'Conversar de novo', es: 'Charlar otra vez', en: 'Talk again' },
  MEDIA_NOBODY: { pt: 'Ninguém fala aqui', es: 'Aquí no habla nadie', en: 'Nobody speaks here' },
  MEDIA_NOBODY_TEXT: {
    pt: 'Abra esta página pela coisa da sala, com a sua conta.',
    es: 'Abre esta página desde la cosa de la sala, con tu cuenta.',
    en: 'Open this page from the thing in the room, with your own account.',
  },
});

/**
 * Exists for the type checker only and leaves nothing at run time. The interface is merged from
 * the features that declare a part of it, so the name npcTalk must not be used by another one with
 * a different type. Because the type is taken from texts, a key added above is known here without
 * a second list.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    npcTalk: typeof texts;
  }
}
