/*
 * Shows a sheet being presented to a class and then shared as a code that a telephone reads. All
 * of it is painted in the one encima layer, back to front: the enlarged sheet with laser and
 * marks, the control bars, the card with the code, the telephone and the captions. Even the
 * laser's trail and the clock are computed from m, so nothing here is kept from one frame to the
 * next. The boxes barraClase returns become the targets named in raton.
 */
import { escena } from '../escena';
import { ESCENARIO } from '../kit/escenario';
import { cuadricula } from '../kit/fondo';
import { box, circulo, linea, recorte, resalta, rr } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { brilla, con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { clamp, lerp, lin, seg } from '../kit/tiempo';
import { hojaEjemplo } from '../pintores/hoja-ejemplo';
import { rotulo } from '../pintores/rotulo';
import type { Caja, Lienzo, Punto } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { telefono } from './pintores/aparatos';
import { barraClase, barraPuntero, LASER, TINTAS } from './pintores/clase';
import { miniHoja } from './pintores/hojas';
import { qr } from './pintores/qr';

const SALA: Caja = [...ESCENARIO.ventana];
/** The sheet in a class: its origin and how much larger it is. */
const [OX, OY, S] = [345, 112, 1.58];
const LUZ: readonly [Cuando, Cuando] = [
  [2, 0.06],
  [2, 0.46],
];
const MARCAS: readonly Cuando[] = [0.52, 0.6, 0.68, 0.76, 0.84].map((f): Cuando => [2, f]);

/** Where the laser points: round the last formula's end, and then along below the first. */
function rayo(s: number, [m, , f]: readonly Caja[]): Punto {
  const [cx, cy] = [f![0] + f![2] - 30, f![1] + f![3] / 2];
  const gira = (t: number): Punto => [cx + 48 * Math.cos(t), cy + 20 * Math.sin(t)];
  // For 65% of the time the point makes 1.15 turns round an ellipse 96 by 40; canvas y grows
  // downwards, so it starts at the top with -π/2.
  if (s < 0.65) return gira(-Math.PI / 2 + (2 * Math.PI * 1.15 * s) / 0.65);
  const q = (s - 0.65) / 0.35;
  const y = m![1] + m![3] + 4;
  // The angle where the turning stopped, 2.3π being 1.15 turns, so the path goes on without a
  // jump; it reaches the left of the first box at s = 0.79 and then runs along below it.
  const sale = gira(-Math.PI / 2 + 2.3 * Math.PI);
  if (q < 0.4) return [lerp(sale[0], m![0], q / 0.4), lerp(sale[1], y, q / 0.4)];
  return [lerp(m![0], m![0] + m![2], (q - 0.4) / 0.6), y];
}

/** The laser with what it leaves behind for a second. */
function laser(c: Lienzo, m: Momento, cajas: readonly Caja[]): void {
  const [de, a] = LUZ.map(m.en) as [number, number];
  const en = (u: number): Punto | undefined => (u < de || u > a ? undefined : rayo(lin(u, de, a), cajas));
  let previo: Punto | undefined;
  // The path is not stored: 31 positions over the last second are recomputed, oldest first, with
  // dur turning seconds into scene time. The segment ending half a second ago (j = 15) is 3 wide
  // at 0.45 opacity. Positions outside the lit span are undefined and break the line, and after
  // switching off the tail still fades for a second.
  for (let j = 30; j >= 0; j--) {
    const edad = j / 30;
    const aqui = en(m.u - edad / m.k.dur);
    if (aqui && previo) {
      linea(c, ...previo, ...aqui, { color: LASER.color, w: 1 + 4 * (1 - edad), a: 0.9 * (1 - edad) });
    }
    previo = aqui;
  }
  const punta = en(m.u);
  if (!punta) return;
  con(c, 1, () => {
    brilla(c, LASER.brillo, 14);
    circulo(c, ...punta, 5.5, { fill: LASER.color });
  });
}

/** Marks that stay two seconds and are gone after three. */
function resaltador(c: Lienzo, m: Momento, cajas: readonly Caja[]): void {
  const tarda = m.en([2, 0.58]) - m.en([2, 0.52]);
  for (const [i, cuando] of MARCAS.entries()) {
    const de = m.en(cuando);
    const p = seg(m.u, de, de + tarda);
    // Seconds divided by dur become scene time, counted from the end of the stroke and not from
    // its start.
    const vida = 1 - seg(m.u, de + tarda + 2 / m.k.dur, de + tarda + 3 / m.k.dur);
    const [x, y, w, h] = cajas[i]!;
    if (p > 0) linea(c, x, y + h / 2, x + w * p, y + h / 2, { color: TINTAS[i], w: i < 3 ? 18 : 14, a: 0.38 * vida });
  }
}

/** The paper that fills the screen, with what the class sees of it. */
function sala(c: Lienzo, m: Momento): void {
  const [x, y, w, h] = SALA;
  con(c, Math.min(m.entra([0, 0]), 1 - 0.75 * m.entra([3, 0.04])), () => {
    box(c, x, y, w, h, { r: 10, fill: A.paper, sombra: 30, sombraColor: 'rgba(0,0,0,.5)' });
    // The grid must come after the clip to stay inside the rounded corners; clip, shift and scale
    // are left for con to undo.
    rr(c, x, y, w, h, 10);
    c.clip();
    cuadricula(c, SALA, A, 22);
    const foco = m.ve([1, 0.1], [1, 0.5]);
    const alfas = [0, 1, 2, 3].map((i) => (i === 2 ? 1 : 1 - 0.82 * foco));
    c.translate(OX, OY);
    c.scale(S, S);
    // Drawn at the origin of the scaled space, so the returned boxes are in sheet units and
    // whatever uses them has to run before this transform ends.
    const cajas = hojaEjemplo(c, 0, 0, 1, { alfas });
    resalta(c, ...cajas[2]!, foco, A.accent, m.lt);
    laser(c, m, cajas);
    resaltador(c, m, cajas);
  });
}

/** The student's telephone: it sees the code, reads it and opens the sheet. */
function pantalla(c: Lienzo, m: Momento, [x, y, w, h]: Caja): void {
  const abre = m.entra([3, 0.72, 0.78]);
  const medio = x + w / 2;
  const [qx, qy] = [medio - 55, y + 70];
  c.fillStyle = C.bg;
  c.fillRect(x, y, w, h);
  con(c, 1 - abre, () => {
    qr(c, qx, qy, 110, 1);
    for (const [ex, ey, dx, dy] of [
      [qx - 10, qy - 10, 22, 22],
      [qx + 120, qy - 10, -22, 22],
      [qx - 10, qy + 120, 22, -22],
      [qx + 120, qy + 120, -22, -22],
    ] as const) {
      linea(c, ex, ey, ex + dx, ey, { color: C.cobre, w: 3 });
      linea(c, ex, ey, ex, ey + dy, { color: C.cobre, w: 3 });
    }
    const barre = lin(m.u, m.en([3, 0.54]), m.en([3, 0.72]));
    if (barre > 0 && barre < 1) {
      // Two passes down the code: at barre = 0.75 the remainder is 0.5, half way down the second
      // one.
      const ly = qy + 110 * ((2 * barre) % 1);
      linea(c, qx - 6, ly, qx + 116, ly, { color: C.cobre, w: 2.5, a: 0.9 });
    }
    const dice = 'Apunte la cámara al código';
    txt(c, dice, medio, y + 40, { size: 11, w: 500, color: C.mut, align: 'center' });
  });
  con(c, abre, () => {
    miniHoja(c, [x, y, w, h]);
    box(c, x + 10, y + h - 40, w - 20, 28, { r: 8, fill: A.surface, stroke: A.ok, lw: 1.5 });
    icono(c, 'fa-solid fa-circle-check', x + 26, y + h - 26, 12, A.ok);
    txt(c, 'Hoja abierta', x + 40, y + h - 25.5, { size: 11, w: 600, color: A.ink });
  });
}

/**
 * Meant for 0 to under 60 seconds, as the minutes are fixed; the caller clamps to 59, and 7.9
 * gives 00:07.
 */
const reloj = (s: number): string => `00:${String(Math.floor(s)).padStart(2, '0')}`;

export const cap39 = escena(39, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      sala(c, m);
      const aClase = 1 - m.entra([3, 0.02]);
      // One more than the clicks already made, so at 0.7 of beat 0 it is 3 of 4; the fractions
      // repeat those in raton.
      const paso = 1 + [0.42, 0.64, 0.84].filter((f) => m.u >= m.en([0, f])).length;
      const corre = m.u >= m.en([1, 'reloj']);
      const crono = reloj(clamp((m.u - m.en([1, 'reloj'])) * m.k.dur, 0, 59));
      const foco = m.u >= m.en([1, 0.08]) && m.u < m.en([1, 0.5]);
      const barra = barraClase(c, 640, 562, { paso, total: 4, foco, crono: corre ? crono : '', corre }, aClase);
      const marca = m.u >= m.en([2, 0.5]);
      // Before the first mark findLastIndex gives -1, which the maximum turns into the first ink.
      const color = Math.max(
        0,
        MARCAS.findLastIndex((cuando) => m.u >= m.en(cuando)),
      );
      barraPuntero(c, 640, 520, marca ? 'res' : 'laser', color, Math.min(m.ve([2, 0.02], [3]), aClase));

      const codigo = m.entra([3, 0.06]);
      con(c, codigo, () => {
        box(c, 270, 164, 330, 392, { r: 12, fill: A.surface, sombra: 26, sombraColor: 'rgba(0,0,0,.5)' });
        txt(c, 'Compartir esta hoja', 435, 198, { size: 17, w: 600, color: A.ink, align: 'center' });
        qr(c, 300, 230, 270, m.entra([3, 0.08, 0.36]));
        txt(c, 'La hoja viaja DENTRO del enlace', 435, 526, { size: 13, w: 500, color: A.ink2, align: 'center' });
      });
      telefono(c, [lerp(1000, 760, m.entra([3, 0.38, 0.52])), 150, 210, 420], m.entra([3, 0.36]), (r) =>
        recorte(c, r, () => pantalla(c, m, r)),
      );

      // Without hasta a caption lasts until the next beat; beat 3 has none after it, so its
      // caption gets no end.
      const dice = (s: string, ic: string, i: number, f = 0.1, hasta = i < 3 ? [i + 1] : undefined): void =>
        rotulo(c, s, m.ve([i, f], hasta as Cuando | undefined), { icono: ic });
      dice('paso a paso', 'fa-solid fa-shoe-prints', 0);
      dice('todos miran lo mismo', 'fa-solid fa-bullseye', 1, 0.1, [1, 0.5]);
      dice(`a la vista de todos: ${crono}`, 'fa-solid fa-stopwatch', 1, 0.52);
      dice('láser', 'fa-solid fa-wand-magic-sparkles', 2, 0.06, [2, 0.5]);
      dice('resaltador', 'fa-solid fa-highlighter', 2, 0.52);
      dice('la hoja, en cada teléfono', 'fa-solid fa-qrcode', 3);
      // The right chevron is 28 wide and a separator of 12 parts it from foco, so it starts 40
      // before foco; an offset of 38 and a width of 24 leave 2 on each side.
      return { ...barra, siguiente: [barra.foco[0] - 38, barra.foco[1], 24, 26] };
    },
    raton: [
      [[0, 0.42], 'siguiente', true],
      [[0, 0.64], 'siguiente', true],
      [[0, 0.84], 'siguiente', true],
      [[1, 0.08], 'foco', true],
      [[1, 'reloj'], 'crono', true],
    ],
  }),
});
