import { addTexts } from '../texts/dictionary';

/** What the kit's own components say. */
export default addTexts({
  KIT_TALL: { pt: 'Mais alto', es: 'Más alto', en: 'Taller' },
  KIT_SEARCH: { pt: 'Buscar', es: 'Buscar', en: 'Search' },
  KIT_CLEAR: { pt: 'Limpar a busca', es: 'Borrar la búsqueda', en: 'Clear the search' },
  KIT_ACTIONS: { pt: 'Mais ações', es: 'Más acciones', en: 'More actions' },
  KIT_BUSY: { pt: 'Carregando', es: 'Cargando', en: 'Loading' },
  KIT_FAULT: { pt: 'Não conseguimos carregar', es: 'No pudimos cargar esto', en: 'This didn’t load' },
  KIT_RELOAD_TEXT: {
    pt: 'Sua conexão falhou, ou saiu uma versão nova. Recarregue a página para continuar.',
    es: 'Falló tu conexión o hay una versión nueva. Recarga la página para seguir.',
    en: 'Your connection failed, or there is a new version. Reload the page to go on.',
  },
  KIT_RELOAD: { pt: 'Recarregar', es: 'Recargar', en: 'Reload' },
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
});
