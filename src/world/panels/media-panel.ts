/*
 * Puts a picture or a film, with an optional caption, on a panel with a way out. The element
 * starts loading in the constructor; its load or metadata event brings the true size and has the
 * panel laid out anew. A picture is painted onto a card, while a film becomes a textured mesh
 * under a card that takes the taps. A failed load shows a notice and closes the panel.
 */
import { Mesh, MeshBasicMaterial, PlaneGeometry, SRGBColorSpace, VideoTexture } from 'three';
import type { Client } from '../client/client';
import type { Area } from './card';
import { Panel, type Frame } from './panel';
import { CONTROL, glass, words } from './parts';
import { lineHeight, linesOf } from './writing';

const EDGE = 16;
const LETTERS = { size: 18 };
const MOST_LINES = 4;
const LAST = 10_500;

export interface Media {
  /** One of the two: its address. */
  image?: string;
  /**
   * Wins when both addresses are given.
   */
  video?: string;
  text?: string;
  /** The film is about to play. */
  began?: (film: HTMLVideoElement) => void;
  /** What comes when it is closed. */
  afterwards?: () => void;
}

/** A picture or a film with its caption. */
export class MediaPanel extends Panel {
  private readonly shown: HTMLImageElement | HTMLVideoElement;
  /**
   * Only the proportion counts; this one holds until the real size is known.
   */
  private size = { width: 16, height: 9 };

  constructor(
    client: Client,
    private readonly media: Media,
  ) {
    super(client);
    this.shown = media.video ? this.film(media.video) : this.picture(media.image ?? '');
    // A video element goes on sounding without a panel around it, so it has to be stopped along
    // with it.
    this.keep(() => {
      if (this.shown instanceof HTMLVideoElement) {
        this.shown.pause();
        this.shown.removeAttribute('src');
      }
    });
  }

  override close(): void {
    // Closing twice runs `afterwards` once, and only after the panel itself is destroyed.
    if (this.destroyed) return;
    super.close();
    this.media.afterwards?.();
  }

  protected lay(frame: Frame): void {
    const { text = '' } = this.media;
    const most = { width: frame.width - 2 * EDGE - 24, height: frame.height - 236 };
    // The smaller factor fits both ways. On a frame of 860 by 620 there is room for 804 by 384, so
    // 16:9 becomes about 683 by 384.
    const scale = Math.min(most.width / this.size.width, most.height / this.size.height);
    const [width, height] = [this.size.width * scale, this.size.height * scale];
    // A narrow upright picture still leaves the caption a column of 320, or all the room there is
    // on a smaller frame.
    const column = Math.max(width, Math.min(most.width, 320));
    const lines = text ? linesOf(text, column, LETTERS).slice(0, MOST_LINES) : [];
    const caption = lines.length ? lines.length * lineHeight(LETTERS) + EDGE : 0;
    const whole = 2 * EDGE + CONTROL + 8 + height + caption;
    const x = (frame.width - column) / 2;
    const top = Math.max(12, (frame.height - 84 - whole) / 2);
    this.card(glass({ x: x - EDGE, y: top, width: column + 2 * EDGE, height: whole }));
    this.closing({ x, y: top + EDGE, width: column });
    const area = { x: (frame.width - width) / 2, y: top + EDGE + CONTROL + 8, width, height };
    if (this.shown instanceof HTMLVideoElement) this.screen(this.shown, area, frame);
    else this.print(this.shown, area);
    if (lines.length) this.card(words({ x, y: area.y + height + EDGE, width: column }, lines, LETTERS));
  }

  private print(image: HTMLImageElement, area: Area): void {
    // Until the picture has loaded only the glass and its control are seen; the load event draws
    // again.
    if (!image.complete || !image.naturalWidth) return;
    this.card({
      area,
      name: image.alt,
      draw(context) {
        context.beginPath();
        context.roundRect(0, 0, area.width, area.height, 12);
        context.clip();
        context.imageSmoothingQuality = 'high';
        context.drawImage(image, 0, 0, area.width, area.height);
      },
    });
  }

  private screen(video: HTMLVideoElement, { x, y, width, height }: Area, frame: Frame): void {
    const map = new VideoTexture(video);
    map.colorSpace = SRGBColorSpace;
    const look = { map, transparent: true, depthTest: false, depthWrite: false, toneMapped: false };
    const mesh = new Mesh(new PlaneGeometry(width, height), new MeshBasicMaterial(look));
    mesh.renderOrder = LAST;
    // From pixels counted down from the upper left corner to a middle with y upwards, as the cards
    // are placed.
    mesh.position.set(x + width / 2 - frame.width / 2, frame.height / 2 - y - height / 2, 0);
    // Mesh and texture are made anew with each layout, so each must be given back; the video
    // element is kept and plays on.
    this.hang(mesh, () => {
      mesh.geometry.dispose();
      mesh.material.dispose();
      map.dispose();
    });
    // A tap stops the film and lets it go on.
    const act = () => void (video.paused ? video.play().catch(() => undefined) : video.pause());
    // Draws nothing: it gives the film a name and a place to press, as only cards are searched for
    // a click.
    this.card({ area: { x, y, width, height }, name: this.word('play'), act, draw: () => undefined });
  }

  private picture(address: string): HTMLImageElement {
    const image = new Image();
    // Has to be asked for with CORS, or the canvas it is painted on is tainted and WebGL refuses
    // it.
    image.crossOrigin = 'anonymous';
    image.addEventListener('load', () => this.sized(image.naturalWidth, image.naturalHeight));
    image.addEventListener('error', () => this.fail());
    image.src = address;
    return image;
  }

  private film(address: string): HTMLVideoElement {
    const video = document.createElement('video');
    Object.assign(video, { crossOrigin: 'anonymous', playsInline: true, src: address });
    video.addEventListener('loadedmetadata', () => this.sized(video.videoWidth, video.videoHeight));
    // Errors after the address was taken away at the end are no failure to report.
    video.addEventListener('error', () => video.hasAttribute('src') && this.fail());
    this.media.began?.(video);
    // A browser may refuse to start by itself; the film then waits for a tap.
    video.play().catch(() => undefined);
    return video;
  }

  /** Its address leads nowhere any more. */
  private fail(): void {
    this.client.notices.toast('notShown');
    this.close();
  }

  private sized(width: number, height: number): void {
    // A film without a picture reports 0 by 0, which would spoil the scale.
    if (width && height) this.size = { width, height };
    this.draw();
  }
}
