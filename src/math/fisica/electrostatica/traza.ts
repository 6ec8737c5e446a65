import type { P2, Ventana } from '../../../kits/plano/tipos';
import type { Carga } from './campo';

export type FinLinea = 'carga' | 'caja' | 'pasos' | 'nulo';

export interface LineaTrazada {
  pts: P2[];
  fin: FinLinea;
  /** The charge reached. */
  carga?: number;
}

const TOPE = 3000;
/** Of the sum of the single fields: where less is left, they cancel. */
const NULO = 1e-6;
const GIRO = -0.5;
const ATASCO = 40;
const DEPRISA = 5;

const fuera = (v: Ventana, x: number, y: number): boolean => x < v.x0 || x > v.x1 || y < v.y0 || y > v.y1;

/** Follows a line until it leaves `caja`; what lies outside `vista` is not seen, and goes in longer steps. */
export type Trazador = (
  x0: number,
  y0: number,
  sentido: number,
  caja: Ventana,
  paso: number,
  vista?: Ventana,
) => LineaTrazada;

/** What is known at the point of a line, by its place in a flat array: a variable shared by functions would be made anew each time. */
const UX = 0;
const UY = 1;
/** How strong the field is, and how strong it would be if nothing cancelled. */
const MODULO = 2;
const TALLA = 3;
/** To the nearest charge, and to the nearest that ends the line. */
const CERCA = 4;
const AL_FIN = 5;
/** Which one that is. */
const CUAL = 6;

/** Follows the field by its direction alone. A drag traces hundreds of lines a frame. */
export function trazador(cargas: readonly Carga[]): Trazador {
  const activas = cargas.flatMap((c, i) => (c.q ? [{ ...c, i }] : []));
  const n = activas.length;
  const qs = Float64Array.from(activas, (c) => c.q);
  const xs = Float64Array.from(activas, (c) => c.x);
  const ys = Float64Array.from(activas, (c) => c.y);
  const camino = new Float64Array(2 * (TOPE + 2));
  const aqui = new Float64Array(7);

  const apunta = (ex: number, ey: number): void => {
    const modulo = Math.sqrt(ex * ex + ey * ey);
    aqui[UX] = modulo > 0 ? ex / modulo : 0;
    aqui[UY] = modulo > 0 ? ey / modulo : 0;
    aqui[MODULO] = modulo;
  };

  /** Only the direction. */
  const rumbo = (x: number, y: number): void => {
    let ex = 0;
    let ey = 0;
    for (let i = 0; i < n; i++) {
      const dx = x - xs[i]!;
      const dy = y - ys[i]!;
      const inversa = 1 / (dx * dx + dy * dy);
      const k = qs[i]! * inversa * Math.sqrt(inversa);
      ex += k * dx;
      ey += k * dy;
    }
    apunta(ex, ey);
  };

  /** All that there is to know, for a line that goes along the field (s 1) or against it. */
  const mira = (x: number, y: number, s: number): void => {
    let ex = 0;
    let ey = 0;
    let talla = 0;
    let cerca = 0;
    let alFin = 0;
    let cual = -1;
    for (let i = 0; i < n; i++) {
      const dx = x - xs[i]!;
      const dy = y - ys[i]!;
      const inversa = 1 / (dx * dx + dy * dy);
      const e = qs[i]! * inversa;
      const k = e * Math.sqrt(inversa);
      ex += k * dx;
      ey += k * dy;
      talla += Math.abs(e);
      if (inversa > cerca) cerca = inversa;
      if (s * e < 0 && inversa > alFin) {
        alFin = inversa;
        cual = i;
      }
    }
    apunta(ex, ey);
    aqui[TALLA] = talla;
    aqui[CERCA] = 1 / Math.sqrt(cerca);
    aqui[AL_FIN] = 1 / Math.sqrt(alFin);
    aqui[CUAL] = cual;
  };

  const acaba = (cuantos: number, fin: FinLinea, carga?: number): LineaTrazada => {
    const pts: P2[] = [];
    for (let k = 0; k < cuantos; k++) pts.push([camino[2 * k]!, camino[2 * k + 1]!]);
    return carga === undefined ? { pts, fin } : { pts, fin, carga };
  };

  return (x0, y0, sentido, caja, paso, vista = caja) => {
    const s = sentido < 0 ? -1 : 1;
    let x = x0;
    let y = y0;
    let ax = 0;
    let ay = 0;
    let quieto = 0;
    let rx = x0;
    let ry = y0;
    camino[0] = x;
    camino[1] = y;
    mira(x, y, s);
    for (let k = 1; k <= TOPE; k++) {
      const largo = fuera(vista, x, y) ? DEPRISA * paso : paso;
      const h = Math.min(largo, Math.max(0.08 * paso, 0.25 * aqui[CERCA]!)) * s;
      if (aqui[MODULO]! <= NULO * aqui[TALLA]! && k > 3) return acaba(k, 'nulo');
      const k1x = aqui[UX]!;
      const k1y = aqui[UY]!;
      if (k1x * ax + k1y * ay < GIRO) return acaba(k, 'nulo');
      rumbo(x + (h / 2) * k1x, y + (h / 2) * k1y);
      const k2x = aqui[UX]!;
      const k2y = aqui[UY]!;
      rumbo(x + (h / 2) * k2x, y + (h / 2) * k2y);
      const k3x = aqui[UX]!;
      const k3y = aqui[UY]!;
      rumbo(x + h * k3x, y + h * k3y);
      x += (h * (k1x + 2 * (k2x + k3x) + aqui[UX]!)) / 6;
      y += (h * (k1y + 2 * (k2y + k3y) + aqui[UY]!)) / 6;
      ax = k1x;
      ay = k1y;
      camino[2 * k] = x;
      camino[2 * k + 1] = y;
      mira(x, y, s);
      if (k > 2 && aqui[AL_FIN]! < 0.6 * paso) {
        const cual = aqui[CUAL]!;
        camino[2 * k + 2] = xs[cual]!;
        camino[2 * k + 3] = ys[cual]!;
        return acaba(k + 2, 'carga', activas[cual]!.i);
      }
      if (fuera(caja, x, y)) return acaba(k + 1, 'caja');
      if (++quieto === ATASCO) {
        if (Math.hypot(x - rx, y - ry) < 4 * paso) return acaba(k + 1, 'nulo');
        quieto = 0;
        rx = x;
        ry = y;
      }
    }
    return acaba(TOPE + 1, 'pasos');
  };
}
