import { expect, test } from 'vitest';
import type { Exito } from '../tipos';
import { conSusNumeros } from './en-numeros';

const solucion = (latex: string, valor: number | null, exacta: string, vuelta?: number): Exito =>
  ({
    ok: true,
    latex,
    texto: `x = ${exacta}`,
    variable: 'x',
    soluciones: [{ x: valor }],
    exactas: [{ x: exacta }],
    ...(vuelta && { vueltas: [vuelta] }),
  }) as unknown as Exito;

const TAU = 2 * Math.PI;

test.each([
  [solucion('x = \\sqrt{2}', Math.SQRT2, 'sqrt(2)'), 'x = \\sqrt{2} \\approx 1{,}41421'],
  [solucion('x = \\log_{3}5', 1.4649735, 'ln(5)/ln(3)'), 'x = \\log_{3}5 \\approx 1{,}46497'],
  [
    solucion('x = \\frac{\\pi}{6} + 2 \\pi n', Math.PI / 6, 'pi/6', TAU),
    'x = \\frac{\\pi}{6} + 2 \\pi n = 30° + 360° n',
  ],
  [solucion('x = \\frac{7}{3}', 7 / 3, '7/3'), null],
  [solucion('x = 2 n', 0, '0', 2), null],
  [solucion('x \\approx 1{,}5', 1.5, '1.5'), null],
  [solucion('x = - i', null, '-i'), null],
])('%o', (r, latex) => {
  expect(conSusNumeros(r)?.latex ?? null).toBe(latex);
});

test('the same in words', () => {
  expect(conSusNumeros(solucion('x = \\sqrt{2}', Math.SQRT2, 'sqrt(2)'))?.dicho).toBe('x = sqrt(2) ≈ 1.41421');
});

test('an angle is told in degrees too', () => {
  const alfa = Math.atan(0.75);
  expect(conSusNumeros(solucion('x = \\arctan{0{,}75}', alfa, 'atan(3/4)'), true)).toMatchObject({
    latex: 'x = \\arctan{0{,}75} \\approx 0{,}643501 = 36{,}8699°',
  });
  expect(conSusNumeros(solucion('x = 0{,}523599', Math.PI / 6, '0.523598775598299'), true)).toMatchObject({
    latex: 'x = 0{,}523599 = 30°',
  });
});
