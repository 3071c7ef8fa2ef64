/** The browser's list of the steps that the page itself has taken. Older browsers keep it to themselves. */
interface Steps {
  currentEntry: { key: string } | null;
  traverseTo(key: string): { committed: Promise<unknown> };
}

/**
 * Gives the way back to where the page stands now. Pages shown inside it may go on meanwhile, and the browser's plain
 * `back` would only go through their steps.
 */
export function wayOut(back: () => void): () => void {
  const { navigation } = window as { navigation?: Steps };
  const here = navigation?.currentEntry?.key;
  return here ? () => void navigation!.traverseTo(here).committed.catch(back) : back;
}
