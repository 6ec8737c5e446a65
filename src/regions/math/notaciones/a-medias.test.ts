import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '../../../math/formulas/latex';
import '../lecturas/remedios';
import '..';
import { deCalladas, dibujadas, porTeclear } from '../../../../tools/notaciones.mjs';
import { Document } from '../../../core/documento';
import { isUnit } from '../../../core/unidades/lee';
import { vistaEnHoja } from '../partes';
import type { MathRegion } from '../region';
import { notasDe } from '../vista';
import { aMedias } from './a-medias.prueba';

beforeEach(() => vi.stubGlobal('requestAnimationFrame', () => 0));
afterEach(() => vi.unstubAllGlobals());

/** All lines that keys draw, wherever they stand, and those of the sheets of right lines. */
function lineas(): string[] {
  const dibujada = dibujadas();
  const tecleadas = porTeclear().flatMap(({ lugar, puestas, lineas: suyas, sueltas }) =>
    [...puestas, ...suyas, ...sueltas].flatMap((l) => dibujada(l, lugar)?.latex ?? []),
  );
  return [...new Set([...tecleadas, ...deCalladas().flatMap(({ lineas: suyas }: { lineas: string[] }) => suyas)])];
}

/** Longer ones break off where shorter ones do, and each takes the time of many. */
const LARGO = 80;

/** The same with one number, one unit and one other letter for all. */
const forma = (latex: string): string =>
  latex
    .replace(/\d+(?:\{,\}\d+)?/g, '7')
    .replace(/(?<![a-zA-Z\\])[a-zA-Z](?![a-zA-Z])/g, (letra) => (isUnit(letra) ? 'm' : 'x'));

/** What they look like on the way; of those that differ only by which number or letter stands there one is enough. */
const comienzos = [
  ...new Map(
    lineas()
      .flatMap(aMedias)
      .filter((latex) => latex.length <= LARGO)
      .map((latex) => [forma(latex), latex]),
  ).values(),
];
/** Each part ends long before the limit of a test, on a busy machine too. */
const PARTES = 12;

// «c = 5» asks the others whether they would change too: that is how half a line once stopped a whole sheet
test.each(Array.from({ length: PARTES }, (_, i) => i + 1))(
  `no line throws while it is being written, nor do those beside it: part %i of ${PARTES}`,
  (parte) => {
    const errores = vi.spyOn(console, 'error').mockImplementation(() => {});
    const doc = new Document();
    const [una, escrita] = ['c=5', ''].map(
      (latex, i) => doc.add({ type: 'math', x: 100, y: 50 * i, latex }) as unknown as MathRegion,
    );
    const fallan = new Map<string, string>();
    for (const latex of comienzos.filter((_, i) => i % PARTES === parte - 1))
      try {
        escrita!.data.latex = latex;
        doc._registra(escrita!);
        doc.recompute();
        for (const r of [una!, escrita!]) {
          vistaEnHoja(r);
          notasDe(r);
        }
        if (errores.mock.calls.length > 0) throw errores.mock.calls[0]!.at(-1);
      } catch (error) {
        errores.mockClear();
        const donde = (error as Error).stack?.split('\n').slice(0, 2).join(' ') ?? String(error);
        if (!fallan.has(donde)) fallan.set(donde, latex);
      }
    errores.mockRestore();
    expect([...fallan]).toEqual([]);
  },
);
