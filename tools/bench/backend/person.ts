import { Agent, request } from 'node:http';
import { gunzipSync } from 'node:zlib';

export interface Place {
  /** Where the documents answer, such as `http://127.0.0.1:8001`. */
  origin: string;
  project: string;
  room: string;
}

/** What one answer brought. */
export interface Answer {
  changes: number;
  bytes: number;
  milliseconds: number;
}

/** Somebody in a room who speaks the document store's protocol without a browser: dozens fit into a process. */
export class Person {
  private readonly agent = new Agent({ keepAlive: true });
  private readonly root: string;
  private streamToken = '';
  private reporting = false;
  private writing: Channel | undefined;
  /** Holds back the next fetch of the live query. */
  private pause: Promise<unknown> = Promise.resolve();
  private heard: ((answer: Answer) => void) | undefined;

  constructor(
    private readonly place: Place,
    readonly uid: string,
    private readonly idToken: string,
  ) {
    this.root = `projects/${place.project}/databases/(default)`;
  }

  /** Resolves when the room's people are known. */
  async enter(): Promise<void> {
    const listen = await this.open('Listen', {
      addTarget: { targetId: 2, query: watching(this.root, this.place.room) },
    });
    const present = this.nextAnswer();
    void this.listen(listen);
    this.writing = await this.open('Write', {});
    await new Promise<void>((greeted) => void this.collectReceipts(this.writing!, greeted));
    await present;
  }

  /** Tells where the person stands, and when. As pages do, nobody reports while the last report is under way. */
  async report(x: number, y: number): Promise<void> {
    if (this.reporting) return;
    this.reporting = true;
    const fields = positionFields(this.uid, x, y);
    const name = `${this.root}/documents/userPosition/${this.place.room}/position/${this.uid}`;
    await this.send(this.writing!, { streamToken: this.streamToken, writes: [{ update: { name, fields } }] });
    this.reporting = false;
  }

  nextAnswer(): Promise<Answer> {
    return new Promise((resolve) => (this.heard = resolve));
  }

  /** Fetches nothing for a while; gives what comes then. */
  async stall(milliseconds: number): Promise<Answer> {
    this.pause = new Promise((over) => setTimeout(over, milliseconds));
    await this.nextAnswer();
    await this.pause;
    return this.nextAnswer();
  }

  leave(): void {
    this.agent.destroy();
  }

  private async listen(channel: Channel): Promise<void> {
    for (;;) {
      const start = performance.now();
      const { messages, bytes } = await this.fetch(channel);
      if (!messages) return;
      const changes = messages.filter(({ documentChange }) => documentChange).length;
      const heard = this.heard;
      this.heard = undefined;
      heard?.({ changes, bytes, milliseconds: performance.now() - start });
      await this.pause;
    }
  }

  private async collectReceipts(channel: Channel, greeted: () => void): Promise<void> {
    for (;;) {
      const { messages } = await this.fetch(channel);
      if (!messages) return;
      for (const { streamToken, error } of messages) {
        if (error) throw new Error(`A position was refused: ${JSON.stringify(error)}`);
        this.streamToken = streamToken ?? this.streamToken;
      }
      greeted();
    }
  }

  private async open(kind: string, message: object): Promise<Channel> {
    const path = `/google.firestore.v1.Firestore/${kind}/channel`;
    const form = formOf(0, { database: this.root, ...message });
    form.set('headers', `Authorization:Bearer ${this.idToken}\r\n`);
    const [[, [, session]]] = JSON.parse(unframed(await this.ask('POST', `${path}?VER=8&RID=1`, form))) as [
      [number, string[]],
    ];
    return { path, session: session!, sent: 1, last: 0 };
  }

  private async send(channel: Channel, message: object): Promise<void> {
    const form = formOf(channel.sent++, message);
    await this.ask('POST', `${channel.path}?VER=8&SID=${channel.session}&RID=${channel.sent + 1}`, form);
  }

  /** Asks for what came since the last answer. No messages when the connection was closed. */
  private async fetch(channel: Channel): Promise<{ messages?: Message[]; bytes: number }> {
    const address = `${channel.path}?VER=8&SID=${channel.session}&RID=rpc&AID=${channel.last}&CI=1`;
    const body = await this.take('GET', address).catch(() => undefined);
    if (!body?.length) return { bytes: 0 };
    // Nobody looks at it: a crowd that reads everything would need the processors that the server is measured on.
    if (body.length > 2000 && !this.heard) {
      channel.last = Number.MAX_SAFE_INTEGER;
      return { messages: [], bytes: body.length };
    }
    const text = (isPacked(body) ? gunzipSync(body) : body).toString();
    const numbered = JSON.parse(unframed(text)) as [number, [Message]][];
    channel.last = numbered.at(-1)![0];
    return { messages: numbered.map(([, [message]]) => message), bytes: body.length };
  }

  private async ask(method: string, path: string, form: URLSearchParams): Promise<string> {
    return (await this.take(method, path, form)).toString();
  }

  private take(method: string, path: string, form?: URLSearchParams): Promise<Buffer> {
    return new Promise((resolve, reject) => {
      const body = form?.toString();
      const headers = body
        ? { 'Content-Type': 'application/x-www-form-urlencoded', 'Content-Length': Buffer.byteLength(body) }
        : { 'Accept-Encoding': 'gzip' };
      const sent = request(this.place.origin + path, { method, headers, agent: this.agent }, (answer) => {
        const chunks: Buffer[] = [];
        answer.on('data', (chunk: Buffer) => chunks.push(chunk));
        answer.on('end', () => resolve(Buffer.concat(chunks)));
      });
      // The server may close a connection just as it is used again; browsers then ask once more, too.
      sent.on('error', (error: NodeJS.ErrnoException) =>
        sent.reusedSocket || error.code === 'ECONNRESET'
          ? resolve(this.take(method, path, form))
          : reject(error),
      );
      sent.end(body);
    });
  }
}

interface Channel {
  path: string;
  session: string;
  sent: number;
  last: number;
}
type Message = { documentChange?: object; streamToken?: string; error?: object };

const isPacked = (body: Buffer) => body[0] === 0x1f && body[1] === 0x8b;
const unframed = (text: string) => text.slice(text.indexOf('\n') + 1);
const formOf = (offset: number, message: object) =>
  new URLSearchParams({ count: '1', ofs: String(offset), req0___data__: JSON.stringify(message) });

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
