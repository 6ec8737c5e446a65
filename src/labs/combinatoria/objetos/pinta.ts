/*
 * Draws one element, given as a string, around a point of the plane. `pintaObjeto` either writes
 * the string as text or hands it to the painter of its skin, which appends shapes to the caller's
 * list, the body first and the marks after it. `pielAuto` works beforehand, choosing a skin from
 * the look of a typed string. Sizes are in plane units, except letters and pips, which depend on
 * `tam` in pixels.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { type Colores, linea, ptsArco, ptsCaja, puntos } from '../../comun';
import { disco, figura, letrero, SUELTO } from '../pestanas/piezas';

/** How an element is drawn; any other word writes it as a text. */
export type Piel = 'billar' | 'carta' | 'dado' | 'moneda' | 'color' | 'figura' | 'letra' | 'rueda' | 'domino' | 'texto';

/**
 * Indexed by ball number up to 8; a striped ball takes the colour of the number 8 below its own.
 */
const COLOR_BILLAR = [
  '#F8FAFC',
  '#F5C518',
  '#1D4ED8',
  '#DC2626',
  '#6D28D9',
  '#EA580C',
  '#15803D',
  '#7F1D1D',
  '#111827',
];
const COLOR_TELA: Readonly<Record<string, string>> = {
  rojo: '#DC2626',
  amarillo: '#FACC15',
  azul: '#1D4ED8',
  verde: '#15803D',
  negro: '#1F2937',
  blanco: '#FFFFFF',
  naranja: '#F97316',
  morado: '#7E22CE',
};
const FIGURAS = '●▲■◆★♥⬟⬢';
const COLOR_FIGURA = ['#DC2626', '#2563EB', '#16A34A', '#EA580C', '#CA8A04', '#DB2777', '#7C3AED', '#0891B2'];
const [NEGRO, ROJO, BORDE] = ['#111111', '#C62828', '#6B7280'];

/**
 * The order matters: the first two are opposite corners, and the faces 2 and 3 are cut from them.
 */
const ESQUINAS: P2[] = [
  [-1, 1],
  [1, -1],
  [1, 1],
  [-1, -1],
];
const CENTRO: P2 = [0, 0];
/**
 * The index is the face value, so 0 is a blank face, as dominoes need. Other values find nothing
 * and give no pips.
 */
const CARAS: readonly (readonly P2[])[] = [
  [],
  [CENTRO],
  ESQUINAS.slice(0, 2),
  [...ESQUINAS.slice(0, 2), CENTRO],
  ESQUINAS,
  [...ESQUINAS, CENTRO],
  [...ESQUINAS, [-1, 0], [1, 0]],
];

/** The pips of a face, in a square of half-side a around a point. */
export const pipsDado = (n: number, cx: number, cy: number, a: number): P2[] =>
  (CARAS[n] ?? []).map(([x, y]) => [cx + a * x, cy + a * y]);

/** What one element is drawn with. */
interface Lugar {
  O: ObjetoPlano[];
  id: string;
  c: P2;
  tam: number;
  T: Colores;
}

type Area = Partial<Extract<ObjetoPlano, { tipo: 'area' }>>;

/**
 * The extra options are spread last, so a caller can override the fill or drop the border.
 */
const entero = (id: string, pts: P2[], color: string, nombre: string, o: Area = {}): ObjetoPlano =>
  figura(id, pts, color, 1, nombre, { fill: color, ...o });

/** White things have a border, or they would be lost on white paper. */
const blanca = (id: string, pts: P2[], nombre: string, fill = '#FFFFFF'): ObjetoPlano =>
  figura(id, pts, BORDE, 1, nombre, { fill });

const caja = ([x, y]: P2, ancho: number, alto: number): P2[] =>
  ptsCaja(x - ancho / 2, y - alto / 2, x + ancho / 2, y + alto / 2);

/** How high the letters of an element are in the plane's units: they stay inside it at any zoom. */
const LETRA = 0.62;

/**
 * The factor scales the pixel size and the height limit together, and letters don't go below 7
 * pixels.
 */
function escrito({ O, id, c, tam }: Lugar, e: string, color: string, factor = 0.6): void {
  O.push(letrero(`${id}t`, c, e, color, Math.max(7, tam * factor), { alto: LETRA * factor, ancho: LETRA, halo: null }));
}

/**
 * A ball is 0.84 wide, which leaves a gap between neighbours standing one unit apart.
 */
const [BOLA, BANDA] = [0.42, 0.22];

function billar(L: Lugar, e: string): void {
  const { O, id, c } = L;
  const n = Number(e);
  // Ball 11 is striped with colour 3, the red of ball 3. A number outside the table, or a text
  // that is no number, falls back to grey.
  const rayada = n >= 9 && n <= 15;
  const color = COLOR_BILLAR[rayada ? n - 8 : n] ?? BORDE;
  const nombre = 'bolas de billar';
  if (rayada) {
    // The angle at which the circle reaches a height of 0.22, about 32 degrees. One arc on the
    // right and one on the left, joined in a single outline, have straight edges above and below
    // and so form the band.
    const alfa = Math.asin(BANDA / BOLA);
    const lados = [0, Math.PI].flatMap((giro) => ptsArco(c, BOLA, giro - alfa, giro + alfa, 10));
    O.push(blanca(`${id}c`, disco(c, BOLA), nombre));
    O.push(figura(`${id}b`, lados, color, 0.95, nombre, { borde: false }));
  } else O.push(figura(`${id}c`, disco(c, BOLA), color, 0.95, nombre));
  O.push(entero(`${id}i`, disco(c, 0.2, 18), '#FFFFFF', nombre, { borde: false }));
  escrito(L, e, NEGRO, 0.5);
}

function dado(L: Lugar, e: string): void {
  const { O, id, c, tam, T } = L;
  O.push(blanca(`${id}c`, caja(c, 0.8, 0.8), 'dados'));
  // A value with no pips, such as 0, 7 or a word, is written on the die as text instead.
  const pips = pipsDado(Number(e), ...c, 0.22);
  if (pips.length)
    O.push(puntos(`${id}p`, pips, e === '1' ? ROJO : NEGRO, { radio: Math.max(1.8, tam * 0.1), ...SUELTO }));
  else escrito(L, e, T.tinta);
}

function domino({ O, id, c: [x, y], tam }: Lugar, e: string): void {
  // '2|3' puts 2 above and 3 below; without a bar the lower half stays blank.
  const [arriba, abajo] = e.split('|').map(Number) as [number, number?];
  const barra: P2[] = [
    [x - 0.26, y],
    [x + 0.26, y],
  ];
  const pips = [...pipsDado(arriba, x, y + 0.28, 0.16), ...pipsDado(abajo ?? 0, x, y - 0.28, 0.16)];
  O.push(
    blanca(`${id}c`, caja([x, y], 0.62, 1.12), 'fichas de dominó', '#FFFDF5'),
    linea(`${id}l`, barra, '#374151', { grosor: 1.2, ...SUELTO }),
  );
  if (pips.length) O.push(puntos(`${id}p`, pips, NEGRO, { radio: Math.max(1.5, tam * 0.075), ...SUELTO }));
}

/**
 * The type demands a painter for each skin but `texto`, which `pintaObjeto` treats itself, so a
 * new skin won't compile until it is drawn here.
 */
const PIELES: Record<Exclude<Piel, 'texto'>, (L: Lugar, e: string) => void> = {
  billar,
  dado,
  domino,
  carta(L, e) {
    L.O.push(blanca(`${L.id}c`, caja(L.c, 0.68, 0.92), 'naipes'));
    escrito(L, e, /[♥♦]/.test(e) ? ROJO : NEGRO, 0.62);
  },
  moneda(L, e) {
    L.O.push(figura(`${L.id}c`, disco(L.c, BOLA), '#D4A017', 0.9, 'monedas'));
    L.O.push(figura(`${L.id}i`, disco(L.c, 0.33), '#F5C542', 0.9, 'monedas', { borde: false }));
    escrito(L, e, '#5B4300', 0.55);
  },
  color({ O, id, c }, e) {
    // White cloth gets a grey outline from `blanca`; an unknown colour name becomes grey cloth.
    const tela = caja(c, 0.8, 0.56);
    O.push(
      e === 'blanco' ? blanca(`${id}c`, tela, 'telas') : entero(`${id}c`, tela, COLOR_TELA[e] ?? '#9CA3AF', 'telas'),
    );
  },
  figura(L, e) {
    // The shape is the character itself, and its place in FIGURAS picks the colour: ★ is at 4. An
    // unknown character takes the first colour.
    const i = Math.max(0, [...FIGURAS].indexOf(e));
    escrito(L, e, COLOR_FIGURA[i % COLOR_FIGURA.length]!, 1);
  },
  letra(L, e) {
    L.O.push(entero(`${L.id}c`, caja(L.c, 0.78, 0.82), '#E9C98B', 'fichas de letras'));
    escrito(L, e, '#3B2A10', 0.62);
  },
  rueda(L, e) {
    L.O.push(entero(`${L.id}c`, caja(L.c, 0.66, 0.9), '#374151', 'ruedas del candado'));
    escrito(L, e, '#FFFFFF', 0.62);
  },
};

/** Adds the objects that draw one element around a point, in letters of `tam` pixels. */
export function pintaObjeto(
  O: ObjetoPlano[],
  id: string,
  cx: number,
  cy: number,
  e: string,
  piel: Piel,
  tam: number,
  T: Colores,
): void {
  if (piel === 'texto') O.push(letrero(id, [cx, cy], e, T.tinta, tam, { alto: LETRA, halo: null }));
  else PIELES[piel]({ O, id, c: [cx, cy], tam, T }, e);
}

/**
 * Takes '10♥' and 'A♠' but neither '1♥' nor a suit alone.
 */
const NAIPE = /^(?:[2-9AJQK]|10)[♠♥♦♣]$/;

/** The skin that suits an element which somebody typed. */
export function pielAuto(e: string): Piel {
  // The first test that fits decides: '2|3' becomes a domino, 'rojo' a cloth and 'ñ' a letter
  // tile, while '12' stays text. Bare digits get no skin, since they could be balls, dice or plain
  // numbers.
  if (NAIPE.test(e)) return 'carta';
  if (/^[0-6]\|[0-6]$/.test(e)) return 'domino';
  if (Object.hasOwn(COLOR_TELA, e.toLowerCase())) return 'color';
  if (FIGURAS.includes(e)) return 'figura';
  return /^\p{L}$/u.test(e) ? 'letra' : 'texto';
}
