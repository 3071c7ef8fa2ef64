import { addTexts } from '../texts/dictionary';

/** What the kit's own components say. */
export default addTexts({
  KIT_MISSING: { pt: 'Preencha este campo.', es: 'Completa este campo.', en: 'Please fill this in.' },
  KIT_NO_NUMBER: {
    pt: 'Precisa ser um número.',
    es: 'Tiene que ser un número.',
    en: 'It has to be a number.',
  },
  KIT_TALL: { pt: 'Mais alto', es: 'Más alto', en: 'Taller' },
  KIT_SEARCH: { pt: 'Buscar', es: 'Buscar', en: 'Search' },
  KIT_CLEAR: { pt: 'Limpar a busca', es: 'Borrar la búsqueda', en: 'Clear the search' },
  KIT_MORE: { pt: 'Mostrar mais', es: 'Mostrar más', en: 'Show more' },
  KIT_NOT_FOUND: { pt: 'Nada com esse nome', es: 'Nada con ese nombre', en: 'Nothing by that name' },
  KIT_ACTIONS: { pt: 'Mais ações', es: 'Más acciones', en: 'More actions' },
  KIT_BUSY: { pt: 'Carregando', es: 'Cargando', en: 'Loading' },
  KIT_FAULT: { pt: 'Não conseguimos carregar', es: 'No pudimos cargar esto', en: 'This didn’t load' },
  KIT_OFFLINE: {
    pt: 'Sem conexão. Assim que ela voltar, você continua daqui.',
    es: 'Sin conexión. En cuanto vuelva, sigues desde aquí.',
    en: 'You’re offline. You’ll carry on from here once you’re back.',
  },
  KIT_RELOAD_TEXT: {
    pt: 'Sua conexão falhou, ou saiu uma versão nova da plataforma. Recarregar a página resolve, e o que você escreveu nos formulários continua lá.',
    es: 'Falló tu conexión, o hay una versión nueva de la plataforma. Recargar la página lo arregla, y lo que escribiste en los formularios sigue ahí.',
    en: 'Your connection failed, or there is a new version of the platform. Reloading the page helps, and what you have typed into forms stays.',
  },
  KIT_RELOAD_LATER: { pt: 'Agora não', es: 'Ahora no', en: 'Not now' },
  KIT_RELOAD: { pt: 'Recarregar', es: 'Recargar', en: 'Reload' },
  KIT_UNSAVED: { pt: 'Ainda não está salvo.', es: 'Todavía no está guardado.', en: 'Not saved yet.' },
  KIT_DISCARD: { pt: 'Descartar', es: 'Descartar', en: 'Discard' },
  KIT_DROP: {
    pt: 'Escolha um arquivo ou solte-o aqui',
    es: 'Elige un archivo o suéltalo aquí',
    en: 'Choose a file or drop it here',
  },
  KIT_DROP_MANY: {
    pt: 'Escolha arquivos ou solte-os aqui',
    es: 'Elige archivos o suéltalos aquí',
    en: 'Choose files or drop them here',
  },
  KIT_WRONG_KIND: {
    pt: 'Este tipo de arquivo não serve aqui.',
    es: 'Este tipo de archivo no sirve aquí.',
    en: 'This kind of file can’t be used here.',
  },
  KIT_TOO_LARGE: {
    pt: 'O arquivo passa do limite de',
    es: 'El archivo supera el límite de',
    en: 'The file is larger than',
  },
  KIT_SENT: { pt: 'Enviado', es: 'Enviado', en: 'Uploaded' },
  KIT_NOT_SENT: {
    pt: 'O arquivo não foi enviado.',
    es: 'El archivo no se envió.',
    en: 'The file was not uploaded.',
  },
  REFUSED_storage: {
    pt: 'Seu espaço aqui está cheio. Apague algo antes.',
    es: 'Tu espacio aquí está lleno. Borra algo antes.',
    en: 'Your space here is full. Delete something first.',
  },
});
