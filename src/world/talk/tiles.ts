import type { Person } from '../client/people';
import type { Circle } from './circle';
import type { Neighbour } from './neighbour';
import type { OwnMedia } from './own-media';
import './talk.css';

interface TilesOptions {
  circle: Circle;
  media: OwnMedia;
  find(uid: string): Person | undefined;
  /** What the own picture is called. */
  self(): string;
}

/** Pictures and faces of the people one hears, small and beside the world. A click makes one large, another small again. */
export class Tiles {
  readonly root = document.createElement('aside');
  private readonly tiles = new Map<Neighbour, Tile>();
  private own: Tile | undefined;

  constructor(private readonly options: TilesOptions) {
    const { circle, media } = options;
    this.root.className = 'talkTiles';
    document.body.append(this.root);
    circle.on('changed', () => this.refresh());
    circle.on('speaking', () => this.refresh());
    circle.on('came', () => this.refresh());
    media.on('changed', () => this.refresh());
  }

  private refresh(): void {
    const { circle, media, self } = this.options;
    // In a private call everybody is seen, also who shows and says nothing.
    const isCall = this.root.classList.contains('call');
    const shown = new Set(
      [...circle.neighbours].filter(({ received }) => isCall || received.audio || received.video),
    );
    for (const [neighbour, tile] of this.tiles) {
      if (shown.has(neighbour)) continue;
      tile.remove();
      this.tiles.delete(neighbour);
    }
    for (const neighbour of shown) this.show(neighbour);
    this.own = ownTile(this.own, media.tracks.video, self(), this.root);
  }

  private show(neighbour: Neighbour): void {
    const record = this.options.find(neighbour.member.uid)?.record;
    let tile = this.tiles.get(neighbour);
    if (!tile) this.tiles.set(neighbour, (tile = new Tile(this.root)));
    tile.name(record?.full_name || neighbour.name);
    tile.show(neighbour.received.video, record?.profile_picture);
    tile.speaks(neighbour.speaks);
  }
}

function ownTile(
  known: Tile | undefined,
  track: MediaStreamTrack | undefined,
  name: string,
  root: HTMLElement,
) {
  if (!track) {
    known?.remove();
    return undefined;
  }
  const tile = known ?? new Tile(root, 'own');
  tile.name(name);
  tile.show(track);
  return tile;
}

class Tile {
  private readonly element = document.createElement('button');
  private readonly caption = document.createElement('span');
  private readonly video = document.createElement('video');
  private letter = '';

  constructor(root: HTMLElement, className = '') {
    const { element, video, caption } = this;
    element.type = 'button';
    element.className = `talkTile ${className}`;
    video.muted = true;
    video.autoplay = true;
    video.playsInline = true;
    element.append(video, caption);
    element.addEventListener('click', () => {
      const large = element.classList.contains('large');
      for (const other of root.children) other.classList.remove('large');
      element.classList.toggle('large', !large);
    });
    if (className) root.prepend(element);
    else root.append(element);
  }

  name(name: string): void {
    this.caption.textContent = name;
    this.element.title = name;
    this.letter = name.trim().charAt(0).toUpperCase();
  }

  show(track: MediaStreamTrack | undefined, picture = ''): void {
    const { element, video } = this;
    const shown = (video.srcObject as MediaStream | null)?.getVideoTracks()[0];
    if (shown !== track) video.srcObject = track ? new MediaStream([track]) : null;
    element.classList.toggle('faceOnly', !track);
    element.dataset.letter = picture ? '' : this.letter;
    element.style.backgroundImage = !track && picture ? `url(${JSON.stringify(picture)})` : '';
  }

  speaks(speaks: boolean): void {
    this.element.classList.toggle('speaks', speaks);
  }

  remove(): void {
    this.video.srcObject = null;
    this.element.remove();
  }
}
