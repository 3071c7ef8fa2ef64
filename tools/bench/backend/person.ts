import { Agent } from 'node:http';
import { Flow, type Message } from './flow';

export interface Place {
  /** Where the documents answer, such as `http://127.0.0.1:8001`. */
  origin: string;
  project: string;
  room: string;
}

/** Somebody in a room who speaks the document store's protocol without a browser: dozens fit into a process. */
export class Person {
  private readonly agent = new Agent({ keepAlive: true });
  private readonly root: string;
  private streamToken = '';
  private reporting = false;
  private watching: Flow | undefined;
  private writing: Flow | undefined;
  private heard: (messages: Message[]) => void = () => undefined;

  constructor(
    private readonly place: Place,
    readonly uid: string,
    private readonly idToken: string,
  ) {
    this.root = `projects/${place.project}/databases/(default)`;
  }

  /** Resolves when the room's people are known. */
  async enter(): Promise<void> {
    const present = new Promise<void>((resolve) => (this.heard = () => resolve()));
    const query = { addTarget: { targetId: 2, query: watching(this.root, this.place.room) } };
    this.watching = await this.open('Listen', query, (messages) => this.heard(messages));
    await new Promise<void>((greeted) => {
      const receipts = (messages: Message[]) => {
        for (const { streamToken, error } of messages) {
          if (error) throw new Error(`A position was refused: ${JSON.stringify(error)}`);
          this.streamToken = streamToken ?? this.streamToken;
        }
        greeted();
      };
      void this.open('Write', {}, receipts).then((flow) => (this.writing = flow));
    });
    await present;
  }

  /** Stays without looking at others any more, though everything still comes. */
  lookAway(): void {
    this.watching!.ignore();
  }

  /** Tells where the person stands, and when. As pages do, nobody reports while the last report is under way. */
  async report(x: number, y: number): Promise<void> {
    if (this.reporting) return;
    this.reporting = true;
    const fields = positionFields(this.uid, x, y);
    const name = `${this.root}/documents/userPosition/${this.place.room}/position/${this.uid}`;
    await this.writing!.send({ streamToken: this.streamToken, writes: [{ update: { name, fields } }] });
    this.reporting = false;
  }

  /** Reads nothing for a while; then tells how long it takes to see the present, and how many changes that is. */
  async stall(milliseconds: number): Promise<{ changes: number; milliseconds: number }> {
    await this.watching!.sleep(milliseconds);
    const start = Date.now();
    let changes = 0;
    return new Promise((resolve) => {
      this.heard = (messages) => {
        const times = messages.flatMap(
          ({ documentChange }) => documentChange?.document.fields.t?.doubleValue ?? [],
        );
        changes += times.length;
        if (Math.max(...times) >= start - PRESENT) resolve({ changes, milliseconds: Date.now() - start });
      };
    });
  }

  leave(): void {
    this.watching?.close();
    this.writing?.close();
    this.agent.destroy();
  }

  private open(kind: string, message: object, heard: (messages: Message[]) => void): Promise<Flow> {
    const address = `${this.place.origin}/google.firestore.v1.Firestore/${kind}/channel`;
    return Flow.open(this.agent, address, this.idToken, { database: this.root, ...message }, heard);
  }
}

/** What changed so short a time ago is the present, in milliseconds. */
const PRESENT = 50;

/** The query of the position worker: everybody whom this space and channel see. */
function watching(root: string, room: string): object {
  const filter = (fieldPath: string, op: string) => ({
    fieldFilter: { field: { fieldPath }, op, value: { integerValue: '0' } },
  });
  const filters = [filter('spa', 'ARRAY_CONTAINS'), filter('ch', 'EQUAL')];
  return {
    parent: `${root}/documents/userPosition/${room}`,
    structuredQuery: {
      from: [{ collectionId: 'position' }],
      where: { compositeFilter: { op: 'AND', filters } },
      orderBy: [{ field: { fieldPath: '__name__' }, direction: 'ASCENDING' }],
    },
  };
}

const whole = (value: number) => ({ integerValue: String(value) });
function positionFields(uid: string, x: number, y: number): object {
  return {
    uid: { stringValue: uid },
    x: { doubleValue: x },
    y: { doubleValue: y },
    z: whole(0),
    s: { stringValue: '' },
    sp: whole(0),
    spa: { arrayValue: { values: [whole(0)] } },
    t: { doubleValue: Date.now() + 0.5 },
    o: { doubleValue: Math.atan2(y, x) },
    it: { mapValue: { fields: {} } },
    a: whole(0),
    ch: whole(0),
  };
}
