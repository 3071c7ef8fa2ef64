/*
 * Lets a bot act as a signed-in guest with nothing but fetch. Platform.at loads config.json first,
 * since the addresses of functions, accounts, documents and the realtime socket are worked out
 * from it. A guest comes next, and its idToken goes with writes, removals and counts, while room
 * asks without one. Requests after the config pass through ask, which throws when the answer isn't
 * ok; encoded turns plain values into the tagged form that writes need.
 */
import type { PlatformConfig } from '../../src/backend/config';

/** A guest who has signed in, as a page would. */
export interface Guest {
  uid: string;
  idToken: string;
}

/** The platform as a bot reaches it: plain HTTP, since hundreds of bots share one process. */
export class Platform {
  /**
   * Private, so that nobody holds a Platform before its config has arrived.
   */
  private constructor(
    readonly web: string,
    readonly config: PlatformConfig,
  ) {}

  static async at(web: string): Promise<Platform> {
    return new Platform(web, (await (await fetch(`${web}/config.json`)).json()) as PlatformConfig);
  }

  async guest(): Promise<Guest> {
    // Signing in takes two steps: the function gives a custom token, which the accounts service
    // trades for an ID token. The empty body makes ask send a POST.
    const { uid, token } = await this.ask<{ uid: string; token: string }>(
      this.functionAt('/guestSession'),
      {},
    );
    const signIn = `${this.accounts}/v1/accounts:signInWithCustomToken?key=${this.config.main.apiKey}`;
    const { idToken } = await this.ask<{ idToken: string }>(signIn, { token, returnSecureToken: true });
    return { uid, idToken };
  }

  async room<T>(id: string): Promise<T> {
    return this.ask<T>(this.functionAt(`/getObjectById?collection=rooms&id=${encodeURIComponent(id)}`));
  }

  /** Replaces a document as that guest. */
  async write({ idToken }: Guest, path: string, fields: Record<string, unknown>): Promise<void> {
    const { projectId } = this.config.main;
    const database = `projects/${projectId}/databases/(default)`;
    const name = `${database}/documents/${path}`;
    // Without an update mask the commit drops stored fields that the new ones don't name.
    await this.ask(
      `${this.documents}/v1/${database}/documents:commit`,
      { writes: [{ update: { name, fields: encoded(fields) } }] },
      idToken,
    );
  }

  async remove({ idToken }: Guest, path: string): Promise<void> {
    const database = `projects/${this.config.main.projectId}/databases/(default)`;
    const writes = [{ delete: `${database}/documents/${path}` }];
    await this.ask(`${this.documents}/v1/${database}/documents:commit`, { writes }, idToken);
  }

  /** How many documents of a collection the guest may see. */
  async count(guest: Guest, path: string): Promise<number> {
    // 'rooms/a/seats' splits into the parent 'rooms/a' and the collection 'seats', so path must
    // hold a slash.
    const slash = path.lastIndexOf('/');
    const database = `projects/${this.config.main.projectId}/databases/(default)`;
    const structuredQuery = { from: [{ collectionId: path.slice(slash + 1) }] };
    const [answer] = await this.ask<{ result: { aggregateFields: { n: { integerValue: string } } } }[]>(
      `${this.documents}/v1/${database}/documents/${path.slice(0, slash)}:runAggregationQuery`,
      { structuredAggregationQuery: { structuredQuery, aggregations: [{ alias: 'n', count: {} }] } },
      guest.idToken,
    );
    return Number(answer!.result.aggregateFields.n.integerValue);
  }

  private functionAt(path: string): string {
    // A relative functions.main is resolved against web; an absolute one keeps its own host.
    return new URL(this.config.functions.main + path, this.web).href;
  }

  /** The realtime store's socket. */
  get realtime(): string {
    const { databaseURL } = this.config.main;
    const url = new URL('/.ws?v=5', this.config.local ? this.web : databaseURL);
    url.protocol = url.protocol.replace('http', 'ws');
    // A namespace in databaseURL's query wins; otherwise it is the first label of the socket's
    // host, so 'demo.example.org' gives 'demo'.
    url.searchParams.set('ns', new URL(databaseURL).searchParams.get('ns') ?? url.hostname.split('.')[0]!);
    return url.href;
  }

  private get accounts(): string {
    return this.config.local
      ? `${this.web}/identitytoolkit.googleapis.com`
      : 'https://identitytoolkit.googleapis.com';
  }

  private get documents(): string {
    return this.config.local ? this.web : 'https://firestore.googleapis.com';
  }

  private async ask<T>(address: string, body?: unknown, token?: string): Promise<T> {
    const answer = await fetch(address, {
      method: body === undefined ? 'GET' : 'POST',
      headers: { 'content-type': 'application/json', ...(token && { authorization: `Bearer ${token}` }) },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    // Names just the path, leaving out the query, which carries the API key when signing in.
    if (!answer.ok)
      throw new Error(`${new URL(address).pathname} answered ${answer.status}: ${await answer.text()}`);
    return (await answer.json()) as T;
  }
}

/** The document store's own way to write values. */
function encoded(fields: Record<string, unknown>): Record<string, unknown> {
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, encodedValue(value)]));
}

function encodedValue(value: unknown): unknown {
  if (value === null) return { nullValue: null };
  if (typeof value === 'boolean') return { booleanValue: value };
  if (typeof value === 'string') return { stringValue: value };
  // 3 becomes integerValue '3', as the store writes integers as strings, and 0.5 becomes
  // doubleValue 0.5.
  if (typeof value === 'number')
    return Number.isInteger(value) ? { integerValue: String(value) } : { doubleValue: value };
  if (Array.isArray(value)) return { arrayValue: { values: value.map(encodedValue) } };
  // What is left has to be a plain object: undefined makes Object.entries throw, and a Date would
  // come out as an empty map.
  return { mapValue: { fields: encoded(value as Record<string, unknown>) } };
}
