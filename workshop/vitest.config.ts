/*
 * Has Vitest run the .test.ts files, with ninety seconds for each test.
 */
import { defineConfig } from 'vitest/config';

export default defineConfig({ test: { include: ['**/*.test.ts'], testTimeout: 90_000 } });
