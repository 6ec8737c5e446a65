import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { enSuTurno, ponAlDia, sinEsperar } from './turno';

const cuenta = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('requestAnimationFrame', (fn: () => void) => setTimeout(fn, 16));
  vi.stubGlobal('reportError', cuenta);
  vi.stubGlobal('document', { timeline: { currentTime: 0 } });
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  cuenta.mockClear();
});

const region = (pinta: () => void = () => {}) => ({ y: 0, _paint: vi.fn(pinta) });
const rota = () =>
  region(() => {
    throw new Error('no se pinta');
  });

test('a region that throws costs only itself its picture, now and later', () => {
  const [mala, buena, otra] = [rota(), region(), region()];
  enSuTurno(mala);
  enSuTurno(buena);
  vi.advanceTimersByTime(200);
  enSuTurno(otra);
  vi.advanceTimersByTime(200);
  expect([buena, otra].map((r) => r._paint.mock.calls.length)).toEqual([1, 1]);
  expect(cuenta).toHaveBeenCalledOnce();
});

test('nor does it keep the others from paper', () => {
  const [mala, buena] = [rota(), region()];
  enSuTurno(mala);
  enSuTurno(buena);
  ponAlDia();
  expect(buena._paint).toHaveBeenCalledOnce();
});

test('a calculation that fails while a hand moves keeps no later one waiting', () => {
  const lenta = () => void vi.advanceTimersByTime(20);
  const hechas: string[] = [];
  sinEsperar({}, lenta);
  sinEsperar({}, () => {
    throw new Error('no se calcula');
  });
  sinEsperar({}, () => hechas.push('otra'));
  vi.advanceTimersByTime(500);
  expect(hechas).toEqual(['otra']);
});
