/*
 * Speaks the documents' streaming channel over plain HTTP, without a browser. `open` posts the
 * first message, learns the session and starts a loop that holds one long GET after another. Their
 * bytes are unpacked, cut into framed pieces and passed to `heard`, while `send` posts further
 * messages on requests of their own. The number of the last piece taken goes out with each later
 * request as `AID`, so both directions share that state.
 */
import { request, type Agent, type IncomingMessage } from 'node:http';
import { text } from 'node:stream/consumers';
import { createInflate } from 'node:zlib';

export type Message = {
  documentChange?: { document: { fields: Fields } };
  streamToken?: string;
  error?: object;
};
type Fields = Record<string, { doubleValue?: number }>;

/** Asks once. The server may close a connection just as it is used again; browsers then ask once more, too. */
export function ask(agent: Agent, address: string, form?: URLSearchParams): Promise<IncomingMessage> {
  // With a form this is a POST, without one a GET that accepts compressed answers. It resolves as
  // soon as the headers are there, whatever the status; the caller reads the body.
  const body = form?.toString();
  const headers = body
    ? { 'Content-Type': 'application/x-www-form-urlencoded', 'Content-Length': Buffer.byteLength(body) }
    : { 'Accept-Encoding': 'gzip, deflate' };
  return new Promise((resolve, reject) => {
    const sent = request(address, { method: body ? 'POST' : 'GET', headers, agent }, resolve);
    sent.on('error', (error: NodeJS.ErrnoException) =>
      sent.reusedSocket || error.code === 'ECONNRESET' ? resolve(ask(agent, address, form)) : reject(error),
    );
    sent.end(body);
  });
}

/** A channel to the documents, from which messages flow as to a page. */
export class Flow {
  /**
   * Starts at 1 because `open` has already used offset 0.
   */
  private sent = 1;
  private last = 0;
  /**
   * The answer now being read, kept so that `sleep` and `close` can reach it.
   */
  private answer: IncomingMessage | undefined;
  private over = false;

  private constructor(
    private readonly agent: Agent,
    private readonly address: string,
    private readonly heard: (messages: Message[]) => void,
  ) {}

  /** `heard` gets the messages, some at a time. */
  static async open(
    agent: Agent,
    address: string,
    idToken: string,
    message: object,
    heard: (messages: Message[]) => void,
  ): Promise<Flow> {
    const form = formOf(0, message);
    form.set('headers', `Authorization:Bearer ${idToken}\r\n`);
    const opened = await text(await ask(agent, `${address}?VER=8&RID=1`, form));
    // From `["c","abc"` this takes `abc`. If the server answers something else, there is no match
    // and `open` rejects.
    const [, session] = /"c","([^"]+)"/.exec(opened)!;
    const flow = new Flow(agent, `${address}?VER=8&SID=${session}`, heard);
    void flow.listen();
    return flow;
  }

  async send(message: object): Promise<void> {
    // The counter rises between its two uses: the first call sends offset 1 with `RID=2`,
    // following `RID=1` from `open`.
    const form = formOf(this.sent++, message);
    const answer = await ask(this.agent, `${this.address}&RID=${this.sent}&AID=${this.last}`, form);
    // Reading the answer to its end frees the connection for the agent to use again.
    await text(answer);
  }

  /** Lets everything that comes fall: a crowd that reads would need the processors that the server is measured on. */
  ignore(): void {
    // Serves as a mark: `read` then drops the bytes before unpacking them, and `take` leaves the
    // mark in place. Nothing resets it.
    this.last = Number.MAX_SAFE_INTEGER;
  }

  /** Reads nothing for a while. */
  async sleep(milliseconds: number): Promise<void> {
    this.answer?.pause();
    await new Promise((over) => setTimeout(over, milliseconds));
    this.answer?.resume();
  }

  close(): void {
    // Set before the answer is destroyed, since that ends `read` and the loop would otherwise ask
    // again.
    this.over = true;
    this.answer?.destroy();
  }

  private async listen(): Promise<void> {
    while (!this.over) {
      const answer = await ask(this.agent, `${this.address}&RID=rpc&AID=${this.last}&CI=0`).catch(
        () => undefined,
      );
      // A failed request or any other status ends the listening without a word to `heard`.
      if (answer?.statusCode !== 200) return;
      this.answer = answer;
      await this.read(answer).catch(() => undefined);
    }
  }

  private read(answer: IncomingMessage): Promise<void> {
    const packed = answer.headers['content-encoding'] === 'deflate' ? createInflate() : undefined;
    const decoder = new TextDecoder();
    let waiting = '';
    const take = (bytes: Buffer) => {
      waiting += decoder.decode(bytes, { stream: true });
      // Each piece follows its length in characters and a line break. Of `3\nabc4\nde`, `abc` is
      // taken and `4\nde` waits for two more characters.
      for (let piece; (piece = framed.exec(waiting));) {
        const end = piece[0].length + Number(piece[1]);
        if (waiting.length < end) return;
        this.take(waiting.slice(piece[0].length, end));
        waiting = waiting.slice(end);
      }
    };
    packed?.on('data', take);
    answer.on('data', (bytes: Buffer) => {
      if (this.last === Number.MAX_SAFE_INTEGER) return;
      if (packed) packed.write(bytes);
      else take(bytes);
    });
    // `close` also comes when the answer is destroyed, which `end` does not, so the loop cannot
    // hang here.
    return new Promise((resolve) => answer.once('close', resolve));
  }

  private take(piece: string): void {
    // `[[7,[a]],[8,[b]]]` sets `last` to 8 and hands on a and b.
    const numbered = JSON.parse(piece) as [number, [Message]][];
    if (this.last < Number.MAX_SAFE_INTEGER) this.last = numbered.at(-1)![0];
    this.heard(numbered.map(([, [message]]) => message));
  }
}

const framed = /^(\d+)\n/;
const formOf = (offset: number, message: object) =>
  new URLSearchParams({ count: '1', ofs: String(offset), req0___data__: JSON.stringify(message) });
