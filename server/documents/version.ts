import { timeText } from './clock';
import type { ValueMap } from './value';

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
