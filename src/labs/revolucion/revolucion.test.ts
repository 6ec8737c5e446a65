/*
 * Checks the lab from its fields to the chips, notices and drawing it gives back, mostly through
 * tables of cases. `da` runs one tab with some fields changed, and `ficha` picks a chip by its
 * label. The helpers for reading formulas, writing multiples of π and building the mesh are also
 * called directly. One group goes through the algebra engine.
 */
import { expect, test } from 'vitest';
import { conMotor } from '../../workers/sympy/motor.prueba';
import { resultadoExacto } from '../comun/motor.prueba';
import { resultado, resultadoBajo } from '../comun/revisa.prueba';
import '.';
import { texPi } from './escribe';
import { pista } from './lee';
import { objetos3D } from './malla';
import { conFracciones } from './primitiva';
import type { ResultadoRevolucion } from './tipos';

const da = (pestana: string, campos: Record<string, string | number> = {}): ResultadoRevolucion =>
  resultado('lab-revolucion', pestana, campos);
/**
 * A label that is not there yields the text 'undefined', so a renamed chip fails the comparison.
 */
const ficha = (res: ResultadoRevolucion, rot: string): string => {
  const chip = res.resultados?.find((c) => c.rot === rot);
  return String(chip?.tex ?? chip?.txt);
};

// The values can be checked by hand. About y = 1, f = x on [0, 2] gives π∫(x − 1)² dx = 2π/3. The
// curves 1 and −1 lie on both sides of the axis and sweep one full cylinder, 4π, not a difference
// of equal radii. sin(x) up to 3 rises and falls, so it has no single inverse and the discs show a
// dash.
test.each<[string, Record<string, string | number>, string, string]>([
  ['discos', {}, 'V', '8\\pi = 25{,}1327412'],
  ['discos', { f: 'x', b: 2, ed: 'h' }, 'V', '\\dfrac{2\\pi}{3} = 2{,}0943951'],
  ['discos', { f: 'y^2', ed: 'y', b: 1 }, 'V', '\\dfrac{\\pi}{5} = 0{,}628318531'],
  ['arandelas', {}, 'V', '\\dfrac{8\\pi}{3} = 8{,}37758041'],
  ['arandelas', { f: 1, g: -1 }, 'V', '4\\pi = 12{,}5663706'],
  ['capas', {}, 'V', '80{,}4247719'],
  ['capas', { f: 'y', ec: 'x', b: 1 }, 'V', '\\dfrac{2\\pi}{3} = 2{,}0943951'],
  ['comparar', { kv: 5 }, 'V por discos (en y)', '\\dfrac{416\\pi}{15} = 87{,}1268363'],
  ['comparar', { f: 'sin(x)', b: 3 }, 'V por discos', '—'],
  ['pappus', {}, 'coinciden', '\\text{sí}'],
  ['superficie', { f: 'x', es: 'y', b: 1 }, 'S', '4{,}44288294'],
  ['discos', { f: '1/x', b: 1 }, 'V', '+\\infty'],
])('%s with %o: %s is %s', (pestana, campos, rot, tex) => expect(ficha(da(pestana, campos), rot)).toBe(tex));

// The shells case relies on the default c = 1, which puts the axis inside [0, 4]. For x² about Y
// from −1 to 1, both halves sweep the same skin, hence the area counted once.
test.each<[string, Record<string, string | number>, 'error' | 'aviso', string]>([
  ['discos', { ed: 'y' }, 'error', 'y la has escrito en x: cambia x por y.'],
  ['discos', { a: 4, b: 0 }, 'error', 'al revés'],
  ['discos', { f: 'x', a: -1, b: 1 }, 'aviso', '(en x = 0)'],
  ['discos', { th: 3606 }, 'aviso', 'se dibuja con 360°'],
  ['discos', { tc: 9 }, 'aviso', 'cae FUERA de [0, 4]'],
  ['capas', { ec: 'v' }, 'error', 'calcula [0, 1] y [1, 4] por separado'],
  ['pappus', { f: 'x - 1', g: '', b: 2 }, 'aviso', 'CUIDADO'],
  ['superficie', { f: 'x^2', es: 'y', a: -1, b: 1 }, 'aviso', 'una sola vez mide 5,33041'],
])('%s with %o tells its %s', (pestana, campos, donde, texto) => expect(da(pestana, campos)[donde]).toContain(texto));

// The first uses both letters, the second has its x only inside a name, and in the third x_1 is a
// name of its own.
test.each([
  ['x*y', ''],
  ['exp(y)', ''],
  ['x_1 + y', ''],
])('«%s» is not taken for a formula in the other letter', (texto, dice) => expect(pista(texto, 'y')).toBe(dice));

// 0.5 becomes 5/10, with as many zeros as there were decimals. Digits inside a name and an
// exponent without a point stay as they are.
test.each([
  ['pi*(0.5*x + 1.25)**2', 'pi*((5/10)*x + (125/100))**2'],
  ['x_1 - 2', 'x_1 - 2'],
  ['1e-05*x', '1e-05*x'],
])('%s goes to the algebra engine as %s, so that its answer is exact', (t, dado) =>
  expect(conFracciones(t)).toBe(dado),
);

// The fraction multiplies the factor, so −1/2 of 2π must come out as −π, with neither a 1 nor a
// denominator left.
test('an exact value is a multiple of π in lowest terms', () => {
  const de = (n: bigint, d: bigint, factor: number) =>
    texPi({ fraccion: { n, d }, factor, valor: 0, coefs: [], grado: 0 });
  expect([de(1n, 3n, 2 * Math.PI), de(1n, 1n, Math.PI), de(0n, 1n, Math.PI), de(-1n, 2n, 2 * Math.PI)]).toEqual([
    '\\dfrac{2\\pi}{3}',
    '\\pi',
    '0',
    '-\\pi',
  ]);
});

test.each(['discos', 'arandelas', 'capas', 'pappus', 'superficie'])(
  '%s: a solid without end is drawn to an end',
  (pestana) => {
    // 1/x has no value at 0 and grows without bound beside it. Pappus may give no model at all,
    // since the area is infinite.
    const { modelo } = da(pestana, { f: '1/x', g: 0, b: 1 });
    const ver = { sup: true, reg: true, cor: true, ala: true };
    const objetos = modelo ? objetos3D({ ...modelo, ver, thVivo: 4, tcVivo: 0.5 }, false) : [];
    // Flattens the surface grids and takes the points of lines and polygons, so one bound covers
    // them all.
    const puntos = objetos.flatMap((o) => (o.tipo === 'superficie' ? o.malla!.flat() : 'pts' in o ? o.pts : []));
    expect(puntos.length > 0 || pestana === 'pappus').toBe(true);
    for (const p of puntos) expect(Math.hypot(...p!)).toBeLessThan(20);
  },
);

// The first integral is 2π∫x^(5/2) dx from 0 to 4, which is 512π/7. The second leads to an error
// function, which `RARA` rejects, so the numerical step must remain.
conMotor('with the algebra engine', () => {
  test.each([
    ['x*sqrt(x)', 4, '\\dfrac{512 \\pi}{7} = 229{,}785063', false],
    ['exp(x^4)', 1, '4{,}59505598', true],
  ])('the shells of %s have an antiderivative where one is known', async (f, b, tex, numerico) => {
    const res = await resultadoExacto('lab-revolucion', 'comparar', { f, b });
    expect(ficha(res as ResultadoRevolucion, 'V por capas')).toBe(tex);
    expect(res.pasos!.some((p) => p.txt?.includes('se integra numéricamente'))).toBe(numerico);
  });
});

test.each([
  ['5 cm', /^«5 cm» se leyó como 0,05/],
  ['5', /^$/],
  ['3x', /^$/],
])('a radius of %s beside limits without a unit', (f, aviso) => {
  // The fallback to an empty text lets the pattern for no notice match when there is none. In 3x
  // the letter is the curve's variable, although the sheet gives x a length.
  expect(resultadoBajo(['x := 3 km'], 'lab-revolucion', 'discos', { f }).aviso ?? '').toMatch(aviso);
});
