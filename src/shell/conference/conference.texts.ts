/*
 * Registers the wording of meetings, agendas, talks and the map in Portuguese, Spanish and English
 * as soon as the module is loaded. That is why components and helpers import it for its effect
 * alone, without naming anything from it. They then look texts up by key, as in text('TALK_FULL')
 * or 'TAKE_PART' | translate, so renaming a key means changing those places too. Some entries are
 * fragments: the price goes between PURCHASE_TERRAIN_MODAL_02 and _03, and the space at the end of
 * one and the start of the other keeps 'It costs ', 50 and the rest from running together.
 */
import { addTexts } from '../texts/dictionary';

/** Meetings, the map, and what companies have planned. */
export const texts = addTexts({
  // All of them.
  ASK_ALL: { pt: 'Pedir a todos', es: 'Pedir a todos', en: 'Ask everybody' },
  ASK_ALL_ACCOUNT: { pt: 'Que se cadastrem', es: 'Que se registren', en: 'To sign up' },
  ASK_ALL_FIGURE: { pt: 'Que mudem o avatar', es: 'Que cambien su avatar', en: 'To change their avatar' },
  ASK_ALL_CAMERA: { pt: 'Que arrumem a câmera', es: 'Que revisen la cámara', en: 'To fix their camera' },
  ASKED_ALL: {
    pt: 'Pedido enviado a quem está na sala.',
    es: 'Pedido enviado a la sala.',
    en: 'Everybody in the room has been asked.',
  },
  ASK_FAULT: {
    pt: 'O pedido não foi enviado. Tente de novo.',
    es: 'El pedido no se envió. Inténtalo de nuevo.',
    en: 'Nobody was asked. Please try again.',
  },
  NO_COOKIES: { pt: 'Browser sem cookies', es: 'Navegador sin cookies', en: 'Browser without cookies' },
  NO_COOKIES_TEXT: {
    pt: 'Precisamos que você habilite os cookies para podermos fazer o cadastro na lista',
    es: 'Necesitamos que actives las cookies para poder registrarte en la lista',
    en: 'Please turn on cookies so that we can put you on the list',
  },
  LEAVE: { pt: 'Sair', es: 'Salir', en: 'Leave' },
  STAY: { pt: 'Ficar', es: 'Quedarme', en: 'Stay' },
  TAKE_PART: { pt: 'Participar', es: 'Participar', en: 'Take part' },
  TAKE_PART_TEXT: {
    pt: 'Assistir, todo mundo pode. Com uma conta você também guarda atividades na agenda, tem celular e bolsa.',
    es: 'Mirar puede todo el mundo. Con una cuenta también guardas actividades en tu agenda y tienes celular y bolso.',
    en: 'Everybody may watch. With an account you can also keep activities in your agenda, and have a phone and a bag.',
  },
  MY_ACCOUNT: { pt: 'Minha conta', es: 'Mi cuenta', en: 'My account' },

  // Meetings.
  MEETING: { pt: 'Reunião', es: 'Reunión', en: 'Meeting' },
  MEETING_EDIT: { pt: 'Mudar a reunião', es: 'Cambiar la reunión', en: 'Change the meeting' },
  MEETING_NAME: { pt: 'Nome da reunião', es: 'Nombre de la reunión', en: 'Name of the meeting' },
  MEETING_OBJECTIVE: { pt: 'Objetivo', es: 'Objetivo', en: 'Objective' },
  MEETING_LOCK: { pt: 'Trancar a porta', es: 'Cerrar con llave', en: 'Lock the door' },
  MEETING_LOCK_HINT: {
    pt: 'Quem chega toca a campainha.',
    es: 'Quien llega toca el timbre.',
    en: 'Whoever comes rings the bell.',
  },
  MEETING_CHANGED: { pt: 'Mudanças feitas', es: 'Cambios hechos', en: 'Changes made' },
  MEETING_CHANGED_TEXT: {
    pt: 'Atualizados dados da sala',
    es: 'Datos de la sala actualizados',
    en: 'The room’s details are up to date',
  },
  MEETING_NOT_CHANGED: {
    pt: 'A reunião ficou como estava. Tente de novo.',
    es: 'La reunión quedó como estaba. Inténtalo de nuevo.',
    en: 'The meeting is as it was. Please try again.',
  },
  MEETING_LINK: { pt: 'Copiar o link', es: 'Copiar el enlace', en: 'Copy the link' },
  MEETING_LINK_COPIED: {
    pt: 'Link da sala de reunião transferido para memória. Use Ctrl-V para colar o link em conversa com quem você quiser convidar.',
    es: 'Enlace de la sala de reuniones copiado. Usa Ctrl-V para pegarlo en la conversación con quien quieras invitar.',
    en: 'Meeting room link copied. Use Ctrl-V to paste it into a conversation with whoever you want to invite.',
  },
  MEETING_LEAVE_TEXT: {
    pt: 'Você deseja sair desta reunião?',
    es: '¿Quieres salir de esta reunión?',
    en: 'Do you want to leave this meeting?',
  },
  DOOR_LOCKED: { pt: 'Sala trancada', es: 'Sala cerrada con llave', en: 'Locked room' },
  DOOR_NAME: {
    pt: 'Esta sala de reuniões está trancada. Por favor escreva o seu nome e clique ok para pedir autorização aos presentes na sala para entrar.',
    es: 'Esta sala de reuniones está cerrada con llave. Escribe tu nombre y haz clic en ok para pedir permiso a quienes están dentro.',
    en: 'This meeting room is locked. Please write your name and click ok to ask the people inside to let you in.',
  },
  DOOR_YOUR_NAME: { pt: 'Seu nome', es: 'Tu nombre', en: 'Your name' },
  DOOR_KEY: {
    pt: 'Esta sala de reuniões está trancada. Você possui a chave...deseja entrar de qualquer forma?',
    es: 'Esta sala de reuniones está cerrada con llave. Tienes la llave... ¿quieres entrar de todos modos?',
    en: 'This meeting room is locked. You have the key... would you like to go in anyway?',
  },
  DOOR_ASK: {
    pt: 'Esta sala de reuniões está trancada. Você deseja pedir autorização aos presentes na sala para entrar?',
    es: 'Esta sala de reuniones está cerrada con llave. ¿Quieres pedir permiso a quienes están dentro para entrar?',
    en: 'This meeting room is locked. Would you like to ask the people inside to let you in?',
  },
  DOOR_ENTER: { pt: 'ENTRAR', es: 'ENTRAR', en: 'ENTER' },
  DOOR_RANG: {
    pt: 'Pedido enviado. Espere alguém abrir.',
    es: 'Pedido enviado. Espera a que alguien abra.',
    en: 'You’ve asked. Wait for someone to open.',
  },
  DOOR_OUTSIDE: {
    pt: 'A conversa é a portas fechadas.',
    es: 'La conversación es a puerta cerrada.',
    en: 'The conversation is behind a locked door.',
  },
  DOOR_IN: { pt: 'Participar', es: 'Participar', en: 'Join in' },

  // Events and their activities.
  AGENDA_NOW: { pt: 'Agora', es: 'Ahora', en: 'Now' },
  AGENDA_NEXT: { pt: 'A seguir', es: 'A continuación', en: 'Coming up' },
  AGENDA_OLD: { pt: 'Já aconteceu', es: 'Ya pasó', en: 'Earlier' },
  AGENDA_WATCH: { pt: 'Assistir', es: 'Ver', en: 'Watch' },
  AGENDA_SEE: { pt: 'Ver', es: 'Ver', en: 'See' },
  AGENDA_KEEP: { pt: 'Pôr na minha agenda', es: 'Poner en mi agenda', en: 'Add to my agenda' },
  AGENDA_KEPT: { pt: 'Atividade adicionada', es: 'Actividad agregada', en: 'Activity added' },
  AGENDA_KEPT_TEXT: {
    pt: 'Atividade adicionada com sucesso na sua agenda. Veja no seu celular',
    es: 'Actividad agregada a tu agenda. Mírala en tu celular',
    en: 'The activity is in your agenda. See it on your phone',
  },
  AGENDA_NOT_KEPT: {
    pt: 'A atividade não entrou na sua agenda. Tente de novo.',
    es: 'La actividad no entró en tu agenda. Inténtalo de nuevo.',
    en: 'The activity isn’t in your agenda. Please try again.',
  },
  AGENDA_PEOPLE: { pt: 'Participantes', es: 'Participantes', en: 'Attendees' },
  AGENDA_NO_EVENT: {
    pt: 'Este evento não existe mais',
    es: 'Este evento ya no existe',
    en: 'This event is no longer there',
  },
  AGENDA_NO_EVENT_TEXT: {
    pt: 'O link pode ser antigo, ou o evento foi cancelado.',
    es: 'El enlace puede ser viejo, o el evento se canceló.',
    en: 'The link may be old, or the event was cancelled.',
  },
  AGENDA_EMPTY_DAY: {
    pt: 'Ainda não há atividades',
    es: 'Todavía no hay actividades',
    en: 'No activities yet',
  },
  AGENDA_EMPTY_DAY_TEXT: {
    pt: 'Elas aparecem aqui assim que a empresa as publicar.',
    es: 'Aparecerán aquí cuando la empresa las publique.',
    en: 'They appear here as soon as the company announces them.',
  },
  AGENDA_BACKWARD: { pt: 'Anteriores', es: 'Anteriores', en: 'Previous' },
  AGENDA_FORWARD: { pt: 'Próximas', es: 'Siguientes', en: 'Next' },
  EVENT_LINK_COPIED: {
    pt: 'Link do evento transferido para memória. Use Ctrl-V para colar o link em conversa com quem você quiser convidar.',
    es: 'Enlace del evento copiado. Usa Ctrl-V para pegarlo en la conversación con quien quieras invitar.',
    en: 'Event link copied. Use Ctrl-V to paste it into a conversation with whoever you want to invite.',
  },

  // One activity.
  TALK_GONE: {
    pt: 'Esta atividade não existe mais',
    es: 'Esta actividad ya no existe',
    en: 'This activity is no longer there',
  },
  TALK_TO_EVENT: { pt: 'Ver o evento', es: 'Ver el evento', en: 'See the event' },
  TALK_TO_PLAZA: { pt: 'Ir para a praça', es: 'Ir a la plaza', en: 'Go to the square' },
  TALK_STARTS: { pt: 'Começa', es: 'Empieza', en: 'Starts' },
  TALK_LIVE: { pt: 'Ao vivo', es: 'En vivo', en: 'Live' },
  TALK_OVER: { pt: 'Já terminou', es: 'Ya terminó', en: 'It’s over' },
  TALK_NO_VIDEO: {
    pt: 'Sem transmissão por enquanto. Entre na sala para estar lá.',
    es: 'Por ahora no hay transmisión. Entra a la sala para estar ahí.',
    en: 'No broadcast at the moment. Enter the room to be there.',
  },
  TALK_ENTER: { pt: 'Entrar na sala', es: 'Entrar a la sala', en: 'Enter the room' },
  TALK_QUESTION: { pt: 'Fazer uma pergunta', es: 'Hacer una pregunta', en: 'Ask a question' },
  TALK_VIDEO: { pt: 'Transmissão', es: 'Transmisión', en: 'Broadcast' },
  TALK_SOUND: { pt: 'Ligar o som', es: 'Activar el sonido', en: 'Turn the sound on' },
  TALK_FULL: {
    pt: 'Todas as salas estão ocupadas',
    es: 'Todas las salas están ocupadas',
    en: 'All rooms are full',
  },
  TALK_FULL_TEXT: {
    pt: 'Infelizmente todas as salas estão em seu limite de usuários. Aguarde para tentar de novo. Por enquanto aproveite a mídia do evento.',
    es: 'Lamentablemente todas las salas están llenas. Espera un momento para intentarlo de nuevo. Mientras tanto, disfruta la transmisión del evento.',
    en: 'Unfortunately every room has as many people as it takes. Wait a little before you try again, and enjoy the event’s broadcast meanwhile.',
  },
  TALK_ROOMS_FAULT: {
    pt: 'Não deu para saber se há lugar. Tente de novo.',
    es: 'No se pudo saber si hay lugar. Inténtalo de nuevo.',
    en: 'We couldn’t find out whether there is a place. Please try again.',
  },
  TALK_LEAVE_TEXT: {
    pt: ' Você deseja sair desta atividade?',
    es: '¿Quieres salir de esta actividad?',
    en: 'Do you want to leave this activity?',
  },

  // The map.
  MAP: { pt: 'Mapa', es: 'Mapa', en: 'Map' },
  MAP_SEARCH: { pt: 'Procurar um lugar', es: 'Buscar un lugar', en: 'Find a place' },
  MAP_KINDS: { pt: 'Mostrar', es: 'Mostrar', en: 'Show' },
  MAP_ALL: { pt: 'Escolha o que ver', es: 'Elige qué ver', en: 'Choose what to see' },
  MAP_TOURISM: { pt: 'Pontos turísticos', es: 'Puntos turísticos', en: 'Sights' },
  MAP_RETAIL: { pt: 'Lojas', es: 'Tiendas', en: 'Shops' },
  MAP_EVENTS: { pt: 'Eventos', es: 'Eventos', en: 'Events' },
  MAP_NOTHING: { pt: 'Nada por aqui', es: 'Nada por aquí', en: 'Nothing here' },
  MAP_MINE: { pt: 'seu', es: 'tuyo', en: 'yours' },
  MAP_LINK_COPIED: {
    pt: 'Link do mapa transferido para memória. Use Ctrl-V para colar o link em conversa com quem você quiser convidar.',
    es: 'Enlace del mapa copiado. Usa Ctrl-V para pegarlo en la conversación con quien quieras invitar.',
    en: 'Map link copied. Use Ctrl-V to paste it into a conversation with whoever you want to invite.',
  },
  MAP_NEW_PLOT: { pt: 'Novo terreno', es: 'Nuevo terreno', en: 'New plot' },
  MAP_BUILDING: { pt: 'Terreno em construção', es: 'Terreno en construcción', en: 'Plot under construction' },
  MAP_BUILDING_TEXT: {
    pt: 'Esse terreno está em construção. Apenas o dono pode lhe convidar para entrar.',
    es: 'Este terreno está en construcción. Solo el dueño puede invitarte a entrar.',
    en: 'This plot is under construction. Only its owner can invite you in.',
  },
  MAP_GUEST: { pt: 'Você está deslogado.', es: 'No has iniciado sesión.', en: 'You’re not logged in.' },
  MAP_GUEST_TEXT: {
    pt: 'Apenas usuários logados podem fazer compra de terrenos.',
    es: 'Solo quienes han iniciado sesión pueden comprar terrenos.',
    en: 'Only people who are logged in can buy plots.',
  },
  PURCHASE_TERRAIN_MODAL_01: {
    pt: 'Este terreno está à venda',
    es: 'Este terreno está en venta',
    en: 'This plot is for sale',
  },
  /** Before and after the price. */
  PURCHASE_TERRAIN_MODAL_02: { pt: 'Ele custa ', es: 'Cuesta ', en: 'It costs ' },
  PURCHASE_TERRAIN_MODAL_03: {
    pt: ' Zintels. Quer comprar?',
    es: ' Zintels. ¿Quieres comprarlo?',
    en: ' Zintels. Would you like to buy it?',
  },
  PURCHASE_TERRAIN_MODAL_06: {
    pt: 'Visitar este lugar?',
    es: '¿Visitar este lugar?',
    en: 'Visit this place?',
  },
  PURCHASE_TERRAIN_MODAL_07: {
    pt: 'Você sai do mapa e entra na sala dele.',
    es: 'Saldrás del mapa y entrarás en su sala.',
    en: 'You’ll leave the map and go to its room.',
  },
  MAP_FAULT: {
    pt: 'O mapa não abriu. Tente de novo.',
    es: 'El mapa no se abrió. Inténtalo de nuevo.',
    en: 'The map didn’t open. Please try again.',
  },
});

/**
 * Adds to the types of the keys module and does not replace them, which works because this file is
 * itself a module with imports and exports. The path has to lead to the real module, or the
 * compiler refuses the block. Nothing of it exists at run time: the texts are registered by the
 * addTexts call above, and this part only lets the compiler know of them.
 */
declare module '../texts/keys' {
  // Has to stay an interface with exactly this name, since interfaces of one name merge while type
  // aliases do not. Other modules can add a property of their own in the same way.
  interface FeatureTexts {
    /**
     * The property name must not be used with another type by a second declaration, as merged
     * interfaces may not disagree on a property. The type is taken from the constant, so there is
     * no second list of keys to keep in step when an entry is added or removed above.
     */
    conference: typeof texts;
  }
}
