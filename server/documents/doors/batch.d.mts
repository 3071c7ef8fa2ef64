/**
 * Collects messages in order and hands them to `send` later, together.
 */
export function inBatches<T>(send: (batch: T[]) => void): (message: T) => void;
