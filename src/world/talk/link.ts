import type { Member } from '../../game/signalling';
import { Emitter } from '../../engine/core';
import type { MediaKind } from './own-media';

/** What one would like to get from a member. */
export type Asked = Record<MediaKind, boolean>;

/** What members tell each other. */
export type LinkMessage =
  | { ask: Asked; name: string }
  | { description: RTCSessionDescriptionInit }
  | { candidate: RTCIceCandidateInit | null };

type Tracks = Partial<Record<MediaKind, MediaStreamTrack>>;

const MOST_BITS = { audio: 40_000, video: 350_000 };

interface LinkEvents {
  /** Another sound or picture comes from the member. */
  changed: [];
}

/**
 * The direct connection to one member. Each side asks for what it wants to hear and see; the other sends it as
 * long as it has it. Nothing is opened before somebody has something to send.
 */
export class Link extends Emitter<LinkEvents> {
  /** What comes from the member. */
  readonly received: Tracks = {};
  /** As the member calls itself. */
  name = '';
  private peer: RTCPeerConnection | undefined;
  private readonly sending: Partial<Record<MediaKind, RTCRtpTransceiver>> = {};
  private theirs: Asked = { audio: false, video: false };
  private makingOffer = false;
  private takingAnswer = false;
  private deaf = false;

  constructor(
    readonly member: Member,
    private readonly options: {
      /** When both offer at once, this side gives way. */
      polite: boolean;
      iceServers: RTCIceServer[];
      own: Tracks;
      tell(message: LinkMessage): void;
    },
  ) {
    super();
  }

  ask(asked: Asked, name: string): void {
    this.options.tell({ ask: asked, name });
  }

  async hear(message: LinkMessage): Promise<void> {
    if ('ask' in message) {
      this.theirs = message.ask;
      this.name = message.name;
      this.give();
    } else if ('description' in message) await this.takeDescription(message.description);
    else await this.takeCandidate(message.candidate);
  }

  /** Sends what the member asked for, as far as there is any. */
  give(): void {
    for (const kind of ['audio', 'video'] as const) {
      const track = (this.theirs[kind] && this.options.own[kind]) || null;
      const known = this.sending[kind];
      if (known) {
        if (known.sender.track !== track) void known.sender.replaceTrack(track);
        // The other direction is the member's to open and close.
        const direction = track ? 'sendrecv' : 'recvonly';
        if (known.direction !== direction) known.direction = direction;
      } else if (track) this.sending[kind] = this.send(kind, track);
    }
  }

  /** How loud the member speaks just now, 0 to 1. */
  get level(): number {
    const receiver = this.peer?.getReceivers().find(({ track }) => track === this.received.audio);
    return receiver?.getSynchronizationSources()[0]?.audioLevel ?? 0;
  }

  close(): void {
    this.peer?.close();
    this.peer = undefined;
    for (const kind of ['audio', 'video'] as const) delete this.received[kind];
    this.silence();
  }

  private send(kind: MediaKind, track: MediaStreamTrack): RTCRtpTransceiver {
    const peer = this.connection();
    // Unlike an own transceiver this one joins with that of the member, whoever came first.
    const sender = peer.addTrack(track);
    const parameters = sender.getParameters();
    for (const encoding of parameters.encodings) encoding.maxBitrate = MOST_BITS[kind];
    sender.setParameters(parameters).catch((error: unknown) => console.warn('Sent without a limit.', error));
    return peer.getTransceivers().find((transceiver) => transceiver.sender === sender)!;
  }

  private connection(): RTCPeerConnection {
    if (this.peer) return this.peer;
    const peer = new RTCPeerConnection({ iceServers: this.options.iceServers });
    this.peer = peer;
    peer.onnegotiationneeded = () => void this.offer(peer);
    peer.onicecandidate = ({ candidate }) => this.options.tell({ candidate: candidate?.toJSON() ?? null });
    peer.oniceconnectionstatechange = () => peer.iceConnectionState === 'failed' && peer.restartIce();
    peer.ontrack = ({ track }) => {
      const kind = track.kind as MediaKind;
      this.received[kind] = track;
      track.onmute = () => {
        if (this.received[kind] === track) delete this.received[kind];
        this.emit('changed');
      };
      track.onunmute = () => {
        this.received[kind] = track;
        this.emit('changed');
      };
      this.emit('changed');
    };
    return peer;
  }

  private async offer(peer: RTCPeerConnection): Promise<void> {
    try {
      this.makingOffer = true;
      await peer.setLocalDescription();
      this.describe(peer);
    } catch (error) {
      if (peer.signalingState !== 'closed') console.warn('No offer could be made to a member.', error);
    } finally {
      this.makingOffer = false;
    }
  }

  private async takeDescription(description: RTCSessionDescriptionInit): Promise<void> {
    const peer = this.connection();
    const isFree = !this.makingOffer && (peer.signalingState === 'stable' || this.takingAnswer);
    this.deaf = !this.options.polite && description.type === 'offer' && !isFree;
    if (this.deaf) return;
    this.takingAnswer = description.type === 'answer';
    await peer.setRemoteDescription(description);
    this.takingAnswer = false;
    if (description.type !== 'offer') return;
    await peer.setLocalDescription();
    this.describe(peer);
  }

  private async takeCandidate(candidate: RTCIceCandidateInit | null): Promise<void> {
    try {
      await this.peer?.addIceCandidate(candidate ?? undefined);
    } catch (error) {
      // Those of an offer that was passed over fit nothing.
      if (!this.deaf) throw error;
    }
  }

  private describe({ localDescription }: RTCPeerConnection): void {
    if (localDescription) this.options.tell({ description: localDescription.toJSON() as RTCSessionDescriptionInit });
  }
}
