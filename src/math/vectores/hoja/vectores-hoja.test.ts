/*
 * Writes vector operations as sheet blocks, puts their formulas on a real Graph and compares what
 * each one displays. `escribe` only builds the blocks; `resuelve` also places them under the
 * sheet's lines and the vectors' definitions, recalculates once and returns the answers by the
 * left side of each formula. The table covers the operations with known results, and the tests
 * after it cover naming, rejected vectors, values that the sheet owns and markup in names. The
 * evaluator is imported for its side effects alone.
 */
import { expect, test } from 'vitest';
import '../../../core/evaluador';
import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import { isUnit } from '../../../core/unidades/registro';
import { BRVLATEX } from '../../formulas/latex';
import type { OperacionVector, TipoOperacion, Vector } from '../base/modelo';
import { type OpcionesHoja, VectoresHoja } from '.';

const vector = (nombre: string, valor: string, resto: Partial<Vector> = {}): Vector => ({
  id: nombre,
  nombre,
  valor,
  desde: null,
  color: '#1f4fb5',
  ver: { rotulo: true, valor: false, componentes: false },
  deHoja: false,
  ...resto,
});

/**
 * A graph filled line by line from plain text. Each line gets a fresh id and stands below the one
 * before it: the counter has already moved when `order` reads it, so the first lands at 100 and
 * the second at 200. The parser asks this same graph which names are functions, so it knows only
 * what was put earlier.
 */
class Hoja extends Graph {
  private n = 0;
  pon(texto: string): string {
    const id = `f${this.n++}`;
    this.set(id, {
      statement: parse(texto, { isFunction: (f) => this.isFunction(f), isUnit }),
      order: [this.n * 100, 0],
    });
    return id;
  }
}

type Op = Partial<OperacionVector> & { tipo: TipoOperacion };

/** The sheet's name has its value above, as the region gives it. */
const definicion = ({ nombre, valor }: Vector): string =>
  `${nombre} := ${valor.replaceAll(';', ',').replace(/\] (.+)$/, ']·($1)')}`;

/**
 * Operations take all the vectors, in their order, unless they bring their own `args`: `o` is
 * spread last and so overrides the defaults.
 */
function escribe(vectores: Vector[], ops: Op[], op: OpcionesHoja = {}) {
  const args = vectores.map((v) => v.id);
  const operaciones = ops.map((o, i): OperacionVector => ({ id: `o${i}`, color: '', args, ...o }));
  return VectoresHoja.bloque({ vectores, operaciones }, op);
}

/** Writes operations below their vectors and calculates: what each formula answers, by its plain text. */
function resuelve(vectores: Vector[], ops: Op[], op: OpcionesHoja & { hoja?: string[] } = {}): Map<string, string> {
  const g = new Hoja();
  for (const texto of op.hoja ?? []) g.pon(texto);
  // Vectors of the sheet get no definition here; the lines in `hoja` must supply them. Others
  // become statements: «[3; 4] N» turns into «F_1 := [3, 4]·(N)».
  for (const v of vectores) if (!v.deHoja) g.pon(definicion(v));
  const r = escribe(vectores, ops, op);
  if (!r.ok) throw new Error(r.error);
  // Values inside texts are formulas too, held in `data-expr`. They are collected so that an error
  // in one of them also shows up in the answers.
  const vivos = r.filas
    .flat()
    .flatMap((b) =>
      b.tipo === 'text' ? Array.from(b.html.matchAll(/data-expr="([^"]*)"/g), ([, latex]) => latex!) : [],
    );
  // Live values go after all the rows, where the names they read are already defined. Each gets a
  // final «=» to ask for its value.
  const ids = [...r.filas.flat(), ...vivos.map((latex) => ({ tipo: 'math' as const, latex: `${latex}=` }))].map(
    (b): [string, string] => {
      if (b.tipo === 'math') return [BRVLATEX.aPlano(b.latex), g.pon(BRVLATEX.aPlano(b.latex))];
      // A slider defines a name that later formulas may read, so it must reach the graph. Its
      // empty text keeps it out of the answers, as it does for text blocks.
      const d = b.tipo === 'slider' ? (b.datos as { name: string; value: number }) : null;
      return ['', d ? g.pon(`${d.name} := ${d.value}`) : ''];
    },
  );
  g.recompute();
  return new Map(
    ids
      .filter(([texto]) => texto)
      .map(([texto, id]) => {
        const { error, display } = g.nodes.get(id)!.result!;
        // The key is what stands before the first «:=» or «=»: «R := F_1+F_2=» answers under «R».
        // If two formulas share a left side, the Map keeps the later one.
        return [texto.split(/:?=/)[0]!.trim(), error ? `ERROR ${error}` : (display?.texto ?? '')];
      }),
  );
}

/**
 * The line from (1, 1, 1) along [1; 2; 2] meets the plane through (3, 0, 0) with normal [2; 0; 0]
 * where 1 + t = 3, so t = 2 and X = (3, 5, 5).
 */
const plano = { punto: [1, 1, 1], puntoPlano: [3, 0, 0] };

// Each row holds the type, the vectors' values, the operation's options and some expected answers.
// In the first, [3; 4] + [-1; 2] = [2; 6], whose direction is atan2(6, 2) = 71.5651°. Rows with a
// bare [0; 0] check that a zero without unit joins vectors that have one.
test.each([
  ['suma', ['[3; 4] N', '[-1; 2] N'], {}, { R: '[2 N; 6 N]', theta_R: '71.5651°', phi_F1F2: '63.4349°' }],
  ['suma', ['[3; 4] km', '[500; 0] m', '[0; 1] km'], {}, { R: '[3.5 km; 5 km]' }],
  ['suma', ['[0; 0]', '[3; 4] N'], {}, { R: '[3 N; 4 N]' }],
  ['equilibrante', ['[3; 4] N', '[-1; 2] N'], {}, { E: '[-2 N; -6 N]', 'R+E': '[0 N; 0 N]', Az_E: '198.435°' }],
  ['resta', ['[3; 4] N', '[-1; 2] N'], {}, { R: '[4 N; 2 N]', R_x: '4 N' }],
  ['resta', ['[0; 0]', '[3; 4] N'], {}, { R: '[-3 N; -4 N]' }],
  ['ecuacion', ['[0; 0]', '[3; 4] N'], { coef: [2, -3] }, { c: '[-9 N; -12 N]' }],
  ['escalar', ['[3; 4] N'], { args: ['−2,5', 'F_1'] }, { Q: '[-7.5 N; -10 N]', theta_Q: '233.13°' }],
  ['componentes', ['[-3; 4] km/h'], {}, { F_1x: '-3 km/h', theta_F1: '126.87°' }],
  ['componentes', ['[2; -3; 6] m'], {}, { 'Abs(F_1)': '7 m', beta_F1: '115.377°' }],
  ['punto', ['[3; 4] N', '[-1; 2] m'], {}, { 'F_1*F_2': '5 J', c_F1F2: '2.23607 N', P_F1F2: '[-1 N; 2 N]' }],
  ['proyeccion', ['[3; 4] km/h', '[2; 0] km/h'], {}, { P_F1F2: '[3 km/h; 0 km/h]' }],
  ['angulo', ['[3; 4] N', '[-1; 2] m'], {}, { theta_F1F2: '63.4349°' }],
  ['cruz', ['[3; 4] N', '[-1; 2] m'], {}, { U_z: '10 N·m', 'F_2×F_1': '-10 N·m' }],
  ['cruz', ['[3; 4; 1] N', '[-1; 2; 3] m'], {}, { U: '[10 N·m; -10 N·m; 10 N·m]', 'U*F_1': '0 N²·m' }],
  ['mixto', ['[1; 2; 3]', '[0; 1; 4]', '[5; 6; 0]'], {}, { 'F_1*(F_2×F_3)': '1' }],
  ['unitario', ['[3; 4] N'], {}, { u_F1: '[0.6; 0.8]', 'Abs(u_F1)': '1' }],
  ['ecuacion', ['[3; 4] N', '[-1; 2] N'], { coef: [2, -3] }, { c: '[9 N; 2 N]' }],
  ['independencia', ['[1; 2] m', '[2; 4] m'], {}, { 'rank(M_v)': '1', 'F_1-0.5*F_2': '[0 m; 0 m]' }],
  ['cambioBase', ['[5; 5] m', '[1; 0] m', '[1; 1] m'], {}, { c_B: '[0; 5]' }],
  ['recta', ['[5; 5] m'], { punto: [1, 2] }, { 'r_L(1)': '[6 m; 7 m]' }],
  ['plano', ['[5; 5] m'], { punto: [1, 2] }, { k_0: '15 m' }],
  ['plano', [], { puntos: ['(1; 0; 0)', '(0; 1; 0)', '(0; 0; 1)'] }, { n: '[1; 1; 1]', k_0: '1' }],
  ['interseccion', ['[1; 2; 2] m', '[2; 0; 0] N'], plano, { X: '[3 m; 5 m; 5 m]' }],
  ['interseccion', ['[1; 2; 2] km/h', '[2; 0; 0] N'], { punto: [1, 1, 1], constante: 6 }, { t_0: '2' }],
  ['distancia', ['[3; 4] N'], { punto: [5, 5], constante: 10 }, { D_P: '5' }],
] as [TipoOperacion, string[], Partial<OperacionVector>, Record<string, string>][])(
  '%s of %j calculates on the sheet, among texts that hold for other vectors too',
  (tipo, valores, o, espera) => {
    // Scales every run of digits and leaves signs and units alone: with k = 3, «[-1; 2] N» becomes
    // «[-3; 6] N». This works because the values in the table are whole numbers.
    const con = (k: number): Vector[] =>
      valores.map((v, i) =>
        vector(
          `F_${i + 1}`,
          v.replace(/\d+/g, (n) => String(k * Number(n))),
        ),
      );
    const textos = (k: number): string[] => {
      const r = escribe(con(k), [{ tipo, ...o }]);
      return r.ok ? r.filas.flat().map((b) => (b.tipo === 'text' ? b.html : '')) : [r.error];
    };
    // A text that had a computed number written into it would differ between the two sizes. Zeros
    // and parallel vectors survive the scaling, so the same explanations must still apply.
    expect(textos(3)).toEqual(textos(1));
    const vectores = con(1);
    const sale = resuelve(vectores, [{ tipo, ...o }]);
    // «falso» is what a check displays when it does not hold. Filtering, rather than counting,
    // makes a failure show the formulas concerned.
    expect([...sale].filter(([, r]) => r.startsWith('ERROR') || r === 'falso')).toEqual([]);
    expect(Object.fromEntries(Object.keys(espera).map((k) => [k, sale.get(k)]))).toEqual(espera);
  },
);

const dos = [vector('F_1', '[3; 4] N'), vector('F_2', '[1; 1] N')];

test('new names are nobody else’s: not those of vectors, units, other operations or the sheet', () => {
  const de = (vectores: Vector[], ops: Op[], ocupados: string[] = []): string[] => {
    const r = escribe(vectores, ops, { ocupados });
    return r.ok ? r.definidos : [r.error];
  };
  const suma: Op = { tipo: 'suma' };
  expect(de(dos, [suma])).toContain('R');
  // `args` leaves the vector R out of the sum; it is there only to occupy the name.
  expect(de([...dos, vector('R', '[1; 1] N')], [{ ...suma, args: ['F_1', 'F_2'] }])).toContain('R_2');
  const varias = de(dos, [suma, { tipo: 'punto' }, { tipo: 'angulo' }]);
  expect(new Set(varias).size).toBe(varias.length);
  expect(varias).toEqual(expect.arrayContaining(['theta_F1F2', 'theta_F1F22']));
  // All names of the operation share one final letter. «theta_Rb» is taken, so «b» will not do for
  // any of them, and «c» ends all three.
  const conLetra = de(dos, [suma], ['R', 'theta_Rb']);
  expect(conLetra).toEqual(expect.arrayContaining(['R_c', 'R_xc', 'theta_Rc']));
});

// «Peso» fails because a base longer than two letters must be a Greek name. Errors come in the
// order of the operations, and F_1 keeps the whole result `ok`.
test('a vector that formulas cannot name is told, and the others are written', () => {
  const ops: Op[] = [
    { tipo: 'unitario', args: ['A'] },
    { tipo: 'unitario', args: ['F_1'] },
    { tipo: 'unitario', args: ['Peso_1'] },
  ];
  const r = escribe([vector('A', '[1; 2]'), vector('Peso_1', '[1; 2]'), dos[0]!], ops);
  expect(r.ok && r.errores.map((e) => e.error)).toEqual([
    expect.stringMatching(/«A» es una unidad/),
    expect.stringMatching(/^«Peso_1» no es un nombre/),
  ]);
  // Two vectors with one name but different ids: the only operation asks for the second, so
  // nothing can be written.
  const gemelos = [dos[0]!, vector('F_1', '[5; 5] N', { id: 'otro' })];
  expect(escribe(gemelos, [{ tipo: 'unitario', args: ['otro'] }])).toMatchObject({ ok: false });
});

test('what the sheet gives is read there: a formula, and a plane vector in space', () => {
  const w = vector('w_1', '2*a_1', { deHoja: true });
  const a = vector('a_1', 'a_1', { deHoja: true });
  const hoja = ['a_1 := [1, 2]'];
  const valores = { w_1: { comps: [2, 4] }, a_1: { comps: [1, 2] } };
  // w_1 has no definition of its own: its formula 2*a_1 gives [2, 4], and adding a_1 gives [3; 6].
  expect(resuelve([w, a], [{ tipo: 'suma' }], { hoja, valores }).get('R')).toBe('[3; 6]');
  const enEspacio = { F_1: { comps: [1, 1, 5] }, a_1: { comps: [1, 2, 0] } };
  // The sheet holds a_1 with two elements while its `comps` have three. Being listed in `planos`
  // tells that the third must be supplied as zero, or the sum with F_1 would mix sizes.
  const planos = new Set(['a_1']);
  const sale = resuelve([vector('F_1', '[1; 1; 5]'), a], [{ tipo: 'suma' }], { hoja, valores: enEspacio, planos });
  expect(sale.get('R')).toBe('[2; 3; 5]');
});

test('names from a file stay text in what is written', () => {
  const malo = vector('F_1', '[1; 2] N');
  const r = escribe([malo], [{ tipo: 'escalar', args: ['k<img src=x>', 'F_1'] }], { escalar: () => 2 });
  expect(r.ok && JSON.stringify(r.filas)).toMatch(/k&lt;img src=x&gt;/);
  // The whole result is searched, not just the rows, so errors and names count as well.
  expect(JSON.stringify(r)).not.toMatch(/<img/);
});
