import { addTexts } from './dictionary';

/** The companies' own login and registration pages. */
export default addTexts({
  COMPANY_LOGIN: { pt: 'Entre com sua conta', es: 'Entra con tu cuenta', en: 'Log in with your account' },
  COMPANY_REGISTER: { pt: 'Crie sua conta', es: 'Crea tu cuenta', en: 'Create your account' },
  COMPANY_CONSENT_NEEDED: {
    pt: 'Você não aceitou o LGPD. Por favor baixe e aceite para entrar.',
    es: 'Para entrar necesitas aceptar la política de uso de datos.',
    en: 'You need to accept the data policy to continue.',
  },
  COMPANY_NOT_REGISTERED: {
    pt: 'Usuário não cadastrado para a empresa',
    es: 'Tu cuenta no está registrada en esta empresa',
    en: 'Your account isn’t registered with this company',
  },
  COMPANY_WAY_IN: {
    pt: 'Você já tem uma conta. Se faz parte da empresa, peça a quem cuida do escritório dela que inclua você, por este e-mail:',
    es: 'Ya tienes una cuenta. Si formas parte de la empresa, pide a quien cuida de su oficina que te agregue, con este correo:',
    en: 'You already have an account. If you’re part of the company, ask whoever looks after its office to add you, by this email:',
  },
  COMPANY_JOIN_FAILED: {
    pt: 'Sua conta está pronta, mas ainda não entrou na empresa.',
    es: 'Tu cuenta está lista, pero aún no quedó registrada en la empresa.',
    en: 'Your account is ready, but it hasn’t joined the company yet.',
  },
  COMPANY_MISSING: {
    pt: 'Não encontramos esta empresa',
    es: 'No encontramos esta empresa',
    en: 'We couldn’t find this company',
  },
  COMPANY_MISSING_TEXT: {
    pt: 'Confira o endereço que você recebeu.',
    es: 'Revisa la dirección que recibiste.',
    en: 'Check the address you were given.',
  },
});
