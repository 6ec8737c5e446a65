import { expect, test } from 'vitest';
import '../../../core/evaluador';
import type { Valor } from '../../../core/evaluador/valores';
import { vec } from '../../../core/evaluador/valores';
import { quantity, scalar } from '../../../core/unidades/magnitud';
import { valor } from '../../formulas/lectura-llana';
import { TarjetaVector as T } from '.';

const DEFINIDOS: Record<string, Valor> = {
  F_1: vec([quantity(3, 'N'), quantity(4, 'N')]),
  F_x: quantity(2, 'N'),
  k: scalar(2),
  beta: scalar(Math.PI / 2),
  C: scalar(90),
};
const lee = (t: string, unidad?: string): Valor => valor(t, { ambito: { get: (n) => DEFINIDOS[n] }, unidad });

test.each([
  ['[3, 4] N', 'cart', []],
  ['[F_x, 4] N', 'cart', ['F_x']],
  ['N 30° E 12 km', 'rumbo', []],
  ['12 km n 30 e', 'rumbo', []],
  ['25 km a 45° al S del E', 'rumbo', []],
  ['az 138° 230 km', 'azimut', []],
  ['5 N∠53,13°', 'polar', []],
  ['F∠θ', 'polar', ['F', 'θ']],
  ['∠30°', 'formula', []],
  ['2·F_1', 'formula', ['2·F_1']],
  ['F_1·k', 'formula', ['F_1·k']],
  ['(F_1 + F_2)/2', 'formula', ['(F_1 + F_2)/2']],
  ['az2 · F_1', 'formula', ['az2 · F_1']],
  ['(x_1; 3 m) → (y_1; 4 m)', 'formula', ['x_1', 'y_1']],
  ['d_1 al O', 'formula', ['d_1']],
])('«%s» is %s and asks the sheet for %j', (texto, forma, trozos) => {
  expect([T.forma(texto), T.trozosDeHoja(texto)]).toEqual([forma, trozos]);
});

test('a region reads texts in the unit as written', () => {
  expect(T.interpreta('[3, 4] N')).toMatchObject({
    forma: 'cart',
    comps: [3, 4],
    unidad: 'N',
    deHoja: false,
    legible: '(3; 4) N · 5 N∠53,13° · rumbo N 36,87° E',
  });
  expect(T.interpreta('[8,2e-8; 0] N').ok && T.interpreta('[8,2e-8; 0] N')).toMatchObject({
    legible: '(8,2×10^−8; 0) N · 8,2×10^−8 N∠0° · rumbo N 90° E',
  });
  expect(T.interpreta('[0; 3,54e22] N')).toMatchObject({
    legible: '(0; 3,54×10^22) N · 3,54×10^22 N∠90° · rumbo N 0° E',
  });
  expect(T.interpreta('2·F_1', { lee })).toMatchObject({ comps: [6, 8], unidad: 'N', deHoja: true });
  expect(T.interpreta('(F_1 + F_1)/k', { lee })).toMatchObject({ comps: [3, 4], unidad: 'N', deHoja: true });
  expect(T.interpreta('F_1', { lee, formula: true })).toMatchObject({ comps: [3, 4], deHoja: true, forma: 'formula' });
  expect(T.interpreta('[F_x, 4] N', { lee })).toMatchObject({ comps: [2, 4], deHoja: true });
  expect(T.interpreta('[sqrt(2), 1]', { lee })).toMatchObject({ deHoja: false });
  for (const angulo of ['β', 'π/2', '180 - β', 'C', '90'])
    expect(T.interpreta(`5∠${angulo}`, { lee }), angulo).toMatchObject({ comps: [expect.closeTo(0), 5] });
  expect(T.interpreta('3∠-30').avisos[0]).toMatch(/lo leí en grados \(-30°\)/);
  expect(T.interpreta('1,5, 2')).toMatchObject({ ok: false, error: expect.stringMatching(/ambigua/) });
  expect(T.interpreta('[1, 2, 3]')).toMatchObject({ ok: false, error: expect.stringMatching(/Aquí van 2/) });
  expect(T.interpreta('3·k', { lee })).toMatchObject({ ok: false });
});

test('a dragged vector keeps its form, and every written text reads back', () => {
  const casos: [string, number[], string, RegExp][] = [
    ['5 N∠30°', [0, 2], 'N', /^2 N∠90°$/],
    ['N 30° E 12 km', [3, -4], 'km', /^S /],
    ['az 30° 12 km', [3, 4], 'km', /^az 36,869898° 5 km$/],
    ['[F_x, 4] N', [1.5, 2], 'N', /^\[1,5; 2\] N$/],
    ['5 N∠30°', [0, 0], 'N', /^\[0, 0\] N$/],
    ['[3, 4]', [-3, 8.2e-8], '', /^\[-3; 8,2e-8\]$/],
    ['3î + 4ĵ', [1, 2], '', /^\[1, 2\]$/],
  ];
  for (const [texto, comps, unidad, como] of casos) {
    const nuevo = T.reescribe(texto, comps, unidad);
    expect(nuevo).toMatch(como);
    const r = T.interpreta(nuevo);
    if (!r.ok) throw new Error(r.error);
    for (const [i, c] of comps.entries()) expect(r.comps[i]).toBeCloseTo(c, 6);
    expect(r.unidad).toBe(unidad);
  }
});

test('bearings of angles, and back', () => {
  for (const t of [0, 30, 90, 143, 180, 200, 270, 315]) {
    const { a, grados, b } = T.rumboDe(t)!;
    expect(T.anguloDeRumbo(a, grados, b)).toBeCloseTo(t, 10);
  }
  expect(T.rumboDe(0)).toMatchObject({ a: 'N', grados: 90, b: 'E' });
  expect([T.anguloDeRumbo('s', 30, 'w'), T.anguloDeRumbo('x', 3, 'e')]).toEqual([240, Number.NaN]);
});

test('names: never a unit, a function or another vector', () => {
  const op = { usados: { F_1: true }, esFuncion: (n: string) => n === 'sin' };
  const casos: [string, RegExp | string, string?][] = [
    ['θ_2', 'θ_2'],
    ['F_{3}', 'F_3'],
    ['constructor', 'constructor'],
    ['', /necesita un nombre/, 'v_1'],
    ['N', /^«N» es una unidad \(la hoja la lee como newton/, 'N_1'],
    ['sin', /función de la hoja/, 'sin_1'],
    ['F_1', /Ya hay otro/, 'F_2'],
    ['2F', /no vale para una variable/, 'v_1'],
  ];
  for (const [nombre, como, propuesta] of casos) {
    const r = T.nombreValido(nombre, op);
    if (r.ok) expect(r.nombre).toBe(como);
    else expect([r.error, r.propuesta]).toEqual([expect.stringMatching(como), propuesta]);
  }
  expect([T.rotuloTex('F_1'), T.rotuloTex('ω'), T.rotuloTex('Fg')]).toEqual([
    '\\vec{F}_{1}',
    '\\vec{\\omega}',
    '\\vec{\\mathrm{Fg}}',
  ]);
});

test('numbers that are read again, and those that are shown', () => {
  expect([2.5, 1 / 3, 3, -0.5, 0.0005, 8.2e-8, 1.23456789e-7].map((x) => T.cifrasJustas(x))).toEqual([
    '2,5',
    '0,333333',
    '3',
    '-0,5',
    '0,0005',
    '8,2e-8',
    '1,23456789e-7',
  ]);
  const leidos = [T.coma(3, 4), T.coma(53.1301, 2), T.coma(0.005, 2), T.coma(-1e-7, 4), T.coma(0, 4)];
  expect(leidos).toEqual(['3', '53,13', '0,005', '−1×10^−7', '0']);
  expect([T.num('−2,5'), T.num('8,2e-8'), T.num('2 m')]).toEqual([-2.5, 8.2e-8, Number.NaN]);
  expect(T.rangoDeslizador(5, true)).toEqual({ value: 5, min: 0, max: 10, step: 0.1 });
});

test('snapping', () => {
  const xy = (ajuste: number) => ({ ajuste, ajusteModo: 'xy' as const, ajusteAng: 5 });
  const polar = { ajuste: 1, ajusteModo: 'polar' as const, ajusteAng: 5 };
  expect([1, 0.5, 0].map((a) => T.ajusta([2.7, -1.2], xy(a)))).toEqual([
    [3, -1],
    [2.5, -1],
    [2.7, -1.2],
  ]);
  expect(T.polar(T.ajusta([3, 4], polar))).toMatchObject({
    modulo: expect.closeTo(5, 8),
    angulo: expect.closeTo(55, 6),
  });
  expect([T.ajusta([0.3, 0], polar), T.ajusta([0, 0], polar)]).toEqual([
    [1, 0],
    [0, 0],
  ]);
});

test('framing, arrows and the plane’s pixels', () => {
  expect(T.encuadre([])).toEqual({ xmin: -1.24, xmax: 1.24, ymin: -1.24, ymax: 1.24 });
  expect(T.encuadre([{ comps: [3, 4] }])).toEqual({ xmin: -0.36, xmax: 3.36, ymin: -0.48, ymax: 4.48 });
  expect(T.flecha([0, 0], [0.5, 0])).toBeNull();
  const f = T.flecha([0, 0], [10, 0])!;
  expect([f.astil[1][0].toFixed(3), f.rotulo]).toEqual([(10 - 6 * Math.cos(Math.PI / 6)).toFixed(3), [7.5, -8]]);
  expect(T.flecha([0, 0], [10, 0], { lado: -1 })!.rotulo).toEqual([7.5, 8]);
  const M = T.mapa({ x0: 0, x1: 10, y0: 0, y1: 5 }, true, 458, 236);
  expect([M.sx, M.sy, M.X(0), M.Y(0), M.iX(M.X(3)), M.iY(M.Y(2))]).toEqual([40, 40, 46, 210, 3, 2]);
});

test('what a press takes: tips first, then what lies nearer, then what lies on top', () => {
  const lista = [
    { id: 'v1', a: [0, 0], b: [100, 0], fijo: true },
    { id: 'v2', a: [100, 50], b: [100, -50], rot: [120, -50] },
    { id: 'v3', a: [0, 100], b: [100, 0] },
  ] as { id: string; a: [number, number]; b: [number, number] }[];
  const bajo = (x: number, y: number, r?: number) => {
    const h = T.asaBajo([x, y], lista, r);
    return h && `${h.id} ${h.asa}`;
  };
  expect(bajo(100, 9)).toBe('v3 punta');
  expect([bajo(2, 2), bajo(50, 4), bajo(50, 5), bajo(121, -50)]).toEqual(['v1 cola', 'v1 cuerpo', null, 'v2 rotulo']);
  expect([bajo(50, -15, 22), bajo(50, -17, 22)]).toEqual(['v1 cuerpo', null]);
});
