/*
 * Draws two or three sets as overlapping circles, writes their elements into the regions they
 * belong to and shades the region of an expression if there is one. Elements are grouped by which
 * sets hold them, and that row of flags is also the test that finds the region on the plane. A
 * region's place is handed on as a middle height and a function from a line's height to its free
 * stretch, so one word setter serves both the curved regions and the straight band for elements
 * outside the circles.
 */
import { hexDe, rgbaDe } from '../../kits/color';
import type { P2, Ventana } from '../../kits/plano/tipos';
import { Conjuntos } from '../../math/algebra/conjuntos';
import { LabRegion, type ObjetoPlano } from '../../regions/lab';
import { area, type Colores, linea, ptsCirculo, texto } from '../comun';
import { elTxt } from './escribe';
import { type NodoSets, type Nombre, perteneceA, type Sets } from './expresion';
import { type Circulo, type Rectangulo, sombrea, tramosEn } from './sombrea';

const R = 2;
/**
 * Centres lie less than 2R = 4 apart (2.5 for two sets, 2.4 and about 2.33 for three), so each
 * pair of circles overlaps.
 */
const CENTROS: Readonly<Record<2 | 3, readonly P2[]>> = {
  2: [
    [-1.25, 0.25],
    [1.25, 0.25],
  ],
  3: [
    [-1.2, 0.75],
    [1.2, 0.75],
    [0, -1.25],
  ],
};
const NOMBRES: readonly Nombre[] = ['A', 'B', 'C'];

/** The height that elements outside all circles have for themselves. */
const BANDA = 0.8;

const SUELTO = { seleccionable: false, leyenda: false, encuadrar: false, dx: 0, dy: 0, align: 'center' } as const;

const rotulo = (id: string, en: P2, txt: string, color: string, alto: number): ObjetoPlano =>
  texto(id, en, txt, color, { ...SUELTO, alto, halo: null });

/** One set: its circle, and its name on the outer side. */
function dibuja(nombre: Nombre, { c, r }: Circulo, color: string, claro: boolean): ObjetoPlano[] {
  const [cx, cy] = c;
  const pts = ptsCirculo(c, r, 72);
  const suyo = { grupo: `conj${nombre}`, nombre, leyenda: false };
  // The signs of the centre choose the side: A and B get their names above and outwards, while C,
  // at x = 0 and below the axis, gets its name underneath.
  const en: P2 = [cx + 0.9 * r * Math.sign(cx), cy > 0 ? cy + 0.95 * r : cy - r - 0.32];
  // The disc's own fill is left out when an expression is given, so that its colour does not mix
  // with the shading.
  return [
    ...(claro ? [] : [area(`${nombre}f`, pts, color, { ...suyo, borde: false })]),
    linea(nombre, pts, color, { ...suyo, grosor: 2.2 }),
    rotulo(`${nombre}t`, en, nombre, color, 0.42),
  ];
}

/** Letter heights that are tried, the larger ones first, and what a letter and a line take of them. */
const LETRAS = [0.36, 0.31, 0.26, 0.22, 0.18];
const [ANCHO_LETRA, ANCHO_HUECO, RENGLON, MARGEN] = [0.58, 0.75, 1.35, 0.1];

interface Palabra {
  txt: string;
  en: P2;
  alto: number;
}

/** The widest stretch of a line of letters. */
type Renglon = (y: number, alto: number) => [desde: number, hasta: number] | null;

/** Words in lines, each in the middle of its stretch. Null when they do not fit. */
function compon(
  palabras: readonly string[],
  medio: number,
  renglon: Renglon,
  alto: number,
  n: number,
): Palabra[] | null {
  const puestas: Palabra[] = [];
  let i = 0;
  for (let k = 0; k < n; k++) {
    const y = medio + ((n - 1) / 2 - k) * RENGLON * alto;
    // A height without a stretch counts as width 0: no word fits there, and the words wait for the
    // next line.
    const [a, b] = renglon(y, alto) ?? [0, 0];
    const fila: { txt: string; ancho: number }[] = [];
    let total = 0;
    // even lines look better than a full first one
    const tope = Math.ceil((palabras.length - i) / (n - k));
    // Five words on two lines give limits of 3 and 2. Words that a narrow line leaves over raise
    // the limit of the following ones.
    while (i < palabras.length && fila.length < tope) {
      const txt = palabras[i]!;
      const ancho = txt.length * ANCHO_LETRA * alto;
      const nuevo = total + ancho + (fila.length ? ANCHO_HUECO * alto : 0);
      if (nuevo > b - a) break;
      fila.push({ txt, ancho });
      total = nuevo;
      i++;
    }
    let x = (a + b - total) / 2;
    for (const { txt, ancho } of fila) {
      puestas.push({ txt, en: [x + ancho / 2, y], alto });
      x += ancho + ANCHO_HUECO * alto;
    }
  }
  return i === palabras.length ? puestas : null;
}

const MAX_RENGLONES = 9;

/** Words in a place, as large as they fit; where they are too many, how many they are. */
function reparte(palabras: readonly string[], medio: number, renglon: Renglon): Palabra[] {
  for (const alto of LETRAS) {
    // Every number of lines is tried at one size before the letters shrink, so large letters win
    // over few lines.
    for (let n = 1; n <= Math.min(MAX_RENGLONES, palabras.length); n++) {
      const puestas = compon(palabras, medio, renglon, alto, n);
      if (puestas) return puestas;
    }
  }
  return (
    compon([`${palabras.length} elementos`], medio, renglon, 0.22, 1) ??
    compon([`(${palabras.length})`], medio, renglon, 0.22, 1) ??
    []
  );
}

/** The middle height of a region, and its lines. */
function sitioDe(
  vale: (dentro: boolean[]) => boolean,
  circulos: readonly Circulo[],
  rect: Rectangulo,
): [number, Renglon] {
  const tramo = (y: number): [number, number] | null => {
    const largos = tramosEn(y, vale, circulos, rect).map(([a, b]): [number, number] => [a(y), b(y)]);
    return largos.sort((p, q) => q[1] - q[0] - (p[1] - p[0]))[0] ?? null;
  };
  let [suma, peso] = [0, 0];
  for (let i = 0; i < 60; i++) {
    const y = rect.y0 + ((rect.y1 - rect.y0) * (i + 0.5)) / 60;
    const [a, b] = tramo(y) ?? [0, 0];
    // Squared widths draw the middle towards the roomy part: a width of 3 weighs nine times a
    // width of 1, and heights without a stretch weigh nothing.
    suma += (b - a) ** 2 * y;
    peso += (b - a) ** 2;
  }
  const renglon: Renglon = (y, alto) => {
    // A line has to be free at its top, middle and bottom, because arcs narrow it between them. If
    // one of the three has no stretch, the infinities put a above b and the answer is null.
    const tres = [y - alto / 2, y, y + alto / 2].map(tramo);
    const a = Math.max(...tres.map((t) => t?.[0] ?? Infinity)) + MARGEN;
    const b = Math.min(...tres.map((t) => t?.[1] ?? -Infinity)) - MARGEN;
    return b > a ? [a, b] : null;
  };
  return [suma / peso, renglon];
}

/** How much of the shading's colour is mixed with the paper: where its areas meet nothing shows through. */
const TINTE = 0.4;

function mezcla(color: string, papel: string): string {
  const [a, b] = [rgbaDe(color), rgbaDe(papel)];
  // With the fallback colours, red becomes 134 · 0.4 + 255 · 0.6 = 206.6, so 207. If either colour
  // cannot be read, the first one is used unmixed.
  return a && b ? hexDe(a.slice(0, 3).map((x, i) => Math.round(x * TINTE + b[i]! * (1 - TINTE)))) : color;
}

/** The Venn diagram of two or three sets with their elements, and the region of an expression. */
export function venn(S: Sets, E: NodoSets | null, T: Colores): { objetos: ObjetoPlano[]; vista: Ventana } {
  const nombres = NOMBRES.filter((n) => S[n]);
  const circulos = CENTROS[S.C ? 3 : 2].map((c): Circulo => ({ c, r: R }));
  const [bajo, alto] = [Math.min(...circulos.map(({ c }) => c[1])) - R, circulos[0]!.c[1] + R];
  const todos = nombres.reduce<readonly string[]>((t, n) => Conjuntos.union(t, S[n]!), []);
  const fuera = S.U ? Conjuntos.diferencia(S.U, todos) : [];
  const lado = S.U ? 4 : 3.5;
  // With C, the extra 0.6 makes room for its name: centred at −3.57 and 0.42 high, it reaches down
  // to −3.78, and the edge is at −3.85.
  const rect = { x0: -lado, x1: lado, y0: bajo - (S.C ? 0.6 : 0.2) - (fuera.length ? BANDA : 0), y1: alto + 0.3 };
  const esquinas: P2[] = [
    [rect.x0, rect.y0],
    [rect.x1, rect.y0],
    [rect.x1, rect.y1],
    [rect.x0, rect.y1],
    [rect.x0, rect.y0],
  ];
  const marco = S.U
    ? [
        linea('U', esquinas, T.s, { grosor: 1.6, leyenda: false, nombre: 'universal U' }),
        rotulo('Ut', [lado - 0.35, rect.y1 - 0.35], 'U', T.s, 0.42),
      ]
    : [];
  const en = (dentro: boolean[]) => ({ A: !!dentro[0], B: !!dentro[1], C: !!dentro[2] });
  const { tok } = LabRegion;
  const tinte = mezcla(tok('--torv-serie-5', '#8659d9'), tok('--paper', '#fffdf7'));
  const sombra = E ? sombrea((dentro) => perteneceA(E, en(dentro)), circulos, rect, tinte) : [];
  // Bit k of i + 1 says whether the region lies in set k, so i = 2 means in A and B but not in C.
  // Counting from 1 skips the region outside all circles, which has the band.
  const regiones = Array.from({ length: 2 ** nombres.length - 1 }, (_, i) =>
    nombres.map((_, k) => ((i + 1) >> k) % 2 === 1),
  );
  const palabras = regiones.flatMap((firma) => {
    const suyos = todos.filter((x) => nombres.every((n, k) => S[n]!.includes(x) === firma[k]));
    if (!suyos.length) return [];
    const vale = (dentro: boolean[]): boolean => firma.every((f, k) => f === dentro[k]);
    return reparte(suyos.map(elTxt), ...sitioDe(vale, circulos, rect));
  });
  const abajo = rect.y0 + BANDA / 2;
  // Two lines at 0.36 would reach 0.243 + 0.18 = 0.423 from the middle of the band, past its half
  // of 0.4; at 0.31 they reach 0.364 and fit.
  const banda: Renglon = (y, alto) =>
    Math.abs(y - abajo) + alto / 2 > BANDA / 2 ? null : [rect.x0 + 0.2, rect.x1 - 0.2];
  if (fuera.length) palabras.push(...reparte(fuera.map(elTxt), abajo, banda));
  return {
    objetos: [
      ...sombra,
      ...marco,
      ...nombres.flatMap((n, i) => dibuja(n, circulos[i]!, [T.a, T.b, T.c][i]!, E !== null)),
      ...palabras.map(({ txt, en, alto }, i) => rotulo(`e${i}`, en, txt, T.tinta, alto)),
    ],
    vista: { x0: rect.x0 - 0.1, x1: rect.x1 + 0.1, y0: rect.y0 - 0.1, y1: rect.y1 + 0.1 },
  };
}
