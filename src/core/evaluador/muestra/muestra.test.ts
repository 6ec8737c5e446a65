/*
 * Checks what the module shows for values, names, expression trees and drawings, comparing exact
 * strings wherever the output is short. Values go through `muestra` in both forms, text and LaTeX,
 * while trees are parsed first and then given to `toLatex`. For drawings the tests look for
 * fragments of the SVG, among them coordinates that follow from the layout constants, so moving
 * something in a drawing can break them.
 */
import { expect, test } from 'vitest';
import { parse } from '../../lenguaje/sentencia';
import { SIN_DIMENSION } from '../../unidades/dimension';
import { isUnit } from '../../unidades/lee';
import { quantity, scalar } from '../../unidades/magnitud';
import { type Celda, Conjunto, Cx, Dibujo, type DibujoGrupos, Letra, Matrix, Texto, type Valor } from '../valores';
import { cifrasDeMatriz, describeC, muestra, nombreTex, svgDibujo, toLatex } from '.';

const amperio = quantity(1, 'A');
const cx = (re: number, im: number): Cx => new Cx(re, im, SIN_DIMENSION);
/**
 * One cell per row, which makes a column vector.
 */
const columna = (...celdas: Celda[]): Matrix => new Matrix(celdas.map((c) => [c]));
const numeros = (...n: number[]): Valor[] => n.map((x) => scalar(x));

// Each row is a value, its text and its LaTeX. A lone complex number carries its polar form beside
// it (3 + 4i has modulus 5 and angle 53.1301°), and a column gathers the polar forms of all its
// cells after the matrix. An imaginary part of 1e-15 next to 5 is not shown.
test.each<[Valor, string, string]>([
  [
    new Cx(3, 4, amperio.dim, amperio.unit),
    '(3 + 4i) A   [5 ∠ 53.1301°]',
    '\\left(3 + 4\\,i\\right)\\,\\mathrm{A}\\quad\\left[5 \\angle 53.1301^{\\circ}\\right]',
  ],
  [cx(0, 1), 'i   [1 ∠ 90°]', 'i\\quad\\left[1 \\angle 90^{\\circ}\\right]'],
  [cx(0, -1), '-i   [1 ∠ -90°]', '-i\\quad\\left[1 \\angle {-90}^{\\circ}\\right]'],
  [cx(5, 1e-15), '5', '5'],
  [
    new Matrix([numeros(1, 2), numeros(3, 4)] as Celda[][]),
    '[1, 2; 3, 4]',
    '\\begin{bmatrix}1 & 2 \\\\ 3 & 4\\end{bmatrix}',
  ],
  [
    columna(cx(0, 2), scalar(-1)),
    '[2i; -1]   [2 ∠ 90°; 1 ∠ 180°]',
    '\\begin{bmatrix}2\\,i \\\\ -1\\end{bmatrix}\\quad\\left[\\begin{matrix}2 \\angle 90^{\\circ} \\\\ 1 \\angle 180^{\\circ}\\end{matrix}\\right]',
  ],
  [new Texto('50% de {x}'), '50% de {x}', '\\text{50\\% de \\{x\\}}'],
  [new Conjunto([]), '∅', '\\varnothing'],
  [
    new Conjunto([...numeros(1), new Letra('alpha'), new Conjunto(numeros(2))]),
    '{1, alpha, {2}}',
    '\\left\\{1,\\ \\alpha,\\ \\left\\{2\\right\\}\\right\\}',
  ],
])('a value in its two forms: %#', (v, texto, latex) => {
  expect(muestra(v, { sig: 6 })).toMatchObject({ texto, latex });
});

test('the number format reaches complex numbers, and messages leave the polar form out', () => {
  // `modo` has to reach both parts: 0.5 becomes 1/2 and 0.75 becomes 3/4, in parentheses before
  // the i.
  expect(muestra(cx(0.5, 0.75), { modo: 'fraccion', sinPolar: true }).texto).toBe('1/2 + (3/4)i');
  expect(describeC(new Cx(3, -4, amperio.dim, amperio.unit))).toBe('(3 - 4i) A');
});

test('a long set and a long column are cut', () => {
  // 41 elements are one more than a set shows whole, so 0 to 29 remain, then the ellipsis and the
  // last one, 40.
  const { texto, latex } = muestra(new Conjunto(numeros(...Array.from({ length: 41 }, (_, i) => i))));
  expect(texto).toMatch(/29, …, 40\} \(41 elementos\)$/);
  expect(latex).toContain('\\ldots,\\ 40\\right\\}\\quad\\text{(41 elementos)}');
  // Thirteen complex cells are too many for the polar form, which the column of two cells above
  // does carry.
  expect(muestra(columna(...Array.from({ length: 13 }, () => cx(1, 1)))).texto).not.toContain('∠');
});

// In the first matrix the rows differ only in the tenth significant digit: with 6 digits both read
// 1, 2 and the rank seen is 1, and 10 is the first count that keeps them apart. In the third, 1/3
// is cut to 0.333333, but the digits stay at 6 because it is enough to see at least the true rank,
// 1. A single cell is not studied, hence its rank 0.
test.each([
  [
    [
      [1, 2],
      [1, 2.000000001],
    ],
    { sig: 10, rango: 2, rangoVisto: 1 },
  ],
  // rows in very different units lose nothing
  [
    [
      [1e3, 2e3],
      [1e-9, 3e-9],
    ],
    { sig: 6, rango: 2, rangoVisto: 2 },
  ],
  [
    [
      [1 / 3, 1],
      [1, 3],
    ],
    { sig: 6, rango: 1 },
  ],
  [[[5]], { sig: 6, rango: 0 }],
])('the digits that show the rank of %j', (filas, esperado) => {
  expect(cifrasDeMatriz(new Matrix(filas.map((f) => numeros(...f) as Celda[])), 6)).toMatchObject(esperado);
});

// Greek names turn into their symbols, also inside a subscript or stuck to the front of another
// letter. Several subscripts share one pair of braces, separated by a comma.
test.each([
  ['v_0', 'v_{0}'],
  ['alpha_max', '\\alpha_{max}'],
  ['v_theta', 'v_{\\theta}'],
  ['masa', '\\mathrm{masa}'],
  ['Deltav_0', '\\Delta v_{0}'],
  ['T_f_Cu', 'T_{f,Cu}'],
  ['x2', 'x2'],
])('the name %s is shown as %s', (nombre, tex) => {
  expect(nombreTex(nombre)).toBe(tex);
});

test.each([
  ['9.8 m/s^2', '\\frac{9.8\\,\\mathrm{m}}{\\mathrm{s}^{2}}'],
  ['x/s', '\\frac{x}{s}'],
  ['(a + 1)/(2b)*e^(-x)', '\\frac{a + 1}{2\\,b}\\cdot e^{-x}'],
  ['1.5e-3*x', '1.5\\times 10^{-3}\\cdot x'],
  ['sen(x)^2 + |y|', '\\operatorname{sen}\\left(x\\right)^{2} + \\left|y\\right|'],
  ["f'(2) ± sqrt(a_1)", "f'\\left(2\\right) \\pm \\sqrt{a_{1}}"],
  ['raizn((x + 1), 3)·log(x, 2)', '\\sqrt[3]{x + 1}\\cdot \\log_{2}\\left(x\\right)'],
  ['transpose(A)^2', '\\left(A^{T}\\right)^{2}'],
  ['A ∪ {1, 2}', 'A \\cup \\left\\{1,\\ 2\\right\\}'],
  ['x <= 2 ∧ ¬p', 'x \\le 2 \\land \\neg p'],
])('the tree of %s', (texto, tex) => {
  // The parser has to be told that f is a function, or `f'(2)` could not be read as its derivative
  // at 2.
  const s = parse(texto, { isUnit, isFunction: (n) => n === 'f' });
  expect(toLatex(s.type === 'eval' ? s.expr : null)).toBe(tex);
});

test('a sum of thirty thousand terms is written', () => {
  const s = parse(Array.from({ length: 30_000 }, () => 'x').join('+'));
  // 30,000 letters and 29,999 separators of three characters each. Recursion with one call per
  // term could exhaust the stack at this length.
  expect(toLatex(s.type === 'eval' ? s.expr : null)).toHaveLength(30_000 + 3 * 29_999);
});

const A = new Conjunto(numeros(1, 2, 3));
const B = new Conjunto(numeros(3, 4));

test('a Venn diagram: zones, the value placed in it, and names that cannot carry markup', () => {
  // 5 is in neither set, so its mark goes outside both circles, at (334, 182).
  const v = new Dibujo({ tipo: 'venn', A, B, nA: '<b>&', nB: 'B', x: scalar(5), nx: 'x' });
  expect(muestra(v).texto).toBe('diagrama de Venn · solo <b>&: {1, 2} · <b>& ∩ B: {3} · solo B: {4} · 5 ∉ <b>&, 5 ∉ B');
  expect(muestra(v).latex).toBe('\\text{diagrama de Venn de <b>\\& y B}');
  const svg = svgDibujo(v);
  // The names are also in the `aria-label`, so this covers the attribute as well as the labels.
  expect(svg).not.toContain('<b>');
  expect(svg).toContain('cx="334" cy="182"');
  expect(svg).toContain('x = 5</text>');
  // Nine elements, none of them in B, against the eight that the zone of A alone can show.
  const nueve = new Conjunto(numeros(...Array.from({ length: 9 }, (_, i) => i + 10)));
  expect(svgDibujo(new Dibujo({ tipo: 'venn', A: nueve, B, nA: 'A', nB: 'B' }))).toContain('… y 1 más');
});

test('groups: listed, drawn in rows and cut', () => {
  const elems = ['a', 'b', 'c'].map((l) => new Letra(l));
  const base: DibujoGrupos = {
    tipo: 'grupos',
    clase: 'C',
    elems,
    grupos: [
      [0, 1],
      [0, 2],
      [1, 2],
    ],
    total: 3,
    conOrden: false,
    circular: false,
  };
  const con = (mas: Partial<DibujoGrupos>) => new Dibujo({ ...base, ...mas });
  expect(muestra(con({})).texto).toBe('{{a, b}, {a, c}, {b, c}}   (3 combinaciones)');
  // Only one group is given for a total of 2, so the ellipsis must appear although nothing was
  // cut.
  const mesas = con({ clase: 'PC', circular: true, conOrden: true, grupos: [[0, 1, 2]], total: 2 });
  expect(muestra(mesas).latex).toBe('\\left\\{(a,\\,b,\\,c)_{\\circlearrowleft},\\ \\ldots\\right\\}');
  const vacio = svgDibujo(con({ grupos: [], total: 0 }));
  expect(vacio).toContain('Ningún grupo: se toman más de los que hay.');
  expect(vacio).toContain('height="76"');
  const muchos = svgDibujo(con({ grupos: Array.from({ length: 200 }, () => [0, 1, 2]), total: 479001600 }));
  expect(muchos).toContain('… se dibujan las primeras 120 de 479.001.600');
  // Captures the x and the width of each tile, to check that none passes the right margin: 560 - 8
  // = 552.
  const derecha = [...muchos.matchAll(/translate\(([\d.]+),\d+\)"><rect class="[\w-]+" width="([\d.]+)"/g)];
  expect(derecha).toHaveLength(120);
  expect(Math.max(...derecha.map(([, x, ancho]) => Number(x) + Number(ancho)))).toBeLessThanOrEqual(552);
});
