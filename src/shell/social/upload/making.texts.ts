/*
 * Hands the words for making a place to addTexts when the module is first loaded, in Portuguese,
 * Spanish and English. Names in braces are gaps that the code fills in by name, so a translation
 * may move them but has to spell them alike: ModelComponent fills {w}, {d} and {h}, and told in
 * file-names.ts fills {name}, {id} and {to}. Some sentences repeat rules that the code holds
 * elsewhere: the 2 GB are LARGEST in content-type.ts, and PNG, JPG, MP4 and GLB are the kinds that
 * kindOf knows. A change there needs a change in all three languages here.
 */
import { addTexts } from '../../texts/dictionary';

/** Making a place for the feed. */
export const texts = addTexts({
  MAKING_HEADING: { pt: 'Um lugar em um minuto', es: 'Un lugar en un minuto', en: 'A place in a minute' },
  MAKING_LEAD: {
    pt: 'Solte fotos em 360° aqui. Cada uma vira um canto do lugar, e os caminhos já vêm prontos.',
    es: 'Suelta aquí fotos en 360°. Cada una será un rincón del lugar, y los caminos ya vienen hechos.',
    en: 'Drop 360° pictures here. Each becomes a corner of the place, with ways between them already laid.',
  },
  MAKING_LEAD_LINK: {
    pt: 'Mostre um site. Quem visita abre a página sem sair daqui.',
    es: 'Muestra un sitio. Quien visita abre la página sin salir de aquí.',
    en: 'Show a site. Visitors open its page without leaving.',
  },
  MAKING_DROP: { pt: 'Escolher fotos em 360°', es: 'Elegir fotos en 360°', en: 'Choose 360° pictures' },
  MAKING_KINDS: {
    pt: 'PNG, JPG ou MP4, até 2 GB cada. Ou um modelo 3D (GLB).',
    es: 'PNG, JPG o MP4, hasta 2 GB cada uno. O un modelo 3D (GLB).',
    en: 'PNG, JPG or MP4, up to 2 GB each. Or one 3D model (GLB).',
  },
  MAKING_FILES: { pt: 'Com arquivos', es: 'Con archivos', en: 'From files' },
  MAKING_LINK: { pt: 'Com um link', es: 'Con un enlace', en: 'From a link' },
  MAKING_NAME: {
    pt: 'Dê um nome para a sua imagem',
    es: 'Ponle un nombre a tu imagen',
    en: 'Give a name for your picture',
  },
  MAKING_DESCRIPTION: {
    pt: 'Dê uma descrição para a sua imagem',
    es: 'Ponle una descripción a tu imagen',
    en: 'Give a description for your picture',
  },
  MAKING_URL: {
    pt: 'Digite o endereço do site incorporado',
    es: 'Escribe la dirección del sitio incrustado',
    en: 'Type the url of the embedded site',
  },
  MAKING_THUMBNAIL: {
    pt: 'Informe o endereço da imagem em miniatura',
    es: 'Indica la dirección de la imagen en miniatura',
    en: 'Give the url of the thumbnail image',
  },
  MAKING_MISSING: { pt: 'Falta preencher.', es: 'Falta completarlo.', en: 'This is missing.' },
  MAKING_PUBLISH: { pt: 'Publicar', es: 'Publicar', en: 'Publish' },
  MAKING_MAKE: { pt: 'Criar e entrar', es: 'Crear y entrar', en: 'Make it and step in' },
  MAKING_ONE_ROOM: { pt: 'Um canto', es: 'Un rincón', en: 'One corner' },
  MAKING_ROOMS: { pt: '{n} cantos', es: '{n} rincones', en: '{n} corners' },
  MAKING_NO_WAY: { pt: 'nenhum caminho', es: 'ningún camino', en: 'no ways between them' },
  MAKING_ONE_WAY: { pt: 'um caminho', es: 'un camino', en: 'one way between them' },
  MAKING_WAYS: { pt: '{n} caminhos', es: '{n} caminos', en: '{n} ways between them' },
  MAKING_LEADS: { pt: 'Leva a', es: 'Lleva a', en: 'Leads to' },
  MAKING_WAY_TO: {
    pt: 'Caminho de {a} para {b}',
    es: 'Camino de {a} a {b}',
    en: 'Way from {a} to {b}',
  },
  MAKING_REMOVE: { pt: 'Tirar {name}', es: 'Quitar {name}', en: 'Take out {name}' },
  MAKING_UNREADABLE: {
    pt: 'O navegador não consegue ler este arquivo. Ele fica de fora.',
    es: 'El navegador no puede leer este archivo. Se queda fuera.',
    en: 'The browser can’t read this file. It’s left out.',
  },
  MAKING_NOT_ROUND: {
    pt: 'Não parece ser em 360°: vai ficar esticada.',
    es: 'No parece ser en 360°: se verá estirada.',
    en: 'This doesn’t look like a 360° picture: it will be stretched.',
  },
  MAKING_WRONG_KIND: {
    pt: 'Por favor, selecione apenas arquivos PNG ou JPG ou MP4.',
    es: 'Por favor, elige solo archivos PNG, JPG o MP4.',
    en: 'Please choose PNG, JPG or MP4 files only.',
  },
  MAKING_TOO_LARGE: {
    pt: 'Passa de 2 GB. Corte o vídeo ou diminua a qualidade.',
    es: 'Pasa de 2 GB. Recorta el video o baja la calidad.',
    en: 'This is over 2 GB. Cut the film or lower its quality.',
  },
  MAKING_MODEL_ALONE: {
    pt: 'Um modelo 3D é um lugar inteiro. Solte-o sozinho, sem fotos.',
    es: 'Un modelo 3D es un lugar entero. Suéltalo solo, sin fotos.',
    en: 'A 3D model is a whole place. Drop it alone, without pictures.',
  },
  MAKING_MODEL_BROKEN: {
    pt: 'O navegador não consegue mostrar este modelo. Exporte-o de novo como GLB.',
    es: 'El navegador no puede mostrar este modelo. Expórtalo de nuevo como GLB.',
    en: 'The browser can’t show this model. Export it as GLB once more.',
  },
  MAKING_MODEL_LOOKING: {
    pt: 'Olhando o modelo…',
    es: 'Mirando el modelo…',
    en: 'Looking at the model…',
  },
  MAKING_MODEL_TURN: {
    pt: 'Está deitado? Virar',
    es: '¿Está tumbado? Girarlo',
    en: 'On its side? Turn it',
  },
  MAKING_MODEL_OTHER: { pt: 'Trocar de arquivo', es: 'Cambiar de archivo', en: 'Another file' },
  MAKING_MODEL_SIZE: {
    pt: '{w} × {d} m, {h} m de altura',
    es: '{w} × {d} m, {h} m de altura',
    en: '{w} × {d} m, {h} m high',
  },
  MAKING_NAMES: {
    pt: 'Erros encontrados nos arquivos de upload:',
    es: 'Errores encontrados en los archivos:',
    en: 'Errors found in the uploaded files:',
  },
  MAKING_NAMES_HELP: {
    pt: 'Escolha abaixo aonde cada foto leva, ou mude os nomes e solte os arquivos de novo.',
    es: 'Elige abajo adónde lleva cada foto, o cambia los nombres y suelta los archivos de nuevo.',
    en: 'Choose below where each picture leads, or change the names and drop the files again.',
  },
  MAKING_NAME_NONE: {
    pt: 'Arquivo "{name}" não possui "id-<ID>" corretamente formatado.',
    es: 'El archivo "{name}" no tiene "id-<ID>" con el formato correcto.',
    en: 'File "{name}" has no well-formed "id-<ID>".',
  },
  MAKING_NAME_LETTERS: {
    pt: 'Arquivo "{name}" possui ID inválido: "{id}". IDs devem ser numéricos.',
    es: 'El archivo "{name}" tiene un ID no válido: "{id}". Los ID deben ser numéricos.',
    en: 'File "{name}" has an invalid ID: "{id}". IDs must be numbers.',
  },
  MAKING_NAME_TWICE: {
    pt: 'ID duplicado encontrado: "{id}" no arquivo "{name}".',
    es: 'ID duplicado: "{id}" en el archivo "{name}".',
    en: 'Duplicate ID found: "{id}" in file "{name}".',
  },
  MAKING_NAME_WAY: {
    pt: 'Transição mal formatada em "{name}". Exemplo correto: id-160-t-161.',
    es: 'Transición mal formada en "{name}". Ejemplo correcto: id-160-t-161.',
    en: 'Badly formed transition in "{name}". A correct one: id-160-t-161.',
  },
  MAKING_NAME_NOWHERE: {
    pt: 'Arquivo com id "{id}" possui transição para ID inexistente: "{to}".',
    es: 'El archivo con id "{id}" tiene una transición a un ID que no existe: "{to}".',
    en: 'The file with id "{id}" has a transition to an ID that isn’t there: "{to}".',
  },
  MAKING_WAITING: { pt: 'Na fila', es: 'En espera', en: 'Waiting' },
  MAKING_LOST: {
    pt: 'Não foi enviado. Confira a internet.',
    es: 'No se envió. Revisa la conexión.',
    en: 'Not sent. Check your connection.',
  },
  MAKING_SOME_FAILED: {
    pt: 'Estes arquivos ficaram de fora. Nada foi publicado ainda.',
    es: 'Estos archivos quedaron fuera. Todavía no se publicó nada.',
    en: 'These files didn’t make it. Nothing has been published yet.',
  },
  MAKING_WITHOUT: { pt: 'Publicar sem eles', es: 'Publicar sin ellos', en: 'Publish without them' },
  MAKING_UNPUBLISHED: {
    pt: 'Não conseguimos publicar. Suas fotos estão guardadas: tente de novo.',
    es: 'No pudimos publicarlo. Tus fotos están guardadas: inténtalo de nuevo.',
    en: 'We couldn’t publish it. Your pictures are safe: try again.',
  },
  MAKING_DONE: { pt: 'Imagens Processadas', es: 'Imágenes procesadas', en: 'Images processed' },
  MAKING_BUSY: { pt: 'PROCESSANDO O ENVIO', es: 'PROCESANDO EL ENVÍO', en: 'PROCESSING UPLOAD' },
});

/**
 * Serves the type checker alone and leaves nothing at run time. A MAKING_ key can therefore pass
 * the type check in code that never loaded these words. That is why model.component.ts and
 * file-names.test.ts also have a bare import of this module, which uses none of its names: it is
 * there so that addTexts runs. Such an import looks idle but has to stay. The Portuguese sentences
 * under MAKING_NAME_ are also written out in file-names.test.ts, so new wording has to be carried
 * over to it.
 */
declare module '../../texts/keys' {
  // The prefix of a key has a meaning for the types. NameProblem in file-names.ts takes as its
  // text whichever known keys begin with MAKING_NAME_, underscore included: MAKING_NAME_TWICE is
  // one of them, while MAKING_NAME, MAKING_NAMES and MAKING_NAMES_HELP are not. A new key with
  // that prefix becomes a possible kind of problem at once, so a label or a hint for the form is
  // better named otherwise. Its gaps can then only be {name}, {id} and {to}, since told leaves
  // others standing as they are.
  interface FeatureTexts {
    /**
     * Follows the constant, so a key added above needs no second entry here. The validator puts
     * MAKING_NAMES first, then an empty line, then one line for each problem. For two files both
     * named 'id-5' that gives the heading, the empty line and the sentence of MAKING_NAME_TWICE
     * with 5 in place of {id}. The heading and the sentences about names should each stay on one
     * line in all languages, because the line breaks are what keeps the problems apart.
     */
    making: typeof texts;
  }
}
