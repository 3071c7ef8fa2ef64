/*
 * Keeps a column of tiles in step with the circle's neighbours and the user's own camera. Events
 * of circle and media lead to a full refresh, which drops tiles no longer wanted, updates or
 * creates the others, and then measures how much of the window they cover. News about one person
 * redraws just the tiles that person already has. Each tile is a button that carries a video, a
 * caption and a sign for the muted.
 */
import { PRESENCE } from '../../model/position';
import { initialOf } from '../../model/texts/letters';
import { pictureOf } from '../characters/signs';
import type { People } from '../client/people';
import type { Circle } from './circle';
import type { Neighbour } from './neighbour';
import type { OwnMedia } from './own-media';
import './talk.css';

interface TilesOptions {
  circle: Circle;
  media: OwnMedia;
  people: Pick<People, 'find' | 'on'>;
  /** What the own picture is called. */
  self(): string;
  /** The word for somebody whose microphone is off. */
  muted(): string;
  /** How far they reach into the window from its right edge, whenever that changes. */
  reach(width: number): void;
}

/** Pictures and faces of the people one hears, small and beside the world. A click makes one large, another small again. */
export class Tiles {
  readonly root = document.createElement('aside');
  /**
   * Keyed by the neighbour object, not the uid, so one person with two connections has two tiles.
   */
  private readonly tiles = new Map<Neighbour, Tile>();
  private own: Tile | undefined;
  /**
   * Undefined until the first measurement, so that even a width of 0 is reported once.
   */
  private width?: number;

  constructor(private readonly options: TilesOptions) {
    const { circle, media, people } = options;
    this.root.className = 'talkTiles';
    document.body.append(this.root);
    // Pictures grow slowly.
    new ResizeObserver(() => this.measure()).observe(this.root);
    circle.on('changed', () => this.refresh());
    circle.on('speaking', () => this.refresh());
    circle.on('came', () => this.refresh());
    media.on('changed', () => this.refresh());
    people.on('moved', ({ uid }) => {
      for (const neighbour of this.tiles.keys()) if (neighbour.member.uid === uid) this.show(neighbour);
    });
  }

  private refresh(): void {
    const { circle, media, self } = this.options;
    // In a private call everybody is seen, also who shows and says nothing.
    const isCall = this.root.classList.contains('call');
    const shown = new Set(
      [...circle.neighbours].filter(({ received }) => isCall || received.audio || received.video),
    );
    // A Map allows deleting the current entry while it is walked through.
    for (const [neighbour, tile] of this.tiles) {
      if (shown.has(neighbour)) continue;
      tile.remove();
      this.tiles.delete(neighbour);
    }
    for (const neighbour of shown) this.show(neighbour);
    this.own = ownTile(this.own, media.tracks.video, self(), this.root);
    // Comes last, when the tiles have been added and removed; the ResizeObserver catches later
    // growth.
    this.measure();
  }

  /** What finds no place in a column begins another, which the list's own width leaves out. */
  private measure(): void {
    const edges = [...this.root.children].map((tile) => tile.getBoundingClientRect().left);
    // In a window 1200 wide with the leftmost tile at 1040 this gives 160. Without tiles the
    // minimum is `innerWidth` itself, and the result 0.
    const width = Math.round(innerWidth - Math.min(innerWidth, ...edges));
    if (width === this.width) return;
    this.width = width;
    this.options.reach(width);
  }

  private show(neighbour: Neighbour): void {
    const { muted, people } = this.options;
    const { record, position } = people.find(neighbour.member.uid) ?? {};
    let tile = this.tiles.get(neighbour);
    if (!tile) this.tiles.set(neighbour, (tile = new Tile(this.root)));
    // Falls back to the connection's own name when the person has no record or an empty name. The
    // name goes before the picture, because `show` uses the letter that `name` sets.
    tile.name(record?.full_name || neighbour.name);
    tile.show(neighbour.received.video, record?.profile_picture);
    tile.speaks(neighbour.speaks);
    tile.mute(position?.a === PRESENCE.muted ? muted() : '');
  }
}

/**
 * The caller must keep what is returned: undefined after the camera has gone off makes the next
 * track start a new tile.
 */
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
  private readonly sign = document.createElement('img');
  private letter = '';

  constructor(root: HTMLElement, className = '') {
    const { element, video, caption, sign } = this;
    element.type = 'button';
    element.className = `talkTile ${className}`;
    // Browsers let muted videos start without a click, and the stream given to it holds no sound
    // anyway.
    video.muted = true;
    video.autoplay = true;
    video.playsInline = true;
    sign.src = pictureOf(String(PRESENCE.muted));
    sign.hidden = true;
    element.append(video, caption, sign);
    element.addEventListener('click', () => {
      // Read before the loop, which takes `large` from this tile as well; otherwise a second click
      // could never make it small.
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
    this.letter = initialOf(name);
  }

  show(track: MediaStreamTrack | undefined, picture = ''): void {
    const { element, video } = this;
    const shown = (video.srcObject as MediaStream | null)?.getVideoTracks()[0];
    // Tiles are shown again at every change of speaking, and a new stream each time would restart
    // the video, so the source changes only with the track.
    if (shown !== track) video.srcObject = track ? new MediaStream([track]) : null;
    element.classList.toggle('faceOnly', !track);
    element.dataset.letter = picture ? '' : this.letter;
    // As a JSON string the address is quoted, so brackets or quotes in it don't end `url(...)`
    // early.
    element.style.backgroundImage = !track && picture ? `url(${JSON.stringify(picture)})` : '';
  }

  speaks(speaks: boolean): void {
    this.element.classList.toggle('speaks', speaks);
  }

  /** Says that nothing is to be heard of them; without a word they can be. */
  mute(word: string): void {
    const { sign } = this;
    sign.hidden = !word;
    sign.alt = word;
    sign.title = word;
  }

  remove(): void {
    // Lets go of the stream without stopping its track, which belongs to the circle or the media.
    this.video.srcObject = null;
    this.element.remove();
  }
}
