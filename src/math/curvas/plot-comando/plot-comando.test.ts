import { expect, test } from 'vitest';
import type { TrazoGrafica } from '../../../core/ajenos';
import { GRAFICAS } from '../../formulas/catalogo-comandos/areas/graficas';
import { PlotComando } from '.';
import { numero } from './numero';
import { letras, ponParentesis } from './parentesis';
import { radioDeCircunferencia } from './ventana';

const PI = Math.PI;

/** What a curve says beyond a blank one. */
const corta = ({ tipo, expr, expr2, datos, variable, t0, t1, n, label, color, style, grosor }: TrazoGrafica) =>
  Object.fromEntries(
    Object.entries({
      expr,
      expr2,
      datos,
      variable: variable === 'x' ? '' : variable,
      t0,
      t1,
      n,
      label,
      color,
      style: style === 'solid' ? '' : style,
      grosor: grosor === 2.2 ? 0 : grosor,
      tipo,
    }).filter(([, v]) => v !== '' && v !== null && v !== 0),
  );

test('curves as people write them', () => {
  const casos: [string, Record<string, unknown>][] = [
    ['sin(x)', { tipo: 'fx', expr: 'sin(x)' }],
    ['y = x^2 - 5x + 6', { tipo: 'fx', expr: 'x^2 - 5x + 6' }],
    ['h(t) = 20t - 4.9t^2', { tipo: 'fx', expr: '20t - 4.9t^2', variable: 't' }],
    ['20 t', { tipo: 'fx', expr: '20 t', variable: 't' }],
    ["f'(x) - g'(x)", { tipo: 'fx', expr: "f'(x) - g'(x)" }],
    ['x = y^2 - 1', { tipo: 'gy', expr: 'y^2 - 1', variable: 'y' }],
    ['x = 2', { tipo: 'vline', expr: '2' }],
    ['y = -1,5', { tipo: 'hline', expr: '-1.5' }],
    ['20t - 4,9t^2', { tipo: 'fx', expr: '20t - 4.9t^2', variable: 't' }],
    ['sen 0,5x', { tipo: 'fx', expr: 'sen(0.5x)' }],
    ['x^2 [0,5; 2,5]', { tipo: 'fx', expr: 'x^2', t0: 0.5, t1: 2.5 }],
    ['x^2 [0,5, 2,5]', { tipo: 'fx', expr: 'x^2', t0: 0.5, t1: 2.5 }],
    ['area: 0,5x^2 [0, 2]', { tipo: 'area', expr: '0.5x^2', expr2: '0', t1: 2 }],
    ['area: 0,5x^2, 1,5x', { tipo: 'area', expr: '0.5x^2', expr2: '1.5x' }],
    ['(1,5cos t, 2sen t)', { tipo: 'param', expr: '1.5cos(t)', expr2: '2sen(t)', variable: 't', t1: 2 * PI }],
    ['campo: -0,5y, x', { tipo: 'campo', expr: '-0.5y', expr2: 'x' }],
    ['y = mx + 1,5', { tipo: 'fx', expr: 'mx + 1.5' }],
    ['r = 0,5aθ', { tipo: 'polar', expr: '0.5aθ', variable: 'θ', t1: 2 * PI }],
    ['xy + y = 4', { tipo: 'implicita', expr: 'xy + y = 4' }],
    ['xy = 4', { tipo: 'implicita', expr: 'xy = 4' }],
    ['yx = -2,5', { tipo: 'implicita', expr: 'yx = -2.5' }],
    ['r = 2 sen 3θ', { tipo: 'polar', expr: '2 sen(3θ)', variable: 'θ', t1: 2 * PI }],
    ['r = 1+cos α', { tipo: 'polar', expr: '1+cos(α)', variable: 'α', t1: 2 * PI }],
    ['r = a(1+sen 2φ)', { tipo: 'polar', expr: 'a(1+sen(2φ))', variable: 'φ', t1: 2 * PI }],
    ['(1,5, 2)', { tipo: 'puntos', datos: '1.5, 2' }],
    ['(1, 2,5), (3, 4)', { tipo: 'puntos', datos: '1, 2.5; 3, 4' }],
    ['r = 1+cosθ', { tipo: 'polar', expr: '1+cos(θ)', variable: 'θ', t1: 2 * PI }],
    ['(1,5cos t; 2,5sen t)', { tipo: 'param', expr: '1.5cos(t)', expr2: '2.5sen(t)', variable: 't', t1: 2 * PI }],
    ['(cos t, sen 2t)', { tipo: 'param', expr: 'cos(t)', expr2: 'sen(2t)', variable: 't', t1: 2 * PI }],
    ['y(t) = sen t, x(t) = cos t [0, pi]', { tipo: 'param', expr: 'cos(t)', expr2: 'sen(t)', variable: 't', t1: PI }],
    ['x^2+y^2 = 25', { tipo: 'implicita', expr: 'x^2+y^2 = 25' }],
    // a law names its value
    ['x = 5 + 3t', { tipo: 'fx', expr: '5 + 3t', variable: 't' }],
    ['s = 5 m + 3 m/s*t [0, 4]', { tipo: 'fx', expr: '5 m + 3 m/s*t', t1: 4 }],
    ['F = 250x [0; 0,3]', { tipo: 'fx', expr: '250x', t1: 0.3 }],
    ['N = N_0 e^(-l t)', { tipo: 'fx', expr: 'N_0 e^(-l t)' }],
    ['y = 2sen(α)', { tipo: 'fx', expr: '2sen(α)', variable: 'α' }],
    ['y = 2μ', { tipo: 'hline', expr: '2μ' }],
    ['y = α', { tipo: 'hline', expr: 'α' }],
    ['v = 12,5', { tipo: 'hline', expr: '12.5' }],
    ['x = a', { tipo: 'implicita', expr: 'x = a' }],
    ['a = x^2 + y^2', { tipo: 'implicita', expr: 'a = x^2 + y^2' }],
    ['x^2 - 3 [-3, 3] rojo', { tipo: 'fx', expr: 'x^2 - 3', t0: -3, t1: 3, color: '#d0393b' }],
    ['x^2, x∈[0, 3]', { tipo: 'fx', expr: 'x^2', t1: 3 }],
    ['y = sen(x) x∈[0,3]', { tipo: 'fx', expr: 'sen(x)', t1: 3 }],
    ['y = x² 0≤x≤3', { tipo: 'fx', expr: 'x²', t1: 3 }],
    ['y = x², 0 <= x <= 2,5', { tipo: 'fx', expr: 'x²', t1: 2.5 }],
    ['h(t) = 20 - 5t² para -1 < t < 2', { tipo: 'fx', expr: '20 - 5t²', variable: 't', t0: -1, t1: 2 }],
    ['y = x para x en [0; 2,5]', { tipo: 'fx', expr: 'x', t1: 2.5 }],
    ['y = x en [0, 3]', { tipo: 'fx', expr: 'x', t1: 3 }],
    ['x^2 trazos [0, ∞] grueso', { tipo: 'fx', expr: 'x^2', style: 'dash', grosor: 3.6 }],
    ['x^2 [3, 1]', { tipo: 'fx', expr: 'x^2 [3, 1]' }],
    ["sin(x) 'seno'", { tipo: 'fx', expr: 'sin(x)', label: 'seno' }],
    ['1,2; 3,4; 5,6', { tipo: 'puntos', datos: '1,2; 3,4; 5,6' }],
    ['(2,3),(4,5)', { tipo: 'puntos', datos: '2, 3; 4, 5' }],
    ['(2,5; -3)', { tipo: 'puntos', datos: '2.5, -3' }],
    ['histograma: 1 2 2 3', { tipo: 'histograma', datos: '1 2 2 3' }],
    ['campo: -y, x', { tipo: 'campo', expr: '-y', expr2: 'x' }],
    ['area: x^2 [0, 3]', { tipo: 'area', expr: 'x^2', expr2: '0', t1: 3 }],
    ['riemann: x^2 [0, 3], n=12', { tipo: 'riemann', expr: 'x^2', t1: 3, n: 12 }],
    ['riemann: v(t) = t^2 [0, 3]', { tipo: 'riemann', expr: 't^2', variable: 't', t1: 3, n: 8 }],
    ['area: f(t) = t^2, g(t) = t', { tipo: 'area', expr: 't^2', expr2: 't', variable: 't' }],
    ['normal: x', { tipo: 'fx', expr: 'normal: x' }],
    ['binomial(10; 0,5)', { tipo: 'distribucion', expr: 'binomial' }],
    ['distribucion: normal(mu, 2)', { tipo: 'distribucion', expr: 'normal' }],
  ];
  for (const [texto, esperado] of casos) {
    const r = PlotComando.lee(texto);
    expect([texto, r.error, r.trazos.map(corta)]).toEqual([texto, undefined, [esperado]]);
  }
  const unidades = ['y(x) [0 m, 40 m]', 'h(t) = v·t [0, 2,5 s] rojo', 'x [0 m, 2 km]', 'x [1, 2 m]'].map((texto) => {
    const [t] = PlotComando.lee(texto).trazos;
    return [t!.expr, t!.t0, t!.t1, t!.xunit];
  });
  expect(unidades).toEqual([
    ['y(x)', 0, 40, 'm'],
    ['v·t', 0, 2.5, 's'],
    ['x [0 m, 2 km]', null, null, ''],
    ['x [1, 2 m]', null, null, ''],
  ]);
  expect(PlotComando.lee('area: x [0 m, 2 m]').error).toContain('sin unidades');
  const [{ piezas }] = PlotComando.lee('trozos: -x [-3, 0); x^2 [0, 3]').trazos as [TrazoGrafica];
  expect(piezas).toEqual([
    { expr: '-x', a: '-3', b: '0', ia: true, ib: false },
    { expr: 'x^2', a: '0', b: '3', ia: true, ib: true },
  ]);
});

test('branches with their conditions', () => {
  const casos: [string, unknown[][]][] = [
    [
      'y = {x^2 si x < 1; 2x - 1,5 si x >= 1}',
      [
        ['x^2', '', 1, false, false],
        ['2x - 1.5', 1, '', true, false],
      ],
    ],
    [
      'f(x) = {-x, x<0; sen x, 0<=x<2,5}',
      [
        ['-x', '', 0, false, false],
        ['sen(x)', 0, 2.5, true, false],
      ],
    ],
    ['{x para 3 ≥ x > 1}', [['x', 1, 3, false, true]]],
    ['v(t) = {2t si t < 3}', [['2t', '', 3, false, false]]],
  ];
  for (const [texto, ramas] of casos) {
    const [t] = PlotComando.lee(texto).trazos;
    expect([texto, t!.piezas.map((p) => [p.expr, p.a, p.b, p.ia, p.ib])]).toEqual([texto, ramas]);
  }
});

test('what can be read in two ways is told', () => {
  const casos: [string, string?][] = [
    ['(2,3t)', 'son dos fórmulas, x = 2 e y = 3t'],
    ['x^2 [0,2,5]', 'va de 0 a 2,5; para ir de 0,2 a 5 escribe «[0,2; 5]»'],
    ['x^2 [0, 2,5]'],
    ['trozos: 0,5x [-3; 0,5); x^2 [0,5, 3]'],
  ];
  for (const [texto, dice] of casos) expect(PlotComando.lee(texto).avisos.join(), texto).toContain(dice ?? '');
  const [{ piezas }] = PlotComando.lee(casos[3]![0]).trazos as [TrazoGrafica];
  expect(piezas.map(({ expr, a, b }) => [expr, a, b])).toEqual([
    ['0.5x', '-3', '0,5'],
    ['x^2', '0.5', '3'],
  ]);
});

test('several curves, and what cannot be read', () => {
  const casos: [string, number, string?][] = [
    ['sin(x); cos(x)', 2],
    ['x^2\ny = 3\n', 2],
    ['area: x^2; x', 2],
    ['100-2x, 20+2,5x', 2],
    ['x cos t, x sen t', 1],
    ['graficar sin(x)', 1],
    ['plotx^2', 1],
    ['  ', 0, 'escribe la gráfica'],
    ['gráfica =', 0, 'después de «plot» falta la fórmula.'],
    ['x = cos t, sen t', 0, 'sin mezclar'],
    ['x = cos t, sen t; x', 0, 'sin mezclar'],
    ['x; x = cos t, sen t', 1, 'sin mezclar'],
    ['1.500x', 1, '«1.500» se leyó como 1,5'],
    ['r^2 = 4cos(2θ)', 0, '«r = sqrt(4cos(2θ))»'],
    ['y = {x^2 si x; 2}', 0, 'cada rama con su condición'],
    ['= 25', 0, 'ecuación completa'],
  ];
  for (const [texto, n, dice] of casos) {
    const r = PlotComando.lee(texto);
    expect([texto, r.trazos.length]).toEqual([texto, n]);
    expect([r.error, ...r.avisos].join('')).toContain(dice ?? '');
  }
});

test('every plot of the command help is read', () => {
  for (const [, linea] of GRAFICAS) expect(PlotComando.lee(linea)).toMatchObject({ avisos: [] });
});

test('numbers, implied parentheses, letters and circles', () => {
  const numeros: [string, number | null][] = [
    ['2pi', 2 * PI],
    ['-pi/2', -PI / 2],
    ['-3π/4', (-3 * PI) / 4],
    ['3/4', 0.75],
    ['1,5', 1.5],
    ['−2', -2],
    ['-∞', Number.NEGATIVE_INFINITY],
    ['abc', null],
    ['', null],
  ];
  for (const [t, n] of numeros) expect(numero(t), t).toBe(n);
  const formulas: [string, string][] = [
    ['cos t + 1', 'cos(t) + 1'],
    ['sen 2t', 'sen(2t)'],
    ['cos t^2', 'cos(t^2)'],
    ['cos sen t', 'cos(sen(t))'],
    ['sen x cos y', 'sen(x) cos(y)'],
    ['cos (t)', 'cos (t)'],
    ['a_cos t', 'a_cos t'],
    ['ln x/x', 'ln(x)/x'],
    ['3sen x/2 + cos²x/2', '3sen(x/2) + cos²(x/2)'],
    ['senx/2', 'sen(x/2)'],
    ['seno x/2 + senos', 'seno(x/2) + senos'],
    ['sen x/5 + sen x/2x + sen x/2,5', 'sen(x)/5 + sen(x)/2x + sen(x)/2,5'],
    ['ln N/N_0', 'ln(N/N_0)'],
    ['ln x² + 1', 'ln(x²) + 1'],
    ['x·tg 40º − x^2', 'x·tg(40º) − x^2'],
    ['tg 40º x', 'tg(40º) x'],
    ['x·sen 30,5°·2', 'x·sen(30,5°)·2'],
    ['sen^2 30º x', 'sen^2(30º) x'],
    ["cos 30º 15' x", "cos(30º 15') x"],
    ['x sen π/6', 'x sen(π/6)'],
    ['sen πx/2', 'sen(πx)/2'],
    ['e^-0.5x·cos(6x)', 'e^(-0.5x)·cos(6x)'],
    ['3te^2tcos t', '3te^(2t) cos(t)'],
    ['xsenx + log2(x)', 'x sen(x) + log2(x)'],
    ['e^-2x^2', 'e^(-2x^2)'],
    ['e^2 x + x^2y + 10^-2x + 2^3x', 'e^2 x + x^2y + 10^-2x + 2^3x'],
  ];
  for (const [t, f] of formulas) expect(ponParentesis(t)).toBe(f);
  expect([letras('sin(x)*e + a*xy'), letras('x^2+y^2')]).toEqual([
    ['x', 'a', 'xy'],
    ['x', 'y'],
  ]);
  const radios: [string, number | null][] = [
    ['25 = y² + x²', 5],
    ['x^2 + y^2 = 0', null],
    ['(x-1)^2 + y^2 = 4', null],
  ];
  for (const [t, r] of radios) expect(radioDeCircunferencia(t)).toBe(r);
  expect(PlotComando.lee('x^2+y^2 = 100').vista).toMatchObject({ x0: -16, x1: 16, y0: -12, y1: 12, iguales: true });
});
