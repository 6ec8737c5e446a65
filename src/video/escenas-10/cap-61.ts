/*
 * Plays chapter 61, a complete study guide: its parts appear as they are named, a slider changes
 * an angle, results are checked in other ways, and the sheet is exported for students and solved.
 * The moment `m` is turned into one state object from which the guide is drawn, while labels,
 * dialog and exported copies go over it. The tables at the end frame and label zones of the guide
 * by name and move the pointer with the same two cues that open and close the export dialog.
 */
import { escena } from '../escena';
import { ESCENARIO } from '../kit/escenario';
import { box } from '../kit/formas';
import { C } from '../kit/paletas';
import { aviso } from '../kit/piezas';
import { etiqueta } from '../kit/texto';
import { rotulo } from '../pintores/rotulo';
import type { Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { dialogoExporta } from './pintores/exporta';
import { exportado } from './pintores/exportado';
import { type EstadoGuia, guia } from './pintores/guia';

const PULSA_EXPORTAR: Cuando = [4, 0.08];
/**
 * Closes the dialog in `exporta` and times the click. The exported copy comes in at 0.34, so
 * moving this later would need that moved too.
 */
const PULSA_TALLER: Cuando = [4, 0.3];

/** The sheet alone, without the window around it. */
const HOJA = [230, 243, 820, 312] as const;

/** What of the guide is there, and where its slider stands: it goes degree by degree, down to 30 and back. */
const estadoDe = (m: Momento): EstadoGuia => ({
  arriba:
    130 * m.entra([0, 0.5, 0.6]) +
    170 * m.entra([1, 0.5, 'al lado']) +
    124 * m.entra([1, 'al final', 'ejercicios']) -
    124 * m.entra([2, 0, 0.08]),
  grados: Math.round(60 - 30 * (m.entra([2, 0.2, 0.42]) - m.entra([2, 0.62, 0.82]))),
  sel: m.u >= m.en([2, 0.1]) && m.u < m.en([2, 0.9]),
  encabezado: m.entra([0, 'encabezado']),
  portada: m.entra([0, 'portada']),
  cuadros: m.entra([0, 'cuadros']),
  formulas: m.entra([0, 'fórmulas']),
  datos: m.entra([1, 'al lado']),
  ejercicios: m.entra([1, 'al final']),
  otra: [m.entra([3, 0.08]), m.entra([3, 0.2]), m.entra([3, 'otra fórmula'])],
});

/**
 * Without an end the label stays until the chapter is over, as the last one does.
 */
type Lema = readonly [dice: string, icono: string, de: Cuando, hasta: Cuando | undefined, color?: string];

/** What the sentence speaks of; the same things are framed on the sheet. */
const LEMAS: readonly Lema[] = [
  ['el encabezado con el logo', 'heading', [0, 'encabezado'], [0, 'cuadros']],
  ['cuadros de colores', 'rectangle-list', [0, 'cuadros'], [0, 0.62]],
  ['fórmulas que calculan', 'calculator', [0, 'fórmulas'], [1]],
  ['Definición: la idea', 'book', [1, 'definición'], [1, 'ejemplo']],
  ['Ejemplo resuelto, con unidades', 'flask', [1, 'ejemplo'], [1, 'al lado']],
  ['gráfica y tabla', 'chart-line', [1, 'gráfica'], [1, 'al final']],
  ['Ejercicios para el estudiante', 'pencil', [1, 'ejercicios'], [2]],
  ['el estudiante cambia un dato y ve qué pasa', 'hand-pointer', [2, 0.14], [3]],
  ['compruebe cada resultado por otro camino', 'circle-check', [3, 0.04], [4], C.ok],
  ['Exportar › Taller para repartir', 'clipboard-question', PULSA_EXPORTAR, undefined],
];

/** Other ways to the same result, beside the sheet. */
function otros(c: Lienzo, m: Momento): void {
  // The fourth value is the word in part 3 that brings the label in, so the two appear one after
  // the other, 48 apart, and leave together when part 4 begins.
  for (const [dice, icono, y, cuando] of [
    ['con un laboratorio', 'flask', 330, 'laboratorio'],
    ['con el circuito', 'bolt', 378, 'circuito'],
  ] as const) {
    rotulo(c, dice, m.ve([3, cuando], [4]), { x: 1212, y, size: 17, icono: `fa-solid fa-${icono}`, color: C.ok });
  }
}

/** The sheet goes out twice: for the students, and solved. */
function exporta(c: Lienzo, m: Momento): Zonas {
  // The option lights up at 0.2, before the click at 0.3, so the choice is seen before the dialog
  // goes.
  const marca = m.u >= m.en([4, 0.2]) ? 'Taller para repartir' : undefined;
  const cartas = dialogoExporta(c, m.ve(PULSA_EXPORTAR, PULSA_TALLER), 'Trabajo y energía', marca);
  const a = m.entra([4, 0.34]);
  const [x, y, w, h] = ESCENARIO.ventana;
  // The veil covers the window and comes after the dialog and before the copies, so it darkens the
  // first and leaves the others bright. It fades in with the left copy.
  box(c, x, y, w, h, { r: 10, fill: 'rgba(11,17,24,.6)', a });
  // The students' copy takes the left half and the solved one joins it at the right on the word
  // "versión". The rectangle returned for the left one is kept for the tag below.
  const [rx, ry, rw, rh] = exportado(c, x + 8, 'Trabajo y energía-taller.html', true, a);
  exportado(c, x + w / 2 + 6, 'Trabajo y energía.html', false, m.entra([4, 'versión']));
  const una = { center: true, icono: 'fa-solid fa-minus' };
  // The tag points at the middle of the left copy's lower edge, 6 below it, and takes that from
  // the returned rectangle, so it follows if the copy changes size.
  etiqueta(c, 'cada resultado, una raya', 360, 498, rx + rw / 2, ry + rh + 6, m.entra([4, 'una raya']), C.cobre, una);
  const listo = 'Taller listo. La versión resuelta es «Página web».';
  // The notice goes away at the word that brings in the solved copy.
  aviso(c, listo, x + w - 10, 546, m.ve([4, 0.32], [4, 'versión']));
  return cartas;
}

export const cap61 = escena(61, {
  draw: toma(PARTE, {
    ventana: () => ({
      titulo: 'Trabajo y energía · Guía de estudio',
      estado: 'Pág. 1 / 3   —   18 regiones   Sin archivo · autoguardado hace un momento',
    }),
    // The scroll in this state is a sum of ramps: 130, then 130 + 170 = 300, then 424 at the
    // exercises, and back to 300 as part 2 begins, when the slider is used.
    hoja: (c, m, z) => guia(c, z, estadoDe(m)),
    encima: (c, m) => {
      otros(c, m);
      // Drawn before the labels, so the veil does not dim the last one, which is still showing
      // then.
      const zonas = exporta(c, m);
      for (const [dice, icono, de, hasta, color] of LEMAS) {
        rotulo(c, dice, m.ve(de, hasta), { icono: `fa-solid fa-${icono}`, color });
      }
      return zonas;
    },
    cerca: [
      [HOJA, [0, 'cuadros']],
      ['vista:cuentas', [2, 0.02]],
      [HOJA, [3]],
      [undefined, [3, 0.94]],
    ],
    focos: [
      ['enc', [0, 'encabezado'], [0, 'portada']],
      ['W', [0, 'fórmulas'], [1]],
      ['def', [1, 'definición'], [1, 'ejemplo']],
      ['resuelto', [1, 'ejemplo'], [1, 'al lado']],
      ['graf', [1, 'gráfica'], [1, 'al final']],
      ['tabla', [1, 'tabla'], [1, 'al final']],
      ['ejer', [1, 'ejercicios'], [2]],
      ['Wres', [2, 0.2], [2, 0.86]],
    ],
    rotulos: [
      ['deslizador', 'sl', [2, 'deslizador'], [3], { icono: 'fa-solid fa-sliders', lado: 'izq' }],
      ['gráfica', 'graf', [2, 'gráfica'], [3], { icono: 'fa-solid fa-chart-line', lado: 'der' }],
      ['tabla', 'tabla', [2, 'tabla'], [3], { icono: 'fa-solid fa-table', lado: 'izq' }],
      ['con otra fórmula', 'W2', [3, 'otra fórmula'], [4], { icono: 'fa-solid fa-equals', color: C.ok, lado: 'der' }],
    ],
    raton: [
      [[2, 0.14], 'pomo', false, [2, 0.9]],
      [PULSA_EXPORTAR, 'boton:exportar', true],
      [PULSA_TALLER, 'Taller para repartir', true, [4, 0.36]],
    ],
  }),
});
