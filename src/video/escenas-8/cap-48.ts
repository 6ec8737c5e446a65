/*
 * Shows the cards of a resistor and a capacitor beside their circuit. First 4k7 is typed into the
 * resistor's card and understood as 4,7 kΩ; then the capacitor's card takes its place, and a
 * slider changes its value. deResistencia and deCondensador turn the moment into lists of
 * sections, each with a key, a height and a painter, and tarjetaPieza lays them out and gives
 * their zones. The values in the cards, the circuit, its footer and the slider come from the same
 * moment, so they change together.
 */
import { coma } from '../../core/comun/texto';
import { complejo, por } from '../../core/numerico/complejo';
import { escena } from '../escena';
import { box } from '../kit/formas';
import { formula } from '../kit/formula';
import { A } from '../kit/paletas';
import { parrafo, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Pieza } from '../kit/tipos';
import { dibujoSerie, fasor, pieSerie, serie } from '../pintores/circuito/ejemplos';
import { circuito } from '../pintores/circuito/region';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { bandas, casilla, chip, chips, deslizador, rotSec, type Seccion, tarjetaPieza } from './pintores/tarjeta';

/**
 * The bands of 4,7 kΩ: yellow 4, violet 7, red times 100 and gold for ±5 %, that is 47 × 100 =
 * 4700 Ω.
 */
const COLORES = ['amarillo', 'violeta', 'rojo', 'dorado'];
/**
 * Rounds to four significant digits. The way back through Number drops the zeros that toPrecision
 * adds, so 0.5 does not end up as 0.5000.
 */
const cuatro = (x: number): string => coma(String(Number(x.toPrecision(4))));

/** The rows with which every card begins. */
function deValor(
  c: Lienzo,
  x: number,
  y: number,
  o: { modos: readonly string[]; v: string; foco?: boolean; unidad: string; unidades: readonly string[] },
): void {
  rotSec(c, 'Valor', x, y);
  chips(c, x, y + 24, 4, o.modos, 'Número');
  const flecha = { h: 34, size: 17, colorIcono: A.accent };
  chip(c, '', x, y + 64, { ...flecha, icono: 'fa-solid fa-caret-left' });
  casilla(c, [x + 50, y + 64, 134, 34], o.v, { size: 16, derecha: true, foco: o.foco });
  txt(c, o.unidad, x + 192, y + 81.5, { size: 16, w: 500, color: A.ink });
  chip(c, '', x + 226, y + 64, { ...flecha, icono: 'fa-solid fa-caret-right' });
  chips(c, x, y + 108, 6, o.unidades, o.unidad);
}

function deResistencia(c: Lienzo, m: Momento): Seccion[] {
  // Typing ends at 0.26, the reading appears at 0.3 and the field changes to 4,7 at 0.34, so for a
  // short while the raw text and its meaning are seen together.
  const leido = m.u >= m.en([1, 0.3]);
  // One more character for each third of the progress: at 0.5 it is «4», at 1 «4k7». The tiny
  // addition keeps a product just under a whole number from losing a character.
  const escrito = '4k7'.slice(0, Math.floor(3 * m.entra([1, 0.08, 0.26]) + 1e-6));
  // The old value goes at 0.04, before the typing starts at 0.08, so the field is empty in
  // between.
  const v = m.u < m.en([1, 0.04]) ? '1' : m.u < m.en([1, 0.34]) ? escrito : '4,7';
  const dicho = leido ? '4,7 kΩ' : '1 kΩ';
  // The explanation is shown until the second moment ends. The section's height and its box both
  // depend on this flag, so that the colours below move up when it closes.
  const alta = leido && m.u < m.en([2]);
  return [
    {
      k: 'valor',
      h: 148,
      pinta: (x, y) => {
        const foco = m.u >= m.en([1, 0.04]) && m.u < m.en([1, 0.34]);
        const modos = ['Número', 'Fórmula'];
        deValor(c, x, y, { modos, v, foco, unidad: 'kΩ', unidades: ['mΩ', 'Ω', 'kΩ', 'MΩ'] });
      },
    },
    {
      k: 'entendi',
      h: alta ? 108 : 56,
      pinta: (x, y, w) => {
        box(c, x, y, w, alta ? 92 : 42, { r: 6, fill: A.chassis });
        box(c, x, y, 4, alta ? 92 : 42, { r: 2, fill: A.accent });
        txt(c, 'Así lo entendí:', x + 14, y + 21, { size: 14, w: 500, color: A.ink2 });
        txt(c, dicho, x + 118, y + 21, { size: 15, w: 700, color: A.ink });
        if (!alta) return;
        const chica = { size: 12.5, w: 400 };
        txt(c, '(escrito «4k7») (Intro o Tab para guardarlo)', x + 14, y + 44, { ...chica, color: A.ink3 });
        const porque = 'Lo leí así porque: «4k7» es el código impreso en las piezas (IEC 60062): 4,7 kΩ.';
        parrafo(c, porque, x + 14, y + 62, w - 24, { ...chica, lh: 17, color: A.ink2 });
      },
    },
    {
      k: 'colores',
      h: 130,
      pinta: (x, y, w) => {
        txt(c, 'Código de colores (IEC 60062)', x, y + 14, { size: 12.5, w: 700, color: A.ink2 });
        chip(c, '4 bandas', x + 222, y, { size: 12, on: true });
        // Until the new value is read these are the bands of 1 kΩ: brown 1, black 0 and red times
        // 100.
        const suyos = leido ? COLORES : ['marrón', 'negro', 'rojo', 'dorado'];
        bandas(c, x + 10, y + 64, w - 40, suyos);
        txt(c, `${suyos.join(' · ')} → ${dicho} ±5 %`, x, y + 108, { size: 13, w: 500, color: A.ink2, max: w });
      },
    },
  ];
}

/** Microfarads of the capacitor: the slider takes them from one to two. */
const micro = (m: Momento): number => Number(lerp(1, 2, m.entra([4, 0.3, 0.8])).toFixed(1));

function deCondensador(c: Lienzo, m: Momento): Seccion[] {
  // Already rounded to one decimal, so what is computed below agrees with the figure shown.
  const cu = micro(m);
  // The reactance in ohms, 1/(ωC) with ω = 1000 and C = cu · 10⁻⁶, reduces to 1000/cu: 1 µF gives
  // 1000 Ω and 2 µF gives 500 Ω. It needs cu above zero.
  const X = 1000 / cu;
  const Xk = cuatro(X / 1000);
  // The resistor is fixed at 4700 because this card comes in after the resistor's new value has
  // been read.
  const { I } = serie(4700, cu * 1e-6, 1000);
  const xc: readonly Pieza[] = [{ v: 'X' }, { sub: [{ v: 'C' }] }, { op: '=' }];
  return [
    {
      k: 'valor',
      h: 148,
      pinta: (x, y) => {
        const unidades = ['pF', 'nF', 'µF', 'mF'];
        deValor(c, x, y, { modos: ['Número', 'Fasor', 'Fórmula'], v: cuatro(cu), unidad: 'µF', unidades });
      },
    },
    {
      k: 'calcula',
      h: 154,
      pinta: (x, y, w) => {
        rotSec(c, 'Lo que se calcula', x, y);
        const uno: readonly Pieza[] = [{ n: 1 }];
        const cuenta: readonly Pieza[] = [
          ...xc,
          { frac: [uno, [{ griega: 'ω' }, { v: 'C' }]] },
          { op: '=' },
          { frac: [uno, [{ t: `(1000 rad/s)(${cuatro(cu)} µF)` }]] },
          { op: '=' },
          { n: Xk },
          { u: 'kΩ' },
        ];
        formula(c, cuenta, x, y + 62, { tam: 17, color: A.ink });
        txt(c, `Z = −j${Xk} kΩ  =  ${Xk} kΩ ∠ −90°`, x, y + 104, { size: 15, w: 700, color: A.ink });
        const nota = 'Con la ω del análisis: 1000 rad/s (casilla «ω =» de la barra).';
        txt(c, nota, x, y + 130, { size: 12, w: 400, color: A.ink3, max: w });
      },
    },
    {
      k: 'resultado',
      h: 100,
      pinta: (x, y) => {
        rotSec(c, 'Resultado de la pieza', x, y);
        const letra = { size: 14, w: 500, color: A.ink };
        txt(c, `I = ${fasor(I, 'A')}  (del borne a al b)`, x, y + 34, letra);
        // The voltage is the current times −jX, the impedance of the capacitor; por is the complex
        // product.
        txt(c, `V = ${fasor(por(I, complejo(0, -X)), 'V')}  (V(a) − V(b))`, x, y + 56, letra);
        txt(c, 'P = 0 W  (absorbe)', x, y + 78, letra);
      },
    },
    {
      k: 'botones',
      h: 50,
      pinta: (x, y) => {
        let bx = x;
        for (const [s, ic, color] of [
          ['Hacer deslizador', 'sliders', A.accent],
          ['Girar', 'rotate-right', undefined],
          ['Reflejar', 'arrows-left-right', undefined],
        ] as const) {
          const o = { h: 34, size: 14, icono: `fa-solid fa-${ic}`, color, colorIcono: color };
          // chip answers with its box, whose width plus a gap of 8 gives the place of the next
          // button.
          bx += chip(c, s, bx, y + 6, o)[2] + 8;
        }
      },
    },
  ];
}

export const cap48 = escena(48, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const esC = m.u >= m.en([3]);
      const leido = m.u >= m.en([1, 0.3]);
      // R jumps when the text is read, while cu grows with the slider. Both go to the footer, and
      // the drawing's labels follow the same conditions.
      const [R, cu] = [leido ? 4700 : 1000, micro(m)];
      // Filled in by the drawing callback below. If that has not run, the zones of the two parts
      // are left out of the result.
      let cajas: ReturnType<typeof dibujoSerie> | undefined;
      const aqui = m.entra([0, 0]);
      circuito(c, [60, 132, 690, 456], {
        s: 0.86,
        a: aqui,
        paleta: false,
        modo: 'CA',
        w: '1000 rad/s',
        pie: pieSerie(R, cu * 1e-6, 1000),
        dibujo: (cc, r) => {
          const sel = m.u < m.en([0, 0.5]) ? undefined : esC ? 'C' : 'R';
          const vR = leido ? '4,7 kΩ' : '1 kΩ';
          cajas = dibujoSerie(cc, r, { sel, vR, vC: `${cuatro(cu)} µF`, colR: leido ? A.copper : A.ink });
        },
      });
      // The circuit ends at x = 750, so the card starts 16 after it, with the same top and height.
      const carta: Caja = [766, 132, 454, 456];
      const deR = { tipo: 'R', nombre: 'Resistencia', letra: 'R' } as const;
      const deC = { tipo: 'C', nombre: 'Condensador', letra: 'C' } as const;
      // The smaller of the two gives a fade-in followed by a fade-out: the second term stays at 1
      // until the third moment ends and then takes over.
      const aR = Math.min(m.entra([0, 0.54]), 1 - m.entra([3, 0]));
      const zR = tarjetaPieza(c, carta, deR, deResistencia(c, m), 0, aR);
      // The capacitor's card shifts by up to 100 from the cue at which the focus passes from the
      // reactance to the result.
      const sube = 100 * m.entra([3, 'corriente']);
      const zC = tarjetaPieza(c, carta, deC, deCondensador(c, m), sube, m.entra([3, 0.06]));
      const hecho = m.entra([4, 0.2]);
      box(c, 90, 448, 460, 48, { r: 6, fill: A.paper, stroke: A.accent, lw: 1.2, a: hecho, sombra: 8 });
      // The slider's range goes from 0.5 to 3.5 µF, so 1 µF stands at 0.167 and 2 µF at 0.5.
      const p = (cu - 0.5) / 3;
      const barra = deslizador(c, 106, 478, [{ v: 'C' }, { sub: [{ n: 1 }] }], p, `${cuatro(cu)} µF`, hecho);
      lemas(c, m, [
        ['doble clic en la pieza', 'hand-pointer'],
        ['4k7 = 4,7 kΩ', 'keyboard'],
        ['los colores de la pieza real', 'palette'],
        ['reactancia, impedancia y corriente', 'calculator'],
        ['el valor, en la mano', 'sliders'],
      ]);
      // Both cards have zones with the same names, so only those of the current card are spread.
      // The handle's box is counted back from the bar's right end and travels 220 over the full
      // range: from 1 to 2 µF it moves about 73.
      return {
        ...(esC ? zC : zR),
        ...(cajas && { piezaR: cajas.R, piezaC: cajas.C }),
        mango: [barra[0] + barra[2] - 300 + 220 * p, 462, 16, 18],
        hacer: [zC.botones![0] + 14, zC.botones![1] + 12, 130, 30],
      };
    },
    focos: [
      ['entendi', [1, 0.36], [2]],
      ['colores', [2, 0.1], [3]],
      ['calcula', [3, 'reactancia'], [3, 'corriente']],
      ['resultado', [3, 'corriente'], [4]],
    ],
    raton: [
      [[0, 0.5], 'piezaR', true],
      [[1, 0.05], 'valor', true],
      [[3, 0.02], 'piezaC', true],
      [[4, 0.16], 'hacer', true],
      [[4, 0.3], 'mango', true, [4, 0.9]],
    ],
  }),
});
