import katex from 'katex';
import { expect, test } from 'vitest';
import '../../../../core/evaluador';
import { lee } from '../lee';
import { type OperacionMotor, opera } from '.';
import type { Argumento } from './argumentos';

const cerca = (hay: readonly number[], era: readonly number[]): void => {
  expect(hay).toHaveLength(era.length);
  for (const [i, x] of era.entries()) expect(hay[i]).toBeCloseTo(x, 9);
};
const pide = <K extends OperacionMotor>(tipo: K, ...args: Argumento[]) => {
  const r = opera(tipo, args);
  if (!r.ok) throw new Error(r.error);
  return r;
};

// From textbooks and by hand.
test.each<[OperacionMotor, Argumento[], number | number[], string]>([
  ['suma', ['3 km, 0 km', '500 m, 0 m'], [3.5, 0], 'km'],
  ['suma', ['10 N∠0°', '10 N∠120°', '10 N∠240°'], [0, 0], 'N'],
  ['suma', ['3 N, 4 N', '0, 0'], [3, 4], 'N'],
  ['suma', ['3, 4', '1, 2, 3'], [4, 6, 3], ''],
  ['resta', ['5, 1', '2, 3', '1, 1'], [2, -3], ''],
  ['resta', ['0,3; 0,3', '0,1; 0,1', '0,2; 0,2'], [0, 0], ''],
  ['equilibrante', ['3 N, 0 N', '0 N, 4 N'], [-3, -4], 'N'],
  ['escalar', [3, '3 cm, 4 cm'], [9, 12], 'cm'],
  ['escalar', ['2 kg', '[3, 4] m/s^2'], [6, 8], 'N'],
  ['punto', ['3 N, 4 N', '2 m, 0 m'], 6, 'J'],
  ['cruz', ['1 m, 0 m', '0 N, 1 N'], 1, 'N·m'],
  ['cruz', ['0,1; 0,3', '0,3; 0,9'], 0, ''],
  ['cruz', ['1, 2, 3', '4, 5, 6'], [-3, 6, -3], ''],
  ['mixto', ['1, 2, 3', '4, 5, 6', '7, 8, 9'], 0, ''],
  ['mixto', ['2 m, 0 m, 0 m', '0 m, 3 m, 0 m', '0 m, 0 m, 4 m'], 24, 'm³'],
  ['area', ['4, 0', '0, 3'], 12, ''],
  ['modulo', ['3 cm, 4 cm'], 5, 'cm'],
  ['unitario', ['3 m, 4 m'], [0.6, 0.8], ''],
  ['proyeccion', ['3, 4', '2, 0'], [3, 0], ''],
  ['componentesEjes', ['0 N, -10 N', 30], [-5, -8.66025403784], 'N'],
])('%s of %j', (tipo, args, valor, unidad) => {
  const r = pide(tipo, ...args) as unknown as { valores?: number[]; valor?: number; unidad: string };
  cerca(r.valores ?? [r.valor!], [valor].flat());
  expect(r.unidad).toBe(unidad);
});

test('angles, directions and what they say', () => {
  const relacion = (a: Argumento, b: Argumento) => pide('angulo', a, b);
  expect(relacion('1, 0', '-1, 0')).toMatchObject({ valor: 180, relacion: 'paralelos, sentidos opuestos' });
  expect(relacion([1, 0], [0, 5])).toMatchObject({ valor: 90, relacion: 'perpendiculares' });
  expect(relacion('10 N∠10°', '10 N∠350°').valor).toBeCloseTo(20, 10);
  expect(pide('direccion', '-3, 4').pasos[2]).toMatchObject({
    tex: '\\theta = 180^{\\circ} - 53{,}13^{\\circ} = 126{,}87^{\\circ}',
  });
  expect(pide('direccion', '0, -2').pasos.map((p) => p.titulo)).toEqual([
    'Paso 0',
    'Sobre un eje',
    'En rumbo y azimut',
  ]);
  expect(pide('cosenos', '3, 4').legible).toBe('α = 53,13°, β = 36,87°, γ = 90°');
});

test('a moment turns one way; work and moment have units of their own', () => {
  expect(pide('momento', '2 m, 0 m', '0 N, 5 N').legible).toBe('10 N·m k̂ (antihorario)');
  expect(pide('cruz', '0, 1', '1, 0')).toMatchObject({ sentido: 'horario', k: -1 });
});

test('independence tells one relation, whatever the sizes', () => {
  expect(pide('independencia', [1, 2], [2, 4])).toMatchObject({ rango: 1, relacion: [1, -0.5], det: 0 });
  expect(pide('independencia', [1, 0], [0, 1]).legible).toBe('linealmente independientes: forman una base');
  expect(pide('independencia', [3e8, 0], [0, 0.01]).base).toBe(true);
  expect(pide('independencia', [1, 0], [0, 1], [2, 3]).relacion!.map((x) => Number(x.toFixed(6)))).toEqual([
    1, 1.5, -0.5,
  ]);
  const [a, b] = pide('independencia', [1e-13, 0], [1000, 0]).relacion!;
  expect([a, b! * 1e16]).toEqual([1, expect.closeTo(-1, 9)]);
});

test('bases, planes and lines', () => {
  cerca(pide('base', '3, 1', '1, 1', '1, -1').valores, [2, 1]);
  expect(pide('base', '3 m, 1 m', '1 s, 1 s', '1 s, -1 s').legible).toBe('(2 m/s; 1 m/s)');
  const ecuacion = (...p: Argumento[]) => pide('plano', ...p).legible;
  expect(ecuacion([1, 0, 0], [0, 1, 0], [0, 0, 1])).toBe('x + y + z = 1');
  expect(ecuacion([0, 0, 0], [2, 0, 0], [0, 2, 0])).toBe('z = 0');
  expect(ecuacion([1e-5, 0, 0], [0, 1e-5, 0], [0, 0, 1e-5])).toMatch(/^1×10\^−10x/);
  expect(pide('rectaPlano', [0, 0, 0], [1, 1, 1], [0, 0, 1], 2)).toMatchObject({ t: 2, punto: [2, 2, 2] });
});

test.each<[string, Argumento[], RegExp]>([
  ['producto', [], /No sé hacer/],
  ['suma', [], /al menos dos/],
  ['suma', ['3 N, 4 N', '2 m, 0 m'], /No se puede sumar A \(en N \(fuerza\)\) con B \(en m \(longitud\)\)/],
  ['punto', ['3, 4', 'x'], /^B: /],
  [
    'punto',
    [
      [1, Number.NaN],
      [1, 2],
    ],
    /A tiene una componente/,
  ],
  ['unitario', [[0, 0]], /no existe/],
  [
    'proyeccion',
    [
      [1, 1],
      [0, 0],
    ],
    /vector nulo/,
  ],
  [
    'angulo',
    [
      [1, 1],
      [0, 0],
    ],
    /B no tiene dirección/,
  ],
  [
    'base',
    [
      [1, 1],
      [1, 2],
      [2, 4],
    ],
    /no forman una base/,
  ],
  [
    'plano',
    [
      [0, 0, 0],
      [1, 1, 1],
      [2, 2, 2],
    ],
    /en una recta/,
  ],
  ['rectaPlano', [[0, 0, 0], [1, 0, 0], [0, 0, 1], 0], /DENTRO/],
  ['rectaPlano', [[0, 0, 0], [1, 0, 0], [0, 0, 1], 1], /paralela/],
])('%s of %j is refused', (tipo, args, porque) => {
  expect(opera(tipo as OperacionMotor, args)).toMatchObject({
    ok: false,
    legible: '—',
    error: expect.stringMatching(porque),
  });
});

test('warnings of readings and units come once', () => {
  const millar = lee('1,500; 2');
  expect(pide('suma', millar, millar).avisos).toEqual(millar.avisos);
  expect(pide('suma', '3 km, 0 km', '500 m, 0 m').avisos).toEqual(['B se pasó a km para sumar (estaba en m).']);
});

test('every formula of every step typesets', () => {
  const [u, v, w] = ['[1,5; -2] N', '[3, 4e-7] N', '[1; -2; 0,5] m'];
  const todas: [OperacionMotor, Argumento[]][] = [
    ...(['suma', 'resta', 'equilibrante', 'punto', 'cruz', 'momento', 'area', 'angulo', 'proyeccion'] as const).map(
      (t): [OperacionMotor, Argumento[]] => [t, [u, v]],
    ),
    ...(['modulo', 'unitario', 'direccion', 'cosenos'] as const).map((t): [OperacionMotor, Argumento[]] => [t, [u]]),
    ['cruz', [w, w]],
    ['cruz', [w, v]],
    ['mixto', [w, u, v]],
    ['escalar', [-2, u]],
    ['componentesEjes', [u, '30°']],
    ['independencia', [u, v, u]],
    ['base', [u, v, '1 N, 1 N']],
    [
      'plano',
      [
        [1, 0, 0],
        [0, 1, 0],
        [0, 0, 1],
      ],
    ],
    ['rectaPlano', [[0, 0, 0], [1, 1, 1], [0, 0, 1], 2]],
  ];
  for (const [tipo, args] of todas) {
    for (const p of pide(tipo, ...args).pasos) {
      if (!p.tex) expect(p.txt, `${tipo}: ${p.titulo}`).toBeTruthy();
      else expect(() => katex.renderToString(p.tex!, { throwOnError: true, strict: false }), p.tex).not.toThrow();
      expect(`${p.tex}${p.txt}${p.nota}`).not.toMatch(/NaN|undefined.*undefined.*undefined|\[object/);
    }
  }
});
