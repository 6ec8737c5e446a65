import type { Obstaculos, P2, Recuadro, TramoObstaculo } from '../../../kits/plano/tipos';
import { cruza } from './cajas';
import { pesaLimites, radioDe, TRAMO } from './mira';

const LADO = 48;
const MAX_CELDAS = 64;

/** Obstacles sorted by where they lie, so that a label is compared only with what is near it. */
export interface Celdas {
  libre(q: Recuadro, suaveVale: boolean): boolean;
  /** How much a box covers; from `basta` on it is no longer counted. */
  tapa(q: Recuadro, suaveVale: boolean, basta?: number): number;
  /** One more box. */
  mete(c: Recuadro): void;
}

/**
 * Cells for obstacles and `mas` boxes to come; without limits they begin at `origen`. What lies beyond them counts to the
 * outermost ones. Coordinates stand in one row of numbers: thousands of small records would cost more than the search.
 */
export function celdas(obst: Obstaculos, origen: P2, mas: number): Celdas {
  const { limites, cajas = [], tramos = [] } = obst;
  const [x0, y0] = limites ? [limites.x0, limites.y0] : origen;
  const cuantas = (largo: number): number => Math.min(MAX_CELDAS, Math.max(1, Math.ceil(largo / LADO) || 1));
  const nx = limites ? cuantas(limites.x1 - limites.x0) : MAX_CELDAS;
  const ny = limites ? cuantas(limites.y1 - limites.y0) : MAX_CELDAS;
  const lista: number[][] = Array.from({ length: nx * ny }, () => []);
  // NaN falls into the first.
  const indice = (d: number, n: number): number => Math.min(n - 1, Math.max(0, Math.floor(d / LADO))) || 0;
  const columna = (x: number): number => indice(x - x0, nx);
  const fila = (y: number): number => indice(y - y0, ny);

  /** Four coordinates each: the ends of a segment or the corners of a box. */
  const en = new Float64Array(4 * (cajas.length + tramos.length + mas));
  /** Half the thickness of a segment; −1 marks a box. */
  const radio = new Float64Array(en.length / 4);
  const suave = new Uint8Array(radio.length);
  /** The last question that counted it: it may lie in several cells. */
  const vista = new Uint32Array(radio.length);
  let n = 0;

  const anota = (a: number, b: number, c: number, d: number, r: number, esSuave: boolean): number => {
    en[4 * n] = a;
    en[4 * n + 1] = b;
    en[4 * n + 2] = c;
    en[4 * n + 3] = d;
    radio[n] = r;
    suave[n] = esSuave ? 1 : 0;
    return n++;
  };
  const enFila = (j: number, desde: number, hasta: number, k: number): void => {
    for (let i = columna(desde), fin = columna(hasta); i <= fin; i++) lista[j * nx + i]!.push(k);
  };

  function mete(c: Recuadro): void {
    const k = anota(c.x0, c.y0, c.x1, c.y1, -1, c.tipo === 'raya');
    for (let j = fila(c.y0), fin = fila(c.y1); j <= fin; j++) enFila(j, c.x0, c.x1, k);
  }

  function meteTramo(t: TramoObstaculo): void {
    const r = radioDe(t);
    const [a, b] = t.a[1] <= t.b[1] ? [t.a, t.b] : [t.b, t.a];
    const k = anota(a[0], a[1], b[0], b[1], r, !!t.eje);
    const alto = b[1] - a[1];
    for (let j = fila(a[1] - r), fin = fila(b[1] + r); j <= fin; j++) {
      let xa = a[0];
      let xb = b[0];
      if (alto > LADO) {
        // Of a steep one only the part that runs through this row. The outer rows have no end.
        const arriba = j === 0 ? a[1] : Math.max(a[1], y0 + j * LADO - r);
        const abajo = j === ny - 1 ? b[1] : Math.min(b[1], y0 + (j + 1) * LADO + r);
        xa = a[0] + ((b[0] - a[0]) * (arriba - a[1])) / alto;
        xb = a[0] + ((b[0] - a[0]) * (abajo - a[1])) / alto;
      }
      enFila(j, Math.min(xa, xb) - r, Math.max(xa, xb) + r, k);
    }
  }

  for (const c of cajas) mete(c);
  for (const t of tramos) meteTramo(t);

  /** As `pesaCaja` and `pesaTramo`, from the row of numbers. */
  function pesa(q: Recuadro, k: number): number {
    const r = radio[k]!;
    const a = en[4 * k]!;
    const b = en[4 * k + 1]!;
    const c = en[4 * k + 2]!;
    const d = en[4 * k + 3]!;
    if (r >= 0) return cruza(a, b, c, d, q.x0 - r, q.y0 - r, q.x1 + r, q.y1 + r) ? TRAMO : 0;
    const w = Math.min(q.x1, c) - Math.max(q.x0, a);
    const h = Math.min(q.y1, d) - Math.max(q.y0, b);
    return w > 0 && h > 0 ? 1 + w * h : 0;
  }

  let pregunta = 0;
  function tapa(q: Recuadro, suaveVale: boolean, basta = Infinity): number {
    let total = pesaLimites(q, limites);
    if (total >= basta) return total;
    pregunta++;
    for (let j = fila(q.y0), filas = fila(q.y1); j <= filas; j++) {
      for (let i = columna(q.x0), columnas = columna(q.x1); i <= columnas; i++) {
        for (const k of lista[j * nx + i]!) {
          if (vista[k] === pregunta || (suaveVale && suave[k])) continue;
          vista[k] = pregunta;
          total += pesa(q, k);
          if (total >= basta) return total;
        }
      }
    }
    return total;
  }

  return {
    libre: (q, suaveVale) => tapa(q, suaveVale, Number.MIN_VALUE) === 0,
    tapa,
    mete,
  };
}
