/*
 * Paints a scene about 3D graphs in five beats, 0 to 4: a function is typed and its surface
 * dragged round, seven kinds of plot are named, the graphics engine is explained, and a solid of
 * revolution is swept out. Nothing is kept between frames; what shows follows from the moment m.
 * hoja paints the sheet and returns zones, which encima uses to place the menu and which focos and
 * raton refer to by name. The same beat fractions recur in hoja, encima and raton, so a step must
 * be retimed in all of them.
 */
import { escena } from '../escena';
import { curva, ejes } from '../kit/ejes';
import { box, linea, recorte } from '../kit/formas';
import { formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { menuApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { bloque, cab, campo, rotulo, tarjeta, teclea } from './pintores/region';
import { superficie } from './pintores/superficie';

/**
 * Typed both in the sheet's field and large in the card. The surface takes its own copy of this
 * function, Math.sin(u) * Math.cos(v) in hoja, so the two must change together.
 */
const ONDA: readonly Pieza[] = [
  { v: 'z' },
  { op: '=' },
  { f: 'sen' },
  { v: 'x' },
  { op: '·' },
  { f: 'cos' },
  { v: 'y' },
];

/** The seven kinds: as the voice says them, as the list has them, and when they are named. */
const CLASES = [
  ['superficies', 'fa-solid fa-mountain', 'superficie z = f(x, y)', 0.13],
  ['superficies paramétricas', 'fa-solid fa-globe', 'superficie paramétrica', 0.23],
  ['curvas', 'fa-solid fa-bezier-curve', 'curva (x(t), y(t), z(t))', 0.43],
  ['campos', 'fa-solid fa-arrows-up-down-left-right', 'campo vectorial', 0.49],
  ['nubes de puntos', 'fa-solid fa-braille', 'nube de puntos', 0.55],
  ['sólidos de revolución', 'fa-solid fa-compact-disc', 'sólido de revolución', 0.68],
  ['cortes', 'fa-solid fa-layer-group', 'corte por un plano', 0.86],
] as const;

/**
 * Gives the index of the last kind already named, or -1 before the first one at 0.13. At 0.5 of
 * beat 2 it gives 3, "campos", since 0.49 has passed and 0.55 has not. The fractions in CLASES
 * must rise in table order for this to hold.
 */
const nombrada = (m: Momento): number => CLASES.findLastIndex(([, , , f]) => m.u > m.en([2, f]));

/**
 * One row of the engine panel, entering over a tenth of beat 3 from f. y is the middle of the row:
 * the tinted square runs from y - 22 to y + 22 and the two texts sit either side of it.
 */
function fila(c: Lienzo, m: Momento, ic: string, t: string, s: string, color: string, f: number, y: number): void {
  con(c, m.entra([3, f, f + 0.1]), () => {
    box(c, 896, y - 22, 44, 44, { r: 12, fill: color, a: 0.18 });
    icono(c, ic, 918, y, 22, color);
    txt(c, t, 954, y - 9, { size: 17, w: 600, max: 240 });
    txt(c, s, 954, y + 14, { size: 15, color, max: 240 });
  });
}

/** The area under a root turns about its axis. */
function revolucion(c: Lienzo, m: Momento): void {
  // This one progress drives both the rings and the mirrored curve, so the solid closes just as
  // the lower curve reaches its full depth.
  const gira = m.entra([4, 0.1, 0.7]);
  const [x0, y0] = [912, 362];
  // The box and the ranges give 56 pixels per unit across and 46 up (184 / 4), the same scales
  // used by hand for the rings and curves below. Changing one without the other would pull them
  // apart.
  const E = ejes(
    c,
    [x0, y0 - 92, 264, 184],
    { x: [0, 264 / 56], y: [-2, 2] },
    { sinNumeros: true, rejilla: false, a: 0 },
  );
  const X = (x: number): number => x0 + 56 * x;
  // Sixteen rings, at x = 0.25, 0.5 and so on up to 4. Each has the root as its radius: at x = 4
  // it is 46 * 2 = 92 pixels, half the height of the axes box. Narrowing the width to 0.28 of that
  // makes a circle look seen from the side.
  for (let i = 1; i <= 16; i++) {
    const x = i / 4;
    const r = 46 * Math.sqrt(x);
    con(c, 0.55 * gira, () => {
      c.beginPath();
      // The sweep starts at the top of the ring, where it touches the root curve, and reaches the
      // bottom when gira is 0.5.
      c.ellipse(X(x), y0, Math.max(1, 0.28 * r), r, 0, -Math.PI / 2, -Math.PI / 2 + 2 * Math.PI * gira);
      c.strokeStyle = C.acento;
      c.lineWidth = 1.2;
      c.stroke();
    });
  }
  linea(c, x0 - 14, y0, x0 + 262, y0, { color: C.eje, w: 2 });
  // Replaces the mapping from ejes so that the curves share the rings' scales; height is
  // subtracted because canvas y grows downwards.
  const mapa = { ...E, X, Y: (y: number) => y0 - 46 * y };
  curva(c, mapa, Math.sqrt, 0, 4, 1, { color: C.cobre, w: 3, relleno: 'rgba(224,144,78,.18)' });
  curva(c, mapa, (x) => -Math.sqrt(x) * gira, 0, 4, 1, { color: C.cobre, w: 2, dash: [5, 4], a: gira });
  formula(c, [{ v: 'y' }, { op: '=' }, { raiz: [{ v: 'x' }] }], 912, 282, { tam: 20, color: C.cobre });
  // The volume is π times the integral of x from 0 to 4, that is 8π, about 25.1327. It is written
  // out, not computed, so it must follow any change of curve or range.
  const V: readonly Pieza[] = [{ v: 'V' }, { op: '=' }, { n: 8 }, { griega: 'π' }, { op: '≈' }, { n: '25,1327' }];
  const a = m.entra([4, 0.7, 0.8]);
  formula(c, V, 1041, 486, { tam: 24, align: 'center', marca: [2, 3], a });
  txt(c, '0 ≤ x ≤ 4, alrededor del eje x', 1041, 508, { size: 16, color: C.mut, align: 'center', a });
}

export const cap16 = escena(16, {
  draw: toma(PARTE, {
    // The ribbon mark and the status change at 0.18 of beat 0, the moment raton clicks "Gráfica
    // 3D".
    ventana: (m) => ({
      marcar: m.u > m.en([0, 0.18]) ? 'Gráfica 3D' : undefined,
      lateral: 'Símbolos',
      estado: estado(m.u > m.en([0, 0.18]) ? 1 : 0),
    }),
    hoja: (c, m, z) => {
      const [x, y] = [z.papelRect[0] + 13, z.papelRect[1] + 9];
      // These zones are set before anything is painted, so they do not depend on the fade below.
      // encima reads clase without a check, and the drag runs from agarra to suelta, 170 pixels
      // right and 10 down, both inside plano.
      const zonas: Zonas = { plano: [x + 12, y + 66, 588, 228], clase: [x + 292, y + 34, 250, 24] };
      zonas.agarra = [x + 219, y + 159, 2, 2];
      zonas.suelta = [x + 389, y + 169, 2, 2];
      con(c, m.entra([0, 0.2, 0.26]), () => {
        zonas.bloque = bloque(c, x, y, 612, 306, { sel: true });
        cab(c, 'fa-solid fa-cube', 'GRÁFICA 3D', x + 10, y + 17);
        const p = m.entra([1, 0.02, 0.3]);
        campo(c, x + 12, y + 34, 260, 24, { foco: p > 0 && p < 1 });
        teclea(c, ONDA, x + 20, y + 51, { tam: 14, p, color: A.ink });
        // The field keeps its focus for as long as encima shows the menu under it, from 0.06 of
        // beat 2 to beat 3.
        campo(c, x + 292, y + 34, 250, 24, { foco: m.u > m.en([2, 0.06]) && m.u < m.en([3]) });
        // The choice stays on the first kind; the mark that moves through the open menu is only a
        // highlight.
        const elegida = CLASES[0][2];
        txt(c, elegida, x + 300, y + 46.5, { size: 10.5, w: 500, color: A.ink });
        icono(c, 'fa-solid fa-chevron-down', x + 530, y + 46, 8, A.ink3);
        const plano = zonas.plano as Caja;
        box(c, ...plano, { r: 4, fill: '#ffffff', stroke: A.lineSoft, lw: 1 });
        recorte(c, plano, () => {
          // Turns over the same stretch as the pointer's drag, 0.6 to 0.92 of beat 1, so the
          // surface seems to follow the hand. The slow drift from m.lt is added to it.
          const gira = 1.3 * m.entra([1, 0.6, 0.92]);
          // The height grows from nearly flat once the typing has ended at 0.3; the floor of 0.001
          // keeps it from being zero.
          const hz = Math.max(0.001, m.entra([1, 0.32, 0.52]));
          const [cx, cy] = [plano[0] + plano[2] / 2, plano[1] + plano[3] / 2 + 10];
          superficie(c, cx, cy, 30, -0.75 + 0.07 * m.lt + gira, 0.5, (u, v) => Math.sin(u) * Math.cos(v), { hz });
        });
      });
      return zonas;
    },
    encima: (c, m, _z, zonas) => {
      const [mx, my, mw] = zonas.clase!;
      const ahora = nombrada(m);
      const menu = CLASES.map(([, ic, nombre]) => [ic, nombre] as const);
      // Opens 2 pixels below the 24-pixel field. The mark is -1 until the first kind is named.
      menuApp(c, mx, my + 26, menu, { w: mw, a: m.ve([2, 0.06], [3]), marca: ahora });
      // The card enters once and stays; the panels below take turns on it, each leaving as the
      // next beat starts.
      tarjeta(c, m.entra([1, 0.04]));
      con(c, m.ve([1, 0.06], [2]), () => {
        rotulo(c, 'Se escribe', 896, 224, 1, C.mut, 'fa-solid fa-keyboard');
        formula(c, ONDA, 1041, 306, { tam: 30, align: 'center', p: m.entra([1, 0.02, 0.3]) });
        con(c, m.entra([1, 0.55, 0.65]), () => {
          box(c, 896, 370, 290, 90, { r: 12, stroke: C.cobre, lw: 2, fill: 'rgba(224,144,78,.08)' });
          icono(c, 'fa-solid fa-arrows-rotate', 934, 415, 30, C.cobre);
          txt(c, 'Arrástrela', 966, 403, { size: 19, w: 600 });
          txt(c, 'y la superficie gira', 966, 429, { size: 16, color: C.mut });
        });
      });
      con(c, m.ve([2, 0.04], [3]), () => {
        rotulo(c, 'Siete clases', 896, 224, 1, C.mut, 'fa-solid fa-cube');
        for (const [i, [nombre, ic, , f]] of CLASES.entries()) {
          const suya = i === ahora;
          const y = 268 + 38 * i;
          // A row starts to enter just before its kind is named, so it is already showing when the
          // highlight lands on it.
          con(c, m.entra([2, f - 0.02, f + 0.04]), () => {
            if (suya) box(c, 886, y - 17, 310, 34, { r: 8, fill: 'rgba(224,144,78,.16)' });
            icono(c, ic, 908, y, 18, suya ? C.cobre : C.acento);
            txt(c, nombre, 932, y + 0.5, { size: 18, w: 500, color: suya ? C.cobre : C.ink, max: 260 });
          });
        }
      });
      con(c, m.ve([3, 0.04], [4]), () => {
        rotulo(c, 'Su motor de gráficas', 896, 224, 1, C.mut, 'fa-solid fa-cube');
        fila(c, m, 'fa-solid fa-wifi', 'La primera vez', 'con conexión', C.cobre, 0.05, 290);
        fila(c, m, 'fa-solid fa-circle-check', 'Después', 'funciona sin ella', C.ok, 0.4, 372);
        fila(c, m, 'fa-brands fa-android', 'El APK', 'ya lo trae dentro', C.ok, 0.72, 454);
      });
      con(c, m.entra([4, 0.04]), () => {
        rotulo(c, 'Sólidos de revolución', 896, 224, 1, C.mut, 'fa-solid fa-compact-disc');
        revolucion(c, m);
      });
      return undefined;
    },
    focos: [['plano', [1, 0.55], [2, 0.05]]],
    raton: [
      [[0, 0.18], 'cinta:Gráfica 3D', true, [0, 0.45]],
      [[1, 0.6], 'agarra'],
      [[1, 0.92], 'suelta', 'arrastra', [1, 0.92]],
    ],
  }),
});
