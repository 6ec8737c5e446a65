import { expect, test } from 'vitest';
import { conMotor, logra } from '../motor.prueba';
import { vale } from '../vale.prueba';

const EN = { x: 2.3, y: 0.7, a: 1.9, b: 3.1 };

conMotor('algebra of one expression', () => {
  // The question and the answer are worth the same to the sheet, which knows nothing of the engine.
  test.each([
    ['simplificar', '(x**2 - 5*x + 6)/(x**2 - 4)', '(x - 3)/(x + 2)'],
    ['simplificar', '1/x - 1/(x + 1)', '1/(x*(x + 1))'],
    ['simplificar', '1/x + 1/(x + 1)', '(2*x + 1)/(x*(x + 1))'],
    ['simplificar', 'x**2 - 4', '(x - 2)*(x + 2)'],
    ['simplificar', 'sqrt(3 + 2*sqrt(2))', '1 + sqrt(2)'],
    ['simplificar', 'sqrt(20*x**3)', '2*x*sqrt(5*x)'],
    ['simplificar', 'cbrt(8*x**3)', '2*x'],
    ['simplificar', 'sin(x)**2/(1 - cos(x))', 'cos(x) + 1'],
    ['simplificar', '(sin(x) + cos(x))**2', 'sin(2*x) + 1'],
    ['desarrollar', '(x - 2)*(x + 3)**2', 'x**3 + 4*x**2 - 3*x - 18'],
    ['factorizar', '6*x**3 + 11*x**2 - 3*x - 2', '(x + 2)*(2*x - 1)*(3*x + 1)'],
    ['factorizar', 'a*x + a*y + b*x + b*y', '(a + b)*(x + y)'],
    ['factorizar', 'x**2 + x - 1', '(x + (1 - sqrt(5))/2)*(x + (1 + sqrt(5))/2)'],
    ['cancelar', '(x**3 - 1)/(x - 1)', 'x**2 + x + 1'],
    ['juntar', 'x/(x - 1) + 2/(x**2 - 1)', '(x**2 + x + 2)/((x - 1)*(x + 1))'],
    ['racionalizar', '1/(sqrt(3) - sqrt(2))', 'sqrt(2) + sqrt(3)'],
    ['racionalizar', '2/cbrt(4)', 'cbrt(2)'],
    ['trig', 'sin(x)**4 - cos(x)**4', '-cos(2*x)'],
    ['expandir_trig', 'tan(a + b)', '(tan(a) + tan(b))/(1 - tan(a)*tan(b))'],
    ['fracciones_parciales', '(x**3 + 1)/(x**2 - 4)', 'x + 9/(4*(x - 2)) + 7/(4*(x + 2))'],
    ['fracciones_parciales', '(x**3 - 8)/(x - 2)', 'x**2 + 2*x + 4'],
  ])('%s %s', async (operacion, expresion, texto) => {
    const r = await logra({ operacion, expresion, variable: 'x' });
    expect(r.texto).toBe(texto);
    expect(vale(r.texto, EN)).toBeCloseTo(vale(expresion, EN), 9);
    expect(r.pasos.length).toBeGreaterThan(1);
  });

  test.each([
    ['Mod(x**3 - 1, x - 2)', '7'],
    ['quo(x**3 - 1, x - 2)', 'x**2 + 2*x + 4'],
    ['Mod(17, 5)', '2'],
  ])('%s divides polynomials, and numbers as ever', async (expresion, texto) => {
    expect((await logra({ operacion: 'simplificar', expresion, variable: 'x' })).texto).toBe(texto);
  });

  test('a quotient without common factors says what the division gives', async () => {
    const r = await logra({ operacion: 'simplificar', expresion: '(x**2 + 1)/(x - 1)', variable: 'x' });
    expect(r.pasos[1]).toMatchObject({ nombre: 'División de polinomios', latex: expect.stringContaining('resto } 2') });
  });

  test('what is typed stands in the first step, not what it comes to', async () => {
    const { pasos } = await logra({ operacion: 'racionalizar', expresion: '1/sqrt(2)' });
    expect(pasos.map((p) => p.latex)).toEqual([
      '\\frac{1}{\\sqrt{2}}',
      '\\frac{\\sqrt{2}}{\\sqrt{2}}',
      '\\frac{\\sqrt{2}}{2}',
    ]);
  });

  test('a question with decimals is answered with decimals, and shown with a comma', async () => {
    const r = await logra({ operacion: 'desarrollar', expresion: '0.5*(x + 0.2)**2' });
    expect(r).toMatchObject({ texto: '0.5*x**2 + 0.2*x + 0.02', latex: '0{,}5 x^{2} + 0{,}2 x + 0{,}02' });
    const { latex } = await logra({ operacion: 'desarrollar', expresion: '20*(1.05**x + 3)' });
    expect(latex).toBe('20 \\cdot 1{,}05^{x} + 60');
  });

  test.each([
    ['√x·√x + cos 2x', 'x + cos(2*x)'],
    ['sen²x', 'sin(x)**2'],
    ['2|x - 1|', '2*abs(x - 1)'],
    ['(n + 1)!/n!', 'n + 1'],
    ['1/2x', '1/(2*x)'],
  ])('reads %s as it is written by hand', async (expresion, texto) => {
    expect((await logra({ operacion: 'simplificar', expresion, variable: 'x' })).texto).toBe(texto);
  });

  test('a division with its remainder; as many digits as asked', async () => {
    const division = await logra({ operacion: 'division_polinomios', expresion: 'x**3 - 2*x + 1', divisor: 'x - 2' });
    expect(division.texto).toBe('cociente = x**2 + 2*x + 2, resto = 5');
    expect((await logra({ operacion: 'aproximar', expresion: 'pi', cifras: '30' })).texto).toBe(
      '3.14159265358979323846264338328',
    );
  });
});
