// For tests of what a pause in typing does. A busy machine stops between two keys as long as it likes, and that would
// count as the user's pause.
import { afterEach, beforeEach, onTestFinished, vi } from 'vitest';
import { trasMedir } from './fotogramas';

type Relojes = NonNullable<NonNullable<Parameters<typeof vi.useFakeTimers>[0]>['toFake']>;

/** In this test time passes only while it waits for something with `vi.waitFor`, or with `pasan`. */
export function paraElReloj(toFake: Relojes = ['setTimeout', 'clearTimeout']): void {
  vi.useFakeTimers({ toFake });
  onTestFinished(() => void vi.useRealTimers());
}

/** In such a test so many ms go by at once, and the page answers what came of them. */
export async function pasan(ms: number): Promise<void> {
  vi.advanceTimersByTime(ms);
  await trasMedir();
}

/** In this file time stands still for whoever looks at how long he has been at work, as a program of blocks does. */
export function sinPrisa(): void {
  beforeEach(() => void vi.useFakeTimers({ toFake: ['performance'] }));
  afterEach(() => void vi.useRealTimers());
}
