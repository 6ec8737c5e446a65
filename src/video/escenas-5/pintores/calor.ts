/*
 * Paints the pictures for heat, gases, planets, weight and the elements. Each painter gets a
 * canvas, the rectangle of the card, a palette and numbers for the state or progress to show, and
 * works out the whole picture from them. No motion is stored between frames, so a moment can be
 * drawn without the ones before it. `tabla` alone also gives something back: the box of iron, in
 * the coordinates it was drawn in.
 */
import { PLANETAS as CUERPOS, UA } from '../../../math/fisica/sistema-solar/cuerpos';
import { ELEMENTOS } from '../../../math/tabla-periodica/elementos';
import { FAMILIAS } from '../../../math/tabla-periodica/familias';
import { curva, ejes, vector } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { box, circulo, linea, recorte } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import type { Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Caja, Lienzo } from '../../tipos';
import { num } from './comun';

/**
 * `de` converts from Celsius, the common input of all the scales; `decimales` applies to the fixed
 * marks, while the live reading sets its own precision.
 */
type Escala = readonly [
  nombre: string,
  color: keyof Paleta,
  de: (t: number) => number,
  unidad: string,
  decimales: number,
];
const ESCALAS: readonly Escala[] = [
  ['Celsius', 'optRayo1', (t) => t, '°C', 1],
  ['Fahrenheit', 'optRayo2', (t) => 1.8 * t + 32, '°F', 1],
  ['Kelvin', 'optRayo3', (t) => t + 273.15, 'K', 2],
  ['Rankine', 'optRayo4', (t) => (t + 273.15) * 1.8, '°R', 2],
  ['Réaumur', 'copper', (t) => 0.8 * t, '°Ré', 1],
];
const FIJOS = [
  [100, 'agua hierve', 'bad'],
  [37, 'cuerpo humano', 'copper'],
  [0, 'fusión del hielo', 'accent'],
] as const;
const ROJO = '#D7261E';
/**
 * Drops zeros after a decimal comma, and the comma with them: '212,0' becomes '212'. Without a
 * comma the text comes back as it was, so '100' keeps its zeros.
 */
const sinCeros = (s: string): string => s.replace(/,?0+$/, (cola) => (s.includes(',') ? '' : cola));

/** Five scales side by side: what stands level is equally warm. */
export function termometros(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, T: number, aRayas: number): void {
  const [yT, yB] = [y + 56, y + h - 44];
  // Height depends on Celsius alone, for every column, which is why equal warmth lines up. −50
  // falls on `yB` and 120 on `yT`; a temperature outside that range would leave the tube.
  const Y = (t: number): number => yB - ((t + 50) / 170) * (yB - yT);
  for (const [t, nombre, color] of FIJOS) {
    linea(c, x + 120, Y(t), x + w - 20, Y(t), { color: P[color], w: 1.1, dash: [5, 4], a: aRayas });
    txt(c, nombre, x + 114, Y(t), { size: 11, w: 600, color: P[color], align: 'right', a: aRayas });
  }
  for (const [i, [nombre, token, de, unidad, decimales]] of ESCALAS.entries()) {
    // Five columns have four gaps, hence the division by 4; the last one ends up 40 px from the
    // right edge.
    const cx = x + 190 + (i * (w - 230)) / 4;
    const color = P[token];
    txt(c, nombre, cx, y + 14, { size: 10.5, w: 600, color: P.ink2, align: 'center' });
    // While the temperature moves, one decimal is shown. On arriving at 37 the scales marked with
    // two decimals show both, 310,15 K and 558,27 °R; the tolerance absorbs rounding in the
    // interpolation.
    const fino = decimales === 2 && Math.abs(T - 37) < 0.05;
    const lee = num(de(T), fino ? 2 : 1).replace(/,0$/, '');
    txt(c, `${lee} ${unidad}`, cx, y + 32, { size: 13, w: 700, color, align: 'center' });
    box(c, cx - 6, yT - 6, 12, yB - yT + 2, { r: 6, fill: P.surface, stroke: P.lineStrong, lw: 1.2 });
    circulo(c, cx, yB + 10, 11, { fill: ROJO, stroke: P.lineStrong, lw: 1.2 });
    // The column runs 6 px below `yB`, into the bulb, so that the two reds join without a gap.
    box(c, cx - 3, Y(T), 6, yB + 6 - Y(T), { r: 2, fill: ROJO });
    for (let t = -40; t <= 120; t += 20) linea(c, cx + 6, Y(t), cx + 11, Y(t), { color: P.ink4, w: 1 });
    for (const [t] of FIJOS) {
      txt(c, sinCeros(num(de(t), decimales)), cx + 14, Y(t) - 7, { size: 9.5, w: 500, color, a: aRayas });
    }
  }
}

/**
 * A triangle wave of period 2 that stays between 0 and 1: 0.5 gives 0.5 and 1.5 gives 0.5 again.
 * It makes a steadily growing value bounce between two walls. The second modulo brings negative
 * values into range too.
 */
const tri = (v: number): number => {
  const q = ((v % 2) + 2) % 2;
  return q < 1 ? q : 2 - q;
};
const frac = (v: number): number => v - Math.floor(v);

/** A gas under a piston: half the room, twice the pressure. */
export function boyle(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, V: number, tv: number): void {
  const [cx, base, alto] = [x + 170, y + h - 26, h - 66];
  // The gas takes the full height at 10 L and half of it at 5 L; a larger volume would rise above
  // the cylinder's range.
  const gas = (alto * V) / 10;
  box(c, cx - 85, base - gas, 170, gas, { r: 0, fill: 'rgba(31,79,181,.08)' });
  for (let i = 0; i < 36; i++) {
    // Position follows directly from the time: a starting phase spread over the wave's whole
    // period, plus a speed that varies with `i`. Remainders by 5 here and by 7 below give the two
    // directions different speeds, so the dots don't move as a block.
    const fx = tri(2 * frac(0.6180339 * i) + tv * (0.55 + 0.09 * (i % 5)));
    const fy = tri(2 * frac(0.4142136 * i + 0.37) + tv * (0.62 + 0.07 * (i % 7)));
    // The 6 px margins keep a dot of radius 3.2 inside the walls; since `fy` scales with `gas`,
    // the dots crowd together as the piston comes down.
    circulo(c, cx - 79 + fx * 158, base - 6 - fy * (gas - 12), 3.2, { fill: P.accent, a: 0.85 });
  }
  linea(c, cx, base - gas - 12, cx, base - alto - 40, { color: P.ink3, w: 5, cap: 'butt' });
  box(c, cx - 85, base - gas - 12, 170, 12, { r: 2, fill: P.ink3 });
  box(c, cx - 91, base - alto - 20, 182, alto + 26, { r: 3, stroke: P.ink3, lw: 2.4 });
  const [gx, gy, R] = [x + 420, y + 0.48 * h, 62];
  linea(c, cx + 91, base - 30, gx - R, gy + 20, { color: P.ink3, w: 2 });
  circulo(c, gx, gy, R, { fill: P.surface, stroke: P.ink3, lw: 2 });
  const en = (p: number, r: number): readonly [number, number] => {
    // The dial sweeps 270° clockwise: 0 atm at 225°, 1,5 at the top, 3 at −45°. At 5 L the needle
    // reads 2 atm and points to 45°. The sine is subtracted below because canvas y grows downward.
    const ang = 1.25 * Math.PI - (p / 3) * 1.5 * Math.PI;
    return [gx + r * Math.cos(ang), gy - r * Math.sin(ang)];
  };
  // Steps of 0.5 are exact in binary, so the test for whole numbers can be trusted to pick the
  // long marks.
  for (let p = 0; p <= 3; p += 0.5) {
    const entero = Number.isInteger(p);
    linea(c, ...en(p, R - 10), ...en(p, R - 3), { color: P.ink2, w: entero ? 2 : 1 });
    if (entero) txt(c, p, ...en(p, R - 20), { size: 10, w: 600, color: P.ink2, align: 'center' });
  }
  txt(c, 'atm', gx, gy + 26, { size: 10, w: 600, color: P.ink3, align: 'center' });
  // Pressure is 10 / V, so V has to stay above zero, and below 10/3 L the needle would run past
  // the last mark.
  linea(c, gx, gy, ...en(10 / V, R - 14), { color: P.bad, w: 2.6 });
  circulo(c, gx, gy, 4, { fill: P.ink });
  const letra = { size: 12, w: 700 };
  txt(c, `V = ${num(V, 1)} L`, cx - 99, base - gas - 6, { ...letra, color: P.accent, align: 'right' });
  txt(c, `P = ${num(10 / V, 2)} atm`, gx, gy + R + 18, { ...letra, color: P.bad, align: 'center' });
  txt(c, 'T = 25 °C (constante)', x + w - 12, y + 14, { size: 11, w: 600, color: P.ink2, align: 'right' });
}

/** Distances in astronomical units and periods in years. */
const PLANETAS = CUERPOS.map(({ nombre, semieje, periodo }) => ({ n: nombre, a: semieje / UA, T: periodo / 365.25 }));

/**
 * `p` brings in the planets one after another and `aLey` draws the law's line, so the points can
 * stand before the line explains them. Plotting a³ against T², in astronomical units and years,
 * puts them on the diagonal.
 */
export function kepler(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, p: number, aLey = 1): void {
  const E = ejes(
    c,
    [x + 56, y + 16, w - 84, h - 46],
    { x: [0, 30000], y: [0, 30000] },
    {
      claro: true,
      pasoX: 10000,
      pasoY: 10000,
      rotX: 'a³ (UA³)',
      rotY: 'T² (años²)',
    },
  );
  const recta = (v: number): number => v;
  curva(c, E, recta, 0, 30000, aLey, { color: P.copper, w: 1.6, dash: [6, 4], n: 40 });
  txt(c, 'T² = a³', E.X(21000), E.Y(25500), { size: 13, w: 700, color: P.copper, a: aLey });
  for (const [i, { n, a, T }] of PLANETAS.entries()) {
    // Each planet fades in over one ninth of `p`, in list order: the third one starts at 2/9 and
    // is complete at 3/9.
    con(c, clamp(9 * p - i, 0, 1), () => {
      const [px, py] = [E.X(a ** 3), E.Y(T ** 2)];
      circulo(c, px, py, 4.5, { fill: P.accent });
      if (i >= 6) txt(c, n, px - 8, py - 12, { size: 11, w: 600, color: P.ink2, align: 'right' });
    });
  }
  // On the large axes the inner planets pile up at the origin, Jupiter being at about 141 of
  // 30000. The inset spreads 0 to 1000 over its own axes and fades in together with the sixth
  // planet.
  con(c, clamp(9 * p - 5, 0, 1), () => {
    // The inset's corners are given in the large chart's units, so it moves and scales with that
    // chart.
    const [bx, by] = [E.X(2600), E.Y(27000)];
    const [bw, bh] = [E.X(13200) - bx, E.Y(15000) - by];
    linea(c, E.X(0), E.Y(0), bx, by + bh, { color: P.lineStrong, w: 1, dash: [3, 3] });
    box(c, bx, by, bw, bh, { r: 4, fill: P.surface, stroke: P.lineStrong, lw: 1.2 });
    const L = ejes(
      c,
      [bx + 26, by + 12, bw - 40, bh - 30],
      { x: [0, 1000], y: [0, 1000] },
      {
        claro: true,
        pasoX: 500,
        pasoY: 500,
        tam: 9,
      },
    );
    curva(c, L, recta, 0, 1000, aLey, { color: P.copper, w: 1.2, dash: [5, 4], n: 20 });
    // Takes the first six bodies, and the names below are placed by hand at Jupiter's and Saturn's
    // values. Both rely on the list running outward from the Sun.
    for (const { a, T } of PLANETAS.slice(0, 6)) circulo(c, L.X(a ** 3), L.Y(T ** 2), 3.5, { fill: P.accent });
    const letra = { size: 10.5, w: 600, color: P.ink2 };
    const [ox, oy] = [L.X(0) + 4, L.Y(400)];
    linea(c, L.X(0) + 2, L.Y(0) - 4, ox, oy, { color: P.ink4, w: 1 });
    box(c, ox, oy - 16, 92, 16, { r: 3, fill: P.surface });
    txt(c, 'Mercurio … Marte', ox + 3, oy - 8, { ...letra, color: P.ink3 });
    txt(c, 'lupa: de 0 a 1000', bx + bw - 6, by + 9, { ...letra, size: 10, color: P.ink3, align: 'right' });
    txt(c, 'Júpiter', L.X(141) + 8, L.Y(141), letra);
    txt(c, 'Saturno', L.X(867) - 8, L.Y(868), { ...letra, align: 'right' });
  });
}

const MUNDOS = [
  ['Tierra', 9.8206, 'accent'],
  ['Marte', 3.728, 'bad'],
] as const;

/** The same person on two worlds. */
export function peso(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, k1: number): void {
  linea(c, x + w / 2, y + 8, x + w / 2, y + h - 8, { color: P.lineSoft, w: 1 });
  for (const [i, [nombre, g, token]] of MUNDOS.entries()) {
    // Centres at one quarter and three quarters of the width, one for each half.
    const xc = x + (w / 4) * (1 + 2 * i);
    const base = y + h - 42;
    const color = P[token];
    // The clip holds each ground to its own half; a circle of radius 300 would otherwise spill
    // over the neighbour.
    recorte(c, [x + (w / 2) * i, y, w / 2, h], () => {
      circulo(c, xc, base + 300, 300, { fill: color, a: 0.16 });
      circulo(c, xc, base + 300, 300, { stroke: color, lw: 1.5 });
    });
    txt(c, `${nombre} · g = ${num(g, 2)} m/s²`, xc, y + 16, { size: 12, w: 700, color, align: 'center' });
    box(c, xc - 46, base - 18, 92, 18, { r: 4, fill: P.surface, stroke: P.ink3, lw: 1.4 });
    box(c, xc - 26, base - 15, 52, 12, { r: 2, fill: '#16202B' });
    const letra = { size: 10, w: 600, font: F.mono, color: '#7CCB92', align: 'center' } as const;
    txt(c, `${num(60 * g, 0)} N`, xc, base - 8.5, letra);
    icono(c, 'fa-solid fa-person', xc, base - 62, 78, P.ink2);
    txt(c, 'm = 60 kg', xc - 54, base - 92, { size: 12, w: 700, color: P.ink, align: 'right' });
    // Scaled so that the weight on Earth, about 589 N, measures 92 px. On Mars 60 × 3.728 = 223.68
    // N gives about 35 px, so the two arrows can be compared by eye.
    const largo = ((60 * g) / 589.23) * 92 * k1;
    if (largo > 2) {
      const lado = [8, -largo / 2 - 6] as const;
      vector(c, xc + 44, base - 100, xc + 44, base - 100 + largo, 'P', { color: P.copper, w: 3, tam: 15, lado });
    }
  }
}

/** All elements; answers the place of iron. */
export function tabla(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, aFe: number): Caja {
  // The cell must fit both ways: 18 columns across, and 9.4 rows down because the lowest series
  // starts at row 8.4.
  const cw = Math.min((w - 16) / 18, (h - 14) / 9.4);
  const x0 = x + (w - 18 * cw) / 2;
  const y0 = y + 6;
  let hierro: Caja = [x, y, 0, 0];
  const casilla = (columna: number, fila: number): Caja => [x0 + columna * cw, y0 + fila * cw, cw, cw];
  for (const { z, simbolo, grupo, periodo, familia } of ELEMENTOS) {
    // Elements 57–71 and 89–103 leave the main grid for two rows beneath it. Subtracting 55 or 87
    // starts both at column 2: 57 and 89 land there, 71 and 103 at column 16.
    const aparte = (z > 56 && z < 72) || (z > 88 && z < 104);
    const caja = aparte ? casilla(z - (z < 72 ? 55 : 87), z < 72 ? 7.4 : 8.4) : casilla((grupo ?? 1) - 1, periodo - 1);
    const [cx, cy] = caja;
    // An opaque paper square goes first, so the translucent family colour looks the same whatever
    // lies behind the card.
    box(c, cx + 0.8, cy + 0.8, cw - 1.6, cw - 1.6, { r: 2, fill: P.paper });
    box(c, cx + 0.8, cy + 0.8, cw - 1.6, cw - 1.6, { r: 2, fill: FAMILIAS[familia].color, a: 0.34 });
    txt(c, simbolo, cx + cw / 2, cy + cw / 2 + 1, {
      size: Math.min(11, 0.4 * cw),
      w: 600,
      color: '#16202B',
      align: 'center',
    });
    if (z === 26) hierro = caja;
  }
  // Fills the two places left empty in the third column with the range that was moved below.
  for (const [fila, s] of [
    [5, '57–71'],
    [6, '89–103'],
  ] as const) {
    const [cx, cy] = casilla(2, fila);
    box(c, cx + 0.8, cy + 0.8, cw - 1.6, cw - 1.6, { r: 2, fill: P.sunk });
    txt(c, s, cx + cw / 2, cy + cw / 2, { size: Math.min(8, 0.26 * cw), w: 500, color: P.ink3, align: 'center' });
  }
  const [fx, fy] = hierro;
  // Drawn after all the cells, or the later neighbours would cover part of the frame. The box is
  // returned even while `aFe` is 0.
  box(c, fx - 1, fy - 1, cw + 2, cw + 2, { r: 3, stroke: P.accent, lw: 2.6, a: aFe });
  return hierro;
}
