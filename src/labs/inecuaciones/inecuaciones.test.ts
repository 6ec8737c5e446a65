/*
 * Runs the lab by tab and fields, and checks the texts, drawn objects and steps that come back.
 * Importing '.' registers the lab, which da then asks for by name. Fields that are not given keep
 * the defaults of meta, so several expectations hang on those. ficha and objeto pick one result or
 * one drawn object out of the answer.
 */
import { expect, test } from 'vitest';
import type { ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';
import '.';

type Campos = Record<string, string>;

const da = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-inecuaciones', pestana, campos);
/**
 * Reads the first result with this label: its plain text, with hard spaces made ordinary,
 * otherwise what would be copied, and the formula last. A short solution has no txt, so its
 * intervals come from copia.
 */
const ficha = (res: ResultadoLab, rot: string): unknown => {
  const c = res.resultados?.find((otra) => otra.rot === rot);
  return typeof c?.txt === 'string' ? c.txt.replaceAll('\u00a0', ' ') : (c?.copia ?? c?.tex);
};
const solucion = (res: ResultadoLab): unknown => ficha(res, 'solución (intervalos)');
const objeto = (res: ResultadoLab, id: string) => res.objetos?.find((o) => o.id === id);

// Decimal ends are parted by a semicolon, since the comma is already the decimal sign. The window
// '7, 0' is the wrong way round, and the pieces expected are those of −10 to 10. Where the text
// has another letter than the x of its field, that letter is solved for.
test.each([
  ['x^2 - 5x + 6 >= 0', {}, '(−∞, 2] ∪ [3, +∞)'],
  ['t^2 > 4', {}, '(−∞, −2) ∪ (2, +∞)'],
  ['β^2 > 4', { incog: 'beta' }, '(−∞, −2) ∪ (2, +∞)'],
  ['2beta - 1 < 3', {}, '(−∞, 2)'],
  ['√4 \\theta < π', {}, '(−∞, π/2)'],
  ['x < 0 o x > 1', {}, '(−∞, 0) ∪ (1, +∞)'],
  ['x >= -2 y x < 5', {}, '[−2, 5)'],
  ['x*e^x > 0', {}, '(0, +∞)'],
  ['(x^2 - 1)/2^x <= 0', {}, '[−1, 1]'],
  ['|2x − 1| < 5', {}, '(−2, 3)'],
  ['sin(x) > 0', { ventana: '0; 2pi' }, '(0; 3,14159)'],
  ['sin(x) > 0', { ventana: '7, 0' }, '[−10; −9,42478) ∪ (−6,28319; −3,14159) ∪ (0; 3,14159) ∪ (6,28319; 9,42478)'],
])('%s with %j', (ine, campos, S) => {
  expect(solucion(da('resolver', { ine, ...campos }))).toBe(S);
});

test('what is worth a warning stands among the results', () => {
  const res = da('resolver', { ine: '-2x > 4' });
  expect(ficha(res, '¡ojo!')).toContain('CAMBIA DE SENTIDO');
  expect(res.pasos?.some((p) => p.nota?.startsWith('⚠ '))).toBe(true);
  expect(da('resolver', { ine: 'x + y > 1' }).aviso).toContain('DOS incógnitas');
  // The zeros of sin(100x) stand π/100 apart, over 600 of them between −10 and 10. That is more
  // than the 60 that vistaDeRecta takes whole, so it keeps 24.
  const muchos = da('resolver', { ine: 'sin(100x) > 0' });
  expect(muchos.aviso).toContain('el dibujo enseña 24 de ellos');
  expect(muchos.objetos?.filter((o) => /^v\d/.test(o.id ?? ''))).toHaveLength(24);
});

test.each([
  ['1/(x - 2) > 1', 'no sabemos si es positivo o negativo'],
  ['1/(x^2 + 1) > 1/2', 'es siempre positivo'],
  ['1/(x - 2)^2 > 1', 'es siempre positivo'],
])('%s, multiplied by its denominator', (ine, dice) => {
  expect(
    da('resolver', { ine })
      .pasos?.map((p) => p.nota)
      .join(' '),
  ).toContain(dice);
});

test('the sign table stands as on the blackboard', () => {
  const res = da('signos');
  expect(res.tabla?.cab).toEqual(['factor', '(−∞, −2)', '−2', '(−2, 1)', '1', '(1, 4)', '4', '(4, +∞)']);
  expect(res.tabla?.filas.map((f) => (f[0] as { txt: string }).txt)).toEqual([
    '(x + 2)',
    '(x − 1)^2',
    '(x − 4)',
    'SIGNO',
  ]);
  // 1 is a double root: the sign is − on both sides of it and the value there is 0, so > 0 leaves
  // it out.
  expect(ficha(res, 'quedan fuera')).toBe('−2 · 1 (raíz doble) · 4');
  expect(ficha(da('resolver', { ine: '|x - 2| >= 3' }), 'entran en la solución')).toBe('−1 · 5');
  expect(ficha(da('signos', { expr: '(x-1)/(x-3)^2' }), 'quedan fuera')).toBe('1 · 3 (anula el denominador)');
  expect(da('signos', { expr: 'sin(x)' }).error).toContain('forma exacta');
});

test('a half-line is an arrow to the border of its window, at every scale', () => {
  for (const ine of ['x > 100', 'x < 900', 'x^2 > 250000', 'x > 10^-6']) {
    const res = da('resolver', { ine, verf: '0' });
    // dibujaRecta ends an arrow at the border of the window. ventanaDe leaves 0.7 around 100 but
    // only 0.35·10^-6 around 10^-6, so no fixed length would do for both.
    const puntas = res.objetos?.flatMap((o) => (o.tipo === 'vector' ? [o.a[0]] : []));
    const { x0, x1 } = res.vista!;
    expect(puntas).toEqual(ine === 'x < 900' ? [x0] : ine.startsWith('x^2') ? [x0, x1] : [x1]);
  }
});

test('a system is the intersection, one line above the other', () => {
  const res = da('sistema');
  // The marks −2, 1/2 and 2 span 4, and ventanaDe adds 0.35 · 4 = 1.4 on each side, hence ±3.4.
  expect([solucion(res), res.vista]).toEqual(['(1/2, 2]', { x0: -3.4, x1: 3.4, y0: -0.7, y1: 2.7 }]);
  expect([objeto(res, 'sfhue'), objeto(res, 'sflle')]).toMatchObject([{ pts: [[0.5, 0]] }, { pts: [[2, 0]] }]);
  expect(ficha(da('sistema', { sis: 'x>2; x<1' }), 'sin solución')).toContain('se contradicen');
  // The last line break leaves a tenth, empty piece, which must not be counted.
  expect(da('sistema', { sis: 'x>1\n'.repeat(9) }).error).toContain('has escrito 9.');
});

const CUADRANTE = 'x >= 0\ny >= 0\n';

// x + y <= 4 alone has no corner: enBorde takes (2, 2), the point of the border nearest to the
// origin, where z = 4, and the minimum has no end because (−1, −1) never leaves the region. With
// −x in the quadrant the only corner ties with the way (0, 1), hence a half-line.
test.each([
  [`${CUADRANTE}x + y <= 4\n2x + y <= 6`, '3x + 2y', 'z = 10 en (2; 2)', 'z = 0 en (0; 0)'],
  [
    `${CUADRANTE}x + y <= 4\n2x + y <= 6`,
    'max z = x + y',
    'z = 4 en todo el lado de (2; 2) a (0; 4)',
    'z = 0 en (0; 0)',
  ],
  [`${CUADRANTE}x + y >= 4`, '3x + 2y', 'no hay: dentro de la región z crece sin límite', 'z = 8 en (0; 4)'],
  [
    `${CUADRANTE}x + y < 4`,
    'x + 2y',
    'no se alcanza: z se acerca a 8 en (0; 4), que no entra (borde a trazos)',
    'z = 0 en (0; 0)',
  ],
  ['x + y <= 4', 'x + y', 'z = 4 en toda la recta del borde', 'no hay: dentro de la región z baja sin límite'],
  ['x + y <= 4\nx + y >= -2', '2x + 2y', 'z = 8 en toda la recta del borde', 'z = −4 en toda la recta del borde'],
  [CUADRANTE, '−x', 'z = 0 en toda la semirrecta que sale de (0; 0)', 'no hay: dentro de la región z baja sin límite'],
  [`${CUADRANTE}x + 3y <= 4`, 'y', 'z = 4/3 en (0; 4/3)', 'z = 0 en todo el lado de (0; 0) a (4; 0)'],
])('in %j the objective %s', (reg, obj, maximo, minimo) => {
  const res = da('region', { reg, obj });
  expect([ficha(res, 'máximo'), ficha(res, 'mínimo')]).toEqual([maximo, minimo]);
});

test('a region shows its borders and corners, also an empty one', () => {
  const res = da('region', { reg: `${CUADRANTE}x + y < 4` });
  expect(objeto(res, 'r2')).toMatchObject({ estilo: 'dash', nombre: 'x + y < 4' });
  // The strict x + y < 4 keeps (4, 0) and (0, 4) out of the region, so only (0, 0) is a full
  // corner.
  expect([objeto(res, 'vl'), objeto(res, 'vh')]).toMatchObject([{ pts: [[0, 0]] }, { simbolo: 'circle-open' }]);
  const abierta = da('region', { reg: `${CUADRANTE}x + y < 4`, obj: 'x + 2y' });
  expect([objeto(abierta, 'zmax')?.nombre, objeto(abierta, 'zmin')?.nombre]).toEqual([
    'z = 8 (no se alcanza)',
    'z = 0 (mínimo)',
  ]);
  expect(abierta.pasos?.map((p) => p.txt).join(' ')).toContain('si hay un máximo o un mínimo, es uno de estos valores');
  const vacia = da('region', { reg: 'x + y < 20\nx + y > 30' });
  expect([ficha(vacia, 'región'), vacia.vista!.x1 > 30]).toEqual(['vacía: ningún punto cumple todas', true]);
  expect(da('region', { obj: 'x*y' }).error).toContain('no sirve de función objetivo');
});

// A period is named only where it repeats a solution: cos(x) >= 2 has none, cos(x) <= 1 holds
// everywhere, and x + sin(x) is not periodic.
test('a numeric study says of the rest of the line only what is true', () => {
  const de = (ine: string): ResultadoLab => da('resolver', { ine });
  expect(de('cos(x) >= 2').aviso).not.toContain('PERIÓDICA');
  expect(de('cos(x) <= 1').aviso).not.toContain('PERIÓDICA');
  expect(de('x + sin(x) >= 2').aviso).not.toContain('PERIÓDICA');
  expect(de('cos(x) > 0').aviso).toContain('+ 2kπ');
  expect(de('cos(x/2) > 0').aviso).toContain('los múltiplos de su periodo');
  expect(ficha(de('x + sin(x) >= 2'), 'entran en la solución')).toBe('1,10606');
  expect(de('cos(x) >= 2').pasos?.at(-1)?.nota).toContain('entre −10 y 10');
});

test.each([
  ['x/2 + x/3 > 1', 'multiplicado todo por 6'],
  ['x^2/2 - x > 0', 'multiplicado todo por 2'],
  ['sqrt(x - 3) >= -1', 'en todo el dominio'],
  ['sqrt(x - 3) < -1', 'no se cumple para ningún número'],
  ['sqrt(x + 2) = x', 'Para que √(…) sea igual a algo'],
  ['sqrt(x - 3) <= 0', 'sea menor o igual que algo, ese algo no puede ser negativo'],
])('the steps of %s say how one follows from the other', (ine, dice) => {
  const notas = resultado('lab-inecuaciones', 'resolver', { ine })
    .pasos?.map((p) => p.nota)
    .join(' ');
  expect(notas).toContain(dice);
  // A root is never negative, so against −1 the answer is known without squaring, and the note on
  // squaring belongs only to the other roots.
  expect(notas?.includes('Elevar al cuadrado SOLO')).toBe(/sqrt/.test(ine) && !/-1$/.test(ine));
});
