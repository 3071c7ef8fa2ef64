import { PRODUCT } from '../kit/brand/brand';
import { addTexts } from './dictionary';

/** Logging in, signing up and the way into a world. */
export default addTexts({
  GAME_USERLOGIN_COMPONENT_11: {
    pt: 'Digite seu e-mail para receber o link de uma nova senha.',
    es: 'Escribe tu correo para recibir el enlace de una nueva contraseña.',
    en: 'Enter your email and we’ll send you a link to set a new password.',
  },
  GAME_USERLOGIN_COMPONENT_12: {
    pt: 'Enviamos um e-mail com o link para criar uma nova senha, se é com este endereço que você entra. Confira também o spam.',
    es: 'Te enviamos un correo con el enlace para crear una nueva contraseña, si entras con esta dirección. Revisa también el spam.',
    en: 'We’ve emailed you a link to set a new password, if this is the address you log in with. Check your spam folder too.',
  },
  GAME_USERLOGIN_COMPONENT_13: {
    pt: 'Não conseguimos enviar o e-mail. Confira o endereço e tente de novo.',
    es: 'No pudimos enviar el correo. Revisa la dirección e inténtalo de nuevo.',
    en: 'We couldn’t send the email. Check the address and try again.',
  },
  GAME_USERLOGIN_COMPONENT_14: { pt: 'Digite seu nome.', es: 'Escribe tu nombre.', en: 'Enter your name.' },
  GAME_USERLOGIN_COMPONENT_15: {
    pt: 'Digite seu e-mail.',
    es: 'Escribe tu correo.',
    en: 'Enter your email.',
  },
  GAME_USERLOGIN_COMPONENT_16: {
    pt: 'A senha tem pelo menos 8 caracteres.',
    es: 'La contraseña tiene al menos 8 caracteres.',
    en: 'Passwords have at least 8 characters.',
  },
  GAME_USERLOGIN_COMPONENT_17: {
    pt: 'As duas senhas não são iguais.',
    es: 'Las dos contraseñas no coinciden.',
    en: 'The two passwords don’t match.',
  },
  GAME_USERLOGIN_COMPONENT_18: {
    pt: 'Sua conta está pronta',
    es: 'Tu cuenta está lista',
    en: 'Your account is ready',
  },
  GAME_USERLOGIN_COMPONENT_19: {
    pt: 'Quer criar seu avatar agora?',
    es: '¿Quieres crear tu avatar ahora?',
    en: 'Would you like to make your avatar now?',
  },
  GAME_USERLOGIN_COMPONENT_20: {
    pt: 'Não conseguimos criar a conta. Talvez já exista uma com este e-mail: tente entrar.',
    es: 'No pudimos crear la cuenta. Quizá ya exista una con este correo: intenta entrar.',
    en: 'We couldn’t create the account. There may already be one for this email: try logging in.',
  },
  GAME_USERLOGIN_COMPONENT_21: {
    pt: 'Que bom ver você de novo',
    es: 'Qué bueno verte de nuevo',
    en: 'Good to see you again',
  },
  GAME_USERLOGIN_COMPONENT_22: {
    pt: 'Não encontramos o perfil desta conta.',
    es: 'No encontramos el perfil de esta cuenta.',
    en: 'We couldn’t find this account’s profile.',
  },
  SIGNUP_REST: { pt: 'Falta só o seu nome', es: 'Solo falta tu nombre', en: 'Just your name is missing' },
  SIGNUP_REST_TEXT: {
    pt: 'A conexão caiu quando você criou esta conta. O resto está pronto.',
    es: 'Se cortó la conexión cuando creaste esta cuenta. El resto está listo.',
    en: 'The connection was lost when you created this account. The rest is ready.',
  },
  GAME_USERLOGIN_COMPONENT_23: {
    pt: 'E-mail ou senha incorretos.',
    es: 'Correo o contraseña incorrectos.',
    en: 'That email and password don’t match.',
  },
  GAME_USERLOGIN_COMPONENT_24: {
    pt: 'Não há conta com este e-mail.',
    es: 'No hay ninguna cuenta con este correo.',
    en: 'There’s no account for this email.',
  },
  GAME_USERLOGIN_COMPONENT_25: {
    pt: 'Foram muitas tentativas. Espere alguns minutos e tente de novo.',
    es: 'Demasiados intentos. Espera unos minutos e inténtalo de nuevo.',
    en: 'Too many attempts. Wait a few minutes, then try again.',
  },
  KNOWN_PASSWORD: {
    pt: 'Todo mundo conhece esta senha, por isso ela não abre nenhuma conta aqui. Quem cuida da plataforma pode escolher outra.',
    es: 'Todo el mundo conoce esta contraseña, por eso aquí no abre ninguna cuenta. Quien cuida de la plataforma puede elegir otra.',
    en: 'Everybody knows this password, so it opens no account here. Whoever runs the platform can choose another.',
  },
  PASSWORD_COMMON: {
    pt: 'Todo mundo conhece esta senha. Escolha outra.',
    es: 'Todo el mundo conoce esta contraseña. Elige otra.',
    en: 'Everybody knows this password. Choose another.',
  },
  EMAIL_INVALID: {
    pt: 'Este e-mail não parece certo. Confira o endereço.',
    es: 'Este correo no parece correcto. Revisa la dirección.',
    en: 'That email doesn’t look right. Check the address.',
  },
  LOGIN_FAILED: {
    pt: 'Não foi possível entrar agora. Confira sua conexão e tente de novo.',
    es: 'No fue posible entrar ahora. Revisa tu conexión e inténtalo de nuevo.',
    en: 'We couldn’t log you in just now. Check your connection and try again.',
  },
  LOGIN: { pt: 'Entrar', es: 'Entrar', en: 'Log in' },
  NO_ACCOUNT: { pt: 'Ainda não tem conta?', es: '¿Todavía no tienes cuenta?', en: 'New here?' },
  HAVE_ACCOUNT: { pt: 'Já tem conta?', es: '¿Ya tienes cuenta?', en: 'Already have an account?' },
  NO_AVATAR_TITLE: { pt: 'Seu avatar', es: 'Tu avatar', en: 'Your avatar' },
  NO_AVATAR_TEXT: {
    pt: 'É assim que os outros veem você. Faça um com a sua cara: leva uns minutos, e dá para mudar depois.',
    es: 'Así te ven los demás. Haz uno con tu cara: toma unos minutos y después puedes cambiarlo.',
    en: 'It’s how everyone else sees you. Make one that looks like you: it takes a few minutes, and you can change it later.',
  },
  NO_AVATAR_MAKE: { pt: 'Criar meu avatar', es: 'Crear mi avatar', en: 'Make my avatar' },
  NO_AVATAR_WEAR: { pt: 'Usar este avatar', es: 'Usar este avatar', en: 'Wear this avatar' },
  NO_AVATAR_FAILED: {
    pt: 'Não conseguimos trocar seu avatar. Tente de novo.',
    es: 'No pudimos cambiar tu avatar. Inténtalo de nuevo.',
    en: 'We couldn’t change your avatar. Try again.',
  },
  EMAIL: { pt: 'E-mail', es: 'Correo electrónico', en: 'Email' },
  PASSWORD: { pt: 'Senha', es: 'Contraseña', en: 'Password' },
  PASSWORD_AGAIN: { pt: 'Repita a senha', es: 'Repite la contraseña', en: 'Repeat password' },
  PASSWORD_HINT: { pt: 'Pelo menos 8 caracteres', es: 'Al menos 8 caracteres', en: 'At least 8 characters' },
  FORGOT_PASSWORD: { pt: 'Esqueci minha senha', es: 'Olvidé mi contraseña', en: 'Forgot your password?' },
  YOUR_NAME: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  FIRST_AVATAR: { pt: 'Avatar inicial', es: 'Avatar inicial', en: 'Starting avatar' },
  FIRST_AVATAR_M: { pt: 'Homem', es: 'Hombre', en: 'Man' },
  FIRST_AVATAR_F: { pt: 'Mulher', es: 'Mujer', en: 'Woman' },
  LANGUAGE: { pt: 'Idioma', es: 'Idioma', en: 'Language' },
  POLICY_AGREE: {
    pt: 'Li e aceito a política de uso de dados.',
    es: 'He leído y acepto la política de uso de datos.',
    en: 'I’ve read and accept the data policy.',
  },
  POLICY_READ: { pt: 'Ler a política', es: 'Leer la política', en: 'Read the policy' },
  POLICY_TITLE: { pt: 'Uso dos seus dados', es: 'Uso de tus datos', en: 'How your data is used' },
  POLICY_ACCEPT: { pt: 'Aceitar', es: 'Aceptar', en: 'Accept' },
  POLICY_NEEDED: {
    pt: 'Você precisa ler e aceitar nossa política de uso de dados para se cadastrar',
    es: 'Para crear tu cuenta necesitas leer y aceptar nuestra política de uso de datos',
    en: 'You need to read and accept our data policy to sign up',
  },
  POLICY_TEXT: {
    pt: `O ${PRODUCT} guarda seu nome, seu e-mail, seu avatar e o que você faz nos mundos: onde está, o que carrega e o que escreve. É assim que os outros veem você e que os mundos continuam de onde pararam.\n\nCâmera e microfone só são usados quando você permite.\n\nPara ver, corrigir ou apagar seus dados, fale com quem administra a plataforma.`,
    es: `${PRODUCT} guarda tu nombre, tu correo, tu avatar y lo que haces en los mundos: dónde estás, qué llevas y qué escribes. Así los demás te ven y los mundos siguen donde quedaron.\n\nLa cámara y el micrófono solo se usan cuando lo permites.\n\nPara ver, corregir o borrar tus datos, habla con quien administra la plataforma.`,
    en: `${PRODUCT} keeps your name, your email, your avatar and what you do in the worlds: where you are, what you carry and what you write. That’s how others see you, and how the worlds pick up where they left off.\n\nYour camera and microphone are used only when you allow it.\n\nTo see, correct or delete your data, contact whoever runs the platform.`,
  },
});
