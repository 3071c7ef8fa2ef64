import { handle } from '../core/dispatcher';

/** What a feed has to tell a world page whose room has only now come to stand. */
const tellings = new Set<() => void>();

/** What feeds told before there was a page to hear it is told again. Returns the end. */
export function onceItStands(tell: () => void): () => void {
  tellings.add(tell);
  return () => void tellings.delete(tell);
}

handle('roomStands', () => {
  for (const tell of tellings) tell();
});
