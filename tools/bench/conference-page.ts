/** The browser's half of the conference bench: one member, without a world around them. Nothing is drawn. */
import { Circle } from '../../src/world/talk/circle';
import { OwnMedia } from '../../src/world/talk/own-media';
import { Signals } from '../../src/world/talk/signals';
import { TalkService } from '../../src/world/talk/talk-service';

/** What has come from the other members so far, one entry for each connection. */
export interface Received {
  /** Seconds for which there was anything to hear, weighed by how loud it was. */
  sound: number;
  frames: number;
  bytes: number;
}

declare global {
  interface Window {
    takePart(server: string, uid: string): Promise<void>;
    received(): Promise<Received[]>;
  }
}

/** The browser itself says what arrives, whatever the conference believes. */
const lines: RTCPeerConnection[] = [];
window.RTCPeerConnection = class extends RTCPeerConnection {
  constructor(options?: RTCConfiguration) {
    super(options);
    lines.push(this);
  }
};

window.takePart = async (server, uid) => {
  const media = new OwnMedia();
  const signals = new Signals();
  const circle = new Circle({
    media,
    iceServers: [],
    most: { heard: 20, seen: 12 },
    tell: (to, message) => signals.tell(to, message),
  });
  const talk = new TalkService({
    media,
    circle,
    signals,
    server: () => server,
    self: () => ({ uid, name: uid }),
    refused: (kind) => console.error(`No ${kind}.`),
  });
  talk.enterLocal({ id: 'bench' });
  await Promise.all([talk.turn('audio', true), talk.turn('video', true)]);
  // One machine plays all the cameras and all the screens.
  await media.tracks.video?.applyConstraints({ width: 160, height: 120, frameRate: 10 });
};

window.received = () => Promise.all(lines.map(receivedOver));

async function receivedOver(line: RTCPeerConnection): Promise<Received> {
  const sum: Received = { sound: 0, frames: 0, bytes: 0 };
  for (const entry of (await line.getStats()).values() as Iterable<Partial<RTCInboundRtpStreamStats>>) {
    if (entry.type !== 'inbound-rtp') continue;
    sum.sound += entry.totalAudioEnergy ?? 0;
    sum.frames += entry.framesDecoded ?? 0;
    sum.bytes += entry.bytesReceived ?? 0;
  }
  return sum;
}
