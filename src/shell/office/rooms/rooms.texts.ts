/*
 * Puts the wording for the office's rooms into the shared dictionary, in Portuguese, Spanish and
 * English. The call to addTexts runs once, when the module is first loaded, so something has to
 * import it before a screen can show these keys. The texts are complete as they stand, with no
 * gaps for names or numbers to be filled in. OFFICE_ROOMS_HOW quotes the labels that a user has to
 * press elsewhere, in each language, so it has to be reworded when those labels change. The
 * declaration at the end tells the type checker about the same entries and registers nothing by
 * itself.
 */
import { addTexts } from '../../texts/dictionary';

/** The company's rooms and the tables in them. */
export const texts = addTexts({
  ROOM_VISIT: { pt: 'Visitar', es: 'Visitar', en: 'Visit' },
  ROOM_ADD: { pt: 'Nova sala', es: 'Sala nueva', en: 'New room' },
  ROOM_ADD_TITLE: {
    pt: 'Você deseja adicionar uma sala?',
    es: '¿Quieres agregar una sala?',
    en: 'Do you want to add a room?',
  },
  ROOM_ADD_TEXT: {
    pt: 'Salas novas podem ser adicionados apenas pelo superusuario.',
    es: 'Solo el superusuario puede agregar salas nuevas.',
    en: 'Only the superuser can add new rooms.',
  },
  ROOM_COPY: { pt: 'Copiar sala', es: 'Copiar sala', en: 'Copy room' },
  ROOM_COPY_TEXT: {
    pt: 'Tem certeza que deseja copiar essa sala?',
    es: '¿Seguro que quieres copiar esta sala?',
    en: 'Are you sure you want to copy this room?',
  },
  ROOM_EDIT: { pt: 'Editar', es: 'Editar', en: 'Edit' },
  ROOM_NAME: { pt: 'Nome da sala', es: 'Nombre de la sala', en: 'Room name' },
  ROOM_NAME_MISSING: {
    pt: 'A sala precisa de um nome.',
    es: 'La sala necesita un nombre.',
    en: 'The room needs a name.',
  },
  ROOM_SAVED: { pt: 'Sala editada', es: 'Sala editada', en: 'Room edited' },
  ROOM_SAVED_TEXT: {
    pt: 'Nome da sala editada com sucesso',
    es: 'El nombre de la sala se editó correctamente',
    en: 'The room’s name has been changed',
  },
  ROOM_VIDEO: { pt: 'Vídeo da sala', es: 'Video de la sala', en: 'Room video' },
  ROOM_VIDEO_HINT: {
    pt: 'Quem está na sala vê o novo na hora. Vazio, o vídeo sai.',
    es: 'Quien está en la sala ve el nuevo al instante. Vacío, el video se quita.',
    en: 'People in the room see the new one right away. Leave it empty to take the video away.',
  },
  ROOM_VIDEO_SHOW: { pt: 'Mostrar na sala', es: 'Mostrar en la sala', en: 'Show in the room' },
  ROOM_VIDEO_SHOWN: {
    pt: 'A sala já mostra o novo vídeo',
    es: 'La sala ya muestra el nuevo video',
    en: 'The room shows the new video now',
  },
  ROOM_PICTURES: { pt: 'Imagens', es: 'Imágenes', en: 'Pictures' },
  ROOM_PICTURES_TEXT: {
    pt: 'Escolha uma para a sala, ou traga outra.',
    es: 'Elige una para la sala, o trae otra.',
    en: 'Choose one for the room, or bring another.',
  },
  ROOM_PICTURE: { pt: 'Imagem', es: 'Imagen', en: 'Picture' },
  OFFICE_ROOMS_EMPTY: { pt: 'Nenhuma sala ainda', es: 'Aún no hay salas', en: 'No rooms yet' },
  OFFICE_ROOMS_HOW: {
    pt: 'Numa sala sua, escolha esta empresa em “Editar”, “Esta sala”, “Nome e entrada”.',
    es: 'En una sala tuya, elige esta empresa en «Editar», «Esta sala», «Nombre y entrada».',
    en: 'In a room of yours, choose this company under “Edit”, “This room”, “Name and entrance”.',
  },
  ROOMS_SEARCH: { pt: 'Procurar sala', es: 'Buscar sala', en: 'Search rooms' },
  ROOMS_TEMPLATES: { pt: 'Modelos', es: 'Modelos', en: 'Templates' },
  ROOMS_TEMPLATES_TEXT: {
    pt: 'Uma cópia vira uma sala nova da empresa.',
    es: 'Una copia se convierte en una sala nueva de la empresa.',
    en: 'A copy becomes a new room of the company.',
  },
  TABLES: { pt: 'Salas estáticas', es: 'Salas estáticas', en: 'Static rooms' },
  TABLES_TEXT: {
    pt: 'Mesas de reunião e de trabalho, onde ninguém anda.',
    es: 'Mesas de reunión y de trabajo, donde nadie camina.',
    en: 'Meeting tables and desks, where nobody walks.',
  },
  TABLE_ADD: { pt: 'Nova sala estática', es: 'Sala estática nueva', en: 'New static room' },
  TABLE_ADD_TITLE: {
    pt: 'Você deseja adicionar uma sala estática?',
    es: '¿Quieres agregar una sala estática?',
    en: 'Do you want to add a static room?',
  },
  TABLE_ADD_TEXT: {
    pt: 'Salas estáticas servem para serem salas de reunião ou mesas de trabalho de colaborador. Primeiro você vai criar a mesa nova com nome e imagem padrão. Depois você pode editar o nome da mesa e a imagem. Por fim, você poderá conectar essa mesa a um objeto vazio em sua sala.',
    es: 'Las salas estáticas sirven como salas de reunión o mesas de trabajo. Primero creas la mesa con un nombre y una imagen estándar. Después puedes editar su nombre y su imagen. Por último, puedes conectar la mesa a un objeto vacío de tu sala.',
    en: 'Static rooms are meeting rooms or desks for your colleagues. First you create the table with a standard name and picture. Then you can change both. Finally you can connect the table to an empty object in your room.',
  },
  TABLE_ADDED: {
    pt: 'Sua nova sala estática foi criada. Agora você pode editar o nome e a imagem dela.',
    es: 'Se creó tu nueva sala estática. Ahora puedes editar su nombre y su imagen.',
    en: 'Your new static room is ready. Now you can change its name and picture.',
  },
  TEXTURE_REFUSED: { pt: 'Sem permissão', es: 'Sin permiso', en: 'Not allowed' },
  TEXTURE_REFUSED_TEXT: {
    pt: 'Você não tem permissão de alterar as imagens de fundo.',
    es: 'No tienes permiso para cambiar las imágenes de fondo.',
    en: 'You’re not allowed to change the background pictures.',
  },
  TEXTURE_CHOICE: { pt: 'Escolha de textura', es: 'Elección de textura', en: 'Choose a texture' },
  TEXTURE_CHOICE_TEXT: {
    pt: 'Escolha se vai querer botar essa textura no fundo da sala ou se for na sala de reunião, no fundo da tela.',
    es: 'Elige si quieres poner esta textura en el fondo de la sala o, en una sala de reunión, en el fondo de la pantalla.',
    en: 'Put this texture in the background of the room or, in a meeting room, behind the screen?',
  },
  TEXTURE_ROOM: { pt: 'fundo da sala', es: 'fondo de la sala', en: 'room background' },
  TEXTURE_SCREEN: { pt: 'fundo da tela', es: 'fondo de la pantalla', en: 'screen background' },
});

/**
 * Adds to what texts/keys already declares instead of replacing it. That works only because this
 * file has an import and an export, which make it a module; in a plain script a relative path
 * isn't allowed here. The path has to lead to the file that declares FeatureTexts, so it changes
 * when either of the two moves. The block is for types alone and leaves nothing behind at run
 * time, so removing it would not take a text off the screen, but would take its keys out of this
 * interface.
 */
declare module '../../texts/keys' {
  // TypeScript merges interfaces of the same name, so a feature can bring its own member without a
  // central list to edit. Merging doesn't override: if two blocks give the same member different
  // types, compiling fails.
  interface FeatureTexts {
    /**
     * The member's name has to differ from those of other features, as officeWallet does for the
     * wallet's texts. Its type is taken from the constant above, so there is no second list of
     * keys to keep in step when a text is added, renamed or removed.
     */
    officeRooms: typeof texts;
  }
}
