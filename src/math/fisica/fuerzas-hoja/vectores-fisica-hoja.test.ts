/*
 * Checks the written solutions by calculating them on a real sheet graph instead of comparing
 * their formulas. Drawn forces are turned into vectors and values, the solution is written from
 * them, and its formulas and the live expressions inside its texts are entered below the forces
 * and recomputed. Some tests swap in other forces after the writing, which shows that the formulas
 * read the sheet and not copied numbers. The last ones look at names, refusals and warnings.
 */
import { expect, test } from 'vitest';
import '../../../core/evaluador';
import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import { isUnit } from '../../../core/unidades/registro';
import { BRVLATEX } from '../../formulas/latex';
import { lee } from '../../vectores/base/lee';
import type { Vector } from '../../vectores/base/modelo';
import type { Fisica } from '../fuerzas/tipos';
import { VectoresFisicaHoja } from '.';

/**
 * The value is text as a user would write it, cartesian or polar; the last item is the point of
 * application.
 */
type Dado = [nombre: string, valor: string, desde?: [number, number]];

/**
 * The name doubles as id, so names within one case have to differ: the table of values is keyed by
 * it. Without a point of application the vector starts at the origin.
 */
const vectorDe = ([nombre, valor, desde = [0, 0]]: Dado): Vector => ({
  ...{ id: nombre, nombre, valor, desde, color: '#1f4fb5', deHoja: false },
  ver: { rotulo: true, valor: false, componentes: false },
});

/**
 * Only writes the rows and calculates nothing. The names in ocupados act as already used by the
 * rest of the sheet.
 */
function escribe(dados: Dado[], fisica: Partial<Fisica>, ocupados: string[] = []) {
  const vectores = dados.map(vectorDe);
  const valores = Object.fromEntries(
    vectores.map((v) => {
      const l = lee(v.valor, { n: 2 });
      // A value that cannot be read stays in the table as undefined, which the writer answers with
      // an error.
      return [v.id, l.ok ? { comps: l.comps, unidad: l.unidad } : undefined];
    }),
  );
  // The set-up of each case goes last, so it overrides these defaults.
  const f = { plantilla: 'libre', vista: 'escena', iman: true, ...fisica } as Fisica;
  return VectoresFisicaHoja.bloque({ vectores, fisica: f }, { valores, ocupados });
}

/**
 * Writes the solution below its forces and calculates: what each formula answers, by its plain text, and each value
 * inside the texts. `luego`: what the forces have become since it was written.
 */
function resuelve(dados: Dado[], fisica: Partial<Fisica>, luego = dados): { sale: Map<string, string>; dice: string } {
  const g = new Graph();
  let n = 0;
  // Adds one statement to the graph and returns its id. The order grows with each call, so
  // statements stand on the sheet in the order they are entered.
  const pon = (texto: string): string => {
    const id = `f${n++}`;
    g.set(id, { statement: parse(texto, { isFunction: (f) => g.isFunction(f), isUnit }), order: [n * 100, 0] });
    return id;
  };
  // The forces are entered first, with their later values, because the formulas below refer to
  // them by name.
  for (const [nombre, valor] of luego) {
    const l = lee(valor, { n: 2 });
    if (l.ok) pon(`${nombre} := [${l.valores.join(', ')}]${l.unidad && `·(${l.unidad})`}`);
  }
  // Written from the original forces, not from the later ones; a number copied by mistake into a
  // formula would then show up as a wrong result.
  const r = escribe(dados, fisica);
  if (!r.ok) throw new Error(r.error);
  const bloques = r.filas.flat();
  // Pairs the plain text of each calculated thing with its node, to look up the result after the
  // recompute.
  const ids = bloques.flatMap((b): [string, string][] => {
    if (b.tipo === 'text') {
      // Sentences carry their live values as expressions in an attribute, where > is escaped; it
      // is restored before parsing, as in abs(F_p) > f_max.
      const vivos = [...b.html.matchAll(/data-expr="([^"]+)"/g)].map((m) => m[1]!.replace('&gt;', '>'));
      return vivos.map((expr) => [expr, pon(`${expr} =`)]);
    }
    if (b.tipo !== 'math') return [];
    const texto = BRVLATEX.aPlano(b.latex);
    return [[texto, pon(texto)]];
  });
  // Once, after all the statements are in, so that the results read below belong to the complete
  // sheet.
  g.recompute();
  const sale = ids.map(([texto, id]): [string, string] => {
    const { error, display } = g.nodes.get(id)!.result!;
    // The key is what stands left of := or =, or the whole text when there is neither. Errors
    // become values with a prefix, so a test can list them all together.
    return [texto.split(/:?=/)[0]!.trim(), error ? `ERROR ${error}` : (display?.texto ?? '')];
  });
  // A name that is both defined and quoted in a sentence appears twice; the map keeps the later
  // entry.
  return { sale: new Map(sale), dice: bloques.map((b) => (b.tipo === 'text' ? b.html : '')).join(' ') };
}

const cables = { incognitas: ['T_1', 'T_2'] };
const mu = { s: 0.2, k: 0.15 };
/**
 * The const assertion keeps the literal type of plantilla, which spreading into a set-up needs.
 */
const dosPlanos = { plantilla: 'cadena', theta: 53, theta2: 37 } as const;

// Each case holds the forces, the set-up and some expected results by name. In the first, the
// cables are at right angles, so T_1 = 122·cos 53° = 73.42 N and T_2 = 122·sin 53° = 97.43 N,
// whatever size they were drawn with. Cases with mixed units expect the unit of the first force:
// 10 N beside a weight in kN gives tensions in kN. In the bar case the moments cancel: -2·(-0.3) +
// 3·(-0.2) = 0.
test.each<[Dado[], Partial<Fisica>, Record<string, string>]>([
  [
    [
      ['w_1', '[0; -122] N'],
      ['T_1', '50 N∠143°'],
      ['T_2', '50 N∠53°'],
    ],
    cables,
    { T_1m: '73.4214 N', T_2m: '97.4335 N', 'Abs(T_1m)*Abs(sin(theta_T1-theta_T2))': '73.4214 N' },
  ],
  [
    [
      ['w_1', '[0; -0,122] kN'],
      ['P_1', '[10; 0] N'],
      ['T_1', '50 N∠143°'],
      ['T_2', '50 N∠53°'],
    ],
    cables,
    { T_1m: '0.0814078 kN', T_2m: '0.0914154 kN' },
  ],
  [
    [
      ['w_1', '[0; -122] N'],
      ['T_1', '50 N∠90°'],
    ],
    { incognitas: ['T_1'] },
    { T_1m: '122 N' },
  ],
  [
    [
      ['w_1', '[0; -122] N'],
      ['T_1', '50 N∠0°'],
    ],
    {},
    { R_F: '[50 N; -122 N]', 'Abs(R_F)': '131.848 N' },
  ],
  [
    [['w_1', '[0; -0,245] kN']],
    { plantilla: 'plano', theta: 30, mu: { s: 0.45, k: 0.3 } },
    { m_w1: '25 kg', a_p: '2.35389 m/s²', 'g_0*(sin(theta_p)-mu_k*cos(theta_p))': '2.35389 m/s²' },
  ],
  [
    [
      ['w_1', '[0; -245] N'],
      ['F_1', '[-50; 0] N'],
    ],
    { plantilla: 'plano', theta: 20, izquierda: true, mu: { s: 0.45, k: 0.3 } },
    { F_p: '36.8103 N', N_p: '247.326 N', f_p: '36.8103 N', a_p: '0 m/s²' },
  ],
  [
    [
      ['w_1', '[0; -98] N'],
      ['F_1', '[50; 0] N'],
    ],
    { plantilla: 'piso', mu: { s: 0.5, k: 0.4 } },
    { a_p: '1.08 m/s²' },
  ],
  [[['w_1', '[0; -98] N']], { plantilla: 'plano', theta: 30 }, { a_p: '4.9 m/s²' }],
  // Bare numbers stay so, and a position is no force.
  [
    [
      ['w_1', '[0; -98]'],
      ['F_1', '[60; 0]'],
    ],
    { plantilla: 'piso', mu: { s: 0.5, k: 0.3 } },
    { m_w1: '10', a_p: '3.06' },
  ],
  [
    [
      ['r_1', '[2; 1] m'],
      ['w_1', '[0; -98] N'],
    ],
    { plantilla: 'plano', theta: 30 },
    { m_w1: '10 kg', a_p: '4.9 m/s²' },
  ],
  [
    [
      ['w_1', '[0; -98] N'],
      ['F_1', '[0; 118] N'],
    ],
    { plantilla: 'piso', mu: { s: 0.5, k: 0.4 } },
    { '((Abs(S_F))/(m_w1))': '2 m/s²' },
  ],
  [
    [
      ['w_1', '[0; -98] N'],
      ['w_2', '[0; -49] N'],
    ],
    { ...dosPlanos, mu },
    { a_s: '-2.27071 m/s²', T_c: '46.7125 N', 'Abs(w_1)*sin(theta_1)+sign(F_m)*mu_k*N_1+m_1*a_s': '46.7125 N' },
  ],
  [
    [
      ['w_1', '[0; -49] N'],
      ['w_2', '[0; -49] N'],
    ],
    { ...dosPlanos, mu: { s: 0.5 } },
    { f_r: '9.6442 N', a_s: '0 m/s²' },
  ],
  [
    [
      ['w_1', '[0; -49] N'],
      ['w_2', '[0; -49] N'],
    ],
    { plantilla: 'polea', theta: 30, mu },
    { a_s: '1.81347 m/s²', T_c: '39.9326 N', 'Abs(w_1)*sin(theta_1)+sign(F_m)*f_r+m_1*a_s': '39.9326 N' },
  ],
  [
    [
      ['w_1', '[0; -0,3] kN', [-2, 0]],
      ['F_2', '[0; -200] N', [3, 0]],
    ],
    { plantilla: 'barra', pivote: [0, 1], unidadPos: 'u' },
    { M_w1: '0.6 kN·m', d_2: '3 m', M_O: '0 kN·m' },
  ],
  [
    [
      ['v_ba', '[0; 14,4] km/h'],
      ['v_at', '[3; 0] m/s'],
    ],
    { plantilla: 'bote' },
    { v_bt: '[10.8 km/h; 14.4 km/h]', 'Abs(v_bt)': '18 km/h', beta_bt: '36.8699°', phi_r: '48.5904°' },
  ],
])('the solution of %j calculates on the sheet', (dados, fisica, espera) => {
  const { sale } = resuelve(dados, fisica);
  // Checked before the values, so that a formula that fails is reported with its text and its
  // error.
  expect([...sale].filter(([, r]) => r.startsWith('ERROR'))).toEqual([]);
  // Looks only at the expected names; one that is absent from the sheet comes out as undefined and
  // fails.
  expect(Object.fromEntries(Object.keys(espera).map((k) => [k, sale.get(k)]))).toEqual(espera);
});

test('a set-up without equilibrium is told and explained, and a boat that stands still has no bearing', () => {
  // A horizontal cable cannot hold a vertical weight, so no tension solves this.
  const { dice } = resuelve(
    [
      ['w_1', '[0; -122] N'],
      ['T_1', '50 N∠0°'],
    ],
    { incognitas: ['T_1'] },
  );
  expect(dice).toMatch(/no había equilibrio posible.*de través/);
  const quieto = resuelve(
    [
      ['v_ba', '[0; 3] m/s'],
      ['v_at', '[0; -3] m/s'],
    ],
    { plantilla: 'bote' },
  );
  // The velocities cancel out, so neither the bearing nor the crossing angle may leave a row.
  expect([...quieto.sale.keys()]).toEqual(['v_bt', 'Abs(v_bt)']);
  expect(quieto.dice).toContain('solo es posible');
});

// The third column holds the forces after the writing. In the first case 100 N at 233° is exactly
// opposite to T_2 at 53°, which leaves nothing for T_1. On the floor, a push changed to -60 N
// passes the limit of 49 N, and (60 - 39.2)/10 = 2.08 m/s²; a lift of 118 N against 98 N brings
// the normal, and the friction with it, to 0.
test.each<[Dado[], Partial<Fisica>, Dado[], Record<string, string>]>([
  // an unknown force has become 0, and shows no direction any more
  [
    [
      ['w_1', '[0; -122] N'],
      ['T_1', '50 N∠143°'],
      ['T_2', '50 N∠53°'],
    ],
    cables,
    [
      ['w_1', '100 N∠233°'],
      ['T_1', '0 N∠143°'],
      ['T_2', '100 N∠53°'],
    ],
    { T_1m: '0 N', T_2m: '100 N' },
  ],
  [
    [
      ['w_1', '[0; -122] N'],
      ['T_1', '50 N∠143°'],
      ['T_2', '50 N∠53°'],
    ],
    cables,
    [
      ['w_1', '[0; 0] N'],
      ['T_1', '0 N∠143°'],
      ['T_2', '0 N∠53°'],
    ],
    { T_1m: '0 N', T_2m: '0 N' },
  ],
  [
    [
      ['w_1', '[0; -98] N'],
      ['F_1', '[20; 0] N'],
    ],
    { plantilla: 'piso', mu: { s: 0.5, k: 0.4 } },
    [
      ['w_1', '[0; -98] N'],
      ['F_1', '[-60; 0] N'],
    ],
    { 'abs(F_p) > f_max': 'verdadero', a_p: '2.08 m/s²' },
  ],
  [
    [
      ['w_1', '[0; -98] N'],
      ['F_1', '[20; 0] N'],
    ],
    { plantilla: 'piso', mu: { s: 0.5, k: 0.4 } },
    [
      ['w_1', '[0; -98] N'],
      ['F_1', '[10; 118] N'],
    ],
    { N_p: '0 N', f_p: '0 N' },
  ],
  [
    [
      ['w_1', '[0; -300] N', [-2, 0]],
      ['F_2', '[0; -200] N', [3, 0]],
    ],
    { plantilla: 'barra', pivote: [0, 0] },
    [
      ['w_1', '[0; 0] N', [-2, 0]],
      ['F_2', '[0; -200] N', [3, 0]],
    ],
    { d_w1: '0 m', d_2: '3 m', M_O: '-600 N·m' },
  ],
])('the solution of %j as %j holds for %j too', (dados, fisica, luego, espera) => {
  const { sale, dice } = resuelve(dados, fisica, luego);
  // Doubles the sizes and leaves the angles alone: 50 N∠143° becomes 100 N∠143°, and [0; -122] N
  // becomes [0; -244] N.
  const doble = dados.map(
    ([n, v, en]): Dado => [n, v.replace(/-?\d+(?= N|; )|-?\d+(?=\])/g, (x) => String(2 * Number(x))), en],
  );
  // Scaling all the forces alike keeps the same kind of answer, so the sentences have to match
  // word for word; a force value copied into the prose would break this.
  expect(resuelve(doble, fisica).dice).toBe(dice);
  expect([...sale].filter(([, r]) => r.startsWith('ERROR'))).toEqual([]);
  expect(Object.fromEntries(Object.keys(espera).map((k) => [k, sale.get(k)]))).toEqual(espera);
});

test('new names are told apart, and leave those of the sheet alone', () => {
  // Chosen to collide: the moment of F_O would share its name with the total M_O, and F_T2 and T_2
  // both lead to the mark T2.
  const dos: Dado[] = [
    ['F_O', '[0; 1] N'],
    ['F_T2', '[0; 1] N'],
    ['T_2', '[0; 1] N'],
  ];
  // Returns the suffix followed by the new names, or just the error.
  const definidos = (ocupados: string[]): string[] => {
    const r = escribe(dos, { plantilla: 'barra' }, ocupados);
    return r.ok ? [r.sufijo, ...r.definidos] : [r.error];
  };
  const nombres = definidos([]);
  expect(new Set(nombres).size).toBe(nombres.length);
  // A single taken name moves the whole solution to the next suffix, not that name alone.
  expect(definidos(['M_T2'])).toEqual(expect.arrayContaining(['b', 'M_T2b']));
  // The value can be read, so the refusal comes from a name that cannot serve on the sheet.
  expect(escribe([['Peso', '[0; 1] N']], { plantilla: 'barra' })).toMatchObject({ ok: false });
  expect(escribe([], {})).toEqual({ ok: false, error: 'No hay fuerzas en el dibujo.' });
});

test('an unknown force that turned out to be 0 is solved again from its written direction', () => {
  // T_1 alone balances the weight, so T_2 is 0 and its components show no direction; only the
  // written angle of 0° still gives one.
  const dados: Dado[] = [
    ['w_1', '10 N∠-90°'],
    ['T_1', '10 N∠90°'],
    ['T_2', '0 N∠0°'],
  ];
  const { sale, dice } = resuelve(dados, cables);
  expect([...sale].filter(([, v]) => v.startsWith('ERROR'))).toEqual([]);
  expect(dice).not.toContain('Lamy');
});

test('a kinetic coefficient above the static one is warned of, for one body as for two', () => {
  // The limit is set below the kinetic friction on purpose, with the two figures also showing the
  // decimal comma in the text.
  const mal = { s: 0.1, k: 0.9 };
  const uno = resuelve([['w_1', '[0; -98] N']], { plantilla: 'plano', theta: 30, mu: mal });
  const dos = resuelve(
    [
      ['w_1', '[0; -98] N'],
      ['w_2', '[0; -98] N'],
    ],
    { ...dosPlanos, mu: mal },
  );
  for (const { dice } of [uno, dos]) expect(dice).toMatch(/μk \(0,9\) es mayor que μs \(0,1\)/);
});
