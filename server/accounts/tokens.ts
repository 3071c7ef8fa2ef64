import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import type { Store } from '../store';

/** What a token is good for. A token of one use never passes for another. */
export type TokenUse = 'id' | 'refresh' | 'session' | 'custom' | 'service';

export interface Claims {
  use: TokenUse;
  sub: string;
  /** Seconds since 1970. */
  iat: number;
  exp: number;
  /** When the password was last typed. */
  auth_time: number;
  /** Rises when an account's password changes; older tokens end with it. */
  epoch: number;
  /** The sign-in from which the token comes. All tokens of one end when its user signs out. */
  sid?: string;
  [more: string]: unknown;
}

export const nowInSeconds = () => Math.floor(Date.now() / 1000);
const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const header = encode({ alg: 'HS256', typ: 'JWT' });

/** The secret behind a data folder's tokens, made once for each. */
export function secretOf(store: Store): Uint8Array {
  const secrets = store.table<Uint8Array>('secrets');
  const known = secrets.get('tokens');
  const secret = known ?? randomBytes(32);
  if (!known) secrets.putSync('tokens', secret);
  return secret;
}

/** So many are remembered at most. */
const MOST_KNOWN = 10_000;

/** Signs and checks the platform's tokens. */
export class Tokens {
  /** What genuine ones say: whoever listens shows theirs every few seconds, and a seal that was right stays so. */
  private readonly known = new Map<string, Claims>();

  constructor(private readonly secret: Uint8Array) {}

  sign(claims: Claims): string {
    const content = `${header}.${encode(claims)}`;
    return `${content}.${this.seal(content).toString('base64url')}`;
  }

  /** The claims of a genuine token of that use that has not run out. */
  read(token: string, use: TokenUse): Claims | undefined {
    const claims = this.known.get(token) ?? this.open(token);
    return claims?.use === use && claims.exp > nowInSeconds() ? claims : undefined;
  }

  private open(token: string): Claims | undefined {
    const [head, body, seal, ...rest] = token.split('.');
    if (head !== header || !body || !seal || rest.length) return undefined;
    const given = Buffer.from(seal, 'base64url');
    const right = this.seal(`${head}.${body}`);
    if (given.length !== right.length || !timingSafeEqual(given, right)) return undefined;
    const claims = JSON.parse(Buffer.from(body, 'base64url').toString()) as Claims;
    if (this.known.size >= MOST_KNOWN) this.known.clear();
    this.known.set(token, claims);
    return claims;
  }

  private seal(content: string): Buffer {
    return createHmac('sha256', this.secret).update(content).digest();
  }
}
