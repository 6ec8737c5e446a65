/*
 * Solves two small alternating-current circuits with complex numbers and draws each of them. For
 * the loop, serie gives voltages and current, pieSerie writes them out and dibujoSerie draws it;
 * for the book's example, nodosLibro and dibujoLibro share the work. The drawings do not call the
 * solvers: their values are texts, so a caller who solves with another resistance must also pass
 * the matching label. Both drawings place their parts by fractions of the box they are given,
 * while s scales strokes, symbols and letters.
 */
import { type Complejo, complejo, entre, opuesto, por, resta, suma } from '../../../core/numerico/complejo';
import { formatea } from '../../../math/circuito/comun/escribe';
import { box, trazo } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { A, C } from '../../kit/paletas';
import { piezasDe } from '../../kit/piezas-de';
import { con } from '../../kit/pincel';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo, Punto } from '../../tipos';
import { CIAN, corriente, nudo, pieza, sub, tierra } from './piezas';

/**
 * Number, unit and angle, of which only the number is required: "4 mA∠0°" gives "4", "mA" and "0".
 * Both the hyphen and the true minus are accepted as signs.
 */
const VALOR = /^([−-]?[\d.,]+)\s*([^\s∠]*)\s*(?:∠\s*([−-]?[\d.,]+)°)?$/;
/**
 * Replacing the first hyphen is enough, since the pattern allows a sign only at the front.
 */
const negativo = (s: string): string => s.replace('-', '−');

/** "10 V∠0°" as pieces; what begins with no number is read as a name. */
export function valor(s: string): readonly Pieza[] {
  const [, numero, unidad, angulo] = VALOR.exec(s) ?? [];
  if (!numero) return piezasDe(s);
  // "-5 V∠-90°" becomes the number −5, the unit V, the angle sign and the number −90°; a part that
  // is absent adds no piece.
  return [
    { n: negativo(numero) },
    ...(unidad ? [{ u: unidad }] : []),
    ...(angulo ? [{ op: '∠' }, { n: `${negativo(angulo)}°` }] : []),
  ];
}

/** A part's name, "=" and its value, as books write it. */
export const letrero = (
  nombre: string,
  indice: string | readonly Pieza[],
  v: string | readonly Pieza[],
): readonly Pieza[] => [...sub(nombre, indice), { op: '=' }, ...(typeof v === 'string' ? valor(v) : v)];

const hilo = (c: Lienzo, pts: readonly Punto[], s: number): void => trazo(c, pts, 1, { color: A.ink, w: 1.8 * s });

/** Voltages and current of the loop of a source of 10 V, a resistor, a capacitor and an impedance. */
export function serie(R: number, cap: number, w: number, Z = 100): Record<'V1' | 'V2' | 'V3' | 'I', Complejo> {
  const E = complejo(10);
  // At zero frequency or zero capacitance the capacitor lets nothing through, so the current is
  // set to 0 and the division by w · cap is avoided. With R = 1000, cap = 1e-6 and w = 1000 the
  // loop has 1100 − 1000j ohms.
  const I = w && cap ? entre(E, complejo(R + Z, -1 / (w * cap))) : complejo(0);
  // Voltages are taken against the grounded bottom wire: V2 is what the resistor leaves of the
  // source, V3 what falls across the impedance. With no current they are 10 and 0.
  return { V1: E, V2: resta(E, por(I, complejo(R))), V3: por(I, complejo(Z)), I };
}

export const fasor = (z: Complejo, unidad: string): string => formatea(z, unidad, true);

export function pieSerie(R: number, cap: number, w: number): readonly string[] {
  const { V1, V2, V3, I } = serie(R, cap, w);
  // The loop has a single current, so the four parts below repeat the same text.
  const i = fasor(I, 'A');
  return [
    `V₁ = ${fasor(V1, 'V')} · V₂ = ${fasor(V2, 'V')} · V₃ = ${fasor(V3, 'V')}`,
    `I₁ (E₁) = ${i} · I₂ (R₁) = ${i} · I₃ (C₁) = ${i} · I₄ (Z₁) = ${i}`,
  ];
}

export interface OpcionesSerie {
  s?: number;
  a?: number;
  /**
   * Text only; it changes nothing in the drawing but the label, which says "1 kΩ" without it.
   */
  vR?: string;
  vC?: string;
  colR?: string;
  colC?: string;
  sel?: 'R' | 'C';
  /** Names of nodes and currents. */
  nombres?: number;
  /** What stands beside the loop is written inside it, where there is no room at its sides. */
  dentro?: boolean;
}

/** That loop as it is drawn; answers the boxes of its parts. */
export function dibujoSerie(
  c: Lienzo,
  [lx, ly, lw, lh]: Caja,
  o: OpcionesSerie = {},
): Record<'E' | 'R' | 'C' | 'Z', Caja> {
  const { s = 1, nombres = 1 } = o;
  const [X1, X2] = [lx + 0.24 * lw, lx + 0.8 * lw];
  const [T, B, mY] = [ly + 0.2 * lh, ly + 0.84 * lh, ly + 0.52 * lh];
  // The order of the ends matters. The source runs from bottom to top because its plus is drawn
  // near the second end, and the wires below pick their ends by index.
  const extremos = {
    E: [
      [X1, mY + 0.11 * lh],
      [X1, mY - 0.11 * lh],
    ],
    R: [
      [lx + 0.38 * lw, T],
      [lx + 0.52 * lw, T],
    ],
    C: [
      [lx + 0.64 * lw, T],
      [lx + 0.7 * lw, T],
    ],
    Z: [
      [X2, mY - 0.12 * lh],
      [X2, mY + 0.12 * lh],
    ],
  } as const satisfies Record<string, readonly [Punto, Punto]>;
  // A margin of 16 on each side, scaled, gives a part lying along one axis a box with some height:
  // a level part 70 long gets 102 by 32.
  const caja = ([[ax, ay], [bx, by]]: readonly [Punto, Punto]): Caja => [
    Math.min(ax, bx) - 16 * s,
    Math.min(ay, by) - 16 * s,
    Math.abs(bx - ax) + 32 * s,
    Math.abs(by - ay) + 32 * s,
  ];
  // The capacitor is renamed because C would hide the import of that name.
  const { E, R, C: cond, Z } = extremos;
  const cajas = { E: caja(E), R: caja(R), C: caja(cond), Z: caja(Z) };
  con(c, o.a, () => {
    hilo(c, [E[1], [X1, T], R[0]], s);
    hilo(c, [R[1], cond[0]], s);
    hilo(c, [cond[1], [X2, T], Z[0]], s);
    // Closes the loop along the bottom, from the impedance's lower end to the source's lower end.
    hilo(c, [Z[1], [X2, B], [X1, B], E[0]], s);
    pieza(c, 'sV', ...E, { s });
    pieza(c, 'R', ...R, { s });
    pieza(c, 'C', ...cond, { s });
    pieza(c, 'Z', ...Z, { s });
    tierra(c, lx + 0.45 * lw, B, s);
    nudo(c, lx + 0.45 * lw, B, s);

    const tam = 15 * s;
    const medio = ([[ax], [bx]]: readonly [Punto, Punto]): number => (ax + bx) / 2;
    // Inside the loop the two labels change side and alignment together, so the text grows towards
    // the middle and not across the wire.
    const [haciaE, haciaZ] = o.dentro ? (['left', 'right'] as const) : (['right', 'left'] as const);
    const [xE, xZ] = o.dentro ? [X1 + 24 * s, X2 - 16 * s] : [X1 - 24 * s, X2 + 22 * s];
    formula(c, letrero('!E', '1', '10 V∠0°'), xE, mY + 5 * s, { tam, color: A.ink, align: haciaE });
    const centrado = { tam, align: 'center' } as const;
    formula(c, letrero('R', '1', o.vR ?? '1 kΩ'), medio(R), T - 13 * s, { ...centrado, color: o.colR ?? A.ink });
    formula(c, letrero('C', '1', o.vC ?? '1 µF'), medio(cond), T - 19 * s, { ...centrado, color: o.colC ?? A.ink });
    formula(c, letrero('!Z', '1', '100 Ω'), xZ, mY + 5 * s, { tam, color: A.ink, align: haciaZ });
    if (o.sel) {
      const [x, y, w, h] = cajas[o.sel];
      const marco = { r: 2, stroke: A.accent, lw: 1.3, dash: [3, 2] };
      // The frame is tighter than the answered box: with s = 1 it is 16 high around a level part
      // and reaches 10 past each end.
      box(c, x + 6 * s, y + 8 * s, w - 12 * s, h - 16 * s, marco);
    }
    con(c, nombres, () => {
      // The second name stands at 0.58, halfway between the resistor's end at 0.52 and the
      // capacitor's start at 0.64.
      for (const [i, x] of [X1, lx + 0.58 * lw, X2].entries()) {
        formula(c, sub('V', `${i + 1}`), x, T - 9 * s, { tam: 14 * s, color: CIAN, align: 'center' });
      }
      for (const [n, x] of [
        ['2', medio(R)],
        ['3', medio(cond)],
      ] as const) {
        corriente(c, [x - 13 * s, T + 15 * s], [x + 13 * s, T + 15 * s], n, [0, 17], { s });
      }
      // Up at the source and down at the impedance, with both top arrows to the right: the current
      // goes round clockwise.
      corriente(c, [X1 + 17 * s, mY + 11 * s], [X1 + 17 * s, mY - 11 * s], '1', [12, 4], { s });
      corriente(c, [X2 - 17 * s, mY - 11 * s], [X2 - 17 * s, mY + 11 * s], '4', [-12, 4], { s });
    });
  });
  return cajas;
}

const R2 = 2000;
/**
 * In volts, amperes and ohms. The labels in dibujoLibro state the same values as text, so both
 * have to change together.
 */
export const LIBRO = { E: complejo(12), IS: complejo(0.004), R2 } as const;

/** The two node voltages of the book's example. */
export function nodosLibro(R1: number): Record<'V1' | 'V2', Complejo> {
  // One over an impedance, which is its admittance; branches that meet at a node can then simply
  // be added.
  const inverso = (re: number, im = 0): Complejo => entre(complejo(1), complejo(re, im));
  // The first node meets R1, R2 and the coil of 10 kΩ, whose reactance is positive. The second
  // meets R2 and the capacitor, with −5 kΩ. R1 must not be 0.
  const Y11 = suma(inverso(R1), suma(inverso(R2), inverso(0, 10000)));
  const Y12 = complejo(-1 / R2);
  const Y22 = suma(inverso(R2), inverso(0, -5000));
  // The voltage source behind R1 counts as a current E / R1 into the first node, 24 mA at 500 Ω.
  // The current source draws out of the second node, hence the opposite sign.
  const [I1, I2] = [complejo(LIBRO.E.re / R1), opuesto(LIBRO.IS)];
  // The two node equations are solved by determinants; Y12 appears twice because the matrix is
  // symmetric.
  const det = resta(por(Y11, Y22), por(Y12, Y12));
  return {
    V1: entre(resta(por(Y22, I1), por(Y12, I2)), det),
    V2: entre(resta(por(Y11, I2), por(Y12, I1)), det),
  };
}

/** That example as it is drawn; answers where its first node's name stands. */
export function dibujoLibro(
  c: Lienzo,
  [lx, ly, lw, lh]: Caja,
  o: { s?: number; marcaV1?: boolean; vR1?: string; colR1?: string } = {},
): Caja {
  const { s = 1 } = o;
  // The cast restores the fixed length of four that map loses.
  const [X0, X1, X2, X3] = [0.1, 0.38, 0.6, 0.79].map((f) => lx + f * lw) as [number, number, number, number];
  const [T, B, mY] = [ly + 0.18 * lh, ly + 0.8 * lh, ly + 0.49 * lh];
  // The upright parts share this gap of a fifth of the height, and the wires stop at its edges.
  const [alto, bajo] = [mY - 0.1 * lh, mY + 0.1 * lh];
  const enTecho = (de: number, a: number): readonly [Punto, Punto] => [
    [lx + de * lw, T],
    [lx + a * lw, T],
  ];
  const [r1, r2] = [enTecho(0.18, 0.3), enTecho(0.43, 0.55)];
  hilo(c, [[X0, alto], [X0, T], r1[0]], s);
  hilo(c, [r1[1], r2[0]], s);
  hilo(c, [r2[1], [X3, T], [X3, alto]], s);
  hilo(
    c,
    [
      [X0, bajo],
      [X0, B],
      [X3, B],
      [X3, bajo],
    ],
    s,
  );
  // The two inner branches differ only in their part, so their wires and the dots at both rails
  // are drawn together.
  for (const x of [X1, X2]) {
    hilo(
      c,
      [
        [x, T],
        [x, alto],
      ],
      s,
    );
    hilo(
      c,
      [
        [x, bajo],
        [x, B],
      ],
      s,
    );
    nudo(c, x, T, s);
    nudo(c, x, B, s);
  }
  pieza(c, 'sV', [X0, bajo], [X0, alto], { s });
  pieza(c, 'R', ...r1, { s });
  pieza(c, 'R', ...r2, { s });
  // Drawn from top to bottom, which makes the current source's arrow point down, in line with the
  // sign that nodosLibro gives it.
  for (const [tipo, x] of [
    ['L', X1],
    ['C', X2],
    ['I', X3],
  ] as const) {
    pieza(c, tipo, [x, alto], [x, bajo], { s });
  }
  tierra(c, X1, B, s);

  const tam = 14 * s;
  // An undefined colour falls back to ink, so colR1 can be handed on as it is.
  const pon = (pz: readonly Pieza[], x: number, y: number, color: string = A.ink, align?: 'center'): Caja =>
    formula(c, pz, x, y, { tam, color, align }).caja;
  pon(letrero('!E', '', '12 V∠0°'), X0 + 20 * s, mY + 5 * s);
  pon(letrero('R', '1', o.vR1 ?? '500 Ω'), lx + 0.24 * lw, T - 12 * s, o.colR1, 'center');
  pon(letrero('R', '2', '2 kΩ'), lx + 0.49 * lw, T - 12 * s, A.ink, 'center');
  pon(letrero('X', [{ v: 'L' }], '10 kΩ'), X1 + 15 * s, mY + 5 * s);
  pon(letrero('X', [{ v: 'C' }], '5 kΩ'), X2 + 20 * s, mY + 5 * s);
  pon(letrero('!I', '', '4 mA∠0°'), X3 + 22 * s, mY + 5 * s);
  // This node lies directly at the source, which fixes its voltage; that is why nodosLibro solves
  // only for the other two.
  pon(sub('V', '3'), X0, T - 9 * s, CIAN, 'center');
  pon(sub('V', '2'), X2, T - 9 * s, CIAN, 'center');
  return pon(sub('V', '1'), X1, T - 9 * s, o.marcaV1 ? C.cobre : CIAN, 'center');
}
