/*
 * Checks the LaTeX of single texts and of whole figures. A table runs each text through aLatex
 * twice, once for print and once for the sheet, and one small circuit goes through tex both as a
 * full document and as a bare figure.
 */
import { expect, test } from 'vitest';
import { sanea } from '../modelo';
import { CircuitikzExport as X } from '.';

test.each<[texto: string, libro: string, hoja?: string]>([
  ['2,2 kΩ', '2{,}2\\,\\mathrm{k\\Omega}'],
  ['2 kohm', '2\\,\\mathrm{k\\Omega}'],
  ['4 mA', '4\\,\\mathrm{mA}'],
  ['50 µF', '50\\,\\mbox{\\textmu}\\mathrm{F}', '50\\,\\mathrm{\\mu F}'],
  ['1 uF', '1\\,\\mbox{\\textmu}\\mathrm{F}', '1\\,\\mathrm{uF}'],
  ['10000i Ω', '10000j\\,\\mathrm{\\Omega}', '10000i\\,\\mathrm{\\Omega}'],
  ['10j kΩ', '10j\\,\\mathrm{k\\Omega}', '10j\\mathit{k\\Omega}'],
  ['i_o', 'i_o'],
  ['2 R_1', '2\\,R_1'],
  ['V_{12}', 'V_{12}'],
  ['40 V∠30°', '40\\,\\mathrm{V}\\angle 30^\\circ'],
  ['10 V∠−30°', '10\\,\\mathrm{V}\\angle{-30^\\circ}'],
  ['10 cos(10^3t) V', '10\\,\\cos (10^{3}t)\\,\\mathrm{V}'],
  ['1/(ω·C_1)', '1/(\\omega\\cdot C_1)'],
  ['≈ 5 %', '\\approx 5\\text{\\char37{}}', '\\approx 5\\text{\\%}'],
  ['a & b_', 'a\\text{\\&}b\\text{\\_}'],
  ['R₁ 😀', 'R_{1}', 'R_{1}\\text{😀}'],
])('«%s» in LaTeX', (texto, libro, hoja = libro) => {
  // Print keeps the default j as imaginary unit and the sheet asks for i. A row without a third
  // entry expects the same LaTeX from both.
  expect(X.aLatex(texto, { libro: true })).toBe(libro);
  expect(X.aLatex(texto, { imaginaria: 'i' })).toBe(hoja);
});

/**
 * Each piece brings an edge case: p2 is shorter than the usual symbol and mirrored, p3 has its
 * label moved by hand, and p4 and the free text carry percent signs, one of them after a line
 * break. The emoji has no letter in LaTeX.
 */
const circuito = sanea({
  piezas: [
    { id: 'p1', tipo: 'R', a: [0, 0], b: [4, 0], valor: '2 kΩ', rotulo: 'R_1' },
    { id: 'p2', tipo: 'Vm', a: [0, 0], b: [0, 2], valor: '', rotulo: 'V1', espejo: true },
    { id: 'p3', tipo: 'sV', a: [4, 4], b: [4, 0], valor: '10 V', rotulo: 'E_1', lado: -1, etq: { dx: 1, dy: 0 } },
    {
      id: 'p4',
      tipo: 'R',
      a: [8, 0],
      b: [8, 4],
      valor: '5 %',
      letrero: { modo: 'libre', texto: '10 %', para: '1\n%' },
    },
  ],
  cables: [
    {
      pts: [
        [0, 2],
        [0, 4],
        [4, 4],
      ],
    },
  ],
  textos: [{ p: [2, 6], texto: 'Un 5 % de {R_1} 😀' }],
  analisis: { modo: 'ca' },
});

// Coordinates come out halved and with y turned over: the wire corner [4, 4] is expected at
// (2,-2).
test('a figure as on the screen, in lines that no percent sign cuts', () => {
  const tex = X.tex(circuito, { standalone: true });
  for (const linea of [
    '  \\draw (0,0) to[R, l={$R_1=2\\,\\mathrm{k\\Omega}$}] (2,0);',
    '  \\draw (0,0) to[rmeter, t=V, bipoles/length=1cm, invert, l={$\\mathit{V}1$}] (0,-1);',
    '  \\draw (2,-2) to[sV] (2,0);',
    '  \\draw (0,-1) -- (0,-2) -- (2,-2);',
    '  % ojo: LaTeX no tiene 😀 en sus letras: no se escribe',
  ]) {
    // A name of one letter gets no \mathit, so the label expected here is a bare V1.
    expect(tex.split('\n')).toContain(linea.replace('\\mathit{V}1', 'V1'));
  }
  expect(tex).toContain('\\mathbf{E_1}\\\\10\\,\\mathrm{V}\\end{array}$};');
  // A percent sign may only open a line; anywhere later it would hide what follows it.
  expect(tex.split('\n').filter((l) => l.trimStart().slice(1).includes('%'))).toEqual([]);
});

test('a figure for a document of one’s own brings its preamble as a comment', () => {
  const [primera, ...resto] = X.tex(circuito).split('\n');
  expect(primera).toMatch(/^%/);
  for (const linea of X.preambulo().trimEnd().split('\n')) expect(resto).toContain(`% ${linea}`);
});

test('upright parts side by side keep their names above their values', () => {
  const R = (id: string, x: number) => ({ id, tipo: 'R', a: [x, 0], b: [x, 4], valor: '100 Ω', rotulo: `R_${id}` });
  const tex = X.tex(sanea({ piezas: [R('1', 0), R('2', 4)] }));
  expect(tex).toContain('l={$\\begin{array}{@{}l@{}}R_1\\\\100\\,\\mathrm{\\Omega}\\end{array}$}');
});
