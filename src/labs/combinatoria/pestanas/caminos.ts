/*
 * Counts and draws the ways across a grid of streets that go only right and up, with at most one
 * forbidden corner. Cuadricula fills a table with the ways from each corner to the end, and both
 * the total and the k-th way are read from it. The result shows either the ways on small grids, or
 * one large grid with a chosen way or with the number of ways that reach each corner. The written
 * steps arrive at the same total by binomials, apart from that table.
 */
import type { P2, Pts, Ventana } from '../../../kits/plano/tipos';
import { big, bigTex, nCr } from '../../../math/estadistica/combinatoria';
import type { ChipLab, ObjetoPlano, PasoLab, ResultadoLab } from '../../../regions/lab';
import { type Colores, linea, PAPEL, puntos } from '../../comun';
import type { LabCombinatoria } from '..';
import { letrero, SUELTO } from './piezas';

export const LADO = 12;
const DIBUJADOS = 60;

/**
 * Blocks to the right, then blocks up, so a corner serves as a point of the plane as it is.
 */
type Esquina = [i: number, j: number];

/** The corner that a text names; null when it forbids nothing. */
export function leeEsquina(texto: string, m: number, n: number): Esquina | null {
  // What is missing or not a number ends up as NaN and fails the integer test, so «3» alone gives
  // null. The filter drops the empty piece that «2 , 3» leaves in the middle.
  const [i = Number.NaN, j = Number.NaN] = texto
    .trim()
    .split(/[,;]\s*|\s+/)
    .filter(Boolean)
    .map(Number);
  const dentro = Number.isInteger(i) && Number.isInteger(j) && i >= 0 && j >= 0 && i <= m && j <= n;
  // Inside the grid, i + j is 0 only at the start and m + n only at the end, so these two
  // comparisons keep both from being forbidden.
  return dentro && i + j > 0 && i + j < m + n ? [i, j] : null;
}

/** Ways that only go right and up, on a grid of m by n blocks. */
export class Cuadricula {
  /** From each corner to the end, by column and row. */
  private readonly desde: bigint[][];

  constructor(
    readonly m: number,
    readonly n: number,
    readonly prohibida: Esquina | null,
  ) {
    const t: bigint[][] = Array.from({ length: m + 1 }, () => []);
    // Runs from the end backwards, because each corner needs the ones to its right and above it
    // already filled.
    for (let i = m; i >= 0; i--) {
      for (let j = n; j >= 0; j--) {
        // A neighbour off the grid counts 0. On 2 by 1, corner (1, 0) gets 1 + 1 = 2 and the start
        // 2 + 1 = 3, which is C(3, 2).
        const suma = i === m && j === n ? 1n : (t[i + 1]?.[j] ?? 0n) + (t[i]![j + 1] ?? 0n);
        // Storing 0 in the forbidden corner is enough to cut every way through it: forbidding (1,
        // 0) on 2 by 1 leaves the start with 0 + 1 = 1.
        t[i]![j] = this.libre(i, j) ? suma : 0n;
      }
    }
    this.desde = t;
  }

  libre(i: number, j: number): boolean {
    // Without a forbidden corner the first comparison is against undefined and already true, so
    // the second is not evaluated.
    return i !== this.prohibida?.[0] || j !== this.prohibida[1];
  }

  get total(): bigint {
    return this.desde[0]![0]!;
  }

  /** From the start to each corner: what stands to its left and what stands below. */
  hasta(): bigint[][] {
    // The mirror image of the constructor's table, filled from the start. Its entry at (m, n)
    // equals the total. It is built anew on each call.
    const t: bigint[][] = Array.from({ length: this.m + 1 }, () => []);
    for (let i = 0; i <= this.m; i++) {
      for (let j = 0; j <= this.n; j++) {
        const suma = i + j === 0 ? 1n : (t[i - 1]?.[j] ?? 0n) + (t[i]?.[j - 1] ?? 0n);
        t[i]![j] = this.libre(i, j) ? suma : 0n;
      }
    }
    return t;
  }

  /** The k-th way, from 1: at every corner those that go right come first. */
  camino(numero: bigint): { pts: P2[]; pal: string } {
    // The number has to lie between 1 and the total. Then k stays between 1 and the ways left from
    // the current corner, so the walk cannot enter a corner without a way out.
    let [k, i, j, pal] = [numero, 0, 0, ''];
    const pts: P2[] = [[0, 0]];
    while (i < this.m || j < this.n) {
      // In the last column this is 0, and since k is at least 1 the way goes up.
      const porDerecha = i < this.m ? this.desde[i + 1]![j]! : 0n;
      const derecha = k <= porDerecha;
      if (derecha) i++;
      else {
        // Going up skips all the ways that go right from here. On 2 by 1, way 3 finds 2 to the
        // right, so it goes up with k = 1 and ends as ↑→→.
        k -= porDerecha;
        j++;
      }
      pal += derecha ? '→' : '↑';
      pts.push([i, j]);
    }
    return { pts, pal };
  }
}

/** Beside and above each small grid, in blocks. */
const AIRE = 1.1;

/** Every way on a small grid of its own. */
function todos(C: Cuadricula, T: Colores): { objetos: ObjetoPlano[]; vista: Ventana } {
  const { m, n } = C;
  // At least 1, since the caller comes here only with a total above 0; the divisions below need
  // that.
  const cuantos = Math.min(DIBUJADOS, Number(C.total));
  const [w, h] = [m + AIRE, n + AIRE];
  // Picks the columns that make the whole sheet about 1.35 times as wide as it is high. For 60
  // ways on 4 by 4, w and h are both 5.1, so it takes √81 = 9 columns, and 7 rows.
  const columnas = Math.max(1, Math.min(cuantos, Math.round(Math.sqrt((1.35 * cuantos * h) / w))));
  const filas = Math.ceil(cuantos / columnas);
  const en = (k: number): P2 => [(k % columnas) * w, -Math.floor(k / columnas) * h];
  const todas = Array.from({ length: cuantos }, (_, k) => k);
  // Moves the points of each way to its own grid and joins them all in one list, so a single
  // object draws them. The null after each grid keeps its stroke apart from the next, and nulls
  // already inside the points pass through.
  const cada = (pts: (k: number) => Pts): Pts =>
    todas.flatMap((k): Pts => {
      const [x0, y0] = en(k);
      return [...pts(k).map((p): P2 | null => p && [x0 + p[0], y0 + p[1]]), null];
    });
  const comun = { leyenda: false, encuadrar: false } as const;
  const esquina = C.prohibida;
  return {
    objetos: [
      linea(
        'calles',
        cada(() => calles(m, n)),
        T.s,
        // as many grids as ways would tell how many there are
        { ...comun, grosor: 0.7, alpha: 0.6, nombre: 'calles', planteado: { pts: calles(m, n) } },
      ),
      linea(
        'caminos',
        cada((k) => C.camino(BigInt(k + 1)).pts),
        T.a,
        { ...comun, grosor: 2.6, nombre: 'caminos' },
      ),
      ...(esquina
        ? [
            puntos(
              'prohibida',
              cada(() => [esquina]),
              T.d,
              { ...comun, radio: 3, nombre: 'prohibida', planteado: { pts: [esquina] } },
            ),
          ]
        : []),
      ...todas.map((k) => {
        const [x, y] = en(k);
        return letrero(`n${k}`, [x, y + n], String(k + 1), T.s, 10, { align: 'left', dy: 8 });
      }),
    ],
    vista: { x0: -0.4, x1: columnas * w - AIRE + 0.4, y0: -(filas - 1) * h - 0.4, y1: n + 0.9 },
  };
}

function uno(C: Cuadricula, k: bigint, T: Colores): ObjetoPlano[] {
  const { pts } = C.camino(k);
  return [linea('camino', pts, T.a, { grosor: 5, nombre: `camino ${k}`, encuadrar: false, sentido: true })];
}

function numeros(C: Cuadricula, T: Colores): ObjetoPlano[] {
  // The forbidden corner stays blank, but one that is merely cut off shows its 0: with (1, 0)
  // forbidden, (2, 0) does.
  return C.hasta().flatMap((columna, i) =>
    columna.map((v, j) =>
      letrero(`n${i}-${j}`, [i, j], C.libre(i, j) ? big(v) : '', T.tinta, 13, { dy: 11, ancho: 0.85 }),
    ),
  );
}

const calles = (m: number, n: number): Pts => [
  ...Array.from({ length: m + 1 }, (_, i): Pts => [[i, 0], [i, n], null]).flat(),
  ...Array.from({ length: n + 1 }, (_, j): Pts => [[0, j], [m, j], null]).flat(),
];

function plano({ m, n, prohibida }: Cuadricula, T: Colores): ObjetoPlano[] {
  // Counts along each row and then up: on 2 by 1, k = 4 is the corner (1, 1).
  const esquinas = Array.from({ length: (m + 1) * (n + 1) }, (_, k): P2 => [k % (m + 1), Math.floor(k / (m + 1))]);
  return [
    linea('calles', calles(m, n), T.s, { grosor: 1, nombre: 'calles', leyenda: false }),
    puntos('esquinas', esquinas, T.s, { ...SUELTO, radio: 2.5 }),
    ...(prohibida
      ? [
          puntos('prohibida', [prohibida], T.d, {
            radio: 9,
            simbolo: 'cross',
            nombre: 'esquina prohibida',
            leyenda: false,
          }),
        ]
      : []),
  ];
}

const extremos = ({ m, n }: Cuadricula, T: Colores): ObjetoPlano[] => [
  puntos('inicio', [[0, 0]], T.b, { radio: 7, nombre: 'inicio', leyenda: false }),
  letrero('tinicio', [0, 0], 'inicio', T.b, 12, { dy: -16 }),
  puntos('fin', [[m, n]], T.c, { radio: 9, nombre: 'final', drag: true, leyenda: false }),
  letrero('tfin', [m, n], 'final', T.c, 12, { dx: 14, dy: 12, align: 'left' }),
];

const enTex = (m: number, n: number): string => `\\binom{${m + n}}{${m}}`;

function pasos({ m, n, prohibida, total }: Cuadricula): PasoLab[] {
  const todas = nCr(m + n, m);
  const primero: PasoLab = {
    tex: `${enTex(m, n)} = \\frac{${m + n}!}{${m}!\\,${n}!} = ${bigTex(todas)}`,
    nota: `Cada camino es una palabra de ${m + n} flechas: ${m} → y ${n} ↑. Basta con escoger en qué lugares van las →.`,
  };
  if (!prohibida) return [primero];
  const [i, j] = prohibida;
  // Ways to the forbidden corner and from it to the end. On 3 by 2 with (1, 1) forbidden they are
  // 2 and 3, so 10 − 2 · 3 = 4 remain, the same figure that the table gives as total.
  const [ida, vuelta] = [nCr(i + j, i), nCr(m - i + n - j, m - i)];
  return [
    primero,
    {
      tex: `${enTex(i, j)} \\cdot ${enTex(m - i, n - j)} = ${bigTex(ida)} \\cdot ${bigTex(vuelta)} = ${bigTex(ida * vuelta)}`,
      nota: `Los que pasan por la esquina prohibida (${i}, ${j}): hasta ella, y de ella al final (principio multiplicativo).`,
    },
    {
      tex: `${bigTex(todas)} - ${bigTex(ida * vuelta)} = ${bigTex(total)}`,
      nota: 'Se restan del total: quedan los que no pasan por ella.',
    },
  ];
}

export function caminos(lab: LabCombinatoria, T: Colores): ResultadoLab {
  const [m, n] = [lab.entero('cm'), lab.entero('cn')];
  if (m < 1 || n < 1 || m > LADO || n > LADO) throw new Error(`La cuadrícula va de 1 × 1 a ${LADO} × ${LADO}.`);
  const C = new Cuadricula(m, n, leeEsquina(lab.val('cobs'), m, n));
  const { total } = C;
  const ver = lab.val('cver') || 'todos';
  const fichas: ChipLab[] = [
    { rot: 'caminos', txt: big(total), clase: total ? 'ok' : 'warn' },
    { rot: 'flechas de cada uno', txt: `${m} → y ${n} ↑` },
  ];
  const avisos: string[] = [];
  if (lab.val('cobs').trim() && !C.prohibida) {
    avisos.push('«prohibida» no cuenta: tiene que ser una esquina de la cuadrícula, y ni el inicio ni el final.');
  }
  const comun = { resultados: fichas, pasos: pasos(C), opcionesPlano: PAPEL };
  // This view needs no large grid and returns at once. With no way left it is passed over, so that
  // the large grid still shows the forbidden corner.
  if (ver === 'todos' && total > 0n) {
    if (total > DIBUJADOS) avisos.push(`Se dibujan los primeros ${DIBUJADOS} de ${big(total)}.`);
    return { ...comun, ...todos(C, T), ...(avisos.length && { aviso: avisos.join(' ') }) };
  }
  let dibujo: ObjetoPlano[] = [];
  if (total === 0n) avisos.push('Con esa esquina prohibida no queda ningún camino.');
  else if (ver === 'uno') {
    // Raised to 1 and lowered to the total, which is the range that camino requires.
    const pedido = BigInt(Math.max(1, lab.entero('ck')));
    const k = pedido > total ? total : pedido;
    if (pedido > total) avisos.push(`Solo hay ${big(total)}: se enseña el último.`);
    dibujo = uno(C, k, T);
    // comun already holds this same array, so the chip added here reaches the result. A copy made
    // there would miss it.
    fichas.splice(1, 0, { rot: `camino n.º ${big(k)}`, txt: C.camino(k).pal });
  } else dibujo = numeros(C, T);
  return {
    ...comun,
    ...(avisos.length && { aviso: avisos.join(' ') }),
    objetos: [...plano(C, T), ...dibujo, ...extremos(C, T)],
    vista: { x0: -0.7, x1: m + 1.1, y0: -0.7, y1: n + 0.7 },
    nota:
      ver === 'numeros'
        ? 'En cada esquina, cuántos caminos llegan a ella: la suma de la de la izquierda y la de abajo.' +
          (C.prohibida ? '' : ' Son los números del triángulo de Pascal, girado.')
        : 'Arrastra el final. Un clic en una esquina la prohíbe, y otro la libera.',
  };
}
