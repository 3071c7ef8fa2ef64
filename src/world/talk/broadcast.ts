/*
 * Records a conversation as one film and hands it to the media server piece by piece. A timer
 * draws the members' pictures onto a canvas and keeps the audio mix in step with who is there; a
 * recorder takes both and yields a piece at regular intervals, which is posted after the one
 * before it. The shell starts and ends this by stream key, with one broadcast present at a time.
 * The first address the server answers with is told to the user, and a failed piece ends the
 * broadcast.
 */
import type { Client } from '../client/client';
import type { Circle } from './circle';
import type { OwnMedia } from './own-media';

/** Where broadcasts are handed in. In production this is the media server's own address. */
const MEDIA_SERVER = '/standins/live/';
/** Players take pieces of this form one after the other. */
const FORMS = ['video/mp4;codecs=avc1.42E01E,opus', 'video/mp4;codecs=vp9,opus'];
/**
 * Milliseconds, both for the length of a piece and for the distance between whole pictures.
 */
const PIECE = 2000;
const SIZE = { width: 640, height: 360 };
const PICTURES_A_SECOND = 12;

/** Sends the conversation to the media server while it lasts: all its pictures side by side, all its voices. */
export class Broadcast {
  private readonly canvas = Object.assign(document.createElement('canvas'), SIZE);
  private readonly sound = new AudioContext();
  /**
   * Leads to the recorder only, not to the loudspeakers, so the mix isn't heard a second time on
   * this page.
   */
  private readonly mix = this.sound.createMediaStreamDestination();
  private readonly voices = new Map<MediaStreamTrack, MediaStreamAudioSourceNode>();
  private readonly films = new Map<MediaStreamTrack, HTMLVideoElement>();
  private readonly recorder: MediaRecorder;
  private readonly timer: number;
  private sending: Promise<unknown> = Promise.resolve();
  private lastAt = performance.now();

  constructor(
    private readonly key: string,
    private readonly circle: Circle,
    private readonly media: OwnMedia,
    /** The first piece is there: this is where it can be seen. */
    private readonly onAir: (address: string) => void,
    private readonly failed: (error: unknown) => void,
  ) {
    const tracks = [
      ...this.canvas.captureStream(PICTURES_A_SECOND).getTracks(),
      ...this.mix.stream.getTracks(),
    ];
    const mimeType = FORMS.find((form) => MediaRecorder.isTypeSupported(form));
    // Players begin at a whole picture. Not every browser knows this wish.
    const options = { mimeType, videoKeyFrameIntervalDuration: PIECE };
    this.recorder = new MediaRecorder(new MediaStream(tracks), options);
    this.recorder.addEventListener('dataavailable', ({ data }) => data.size && this.send(data));
    this.timer = window.setInterval(() => this.draw(), 1000 / PICTURES_A_SECOND);
    this.recorder.start(PIECE);
  }

  end(): void {
    window.clearInterval(this.timer);
    // Stopping yields what was recorded since the last piece, so one more piece may be sent after
    // the end.
    if (this.recorder.state !== 'inactive') this.recorder.stop();
    for (const film of this.films.values()) film.srcObject = null;
    void this.sound.close();
  }

  private tracks(kind: 'audio' | 'video'): MediaStreamTrack[] {
    const others = [...this.circle.neighbours].map(({ received }) => received[kind]);
    return [this.media.tracks[kind], ...others].filter((track) => track !== undefined);
  }

  private draw(): void {
    // Members come and go without notice to this class, so the voices are compared with the circle
    // at every picture, about every 83 ms.
    this.mixVoices();
    const pen = this.canvas.getContext('2d')!;
    pen.fillRect(0, 0, SIZE.width, SIZE.height);
    const tracks = this.tracks('video');
    for (const gone of [...this.films.keys()].filter((track) => !tracks.includes(track)))
      this.films.delete(gone);
    // Five pictures get 3 columns and 2 rows, cells of about 213 by 180. The one at index 4 stands
    // in the second column of the second row; at 640 by 480 it shrinks to a third, 213 by 160,
    // with 10 left free above and below.
    const columns = Math.ceil(Math.sqrt(tracks.length));
    const [width, height] = [SIZE.width / columns, SIZE.height / Math.ceil(tracks.length / columns)];
    tracks.forEach((track, index) => {
      const film = this.filmOf(track);
      // The width is 0 until the film has loaded its first data, and the scale would divide by it.
      if (!film.videoWidth) return;
      const scale = Math.min(width / film.videoWidth, height / film.videoHeight);
      const [w, h] = [film.videoWidth * scale, film.videoHeight * scale];
      const [left, top] = [(index % columns) * width, Math.floor(index / columns) * height];
      pen.drawImage(film, left + (width - w) / 2, top + (height - h) / 2, w, h);
    });
  }

  private filmOf(track: MediaStreamTrack): HTMLVideoElement {
    const known = this.films.get(track);
    if (known) return known;
    const film = Object.assign(document.createElement('video'), { muted: true, playsInline: true });
    film.srcObject = new MediaStream([track]);
    film.play().catch(() => undefined);
    this.films.set(track, film);
    return film;
  }

  private mixVoices(): void {
    const tracks = this.tracks('audio');
    // Voices of those who left are cut off first, then new tracks are joined; known ones keep
    // their node.
    for (const [track, voice] of this.voices) {
      if (tracks.includes(track)) continue;
      voice.disconnect();
      this.voices.delete(track);
    }
    for (const track of tracks) {
      if (this.voices.has(track)) continue;
      const voice = this.sound.createMediaStreamSource(new MediaStream([track]));
      voice.connect(this.mix);
      this.voices.set(track, voice);
    }
  }

  /** One after the other: a player can't do anything with pieces in another order. */
  private send(piece: Blob): void {
    // Measured from piece to piece, the first from the start. Empty pieces never get here, so
    // their time counts towards the next one.
    const now = performance.now();
    const seconds = (now - this.lastAt) / 1000;
    this.lastAt = now;
    this.sending = this.sending.then(async () => {
      const address = `${MEDIA_SERVER}${encodeURIComponent(this.key)}?seconds=${seconds.toFixed(3)}`;
      const answer = await fetch(address, { method: 'POST', body: piece });
      if (!answer.ok) throw new Error(await answer.text());
      const { address: seenAt } = (await answer.json()) as { address?: string };
      if (seenAt) this.onAir(seenAt);
    });
    // Once a piece has failed, those queued behind it are skipped and each reports the same error
    // again.
    this.sending.catch(this.failed);
  }
}

/** The conversation goes on air under a stream key, until it ends or another key comes. An empty key ends it. */
export function takeBroadcasts(client: Client, circle: Circle, media: OwnMedia): void {
  let present: Broadcast | undefined;
  const end = () => {
    present?.end();
    present = undefined;
  };
  client.on('leaving', end);
  client.inbox.take('startStream', (_client, { key }) => {
    end();
    if (!key) return;
    let told = false;
    let begun: Broadcast | undefined;
    const onAir = (address: string) => {
      if (told) return;
      told = true;
      client.postMessage('notify', {
        title: client.notices.text('onAir'),
        text: new URL(address, location.href).href,
      });
    };
    const failed = (error: unknown) => {
      // Only the present broadcast may end itself: late errors of one that was replaced, or
      // repeated ones after the end, are passed over.
      if (!present || present !== begun) return;
      console.warn('The broadcast has ended.', error);
      end();
      client.notices.toast('offAir');
    };
    try {
      present = begun = new Broadcast(key, circle, media, onAir, failed);
    } catch (error) {
      console.warn('This browser cannot broadcast.', error);
      client.notices.toast('offAir');
    }
  });
}
