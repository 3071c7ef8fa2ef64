interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Microseconds of the thread's own work, however busy the computer is with other things. */
  tdur?: number;
  args: { name?: string };
}

const PAGE = 'CrRendererMain';
const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;

/** The tasks of a recording of the category `toplevel`, each with the kind of thread that did it. */
function tasksIn(recording: Buffer): { thread: string; milliseconds: number }[] {
  const { traceEvents } = JSON.parse(recording.toString()) as { traceEvents: TraceEvent[] };
  const names = new Map(
    traceEvents
      .filter(({ name }) => name === 'thread_name')
      .map((event) => [threadOf(event), (event.args.name ?? '').replace(/[\d/]+$/, '')]),
  );
  return traceEvents
    .filter(({ name }) => name.endsWith('RunTask'))
    .map((event) => ({
      thread: names.get(threadOf(event)) ?? 'unnamed',
      milliseconds: (event.tdur ?? 0) / 1000,
    }));
}

/** The longest piece of work in which a page could do nothing else, in milliseconds. */
export const longestTask = (recording: Buffer): number =>
  tasksIn(recording).reduce(
    (longest, { thread, milliseconds }) => (thread === PAGE ? Math.max(longest, milliseconds) : longest),
    0,
  );

/** Seconds of work by kind of thread, the busiest first. */
export function workOfThreads(recording: Buffer): [thread: string, seconds: number][] {
  const work = new Map<string, number>();
  for (const { thread, milliseconds } of tasksIn(recording))
    work.set(thread, (work.get(thread) ?? 0) + milliseconds / 1000);
  return [...work].sort(([, one], [, other]) => other - one).slice(0, 8);
}
