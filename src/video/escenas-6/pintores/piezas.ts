/*
 * Draws schematic pieces of mechanics, circuits and optics, kept in one list of names and drawing
 * functions. `piezaFisica` picks an entry by its index, so reordering `PIEZAS` changes what
 * callers get, and an index outside the list draws no piece. Pieces that differ in one detail come
 * from functions that return a drawing, such as `medidor` and `optica`.
 */
import { vector } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { circulo, linea, type OpcionesLinea, trazo } from '../../kit/formas';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { bloque, espejo, lente, pila, polea, resistencia, resorte } from '../../kit/simbolos';
import { txt } from '../../kit/texto';
import { poli } from '../../pintores/poli';
import type { Lienzo } from '../../tipos';

type Dibujo = (c: Lienzo, x: number, y: number) => void;

const L = (c: Lienzo, x1: number, y1: number, x2: number, y2: number, w = 2.2, o: OpcionesLinea = {}): void =>
  linea(c, x1, y1, x2, y2, { color: A.ink, w, ...o });

/** The wires of a part of a circuit, up to it and from it. */
const hilos = (c: Lienzo, x: number, y: number, lado: number): void => {
  // `lado` is where the symbol begins on either side, so it must match what is drawn there, such
  // as the radius of 20 for the meters; otherwise the wire falls short or runs inside.
  L(c, x - 62, y, x - lado, y);
  L(c, x + lado, y, x + 62, y);
};

const suelo =
  (arriba: boolean): Dibujo =>
  (c, x, y) => {
    L(c, x - 62, y, x + 62, y, 2.5);
    // Strokes start 9 apart and are 7 wide: the last begins at 55 and ends at 62, flush with the
    // end of the line.
    for (let px = x - 62; px < x + 60; px += 9) {
      if (arriba) L(c, px, y - 9, px + 7, y - 1, 1.2);
      else L(c, px, y + 1, px + 7, y + 9, 1.2);
    }
  };

const medidor =
  (letra: string): Dibujo =>
  (c, x, y) => {
    hilos(c, x, y, 20);
    circulo(c, x, y, 20, { fill: A.surface, stroke: A.ink, lw: 2 });
    txt(c, letra, x, y + 1, { size: 19, w: 600, font: F.serif, color: A.ink, align: 'center' });
  };

const optica =
  (hasta: number, pinta: Dibujo): Dibujo =>
  (c, x, y) => {
    // The axis goes under the piece. Mirrors pass 10, so it stops just before their position at
    // 14, while lenses let it run on to 62.
    L(c, x - 62, y, x + hasta, y, 1, { color: A.optEje, dash: [6, 4] });
    pinta(c, x, y);
  };

const deLente = (tipo: string): Dibujo => optica(62, (c, x, y) => lente(c, x, y, 76, { tipo, color: A.optSuperficie }));
const deEspejo = (tipo: string): Dibujo =>
  optica(10, (c, x, y) => espejo(c, x + 14, y, 76, { tipo, color: A.optSuperficie }));

/** Pieces of the physics library with their names. */
export const PIEZAS: readonly (readonly [nombre: string, dibujo: Dibujo])[] = [
  [
    'Resorte',
    (c, x, y) => {
      L(c, x - 62, y - 20, x - 62, y + 20, 2.5);
      for (let py = y - 18; py < y + 18; py += 8) L(c, x - 62, py, x - 70, py + 6, 1.2);
      resorte(c, x - 62, y, x + 60, y, 8, { amp: 9, w: 2, color: A.ink });
    },
  ],
  [
    'Bloque',
    (c, x, y) => {
      bloque(c, x, y + 24, 72, 48, { rotulo: 'm' });
      L(c, x - 60, y + 24, x + 60, y + 24, 2);
    },
  ],
  [
    'Plano inclinado',
    (c, x, y) => {
      const rampa = [
        [x - 62, y + 32],
        [x + 62, y + 32],
        [x + 62, y - 30],
      ] as const;
      poli(c, rampa, { fill: A.copperSoft, stroke: A.ink, lw: 2 });
      // The 62 and 124 are the ramp's rise and run, so the block tilts with it by about 26.6°. At
      // `x - 4` the slope lies at `y + 3`; moving the ramp's corners means moving the block and
      // its angle too.
      bloque(c, x - 4, y + 4, 36, 24, { ang: Math.atan2(62, 124) });
    },
  ],
  [
    'Polea',
    (c, x, y) => {
      L(c, x - 40, y - 46, x + 40, y - 46, 2);
      L(c, x, y - 46, x, y - 14, 2);
      polea(c, x, y - 6, 22, { color: A.ink });
      L(c, x - 22, y - 6, x - 22, y + 34, 1.6);
      // The ropes hang 22 to either side, the pulley's radius. This one ends at 24, which is the
      // block's 42 less its height of 18.
      L(c, x + 22, y - 6, x + 22, y + 24, 1.6);
      bloque(c, x + 22, y + 42, 22, 18);
    },
  ],
  ['Techo', suelo(true)],
  ['Suelo', suelo(false)],
  ['Fuerza', (c, x, y) => vector(c, x - 56, y + 22, x + 50, y - 18, 'F', { color: A.accent, tam: 22, lado: [6, -6] })],
  ['Resistencia', (c, x, y) => resistencia(c, x - 62, y, x + 62, y, { rotulo: 'R', color: A.ink })],
  [
    'Pila',
    (c, x, y) => {
      hilos(c, x, y, 5);
      pila(c, x, y, { rotulo: 'ε', color: A.ink });
    },
  ],
  [
    'Bombilla',
    (c, x, y) => {
      hilos(c, x, y, 18);
      circulo(c, x, y, 18, { fill: A.copperSoft, stroke: A.ink, lw: 2 });
      // The arms reach 12 times the root of 2, about 17, and so stay inside the circle of 18.
      L(c, x - 12, y - 12, x + 12, y + 12, 1.6);
      L(c, x - 12, y + 12, x + 12, y - 12, 1.6);
    },
  ],
  [
    'Interruptor abierto',
    (c, x, y) => {
      hilos(c, x, y, 22);
      for (const px of [x - 22, x + 22]) circulo(c, px, y, 3.5, { fill: A.ink });
      // The lever ends 4 short of the right contact and 20 above it, which leaves the circuit
      // open.
      L(c, x - 22, y, x + 18, y - 20);
    },
  ],
  [
    'Cable',
    (c, x, y) =>
      trazo(
        c,
        [
          [x - 62, y + 22],
          [x - 20, y + 22],
          [x - 20, y - 22],
          [x + 30, y - 22],
          [x + 30, y + 10],
          [x + 62, y + 10],
        ],
        1,
        { color: A.ink, w: 2.2 },
      ),
  ],
  ['Amperímetro', medidor('A')],
  ['Voltímetro', medidor('V')],
  ['Lente convergente', deLente('conv')],
  ['Lente divergente', deLente('div')],
  ['Espejo plano', deEspejo('plano')],
  ['Espejo cóncavo', deEspejo('concavo')],
];

/** A piece around a point, some 124 wide. */
export const piezaFisica = (c: Lienzo, i: number, x: number, y: number, a: number): void =>
  con(c, a, () => PIEZAS[i]?.[1](c, x, y));
