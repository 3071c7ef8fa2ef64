import { lettersOf } from '../../../model/texts/letters';
import type { Texture, Textures } from '../../../engine/core';
import { loadPicture } from '../../../engine/render';
import type { Region } from '../../../engine/render/quads/atlas';
import type { Person } from '../../client/people';
import { emojiOf, pictureOf, stateOf } from '../signs';
import type { Box } from './layout';

const SAID_FOR = 5000;
const LONGEST = 25;

/** At most 25 letters, then three dots. Letters made of several signs stay whole. */
export function shortened(text: string): string {
  const letters = lettersOf(text);
  return letters.length > LONGEST ? `${letters.slice(0, LONGEST).join('')}...` : text;
}

/** What hangs over somebody's head: the name, or for a while the line just said. */
export class Label {
  name = '';
  photo: CanvasImageSource | undefined;
  text = '';
  isSaid = false;
  /** A feeling or a sign, shown above the name. */
  emoji: Texture | null = null;
  /** Away or muted, shown beside the name. */
  status: Texture | null = null;
  /** A sheet and the picture in it that shows the health, in rooms where people fight. */
  readonly health: { sheet: Texture | null; cell: number } = { sheet: null, cell: 1 };
  speaks = false;
  /** The picture in the atlas, and whether it shows something old. */
  region: Region | undefined;
  width = 0;
  stale = true;
  /** Where it was last, in pixels of the screen, and how much of it is to be seen. */
  readonly box: Box = { x: 0, y: 0, width: 0, height: 0 };
  visible = 0;
  /** How many rows above its place it has room, and where it is on the way there. */
  row = 0;
  raised = 0;
  /** How far it has moved out of its place, in pixels, off somebody else's face. */
  aside = 0;
  private saidUntil = 0;
  private photoWanted = '';
  private photoUrl = '';
  private emojiName = '';
  private statusName = '';

  constructor(
    /** The own name need not be shown to its owner. */
    private readonly nameless: boolean,
  ) {}

  call(name: string, photoUrl = ''): void {
    if (name !== this.name) {
      this.name = name;
      if (!this.isSaid) this.showName();
    }
    this.photoWanted = photoUrl;
  }

  say(line: string, now: number): void {
    this.saidUntil = now + SAID_FOR;
    this.isSaid = this.stale = true;
    this.text = shortened(line);
  }

  /** Shows a person's signs. Pictures are only asked for when others are to be seen. */
  showSigns(person: Person, textures: Textures): void {
    const emoji = emojiOf(person);
    const status = stateOf(person);
    if (emoji === this.emojiName && status === this.statusName) return;
    this.emojiName = emoji;
    this.statusName = status;
    const picture = (name: string) => (name ? textures.load(pictureOf(name)) : null);
    this.emoji = picture(emoji);
    this.status = picture(status);
  }

  /** Called while it is to be seen: photos of people further off are never asked for. */
  refresh(now: number): void {
    if (this.photoWanted !== this.photoUrl) void this.loadPhoto(this.photoWanted);
    // Goes back to the name when a line has been shown long enough.
    if (this.isSaid && now >= this.saidUntil) this.showName();
  }

  private showName(): void {
    this.isSaid = false;
    this.stale = true;
    this.text = this.nameless ? '' : shortened(this.name);
  }

  /** A photo that can't be had leaves the first letter of the name. */
  private async loadPhoto(url: string): Promise<void> {
    this.photoUrl = url;
    const photo = url ? await loadPicture(url).catch(() => undefined) : undefined;
    if (url !== this.photoUrl) return;
    this.photo = photo as CanvasImageSource | undefined;
    this.stale = true;
  }
}
