import type { PeerTopic } from '../../backend/peer-topic';
import type { Negotiation } from '../../catalogue';
import { newId } from '../../model/ids';
import { PeerLink } from './peer-link';

export interface PeerCallOptions {
  myId: string;
  /** Where the participants agree on how they connect. */
  negotiationRef: Pick<PeerTopic, 'follow' | 'tell' | 'forget' | 'iceServers'>;
  onMyStream(stream: MediaStream): void;
  onParticipantStream(pid: string, stream: MediaStream): void;
}

/** Everybody in it sends sound and picture to everybody else. Of any two, the one whose id comes later makes the offer. */
export class PeerCall {
  private readonly links = new Map<string, PeerLink>();
  private readonly stream: Promise<MediaStream>;
  private readonly end: () => void;
  private ids: readonly string[] = [];

  constructor(private readonly options: PeerCallOptions) {
    this.stream = openDevices();
    void this.stream.then((stream) => options.onMyStream(stream));
    this.end = options.negotiationRef.follow(options.myId, (word) => this.hear(word));
  }

  get participants(): readonly string[] {
    return this.ids;
  }

  /** Whoever is new is called, and whoever has gone is let go. */
  set participants(ids: readonly string[]) {
    this.ids = ids;
    for (const pid of [...this.links.keys()]) if (!ids.includes(pid)) this.drop(pid);
    for (const pid of ids) if (pid < this.options.myId && !this.links.has(pid)) this.dial(pid);
  }

  close(): void {
    this.end();
    for (const pid of [...this.links.keys()]) this.drop(pid);
    void this.stream.then((stream) => stream.getTracks().forEach((track) => track.stop()));
    this.options.negotiationRef.forget(this.options.myId).catch((error: unknown) => console.warn(error));
  }

  private dial(pid: string): void {
    void this.open(pid, newId()).offer();
  }

  private hear({ from, call, ...word }: Negotiation): void {
    const known = this.links.get(from);
    // The other one has made the connection anew, or tells of one that is over.
    const begins = word.description?.includes('"offer"') ?? false;
    if (known?.call !== call && !begins) return;
    void (known?.call === call ? known : this.open(from, call)).hear(word);
  }

  private open(pid: string, call: string): PeerLink {
    this.drop(pid);
    const { myId, negotiationRef, onParticipantStream } = this.options;
    const link: PeerLink = new PeerLink({
      call,
      iceServers: negotiationRef.iceServers,
      stream: this.stream,
      tell: (word) =>
        void negotiationRef
          .tell(pid, { from: myId, call, ...word })
          .catch((error: unknown) => console.warn('A participant was not reached.', error)),
      received: (stream) => onParticipantStream(pid, stream),
      lost: () => {
        if (this.links.get(pid) !== link) return;
        this.drop(pid);
        if (this.ids.includes(pid) && pid < myId) this.dial(pid);
      },
    });
    this.links.set(pid, link);
    return link;
  }

  private drop(pid: string): void {
    this.links.get(pid)?.close();
    this.links.delete(pid);
  }
}

/** Camera and microphone, or what there is of them. Whoever has neither, or keeps them off, listens. */
async function openDevices(): Promise<MediaStream> {
  for (const wanted of [
    { audio: true, video: { width: { ideal: 640 } } },
    { audio: true },
    { video: true },
  ]) {
    try {
      return await navigator.mediaDevices.getUserMedia(wanted);
    } catch (error) {
      console.warn('A device could not be opened.', error);
      if ((error as Error).name === 'NotAllowedError') break;
    }
  }
  return new MediaStream();
}
