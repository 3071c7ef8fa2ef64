/*
 * Hands the tutorial's words in Portuguese, Spanish and English to the dictionary as soon as the
 * module is loaded; tutorial.component.ts imports it for that effect alone. The keys fall into
 * groups by their use there: the steps, the ways to move, the microphone test and the hints on the
 * icon buttons. TUTORIAL_COMPONENT_3 gives way to a text on how to move unless a touch screen is
 * held upright, and TUTORIAL_COMPONENT_4 is no step of the card but goes with the account offer. A
 * key renamed here has to be renamed in the component's template and code too.
 */
import { addTexts } from '../texts/dictionary';

/** The first steps in a world. */
export const texts = addTexts({
  TUTORIAL: { pt: 'Primeiros passos', es: 'Primeros pasos', en: 'First steps' },
  TUTORIAL_COMPONENT_1: {
    pt: 'Quem está perto se ouve e se vê. Chegue mais perto e fale.',
    es: 'Quienes están cerca se oyen y se ven. Acércate y habla.',
    en: 'People close by hear and see each other. Walk up and talk.',
  },
  TUTORIAL_COMPONENT_2: {
    pt: 'Com fones de ouvido ninguém se ouve em dobro. Quer testar o microfone?',
    es: 'Con auriculares nadie se oye dos veces. ¿Quieres probar el micrófono?',
    en: 'With headphones nobody hears an echo. Want to test your microphone?',
  },
  TUTORIAL_COMPONENT_3: {
    pt: 'No celular, vire a tela de lado.',
    es: 'En el celular, gira la pantalla.',
    en: 'On a phone, turn your screen sideways.',
  },
  TUTORIAL_COMPONENT_4: {
    pt: 'Você já sabe o que precisa. Com uma conta, seu nome, sua bolsa e seus amigos esperam por você.',
    es: 'Ya sabes lo necesario. Con una cuenta, tu nombre, tu bolso y tus amigos te esperan.',
    en: 'You know your way around now. With an account, your name, your bag and your friends are here when you come back.',
  },
  TUTORIAL_WALK: {
    pt: 'Clique no chão ou use as setas para andar. Arraste para olhar em volta. Tab leva ao que está perto.',
    es: 'Haz clic en el suelo o usa las flechas para caminar. Arrastra para mirar alrededor. Tab lleva a lo que está cerca.',
    en: 'Click the ground or use the arrow keys to walk. Drag to look around. Tab leads to what is near.',
  },
  TUTORIAL_THUMBS: {
    pt: 'Toque no chão ou arraste o círculo da esquerda para andar. O da direita olha em volta.',
    es: 'Toca el suelo o arrastra el círculo de la izquierda para caminar. El de la derecha mira alrededor.',
    en: 'Tap the ground or drag the left circle to walk. The right one looks around.',
  },
  TUTORIAL_NEXT: { pt: 'Próximo', es: 'Siguiente', en: 'Next' },
  TUTORIAL_TEST: { pt: 'Testar', es: 'Probar', en: 'Test' },
  TUTORIAL_SPEAK: { pt: 'Diga alguma coisa…', es: 'Di algo…', en: 'Say something…' },
  TUTORIAL_HEARD: { pt: 'Ouvimos você!', es: '¡Te oímos!', en: 'We can hear you!' },
  TUTORIAL_SILENT: {
    pt: 'Não ouvimos nada. Veja se o microfone certo está ligado.',
    es: 'No oímos nada. Mira si está encendido el micrófono correcto.',
    en: 'We heard nothing. Check that the right microphone is on.',
  },
  TUTORIAL_FAULT: {
    pt: 'Seu microfone não funcionou. Vamos ver o que houve?',
    es: 'Tu micrófono no funcionó. ¿Vemos qué pasa?',
    en: 'Your microphone didn’t work. Shall we see why?',
  },
  TUTORIAL_FIX: { pt: 'Verificar', es: 'Revisar', en: 'Check it' },
  TUTORIAL_WRITE: { pt: 'Prefiro escrever', es: 'Prefiero escribir', en: 'I’d rather write' },
  TUTORIAL_CAMERA: {
    pt: 'Ligar ou desligar a câmera',
    es: 'Encender o apagar la cámara',
    en: 'Turn your camera on or off',
  },
  TUTORIAL_PROFILE: { pt: 'Seu perfil', es: 'Tu perfil', en: 'Your profile' },
  TUTORIAL_MOVE: { pt: 'Como se anda aqui?', es: '¿Cómo se camina aquí?', en: 'How do I get around?' },
});

/**
 * Declaration merging adds these texts to the FeatureTexts interface and leaves nothing at run
 * time. As the type is taken from texts, a key added above is part of it without another edit. The
 * property name must not be used for other texts, since merged declarations of one property have
 * to agree in type.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    tutorial: typeof texts;
  }
}
