/** For browsers that don't tell when they have nothing to do. */
const LATER = 3000;

/** Does something that can wait. The returned function calls it off. */
export function whenIdle(task: () => void): () => void {
  if (!('requestIdleCallback' in window)) {
    const timer = setTimeout(task, LATER);
    return () => clearTimeout(timer);
  }
  const asked = requestIdleCallback(task);
  return () => cancelIdleCallback(asked);
}
