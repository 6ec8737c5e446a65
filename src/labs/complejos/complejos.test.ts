/*
 * Runs the complex number lab tab by tab with the fields of a form and compares what it would
 * show. `da` produces a result, `ficha` and `pasos` reduce its chips and steps to plain strings,
 * and the tests match those strings, the warnings or the errors. Fields that a test leaves out
 * keep the lab's own defaults, so a change of defaults breaks tests that name no numbers. The
 * cases cover reading numbers, the four operations, forms, powers and roots, and quadratic
 * equations.
 */
import { expect, test } from 'vitest';
import type { ResultadoLab } from '../../regions/lab';
import { resultado, resultadoBajo } from '../comun/revisa.prueba';
import '.';

type Campos = Record<string, string | number>;

const da = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-complejos', pestana, campos);
/**
 * Prefers the plain text of a chip and otherwise its formula, without thin spaces and with
 * ordinary commas and minus signs. A chip that does not exist gives undefined.
 */
const ficha = (res: ResultadoLab, rot: string): unknown => {
  const c = res.resultados?.find((otra) => otra.rot === rot);
  return c?.txt ?? c?.tex?.replaceAll('\\,', '').replaceAll('{,}', ',').replaceAll('\\text{−}', '-');
};
/**
 * JSON doubles the backslashes, so they are halved again before the thin spaces can be found. The
 * minus signs stay as they are, so expected texts must write `\text{−}`.
 */
const pasos = (res: ResultadoLab): string => JSON.stringify(res.pasos).replaceAll('\\\\', '\\').replaceAll('\\,', '');

/** What a field reads, to six digits. */
const lee = (z: string): unknown => {
  // With 0 as the second number the default operation leaves the first as it was read. An error
  // wins over the result, so the table below can hold messages too.
  const res = da('operaciones', { z1: z, z2: '0' });
  return res.error ?? ficha(res, 'resultado');
};

// Several rows fix how ambiguous input is grouped: 3/4i is three quarters of i, not 3/(4i), and
// e^i·pi/2 takes the whole product as its exponent, which gives i. An angle without a degree sign
// is in degrees. The last four rows expect messages.
test.each([
  ['3+4i', '3 + 4i'],
  ['3,5-2j', '3,5 - 2i'],
  ['-i', '-i'],
  ['i·4', '4i'],
  ['3+i4', '3 + 4i'],
  ['4 * i', '4i'],
  ['pi*4', '12,5664'],
  ['3/4i', '0,75i'],
  ['1/2 + 3/4i', '0,5 + 0,75i'],
  ['-1/2 + sqrt(3)/2 i', '-0,5 + \\frac{\\sqrt{3}}{2}i \\approx -0,5 + 0,866025i'],
  ['1/(1+1) j', '0,5i'],
  ['5∠53.13010235415598', '3 + 4i'],
  ['2∠60°', '1 + \\sqrt{3}i \\approx 1 + 1,73205i'],
  ['2e^(i·pi/3)', '1 + \\sqrt{3}i \\approx 1 + 1,73205i'],
  ['2·exp(i*pi/3)', '1 + \\sqrt{3}i \\approx 1 + 1,73205i'],
  ['2e^(pi/3 i)', '1 + \\sqrt{3}i \\approx 1 + 1,73205i'],
  ['e^i·pi/2', 'i'],
  ['2 - 3e^(i·pi)', '5'],
  ['(1+i)^2', '2i'],
  ['(1+j)^2', '2i'],
  ['sqrt(-4)', '2i'],
  [
    '3+4i5',
    '«3+4i5» no es un número complejo: escribe la i al final de cada término (3+4i, no 3+4i5) o una expresión como (1+i)^2.',
  ],
  [
    'hola',
    '«hola» no es un número complejo. Escribe a+bi (3+4i), r∠θ (5∠53.13), r·e^(iθ) (2e^(i·pi/3)) o un nombre de la hoja.',
  ],
  ['k + i', '«k» todavía no tiene un valor definido. Dáselo más arriba, por ejemplo k := 2.'],
  ['', 'Falta «z₁».'],
])('«%s» is read as %s', (texto, valor) => {
  expect(lee(texto)).toBe(valor);
});

test("a unit among plain numbers, and a letter that is the sheet's, are told", () => {
  // The sheet above the lab defines m, so 3m means that variable, while 3 km is still read as a
  // length in metres.
  const aviso = (a: string) => resultadoBajo(['m := 5 kg'], 'lab-complejos', 'cuadratica', { a }).aviso;
  expect(aviso('3 km')).toContain('«3 km» se leyó como 3000');
  expect(aviso('3m')).toContain('«m» se leyó como tu variable, no como el metro. Si querías la unidad');
  expect(aviso('3,5')).toBeUndefined();
});

test('each operation has its result, also in polar form', () => {
  const de = (op: string, campos: Campos = {}): unknown => ficha(da('operaciones', { op, ...campos }), 'resultado');
  // The defaults are 3 + 4i and 1 − 2i; their product is 3 − 6i + 4i + 8 = 11 − 2i.
  expect(['suma', 'resta', 'producto', 'cociente'].map((op) => de(op))).toEqual([
    '4 + 2i',
    '2 + 6i',
    '11 - 2i',
    '-1 + 2i',
  ]);
  // In floating point this difference leaves about 5.6·10⁻¹⁷, which must not be shown.
  expect(de('resta', { z1: '0.1+0.2', z2: '0.3' })).toBe('0');
  // Twice 135° is 270°, and the step must also bring it back to −90°.
  expect(pasos(da('operaciones', { op: 'producto', z1: '-1+i', z2: '-1+i' }))).toContain(
    '270^{\\circ} \\equiv \\text{−}90^{\\circ}',
  );
  expect(da('operaciones', { op: 'cociente', z2: '0i' }).error).toContain('No se puede dividir por cero');
});

test('a number in its four forms; zero has two of them', () => {
  const res = da('formas', { z: '-1+i' });
  expect(['polar', 'exponencial', 'inverso'].map((rot) => ficha(res, rot))).toEqual([
    'z = \\sqrt{2} \\angle 135^{\\circ} \\approx 1,414 \\angle 135^{\\circ}',
    'z = \\sqrt{2}e^{\\frac{3\\pi}{4}i}',
    'z^{-1} = -0,5 - 0,5i',
  ]);
  // On the negative real axis the angle is 180°, not −180°.
  expect(ficha(da('formas', { z: '-1' }), 'polar')).toBe('z = 1 \\angle 180^{\\circ}');
  expect(ficha(da('formas', { z: '3+4i', cifras: 15 }), 'polar')).toBe('z = 5 \\angle 53,13010235^{\\circ}');
  const cero = da('formas', { z: '0' });
  // Zero has no inverse, and its explanation has only two steps.
  expect([ficha(cero, 'inverso'), cero.pasos?.length]).toEqual(['no existe (z = 0)', 2]);
});

test('powers and roots', () => {
  // By default these are the cube roots of 1 + i: modulus 2^(1/6) ≈ 1.122 and angles 15°, 135° and
  // 255°.
  const res = da('potencias');
  expect(['w₀', 'w₁', 'w₂'].map((rot) => ficha(res, rot))).toEqual([
    '1,084 + 0,2905i',
    '-0,7937 + 0,7937i',
    '-0,2905 - 1,084i',
  ]);
  expect(res.tabla?.filas[2]?.[1]).toBe('255° (= −105°)');
  expect(ficha(da('potencias', { que: 'potencia' }), 'z³')).toBe('-2 + 2i');
  // the roots of a large number stay in sight
  expect(da('potencias', { zp: '8*10^6' }).vista?.x1).toBeLessThan(300);
  const falla = (campos: Campos): unknown => da('potencias', campos).error;
  expect(falla({ n: 0 })).toBe('n debe ser un entero de 1 en adelante.');
  expect(falla({ n: 25 })).toContain('n ≤ 24');
  expect(falla({ n: 61, que: 'potencia' })).toContain('n ≤ 60');
  // An exponent of 60 is allowed, but 10³⁶⁰ does not fit in a double.
  expect(falla({ n: 60, que: 'potencia', zp: '10^6' })).toContain('demasiado grande');
});

// The second row needs rounding noise in the discriminant to count as zero. The third has roots so
// far apart that the usual formula would lose digits of the small one. The last has complex
// coefficients.
test.each([
  [[1, 2, 5], '-1 + 2i', '-1 - 2i'],
  [[1, 1.4, 0.49], '-0,7', '-0,7'],
  [[1e-9, 1, 1], '-1', '-999999999'],
  [[1, -1, -1], '\\dfrac{1+\\sqrt{5}}{2} \\approx 1,618034', '\\dfrac{1-\\sqrt{5}}{2} \\approx -0,61803399'],
  [[2, 0, -3], '\\dfrac{\\sqrt{6}}{2} \\approx 1,2247449', '-\\dfrac{\\sqrt{6}}{2} \\approx -1,2247449'],
  [['i', 0, 'i'], '-i', 'i'],
])('ax² + bx + c with %j has the roots %s and %s', ([a, b, c], x1, x2) => {
  const res = da('cuadratica', { a: a!, b: b!, c: c! });
  expect([ficha(res, 'x₁'), ficha(res, 'x₂')]).toEqual([x1, x2]);
  // The check must be the last chip, and its error small enough to pass.
  expect(res.resultados?.at(-1)).toMatchObject({ rot: 'comprobación', clase: 'ok' });
});

test('coefficients that cannot be squared are told', () => {
  // b² would be 10⁵⁹⁸, which overflows; in the next case the products of numbers near 10⁻¹⁷⁰
  // vanish to 0 instead.
  expect(da('cuadratica', { b: '10^299' }).error).toContain('se desborda');
  expect(da('cuadratica', { a: '10^-170', b: '10^-170', c: '10^-170' }).error).toContain('tan pequeños');
  expect(da('cuadratica', { a: 0 }).error).toContain('Con a = 0');
});

test.each([
  [{ zp: '0,5', n: 4, que: 'potencia' }, 'sobre el eje real'],
  [{ zp: '1+i', n: 4, que: 'potencia' }, 'en espiral'],
  [{ zp: '3+4i', n: 2 }, 'son opuestas'],
  [{ zp: '3+4i', n: 5 }, 'polígono regular'],
])('powers and roots with %o lie where it is said', (campos, dice) => {
  // The sentence may be in a step or in the note of the result, so both are joined; steps without
  // a note add nothing.
  const { pasos = [], nota } = resultado('lab-complejos', 'potencias', campos);
  expect([...pasos.map((p) => p.nota), nota].join(' ')).toContain(dice);
});
