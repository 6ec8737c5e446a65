/*
 * Lays out sequences, choices and loops of a flowchart and draws the lines between their parts.
 * Each function takes finished pieces and returns a new one, so structures nest freely. Sizes are
 * worked out at once, as the reach to the left and right of an axis and the height; `pinta` runs
 * later, given the axis `cx` and the top `y`. What it draws has to stay within those sizes,
 * because the neighbours are placed by them. A piece with `termina` lets no flow out at its
 * bottom, so no line is drawn from there.
 */
import { ENTRE_COLUMNAS, type Figura, flecha, HUECO, linea } from './figura';
import type { Lienzo, Pieza, Punto } from './tipos';

/**
 * Choices reckon with this height, not with the figure's own `h`: lines leave the side corners at
 * half of it, 23 below the top.
 */
const ALTO_ROMBO = 46;
/** Room for a loop's way back on its left. */
const LADO = 22;
/** Half the width of a lane in which only a line goes down. */
const CARRIL = 12;
/**
 * Keeps the side lines of a loop inside its edge: of the 22 added by `LADO`, they run 16 away from
 * the widest part.
 */
const MARGEN = 6;

const VACIA: Pieza = { izq: 0, der: 0, alto: 0, termina: false, vacia: true, pinta: () => {} };

/**
 * Needs at least one piece, since `Math.max` of nothing is −Infinity.
 */
const mayor = (piezas: readonly Pieza[], lado: 'izq' | 'der' | 'alto'): number =>
  Math.max(...piezas.map((p) => p[lado]));

/** One piece under the other. */
export function secuencia(piezas: Pieza[]): Pieza {
  if (!piezas.length) return VACIA;
  // The height has one gap fewer than there are pieces. One piece that ends the flow is enough to
  // end the whole sequence.
  return {
    izq: mayor(piezas, 'izq'),
    der: mayor(piezas, 'der'),
    alto: piezas.reduce((suma, p) => suma + p.alto, HUECO * (piezas.length - 1)),
    termina: piezas.some((p) => p.termina),
    pinta(lienzo, cx, y) {
      let arriba = y;
      for (const [i, p] of piezas.entries()) {
        p.pinta(lienzo, cx, arriba);
        const abajo = arriba + p.alto;
        arriba = abajo + HUECO;
        // No arrow leaves the last piece or one that ends the flow. What follows a «romper» is
        // still painted, but unconnected.
        if (i < piezas.length - 1 && !p.termina)
          flecha(lienzo, [
            [cx, abajo],
            [cx, arriba],
          ]);
      }
    },
  };
}

export interface Columna {
  rombo: Figura;
  cuerpo: Pieza;
}

/**
 * Heights on the canvas for one choice: the side corners of its diamonds, the top of its bodies,
 * and the bottom line where the ways meet again.
 */
interface Alturas {
  medio: number;
  cuerpos: number;
  union: number;
}

/** What comes back to the axis of a choice from one of its columns. */
function vuelve(lienzo: Lienzo, x: number, desde: number, cx: number, { union }: Alturas, rotulo = ''): void {
  // The first column stands on the axis itself and needs no turn.
  const alEje: Punto[] = x === cx ? [] : [[cx, union]];
  linea(lienzo, [[x, desde], [x, union], ...alEje], rotulo);
}

function pintaSi(lienzo: Lienzo, { cuerpo }: Columna, x: number, cx: number, y: number, a: Alturas): void {
  // Without a body there is nothing to point at: a single line runs from the diamond to the
  // meeting height.
  if (cuerpo.vacia) {
    vuelve(lienzo, x, y + ALTO_ROMBO, cx, a, 'sí');
    return;
  }
  flecha(
    lienzo,
    [
      [x, y + ALTO_ROMBO],
      [x, a.cuerpos],
    ],
    'sí',
  );
  cuerpo.pinta(lienzo, x, a.cuerpos);
  if (!cuerpo.termina) vuelve(lienzo, x, a.cuerpos + cuerpo.alto, cx, a);
}

/**
 * Drawn after the last question only. `x` is the lane to the right of all the columns, used even
 * when `resto` is empty.
 */
function pintaNo(lienzo: Lienzo, derecha: number, x: number, resto: Pieza, cx: number, a: Alturas): void {
  if (resto.vacia) {
    linea(
      lienzo,
      [
        [derecha, a.medio],
        [x, a.medio],
        [x, a.union],
        [cx, a.union],
      ],
      'no',
    );
    return;
  }
  flecha(
    lienzo,
    [
      [derecha, a.medio],
      [x, a.medio],
      [x, a.cuerpos],
    ],
    'no',
  );
  resto.pinta(lienzo, x, a.cuerpos);
  if (!resto.termina) vuelve(lienzo, x, a.cuerpos + resto.alto, cx, a);
}

/** One question after another to the right, each with what follows its «sí» below; `resto` is what no question took. */
export function eleccion(columnas: Columna[], resto: Pieza): Pieza {
  // Half widths of each column, where either diamond or body may be the wider. The extra entry at
  // the end is the lane of `resto`.
  const lados = [
    ...columnas.map(({ rombo, cuerpo }) => ({
      izq: Math.max(rombo.w / 2, cuerpo.izq),
      der: Math.max(rombo.w / 2, cuerpo.der),
    })),
    { izq: Math.max(CARRIL, resto.izq), der: Math.max(CARRIL, resto.der) },
  ];
  const ejes = [0];
  // Each axis lies past the right half of one column, the gap, and the left half of the next:
  // halves of 60 and 45 put it 105 plus the gap further on.
  for (let k = 1; k < lados.length; k++) ejes.push(ejes[k - 1]! + lados[k - 1]!.der + ENTRE_COLUMNAS + lados[k]!.izq);
  const cuerpos = [...columnas.map((c) => c.cuerpo), resto];
  // The diamonds stand in one row, so only the tallest body counts; the second gap is for the
  // lines that come back.
  const alto = ALTO_ROMBO + HUECO + mayor(cuerpos, 'alto') + HUECO;
  // The flow ends only if it does so in each way. An empty `resto` does not end it, so neither
  // does a «si» without «si no».
  return {
    izq: lados[0]!.izq,
    der: ejes.at(-1)! + lados.at(-1)!.der,
    alto,
    termina: cuerpos.every((c) => c.termina),
    pinta(lienzo, cx, y) {
      const a: Alturas = { medio: y + ALTO_ROMBO / 2, cuerpos: y + ALTO_ROMBO + HUECO, union: y + alto };
      for (const [k, columna] of columnas.entries()) {
        const x = cx + ejes[k]!;
        const derecha = x + columna.rombo.w / 2;
        const siguiente = columnas[k + 1];
        columna.rombo.pinta(lienzo, x, y);
        pintaSi(lienzo, columna, x, cx, y, a);
        if (siguiente) {
          flecha(
            lienzo,
            [
              [derecha, a.medio],
              [cx + ejes[k + 1]! - siguiente.rombo.w / 2, a.medio],
            ],
            'no',
          );
        } else pintaNo(lienzo, derecha, cx + ejes[k + 1]!, resto, cx, a);
      }
    },
  };
}

/** One question below the other, each with what follows its «sí» on its right: for paper, which is higher than wide. */
export function eleccionEnPila(columnas: Columna[], resto: Pieza): Pieza {
  // Needs at least one column, here and in the sum of the rows.
  const rombo = Math.max(...columnas.map((c) => c.rombo.w / 2));
  const cuerpos = columnas.map((c) => c.cuerpo);
  // The bodies share an axis far enough right to clear the widest diamond.
  const eje = rombo + ENTRE_COLUMNAS + Math.max(CARRIL, mayor(cuerpos, 'izq'));
  /** All that comes back to the axis goes down here. */
  const carril = Math.max(eje + mayor(cuerpos, 'der'), resto.der) + CARRIL;
  // A body begins one gap below the middle of its diamond, so a row is half a diamond, gap, body
  // and gap; a low body still leaves room for the whole diamond.
  const filas = cuerpos.map(
    (c) => (c.vacia ? ALTO_ROMBO : Math.max(ALTO_ROMBO, ALTO_ROMBO / 2 + HUECO + c.alto)) + HUECO,
  );
  const alto = filas.reduce((a, b) => a + b) + resto.alto + HUECO;
  return {
    izq: Math.max(rombo, resto.izq),
    der: carril + CARRIL,
    alto,
    termina: [...cuerpos, resto].every((c) => c.termina),
    pinta(lienzo, cx, y) {
      const [x, union] = [cx + eje, y + alto];
      const vuelta: Punto[] = [
        [cx + carril, union],
        [cx, union],
      ];
      let arriba = y;
      for (const [k, { rombo, cuerpo }] of columnas.entries()) {
        const [medio, fila] = [arriba + ALTO_ROMBO / 2, arriba + filas[k]!];
        const sale: Punto = [cx + rombo.w / 2, medio];
        rombo.pinta(lienzo, cx, arriba);
        if (cuerpo.vacia) linea(lienzo, [sale, [cx + carril, medio], ...vuelta], 'sí');
        else {
          flecha(lienzo, [sale, [x, medio], [x, medio + HUECO]], 'sí');
          cuerpo.pinta(lienzo, x, medio + HUECO);
          const fin = medio + HUECO + cuerpo.alto;
          // Turns half a gap under the body, inside the gap that ends the row, so it stays clear
          // of the next question.
          const regreso: Punto[] = [
            [x, fin],
            [x, fin + HUECO / 2],
            [cx + carril, fin + HUECO / 2],
          ];
          if (!cuerpo.termina) linea(lienzo, [...regreso, ...vuelta]);
        }
        const baja: Punto[] = [
          [cx, arriba + ALTO_ROMBO],
          [cx, fila],
        ];
        // With no question and no `resto` below, the way down is a plain line, not an arrow.
        (k === columnas.length - 1 && resto.vacia ? linea : flecha)(lienzo, baja, 'no');
        arriba = fila;
      }
      resto.pinta(lienzo, cx, arriba);
      if (!resto.termina)
        linea(lienzo, [
          [cx, arriba + resto.alto],
          [cx, union],
        ]);
    },
  };
}

/** A loop that asks, or counts, before each round. */
export function ciclo(cabeza: Figura, cuerpo: Pieza, si: string, no: string): Pieza {
  // Both sides get room: the way back runs on the left, the way out on the right.
  const izq = Math.max(cabeza.w / 2, cuerpo.izq) + LADO;
  const der = Math.max(cabeza.w / 2, cuerpo.der) + LADO;
  // Of the two gaps under the body, the way back turns in the middle of the first and the way out
  // in the middle of the second, so they do not meet.
  const alto = cabeza.h + HUECO + cuerpo.alto + HUECO + HUECO;
  return {
    izq,
    der,
    alto,
    termina: false,
    pinta(lienzo, cx, y) {
      const medio = y + cabeza.h / 2;
      const arriba = y + cabeza.h + HUECO;
      const [izquierda, derecha] = [cx - izq + MARGEN, cx + der - MARGEN];
      const regreso = (desde: number): Punto[] => {
        // With an empty body the arrow starts at the head itself and has to go down one gap more
        // before it turns.
        const abajo = (cuerpo.vacia ? arriba : desde) + HUECO / 2;
        return [
          [cx, desde],
          [cx, abajo],
          [izquierda, abajo],
          [izquierda, medio],
          [cx - cabeza.w / 2, medio],
        ];
      };
      cabeza.pinta(lienzo, cx, y);
      if (cuerpo.vacia) flecha(lienzo, regreso(y + cabeza.h), si);
      else {
        flecha(
          lienzo,
          [
            [cx, y + cabeza.h],
            [cx, arriba],
          ],
          si,
        );
        cuerpo.pinta(lienzo, cx, arriba);
        // A body that ends its flow has no way back, but the loop's exit is still drawn, which is
        // why the loop itself never counts as ending.
        if (!cuerpo.termina) flecha(lienzo, regreso(arriba + cuerpo.alto));
      }
      const fin = y + alto;
      const salida = fin - HUECO / 2;
      linea(
        lienzo,
        [
          [cx + cabeza.w / 2, medio],
          [derecha, medio],
          [derecha, salida],
          [cx, salida],
          [cx, fin],
        ],
        no,
      );
    },
  };
}

/** A loop that asks after each round. */
export function repetir(cuerpo: Pieza, rombo: Figura): Pieza {
  // Only the left side gets extra room, because the way out goes straight down.
  const izq = Math.max(rombo.w / 2, cuerpo.izq) + LADO;
  const alto = HUECO + cuerpo.alto + HUECO + rombo.h + HUECO;
  return {
    izq,
    der: Math.max(rombo.w / 2, cuerpo.der),
    alto,
    termina: false,
    pinta(lienzo, cx, y) {
      const arriba = y + HUECO;
      const abajo = arriba + cuerpo.alto;
      const pregunta = abajo + HUECO;
      const medio = pregunta + rombo.h / 2;
      const izquierda = cx - izq + MARGEN;
      // With an empty body this one arrow reaches the question, and the next one is left out.
      flecha(lienzo, [
        [cx, y],
        [cx, cuerpo.vacia ? pregunta : arriba],
      ]);
      cuerpo.pinta(lienzo, cx, arriba);
      if (!cuerpo.vacia && !cuerpo.termina)
        flecha(lienzo, [
          [cx, abajo],
          [cx, pregunta],
        ]);
      rombo.pinta(lienzo, cx, pregunta);
      // Joins the axis in the middle of the first gap, above the body, so that a new round runs
      // through it again.
      const vuelta: Punto[] = [
        [izquierda, medio],
        [izquierda, y + HUECO / 2],
        [cx, y + HUECO / 2],
      ];
      // The question is the condition to stop, so «no» goes back up and «sí» leaves, the reverse
      // of `ciclo`.
      flecha(lienzo, [[cx - rombo.w / 2, medio], ...vuelta], 'no');
      linea(
        lienzo,
        [
          [cx, pregunta + rombo.h],
          [cx, y + alto],
        ],
        'sí',
      );
    },
  };
}
