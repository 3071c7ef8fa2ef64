import type { Backend } from '../connect';

/** Whoever logs in as somebody else no longer reads what was theirs before: nothing is wrong with that. */
export function reportTo({ auth }: Partial<Pick<Backend, 'auth'>>, fault: string): (error: Error) => void {
  const reader = auth?.currentUser?.uid;
  return (error) => {
    if (!reader || auth?.currentUser?.uid === reader) console.error(fault, error);
  };
}
