import { PRODUCT } from '../kit/brand/brand';
import { addTexts } from './dictionary';

/** The page before a room. */
export default addTexts({
  WELCOME_PAGE: { pt: 'Antes de entrar', es: 'Antes de entrar', en: 'Before you go in' },
  WELCOME_TITLE: {
    pt: `Boas-vindas ao ${PRODUCT}`,
    es: `Te damos la bienvenida a ${PRODUCT}`,
    en: `Welcome to ${PRODUCT}`,
  },
  WELCOME_AS: { pt: 'Você entra como', es: 'Entras como', en: 'You’re going in as' },
  WELCOME_GUEST: {
    pt: 'Dá para entrar sem conta. Com uma, seu avatar e suas coisas ficam guardados.',
    es: 'Puedes entrar sin cuenta. Con una, se guardan tu avatar y tus cosas.',
    en: 'You don’t need an account to go in. With one, you keep your avatar and your things.',
  },
  WELCOME_ENTER: { pt: 'Entrar na sala', es: 'Entrar a la sala', en: 'Enter the room' },
  WELCOME_AVATAR: { pt: 'Criar meu avatar', es: 'Crear mi avatar', en: 'Make my avatar' },
  WELCOME_AVATAR_CHANGE: { pt: 'Mudar meu avatar', es: 'Cambiar mi avatar', en: 'Change my avatar' },
  WELCOME_JOIN: { pt: 'Participar de', es: 'Participar en', en: 'Take part in' },
  RESET_NEEDED_TITLE: {
    pt: 'Você precisa resetar sua senha.',
    es: 'Necesitas cambiar tu contraseña.',
    en: 'You need to reset your password.',
  },
  RESET_NEEDED_TEXT: {
    pt: 'Estamos enviando um email para que você atualize sua senha. Não deixe de atualizá-la',
    es: 'Te estamos enviando un correo para que la cambies. No dejes de hacerlo.',
    en: 'We’re emailing you a link to set a new one. Please don’t skip it.',
  },
});
