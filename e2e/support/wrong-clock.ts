/** Runs in every page of somebody whose device's clock is wrong: so many milliseconds ahead. */
export function setWrongClock(ahead: number): void {
  const Right = Date;
  globalThis.Date = class extends Right {
    constructor(...time: [number]) {
      super(...(time.length ? time : ([Right.now() + ahead] as const)));
    }
    static override now = () => Right.now() + ahead;
  } as DateConstructor;
}
