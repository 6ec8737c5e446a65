/*
 * Paints a scene about finding things in the program, in six beats, 0 to 5: the search box, the
 * side panels, the symbol keyboard, and the table of materials, which is then sorted to compare a
 * computed density. The side panel is chosen by beat, either a name or a painter built around the
 * current moment. The sheet shows two given values from the start and adds the density in the last
 * beat. Captions, search card and conclusion lie over it, each with its own stretch of time.
 */
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box } from '../kit/formas';
import { icono } from '../kit/iconos';
import { C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { teclas, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { PintaZona } from '../kit/tipos';
import { teclasSimbolos } from '../kit/ventana';
import { estado } from '../pintores/estado';
import { filas } from '../pintores/filas';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { rotulo, tarjeta, tecleaTxt } from './pintores/region';

const MATERIALES = [
  ['Agua', 1000],
  ['Aluminio', 2700],
  ['Cobre', 8960],
  ['Corcho', 240],
  ['Hierro', 7874],
  ['Hielo', 917],
  ['Mercurio', 13595],
  ['Oro', 19300],
  ['Plomo', 11340],
] as const;

/** Each one's place when the densest stands first. */
const orden = MATERIALES.map(([, d]) => MATERIALES.filter(([, otra]) => otra > d).length);
/**
 * Puts a gap before the last three digits of whole numbers of four to six digits: 13595 becomes
 * "13 595", while 917 and decimals stay as they are.
 */
const conHueco = (n: number): string =>
  Number.isInteger(n) ? String(n).replace(/^(\d{1,3})(\d{3})$/, '$1 $2') : String(n);

/**
 * Takes the moment and gives back a painter for the side panel. The header changes to "Densidad ↓"
 * at 0.24 of beat 5, before the rows start to move at 0.3.
 */
const materiales =
  (m: Momento): PintaZona =>
  (c, [x, y, w], P) => {
    const va = m.entra([5, 0.3, 0.55]);
    const ordena = m.u > m.en([5, 0.24]);
    box(c, x, y, w, 20, { r: 5, fill: P.surface, stroke: P.line, lw: 1 });
    txt(c, 'Densidad', x + 8, y + 10.5, { size: 9, w: 500, color: P.ink });
    icono(c, 'fa-solid fa-chevron-down', x + w - 12, y + 10, 8, P.ink3);
    box(c, x, y + 28, w, 18, { r: 3, fill: P.sunk });
    if (ordena) box(c, x + w / 2, y + 28, w / 2, 18, { r: 3, fill: P.accentSoft });
    txt(c, 'Sustancia', x + 6, y + 37, { size: 8.5, w: 600, color: P.ink2 });
    txt(c, ordena ? 'Densidad ↓' : 'Densidad', x + w - 6, y + 37, {
      size: 8.5,
      w: 600,
      color: ordena ? P.accent : P.ink2,
      align: 'right',
    });
    for (const [i, [nombre, d]] of MATERIALES.entries()) {
      // Each row slides from its place in the table to its rank by density. Oro goes from row 7 to
      // row 0, from y + 193 to y + 60. Two equal densities would get the same rank and end on top
      // of each other.
      const fy = y + 60 + 19 * lerp(i, orden[i]!, va);
      txt(c, nombre, x + 6, fy, { size: 9, w: 500, color: P.ink });
      txt(c, conHueco(d), x + w - 26, fy, { size: 9, w: 400, font: F.mono, color: P.result, align: 'right' });
      txt(c, 'kg/m³', x + w - 2, fy, { size: 7, w: 400, color: P.ink3, align: 'right' });
    }
  };

const PESTANAS = ['123', 'f(x)', '∫', 'αβ', '≤≠', 'kg'];
/** What the voice names, one after the other. */
const NOMBRADAS = ['números', 'funciones', 'cálculo', 'griegas', 'unidades', 'constantes'];
/**
 * Runs parallel to NOMBRADAS: the tab to mark for each spoken word. Both lists must keep the same
 * length and order.
 */
const DONDE = ['123', 'f(x)', '∫', 'αβ', 'kg', 'c, G'];

const teclado =
  (m: Momento): PintaZona =>
  (c, [x, y, w], P) => {
    // Finds the last word already spoken, which needs NOMBRADAS in spoken order. It is -1 before
    // the first, and the floor at 0 below turns that into the "123" tab.
    const dicha = NOMBRADAS.findLastIndex((palabra) => m.u > m.en([3, palabra]));
    const marcada = m.u > m.en([3, 0.15]) && m.u < m.en([4]) ? DONDE[Math.max(0, dicha)]! : '123';
    const pw = w / 6;
    const pestana = (s: string, px: number, py: number, ancho: number): void => {
      const suya = s === marcada;
      if (suya) box(c, px, py, ancho, 16, { r: 4, fill: P.surface, stroke: P.accent, lw: 1.2 });
      txt(c, s, px + ancho / 2, py + 8.5, {
        size: 9,
        w: 400,
        font: F.main,
        color: suya ? P.accent : P.ink2,
        align: 'center',
      });
    };
    // Six tabs share the first row; the two of the second row are twice as wide and start at the
    // first and fourth columns.
    for (const [i, s] of PESTANAS.entries()) pestana(s, x + i * pw, y, pw);
    pestana('c, G', x, y + 18, 2 * pw);
    pestana('x =', x + 3 * pw, y + 18, 2 * pw);
    teclasSimbolos(c, x, y + 40, w, P);
  };

const HALLADO = [
  ['fa-solid fa-chart-line', 'Gráfica', 'Inicio'],
  ['fa-solid fa-cube', 'Gráfica 3D', 'Inicio'],
  ['fa-solid fa-shapes', 'Plantilla: Gráficas', 'Plantillas de inicio'],
] as const;

export const cap18 = escena(18, {
  draw: toma(PARTE, {
    // The later beat is tested first: materials from beat 4, keyboard from beat 2, and the list of
    // variables before that.
    ventana: (m) => ({
      pestana: 'Inicio',
      lateral: m.u > m.en([4]) ? materiales(m) : m.u > m.en([2]) ? teclado(m) : 'Variables',
      variables: [
        ['m', '5 kg'],
        ['V', '0.8 L'],
      ],
      estado: estado(2),
    }),
    hoja: (c, m, z) => {
      const [x, y] = z.papel(5, 5);
      // The first two rows have entry times before beat 0, so they are there from the start. The
      // density is 5 kg / 0.8 L = 6.25 kg/L, that is 6250 kg/m³, given as text; it must be changed
      // along with m or V.
      return filas(c, m, x, y, 42, [
        ['m', { def: 'm', val: '5 kg' }, [0, -0.4, -0.3]],
        ['V', { def: 'V', val: '0.8 L' }, [0, -0.4, -0.3]],
        ['d', { def: 'ρ', val: 'm/V', en: 'kg/m³', res: '6250 kg/m³' }, [5, 0.02, 0.14], [5, 0.16, 0.22]],
      ]);
    },
    encima: (c, m) => {
      // where the program has it: its box at the end of the tabs, and the list under it
      const busca = m.ve([1], [2]);
      tarjeta(c, busca, [706, 140, 500, 250]);
      con(c, busca, () => {
        box(c, 730, 164, 452, 44, { r: 8, fill: 'rgba(255,255,255,.06)', stroke: C.acento, lw: 2 });
        icono(c, 'lupa', 754, 186, 20, C.acentoHi);
        // Typing starts at the spoken word "escriba" and ends at 0.55, when the first result
        // enters; the others follow 0.06 apart.
        tecleaTxt(c, 'grafica', 776, 187, { size: 22, w: 500, color: C.ink, p: m.entra([1, 'escriba', 0.55]) });
        for (const [i, [ic, t, donde]] of HALLADO.entries()) {
          con(c, m.entra([1, 0.55 + 0.06 * i]), () => {
            const y = 242 + 46 * i;
            if (!i) box(c, 724, y - 20, 464, 40, { r: 8, fill: 'rgba(110,160,245,.14)' });
            icono(c, ic, 754, y, 18, C.acento);
            txt(c, t, 776, y + 0.5, { size: 19, w: 500, max: 300 });
            txt(c, donde, 1172, y + 0.5, { size: 15, color: C.mut, align: 'right' });
          });
        }
      });
      teclas(c, ['Ctrl', 'K'], 1080, 84, m.ve([1, 0.1], [2]), { press: m.u < m.en([1, 0.3]) });
      // The captions share one spot, so their stretches must not overlap. None is set for beat 1,
      // when the Ctrl K keys stand there, nor for beat 5.
      const letrero = (s: string, de: number, hasta?: number): void =>
        txt(c, s, 1200, 76, {
          size: 26,
          w: 600,
          align: 'right',
          color: C.acentoHi,
          a: m.ve([de, 0.1], hasta ? [hasta] : undefined),
        });
      letrero('dos maneras de encontrar', 0, 1);
      letrero('los paneles de la derecha', 2, 3);
      letrero('el teclado: una hoja para cada cosa', 3, 4);
      letrero('más de cien sustancias', 4, 5);
      // Enters after the rows have settled at 0.55, when the table shows 6250 falling between
      // aluminium at 2700 and iron at 7874.
      con(c, m.entra([5, 0.6]), () => {
        tarjeta(c, 1, [560, 400, 420, 130]);
        rotulo(c, '¿Qué metal es?', 584, 432, 1, C.mut, 'fa-solid fa-magnifying-glass');
        txt(c, '6250: ni hierro ni aluminio', 584, 476, { size: 22, w: 600, color: C.cobre });
        txt(c, 'quizá está hueco', 584, 506, { size: 18, color: C.mut });
      });
      return undefined;
    },
    cerca: [
      [[1030, 240, 180, 150], [3]],
      [[1030, 240, 180, 230], [4]],
      [undefined, [5]],
    ],
    focos: [
      ['lateral', [2, 0.1], [3], C.acento],
      ['lateral', [4, 0.1], [5], C.acento],
      ['d.res', [5, 0.25]],
    ],
  }),
});
