import { Attempts } from '../fairness/attempts';
import type { Caller } from '../contracts';
import { HttpFault } from '../web/http';

const MINUTE = 60_000;
const asked = new Attempts(60, MINUTE);
/** Guests are as many as they like: what counts is from where they ask. */
const askedHere = new Attempts(120, MINUTE);

/** Counts what somebody asks of the service that thinks, and refuses when it is too much: each answer costs. */
export function countAsked({ uid, guest }: Caller, machine: string): void {
  if (asked.tooMany(uid) || (guest && askedHere.tooMany(machine)))
    throw new HttpFault(429, 'That is a lot of questions. Wait a minute.');
  asked.count(uid);
  if (guest) askedHere.count(machine);
}
