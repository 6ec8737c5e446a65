import '../../core/evaluador';
import { expect, test } from 'vitest';
import type { Contexto } from '../../core/evaluador/contexto';
import { Graph } from '../../core/grafo';
import { parse } from '../../core/lenguaje/sentencia';
import { isUnit } from '../../core/unidades/registro';
import { muestrea } from '../plot/muestrea';
import { saneaTrazo, VISTA } from '../plot/registro';
import { normaliza } from './datos';
import { graficaDeTabla } from './dibuja';
import { evaluar } from './evalua';
import type { ExtraTabla } from './tipos';

const columns = [
  { head: 't', expr: 't' },
  { head: 'altura', expr: 'h(t) = m' },
  { head: 'y', expr: '' },
];

test('a value table draws its columns over its variable, with its rows as points', () => {
  const g = graficaDeTabla(normaliza({ variable: 't', from: 0, to: 4, step: 1, columns }), null)!;
  expect(g.traces).toMatchObject([
    { tipo: 'fx', expr: 'h(t)', variable: 't', t0: 0, t1: 4, n: 5, label: 'altura', marcador: 'circle' },
  ]);
  expect(g.ejes).toEqual({ xlab: 't', ylab: 'altura' });
  expect(graficaDeTabla(normaliza({ variable: 't', columns: [columns[0], columns[2]] }), null)).toBeNull();
  // one that is only called y goes by its rule
  const y = graficaDeTabla(normaliza({ from: 0, to: 4, columns: [{ head: 'y', expr: 'x^2 - 3' }] }), null)!;
  expect([y.traces[0]!.label, y.ejes!.ylab]).toEqual(['', 'y']);
});

test('a list of values draws what the table shows', () => {
  const celda = (num: number) => ({ texto: '', completo: '', num, error: null });
  const rows = [
    [celda(1), celda(5), celda(0)],
    [celda(2), celda(Number.NaN), celda(0)],
    [celda(4), celda(7), celda(0)],
  ];
  const extra: ExtraTabla = { rows, units: [], colErrors: [null, null, null], sinValores: [] };
  const g = graficaDeTabla(normaliza({ variable: 't', values: '1; 2; 4', columns }), extra)!;
  expect(g.traces).toMatchObject([{ tipo: 'puntos', datos: '1,5; 4,7' }]);
});

test.each([
  ['t', 'P*t*hora/kWh', 8],
  ['t', 'v_0*t*s', 80],
  ['t', 'v_0*t*s/km', 0.08],
  ['I', 'R*(I*mA)=mV', 0.04],
  ['x', 'm*x*metro/s^2', 12],
  ['x', '60 km/h*x*s', 200 / 3],
])('over %s the column %s is drawn with the values that the table has', (variable, expr, si) => {
  const g = new Graph();
  const hoja = { isFunction: (n: string) => g.isFunction(n), esVariable: (n: string) => g.esVariable(n) };
  for (const [i, l] of ['P := 2 kW', 'v_0 := 20 m/s', 'm := 3 kg', 'R := 10 ohm'].entries())
    g.set(`f${i}`, { statement: parse(l, { ...hoja, isUnit }), order: [i * 50, 0] });
  g.recompute();
  const lugar = { ambito: g.scopeFor([900, 0]), ctx: g.ctx as Contexto, hoja };
  const t = normaliza({ variable, from: 0, to: 4, step: 1, columns: [{ head: 'y', expr }] });
  const extra = evaluar(t, lugar.ambito, lugar.ctx, hoja).extra as ExtraTabla;
  expect([extra.colErrors, extra.sinValores, extra.falta]).toEqual([[null], [], undefined]);
  const espec = graficaDeTabla(t, extra, hoja)!;
  const [curva] = muestrea(
    espec.traces.map((x) => saneaTrazo({ ...x })),
    { ...VISTA, ...espec.view },
    lugar,
  );
  expect(curva).toMatchObject({ error: null });
  expect(curva!.ys!.at(-1)! / si).toBeCloseTo(1, 6);
});
