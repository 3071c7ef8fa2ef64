import type { DocumentPath } from '../catalogue';
import type { Backend } from './connect';

const HOSTED = 'https://firestore.googleapis.com';

/** One change as the store's plain requests write it. Whole numbers are enough for what is sent this way. */
export type PlainWrite =
  | { remove: DocumentPath<unknown> }
  | { change: DocumentPath<unknown>; fields: Readonly<Record<string, number>> };

/** Single requests to the document store, past its client: they tell its time, and go on when the page has gone. */
export class PlainDocuments {
  private readonly root: string;
  private readonly address: string;
  private token = '';

  constructor({ config, auth }: Pick<Backend, 'config' | 'auth'>) {
    this.root = `projects/${config.main.projectId}/databases/(default)/documents`;
    this.address = `${config.local ? location.origin : HOSTED}/v1/${this.root}`;
    // A page that is being left has no time to ask for it.
    auth.onIdTokenChanged((user) => {
      void user?.getIdToken().then((token) => (this.token = token));
    });
  }

  /** All of them or none. Changes need a document that is there. */
  async commit(writes: readonly PlainWrite[]): Promise<void> {
    await this.ask('commit', { writes: writes.map((write) => this.written(write)) }, { keepalive: true });
  }

  /** The store's clock against this device's, in milliseconds: how far it is ahead, and how far that may be wrong. */
  async compareClocks(place: DocumentPath<unknown>): Promise<{ ahead: number; within: number }> {
    const sent = Date.now();
    const answer = await this.ask('batchGet', { documents: [this.nameOf(place)] });
    const [{ readTime }] = (await answer.json()) as [{ readTime: string }];
    const came = Date.now();
    return { ahead: Date.parse(readTime) - (sent + came) / 2, within: (came - sent) / 2 };
  }

  private async ask(call: string, body: object, options?: RequestInit): Promise<Response> {
    const headers = this.token ? { Authorization: `Bearer ${this.token}` } : undefined;
    const init = { method: 'POST', headers, body: JSON.stringify(body), ...options };
    const answer = await fetch(`${this.address}:${call}`, init);
    if (!answer.ok) throw new Error(`The document store answered ${answer.status}.`);
    return answer;
  }

  private nameOf({ path }: DocumentPath<unknown>): string {
    return `${this.root}/${path}`;
  }

  private written(write: PlainWrite): object {
    if ('remove' in write) return { delete: this.nameOf(write.remove) };
    const fields = Object.entries(write.fields).map(([name, value]) => [
      name,
      { integerValue: String(value) },
    ]);
    return {
      update: { name: this.nameOf(write.change), fields: Object.fromEntries(fields) },
      updateMask: { fieldPaths: Object.keys(write.fields) },
      currentDocument: { exists: true },
    };
  }
}
