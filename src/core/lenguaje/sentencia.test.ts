import { describe, expect, test } from 'vitest';
import { segundos } from '../../../tools/calma.mjs';
import { hijos, tieneLados } from './arbol';
import { toText } from './imprime';
import { cadenaNumerica, freeNames, nodosDe, statementReads } from './nombres';
import { parse } from './sentencia';
import type { Nodo, OpcionesLectura } from './tipos';

const UNIDADES = new Set('m s kg km h N a min H rad percent mod'.split(' '));
const opciones: OpcionesLectura = { isUnit: (n) => UNIDADES.has(n), isFunction: (n) => n === 'f' || n === 'g' };
const lee = (texto: string) => parse(texto, opciones);

/** A tree with all its grouping on view. */
function forma(n: Nodo): string {
  const dentro = hijos(n).map(forma).join(' ');
  if (n.type === 'num') return n.text ?? String(n.value);
  if (n.type === 'id') return (n.unitHint ? '@' : '') + n.name;
  if (n.type === 'bin' && n.implicit) return `(· ${dentro})`;
  if (tieneLados(n)) return `(${n.op} ${dentro})`;
  if (n.type === 'call') return `${n.name}(${dentro})`;
  if (n.type === 'matrix') return `[${n.rows.map((fila) => fila.map(forma).join(' ')).join('; ')}]`;
  return `${n.type}(${dentro})`;
}
function expr(texto: string): string {
  const s = lee(texto);
  if (s.type !== 'eval') throw new Error(`${texto}: ${s.type}`);
  return forma(s.expr);
}

const falla = (texto: string): string => {
  try {
    return `se leyó: ${lee(texto).type}`;
  } catch (e) {
    return (e as Error).message;
  }
};

describe('expressions', () => {
  test.each([
    // binding
    ['1/2x', '(/ 1 (· 2 x))'],
    ['-2x^2', '(· neg(2) pow(x 2))'],
    ['-2^2', 'neg(pow(2 2))'],
    ['2^-1', 'pow(2 neg(1))'],
    ['2^3^2', 'pow(2 pow(3 2))'],
    ['a - b - c', '(- (- a b) c)'],
    ['a < b < c', '(< (< a b) c)'],
    ['A ∪ B ∩ C + 1', '(∪ A (∩ B (+ C 1)))'],
    ['¬p ∧ q ⇒ r ⇒ s', '(⇒ (∧ not(p) q) (⇒ r s))'],
    ['x ∈ A ∨ (x = 4)', '(∨ (∈ x A) group((= x 4)))'],
    ['±3', '(+- 0 3)'],
    ['√2 x', '(· sqrt(2) x)'],
    // functions
    ['sen 2t', 'sin((· 2 t))'],
    ['sen x cos y', '(· sin(x) cos(y))'],
    ['cos sen t', 'cos(sin(t))'],
    ['cos -x', '(- cos x)'],
    ['sen²x + sen^-1(x)', '(+ pow(sin(x) 2) asin(x))'],
    ['log₃(9) + log₂ 8', '(+ log(9 3) log2(8))'],
    ['h(3)', '(· h group(3))'],
    ['C(5, 2) + C(5)', '(+ comb(5 2) (· C group(5)))'],
    ['(f - g/2)(x)', 'group((- f(x) (/ g(x) 2)))'],
    ['(f ∘ g ∘ f)(x)', 'f(g(f(x)))'],
    ['suma(i^2, i, 1, 10) + suma(1, i, 2, 3)', '(+ Sum(pow(i 2) i 1 10) sum(1 i 2 3))'],
    // a decimal comma, where a command takes no list
    ['heaviside(x-1,5)', 'heaviside((- x 1.5))'],
    ['heaviside(x-1,1)', 'heaviside((- x 1) 1)'],
    ['heaviside(x-0,5,1)', 'heaviside((- x 0.5) 1)'],
    ['solve(0,5x = 3)', 'resolver((= (· 0.5 x) 3))'],
    ['solve(0,5x + y = 3,5, x - y = 0,5, x)', 'resolver((= (+ (· 0.5 x) y) 3.5) (= (- x y) 0.5) x)'],
    ['solve(x + y = 3,2x - y = 1)', 'resolver((= (+ x y) 3) (= (- (· 2 x) y) 1))'],
    ['solve(2x = 1,0,5y = 2)', 'resolver((= (· 2 x) 1) (= (· 0.5 y) 2))'],
    ['solve(x - 0,5, x)', 'resolver((- x 0.5) x)'],
    ['factor(x^2 - 0,25)', 'factor((- pow(x 2) 0.25))'],
    ['simplify(0,5x + 0,5x)', 'simplify((+ (· 0.5 x) (· 0.5 x)))'],
    ['integral(0,5x,x,0,1)', 'integral((· 0.5 x) x 0 1)'],
    ['integral(x,x,0,5,pi)', 'integral(x x 0.5 pi)'],
    ['integral(x,x,0,1,5)', 'integral(x x 0 1 5)'],
    ['limite(x,x,0,5)', 'limite(x x 0.5)'],
    ['limite(1/x,x,0,1)', 'limite((/ 1 x) x 0 1)'],
    ['expand((x + 1,5)^2)', 'expand(pow(group((+ x 1.5)) 2))'],
    ['max(0,5)', 'max(0 5)'],
    ['f(1, paso = 0.5)', 'f(1 nombrado(0.5))'],
    ['solve(x + 1 = 3, x)', 'resolver((= (+ x 1) 3) x)'],
    ['si(x = 3, 1, 2)', 'si((= x 3) 1 2)'],
    ['min(5 min, 3)', 'min((· 5 min) 3)'],
    ['17 mod 5 + mod(17, 5) + 17 mod (2 + 3)', '(+ (+ (mod 17 5) mod(17 5)) (mod 17 group((+ 2 3))))'],
    // after an operand
    ['5!!', 'factorial2(5)'],
    ['5! !', 'factorial(factorial(5))'],
    ['f′(2)', 'prime(f 2)'],
    ['M[1, 2]', 'index(M 1 2)'],
    ['2[1, 2]', '(· 2 [1 2])'],
    // bars
    ['|x - 1|', 'abs((- x 1))'],
    ['|a| |b|', '(· abs(a) abs(b))'],
    ['||a| - 2(2|b|)|', 'abs((- abs(a) (· 2 group((· 2 abs(b))))))'],
    // lists
    ['[[1, 2], [3, 4]]', '[1 2; 3 4]'],
    ['[1, 2; 3, 4]', '[1 2; 3 4]'],
    ['[]', '[]'],
    ['2{1; 2}', '(· 2 set(1 2))'],
    // written forms
    ['v₀ + v_10 − Δv₁₂', '(- (+ v_0 v_10) Deltav_12)'],
    ['3·10⁻³ ÷ xⁿ⁺¹', '(/ (* 3 pow(10 neg(3))) pow(x group((+ n 1))))'],
    ['2πr', '(· (· 2 pi) r)'],
    ['2½ + ½x', '(+ group((+ 2 (/ 1 2))) (· group((/ 1 2)) x))'],
    ['25 °C', '(· 25 @degC)'],
    ['sen 30°', 'sin((· 30 @deg))'],
    ['12° 30′ 15″', 'group((+ (+ (· 12 @deg) (· 30 @arcmin)) (· 15 @arcsec)))'],
    ['20% + 7 % 4', '(+ (· 20 @percent) (mod 7 4))'],
    ['20 % de 50 + 3', '(+ (* (· 20 @percent) 50) 3)'],
    ['20*unidad_percent*de 50', '(* (· 20 @percent) 50)'],
    ['((2)/(3)) de*((3)/(5))', '(* group((/ group(2) group(3))) group((/ group(3) group(5))))'],
    ['((3)/(4))de 120 + 3/4 de n', '(+ (* group((/ group(3) group(4))) 120) (* (/ 3 4) n))'],
    ['9.8 unidad_m', '(· 9.8 @m)'],
    ['2e-2 + 2e', '(+ 2e-2 (· 2 e))'],
    ['3x10^8 + 2x10', '(+ (* 3 pow(10 8)) (· 2 x10))'],
    ['80 Δ°C', '(· 80 @deltaC)'],
    ['1.5·10^-7 °C - 3*10**(8)*unidad_m', '(- (· 1.5e-7 @degC) (· 300000000 @m))'],
    ['1/2·10^3 m + 3·10^2', '(+ (* (/ 1 2) (· pow(10 3) m)) (* 3 pow(10 2)))'],
    ['10∠30° + 1', '(+ fasor(10 (· 30 @deg)) 1)'],
    ['10 V∠π/4', 'fasor((· 10 V) (/ pi 4))'],
    // a measure in parts is a sum; a number after a letter is not
    ['3 h 20 min 5 s', 'group((+ (+ (· 3 @h) (· 20 @min)) (· 5 @s)))'],
    ['-3 h 20 min', 'group((- (· neg(3) @h) (· 20 @min)))'],
    ['2 x 3', '(· (· 2 x) 3)'],
    // the formula field's sign between a number and its unit
    ['100*unidad_km/2*unidad_h', '(/ (· 100 @km) (· 2 @h))'],
    ['x/t*unidad_h + unidad_J/unidad_kg*unidad_K', '(+ (/ x (· t @h)) (* (/ @J @kg) @K))'],
    ['1/2*unidad_m', '(* (/ 1 2) @m)'],
    ['a ≤ b', '(<= a b)'],
  ])('%s', (texto, esperada) => expect(expr(texto)).toBe(esperada));
});

describe('statements', () => {
  test.each([
    ['', { type: 'empty' }],
    ['  ', { type: 'empty' }],
    ['x :=', { type: 'define', name: 'x', expr: null, show: false, unit: null, incomplete: true }],
    ['x := 5', { type: 'define', params: null, show: false, unit: null, symbolic: false }],
    ['v := 3 m/s =', { type: 'define', show: true, unit: null }],
    ['g(x) := x^2 ->', { type: 'define', params: ['x'], show: true, symbolic: true }],
    ['f() := 1', { type: 'define', params: [] }],
    ['2 s * v =', { type: 'eval', unit: null }],
    ['x = 5', { type: 'equation' }],
    ['x = 2^3', { type: 'equation' }],
    ['x^2 = 0 -> resolver', { type: 'equation', symbolic: true, tail: 'resolver' }],
    ['x^2 = 0 →', { type: 'equation', symbolic: true, tail: null }],
    ['(x + 1)^2 -> factorizar', { type: 'symbolic', tail: 'factorizar' }],
    ['n!=', { type: 'eval', unit: null, expr: { name: 'factorial' } }],
  ])('%s', (texto, esperada) => expect(lee(texto)).toMatchObject(esperada));

  test.each([
    ['2E+3 = 7', true],
    ['2E−1 < 5', true],
    ['E^2 + 2E+1 = 0', true],
    ['f(e) := 2e+1', true],
    ['integral(2e+1, e)', true],
    ['3E+1 =', false],
    ['E = 1.6E-19', false],
    ['x = 2E+3', false],
    ['e^x + 2e-3', false],
  ])('%s: whether the letter in the number is one', (texto, esLetra) => {
    expect(nodosDe(lee(texto)).map(forma).join()).not.toMatch(esLetra ? /\d[eE]/ : /· \d/);
  });

  test('a conversion keeps its reading as an equation and reads only its left side', () => {
    const s = lee('72 km/h = m/s');
    if (s.type !== 'eval') throw new Error(s.type);
    expect([toText(s.unit), toText(s.alt?.right), s.alt?.left === s.expr]).toEqual(['m/s', 'm/s', true]);
    expect([...statementReads(s).vars]).toEqual(['km', 'h']);
    expect(parse('F = m*a', { isUnit: () => false }).type).toBe('equation');
  });

  test('parameters are bound; a prime and a call read functions', () => {
    expect(statementReads(lee('f(x, y) := x + y + z + g(x) + sen(x) + h′(2)'))).toEqual({
      vars: new Set(['z']),
      funcs: new Set(['g', 'h']),
    });
  });

  test('a function of the sheet keeps its name; a letter that is a variable multiplies', () => {
    const call = (texto: string, op: OpcionesLectura) => {
      const s = parse(texto, op);
      return s.type === 'eval' ? forma(s.expr) : '';
    };
    expect(call('media(2, 4)', { isFunction: (n) => n === 'media' })).toBe('media(2 4)');
    expect(call('media(2, 4)', {})).toBe('mean(2 4)');
    expect(call('H(2)', {})).toBe('heaviside(2)');
    expect(call('H(2)', { esVariable: (n) => n === 'H' })).toBe('(· H group(2))');
    // in an equation H(t − 2) is a step, and the H of a trapezium a letter
    const letras = (texto: string) => nodosDe(lee(texto)).flatMap((n) => [...freeNames(n).vars]);
    expect(letras('A = H(B+b)/2')).toEqual(['A', 'H', 'B', 'b']);
    expect(letras('seno(A) = h/b')).toEqual(['A', 'h', 'b']);
    expect(letras('delta(delta-1) = 6')).toEqual(['delta']);
    expect(letras('v = H(t-2)')).toEqual(['v', 't']);
  });

  test.each([
    ['3 m', true],
    ['-(9.8 m/s^2)', true],
    ['(2 kg)*unidad_m', true],
    ['9.8 m/s^2 * m', false],
    ['x m', false],
  ])('numeric chain: %s', (texto, esperada) => {
    const s = lee(texto);
    expect(s.type === 'eval' && cadenaNumerica(s.expr)).toBe(esperada);
  });
});

test.each([
  ['"hola"', 'No reconozco el símbolo «"»'],
  ['2 . 3', 'No reconozco el símbolo «.»'],
  ['(2 + 3', 'Esperaba «)» y el texto se acaba antes'],
  ['(2 + 3]', 'Esperaba «)» y encontré «]»'],
  ['f(2) := 1', 'Sobra texto al final: «:= 1»'],
  ['g(x, 2) := 1', 'Sobra texto al final: «:= 1»'],
  ['x = 2 = 3', 'Sobra texto al final: «= 3»'],
  ['2,5 + 1', 'Sobra texto al final: «,5 + 1». En la hoja el decimal va con PUNTO: 2.5'],
  ['1.000,5', 'Sobra texto al final: «,5». En la hoja el decimal va con PUNTO: 1000.5'],
  ['2 3', 'Dos números seguidos: falta un operador'],
  ['potencia(2, 3)', 'No conozco la función «potencia».'],
  ['C(5, 2, 1)', 'No conozco la función «C». Las combinaciones se escriben comb(n, k).'],
  ['azar()', 'No conozco la función «azar».'],
  ['12 000', 'Dos números seguidos: falta un operador. Si es un solo número, escríbelo seguido: 12000'],
  ['1 000 000', 'Dos números seguidos: falta un operador. Si es un solo número, escríbelo seguido: 1000000'],
  ['6:2', 'No reconozco el símbolo «:». Para dividir escribe «/», y para definir «:=»'],
  ['2 +', 'La expresión está incompleta'],
  ['2 + * 3', 'No esperaba «*» aquí'],
  ['3x + = 7', 'Falta algo delante de «=»'],
  ['2x = ->', 'Falta algo delante de «→»'],
  ['{1, 2', 'Esperaba «}» para cerrar el conjunto. Los elementos se separan con comas: {1, 3, 5}.'],
  ['{1, 2,}', 'Sobra una «}»: falta la «{» que abre el conjunto'],
  ['∪ B', '«∪» (unión) va ENTRE dos conjuntos: A ∪ B.'],
  ['p ∧ ⇒ q', '«⇒» (implicación) va ENTRE dos proposiciones: p ⇒ q.'],
])('%s is refused in words', (texto, mensaje) => expect(falla(texto)).toBe(mensaje));

test('mixed separators and the triangle get a hint', () => {
  expect(() => lee('{0,5; 1}')).toThrow(/decimal va con PUNTO/);
  expect(() => lee('△ABC')).toThrow(/^«△» .*△ABC, la hoja solo lo escribe/);
});

describe('any length and any depth', () => {
  test('a sum of 30,000 terms is read, searched and written back', () => {
    const texto = Array.from({ length: 30_000 }, (_, i) => `x_${i % 7}`).join(' + ');
    const s = lee(texto);
    expect([...statementReads(s).vars]).toHaveLength(7);
    expect(s.type === 'eval' && toText(s.expr)).toBe(texto);
  });

  test.each([
    '(',
    '-',
    '√',
    '[',
    '{',
    'f(',
    '|',
    '2^',
    'sen ',
    'x! ',
    '¬',
    'p ⇒ ',
    'x',
    'sen^',
    '1 mod (',
    'x′',
    '.',
    '%',
    'ⁿ',
    '½',
  ])('60,000 characters of «%s» answer at once', (trozo) => {
    const texto = trozo.repeat(60_000 / trozo.length);
    const antes = performance.now();
    try {
      lee(texto);
    } catch (e) {
      expect((e as Error).name).toBe('ErrorLectura');
    }
    expect(performance.now() - antes).toBeLessThan(segundos(20));
  });
});
