// For tests of what a pause in typing does. A busy machine stops between two keys as long as it likes, and that would
// count as the user's pause.
import { afterEach, beforeEach, onTestFinished, vi } from 'vitest';

/** In this test time passes only while it waits for something with `vi.waitFor`. */
export function paraElReloj(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
}

/** In this file time stands still for whoever looks at how long he has been at work, as a program of blocks does. */
export function sinPrisa(): void {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['performance'] }));
  afterEach(() => void vi.useRealTimers());
}
