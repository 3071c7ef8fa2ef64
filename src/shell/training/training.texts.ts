/*
 * Registers the training portal's wording in Portuguese, Spanish and English as a side effect of
 * being imported: the portal frame imports it without binding a name, and templates look entries
 * up by key through pipes. Some entries are pieces of a longer line. The course card builds "Step
 * 2 of 5" from TRAINING_STEP, the steps seen, TRAINING_OF and the total. A certificate sets
 * TRAINING_CERTIFIES between name and course, hence its small first letter and closing comma.
 * TRAINING_STEPS holds singular and plural, parted by a bar, for the counted pipe.
 */
import { addTexts } from '../texts/dictionary';

/** The training portal. */
export const texts = addTexts({
  TRAINING_ALL: { pt: 'Todos os cursos', es: 'Todos los cursos', en: 'All courses' },
  TRAINING_PANEL: { pt: 'Painel do aluno', es: 'Panel del alumno', en: 'Student panel' },
  TRAINING_MINE: { pt: 'Meus Cursos', es: 'Mis cursos', en: 'My courses' },
  TRAINING_CERTIFICATES: { pt: 'Meus certificados', es: 'Mis certificados', en: 'My certificates' },
  TRAINING_CERTIFICATE: { pt: 'Ver o certificado', es: 'Ver el certificado', en: 'See your certificate' },
  TRAINING_QUESTIONS: { pt: 'Dúvidas', es: 'Preguntas', en: 'Questions' },
  TRAINING_VOICES: { pt: 'Depoimentos', es: 'Opiniones', en: 'What people say' },
  TRAINING_MONEY: { pt: 'Painel financeiro', es: 'Panel financiero', en: 'Payments' },
  TRAINING_PAGES: { pt: 'Páginas do portal', es: 'Páginas del portal', en: 'Pages of the portal' },
  TRAINING_SIDEBAR: {
    pt: 'Mostrar ou esconder o menu',
    es: 'Mostrar u ocultar el menú',
    en: 'Show or hide the menu',
  },
  TRAINING_ENTER: { pt: 'Entrar na sala', es: 'Entrar a la sala', en: 'Walk into the room' },

  TRAINING_STEPS: { pt: 'passo|passos', es: 'paso|pasos', en: 'step|steps' },
  TRAINING_STEP: { pt: 'Passo', es: 'Paso', en: 'Step' },
  TRAINING_OF: { pt: 'de', es: 'de', en: 'of' },
  TRAINING_SEEN: { pt: 'visto', es: 'visto', en: 'seen' },
  TRAINING_START: { pt: 'Começar', es: 'Empezar', en: 'Start' },
  TRAINING_GO_ON: { pt: 'Continuar', es: 'Continuar', en: 'Continue' },
  TRAINING_FROM_START: { pt: 'Do começo', es: 'Desde el principio', en: 'From the beginning' },
  TRAINING_AGAIN: { pt: 'Ver de novo', es: 'Ver otra vez', en: 'Watch again' },
  TRAINING_PREVIOUS: { pt: 'Anterior', es: 'Anterior', en: 'Back' },
  TRAINING_NEXT: { pt: 'Próximo', es: 'Siguiente', en: 'Next' },
  TRAINING_FINISH: { pt: 'Concluir', es: 'Terminar', en: 'Finish' },
  TRAINING_FINISHED: { pt: 'Concluído', es: 'Terminado', en: 'Finished' },
  TRAINING_NO_COURSES: {
    pt: 'Os cursos ainda estão na bancada',
    es: 'Los cursos todavía están en el banco de trabajo',
    en: 'The courses are still on the workbench',
  },
  TRAINING_NO_COURSES_TEXT: {
    pt: 'Enquanto isso, entre na sala e pergunte.',
    es: 'Mientras tanto, entra a la sala y pregunta.',
    en: 'Meanwhile, walk into the room and ask.',
  },

  TRAINING_HELLO: { pt: 'Olá', es: 'Hola', en: 'Hello' },
  TRAINING_BEGUN: { pt: 'em andamento', es: 'en marcha', en: 'under way' },
  TRAINING_DONE: { pt: 'concluídos', es: 'terminados', en: 'finished' },
  TRAINING_UP_NEXT: { pt: 'A seguir', es: 'A continuación', en: 'Up next' },
  TRAINING_ALL_DONE: {
    pt: 'Você fez todos. Agora é a sua vez de ensinar.',
    es: 'Los hiciste todos. Ahora te toca enseñar.',
    en: 'You’ve done them all. Now it’s your turn to teach.',
  },
  TRAINING_KEEP: {
    pt: 'Com uma conta, seus cursos acompanham você em qualquer aparelho.',
    es: 'Con una cuenta, tus cursos te acompañan en cualquier dispositivo.',
    en: 'With an account, your courses come along to every device.',
  },
  TRAINING_NONE_YET: {
    pt: 'Nenhum curso começado',
    es: 'Ningún curso empezado',
    en: 'No course begun yet',
  },
  TRAINING_NONE_YET_TEXT: {
    pt: 'Escolha um. O primeiro passo leva dois minutos.',
    es: 'Elige uno. El primer paso lleva dos minutos.',
    en: 'Pick one. The first step takes two minutes.',
  },

  TRAINING_NO_CERTIFICATE: {
    pt: 'O primeiro certificado espera por você',
    es: 'El primer certificado te espera',
    en: 'Your first certificate is waiting',
  },
  TRAINING_NO_CERTIFICATE_TEXT: {
    pt: 'Veja todos os passos de um curso e ele aparece aqui.',
    es: 'Mira todos los pasos de un curso y aparecerá aquí.',
    en: 'See every step of a course and it appears here.',
  },
  TRAINING_CERTIFIES: {
    pt: 'fez, do primeiro ao último passo,',
    es: 'hizo, del primer paso al último,',
    en: 'has taken, from the first step to the last,',
  },
  TRAINING_NAMELESS: { pt: 'Quem está lendo isto', es: 'Quien lee esto', en: 'Whoever reads this' },
  TRAINING_NAME_ON_IT: {
    pt: 'Entre na sua conta para ter seu nome no certificado.',
    es: 'Entra en tu cuenta para que el certificado lleve tu nombre.',
    en: 'Log in to have your name on the certificate.',
  },
  TRAINING_PRINT: { pt: 'Imprimir', es: 'Imprimir', en: 'Print' },

  TRAINING_ASK: {
    pt: 'Sua pergunta é outra?',
    es: '¿Tu pregunta es otra?',
    en: 'Is your question another one?',
  },
  TRAINING_ASK_TEXT: {
    pt: 'Entre na sala e fale com quem estiver por perto.',
    es: 'Entra a la sala y habla con quien esté cerca.',
    en: 'Walk into the room and talk to whoever is near.',
  },
  TRAINING_SILENCE: {
    pt: 'Ninguém contou nada ainda',
    es: 'Nadie ha contado nada todavía',
    en: 'Nobody has said anything yet',
  },
  TRAINING_SILENCE_TEXT: {
    pt: 'Faça um curso e seja a primeira pessoa.',
    es: 'Haz un curso y sé la primera persona.',
    en: 'Take a course and be the first.',
  },

  TRAINING_FREE: {
    pt: 'Os cursos deste portal não custam nada. Sua carteira serve para material, ferramentas e o que mais você encontrar na sala.',
    es: 'Los cursos de este portal no cuestan nada. Tu cartera sirve para material, herramientas y lo que encuentres en la sala.',
    en: 'The courses of this portal cost nothing. Your wallet is for materials, tools and whatever else you find in the room.',
  },
  TRAINING_BALANCE: { pt: 'Você tem', es: 'Tienes', en: 'You have' },
  TRAINING_WALLET: { pt: 'Abrir a carteira', es: 'Abrir la cartera', en: 'Open the wallet' },
  TRAINING_WALLET_GUEST: {
    pt: 'Entre na sua conta para ver sua carteira',
    es: 'Entra en tu cuenta para ver tu cartera',
    en: 'Log in to see your wallet',
  },
});

/**
 * Extends the types of the keys module and leaves nothing behind at run time: the texts are
 * registered by the call to addTexts, not by this block. It counts as an extension because this
 * file is a module itself, with an import and an export at its top level. The path has to lead to
 * the same module from which the components import TextKey; if that module moves, this line has to
 * move with it.
 */
declare module '../texts/keys' {
  // Interfaces of one name merge across files, so a feature can add its texts from its own folder
  // without editing a central list. A type alias couldn't be reopened like this. The name has to
  // match the interface in the keys module exactly, or the two won't merge.
  interface FeatureTexts {
    /**
     * Taking the type from the constant saves a second list: a key added or removed above changes
     * this type too. The property's name must be this feature's own, since merged interfaces that
     * declare one property with different types don't compile.
     */
    training: typeof texts;
  }
}
