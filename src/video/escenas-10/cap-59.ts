/*
 * Plays chapter 59, on the margins of the pages: a header is written and styled, a design and a
 * shield are applied, page numbers are set, and boxes that lie badly are put in place. One
 * function turns the moment `m` into the state of the pages, another draws the menus and windows,
 * and both compare `m` with the same cue constants, so a click in a window and its effect on the
 * page stay in step. The `raton` table finds its targets by the zone names that the dialogs
 * return.
 */
import { escena } from '../escena';
import { box } from '../kit/formas';
import { A } from '../kit/paletas';
import { type ArticuloMenu, menuApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Ventana } from '../kit/tipos';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { barraEnc } from './pintores/barra';
import { cuadroPagina, type EstadoPaginas, guia, type NumeroPagina, PAGINA, paginas } from './pintores/paginas';
import { ventanaHF } from './pintores/ventana-hf';

const ESCRIBE: Cuando = [0, 'Escribir'];
const NEGRITA: Cuando = [1, 'negrita'];
const COLOR: Cuando = [1, 'color'];
const LETRA: Cuando = [1, 'otra letra'];
const DISENO: Cuando = [2, 0.04];
const MATERIA: Cuando = [2, 'materias'];
const OSC: Cuando = [2, 'osciloscopio'];
const ESCUDO: Cuando = [2, 'escudo'];
const APLICA: Cuando = [2, 'Aplicar'];
const NUMERAR: Cuando = [3, 'Numerar'];
const OPCIONES: Cuando = [3, 'Formato'];
const DONDE: Cuando = [3, 'dónde'];
const FORMATO: Cuando = [3, 'cómo'];
const ROMANOS: Cuando = [3, 'romanos'];
const LISTO: Cuando = [3, 'Cada'];
const ENCAJAR: Cuando = [4, 'Encajar'];

const pasado = (m: Momento, q: Cuando): boolean => m.u >= m.en(q);

/**
 * Read by the numbering window while it is open and by the pages once it has closed, so what was
 * chosen is what appears.
 */
const numero = (m: Momento): NumeroPagina => ({
  donde: 'pie',
  alinea: pasado(m, DONDE) ? 'der' : 'centro',
  fmt: pasado(m, ROMANOS) ? 'romanos' : 'n',
});

const TITULO = 'Guía 7 · Energía y ondas';

/** What the pages' margins show at a moment. */
function estado(m: Momento): EstadoPaginas {
  // The title is typed by cutting TITULO: it has 24 characters, so p = 0.5 shows the first 12,
  // "Guía 7 · Ene". Bold, color and font switch at once when their cue passes, while the editing
  // state fades.
  const editando = m.ve(ESCRIBE, DISENO);
  const p = m.entra([1, 0.02, 'la barra']);
  // The ornament and the shield reach the pages at "Aplicar", not when they are picked in the
  // window.
  const osc = pasado(m, APLICA);
  return {
    zonaEnc: m.ve([0, 0.12], [2, 0.04]),
    zonaPie: m.ve([0, 0.12], [2, 0.04]),
    editando,
    osc,
    partes: [
      {
        t: TITULO.slice(0, Math.round(TITULO.length * p)),
        b: pasado(m, NEGRITA),
        color: pasado(m, COLOR) ? '#b4551d' : undefined,
        ancha: pasado(m, LETRA),
      },
    ],
    tam: 14,
    cursor: editando > 0.5 && Math.floor(m.lt * 2.4) % 2 === 0,
    logo: osc ? 1 : 0,
    num: pasado(m, LISTO) ? { ...numero(m), marca: m.ve(LISTO, [4]) } : undefined,
  };
}

const HUECO = 8;
/** Height of what names a view. */
const PIE = 32;
/**
 * The point is in page units and marks what stands at the top left corner of the view.
 */
type Vista = readonly [nombre: string, x: number, y: number];
/**
 * Both views start 120 above the foot of their page. Pages are stacked without a gap here, so the
 * second page ends at twice PAGINA.h.
 */
const PIES: readonly Vista[] = [
  ['Al pie de la página 1', 300, PAGINA.h - 120],
  ['Al pie de la página 2', 300, 2 * PAGINA.h - 120],
];
const SALTOS: readonly Vista[] = [
  ['Arriba, en la página 1', 60, 0],
  ['Entre las páginas 1 y 2', 60, 782],
];

const marco = (c: Lienzo, r: Caja, color: string, dash: readonly number[], lw: number, a: number): void =>
  box(c, ...r, { r: 6, stroke: color, lw, dash, a });

/** Two boxes that lie where they should not, until they are put in their place. */
function desencajados(c: Lienzo, m: Momento): void {
  // One ramp moves both boxes: at k = 0.5 the first is at 63.5 and the second at 850.5.
  const k = m.entra([4, 'cada uno', 0.86]);
  const arriba = lerp(29, 98, k);
  // The rest of the guide moves down with the first box: 84 is its height of 62 and a gap of 22,
  // so y1 goes from 113 to 182. The exercise is turned off because this function draws one of its
  // own below.
  guia(c, { y1: arriba + 84, ejercicio: false, n: 2 });
  cuadroPagina(c, 'teorema', arriba, 62, 'Conservación', 'Sin rozamiento, la energía mecánica se conserva.', { n: 1 });
  const bloque = 'Un bloque de 2 kg sube 3 m. ¿Qué trabajo hace su peso?';
  cuadroPagina(c, 'ejercicio', lerp(784, 917, k), 74, 'Subir una escalera', bloque);
  const mal = m.ve([4, 0.02], [4, 'cada uno']);
  // Red frames leave a margin of 4 above and below the boxes at their starting places (25 to 95
  // around 29 to 91) and go away when the move begins.
  marco(c, [70, 25, 500, 70], A.bad, [8, 5], 4, mal);
  marco(c, [70, 780, 500, 82], A.bad, [8, 5], 4, mal);
  // Once the move has ended, at 0.86, copper outlines show where the boxes were. They repeat the
  // starting tops 29 and 784 and the heights 62 and 74, so these must change together with the
  // boxes above.
  const antes = 0.8 * m.entra([4, 0.86]);
  marco(c, [75, 29, 490, 62], A.copper, [6, 5], 3, antes);
  marco(c, [75, 784, 490, 74], A.copper, [6, 5], 3, antes);
}

/** Two places of the pages side by side, which nobody sees at once on the sheet, with their names. */
function dosVistas(c: Lienzo, z: Ventana, e: number, vistas: readonly Vista[], st: EstadoPaginas): void {
  const [x, y, w, h] = z.hoja;
  // Two views and the gap fill the width: with w = 1000 each takes 496, and the second starts at
  // 504. The fill below shows through the gap as a dividing strip.
  const ancha = (w - HUECO) / 2;
  c.fillStyle = A.ink3;
  c.fillRect(x, y, w, h);
  for (const [i, [nombre, px, py]] of vistas.entries()) {
    const vx = x + i * (ancha + HUECO);
    // Moves the origin of the pages so that the point (px, py) falls on the view's corner: px =
    // 300 at scale 2 pushes the pages 600 to the left.
    paginas(c, [vx, y, ancha, h - PIE], vx - px * e, y - py * e, e, st);
    c.fillStyle = A.surface;
    c.fillRect(vx, y + h - PIE, ancha, PIE);
    txt(c, nombre, vx + ancha / 2, y + h - PIE / 2, { size: 17, w: 600, color: A.ink, align: 'center' });
  }
}

const MENU_ENC: readonly ArticuloMenu[] = [
  ['fa-solid fa-i-cursor', 'Escribir en el encabezado'],
  ['fa-solid fa-palette', 'Diseños y más opciones…'],
  null,
  ['fa-solid fa-arrows-down-to-line', 'Encajar en las páginas'],
];

const MENU_NUM: readonly ArticuloMenu[] = [
  ['fa-solid fa-align-left', 'Abajo, a la izquierda'],
  ['fa-solid fa-align-center', 'Abajo, en el centro'],
  ['fa-solid fa-align-right', 'Abajo, a la derecha'],
  null,
  ['fa-solid fa-sliders', 'Formato y más opciones…'],
];

/** A menu under a button of the ribbon; answers one of its rows. */
function menu(c: Lienzo, z: Ventana, boton: string, items: readonly ArticuloMenu[], fila: number, a: number): Caja {
  // The button must be in `cintaBoton`; a missing name would throw here.
  const [x, y, , h] = z.cintaBoton[boton]!;
  menuApp(c, x, y + h + 2, items, { a, w: 190, marca: fila });
  // Repeats the menu's layout to tell the pointer where the row is: rows of 20, starting 4 below
  // the menu's top. Separators count too, so row 4 of MENU_NUM is "Formato y más opciones…", at 80
  // below the first.
  return [x + 3, y + h + 6 + fila * 20, 184, 20];
}

function dialogos(c: Lienzo, m: Momento, z: Ventana): Zonas {
  const zonas: Zonas = {
    escribir: menu(c, z, 'Encabezado', MENU_ENC, 0, m.ve([0, 'pulse'], ESCRIBE)),
    opciones: menu(c, z, 'Numerar', MENU_NUM, 4, m.ve(NUMERAR, OPCIONES)),
  };
  const barra = m.ve([1, 0], DISENO);
  con(c, barra, () => {
    Object.assign(
      zonas,
      barraEnc(c, 312, 330, {
        on: { neg: pasado(m, NEGRITA), color: pasado(m, COLOR) && !pasado(m, LETRA), fuente: pasado(m, LETRA) },
        colorA: pasado(m, COLOR) ? '#b4551d' : undefined,
        fuente: pasado(m, LETRA) ? 'Michroma' : undefined,
        tam: '17',
      }),
    );
  });
  const deDiseno = m.ve(DISENO, APLICA);
  // A hidden window is skipped, so its zones are not merged. Both windows come from the same
  // painter, and for a name that both return the later assignment would win.
  if (deDiseno > 0) {
    const sube = 440 * m.entra([2, 'Añada', 'el escudo']);
    const suyas = ventanaHF(c, {
      a: deDiseno,
      sube,
      cat: pasado(m, MATERIA) ? 'ciencia' : 'clasicos',
      sel: pasado(m, OSC) ? 'osciloscopio' : undefined,
      logo: m.entra(ESCUDO),
    });
    Object.assign(zonas, suyas);
  }
  const deNumero = m.ve(OPCIONES, LISTO);
  if (deNumero > 0) {
    const suyas = ventanaHF(c, {
      a: deNumero,
      seccion: 'num',
      sel: 'osciloscopio',
      logo: 1,
      num: numero(m),
      abierto: m.ve(FORMATO, ROMANOS),
      marca: 5,
      formato: pasado(m, ROMANOS) ? 5 : 0,
    });
    Object.assign(zonas, suyas);
  }
  return zonas;
}

export const cap59 = escena(59, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      pestana: 'Diseño',
      titulo: 'Guía 7',
      estado: 'Pág. 1 / 2   —   9 regiones   Sin archivo · autoguardado hace un momento',
      marcar: m.ve(NUMERAR, OPCIONES) > 0 ? 'Numerar' : m.ve(ENCAJAR) > 0 ? 'Encajar' : undefined,
    }),
    hoja: (c, m, z) => {
      const [x, y] = z.papelRect;
      // the header's window lies over all that stands on the page
      const tapada = Math.max(m.ve(DISENO, APLICA), m.ve(OPCIONES, LISTO)) >= 1;
      // The guide is left out just while a window is fully opaque; during a fade it can still be
      // seen through it and must be drawn.
      const st = { ...estado(m), contenido: tapada ? undefined : guia };
      // One page at its own size, then the two page feet at double size, then the top and the page
      // break at 1.5. In the last stage `desencajados` replaces the guide as content and calls it
      // itself, with other positions.
      if (m.u < m.en(LISTO)) paginas(c, z.hoja, x, y, 1, st);
      else if (m.u < m.en([4])) dosVistas(c, z, 2, PIES, st);
      else dosVistas(c, z, 1.5, SALTOS, { ...st, contenido: (cc) => desencajados(cc, m) });
      return {};
    },
    dialogo: dialogos,
    encima: (c, m) => {
      lemas(c, m, [
        ['Diseño › Encabezado', 'heading'],
        ['negrita, color y letra', 'font'],
        ['un adorno y su escudo', 'palette'],
        ['Diseño › Numerar', 'list-ol'],
        ['Diseño › Encajar', 'arrows-down-to-line'],
      ]);
      return {};
    },
    cerca: [
      ['grupo:Encabezado y pie', [0, 'En Diseño']],
      [
        [312, 240, 656, 150],
        [0, 0.94],
      ],
      [[166, 190, 450, 190], DISENO],
      [undefined, [2, 'colegio']],
      [[375, 250, 530, 90], APLICA],
      ['grupo:Encabezado y pie', [3, 0.05]],
      [[166, 190, 450, 190], OPCIONES],
      [[166, 310, 450, 190], FORMATO],
      [undefined, LISTO],
    ],
    raton: [
      [[0, 'pulse'], 'cinta:Encabezado', true],
      [ESCRIBE, 'escribir', true],
      [NEGRITA, 'neg', true],
      [COLOR, 'color', true],
      [LETRA, 'fuente', true],
      [DISENO, 'diseno', true],
      [MATERIA, 'cat.ciencia', true],
      [OSC, 'dis.osciloscopio', true],
      [ESCUDO, 'logo', true],
      [APLICA, 'aplicar', true],
      [NUMERAR, 'cinta:Numerar', true],
      [OPCIONES, 'opciones', true],
      [DONDE, 'op.Derecha', true],
      [FORMATO, 'formato', true],
      [ROMANOS, 'fmt.romanos', true],
      [ENCAJAR, 'cinta:Encajar', true],
    ],
  }),
});
