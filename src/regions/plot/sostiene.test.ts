import '../../core/evaluador';
import { expect, test } from 'vitest';
import type { VistaGrafica } from '../../core/ajenos';
import { Graph } from '../../core/grafo';
import { parse } from '../../core/lenguaje/sentencia';
import { isUnit } from '../../core/unidades/registro';
import { PlotComando } from '../../math/curvas/plot-comando';
import { muestrea } from './muestrea';
import { VISTA } from './registro';
import { Alturas, Lados } from './sostiene';

/** Where the curves of a plot stand when k has this value. */
function lugarCon(k: number | string) {
  const g = new Graph();
  g.set('k', { statement: parse(`k := ${k}`, { isUnit }), order: [0, 0] });
  g.set('M', { statement: parse(`M := [0, 0; 1, ${k}]`, { isUnit }), order: [50, 0] });
  g.recompute();
  return { ambito: g.scopeFor([900, 0]), ctx: g.ctx, hoja: { esVariable: (n: string) => g.esVariable(n) } };
}

/** The heights of a plot while k takes one value after the other. */
function alturas(linea: string, valores: readonly number[], vista: Partial<VistaGrafica> = {}, tecleado = false) {
  const { trazos } = PlotComando.lee(linea);
  const suyas = new Alturas();
  let v: VistaGrafica = { ...VISTA, ...vista };
  return valores.map((k) => {
    const lugar = lugarCon(k);
    const rango = suyas.para(trazos, muestrea(trazos, v, lugar), v, [trazos], tecleado);
    if (rango) v = { ...v, y0: rango[0], y1: rango[1] };
    return [v.y0, v.y1].map((y) => Number(y.toPrecision(3)));
  });
}

test.each([
  ['a steeper line', 'k·x + 1', [0.9, 2, 9.1, -9.1, 0.1]],
  ['one that leaves its interval', 'k·x [0; 5]', [0.9, 9.1]],
  ['a parabola', 'k·x^2', [0.5, 9]],
  ['a logarithm', 'k·ln(x + 7)', [1, 1.5]],
  ['a pole', 'k/x', [1, 3]],
  ['a smaller wave', 'k·sen x', [5, 0.1]],
])('the heights stay for %s', (_, linea, valores) => {
  const [primera, ...otras] = alturas(linea, valores);
  expect(otras).toEqual(otras.map(() => primera));
});

test.each([
  ['a wave', 'k·sen x', {}, [1, 2], [-3, 3]],
  ['a throw', 'k·x - 5x^2', { x0: 0, x1: 2 }, [10, 20], [-1, 30]],
  ['what dies away', 'k·exp(-x)', { x0: 0, x1: 6 }, [1, 2], [-0.1, 3]],
  ['what comes to a level', 'k·(1 - exp(-x))', { x0: 0, x1: 8 }, [1, 2], [-0.1, 3]],
  ['a level', 'k + 0·x', {}, [1, 10], [0, 15]],
  ['a line that is elsewhere', 'x + k', {}, [0, 40], [-7, 80]],
  ['a line that had no slope', 'k·x + 1', {}, [0, 0.1, 10], [-5, 7]],
  ['a line that had no slope, far up', 'k·x + 900', {}, [0, 1], [880, 920]],
  ['a line twenty times as steep', 'k·x', {}, [0.1, 5], [-50, 50]],
])('the heights grow for %s, with room for the next steps', (_, linea, vista, valores, [a, b]) => {
  const [y0, y1] = alturas(linea, valores, vista).at(-1)!;
  const cerca = (y: number, z: number): boolean => Math.abs(y - z) < 0.1 * (b! - a!);
  expect([y0, y1, cerca(y0!, a!), cerca(y1!, b!)]).toEqual([y0, y1, true, true]);
});

test.each([
  ['a throw', 'k·x - 4,9x^2', {}],
  ['a throw in its own window', 'k·x - 4,9x^2', { x0: 0, x1: 2, y0: 0, y1: 2, auto: false, crece: true }],
  ['a wave', 'k·sen x', {}],
] as const)('%s that is low again is seen in the heights of the start', (_, linea, vista) => {
  const [primera, alta, ...luego] = alturas(linea, [5, 40, 15, 5.2, 5], vista);
  expect(alta![1]).toBeGreaterThan(4 * primera![1]!);
  expect(luego[0]![1]).toBeLessThan(alta![1]!);
  expect(luego.at(-1)).toEqual(primera);
});

test('data are seen anew each time, and one that was typed wrong spoils nothing', () => {
  expect(alturas('puntos: M', [100, 1])[1]).toEqual(alturas('puntos: M', [1])[0]);
  expect(alturas('k·x - 5x^2', [2000, 20], { x0: 0, x1: 4 }, true)[1]![1]).toBeLessThan(50);
  expect(alturas('k·x - 5x^2', [2000, 20], { x0: 0, x1: 4 })[1]![1]).toBeGreaterThan(5000);
});

test.each([
  ['k·x - 4,9x^2', { x0: -1, x1: 3 }, '', [10, 25, 40, 41, 20, 10], [3, 3, 11, 11, 3, 3]],
  ['k·t - 4,9 m/s^2·t^2', { x0: -0.1, x1: 2.2 }, 's', ['10 m/s', '40 m/s', '10 m/s'], [2.2, 8.8, 2.2]],
  ['(x - k)^2', { x0: -3, x1: 5 }, '', [1, 9, 300, 9, 2], [5, 22, 304, 22, 5]],
  // a steeper line looks steeper, and a wave is where it was
  ['k·x + 1', { x0: -5, x1: 3 }, '', [1, 0.01, 50], [3, 3, 3]],
  ['k·sen x', { x0: -5, x1: 5 }, '', [1, 50], [5, 5]],
  ['1/(x - k)', { x0: -3, x1: 5 }, '', [1, 4, 30], [5, 5, 5]],
] as const)(
  'a window made for %s follows its top at the side, and comes back',
  (linea, vista, xunit, valores, lados) => {
    const trazos = PlotComando.lee(linea).trazos.map((t) => ({ ...t, xunit, ...(xunit && { variable: 't' }) }));
    const suyos = new Lados();
    const casa: VistaGrafica = { ...VISTA, ...vista, auto: false, crece: true };
    let v = casa;
    const vistos = valores.map((k) => {
      const lugar = lugarCon(k);
      const n = suyos.para(trazos, muestrea(trazos, v, lugar), v, casa, lugar);
      if (n) v = { ...v, ...n };
      return v.x1;
    });
    expect(vistos).toEqual(lados);
  },
);
