/*
 * Plays chapter 60, on choosing a font: the list of fonts opens and folds, sample cards show what
 * the groups are good for, a title changes its font, and Latin letters turn into Greek ones. The
 * list is drawn three times in the same box with different settings, while the text on the sheet
 * reacts to the same cue constants that time the clicks. The cards take over part 1, when the
 * window gives no settings. Zones from the sheet and the list are what `focos` and `raton` point
 * at.
 */
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box, linea, recorte, vidrio } from '../kit/formas';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { ancho, pill, txt } from '../kit/texto';
import { cintaTexto } from '../pintores/cinta-texto';
import { estado } from '../pintores/estado';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { adelanta, letraDe } from './pintores/letra';
import { cuantasHay, selector } from './pintores/selector';

const ABRE: Cuando = [0, 'abra'];
const PLIEGA: Cuando = [0, 'en trece'];
const ELIGE: Cuando = [2, 'elija'];
const GRIEGAS: Cuando = [3, 'las de siempre'];
const SELECCIONA: Cuando = [3, 'selecciónelas'];
const OTRA: Cuando = [4, 'la lista'];
const SYMBOL: Cuando = [4, 'Symbol'];

const pasado = (m: Momento, q: Cuando): boolean => m.u >= m.en(q);

const GRIEGO = 'α + β = γ';
/**
 * Family and group together, ready to be spread into `letraDe`. The family alone also serves as
 * the marked row of the list and as the pointer's target, so the three agree.
 */
const TABLERO = ['Gochi Hand', 'Tablero y manuscrita'] as const;

/**
 * These are the families that the cards write with, given to `adelanta` from the first draw on; a
 * card with a new family needs it added here.
 */
const MOSTRADAS = ['Gochi Hand', 'Schoolbell', 'Great Vibes', 'Fredoka', 'Special Elite', 'Fira Code', 'DSEG7'];

/** What a group of fonts is good for: each writes on a ground of its own. */
const MUESTRAS: readonly (readonly [grupo: string, cuando: string, pinta: (c: Lienzo, r: Caja) => void])[] = [
  [
    'Escolares',
    'cuaderno',
    (c, r) => {
      const [x, y, w, h] = r;
      box(c, ...r, { r: 6, fill: '#FFFEFA' });
      // The ruled lines are clipped to the sheet of paper. Inside a card h is 116, so they fall at
      // 22, 44, 66, 88 and 110.
      recorte(c, r, () => {
        for (let d = 22; d < h; d += 22) linea(c, x, y + d, x + w, y + d, { color: '#C9D9EF', w: 1, cap: 'butt' });
        linea(c, x + 28, y, x + 28, y + h, { color: '#E57373', w: 1.5, cap: 'butt' });
      });
      const letra = { size: 24, w: 400, font: letraDe('Schoolbell', 'Escolares'), color: '#1F4FB5' };
      // The text starts 10 past the red margin line, and its limit of w − 46 leaves 8 free at the
      // right.
      txt(c, 'Mi cuaderno de física', x + 38, y + 57, { ...letra, max: w - 46 });
    },
  ],
  [
    'Tablero y manuscrita',
    'el tablero',
    (c, [x, y, w, h]) => {
      box(c, x, y, w, h, { r: 6, fill: '#22433A', stroke: '#7A5230', lw: 6 });
      const letra = { size: 40, w: 400, font: letraDe(...TABLERO), color: '#F2F4EC' };
      // chalk leaves some dust beside its line
      txt(c, 'F = m · a', x + 60.6, y + h / 2 - 0.4, { ...letra, a: 0.45 });
      // Two faint copies, shifted by about half a pixel to opposite sides, give the stroke a rough
      // edge; the nearly opaque one goes last, on top.
      txt(c, 'F = m · a', x + 59.5, y + h / 2 + 0.5, { ...letra, a: 0.4 });
      txt(c, 'F = m · a', x + 60, y + h / 2, { ...letra, a: 0.92 });
    },
  ],
  [
    'Caligráficas',
    'un diploma',
    (c, [x, y, w, h]) => {
      box(c, x, y, w, h, { r: 6, fill: '#FBF6EA', stroke: '#D9C9A0', lw: 1 });
      const letra = { size: 38, w: 400, font: letraDe('Great Vibes', 'Caligráficas'), color: '#7A4A12' };
      txt(c, 'Diploma de honor', x + w / 2, y + h / 2 - 2, { ...letra, align: 'center', max: w - 30 });
    },
  ],
  [
    'Redondeadas',
    'redondeadas',
    (c, [x, y, w, h]) => {
      box(c, x, y, w, h, { r: 14, fill: '#F3EFFB' });
      const letra = { size: 34, w: 400, font: letraDe('Fredoka'), color: A.progSi };
      txt(c, '¡Hola, mundo!', x + w / 2, y + h / 2, { ...letra, align: 'center' });
    },
  ],
  [
    'Máquina y código',
    'de máquina',
    (c, [x, y, w, h]) => {
      box(c, x, y, w, h, { r: 6, fill: A.paper, stroke: A.line, lw: 1 });
      const letra = { size: 20, w: 400, font: letraDe('Special Elite', 'Máquina y código'), color: A.ink };
      txt(c, 'Informe de laboratorio', x + 20, y + 38, { ...letra, max: w - 40 });
      const codigo = letraDe('Fira Code', 'Máquina y código');
      txt(c, 'print(9.8 * 2)', x + 20, y + 76, { ...letra, font: codigo, color: A.accent });
    },
  ],
  [
    'Digitales (LCD)',
    'de pantalla',
    (c, [x, y, w, h]) => {
      box(c, x, y, w, h, { r: 8, fill: '#C7D3A8', stroke: '#8A9673', lw: 2 });
      const letra = { size: 42, w: 400, font: letraDe('DSEG7', 'Digitales (LCD)'), color: '#1B2330' };
      // The starting point is computed from the width of the lit number and shared by both
      // strings. Centering each by its own width could set the dim digits off from the lit ones.
      const en = [x + w / 2 - ancho(c, '3.14159', 42, 400, letra.font) / 2, y + h / 2] as const;
      // the segments that are off can be seen too
      txt(c, '8.88888', ...en, { ...letra, a: 0.09 });
      txt(c, '3.14159', ...en, letra);
    },
  ],
];

function tarjetas(c: Lienzo, m: Momento, a: number): void {
  con(c, a, () => {
    for (const [i, [grupo, cue, pinta]] of MUESTRAS.entries()) {
      // Three cards to a row, 360 by 196 apart: card 4 goes to column 1, row 1, at (470, 364). At
      // 340 by 180 they leave gaps of 20 and 16.
      const [x, y] = [110 + (i % 3) * 360, 168 + Math.floor(i / 3) * 196];
      const siguiente = MUESTRAS[i + 1];
      // A card is framed in copper from its own cue until that of the next, so MUESTRAS must keep
      // the order in which the groups are spoken. The last one has no end of its own and goes with
      // the whole set.
      const dicha = m.ve([1, cue], siguiente ? [1, siguiente[1]] : undefined) > 0.5;
      con(c, m.entra([1, cue]), () => {
        vidrio(c, x, y, 340, 180, { stroke: dicha ? C.cobre : C.linea, lw: dicha ? 2.5 : 1.5 });
        txt(c, grupo, x + 18, y + 26, { size: 18, w: 600 });
        const cuantas = { size: 14, right: true, stroke: C.acento, color: C.acentoHi } as const;
        pill(c, String(cuantasHay(grupo)), x + 324, y + 25, cuantas);
        // The sample gets an area of 308 by 116, with 16 free at the left, right and bottom and 48
        // above for the name and the count.
        con(c, 1, () => pinta(c, [x + 16, y + 48, 308, 116]));
      });
    }
  });
}

/** The text on the sheet: its title, and letters that become Greek. */
function texto(c: Lienzo, m: Momento, [x, y]: readonly [number, number]): Zonas {
  const amano = pasado(m, ELIGE);
  const conGriegas = pasado(m, GRIEGAS);
  // The dashed frame grows from 84 to 112 when the line of letters comes in at y + 104.
  box(c, x - 10, y + 14, 380, conGriegas ? 112 : 84, { r: 3, stroke: A.accent, lw: 1, dash: [4, 3] });
  const titulo = amano ? { size: 24, w: 400, font: letraDe(...TABLERO) } : { size: 19, w: 600, font: F.serif };
  txt(c, 'Energía cinética', x, y + 38, { ...titulo, color: A.ink });
  const cuerpo = { size: 14, w: 400, font: F.serif, color: A.ink };
  txt(c, 'La energía de un cuerpo por estar en movimiento.', x, y + 70, cuerpo);
  const renglon = { ...cuerpo, size: 19 };
  const base = y + 104;
  // In the Symbol font the keys a, b and g give α, β and γ, so this line and GRIEGO must match
  // letter by letter.
  const escrito = 'a + b = g';
  const w = ancho(c, escrito, 19, 400, F.serif);
  const griego = m.entra(SYMBOL);
  const sel = pasado(m, SELECCIONA) ? m.entra([3, 'selecciónelas', 0.95]) : 0;
  // The selection widens from the left as `sel` grows and stays until the Greek text has fully
  // replaced the Latin one.
  if (sel > 0 && griego < 1) box(c, x - 2, base - 13, (w + 4) * sel, 26, { r: 0, fill: 'rgba(38,110,230,.22)' });
  // The two lines cross-fade in the same place: with `griego` at 0.3 the Latin letters have
  // opacity 0.7 and the Greek ones 0.3.
  txt(c, escrito, x, base, { ...renglon, p: m.entra([3, 'las de siempre', 'selecciónelas']), a: 1 - griego });
  txt(c, GRIEGO, x, base, { ...renglon, font: F.main, a: griego });
  // The zone takes the wider of the two texts, so a frame around it holds both and does not jump
  // during the cross-fade.
  const ancha = Math.max(w, ancho(c, GRIEGO, 19, 400, F.main));
  return { titulo: [x, y + 24, 190, 30], letras: [x - 4, base - 15, ancha + 10, 31] };
}

const LISTA: Caja = [66, 200, 236, 300];

export const cap60 = escena(60, {
  draw: toma(PARTE, {
    ventana: (m) => {
      adelanta(MOSTRADAS);
      // During part 1 there are no window settings; that is the stretch in which `encima` shows
      // the cards.
      return pasado(m, [1]) && !pasado(m, [2])
        ? undefined
        : {
            pestana: 'Texto',
            estado: estado(1),
            cinta: cintaTexto(
              pasado(m, ELIGE) && !pasado(m, GRIEGAS) ? TABLERO[0] : 'Plex Serif',
              pasado(m, ELIGE) && !pasado(m, GRIEGAS) ? letraDe(...TABLERO) : F.serif,
              m.ve(ABRE, [1]) > 0,
            ),
          };
    },
    hoja: (c, m, z) => texto(c, m, [z.papelRect[0] + 30, z.papelRect[1]]),
    dialogo: (c, m) => {
      // Types a word by cutting it: "tablero" half way gives round(3.5) = 4 letters, "tabl".
      const escrito = (s: string, q: Cuando): string => s.slice(0, Math.round(s.length * m.entra(q)));
      // Later parts are tested first. A passed cue stays passed, so with part 2 in front its
      // branch would also catch part 4 and the search for "symbol" would never show.
      if (pasado(m, [4])) {
        const busca = escrito('symbol', [4, 'de letras', 'elija']);
        return selector(c, LISTA, { a: m.ve(OTRA, SYMBOL), actual: 'Plex Serif', busca, marca: 'Symbol' });
      }
      if (pasado(m, [2])) {
        const busca = escrito('tablero', [2, 'tablero', 'buscador']);
        return selector(c, LISTA, { a: m.ve([2, 0.06], ELIGE), actual: 'Plex Serif', busca, marca: TABLERO[0] });
      }
      const plegados = pasado(m, PLIEGA);
      // The list scrolls down by 480 and reaches the end just at the cue that folds it. Folding
      // sets the scroll to 0 in the same frame, so the short list is seen from its top.
      const scroll = plegados ? 0 : 480 * m.entra([0, 'hay ochenta', 'en trece']);
      return selector(c, LISTA, { a: m.ve(ABRE, [1]), actual: 'Plex Serif', plegados, scroll });
    },
    encima: (c, m) => {
      tarjetas(c, m, m.ve([1], [2]));
      lemas(c, m, [
        ['Texto › Letra', 'font'],
        ['una letra para cada cosa', 'palette'],
        ['busque por lo que necesita', 'magnifying-glass'],
        ['se escribe como siempre', 'keyboard'],
        ['Symbol las vuelve griegas', 'wand-magic-sparkles'],
      ]);
      return {};
    },
    cerca: [
      ['cinta:Letra', [0, 'En la pestaña']],
      [
        [66, 200, 236, 306],
        [0, 'hay ochenta'],
      ],
      [undefined, [1]],
      [
        [70, 196, 630, 230],
        [2, 0],
      ],
      [[340, 250, 390, 130], [3]],
      [
        [70, 196, 630, 230],
        [4, 0],
      ],
      [
        [340, 250, 390, 130],
        [4, 'ya son'],
      ],
    ],
    focos: [
      ['titulo', [2, 'Su título'], [3]],
      ['letras', [4, 'ya son']],
    ],
    raton: [
      [ABRE, 'cinta:Letra', true],
      [PLIEGA, 'plegar', true],
      [[2, 0.06], 'cinta:Letra', true],
      [ELIGE, TABLERO[0], true],
      [OTRA, 'cinta:Letra', true],
      [SYMBOL, 'Symbol', true],
    ],
  }),
});
