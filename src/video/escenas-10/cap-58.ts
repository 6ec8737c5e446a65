/*
 * Plays chapter 58, on colored boxes: a style is picked from a gallery, a box gets its title and
 * is dragged above another so that their numbers swap, a box calculates, and a LaTeX listing
 * closes. The drawing functions work from the moment `m` and return named rectangles, which the
 * `raton` and `focos` tables refer to, so a zone renamed in one place must be renamed in the
 * other. Cues kept as constants serve both the drawing and the pointer, which holds a click and
 * its effect together.
 */
import { Cuadros } from '../../math/textos/cuadros';
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box, resalta } from '../kit/formas';
import { C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { ancho, parrafo, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Ventana } from '../kit/tipos';
import { estado } from '../pintores/estado';
import { type Fila, fila } from '../pintores/fila';
import { lemas } from '../pintores/rotulo';
import { valorVivo } from '../pintores/valor-vivo';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Cuando, type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { cuadro, TINTA } from './pintores/cuadro';
import { galeria } from './pintores/galeria';
import { tarjetaLatex } from './pintores/latex';

/**
 * The title is typed out here, while the mark given to `tarjetaLatex` is built from TITULO; a
 * change to either must be made in both.
 */
const TEX = [
  '\\usepackage[most]{tcolorbox}',
  '\\definecolor{cuadroAmarco}{HTML}{1E7F5C}',
  '\\definecolor{cuadroAfondo}{HTML}{EAF6F0}',
  '\\newtcolorbox{cuadroA}[1]{enhanced, breakable,',
  '  colback=cuadroAfondo, colframe=cuadroAmarco,',
  '  attach boxed title to top left={...}, title={#1}}',
  '',
  '\\begin{cuadroA}{Ejemplo 1. Arrastrar una caja}',
  'Se tira de una caja con 100 N, a 60\\ensuremath{^{\\circ}}',
  'sobre la horizontal, a lo largo de 5 m.',
  '\\end{cuadroA}',
];

const TITULO = 'Arrastrar una caja';
const letra = (size: number) => ({ size, w: 400, font: F.serif, color: TINTA });

const ABRE: Cuando = [0, 'Pulse'];
const ELIGE: Cuando = [1, 'Ejemplo'];
const TOMA: Cuando = [3, 'arrástrelo'];
const SUELTA: Cuando = [3, 'del otro'];

/** Where the boxes stand on the paper: one place stays free between the definition and the first example. */
const BX = 420;
const BW = 440;
const BH = 50;
/**
 * Offsets from the top of the paper, 61 apart: a box of height 50 and a gap of 11.
 */
const [LIBRE, DE_A, DE_B] = [72, 133, 194];

/** Three boxes; the last is put before the other example, and both change their number. */
function numerados(c: Lienzo, m: Momento, oy: number): Zonas {
  // Both numbers hang on this one switch, so they swap in the same frame and the two examples
  // never share a number.
  const cambiados = m.u >= m.en(SUELTA);
  const q = m.teclea([2, 'escríbalo', 0.96], 1);
  // Takes its start from TOMA and its end from SUELTA, so the box reaches its place just as the
  // numbers swap. Half way, y is 133 below the paper's top, right over the first example, which is
  // why the dragged box is drawn after it.
  const sube = m.entra([TOMA[0], TOMA[1], SUELTA[1]]);
  const lleva = m.u >= m.en(TOMA) && !cambiados;
  const frase =
    (s: string) =>
    (cc: Lienzo, [x, y, w]: Caja) =>
      txt(cc, s, x, y + 8, { ...letra(11.5), max: w });
  cuadro(c, BX, oy + 12, BW, 52, 'definicion', {
    titulo: 'Trabajo',
    cuerpo: frase('Una fuerza que actúa a lo largo de un desplazamiento hace un trabajo.'),
  });
  const uno = cuadro(c, BX, oy + DE_A, BW, BH, 'ejemplo', {
    n: cambiados ? 2 : 1,
    titulo: 'Subir una escalera',
    cuerpo: frase('Quien sube hace trabajo contra su peso.'),
  });
  const y = oy + lerp(DE_B, LIBRE, sube);
  // The shadow must come before the box, which hides most of it: it ends at y + 56 against the
  // box's y + 50 and lies 5 to the right, so a thin edge shows.
  if (lleva) box(c, BX + 5, y + 25, BW, BH - 19, { r: 8, fill: 'rgba(20,30,45,.2)' });
  const escrito = q > 0 ? { titulo: TITULO, pt: q } : { ph: 'Escribe un título…' };
  const otro = cuadro(c, BX, y, BW, BH, 'ejemplo', {
    a: m.entra([1, 'El cuadro']),
    n: cambiados ? 1 : 2,
    ...escrito,
    cuerpo: (cc, [x, cy, w]) => {
      const s = 'Escribe aquí · fórmula: $ … $ · título: # · lista: -';
      txt(cc, s, x, cy + 8, { ...letra(11.5), a: 0.5, max: w });
    },
  });
  // The cursor blinks while the title is partly typed. With `m.lt` from 0 to about 0.42 the
  // product stays under 1 and the bar shows; up to about 0.83 it is hidden.
  if (q > 0 && q < 1 && Math.floor(m.lt * 2.4) % 2 === 0) {
    box(c, otro.tit[0] + otro.tit[2] - 7, otro.tit[1] + 4, 1.4, 12, { r: 0, fill: '#ffffff' });
  }
  const cambia = m.ve(SUELTA, [4]);
  for (const { tit } of [uno, otro]) resalta(c, ...tit, cambia, C.cobre, m.lt);
  const [tx, ty, , th] = otro.tit;
  // 'B.asa' moves with the dragged box while 'B.sitio' stays at the free place. When the drag ends
  // y is oy + LIBRE and the two coincide, so the pointer lands on the handle.
  return {
    B: otro.caja,
    'B.titulo': [tx + 90, ty, 90, th],
    'B.numero': [tx + 4, ty, 25 + ancho(c, 'Ejemplo 2', 10.5, 600), th],
    'B.asa': [BX + 290, y + 2, 10, 10],
    'B.sitio': [BX + 290, oy + LIBRE + 2, 10, 10],
  };
}

const sub = (s: string) => piezasDe(`${s}_1`);

/** What is written in a box calculates. */
function porDentro(c: Lienzo, m: Momento, z: Ventana): Zonas {
  const [ox, oy] = z.papelRect;
  const zonas: Zonas = {};
  const { caja } = cuadro(c, ox + 16, oy + 18, 370, 200, 'ejemplo', {
    titulo: TITULO,
    cuerpo: (cc, [x, y, w]) => {
      const problema = 'Se tira de una caja con 100 N, a 60° sobre la horizontal, a lo largo de 5 m.';
      parrafo(cc, problema, x, y + 10, w, { ...letra(12), lh: 17 });
      // A row is invisible until its cue begins and is then written out by p. `resto` is spread
      // last, so a caller can add a result or override these values.
      const pon = (dx: number, dy: number, izq: Fila['izq'], de: Cuando, resto: Partial<Fila> = {}) =>
        fila(cc, x + dx, y + dy, { izq, tam: 14, p: m.entra(de), a: m.u >= m.en(de) ? 1 : 0, ...resto });
      pon(4, 70, [...sub('F'), { op: ':=' }, ...piezasDe('100 N')], [4, 0.06, 0.14]);
      pon(150, 70, [...sub('d'), { op: ':=' }, ...piezasDe('5 m')], [4, 0.14, 0.22]);
      const trabajo = [...sub('W'), { op: ':=' }, ...sub('F'), { op: '·' }, ...sub('d'), { op: '·' }];
      // The result is fixed text, not computed: 100 · 5 · cos 60° = 100 · 5 · 0.5 = 250. New data
      // above needs a new result here and in the sentence below.
      const W = pon(4, 108, [...trabajo, ...piezasDe('cos(60°)')], [4, 0.22, 'calculan'], {
        signo: '=',
        res: piezasDe('250 J'),
        pRes: m.entra([4, 'calculan']),
      });
      zonas.res = W.res!;
      const a = m.entra([4, 'Un valor']);
      const dice = 'El trabajo es ';
      txt(cc, dice, x, y + 146, { ...letra(12), a });
      const vivo = m.entra([4, 'el resultado']);
      // The live value starts where the sentence ends, so the width must be measured with the same
      // size and font that `letra(12)` gives. The full stop in turn follows the box that comes
      // back.
      const v = valorVivo(cc, '250 J', x + ancho(cc, dice, 12, 400, F.serif), y + 146, z.P, vivo, 12);
      txt(cc, '.', v[0] + v[2] + 2, y + 146, { ...letra(12), a: vivo });
      zonas.vivo = v;
    },
  });
  zonas.dentro = caja;
  return zonas;
}

/** The gallery is drawn larger than the window that it covers. */
const GRANDE = 1.7;

function elige(c: Lienzo, m: Momento): Zonas {
  const a = m.ve(ABRE, [ELIGE[0], 'El cuadro']);
  const [x, y] = [62, 134];
  // Finds the style being named right now. Names are compared in lower case, and a style counts
  // from the words "de …" until the cue that `siguiente` gives for it.
  const marca = Cuadros.ESTILOS.find(({ nombre }) => {
    const dicho = nombre.toLowerCase();
    return ['definición', 'teorema', 'ejemplo'].includes(dicho) && m.ve([0, `de ${dicho}`], siguiente(dicho)) > 0.5;
  });
  // One ramp scrolls the gallery down and the other takes it back: 1 · (1 − 0) gives 210, and 1 ·
  // (1 − 1) gives 0.
  const baja = m.entra([0, 'muchas', 0.95]) * (1 - m.entra([1, 0.03, 'elija']));
  c.save();
  c.translate(x, y);
  c.scale(GRANDE, GRANDE);
  const fichas = galeria(c, [0, 0, 680, 266], { a, scroll: 210 * baja, marca: marca?.id });
  c.restore();
  const [fx, fy, fw, fh] = fichas.ejemplo!;
  // The cards come back in the gallery's own units, so the zone repeats the shift and scale used
  // to draw it. A card at fx = 100 stands at 62 + 100 · 1.7 = 232 on the stage.
  return { 'ficha.ejemplo': [x + fx * GRANDE, y + fy * GRANDE, fw * GRANDE, fh * GRANDE] };
}

/**
 * A style stops being marked when the next one is named; one without an entry, such as "ejemplo",
 * lasts until "y muchas".
 */
const siguiente = (dicho: string): Cuando =>
  (({ definición: [0, 'de teorema'], teorema: [0, 'de ejemplo'] }) as Record<string, Cuando>)[dicho] ?? [0, 'y muchas'];

export const cap58 = escena(58, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      marcar: m.u >= m.en(ABRE) && m.u < m.en(ELIGE) ? 'Cuadro' : undefined,
      estado: estado(m.u >= m.en(ELIGE) ? 3 : 2),
    }),
    hoja: (c, m, z) => (m.u < m.en([4]) ? numerados(c, m, z.papelRect[1]) : porDentro(c, m, z)),
    // The zones returned are the gallery's; those of the sheet come from `hoja`.
    encima: (c, m) => {
      const zonas = elige(c, m);
      const a = m.entra([5, 'exportar']);
      tarjetaLatex(c, [640, 158, 578, 330], 'guia.tex', TEX, {
        a,
        tam: 15.5,
        p: m.entra([5, 'exportar', 'título']),
        marca: [`Ejemplo 1. ${TITULO}`],
        aMarca: m.entra([5, 'título']),
      });
      lemas(c, m, [
        ['cuadros de colores', 'square-poll-horizontal'],
        ['el número lo pone la hoja', 'list-ol'],
        ['el título, en su sitio', 'i-cursor'],
        ['se numeran por su orden', 'arrow-down-1-9'],
        ['dentro, todo calcula', 'calculator'],
        ['a LaTeX, tal cual', 'file-code'],
      ]);
      return zonas;
    },
    cerca: [
      [
        [410, 256, 460, 240],
        [1, 'El cuadro'],
      ],
      [[330, 262, 380, 210], [4]],
      [[341, 300, 750, 210], [5]],
    ],
    focos: [
      ['B.numero', [1, 'el número'], [2]],
      ['res', [4, 'calculan'], [4, 'Un valor']],
      ['vivo', [4, 'el resultado'], [5]],
    ],
    raton: [
      [ABRE, 'cinta:Cuadro', true],
      [ELIGE, 'ficha.ejemplo', true],
      [[2, 'clic'], 'B.titulo', true],
      [TOMA, 'B.asa', true],
      [SUELTA, 'B.sitio', false],
    ],
  }),
});
