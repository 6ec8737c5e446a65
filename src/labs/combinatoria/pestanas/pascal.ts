/*
 * Shows Pascal's triangle in three ways: one cell with the two it is the sum of, a diagonal with
 * the cell that adds it up, and the pattern of odd and even numbers. `pascal` picks the view and
 * checks the row and position; the first two views then give `casillas` a function that names the
 * role of each cell, and the colours follow from it. `centro` fixes where a cell stands and
 * `celdaEn` undoes that for a press, so a change to the layout must be made in both.
 */
import type { P2, Ventana } from '../../../kits/plano/tipos';
import { big, bigTex, nCr } from '../../../math/estadistica/combinatoria';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { type Colores, PAPEL, ptsCaja, puntos } from '../../comun';
import type { LabCombinatoria } from '..';
import { figura, letrero } from './piezas';

const ULTIMA = 60;
const ALTO = 0.9;
/** Whole up to here; below, what lies around the chosen cell. */
const ENTERO = 12;
/**
 * Beyond row 12 only 4 rows above the chosen cell, 1 below and 5 cells to each side are drawn.
 */
const [ARRIBA, ABAJO, LADOS] = [4, 1, 5];
/** Longer numbers are written by their size. */
const CORTO = 10n ** 7n;

type Papel = 'elegida' | 'padre' | 'palo' | 'fila' | null;

/** Where a cell stands: rows are centred, one below the other. */
const centro = (i: number, j: number): P2 => [j - i / 2, -ALTO * i];

/** The cell under a press; null beside all of them. */
export function celdaEn(x: number, y: number): { i: number; j: number } | null {
  // The row has to be found first, because the sideways shift depends on it. A press at (0.6,
  // -1.7) gives i = 2, then j = round(1.6) = 2, whose centre is (1, -1.8).
  const i = Math.round(-y / ALTO);
  const j = Math.round(x + i / 2);
  const [cx, cy] = centro(i, j);
  // Rounding alone would also name cells outside the triangle. The tolerances are half a cell wide
  // and half a row high, since `ALTO` is 0.9.
  const dentro = i >= 0 && j >= 0 && j <= i && i <= ULTIMA && Math.abs(x - cx) <= 0.5 && Math.abs(y - cy) <= 0.45;
  return dentro ? { i, j } : null;
}

function enCasilla(v: bigint): string {
  if (v < CORTO) return big(v);
  // One digit less than the length is the power of ten: C(60, 30) has 18 digits, so it is written
  // as about 1.18 times 10^17.
  const orden = String(v).length - 1;
  return `${LabRegion.cif(Number(v) / 10 ** orden, 3)}·10^{${orden}}`;
}

interface Triangulo {
  objetos: ObjetoPlano[];
  vista: Ventana;
}

/** The cells around one, with their numbers and what each has to do with it. */
function casillas([n, k]: [number, number], papel: (i: number, j: number) => Papel, T: Colores): Triangulo {
  const entero = n <= ENTERO;
  // The whole triangle shows at least rows 0 to 8 and one row below the chosen one. For n = 20 the
  // rows are 16 to 21, and for n = 60 they stop at 60.
  const [desde, hasta] = entero ? [0, Math.max(8, n + 1)] : [n - ARRIBA, Math.min(ULTIMA, n + ABAJO)];
  const [xk] = centro(n, k);
  const objetos: ObjetoPlano[] = [];
  const color = { elegida: T.c, padre: T.a, palo: T.b, fila: T.s };
  for (let i = desde; i <= hasta; i++) {
    for (let j = 0; j <= i; j++) {
      const [x, y] = centro(i, j);
      // Distance is measured on the drawing and not in j, because each row is shifted by half a
      // cell.
      if (!entero && Math.abs(x - xk) > LADOS) continue;
      const suyo = papel(i, j);
      const id = `${i}-${j}`;
      const caja = ptsCaja(x - 0.47, y - 0.42, x + 0.47, y + 0.42);
      // A cell without a role is still drawn, only very faintly.
      const [tinte, alfa] = suyo ? [color[suyo], suyo === 'elegida' ? 0.35 : 0.2] : [T.s, 0.04];
      objetos.push(
        figura(`c${id}`, caja, tinte, alfa, suyo ?? 'casillas', { encuadrar: false, seleccionable: false }),
        letrero(`t${id}`, [x, y], enCasilla(nCr(i, j)), T.tinta, 12, { alto: 0.34, ancho: 0.86 }),
      );
    }
  }
  // A row i reaches i / 2 to each side of the middle; the 0.8 covers half a cell and a margin.
  const mitad = entero ? hasta / 2 + 0.8 : LADOS;
  const medio = entero ? 0 : xk;
  return {
    objetos,
    vista: { x0: medio - mitad, x1: medio + mitad, y0: -ALTO * hasta - 0.7, y1: -ALTO * desde + 0.7 },
  };
}

const binomioTex = (n: number, k: number): string => `\\binom{${n}}{${k}}`;

function desarrollo(n: number): string {
  // A power of 0 vanishes and a power of 1 loses its exponent, so n = 2 gives a², ab and b² with
  // coefficients 1, 2, 1.
  const potencia = (l: string, e: number): string => (e === 0 ? '' : e === 1 ? l : `${l}^{${e}}`);
  const terminos = Array.from(
    { length: n + 1 },
    (_, j) => [nCr(n, j), potencia('a', n - j) + potencia('b', j)] as const,
  );
  return `(a + b)^{${n}} = ${TexFmt.terminos(terminos)}`;
}

function numeros(n: number, k: number, T: Colores): ResultadoLab {
  const valor = nCr(n, k);
  // On the border one of the two cells above does not exist, so both the sum and the marking of
  // parents are left out. Inside, C(5, 2) = 4 + 6 = 10.
  const borde = k === 0 || k === n;
  const pasos: PasoLab[] = [
    borde
      ? {
          tex: `${binomioTex(n, k)} = 1`,
          nota: 'Los bordes valen 1: solo hay una manera de no tomar nada, y una de tomarlo todo.',
        }
      : {
          tex: `${binomioTex(n, k)} = ${binomioTex(n - 1, k - 1)} + ${binomioTex(n - 1, k)} = ${bigTex(nCr(n - 1, k - 1))} + ${bigTex(nCr(n - 1, k))} = ${bigTex(valor)}`,
          nota: 'Cada número es la suma de los dos de encima: los grupos que llevan a una persona fija, más los que no la llevan.',
        },
    {
      tex: `${binomioTex(n, k)} = \\frac{${n}!}{${k}!\\,${n - k}!} = ${bigTex(valor)}`,
      nota: 'El mismo número, por la fórmula.',
    },
    ...(n >= 1 && n <= 8
      ? [{ tex: desarrollo(n), nota: 'La fila n son los coeficientes del binomio de Newton.' }]
      : []),
  ];
  const papel = (i: number, j: number): Papel => {
    // Tested before the row, because the chosen cell lies in row n too and would otherwise be
    // coloured like its neighbours.
    if (i === n && j === k) return 'elegida';
    if (!borde && i === n - 1 && (j === k || j === k - 1)) return 'padre';
    return i === n ? 'fila' : null;
  };
  return {
    resultados: [
      { rot: `C(${n}, ${k})`, txt: big(valor), clase: 'ok' },
      { rot: `suma de la fila ${n}`, tex: `2^{${n}} = ${bigTex(2n ** BigInt(n))}` },
      { rot: 'su pareja', txt: `C(${n}, ${n - k}) = ${big(valor)}` },
    ],
    pasos,
    ...casillas([n, k], papel, T),
    nota: 'Pulsa una casilla del triángulo.',
  };
}

/** The cells of one diagonal add up to the one below the last, on the other side. */
function palo(n: number, k: number, T: Colores): ResultadoLab {
  // `pascal` has already refused k > n, so what stops here is n = k, where the diagonal would have
  // no cells.
  if (n <= k) throw new Error('Para el palo de hockey, n tiene que ser mayor que k.');
  // For n = 5 and k = 2 the cells in rows 2, 3 and 4 hold 1 + 3 + 6 = 10, which is C(5, 3).
  const suma = nCr(n, k + 1);
  const filas = Array.from({ length: n - k }, (_, i) => k + i);
  // Over 8 terms only the first three and the last are written, with dots between. Both the
  // symbols and the values go through here, so they are shortened alike.
  const enSuma = (t: (i: number) => string): string =>
    filas.length <= 8
      ? filas.map(t).join(' + ')
      : [...filas.slice(0, 3).map(t), '\\cdots', t(filas.at(-1)!)].join(' + ');
  const fichas: ChipLab[] = [
    { rot: 'suma del palo', txt: big(suma), clase: 'ok' },
    { rot: 'casillas del palo', txt: String(filas.length) },
  ];
  return {
    resultados: fichas,
    pasos: [
      {
        tex: `${enSuma((i) => binomioTex(i, k))} = ${binomioTex(n, k + 1)}`,
        nota: 'El palo baja por una diagonal desde el borde, y la pala, en la fila siguiente y hacia dentro, vale la suma.',
      },
      { tex: `${enSuma((i) => bigTex(nCr(i, k)))} = ${bigTex(suma)}` },
      {
        txt: 'Por qué: la pala es la suma de las dos de encima. Una es la última del palo; la otra es la pala de un palo más corto, y así hasta el borde.',
      },
    ],
    ...casillas([n, k + 1], (i, j) => (i === n && j === k + 1 ? 'elegida' : j === k && i < n ? 'palo' : null), T),
    nota: 'Pulsa una casilla: será la pala, y el palo sale solo.',
  };
}

/**
 * The step below writes the count as 3⁵, which holds because 32 is 2⁵; another number of rows
 * needs another exponent there and another width of the window.
 */
const FILAS_IMPARES = 32;

function impares(T: Colores): ResultadoLab {
  const todas = Array.from({ length: FILAS_IMPARES }, (_, i) =>
    Array.from({ length: i + 1 }, (_, j) => [i, j] as const),
  ).flat();
  // C(n, k) is odd when n has every binary digit of k
  const impar = ([i, j]: readonly [number, number]): boolean => (i & j) === j;
  const lados = (cual: (c: readonly [number, number]) => boolean): P2[] =>
    todas.filter(cual).map(([i, j]) => centro(i, j));
  // 243 of the 528 cells in these rows are odd, which leaves 285 even ones.
  const cuantos = todas.filter(impar).length;
  return {
    resultados: [
      { rot: `impares en ${FILAS_IMPARES} filas`, txt: String(cuantos), clase: 'ok' },
      { rot: 'pares', txt: String(todas.length - cuantos) },
    ],
    pasos: [
      {
        tex: `3^{5} = ${cuantos}`,
        nota: 'Cada vez que se dobla el número de filas, los impares se multiplican por 3: el dibujo se repite tres veces, con un hueco en medio. Es el triángulo de Sierpiński.',
      },
    ],
    objetos: [
      puntos(
        'pares',
        lados((c) => !impar(c)),
        T.s,
        { radio: 2, alpha: 0.35, nombre: 'pares' },
      ),
      puntos('impares', lados(impar), T.a, { radio: 4.6, simbolo: 'square', nombre: 'impares' }),
    ],
    vista: { x0: -17, x1: 17, y0: -ALTO * FILAS_IMPARES - 0.5, y1: 1.2 },
    nota: 'Los números del triángulo, pintados según sean pares o impares.',
  };
}

export function pascal(lab: LabCombinatoria, T: Colores): ResultadoLab {
  // An empty field means the view of one cell, and so does any value other than `impar` and
  // `palo`.
  const ver = lab.val('pver') || 'num';
  const papel = { opcionesPlano: PAPEL };
  // Returns before the row and position are read, so a bad value in those fields cannot stop this
  // view.
  if (ver === 'impar') return { ...impares(T), ...papel };
  const [n, k] = [lab.entero('pn'), lab.entero('pk')];
  if (n < 0 || n > ULTIMA) throw new Error(`La fila n va de 0 a ${ULTIMA}.`);
  // The limit of k is n itself, so n has to be checked first.
  if (k < 0 || k > n) throw new Error(`En la fila ${n}, la posición k va de 0 a ${n}.`);
  return { ...(ver === 'palo' ? palo(n, k, T) : numeros(n, k, T)), ...papel };
}
