import { defineConfig } from 'vitest/config';

export default defineConfig({
  // Each file gets a window of its own within a worker's process: a process for each would take twice as long.
  test: { pool: 'vmForks', isolate: true, testTimeout: 15_000 },
});
