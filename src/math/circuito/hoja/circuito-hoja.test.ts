/*
 * Checks the text and formulas that the sheet receives for a circuit. Random circuits are written
 * out, calculated on a sheet and compared with a direct solution of the same equations. Fixed
 * circuits then pin down the exact LaTeX, the choice of names that avoids those already on the
 * sheet, the handling of the imaginary unit, and the layout of large systems.
 */
import { expect, test } from 'vitest';
import { type Complejo, modulo, resta } from '../../../core/numerico/complejo';
import type { ModeloCircuito, Valores } from '../comun/tipos';
import { EcuacionesCircuito as EC } from '../ecuaciones';
import { circuitoAlAzar, pieza, VACIO } from '../ecuaciones/azar.prueba';
import { despeja } from '../ecuaciones/despeja';
import { EsquemaCircuito } from '../solucion';
import { comoComplejo } from '../tarjeta-pieza/forma';
import { CircuitoHoja } from '.';
import { enHoja } from './hoja.prueba';
import { conIu } from './valor';

test('what is written of random circuits calculates on the sheet, and gives the solver’s answer', () => {
  // Counts the comparisons really made. Circuits without a solution and methods that do not apply
  // are skipped, and without the final count the test could pass having compared nothing.
  let hechos = 0;
  for (let k = 0; k < 80; k++) {
    const { modelo, valores } = circuitoAlAzar(k);
    const { modo } = modelo.analisis;
    const w = modo === 'ca' ? 1000 : null;
    if (!EsquemaCircuito.resuelve(modelo, valores, { modo, w, convenio: 'pico' }).ok) continue;
    for (const metodo of ['nodos', 'mallas'] as const) {
      const eq = EC[metodo](modelo, { valores });
      if (!eq.ok) continue;
      const r = CircuitoHoja[metodo](modelo, eq, { valores, conBalance: true });
      const { hechas, valor } = enHoja(r.ok ? r.filas : []);
      // The circuit number and the method stand on both sides so that a failure shows which case
      // it was.
      expect([k, metodo, hechas.filter((h) => h.error || h.avisos.length)]).toEqual([k, metodo, []]);
      const x = despeja(eq, { valores, w });
      // The tolerance follows the largest unknown. The floor of 1e-3 keeps it above zero when the
      // whole solution is zero.
      const talla = Math.max(1e-3, ...x.map(modulo));
      for (const [i, { nombre }] of eq.incognitas.entries()) {
        expect([k, nombre, modulo(resta(comoComplejo(valor(nombre))!, x[i]!)) < 1e-6 * talla]).toEqual([
          k,
          nombre,
          true,
        ]);
      }
      // Both totals are absent when the balance was replaced by its notice, and then there is
      // nothing to compare.
      const [ent, cons] = ['P_ent', 'P_cons'].map((n) => comoComplejo(valor(n)) as Complejo | null);
      if (ent && cons) expect(Math.abs(ent.re - cons.re)).toBeLessThan(1e-6 * Math.max(1e-3, Math.abs(ent.re)));
      hechos++;
    }
  }
  expect(hechos).toBeGreaterThan(60);
});

/**
 * The values mix a decimal comma, the form 4k7 and a bare name, and two resistors have no label.
 * The wire joins the lower ends of both sources and of the 4k7 resistor to ground.
 */
const RED: ModeloCircuito = {
  ...VACIO,
  piezas: [
    pieza('p1', 'V', [0, 4], [0, 0], { valor: '10 V', rotulo: 'E' }),
    pieza('p2', 'R', [0, 0], [4, 0], { valor: '2,2 kΩ', rotulo: 'R_1' }),
    pieza('p3', 'R', [4, 0], [4, 4], { valor: '4k7', rotulo: '' }),
    pieza('p4', 'R', [4, 0], [8, 0], { valor: 'R_9', rotulo: '' }),
    pieza('p5', 'I', [8, 4], [8, 0], { valor: '2 mA', rotulo: 'I_1' }),
  ],
  cables: [
    {
      id: 'w',
      pts: [
        [0, 4],
        [8, 4],
      ],
    },
  ],
  tierras: [{ id: 't', p: [0, 4] }],
};

/** What is written: the equations of the text, and the definitions. */
function escrito(metodo: 'nodos' | 'mallas', modelo = RED, ocupados: string[] = [], valores: Valores = {}) {
  // Equations are picked out of the data-latex attributes in the text blocks, definitions out of
  // the math blocks. A failure throws, so no test goes on with an empty list.
  const eq = EC[metodo](modelo);
  if (!eq.ok) throw new Error(eq.error);
  const r = CircuitoHoja[metodo](modelo, eq, { ocupados, valores });
  if (!r.ok) throw new Error(r.error);
  const bloques = r.filas.flat();
  const html = bloques.map((b) => (b.tipo === 'text' ? b.html : '')).join('');
  return {
    ecuaciones: [...html.matchAll(/data-latex="([^"]*)"/g)].map((m) => m[1]!),
    formulas: bloques.flatMap((b) => (b.tipo === 'math' ? [b.latex] : [])),
    sufijo: r.sufijo,
    filas: r.filas,
  };
}
/**
 * Keeps the backslashes of the LaTeX as they are typed.
 */
const r = String.raw;

test('equations read as in a textbook', () => {
  // The filter drops formulas in the text that only mention a symbol and state no equation.
  expect(escrito('nodos').ecuaciones.filter((e) => e.includes('='))).toEqual([
    r`V_{1}=E`,
    r`\left(\frac{1}{Z_{R1}}+\frac{1}{Z_{1}}+\frac{1}{Z_{2}}\right)V_{2}-\frac{1}{Z_{2}}V_{3}=\frac{E}{Z_{R1}}`,
    r`-\frac{1}{Z_{2}}V_{2}+\frac{1}{Z_{2}}V_{3}=I_{1}`,
  ]);
  // the source is called I_1 already
  expect(escrito('mallas').ecuaciones.filter((e) => e.includes('='))).toEqual([
    r`I_{m2}=-I_{1}`,
    r`\left(Z_{R1}+Z_{1}\right)I_{m1}=E-Z_{1}\cdot I_{1}`,
  ]);
});

test('values are read as the circuit reads them, and names of the sheet are left alone', () => {
  // Z_1 rules out the plain names and E_b rules out the suffix b, so c is the first that fits. It
  // goes on every name, even on I_1, which was free.
  const { formulas, sufijo } = escrito('nodos', RED, ['Z_1', 'E_b']);
  expect(sufijo).toBe('c');
  expect(formulas.slice(0, 5)).toEqual([
    r`E_{c}\coloneq 10\,\mathrm{V}`,
    r`Z_{R1c}\coloneq 2.2\,\mathrm{kΩ}`,
    r`Z_{1c}\coloneq 4.7\,\mathrm{kΩ}`,
    r`Z_{2c}\coloneq R_{9}`,
    r`I_{1c}\coloneq 2\,\mathrm{mA}`,
  ]);
});

test('an i, an ω and a source that the sheet defines do no harm', () => {
  const piezas = [
    pieza('p1', 'sV', [0, 4], [0, 0], { valor: 'E_s', rotulo: 'i' }),
    pieza('p2', 'L', [0, 0], [4, 0], { valor: '10 mH', rotulo: 'L_1' }),
    pieza('p3', 'C', [4, 0], [4, 4], { valor: '1/(ω·(20 Ω))', rotulo: '' }),
  ];
  const cables = [
    {
      id: 'w',
      pts: [
        [0, 4],
        [4, 4],
      ] as [number, number][],
    },
  ];
  const modelo: ModeloCircuito = {
    ...RED,
    piezas,
    cables,
    analisis: { modo: 'ca', w: '1000 rad/s', convenio: 'pico' },
  };
  // The capacitance is written as an expression in ω, and its value is supplied here: 1/(1000·20)
  // = 5e-5 F.
  const { filas, sufijo } = escrito('nodos', modelo, ['i', 'E_s', 'omega'], { p3: { re: 5e-5, im: 0, papel: 'C' } });
  // The sheet gives i the value 3 beforehand, so any formula that relied on a plain i as the
  // imaginary unit would come out wrong.
  const { hechas, valor } = enHoja(filas, [
    r`i\coloneq 3`,
    r`E_s\coloneq 10\,\mathrm{V}`,
    r`\omega\coloneq 1000\,\mathrm{rad/s}`,
  ]);
  expect([sufijo, hechas.filter((h) => h.error)]).toEqual(['b', []]);
  // 10·(−20i)/(10i − 20i)
  expect(comoComplejo(valor('V_2b'))).toMatchObject({ re: 20, im: 0 });
});

// Only an i or j standing alone is replaced; those inside a command, a subscript or a unit stay as
// they are.
test.each([
  ['3+4i', r`3+4\imaginaryI `],
  [r`\left(2-j\right)`, r`\left(2-\imaginaryI \right)`],
  [r`\pi\cdot\sin\left(I_{i}\right)\,\mathrm{min}`, r`\pi\cdot\sin\left(I_{i}\right)\,\mathrm{min}`],
  [r`Z_{1j}+i`, r`Z_{1j}+\imaginaryI `],
])('the imaginary unit of %s', (antes, luego) => expect(conIu(antes)).toBe(luego));

test('a system of more unknowns than a line holds names its sums first', () => {
  // Ten sections are enough for the limit tested at the end: the first node gets 4181/10946 =
  // 0.381966 of the source voltage.
  const n = 10;
  const piezas = [pieza('e', 'V', [0, 4], [0, 0], { valor: '10 V', rotulo: 'E' })];
  for (let k = 0; k < n; k++) {
    piezas.push(pieza(`s${k}`, 'R', [4 * k, 0], [4 * k + 4, 0], { valor: '1 kΩ', rotulo: '' }));
    piezas.push(pieza(`t${k}`, 'R', [4 * k + 4, 0], [4 * k + 4, 4], { valor: '1 kΩ', rotulo: '' }));
  }
  const { filas, formulas } = escrito('nodos', {
    ...RED,
    piezas,
    cables: [
      {
        id: 'w',
        pts: [
          [0, 4],
          [4 * n, 4],
        ],
      },
    ],
  });
  // The first diagonal entry appears as the name Y_s1 instead of its sum of admittances, which
  // keeps the matrix narrow; the entry beside it is still a plain fraction.
  expect(formulas.find((f) => f.startsWith('Y_{n}'))).toMatch(/^Y_\{n\}\\coloneq \\begin\{bmatrix\}Y_\{s1\} & -\\frac/);
  const { hechas, valor } = enHoja(filas);
  expect(hechas.filter((h) => h.error)).toEqual([]);
  // a ladder of equal resistors divides by the golden ratio squared
  expect(comoComplejo(valor('V_2'))!.re).toBeCloseTo(3.81966, 5);
});
