import type { Fields } from '../contracts';
import { timeText } from './clock';
import { recordIn } from './reading';
import type { Value, ValueMap } from './value';

/** A document as stored. */
export interface Stored {
  fields: ValueMap;
  /** Microseconds. */
  created: number;
  updated: number;
}

/** One state of one document. Never changed, so its wire text is made once for all who watch it. */
export class Version {
  private text = '';
  private textRoot = '';
  private weighed = 0;
  private read: Fields | undefined;

  constructor(
    readonly path: string,
    readonly stored: Stored,
  ) {}

  get fields(): ValueMap {
    return this.stored.fields;
  }

  get updated(): number {
    return this.stored.updated;
  }

  /** As the access rules read it, who look at one record many times. Nobody changes it. */
  get record(): Fields {
    return (this.read ??= recordIn(this));
  }

  /** About as many characters as its fields hold. */
  get weight(): number {
    return (this.weighed ||= weigh({ fields: this.stored.fields }));
  }

  /** The document as JSON text of the wire form. */
  wire(root: string): string {
    if (this.textRoot !== root) {
      const { fields, created, updated } = this.stored;
      this.textRoot = root;
      this.text = JSON.stringify({
        name: `${root}/${this.path}`,
        fields,
        createTime: timeText(created),
        updateTime: timeText(updated),
      });
    }
    return this.text;
  }
}

/** What a value is besides its text. */
const BARE = 20;

function weigh({ fields = {} }: { fields?: ValueMap }): number {
  let weight = BARE;
  for (const name in fields) weight += name.length + weightOf(fields[name]!);
  return weight;
}

function weightOf({ stringValue, bytesValue, mapValue, arrayValue }: Value): number {
  if (mapValue) return weigh(mapValue);
  if (!arrayValue) return BARE + (stringValue ?? bytesValue ?? '').length;
  let weight = BARE;
  for (const value of arrayValue.values ?? []) weight += weightOf(value);
  return weight;
}
