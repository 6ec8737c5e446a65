/*
 * Exercises the module through the object that its index exports, so importing it also runs the
 * registration. Tables of cases cover the sums, the refusals and the complex numbers; single tests
 * cover rounding, angles, arrows and lists. The expected values are worked out by hand or follow
 * from geometry, and each case stands alone.
 */
import { expect, test } from 'vitest';
import { Riemann as R } from '.';

const cuadrado = (x: number) => x * x;

// With 6 pieces the width is 0.5 and the left squares add up to 13.75, hence 6.875. Simpson with 2
// pieces gives (0 + 4·2.25 + 9)/3·1.5 = 9. The name 'constructor' is inherited by every plain
// object, so it must not pass for a method and falls back to the left ends.
test.each([
  ['izq', 6, 6.875],
  ['der', 6, 11.375],
  ['medio', 6, 8.9375],
  ['trapecio', 6, 9.125],
  ['infimo', 6, 6.875],
  ['supremo', 6, 11.375],
  ['simpson', 2, 9],
  ['constructor', 100, 8.86545],
] as const)('x² from 0 to 3, %s', (metodo, n, suma) => {
  const r = R.riemann(cuadrado, 0, 3, n, metodo);
  expect(r.suma).toBeCloseTo(suma, 12);
  expect(r.rects).toHaveLength(n);
  expect(r.metodo).toBe(metodo === 'constructor' ? 'izq' : metodo);
});

test('pieces are rounded, may run backwards and end exactly at b', () => {
  expect(R.riemann(cuadrado, 0, 3, 2.6).n).toBe(3);
  // as the fields of a plot hand them over
  expect(R.riemann(cuadrado, '0', '3', '6')).toMatchObject({ suma: 6.875, a: 0, b: 3, n: 6 });
  // Width −1 times the left height f(1) = 1: the sign comes from the width alone.
  expect(R.riemann((x) => x, 1, 0, 1)).toMatchObject({ suma: -1, ancho: -1 });
  expect(R.riemann(cuadrado, 2, 2, 5)).toMatchObject({ rects: [], suma: 0, vacio: true });
  expect(R.riemann(cuadrado, 0, 1, 1, 'supremo').rects).toEqual([{ x0: 0, x1: 1, y: 1, xm: 1 }]);
  // 0.1 + 3·((0.7 − 0.1)/3) is past 0.7
  for (const m of ['der', 'trapecio', 'simpson', 'infimo']) {
    // A last end past 0.7 would make the root NaN and the sum would throw. Only even n are tried
    // because Simpson refuses the odd ones.
    for (let n = 2; n < 60; n += 2)
      expect(R.riemann((x) => Math.sqrt(0.7 - x), 0.1, 0.7, n, m).suma).toBeGreaterThan(0);
  }
  expect(R.integralFina(Math.sin, 0, Math.PI)).toBeCloseTo(2, 12);
});

// 0.4 rounds to 0 pieces, and an empty field counts as no number instead of 0. The pole at 1/3 is
// the far end b, which Simpson evaluates apart from the left heights.
test.each([
  [() => R.riemann(cuadrado, 0, 1, 0.4), 'El número de partes tiene que ser 1 o más.'],
  [() => R.riemann(cuadrado, 0, 1, 20001), 'Veinte mil partes son demasiadas para dibujarlas: baja el número.'],
  [() => R.riemann(cuadrado, 0, 1, 5, 'simpson'), 'necesita un número PAR de partes; tienes 5.'],
  [() => R.riemann(cuadrado, '', 1, 5), 'Los extremos del intervalo tienen que ser números.'],
  [() => R.riemann((x) => 1 / x, 0, 1, 4), 'La función no se pudo calcular en x = 0.'],
  [() => R.riemann((x) => 1 / (x - 1 / 3), -1 / 3, 1 / 3, 2, 'simpson'), 'en x = 0.333333.'],
  [() => R.suma([1, 2], [1, 2, 3]), 'No se puede sumar un vector de 2 componentes con uno de 3: escriba'],
  [() => R.punto([1, 2], [1, 2, 3]), 'Para el producto punto'],
  [() => R.anguloEntre([0, 0], [1, 2]), 'El vector nulo no forma ángulo con nada.'],
  [() => R.unitario([0, 0]), 'El vector nulo no tiene dirección'],
])('refusal %#', (falla, mensaje) => {
  expect(falla).toThrow(expect.objectContaining({ name: 'RiemannError', message: expect.stringContaining(mensaje) }));
});

test('angles keep their digits at any scale', () => {
  expect(R.anguloEntre([1, 0], [0, 1])).toBe(90);
  expect(R.anguloEntre([3, 1], [9, 3])).toBeLessThan(1e-13);
  // Squaring 1e-200 would underflow to 0; both vectors are brought to length 1 first, which leaves
  // an angle of 1e-10 radians.
  expect(R.anguloEntre([1e-200, 0], [1e-200, 1e-210])).toBeCloseTo((1e-10 * 180) / Math.PI, 20);
  expect(R.analizaVector([0, -1]).angulo).toBe(270);
  // The tiny negative angle plus 360 rounds to 360 itself, which the remainder brings back to 0.
  expect(R.analizaVector([1, -1e-20]).angulo).toBe(0);
  expect(R.analizaVector([-0, 0])).toMatchObject({ modulo: 0, angulo: 0 });
  const { alfa, beta, gamma } = R.analizaVector([1, 1, 1]);
  for (const g of [alfa, beta, gamma]) expect(g).toBeCloseTo(54.735610317245346, 12);
  expect(R.analizaVector([0, 0, 0])).toEqual({ componentes: [0, 0, 0], modulo: 0, dim: 3 });
  expect(R.cruz3([1, 0, 0], [0, 1, 0])).toEqual([0, 0, 1]);
});

test('arrows have a head in the units of the data', () => {
  // The head measures 0.13·10 = 1.3, so the shaft ends at 8.7 and the barbs stand 0.42·1.3 = 0.546
  // to each side.
  const { astil, punta } = R.flecha(0, 0, 10, 0);
  expect([...astil, ...punta].flat().map((x) => Number(x.toFixed(12)))).toEqual([
    0, 0, 8.7, 0, 10, 0, 8.7, 0.546, 8.7, -0.546,
  ]);
  // A head of 20 is cut to half the arrow's length, 5.
  expect(R.flecha(0, 0, 10, 0, 20).astil[1]).toEqual([5, 0]);
  // What counts as no length is relative to the coordinates, so a tiny arrow keeps its head.
  expect(R.flecha(0, 0, 1e-13, 0).punta).toHaveLength(3);
  expect(R.flecha(2, 3, 2, 3).punta).toEqual([]);
});

// '1e-3' is split at its minus sign, and the leftover '1e' is no term. In '3--4i' and '3+' a sign
// belongs to no term, so the joined terms differ from the text.
test.each([
  ['3-4i', [3, -4]],
  [' 2 j', [0, 2]],
  ['5', [5, 0]],
  ['-i', [0, -1]],
  ['−3+4i', [-3, 4]],
  ['3−4i', [3, -4]],
  ['3,5+2i', [3.5, 2]],
  ['1+2+3i', [3, 3]],
  ['3+-4i', [3, -4]],
  ['i2', [0, 2]],
  ['', null],
  ['abc', null],
  ['1e-3', null],
  ['3i4', null],
  ['3--4i', null],
  ['3+', null],
  ['0x10', null],
])('the complex number «%s»', (texto, z) => {
  expect(R.unComplejo(texto)).toEqual(z);
});

test('lists tell what they could not read', () => {
  expect(R.leeComplejos('3+4i; -2+i\nx')).toEqual({
    z: [
      { re: 3, im: 4, txt: '3+4i' },
      { re: -2, im: 1, txt: '-2+i' },
    ],
    malos: ['x'],
  });
  // Here 1e-3 is read, unlike among the complex numbers, since no sign splits it. '1,5, 2' has
  // both a comma between digits and a comma before a blank, so it is listed as unread and also
  // gets a hint.
  const { v, malos, dudas } = R.leeVectores('3,4; −2,3\n1,2,3;1 2;1.5, 2;1e-3 2; 1,5, 2; 7; 1 2 3 4; 1,x;');
  expect(v).toEqual([
    [3, 4],
    [-2, 3],
    [1, 2, 3],
    [1, 2],
    [1.5, 2],
    [0.001, 2],
  ]);
  expect(malos).toEqual(['1,5, 2', '7', '1 2 3 4', '1,x']);
  expect(dudas).toEqual([expect.stringContaining('La coma de «1,5, 2» es ambigua')]);
});
