import { PRODUCT } from '../kit/brand/brand';
import { addTexts } from './dictionary';

/** Words that many screens share. */
export default addTexts({
  OK: { pt: 'OK', es: 'OK', en: 'OK' },
  YES: { pt: 'Sim', es: 'Sí', en: 'Yes' },
  NO: { pt: 'Não', es: 'No', en: 'No' },
  CANCEL: { pt: 'Cancelar', es: 'Cancelar', en: 'Cancel' },
  NOT_NOW: { pt: 'Agora não', es: 'Ahora no', en: 'Not now' },
  CLOSE: { pt: 'Fechar', es: 'Cerrar', en: 'Close' },
  SHOW_PASSWORD: { pt: 'Mostrar a senha', es: 'Mostrar la contraseña', en: 'Show password' },
  SAVE: { pt: 'Salvar', es: 'Guardar', en: 'Save' },
  ENTER: { pt: 'Entrar', es: 'Entrar', en: 'Enter' },
  REGISTER: { pt: 'Criar conta', es: 'Crear cuenta', en: 'Sign up' },
  DOREGISTER: { pt: 'Crie sua conta', es: 'Crea tu cuenta', en: 'Create your account' },
  LOGIN_SIGNUP: { pt: 'Entrar ou criar conta', es: 'Entrar o crear cuenta', en: 'Log in or sign up' },
  PROFILE: { pt: 'Perfil', es: 'Perfil', en: 'Profile' },
  WALLET: { pt: 'Carteira', es: 'Billetera', en: 'Wallet' },
  TRANSFER: { pt: 'Transferir', es: 'Transferir', en: 'Transfer' },
  TALKHERE: { pt: 'Escreva aqui', es: 'Escribe aquí', en: 'Type here' },
  SUCCESS: { pt: 'Tudo certo', es: 'Listo', en: 'All done' },
  FAIL: { pt: 'Não deu certo', es: 'Algo salió mal', en: 'That didn’t work' },
  WAIT: { pt: 'Só um instante', es: 'Un momento', en: 'One moment' },
  PURCHASE_TERRAIN_MODAL_04: { pt: 'Comprar', es: 'Comprar', en: 'Buy' },
  DANCE_TITLE: { pt: 'Vamos dançar?', es: '¿Bailamos?', en: 'Shall we dance?' },
  DANCE_MESSAGE: {
    pt: 'Você dança até voltar a andar.',
    es: 'Bailas hasta que vuelvas a caminar.',
    en: 'You dance until you walk on.',
  },
  UNDER_CONSTRUCTION: { pt: 'Em construção', es: 'En construcción', en: 'Under construction' },
  UNDER_CONSTRUCTION_TEXT: {
    pt: `Esta parte do ${PRODUCT} ainda está sendo feita. Volte daqui a pouco.`,
    es: `Esta parte de ${PRODUCT} todavía se está construyendo. Vuelve en un tiempo.`,
    en: `This part of ${PRODUCT} is still being built. Come back soon.`,
  },
  NOTHING_HERE: { pt: 'Não há nada aqui', es: 'Aquí no hay nada', en: 'There’s nothing here' },
  NOTHING_HERE_TEXT: {
    pt: 'O endereço não leva a nenhuma página.',
    es: 'Esta dirección no lleva a ninguna página.',
    en: 'This address doesn’t lead to any page.',
  },
  NOT_LOADED: { pt: 'A página não abriu', es: 'La página no se abrió', en: 'This page didn’t open' },
  NOT_LOADED_TEXT: {
    pt: 'Confira sua conexão e tente de novo.',
    es: 'Revisa tu conexión e inténtalo de nuevo.',
    en: 'Check your connection, then try again.',
  },
  TRY_AGAIN: { pt: 'Tentar de novo', es: 'Intentar de nuevo', en: 'Try again' },
  BACK_HOME: { pt: 'Voltar ao início', es: 'Volver al inicio', en: 'Back to the start' },
  TRANSITION_TITLE: { pt: 'Ir para outra sala', es: 'Ir a otra sala', en: 'Go to another room' },
  TRANSITION_MESSAGE2: {
    pt: 'Esta porta leva a outra sala. Quer entrar?',
    es: 'Esta puerta lleva a otra sala. ¿Quieres entrar?',
    en: 'This door leads to another room. Go in?',
  },
  TRANSITION_MESSAGE: {
    pt: 'Esta porta leva a “{room}”. Quer entrar?',
    es: 'Esta puerta lleva a “{room}”. ¿Quieres entrar?',
    en: 'This door leads to “{room}”. Go in?',
  },
});
