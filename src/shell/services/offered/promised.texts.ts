/*
 * Adds a group of texts in Portuguese, Spanish and English to the shared dictionary as soon as the
 * module is loaded, which the index of this folder does by a bare import. The keys are part of
 * what is promised to outside builders, so renaming or dropping one can break them, though nothing
 * in the platform would show it. Some entries are pieces of a sentence and not whole ones:
 * CONTAINER_MODAL_36 ends in a blank and USER_INTERACTION_5 begins with one, so that a name can be
 * joined to them. Trimming those blanks would run the words together.
 */
import { addTexts } from '../../texts/dictionary';

/** No screen here says these. */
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
  CONTAINER_MODAL_19: { pt: 'Nada aqui', es: 'Nada aquí', en: 'Nothing here' },
  CONTAINER_MODAL_20: {
    pt: 'Escolha um item que esteja na sua bolsa.',
    es: 'Elige un objeto que esté en tu bolso.',
    en: 'Choose something that’s in your bag.',
  },
  CONTAINER_MODAL_29: {
    pt: 'Tire antes de pôr no chão.',
    es: 'Quítatelo antes de dejarlo en el suelo.',
    en: 'Take it off before you put it down.',
  },
  CONTAINER_MODAL_34: {
    pt: 'Esta peça é única e fica na sua bolsa.',
    es: 'Esta pieza es única y se queda en tu bolso.',
    en: 'There’s only one of these. It stays in your bag.',
  },
  CONTAINER_MODAL_35: { pt: 'Chave', es: 'Llave', en: 'Key' },
  CONTAINER_MODAL_36: {
    pt: 'Esta chave abre a sala ',
    es: 'Esta llave abre la sala ',
    en: 'This key opens room ',
  },
  CONTAINER_MODAL_39: { pt: '.', es: '.', en: '.' },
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
  CONTAINER_MODAL_46: { pt: 'Vestir?', es: '¿Ponértelo?', en: 'Put it on?' },
  CONTAINER_MODAL_47: {
    pt: 'Todo mundo vê você com esta peça.',
    es: 'Todos te verán con esta prenda.',
    en: 'Everyone will see you wearing it.',
  },
  CONTAINER_MODAL_49: {
    pt: 'Clique no item que você quer pintar.',
    es: 'Haz clic en el objeto que quieres pintar.',
    en: 'Click the item you want to paint.',
  },
  CONTAINER_MODAL_53: { pt: 'Escolha o que usar', es: 'Elige qué usar', en: 'Choose what to use' },
  CONTAINER_MODAL_54: { pt: 'Escolha o que deixar', es: 'Elige qué dejar', en: 'Choose what to leave' },
  CONTAINER_MODAL_55: { pt: 'No chão', es: 'En el suelo', en: 'On the ground' },
  ITEM_EDIT_30: {
    pt: 'Guardando a imagem do item…',
    es: 'Guardando la imagen del objeto…',
    en: 'Saving the item’s picture…',
  },
  ITEM_EDIT_33: { pt: 'Item preso', es: 'Objeto fijado', en: 'Fixed in place' },
  ITEM_EDIT_34: { pt: 'Daqui ele não sai.', es: 'De aquí no se mueve.', en: 'It isn’t going anywhere.' },
  ITEM_EDIT_35: { pt: 'Este item fica aqui', es: 'Este objeto se queda aquí', en: 'This stays here' },
  ITEM_EDIT_36: {
    pt: 'Quem o deixou não quer que ele seja levado.',
    es: 'Quien lo dejó no quiere que se lo lleven.',
    en: 'Whoever left it doesn’t want it taken away.',
  },
  ITEM_EDIT_37: {
    pt: 'O item está na sua bolsa.',
    es: 'El objeto está en tu bolso.',
    en: 'It’s in your bag.',
  },
  ITEM_EDIT_38: { pt: 'Pegando o item', es: 'Tomando el objeto', en: 'Picking it up' },
  ITEM_EDIT_39: { pt: 'Leva alguns segundos.', es: 'Tarda unos segundos.', en: 'It takes a few seconds.' },
  ITEM_EDIT_40: {
    pt: 'O item agora é seu e está na sua bolsa.',
    es: 'El objeto ahora es tuyo y está en tu bolso.',
    en: 'It’s yours now, and it’s in your bag.',
  },
  ITEM_EDIT_41: {
    pt: 'Não conseguimos pegar o item. Ele voltou para o lugar.',
    es: 'No pudimos tomar el objeto. Volvió a su lugar.',
    en: 'We couldn’t pick it up. It’s back where it was.',
  },
  PROFILE_COMPONENT_10: { pt: 'Perfil', es: 'Perfil', en: 'Profile' },
  PROFILE_COMPONENT_15: { pt: 'Foto', es: 'Foto', en: 'Picture' },
  PROFILE_COMPONENT_19: {
    pt: 'Seu perfil está salvo.',
    es: 'Tu perfil está guardado.',
    en: 'Your profile is saved.',
  },
  USER_INTERACTION_5: {
    pt: ' quer trocar contatos com você.',
    es: ' quiere intercambiar contactos contigo.',
    en: ' would like to swap contacts with you.',
  },
  PROCESSING_TRANSFER: {
    pt: 'A transferência está sendo feita.',
    es: 'La transferencia está en curso.',
    en: 'Your transfer is on its way.',
  },
  NO_CAMERA_TITLE: { pt: 'Câmera indisponível', es: 'Cámara no disponible', en: 'No camera available' },
  NO_CAMERA_DESCRIPTION: {
    pt: 'Permita o uso da câmera no navegador e tente de novo.',
    es: 'Permite el uso de la cámara en el navegador e inténtalo de nuevo.',
    en: 'Allow camera access in your browser, then try again.',
  },
  DOOR_BEAN_14: { pt: 'Sim', es: 'Sí', en: 'Yes' },
  FAVORITE_ROOM_SCREEN_6: {
    pt: 'Já está nos favoritos',
    es: 'Ya está en favoritos',
    en: 'Already a favourite',
  },
  FAVORITE_ROOM_SCREEN_7: {
    pt: 'Esta sala está na sua lista.',
    es: 'Esta sala está en tu lista.',
    en: 'This room is on your list.',
  },
  FAVORITE_ROOM_SCREEN_15: { pt: 'A sala está cheia', es: 'La sala está llena', en: 'The room is full' },
  FAVORITE_ROOM_SCREEN_16: {
    pt: 'Espere alguém sair e tente de novo.',
    es: 'Espera a que alguien salga e inténtalo de nuevo.',
    en: 'Wait for someone to leave, then try again.',
  },
});

/**
 * Extends the keys module from here, so that this group of texts is declared beside its wording
 * and the central file needs no change for it. The path has to lead to the same module that others
 * import, seen from this folder, which is one level deeper than the services beside it. TypeScript
 * treats the block as an addition to that module because this file is itself a module, by its
 * import and export.
 */
declare module '../../texts/keys' {
  // Interfaces of the same name are merged, so each group of texts can add a property of its own.
  // Two groups that chose the same property name with different types would not compile.
  interface FeatureTexts {
    /**
     * Derived from the object above: a text that is added or removed there changes the type with
     * it, and no second list of keys has to be kept in step.
     */
    promised: typeof texts;
  }
}
