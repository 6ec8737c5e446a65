import { describe, expect, test } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import { toText } from '../../../core/lenguaje/imprime';
import { type Duda, latexToPlain } from '../../../core/lenguaje/latex';
import { parse } from '../../../core/lenguaje/sentencia';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import { BRVLATEX } from './index';

const lee = (plano: string): Sentencia => parse(plano, { isUnit, isFunction: (n) => n === 'f' || n === 'f_31' });

/** The statement's trees as text: «name := value = unit». */
function arbol(s: Sentencia): string {
  if (s.type === 'empty') return '';
  if (s.type === 'equation') return `${toText(s.left)} = ${toText(s.right)}`;
  const cuerpo = s.expr ? toText(s.expr) : '';
  const cabeza = s.type === 'define' ? `${s.name}${s.params ? `(${s.params.join(', ')})` : ''} := ` : '';
  const unidad = 'unit' in s && s.unit ? ` → ${toText(s.unit)}` : '';
  return cabeza + cuerpo + unidad;
}

/** What the formula field stores → its plain text → its tree. */
const FORMULAS: Record<string, [latex: string, plano: string, arbol: string][]> = {
  'physics as it is typed': [
    ['v_0\\coloneq\\frac{20m}{s}', 'v_0:=((20m)/(s))', 'v_0 := ((20*m)/(s))'],
    ['2s\\cdot v=', '2s*v=', '2*s*v'],
    ['\\frac{72km}{h}=\\frac{m}{s}', '((72km)/(h))=((m)/(s))', '((72*km)/(h)) → ((m)/(s))'],
    ['E_c\\coloneq\\frac12m\\cdot v^2=\\mathrm{J}', 'E_c:=((1)/(2))m*v**(2)=unidad_J', 'E_c := ((1)/(2))*m*v^(2) → J'],
    ['\\frac{m_1m_2}{r^2}', '((m_1 m_2)/(r**(2)))', '((m_1*m_2)/(r^(2)))'],
    ['\\sqrt{v_0^2+2a\\Delta x}', 'sqrt(v_0**(2)+2a Deltax)', 'sqrt(v_0^(2) + 2*a*Deltax)'],
    ['m\\Delta T+\\Delta\\,T+\\Delta\\theta', 'm DeltaT+Delta T+Deltatheta', 'm*DeltaT + Delta*T + Deltatheta'],
    ['3\\times10^{-5}', '3*10**(-5)', '3*10^(-5)'],
    ['2{,}5x+2\\exponentialE-3', '2.5x+2 e-3', '2.5*x + 2*e - 3'],
    ['xe^x-Ae^{-kt}+Re^2', 'x e**(x)-A e**(-kt)+Re**(2)', 'x*e^(x) - A*e^(-kt) + Re^(2)'],
    ['N_0-N0e^{-\\lambda t}', 'N_0-N0 e**(-lambda t)', 'N_0 - N0*e^(-lambda*t)'],
    ['3½+\\frac{1}{2}x', '(3+((1)/(2)))+((1)/(2))x', '(3 + ((1)/(2))) + ((1)/(2))*x'],
    ['ángulo\\coloneq30º', 'ángulo:=30*unidad_deg', 'ángulo := 30*deg'],
    ['\\vec{A}_{7}+T_{f,\\mathrm{Cu}}+v_{\\text{máx}}', 'A_7+T_f_Cu+v_máx', 'A_7 + T_f_Cu + v_máx'],
    ['t_{1/2}+t_{\\frac12}', 't_frac12+t_frac12', 't_frac12 + t_frac12'],
    ['V\\angle-30\\degree\\cdot2', 'fasor(V,-30*unidad_deg)*2', 'fasor(V, -30*deg)*2'],
    [
      '3\\angle45\\degree\\cdot2\\angle15\\degree',
      'fasor(3,45*unidad_deg)*fasor(2,15*unidad_deg)',
      'fasor(3, 45*deg)*fasor(2, 15*deg)',
    ],
  ],
  // a bare i would be the imaginary unit; ĵ alone is one of them too, a current with its arrow is not
  versors: [
    ['3\\,\\hat{\\imath}-\\hat{j}', '3*[1; 0; 0]-[0; 1; 0]', '3*[1; 0; 0] - [0; 1; 0]'],
    ['2\\vec{i}+\\vec{k}', '2*[1; 0; 0]+[0; 0; 1]', '2*[1; 0; 0] + [0; 0; 1]'],
    ['2\\vec{k}+\\hat{y}', '2k+y', '2*k + y'],
    ['\\bar{x}_1\\coloneq2\\bar{x}', 'x_1_bar:=2overline(x)', 'x_1_bar := 2*conj(x)'],
  ],
  units: [
    ['i\\cdot\\mathrm{iu}', 'i*iu', 'i*iu'],
    ['5\\,\\mathrm{k}\\mathrm{m}/\\mathrm{h}', '5*unidad_km/unidad_h', '5*km/h'],
    ['\\mathrm{kg}\\,\\mathrm{m}/\\mathrm{s}^{2}', 'unidad_kg*unidad_m/unidad_s**(2)', 'kg*m/s^(2)'],
    ['4186\\,\\mathrm{J/(kg\\cdot K)}', '4186*(unidad_J/(unidad_kg*unidad_K))', '4186*(J/(kg*K))'],
    ['25\\degree C=\\degree F', '25*unidad_degC=unidad_degF', '25*degC → degF'],
    ['25^{\\circ}\\,\\mathrm{C}', '25*unidad_degC', '25*degC'],
    ['25\\cdot{}^{\\circ}\\mathrm{C}', '25*unidad_degC', '25*degC'],
    ['5\\,\\mathrm{\\Delta^{\\circ}C}', '5*unidad_deltaC', '5*deltaC'],
    ['30\\degree15^{\\prime}20^{\\doubleprime}', '30°15′20′′', '(30*deg + 15*arcmin + 20*arcsec)'],
    [
      '1\\,k\\Omega+2\\,\\mathrm{m}\\Omega+5\\Omega',
      '1*unidad_kOmega+2*unidad_mOmega+5Omega',
      '1*kOmega + 2*mOmega + 5*Omega',
    ],
    ['3\\,\\mu\\mathrm{F}+2\\mu F+\\mu_0', '3*unidad_uF+2*unidad_uF+mu_0', '3*uF + 2*uF + mu_0'],
    // the friction coefficient times the normal, not a micronewton
    ['F\\coloneq\\mu N', 'F:=mu N', 'F := mu*N'],
    ['0.1\\,\\mathrm{M}+M', '0.1*(unidad_mol/unidad_L)+M', '0.1*(mol/L) + M'],
    ['C=\\mu F', 'C=μF', 'C → μF'],
    ['3\\,\\mathrm{h}\\,20\\,\\mathrm{min}', '(3*unidad_h+20*unidad_min)', '(3*h + 20*min)'],
    ['3\\,\\mathrm{m}\\cdot20\\,\\mathrm{cm}', '3*unidad_m*20*unidad_cm', '3*m*(20*cm)'],
    ['50\\%+5\\,\\mathrm{min}', '50*unidad_percent+5*unidad_min', '50*percent + 5*min'],
    ['\\mathrm{masa}\\cdot\\mathbf{F}', 'masa*F', 'masa*F'],
  ],
  functions: [
    ['\\operatorname{\\mathrm{sen}}30\\degree\\cdot2', 'sin(30*unidad_deg)*2', 'sin(30*deg)*2'],
    ['\\sin^2x+\\cos^2x', '(sin(x))**(2)+(cos(x))**(2)', '(sin(x))^(2) + (cos(x))^(2)'],
    ['\\sin2t^2\\cos y', 'sin(2t**(2))cos(y)', 'sin(2*t^(2))*cos(y)'],
    ['\\sin x\\cdot y', 'sin(x)*y', 'sin(x)*y'],
    ['\\tan^{-1}\\left(\\frac{b}{a}\\right)', 'atan(((b)/(a)))', 'atan(((b)/(a)))'],
    ['\\log_{2}\\left(8\\right)+\\ln|x|', 'log(8,2)+ln(Abs(x))', 'log(8, 2) + ln(abs(x))'],
    ['min\\left(3,5\\right)+\\operatorname{min}\\left(3,5\\right)', 'min(3,5)+Min(3,5)', 'min(3, 5) + min(3, 5)'],
    ['\\operatorname{\\mathrm{factor}}\\left(x^2-1\\right)', 'factor(x**(2)-1)', 'factor(x^(2) - 1)'],
    ['\\sqrt[3]{8}+\\surd2', 'raizn((8),(3))+√2', 'raizn((8), (3)) + sqrt(2)'],
    ['||x|-1|+|a||b|', 'Abs(Abs(x)-1)+Abs(a)Abs(b)', 'abs(abs(x) - 1) + abs(a)*abs(b)'],
    ['x\\frac{1}{2}+f\\left(2\\right)', 'x*((1)/(2))+f(2)', 'x*((1)/(2)) + f(2)'],
    ['f_{31}^{\\prime}\\left(x\\right)', 'f_31′(x)', "f_31'(x)"],
    ['7\\bmod3+\\operatorname{mod}\\left(x,2\\right)', '7 % 3+Mod(x,2)', '7 % 3 + mod(x, 2)'],
    ['{x^2}^3+\\left(1+2\\right)^2!', '(x**(2))**(3)+((1+2)**(2))!', '(x^(2))^(3) + factorial(((1 + 2)^(2)))'],
    ['5!=', '5! =', 'factorial(5)'],
    ['5!=120', '5! =120', 'factorial(5) = 120'],
    ['a!=b', 'a!=b', 'a != b'],
    ['n!=120\\to n', 'n! = 120-> n', 'factorial(n) = 120'],
  ],
  'matrices and sets': [
    ['\\left\\lbrack1,2;3,4\\right\\rbrack', '[1,2;3,4]', '[1, 2; 3, 4]'],
    ['A\\left\\lbrack1,2\\right\\rbrack=', 'A[1,2]=', 'A[1, 2]'],
    [
      '\\begin{pmatrix}1&2\\\\3&4\\end{pmatrix}\\begin{pmatrix}5\\\\6\\end{pmatrix}',
      '[1, 2; 3, 4]*[5; 6]',
      '[1, 2; 3, 4]*[5; 6]',
    ],
    ['\\left[\\begin{matrix}1&2&3\\end{matrix}\\right]', 'transpose([1, 2, 3])', 'transpose([1, 2, 3])'],
    [
      '\\det\\begin{pmatrix}1&2\\\\3&4\\end{pmatrix}+\\left|A\\right|',
      'det([1, 2; 3, 4])+Abs(A)',
      'det([1, 2; 3, 4]) + abs(A)',
    ],
    ['A^{T}\\cdot A^{-1}+x^{T}', 'transpose(A)*A**(-1)+x**(T)', 'transpose(A)*A^(-1) + x^(T)'],
    ['\\left\\|v\\right\\|+‖u‖', 'norm(v)+norm(u)', 'norm(v) + norm(u)'],
    ['a\\times b+2\\times\\left[1,2\\right]\\,\\mathrm{N}', 'a×b+2*[1,2]*unidad_N', 'a×b + 2*([1, 2]*N)'],
    ['\\left\\lbrace1,2\\right\\rbrace\\cup A', '{1,2}∪A', '{1, 2} ∪ A'],
    ['p\\Rightarrow\\neg q', 'p⇒¬q', 'p ⇒ ¬q'],
    ['\\begin{cases}x+y=3\\\\x-y=1\\end{cases}', 'solve(x+y=3,x-y=1)', 'resolver(x + y = 3, x - y = 1)'],
    [
      '\\begin{cases}x+y=\\lim_{t->0}t\\\\x-y=1\\end{cases}',
      'solve(x+y=Limit(t, t, 0),x-y=1)',
      'resolver(x + y = Limit(t, t, 0), x - y = 1)',
    ],
    [
      'f\\left(x\\right)\\coloneq\\begin{cases}x^2,&\\text{si }x<0\\\\x,&0\\le x<1\\\\1,&\\text{en otro caso}\\end{cases}',
      'f(x):=trozos(x<0,x**(2),(0<=x)∧(x<1),x,1)',
      'f(x) := trozos(x < 0, x^(2), (0 <= x) ∧ (x < 1), x, 1)',
    ],
  ],
  calculus: [
    ['\\int_{0}^{\\pi}\\sin\\left(x\\right)\\,dx=', 'Integral(sin(x), x, 0, pi)=', 'Integral(sin(x), x, 0, pi)'],
    ['∫xydx', 'Integral(xy, x)', 'Integral(xy, x)'],
    ['\\int\\frac{x\\,\\mathrm{d}x}{x^2+1}', 'Integral(((x)/(x**(2)+1)), x)', 'Integral(((x)/(x^(2) + 1)), x)'],
    [
      '\\int_0^1\\int_0^2xy\\,dx\\,dy',
      'Integral(Integral(xy, x, 0, 2), y, 0, 1)',
      'Integral(Integral(xy, x, 0, 2), y, 0, 1)',
    ],
    ['∬rdrd\\theta', 'Integral(Integral(r, r), theta)', 'Integral(Integral(r, r), theta)'],
    ['\\int_0^5F\\cdot dx', 'Integral(F, x, 0, 5)', 'Integral(F, x, 0, 5)'],
    ['\\int_{0,5}^{2{,}5}x\\,dx', 'Integral(x, x, 0.5, 2.5)', 'Integral(x, x, 0.5, 2.5)'],
    ['\\lim_{x\\to1,5}x', 'Limit(x, x, 1.5)', 'Limit(x, x, 1.5)'],
    ['\\sum F=m\\cdot a', 'SigmaF=m*a', 'SigmaF → m*a'],
    ['\\Sigma F_{x}=0', 'SigmaF_x=0', 'SigmaF_x = 0'],
    ['\\Sigma\\left(x-2\\right)^2=', 'Sum((x-2)**(2))=', 'Sum((x - 2)^(2))'],
    ['\\Sigma_{i=1}^3i=', 'Sum(i, i, 1, 3)=', 'Sum(i, i, 1, 3)'],
    ['\\Sigma\\cdot x+\\Sigma_1=', 'Sigma*x+Sigma_1=', 'Sigma*x + Sigma_1'],
    ['n\\sum xy-\\sum x\\sum y', 'n Sum(xy)-Sigmax Sigmay', 'n*Sum(xy) - Sigmax*Sigmay'],
    [
      '\\sum_{i=1}^3i^2-\\frac{\\left(\\sum_{i=1}^3i\\right)^2}{3}=',
      'Sum(i**(2), i, 1, 3)-(((Sum(i, i, 1, 3))**(2))/(3))=',
      'Sum(i^(2), i, 1, 3) - (((Sum(i, i, 1, 3))^(2))/(3))',
    ],
    [
      '\\sum_{i=1}^3x_i-\\sum_{j=1}^iy_j+i=',
      'Sum(x_i-Sum(y_j+i, j, 1, i), i, 1, 3)=',
      'Sum(x_i - Sum(y_j + i, j, 1, i), i, 1, 3)',
    ],
    ['2\\sum_{i=1}^3i+3\\sum_{k=1}^2k=', '2Sum(i, i, 1, 3)+3Sum(k, k, 1, 2)=', '2*Sum(i, i, 1, 3) + 3*Sum(k, k, 1, 2)'],
    ['\\sum_{i=1}^{10}i+1=', 'Sum(i+1, i, 1, 10)=', 'Sum(i + 1, i, 1, 10)'],
    ['\\lim_{x\\to0^{+}}\\frac1x', 'Limit(((1)/(x)), x, 0, 1)', 'Limit(((1)/(x)), x, 0, 1)'],
    ['\\lim_{\\left(x\\to0\\right)}x', 'Limit(x, x, 0)', 'Limit(x, x, 0)'],
    ['\\lim_{x\\to0-}\\frac1x', 'Limit(((1)/(x)), x, 0, -1)', 'Limit(((1)/(x)), x, 0, -1)'],
    // the operator takes one term, as on paper
    ['\\frac{d}{dx}y+y=0', 'Derivative(y, x)+y=0', 'Derivative(y, x) + y = 0'],
    ['\\frac{\\partial^3}{\\partial x^2\\partial y}f', 'Derivative(f, y,x,2)', 'Derivative(f, y, x, 2)'],
    ['\\frac{\\mathrm{d}^2y}{\\mathrm{d}x^2}+\\ddot y', '((d**(2)y)/(dx**(2)))+y′′', "((d^(2)*y)/(dx^(2))) + y''"],
    ['\\nabla^2\\phi+\\nabla\\times F\\cdot u', 'lap(phi)+rot(F)*u', 'lap(phi) + rot(F)*u'],
    ['\\mathcal{L}^{-1}\\left\\{\\frac1s\\right\\}', 'ilaplace(((1)/(s)))', 'ilaplace(((1)/(s)))'],
    ["y''+y=0,y\\left(0\\right)=1\\to", 'dsolve(y′′+y=0,y(0)=1)->', "dsolve(y'' + y = 0, y*(0) = 1)"],
    [
      '2xydx+\\left(x^2-1\\right)dy=0=',
      'dsolve((2xy)+((x**(2)-1))*(dy/dx)=0)=',
      'dsolve((2*xy) + ((x^(2) - 1))*(dy/dx) = 0)',
    ],
  ],
};

describe.each(Object.entries(FORMULAS))('%s', (_, filas) => {
  test.each(filas)('%s', (latex, plano, esperado) => {
    const dudas: Duda[] = [];
    expect([latexToPlain(latex, { dudas }), dudas]).toEqual([plano, []]);
    expect(arbol(lee(plano))).toBe(esperado);
  });
});

test.each([
  ['P\\left(A|B\\right)=', 'barra', 'lleva dos, |x|'],
  ['pH=-\\log\\left[H^{+}\\right]', 'carga', 'la carga de un ion'],
  ['\\begin{bmatrix}1&\\\\3&4\\end{bmatrix}', 'celda', '(fila 1, columna 2)'],
  ['a\\foo b', 'simbolo', '«\\foo»'],
  ['\\pi\\approx3', 'simbolo', '≈'],
  ['2\\&3', 'columna', 'botón Matriz'],
  ['\\int x^2=', 'diferencial', 'dx'],
  ['\\int_Cx\\,dx', 'limites', 'dos límites'],
  ['3^{\\prime}25^{\\doubleprime}=', 'minutos', '5 min 30 s'],
  ['x_{n-1}', 'subindice', 'v[n − 1]'],
  ['\\text{mi masa}', 'texto', 'mi masa'],
  ['a\\\\b', 'lineas', 'renglón'],
  ['\\left\\{x|x>0\\right\\}', 'conjunto', '{1, 2, 3}'],
  ['\\left.x^2\\right|_0^1', 'barra', 'f(b) − f(a)'],
])('what cannot be read is a doubt: %s', (latex, tipo, texto) => {
  const dudas: Duda[] = [];
  latexToPlain(latex, { dudas });
  expect(dudas[0]).toMatchObject({ tipo, mensaje: expect.stringContaining(texto) });
});

test('two signs of a product are no power, but for «**»', () => {
  expect(() => lee(latexToPlain('2\\cdot\\times4='))).toThrow('No esperaba «*»');
  expect(arbol(lee(latexToPlain('x**2')))).toBe('x^2');
});

test('outside units mode upright names are names', () => {
  expect(BRVLATEX.aPlano('5\\mathrm{kg}+\\mu F+\\frac{a}{b}')).toBe('5kg+mu F+((a)/(b))');
  expect([null, undefined, ''].map((t) => BRVLATEX.aPlano(t))).toEqual(['', '', '']);
});

test.each([
  ['ω', 'omega'],
  ['φ_1', 'phi_1'],
  ['Δ_2', 'Delta_2'],
  ['x', null],
  ['ͳ', null],
  [null, null],
])('the plain form of the name %s is %s, the one that a typed formula gives it', (nombre, alias) => {
  expect(BRVLATEX.aliasGriego(nombre)).toBe(alias);
  if (alias) expect(latexToPlain(nombre)).toBe(alias);
});

test('any text ends at once, and none throws', () => {
  const piezas = [
    ...['\\frac{', '{', '(', '|', '\\left(', '\\left\\{', '\\int ', '\\int d{', '\\langle ', 'x^', 'x_', '\\mathrm{k}'],
    ...[
      '\\begin{matrix}a&',
      ' ',
      '\\,',
      '\\sum ',
      '\\sin ',
      '1.',
      'text',
      '{\\over ',
      'dx+',
      '\\frac d',
      '\\sqrt',
      '½',
    ],
    ...[
      '\\angle ',
      '\\overline',
      '!',
      "y',",
      '\\int\\frac{dx}{x}',
      '\\iint ',
      '𝐀',
      '\\',
      '\\vec',
      'A^T',
      '\\right)',
      '1\\,',
    ],
  ];
  for (const pieza of piezas) {
    const latex = `y'=${pieza.repeat(60_000 / pieza.length)}`;
    const inicio = performance.now();
    expect(typeof latexToPlain(latex)).toBe('string');
    expect(performance.now() - inicio, pieza).toBeLessThan(segundos(10));
  }
});
