let since = performance.now();
let now = Date.UTC(2027, 0, 5, 12);

/**
 * The platform's hour in this process. Steps set it, so limits by the minute are met in no time; from there it goes on by
 * itself for whoever waits. Import it before the platform: some of its limits keep the clock that they find.
 */
export const clock = {
  /** As it was set last: the same in each run. */
  get now(): number {
    return now;
  },
  set now(time: number) {
    now = time;
    since = performance.now();
  },
};

let latest = 0;
/** Steps that are late set it to what it was: it never goes back for that. */
Date.now = () => (latest = Math.max(latest, Math.floor(now + performance.now() - since)));
