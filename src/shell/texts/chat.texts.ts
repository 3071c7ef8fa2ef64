import { addTexts } from './dictionary';

/** What people in a room write to each other. */
export default addTexts({
  CHAT: { pt: 'Conversa por texto', es: 'Conversación por texto', en: 'Chat' },
  CHAT_WRITE: {
    pt: 'Escreva para quem está perto',
    es: 'Escribe a quien esté cerca',
    en: 'Write to people nearby',
  },
  CHAT_WRITE_CALL: {
    pt: 'Escreva para quem está na ligação',
    es: 'Escribe a quien está en la llamada',
    en: 'Write to the people in the call',
  },
  CHAT_OUTSIDE: {
    pt: 'Não foi enviado: a conversa desta sala é de quem está dentro. Toque a campainha para participar.',
    es: 'No se envió: la conversación de esta sala es de quienes están dentro. Toca el timbre para participar.',
    en: 'Not sent: this room’s chat is for the people inside. Ring the bell to join.',
  },
  CHAT_SEND: { pt: 'Enviar', es: 'Enviar', en: 'Send' },
  CHAT_TRANSCRIBE: {
    pt: 'Transcrever minha fala',
    es: 'Transcribir lo que digo',
    en: 'Transcribe what I say',
  },
  CHAT_TRANSCRIBE_END: { pt: 'Parar de transcrever', es: 'Dejar de transcribir', en: 'Stop transcribing' },
  CHAT_SAVE: { pt: 'Baixar a conversa', es: 'Descargar la conversación', en: 'Download the conversation' },
});
