import { BadFile } from './archive';

const ENTITIES: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', apos: "'" };
const ENTITY = /&(?:#x([\da-f]{1,6})|#(\d{1,7})|(\w+));/gi;

/** Letters as they were meant. Entities that a file defines for itself stay as they are written. */
export const decoded = (text: string): string =>
  text.replace(ENTITY, (all, hex?: string, decimal?: string, name?: string) => {
    if (name) return Object.hasOwn(ENTITIES, name) ? ENTITIES[name]! : all;
    const code = hex ? parseInt(hex, 16) : Number(decimal);
    return code <= 0x10ffff ? String.fromCodePoint(code) : '';
  });

const patterns = new Map<string, RegExp>();
/** A sheet has many cells, and each has attributes of the same few names. */
function patternOf(name: string): RegExp {
  let pattern = patterns.get(name);
  if (!pattern) {
    pattern = new RegExp(`(?:^|\\s)(?:\\w+:)?${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)')`);
    patterns.set(name, pattern);
  }
  return pattern;
}

/** Just enough to read what spreadsheet programs write: elements by name, in one pass however odd the file is. */
export class Xml {
  constructor(
    readonly content: string,
    private readonly attributes = '',
    /** Some programs put one before the name of every element. */
    private readonly prefix = /<(\w+:)?\w+[\s>]/.exec(content)?.[1] ?? '',
  ) {}

  *all(name: string): Generator<Xml> {
    const { content, prefix } = this;
    const [opening, closing] = [`<${prefix}${name}`, `</${prefix}${name}>`];
    for (let at = content.indexOf(opening); at >= 0; at = content.indexOf(opening, at)) {
      const from = (at += opening.length);
      if (!/[\s/>]/.test(content.charAt(from))) continue;
      const end = content.indexOf('>', from);
      const isEmpty = content[end - 1] === '/';
      const to = isEmpty ? end : content.indexOf(closing, end);
      if (end < 0 || to < 0) throw new BadFile('The file ends too early.');
      yield new Xml(isEmpty ? '' : content.slice(end + 1, to), content.slice(from, end), prefix);
      at = isEmpty ? end : to + closing.length;
    }
  }

  attribute(name: string): string | undefined {
    const found = patternOf(name).exec(this.attributes);
    return found ? decoded(found[1] ?? found[2] ?? '') : undefined;
  }

  /** Text may change its look in the middle. Hints for how it is read aloud follow it. */
  get text(): string {
    const [written] = this.content.split(`<${this.prefix}rPh`, 1);
    const parts = [...new Xml(written!, '', this.prefix).all('t')];
    return parts.map(({ content }) => decoded(content)).join('');
  }
}
