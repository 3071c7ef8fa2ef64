import { Component } from './component';

interface Clip {
  readonly cells: readonly number[];
  readonly rate: number;
  readonly loops: number;
}

/** Plays cells of the sheet its entity shows. */
export class Animation extends Component<{ finished: [name: string] }> {
  static override readonly componentId = 'animation';
  private readonly clips = new Map<string, Clip>();
  private clip: Clip | null = null;
  private elapsed = 0;
  playing: string | null = null;
  /** 2 plays everything twice as fast. */
  pace = 1;

  /** `loops` is how often the cells run through; -1 is for ever. */
  define(name: string, cells: readonly number[], rate = 8, loops = -1): this {
    this.clips.set(name, { cells, rate, loops });
    return this;
  }

  /** Selecting what already plays doesn't start it again. */
  select(name: string): void {
    if (name === this.playing) return;
    const clip = this.clips.get(name);
    if (!clip) {
      console.warn(`${this.entity.id} has no animation "${name}"`);
      return;
    }
    // Endless clips of the same cells go on where the other was: whoever turns keeps in step.
    if (clip.loops >= 0 || clip.cells !== this.clip?.cells) this.elapsed = 0;
    this.playing = name;
    this.clip = clip;
    this.update(0);
  }

  stop(): void {
    this.playing = null;
    this.clip = null;
  }

  override update(delta: number): void {
    const { clip } = this;
    if (!clip) return;
    this.elapsed += delta * this.pace;
    const frame = Math.floor((this.elapsed * clip.rate) / 1000);
    const { length } = clip.cells;
    if (clip.loops < 0 || frame < clip.loops * length) {
      this.show(frame % length);
      return;
    }
    this.show(length - 1);
    const name = this.playing!;
    this.stop();
    this.emit('finished', name);
  }

  private show(index: number): void {
    const { paint } = this.entity;
    const cell = this.clip?.cells[index];
    if (paint?.kind === 'sprite' && cell !== undefined) paint.cell = cell;
  }
}
