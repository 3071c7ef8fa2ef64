/*
 * Runs one meeting in the page: begin connects, enters a topic named after the meeting number and
 * starts a PeerCall, whose callbacks and the topic's list of participants then keep the tiles up
 * to date. Both the list and arriving streams can make a tile, and both go through tileOf, so a
 * participant gets one tile whichever comes first. The own stream is kept in a field, and the
 * device buttons read and switch its tracks. Leaving closes the call and goes to the leave
 * address.
 */
import { Mic, MicOff, PhoneOff, Video, VideoOff } from 'lucide';
import './meeting.css';
import { connectBackend } from '../../../backend/connect';
import { PeerTopic } from '../../../backend/peer-topic';
import { somebody } from '../../../backend/somebody';
import { newId } from '../../../model/ids';
import { textsIn } from '../../../model/texts/texts-in';
import { PeerCall } from '../../peer/peer-call';
import { button, icon, iconButton, make, type Shapes } from '../../play/elements';
import { mention } from '../../play/notices';

const table = {
  meeting: { pt: 'Reunião', es: 'Reunión', en: 'Meeting' },
  microphone: { pt: 'Microfone', es: 'Micrófono', en: 'Microphone' },
  camera: { pt: 'Câmera', es: 'Cámara', en: 'Camera' },
  leave: { pt: 'Sair', es: 'Salir', en: 'Leave' },
  you: { pt: 'você', es: 'tú', en: 'you' },
  alone: {
    pt: 'Você é a primeira pessoa aqui.',
    es: 'Eres la primera persona aquí.',
    en: 'You’re the first one here.',
  },
  refused: {
    pt: 'O navegador não liberou. Permita câmera e microfone no endereço da página e entre de novo.',
    es: 'El navegador no lo permite. Autoriza cámara y micrófono en la dirección de la página y vuelve a entrar.',
    en: 'The browser doesn’t allow it. Permit camera and microphone at the page’s address and come in again.',
  },
};

/**
 * The keys are also the values of MediaStreamTrack.kind, by which tracks filters; each label has
 * to be a key of the table above.
 */
const DEVICES = {
  audio: { label: 'microphone', on: Mic, off: MicOff },
  video: { label: 'camera', on: Video, off: VideoOff },
} as const;
type Device = keyof typeof DEVICES;

/** One meeting as somebody sees it who takes part: everybody's picture, and what one does with one's own. */
export class Meeting {
  private readonly texts;
  private readonly tiles = make('ul', 'tiles');
  private readonly alone;
  private call?: PeerCall;
  private own?: MediaStream;
  private readonly toggles: Partial<Record<Device, HTMLButtonElement>> = {};

  constructor(
    private readonly number: string,
    private readonly name: string,
    language: string,
    private readonly leaveUrl: string,
  ) {
    this.texts = textsIn(language, table);
    this.alone = make('p', 'alone', this.texts.alone);
    this.alone.setAttribute('role', 'status');
  }

  async begin(): Promise<void> {
    const { texts } = this;
    const backend = await connectBackend();
    const topic = new PeerTopic(backend, `meeting-${this.number}`);
    // The new id after the colon keeps two pages of the same person apart.
    const myId = `${await somebody(backend)}:${newId()}`;
    const leave = topic.join(myId);
    const call = (this.call = new PeerCall({
      myId,
      negotiationRef: topic,
      onMyStream: (stream) => this.showOwn(stream),
      onParticipantStream: (pid, stream) => (this.tileOf(pid).srcObject = stream),
    }));
    // The list goes to the call first, which dials and drops links, and then to the tiles. The
    // call has to exist before the watch begins.
    const end = topic.watchParticipants((ids) => this.show((call.participants = ids), myId));
    // The watch ends first, so that no later list makes the closed call dial again. A failed leave
    // is swallowed, since the button goes on to leaveUrl only after it. Going there fires
    // pagehide, so this runs a second time and has to bear that.
    const close = () => {
      end();
      call.close();
      return leave().catch(() => undefined);
    };
    addEventListener('pagehide', () => void close());
    const out = button(
      'button danger',
      () => void close().then(() => location.assign(this.leaveUrl)),
      icon(PhoneOff as Shapes),
      texts.leave,
    );
    const bar = make('div', 'bar', this.device('audio'), this.device('video'), out);
    const title = make('h1', '', `${texts.meeting} ${this.number}`);
    document.getElementById('zmmtg-root')!.replaceChildren(title, this.tiles, this.alone, bar);
  }

  private show(ids: readonly string[], myId: string): void {
    const others = ids.filter((pid) => pid !== myId);
    for (const pid of others) this.tileOf(pid);
    // The own tile has no data-pid, so this selector passes it over. With the ids a, me and b, the
    // tiles of a and b stay and one of c goes.
    for (const tile of this.tiles.querySelectorAll<HTMLElement>('li[data-pid]'))
      if (!others.includes(tile.dataset['pid']!)) tile.remove();
    this.alone.hidden = others.length > 0;
  }

  private tileOf(pid: string): HTMLVideoElement {
    const known = [...this.tiles.children].find((tile) => (tile as HTMLElement).dataset['pid'] === pid);
    if (known) return known.querySelector('video')!;
    const [tile, video] = this.tile(this.name);
    tile.dataset['pid'] = pid;
    return video;
  }

  private showOwn(stream: MediaStream): void {
    this.own = stream;
    const [tile, video] = this.tile(`${this.name} (${this.texts.you})`);
    tile.classList.add('own');
    this.tiles.prepend(tile);
    // Muted, or one would hear one's own microphone from the speakers.
    Object.assign(video, { muted: true, srcObject: stream });
    this.showState('audio');
    this.showState('video');
  }

  private tile(name: string): [HTMLLIElement, HTMLVideoElement] {
    const video = Object.assign(make('video', ''), { autoplay: true, playsInline: true });
    const tile = make('li', '', video, make('span', '', name));
    this.tiles.append(tile);
    return [tile, video];
  }

  private device(kind: Device): HTMLButtonElement {
    const { label, on } = DEVICES[kind];
    const toggle = iconButton(this.texts[label], on as Shapes, () => {
      const tracks = this.tracks(kind);
      // A disabled track stays in the connection and sends silence or black pictures, so the two
      // sides need not agree anew.
      for (const track of tracks) track.enabled = !track.enabled;
      // Before the own stream has come there are no tracks either, but then nothing has been
      // refused yet.
      if (this.own && !tracks.length) mention(this.texts.refused);
      this.showState(kind);
    });
    toggle.setAttribute('aria-pressed', 'true');
    this.toggles[kind] = toggle;
    return toggle;
  }

  private tracks(kind: Device): MediaStreamTrack[] {
    return (this.own?.getTracks() ?? []).filter((track) => track.kind === kind);
  }

  private showState(kind: Device): void {
    const { on, off } = DEVICES[kind];
    // No tracks at all counts as off, as for the camera of somebody who has just a microphone.
    const isOn = this.tracks(kind).some(({ enabled }) => enabled);
    this.toggles[kind]?.replaceChildren(icon((isOn ? on : off) as Shapes));
    this.toggles[kind]?.setAttribute('aria-pressed', String(isOn));
  }
}
