/*
 * Paints a scene on programming in the sheet, in four beats, 0 to 3: a Python cell is typed and
 * run, its link with the sheet's variables is shown, a function is put together from blocks, and
 * the same function appears as a flow chart and as Python. Three shared instants, tC, tRun and tP,
 * decide what window, sheet and overlay show. hoja returns the zones that encima uses to aim its
 * label and the flying block, and that the camera and pointer use by name. The results on screen
 * are fixed text and nothing is executed.
 */
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box, flecha, linea, trazo, vidrio } from '../kit/formas';
import { A, C } from '../kit/paletas';
import { botonApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { regionMat } from '../kit/region';
import { etiqueta, pill, teclas, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import { estado } from '../pintores/estado';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { codigo, fichaBloque, tarjetaProg } from './pintores/codigo';
import { bloque, cab, rotulo, tarjeta } from './pintores/region';

/**
 * v_0 is not assigned here because it comes from the sheet, where it is 9.8. The five times 0,
 * 0.5, 1, 1.5 and 2 give heights 0, 3.675, 4.9, 3.675 and 0, so the maximum is the 4.9 that hoja
 * prints. Changing the cell or v_0 means working that text out again.
 */
const CELDA = ['import numpy as np', 't = np.linspace(0, 2, 5)', 'y = v_0*t - 4.9*t**2', 'resultado = max(y)'];
/**
 * The same function as the flow chart and the block cards: the sum of 1/k² over even k up to n.
 * For n = 4 it is 1/4 + 1/16 = 0.3125. The three versions are written separately and must agree.
 */
const PYTHON = ['def S(n):', '    S = 0', '    for k in range(2, n + 1, 2):', '        S = S + 1/k**2', '    return S'];
const PALETA = [
  ['si', 'fa-solid fa-code-branch', C.prog],
  ['para', 'fa-solid fa-rotate-right', C.acento],
  ['mientras', 'fa-solid fa-arrows-rotate', C.ok],
  ['repetir', 'fa-solid fa-repeat', C.ok],
] as const;

/**
 * The instants when the code cell opens, the cell runs and the program opens. raton repeats their
 * fractions as plain numbers, so move both together or the click will miss its effect.
 */
const tC = (m: Momento): number => m.en([0, 0.14]);
const tRun = (m: Momento): number => m.en([0, 0.78]);
const tP = (m: Momento): number => m.en([2, 0.08]);

/**
 * Draws one box of the chart centred on x, y. A "rombo" reaches 24 pixels up and down; any other
 * shape is 30 high, with round ends for "redondo". The arrows in diagrama count on these sizes.
 */
function nodo(c: Lienzo, s: string, x: number, y: number, w: number, color: string, forma: string, a: number): void {
  con(c, a, () => {
    if (forma === 'rombo') {
      c.beginPath();
      for (const [dx, dy] of [
        [0, -24],
        [w / 2, 0],
        [0, 24],
        [-w / 2, 0],
      ] as const) {
        // With the path just begun, the first lineTo only sets the starting point, so no moveTo is
        // needed.
        c.lineTo(x + dx, y + dy);
      }
      c.closePath();
      c.fillStyle = 'rgba(110,160,245,.10)';
      c.fill();
      c.strokeStyle = color;
      c.lineWidth = 2;
      c.stroke();
    } else {
      box(c, x - w / 2, y - 15, w, 30, {
        r: forma === 'redondo' ? 15 : 4,
        fill: 'rgba(23,32,43,.9)',
        stroke: color,
        lw: 2,
      });
    }
    txt(c, s, x, y + 0.5, { size: 15, w: 400, font: F.mono, align: 'center' });
  });
}

/** The program as a flow chart, its loop going round. */
function diagrama(c: Lienzo, m: Momento): void {
  rotulo(c, 'Diagrama de flujo', 622, 222, 1, C.mut, 'fa-solid fa-sitemap');
  // Step i enters from 0.06 + 0.05i and takes 0.04, so the chart grows downwards and its last step
  // is in at 0.30, when the Python side begins to appear.
  const ve = (i: number): number => m.entra([3, 0.06 + 0.05 * i, 0.1 + 0.05 * i]);
  // The ends are the edges of the boxes: the first arrow leaves at 262 + 15 = 277 and lands at 312
  // - 15 = 297. Moving a box means moving its arrows too.
  const baja = (y0: number, y1: number, color: string, i: number): void =>
    flecha(c, 720, y0, 720, y1, { color, w: 2, punta: 8, a: ve(i) });
  nodo(c, 'Inicio: S(n)', 720, 262, 140, C.mut, 'redondo', ve(0));
  baja(277, 297, C.mut, 1);
  nodo(c, 'S ← 0', 720, 312, 110, C.mut, 'rect', ve(1));
  baja(327, 348, C.mut, 2);
  nodo(c, 'k = 2, 4…n', 720, 372, 186, C.acento, 'rombo', ve(2));
  baja(396, 417, C.acento, 3);
  txt(c, 'sí', 732, 405, { size: 13, w: 600, color: C.acentoHi, a: ve(3) });
  nodo(c, 'S ← S + 1/k²', 720, 432, 160, C.mut, 'rect', ve(3));
  // The way back from the left edge of the loop body, 720 - 80 = 640, to the left corner of the
  // diamond, 720 - 93 = 627.
  const vuelta = [
    [640, 432],
    [616, 432],
    [616, 372],
    [627, 372],
  ] as const;
  trazo(c, vuelta, 1, { color: C.acento, w: 2, a: ve(3) });
  // The way out starts at the diamond's right corner, 813. The last leg is a separate arrow,
  // ending at the right edge of "devolver S", 780.
  const sale = [
    [813, 372],
    [832, 372],
    [832, 492],
  ] as const;
  trazo(c, sale, 1, { color: C.mal, w: 2, a: ve(4) });
  flecha(c, 832, 492, 780, 492, { color: C.mal, w: 2, punta: 8, a: ve(4) });
  txt(c, 'no', 822, 358, { size: 13, w: 600, color: C.mal, align: 'center', a: ve(4) });
  nodo(c, 'devolver S', 720, 492, 120, C.mal, 'redondo', ve(4));
}

function enPython(c: Lienzo, m: Momento): void {
  rotulo(c, 'Ver como Python', 880, 222, 1, C.mut, 'fa-brands fa-python');
  // One count of characters is spent line after line. The program has 84, so halfway there are 42:
  // two full lines of 9, then 24 of the third line's 32.
  let quedan = Math.floor(PYTHON.join('').length * m.entra([3, 0.32, 0.58]));
  for (const [i, s] of PYTHON.entries()) {
    // After the line being typed the count goes below zero, and slice would take a negative end as
    // counted from the back, showing text too early; hence the floor at 0.
    const dicha = s.slice(0, Math.max(0, quedan));
    quedan -= s.length;
    const letra = { size: 15, w: 400, font: F.mono };
    const y = 268 + 30 * i;
    // Matches only once the whole keyword is typed, so "retur" is still plain and "return" takes
    // the colour.
    const palabra = /^(\s*)(def|for|return)\b/.exec(dicha);
    if (!palabra) {
      txt(c, dicha, 880, y, letra);
      continue;
    }
    const [hasta, sangria, clave] = palabra;
    txt(c, `${sangria}${clave}`, 880, y, { ...letra, color: C.prog });
    // The rest is drawn from the same origin behind as many spaces as the keyword part has
    // characters. That lines up only because the font is monospaced.
    txt(c, ' '.repeat(hasta.length) + dicha.slice(hasta.length), 880, y, letra);
  }
}

export const cap17 = escena(17, {
  draw: toma(PARTE, {
    // The latest instant is tested first: once tP has passed, tC has passed too and would
    // otherwise win.
    ventana: (m) => ({
      lateral: 'Símbolos',
      marcar: m.u > tP(m) ? 'Programa' : m.u > tC(m) ? 'Código' : undefined,
      estado: estado(m.u > tP(m) ? 3 : m.u > tC(m) ? 2 : 1),
    }),
    hoja: (c, m, z) => {
      const [x, y] = [z.papelRect[0] + 13, z.papelRect[1] + 13];
      // para must be here from the start because encima reads it without a check. corre is a first
      // value, replaced by what botonApp returns.
      const zonas: Zonas = { corre: [x + 300, y + 34, 52, 22], para: [x + 30, y + 218, 200, 32] };
      const hecho = m.u > tRun(m);
      regionMat(c, x + 400, y + 18, { def: 'v_0', val: '9.8 m/s' }, { tam: 15 });
      con(c, Math.min(1, Math.max(0, (m.u - tC(m)) / 0.02)), () => {
        bloque(c, x, y, 380, 150, { sel: m.u < tP(m) });
        // Wider than the 380-pixel block, so the close-up on "celda" also takes in the start of
        // the v_0 region at x + 400.
        zonas.celda = [x, y, 500, 150];
        cab(c, 'codigo', 'CÓDIGO PYTHON', x + 10, y + 16);
        const press = Math.abs(m.u - tRun(m)) < 0.006;
        zonas.corre = botonApp(c, 'Ejecutar', x + 292, y + 5, { size: 10, h: 22, icono: 'fa-solid fa-play', press });
        codigo(c, CELDA, x + 34, y + 46, { p: m.entra([0, 0.2, 0.7]) });
        if (hecho) {
          box(c, x + 10, y + 116, 360, 24, { r: 4, fill: A.sunk });
          txt(c, '4.9', x + 20, y + 128.5, { size: 11, w: 500, font: F.mono, color: A.result });
        }
        // One ramp up times one ramp down: the hint is in by 0.16 of beat 1 and gone by 0.66.
        // encima's label comes and goes inside that span.
        const ve = m.entra([1, 0.1, 0.16]) * (1 - m.entra([1, 0.6, 0.66]));
        con(c, ve, () => {
          box(c, x + 60, y + 96, 200, 44, { r: 6, fill: A.surface, stroke: A.accent, lw: 1.2, sombra: 10 });
          txt(c, 'De la hoja:', x + 72, y + 110, { size: 10, w: 500, color: A.ink2 });
          txt(c, 'v_0 = 9.8 m/s', x + 72, y + 127, { size: 11, w: 600, font: F.mono, color: A.accent });
        });
        zonas.ayuda = [x + 60, y + 96, 200, 44];
      });
      con(c, Math.min(1, Math.max(0, (m.u - tP(m) - 0.01) / 0.03)), () => {
        const py = y + 162;
        bloque(c, x, py, 380, 146, { sel: true });
        // Draws one card and sets its text 8 pixels after the value tarjetaProg returns. The
        // indent dx is taken off the width, so every card ends at x + 366.
        const kw = (
          tipo: 'define' | 'para' | 'asigna' | 'devuelve',
          s: string,
          ic: string,
          dx: number,
          dy: number,
          resto: string,
        ): void => {
          const fin = tarjetaProg(c, x + 10 + dx, py + dy, 356 - dx, 32, tipo, { kw: s, icono: ic });
          txt(c, resto, fin + 8, py + dy + 16.5, { size: 12, w: 400, font: F.mono, color: A.ink });
        };
        kw('define', 'función', 'fa-solid fa-square-root-variable', 0, 6, 'S(n)');
        // The two cards appear at once at 0.52 of beat 2, when the block flying in encima arrives.
        // They fill the gap left between "función" and "devolver".
        con(c, m.u > m.en([2, 0.52]) ? 1 : 0, () => {
          kw('para', 'para', 'fa-solid fa-rotate-right', 18, 40, 'k de 2 a n, paso 2');
          kw('asigna', 'poner', 'fa-solid fa-equals', 36, 74, 'S ← S + 1/k²');
        });
        kw('devuelve', 'devolver', 'fa-solid fa-arrow-right-from-bracket', 18, 108, 'S');
      });
      return zonas;
    },
    encima: (c, m, _z, zonas) => {
      const press = m.u > tRun(m) - 0.006 && m.u < tRun(m) + 0.02;
      teclas(c, ['Ctrl', 'Enter'], 1010, 96, m.ve([0, 0.62], [1]), { press });
      const va = m.entra([1, 0.38, 0.42]) * (1 - m.entra([1, 0.56, 0.6]));
      // The fallback serves until hoja has set ayuda, so the label always has a point to aim at.
      const [ax, ay, aw, ah]: readonly number[] = zonas.ayuda ?? [600, 300, 0, 0];
      etiqueta(c, 'el editor ve las variables de la hoja', 1200, 460, ax! + aw!, ay! + ah! / 2, va, C.define, {
        right: true,
        icono: 'fa-solid fa-list',
      });
      txt(c, 'resultado → un valor de la hoja', 1200, 76, {
        size: 24,
        w: 600,
        color: C.acentoHi,
        align: 'right',
        a: m.ve([1, 0.62], [2]),
      });
      const paleta = m.ve([2, 0.1], [3]);
      tarjeta(c, paleta);
      con(c, paleta, () => {
        rotulo(c, 'Bloques', 896, 224, 1, C.mut, 'fa-solid fa-puzzle-piece');
        for (const [i, [s, ic, color]] of PALETA.entries()) {
          fichaBloque(c, s, ic, color, 906, 276 + 56 * i, m.entra([2, 0.12 + 0.07 * i, 0.18 + 0.07 * i]));
        }
        txt(c, 'encajan unas dentro de otras', 906, 500, { size: 15, color: C.tenue, a: m.entra([2, 0.5, 0.6]) });
      });
      const vuela = m.entra([2, 0.4, 0.52]);
      // Drawn only while in flight. It sets off from 906, 332, the place of "para" in the palette
      // (276 + 56), so changing that row's position means changing this start.
      if (vuela > 0 && vuela < 1) {
        const [px, py] = zonas.para!;
        fichaBloque(
          c,
          'para',
          'fa-solid fa-rotate-right',
          C.acento,
          lerp(906, px, vuela),
          lerp(332, py + 16, vuela),
          1,
        );
      }
      // The glass panel covers the program, with the chart left of the line at 860 and the Python
      // right of it. It has no exit.
      con(c, m.entra([3, 0.04]), () => {
        vidrio(c, 600, 194, 610, 340, { fill: 'rgba(15,22,31,.97)' });
        linea(c, 860, 214, 860, 514, { color: C.linea, w: 1 });
        diagrama(c, m);
        con(c, m.entra([3, 0.3, 0.4]), () => enPython(c, m));
        pill(c, 'con un parámetro: una función de la hoja', 1192, 470, {
          right: true,
          size: 15,
          icono: 'fa-solid fa-square-root-variable',
          stroke: C.define,
          color: C.define,
          fill: 'rgba(242,168,86,.10)',
          a: m.entra([3, 0.62, 0.72]),
        });
      });
      return undefined as Record<string, Caja> | undefined;
    },
    cerca: [
      ['celda', [0, 0.2]],
      [undefined, [2]],
      [
        [226, 390, 530, 130],
        [2, 0.2],
      ],
      [undefined, [3]],
    ],
    raton: [
      [[0, 0.14], 'cinta:Código', true],
      [[0, 0.78], 'corre', true, [0, 0.86]],
      [[2, 0.08], 'cinta:Programa', true, [2, 0.16]],
    ],
  }),
});
