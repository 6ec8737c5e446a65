import { expect, test } from 'vitest';
import type { P2 } from '../../kits/plano/tipos';
import { ASINTOTAS } from '../../math/curvas/funciones/asintotas.prueba';
import type { ChipLab } from '../../regions/lab';
import { conMotor } from '../../workers/sympy/motor.prueba';
import { resultadoExacto } from '../comun/motor.prueba';
import { resultado } from '../comun/revisa.prueba';
import '.';

type Campos = Record<string, string | number>;

/** What the chips say, by their labels. */
function chips(pestana: string, campos: Campos): Record<string, string> {
  const { resultados = [], error } = resultado('lab-calculo', pestana, campos);
  return Object.fromEntries([
    ...resultados.map((c) => [c.rot, String(c.tex ?? c.txt)] as const),
    ...(error ? [['error', error] as const] : []),
  ]);
}

test.each<[campos: Campos, limite: string, veredicto: string]>([
  [{ lf: 'sin(x)/x', lc: 0 }, '= 1', 'el límite existe'],
  [{ lf: '1/x', lc: 0 }, 'no existe', '−∞ por la izquierda y +∞ por la derecha: asíntota vertical'],
  [{ lf: '1/x^2', lc: 0 }, '= +\\infty', 'crece sin cota por los dos lados'],
  [{ lf: '1/x', lc: 0, lado: 'izquierda' }, '= -\\infty', 'límite por la izquierda: −∞'],
  [{ lf: 'ln(x)', lc: 0 }, '= -\\infty', 'solo tiene sentido el límite por la derecha, y ahí crece sin cota'],
  [{ lf: 'ln(x)', lc: '-oo' }, 'no existe', 'f no está definida para x grandes con ese signo'],
  [{ lf: 'x^x', lc: '-oo' }, 'no existe', 'f no está definida para x grandes con ese signo'],
  [{ lf: 'sinh(x)/(e^x - 1)', lc: 'oo' }, '= 0{,}5', 'La recta y = 0,5 es'],
  [{ lf: '(e^x)^(1/x)', lc: 'oo' }, '= 2{,}71828', 'se estabiliza'],
  [{ lf: 'x^x*e^x', lc: 'oo' }, '= +\\infty', 'crece sin cota'],
  [{ lf: 'x^x/e^(-x)', lc: 'oo' }, '= +\\infty', 'crece sin cota'],
  [{ lf: 'sqrt(1000 - x)', lc: 'oo' }, '= \\text{?}', 'la tabla no basta para decidir'],
  [{ lf: 'sqrt(x)', lc: 0 }, '= 0', 'solo tiene sentido el límite por la derecha, que vale 0'],
  [{ lf: 'floor(x)', lc: 1 }, 'no existe', 'los límites laterales son distintos (0 y 1)'],
  [{ lf: '1e-6*abs(x)/x', lc: 0 }, 'no existe', 'los límites laterales son distintos'],
  [{ lf: '(2x^2 + 1)/(x^2 - 3)', lc: 'oo' }, '= 2', 'La recta y = 2 es asíntota horizontal.'],
  [{ lf: 'e^x', lc: '−∞' }, '= 0', 'el límite es 0'],
  [{ lf: '(e^x - 1 - x)/x^2', lc: 0 }, '= 0{,}5', 'el límite existe'],
  [{ lf: 'x^(1/x)', lc: 'oo' }, '= 1', 'La recta y = 1 es'],
  [{ lf: 'x/sin(1/x)', lc: 0 }, 'no existe', 'el límite no existe (oscila)'],
  [{ lf: 'ln(x)*e^x', lc: '-oo' }, 'no existe', 'f no está definida para x grandes con ese signo'],
  [{ lf: 'tan(x)', lc: 'pi/2' }, '\\frac{\\pi}{2}', 'asíntota vertical'],
])('the limit of %o', (campos, limite, veredicto) => {
  const r = chips('limite', campos);
  expect(r.límite).toContain(limite);
  expect(r.veredicto).toContain(veredicto);
});

test.each(ASINTOTAS)('the study of %s draws its asymptotes', (af, verticales, rectas) => {
  const { objetos = [] } = resultado('lab-calculo', 'analisis', { af, aa: -10, ab: 10 });
  const rayas = objetos.flatMap((o) => (o.id?.startsWith('as') && o.tipo === 'linea' ? [o.pts as P2[]] : []));
  const [derechas, otras] = [rayas.filter(([p, q]) => p![0] === q![0]), rayas.filter(([p, q]) => p![0] !== q![0])];
  expect(derechas.map(([p]) => p![0])).toEqual(verticales.map((x) => expect.closeTo(x, 5)));
  const en = otras.map(([p, q]) => [
    (q![1] - p![1]) / (q![0] - p![0]),
    p![1] - (p![0] * (q![1] - p![1])) / (q![0] - p![0]),
  ]);
  expect(en).toEqual(rectas.map((r) => r.map((v) => expect.closeTo(v, 5))));
});

test.each<[lf: string, lado: string, dice: string | undefined]>([
  ['abs(x)/x', 'derecha', 'a −1 y por la derecha a 1: discontinuidad de salto'],
  ['5 + abs(x)/x', 'izquierda', 'a 4 y por la derecha a 6: discontinuidad de salto'],
  ['e^(1/x)', 'izquierda', 'por la derecha crece sin cota'],
  ['sin(3x)/x', 'izquierda', 'discontinuidad evitable'],
  ['x*ln(x)', 'derecha', 'discontinuidad evitable'],
])('where %s has no value the limit from the %s is not all there is', (lf, lado, dice) =>
  expect(chips('limite', { lf, lc: 0, lado })['f(c)']).toContain(dice),
);

test('what a slow column leaves open is not called missing', () => {
  expect(chips('limite', { lf: '1/ln(x)', lc: 0 }).veredicto).not.toContain('no existe');
});

test.each<[af: string, aa: number | string, ab: number | string, dice: Record<string, string | undefined>]>([
  ['x^3 + 1', -1, 2, { 'crece en': '[−1; 2]', 'constante en': undefined, 'puntos de inflexión': '(0; 1)' }],
  [
    '12x^5 - 135x^4 + 580x^3 - 1170x^2 + 1080x + 100',
    -6,
    6,
    { 'máximos relativos': '(1; 467)', 'mínimos relativos': '(2; 444)' },
  ],
  ['(x^2 + 6x + 9)/(x + 3)', -6, 6, { 'sin valor en': 'x = −3', 'puntos de inflexión': undefined }],
  ['(x^2 - 1)/(x - 1)', -3, 3, { '∩ hacia abajo en': undefined, 'asíntota oblicua': undefined }],
  ['x(3 - 0,5x)', -3, 9, { 'corta al eje x': 'x = 0, x = 6', 'máximos relativos': '(3; 4,5)' }],
  ['x^3/x', -3, 3, { 'mínimos relativos': undefined, 'decrece en': '[−3; 0)', 'corta al eje x': 'no lo corta' }],
  ['x - sin(x)', 0, 7, { 'crece en': '[0; 7]', 'constante en': undefined, 'corta al eje x': 'x = 0' }],
  ['e^(1/x)', -10, 20, { 'corta al eje x': 'no lo corta' }],
  ['x + abs(x - 0,2) + 1,1', -3, 2, { 'constante en': '[−3; 0,2]', 'mínimos relativos': undefined }],
  ['x*abs(x^2 - 4)', -3, 3, { 'puntos de inflexión': '(0; 0)' }],
  ['(x - 1)^3*abs(x - 1)', -1, 4, { 'máximos relativos': undefined, 'crece en': '[−1; 4]' }],
  ['(x - 1)^2*abs(x - 1) + abs(x^2 - 3)', -1, 1.5, { '∩ hacia abajo en': '[2/3; 4/3]' }],
  ['sqrt(x)*sqrt(x)', -5, 5, { dominio: '[0; 5]', simetría: undefined }],
  ['ln(x)*e^x', -5, 5, { dominio: '(0; 5]', 'asíntota horizontal': undefined }],
  [
    'abs(x - 2)*cbrt(x + 1)',
    -2,
    40,
    { 'derivable en': '[−2; −1) ∪ (−1; 2) ∪ (2; 40]', 'puntos de inflexión': '(−1; 0)' },
  ],
  ['tan(1 - x) + e^(3x)', 5, 9, { 'asíntotas verticales': 'x = 5,7124; x = 8,854', 'mínimos relativos': undefined }],
  ['tanh(x)', -15, 15, { 'crece en': '[−15; 15]', 'constante en': undefined }],
])('the study of %s from %s to %s', (af, aa, ab, dice) => {
  const r = chips('analisis', { af, aa, ab });
  expect(r.error).toBeUndefined();
  expect(Object.fromEntries(Object.keys(dice).map((k) => [k, r[k]]))).toEqual(dice);
});

test.each<[af: string, at: string, as: string, secante: string | undefined, tangente: string]>([
  ['x^3 - 3x', '1.5', '2', '6{,}25', '3{,}75'],
  ['x^3 - 3x', '1.5', '1.5', undefined, '3{,}75'],
  ['1e-9*x^2', '1', '', undefined, '2\\times 10^{\\text{−}9}'],
  ['abs(x)', '0', '1', '1', 'no hay: en x = 0 f no es derivable'],
  ['abs(x^2 - 4)', '2', '', undefined, 'no hay: en x = 2 f no es derivable'],
  ['sqrt(abs(x))', '0', '', undefined, 'no hay: en x = 0 f no es derivable'],
  ['sqrt(x)', '0', '', undefined, 'no hay: en x = 0 f no es derivable'],
  ['cbrt(x - 1)', '1', '', undefined, 'no tiene: en x = 1 la tangente es vertical, y f no es derivable'],
  ['x^3 - 3x', '1', '', undefined, '0'],
  ['(x^2 + 1)/x', '-1', '', undefined, '0'],
  ['x^2 + 1000000', '0', '', undefined, '0'],
  ['1e-9*x^2', '0', '', undefined, '0'],
  ['cos(50x)', '0', '', undefined, '0'],
])('the slope of %s at %s', (af, at, as, secante, tangente) => {
  const r = chips('analisis', { af, at, as });
  expect([r['de la secante'], r['de la tangente']]).toEqual([secante, tangente]);
});

test('sums', () => {
  expect(chips('sumatoria', { sk: 'k', sa: 1, sb: 10 })).toMatchObject({
    términos: '10',
    'promedio del término': '5{,}5',
  });
  expect(chips('sumatoria', { sk: '1/k', sa: 0, sb: 3 }).error).toBe('El término no está definido en k = 0.');
  expect(chips('sumatoria', { sk: 'k', sa: '2^60', sb: '2^60 + 5000' }).error).toContain('Los índices');
  expect(chips('sumatoria', { sk: '1', sa: 0, sb: 100_000 }).términos).toBe('100001');
  expect(chips('sumatoria', { sk: '1', sa: 0, sb: 100_001 }).error).toContain('Más de cien mil términos');
});

test.each<[P: string, Q: string, asintotas: string | undefined, huecos?: string]>([
  ['x^2 - 1', 'x^2 - 3x + 2', 'x = 2', '(1; −2)'],
  ['x - 1', '(x - 1)^3', 'x = 1'],
  ['1e-9', 'x - 1', 'x = 1'],
  ['x^3 - 3x + 2', 'x^2 - 2x + 1', undefined, '(1; 3)'],
  ['1', '(x^2 - 4)^2', 'x = −2, x = 2'],
  ['1', 'x^2 + 1', 'ninguna en [−12, 12]: Q no se anula ahí'],
])('(%s)/(%s) breaks where it does', (P, Q, asintotas, huecos) => {
  const r = chips('fracciones', { P, Q });
  expect(r['asíntotas verticales']).toBe(asintotas);
  expect(r['huecos (P y Q se anulan a la vez)']).toBe(huecos);
});

test('a quotient that cannot be read is told by its part', () => {
  expect(chips('fracciones', { P: 'x +', Q: 'x' }).error).toMatch(/^numerador P\(x\): /);
});

test.each<[h: string, x0: number | string, iter: number, fin: string, pasos?: string]>([
  ['x^2 - 2', 1, 20, 'alcanzada: ', '6'],
  ['(x - 1)^2', 2, 50, 'alcanzada, pero lineal (raíz múltiple): '],
  ['(x - 1)^2', 2, 20, 'No convergió en 20 iteraciones: '],
  ['atan(x)', 2, 20, 'Diverge: ', '3'],
  ['x^2 + 1', 0, 20, 'f′(xₙ) ≈ 0: ', '0'],
  ['sqrt(x)', 0, 20, 'f o f′ no están definidas en x = 0.'],
  // the textbook's endless 0, 1, 0, 1…
  ['x^3 - 2x + 2', 0, 20, '|xₙ₊₁ − xₙ| sigue siendo 1.'],
  ['1/(2*pi*1000*x) - 50', '1e-6', 20, 'alcanzada: '],
  ['1e-14*(x^2 - 2)', 1.2, 20, 'alcanzada: '],
])('Newton on %s from %s in %i steps', (h, nx0, iter, fin, pasos) => {
  const r = chips('newton', { h, nx0, iter });
  expect(r.convergencia ?? r.aviso).toContain(fin);
  if (pasos) expect(r.iteraciones).toBe(pasos);
});

test.each([
  ['x^2 - 2', 'raíz'],
  ['x^2 + 1', 'última aproximación'],
])('the last point of Newton on %s is called «%s» in the drawing too', (h, nombre) => {
  const { objetos = [] } = resultado('lab-calculo', 'newton', { h, nx0: 1 });
  expect(objetos.find((o) => o.id === 'raiz')?.nombre).toBe(nombre);
});

test.each([
  [0, 1, 'área que suma'],
  [1, 0, 'área que resta'],
])('from %i to %i what lies below x^2 is an «%s»', (na, nb, nombre) => {
  const { objetos = [] } = resultado('lab-calculo', 'integral', { nf: 'x^2', na, nb, nmet: 'nada' });
  expect(objetos.flatMap((o) => (o.nombre?.startsWith('área') ? [o.nombre] : []))).toEqual([nombre]);
});

test('a polynomial through points, in both forms, and what a drag writes', () => {
  const P = '\\frac{7}{6}x^{3} - 5x^{2} + \\frac{35}{6}x + 1';
  for (const iforma of ['lagrange', 'newton']) {
    expect(chips('interpolacion', { iforma, ix: 1.5 })).toMatchObject({ 'P(x)': P, 'P(1,5)': '2{,}4375' });
  }
  expect(chips('interpolacion', { ixs: '1, 1', iys: '2, 3' }).error).toContain('abscisas repetidas');
  expect(chips('interpolacion', { imodo: 'runge', irn: 11 })).toMatchObject({
    'error con nodos equiespaciados': '1{,}916',
    'error con nodos de Chebyshev': '0{,}1092',
  });
});

test.each<[campos: Campos, rot: string, valor: string]>([
  [{ tf: 'sin', tn: 5 }, 'polinomio de orden 5', 'x - \\frac{1}{6}x^{3} + \\frac{1}{120}x^{5}'],
  [{ tf: 'ln(1+x)', tx: 2 }, 'ojo', 'x cae fuera de donde la serie converge'],
  [{ tf: 'otra', tg: 'e^(-x^2)', tn: 8 }, 'polinomio de orden 8', '- \\frac{1}{6}x^{6} + \\frac{1}{24}x^{8}'],
  [{ tf: 'otra', tg: '1/(1+x^2)', tn: 8 }, 'polinomio de orden 8', '- x^{6} + x^{8}'],
  [{ tf: 'otra', tg: 'x*abs(x)', tn: 3 }, 'error', 'La segunda derivada no existe en x = 0'],
  [{ tf: 'otra', tg: 'abs(x)', tn: 3 }, 'error', 'La primera derivada no existe en x = 0'],
])('Taylor of %o', (campos, rot, valor) => {
  expect(chips('taylor', campos)[rot]).toContain(valor);
});

test.each<[campos: Campos, integral: string, mas: Campos]>([
  [{ nf: 'x^2', na: 0, nb: 3, nmet: 'simpson', nn: 6 }, '= 9', { 'suma (Simpson)': '9' }],
  [{ nf: '1/x', na: 0, nb: 1 }, '= \\infty', { 'qué pasa': expect.stringContaining('DIVERGE') as unknown as string }],
  [{ nf: '1/x', na: -1, nb: 1 }, '\\text{no existe}', {}],
  [{ nf: 'sin(x)', na: 0, nb: '2pi', nmet: 'trapecio' }, '= 0', { 'área total': '4', 'suma (trapecios)': '0' }],
])('the integral of %o', (campos, integral, mas) => {
  const r = chips('integral', campos);
  expect(r.integral).toContain(integral);
  expect(r).toMatchObject(mas);
});

test('other poles in sight do not flatten the curve of a limit', () => {
  const { y0, y1 } = resultado('lab-calculo', 'limite', { lf: 'tan(3x)/x', lc: 0 }).vista!;
  expect([y0 > -20, y0 < 3, y1 > 3, y1 < 20]).toEqual([true, true, true, true]);
});

test.each([
  ['limite', { lf: '|x|/x', lc: 0, lado: 'derecha' }, ['0 < x - 0 < \\delta', 'por la derecha']],
  ['limite', { lf: 'x + 1', lc: -2, lado: 'izquierda' }, ['2 - x < \\delta', 'por la izquierda']],
  ['limite', { lf: 'x + 1', lc: 2 }, ['|x - 2| < \\delta', 'por los dos lados']],
  ['analisis', { af: 'cbrt(x)' }, ['f′ no se anula', 'En x = 0 no hay f″']],
  ['analisis', { af: 'x*|x|' }, ["f'(0) = 0", 'En x = 0 no hay f″']],
  ['analisis', { af: 'x^3' }, ["f'(0) = 0", "f''(x) = 0"]],
  ['analisis', { af: '1/x' }, ['f″ solo cambia de signo donde la curva se rompe']],
  ['analisis', { af: 'x^2' }, ['f″ no cambia de signo dentro del dominio']],
  ['interpolacion', { imodo: 'runge' }, ['más cuantos más nodos']],
  ['interpolacion', { imodo: 'runge', irf: 'sen(x)' }, ['el polinomio no se dispara']],
  ['interpolacion', { imodo: 'runge', irf: 'x^2' }, ['el polinomio no se dispara']],
] as const)('the steps of %s with %o tell what is so there', (pestana, campos, dicen) => {
  const { pasos = [] } = resultado('lab-calculo', pestana, campos);
  const texto = pasos.map((p) => `${p.txt} ${p.tex} ${p.nota}`).join(' ');
  for (const dice of dicen) expect(texto).toContain(dice);
});

test('a multiple root is said to be as good as the last step', () => {
  expect(resultado('lab-calculo', 'newton', { h: '(x - 1)^2', nx0: 2, iter: 50 }).nota).toContain('3×10⁻⁸');
  expect(resultado('lab-calculo', 'newton').nota).toBeUndefined();
});

conMotor('with the algebra engine', () => {
  test.each<[campos: Campos, limite: string | undefined, clase: string]>([
    [{ lf: 'ln(x)', lc: '-oo' }, undefined, 'bad'],
    [{ lf: 'sqrt(x)', lc: '-oo' }, undefined, 'bad'],
    [{ lf: '1/x', lc: 0 }, 'no existe', 'bad'],
    [{ lf: 'ln(x)', lc: 0 }, '= -\\infty', 'warn'],
    [{ lf: 'sin(x)^2/ln(1 + x)', lc: 'oo' }, '= 0', 'ok'],
    [{ lf: 'floor(x)^(1/x)', lc: 4 }, 'no existe', 'bad'],
  ])('the exact limit of %o says what the verdict says', async (campos, limite, clase) => {
    const { resultados = [] } = await resultadoExacto('lab-calculo', 'limite', campos);
    const de = (rot: string): ChipLab | undefined => resultados.find((c) => c.rot === rot);
    const exacto = de('límite exacto (SymPy)');
    if (limite) expect(exacto).toMatchObject({ tex: expect.stringContaining(limite) as unknown, clase });
    else expect(exacto).toBeUndefined();
    expect(de('veredicto')?.clase).toBe(clase);
  });
});
