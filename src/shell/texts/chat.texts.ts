import { addTexts } from './dictionary';

/** What people in a room write to each other. */
export default addTexts({
  CHAT: { pt: 'Conversa por texto', es: 'Conversación por texto', en: 'Chat' },
  CHAT_WRITE: {
    pt: 'Escreva para quem está perto',
    es: 'Escribe a quien esté cerca',
    en: 'Write to people nearby',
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
