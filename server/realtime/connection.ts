import { MOST_READ, type Share } from '../fairness/budget';
import { checkCount, MOST } from '../fairness/many';
import { inTurn } from '../fairness/turns';
import type { Caller, Json } from '../contracts';
import type { Grounds, Right } from '../documents/grounds';
import type { RealtimeRules } from '../rules/realtime';
import type { Written } from '../rules/realtime/together';
import type { Database, Listener } from './database';
import type { Farewells } from './farewells';
import { depthOf } from './memory';
import { startsWith, waysOf } from './names';
import { parseQuery } from './query';
import type { Ties } from './ties';
import { leavesIn, readPath, RealtimeFault, weigh } from './tree';

type Body = Record<string, unknown>;
type Way = readonly string[];

/** What a connection needs of its surroundings. */
export interface Surroundings extends RealtimeRules {
  database: Database;
  farewells: Farewells;
  ties: Ties;
  grounds: Grounds;
  verify(idToken: string): Caller | undefined;
}

interface Listen extends Right {
  /** Nobody knows whether they still may. */
  isDoubtful: boolean;
  path: string;
  query: unknown;
  /** What it was shown at first, which its share holds. */
  weight: number;
  stop(): void;
}

/** Characters of a value that is still to be what its writer saw. */
const MOST_COMPARED = 2 ** 17;

/** For so long somebody whose session has ended may go on hearing, in milliseconds. */
const RECHECK = 1000;

const denied = () => new RealtimeFault('permission_denied', 'Permission denied');
const tooMuch = () => new RealtimeFault('error', 'That is too much at once.');
const pathOf = (way: Way) => way.join('/');

/** One client: who it is, what it listens to, and what shall happen when it leaves. */
export class Connection {
  private caller: Caller | undefined;
  private token = '';
  /** When it was last looked whether the token still holds. */
  private checked = 0;
  private readonly listens = new Map<string, Listen>();

  constructor(
    private readonly session: string,
    private readonly around: Surroundings,
    private readonly share: Share,
    private readonly push: (action: string, body: object) => void,
    /** Ends the connection after a failure of its own. */
    private readonly end: () => void,
  ) {}

  /** Whether what a request is about has come from the disk, which goes on for a while each time that it is asked. */
  hasFetched(action: string, body: Body): boolean {
    if (!this.caller) return true;
    const way = readPath(body.p);
    const ways = valuesOf(action, body.d).map(([below]) => [...way, ...below]);
    // Nobody sees more than a place at a time.
    return ways.every(
      (each) => each.length < depthOf(each[0]) || this.around.database.memory.fetch(each, true),
    );
  }

  /** Answers a request; what it throws as a `RealtimeFault` is the client's to know. */
  handle(action: string, body: Body): Json {
    const way = readPath(body.p);
    const { farewells } = this.around;
    // A client that brings a new token needs no reminder that the old one is over.
    if (action !== 'auth') this.checkSession();
    switch (action) {
      case 'auth':
        return this.signIn(body.cred);
      case 'unauth':
        this.forget();
        this.reviewListens();
        return null;
      case 'q':
        return this.listen(way, body);
      case 'n':
        this.unlisten(keyOf(way, body));
        return null;
      case 'g':
        return this.read(way, body);
      case 'p':
      case 'm':
        return this.write(way, valuesOf(action, body.d), body.h);
      case 'o':
      case 'om':
        return this.leaveFarewell(way, valuesOf(action, body.d));
      case 'oc':
        farewells.set(
          this.session,
          farewells.get(this.session).filter(({ base }) => !startsWith(base, way)),
        );
        return null;
      case 's':
      case 'appcheck':
        return null;
      default:
        throw new RealtimeFault('error', 'Unknown request.');
    }
  }

  /** Judged now, so that its writer hears of a refusal, and again when it is said: much may have changed by then. */
  private leaveFarewell(way: Way, values: [Way, unknown][]): Json {
    const { database, farewells, ties } = this.around;
    // What is added must stand the rules of its moment, and nobody could tell its writer then that it doesn't.
    if (values.some(([, value]) => value !== null && value !== false))
      throw new RealtimeFault('invalid_data', 'A farewell takes away, or says that something is no more.');
    this.checkWrites(way, values);
    database.check(way, values);
    // What ends with the connection needs no farewell, and nobody leaves the opposite to be done.
    const others = values.filter(([below]) => !ties.placesOf([...way, ...below]).length);
    if (!others.length) return null;
    const left = farewells.get(this.session);
    const many = left.reduce((sum, { values }) => sum + values.length, others.length);
    if (many > MOST.farewells) throw new RealtimeFault('error', 'Too many farewells.');
    farewells.set(this.session, [...left, { base: way, values: others, by: this.caller }]);
    return null;
  }

  /**
   * A token that has run out, or ended with its password, is no longer good. The client hears nothing more: it comes back
   * with another one, and listens anew.
   */
  checkSession(): void {
    this.checked = performance.now();
    if (!this.token || this.around.verify(this.token)) return;
    this.forget();
    for (const key of [...this.listens.keys()]) this.unlisten(key);
    this.push('ac', { s: 'expired_token', d: 'The token has expired.' });
  }

  private forget(): void {
    this.caller = undefined;
    this.token = '';
    this.share.belongTo(undefined);
  }

  /** The client is gone: does what it left to be done. */
  close(): void {
    for (const key of [...this.listens.keys()]) this.unlisten(key);
    this.share.belongTo(undefined);
    this.around.farewells.run(this.session);
    this.around.ties.end(this.session);
  }

  private signIn(token: unknown): Json {
    const caller = typeof token === 'string' ? this.around.verify(token) : undefined;
    this.token = caller ? String(token) : '';
    if (!caller) throw new RealtimeFault('permission_denied', 'The token has expired or is not genuine.');
    const changed = caller.uid !== this.caller?.uid;
    this.caller = caller;
    this.share.belongTo(caller.uid);
    if (changed) this.reviewListens();
    return { auth: { uid: caller.uid } };
  }

  private read(way: Way, body: Body): Json {
    if (!this.around.mayRead(this.caller, way)) throw denied();
    const found = this.around.database.read(way, parseQuery((body.q as Body) ?? {}));
    if (weigh(found, MOST_READ) > MOST_READ) throw tooMuch();
    return found;
  }

  private listen(way: Way, body: Body): Json {
    const key = keyOf(way, body);
    const listen: Listen = {
      ...{ path: pathOf(way), query: body.q, weight: 0, isDoubtful: false, stop: () => undefined },
      shaken: () => {
        if (listen.isDoubtful) return;
        listen.isDoubtful = true;
        inTurn(this.share.whose, () => {
          if (this.listens.get(key) === listen) this.review(key, listen);
          return true;
        });
      },
    };
    const query = body.q === undefined ? undefined : parseQuery(body.q as Body);
    if (!this.mayHear(listen)) throw denied();
    this.unlisten(key);
    if (!this.share.hold('listens', 1)) {
      this.around.grounds.end(listen);
      throw new RealtimeFault('error', 'Too many listeners.');
    }
    const tag = body.t === undefined ? {} : { t: body.t };
    this.listens.set(key, listen);
    const tell: Listener = (values) => {
      if (!listen.weight && !this.holds(listen, values[0]![1])) return;
      if (performance.now() - this.checked > RECHECK) this.checkSession();
      if (!this.caller || (listen.isDoubtful && !this.review(key, listen))) return;
      const [only, ...more] = values;
      if (!more.length) this.push('d', { p: pathOf([...way, ...only![0]]), d: only![1], ...tag });
      else
        this.push('m', {
          p: pathOf(way),
          d: Object.fromEntries(values.map(([at, value]) => [pathOf(at), value])),
          ...tag,
        });
    };
    listen.stop = this.around.database.listen(way, query, tell, this.end, this.share);
    if (!listen.weight) {
      this.unlisten(key);
      throw tooMuch();
    }
    // Whose session has ended in that moment hears nothing more.
    if (this.listens.get(key) !== listen) listen.stop();
    return {};
  }

  /** What is shown counts as long as it is listened to: each change looks at all of it. */
  private holds(listen: Listen, shown: Json): boolean {
    const weight = weigh(shown, MOST_READ);
    if (weight > MOST_READ || !this.share.hold('shown', weight)) return false;
    listen.weight = weight;
    return true;
  }

  private unlisten(key: string): void {
    const listen = this.listens.get(key);
    if (!listen) return;
    listen.stop();
    this.around.grounds.end(listen);
    this.listens.delete(key);
    this.share.free('listens', 1);
    this.share.free('shown', listen.weight);
  }

  /** Somebody else now, or something has changed of which nobody tells: what they may not see ends. */
  reviewListens(): void {
    for (const [key, listen] of [...this.listens]) this.review(key, listen);
  }

  /** Whether somebody may still listen there. If not, they hear so, and nothing else. */
  private review(key: string, listen: Listen): boolean {
    if (this.mayHear(listen)) return true;
    const { path, query } = listen;
    this.unlisten(key);
    this.push('c', { p: path, ...(query !== undefined && { q: [query] }) });
    return false;
  }

  private mayHear(listen: Listen): boolean {
    const { grounds, mayRead } = this.around;
    listen.isDoubtful = false;
    return grounds.judge(listen, () => mayRead(this.caller, waysOf(listen.path)));
  }

  private write(way: Way, values: [Way, unknown][], from: unknown): Json {
    const { database, ties } = this.around;
    const held = values.flatMap(([below]) => ties.placesOf([...way, ...below]));
    // Told at once: judging thousands of seats takes long.
    if (!ties.mayHold(this.session, held))
      throw new RealtimeFault('error', 'This connection holds too much.');
    this.checkWrites(way, values);
    const leaves = values.flatMap(([below, value]) => [value, database.read([...way, ...below])]);
    checkCount('leaves', leavesIn(leaves, MOST.leaves));
    // Whether a state is still the present one is told to whoever may look, and nobody looks at all there is.
    if (from !== undefined && !this.around.mayRead(this.caller, way)) throw denied();
    if (from !== undefined && weigh(database.read(way), MOST_COMPARED) > MOST_COMPARED) throw tooMuch();
    // Nobody keeps what ends with the connection: whoever has no room left can still be somewhere.
    const caller = this.around.keeperOf(way, this.caller);
    const payer = held.length < values.length ? { caller, machine: this.share.machine } : undefined;
    database.write(way, values, typeof from === 'string' ? from : undefined, payer);
    for (const place of held) ties.note(this.session, place, this.caller);
    return null;
  }

  private checkWrites(base: Way, values: [Way, unknown][]): void {
    const written = values.map(([below, value]): Written => [[...base, ...below], value]);
    for (const [way, value] of written) {
      if ((JSON.stringify(value) ?? '').length > this.around.largestAt(way))
        throw new RealtimeFault('invalid_data', 'The value is too large.');
    }
    if (!this.around.mayWrite(this.caller, written)) throw denied();
  }
}

function keyOf(way: Way, body: Body): string {
  const query = JSON.stringify(body.q ?? {});
  if (query.length > MOST.label) throw new RealtimeFault('invalid_data', 'The query is too long.');
  return `${pathOf(way)} ${query}`;
}

/** A put replaces one place; a merge names several below it. */
function valuesOf(action: string, data: unknown): [Way, unknown][] {
  if (!action.endsWith('m')) return [[[], data]];
  if (typeof data !== 'object' || data === null)
    throw new RealtimeFault('invalid_data', 'A merge needs named values.');
  const values = Object.entries(data);
  checkCount('together', values.length);
  return values.map(([path, value]) => [readPath(path), value]);
}
