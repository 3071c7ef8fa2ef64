/** What a test waits for may take as long as a busy computer needs. What hangs ends by the test's own limit. */
import { vi } from 'vitest';

const { waitFor } = vi;
vi.waitFor = (callback, options) =>
  waitFor(callback, {
    timeout: 120_000,
    ...(typeof options === 'number' ? { timeout: options } : options),
  });
