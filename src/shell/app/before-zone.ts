/** An error that nobody caught comes with its promise: whether somebody has caught it a moment later can be asked. */
Object.assign(globalThis, { __zone_symbol__DISABLE_WRAPPING_UNCAUGHT_PROMISE_REJECTION: false });
