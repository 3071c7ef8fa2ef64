import { addTexts } from './dictionary';

/** The screen around a world: the cover, the way in and the toolbar. */
export default addTexts({
  WORLD: { pt: 'Mundo', es: 'Mundo', en: 'World' },
  COVER_ENTERING: { pt: 'Entrando em', es: 'Entrando en', en: 'Entering' },
  COVER_OPENING: { pt: 'Abrindo a porta', es: 'Abriendo la puerta', en: 'Opening the door' },
  COVER_KEYS: {
    pt: 'Ande com as setas ou clicando no chão. Arraste para olhar em volta.',
    es: 'Camina con las flechas o haciendo clic en el suelo. Arrastra para mirar alrededor.',
    en: 'Walk with the arrow keys or by clicking the ground. Drag to look around.',
  },
  COVER_TOUCH: {
    pt: 'Toque no chão para andar. Arraste para olhar em volta.',
    es: 'Toca el suelo para caminar. Arrastra para mirar alrededor.',
    en: 'Tap the ground to walk. Drag to look around.',
  },
  COVER_NO_ROOM: {
    pt: 'Esta sala não existe mais',
    es: 'Esta sala ya no existe',
    en: 'This room no longer exists',
  },
  COVER_NO_PAGE: {
    pt: 'Esta sala não está abrindo',
    es: 'Esta sala no se abre',
    en: 'This room isn’t opening',
  },
  COVER_NO_PAGE_TEXT: {
    pt: 'Ela não respondeu. Enquanto isso, a praça está aberta.',
    es: 'No respondió. Mientras tanto, la plaza está abierta.',
    en: 'It didn’t respond. Meanwhile, the plaza is open.',
  },
  COVER_EMPTY: { pt: 'Esta sala está vazia', es: 'Esta sala está vacía', en: 'This room is empty' },
  COVER_EMPTY_TEXT: {
    pt: 'Ainda não há por onde andar aqui. Que tal ir para a praça?',
    es: 'Aún no hay por dónde caminar aquí. ¿Vamos a la plaza?',
    en: 'There’s nowhere to walk here yet. How about the plaza?',
  },
  COVER_NO_EVENT: {
    pt: 'Este evento não existe',
    es: 'Este evento no existe',
    en: 'This event doesn’t exist',
  },
  COVER_NO_BACKEND: {
    pt: 'Não conseguimos abrir a sala',
    es: 'No pudimos abrir la sala',
    en: 'We couldn’t open the room',
  },
  COVER_NO_BACKEND_TEXT: {
    pt: 'Confira sua conexão e tente de novo.',
    es: 'Revisa tu conexión e inténtalo de nuevo.',
    en: 'Check your connection and try again.',
  },
  OFFLINE: {
    pt: 'Sem conexão. Assim que ela voltar, você continua daqui.',
    es: 'Sin conexión. En cuanto vuelva, sigues desde aquí.',
    en: 'You’re offline. You’ll carry on from here once you’re back.',
  },
  COVER_OTHER_ROOM: {
    pt: 'Peça um link novo a quem convidou você, ou venha para a praça.',
    es: 'Pide un enlace nuevo a quien te invitó, o ven a la plaza.',
    en: 'Ask whoever invited you for a new link, or come to the plaza.',
  },
  COVER_RETRY: { pt: 'Tentar de novo', es: 'Intentar de nuevo', en: 'Try again' },
  COVER_PLAZA: { pt: 'Ir para a praça', es: 'Ir a la plaza', en: 'Go to the plaza' },
  ENTRY_TALK: {
    pt: 'Quer falar com quem está por perto?',
    es: '¿Quieres hablar con quienes estén cerca?',
    en: 'Want to talk with people nearby?',
  },
  ENTRY_SPEAK: { pt: 'Ligar microfone', es: 'Quiero hablar', en: 'Turn on mic' },
  ENTRY_LISTEN: { pt: 'Só ouvir', es: 'Solo escuchar', en: 'Just listen' },
  BAR: { pt: 'Controles', es: 'Controles', en: 'Controls' },
  BAR_MICROPHONE: { pt: 'Microfone', es: 'Micrófono', en: 'Microphone' },
  BAR_CAMERA: { pt: 'Câmera', es: 'Cámara', en: 'Camera' },
  BAR_EMOJI: { pt: 'Reagir', es: 'Reaccionar', en: 'React' },
  BAR_PEOPLE: { pt: 'Pessoas', es: 'Personas', en: 'People' },
  BAR_EDIT: { pt: 'Editar', es: 'Editar', en: 'Edit' },
  BAR_BAG: { pt: 'Bolsa', es: 'Bolso', en: 'Bag' },
  BAR_LINK: { pt: 'Convidar', es: 'Invitar', en: 'Invite' },
  BAR_LEAVE: { pt: 'Sair', es: 'Salir', en: 'Leave' },
  BAR_HELP: { pt: 'Ajuda', es: 'Ayuda', en: 'Help' },
  BAR_MORE: { pt: 'Mais', es: 'Más', en: 'More' },
  BAR_ZOOM_IN: { pt: 'Aproximar', es: 'Acercar', en: 'Zoom in' },
  BAR_ZOOM_OUT: { pt: 'Afastar', es: 'Alejar', en: 'Zoom out' },
  BAR_PAN: { pt: 'Mover a câmera', es: 'Mover la cámara', en: 'Move the camera' },
  BAR_FULL_SCREEN: { pt: 'Tela cheia', es: 'Pantalla completa', en: 'Full screen' },
  BAR_WINDOW: { pt: 'Sair da tela cheia', es: 'Salir de pantalla completa', en: 'Exit full screen' },
  LINK_COPIED: {
    pt: 'Link da sala transferido para memória. Use Ctrl-V para colar o link em conversa com quem você quiser convidar.',
    es: 'Enlace de la sala copiado. Usa Ctrl-V para pegarlo en la conversación con quien quieras invitar.',
    en: 'Room link copied. Use Ctrl-V to paste it into a conversation with whoever you want to invite.',
  },
  LINK_BY_HAND: { pt: 'Link da sala', es: 'Enlace de la sala', en: 'Room link' },
  PEOPLE_YOU: { pt: 'você', es: 'tú', en: 'you' },
  PEOPLE_NOBODY: {
    pt: 'Ninguém mais por aqui. Convide alguém!',
    es: 'Nadie más por aquí. ¡Invita a alguien!',
    en: 'Nobody else is here. Invite someone!',
  },
  PEOPLE_WALK: { pt: 'Ir até', es: 'Ir hasta', en: 'Go to' },
  /** Also over questions about favourite rooms and invitations. */
  CONTACT_SCREEN_COMPONENT_14: { pt: 'Teletransporte', es: 'Teletransporte', en: 'Teleport' },
  CONTACT_SCREEN_COMPONENT_15a: {
    pt: 'Quer aparecer ao lado desta pessoa?',
    es: '¿Quieres aparecer al lado de esta persona?',
    en: 'Appear beside this person?',
  },
});
