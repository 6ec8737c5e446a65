/*
 * Shows a series circuit being built by hand: a resistor is dragged in from the palette, three
 * wires are laid, the ground is placed, the labels appear and the resistor's value turns into a
 * variable. Everything is worked out afresh from the moment m in each frame. encima picks the
 * tool, has circuito draw the region and, through its callback, dibuja draw the circuit; the zones
 * of both are then merged for the focuses and the pointer. The times in dibuja, encima and raton
 * describe the same actions, so they have to be changed together.
 */
import { complejo, por } from '../../core/numerico/complejo';
import { SIN_TIERRA } from '../../math/circuito/comun/palabras';
import { escena } from '../escena';
import { circulo, trazo } from '../kit/formas';
import { formula } from '../kit/formula';
import { A } from '../kit/paletas';
import { fasor, letrero, serie } from '../pintores/circuito/ejemplos';
import { CIAN, enTrazo, nudo, pieza, tierra } from '../pintores/circuito/piezas';
import { circuito } from '../pintores/circuito/region';
import { centro, mezcla } from '../pintores/momentos';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Punto, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';

const S = 1.25;
/**
 * The fraction of the first moment at which the dragged resistor gives way to the fixed one. Both
 * tests use it, one with < and the other with >=, so the two are never drawn together.
 */
const SOLTADA = 0.8;

/** The circuit while it is laid: parts, wires, ground and labels. */
function dibuja(c: Lienzo, m: Momento, [lx, ly, lw, lh]: Caja, herr: string): Zonas {
  const [X1, X2, T, B] = [lx + 0.25 * lw, lx + 0.78 * lw, ly + 0.2 * lh, ly + 0.82 * lh];
  const E: readonly [Punto, Punto] = [
    [X1, ly + 0.62 * lh],
    [X1, ly + 0.4 * lh],
  ];
  const C1: readonly [Punto, Punto] = [
    [lx + 0.46 * lw, T],
    [lx + 0.58 * lw, T],
  ];
  const R: readonly [Punto, Punto] = [
    [X2, ly + 0.38 * lh],
    [X2, ly + 0.62 * lh],
  ];
  // Each wire starts and ends on a part's own terminal point, so moving a part moves its wires.
  // The third goes back along the bottom, where the ground is attached.
  const cables: readonly (readonly Punto[])[] = [
    [E[1], [X1, T], C1[0]],
    [C1[1], [X2, T], R[0]],
    [R[1], [X2, B], [X1, B], E[0]],
  ];
  const zonas: Zonas = { resistencia: [X2 - 20, R[0][1], 40, R[1][1] - R[0][1]] };
  for (const [i, pts] of cables.entries()) {
    // The wires run at 0.14–0.34, 0.41–0.61 and 0.68–0.88 of the moment. The gaps of 0.07 are the
    // hand's way to the next start.
    const p = m.entra([1, 0.14 + 0.27 * i, 0.34 + 0.27 * i]);
    trazo(c, pts, p, { color: A.ink, w: 1.8 * S });
    // The first wire has no predecessor, so the hand waits at its own start.
    const previo = i ? cables[i - 1]!.at(-1)! : pts[0]!;
    const llega = m.entra([1, 0.07 + 0.27 * i, 0.14 + 0.27 * i]);
    if (!i || llega > 0) {
      // mezcla is given boxes of four numbers, hence the two zeros added to each point. Later
      // wires overwrite the zone once the hand has set out for them, so the last one begun wins.
      const [x, y] = p > 0 ? enTrazo(pts, p) : mezcla([...previo, 0, 0], [...pts[0]!, 0, 0], llega);
      zonas.cabo = [x - 1, y - 1, 2, 2];
    }
    // Both terminals are ringed only while the wire is under way.
    if (p > 0 && p < 1 && herr === 'cable') {
      for (const q of [pts[0]!, pts.at(-1)!]) circulo(c, ...q, 6 * S, { stroke: CIAN, lw: 2, a: 0.9 });
    }
  }
  pieza(c, 'sV', ...E, { s: S });
  pieza(c, 'C', ...C1, { s: S });
  if (m.u >= m.en([0, SOLTADA])) pieza(c, 'R', ...R, { s: S });
  const aT = m.entra([2, 0.34]);
  const gx = lx + 0.48 * lw;
  tierra(c, gx, B, S, aT);
  nudo(c, gx, B, S, aT);
  zonas.tierra = [gx - 14, B - 6, 28, 34];

  const tam = 15 * S;
  // one part after the other, so that each is read
  const [aE, aC, a] = [0.06, 0.3, 0.56].map((f) => m.entra([3, f])) as [number, number, number];
  const v = m.entra([4, 'variable']);
  const pon = (pz: Parameters<typeof formula>[1], x: number, y: number, o: object): Caja =>
    formula(c, pz, x, y, { tam, color: A.ink, ...o }).caja;
  pon(letrero('!E', '1', '10 V∠0°'), X1 - 22 * S, ly + 0.51 * lh + 5 * S, { align: 'right', a: aE });
  pon(letrero('C', '1', '1 µF'), lx + 0.52 * lw, T - 19 * S, { align: 'center', a: aC });
  const [rx, ry] = [X2 + 18 * S, ly + 0.5 * lh + 5 * S];
  // The two labels share one place and cross over: as v grows, 1 kΩ fades out and Rₐ fades in.
  // Only the first one's box is kept as the zone.
  zonas.valor = pon(letrero('R', '1', '1 kΩ'), rx, ry, { a: a * (1 - v) });
  pon(letrero('R', '1', [{ v: 'R' }, { sub: [{ v: 'a' }] }]), rx, ry, { a: a * v, color: A.accent });
  return zonas;
}

export const cap47 = escena(47, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      // The changes at [1, 0.06] and [2, 0.14] are those at which raton reaches the cable and
      // ground buttons.
      const herr = m.u < m.en([1, 0.06]) ? 'sel' : m.u < m.en([2, 0.14]) ? 'cable' : m.u < m.en([3]) ? 'tierra' : 'sel';
      const dentro: Zonas = {};
      const { I } = serie(1000, 1e-6, 1000, 0);
      const i = fasor(I, 'A');
      // The footer gives the lack of ground as its message until [2, 0.5], after the ground begins
      // to appear at 0.34. The three parts show the same current because they form a single loop.
      const z = circuito(c, [60, 132, 1160, 456], {
        s: S,
        a: m.entra([0, 0]),
        herr,
        modo: 'CA',
        w: '1000 rad/s',
        pie:
          m.u >= m.en([2, 0.5])
            ? [
                `V₁ = 10 V ∠0° · V₂ = ${fasor(por(I, complejo(1000)), 'V')}`,
                `I₁ (E₁) = ${i} · I₂ (C₁) = ${i} · I₃ (R₁) = ${i}`,
              ]
            : [SIN_TIERRA],
        // The zones are copied out here because the drawing's rectangle is known only inside the
        // callback; dentro.resistencia is read just after.
        dibujo: (cc, r) => void Object.assign(dentro, dibuja(cc, m, r, herr)),
      });
      // nothing of it is there yet
      if (!z.Resistencia) return z;
      // the part on its way from the palette to the drawing
      const va = m.entra([0, 0.5, SOLTADA]);
      const [x, y] = centro(mezcla(z.Resistencia, dentro.resistencia!, va));
      if (va > 0 && m.u < m.en([0, SOLTADA])) {
        // The part turns as it travels, from lying flat in the palette to upright in the circuit.
        // Halfway it is at 45°, with dx and dy both about 25.5.
        const giro = (Math.PI / 2) * va;
        const [dx, dy] = [36 * Math.cos(giro), 36 * Math.sin(giro)];
        pieza(c, 'R', [x - dx, y - dy], [x + dx, y + dy], { s: S, color: A.accent });
      }
      lemas(c, m, [
        ['arrastre la pieza', 'hand-pointer'],
        ['de un borne al otro', 'share-nodes'],
        ['el punto de cero voltios', 'arrow-down-short-wide'],
        ['como en el libro', 'book-open'],
        ['R₁ sigue a la hoja', 'link'],
      ]);
      // Both sets have a zone called tierra, and the spread order lets the drawn ground win. The
      // tool's button is therefore kept under herramienta.
      return { ...z, ...dentro, herramienta: z.tierra!, mano: [x - 4, y - 4, 8, 8] };
    },
    focos: [
      ['tierra', [2, 0.4], [3]],
      ['valor', [4, 0.1]],
    ],
    raton: [
      [[0, 0.48], 'mano', true, [0, 0.95]],
      [[1, 0.06], 'cable', true],
      [[1, 0.14], 'cabo', true, [1, 0.92]],
      [[2, 0.14], 'herramienta', true],
      [[2, 0.34], 'tierra', true],
    ],
  }),
});
