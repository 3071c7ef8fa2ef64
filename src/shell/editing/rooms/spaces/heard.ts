import type { Arranged } from '../../../../bridge/from-world';

let listener: ((told: Arranged) => void) | undefined;

/** What the user points at in the world goes to the editor that is open. */
export const heardInWorld = (told: Arranged): void => listener?.(told);

export function hearWorld(hear: (told: Arranged) => void): () => void {
  listener = hear;
  return () => {
    if (listener === hear) listener = undefined;
  };
}
