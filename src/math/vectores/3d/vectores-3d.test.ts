/*
 * Exercises the space geometry through the registered object, with rays built from a real camera
 * instead of made by hand. Drags are checked by projecting a point to pixels and reading it back,
 * solids at very different scales, and rewritten texts by parsing them again. Refusals are
 * compared with their exact reason, since callers choose the message by it.
 */
import { expect, test } from 'vitest';
import { camara } from '../../../kits/proyeccion3d/camara';
import type { P3, VistaCamara } from '../../../kits/proyeccion3d/tipos';
import type { Lectura, Modelo, Vector } from '../base/modelo';
import { TarjetaVector as T } from '../tarjeta';
import { Vectores3D as V } from '.';

const VISTA: VistaCamara = {
  ...{ azimut: 40, elevacion: 25, centro: [1, 2, -1], distancia: 12, escala: 30, zoom: 1.3 },
  ...{ panX: 20, panY: -15, ancho: 600, alto: 400 },
  tipo: 'perspectiva',
};
const enPx = (v: VistaCamara, p: P3): [number, number] => {
  const { x, y } = camara(v).proyecta(p);
  return [x, y];
};

// Each mode changes only its free coordinates, so the targets keep z = 2 in the plane and x = 3, y
// = 1 along the vertical. Rounding to nine decimals absorbs the error of projecting and coming
// back.
test.each(['perspectiva', 'ortografica'] as const)('a dragged point stays under the pointer (%s)', (tipo) => {
  const v = { ...VISTA, tipo };
  const p: P3 = [3, 1, 2];
  for (const [modo, hasta] of [
    ['plano', [-1, 4, 2]],
    ['z', [3, 1, 5]],
  ] as const) {
    const ini = V.iniciaArrastre(p, modo, V.rayo(v, ...enPx(v, p)));
    if (!ini.ok) throw new Error(ini.motivo);
    const fin = V.arrastra(ini.estado, V.rayo(v, ...enPx(v, [...hasta])));
    expect(fin.ok && fin.p.map((c) => Number(c.toFixed(9)))).toEqual(hasta);
  }
});

test('components snap from the tail, and what cannot be read is refused with its reason', () => {
  const r = V.rayo(VISTA, 300, 200);
  // This ray need not pass through the point; the gap is kept in `desfase` and added at each later
  // step.
  const ini = V.iniciaArrastre([1.25, 0, 0], 'plano', r);
  if (!ini.ok) throw new Error(ini.motivo);
  const paso = V.arrastra(ini.estado, V.rayo(VISTA, 340, 215), { ajuste: 0.5, relativo: [0.25, 0, 0] });
  // Multiples of 0.5 are counted from 0.25, so x is checked after taking that away. `Math.abs`
  // turns a −0 left by the remainder into 0, which `toEqual` tells apart.
  expect(paso.ok && [(paso.p[0] - 0.25) % 0.5, paso.p[1] % 0.5, paso.p[2]].map(Math.abs)).toEqual([0, 0, 0]);
  expect(V.arrastra(ini.estado, V.rayo(VISTA, 900, 30), { alcance: 2 })).toEqual({ ok: false, motivo: 'lejos' });
  // At elevation 0 the ray is level and never cuts a horizontal plane, yet it reads heights well.
  // At 89.5° the reverse holds: the ray is half a degree from vertical, under the limit of 4°.
  const plana = V.rayo({ ...VISTA, elevacion: 0, tipo: 'ortografica' }, 10, 10);
  expect(V.iniciaArrastre([1, 1, 1], 'plano', plana)).toEqual({ ok: false, motivo: 'canto' });
  expect(V.iniciaArrastre([1, 1, 1], 'z', plana).ok).toBe(true);
  const cenital = V.rayo({ ...VISTA, elevacion: 89.5, tipo: 'ortografica' }, 10, 10);
  expect(V.iniciaArrastre([1, 1, 1], 'z', cenital)).toEqual({ ok: false, motivo: 'vertical' });
  expect(V.cortaHorizontal(V.rayo({ ...VISTA, elevacion: 10 }, 300, 0), -50)).toEqual({ ok: false, motivo: 'detras' });
});

test('box, guides and solids leave out what has no length, at every scale', () => {
  // Tolerances are relative to the vectors' lengths; a fixed one would take the box of size 1e-9
  // for nothing.
  for (const k of [1e-9, 1, 1e9]) {
    const { aristas } = V.caja([0, 0, 0], [3 * k, 0, 2 * k]);
    // Of twelve edges the four along y have no length, which leaves eight; of those, only the ones
    // along x and z leave the tail.
    expect([aristas.length, aristas.filter((a) => a.componente).map((a) => a.eje)]).toEqual([8, ['x', 'z']]);
    expect(V.guias([0, 0, 0], [3 * k, k, 0])).toMatchObject({ apoyo: null, sombra: [3 * k, k, 0] });
    expect(V.guias([0, 0, 0], [0, 0, k]).aEjeZ).toBeNull();
    expect(V.paralelepipedo([0, 0, 0], [0, k, 0], [k, 0, 0], [0, 0, k]).signo).toBe(-1);
    expect(V.relacion([k, 0, 0], [0, k, 0]).tipo).toBe('perpendiculares');
  }
  // B×C = (18, −36, −18), and its product with A is 18 − 144 + 126 = 0.
  expect(V.paralelepipedo([0, 0, 0], [1, 4, -7], [2, -1, 4], [0, -9, 18])).toMatchObject({ coplanares: true, det: 0 });
  expect(V.relacion([1, 0, 0], [-2, 0, 0]).tipo).toBe('antiparalelos');
});

test('arcs between opposite directions choose a plane and say so', () => {
  const a = V.arco([0, 0, 0], [1, 0, 0], [-1, 0, 0], 2);
  // The chosen plane holds z, so the half turn from +x to −x passes over the top at radius 2.
  // Adding 0 clears a −0.
  expect(a.ok && [a.ambiguo, a.medio.map((c) => Number(c.toFixed(9)) + 0)]).toEqual([true, [0, 0, 2]]);
  // Along z itself that plane is undefined and the x axis takes its place; the middle falls on x.
  const b = V.arco([0, 0, 0], [0, 0, 1], [0, 0, -1], 2);
  expect(b.ok && b.medio.map((c) => Math.abs(Number(c.toFixed(9))))).toEqual([2, 0, 0]);
  // The vector lies on the z axis, so γ is 0 and has no arc.
  expect(V.arcosDirectores([0, 0, 0], [0, 0, 5], 1).map((x) => [x.letra, x.grados])).toEqual([
    ['α', 90],
    ['β', 90],
  ]);
  // Even with a fraction of 0 two points remain, enough for a line.
  expect(V.manoDerecha([0, 0, 0], [1, 0, 0], [0, 1, 0], 1, 0)).toMatchObject({ ok: true, pulgar: [0, 0, 1] });
});

test('a long cross product is drawn shorter and says how much', () => {
  // The limit is 3 × 10 = 30 and 100 / 30 ≈ 3.33 goes up to 5, so the arrow measures 20. The
  // second notice comes from the units.
  const e = V.escalaCruz([10, 0, 0], [0, 10, 0], [0, 0, 100], { unidad: 'N·m', unidadesVectores: ['m', 'N'] });
  expect([e.k, e.etiqueta, e.avisos.length]).toEqual([5, '(escala 1:5)', 2]);
  expect(e.aviso).toContain('la 5.ª parte');
  expect(V.escalaCruz([1, 0, 0], [0, 1, 0], [0, 0, 1], {})).toMatchObject({ factor: 1, aviso: '' });
});

// The rows cover a dropped zero, parentheses kept around a unit, brackets kept for the null
// vector, semicolons once a decimal comma appears, an angle turned into components, and NaN, which
// leaves the text as it was.
test.each([
  ['3î + 4ĵ', [3, -4, 0], '', '3î − 4ĵ'],
  ['(2î + k̂) N', [-1, 0, 2], 'N', '(−1î + 2k̂) N'],
  ['⟨1, 2, 3⟩', [0, 0, 0], '', '⟨0, 0, 0⟩'],
  ['[1, 2, 3]', [1, 2, 3.5], '', '[1; 2; 3,5]'],
  ['5 N∠30°', [1, 2, 3], 'N', '[1, 2, 3] N'],
  ['[1, 2, 3]', [1, Number.NaN, 3], '', '[1, 2, 3]'],
])('%s is written again in its own form', (texto, comps, unidad, nuevo) => {
  expect(V.reescribe(texto, comps, unidad)).toBe(nuevo);
  // Space is tried first, then the plane; a missing third component is filled with 0 before
  // comparing.
  const leido = [3, 2].map((dim) => T.interpreta(nuevo, { dim: dim as 2 | 3 })).find((r) => r.ok);
  expect(leido?.ok && [...leido.comps, 0].slice(0, 3)).toEqual(comps.every(Number.isFinite) ? comps : [1, 2, 3]);
});

test('back in the plane nothing is cut off in silence', () => {
  const v = (id: string, valor: string, desde: number[] | null = null) => ({ id, nombre: id, valor, desde }) as Vector;
  // The first loses its zero z but warns of its tail's z = 5; the second keeps its text and warns
  // of z = 3; the third has no reading and stays as written.
  const vectores = [v('a', '[3, 4, 0] N', [1, 2, 5]), v('b', '[1, 2, 3]'), v('c', '5 N∠30°')];
  const lecturas: Record<string, Lectura> = {
    a: T.interpreta('[3, 4, 0] N', { dim: 3 }),
    b: T.interpreta('[1, 2, 3]', { dim: 3 }),
  };
  const { modelo, avisos } = V.aPlano({ modo: '3d', vectores } as Modelo, lecturas);
  expect([modelo.modo, ...modelo.vectores.map((x) => x.valor)]).toEqual(['2d', '[3, 4] N', '[1, 2, 3]', '5 N∠30°']);
  expect([modelo.vectores[0]!.desde, avisos.length]).toEqual([[1, 2], 2]);
});

test('a space vector in words', () => {
  expect(T.legible([0, 0, 2], '')).toBe('(0; 0; 2) · |v| = 2 · α = 90°, β = 90°, γ = 0°');
  expect(T.legible([0, 0, 0], 'N')).toBe(
    '(0; 0; 0) N · el vector nulo: |v| = 0 y α, β, γ = — (el vector nulo no tiene dirección)',
  );
});
