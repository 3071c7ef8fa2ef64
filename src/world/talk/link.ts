import { Emitter } from '../../engine/core';
import type { Member } from '../../game/signalling';
import type { MediaKind } from './own-media';

/** What one would like to get from a member. */
export type Asked = Record<MediaKind, boolean>;

/** What members tell each other. */
export type LinkMessage =
  | { ask: Asked; name: string }
  /** The member has something to send: it wants an offer. */
  | { call: true }
  | { description: RTCSessionDescriptionInit }
  | { candidate: RTCIceCandidateInit | null };

type Tracks = Partial<Record<MediaKind, MediaStreamTrack>>;

const KINDS = ['audio', 'video'] as const;
const VOICE_BITS = 40_000;
const CUT: ReadonlySet<RTCIceConnectionState | undefined> = new Set(['disconnected', 'failed']);

interface Picture {
  maxBitrate: number;
  maxFramerate: number;
  scaleResolutionDownBy: number;
}

/** Every member who sees one's picture costs an encoder of their own: the more there are, the smaller it is sent. */
export function pictureFor(watchers: number): Picture {
  if (watchers <= 4) return { maxBitrate: 350_000, maxFramerate: 24, scaleResolutionDownBy: 1 };
  if (watchers <= 8) return { maxBitrate: 180_000, maxFramerate: 15, scaleResolutionDownBy: 1.5 };
  return { maxBitrate: 120_000, maxFramerate: 12, scaleResolutionDownBy: 2 };
}

interface LinkEvents {
  /** Another sound or picture comes from the member. */
  changed: [];
}

export interface LinkOptions {
  /** One of two members makes all offers, so that they never cross. */
  offers: boolean;
  iceServers: RTCIceServer[];
  own: Tracks;
  tell(message: LinkMessage): void;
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
  private heard = { energy: 0, seconds: 0 };
  private theirs: Asked = { audio: false, video: false };
  private picture = pictureFor(1);
  /** An offer waits for its answer. */
  private offering = false;
  /** Something has changed since then. */
  private again = false;

  constructor(
    readonly member: Member,
    private readonly options: LinkOptions,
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
    } else if ('call' in message) await this.offer();
    else if ('description' in message) await this.take(message.description);
    else await this.peer?.addIceCandidate(message.candidate ?? undefined);
  }

  /** Sends what the member asked for, as far as there is any. */
  give(): void {
    const tracks = KINDS.map((kind) => (this.theirs[kind] && this.options.own[kind]) || null);
    if (this.peer) this.fill(tracks);
    else if (tracks.some(Boolean)) void this.negotiate();
  }

  /** The member gets the user's picture. */
  get watches(): boolean {
    return Boolean(this.theirs.video && this.options.own.video);
  }

  /** Nothing comes from the member any more, who may not know it. */
  get isCut(): boolean {
    return CUT.has(this.peer?.iceConnectionState);
  }

  /** So many members get the user's picture now. */
  shareWith(watchers: number): void {
    const picture = pictureFor(watchers);
    if (picture.maxBitrate === this.picture.maxBitrate) return;
    this.picture = picture;
    const sender = this.peer?.getTransceivers()[KINDS.indexOf('video')]?.sender;
    if (sender?.track) void limit(sender, picture);
  }

  /** How loud the member was since this was last asked, 0 to 1. */
  async measure(): Promise<number> {
    const receiver = this.peer?.getReceivers().find(({ track }) => track === this.received.audio);
    if (!receiver) return 0;
    const { heard } = this;
    for (const entry of (await receiver.getStats()).values()) {
      const {
        type,
        totalAudioEnergy: energy,
        totalSamplesDuration: seconds,
      } = entry as Partial<RTCInboundRtpStreamStats>;
      if (type !== 'inbound-rtp' || energy === undefined || seconds === undefined) continue;
      this.heard = { energy, seconds };
      const passed = seconds - heard.seconds;
      return passed > 0 ? Math.sqrt(Math.max(0, energy - heard.energy) / passed) : 0;
    }
    return 0;
  }

  close(): void {
    this.peer?.close();
    this.peer = undefined;
    for (const kind of KINDS) delete this.received[kind];
    this.silence();
  }

  /** Every connection has one line for sound and one for pictures, in this order, both open to both sides. */
  private fill(tracks: (MediaStreamTrack | null)[]): void {
    this.peer!.getTransceivers().forEach((line, i) => {
      const track = tracks[i] ?? null;
      if (line.sender.track !== track)
        void line.sender
          .replaceTrack(track)
          .then(() => limit(line.sender, KINDS[i] === 'video' ? this.picture : { maxBitrate: VOICE_BITS }));
      const direction = track ? 'sendrecv' : 'recvonly';
      if (line.direction !== direction) line.direction = direction;
    });
  }

  private async negotiate(): Promise<void> {
    if (this.options.offers) await this.offer();
    else this.options.tell({ call: true });
  }

  private async offer(): Promise<void> {
    this.again = this.offering;
    if (this.offering) return;
    this.offering = true;
    const peer = this.peer ?? this.open();
    if (!peer.getTransceivers().length) {
      for (const kind of KINDS) peer.addTransceiver(kind, { direction: 'recvonly' });
      this.give();
    }
    await this.describe(peer);
  }

  private async take(description: RTCSessionDescriptionInit): Promise<void> {
    const peer = this.peer ?? this.open();
    await peer.setRemoteDescription(description);
    if (description.type === 'offer') {
      this.give();
      await this.describe(peer);
      return;
    }
    this.offering = false;
    if (this.again) await this.offer();
  }

  private async describe(peer: RTCPeerConnection): Promise<void> {
    await peer.setLocalDescription();
    const { type, sdp } = peer.localDescription!;
    this.options.tell({ description: { type, sdp } });
  }

  private open(): RTCPeerConnection {
    const peer = new RTCPeerConnection({ iceServers: this.options.iceServers });
    this.peer = peer;
    peer.onnegotiationneeded = () => void this.negotiate().catch(complain);
    peer.onicecandidate = ({ candidate }) => this.options.tell({ candidate: candidate?.toJSON() ?? null });
    peer.oniceconnectionstatechange = () => {
      this.follow();
      if (peer.iceConnectionState !== 'failed') return;
      // The passes of the first try may have ended.
      peer.setConfiguration({ iceServers: this.options.iceServers });
      peer.restartIce();
    };
    peer.ontrack = ({ track }) => {
      track.onmute = track.onunmute = () => this.follow();
      this.follow();
    };
    return peer;
  }

  /** The last picture of a connection that was cut would stand there as if the member were still in it. */
  private follow(): void {
    for (const { track } of this.peer?.getReceivers() ?? []) {
      const kind = track.kind as MediaKind;
      if (track.muted || this.isCut) delete this.received[kind];
      else this.received[kind] = track;
    }
    this.emit('changed');
  }
}

async function limit(sender: RTCRtpSender, most: RTCRtpEncodingParameters): Promise<void> {
  const parameters = sender.getParameters();
  for (const encoding of parameters.encodings ?? []) Object.assign(encoding, most);
  await sender.setParameters(parameters).catch(() => undefined);
}

const complain = (error: unknown) => console.warn('A member could not be connected.', error);
