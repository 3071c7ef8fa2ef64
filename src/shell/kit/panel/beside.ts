/** The open side panels with their widths. They stand in one place; the one opened last is seen. */
const open: Panel[] = [];

interface Panel {
  id: string;
  width: string;
  tall: boolean;
  /** The user points in the world: on small screens only what that needs stays. */
  aside: boolean;
  /** Higher ones stand before lower ones. */
  layer: number;
}

/** Makes room for the panel opened last, or gives it back. */
export function makeRoom(): void {
  const root = document.documentElement;
  const top = open.at(-1);
  if (top) {
    root.dataset['panel'] = top.aside ? 'aside' : top.tall ? 'tall' : 'half';
    root.style.setProperty('--panel-wish', top.width);
  } else delete root.dataset['panel'];
}

/** The panel that is seen, by its documented id. */
export const panelOnTop = (): string | undefined => open.at(-1)?.id;

let openings = 0;
/** How often a panel has been opened: whoever else stands there gives way to the next one. */
export const panelOpenings = (): number => openings;

/** Returns the function that gives the room back. */
export function standBeside(panel: Panel): () => void {
  panel.layer = Math.max(0, ...open.map(({ layer }) => layer)) + 1;
  open.push(panel);
  openings++;
  makeRoom();
  return () => {
    const at = open.indexOf(panel);
    if (at >= 0) open.splice(at, 1);
    makeRoom();
  };
}
