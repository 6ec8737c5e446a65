/*
 * Draws the tools of a drawing board: squared paper, a ruler, a set square, a protractor, a
 * compass and the toolbar. The measuring tools build lists of foot and tip points and hand them to
 * `marcas`, which strokes a list as one path in one colour and width. The compass takes its
 * geometry from `pose`, which draws nothing and can be called alone for the same points. `compas`
 * and `barraDibujo` return the positions they worked out, so a caller can line other things up
 * with them. The protractor takes degrees, the compass radians.
 */
import { F } from '../../kit/escenario';
import { box, circulo, linea, recorte } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { poli } from '../../pintores/poli';
import type { Caja, Lienzo, Punto, Zonas } from '../../tipos';

const RAD = Math.PI / 180;

/** The drawing's paper, large: its squares begin at its corner. */
export function papelGrande(c: Lienzo, r: Caja, a: number, paso = 20): void {
  const [x, y, w, h] = r;
  con(c, a, () => {
    box(c, ...r, { r: 10, fill: A.paper, sombra: 26, sombraColor: 'rgba(0,0,0,.5)' });
    recorte(c, r, () => {
      // Fine lines go first and every fifth one in a second pass, so the strong lines lie on top
      // at the crossings. With the default step of 20 the strong ones are 100 apart.
      for (const fuerte of [false, true]) {
        c.beginPath();
        // The count runs to the longer side, so each direction checks its own limit below. `paso`
        // must be above zero, or the loop would not end.
        for (let i = 1; i * paso < Math.max(w, h); i++) {
          if ((i % 5 === 0) !== fuerte) continue;
          const d = i * paso;
          if (d < w) {
            c.moveTo(x + d, y);
            c.lineTo(x + d, y + h);
          }
          if (d < h) {
            c.moveTo(x, y + d);
            c.lineTo(x + w, y + d);
          }
        }
        c.strokeStyle = fuerte ? A.gridMajor : A.grid;
        c.lineWidth = 1;
        c.stroke();
      }
    });
  });
}

/** Ticks as one line: each from its foot to its tip. */
function marcas(c: Lienzo, lista: readonly (readonly [Punto, Punto])[], color: string, w = 1): void {
  c.beginPath();
  for (const [de, a] of lista) {
    c.moveTo(...de);
    c.lineTo(...a);
  }
  c.strokeStyle = color;
  c.lineWidth = w;
  c.lineCap = 'butt';
  c.stroke();
}

/**
 * Draws a ruler whose scale starts 12 inside its left edge and ends 12 before the right one, hence
 * the 24 added to the width: 10 cm at 30 give 324. Ticks and numbers both go through `en`, which
 * takes millimetres, so they stay aligned.
 */
export function regla(c: Lienzo, x: number, y: number, cm: number, pxcm: number, a: number): void {
  con(c, a, () => {
    const w = cm * pxcm + 24;
    box(c, x, y, w, 48, { r: 4, fill: A.surface, a: 0.88, sombra: 8, sombraColor: 'rgba(20,30,45,.2)' });
    box(c, x, y, w, 48, { r: 4, stroke: A.lineStrong, lw: 1.2 });
    const mm = Array.from({ length: cm * 10 + 1 }, (_, i) => i);
    const largo = (i: number): number => (i % 10 === 0 ? 16 : i % 5 === 0 ? 11 : 6);
    const en = (i: number): number => x + 12 + (i * pxcm) / 10;
    marcas(
      c,
      mm.map((i) => [
        [en(i), y],
        [en(i), y + largo(i)],
      ]),
      A.ink,
    );
    for (let i = 0; i <= cm; i++) {
      txt(c, i, en(10 * i), y + 27, { size: 11, w: 500, font: F.mono, color: A.ink2, align: 'center' });
    }
    txt(c, 'cm', x + w - 8, y + 39, { size: 9, w: 500, color: A.ink3, align: 'right' });
  });
}

/** A set square with its right angle at a point; `cartabon` is the flat one, with 30°. */
export function escuadra(c: Lienzo, x: number, y: number, s: number, a: number, cartabon = false): void {
  con(c, a, () => {
    // The flat one rises by the tangent of 30°, about 57.7 for a base of 100; the other has equal
    // legs and so 45°.
    const alto = cartabon ? s * Math.tan(30 * RAD) : s;
    const triangulo = (px: number, py: number, k: number): Punto[] => [
      [px, py],
      [px + k * s, py],
      [px, py - k * alto],
    ];
    poli(c, triangulo(x, y, 1), { fill: A.accentSoft, stroke: A.accent, lw: 1.6 });
    // The hole stands 0.13 off one leg and reaches 0.13 + 0.42 = 0.55 along it. Together that is
    // 0.68, less than 1, so its corners stay inside the slanted side.
    poli(c, triangulo(x + 0.13 * s, y - 0.13 * alto, 0.42), { stroke: A.accent, lw: 1.6 });
    // Rounding up and taking one off keeps a tick from landing on the far corner: a base of 100
    // gives 12 ticks, the last at 96, and 80 gives 9, the last at 72.
    const rayas = Array.from({ length: Math.ceil(s / 8) - 1 }, (_, i): [Punto, Punto] => {
      const px = x + 8 * (i + 1);
      return [
        [px, y],
        [px, y - ((i + 1) % 5 ? 4 : 8)],
      ];
    });
    marcas(c, rayas, A.ink2);
  });
}

/**
 * Draws a half disc with one scale read anticlockwise from the right and a sparser inner one read
 * the other way. `marca` is an angle in degrees, and zero is valid, hence the test against
 * `undefined`. `R` needs to be well above 46, since the inner numbers sit that far in from the
 * rim.
 */
export function transportador(c: Lienzo, cx: number, cy: number, R: number, a: number, marca?: number): void {
  const en = (g: number, r: number): Punto => [cx + r * Math.cos(g * RAD), cy - r * Math.sin(g * RAD)];
  con(c, a, () => {
    c.beginPath();
    c.arc(cx, cy, R, Math.PI, 2 * Math.PI);
    c.closePath();
    c.fillStyle = A.accentSoft;
    c.fill();
    c.strokeStyle = A.accent;
    c.lineWidth = 1.6;
    c.stroke();
    c.beginPath();
    c.arc(cx, cy, 0.42 * R, Math.PI, 2 * Math.PI);
    c.stroke();
    const grados = Array.from({ length: 181 }, (_, g) => g);
    for (const [cada, largo, w] of [
      [10, 14, 1.2],
      [5, 9, 0.7],
      [1, 5, 0.7],
    ] as const) {
      // A degree goes to the coarsest group that fits it, so no tick is drawn twice: 19 tens, 18
      // fives and 144 single degrees.
      const suyos = grados.filter((g) => (g % 10 === 0 ? 10 : g % 5 === 0 ? 5 : 1) === cada);
      marcas(
        c,
        suyos.map((g) => [en(g, R), en(g, R - largo)]),
        A.ink2,
        w,
      );
    }
    for (let g = 0; g <= 180; g += 10) {
      const alza = g % 180 ? 0 : 9;
      const [x, y] = en(g, R - 26);
      txt(c, g, x, y - alza, { size: 10, w: 500, font: F.mono, color: A.ink2, align: 'center' });
      if (g % 30) continue;
      const [x1, y1] = en(g, R - 46);
      txt(c, 180 - g, x1, y1 - alza, { size: 8.5, w: 400, font: F.mono, color: A.ink3, align: 'center' });
    }
    linea(c, cx - 7, cy, cx + 7, cy, { color: A.ink, w: 1.4 });
    linea(c, cx, cy - 7, cx, cy, { color: A.ink, w: 1.4 });
    if (marca !== undefined) linea(c, cx, cy, ...en(marca, R + 6), { color: A.copper, w: 2.4 });
  });
}

/** Where a compass's parts stand when its needle and its pencil do. */
export interface Pose {
  /** The hinge, the pencil's point and the wheel. */
  ap: Punto;
  P: Punto;
  rueda: Punto;
}

/**
 * Works out the compass from its needle at `cx`, `cy`, the opening `r` and the direction `phi`.
 * The hinge starts at the middle between needle and pencil and is pushed out at a right angle to
 * the line that joins them; the wheel lies between the legs.
 */
export function pose(cx: number, cy: number, r: number, phi: number): Pose {
  const [dx, dy] = [Math.cos(phi), -Math.sin(phi)];
  // A leg of 200 and half the opening give the height by Pythagoras, and 0.62 flattens it: an `r`
  // of 240 gives 160, then 99.2. Openings beyond 400 are held at zero height, where the root would
  // otherwise be NaN.
  const alto = Math.sqrt(Math.max(0, 200 ** 2 - (r / 2) ** 2)) * 0.62;
  const P: Punto = [cx + r * dx, cy + r * dy];
  const ap: Punto = [(cx + P[0]) / 2 - alto * Math.sin(phi), (cy + P[1]) / 2 - alto * Math.cos(phi)];
  const a042 = (p: Punto): Punto => [ap[0] + 0.42 * (p[0] - ap[0]), ap[1] + 0.42 * (p[1] - ap[1])];
  const [i, d] = [a042([cx, cy]), a042(P)];
  return { ap, P, rueda: [(i[0] + d[0]) / 2, (i[1] + d[1]) / 2] };
}

/** A compass from above: its needle, how far it is open and where its pencil points. */
export function compas(c: Lienzo, cx: number, cy: number, r: number, phi: number, a: number, giro = 0): Pose {
  const p = pose(cx, cy, r, phi);
  const { ap, P, rueda } = p;
  con(c, a, () => {
    const pierna = (hasta: Punto, fino: number, color: string, w: number, punta: string, wp: number): void => {
      const t = 1 - fino;
      const corte: Punto = [ap[0] + t * (hasta[0] - ap[0]), ap[1] + t * (hasta[1] - ap[1])];
      linea(c, ...ap, ...corte, { color, w });
      linea(c, ...corte, ...hasta, { color: punta, w: wp });
    };
    pierna([cx, cy], 0.07, A.ink3, 5, A.ink, 1.6);
    pierna(P, 0.1, A.ink2, 5, A.copper, 4);
    circulo(c, ...P, 2.2, { fill: A.ink });
    // This 0.42 repeats the one in `pose`; if they differ, the bar no longer passes through the
    // wheel.
    const lado = (hasta: Punto): Punto => [ap[0] + 0.42 * (hasta[0] - ap[0]), ap[1] + 0.42 * (hasta[1] - ap[1])];
    linea(c, ...lado([cx, cy]), ...lado(P), { color: A.ink3, w: 2.5 });
    circulo(c, ...rueda, 8, { fill: A.surface, stroke: A.copper, lw: 2 });
    for (let i = 0; i < 3; i++) {
      // Three full diameters 60° apart make six spokes, so turning `giro` by 60° looks the same as
      // not turning it.
      const t = giro + (i * Math.PI) / 3;
      const [ex, ey] = [6 * Math.cos(t), 6 * Math.sin(t)];
      linea(c, rueda[0] - ex, rueda[1] - ey, rueda[0] + ex, rueda[1] + ey, { color: A.copper, w: 1.2 });
    }
    const [nx, ny] = [-Math.sin(phi), -Math.cos(phi)];
    linea(c, ...ap, ap[0] + 26 * nx, ap[1] + 26 * ny, { color: A.ink2, w: 7 });
    circulo(c, ...ap, 9, { fill: A.chassis2, stroke: A.ink2, lw: 2 });
  });
  return p;
}

/** The drawing's tools; the last four open a menu, an empty one is a rule. */
const HERRAMIENTAS: readonly (readonly [rotulo: string, icono: string, menu?: true] | null)[] = [
  ['Puntero', 'fa-solid fa-arrow-pointer'],
  ['Lápiz', 'fa-solid fa-pencil'],
  ['Pluma', 'fa-solid fa-pen-nib'],
  ['Borrador', 'fa-solid fa-eraser'],
  ['Texto', 'fa-solid fa-font'],
  null,
  ['Figuras', 'fa-solid fa-shapes', true],
  ['Emojis', 'fa-regular fa-face-smile', true],
  ['Física', 'fa-solid fa-atom', true],
  ['Instrumentos', 'fa-solid fa-compass-drafting', true],
  null,
];

/** The icon of a tool. */
export const iconoDe = (rotulo: string): string => HERRAMIENTAS.find((una) => una?.[0] === rotulo)?.[1] ?? '';

/** The drawing's bar; answers the box of each tool by its name. */
export function barraDibujo(c: Lienzo, x: number, y: number, activo: string, a: number): Zonas {
  const tintas = [A.ink, A.accent, A.copper, A.ok, A.bad, A.ink4];
  const zonas: Zonas = {};
  // The layout is worked out before `con`, so the drawing only reads finished boxes. A tool takes
  // its width plus 2 and a rule takes 10, which leaves `bx` at `x + 300` for the present list; the
  // inks start from there.
  let bx = x + 6;
  const rayas: number[] = [];
  for (const una of HERRAMIENTAS) {
    if (!una) {
      rayas.push(bx + 4);
      bx += 10;
      continue;
    }
    const w = una[2] ? 34 : 24;
    zonas[una[0]] = [bx, y + 3, w, 24];
    bx += w + 2;
  }
  con(c, a, () => {
    const w = bx - x + 6 + 17 * tintas.length + 46;
    box(c, x, y, w, 30, { r: 7, fill: A.surface, stroke: A.line, lw: 1, sombra: 8, sombraColor: 'rgba(20,30,45,.18)' });
    for (const rx of rayas) linea(c, rx, y + 7, rx, y + 23, { color: A.line, w: 1, cap: 'butt' });
    for (const una of HERRAMIENTAS) {
      if (!una) continue;
      const [rotulo, ic, menu] = una;
      const caja = zonas[rotulo]!;
      const puesta = rotulo === activo;
      if (puesta) box(c, ...caja, { r: 5, fill: A.accentSoft, stroke: A.accent, lw: 1 });
      icono(c, ic, caja[0] + 12, y + 15, 12, puesta ? A.accent : A.ink2);
      if (menu) icono(c, 'fa-solid fa-caret-down', caja[0] + 27, y + 15, 8, A.ink3);
    }
    for (const [i, tinta] of tintas.entries()) {
      const cx = bx + 9 + 17 * i;
      circulo(c, cx, y + 15, 6, { fill: tinta });
      if (!i) circulo(c, cx, y + 15, 8, { stroke: A.accent, lw: 1.5 });
    }
    const tx = bx + 17 * tintas.length + 8;
    txt(c, '2 px', tx, y + 15.5, { size: 9.5, w: 500, font: F.mono, color: A.ink2 });
  });
  return zonas;
}
