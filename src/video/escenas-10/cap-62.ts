import { escena } from '../escena';
import { ESCENARIO, F } from '../kit/escenario';
import { box } from '../kit/formas';
import { A } from '../kit/paletas';
import { type ArticuloMenu, aviso, menuApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { dibujoSerie, pieSerie } from '../pintores/circuito/ejemplos';
import { circuito } from '../pintores/circuito/region';
import { estado } from '../pintores/estado';
import { lemas } from '../pintores/rotulo';
import { A1, B1, caminata } from '../pintores/vectores/caminata';
import { COL } from '../pintores/vectores/comun';
import { regionVec } from '../pintores/vectores/region';
import { filaVec } from '../pintores/vectores/tabla';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { dialogoExporta } from './pintores/exporta';
import { ENTERA, guia } from './pintores/guia';
import { tarjetaLatex } from './pintores/latex';
import { DOCUMENTO, GUIA, HOJA, PREAMBULO, SOLO, VECTORES } from './pintores/textos-tex';

const PULSA: Cuando = [0, 'pulse'];
const ABRE: Cuando = [2, 'clic derecho'];
const ELIGE: Cuando = [2, 'copie'];
const PULSA_VEC: Cuando = [3, 'el mismo botón'];
const EXPORTA: Cuando = [5, 'pulse'];
const ELIGE_LATEX: Cuando = [5, 'elija'];

const [X, Y, W, H] = ESCENARIO.ventana;
const CODIGO: Caja = [X, Y, 690, H];
const PAGINA: Caja = [X + 706, Y, W - 706, H];
/** What fills only part of the stage stands in its middle. */
const ALTA = 340;

/** What the paper shows once the code has been compiled. */
function pagina(c: Lienzo, a: number, h: number, pinta: (x: number, y: number, w: number) => void): void {
  const [x, y, w] = PAGINA;
  con(c, a, () => {
    box(c, x, y, w, h, { r: 4, fill: A.paper, sombra: 24 });
    pinta(x, y, w);
  });
}

/** The drawn circuit, as wide as its page. */
const esquema = (c: Lienzo, [x, y, w, h]: Caja, s: number): void =>
  void dibujoSerie(c, [x - 0.22 * w, y, 1.36 * w, h], { s, nombres: 0, dentro: true });

/** The circuit's region, as large as the stage, and the menu that a right click opens. */
function region(c: Lienzo, m: Momento): Zonas {
  const a = Math.max(m.ve([0], [1]), m.ve([2], [3]));
  const z = circuito(c, [X, Y, W, H], {
    s: 1.3,
    a,
    paleta: false,
    marca: m.ve(PULSA, [1]) > 0 ? 'TikZ' : undefined,
    modo: 'CA',
    w: '1000 rad/s',
    pie: pieSerie(1000, 1e-6, 1000),
    dibujo: (cc, r) => void dibujoSerie(cc, r, { s: 1.3 }),
  });
  return { TikZ: z.TikZ!, lienzo: z.lienzo! };
}

const MENU: readonly ArticuloMenu[] = [
  ['fa-regular fa-copy', 'Copiar en CircuiTikZ (LaTeX)'],
  ['fa-regular fa-clipboard', 'Copiar solo el circuitikz (para pegar en una guía)'],
  ['fa-solid fa-shapes', 'Enseñar la paleta de piezas'],
  ['fa-solid fa-eye', 'Ocultar tensiones y corrientes'],
];
const S_MENU = 1.7;

function menu(c: Lienzo, m: Momento): Zonas {
  const [x, y] = [380, 300];
  c.save();
  c.translate(x, y);
  c.scale(S_MENU, S_MENU);
  const marca = m.u >= m.en(ELIGE) ? 1 : undefined;
  menuApp(c, 0, 0, MENU, { a: m.ve(ABRE, [2, 'el dibujo']), w: 330, fh: 24, marca });
  c.restore();
  return { clicDerecho: [x - 4, y - 4, 4, 4], solo: [x + 60, y + 4 + 28 * S_MENU, 300, 24 * S_MENU] };
}

/** What the program says when it has copied, large enough to be read. */
function copiado(c: Lienzo, a: number): void {
  c.save();
  c.translate(X + W - 16, 436);
  c.scale(1.5, 1.5);
  aviso(c, 'Copiado el esquema en CircuiTikZ: es un documento entero.', 0, 0, a);
  c.restore();
}

/** The walk of the chapter on sums, with the same button. */
function vectores(c: Lienzo, m: Momento): Zonas {
  const z = regionVec(c, X, Y, 600, {
    a: m.ve([3], [4]),
    alto: H,
    alturaPlano: 275,
    on: { tikz: m.u >= m.en(PULSA_VEC) },
    plano: (cc, r) => caminata(cc, r, 1, 0, { x0: -40, x1: 92 }),
    tam: 12,
    tabla: { filas: [filaVec('A_1', COL.A, A1, { u: 'km' }), filaVec('B_1', COL.B, B1, { u: 'km' })] },
  });
  return { tikz: z.tikz! };
}

/** The guide once it has been compiled, with both drawings. */
function guiaCompilada(c: Lienzo, m: Momento): void {
  pagina(c, m.ve([4, 'Cada dibujo'], [5]), H, (x, y, w) => {
    txt(c, 'Guía 9 · Circuitos', x + 28, y + 40, { size: 26, w: 600, font: F.serif, color: A.ink });
    esquema(c, [x + 20, y + 64, w - 40, 180], 0.95);
    caminata(c, [x + 40, y + 256, w - 80, 180], 1, 0, { x0: -42, x1: 94 });
  });
}

export const cap62 = escena(62, {
  draw: toma(PARTE, {
    ventana: (m) =>
      m.u < m.en([5]) ? undefined : { a: m.entra([5]), titulo: 'Trabajo y energía', estado: estado(18) },
    hoja: (c, _, z) => guia(c, z, ENTERA),
    encima: (c, m) => {
      const zonas = { ...region(c, m), ...menu(c, m), ...vectores(c, m) };
      copiado(c, m.ve([0, 'queda'], [1]));

      const codigo = (
        de: Cuando,
        hasta: Cuando | undefined,
        r: Caja,
        nombre: string,
        lineas: readonly string[],
        o = {},
      ) => tarjetaLatex(c, r, nombre, lineas, { a: m.ve(de, hasta), tam: 13.6, p: m.entra([de[0], de[1], 0.6]), ...o });
      codigo([1, 0.05], [2], [X, Y, 690, ALTA], 'circuito.tex', DOCUMENTO, { tam: 13.4 });
      pagina(c, m.ve([1, 'Sale'], [2]), ALTA, (x, y, w) => esquema(c, [x + 20, y + 40, w - 40, 260], 1.15));
      codigo([2, 'el dibujo'], [3], [X + 230, Y + 60, 700, 340], 'lo copiado', SOLO);
      codigo([3, 0.55], [4], [X + 616, Y, 544, ALTA], 'lo copiado', VECTORES, { tam: 12.6 });
      codigo([4, 0.04], [5], CODIGO, 'guia.tex', GUIA, { tam: 16.5, marca: PREAMBULO, aMarca: m.entra([4, 'arriba']) });
      guiaCompilada(c, m);

      const cartas = dialogoExporta(
        c,
        m.ve(EXPORTA, [5, 'van']),
        'Trabajo y energía',
        m.u > m.en(ELIGE_LATEX) ? 'LaTeX' : undefined,
      );
      codigo([5, 'van'], undefined, [X, Y, W, H], 'Trabajo y energía.tex', HOJA, {
        tam: 16.2,
        marca: ['\\begin{cuadroD}', '\\begin{cuadroF}', '250\\,\\mathrm{J}', '125\\,\\mathrm{W}'],
        aMarca: m.entra([5, 'resultados']),
      });
      lemas(c, m, [
        ['del circuito al código', 'code'],
        ['el mismo dibujo', 'file-pdf'],
        ['para una guía que ya tiene', 'clipboard'],
        ['también los vectores', 'arrow-trend-up'],
        ['primero lo que pide, después el dibujo', 'list-ol'],
        ['la hoja entera', 'file-export'],
      ]);
      return { ...zonas, latex: cartas.LaTeX ?? [640, 470, 0, 0] };
    },
    raton: [
      [PULSA, 'TikZ', true],
      [ABRE, 'clicDerecho', true],
      [ELIGE, 'solo', true, [2, 'el dibujo']],
      [PULSA_VEC, 'tikz', true],
      [EXPORTA, 'boton:exportar', true],
      [ELIGE_LATEX, 'latex', true, [5, 'van']],
    ],
  }),
});
