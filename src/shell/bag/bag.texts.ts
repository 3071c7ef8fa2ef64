import { addTexts } from '../texts/dictionary';

/** The bag and other containers. */
export const texts = addTexts({
  CONTAINER_MODAL_10: { pt: 'Salvando seu visual', es: 'Guardando tu look', en: 'Saving your look' },
  CONTAINER_MODAL_11: {
    pt: 'Leva alguns segundos.',
    es: 'Tarda unos segundos.',
    en: 'It takes a few seconds.',
  },
  CONTAINER_MODAL_12: { pt: 'Tirar esta peça?', es: '¿Quitarte esta prenda?', en: 'Take this off?' },
  CONTAINER_MODAL_13: {
    pt: 'Ela volta para a sua bolsa.',
    es: 'Vuelve a tu bolso.',
    en: 'It goes back into your bag.',
  },
  CONTAINER_MODAL_14: { pt: 'Vazio', es: 'Vacío', en: 'Empty' },
  CONTAINER_MODAL_15: {
    pt: 'Você está usando este item',
    es: 'Llevas puesto este objeto',
    en: 'You’re wearing this',
  },
  CONTAINER_MODAL_16: {
    pt: 'Tire antes de mudar a cor.',
    es: 'Quítatelo antes de cambiar el color.',
    en: 'Take it off before you change its colour.',
  },
  CONTAINER_MODAL_17: { pt: 'Guardar aqui?', es: '¿Guardarlo aquí?', en: 'Put it in here?' },
  CONTAINER_MODAL_18: {
    pt: 'O item sai da sua bolsa, e outras pessoas podem pegar.',
    es: 'Sale de tu bolso y otras personas pueden tomarlo.',
    en: 'It leaves your bag, and other people can take it.',
  },
  CONTAINER_MODAL_19: { pt: 'Nada aqui', es: 'Nada aquí', en: 'Nothing here' },
  CONTAINER_MODAL_20: {
    pt: 'Escolha um item que esteja na sua bolsa.',
    es: 'Elige un objeto que esté en tu bolso.',
    en: 'Choose something that’s in your bag.',
  },
  CONTAINER_MODAL_21: { pt: 'Fazer outro item', es: 'Hacer otro objeto', en: 'Make something else' },
  /** Before the item's name and a question mark. */
  CONTAINER_MODAL_22: { pt: 'Quer fazer ', es: '¿Quieres hacer ', en: 'Would you like to make ' },
  CONTAINER_MODAL_23: { pt: 'Usar', es: 'Usar', en: 'Use' },
  CONTAINER_MODAL_24: {
    pt: 'Este item só vale na sala dele: não dá para compartilhar.',
    es: 'Este objeto solo sirve en su sala: no se puede compartir.',
    en: 'This only works in its own room, so it can’t be shared.',
  },
  CONTAINER_MODAL_25: {
    pt: 'Convite para ver um item',
    es: 'Invitación a ver un objeto',
    en: 'An item to look at',
  },
  /** After the sender's name. */
  CONTAINER_MODAL_26: {
    pt: ' quer mostrar uma coisa. Quer ver?',
    es: ' quiere mostrarte algo. ¿Quieres verlo?',
    en: ' wants to show you something. Take a look?',
  },
  CONTAINER_MODAL_27: { pt: 'Item compartilhado', es: 'Objeto compartido', en: 'Item shared' },
  CONTAINER_MODAL_28: {
    pt: 'Quer abrir você também?',
    es: '¿Quieres abrirlo también?',
    en: 'Open it yourself too?',
  },
  CONTAINER_MODAL_29: {
    pt: 'Tire antes de pôr no chão.',
    es: 'Quítatelo antes de dejarlo en el suelo.',
    en: 'Take it off before you put it down.',
  },
  CONTAINER_MODAL_30: {
    pt: 'Este item não sai da sua bolsa.',
    es: 'Este objeto no sale de tu bolso.',
    en: 'This stays in your bag.',
  },
  CONTAINER_MODAL_31: {
    pt: 'Nesta sala não dá para deixar nada no chão.',
    es: 'En esta sala no se puede dejar nada en el suelo.',
    en: 'You can’t leave things in this room.',
  },
  CONTAINER_MODAL_32: { pt: 'Pôr no chão?', es: '¿Dejarlo en el suelo?', en: 'Put it down?' },
  CONTAINER_MODAL_33: {
    pt: 'Quem passar pode pegar.',
    es: 'Cualquiera que pase podrá tomarlo.',
    en: 'Anyone who comes by can take it.',
  },
  CONTAINER_MODAL_34: {
    pt: 'Esta peça é única e fica na sua bolsa.',
    es: 'Esta pieza es única y se queda en tu bolso.',
    en: 'There’s only one of these. It stays in your bag.',
  },
  CONTAINER_MODAL_35: { pt: 'Chave', es: 'Llave', en: 'Key' },
  /** Before and after the room's id. */
  CONTAINER_MODAL_36: {
    pt: 'Esta chave abre a sala ',
    es: 'Esta llave abre la sala ',
    en: 'This key opens room ',
  },
  CONTAINER_MODAL_39: { pt: '.', es: '.', en: '.' },
  CONTAINER_MODAL_37: { pt: 'Mudar o nome', es: 'Cambiar el nombre', en: 'Rename' },
  CONTAINER_MODAL_38: { pt: 'Nome da chave', es: 'Nombre de la llave', en: 'Name of the key' },
  CONTAINER_MODAL_40: { pt: 'Não é esta sala', es: 'No es esta sala', en: 'Wrong room' },
  CONTAINER_MODAL_41: {
    pt: 'Este item só funciona na sala dele.',
    es: 'Este objeto solo funciona en su sala.',
    en: 'This only works in its own room.',
  },
  CONTAINER_MODAL_42: {
    pt: 'Este item tem um link',
    es: 'Este objeto tiene un enlace',
    en: 'This item has a link',
  },
  CONTAINER_MODAL_43: {
    pt: 'O que você quer fazer?',
    es: '¿Qué quieres hacer?',
    en: 'What would you like to do?',
  },
  CONTAINER_MODAL_44: { pt: 'Abrir', es: 'Abrir', en: 'Open' },
  CONTAINER_MODAL_45: { pt: 'Mudar o link', es: 'Cambiar el enlace', en: 'Change the link' },
  CONTAINER_MODAL_46: { pt: 'Vestir?', es: '¿Ponértelo?', en: 'Put it on?' },
  CONTAINER_MODAL_47: {
    pt: 'Todo mundo vê você com esta peça.',
    es: 'Todos te verán con esta prenda.',
    en: 'Everyone will see you wearing it.',
  },
  CONTAINER_MODAL_48: { pt: 'Mudar a cor', es: 'Cambiar el color', en: 'Change the colour' },
  CONTAINER_MODAL_49: {
    pt: 'Clique no item que você quer pintar.',
    es: 'Haz clic en el objeto que quieres pintar.',
    en: 'Click the item you want to paint.',
  },
  CONTAINER_MODAL_50: { pt: 'Nome do item', es: 'Nombre del objeto', en: 'Name of the item' },
  CONTAINER_MODAL_51: { pt: 'Link do item', es: 'Enlace del objeto', en: 'Link of the item' },
  CONTAINER_MODAL_52: { pt: 'Falta o link.', es: 'Falta el enlace.', en: 'The link is missing.' },
  CONTAINER_MODAL_53: { pt: 'Escolha o que usar', es: 'Elige qué usar', en: 'Choose what to use' },
  CONTAINER_MODAL_54: { pt: 'Escolha o que deixar', es: 'Elige qué dejar', en: 'Choose what to leave' },
  CONTAINER_MODAL_55: { pt: 'No chão', es: 'En el suelo', en: 'On the ground' },
});

declare module '../texts/keys' {
  interface FeatureTexts {
    bag: typeof texts;
  }
}
