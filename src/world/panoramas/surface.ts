import type { Texture } from 'three';
import type { PanoramaSpace } from '../../model/room';
import { safeUrl } from '../../model/safe-url';
import { pause } from '../client/pause';
import { sizesFor } from './choice';
import { Film } from './film';
import { loadPanorama } from './textures';

const TRIES = 3;

/**
 * The picture or film of one space, in the best form that there is at the moment. What it holds on the graphics card
 * depends on how near it is: nothing, the small picture, or all of it while the user is there.
 */
export class Surface {
  /** There should be something to see, and nothing of it can be had. */
  isBroken = false;
  private prepared: Promise<void> | undefined;
  private readonly pictures: { small?: Texture; full?: Texture } = {};
  private film: Film | undefined;
  private filmPlays = false;
  private wanted = false;
  /** What was asked for before the last release comes too late. */
  private life = 0;

  constructor(
    private readonly record: PanoramaSpace,
    private readonly isSlow: boolean,
    /** There is something better to show, or something else. */
    private readonly changed: () => void,
  ) {}

  get texture(): Texture | undefined {
    const { film, filmPlays, pictures } = this;
    return (filmPlays && film?.texture) || pictures.full || pictures.small;
  }

  /** What plays there, if it is a film. */
  get media(): HTMLVideoElement | undefined {
    void this.prepare();
    return this.film?.element;
  }

  /** Has something to show soon after. A film or picture that can't be had keeps nobody waiting for ever. */
  prepare(): Promise<void> {
    return (this.prepared ??= this.load());
  }

  /** The user is here: the best there is. Large pictures hold up the drawing for a moment, so they wait for a calm one. */
  async enter(calm: Promise<unknown>): Promise<void> {
    this.wanted = true;
    this.film?.play();
    const { small, full } = sizesFor(this.record, this.isSlow);
    if (this.record.video || full === small) return;
    for (let attempt = 1; full && this.wanted && !this.pictures.full && attempt <= TRIES; attempt += 1) {
      await this.fetch('full', full, calm);
      if (!this.pictures.full) await pause(1500 * attempt);
    }
  }

  /** Only the small picture stays, for coming back. */
  leave(): void {
    this.wanted = false;
    this.film?.pause();
    this.drop('full');
  }

  release(): void {
    this.life += 1;
    this.leave();
    this.drop('small');
    this.film?.release();
    this.film = undefined;
    this.filmPlays = false;
    this.prepared = undefined;
  }

  private async load(): Promise<void> {
    const video = safeUrl(this.record.video);
    const { small, full } = sizesFor(this.record, this.isSlow);
    const film = video ? this.open(video) : undefined;
    if (small) await this.fetch('small', small);
    if (!this.texture && full && full !== small) await this.fetch('small', full);
    if (!this.texture) await film?.settled;
    this.isBroken = !this.texture && Boolean(film || small);
  }

  private open(video: string): Film {
    const film = new Film(video);
    this.film = film;
    void film.playable.then(() => {
      if (this.film !== film) return;
      this.filmPlays = true;
      this.changed();
    });
    return film;
  }

  /** What fails leaves the picture that is there. */
  private async fetch(size: 'small' | 'full', url: string, calm?: Promise<unknown>): Promise<void> {
    const { life } = this;
    try {
      const texture = await loadPanorama(url);
      await calm;
      const isLate = life !== this.life || (size === 'full' && !this.wanted);
      if (isLate || this.pictures[size]) texture.dispose();
      else {
        this.pictures[size] = texture;
        this.changed();
      }
    } catch (error) {
      console.error(`There was an error loading ${url}`, error);
    }
  }

  private drop(size: 'small' | 'full'): void {
    const texture = this.pictures[size];
    if (!texture) return;
    this.pictures[size] = undefined;
    this.changed();
    texture.dispose();
  }
}
