/*
 * Checks the node and mesh equations against the circuit solver and against small drawings whose
 * unknowns can be told by eye. Random circuits go through both ways, and the voltages and currents
 * of their parts must agree. The rest build on one ladder of two squares, changed a little for
 * each case: which unknowns appear and how they are called, which circuits are refused and with
 * what words, and where two segments cross.
 */
import { expect, test } from 'vitest';
import { type Complejo, modulo, resta } from '../../../core/numerico/complejo';
import type { ModeloCircuito, P2, Valores } from '../comun/tipos';
import { EsquemaCircuito } from '../solucion';
import { EcuacionesCircuito as EC } from '.';
import { circuitoAlAzar, pieza, VACIO } from './azar.prueba';
import { despeja } from './despeja';
import { evalua } from './evalua';
import { primerCruce, seCruzan } from './plano/cruces';
import type { FallaCircuito, Sistema } from './tipos';

const W = 1000;

test('nodes, meshes and the solver say the same of random circuits of all parts', () => {
  const hechos = { nodos: 0, serie: 0, mallas: 0 };
  for (let k = 0; k < 400; k++) {
    const { modelo, valores } = circuitoAlAzar(k);
    const { modo } = modelo.analisis;
    const res = EsquemaCircuito.resuelve(modelo, valores, { modo, w: modo === 'ca' ? W : null, convenio: 'pico' });
    // Circuits that the solver itself refuses offer nothing to compare with.
    if (!res.ok) continue;
    // beside amperes and volts of everyday size
    const talla = (r: Record<string, Complejo>): number => 1e-3 + Math.max(...Object.values(r).map(modulo));
    const sistemas = {
      nodos: EC.nodos(modelo, { valores }),
      serie: EC.nodos(modelo, { valores, serie: true }),
      mallas: EC.mallas(modelo, { valores }),
    };
    for (const [metodo, s] of Object.entries(sistemas)) {
      // Sources that control each other in a ring are refused, and tell which.
      if (!s.ok) {
        // The circuit's number stands on both sides only so that a failure shows which one it was.
        expect([k, s.donde.length]).toEqual([k, 1]);
        continue;
      }
      // The unknowns are solved first without x; the expressions for each part then read them from
      // it.
      const ent = { valores, w: W, x: despeja(s, { valores, w: W }) };
      for (const [id, { V, I }] of Object.entries(s.piezas)) {
        // Written as a negated "at most", so that NaN counts as far off. A quantity that the
        // equations leave undefined is passed over. The tolerance is relative to the largest
        // voltage or current of the circuit, not to the value itself, which may be nearly 0.
        const lejos = (e: typeof V, bueno: Complejo | undefined, entero: number): boolean =>
          e !== undefined && bueno !== undefined && !(modulo(resta(evalua(e, ent), bueno)) <= 1e-9 * entero);
        const mal = lejos(V, res.Vp[id], talla(res.Vp)) || lejos(I, res.I[id], talla(res.I));
        expect(mal && `${metodo} of circuit ${k}: ${id}`).toBe(false);
      }
      hechos[metodo as keyof typeof hechos]++;
    }
  }
  // Guards against a test that passes because nearly all circuits were skipped: each of the three
  // ways must have been compared more than 200 times out of 400.
  expect(Math.min(...Object.values(hechos))).toBeGreaterThan(200);
});

/** A source, two resistors and what is put between them, drawn as two squares side by side. */
function escalera(mas: Partial<ModeloCircuito> = {}): ModeloCircuito {
  // The wire runs straight past (4, 4), yet R2 is joined to it there, because terminals always
  // join. A list given in mas replaces the ladder's own instead of adding to it.
  return {
    ...VACIO,
    piezas: [
      pieza('E', 'V', [0, 4], [0, 0]),
      pieza('R1', 'R', [0, 0], [4, 0]),
      pieza('R2', 'R', [4, 0], [4, 4]),
      pieza('R3', 'R', [4, 0], [8, 0]),
      pieza('R4', 'R', [8, 0], [8, 4]),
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
    ...mas,
  };
}
const con = (...otras: ModeloCircuito['piezas']) => escalera({ piezas: [...escalera().piezas, ...otras] });
/**
 * A refusal comes out as its sentence, so a failed comparison tells the reason.
 */
const nombres = (s: Sistema | FallaCircuito) => (s.ok ? s.incognitas.map((x) => x.nombre) : s.error);
const cable = (id: string, ...pts: P2[]) => ({ id, pts });

test('unknowns are the nodes that no source fixes, without those inside a branch in series', () => {
  // E stands on the ground and fixes the node at (0, 0), which would be V_1. With series joined,
  // the node at (8, 0) goes too, as only R3 and R4 meet there.
  expect(nombres(EC.nodos(escalera()))).toEqual(['V_2', 'V_3']);
  expect(nombres(EC.nodos(escalera(), { serie: true }))).toEqual(['V_2']);
  // a voltmeter asks for the voltage there
  const medido = con(pieza('M', 'Vm', [8, 0], [12, 0]), pieza('R5', 'R', [12, 0], [12, 4]));
  // The ground wire has to reach x = 12, or R5 would hang loose.
  medido.cables = [cable('w', [0, 4], [12, 4])];
  expect(nombres(EC.nodos(medido, { serie: true }))).toEqual(['V_2', 'V_3', 'V_4']);
  const rotulado = escalera({ rotulos: [{ id: 'n', p: [4, 0], texto: 'A' }] });
  // A named node uses up no number: the one at (8, 0), V_3 before, is now V_2.
  expect(nombres(EC.nodos(rotulado))).toEqual(['V_A', 'V_2']);
});

test('meshes are the faces of the drawing that hold parts, with the name and sense of the current drawn in them', () => {
  expect(nombres(EC.mallas(escalera()))).toEqual(['I_1', 'I_2']);
  // The second wire closes a third face below the ladder, but only wires surround it, so it gets
  // no current.
  const doble = escalera({ cables: [cable('w', [0, 4], [8, 4]), cable('x', [0, 4], [0, 6], [8, 6], [8, 4])] });
  expect(nombres(EC.mallas(doble))).toEqual(['I_1', 'I_2']);
  // The centre (6, 2) lies in the right-hand square, so that mesh takes this name and sense.
  // Clockwise on the left and anticlockwise on the right both run down through R2, hence its
  // plain, positive term.
  const lazo = { id: 'm', c: [6, 2] as P2, r: 1, texto: 'I_b', sentido: 'antihorario' as const };
  const s = EC.mallas(escalera({ lazos: [lazo] }));
  expect(nombres(s)).toEqual(['I_1', 'I_b']);
  // against the clock it runs with the other in R2
  expect(s.ok && s.filas[0]!.coef[1]).toEqual({ t: 'Z', id: 'R2' });
});

const valores = (ids: Record<string, number>): Valores =>
  Object.fromEntries(Object.entries(ids).map(([id, re]) => [id, { re, im: 0, papel: 'Z' as const }]));

// Each row holds a name, the outcome, words that the message must contain and the exact ids it
// must point at. In the first, the added wire crosses R3 at (6, 0) without joining it. In the
// second, the current can only return from one ground to the other, so the drawing has no closed
// face.
test.each<[string, Sistema | FallaCircuito, RegExp, string[]]>([
  [
    'lines that cross',
    EC.mallas(escalera({ cables: [cable('w', [0, 4], [8, 4]), cable('x', [6, -2], [6, 2])] })),
    /punto \(6; 0\).*nodos/,
    [],
  ],
  [
    'a loop closed by two grounds',
    EC.mallas({
      ...escalera(),
      piezas: [pieza('E', 'V', [0, 4], [0, 0]), pieza('R', 'R', [4, 0], [4, 4])],
      cables: [cable('w', [0, 0], [4, 0])],
      tierras: [
        { id: 't', p: [0, 4] },
        { id: 'u', p: [4, 4] },
      ],
    }),
    /tierras con un cable/,
    [],
  ],
  [
    'an impedance of 0 Ω without an inverse',
    EC.nodos(
      { ...con(pieza('L', 'L', [8, 4], [12, 4])), analisis: { modo: 'ca', w: '', convenio: 'pico' } },
      { valores: valores({ L: 0 }) },
    ),
    /0 Ω.*mallas/,
    ['L'],
  ],
  [
    'a source in parallel with a battery',
    EC.nodos(con(pieza('D', 'VCVS', [0, 4], [0, 0], { control: 'R2' }))),
    /no se puede escribir/,
    ['D'],
  ],
  [
    'a battery across another',
    EC.nodos(con(pieza('F', 'V', [0, 4], [0, 0]))),
    /lazo de fuentes de tensión sin/,
    ['E', 'F'],
  ],
  ['an alternating source in direct current', EC.nodos(con(pieza('F', 'sV', [8, 0], [8, 4]))), /ALTERNA/, ['F']],
])('%s is refused, and what to do is told', (_, s, dice, donde) =>
  expect(s).toMatchObject({ ok: false, error: expect.stringMatching(dice), donde }),
);

// A crossing has to lie inside both segments: touching with an end or overlapping along a line
// gives null. The slanted pair, y = x/3 and y = 1 − x/3, meets at (1.5, 0.5).
test.each<[P2[], P2[], P2 | null]>([
  [
    [
      [0, 0],
      [4, 0],
    ],
    [
      [2, -1],
      [2, 1],
    ],
    [2, 0],
  ],
  [
    [
      [0, 0],
      [4, 0],
    ],
    [
      [2, 0],
      [2, 1],
    ],
    null,
  ],
  [
    [
      [0, 0],
      [4, 0],
    ],
    [
      [2, 0],
      [6, 0],
    ],
    null,
  ],
  [
    [
      [0, 0],
      [3, 1],
    ],
    [
      [0, 1],
      [3, 0],
    ],
    [1.5, 0.5],
  ],
])('segments %j and %j cross at %j', ([A, B], [C, D], p) => {
  expect(seCruzan({ A: A!, B: B! }, { A: C!, B: D! })).toEqual(p);
  // The far segment comes first and meets nothing, so the search has to get past it to find the
  // pair.
  expect(
    primerCruce([
      { A: [99, 99], B: [120, 99] },
      { A: A!, B: B! },
      { A: C!, B: D! },
    ]),
  ).toEqual(p);
});
