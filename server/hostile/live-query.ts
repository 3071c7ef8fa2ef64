import { isHosted, nameOf, type Person, type Town } from './town';

const listen = '/google.firestore.v1.Firestore/Listen/channel?VER=8';

/** Whoever may hold no more of the server is told nothing further: pages would begin anew. */
export class LineEnded extends Error {}

/** A live query as the documents' own protocol asks it, without the client's manners. */
export class LiveQueryLine {
  private confirmed = 0;
  /** Characters of the longest part so far. Each is made in one go. */
  longest = 0;

  private constructor(
    private readonly town: Town,
    private readonly id: string,
  ) {}

  /** Asks for one collection, once with each of the query's other parts. */
  static async open(town: Town, as: Person, collection: string, ...rests: object[]): Promise<LiveQueryLine> {
    if (isHosted) throw new Error('Only our own server is asked like that: mark the case `ownServer`.');
    const slash = collection.lastIndexOf('/');
    const from = [{ collectionId: collection.slice(slash + 1) }];
    const parent = nameOf(collection.slice(0, Math.max(slash, 0))).replace(/\/$/, '');
    const form = new URLSearchParams({
      headers: `Authorization:Bearer ${as.idToken}`,
      count: String(rests.length || 1),
      ofs: '0',
    });
    for (const [n, rest] of (rests.length ? rests : [{}]).entries()) {
      const query = { parent, structuredQuery: { from, ...rest } };
      form.set(`req${n}___data__`, JSON.stringify({ addTarget: { targetId: n + 2, query } }));
    }
    const opened = await town.ask<string>(`${listen}&RID=1`, { body: Buffer.from(form.toString()) });
    return new LiveQueryLine(town, /"c","([^"]+)"/.exec(opened.body)![1]!);
  }

  /** What came next, as the text of its messages. */
  async hear(): Promise<string> {
    const { body } = await this.town.ask<string>(`${listen}&SID=${this.id}&RID=rpc&AID=${this.confirmed}`);
    // Each part begins with its length, and what was told before without being confirmed comes again.
    const parts = body.split(/\d+\n/).slice(1);
    if (!parts.length) throw new LineEnded('The server has ended this live query.');
    this.longest = Math.max(this.longest, ...parts.map(({ length }) => length));
    this.confirmed = (JSON.parse(parts.at(-1)!) as [number, unknown][]).at(-1)![0];
    return parts.join('');
  }

  /** All that is there, which may come in many parts, or why not. */
  async hearAll(): Promise<string> {
    const told: string[] = [];
    // Whose session is over hears of an error, and nothing after it.
    do told.push(await this.hear());
    while (!/"CURRENT"|"cause"|\[\{"error"/.test(told.at(-1)!));
    return told.join('');
  }

  /** The address at which its news flow, for whoever asks without manners. */
  addressOf(confirmed: string): string {
    return `${listen}&SID=${this.id}&RID=rpc&CI=0&AID=${confirmed}`;
  }

  async close(): Promise<void> {
    await this.town.ask(`${listen}&SID=${this.id}&TYPE=terminate`);
  }
}

/** The id of the thing in somebody's bag that has this token. */
export async function inBag(town: Town, as: Person, token: string): Promise<string> {
  const told = await (isHosted ? readBag : hearBag)(town, as);
  const thing = told.find((text) => text.includes(`"tokenId":{"stringValue":"${token}"}`));
  return /\/itens\/([^"/]+)"/.exec(thing ?? '')?.[1] ?? 'none';
}

async function hearBag(town: Town, as: Person): Promise<string[]> {
  const line = await LiveQueryLine.open(town, as, `user-container/${as.uid}/itens`);
  const told = (await line.hearAll()).split('"documentChange"');
  await line.close();
  return told;
}

async function readBag(town: Town, as: Person): Promise<string[]> {
  const body = { structuredQuery: { from: [{ collectionId: 'itens' }] } };
  const found = await town.ask<object[]>(`/v1/${nameOf(`user-container/${as.uid}`)}:runQuery`, { as, body });
  return found.body.map((thing) => JSON.stringify(thing));
}
