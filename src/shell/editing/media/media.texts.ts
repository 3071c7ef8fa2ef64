/*
 * Holds the wording of the media library in Portuguese, Spanish and English and hands it to
 * addTexts when the module is loaded. The finder and the modal import it for that effect alone and
 * name the texts by key, in templates through the translate pipe. Some texts serve more than one
 * case, so their wording has to fit each: the finder shows MEDIA_NOT_MADE after a failed search as
 * well as after a failed making, and MEDIA_NOTHING also when finds came but none of them had the
 * model that was needed.
 */
import { addTexts } from '../../texts/dictionary';

/** The room's library of pictures, models, sounds and films. */
export const texts = addTexts({
  MEDIA_LIBRARY: { pt: 'Mídias desta sala', es: 'Medios de esta sala', en: 'Media of this room' },
  MEDIA_SHORT: { pt: 'Mídias', es: 'Medios', en: 'Media' },
  MEDIA_VIDEOS: { pt: 'Vídeos', es: 'Videos', en: 'Videos' },
  MEDIA_AUDIOS: { pt: 'Sons', es: 'Sonidos', en: 'Sounds' },
  MEDIA_FILES: { pt: 'Arquivos', es: 'Archivos', en: 'Files' },
  MEDIA_FIND: { pt: 'Procurar', es: 'Buscar', en: 'Search' },
  MEDIA_FIND_HINT: {
    pt: 'O que você procura?',
    es: '¿Qué buscas?',
    en: 'What are you looking for?',
  },
  MEDIA_MAKE: { pt: 'Criar', es: 'Crear', en: 'Make' },
  MEDIA_MAKE_PICTURE: {
    pt: 'O que se vê na imagem?',
    es: '¿Qué se ve en la imagen?',
    en: 'What is in the picture?',
  },
  MEDIA_MAKE_SPEECH: { pt: 'O que será falado?', es: '¿Qué se dirá?', en: 'What should be said?' },
  MEDIA_VOICE: { pt: 'Voz', es: 'Voz', en: 'Voice' },
  MEDIA_SPEAKER: { pt: 'Quem fala', es: 'Quién habla', en: 'Who speaks' },
  MEDIA_NO_FIGURE: {
    pt: 'Isto não é uma figura: ninguém consegue andar com este modelo.',
    es: 'Esto no es una figura: nadie puede caminar con este modelo.',
    en: 'This isn’t a figure: nobody can walk with this model.',
  },
  MEDIA_MAKING: {
    pt: 'Criando… isso leva um momento.',
    es: 'Creando… esto toma un momento.',
    en: 'Making it… this takes a moment.',
  },
  MEDIA_NOT_MADE: {
    pt: 'Não deu certo. Tente de novo em um instante.',
    es: 'No salió bien. Inténtalo de nuevo en un momento.',
    en: 'That didn’t work. Try again in a moment.',
  },
  MEDIA_NOTHING: {
    pt: 'Nada com esse nome. Tente uma palavra mais simples.',
    es: 'Nada con ese nombre. Prueba una palabra más sencilla.',
    en: 'Nothing by that name. Try a simpler word.',
  },
  MEDIA_MORE: { pt: 'Mais resultados', es: 'Más resultados', en: 'More results' },
  MEDIA_USE: { pt: 'Usar', es: 'Usar', en: 'Use this' },
  MEDIA_KEEP: { pt: 'Guardar na sala', es: 'Guardar en la sala', en: 'Keep in the room' },
  MEDIA_BACK: { pt: 'Todas', es: 'Todos', en: 'All' },
  MEDIA_REPLACE: { pt: 'Trocar o arquivo', es: 'Cambiar el archivo', en: 'Replace the file' },
  MEDIA_REPLACE_PICTURE: { pt: 'Trocar a imagem', es: 'Cambiar la imagen', en: 'Replace the picture' },
  MEDIA_ADDRESS: { pt: 'Endereço', es: 'Dirección', en: 'Address' },
  MEDIA_COLS: { pt: 'Quadros por linha', es: 'Cuadros por fila', en: 'Frames in a row' },
  MEDIA_ROWS: { pt: 'Linhas de quadros', es: 'Filas de cuadros', en: 'Rows of frames' },
  MEDIA_EMPTY: { pt: 'Tirar o arquivo', es: 'Quitar el archivo', en: 'Take the file out' },
  MEDIA_EMPTY_PICTURE: { pt: 'Tirar a imagem', es: 'Quitar la imagen', en: 'Take the picture out' },
  MEDIA_EMPTY_ASK: {
    pt: 'Apagar este arquivo?',
    es: '¿Borrar este archivo?',
    en: 'Delete this file?',
  },
  MEDIA_REMOVE_ASK: {
    pt: 'Remover das mídias da sala?',
    es: '¿Quitar de los medios de la sala?',
    en: 'Remove it from the room’s media?',
  },
  MEDIA_REMOVE_TEXT: {
    pt: 'As coisas que a usam ficam sem ela.',
    es: 'Las cosas que lo usan se quedan sin él.',
    en: 'Things that use it will be without it.',
  },
  MEDIA_NOT_SAVED: {
    pt: 'Não conseguimos salvar. Tente de novo.',
    es: 'No pudimos guardar. Inténtalo de nuevo.',
    en: 'We couldn’t save that. Try again.',
  },
  MEDIA_OWN: { pt: 'Trazer ou procurar', es: 'Traer o buscar', en: 'Bring or search' },
});

/**
 * Merges into the interface that the keys module declares, which works because this file is itself
 * a module. It exists for the type checker only and leaves nothing at run time, so the texts still
 * need the import that runs addTexts.
 */
declare module '../../texts/keys' {
  interface FeatureTexts {
    /**
     * The type is taken from the constant, so it follows the table without a second list to keep
     * in step. The property name must not be used by another feature with a different type, or the
     * merged interface no longer compiles.
     */
    media: typeof texts;
  }
}
