/*
 * Holds the film to the sheet: each formula a chapter draws is typed into the real evaluator, and
 * the result on the picture must match its answer. The scenes are drawn on a real canvas while a
 * spy on regionMat collects the formulas.
 */
import '../css/index.css';
import { expect, test, vi } from 'vitest';
import { hoja, leido } from '../core/evaluador/hoja.prueba';
import { type ParteMat, regionMat } from './kit/region';
import { construye } from './linea';
import type { EscenaVideo } from './tipos';

// With spy the real regionMat still draws; its calls are only recorded.
vi.mock('./kit/region', { spy: true });

const partes = import.meta.glob<{ escenas: readonly EscenaVideo[] }>('./escenas-*/index.ts', { eager: true });
const escenas = Object.values(partes)
  .flatMap((parte) => parte.escenas)
  .sort((a, b) => a.n! - b.n!);

const real = document.createElement('canvas').getContext('2d')!;

const llano = (s: string): string =>
  s.replace(/[·⋅]/g, '*').replaceAll('²', '^2').replaceAll('³', '^3').replaceAll('π', 'pi');
/**
 * Spacing and the decimal sign do not count: "1.5 m" and "1,5 m" both become "1,5m".
 */
const sinHuecos = (s: string): string => llano(s).replace(/\s/g, '').replace('.', ',');

/** A formula of the film as somebody would type it; nothing for one made of pieces. */
function renglon(parte: ParteMat): string | undefined {
  const [izq, val] = 'def' in parte ? [parte.def, parte.val] : ['', parte.expr];
  if (typeof izq !== 'string' || typeof val !== 'string') return undefined;
  return llano(
    `${izq && `${izq} := `}${val.replace(/=\s*$/, '')}${parte.res === undefined ? '' : ' ='}${parte.en ? ` ${parte.en}` : ''}`,
  );
}

test.each(escenas.map((escena) => [escena.n!, escena] as const))('capítulo %i: la hoja contesta eso', (_, escena) => {
  const e = construye({ partes: {}, escenas: [escena], pendiente: () => {}, borrador: () => {} }).escenas[0]!;
  for (const { s, d } of e.beats) {
    // Forgets the formulas of the previous sentence, since each is judged by its own frame, near
    // its end at 97 %.
    vi.mocked(regionMat).mockClear();
    real.reset();
    e.draw(real, (s + 0.97 * d) / e.dur, e.k, s + 0.97 * d);
    // One sheet serves the whole frame, so a formula can use what an earlier one defined; the
    // drawing order matters.
    const corre = hoja();
    for (const [, , , partes, o] of vi.mocked(regionMat).mock.calls) {
      const parte = [partes].flat()[0] as ParteMat;
      const linea = renglon(parte);
      if (!linea || !((o?.a ?? 1) > 0) || o?.error) continue;
      const lee = leido(corre(linea));
      // what a matrix, a table or a drawing of the sheet defines is not there
      if (lee.includes('todavía no tiene un valor')) continue;
      if (typeof parte.res === 'string' && o?.pRes !== 0) expect(sinHuecos(lee), linea).toBe(sinHuecos(parte.res));
    }
  }
});
