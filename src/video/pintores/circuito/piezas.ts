/*
 * Draws the symbols of circuit diagrams and the small texts beside them. A part is given by its
 * two ends: pieza turns the canvas so that the part lies on the x axis from 0 to its length, and
 * the helpers for passive parts and sources then draw without knowing the direction. The palette's
 * miniatures reuse those same parts and add symbols that exist only there. Strokes and symbols
 * grow with s, while the ends are given in finished canvas units.
 */
import { F } from '../../kit/escenario';
import { box, circulo, flecha, linea, trazo } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { espiras } from '../../kit/simbolos';
import { txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import type { Lienzo, Punto } from '../../tipos';
import { poli } from '../poli';

/** Node names, currents and what a wire can be joined to. */
export const CIAN = '#0f7f96';

/**
 * esPieza repeats these names, so a new one belongs in both places. In pieza a name that is
 * neither passive nor "Z" is drawn as a source.
 */
export type TipoPieza = 'R' | 'L' | 'C' | 'Z' | 'V' | 'sV' | 'I';

/** Draws along a part: its length is handed over, and its axis lies on it. */
function enEje(c: Lienzo, [ax, ay]: Punto, [bx, by]: Punto, pinta: (L: number) => void): void {
  // The turned axes, and any stroke settings made while painting, must not reach the next part.
  // After the turn, positive y lies to the right of a part drawn upwards, which is where a
  // source's outer signs appear.
  c.save();
  c.translate(ax, ay);
  c.rotate(Math.atan2(by - ay, bx - ax));
  pinta(Math.hypot(bx - ax, by - ay));
  c.restore();
}

function pasiva(c: Lienzo, tipo: 'R' | 'L' | 'C', L: number, s: number, color: string): void {
  const w = 1.8 * s;
  if (tipo === 'C') {
    // The plates stay 9 apart, scaled, however long the part is; only the leads from either end
    // grow.
    for (const lado of [-1, 1]) {
      const x = L / 2 + lado * 4.5 * s;
      linea(c, lado < 0 ? 0 : L, 0, x, 0, { color, w });
      linea(c, x, -11 * s, x, 11 * s, { color, w: 2.4 * s });
    }
    return;
  }
  // The body is 46 long at most and never more than 60 % of the part, so there are leads even on a
  // short one. With s = 1 a length of 100 leaves leads of 27, a length of 50 leads of 10.
  const z = Math.min(46 * s, 0.6 * L);
  const e = (L - z) / 2;
  if (tipo === 'R') {
    // Six peaks, each in the middle of a sixth of the body, alternate between the two sides of the
    // axis.
    const dientes = Array.from({ length: 6 }, (_, i): Punto => [e + (z * (i + 0.5)) / 6, (i % 2 ? 7 : -7) * s]);
    trazo(c, [[0, 0], [e, 0], ...dientes, [e + z, 0], [L, 0]], 1, { color, w });
    return;
  }
  // espiras receives no colour or width, so they are set on the canvas first.
  c.strokeStyle = color;
  c.lineWidth = w;
  c.lineCap = 'round';
  espiras(c, L, z);
}

/** What stands in the circle of a source. */
function fuente(c: Lienzo, tipo: 'V' | 'sV' | 'I', L: number, s: number, color: string): void {
  // Has to match the radius of the circle that pieza draws.
  const r = 13 * s;
  const m = L / 2;
  // One stroke of a sign, across the axis when derecha is set and along it otherwise. A plus takes
  // both; a minus takes only the one across, which lies level on the page when the source stands
  // upright.
  const barra = (x: number, y: number, medio: number, derecha: boolean, w: number): void => {
    if (derecha) linea(c, x, y - medio, x, y + medio, { color, w });
    else linea(c, x - medio, y, x + medio, y, { color, w });
  };
  if (tipo === 'I') flecha(c, m - 0.6 * r, 0, m + 0.62 * r, 0, { color, w: 1.5 * s, punta: 6 * s });
  else if (tipo === 'V') {
    barra(m + 0.42 * r, 0, 3.2 * s, true, 1.4 * s);
    barra(m + 0.42 * r, 0, 3.2 * s, false, 1.4 * s);
    barra(m - 0.42 * r, 0, 3.2 * s, true, 1.4 * s);
  } else {
    // For this kind the signs stand beside the circle, because its inside is taken by the wave.
    const fuera = 1.05 * r;
    barra(m + 1.25 * r, fuera, 4 * s, true, 1.3 * s);
    barra(m + 1.25 * r, fuera, 4 * s, false, 1.3 * s);
    barra(m - 1.25 * r, fuera, 4 * s, true, 1.3 * s);
  }
}

/** A part between its two ends. */
export function pieza(
  c: Lienzo,
  tipo: TipoPieza,
  a: Punto,
  b: Punto,
  { s = 1, color = A.ink, a: alfa = 1 }: { s?: number; color?: string; a?: number } = {},
): void {
  con(c, alfa, () => {
    enEje(c, a, b, (L) => {
      const w = 1.8 * s;
      if (tipo === 'R' || tipo === 'L' || tipo === 'C') {
        pasiva(c, tipo, L, s, color);
        return;
      }
      const medio = tipo === 'Z' ? 17 * s : 13 * s;
      // When the ends are closer than the body is wide, the limits keep the leads from running
      // backwards: at length 20 and s = 1 the first lead would end at −3 and stays at 0.
      linea(c, 0, 0, Math.max(0, L / 2 - medio), 0, { color, w });
      linea(c, Math.min(L, L / 2 + medio), 0, L, 0, { color, w });
      if (tipo === 'Z') {
        box(c, L / 2 - 17 * s, -6.5 * s, 34 * s, 13 * s, { r: 0, fill: A.paper, stroke: color, lw: w });
        return;
      }
      // The paper-coloured disc comes before the sign, which it would otherwise cover.
      circulo(c, L / 2, 0, 13 * s, { fill: A.paper, stroke: color, lw: w });
      fuente(c, tipo, L, s, color);
    });
    if (tipo !== 'sV') return;
    // the wave lies level, whatever the part's direction
    const [mx, my, r] = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2, 13 * s];
    // One full period in 24 steps, from −0.55 to 0.55 of the radius. The minus before the sine
    // makes it rise first, since y grows downwards on a canvas.
    const onda = Array.from({ length: 25 }, (_, i): Punto => {
      const t = i / 24;
      return [mx + (1.1 * t - 0.55) * r, my - 0.36 * r * Math.sin(2 * Math.PI * t)];
    });
    trazo(c, onda, 1, { color, w: 1.5 * s });
  });
}

export function tierra(c: Lienzo, x: number, y: number, s = 1, a = 1, color: string = A.ink): void {
  con(c, a, () => {
    const raya = { color, w: 1.8 * s };
    linea(c, x, y, x, y + 9 * s, raya);
    // The strokes lie 9, 13 and 17 below the point of contact, scaled, each shorter than the one
    // above.
    for (const [i, medio] of [10, 6.5, 3].entries()) {
      linea(c, x - medio * s, y + (9 + 4 * i) * s, x + medio * s, y + (9 + 4 * i) * s, raya);
    }
  });
}

export const nudo = (c: Lienzo, x: number, y: number, s = 1, a = 1): void =>
  circulo(c, x, y, 2.6 * s, { fill: A.ink, a });

/** A letter with its index below it; with "!" before it, upright as phasors are. */
export function sub(letra: string, indice: string | readonly Pieza[]): Pieza[] {
  // "!E" gives an upright E and "R" a variable. An empty index, text or list, adds no subscript
  // piece at all.
  const base: Pieza = letra.startsWith('!') ? { t: letra.slice(1) } : { v: letra };
  return indice.length ? [base, { sub: typeof indice === 'string' ? [{ n: indice }] : indice }] : [base];
}

/** The arrow of a current and its name. */
export function corriente(
  c: Lienzo,
  a: Punto,
  b: Punto,
  nombre: string,
  [dx, dy]: Punto,
  { s = 1, a: alfa = 1 }: { s?: number; a?: number } = {},
): void {
  con(c, alfa, () => {
    flecha(c, ...a, ...b, { color: CIAN, w: 1.6 * s, punta: 7 * s });
    // The shift from the arrow's middle is multiplied by s here, so callers pass it unscaled,
    // unlike the two ends.
    const [mx, my] = [(a[0] + b[0]) / 2 + dx * s, (a[1] + b[1]) / 2 + dy * s];
    formula(c, sub('I', nombre), mx, my, { tam: 14 * s, color: CIAN, align: 'center' });
  });
}

/** The point at a fraction of a line's length. */
export function enTrazo(pts: readonly Punto[], p: number): Punto {
  // Because of the slice, index i is the point before the current one, so entry i is the length
  // from point i to point i + 1.
  const largos = pts.slice(1).map(([x, y], i) => Math.hypot(x - pts[i]![0], y - pts[i]![1]));
  // The fraction becomes a distance still to walk. For (0,0), (30,0), (30,10) and p = 0.875 it is
  // 35: the first stretch takes 30 and the remaining 5 lead to (30,5).
  let queda = Math.max(0, Math.min(1, p)) * largos.reduce((suma, n) => suma + n, 0);
  for (const [i, largo] of largos.entries()) {
    const [[x0, y0], [x1, y1]] = [pts[i]!, pts[i + 1]!];
    if (queda <= largo) {
      // Two equal points in a row give a length of 0; without the test the division would yield
      // NaN.
      const t = largo ? queda / largo : 0;
      return [x0 + t * (x1 - x0), y0 + t * (y1 - y0)];
    }
    queda -= largo;
  }
  // Reached when rounding leaves a little distance over, or when the line has a single point; the
  // list must not be empty.
  return pts.at(-1)!;
}

const SIGNOS: Readonly<Record<string, string>> = {
  rotulo: 'fa-solid fa-tag',
  corriente: 'fa-solid fa-arrow-right-long',
  lazo: 'fa-solid fa-rotate-right',
  tension: 'fa-solid fa-plus-minus',
  texto: 'fa-solid fa-font',
};

export type TipoMini =
  | TipoPieza
  | 'VCVS'
  | 'VCCS'
  | 'CCVS'
  | 'CCCS'
  | 'A'
  | 'Vm'
  | 'SW'
  | 'tierra'
  | 'rotulo'
  | 'corriente'
  | 'lazo'
  | 'tension'
  | 'texto';

/**
 * Narrows the type as well, so that mini can hand the name to pieza without a cast.
 */
const esPieza = (tipo: TipoMini): tipo is TipoPieza => ['R', 'L', 'C', 'Z', 'V', 'sV', 'I'].includes(tipo);

/** A part as the palette shows it. */
export function mini(c: Lienzo, tipo: TipoMini, x: number, y: number, s: number): void {
  const w = 22 * s;
  if (esPieza(tipo)) {
    // a source that is turned has its signs above it, off the name below
    const lado = tipo === 'sV' ? -w : w;
    pieza(c, tipo, [x - lado, y], [x + lado, y], { s: 0.82 * s });
    return;
  }
  const raya = { color: A.ink, w: 1.4 * s };
  // Two leads that leave a gap of the given half width for the symbol in the middle.
  const hilos = (lado: number): void => {
    linea(c, x - w, y, x - lado, y, raya);
    linea(c, x + lado, y, x + w, y, raya);
  };
  const letra = (s1: string, lx: number, size: number): void =>
    txt(c, s1, lx, y + 0.5 * s, { size: size * s, w: 600, font: F.sans, color: A.ink, align: 'center' });
  if (tipo === 'tierra') tierra(c, x, y - 8 * s, s);
  else if (SIGNOS[tipo]) icono(c, SIGNOS[tipo], x, y, 13 * s, A.ink2);
  else if (tipo === 'SW') {
    linea(c, x - w, y, x - 8 * s, y, raya);
    // The blade ends 8 above the wire, so the switch is shown open.
    linea(c, x - 8 * s, y, x + 8 * s, y - 8 * s, raya);
    linea(c, x + 9 * s, y, x + w, y, raya);
    for (const px of [x - 8 * s, x + 9 * s]) circulo(c, px, y, 2 * s, { fill: A.ink });
  } else if (tipo === 'A' || tipo === 'Vm') {
    hilos(10 * s);
    circulo(c, x, y, 10 * s, { stroke: A.ink, lw: 1.4 * s });
    letra(tipo === 'A' ? 'A' : 'V', x, 10);
  } else {
    // What remains are the four controlled sources, drawn as a diamond.
    hilos(10 * s);
    const rombo = [
      [x - 10 * s, y],
      [x, y - 10 * s],
      [x + 10 * s, y],
      [x, y + 10 * s],
    ] as const;
    poli(c, rombo, { stroke: A.ink, lw: 1.4 * s });
    // The ending tells what the source delivers: VCVS and CCVS get the two signs of a voltage,
    // VCCS and CCCS the arrow of a current.
    if (tipo.endsWith('VS')) {
      letra('+', x + 4 * s, 8);
      letra('−', x - 4 * s, 8);
    } else flecha(c, x - 5 * s, y, x + 6 * s, y, { color: A.ink, w: 1.2 * s, punta: 4 * s });
  }
}
