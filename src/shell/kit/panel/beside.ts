/** The open side panels with their widths. They stand in one place; the one opened last is seen. */
const open: { width: string; tall: boolean }[] = [];

/** Makes room for the panel opened last, or gives it back. */
export function makeRoom(): void {
  const root = document.documentElement;
  const top = open.at(-1);
  if (top) {
    root.dataset['panel'] = top.tall ? 'tall' : 'half';
    root.style.setProperty('--panel-wish', top.width);
  } else delete root.dataset['panel'];
}

/** Returns the function that gives the room back. */
export function standBeside(panel: { width: string; tall: boolean }): () => void {
  open.push(panel);
  makeRoom();
  return () => {
    const at = open.indexOf(panel);
    if (at >= 0) open.splice(at, 1);
    makeRoom();
  };
}
