import type { Texture } from '../../../engine/core';
import type { Region } from '../../../engine/render/quads/atlas';
import type { Box } from './layout';

const SAID_FOR = 5000;
const LONGEST = 25;

/** At most 25 letters, then three dots. Letters made of several signs stay whole. */
export function shortened(text: string): string {
  const letters = Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment);
  return letters.length > LONGEST ? `${letters.slice(0, LONGEST).join('')}...` : text;
}

/** What hangs over somebody's head: the name, or for a while the line just said. */
export class Label {
  name = '';
  photo: Texture | null = null;
  text = '';
  isSaid = false;
  /** A feeling or a sign, shown above the name. */
  emoji: Texture | null = null;
  /** Away or muted, shown beside the name. */
  status: Texture | null = null;
  speaks = false;
  /** The picture in the atlas, and whether it shows something old. */
  region: Region | undefined;
  width = 0;
  stale = true;
  /** Where it was last, in pixels of the screen, and how much of it is to be seen. */
  readonly box: Box = { x: 0, y: 0, width: 0, height: 0 };
  visible = 0;
  private saidUntil = 0;
  private drawnPhoto: unknown;

  constructor(
    /** The own name need not be shown to its owner. */
    private readonly nameless: boolean,
  ) {}

  call(name: string, photo: Texture | null): void {
    this.name = name;
    this.photo = photo;
    this.stale = true;
    if (!this.isSaid) this.text = this.nameless ? '' : shortened(name);
  }

  say(line: string, now: number): void {
    this.saidUntil = now + SAID_FOR;
    this.isSaid = this.stale = true;
    this.text = shortened(line);
  }

  /** Goes back to the name when a line has been shown long enough, and notices that the photo has come. */
  refresh(now: number): void {
    if (this.isSaid && now >= this.saidUntil) {
      this.isSaid = false;
      this.call(this.name, this.photo);
    }
    const picture = this.photo?.picture;
    if (picture === this.drawnPhoto) return;
    this.drawnPhoto = picture;
    this.stale = true;
  }
}
