import type { ActionKind } from '../../model/actions';

const told = new Set<string>();

/** Says once what is wrong: lists run again and again. */
export function complain(about: string, ...details: unknown[]): void {
  if (told.has(about)) return;
  told.add(about);
  console.warn(about, ...details);
}

/** Whoever set the thing up learns what is wrong with it: everybody else just sees nothing happen. */
export function complainOf(kind: ActionKind, { objectId = '' }: { objectId?: string }, fault: string): void {
  complain(`The action "${kind}" of ${objectId || 'a thing'} does nothing: ${fault}`);
}
