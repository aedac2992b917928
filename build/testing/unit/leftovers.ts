import { afterAll, vi } from 'vitest';

// A process or a page for each test file takes most of the time, so files share them, and all modules.

afterAll(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});
