let now = Date.UTC(2027, 0, 5, 12);
/** What the clock showed when it was set, and when that was. */
let [shown, since] = [now, performance.now()];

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
    // Steps that are late neither turn it back nor stop it: whoever waits for a moment would wait until they have caught up.
    [shown, since] = [Math.max(time, Date.now()), performance.now()];
    now = time;
  },
};

Date.now = () => Math.floor(shown + performance.now() - since);
