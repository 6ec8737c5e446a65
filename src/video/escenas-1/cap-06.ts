/*
 * Shows units being converted, simplified, refused and chosen from the ribbon. The sheet holds
 * four regions, one for each of beats 1 to 4, and returns their results as named zones for focus
 * and labels. Over it, encima writes the reasoning behind each result in larger type, timed to the
 * same beats. Halfway through beat 4 the ribbon changes to the units tab, and its groups become
 * zones as well.
 */
import { escena } from '../escena';
import { vidrio } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { regionMat } from '../kit/region';
import { parrafo, pill, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { tema } from '../pintores/tema';
import type { Caja } from '../tipos';
import { toma } from '../toma';
import { PARTE } from './parte';
import { cintaUnidades } from './pintores/cintas';
import { region } from './pintores/region';

const u = (s: string): Pieza => ({ u: s });
/**
 * Written piece by piece because the marks count positions: 7 and 8 are the final 20 and m/s.
 * Adding a piece before them shifts the mark. The sum is 72 · 1000 / 3600 = 20.
 */
const KMH: readonly Pieza[] = [
  { n: 72 },
  u('km/h'),
  { op: '=' },
  { n: 72 },
  { op: '·' },
  {
    frac: [
      [{ n: 1000 }, u('m')],
      [{ n: 3600 }, u('s')],
    ],
  },
  { op: '=' },
  { n: 20 },
  u('m/s'),
];
const NEWTON = piezasDe('6 kg·m/s² = 6 N');
/**
 * A piece whose v is exactly K is turned into a unit, so the kelvin is not drawn as a variable;
 * the other pieces pass unchanged. The sum is 25 + 273.15 = 298.15.
 */
const KELVIN = piezasDe('T = (25 + 273,15) K = 298,15 K').map((p): Pieza => ('v' in p && p.v === 'K' ? u('K') : p));

/**
 * Smallest box that holds both: [0, 0, 10, 10] and [20, 5, 10, 10] give [0, 0, 30, 15]. Width and
 * height come from the far edges, so the order of the arguments does not matter.
 */
const junta = ([x, y, w, h]: Caja, [x1, y1, w1, h1]: Caja): Caja => {
  const [l, t] = [Math.min(x, x1), Math.min(y, y1)];
  return [l, t, Math.max(x + w, x1 + w1) - l, Math.max(y + h, y1 + h1) - t];
};

export const cap06 = escena(6, {
  draw: toma(PARTE, {
    ventana: (m) => {
      // The pointer clicks the tab at 0.49 of beat 4, so this cue has to stay just behind it.
      // Before then the spread of false adds no cinta key at all.
      const unidades = m.u > m.en([4, 0.5]);
      return {
        a: m.entra([0, 0, 0.06]),
        pestana: unidades ? 'Unidades' : 'Inicio',
        ...(unidades && { cinta: cintaUnidades }),
        estado: estado([1, 2, 3, 4].filter((i) => m.u > m.en([i])).length),
      };
    },
    hoja: (c, m, z) => {
      // Only x follows the paper; the heights are fixed. Regions are 52 apart, except that the
      // third leaves 74 below it for its error message.
      const [x] = z.papel(5, 4);
      // Here and in the next regions, a jumps from 0 to 1 at the beat, while p writes the
      // expression and pRes brings in the result only after p has ended.
      const primera = regionMat(
        c,
        x,
        292,
        { expr: '72 km/h', en: 'm/s', res: '20 m/s' },
        {
          a: m.u > m.en([1]) ? 1 : 0,
          p: m.entra([1, 0.03, 0.2]),
          pRes: m.entra([1, 0.32, 0.4]),
        },
      );
      // The left side is given as ready pieces, and in the result the pieces with a v become
      // units, so N reads as the newton and not as a variable.
      const segunda = region(
        c,
        x,
        344,
        [{ n: 2 }, u('kg'), { op: '·' }, { n: 3 }, u('m/s²')],
        piezasDe('6 N').map((p): Pieza => ('v' in p ? u(p.v) : p)),
        {
          a: m.u > m.en([2]) ? 1 : 0,
          p: m.entra([2, 0.05, 0.4]),
          pRes: m.entra([2, 0.55, 0.65]),
        },
      );
      // This region has no res, only an error, so the zone taken from it below is error.
      const tercera = regionMat(
        c,
        x,
        396,
        { expr: '3 m + 5 s =' },
        {
          a: m.u > m.en([3]) ? 1 : 0,
          p: m.entra([3, 0.03, 0.22]),
          error: 'No se puede sumar 3 m con 5 s',
          pErr: m.entra([3, 0.3, 0.38]),
        },
      );
      const cuarta = regionMat(
        c,
        x,
        470,
        { expr: '25 °C', en: 'K', res: '298.15 K' },
        {
          a: m.u > m.en([4]) ? 1 : 0,
          p: m.entra([4, 0.02, 0.12]),
          pRes: m.entra([4, 0.2, 0.28]),
        },
      );
      // The assertions rely on the calls above: a region that loses its res or error text may have
      // no such zone for the focuses and labels that use these names.
      return {
        velocidad: primera.res!,
        fuerza: segunda.res!,
        error: tercera.error!,
        temperatura: cuarta.res!,
        f1: primera.caja,
        f2: segunda.caja,
        f3: tercera.caja,
        f4: cuarta.caja,
      };
    },
    encima: (c, m, z) => {
      con(c, m.ve([0, 0.2], [1]), () => {
        vidrio(c, 340, 290, 600, 190, { fill: 'rgba(11,17,24,.94)' });
        icono(c, 'fa-solid fa-ruler-combined', 396, 346, 44, C.cobre);
        txt(c, 'Las unidades no son adorno', 436, 346, { size: 32, w: 600 });
        const verde = { stroke: C.ok, color: C.ok, fill: 'rgba(95,214,172,.12)' };
        pill(c, 'se comprueban', 396, 424, { ...verde, icono: 'fa-solid fa-check', a: m.entra([0, 0.4, 0.5]) });
        pill(c, 'se convierten', 640, 424, { icono: 'fa-solid fa-right-left', a: m.entra([0, 0.6, 0.7]) });
      });
      // The mark comes at 0.78, just after the writing ends at 0.75.
      tema(c, KMH, {
        tam: 26,
        a: m.ve([1, 0.33], [2]),
        p: m.entra([1, 0.35, 0.75]),
        marca: m.u > m.en([1, 0.78]) ? [7, 8] : -1,
      });
      const pliega = m.entra([2, 0.6, 0.75]);
      // Subtracting the measured width keeps the right edge at 1200. The size of 30 must be the
      // same in the measuring and in tam, or the edge moves.
      formula(c, NEWTON, 1200 - anchoFormula(c, NEWTON, 30), 100, {
        tam: 30,
        a: m.ve([2, 0.3], [3]),
        p: lerp(0.4, 1, pliega),
        marca: pliega > 0.5 ? [3, 4] : m.u > m.en([2, 0.45]) ? 1 : -1,
      });
      tema(c, piezasDe('3 m + 5 s = ?'), { tam: 34, a: m.ve([3, 0.2], [4]), color: C.mal });
      con(c, m.ve([3, 0.42], [4]), () => {
        vidrio(c, 880, 330, 320, 186, { fill: 'rgba(11,17,24,.94)', stroke: C.mal });
        icono(c, 'fa-solid fa-ban', 912, 366, 26, C.mal);
        txt(c, 'No se suman', 938, 366, { size: 24, w: 600 });
        parrafo(c, 'Una longitud y un tiempo son magnitudes de distinta clase.', 900, 404, 284, {
          size: 18,
          color: C.mut,
        });
        txt(c, 'Sin número inventado.', 900, 488, { size: 19, w: 600, color: C.cobre, a: m.entra([3, 0.65, 0.75]) });
      });
      // The mark is counted from the end, so it stays on the last two pieces however many piezasDe
      // returns.
      tema(c, KELVIN, {
        tam: 28,
        a: m.ve([4, 0.16], [4, 0.5]),
        p: m.entra([4, 0.18, 0.4]),
        marca: [KELVIN.length - 2, KELVIN.length - 1],
      });
      // The zone 'familias' covers two ribbon groups and exists only when both are present;
      // otherwise nothing is returned. The keys must match the group titles letter by letter.
      const grupos = z?.grupo ?? {};
      const [f, e] = [grupos.Fundamentales, grupos['Electricidad, ondas y más']];
      return f && e ? { familias: junta(f, e) } : undefined;
    },
    cerca: [
      [[370, 262, 470, 150], [1]],
      [[370, 400, 470, 90], [4]],
      [undefined, [4, 0.42]],
    ],
    focos: [
      ['velocidad', [1, 0.42], [2]],
      ['fuerza', [2, 0.66], [3]],
      ['error', [3, 0.4], [4], A.bad],
      ['temperatura', [4, 0.3], [4, 0.5]],
      ['grupo:Prefijo', [4, 0.6]],
      ['familias', [4, 0.76], undefined, C.acento],
    ],
    rotulos: [
      ['72 km/h son 20 m/s', 'velocidad', [1, 0.5], [2], { color: C.cobre, lado: 'der' }],
      ['kg·m/s² se pliega en N', 'fuerza', [2, 0.7], [3], { color: C.cobre, lado: 'der' }],
      ['los prefijos', 'grupo:Prefijo', [4, 0.62], undefined, { color: C.cobre, lado: 'izq', y: 270 }],
      ['más de mil unidades', 'familias', [4, 0.78], undefined, { icono: 'fa-solid fa-ruler', lado: 'der', y: 270 }],
    ],
    raton: [[[4, 0.49], 'pestana:Unidades', true, [4, 0.6]]],
  }),
});
