/*
 * Checks the triangle lab from two sides: the geometry functions called directly, and the results
 * that `resultado` gives for the fields of a tab. The direct calls test centres, similarity and
 * applied problems by known identities and rounded numbers. The others pass typed values to a tab
 * and read back its chips, steps, drawn objects or error. `chip` finds a value by its label, and
 * expected strings carry decimal commas, written `{,}` in formulas.
 */
import { describe, expect, test } from 'vitest';
import '.';
import { mulberry32 } from '../../core/numerico/azar';
import type { P2 } from '../../kits/plano/tipos';
import { resultado, resultadoBajo } from '../comun/revisa.prueba';
import { analiza } from './calculo/analiza';
import { aplicacion } from './calculo/problemas';
import { semejanza } from './calculo/semejanza';
import type { Vertices } from './calculo/tipos';

type Campos = Record<string, string | number>;

const lejos = (P: P2, Q: P2): number => Math.hypot(P[0] - Q[0], P[1] - Q[1]);
/**
 * Takes the plain text of a chip before its formula. A label that is not there gives undefined, so
 * the comparison fails instead of passing unnoticed.
 */
const chip = (res: ReturnType<typeof resultado>, rot: string) => {
  const c = res.resultados?.find((x) => x.rot === rot);
  return c?.txt ?? c?.tex;
};

test('the centres are what their names say, whatever the triangle', () => {
  // The seed is fixed, so a triangle that fails comes back in the next run.
  const azar = mulberry32(27);
  for (let i = 0; i < 300; i++) {
    // Sizes run from 1e-4 to 1e4, which brings out any tolerance that is absolute.
    const talla = 10 ** (8 * azar() - 4);
    const al = (): P2 => [talla * (10 * azar() - 5), talla * (10 * azar() - 5)];
    const P: Vertices = { A: al(), B: al(), C: al() };
    const X = analiza(P);
    // The error is measured against the larger of R and s. A nearly flat triangle has a huge R,
    // and the rounding of its centres grows with it.
    const casi = (x: number, y: number): void => expect(Math.abs(x - y) / Math.max(X.R, X.s)).toBeLessThan(1e-9);
    // Distance from Q to the line AB: the cross product over the length of the base. With A = (0,
    // 0), B = (4, 0) and Q = (1, 3) it is 12 / 4 = 3.
    const alLado = (Q: P2, A: P2, B: P2): number =>
      Math.abs((B[0] - A[0]) * (Q[1] - A[1]) - (B[1] - A[1]) * (Q[0] - A[0])) / lejos(A, B);
    // Each row is a vertex, its opposite side and the two other vertices. The literal types let
    // keys such as `w${V}` be checked.
    for (const [V, l, Q, R] of [
      ['A', 'a', 'B', 'C'],
      ['B', 'b', 'C', 'A'],
      ['C', 'c', 'A', 'B'],
    ] as const) {
      casi(lejos(X.cc, P[V]), X.R);
      casi(alLado(X.inc, P[Q], P[R]), X.r);
      casi(lejos(X.N, X.medios[V]), X.R9);
      casi(lejos(X.N, X.pies[V].pt), X.R9);
      casi(lejos(P[V], X.bis[V]), X[`w${V}`]);
      casi(lejos(P[V], X.medios[V]), X[`m${V}`]);
      // the altitude goes through H
      casi(alLado(X.H, P[V], X.pies[V].pt) * (X[`h${V}`] / X.s), 0);
      // Law of sines, with the angles in degrees: in a 3-4-5 triangle R is 2.5, and 5 = 2 · 2.5 ·
      // sin 90°.
      casi(X[l], 2 * X.R * Math.sin((X[V] * Math.PI) / 180));
    }
    casi(X.GH, 2 * X.OG);
  }
});

// The decimals of the first row have no exact binary form, so an area of exactly zero cannot be
// counted on. The other two rows need a tolerance that follows the size of the triangle.
test.each([
  [
    [0.6, 9.8],
    [1.5, 9.6],
    [4.2, 9],
  ],
  [
    [0, 0],
    [1e9, 1e9],
    [3e9, 3e9],
  ],
  [
    [1e-9, 0],
    [2e-9, 0],
    [5e-9, 0],
  ],
] as [P2, P2, P2][])('%j, %j and %j lie on a line', (A, B, C) =>
  expect(() => analiza({ A, B, C })).toThrow('alineados'),
);

describe('from three data', () => {
  // An empty string clears a field. In the LLA rows c = b·cos A ± √(a² − b²·sin² A): for a = 5, b
  // = 8, A = 30° that is 6.9282 ± 3, two triangles. With a = 10 the second root is negative, so
  // `sol: 2` still gives the first, and with a = 4 the root is 0 and both are one.
  test.each<[Campos, string, string, number]>([
    [{}, 'LAL', '6{,}245', 1],
    [{ a: 3, b: 4, c: 5, C: '' }, 'LLL', '5', 1],
    [{ a: '3 cm', b: '40 mm', C: 90 }, 'LAL', '5', 1],
    [{ a: '', b: '', c: 7, A: '60°', B: 50, C: '' }, 'ALA', '7', 1],
    [{ a: 5, b: 8, A: 30, C: '' }, 'LLA', '9{,}9282', 2],
    [{ a: 5, b: 8, A: 30, C: '', sol: 2 }, 'LLA', '3{,}9282', 2],
    [{ a: 10, b: 8, A: 30, C: '', sol: 2 }, 'LLA', '16{,}0934', 1],
    [{ a: 4, b: 8, A: 30, C: '' }, 'LLA', '6{,}9282', 1],
  ])('%j is %s with c = %s', (campos, caso, c, cuantos) => {
    const res = resultado('lab-triangulos', 'datos', campos);
    expect(chip(res, 'caso')).toMatch(new RegExp(`^${caso}`));
    expect(chip(res, 'c')).toBe(c);
    expect(res.objetos?.some((o) => o.id === 'f_lados')).toBe(cuantos === 2);
  });

  test('the obtuse angle that does not fit is told', () => {
    const res = resultado('lab-triangulos', 'datos', { a: 10, b: 8, A: 30, C: '' });
    // sin B = 8 · 0.5 / 10 = 0.4 gives 23.6° or 156.4°, and 156.4° + 30° is over 180°. Steps
    // without text are dropped before comparing.
    expect(res.pasos?.map((p) => p.txt).filter(Boolean)).toEqual([
      'La opción obtusa B = 156,4° no cabe: con A = 30° sumaría 180° o más. Solución única.',
    ]);
  });
});

// With decimal commas only the semicolon or the brackets' own separator can part the coordinates.
// Both rows are (1.5, −2), (4, 0), (0, 3), so c = √10.25 and a = 5.
test.each([
  ['(1.5; -2)', '4, 0', '0 3'],
  ['1,5; -2', '4; 0', '(0, sqrt(9))'],
])('a vertex is typed as «%s»', (vA, vB, vC) => {
  const res = resultado('lab-triangulos', 'vertices', { vA, vB, vC });
  expect([chip(res, 'c'), chip(res, 'a')]).toEqual(['3{,}20156', '5']);
});

test('vertices on a line stay where a hand can take them apart', () => {
  const res = resultado('lab-triangulos', 'notables', { vA: '0, 0', vB: '1, 1', vC: '3, 3' });
  expect(res.error).toContain('alineados');
  // The error comes together with the drawing: without the three draggable points the user could
  // not undo the alignment by hand.
  expect(res.objetos?.filter((o) => o.tipo === 'puntos' && o.drag)).toHaveLength(3);
});

test.each<[Campos, string[]]>([
  [{ ra: 3, rb: 4 }, ['5', '36{,}8699^{\\circ}', '\\frac{3}{5} = 0{,}6']],
  [{ ra: '', rb: 4, rc: 5 }, ['5', '36{,}8699^{\\circ}', '\\frac{3}{5} = 0{,}6']],
  [{ ra: 1, rb: '', ral: 30 }, ['2', '30^{\\circ}', '\\frac{1}{2} = 0{,}5']],
  [{ ra: '', rb: '', rc: 2, rbe: 60 }, ['2', '30^{\\circ}', '\\frac{1}{2} = 0{,}5']],
])('the right triangle of %j', (campos, valores) => {
  const res = resultado('lab-triangulos', 'rectangulo', campos);
  expect(['hipotenusa c', 'α', 'sen α = a/c'].map((rot) => chip(res, rot))).toEqual(valores);
});

test('a right angle has the cosine 0, and three centres in one place have no ratio', () => {
  const { pasos = [] } = resultado('lab-triangulos', 'vertices', { vA: '0, 0', vB: '4, 0', vC: '0, 3' });
  expect(pasos.map((p) => p.tex).join(' ')).toContain('= 0\\ \\Rightarrow\\ A = 90^{\\circ}');
  // The second height is √3 cut to seven decimals, so the centres lie some 1e-8 apart and must
  // still count as one place.
  for (const vC of ['1, sqrt(3)', '1; 1,7320508']) {
    const igual = resultado('lab-triangulos', 'notables', { vA: '0, 0', vB: '2, 0', vC });
    expect(chip(igual, '|HG| y |GO|')).toBe('0,\\ 0');
  }
});

// Three data are too many even when they agree, as 3, 4 and 5 do. Two angles fix the shape but no
// size.
test.each<[Campos, string]>([
  [{ ra: 3, rb: 4, rc: 5 }, 'Sobran datos'],
  [{ ra: 3, rb: '' }, 'Faltan datos'],
  [{ ra: 5, rb: '', rc: 4 }, 'tiene que ser mayor que el cateto a'],
  [{ ra: '', rb: '', ral: 30, rbe: 60 }, 'infinitos triángulos'],
  [{ ra: 3, rb: '', ral: 90 }, 'entre 0° y 90°'],
  [{ ra: '2 kg', rb: 3 }, 'No se puede convertir 2 kg'],
])('%j makes no right triangle', (campos, porque) =>
  expect(resultado('lab-triangulos', 'rectangulo', campos).error).toContain(porque),
);

test('heights and distances', () => {
  const { h, vis } = aplicacion.altura({ dist: 40, elev: 32, ojo: 1.6 });
  const { AP, BP, h: ancho } = aplicacion.inaccesible({ base: 100, a1: 48, a2: 62 });
  const { D, rec } = aplicacion.depresion({ hf: 45, dep: 12 });
  const redondos = [h, vis, AP, BP, ancho, D, rec].map((x) => Number(x.toFixed(2)));
  expect(redondos).toEqual([26.59, 47.17, 93.96, 79.08, 69.83, 211.71, 216.44]);
  // 100° + 80° is exactly 180°: the two lines of sight are parallel, so equality has to be refused
  // too.
  expect(() => aplicacion.inaccesible({ base: 1, a1: 100, a2: 80 })).toThrow('suman 180° ≥ 180°');
});

test('alike triangles pair their angles as their sides', () => {
  const t = { a: 3, b: 4, c: 5 };
  // Sides pair by size: 3 with 6, 4 with 8, 5 with 10. A, opposite 3, therefore goes with B,
  // opposite 6.
  expect(semejanza(t, { a: 10, b: 6, c: 8 })).toMatchObject({
    semejantes: true,
    k: 2,
    pareja: { A: 'B', B: 'C', C: 'A' },
  });
  const grande = { a: 3000, b: 4000, c: 5000 };
  // The last side should be 0.05. Being off by 0.004 is little beside 5000 but 8 % of the side
  // itself, so the tolerance has to be relative.
  expect(semejanza(grande, { a: 0.03, b: 0.04, c: 0.054 }).semejantes).toBe(false);
  expect(semejanza(grande, { a: 0.03, b: 0.04, c: 0.05 }).semejantes).toBe(true);
});

test.each([
  ['pi/3', undefined],
  ['2π/6 rad', undefined],
  ['60', undefined],
  ['β', undefined],
  ['γ', 'Son grados'],
  ['δ', 'Son radianes'],
])('the angle %s is one of sixty degrees', (C, boton) => {
  // β carries π and needs no question. The bare numbers are taken by their size, 1.0472 as radians
  // and 60 as degrees, and a button offers the other reading.
  const hoja = ['β := π/3', 'γ := 1.0472', 'δ := 60'];
  const r = resultadoBajo(hoja, 'lab-triangulos', 'datos', { a: 7, b: 5, C });
  expect(r.resultados?.find((c) => c.rot === 'c')?.tex).toMatch(/^6[.{},]+245/);
  expect(r.remedio?.texto).toBe(boton);
  expect(!!r.aviso).toBe(!!boton);
});

test('the angles of a low triangle are not written over each other', () => {
  const { objetos } = resultado('lab-triangulos', 'datos', { a: 3, b: 5, C: 90 });
  const alturas = (objetos ?? []).flatMap((o) => (o.tipo === 'texto' && /^ta[BC]$/.test(o.id ?? '') ? [o.y] : []));
  const ra = 0.14 * Math.hypot(3, 5);
  // The limit is about 0.48 here, from a hypotenuse of √34. A missing label would make the
  // difference NaN, which fails as well.
  expect(Math.abs(alturas[0]! - alturas[1]!)).toBeGreaterThan(0.59 * ra);
});
