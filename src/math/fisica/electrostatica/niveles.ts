import type { P2, Pts, Ventana } from '../../../kits/plano/tipos';
import { type Carga, K, potencial } from './campo';

/** The potential at (gx + 1)·(gy + 1) points, row by row from below; NaN next to a charge. */
export function mallaV(cargas: readonly Carga[], caja: Ventana, gx: number, gy: number): Float64Array {
  const [dx, dy] = [(caja.x1 - caja.x0) / gx, (caja.y1 - caja.y0) / gy];
  const cerca = (Math.max(dx, dy) / 2) ** 2;
  const V = new Float64Array((gx + 1) * (gy + 1));
  for (let j = 0, k = 0; j <= gy; j++) {
    const y = caja.y0 + j * dy;
    for (let i = 0; i <= gx; i++, k++) {
      const x = caja.x0 + i * dx;
      let s = 0;
      for (let n = 0; n < cargas.length; n++) {
        const c = cargas[n]!;
        const r2 = (x - c.x) * (x - c.x) + (y - c.y) * (y - c.y);
        s += r2 < cerca ? Number.NaN : c.q / Math.sqrt(r2);
      }
      V[k] = K * s;
    }
  }
  return V;
}

const GRUESA = 48;
const DIRECCIONES = Array.from({ length: 8 }, (_, k) => (k * Math.PI) / 4);

/** 1, 2 or 5 times a power of ten, not above v. */
function redondo(v: number): number {
  const [m, e] = v.toExponential().split('e') as [string, string];
  return Number(`${Number(m) >= 5 ? 5 : Number(m) >= 2 ? 2 : 1}e${e}`);
}

/** The highest potential near the charges of one sign. */
function techo(cargas: readonly Carga[], signo: number, lejos: number): number {
  const alturas = cargas.flatMap((c) => {
    if (!(signo * c.q > 0)) return [];
    const V = DIRECCIONES.map((t) => signo * potencial(cargas, c.x + lejos * Math.cos(t), c.y + lejos * Math.sin(t)));
    return V.some(Number.isNaN) ? [] : Math.max(...V);
  });
  return Math.max(0, ...alturas);
}

/** Round potentials for contour lines, each some times the one before: evenly spaced ones would crowd round the charges. */
export function niveles(cargas: readonly Carga[], caja: Ventana, cuantos = 6): number[] {
  const lado = Math.max(caja.x1 - caja.x0, caja.y1 - caja.y0);
  const malla = mallaV(cargas, caja, GRUESA, GRUESA);
  const lista: number[] = [];
  for (const signo of [1, -1]) {
    const alto = techo(cargas, signo, lado / 25);
    if (!(alto > 0)) continue;
    const suyos = malla
      .map((v) => signo * v)
      .filter((v) => v > 0 && v < Number.POSITIVE_INFINITY)
      .sort();
    const quinto = suyos[Math.floor(0.2 * suyos.length)] ?? alto / 64;
    const bajo = quinto < alto / 2 ? quinto : alto / 8;
    let razon = 2;
    while (Math.log(alto / bajo) / Math.log(razon) + 1 > cuantos + 0.5 && razon < 64) razon *= 2;
    let v = redondo(bajo);
    for (let k = 0; k <= cuantos && v <= alto * (1 + 1e-9); k++, v *= razon) lista.push(signo * v);
  }
  if (lista.some((v) => v > 0) && lista.some((v) => v < 0)) lista.push(0);
  return lista.sort((a, b) => a - b);
}

export interface Equipotencial {
  nivel: number;
  /** Two points and a break for each piece. */
  pts: Pts;
}

/** The sides of a cell, by the corners between which they run: below, right, above, left. */
type Lado = 's' | 'e' | 'n' | 'o';
type Tramo = readonly [Lado, Lado];

/** Which sides are joined, by the corners above the level (1, 2, 4, 8 from below left, against the clock). */
const TRAMOS: readonly (readonly Tramo[])[] = [
  [],
  [['s', 'o']],
  [['s', 'e']],
  [['o', 'e']],
  [['e', 'n']],
  [],
  [['s', 'n']],
  [['o', 'n']],
];
const SUELTAS: Readonly<Record<string, readonly Tramo[]>> = {
  bd: [
    ['s', 'e'],
    ['o', 'n'],
  ],
  ac: [
    ['s', 'o'],
    ['e', 'n'],
  ],
};

/** What a level does in a cell of side 1, by the potentials at its corners, against the clock from below left. */
function enCelda(nivel: number, a: number, b: number, c: number, d: number, caso: number): [P2, P2][] {
  const parte = (u: number, v: number): number => (nivel - u) / (v - u);
  const en = (lado: Lado): P2 => {
    if (lado === 's') return [parte(a, b), 0];
    if (lado === 'e') return [1, parte(b, c)];
    return lado === 'n' ? [parte(d, c), 1] : [0, parte(a, d)];
  };
  const silla = caso === 5 || caso === 10;
  // a saddle joins the corners that are on the side of its middle
  const altoEnMedio = (a + b + c + d) / 4 > nivel;
  const tramos = silla ? SUELTAS[(caso === 5) === altoEnMedio ? 'bd' : 'ac']! : TRAMOS[Math.min(caso, 15 - caso)]!;
  return tramos.map(([uno, otro]) => [en(uno), en(otro)]);
}

/** The curves on which the potential is each of the levels. */
export function equipotenciales(
  cargas: readonly Carga[],
  caja: Ventana,
  lista: readonly number[],
  gx: number,
  gy: number,
): Equipotencial[] {
  const V = mallaV(cargas, caja, gx, gy);
  const [dx, dy] = [(caja.x1 - caja.x0) / gx, (caja.y1 - caja.y0) / gy];
  return lista.map((nivel) => {
    const pts: Pts = [];
    for (let j = 0; j < gy; j++) {
      for (let i = 0; i < gx; i++) {
        const k = j * (gx + 1) + i;
        const a = V[k]!;
        const b = V[k + 1]!;
        const c = V[k + gx + 2]!;
        const d = V[k + gx + 1]!;
        const caso = (a > nivel ? 1 : 0) + (b > nivel ? 2 : 0) + (c > nivel ? 4 : 0) + (d > nivel ? 8 : 0);
        if (caso === 0 || caso === 15 || Number.isNaN(a + b + c + d)) continue;
        for (const tramo of enCelda(nivel, a, b, c, d, caso)) {
          for (const [u, v] of tramo) pts.push([caja.x0 + (i + u) * dx, caja.y0 + (j + v) * dy]);
          pts.push(null);
        }
      }
    }
    return { nivel, pts };
  });
}
