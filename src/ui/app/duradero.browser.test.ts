import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { duraderoAlEmpezar, duraderoAlGuardar } from './duradero';

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('where the browser asks its user for lasting storage, it does so after a save, while nobody types', async () => {
  vi.stubGlobal('mozInnerScreenX', 0);
  vi.spyOn(navigator.storage, 'persisted').mockResolvedValue(false);
  const pide = vi.spyOn(navigator.storage, 'persist').mockResolvedValue(true);
  const teclea = () => void document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'a', bubbles: true }));
  const mueve = async (): Promise<number> => {
    document.body.dispatchEvent(new PointerEvent('pointermove', { bubbles: true }));
    await Promise.resolve();
    await Promise.resolve();
    return pide.mock.calls.length;
  };
  duraderoAlEmpezar();
  vi.advanceTimersByTime(60_000);
  expect(await mueve()).toBe(0);
  duraderoAlGuardar();
  duraderoAlGuardar();
  // a mouse that is pushed while somebody goes on writing
  for (let i = 0; i < 5; i++) {
    vi.advanceTimersByTime(2000);
    teclea();
    expect(await mueve()).toBe(0);
  }
  vi.advanceTimersByTime(5000);
  expect(await mueve()).toBe(1);
  vi.advanceTimersByTime(5000);
  expect(await mueve()).toBe(1);
});
