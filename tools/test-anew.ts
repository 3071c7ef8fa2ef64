/** Unit tests share their modules. What one leaves behind there ends before the next. */
import { vi } from 'vitest';
import { Attempts } from '../server/fairness/attempts';

vi.useRealTimers();
vi.restoreAllMocks();
// Whoever has tried something too often is unknown again.
Attempts.forgetAll();
