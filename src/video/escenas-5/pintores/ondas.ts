/*
 * Paints five moving pictures of oscillations and waves: a pendulum beside its small-angle ghost,
 * a travelling and a standing wave, a moving source with its wavefronts, two sources in a water
 * tank, and a Lissajous figure. Each exported painter takes the canvas, a box, a palette and a
 * time or phase, and works the picture out from that time alone, so frames may be asked for in any
 * order. Two things outlive a call: the pendulum's table of angles and the tank's pixel buffers,
 * both built on first use.
 */
import { cota, curva, curvaParam, ejes } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { box, circulo, flecha, linea, recorte, trazo } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import type { Paleta } from '../../kit/paletas';
import { con, pluma } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo, Punto } from '../../tipos';
import { mapa, num } from './comun';

/**
 * The start angle is 30° and √9.8 ≈ 3.13 rad/s is the small-swing rate for a length of 1 m. The
 * 9.8 must match the one inside theta, or the ghost would drift from the real bob for the wrong
 * reason.
 */
const TH0 = Math.PI / 6;
const W0 = Math.sqrt(9.8);
/**
 * The step times the count is 60 s, the same limit that theta clamps to. Changing one of the three
 * alone would read past the table or leave part of it unused.
 */
const DT = 0.002;
const N = 30_000;

let angulos: Float64Array | undefined;

/** A pendulum of 1 m let go at 30°: its angle at any time of the first minute. */
function theta(ts: number): number {
  // The full sine has no elementary solution, so the first call integrates the whole minute once
  // and later calls only look it up.
  if (!angulos) {
    angulos = new Float64Array(N + 1);
    let [q, w] = [TH0, 0];
    angulos[0] = q;
    const f = (x: number): number => -9.8 * Math.sin(x);
    for (let i = 1; i <= N; i++) {
      // One fourth-order Runge-Kutta step: each pair holds the slopes of the angle and of the
      // angular speed, taken at the start, twice at the middle and at the end. Both q and w must
      // keep their old values until the four pairs are done.
      const [a1, b1] = [w, f(q)];
      const [a2, b2] = [w + (b1 * DT) / 2, f(q + (a1 * DT) / 2)];
      const [a3, b3] = [w + (b2 * DT) / 2, f(q + (a2 * DT) / 2)];
      const [a4, b4] = [w + b3 * DT, f(q + a3 * DT)];
      q += (DT / 6) * (a1 + 2 * a2 + 2 * a3 + a4);
      w += (DT / 6) * (b1 + 2 * b2 + 2 * b3 + b4);
      angulos[i] = q;
    }
  }
  // Takes the nearest stored angle: 1.2345 s falls at 617.25 and reads entry 617. Times below 0 or
  // above 60 give the first or the last angle.
  return angulos[Math.round(clamp(ts, 0, 60) / DT)]!;
}

/** The same as if the sine were the angle. */
const thetaLin = (ts: number): number => TH0 * Math.cos(W0 * ts);

/**
 * The real bob and the ghost leave 30° together, but the real period is about 1.7 % longer (some
 * 2.04 s against 2.01 s), so the gap between them grows with each swing. The ghost is painted
 * first so that the real bob covers it where they meet.
 */
export function pendulo(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, ts: number): void {
  const [px, py] = [x + 0.34 * w, y + 24];
  const L = h - 64;
  // Angles count from the downward vertical and grow to the right, so the sine goes to x and the
  // cosine to the downward y.
  const en = (q: number, l = L): Punto => [px + l * Math.sin(q), py + l * Math.cos(q)];
  linea(c, px - 70, py, px + 70, py, { color: P.ink3, w: 2 });
  for (let d = -66; d <= 62; d += 10) linea(c, px + d, py, px + d + 7, py - 7, { color: P.ink4, w: 1 });
  const arco = (r: number, q0: number, q1: number, color: string, grueso: number, dash?: readonly number[]): void => {
    con(c, 1, () => {
      pluma(c, { color, w: grueso, dash });
      c.beginPath();
      // Canvas angles start at the right and grow clockwise on screen, so a swing q lies at π/2 −
      // q. Sorting the two ends keeps the sweep on the short way round when q is negative.
      c.arc(px, py, r, Math.PI / 2 - Math.max(q0, q1), Math.PI / 2 - Math.min(q0, q1));
      c.stroke();
    });
  };
  arco(L, -TH0, TH0, P.lineStrong, 1, [4, 4]);
  linea(c, px, py, px, py + L + 14, { color: P.lineStrong, w: 1, dash: [3, 4] });
  const fantasma = en(thetaLin(ts));
  linea(c, px, py, ...fantasma, { color: P.ink4, w: 1.4, a: 0.6 });
  circulo(c, ...fantasma, 12, { fill: 'rgba(96,113,133,.22)', stroke: P.ink4, lw: 1.4 });
  const q = theta(ts);
  const bola = en(q);
  linea(c, px, py, ...bola, { color: P.ink2, w: 2 });
  circulo(c, ...bola, 12, { fill: P.accent });
  circulo(c, px, py, 3.5, { fill: P.ink });
  arco(46, 0, q, P.copper, 1.6);
  txt(c, 'θ', px + (q >= 0 ? 10 : -18), py + 62, { size: 13, w: 400, font: F.math, style: 'italic', color: P.copper });
  const lx = x + w - 210;
  circulo(c, lx, y + 26, 6, { fill: P.accent });
  circulo(c, lx, y + 46, 6, { fill: 'rgba(96,113,133,.22)', stroke: P.ink4, lw: 1.4 });
  const letra = { size: 11, w: 500, color: P.ink2 };
  txt(c, 'el péndulo de verdad', lx + 12, y + 26, letra);
  txt(c, 'fantasma: sen θ ≈ θ', lx + 12, y + 46, letra);
  const s = `t = ${num(ts, 2)} s · θ = ${num((q * 180) / Math.PI, 1)}°`;
  txt(c, s, x + w - 12, y + h - 12, { size: 10.5, w: 400, font: F.mono, color: P.ink2, align: 'right' });
}

export function ondas(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, t: number): void {
  const h2 = h / 2;
  const o = { claro: true, rejilla: false, sinNumeros: true, rotX: 'x (m)', rotY: 'y (m)' };
  const letra = { size: 11, w: 600, color: P.ink2, align: 'right' } as const;
  txt(c, 'viajera', x + w - 14, y + 12, letra);
  txt(c, 'estacionaria (armónico 3)', x + w - 14, y + h2 + 8, letra);
  const V = ejes(c, [x + 26, y + 22, w - 50, h2 - 30], { x: [0, 9], y: [-0.3, 0.3] }, o);
  // The wavelength is 2 m and the period 2 s, so the crests go right at 1 m/s. The copper dot at x
  // = 1 only rises and falls.
  const onda = (u: number): number => 0.2 * Math.sin(Math.PI * (u - t));
  curva(c, V, onda, 0, 8, 1, { color: P.accent, w: 2.4 });
  linea(c, V.X(1), V.Y(0), V.X(1), V.Y(onda(1)), { color: P.copper, w: 1.2, dash: [3, 3] });
  circulo(c, V.X(1), V.Y(onda(1)), 5, { fill: P.copper });
  // Crests lie where u − t is 0.5 plus a multiple of 2. The remainder keeps the arrow over one
  // between 4 and 6 m: at t = 1 it is at 5.5, and at t = 1.5 it goes back to 4, onto the next
  // crest.
  const cresta = V.X(((0.5 + t) % 2) + 4);
  flecha(c, cresta + 8, V.Y(0.26), cresta + 40, V.Y(0.26), { color: P.ink3, w: 1.6, punta: 8 });
  const S = ejes(c, [x + 26, y + h2 + 18, w - 50, h2 - 30], { x: [0, 4.5], y: [-0.45, 0.45] }, o);
  // Three half-waves fit into the 4 m, so the wavelength is 8/3 m and the sine vanishes at 0, 4/3,
  // 8/3 and 4, the nodes marked below.
  const k = (2 * Math.PI * 3) / 8;
  const forma = (u: number): number => 0.4 * Math.sin(k * u);
  for (const signo of [1, -1])
    curva(c, S, (u) => signo * forma(u), 0, 4, 1, { color: P.lineStrong, w: 1, dash: [3, 4] });
  curva(c, S, (u) => forma(u) * Math.cos(1.5 * Math.PI * t), 0, 4, 1, { color: P.accent, w: 2.4 });
  for (const nodo of [0, 4 / 3, 8 / 3, 4])
    circulo(c, S.X(nodo), S.Y(0), 4, { fill: P.surface, stroke: P.bad, lw: 1.6 });
  txt(c, 'nodos', S.X(4 / 3) + 10, S.Y(0) + 16, { size: 10.5, w: 500, color: P.bad });
}

/** A source at half the speed of its waves. */
const DOP = { f: 4, v: 1, c: 2, s: 90 };
const LAMBDA: readonly Pieza[] = [{ griega: 'λ' }, { sup: [{ t: '′' }] }];

/**
 * A front sent at te is a circle about the place where the source was then, not where it is now;
 * that crowds the rings ahead. With f = 4, v = 1 and c = 2, the pitch ahead is 4 · 2 / (2 − 1) = 8
 * Hz and behind 4 · 2 / (2 + 1) ≈ 2.67 Hz, the two fixed labels.
 */
export function doppler(c: Lienzo, r: Caja, P: Paleta, tau: number, aCota: number): void {
  const [x, y, w, h] = r;
  const cy = y + 0.52 * h;
  linea(c, x, cy, x + w, cy, { color: P.lineSoft, w: 1, dash: [4, 4] });
  const fuente = (t: number): number => x + 46 + DOP.v * t * DOP.s;
  const radio = (te: number): number => DOP.c * (tau - te) * DOP.s;
  // Number of the newest front sent so far. The tiny addend keeps a front whose product rounds to
  // just under a whole number; its radius may then be a hair below zero, which the minimum of 0.5
  // covers.
  const n = Math.floor(tau * DOP.f + 1e-9);
  for (let i = n; i >= 0; i--) {
    const R = radio(i / DOP.f);
    // The loop runs from the newest front to the oldest and radii only grow that way, so the first
    // one past 760 px ends it. The fade reaches zero at that same radius, so no ring vanishes
    // abruptly.
    if (R > 760) break;
    circulo(c, fuente(i / DOP.f), cy, Math.max(0.5, R), { stroke: P.accent, lw: 1.6, a: 0.9 * (1 - R / 760) });
  }
  const fx = fuente(tau);
  circulo(c, fx, cy, 7, { fill: P.copper });
  flecha(c, fx + 11, cy, fx + 40, cy, { color: P.copper, w: 2, punta: 8 });
  icono(c, 'fa-solid fa-person', x + w - 26, cy - 30, 26, P.ink2);
  icono(c, 'fa-solid fa-person', x + 18, cy - 30, 26, P.ink2);
  const letra = { size: 12, w: 600, align: 'center', a: aCota } as const;
  txt(c, '8 Hz', x + w - 26, cy - 56, { ...letra, color: P.ok });
  txt(c, '2,67 Hz', x + 26, cy - 56, { ...letra, color: P.bad });
  // Measures between two neighbouring fronts that are already well clear of the source; four must
  // have been sent. The gap is (2 − 1) / 4 · 90 = 22.5 px ahead and (2 + 1) / 4 · 90 = 67.5 px
  // behind.
  if (aCota > 0 && n >= 4) {
    const [t1, t2] = [(n - 3) / DOP.f, (n - 2) / DOP.f];
    const o = { sep: 26, tam: 13, a: aCota };
    cota(c, fuente(t2) + radio(t2), cy + 6, fuente(t1) + radio(t1), cy + 6, LAMBDA, { ...o, color: P.ok });
    const atras = fuente(t1) - radio(t1);
    // The rear measure is dropped once its outer front nears the left edge of the box.
    if (atras > x + 4) cota(c, atras, cy + 6, fuente(t2) - radio(t2), cy + 6, LAMBDA, { ...o, color: P.bad });
  }
  const s = `t = ${num(tau, 2)} s · cámara lenta`;
  const largo = ancho(c, s, 10.5, 400, F.mono);
  box(c, x + w - 16 - largo, y + h - 20, largo + 8, 16, { r: 3, fill: P.paper, a: 0.9 });
  txt(c, s, x + w - 12, y + h - 12, { size: 10.5, w: 400, font: F.mono, color: P.ink2, align: 'right' });
}

/** Two sources in a tank of water, in its own unit of length. */
const CUB = { lam: 4, a: 11, xf: 2, x0: 0, x1: 44 };

interface Agua {
  gx: number;
  gy: number;
  cv: HTMLCanvasElement;
  cx: Lienzo;
  im: ImageData;
  F1: Float32Array;
  F2: Float32Array;
  A1: Float32Array;
  A2: Float32Array;
}

let agua: Agua | undefined;

/** Distances and heights at each point of the water, which do not change from frame to frame. */
function prepara([, , w, h]: Caja): Agua | undefined {
  const gx = 230;
  const gy = Math.round((gx * h) / w);
  // The width is fixed, so the row count alone tells whether the buffers still fit. Boxes of the
  // same proportions share them, and another proportion replaces them.
  if (agua?.gy === gy) return agua;
  const cv = document.createElement('canvas');
  Object.assign(cv, { width: gx, height: gy });
  const cx = cv.getContext('2d');
  if (!cx) return undefined;
  const k = (2 * Math.PI) / CUB.lam;
  const sx = (CUB.x1 - CUB.x0) / gx;
  const yh = (sx * gy) / 2;
  const campo = (): Float32Array => new Float32Array(gx * gy);
  const [F1, F2, A1, A2] = [campo(), campo(), campo(), campo()];
  for (let j = 0; j < gy; j++) {
    for (let i = 0; i < gx; i++) {
      // Samples the centre of each square cell, with y upwards and zero at mid-height, the same
      // frame that cubeta maps to the screen.
      const [x, y] = [CUB.x0 + (i + 0.5) * sx, yh - (j + 0.5) * sx];
      const r1 = Math.hypot(x - CUB.xf, y + CUB.a / 2);
      const r2 = Math.hypot(x - CUB.xf, y - CUB.a / 2);
      const p = j * gx + i;
      F1[p] = k * r1;
      F2[p] = k * r2;
      // Ripples weaken with the square root of the distance. Holding the distance at a quarter
      // wavelength or more caps the amplitude at 2 instead of letting it run to infinity at the
      // source.
      A1[p] = 1 / Math.sqrt(Math.max(r1, CUB.lam / 4) / CUB.lam);
      A2[p] = 1 / Math.sqrt(Math.max(r2, CUB.lam / 4) / CUB.lam);
    }
  }
  agua = { gx, gy, cv, cx, im: cx.createImageData(gx, gy), F1, F2, A1, A2 };
  return agua;
}

/** Where the ways from the two sources differ by a length. */
function rama(d: number, x: number): number {
  // The points with a fixed path difference d form a hyperbola with the sources as foci; the sign
  // of d picks the upper or lower branch. It needs |d| below the separation of 11, and the largest
  // asked for is 2.5 · 4 = 10. For d = 2 at x = 20 it gives y ≈ 3.48.
  const [a, cc] = [d / 2, CUB.a / 2];
  return Math.sign(d) * Math.sqrt(a * a * (1 + (x - CUB.xf) ** 2 / (cc * cc - a * a)));
}

export function cubeta(
  c: Lienzo,
  r: Caja,
  _P: Paleta,
  th: number,
  o: { aLineas?: number; sondas?: number } = {},
): { X(x: number): number; Y(y: number): number } {
  const [rx, ry, w, h] = r;
  const sx = w / (CUB.x1 - CUB.x0);
  const X = (x: number): number => rx + (x - CUB.x0) * sx;
  const Y = (y: number): number => ry + h / 2 - y * sx;
  const G = prepara(r);
  if (G) {
    const { data } = G.im;
    for (let p = 0; p < G.F1.length; p++) {
      // Adds the two waves at this cell. Subtracting the phase th makes the rings run outwards as
      // th grows, while the stored distances stay untouched.
      const e = G.A1[p]! * Math.cos(G.F1[p]! - th) + G.A2[p]! * Math.cos(G.F2[p]! - th);
      const v = clamp((e + 1.7) / 3.4, 0, 1);
      const q = 4 * p;
      // Two straight colour ramps, dark to violet and violet to yellow, that meet at (98, 38, 148)
      // so no edge shows at mid-height.
      if (v < 0.5) {
        const u = v / 0.5;
        data[q] = 16 + 82 * u;
        data[q + 1] = 8 + 30 * u;
        data[q + 2] = 38 + 110 * u;
      } else {
        const u = (v - 0.5) / 0.5;
        data[q] = 98 + 157 * u;
        data[q + 1] = 38 + 176 * u;
        data[q + 2] = 148 - 28 * u;
      }
      data[q + 3] = 255;
    }
    // putImageData ignores scaling and clipping, so the pixels go to the small canvas first and
    // drawImage stretches that over the box.
    G.cx.putImageData(G.im, 0, 0);
    c.drawImage(G.cv, rx, ry, w, h);
  } else box(c, rx, ry, w, h, { r: 0, fill: '#1A0B33' });
  recorte(c, r, () => {
    // Whole numbers of wavelengths are lines of reinforcement, drawn solid; halves are lines of
    // cancellation, drawn dashed.
    for (const n of [0, 1, -1, 2, -2, 0.5, -0.5, 1.5, -1.5, 2.5, -2.5]) {
      const antinodo = Number.isInteger(n);
      const pts: Punto[] = [];
      for (let x = CUB.xf; x <= CUB.x1 + 0.5; x += 0.25) pts.push([X(x), Y(n ? rama(n * CUB.lam, x) : 0)]);
      trazo(c, pts, 1, {
        w: 1.4,
        color: antinodo ? 'rgba(255,200,80,.8)' : 'rgba(255,255,255,.75)',
        dash: antinodo ? undefined : [6, 5],
        a: o.aLineas,
      });
    }
  });
  for (const [lado, color, tinta, s] of [
    [1, '#FF9F1C', '#FFD6A0', 'F₁'],
    [-1, '#F72585', '#FFC2DD', 'F₂'],
  ] as const) {
    // Screen y grows downwards, so F₁ at −5.5 is the lower source, matching the distances in F1.
    // The labels go on the outer sides.
    const [fx, fy] = [X(CUB.xf), Y((-lado * CUB.a) / 2)];
    circulo(c, fx, fy, 6.5, { fill: color, stroke: '#ffffff', lw: 1.2 });
    box(c, fx + 8, lado > 0 ? fy + 3 : fy - 19, 21, 16, { r: 4, fill: 'rgba(16,8,38,.72)' });
    txt(c, s, fx + 11, fy + 11 * lado, { size: 12, w: 600, color: tinta });
  }
  con(c, o.sondas ?? 0, () => {
    circulo(c, X(20), Y(0), 7, { stroke: '#FFC850', lw: 2 });
    circulo(c, X(20), Y(rama(CUB.lam / 2, 20)), 7, { stroke: '#ffffff', lw: 2 });
  });
  return { X, Y };
}

/**
 * At 3 Hz and 2 Hz both motions repeat together after exactly 1 s, so one second draws the whole
 * closed curve.
 */
const lx = (t: number): number => 4 * Math.sin(2 * Math.PI * 3 * t + Math.PI / 4);
const ly = (t: number): number => 3 * Math.sin(2 * Math.PI * 2 * t);

export function lissajous(c: Lienzo, r: Caja, P: Paleta, tau: number): void {
  const [x, y, w, h] = r;
  const M = mapa([x + 120, y + 8, w - 150, h - 64], -4.8, 4.8, -3.6, 3.6);
  linea(c, M.X(-4.8), M.Y(0), M.X(4.8), M.Y(0), { color: P.optEje, w: 1 });
  linea(c, M.X(0), M.Y(-3.6), M.X(0), M.Y(3.6), { color: P.optEje, w: 1 });
  const letra = { size: 11, w: 500, color: P.ink2 };
  txt(c, 'x (cm)', M.X(4.8) + 6, M.Y(0), letra);
  txt(c, 'y (cm)', M.X(0) + 6, M.Y(3.6) + 6, letra);
  box(c, M.X(-4), M.Y(3), 8 * M.s, 6 * M.s, { r: 0, stroke: P.lineStrong, lw: 1, dash: [4, 4] });
  const E = { ...M, r, dom: { x: [-4.8, 4.8], y: [-3.6, 3.6] } as const };
  curvaParam(c, E, lx, ly, 0, 1, 1, { color: P.optRayo2, w: 1.2, a: 0.25 });
  // The bright trace stops growing after one full turn, while the dot goes on round it.
  const hecho = clamp(tau, 0, 1);
  if (hecho > 0) curvaParam(c, E, lx, ly, 0, hecho, 1, { color: P.optRayo2, w: 2.4 });
  const [xl, yb] = [x + 104, M.Y(-3.6) + 6];
  const hx = y + h - yb - 8;
  const muestras = Array.from({ length: 81 }, (_, i) => i / 80);
  // Both strips show the last half second, with the present at the end nearest the figure. That is
  // why the dashed guides join the strips to the dot without a break.
  trazo(
    c,
    muestras.map((i): Punto => [xl - 86 * i, M.Y(ly(tau - 0.5 * i))]),
    1,
    { color: P.optRayo3, w: 1.8 },
  );
  trazo(
    c,
    muestras.map((i): Punto => [M.X(lx(tau - 0.5 * i)), yb + hx * i]),
    1,
    { color: P.optRayo1, w: 1.8 },
  );
  const [bx, by] = [M.X(lx(tau)), M.Y(ly(tau))];
  linea(c, xl, by, bx, by, { color: P.optRayo3, w: 1, dash: [3, 3], a: 0.7 });
  linea(c, bx, yb, bx, by, { color: P.optRayo1, w: 1, dash: [3, 3], a: 0.7 });
  circulo(c, bx, by, 5, { fill: P.optRayo2 });
  txt(c, 'y(t)', xl - 86, y + 14, { size: 11, w: 600, color: P.optRayo3 });
  txt(c, 'x(t)', M.X(4) + 10, yb + 10, { size: 11, w: 600, color: P.optRayo1 });
}
