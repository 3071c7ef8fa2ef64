/*
 * Wraps one RTCPeerConnection and takes its tasks one at a time. The calling side begins with
 * offer, which adds the own tracks and sends a description; the other side takes that in hear and
 * answers in the same way, while candidates go out as the browser finds them. All of it leaves as
 * JSON text through tell.
 */
import type { Negotiation } from '../../catalogue';

export type Word = Pick<Negotiation, 'description' | 'candidate'>;

export interface PeerLinkOptions {
  /** Both sides of one connection know it by this name. */
  call: string;
  iceServers: RTCIceServer[];
  /** What the other one gets. */
  stream: Promise<MediaStream>;
  tell(word: Word): void;
  received(stream: MediaStream): void;
  lost(): void;
}

const KINDS = ['audio', 'video'] as const;

/** The direct connection to one other participant. */
export class PeerLink {
  private readonly peer: RTCPeerConnection;
  /** Words are taken one after the other: a candidate means nothing before its description. */
  private last: Promise<unknown> = Promise.resolve();

  constructor(private readonly options: PeerLinkOptions) {
    const peer = (this.peer = new RTCPeerConnection({ iceServers: options.iceServers }));
    peer.onicecandidate = ({ candidate }) =>
      candidate && options.tell({ candidate: JSON.stringify(candidate.toJSON()) });
    peer.ontrack = ({ streams: [stream] }) => stream && options.received(stream);
    peer.onconnectionstatechange = () => peer.connectionState === 'failed' && options.lost();
  }

  get call(): string {
    return this.options.call;
  }

  offer(): Promise<void> {
    return this.next(async () => {
      await this.give();
      // Whoever has no camera sees the others all the same.
      const sent = this.peer.getTransceivers().map(({ sender }) => sender.track?.kind);
      for (const kind of KINDS)
        if (!sent.includes(kind)) this.peer.addTransceiver(kind, { direction: 'recvonly' });
      await this.describe();
    });
  }

  hear({ description, candidate }: Word): Promise<void> {
    return this.next(async () => {
      if (candidate) await this.peer.addIceCandidate(JSON.parse(candidate) as RTCIceCandidateInit);
      if (!description) return;
      const said = JSON.parse(description) as RTCSessionDescriptionInit;
      await this.peer.setRemoteDescription(said);
      // An answer ends the exchange; an offer is taken in first, so that the own tracks can fit
      // into what it lists.
      if (said.type !== 'offer') return;
      await this.give();
      await this.describe();
    });
  }

  close(): void {
    this.peer.close();
  }

  private async give(): Promise<void> {
    const stream = await this.options.stream;
    // The devices may open after close, and addTrack throws on a closed connection.
    if (this.peer.signalingState === 'closed') return;
    for (const track of stream.getTracks()) this.peer.addTrack(track, stream);
  }

  private async describe(): Promise<void> {
    // Without an argument the browser makes an offer or an answer, as the signalling state asks.
    await this.peer.setLocalDescription();
    this.options.tell({ description: JSON.stringify(this.peer.localDescription) });
  }

  private next(task: () => Promise<void>): Promise<void> {
    const step = this.last.then(() => (this.peer.signalingState === 'closed' ? undefined : task()));
    // A failure is caught within the chain, so the tasks after it still run.
    this.last = step.catch((error: unknown) => console.warn('Two browsers could not agree.', error));
    return this.last as Promise<void>;
  }
}
