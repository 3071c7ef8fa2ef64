import { nameOf } from '../hostile/town';
import { marksIn } from './planted';
import type { Visitor } from './visitor';

/** Where each mark stands that nobody but its owner is to read. */
export class Secrets {
  constructor(private readonly places = new Map<string, string>()) {}

  again(): Secrets {
    return new Secrets(new Map(this.places));
  }

  /** What newcomers can read where it has just been written is no secret. The others stay one, whatever comes later. */
  async learn(path: string, text: string, newcomers: readonly Visitor[]): Promise<void> {
    const hidden = new Set(marksIn(text).filter((mark) => !this.places.has(mark)));
    if (!hidden.size) return;
    for (const newcomer of newcomers)
      for (const mark of marksIn(await shown(newcomer, path))) hidden.delete(mark);
    for (const mark of hidden) this.places.set(mark, path);
  }

  /** Of those that a text gives away, the first, and its place. */
  in(text: string): [mark: string, path: string] | undefined {
    for (const mark of marksIn(text)) {
      const path = this.places.get(mark);
      if (path) return [mark, path];
    }
    return undefined;
  }
}

async function shown(newcomer: Visitor, path: string): Promise<string> {
  const { town, person } = newcomer;
  const document = await town.ask(`/v1/${nameOf('').slice(0, -1)}:batchGet`, {
    as: person,
    body: { documents: [nameOf(path)] },
  });
  return JSON.stringify(document.body) + (await newcomer.tell('g', { p: path, q: {} })).text;
}
