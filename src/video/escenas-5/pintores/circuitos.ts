/*
 * Paints circuits and the curves that go with them. The loop circuits share one frame: `malla`
 * sets the corners, `cables` draws wires with gaps, the symbols fill those gaps, and `puntitos`
 * shows the current by moving dots around. The order of sides, clockwise from the top left, ties
 * these together. Plots use the kit's axes, and the amplifier is laid out by hand from its centre.
 * The pictures follow from the arguments alone, without stored state.
 */
import { cifra, curva, ejes } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { box, circulo, linea, trazo } from '../../kit/formas';
import { formula } from '../../kit/formula';
import type { Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { bobina, cable, condensador, resistencia } from '../../kit/simbolos';
import { txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import { poli } from '../../pintores/poli';
import type { Caja, Lienzo, Punto } from '../../tipos';
import { nota, num } from './comun';

interface Malla {
  x1: number;
  x2: number;
  y1: number;
  y2: number;
  lado: readonly Punto[];
}

/** A loop with room for labels around it; its corners in the order in which the current runs. */
function malla([x, y, w, h]: Caja): Malla {
  // The margins leave room for the labels outside the loop, wider at the sides, where the text
  // runs horizontally.
  const [x1, x2, y1, y2] = [x + 130, x + w - 140, y + 58, y + h - 62];
  return {
    x1,
    x2,
    y1,
    y2,
    lado: [
      [x1, y1],
      [x2, y1],
      [x2, y2],
      [x1, y2],
    ],
  };
}

/** Dots that show the current; none where no charge passes. */
function puntitos(c: Lienzo, { lado }: Malla, s: number, color: string, hueco: Punto | null): void {
  // Brings any distance into 0 to 30, negative ones too: −10 becomes 20. Alternating current needs
  // this, since its dots also move backward.
  let falta = ((s % 30) + 30) % 30;
  for (const [i, a] of lado.entries()) {
    const b = lado[(i + 1) % 4]!;
    const d = Math.hypot(b[0] - a[0], b[1] - a[1]);
    // A dot exactly on a corner fails `falta < d` and becomes 0 on the next side, so it is drawn
    // once.
    for (; falta < d; falta += 30) {
      const [x, y] = [a[0] + ((b[0] - a[0]) * falta) / d, a[1] + ((b[1] - a[1]) * falta) / d];
      // Leaves out the dots within 22 px of the gap, so that no charge seems to cross the
      // capacitor's plates.
      if (hueco && Math.abs(x - hueco[0]) < 22 && Math.abs(y - hueco[1]) < 22) continue;
      circulo(c, x, y, 3, { fill: color });
    }
    falta -= d;
  }
}

/**
 * Shared style for labels; whatever comes in `mas` wins over the defaults.
 */
const letra = (color: string, mas: object = {}) => ({ size: 12, w: 700, color, ...mas });

/** The wires of a loop, with a gap at the middle of each side for what stands there. */
function cables(
  c: Lienzo,
  m: Malla,
  P: Paleta,
  huecos: readonly [arriba: number, derecha: number, abajo: number, izquierda: number],
): void {
  for (const [i, [ax, ay]] of m.lado.entries()) {
    const [bx, by] = m.lado[(i + 1) % 4]!;
    const d = Math.hypot(bx - ax, by - ay);
    // Gaps are half lengths in pixels, turned here into a fraction of the side: 50 on a side of
    // 300 leaves wire up to 1/3 and again from 2/3. With 0 the two pieces meet and the side is
    // whole.
    const t = huecos[i]! / d;
    const en = (f: number): Punto => [ax + (bx - ax) * f, ay + (by - ay) * f];
    for (const [de, a] of [
      [0, 0.5 - t],
      [0.5 + t, 1],
    ] as const) {
      linea(c, ...en(de), ...en(a), { color: P.ink3, w: 2 });
    }
  }
}

function pilaV(c: Lienzo, x: number, y: number, P: Paleta, rot: string): void {
  linea(c, x, y - 40, x, y - 8, { color: P.ink3, w: 2 });
  linea(c, x, y + 8, x, y + 40, { color: P.ink3, w: 2 });
  // The long thin plate is the positive one. It stands on top, so current leaves upward and runs
  // in the order of the loop's corners.
  linea(c, x - 16, y - 6, x + 16, y - 6, { color: P.define, w: 2.6 });
  linea(c, x - 8, y + 6, x + 8, y + 6, { color: P.define, w: 5, cap: 'butt' });
  txt(c, '+', x - 26, y - 14, { size: 14, w: 700, color: P.define });
  txt(c, rot, x - 26, y + 4, letra(P.define, { align: 'right' }));
}

/** One period of a sine in a circle. */
function generador(
  c: Lienzo,
  x: number,
  y: number,
  r: number,
  color: string,
  largo: number,
  alto: number,
  w: number,
): void {
  circulo(c, x, y, r, { stroke: color, lw: w });
  const pts = Array.from(
    { length: 21 },
    (_, i): Punto => [x - largo / 2 + (largo * i) / 20, y - alto * Math.sin((2 * Math.PI * i) / 20)],
  );
  trazo(c, pts, 1, { color, w });
}

/** A capacitor of 100 µF that fills through 1 kΩ. */
export function esquemaRC(c: Lienzo, r: Caja, P: Paleta, tp: number, tRun = tp): void {
  // `tp` is circuit time in seconds and sets the readings, while `tRun` moves the dots; they are
  // the same unless the caller separates them.
  const m = malla(r);
  const [xm, ym] = [(m.x1 + m.x2) / 2, (m.y1 + m.y2) / 2];
  // What remains of the charging after `tp`, with RC = 0.1 s. At 0.1 s it is 0.368, so the
  // capacitor shows 7,59 V and the current 4,41 mA, from an initial 12 V / 1 kΩ = 12 mA.
  const queda = Math.exp(-tp / 0.1);
  const VC = 12 * (1 - queda);
  // The gaps match the symbols below: a resistor 100 px long, a capacitor of 32, nothing at the
  // bottom and a battery of 80.
  cables(c, m, P, [50, 16, 0, 40]);
  pilaV(c, m.x1, ym, P, 'V = 12 V');
  resistencia(c, xm - 50, m.y1, xm + 50, m.y1, { color: P.copper, w: 2.4 });
  txt(c, 'R = 1 kΩ', xm, m.y1 - 22, letra(P.copper, { align: 'center' }));
  condensador(c, m.x2, ym - 16, m.x2, ym + 16, { color: P.accent, w: 2.4 });
  txt(c, 'C = 100 µF', m.x2 + 24, ym + 4, letra(P.accent));
  // Up to five pairs of signs in proportion to the voltage; at 7,59 V there are three.
  for (let j = 0; j < Math.round((5 * VC) / 12); j++) {
    const o = { size: 10, w: 700, align: 'center' } as const;
    txt(c, '+', m.x2 - 12 + 6 * j, ym - 22, { ...o, color: P.bad });
    txt(c, '−', m.x2 - 12 + 6 * j, ym + 23, { ...o, color: P.accent });
  }
  // The distance covered follows the charge that has passed, not the time, so the dots slow down
  // exactly as the current does and stop within 140 px.
  puntitos(c, m, 140 * (1 - Math.exp(-tRun / 0.1)), P.copper, [m.x2, ym]);
  txt(c, 'V', m.x2 + 24, ym + 26, letra(P.accent));
  txt(c, 'C', m.x2 + 33, ym + 30, letra(P.accent, { size: 9 }));
  txt(c, `= ${num(VC, 2)} V`, m.x2 + 43, ym + 26, letra(P.accent));
  txt(c, `i = ${num(12 * queda, 2)} mA`, xm, m.y1 + 22, letra(P.copper, { align: 'center' }));
  // The small margin keeps a rounding difference between the two times from changing the caption.
  const prefijo = tRun > tp + 1e-6 ? 'cursor en ' : '';
  nota(c, r, `${prefijo}t = ${num(1000 * tp, 0)} ms · cámara lenta`, F.mono);
}

export function esquemaRLC(c: Lienzo, r: Caja, P: Paleta, tv: number): void {
  const m = malla(r);
  const [xm, ym] = [(m.x1 + m.x2) / 2, (m.y1 + m.y2) / 2];
  cables(c, m, P, [50, 40, 16, 22]);
  generador(c, m.x1, ym, 22, P.define, 24, 7, 2.4);
  txt(c, 'V₀ = 170 V', m.x1 - 30, ym - 8, letra(P.define, { align: 'right' }));
  txt(c, '60 Hz', m.x1 - 30, ym + 10, letra(P.define, { align: 'right' }));
  resistencia(c, xm - 50, m.y1, xm + 50, m.y1, { color: P.copper, w: 2.4 });
  txt(c, 'R = 100 Ω', xm, m.y1 - 22, letra(P.copper, { align: 'center' }));
  bobina(c, m.x2, ym - 40, m.x2, ym + 40, { color: P.ok, w: 2.4 });
  txt(c, 'L = 100 mH', m.x2 + 22, ym + 4, letra(P.ok));
  condensador(c, xm - 16, m.y2, xm + 16, m.y2, { color: P.accent, w: 2.4 });
  txt(c, 'C = 10 µF', xm, m.y2 + 26, letra(P.accent, { align: 'center' }));
  // The dots swing 34 px to each side, once every 4 units of `tv`, in place of the real 60 Hz,
  // which couldn't be followed by eye.
  puntitos(c, m, 34 * Math.sin(2 * Math.PI * 0.25 * tv), P.copper, [xm, m.y2]);
  nota(c, r, 'cámara lenta', F.mono);
}

/**
 * Cut-off frequency 1 / (2πRC) with RC = 1e-4 s, about 1591.5 Hz. The label in `bode` has this
 * value written out, so both must change together.
 */
const FC = 1 / (2 * Math.PI * 1000 * 1e-7);

export function bode(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, aMarca: number): void {
  const r: Caja = [x + 46, y + 16, w - 70, h - 48];
  // The x axis counts decades, 1 to 5, so the kit's own numbers are turned off and the frequencies
  // are written by hand below.
  const o = { claro: true, pasoX: 1, pasoY: 10, sinNumeros: true, rotX: 'f (Hz)', rotY: '|H| (dB)' };
  const E = ejes(c, r, { x: [1, 5], y: [-42, 6] }, o);
  const pie = r[1] + r[3];
  const num10 = { size: 10, w: 400, font: F.mono, color: P.ink3 };
  for (const [i, s] of ['10', '100', '1k', '10k', '100k'].entries())
    txt(c, s, E.X(i + 1), pie + 12, { ...num10, align: 'center' });
  for (const v of [0, -10, -20, -30, -40]) txt(c, cifra(v), r[0] - 6, E.Y(v), { ...num10, align: 'right' });
  // Takes the logarithm of the frequency, as the axis does. At the cut-off the ratio is 1 and the
  // gain −10·log₁₀ 2 = −3.01 dB; a decade higher it falls by about 20 dB more.
  const H = (lf: number): number => -10 * Math.log10(1 + (10 ** lf / FC) ** 2);
  curva(c, E, H, 1, 5, 1, { color: P.accent, w: 2.4 });
  con(c, aMarca, () => {
    const [px, py] = [E.X(Math.log10(FC)), E.Y(H(Math.log10(FC)))];
    const raya = { color: P.copper, w: 1.4, dash: [4, 4] };
    linea(c, px, pie, px, py, raya);
    linea(c, r[0], py, px, py, raya);
    circulo(c, px, py, 4.5, { fill: P.copper });
    txt(c, '−3,01 dB · 1,5915 kHz', px - 8, py + 14, { size: 11, w: 700, color: P.copper, align: 'right' });
  });
}

export function resonancia(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, p: number, aMarca: number): void {
  // Current as voltage over impedance: 10 V, 20 Ω, 0.5 H and 100 µF. When the two reactances
  // cancel, near 22.51 Hz, 20 Ω is left and the current peaks at 0.5 A. Zero frequency is answered
  // apart, since the capacitor's term divides by it.
  const I = (f: number): number => {
    const wf = 2 * Math.PI * f;
    return f > 0 ? 10 / Math.hypot(20, wf * 0.5 - 1 / (wf * 1e-4)) : 0;
  };
  const E = ejes(
    c,
    [x + 50, y + 22, w - 80, h - 56],
    { x: [0, 60], y: [0, 0.55] },
    {
      claro: true,
      pasoX: 10,
      pasoY: 0.1,
      rotX: 'f (Hz)',
      rotY: 'I (A)',
    },
  );
  // 500 points keep the narrow peak sharp. The curve starts at 0.2 Hz, clear of the division by
  // zero.
  curva(c, E, I, 0.2, 60, p, { color: P.accent, w: 2.4, n: 500 });
  con(c, aMarca, () => {
    // The peak's place and height are written as numbers here and in the label, so a change to the
    // values in `I` has to be carried over to both.
    const px = E.X(22.51);
    linea(c, px, E.Y(0), px, E.Y(0.5), { color: P.copper, w: 1.4, dash: [4, 4] });
    circulo(c, px, E.Y(0.5), 4.5, { fill: P.copper });
    txt(c, 'f₀ = 22,51 Hz · I₀ = 0,5 A', px + 10, E.Y(0.5) + 2, { size: 11, w: 700, color: P.copper });
  });
}

/**
 * Colour, offset from the resistor's centre, name and meaning. The first three read 4, 7, × 100,
 * that is 4700 Ω; the tolerance band stands apart, 80 px from the third instead of 40.
 */
const BANDAS = [
  ['#F5C518', -80, 'amarillo', '4'],
  ['#7B2FA8', -40, 'violeta', '7'],
  ['#D0302A', 0, 'rojo', '× 100'],
  ['#C8A02E', 80, 'oro', '± 5 %'],
] as const;

export function colores(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, a: number): void {
  const [cx, cy] = [x + w / 2, y + 0.42 * h];
  linea(c, cx - 210, cy, cx + 210, cy, { color: '#8A8A8A', w: 4 });
  box(c, cx - 130, cy - 34, 260, 68, { r: 30, fill: '#DDB984', stroke: '#9C6C3C', lw: 1.5 });
  for (const [i, [color, dx, nombre, valor]] of BANDAS.entries()) {
    // Each band takes a quarter of `a`, from left to right; the complete value appears together
    // with the last.
    con(c, clamp(4 * a - i, 0, 1), () => {
      box(c, cx + dx - 9, cy - 34, 18, 68, { r: 0, fill: color });
      // Names are limited to 37 px because the first bands are just 40 px apart.
      txt(c, nombre, cx + dx, cy + 54, { size: 11, w: 600, color: P.ink2, align: 'center', max: 37 });
      txt(c, valor, cx + dx, cy + 72, letra(P.ink, { align: 'center' }));
      if (i === 3) txt(c, '4,7 kΩ ± 5 %', cx, y + h - 18, { size: 15, w: 700, color: P.accent, align: 'center' });
    });
  }
}

export function serie(c: Lienzo, r: Caja, P: Paleta, tv: number): void {
  const m = malla(r);
  const ym = (m.y1 + m.y2) / 2;
  // The top wire is drawn whole, since `cables` allows one gap a side and this side carries three
  // resistors.
  cables(c, m, P, [0, 0, 0, 40]);
  pilaV(c, m.x1, ym, P, '12 V');
  // Constant speed and no gap: the same current passes everywhere in the loop.
  puntitos(c, m, 40 * tv, P.copper, null);
  for (const [f, s] of [
    [0.18, 'R₁ = 100 Ω'],
    [0.5, 'R₂ = 220 Ω'],
    [0.82, 'R₃ = 330 Ω'],
  ] as const) {
    const x = m.x1 + f * (m.x2 - m.x1);
    // A patch in the card's colour clears the wire and the dots under each resistor. It has to
    // come after both and before the symbol.
    box(c, x - 34, m.y1 - 12, 68, 24, { r: 0, fill: P.surface });
    resistencia(c, x - 32, m.y1, x + 32, m.y1, { color: P.copper, w: 2.4 });
    txt(c, s, x, m.y1 - 22, { size: 11.5, w: 700, color: P.copper, align: 'center' });
  }
  // 12 V over 100 + 220 + 330 = 650 Ω gives 18.46 mA; the figure is fixed text, so it must follow
  // any change in the resistors.
  txt(c, 'I = 18,46 mA', (m.x1 + m.x2) / 2, m.y2 + 18, letra(P.copper, { align: 'center' }));
}

/** An inverting amplifier that gives ten times its input. */
export function opamp(c: Lienzo, [x, y, w, h]: Caja, P: Paleta): void {
  // The drawing hangs from this centre; `s` is half the triangle's height and also the distance
  // from the centre to its tip.
  const [cx, cy] = [x + 0.56 * w, y + 0.58 * h];
  const s = 50;
  const tierra = (tx: number, ty: number): void => {
    for (const [i, largo] of [24, 16, 8].entries())
      linea(c, tx - largo / 2, ty + 5 * i, tx + largo / 2, ty + 5 * i, { color: P.ink3, w: 2 });
  };
  const rotuloV = (bajo: string, tx: number, align: 'left' | 'right', color: string): void => {
    formula(c, [{ v: 'v' }, { sub: [{ t: bajo }] }], tx, cy + 4, { tam: 14, align, color });
  };
  // Row of the inverting input, 22 px above the centre; the other input sits as far below and goes
  // to ground. R₁ brings the signal to `nodo`, and R₂ returns the output there from `sale`, along
  // row `yr`. The gain is −R₂/R₁ = −10.
  const yi = cy - 22;
  const nodo = cx - s - 40;
  const sale = cx + s + 40;
  const yr = cy - s - 34;
  cable(
    c,
    [
      [x + 60, cy + 18],
      [x + 60, cy + 40],
    ],
    P,
  );
  tierra(x + 60, cy + 40);
  cable(
    c,
    [
      [x + 60, cy - 18],
      [x + 60, yi],
      [nodo - 90, yi],
    ],
    P,
  );
  resistencia(c, nodo - 90, yi, nodo, yi, { color: P.copper, w: 2.4 });
  txt(c, 'R₁ = 1 kΩ', nodo - 45, yi - 20, letra(P.copper, { align: 'center' }));
  cable(
    c,
    [
      [nodo, yi],
      [cx - s, yi],
    ],
    P,
  );
  cable(
    c,
    [
      [nodo, yi],
      [nodo, yr],
      [cx - 10, yr],
    ],
    P,
  );
  resistencia(c, cx - 10, yr, cx + 80, yr, { color: P.copper, w: 2.4 });
  txt(c, 'R₂ = 10 kΩ', cx + 35, yr - 20, letra(P.copper, { align: 'center' }));
  cable(
    c,
    [
      [cx + 80, yr],
      [sale, yr],
      [sale, cy],
    ],
    P,
  );
  cable(
    c,
    [
      [cx + s, cy],
      [cx + s + 80, cy],
    ],
    P,
  );
  cable(
    c,
    [
      [cx - s, cy + 22],
      [cx - s - 24, cy + 22],
      [cx - s - 24, cy + 40],
    ],
    P,
  );
  tierra(cx - s - 24, cy + 40);
  // Painted after the wires so that its fill covers their ends, and before the input signs, which
  // would otherwise vanish under it.
  poli(
    c,
    [
      [cx - s, cy - s],
      [cx + s, cy],
      [cx - s, cy + s],
    ],
    { fill: P.surface, stroke: P.ink, lw: 2.2 },
  );
  txt(c, '−', cx - s + 12, yi, { size: 16, w: 700, color: P.ink, align: 'center' });
  txt(c, '+', cx - s + 12, cy + 22, { size: 16, w: 700, color: P.ink, align: 'center' });
  // The radius of 18 matches the gap left between the two wires on the left.
  generador(c, x + 60, cy, 18, P.ok, 20, 6, 2.2);
  rotuloV('ent', x + 36, 'right', P.ok);
  // Dots mark the two places where wires join: the input node and the output, where the feedback
  // branches off.
  for (const [px, py] of [
    [nodo, yi],
    [sale, cy],
  ] as const) {
    circulo(c, px, py, 3, { fill: P.ink });
  }
  circulo(c, cx + s + 84, cy, 4, { stroke: P.accent, lw: 2 });
  rotuloV('o', cx + s + 94, 'left', P.accent);
  txt(c, '+12 V', cx - s, cy - s - 8, { size: 10.5, w: 600, color: P.bad, align: 'center' });
  txt(c, '−12 V', cx - s, cy + s + 12, { size: 10.5, w: 600, color: P.bad, align: 'center' });
}
