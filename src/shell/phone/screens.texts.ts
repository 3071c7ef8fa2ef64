/*
 * Registers the texts of the phone's screens in Portuguese, Spanish and English as soon as the
 * module is loaded. A component that needs them must therefore have this module loaded, which is
 * why the calendar modal imports it without taking a name from it. Components ask for a text by
 * its key, so renaming a key means changing the templates and calls that use it. Some entries are
 * halves of a sentence: `QUESTIONS_FROM` ends in a blank because a name is joined directly to it,
 * and trimming it would give "Question fromAna".
 */
import { addTexts } from '../texts/dictionary';

/** The phone's screens. */
export const texts = addTexts({
  BAR_PHONE: { pt: 'Celular', es: 'Celular', en: 'Phone' },
  PHONE: { pt: 'Celular', es: 'Celular', en: 'Phone' },
  PHONE_BACK: { pt: 'Voltar', es: 'Volver', en: 'Back' },
  PHONE_HOME: { pt: 'Tela inicial', es: 'Pantalla de inicio', en: 'Home screen' },
  PHONE_ME: { pt: 'Ver meu perfil', es: 'Ver mi perfil', en: 'See my profile' },
  PHONE_TODAY: { pt: 'Hoje', es: 'Hoy', en: 'Today' },
  PHONE_TALKS: { pt: 'Conversas', es: 'Chats', en: 'Chats' },
  PERSON_NAMELESS: { pt: 'Sem nome', es: 'Sin nombre', en: 'No name' },
  PHONE_CONTACTS: { pt: 'Contatos', es: 'Contactos', en: 'Contacts' },
  PHONE_PEOPLE: { pt: 'Quem está aqui', es: 'Quién está aquí', en: 'Who’s here' },
  PHONE_NOTICES: { pt: 'Avisos', es: 'Avisos', en: 'Notices' },
  PHONE_AGENDA: { pt: 'Agenda', es: 'Agenda', en: 'Agenda' },
  PHONE_QUESTS: { pt: 'Missões', es: 'Misiones', en: 'Quests' },
  PHONE_ROOMS: { pt: 'Salas favoritas', es: 'Salas favoritas', en: 'Favourite rooms' },
  PHONE_GALLERY: { pt: 'Fotos', es: 'Fotos', en: 'Photos' },
  PHONE_LEVEL: { pt: 'Nível', es: 'Nivel', en: 'Level' },
  PHONE_ATTENDEES: { pt: 'Participantes', es: 'Participantes', en: 'Attendees' },
  /** Both stand before a name. */
  ATTENDEES_CAME: { pt: 'Quem veio ·', es: 'Quién vino ·', en: 'Who came ·' },
  ATTENDEES_JOINED: { pt: 'Quem já entrou ·', es: 'Quién ha entrado ·', en: 'Who has been in ·' },
  ATTENDEES_NOBODY: { pt: 'Ninguém mais ainda', es: 'Nadie más todavía', en: 'Nobody else yet' },
  ATTENDEES_NOBODY_TEXT: {
    pt: 'Quem esteve no evento vê aqui quem mais veio.',
    es: 'Quien estuvo en el evento ve aquí quién más vino.',
    en: 'Whoever was at the event sees here who else came.',
  },
  PHONE_QUESTIONS: { pt: 'Perguntas', es: 'Preguntas', en: 'Questions' },
  PHONE_BROADCAST: { pt: 'Aviso à sala', es: 'Aviso a la sala', en: 'Tell the room' },
  PHONE_ROOM_EDIT: { pt: 'Editar a sala', es: 'Editar la sala', en: 'Edit the room' },
  PHONE_NOT_FOUND: { pt: 'Ninguém com esse nome', es: 'Nadie con ese nombre', en: 'Nobody by that name' },

  PHONE_GUEST: { pt: 'Você está como visitante', es: 'Estás como visitante', en: 'You’re here as a guest' },
  PHONE_GUEST_TEXT: {
    pt: 'Com uma conta, isto fica guardado para a próxima visita.',
    es: 'Con una cuenta, esto queda guardado para la próxima visita.',
    en: 'With an account, this is kept for your next visit.',
  },

  HOME_NEXT: { pt: 'Está na sua agenda', es: 'Está en tu agenda', en: 'On your agenda' },
  HOME_QUIET: { pt: 'Tudo em dia', es: 'Todo al día', en: 'All caught up' },
  HOME_QUIET_TEXT: {
    pt: 'Veja quem está por aqui.',
    es: 'Mira quién anda por aquí.',
    en: 'See who’s around.',
  },

  PHONE_READ: { pt: 'Ler', es: 'Leer', en: 'Read' },
  /** Before a name. */
  PHONE_NEW_MESSAGE: { pt: 'Nova mensagem de ', es: 'Nuevo mensaje de ', en: 'New message from ' },
  PHONE_PICTURE: { pt: 'Foto', es: 'Foto', en: 'Photo' },
  PHONE_VOICE: { pt: 'Mensagem de voz', es: 'Mensaje de voz', en: 'Voice note' },
  PHONE_FILE: { pt: 'Arquivo', es: 'Archivo', en: 'File' },
  PHONE_ATTACH: { pt: 'Enviar foto ou arquivo', es: 'Enviar foto o archivo', en: 'Send a photo or file' },
  PHONE_SENDING: { pt: 'Enviando', es: 'Enviando', en: 'Sending' },
  PHONE_NOT_SENT: {
    pt: 'Não foi enviada. Tentar de novo',
    es: 'No se envió. Intentar de nuevo',
    en: 'Not sent. Try again',
  },
  TALKS_OWN: { pt: 'Você:', es: 'Tú:', en: 'You:' },
  TALKS_UNREAD: { pt: 'Não lida', es: 'Sin leer', en: 'Unread' },
  TALKS_EMPTY: { pt: 'Nenhuma conversa ainda', es: 'Todavía no hay chats', en: 'No chats yet' },
  TALKS_EMPTY_TEXT: {
    pt: 'Escolha alguém e diga oi.',
    es: 'Elige a alguien y saluda.',
    en: 'Pick somebody and say hi.',
  },
  CHAT_EMPTY: { pt: 'Comece a conversa', es: 'Empieza la conversación', en: 'Start the conversation' },
  CHAT_EMPTY_TEXT: {
    pt: 'Só vocês dois leem o que escrevem aqui.',
    es: 'Solo ustedes dos leen lo que escriben aquí.',
    en: 'Only the two of you read what you write here.',
  },
  VOICE_RECORD: { pt: 'Gravar mensagem de voz', es: 'Grabar mensaje de voz', en: 'Record a voice note' },
  VOICE_RECORDING: { pt: 'Gravando', es: 'Grabando', en: 'Recording' },
  VOICE_DROP: { pt: 'Descartar a gravação', es: 'Descartar la grabación', en: 'Discard the recording' },
  VOICE_PLAY: { pt: 'Ouvir', es: 'Escuchar', en: 'Play' },
  VOICE_PAUSE: { pt: 'Pausar', es: 'Pausar', en: 'Pause' },
  VOICE_TOO_SHORT: {
    pt: 'Curta demais: fale por mais de dois segundos.',
    es: 'Muy corto: habla más de dos segundos.',
    en: 'Too short: speak for more than two seconds.',
  },
  VOICE_NO_MICROPHONE: {
    pt: 'Permita o microfone para gravar.',
    es: 'Permite el micrófono para grabar.',
    en: 'Allow your microphone to record.',
  },

  CONTACTS_EMPTY: { pt: 'Nenhum contato ainda', es: 'Todavía no hay contactos', en: 'No contacts yet' },
  CONTACTS_EMPTY_TEXT: {
    pt: 'Conheça alguém na sala e toque em “Trocar contatos”.',
    es: 'Conoce a alguien en la sala y toca “Intercambiar contactos”.',
    en: 'Meet somebody in the room and tap “Swap contacts”.',
  },
  PEOPLE_EMPTY: { pt: 'Só você por aqui', es: 'Solo tú por aquí', en: 'Just you here' },
  PEOPLE_EMPTY_TEXT: {
    pt: 'Chame um contato para vir até você.',
    es: 'Invita a un contacto a venir.',
    en: 'Ask one of your contacts to come over.',
  },
  PEOPLE_ROOM: { pt: 'Na sala', es: 'En la sala', en: 'In the room' },
  PEOPLE_COMPANY: { pt: 'Na empresa', es: 'En la empresa', en: 'In the company' },
  NOTICES_EMPTY: { pt: 'Nada de novo hoje', es: 'Nada nuevo hoy', en: 'Nothing new today' },
  NOTICES_EMPTY_TEXT: {
    pt: 'Convites, pedidos e ligações perdidas aparecem aqui por um dia.',
    es: 'Invitaciones, solicitudes y llamadas perdidas quedan aquí un día.',
    en: 'Invitations, requests and missed calls stay here for a day.',
  },

  NOTICE_CALLED: { pt: 'Ligou para você', es: 'Te llamó', en: 'Called you' },
  NOTICE_INVITED: { pt: 'Chamou você para perto', es: 'Te invitó a su sala', en: 'Asked you to come over' },
  NOTICE_CONTACT: {
    pt: 'Quer trocar contatos',
    es: 'Quiere intercambiar contactos',
    en: 'Wants to swap contacts',
  },
  NOTICE_GREETED: { pt: 'Deu um oi', es: 'Te saludó', en: 'Said hi' },
  NOTICE_GIFT: { pt: 'Deu um presente', es: 'Te hizo un regalo', en: 'Gave you a gift' },
  NOTICE_OFFERED: { pt: 'Fez uma oferta', es: 'Te hizo una oferta', en: 'Made you an offer' },
  NOTICE_ACCEPTED: { pt: 'Aceitou a sua oferta', es: 'Aceptó tu oferta', en: 'Accepted your offer' },
  NOTICE_WITHDRAWN: { pt: 'Retirou a oferta', es: 'Retiró la oferta', en: 'Withdrew the offer' },
  NOTICE_DECLINED: { pt: 'Recusou a sua oferta', es: 'Rechazó tu oferta', en: 'Declined your offer' },

  CALL: { pt: 'Ligação', es: 'Llamada', en: 'Call' },
  CALL_CHOOSE: {
    pt: 'Como você quer entrar?',
    es: '¿Cómo quieres entrar?',
    en: 'How would you like to join?',
  },
  CALL_RING: { pt: 'Ligar', es: 'Llamar', en: 'Call' },
  CALL_AGAIN: { pt: 'Ligar de novo', es: 'Llamar de nuevo', en: 'Call again' },
  CALL_RINGING: { pt: 'Chamando…', es: 'Llamando…', en: 'Ringing…' },
  CALL_INCOMING: { pt: 'Ligação para você', es: 'Te están llamando', en: 'Incoming call' },
  CALL_IN_ROOM: {
    pt: 'A conversa acontece numa sala: você sai desta página e entra lá.',
    es: 'La conversación es en una sala: sales de esta página y entras allí.',
    en: 'The call takes place in a room: you leave this page and go there.',
  },
  CALL_ANSWER: { pt: 'Atender', es: 'Contestar', en: 'Answer' },
  CALL_DECLINE: { pt: 'Recusar', es: 'Rechazar', en: 'Decline' },
  CALL_HANG_UP: { pt: 'Desligar', es: 'Colgar', en: 'Hang up' },
  CALL_END_DECLINED: { pt: 'Não pode falar agora', es: 'No puede hablar ahora', en: 'Can’t talk right now' },
  CALL_END_UNANSWERED: { pt: 'Não atendeu', es: 'No contestó', en: 'Didn’t answer' },
  CALL_END_MISSED: { pt: 'Ligação perdida', es: 'Llamada perdida', en: 'Missed call' },
  CALL_END_HUNG_UP: { pt: 'Desligou', es: 'Colgó', en: 'Hung up' },
  CALL_END_LOST: { pt: 'A conexão caiu', es: 'Se cortó la conexión', en: 'The connection was lost' },
  CALL_END_OWN: { pt: 'Ligação encerrada', es: 'Llamada terminada', en: 'Call ended' },

  ROOMS_EMPTY: { pt: 'Nenhuma sala guardada', es: 'Ninguna sala guardada', en: 'No rooms saved' },
  ROOMS_EMPTY_TEXT: {
    pt: 'Gostou de um lugar? Guarde a sala em que está.',
    es: '¿Te gustó un lugar? Guarda la sala en la que estás.',
    en: 'Like a place? Save the room you’re in.',
  },
  ROOMS_SAVE: { pt: 'Guardar esta sala', es: 'Guardar esta sala', en: 'Save this room' },
  ROOMS_REMOVE: { pt: 'Tirar dos favoritos', es: 'Quitar de favoritos', en: 'Remove from favourites' },
  ROOMS_NAME: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  AGENDA_EMPTY: { pt: 'Agenda livre', es: 'Agenda libre', en: 'Nothing planned' },
  AGENDA_EMPTY_TEXT: {
    pt: 'Nas palestras e encontros, toque em “Adicionar à agenda”.',
    es: 'En charlas y encuentros, toca “Agregar a la agenda”.',
    en: 'At talks and meet-ups, tap “Add to agenda”.',
  },
  AGENDA_DELETE: { pt: 'Tirar da agenda', es: 'Quitar de la agenda', en: 'Remove from your agenda' },
  AGENDA_DELETE_TEXT: {
    pt: 'A atividade continua, só sai da sua agenda.',
    es: 'La actividad sigue, solo sale de tu agenda.',
    en: 'It still takes place; it just leaves your agenda.',
  },

  AGENDA_HOUSE: { pt: 'Datas da casa', es: 'Fechas de la casa', en: 'House dates' },
  AGENDA_HOUSE_FIRST: {
    pt: 'Virada do ano na Praça da Fonte',
    es: 'Fin de año en la Plaza de la Fuente',
    en: 'New Year’s Eve on Fountain Square',
  },
  THINGS_TO_WHOM: { pt: 'Para quem?', es: '¿Para quién?', en: 'To whom?' },
  /** Before their number. */
  THINGS_CHOSEN: { pt: 'Coisas para entregar:', es: 'Cosas para entregar:', en: 'Things to give:' },
  THINGS_GIVEN: { pt: 'Entregue.', es: 'Entregado.', en: 'Given.' },

  GALLERY_ADD: { pt: 'Adicionar fotos', es: 'Agregar fotos', en: 'Add photos' },
  GALLERY_REMOVE: { pt: 'Apagar a foto', es: 'Borrar la foto', en: 'Delete the photo' },
  GALLERY_EMPTY: { pt: 'Nenhuma foto ainda', es: 'Todavía no hay fotos', en: 'No photos yet' },
  GALLERY_EMPTY_TEXT: {
    pt: 'Quem abre seu perfil vê as fotos daqui.',
    es: 'Quien abre tu perfil ve estas fotos.',
    en: 'People who open your profile see these.',
  },
  LEVEL_NEXT: {
    pt: 'Pontos de popularidade até o próximo nível',
    es: 'Puntos de popularidad hasta el próximo nivel',
    en: 'Popularity points to the next level',
  },
  LEVEL_POPULARITY: { pt: 'O que é popularidade?', es: '¿Qué es la popularidad?', en: 'What is popularity?' },
  LEVEL_POPULARITY_TEXT: {
    pt: 'Mede como você se dá com as outras pessoas. Faça contatos e ela cresce.',
    es: 'Mide cómo te llevas con los demás. Haz contactos y crecerá.',
    en: 'It shows how well you get on with people. Make contacts and it grows.',
  },
  LEVEL_ZINTELS: { pt: 'O que são zintels?', es: '¿Qué son los zintels?', en: 'What are Zintels?' },
  LEVEL_ZINTELS_TEXT: {
    pt: 'A moeda daqui: compra roupas, jogos e entradas para festas. Você ganha ao passar de nível.',
    es: 'La moneda de aquí: compra ropa, juegos y entradas para fiestas. La ganas al subir de nivel.',
    en: 'The currency here: it buys clothes, games and party tickets. You earn it by levelling up.',
  },

  PHONE_QUESTS_EMPTY: {
    pt: 'Nenhuma missão em andamento',
    es: 'Ninguna misión en curso',
    en: 'No quests under way',
  },
  PHONE_QUESTS_EMPTY_TEXT: {
    pt: 'Converse com os personagens: alguns precisam de ajuda.',
    es: 'Habla con los personajes: algunos necesitan ayuda.',
    en: 'Talk to the characters: some need a hand.',
  },
  CHECKLIST_COUNT: { pt: 'Marcados:', es: 'Marcados:', en: 'Ticked:' },
  CHECKLIST_FULL: {
    pt: 'Você já marcou todos que pode. Desmarque um para trocar.',
    es: 'Ya marcaste todos los que puedes. Desmarca uno para cambiar.',
    en: 'You’ve ticked all you can. Untick one to swap.',
  },
  CHECKLIST_FAULT: {
    pt: 'Sua marcação não foi salva. Tente de novo.',
    es: 'No se guardó lo que marcaste. Inténtalo de nuevo.',
    en: 'Your tick wasn’t saved. Try again.',
  },
  WEB_EMPTY_TEXT: {
    pt: 'As páginas das suas missões abrem aqui.',
    es: 'Las páginas de tus misiones se abren aquí.',
    en: 'Pages from your quests open here.',
  },

  BROADCAST_TEXT: {
    pt: 'Aparece na hora para todos que estão nesta sala.',
    es: 'Aparece al instante para todos en esta sala.',
    en: 'Everybody in this room sees it at once.',
  },
  BROADCAST_SUBJECT: { pt: 'Assunto', es: 'Asunto', en: 'Subject' },
  BROADCAST_MESSAGE: { pt: 'Mensagem', es: 'Mensaje', en: 'Message' },
  BROADCAST_VIDEO_TAB: { pt: 'Vídeo', es: 'Video', en: 'Video' },
  BROADCAST_VIDEO: {
    pt: 'Endereço do vídeo para incorporar',
    es: 'Dirección del video para insertar',
    en: 'Address of the video to embed',
  },
  BROADCAST_SENT: {
    pt: 'A sala recebeu seu aviso.',
    es: 'La sala recibió tu aviso.',
    en: 'The room has your message.',
  },
  BROADCAST_NOT_SENT: {
    pt: 'O aviso não foi enviado. Tente de novo.',
    es: 'El aviso no se envió. Inténtalo de nuevo.',
    en: 'Your message wasn’t sent. Try again.',
  },
  BROADCAST_CLOSED: {
    pt: 'Só quem cuida da sala avisa todos',
    es: 'Solo quien cuida la sala avisa a todos',
    en: 'Only the room’s hosts can tell everybody',
  },
  BROADCAST_CLOSED_TEXT: {
    pt: 'Escreva para quem está perto na conversa da sala.',
    es: 'Escribe a quien esté cerca en el chat de la sala.',
    en: 'Write to people nearby in the room’s chat.',
  },
  QUESTIONS_EMPTY: { pt: 'Ninguém perguntou ainda', es: 'Nadie ha preguntado', en: 'No questions yet' },
  QUESTIONS_EMPTY_TEXT: {
    pt: 'Faça a primeira pergunta a quem está falando.',
    es: 'Haz la primera pregunta a quien habla.',
    en: 'Be the first to ask the speaker something.',
  },
  QUESTIONS_ASK: { pt: 'Perguntar', es: 'Preguntar', en: 'Ask' },
  QUESTIONS_WRITE: {
    pt: 'O que você quer saber?',
    es: '¿Qué quieres saber?',
    en: 'What would you like to know?',
  },
  QUESTIONS_YOURS: { pt: 'Sua pergunta', es: 'Tu pregunta', en: 'Your question' },
  /** Before a name. */
  QUESTIONS_FROM: { pt: 'Pergunta de ', es: 'Pregunta de ', en: 'Question from ' },
  QUESTIONS_FAULT: {
    pt: 'A pergunta não foi enviada. Tente de novo.',
    es: 'La pregunta no se envió. Inténtalo de nuevo.',
    en: 'Your question wasn’t sent. Try again.',
  },
});

/**
 * Adds these keys to the `FeatureTexts` interface by declaration merging, for the type checker
 * alone; the registration at run time is done by `addTexts` above. Because it uses `typeof texts`,
 * an entry added or removed above changes the type without an edit here. The property name
 * `phoneScreens` has to be unique among the modules that extend the interface, since two
 * declarations of one property with different types do not compile. The path has to lead to the
 * module that declares `FeatureTexts`, or the two are not merged.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    phoneScreens: typeof texts;
  }
}
