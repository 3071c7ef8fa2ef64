/*
 * Supplies the wording of the room panel and of its dialogs in Portuguese, Spanish and English.
 * The texts are added while the module loads, which is why the components import it without taking
 * a name from it: drop such an import and the keys may not be there when a template asks for them.
 * Some entries are only pieces of a sentence. The code puts a person's name between or after them,
 * so the spaces at their edges count: TELL_LIVE_TEXT ends with one and TELL_LIVE_MORE begins with
 * one, while CONTROL_GIVE has none because the template adds it.
 */
import { PRODUCT } from '../../kit/brand/brand';
import { addTexts } from '../../texts/dictionary';

/** The panel of whoever looks after a room. */
export const texts = addTexts({
  CONTROL_ROOM: { pt: 'Cuidar da sala', es: 'Cuidar la sala', en: 'Run this room' },
  CONTROL_NOT_YOURS: {
    pt: 'Para cuidar desta sala você precisa da chave dela.',
    es: 'Para cuidar esta sala necesitas su llave.',
    en: 'You need this room’s key to look after it.',
  },
  CONTROL_LOCKED: { pt: 'A sala está trancada', es: 'La sala está cerrada', en: 'The room is locked' },
  CONTROL_OPEN: { pt: 'A sala está aberta', es: 'La sala está abierta', en: 'The room is open' },
  CONTROL_LOCKED_HINT: {
    pt: 'Só entra quem tem a chave ou é convidado.',
    es: 'Solo entra quien tiene la llave o es invitado.',
    en: 'Only people with its key, or who are asked in, can enter.',
  },
  CONTROL_OPEN_HINT: { pt: 'Todos podem entrar.', es: 'Todos pueden entrar.', en: 'Everybody can come in.' },
  CONTROL_LOCK: { pt: 'Trancar', es: 'Cerrar', en: 'Lock' },
  CONTROL_UNLOCK: { pt: 'Destrancar', es: 'Abrir', en: 'Unlock' },

  CONTROL_VOICES: { pt: 'Quem se ouve', es: 'Quién se oye', en: 'Who is heard' },
  CONTROL_NEAR: { pt: 'Quem está perto', es: 'Quien está cerca', en: 'Whoever is near' },
  CONTROL_NEAR_ME: {
    pt: 'Quem está perto, e eu em toda parte',
    es: 'Quien está cerca, y yo en todas partes',
    en: 'Whoever is near, and me everywhere',
  },
  CONTROL_ALL: { pt: 'Todos, em toda parte', es: 'Todos, en todas partes', en: 'Everybody, everywhere' },
  CONTROL_MUTE: { pt: 'Só eu', es: 'Solo yo', en: 'Only me' },
  CONTROL_MINE: {
    pt: 'Meu microfone em toda parte',
    es: 'Mi micrófono en todas partes',
    en: 'My microphone everywhere',
  },
  CONTROL_MINE_HINT: {
    pt: 'Vale só para você, até alguém mudar o som da sala.',
    es: 'Vale solo para ti, hasta que alguien cambie el sonido de la sala.',
    en: 'For you alone, until somebody changes the room’s sound.',
  },

  CONTROL_PEOPLE: { pt: 'Na reunião', es: 'En la reunión', en: 'At the meeting' },
  CONTROL_HEARD: { pt: 'Ouve-se na sala toda', es: 'Se oye en toda la sala', en: 'Heard in the whole room' },
  CONTROL_GIVE: { pt: 'Dar o microfone a', es: 'Dar el micrófono a', en: 'Give the microphone to' },
  CONTROL_WRITE: { pt: 'Mensagem para', es: 'Mensaje para', en: 'Message to' },
  CONTROL_INVITE: { pt: 'Convidar para a live:', es: 'Invitar al directo:', en: 'Invite to the live show:' },

  CONTROL_FILM: { pt: 'Vídeo para todos', es: 'Video para todos', en: 'A video for everybody' },
  CONTROL_FILM_ADDRESS: { pt: 'Endereço do vídeo', es: 'Dirección del video', en: 'Address of the video' },
  CONTROL_FILM_HINT: {
    pt: 'Do YouTube ou de outro site. Vazio, nada passa.',
    es: 'De YouTube o de otro sitio. Si está vacío, no se ve nada.',
    en: 'On YouTube or elsewhere. Empty: nothing is playing.',
  },
  CONTROL_FILM_OWN: { pt: 'Vídeos desta sala', es: 'Videos de esta sala', en: 'This room’s videos' },
  CONTROL_FILM_BRING: { pt: 'Trazer um vídeo', es: 'Traer un video', en: 'Bring a video' },
  CONTROL_FILM_BEFORE: { pt: 'Já passaram aqui', es: 'Ya se vieron aquí', en: 'Shown here before' },
  CONTROL_FILM_NEVER: { pt: 'Ainda nada.', es: 'Todavía nada.', en: 'Nothing yet.' },
  CONTROL_FILM_NONE: { pt: 'Nada', es: 'Nada', en: 'Nothing' },
  CONTROL_SHOW: { pt: 'Mostrar a todos', es: 'Mostrar a todos', en: 'Show everybody' },
  CONTROL_LIVE: { pt: 'Fazer uma live', es: 'Transmitir en directo', en: 'Go live' },

  CONTROL_NOTICE: { pt: 'Aviso a todos', es: 'Aviso a todos', en: 'A notice to everybody' },
  CONTROL_DONE: { pt: 'Feito', es: 'Hecho', en: 'Done' },
  CONTROL_SENT: { pt: 'Enviado', es: 'Enviado', en: 'Sent' },
  CONTROL_FAILED: {
    pt: 'Isso não deu certo. Tente outra vez.',
    es: 'Eso no salió bien. Inténtalo otra vez.',
    en: 'That didn’t work. Please try again.',
  },

  TELL_SEND: { pt: 'ENTRAR', es: 'ENVIAR', en: 'SEND' },
  TELL_WORDS: { pt: 'Mensagem', es: 'Mensaje', en: 'Message' },
  TELL_ROOM: { pt: 'Notificação', es: 'Aviso', en: 'Notice' },
  TELL_ROOM_TEXT: {
    pt: 'Escreva uma mensagem para notificar todos os usuários na sala. Você também pode embedar um vídeo caso queira colando abaixo a url embedada.',
    es: 'Escribe un mensaje para todos los que están en la sala. También puedes mostrarles un video: pega aquí su dirección.',
    en: 'Write a message to everybody in the room. To show them a video instead, paste its address here.',
  },
  TELL_ONE: { pt: 'Mensagem privada', es: 'Mensaje privado', en: 'Private message' },
  TELL_ONE_TEXT: {
    pt: 'Escreva a mensagem para ',
    es: 'Escribe el mensaje para ',
    en: 'Write the message to ',
  },
  TELL_LIVE: { pt: 'Convite pra live', es: 'Invitación al directo', en: 'Invitation to the live show' },
  TELL_LIVE_TEXT: { pt: 'Deseja convidar ', es: '¿Quieres invitar a ', en: 'Would you like to invite ' },
  TELL_LIVE_MORE: {
    pt: ' para entrar na sua live? Escreva um texto-convite.',
    es: ' a tu directo? Escribe una invitación.',
    en: ' to your live show? Write an invitation.',
  },

  LIVE_BEGIN: { pt: 'Iniciando Live', es: 'Empezar un directo', en: 'Starting a live show' },
  LIVE_BEGIN_TEXT: {
    pt: "Abrimos o streamYard em nova janela para você configurar sua live. Uma vez nele clique em 'Enter BroadCast Studio' e em seguida no botão '+Invite'. Um link lhe será dado para por no campo abaixo:",
    es: "Abrimos streamYard en otra ventana para que prepares tu directo. Allí haz clic en 'Enter BroadCast Studio' y después en '+Invite'. Pega aquí el enlace que te dé:",
    en: "We’ve opened streamYard in a new window, where you set up your live show. Click 'Enter BroadCast Studio' there, and then '+Invite'. Paste the link that you get here:",
  },
  LIVE_INVITE: {
    pt: 'Precisamos do link de convite',
    es: 'Necesitamos el enlace de invitación',
    en: 'We need the invitation link',
  },
  LIVE_INVITE_TEXT: {
    pt: 'Com o link de convite você consegue chamar pessoas para entrar na live na lista a esquerda. Por favor preencha o link de convite abaixo.',
    es: 'Con este enlace invitas a las personas de la lista a entrar en el directo. Pégalo aquí, por favor.',
    en: 'With this link you can ask people from the list into the live show. Please paste it here.',
  },
  LIVE_LINK: { pt: 'Link', es: 'Enlace', en: 'Link' },
  LIVE_LEAVE: { pt: 'SAIR', es: 'SALIR', en: 'LEAVE' },
  LIVE_SAVE: { pt: 'Salvar', es: 'Guardar', en: 'Save' },
  LIVE_FAULT: { pt: 'Erro', es: 'Falta algo', en: 'Something is missing' },
  LIVE_NO_INVITE: {
    pt: 'Por favor digite uma url para ser usada para convidar eventuais usuarios a sua live.',
    es: 'Escribe la dirección con la que vas a invitar a tu directo.',
    en: 'Please enter the address by which people are invited to your live show.',
  },
  LIVE_GO: { pt: 'Live passo 2:', es: 'Directo, paso 2:', en: 'Live show, step 2:' },
  LIVE_GO_TEXT: {
    pt: `Agora clique em GO Live e escreva abaixo o link para embedar a sua live para ser vista no ${PRODUCT}`,
    es: 'Ahora haz clic en GO Live y pega aquí el enlace con el que tu directo se verá en esta sala',
    en: 'Now click GO Live, and paste the link here by which your live show is seen in this room',
  },
  LIVE_END: { pt: 'Fim', es: 'Terminar', en: 'Finish' },
  LIVE_NO_FILM: {
    pt: 'Por favor digite o link do video sendo transmitido em live pelo youtube',
    es: 'Escribe el enlace del video que se transmite en directo',
    en: 'Please enter the link of the video that is on air',
  },
});

/**
 * Merges this feature's entries into an interface of the keys module, where `TextKey` also comes
 * from. This exists for the type checker alone and adds no text at run time; that is the work of
 * `addTexts` above. The path has to lead to the same module as the imports of `TextKey` do, or the
 * entries would land in another declaration. Because this source has imports of its own, the block
 * extends the existing module instead of declaring a new one.
 */
declare module '../../texts/keys' {
  // Interfaces of the same name in one module are joined, so each feature can contribute a
  // property without touching a central list. The spelling `FeatureTexts` must therefore match the
  // one in the keys module exactly: another name would compile as a separate interface and join
  // nothing.
  interface FeatureTexts {
    /**
     * The property name is this feature's own slot: a second feature that used it with another
     * type would be refused by the compiler. Its type is taken from the constant, so the
     * declaration follows when an entry is added, renamed or removed above, and needs no edit.
     * Renaming an entry still means changing the places that ask for it, in templates as well as
     * in code, such as 'CONTROL_SENT' in the panel's tasks.
     */
    roomControl: typeof texts;
  }
}
