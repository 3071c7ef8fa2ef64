import { DocumentFault } from './errors';

/** Work that hangs must not hold up those whose turn is next. */
export async function inTime<T>(work: Promise<T>, end: number): Promise<T> {
  let timer: NodeJS.Timeout | undefined;
  const late = new Promise<never>((_, reject) => {
    const tell = () => reject(new DocumentFault('ABORTED', 'The step took too long.'));
    timer = setTimeout(tell, Math.max(0, end - performance.now()));
  });
  try {
    return await Promise.race([work, late]);
  } finally {
    clearTimeout(timer);
  }
}
