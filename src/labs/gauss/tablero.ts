import { GaussJordan, type MatrizQ } from '../../math/algebra/gauss-jordan';
import type { ObjetoPlano, ResultadoLab, Ventana } from '../../regions/lab';
import { area, flecha, linea, PAPEL, rgba, texto } from '../comun';
import type { Formato, Marca } from './escribe';
import type { Tinta } from './lee';

/** A place on the board that answers to presses, in plane units. */
export interface Caja<Id> {
  id: Id;
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

type P2 = [x: number, y: number];

/** A cell, and how high its letters are, in plane units. */
const [CW, CH, LETRA] = [1.75, 0.95, 0.42];
/** A button, which fingers press on a phone. */
const BOTON = 1.1;
/** Between two matrices: an arrow, and the names of the rows behind it. */
export const FLECHA = 3.7;
const ACENTO = '#1F4FB5';

/** What stands on a board and nowhere else: not in the legend, and not framed. */
const SUELTO = { leyenda: false, encuadrar: false } as const;

interface OpcionesMatriz extends Marca {
  encabezado?: readonly string[];
}

/**
 * A board on the plane: matrices written cell by cell, downwards and to the right from where they begin, with buttons
 * that answer to presses.
 */
export class Tablero {
  readonly objetos: ObjetoPlano[] = [];
  readonly botones: Caja<string>[] = [];
  /** Rows of the last matrix. */
  filas: Caja<number>[] = [];

  /** `W` by `H` is what the matrices take. */
  constructor(
    readonly W: number,
    readonly H: number,
    private readonly f: Formato,
    private readonly T: Tinta,
  ) {}

  static ancho = (columnas: number): number => columnas * CW;
  static alto = (filas: number): number => filas * CH;

  private area(id: string, caja: P2[], color: string, alfa: number, grupo: string, borde = true): void {
    const fill = rgba(color, alfa, ACENTO);
    this.objetos.push(area(id, caja, color, { ...SUELTO, fill, borde, nombre: grupo, grupo }));
  }

  /** A text in the middle of a place. It is written on the board, and as large as that is shown. */
  rot(id: string, en: P2, txt: string, color: string, talla = 1, ancho?: number): void {
    const suyo = { dx: 0, dy: 0, align: 'center', halo: null, seleccionable: false } as const;
    this.objetos.push(texto(id, en, txt, color, { ...SUELTO, ...suyo, alto: talla * LETRA, ancho }));
  }

  private lin(id: string, pts: P2[], grosor: number, estilo = 'solid'): void {
    this.objetos.push(linea(id, pts, this.T.tinta, { ...SUELTO, grosor, estilo, seleccionable: false }));
  }

  /** Writes a matrix with its rows' names, brackets, and a dashed bar before column `na`. */
  matriz(pre: string, M: MatrizQ, x0: number, na: number, o: OpcionesMatriz = {}): void {
    const { T } = this;
    const nc = M[0]?.length ?? 0;
    const [W, H] = [Tablero.ancho(nc), Tablero.alto(M.length)];
    const centro = (i: number): number => -(i + 0.5) * CH;
    const mitad = (j: number): number => x0 + (j + 0.5) * CW;
    this.filas = M.map((fila, i) => {
      const y = centro(i);
      const [arriba, abajo] = [y + CH / 2, y - CH / 2];
      if (i === o.fila || i === o.fila2) {
        const [a, b] = [arriba - 0.04, abajo + 0.04];
        this.area(
          `${pre}fr${i}`,
          [
            [x0, a],
            [x0 + W, a],
            [x0 + W, b],
            [x0, b],
          ],
          T.fila,
          0.35,
          'fila que cambia',
          false,
        );
      }
      for (const [j, q] of fila.entries()) {
        const x = mitad(j);
        const pivote = o.pivote?.[0] === i && o.pivote[1] === j;
        if (pivote) {
          const [dx, dy] = [CW / 2 - 0.08, CH / 2 - 0.08];
          const caja: P2[] = [
            [x - dx, y + dy],
            [x + dx, y + dy],
            [x + dx, y - dy],
            [x - dx, y - dy],
          ];
          this.area(`${pre}pv`, caja, T.oro, 0.75, 'pivote');
        }
        this.rot(`${pre}c${i}_${j}`, [x, y], this.f.txt(q), pivote ? T.pivote : T.tinta, 1, CW - 0.15);
      }
      this.rot(`${pre}F${i}`, [x0 - 0.45, y], `F${GaussJordan.sub(i + 1)}`, T.s, 0.8);
      return { id: i, x0, x1: x0 + W, y0: abajo, y1: arriba };
    });
    for (const lado of [1, -1]) {
      const x = lado > 0 ? x0 - 0.05 : x0 + W + 0.05;
      const pico = x + 0.18 * lado;
      this.lin(
        `${pre}br${lado}`,
        [
          [pico, 0],
          [x, 0],
          [x, -H],
          [pico, -H],
        ],
        1.8,
      );
    }
    const raya = x0 + na * CW;
    if (na < nc)
      this.lin(
        `${pre}raya`,
        [
          [raya, -0.05],
          [raya, 0.05 - H],
        ],
        1.2,
        'dash',
      );
    for (const [j, txt] of (o.encabezado ?? []).entries()) {
      this.rot(`${pre}h${j}`, [mitad(j), 0.35], txt, T.s, 0.8, CW);
    }
  }

  titulo(txt: string, color: string, talla = 0.95): void {
    const { x0, x1 } = this.vista();
    this.rot('tit', [(x0 + x1) / 2, 1.15], txt, color, talla, x1 - x0 - 0.4);
  }

  /** An arrow from one matrix to the next, with what happens between them. */
  flecha(x: number, txt: string): void {
    const { H, T } = this;
    const y = -H / 2;
    const suyo = { ...SUELTO, grosor: 2, seleccionable: false };
    this.objetos.push(flecha('flecha', [x + 0.4, y], [x + 2.6, y], T.a, suyo));
    this.rot('opt', [x + 1.5, y + 0.55], txt, T.a, 0.95, 2.9);
  }

  boton(id: string, x0: number, ancho: number, txt: string, color: string): void {
    const y1 = -this.H - 0.5;
    const [x1, y0] = [x0 + ancho, y1 - BOTON];
    const antes = this.objetos.length;
    this.area(
      `bt${id}`,
      [
        [x0, y1],
        [x1, y1],
        [x1, y0],
        [x0, y0],
      ],
      color,
      0.16,
      'botones',
    );
    this.rot(`btt${id}`, [(x0 + x1) / 2, (y0 + y1) / 2], txt, color, 0.9, ancho - 0.2);
    for (const o of this.objetos.slice(antes)) o.mando = true;
    this.botones.push({ id, x0, x1, y0, y1 });
  }

  /** ◀ and ▶, below the middle. */
  pasos(): void {
    const medio = this.W / 2;
    this.boton('prev', medio - 3.3, 3, '◀ anterior', this.T.a);
    this.boton('next', medio + 0.3, 3, 'siguiente ▶', this.T.a);
  }

  /** The matrices, and every button. */
  vista(): Ventana {
    return {
      x0: Math.min(-1.2, ...this.botones.map((b) => b.x0 - 0.2)),
      x1: Math.max(this.W + 0.4, ...this.botones.map((b) => b.x1 + 0.2)),
      y0: -this.H - BOTON - 0.8,
      y1: 1.7,
    };
  }

  /** The board as part of a result. */
  resultado(claveVista: string): ResultadoLab {
    return { objetos: this.objetos, vista: this.vista(), claveVista, opcionesPlano: PAPEL };
  }
}

/** The first place that holds a point. */
export const cajaEn = <Id>(cajas: readonly Caja<Id>[], x: number, y: number, aire = 0): Caja<Id> | undefined =>
  cajas.find((c) => x >= c.x0 - aire && x <= c.x1 && y >= c.y0 && y <= c.y1);
