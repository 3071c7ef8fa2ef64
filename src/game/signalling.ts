/**
 * How people in a conference find each other before their browsers speak directly. The messages travel as JSON
 * text on the game server's address, path `/signalling`. The server knows each member by the session of the
 * connection and passes on what they say without reading it.
 */
export const SIGNALLING_PATH = '/signalling';

/** A connection to the conference. One person may have several, say on a phone and a computer. */
export interface Member {
  /** Names this connection, for as long as it lasts. */
  id: string;
  uid: string;
}

/** What a browser sends. */
export type SignalRequest =
  /** First of all, when no session cookie reaches the server. */
  | { kind: 'identify'; token: string }
  /** Enters the conference and leaves the one before. */
  | { kind: 'join'; conference: string }
  | { kind: 'leave' }
  /** Hands a member of the same conference an offer, an answer or a candidate. */
  | { kind: 'signal'; to: string; data: unknown };

/** What a browser hears. */
export type SignalEvent =
  /** The answer to `join`: the own id and who was there before. The newcomer makes the offers. */
  | { kind: 'joined'; conference: string; id: string; members: Member[] }
  | { kind: 'came'; member: Member }
  | { kind: 'left'; member: Member }
  | { kind: 'signal'; from: Member; data: unknown }
  | { kind: 'refused'; reason: SignalRefusal };

export type SignalRefusal =
  'unknown caller' | 'not understood' | 'conference full' | 'too fast' | 'no such member' | 'locked';
