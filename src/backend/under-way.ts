let tell: (work: Promise<unknown>) => void = () => undefined;

/** Whoever wants to know what this page is asking of the backend, in the moment in which it does. One for the page. */
export function hearOfWork(told: typeof tell): void {
  tell = told;
}

/** What somebody waits for goes on until then: a question, a change that is being stored, a device that opens. */
export function underWay<T extends Promise<unknown>>(work: T): T {
  tell(work);
  return work;
}
