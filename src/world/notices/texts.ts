/*
 * Keeps the page's own wording in Portuguese, English and Spanish, and hands out one entry for a
 * name and a language. An entry has a title, and some add a longer text or the label of a button.
 * The Notices class asks for entries here: its toasts and labels use the title alone, while its
 * dialogs take the whole entry. The types are derived from the table itself, so the names callers
 * may use follow its keys. Nothing here changes at run time.
 */
import type { PageNotice } from '../../bridge/from-world';
import { HOW_TO_MOVE } from '../../model/texts/how-to-move';
import { textsIn, type TextTable } from '../../model/texts/texts-in';
import type { Language } from '../../model/user';

/**
 * Wraps one plain string per language as the title of an entry: { pt: 'a', en: 'b', es: 'c' }
 * becomes { pt: { title: 'a' }, en: { title: 'b' }, es: { title: 'c' } }. It serves the lines on
 * how to move, whose wording is kept in the model and has to be edited there. It must stand above
 * the table, which calls it while the module loads. The languages are written out by hand, so a
 * further one would have to be added here too. With no button given, a dialog made in this page
 * labels its button 'OK'.
 */
const titled = ({ pt, en, es }: Record<Language, string>) => ({
  pt: { title: pt },
  en: { title: en },
  es: { title: es },
});

/** What the world page itself has to say. Everything else is said by the shell around it. */
const texts = {
  connectionLost: {
    pt: {
      title: 'Conexão perdida',
      text: 'Você perdeu a conexão com nosso servidor, isso pode ocorrer por flutuações na sua rede ou por excesso de abas do navegador abertas. Clique no botão abaixo para fazer o reload do navegador e se conectar conosco novamente',
      button: 'RELOAD',
    },
    en: {
      title: 'Connection lost',
      text: 'You lost the connection to our server. This can happen when your network wavers or when many browser tabs are open. Use the button below to load the page again and reconnect.',
      button: 'RELOAD',
    },
    es: {
      title: 'Conexión perdida',
      text: 'Perdiste la conexión con nuestro servidor. Puede pasar si tu red falla un momento o si tienes muchas pestañas abiertas. Usa el botón de abajo para recargar la página y volver a conectarte.',
      button: 'RELOAD',
    },
  },
  audioOff: {
    pt: {
      title: 'Audio desabilitado',
      text: 'Você não tem um sistema de audio conectado. Pedimos que busque um microfone para uso no seu dispositivo e habilite para uso neste site. É importante que você habilite para que todos tenham uma boa experiência. Levantaremos novamente este pedio em 3 minutos.',
    },
    en: {
      title: 'Microphone off',
      text: 'No microphone is connected, or this site may not use it. Please connect one and allow it here, so that others can hear you. We will ask again in 3 minutes.',
    },
    es: {
      title: 'Micrófono desactivado',
      text: 'No hay ningún micrófono conectado o este sitio no tiene permiso para usarlo. Conecta uno y permite su uso aquí para que los demás te oigan. Volveremos a preguntar en 3 minutos.',
    },
  },
  videoOff: {
    pt: {
      title: 'Video desabilitado',
      text: 'Você está sem webcam. Pedimos que verifique sua webcam e habilite para uso neste site. É importante que você habilite para que todos tenham uma boa experiência. Levantaremos novamente este pedido em 3 minutos.',
    },
    en: {
      title: 'Camera off',
      text: 'No camera is available. Please check it and allow it on this site, so that others can see you. We will ask again in 3 minutes.',
    },
    es: {
      title: 'Cámara desactivada',
      text: 'No hay ninguna cámara disponible. Revísala y permite su uso en este sitio para que los demás te vean. Volveremos a preguntar en 3 minutos.',
    },
  },
  beaten: {
    pt: { title: 'Foi por pouco! Você está inteiro de novo, e a areia continua ali.' },
    en: { title: 'So close! You are in one piece again, and the sand is right over there.' },
    es: { title: '¡Por poco! Estás entero otra vez, y la arena sigue ahí.' },
  },
  beatenOnTiles: {
    pt: { title: 'Foi por pouco! Você está inteiro de novo, na entrada da sala.' },
    en: { title: 'So close! You are in one piece again, back at the entrance.' },
    es: { title: '¡Por poco! Estás entero otra vez, en la entrada de la sala.' },
  },
  saveFailed: {
    pt: { title: 'Erro ao salvar seus dados' },
    en: { title: 'Your data could not be saved' },
    es: { title: 'No se pudieron guardar tus datos' },
  },
  roomMissing: {
    pt: {
      title: 'Esta sala não existe',
      text: 'O link pode estar incompleto ou a sala foi fechada. Confira o endereço com quem enviou para você.',
      button: 'Tentar de novo',
    },
    en: {
      title: 'This room does not exist',
      text: 'The link may be incomplete, or the room was closed. Check the address with whoever sent it to you.',
      button: 'Try again',
    },
    es: {
      title: 'Esta sala no existe',
      text: 'Puede que el enlace esté incompleto o que la sala se haya cerrado. Confirma la dirección con quien te la envió.',
      button: 'Probar de nuevo',
    },
  },
  roomUnreachable: {
    pt: {
      title: 'Não conseguimos abrir a sala',
      text: 'A sua conexão parece ter caído. Confira a rede e tente de novo.',
      button: 'Tentar de novo',
    },
    en: {
      title: 'The room could not be opened',
      text: 'Your connection seems to be down. Check your network and try again.',
      button: 'Try again',
    },
    es: {
      title: 'No pudimos abrir la sala',
      text: 'Parece que tu conexión se cortó. Revisa la red e inténtalo de nuevo.',
      button: 'Probar de nuevo',
    },
  },
  noGraphics: {
    pt: {
      title: 'Seu navegador não mostra 3D',
      text: 'Ative a aceleração gráfica nas configurações do navegador ou abra a sala em outro navegador.',
      button: 'Tentar de novo',
    },
    en: {
      title: 'Your browser does not show 3D',
      text: 'Turn on graphics acceleration in the browser’s settings, or open the room in another browser.',
      button: 'Try again',
    },
    es: {
      title: 'Tu navegador no muestra 3D',
      text: 'Activa la aceleración gráfica en los ajustes del navegador o abre la sala en otro navegador.',
      button: 'Probar de nuevo',
    },
  },
  sceneryMissing: {
    pt: { title: 'Parte do cenário não carregou. Você pode entrar e conversar mesmo assim.' },
    en: { title: 'Part of the scenery did not load. You can come in and talk all the same.' },
    es: { title: 'Parte del escenario no cargó. Puedes entrar y conversar igual.' },
  },
  emptyPlot: {
    pt: { title: 'Aqui cabe o que você imaginar.' },
    en: { title: 'Room for whatever you imagine.' },
    es: { title: 'Aquí cabe lo que imagines.' },
  },
  pictures: { pt: { title: 'Lugares' }, en: { title: 'Places' }, es: { title: 'Lugares' } },
  onlyFlat: {
    pt: {
      title: 'Sala sem vista de cima',
      text: 'Esta página só mostra salas vistas de cima. Abra a sala pelo endereço do evento.',
      button: 'Abrir a sala',
    },
    en: {
      title: 'A room that is not seen from above',
      text: 'This page only shows rooms seen from above. Open the room by its event’s address.',
      button: 'Open the room',
    },
    es: {
      title: 'Sala sin vista desde arriba',
      text: 'Esta página solo muestra salas vistas desde arriba. Abre la sala por la dirección del evento.',
      button: 'Abrir la sala',
    },
  },
  close: { pt: { title: 'Fechar' }, en: { title: 'Close' }, es: { title: 'Cerrar' } },
  noEditor: {
    pt: { title: 'O editor ainda não existe', text: 'Estamos construindo o editor de avatares e itens.' },
    en: { title: 'There is no editor yet', text: 'We are building the editor for avatars and items.' },
    es: { title: 'El editor aún no existe', text: 'Estamos construyendo el editor de avatares y objetos.' },
  },
  doorPassword: {
    pt: { title: 'Esta porta pede uma senha', button: 'Entrar' },
    en: { title: 'This door asks for a password', button: 'Enter' },
    es: { title: 'Esta puerta pide una contraseña', button: 'Entrar' },
  },
  wrongPassword: {
    pt: { title: 'Senha errada. Tente outra vez.' },
    en: { title: 'Wrong password. Try again.' },
    es: { title: 'Contraseña incorrecta. Inténtalo otra vez.' },
  },
  tooManyPasswords: {
    pt: { title: 'Senhas erradas demais. Espere alguns minutos.' },
    en: { title: 'Too many wrong passwords. Wait a few minutes.' },
    es: { title: 'Demasiadas contraseñas incorrectas. Espera unos minutos.' },
  },
  doorSilent: {
    pt: { title: 'A porta não respondeu. Confira sua conexão.' },
    en: { title: 'The door did not answer. Check your connection.' },
    es: { title: 'La puerta no respondió. Revisa tu conexión.' },
  },
  cancel: { pt: { title: 'Cancelar' }, en: { title: 'Cancel' }, es: { title: 'Cancelar' } },
  notHere: {
    pt: { title: 'Isso não funciona neste tipo de sala.' },
    en: { title: 'That does not work in this kind of room.' },
    es: { title: 'Eso no funciona en este tipo de sala.' },
  },
  shopClosed: {
    pt: { title: 'A loja não abriu. Tente de novo mais tarde.' },
    en: { title: 'The shop did not open. Try again later.' },
    es: { title: 'La tienda no abrió. Inténtalo más tarde.' },
  },
  othersHands: {
    pt: { title: 'Outra pessoa está com isso na mão.' },
    en: { title: 'Somebody else has this in their hands.' },
    es: { title: 'Otra persona lo tiene en la mano.' },
  },
  fitting: {
    pt: {
      title: 'Ajuste a coisa na mão. Um clique nas alças troca entre mover e girar; Shift + clique guarda.',
    },
    en: {
      title:
        'Fit it to the hand. A click on the handles switches between moving and turning; Shift + click keeps it.',
    },
    es: {
      title:
        'Ajústalo a la mano. Un clic en los controles cambia entre mover y girar; Mayús + clic lo guarda.',
    },
  },
  withinReach: { pt: { title: 'Perto de você' }, en: { title: 'Near you' }, es: { title: 'Cerca de ti' } },
  furtherAway: {
    pt: { title: 'Mais longe' },
    en: { title: 'Further away' },
    es: { title: 'Más lejos' },
  },
  noWay: {
    pt: { title: 'Não dá para ir até lá a pé.' },
    en: { title: 'There is no way to walk there.' },
    es: { title: 'No se puede llegar hasta allí a pie.' },
  },
  putDown: { pt: { title: 'Largar' }, en: { title: 'Put down' }, es: { title: 'Soltar' } },
  takeOff: { pt: { title: 'Tirar' }, en: { title: 'Take off' }, es: { title: 'Quitar' } },
  leadsNowhere: {
    pt: { title: 'Ninguém disse ainda aonde isto leva.' },
    en: { title: 'Nobody has said yet where this leads.' },
    es: { title: 'Nadie ha dicho todavía adónde lleva esto.' },
  },
  notInThisRoom: {
    pt: { title: 'Isto não funciona neste tipo de sala.' },
    en: { title: 'This does not work in this kind of room.' },
    es: { title: 'Esto no funciona en este tipo de sala.' },
  },
  notShown: {
    pt: { title: 'A imagem ou o filme não abriu.' },
    en: { title: 'The picture or film did not open.' },
    es: { title: 'La imagen o la película no se abrió.' },
  },
  noFigure: {
    pt: { title: 'Este modelo não é uma figura que se possa vestir.' },
    en: { title: 'This model is no figure that anybody could wear.' },
    es: { title: 'Este modelo no es una figura que alguien pueda llevar.' },
  },
  mission: {
    pt: { title: 'Selecionar Maquina no Celular' },
    en: { title: 'Choose a machine on the phone' },
    es: { title: 'Selecciona una máquina en el teléfono' },
  },
  visitor: { pt: { title: 'Visitante' }, en: { title: 'Visitor' }, es: { title: 'Visitante' } },
  muted: { pt: { title: 'Sem som' }, en: { title: 'Muted' }, es: { title: 'En silencio' } },
  you: { pt: { title: 'Você' }, en: { title: 'You' }, es: { title: 'Tú' } },
  callWaiting: {
    pt: { title: 'Conectando vocês…' },
    en: { title: 'Connecting you…' },
    es: { title: 'Conectando…' },
  },
  hangUp: {
    pt: { title: 'Sair da chamada' },
    en: { title: 'Leave the call' },
    es: { title: 'Salir de la llamada' },
  },
  onAir: {
    pt: { title: 'No ar! Quem tiver este endereço vê a conversa:' },
    en: { title: 'On air! Anyone with this address sees the conversation:' },
    es: { title: '¡En el aire! Quien tenga esta dirección ve la conversación:' },
  },
  offAir: {
    pt: { title: 'A transmissão terminou.' },
    en: { title: 'The broadcast has ended.' },
    es: { title: 'La transmisión terminó.' },
  },
  talkClosed: {
    pt: { title: 'Nesta sala só fala quem foi convidado pelo dono.' },
    en: { title: 'In this room only those invited by its owner can speak.' },
    es: { title: 'En esta sala solo habla quien invitó el dueño.' },
  },
  talkSilent: {
    pt: { title: 'Aqui é lugar de silêncio. Dê uns passos para falar.' },
    en: { title: 'This is a silent spot. Walk a few steps to talk.' },
    es: { title: 'Aquí se guarda silencio. Da unos pasos para hablar.' },
  },
  talkUnheard: {
    pt: { title: 'Ninguém ouve nem vê você agora. Tentamos de novo.' },
    en: { title: 'Nobody hears or sees you right now. We keep trying.' },
    es: { title: 'Ahora nadie te oye ni te ve. Seguimos intentando.' },
  },
  walkByKeys: titled(HOW_TO_MOVE.keys),
  walkByTouch: titled(HOW_TO_MOVE.touch),
  lookAbout: titled(HOW_TO_MOVE.look),
} satisfies TextTable<NoticeText>;

/**
 * An entry has the very shape of a notice that goes to a dialog, so it can be shown here or sent
 * to the shell without being converted. The table fills in only title, text and button; a picture,
 * a film or a second button come from callers who build a notice of their own and hand it to
 * tell(), which accepts either a name or such an object.
 */
export type NoticeText = PageNotice;

/**
 * The union of the table's keys, so a new entry can be used by name at once, and a misspelt or
 * removed one fails to compile wherever it is written out. This depends on the table being checked
 * with 'satisfies': a type annotation would put the keys of TextTable in place of the actual
 * names. The names are plain strings, and tell() relies on that to distinguish a name from a
 * ready-made notice.
 */
export type NoticeName = keyof typeof texts;

/**
 * The language is chosen first, then the entry: 'noWay' in English gives the title 'There is no
 * way to walk there.', which a toast shows as it is. The language comes in as any string, not as a
 * checked Language, so textsIn decides what an unfamiliar one gets. The declared result is the
 * general notice type, so a caller may read text or button on any entry and must expect undefined
 * where the entry has none. Notices passes the page's language anew at each call, so words already
 * on the screen keep the language they were made in.
 */
export const noticeText = (name: NoticeName, lg: string): NoticeText => textsIn(lg, texts)[name];
