import { addTexts } from './dictionary';

/** What people in a world ask one another. Texts that begin with a space follow a name. */
export default addTexts({
  PERSON_GREET: { pt: 'Dar um oi', es: 'Saludar', en: 'Say hi' },
  PERSON_CALL: { pt: 'Conversar em particular', es: 'Hablar en privado', en: 'Talk in private' },
  PERSON_BRING: { pt: 'Chamar para perto', es: 'Invitar a acercarse', en: 'Ask to come over' },
  PERSON_VISIT: { pt: 'Ir até a pessoa', es: 'Ir adonde está', en: 'Go to them' },
  /** After a name. */
  PERSON_ELSEWHERE: {
    pt: ' está em outra sala: ',
    es: ' está en otra sala: ',
    en: ' is in another room: ',
  },
  PERSON_AWAY: { pt: 'Não está em nenhuma sala', es: 'No está en ninguna sala', en: 'Not in any room' },
  PERSON_AWAY_TEXT: {
    pt: 'Escreva uma mensagem: ela espera no celular.',
    es: 'Escríbele un mensaje: lo espera en su celular.',
    en: 'Write a message: it’ll wait on their phone.',
  },
  PERSON_WRITE: { pt: 'Escrever', es: 'Escribir', en: 'Write' },
  PERSON_GIVE: { pt: 'Dar algo', es: 'Dar algo', en: 'Give something' },
  PERSON_TRADE: { pt: 'Trocar coisas', es: 'Intercambiar cosas', en: 'Trade' },
  PERSON_TRADE_ACCOUNT: {
    pt: 'Para trocar, comprar e vender você precisa de uma bolsa. Ela vem com a conta, de graça.',
    es: 'Para intercambiar, comprar y vender necesitas un bolso. Viene con la cuenta, gratis.',
    en: 'To trade, buy and sell you need a bag. It comes with an account, for free.',
  },
  PERSON_TRADE_GUEST: {
    pt: 'Esta pessoa ainda não tem conta, e por isso não tem bolsa nem Zintels. Sugira que crie uma.',
    es: 'Esta persona aún no tiene cuenta, y por eso no tiene bolso ni Zintels. Sugiérele que cree una.',
    en: 'They have no account yet, so no bag and no Zintels. Suggest that they make one.',
  },
  /** Where somebody may look for it. */
  PERSON_SELL: {
    pt: 'Para vender algo seu, toque em alguém e em “Trocar coisas”.',
    es: 'Para vender algo tuyo, toca a alguien y luego “Intercambiar cosas”.',
    en: 'To sell something of yours, tap somebody, then “Trade”.',
  },
  /** Before an address. */
  ANNOUNCE_NEEDS: {
    pt: 'Para anunciar uma palestra, você precisa de uma empresa. Peça a sua a',
    es: 'Para anunciar una charla, necesitas una empresa. Pide la tuya a',
    en: 'To announce a talk, you need a company. Ask for yours at',
  },
  PERSON_REGISTER: {
    pt: 'Sugerir que crie conta',
    es: 'Sugerir que cree una cuenta',
    en: 'Suggest signing up',
  },
  PERSON_AVATAR: { pt: 'Pedir outro avatar', es: 'Pedir otro avatar', en: 'Ask for another avatar' },
  PERSON_CAMERA: {
    pt: 'Pedir que ajuste a câmera',
    es: 'Pedir que ajuste la cámara',
    en: 'Ask to fix the camera',
  },
  PERSON_BAN: { pt: 'Banir do evento', es: 'Expulsar del evento', en: 'Ban from the event' },
  /** Before a name. */
  PERSON_BAN_TEXT: {
    pt: 'Não vai mais poder entrar: ',
    es: 'Ya no podrá entrar: ',
    en: 'Won’t be able to come back: ',
  },
  PERSON_BANNED: {
    pt: 'Não entra mais neste evento',
    es: 'Ya no entra en este evento',
    en: 'Can’t enter this event any more',
  },
  PERSON_CALL_BACK: {
    pt: 'Deixar voltar ao evento',
    es: 'Dejar que vuelva al evento',
    en: 'Let back into the event',
  },
  PERSON_CALLED_BACK: {
    pt: 'Já pode voltar ao evento',
    es: 'Ya puede volver al evento',
    en: 'May come back to the event',
  },
  PERSON_ASKED: { pt: 'Pedido enviado', es: 'Solicitud enviada', en: 'Request sent' },
  PERSON_GREETED: { pt: 'Seu oi foi enviado', es: 'Saludo enviado', en: 'You said hi' },
  PERSON_CONTACT: { pt: 'Trocar contatos', es: 'Intercambiar contactos', en: 'Swap contacts' },
  PERSON_REMOVE: { pt: 'Remover da sala', es: 'Sacar de la sala', en: 'Remove from the room' },
  CONTACT_SCREEN_COMPONENT_12: { pt: 'Dar um oi?', es: '¿Saludar?', en: 'Say hi?' },
  CONTACT_SCREEN_COMPONENT_11: { pt: 'Chamamos a atenção de ', es: 'Avisaremos a ', en: 'We’ll let ' },
  CONTACT_SCREEN_COMPONENT_9: {
    pt: ' para você.',
    es: ' de que quieres hablar.',
    en: ' know you’d like to talk.',
  },
  USER_INTERACTION_2: { pt: 'Pedido de contato', es: 'Solicitud de contacto', en: 'Contact request' },
  USER_INTERACTION_3: {
    pt: 'O pedido vai em nome de ',
    es: 'La solicitud irá a nombre de ',
    en: 'It’ll be sent as ',
  },
  USER_INTERACTION_4: { pt: '. Enviar?', es: '. ¿Enviarla?', en: '. Send it?' },
  CHECKVIDEO_COMPONENT_26: { pt: 'Falta uma conta', es: 'Falta una cuenta', en: 'You need an account' },
  CHECKVIDEO_COMPONENT_27: {
    pt: 'Os contatos ficam guardados na sua conta. Criar uma leva um minuto.',
    es: 'Los contactos se guardan en tu cuenta. Crear una lleva un minuto.',
    en: 'Contacts are kept in your account. Making one takes a minute.',
  },
});
