/*
 * Adds the words of the room's pictures, areas and backgrounds to the dictionary, each in
 * Portuguese, Spanish and English, and makes their type known to the module with the text keys.
 * The adding happens when the module is loaded, which is why the components and helpers that show
 * these words import it for its effect alone. Templates then name a key in the translate pipe, and
 * code passes it to host.text or refusalText. Keys are plain strings there, so a renamed key has
 * to be renamed in those places too. SCENE is completed by its user: the list of scenes appends a
 * space and a number, as in "Scene 2".
 */
import { addTexts } from '../../../texts/dictionary';

/** The editor of a room's pictures, areas and backgrounds. */
export const texts = addTexts({
  SPACES_NUMBERS: { pt: 'Em números', es: 'En números', en: 'In numbers' },
  SPACES_NAME: { pt: 'Nome', es: 'Nombre', en: 'Name' },
  SPACES_REMOVE: { pt: 'Remover', es: 'Quitar', en: 'Remove' },
  SPACES_FAILED: {
    pt: 'Não deu para guardar. Tente de novo.',
    es: 'No se pudo guardar. Inténtalo de nuevo.',
    en: 'That could not be saved. Please try again.',
  },
  SPACES_3D: {
    pt: 'Esta sala é uma cena em 3D',
    es: 'Esta sala es una escena en 3D',
    en: 'This room is a 3D scene',
  },
  SPACES_3D_TEXT: {
    pt: 'O cenário vem pronto com a sala: não há áreas nem fundos para arrumar. Mude-a com as coisas que você põe nela.',
    es: 'El escenario viene hecho con la sala: no hay áreas ni fondos que ordenar. Cámbiala con las cosas que pongas en ella.',
    en: 'Its scenery comes with the room, so there are no areas or backgrounds to arrange. Make it yours with the things you put into it.',
  },

  SCENE: { pt: 'Cenário', es: 'Escenario', en: 'Scene' },
  SCENES_TEXT: {
    pt: 'Escolha um cenário para mudá-lo de lugar.',
    es: 'Elige un escenario para moverlo.',
    en: 'Choose a scene to move it.',
  },
  SCENES_MOVE: {
    pt: 'Arraste as setas na sala: o cenário vai junto, com o chão.',
    es: 'Arrastra las flechas en la sala: el escenario va con ellas, y su suelo también.',
    en: 'Drag the arrows in the room: the scene goes along, and its floor with it.',
  },

  PICTURES_HERE: { pt: 'Você está aqui', es: 'Estás aquí', en: 'You are here' },
  PICTURES_UNNAMED: { pt: 'Sem nome', es: 'Sin nombre', en: 'Unnamed' },
  PICTURES_SPOT: { pt: 'Lugar no mundo', es: 'Lugar en el mundo', en: 'Place in the world' },
  PICTURES_SPOT_TEXT: {
    pt: 'Onde a imagem foi feita e até onde ela vai. Quem está nela fica sempre no meio.',
    es: 'Dónde se tomó la imagen y hasta dónde llega. Quien está en ella queda siempre en el medio.',
    en: 'Where the picture was taken, and how far it reaches. Whoever is in it always stands in its middle.',
  },
  PICTURES_RADIUS: { pt: 'Raio', es: 'Radio', en: 'Radius' },
  PICTURES_CHANGE: {
    pt: 'Fazer desta sala um lugar em 360°?',
    es: '¿Hacer de esta sala un lugar en 360°?',
    en: 'Make this room a 360° place?',
  },
  PICTURES_CHANGE_TEXT: {
    pt: 'A imagem toma o lugar do chão. As coisas continuam na sala, mas não onde você as pôs.',
    es: 'La imagen toma el lugar del suelo. Las cosas siguen en la sala, pero no donde las pusiste.',
    en: 'The picture takes the place of the floor. Your things stay in the room, but not where you put them.',
  },
  PICTURES_KEPT: {
    pt: 'A sala ficou como estava.',
    es: 'La sala quedó como estaba.',
    en: 'The room stays as it was.',
  },
  PICTURES_TURN: { pt: 'Girar a imagem', es: 'Girar la imagen', en: 'Turn the picture' },
  PICTURES_REPLACE: { pt: 'Trocar a imagem', es: 'Cambiar la imagen', en: 'Change the picture' },
  PICTURES_REPLACE_TEXT: {
    pt: 'O nome e os caminhos ficam como estão.',
    es: 'El nombre y los caminos quedan como están.',
    en: 'Its name and its ways stay as they are.',
  },
  PICTURES_TURN_TEXT: {
    pt: 'Arraste a imagem até ela ficar no lugar certo.',
    es: 'Arrastra la imagen hasta que quede en su sitio.',
    en: 'Drag the picture until it sits right.',
  },
  PICTURES_READY: { pt: 'Pronto', es: 'Listo', en: 'Done' },
  PICTURES_WAYS: { pt: 'Caminhos daqui', es: 'Caminos desde aquí', en: 'Ways from here' },
  PICTURES_WAYS_TEXT: {
    pt: 'Arraste um marcador para mudá-lo de lugar, ou toque nele para mudar o resto.',
    es: 'Arrastra un marcador para moverlo, o tócalo para cambiar lo demás.',
    en: 'Drag a marker to move it, or tap it to change the rest.',
  },
  PICTURES_NO_WAYS: {
    pt: 'Ainda não se sai daqui.',
    es: 'Todavía no se sale de aquí.',
    en: 'Nobody gets out of here yet.',
  },
  PICTURES_NEW_WAY: { pt: 'Novo caminho', es: 'Camino nuevo', en: 'New way' },
  PICTURES_WHERE_TO: { pt: 'Para onde ele leva?', es: '¿A dónde lleva?', en: 'Where does it lead?' },
  PICTURES_PLACE: {
    pt: 'Agora clique no chão, onde o marcador deve ficar.',
    es: 'Ahora haz clic en el suelo, donde debe estar el marcador.',
    en: 'Now click the floor where the marker should be.',
  },
  PICTURES_PLACE_AHEAD: {
    pt: 'Pôr à minha frente',
    es: 'Ponerlo delante de mí',
    en: 'Put it in front of me',
  },
  PICTURES_WAY_BACK: {
    pt: 'Criar também o caminho de volta',
    es: 'Crear también el camino de vuelta',
    en: 'Make the way back as well',
  },
  PICTURES_ANGLE_TAKEN: {
    pt: 'Quem vier por este caminho vai olhar para onde você olha agora.',
    es: 'Quien venga por este camino mirará hacia donde miras ahora.',
    en: 'Whoever comes this way will look where you look now.',
  },
  PICTURES_ALL: { pt: 'Todas as imagens', es: 'Todas las imágenes', en: 'All pictures' },
  PICTURES_ADD: { pt: 'Nova imagem de 360°', es: 'Imagen de 360° nueva', en: 'New 360° picture' },
  PICTURES_ADD_TEXT: {
    pt: 'Foto ou vídeo com o dobro da largura da altura, como as câmeras de 360° fazem.',
    es: 'Foto o video el doble de ancho que de alto, como los hacen las cámaras de 360°.',
    en: 'Photo or video, twice as wide as it is high, as 360° cameras make them.',
  },
  PICTURES_NOT_ROUND: {
    pt: 'Esta imagem não mostra tudo em volta: ela precisa ter o dobro da largura da altura.',
    es: 'Esta imagen no muestra todo alrededor: debe ser el doble de ancha que de alta.',
    en: 'This picture doesn’t show all around: it must be twice as wide as it is high.',
  },
  PICTURES_UNREADABLE: {
    pt: 'Esta imagem não pôde ser aberta. Tente com outra, ou com uma menor.',
    es: 'Esta imagen no se pudo abrir. Prueba con otra, o con una más pequeña.',
    en: 'This picture could not be opened. Try another one, or a smaller one.',
  },
  PICTURES_REMOVE: { pt: 'Remover esta imagem?', es: '¿Quitar esta imagen?', en: 'Remove this picture?' },
  PICTURES_REMOVE_TEXT: {
    pt: 'Os caminhos que levam a ela também somem.',
    es: 'Los caminos que llevan a ella también desaparecen.',
    en: 'The ways that lead to it go as well.',
  },

  WAY_TO: { pt: 'Leva a', es: 'Lleva a', en: 'Leads to' },
  WAY_OTHER_TARGET: { pt: 'Levar a outro lugar', es: 'Llevar a otro lugar', en: 'Lead elsewhere' },
  WAY_SIZE: { pt: 'Tamanho', es: 'Tamaño', en: 'Size' },
  WAY_HEIGHT: { pt: 'Altura', es: 'Altura', en: 'Height' },
  WAY_TURN: { pt: 'Giro', es: 'Giro', en: 'Turn' },
  WAY_LOOK: {
    pt: 'Escolher o olhar na chegada',
    es: 'Elegir la mirada al llegar',
    en: 'Choose the view on arrival',
  },
  WAY_LOOK_TEXT: {
    pt: 'Olhe para onde as pessoas devem olhar quando chegarem.',
    es: 'Mira hacia donde la gente debe mirar al llegar.',
    en: 'Look where people should look when they arrive.',
  },
  WAY_LOOK_KEEP: { pt: 'É assim', es: 'Así es', en: 'Like this' },
  WAY_LOOK_SET: {
    pt: 'Chega-se olhando assim.',
    es: 'Así se mira al llegar.',
    en: 'People arrive looking this way.',
  },
  WAY_LOOK_FREE: {
    pt: 'Chegar olhando como antes',
    es: 'Llegar mirando como antes',
    en: 'Arrive looking as before',
  },
  WAY_MARKER: { pt: 'Marcador', es: 'Marcador', en: 'Marker' },
  WAY_DISC: { pt: 'Seta', es: 'Flecha', en: 'Arrow' },
  WAY_ANGLE: { pt: 'Olhar na chegada', es: 'Mirada al llegar', en: 'View on arrival' },

  AREAS: { pt: 'Áreas', es: 'Áreas', en: 'Areas' },
  AREAS_TEXT: {
    pt: 'Quem está numa área só vê e ouve as áreas que você escolher. Arraste os cantos no chão.',
    es: 'Quien está en un área solo ve y oye las áreas que elijas. Arrastra las esquinas en el suelo.',
    en: 'People in an area see and hear only the areas you choose. Drag the corners on the floor.',
  },
  AREA: { pt: 'Área', es: 'Área', en: 'Area' },
  AREAS_ADD: { pt: 'Nova área aqui', es: 'Área nueva aquí', en: 'New area here' },
  AREAS_SEEN: { pt: 'É vista e ouvida da', es: 'Se ve y se oye desde', en: 'Seen and heard from' },
  BACKGROUNDS: { pt: 'Fundos', es: 'Fondos', en: 'Backgrounds' },
  BACKGROUNDS_TEXT: {
    pt: 'Arraste um fundo pela alça para mudá-lo de lugar.',
    es: 'Arrastra un fondo por su asa para moverlo.',
    en: 'Drag a background by its handle to move it.',
  },
  BACKGROUND: { pt: 'Fundo', es: 'Fondo', en: 'Background' },
  BACKGROUND_GIVEN: { pt: 'Casa e jardim', es: 'Casa y jardín', en: 'House and garden' },
  BACKGROUNDS_GIVEN: {
    pt: 'Este lugar veio com casa e jardim. Escolha outros, ou ponha uma imagem sua.',
    es: 'Este lugar vino con casa y jardín. Elige otros, o pon una imagen tuya.',
    en: 'This place came with a house and garden. Choose others, or bring a picture of your own.',
  },
  BACKGROUNDS_PICK: {
    pt: 'Escolher casa, chão ou imagem',
    es: 'Elegir casa, suelo o imagen',
    en: 'Choose a house, floor or picture',
  },
  BACKGROUNDS_ADD: { pt: 'Novo fundo', es: 'Fondo nuevo', en: 'New background' },
  BACKGROUNDS_EMPTY: {
    pt: 'Esta sala ainda não tem fundo. Comece com uma imagem de cima, ou com uma imagem de 360°.',
    es: 'Esta sala aún no tiene fondo. Empieza con una imagen desde arriba, o con una de 360°.',
    en: 'This room has no background yet. Begin with a picture from above, or with a 360° picture.',
  },
});

/**
 * Adds to the types of texts/keys instead of replacing them. This works only because the file is
 * itself a module, having an import and an export; in a plain script the same words would declare
 * a module rather than extend one. The relative path is resolved from this folder, like that of an
 * import, and must lead to the very module whose interface is meant. If this file moves, the path
 * has to move with it, or the compiler no longer finds the module.
 */
declare module '../../../texts/keys' {
  // Interfaces of the same name merge, so the member below joins those that are declared
  // elsewhere, and no central list has to be touched when texts are added. The name must therefore
  // stay exactly that of the interface in texts/keys: a different one would quietly declare a new
  // interface that has nothing to do with it. Members must not clash either, since the compiler
  // refuses a second declaration of the same member with a different type.
  interface FeatureTexts {
    /**
     * The type is taken from the constant above, so an entry that is added or removed there
     * changes this type as well, with no second list to keep in step. It exists for the compiler
     * only and leaves nothing behind at run time: knowing the type of a text doesn't put the text
     * into the dictionary. Whoever shows one of these words still needs the import that runs
     * addTexts.
     */
    spaces: typeof texts;
  }
}
