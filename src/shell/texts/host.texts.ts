import { addTexts } from './dictionary';

/** What the world host asks and tells. */
export default addTexts({
  EVENT_COMPONENT_0: { pt: 'Tela cheia', es: 'Pantalla completa', en: 'Full screen' },
  EVENT_COMPONENT_1: {
    pt: 'Quer ver o mundo na tela inteira?',
    es: '¿Quieres ver el mundo en toda la pantalla?',
    en: 'Want the world to fill your screen?',
  },
  BAR_RECEPTION: { pt: 'Ir para a recepção', es: 'Ir a la recepción', en: 'Go to reception' },
  BAR_STREET: { pt: 'Ir a uma rua', es: 'Ir a una calle', en: 'Go to a street' },
  BAR_PROGRAMME: { pt: 'Programação', es: 'Programa', en: 'What’s on' },
  AGENDA_NOTHING_PLANNED: {
    pt: 'Nada marcado por enquanto.',
    es: 'Nada previsto por ahora.',
    en: 'Nothing planned at the moment.',
  },
  BAR_SHOP: { pt: 'Loja de escritório', es: 'Tienda de oficina', en: 'Office shop' },
  BAR_MAP: { pt: 'Abrir o mapa', es: 'Abrir el mapa', en: 'Open the map' },
  BAR_OFFICE: { pt: 'Escritório da empresa', es: 'Oficina de la empresa', en: 'Company office' },
  BAR_AROUND: { pt: 'Ver a rua em volta', es: 'Ver la calle alrededor', en: 'See the street outside' },
  BAR_FLAT: { pt: 'Ver em 2D', es: 'Ver en 2D', en: 'Show in 2D' },
  BAR_DEEP: { pt: 'Ver em 3D', es: 'Ver en 3D', en: 'Show in 3D' },
  BAR_FIGURE: { pt: 'Mudar minha figura', es: 'Cambiar mi figura', en: 'Change my figure' },
  EVENT_COMPONENT_2: { pt: 'Ir para a recepção?', es: '¿Ir a la recepción?', en: 'Go to reception?' },
  EVENT_COMPONENT_3: {
    pt: 'Você sai desta sala e entra na sala de recepção.',
    es: 'Saldrás de esta sala y entrarás en la de recepción.',
    en: 'You’ll leave this room and go to the reception room.',
  },
  EVENT_COMPONENT_4: {
    pt: 'Você volta para a página de entrada, onde pode testar câmera e som.',
    es: 'Volverás a la página de entrada, donde puedes probar cámara y sonido.',
    en: 'You’ll go back to the entrance page, where you can try your camera and sound.',
  },
  EVENT_COMPONENT_5: { pt: 'Pedido de contato', es: 'Solicitud de contacto', en: 'Contact request' },
  EVENT_COMPONENT_6: { pt: 'Abrir um site?', es: '¿Abrir un sitio?', en: 'Open a website?' },
  /** After the sender's name, like the next ones that begin with a space. */
  EVENT_COMPONENT_7: {
    pt: ' quer levar você a outro site.',
    es: ' quiere llevarte a otro sitio.',
    en: ' wants to take you to another website.',
  },
  EVENT_COMPONENT_8: { pt: 'Ajustar a câmera?', es: '¿Ajustar la cámara?', en: 'Fix your camera?' },
  EVENT_COMPONENT_9: {
    pt: ' não está vendo ou ouvindo você bem. Quer testar câmera e som?',
    es: ' no te ve o no te oye bien. ¿Quieres probar cámara y sonido?',
    en: ' can’t see or hear you well. Do you want to try your camera and sound?',
  },
  EVENT_COMPONENT_10: {
    pt: 'Este item está preso',
    es: 'Este objeto está fijo',
    en: 'This item is fixed in place',
  },
  EVENT_COMPONENT_11: {
    pt: 'Quer soltar? Aí qualquer pessoa pode pegar.',
    es: '¿Quieres soltarlo? Entonces cualquiera podrá tomarlo.',
    en: 'Release it? Anyone will be able to pick it up.',
  },
  EVENT_COMPONENT_12: {
    pt: 'O item está solto.',
    es: 'El objeto está suelto.',
    en: 'The item is free to move.',
  },
  EVENT_COMPONENT_13: {
    pt: 'Só quem cuida da sala ou do item pode soltar.',
    es: 'Solo quien cuida la sala o el objeto puede soltarlo.',
    en: 'Only whoever looks after the room or the item can release it.',
  },
  EVENT_COMPONENT_14: { pt: 'Longe demais', es: 'Demasiado lejos', en: 'Too far away' },
  EVENT_COMPONENT_15: {
    pt: 'Chegue mais perto e tente de novo.',
    es: 'Acércate e inténtalo de nuevo.',
    en: 'Move closer and try again.',
  },
  /** Also a guest's name. */
  EVENT_COMPONENT_16: { pt: 'Visitante', es: 'Visitante', en: 'Guest' },
  EVENT_COMPONENT_17: {
    pt: 'Crie uma conta para guardar coisas na sua bolsa.',
    es: 'Crea una cuenta para guardar cosas en tu bolso.',
    en: 'Create an account to keep things in your bag.',
  },
  EVENT_COMPONENT_18: {
    pt: 'Testar câmera e som?',
    es: '¿Probar cámara y sonido?',
    en: 'Try your camera and sound?',
  },
  EVENT_COMPONENT_19: {
    pt: 'Você sai da sala e volta depois do teste.',
    es: 'Saldrás de la sala y volverás después de la prueba.',
    en: 'You’ll leave the room and come back after the check.',
  },
  EVENT_COMPONENT_20: { pt: 'Abrir o mapa?', es: '¿Abrir el mapa?', en: 'Open the map?' },
  EVENT_COMPONENT_21: {
    pt: 'Você sai desta sala e vê onde ela fica.',
    es: 'Saldrás de esta sala y verás dónde queda.',
    en: 'You’ll leave this room and see where it stands.',
  },
  EVENT_COMPONENT_22: { pt: 'Fora do mapa', es: 'Fuera del mapa', en: 'Off the map' },
  EVENT_COMPONENT_23: {
    pt: 'Esta sala ainda não tem lugar no mapa.',
    es: 'Esta sala todavía no tiene lugar en el mapa.',
    en: 'This room doesn’t have a place on the map yet.',
  },
  EVENT_COMPONENT_24: { pt: 'Falta a chave', es: 'Falta la llave', en: 'You need the key' },
  EVENT_COMPONENT_25: {
    pt: 'Só quem tem a chave tranca e destranca esta porta.',
    es: 'Solo quien tiene la llave puede cerrar y abrir esta puerta.',
    en: 'Only someone with the key can lock or unlock this door.',
  },
  EVENT_COMPONENT_26: {
    pt: 'Entrar na conversa?',
    es: '¿Entrar en la conversación?',
    en: 'Join the conversation?',
  },
  EVENT_COMPONENT_27: { pt: 'Videochamada: ', es: 'Videollamada: ', en: 'Video call: ' },
  EVENT_COMPONENT_28: { pt: 'Conectando', es: 'Conectando', en: 'Connecting' },
  EVENT_COMPONENT_29: { pt: 'Entrando em ', es: 'Entrando en ', en: 'Joining ' },
  EVENT_COMPONENT_30: { pt: '…', es: '…', en: '…' },
  EVENT_COMPONENT_40: { pt: 'Abrir este link?', es: '¿Abrir este enlace?', en: 'Open this link?' },
  EVENT_COMPONENT_41: {
    pt: 'Ele leva para fora desta sala.',
    es: 'Lleva fuera de esta sala.',
    en: 'It leads out of this room.',
  },
  EVENT_COMPONENT_42: { pt: 'Abrir: ', es: 'Abrir: ', en: 'Open: ' },
  EVENT_COMPONENT_43: { pt: '“', es: '«', en: '“' },
  EVENT_COMPONENT_44: {
    pt: '” tem um link. Quer abrir?',
    es: '» tiene un enlace. ¿Quieres abrirlo?',
    en: '” has a link. Open it?',
  },
  EVENT_COMPONENT_46: { pt: 'Chegue mais perto', es: 'Acércate más', en: 'Move closer' },
  /** Stands under "move closer", and over the text that follows. */
  EVENT_COMPONENT_47: {
    pt: 'Ainda não dá para abrir',
    es: 'Todavía no se puede abrir',
    en: 'You can’t open this yet',
  },
  EVENT_COMPONENT_48: {
    pt: 'Só quem tem a chave da sala controla o som e o vídeo.',
    es: 'Solo quien tiene la llave de la sala controla el sonido y el video.',
    en: 'Only someone with the room’s key controls its sound and video.',
  },
  EVENT_COMPONENT_49: { pt: 'Item compartilhado', es: 'Objeto compartido', en: 'Item shared' },
  EVENT_COMPONENT_50: {
    pt: 'As pessoas escolhidas receberam o convite. Quer abrir também?',
    es: 'Las personas elegidas recibieron la invitación. ¿Quieres abrirlo también?',
    en: 'The people you chose have been invited. Open it yourself too?',
  },
});
