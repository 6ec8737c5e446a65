/*
 * Checks the path from the text of a circuit's values to its solved currents, warnings and errors,
 * with formulas of a sheet around it. A helper builds a single loop of parts in series, another
 * places it in a sheet and evaluates it, and most cases compare the source's current with one
 * worked out by hand. The last table covers how quantities are written.
 */
import { describe, expect, test } from 'vitest';
import { Graph } from '../../core/grafo';
import { AST } from '../../core/lenguaje';
import { isUnit } from '../../core/unidades/registro';
import { conPrefijo, formatea } from '../../math/circuito/comun/escribe';
import type { ModeloCircuito } from '../../math/circuito/comun/tipos';
import { sanea } from '../../math/circuito/modelo';
import { especDe, evalua } from './grafo';
import { AVISO_W } from './omega';
import type { Evaluacion } from './tipos';

/** A source, a part of each given value behind one another, and the ground. */
function serie(analisis: object, fuente: string, ...valores: [tipo: string, valor: string][]): ModeloCircuito {
  // Ids count from 1 and labels from 0, so the source is p1 with V_0 and the next part is p2,
  // labelled for instance R_1. Each part starts where the one before ends.
  const piezas = [['V', fuente] as const, ...valores].map(([tipo, valor], k) => ({
    id: `p${k + 1}`,
    tipo,
    valor,
    rotulo: `${tipo}_${k}`,
    a: [2 * k, 0],
    b: [2 * k + 2, 0],
  }));
  const fin = 2 * piezas.length;
  // The return wire closes the loop from the last terminal through row 4 to the source, and the
  // ground sits on its corner at column 0.
  const vuelta = [
    [fin, 0],
    [fin, 4],
    [0, 4],
    [0, 0],
  ];
  return sanea({ piezas, cables: [{ pts: vuelta }], tierras: [{ p: [0, 4] }], analisis });
}

/** The circuit stands below the first formulas and above those after «---». */
function enHoja(m: ModeloCircuito, formulas = ''): Evaluacion {
  // Formulas before the dashes get heights from 0 in steps of 40, those after them from 2000. The
  // scope is taken at 1000, between the two groups.
  const g = new Graph();
  const [arriba = '', abajo = ''] = formulas.split('---');
  const pon = (textos: string, desde: number) => {
    for (const [k, t] of textos.split(';').entries()) {
      if (t.trim()) g.set(`${desde}-${k}`, { statement: AST.parse(t.trim(), { isUnit }), order: [desde + 40 * k, 0] });
    }
  };
  pon(arriba, 0);
  pon(abajo, 2000);
  g.recompute();
  return evalua(m, g.scopeFor([1000, 0]), undefined, g);
}

/**
 * Size of the source's current, without its sign or phase. An unsolved circuit gives NaN, which
 * fails the closeness checks.
 */
const corriente = (e: Evaluacion): number => (e.res?.ok ? Math.hypot(e.res.I.p1!.re, e.res.I.p1!.im) : Number.NaN);
const CA = { modo: 'ca' };

// The loop has 2·150 + 4700 = 5000 ohms. The sheet's own V must not disturb «10 V», and only R_0
// counts as read. The phasor 3 + 4i has size 5, so 5 ohms carry 1 A.
test('values are formulas of the sheet, and a unit behind a number is one whatever the sheet calls so', () => {
  const m = serie({}, '10 V', ['R', '2·R_0'], ['R', '4k7']);
  expect(corriente(enHoja(m, 'R_0 := 150 ohm; V := 3 V'))).toBeCloseTo(10 / 5000, 12);
  expect([...especDe(m, () => ({})).reads!]).toEqual(['R_0']);
  const fasor = enHoja(serie({ ...CA, w: '1 rad/s' }, '(3 + 4i) V', ['R', '5 Ω']), 'V := 12 V');
  expect(corriente(fasor)).toBeCloseTo(1, 12);
});

test('each value that fails is told with its part, and nothing is solved', () => {
  const e = enHoja(serie({}, '10 V', ['R', 'R_9'], ['L', ' '], ['SW', 'on']));
  expect(e.res).toBeNull();
  expect(e.errores).toEqual([
    { id: 'p2', texto: expect.stringContaining('R₁: «R_9» todavía no tiene un valor definido') },
    { id: 'p3', texto: 'L₂ no tiene valor: escríbelo (doble clic sobre la pieza).' },
    { id: 'p4', texto: 'El interruptor SW_3 tiene que estar «abierto» o «cerrado».' },
  ]);
});

// An inductor of 10 mH alone makes the current 10 / (ω·0.01), so 1000 rad/s gives 1 A and the
// current reveals which ω was used.
describe('the angular frequency', () => {
  test.each<[w: string, formulas: string, w: number]>([
    ['1000 rad/s', '', 1000],
    ['1000 1/s', '', 1000],
    ['2·π·60 Hz', '', 120 * Math.PI],
    ['2πf', 'f := 50 Hz', 100 * Math.PI],
    ['ω', 'omega := 500 rad/s', 500],
    ['ω', 'ω := 120π Hz', 120 * Math.PI],
    ['120π Hz', '', 120 * Math.PI],
    ['ω', 'omega := 120*pi*(1 Hz)', 120 * Math.PI],
    ['ω', 'f := 60 Hz; g := 2*pi*f; omega := g', 120 * Math.PI],
  ])('«%s» with «%s»', (w, formulas, esperada) => {
    const e = enHoja(serie({ ...CA, w }, '10 V', ['L', '10 mH']), formulas);
    expect(e.errores).toEqual([]);
    expect(corriente(e)).toBeCloseTo(10 / (esperada * 0.01), 9);
  });

  // A bare frequency is refused instead of being converted, and the message offers 2·π·60 =
  // 376.99. The capacitor's value uses ω too, so it adds a second error after that of the field.
  test.each<[w: string, formulas: string, error: string]>([
    ['60 Hz', '', 'ω = 2·π·f = 376,99 rad/s. Escriba «2·π·60 Hz» (o «376.99 rad/s»).'],
    ['f', 'f := 60 Hz', 'es una frecuencia f en hercios'],
    ['1000', '', 'tiene que ser un número en rad/s'],
    ['5 Hz·m', '', 'tiene que ser un número en rad/s'],
    ['ω', '', AVISO_W],
    ['', '', AVISO_W],
    ['k_1', '', 'Frecuencia angular: «k_1» todavía no tiene'],
  ])('«%s» with «%s» is none', (w, formulas, error) => {
    const e = enHoja(serie({ ...CA, w }, '10 V', ['C', '1/(ω·(1 kΩ))']), formulas);
    expect(e.errores[0]).toEqual({ w: true, texto: expect.stringContaining(error) });
    expect(e.errores[1]?.texto).toBe('C₁: usa ω, y la casilla «ω =» todavía no da una frecuencia angular válida.');
    expect(e.res).toBeNull();
  });

  // This is a warning and not an error: the circuit is still solved, with ω = 1.
  test('a thousand with its point is told', () => {
    const e = enHoja(serie({ ...CA, w: '1.000 rad/s' }, '10 V', ['L', '10 mH']));
    expect(e.res?.avisos[0]).toContain('«1.000» se leyó como 1');
  });

  // With ω = 1000 the capacitor is 1 µF, its reactance 1000 ohms and the current 0.01 A. A
  // definition below the circuit changes nothing. One above, 500, makes the capacitor 2 µF while
  // the circuit still runs at 1000, hence 0.02 A and a warning that both differ.
  test('the field serves values that write ω, unless the sheet has one of its own', () => {
    const m = serie({ ...CA, w: '1000 rad/s' }, '10 V', ['C', '1/(ω·(1 kΩ))']);
    expect(corriente(enHoja(m))).toBeCloseTo(0.01, 12);
    expect(corriente(enHoja(m, '--- omega := 5 rad/s'))).toBeCloseTo(0.01, 12);
    const dos = enHoja(m, 'omega := 500 rad/s');
    expect(corriente(dos)).toBeCloseTo(0.02, 12);
    expect(dos.res?.avisos[0]).toContain(
      'La hoja define ω = 500 rad/s y la casilla «ω =» del circuito dice 1000 rad/s',
    );
  });
});

// 999.96 rounds to 1000 without moving on to the next prefix. With the last argument true a value
// is written as size and angle, and a missing one becomes a dash.
test.each([
  [conPrefijo(4700, 'Ω'), '4,7 kΩ'],
  [conPrefijo(999.96, 'V'), '1000 V'],
  [conPrefijo(-1e-3, 'A'), '-1 mA'],
  [conPrefijo(0, 'A'), '0 A'],
  [formatea({ re: 3, im: -4 }, 'V', true), '5 V ∠-53,13°'],
  [formatea({ re: 3, im: 0 }, 'V', false), '3 V'],
  [formatea(undefined, 'V', true), '—'],
])('%s', (texto, esperado) => expect(texto).toBe(esperado));
