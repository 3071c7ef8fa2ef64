/*
 * Registers the words for making a figure in Portuguese, Spanish and English, and keeps what
 * addTexts returns so that the type below can be drawn from it. Registering happens when the
 * module is loaded, which is why the avatar page imports it without taking a name from it. The
 * page puts the AVATAR_FAULT_ keys together from the fault's kind, so their last part must be
 * spelled exactly like that kind. It also fills in {is} and {most}: megabytes for heavy, thousands
 * of vertices for detailed, as in “It has 81.5 thousand vertices”.
 */
import { addTexts } from '../texts/dictionary';

/** Making a figure: one's own, or a character's. */
export const texts = addTexts({
  AVATAR_PAGE: { pt: 'Ateliê de figuras', es: 'Taller de figuras', en: 'Figure workshop' },
  AVATAR_COMPONENT_44: { pt: 'Fazendo a figura', es: 'Haciendo la figura', en: 'Making the figure' },
  AVATAR_COMPONENT_45: {
    pt: 'Só alguns segundos. Depois você entra na sala.',
    es: 'Solo unos segundos. Después entras a la sala.',
    en: 'Just a few seconds. Then you walk in.',
  },
  AVATAR_COMPONENT_46: {
    pt: 'Não deu certo desta vez',
    es: 'Esta vez no funcionó',
    en: 'That didn’t work this time',
  },
  AVATAR_COMPONENT_47: {
    pt: 'A figura não foi salva. Você pode tentar de novo sem escolher tudo outra vez.',
    es: 'La figura no se guardó. Puedes intentarlo de nuevo sin volver a elegir todo.',
    en: 'The figure wasn’t saved. You can try again without choosing everything again.',
  },
  /** Before what a company has ready for its characters. */
  AVATAR_READY: { pt: 'Usar', es: 'Usar', en: 'Use' },
  AVATAR_AGAIN: { pt: 'Tentar de novo', es: 'Intentar de nuevo', en: 'Try again' },
  AVATAR_BACK: { pt: 'Voltar', es: 'Volver', en: 'Back' },
  AVATAR_OWN: { pt: 'Tenho um modelo (.glb)', es: 'Tengo un modelo (.glb)', en: 'I have a model (.glb)' },
  AVATAR_SENDING: { pt: 'Enviando o seu modelo', es: 'Subiendo tu modelo', en: 'Sending your model' },
  AVATAR_ACCOUNT_TITLE: {
    pt: 'Sua figura está pronta',
    es: 'Tu figura está lista',
    en: 'Your figure is ready',
  },
  AVATAR_ACCOUNT_TEXT: {
    pt: 'Com uma conta ela fica guardada e todos veem você assim.',
    es: 'Con una cuenta queda guardada y todos te ven así.',
    en: 'With an account it’s kept, and everybody sees you like this.',
  },
  AVATAR_ACCOUNT: { pt: 'Entrar ou criar conta', es: 'Entrar o crear cuenta', en: 'Log in or sign up' },
  AVATAR_NO_CREATOR: {
    pt: 'Aqui não há um ateliê de figuras. Envie um modelo seu.',
    es: 'Aquí no hay un taller de figuras. Sube un modelo tuyo.',
    en: 'There’s no figure workshop here. Send a model of your own.',
  },
  AVATAR_FAULT_TITLE: {
    pt: 'Este modelo não serve',
    es: 'Este modelo no sirve',
    en: 'This model can’t be used',
  },
  AVATAR_FAULT_heavy: {
    pt: 'Ele tem {is} MB; até {most} MB todos na sala conseguem carregar. Reduza as texturas e envie de novo.',
    es: 'Pesa {is} MB; hasta {most} MB todos en la sala pueden cargarlo. Reduce las texturas y súbelo de nuevo.',
    en: 'It’s {is} MB. Up to {most} MB everybody in the room can load it. Make the textures smaller and send it again.',
  },
  AVATAR_FAULT_detailed: {
    pt: 'Ele tem {is} mil vértices; o máximo é {most} mil. Simplifique a malha e envie de novo.',
    es: 'Tiene {is} mil vértices; el máximo es {most} mil. Simplifica la malla y súbelo de nuevo.',
    en: 'It has {is} thousand vertices; {most} thousand is the most. Simplify the mesh and send it again.',
  },
  AVATAR_FAULT_broken: {
    pt: 'O arquivo não é um GLB ou está incompleto. Exporte o modelo outra vez como GLB (glTF binário).',
    es: 'El archivo no es un GLB o está incompleto. Exporta el modelo otra vez como GLB (glTF binario).',
    en: 'The file isn’t a GLB, or part of it is missing. Export the model again as GLB (binary glTF).',
  },
  AVATAR_FAULT_scattered: {
    pt: 'As texturas estão em outros arquivos. Exporte tudo em um só GLB.',
    es: 'Las texturas están en otros archivos. Exporta todo en un solo GLB.',
    en: 'Its textures are in other files. Export everything as one GLB.',
  },
  AVATAR_FAULT_stiff: {
    pt: 'Ele não tem esqueleto humano, então não pode andar nem sentar. Use um modelo com ossos (“Hips”, “Head” …).',
    es: 'No tiene esqueleto humano, así que no puede caminar ni sentarse. Usa un modelo con huesos (“Hips”, “Head” …).',
    en: 'It has no human skeleton, so it can’t walk or sit. Use a model with bones (“Hips”, “Head” …).',
  },
});

/**
 * Merges this feature's keys into the shared FeatureTexts interface. Because the type is taken
 * from texts itself, an entry added or removed above changes the interface without a second list
 * to keep in step. This is type information only and leaves nothing at run time: the words exist
 * once the module has been imported, so a key can pass the compiler and still have no words where
 * nobody loaded them.
 */
declare module '../texts/keys' {
  interface FeatureTexts {
    /**
     * The property's name has to be this feature's own, as a second declaration of avatar with
     * another type would not compile.
     */
    avatar: typeof texts;
  }
}
