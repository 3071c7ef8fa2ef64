/*
 * Starts a call as soon as a Demo is made: it connects, forms an id, enters the topic and leaves
 * the connecting to a PeerCall. The order matters, since signIn needs the backend and setupVideo
 * needs the id as well. Lists of participants and arriving streams come at different times, so
 * streams are kept in a map by participant, and updatePeers brings the video elements in line with
 * both after either event.
 */
import { reload } from '../../backend/server-back';
import { connectBackend, type Backend } from '../../backend/connect';
import { PeerTopic } from '../../backend/peer-topic';
import { somebody } from '../../backend/somebody';
import { make } from '../play/elements';
import { mention } from '../play/notices';
import { PeerCall } from './peer-call';
import { texts } from './texts';

const TOPIC = 'currant-apricot-nutmeg';
const TABS = 9999;

const find = <E extends HTMLElement = HTMLElement>(id: string) => document.getElementById(id) as E;

/** A call among all who have this page open. Several pages of one person are several participants. */
export class Demo {
  readonly topic = TOPIC;
  myId = '';
  rtcSession?: PeerCall;
  private backend?: Backend;
  private readonly streams = new Map<string, MediaStream>();
  /**
   * A whole number from 0 to 9998, drawn once for each Demo.
   */
  private readonly tabId = Math.floor(Math.random() * TABS);
  /**
   * Does nothing until setupVideo has joined, so close can run before there is a connection.
   */
  private leave = () => Promise.resolve();

  constructor() {
    const name = make('b', '');
    name.append(make('code', '', this.topic));
    find('topic-header').append(texts.topic, name);
    addEventListener('pagehide', () => this.close());
    // A page that the browser had kept begins anew.
    addEventListener('pageshow', ({ persisted }) => persisted && void reload());
    this.setupFirebase()
      .then(() => this.signIn())
      .catch((error: unknown) => {
        console.error('The call could not begin.', error);
        mention(texts.lost);
      });
  }

  async setupFirebase(): Promise<void> {
    this.backend = await connectBackend();
  }

  async signIn(): Promise<void> {
    this.myId = `${await somebody(this.backend!)}:${this.tabId}`;
    this.setupVideo();
  }

  setupVideo(): void {
    const topic = new PeerTopic(this.backend!, this.topic);
    const { myId, streams } = this;
    this.leave = topic.join(myId);
    const session = new PeerCall({
      myId,
      negotiationRef: topic,
      onMyStream: (stream) => (find<HTMLVideoElement>('my-video').srcObject = stream),
      onParticipantStream: (pid, stream) => {
        streams.set(pid, stream);
        this.updatePeers(session.participants, streams);
      },
    });
    this.rtcSession = session;
    topic.watchParticipants((ids) => {
      // The call learns the list first; then the streams of those who have gone are let go, so
      // that updatePeers sees only current ones.
      session.participants = ids;
      for (const pid of [...streams.keys()]) if (!ids.includes(pid)) streams.delete(pid);
      this.updatePeers(ids, streams);
    });
  }

  /** One video for each of the others, whether or not there is anything to see yet. */
  updatePeers(participants: readonly string[], streams: ReadonlyMap<string, MediaStream>): void {
    // A repeated id gets one video: of a, me, a and b, there remain a and b.
    const others = [...new Set(participants)].filter((pid) => pid !== this.myId);
    const list = find('peers');
    const items = new Map([...list.querySelectorAll('li')].map((item) => [item.dataset['pid'], item]));
    for (const pid of others) {
      const item = items.get(pid) ?? list.appendChild(tileFor(pid));
      const video = item.querySelector('video')!;
      // Without a stream the tile stays empty, and a video that had one is cleared.
      const stream = streams.get(pid) ?? null;
      // Setting srcObject makes the element load anew even for the same stream, which would
      // interrupt a running picture.
      if (video.srcObject !== stream) video.srcObject = stream;
    }
    for (const [pid, item] of items) if (!others.includes(pid ?? '')) item.remove();
    find('peers-header').hidden = others.length === 0;
    find('zero-state').hidden = others.length > 0;
  }

  private close(): void {
    this.rtcSession?.close();
    this.leave().catch(() => undefined);
  }
}

function tileFor(pid: string): HTMLLIElement {
  const video = Object.assign(make('video', ''), { autoplay: true, playsInline: true });
  const item = make('li', '', video);
  item.dataset['pid'] = pid;
  return item;
}
