/*
 * Checks the catalogue of curves against itself: numeric lengths and areas against the exact
 * formulas, and drawn points against the equations written in LaTeX. `ajustes` supplies repeatable
 * parameter sets for the sweeps over all curves, and `vale` evaluates LaTeX with the sheet's own
 * parser. The remaining tests pin known values, parameter clean-up and the cases where a measure
 * does not exist.
 */
import { describe, expect, it } from 'vitest';
import { Evaluator } from '../../../core/evaluador';
import { parse } from '../../../core/lenguaje/sentencia';
import { mulberry32 } from '../../../core/numerico/azar';
import { scalar } from '../../../core/unidades/magnitud';
import { BRVLATEX } from '../../formulas/latex';
import { Curvas } from '.';
import type { Curva, Valores } from './tipos';

const { CURVAS, FAMILIAS, areaInfo, curvatura, longitud, muestras, parametros, porId } = Curvas;
const de = (id: string): Curva => porId(id)!;

/** Settings of a curve: as it comes, its bounds, and some between them. */
function ajustes(c: Curva, n: number): Valores[] {
  // The seed depends only on the length of the id and on n, so a failure comes back on the next
  // run. For 'cardioide' and n = 8 it is 287.
  const azar = mulberry32(c.id.length * 31 + n);
  const con = (f: (min: number, max: number) => number) =>
    parametros(c, Object.fromEntries(c.params.map((p) => [p.k, f(p.min, p.max)])));
  // Random values are rounded to steps of 0.05, so 1.337 becomes 1.35. This makes special ratios
  // between parameters likelier and failures easier to read.
  const varios = Array.from({ length: n }, () => con((a, b) => Math.round((a + azar() * (b - a)) * 20) / 20));
  return [parametros(c), con((a) => a), con((_, b) => b), ...varios];
}

// Comparing the set of ids with the list catches a repeated id, which would hide a curve from
// `porId`.
it('holds 44 curves in eight families', () => {
  expect([CURVAS.length, new Set(CURVAS.map((c) => c.id)).size, FAMILIAS.length]).toEqual([44, 44, 8]);
});

describe.each(CURVAS.map((c) => [c.id, c] as const))('%s', (_, c) => {
  it('closes when it says so, and is drawn', () => {
    for (const p of ajustes(c, 8)) {
      const [a, b] = c.rango(p).map((t) => c.f(t, p));
      // The largest coordinate drawn. Dividing the gap by it makes the closing tolerance relative,
      // so big and small curves are judged alike.
      const talla = Math.max(...muestras(c, p).flat(2).map(Math.abs));
      expect(talla, JSON.stringify(p)).toBeGreaterThan(0);
      if (c.cerrada(p)) expect(Math.hypot(a![0] - b![0], a![1] - b![1]) / talla, JSON.stringify(p)).toBeLessThan(1e-9);
    }
  });

  it('has the length and the area of its formulas', () => {
    for (const p of ajustes(c, 6)) {
      const { L, A } = c.exacto ?? {};
      // Testing the ratio against 1, and not the difference, makes the tolerance relative too.
      if (L) expect(longitud(c, p) / L(p), JSON.stringify(p)).toBeCloseTo(1, 8);
      const { valor } = areaInfo(c, p);
      // The area may be null for some settings even when a formula exists; those are passed over.
      if (A && valor !== null) expect(valor / A(p), JSON.stringify(p)).toBeCloseTo(1, 8);
    }
  });
});

/** What LaTeX is worth, read as the sheet reads it. */
function vale(tex: string, valores: Valores): number {
  // Nothing is read as a unit, so that a letter such as m in the folium's equations stays a
  // variable.
  const s = parse(BRVLATEX.aPlano(tex), { isUnit: () => false });
  if (s.type !== 'eval') throw new Error(tex);
  const ambito = new Map(Object.entries(valores).map(([k, v]) => [k, scalar(v)]));
  return (Evaluator.evaluate(s.expr, ambito) as { si: number }).si;
}

it('lies on the equations that are written', () => {
  let cuantas = 0;
  for (const c of CURVAS.filter(({ tipo }) => tipo !== 'poligonal')) {
    const p = parametros(c);
    const [t0, t1] = c.rango(p);
    // In the first quadrant of the astroid, and on no axis.
    const t = t0 + 0.13 * (t1 - t0);
    const [x, y] = c.f(t, p);
    // For a polar curve t is the angle, but `fermat` and `lituus` are parametric with the angle
    // t². Elsewhere the direction of the point serves.
    const theta = c.tipo === 'polar' ? t : ['fermat', 'lituus'].includes(c.id) ? t * t : Math.atan2(y, x);
    // Projecting on the direction of theta keeps the sign of r, which a plain distance would lose:
    // the point (1.5, 0) with theta = π gives -1.5.
    const polares = { theta, r: x * Math.cos(theta) + y * Math.sin(theta) };
    for (const [forma, tex] of Object.entries(c.tex)) {
      const m = Math.tan((Math.PI * t) / 4);
      const r = c.id === 'mariposa' ? -Math.hypot(x, y) * Math.sign(-y * Math.cos(t)) : Number.NaN;
      const otros: Record<string, Valores> = { folium: { m }, cassini: { b: p.a! * p.e! }, mariposa: { r } };
      // The order matters, since later entries win. The polar r goes in only for the polar form,
      // because a curve may have a parameter r of its own, as the epicycloid does. The extras of a
      // curve come last.
      const valores = { ...p, t, x, y, ...(forma === 'polar' && polares), ...otros[c.id] };
      for (const ecuacion of tex.split(',\\quad ')) {
        const [izq, der] = ecuacion.split(' = ').map((lado) => vale(lado, valores));
        // If both sides were 0 this would be NaN and fail, which is why the chosen t must lie on
        // no axis.
        expect(Math.abs(izq! - der!) / (Math.abs(izq!) + Math.abs(der!)), `${c.id}: ${ecuacion}`).toBeLessThan(1e-9);
        cuantas++;
      }
    }
  }
  // Guards against a change in the LaTeX or the filter that would leave the loop with little to
  // check.
  expect(cuantas).toBeGreaterThan(80);
});

// Each interval covers one arch or loop. The strophoid, for example, is at the origin for t = -1
// and t = 1.
it.each([
  ['cicloide', [0, 2 * Math.PI], 'A = 3\\pi a^2'],
  ['folium', [0, 2], 'A = \\tfrac{3}{2}a^2'],
  ['estrofoide', [-1, 1], 'A = \\tfrac{4 - \\pi}{2}a^2'],
  ['maclaurin', [-Math.sqrt(3), Math.sqrt(3)], 'A = 3\\sqrt{3}\\,a^2'],
] as const)('the area of the books for the %s', (id, lazo, tex) => {
  const c = de(id);
  expect(c.exacto?.texA).toContain(tex);
  // `slice(4)` removes «A = », leaving an expression that can be evaluated.
  expect(Curvas.area(c, {}, lazo)).toBeCloseTo(vale(tex.slice(4), parametros(c)), 7);
});

// Too large a value goes to the bound, 3.6 arches round to 4, and empty text, other text or null
// fall back to the default.
describe('parameters', () => {
  it.each([
    [{ a: 99 }, { a: 5, n: 2 }],
    [
      { a: '', n: 3.6 },
      { a: 1, n: 4 },
    ],
    [
      { a: 'x', n: null },
      { a: 1, n: 2 },
    ],
  ])('%j are taken as %j', (dados, p) => expect(parametros(de('cicloide'), dados)).toEqual(p));
});

describe('what has no number', () => {
  it.each([
    ['cicloide', {}, 'La curva no se cierra'],
    ['epicicloide', { R: 2.5, r: 1 }, 'se corta a sí misma'],
    ['trisectriz', {}, 'Suma de los 2 lazos'],
    ['caracol', { a: 1, b: 2 }, null],
  ])('the area of the %s with %j says «%s»', (id, p, nota) => {
    const info = areaInfo(de(id), p);
    if (nota) expect(info.nota).toContain(nota);
    else expect(info.nota).toBeNull();
  });

  it('a branch without end has no length, and is not joined across its asymptote', () => {
    const folium = de('folium');
    expect(longitud(folium)).toBe(Number.POSITIVE_INFINITY);
    const lineas = muestras(folium);
    expect(lineas).toHaveLength(2);
    // The asymptote is x + y = -a with a = 1.5. Both branches stay above it, and a line joined
    // across it would not be two lines.
    expect(lineas.every((l) => l.every(([x, y]) => x + y > -1.5 - 1e-9))).toBe(true);
  });

  it.each([
    ['cardioide', 0],
    ['cicloide', 2 * Math.PI],
    ['hipocicloide', (4 * Math.PI) / 5],
  ])('a cusp of the %s has no curvature', (id, t) => expect(curvatura(de(id), {}, t).singular).toBe(true));

  // With R = 2r the hypocycloid flattens into a segment, so the curvature is zero and there is no
  // centre.
  it('a straight stretch has no circle', () => {
    const c = curvatura(de('hipocicloide'), { R: 4, r: 2 }, 1);
    expect(c.nota).toContain('Curvatura cero');
    expect(c.centro).toBeUndefined();
  });
});

// The radius is b²/a = 4/3, and the centre lies that far in from the vertex: 3 - 4/3 = 5/3.
it('the circle that fits an ellipse at the end of its axis', () => {
  const { centro, radio, kappa } = curvatura(de('elipse'), { a: 3, b: 2 }, 0);
  expect(radio).toBeCloseTo(4 / 3, 7);
  expect(centro![0]).toBeCloseTo(5 / 3, 7);
  expect(kappa).toBeGreaterThan(0);
});

// The values fall on both sides of t = 6, where `fresnel` changes method, and one is negative to
// check the odd symmetry.
it.each([
  [0.3, 0.299400976052047, 0.0141169980065766],
  [-1.7, -0.3238268760039, -0.549195940321569],
  [5.99, 0.48959050666321, 0.447899933737726],
  [7.3, 0.539268015658462, 0.518947327858144],
])('the integrals of Fresnel at %d', (t, c, s) => {
  expect(Curvas.fresnel(t)[0]).toBeCloseTo(c, 13);
  expect(Curvas.fresnel(t)[1]).toBeCloseTo(s, 13);
});
