/*
 * Solves a linear system Ax = b and turns the answer into result chips, worked steps and a
 * picture. Both exported functions read a matrix and a vector from the lab's fields, run them
 * through resuelve and add their own drawing: lines in the plane, or a 3D scene of planes for
 * three unknowns. resuelve hands the raw solution s back with the result, so that the drawing uses
 * the one that the chips were built from; both callers take s out before they return. The kind of
 * solution comes from s.tipo, while the ranks of A and [A|b] choose the wording of the theory
 * steps.
 */
import { Matrices } from '../../math/algebra/matrices';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, conDecimal, exacto, junta, linea, llano, PLANO, puntos, suma, texto } from '../comun';
import type { AlgebraLab } from '.';
import { dtex, mtex, opTex, vtex } from './escribe';
import { leeMatriz, leeVector, pivoteoDe } from './lee';
import { MAX_PASOS, SIN_PASOS } from './matriz';
import { alcanceDe, planos } from './planos';

type Matriz = number[][];
type Solucion = ReturnType<typeof Matrices.resolver>;

const { cif } = LabRegion;

const LETRAS = ['x', 'y', 'z', 'w', 'u', 'v'];
/**
 * Up to six unknowns get single letters; from seven on the whole list becomes x_{1}, x_{2}, … so
 * that the two styles never mix.
 */
const incognitas = (n: number): string[] =>
  n <= LETRAS.length ? LETRAS.slice(0, n) : Array.from({ length: n }, (_, i) => `x_{${i + 1}}`);

function solucion(s: Solucion, nombres: readonly string[]): ChipLab[] {
  const n = nombres.length;
  const es = (txt: string, clase: string): ChipLab => ({ rot: 'solución', txt, clase });
  if (s.tipo === 'ninguna') return [es('ninguna (incompatible)', 'bad')];
  // Numbered names are TeX, so they go inside the formula; a single letter serves as the label of
  // the chip.
  const de = (j: number, tex: string): ChipLab =>
    n <= LETRAS.length ? { rot: nombres[j]!, tex } : { tex: `${nombres[j]} = ${tex}` };
  if (s.tipo === 'unica') {
    return [
      es('única (compatible determinado)', 'ok'),
      ...s.x.map((x, j) => de(j, conDecimal(x))),
      ...(s.aviso ? [{ rot: 'condición', txt: s.aviso, clase: 'warn' }] : []),
    ];
  }
  // Each vector of the kernel basis brings one parameter, and unknown j is particular[j] plus v[j]
  // times the parameter of each v. With particular (3, 0) and base [(−2, 1)], x is summed from 3
  // and −2·t, and y from 0 and 1·t.
  const k = s.base.length;
  return [
    es(`infinitas (compatible indeterminado, ${k} parámetro${k === 1 ? '' : 's'})`, 'ok'),
    ...nombres.map((_, j) => de(j, suma([[s.particular[j]!, ''], ...s.base.map((v, i) => [v[j]!, t(i, k)] as const)]))),
  ];
}

/**
 * A lone parameter is plain t; two or more are numbered from 1. The chips and the steps both take
 * the name from here, so they speak of the same parameters.
 */
const t = (i: number, k: number): string => (k > 1 ? `t_{${i + 1}}` : 't');

/** What the solutions look like before the steps that find them. */
function forma(s: Solucion, nombres: readonly string[]): PasoLab[] {
  if (s.tipo === 'unica') return [];
  if (s.tipo === 'ninguna') {
    return [{ txt: 'Una fila de la escalonada dice 0 = número distinto de cero: las ecuaciones se contradicen.' }];
  }
  const vector = nombres.length <= 3 ? `(${nombres.join(', ')})` : '\\mathbf{x}';
  const nucleo = s.base.map((v, i) => ` + ${t(i, s.base.length)}${vtex(v)}`).join('');
  // The note is plain text, so the TeX marks are stripped: x_{3} reads x3.
  const libres = s.libres.map((j) => nombres[j]!.replace(/[_{}]/g, '')).join(', ');
  return [
    {
      tex: `${vector} = ${vtex(s.particular)}${nucleo}`,
      nota: `Una solución particular más el núcleo: cada t es un parámetro libre (las incógnitas sin pivote: ${libres}).`,
    },
  ];
}

/** What the reduced rows say of the unknowns. */
function comoSeLee(rA: number, rAb: number, n: number): string {
  // Unequal ranks must be ruled out first, since the other sentences speak of a system that has
  // solutions. After that, rank 0 means that the terms in b are zero as well.
  if (rAb > rA) return 'No hay nada que leer: una fila dice que 0 es igual a otro número.';
  if (rA === 0) return 'Todas las filas dicen 0 = 0: no ponen ninguna condición.';
  return rA < n
    ? 'Cada fila con pivote da una incógnita, en función de las que quedan libres.'
    : 'Se lee la solución directamente: cada fila con pivote da una incógnita.';
}

function rouche(rA: number, rAb: number, n: number): string {
  // [A|b] is A with one more column, so its rank is the same or one higher, and = or < covers both
  // cases. With ranks 1 and 1 and n = 2, the last return says < n = 2 and 1 parameter.
  const inicio = `Rouché–Frobenius: rango A = ${rA} ${rA === rAb ? '=' : '<'} rango [A|b] = ${rAb}`;
  if (rA !== rAb) return `${inicio} → incompatible.`;
  if (rA === n) return `${inicio} = n → compatible determinado.`;
  return `${inicio} < n = ${n} → compatible indeterminado (${n - rA} parámetro${n - rA === 1 ? '' : 's'}).`;
}

function cramer(A: Matriz, b: readonly number[], nombres: readonly string[], rA: number): PasoLab[] {
  const n = nombres.length;
  if (A.length !== n) return [{ txt: 'Cramer solo vale para sistemas cuadrados; abajo va Gauss-Jordan.' }];
  const det = Matrices.determinante(A);
  // The rank decides here, not det === 0: rounding can leave a singular matrix with a tiny
  // determinant, and dividing by it would give meaningless quotients. In that case the step shows
  // ≈ 0 and ruido tells the number that came out.
  const nulo = rA < n;
  const valor = nulo ? (det === 0 ? '0' : '\\approx 0') : exacto(det);
  const ruido =
    det === 0 ? '' : ` (en coma flotante sale ${cif(det, 3)}, ruido de redondeo: el rango de A es ${rA} < ${n})`;
  const pasos: PasoLab[] = [
    {
      tex: `\\det A = ${dtex(A)} = ${valor}`,
      nota: nulo
        ? `Determinante cero${ruido}: Cramer no decide (infinitas o ninguna); abajo va Gauss-Jordan.`
        : 'Cramer: cada incógnita es un cociente de determinantes.',
    },
  ];
  if (nulo) return pasos;
  const cocientes = nombres.map((nombre, j): PasoLab => {
    // Column j is replaced in a copy, so A is intact for the next unknown. With A = [[2, 1], [1,
    // 3]] and b = (5, 10), det A = 5, det A1 = 5 and det A2 = 15, hence x = 1 and y = 3.
    const Aj = A.map((f, i) => f.map((x, c) => (c === j ? b[i]! : x)));
    const dj = Matrices.determinante(Aj);
    return {
      tex: `${nombre} = \\frac{\\det A_{${j + 1}}}{\\det A} = \\frac{${dtex(Aj)}}{${exacto(det)}} = \\frac{${exacto(dj)}}{${exacto(det)}} = ${exacto(dj / det)}`,
      nota: `A${j + 1}: la columna ${j + 1} sustituida por b.`,
    };
  });
  return [...pasos, ...cocientes];
}

/** «2x − y = 5» in plain text. */
function ecuacion([p, q]: readonly number[], b: number): string {
  const termino = (x: number, v: string): string =>
    x === 0 ? '' : `${x < 0 ? ' − ' : ' + '}${Math.abs(x) === 1 ? '' : llano(Math.abs(x), 6)}${v}`;
  // termino puts a spaced sign before each term, so the first one needs trimming: (−1, 1) gives «
  // − x + y», which becomes «−x + y». With both coefficients zero nothing is left, and the next
  // line writes 0.
  const izquierda = (termino(p!, 'x') + termino(q!, 'y')).replace(/^ \+ /, '').replace(/^ − /, '−');
  return `${izquierda || '0'} = ${cif(b, 6)}`;
}

/** How much further than the window a line goes: the window may be moved. */
const DE_MAS = 4;

function rectas(A: Matriz, b: readonly number[], s: Solucion, T: Colores): Partial<ResultadoLab> {
  const ext = alcanceDe(A, b, s, 1.6);
  const L = DE_MAS * ext;
  const tintas = [T.a, T.b, T.c, T.d];
  const objetos = A.flatMap(([p, q], i): ObjetoPlano[] => {
    const estilo = { grosor: 2.2, encuadrar: false, nombre: ecuacion(A[i]!, b[i]!) };
    const una = (de: [number, number], a: [number, number]): ObjetoPlano[] => [
      linea(`e${i}`, [de, a], tintas[i % 4]!, estilo),
    ];
    // The threshold follows the larger coefficient of the row, so multiplying an equation by a
    // constant does not change whether its line counts as vertical.
    const talla = 1e-12 * Math.max(Math.abs(p!), Math.abs(q!));
    if (Math.abs(q!) > talla) return una([-L, (b[i]! + p! * L) / q!], [L, (b[i]! - p! * L) / q!]);
    // Here q is negligible, so the line is x = b/p, drawn from bottom to top. A row with both
    // coefficients zero is no line, and flatMap drops its empty list.
    return p ? una([b[i]! / p, -L], [b[i]! / p, L]) : [];
  });
  if (s.tipo === 'unica') {
    const [x, y] = s.x as [number, number];
    objetos.push(
      puntos('sol', [[x, y]], T.d, { radio: 6, nombre: 'solución', leyenda: false }),
      texto('ts', [x, y], `(${cif(x, 4)}, ${cif(y, 4)})`, T.d),
    );
  }
  return { objetos, vista: { x0: -ext, x1: ext, y0: -ext, y1: ext } };
}

function dibujo(A: Matriz, b: readonly number[], s: Solucion, T: Colores): Partial<ResultadoLab> {
  const n = A[0]!.length;
  if (n === 2) return rectas(A, b, s, T);
  return {
    vista: { x0: -5, x1: 5, y0: -5, y1: 5 },
    aviso:
      n === 3
        ? 'Con tres incógnitas, la pestaña «Sistema 3×3» dibuja los planos.'
        : 'El dibujo solo está para dos incógnitas (rectas en el plano).',
  };
}

/** A system with its ranks, its solutions and every row operation. */
function resuelve(lab: AlgebraLab, A: Matriz, b: readonly number[]): ResultadoLab & { s: Solucion } {
  // Checked before Ab is built: a shorter b would put undefined into the augmented matrix, and the
  // b[i]! below would hide it from the type checker.
  if (b.length !== A.length) {
    throw new Error(`b tiene ${b.length} valores y A tiene ${A.length} filas: debe haber un término por ecuación.`);
  }
  const n = A[0]!.length;
  const nombres = incognitas(n);
  const Ab = A.map((f, i) => [...f, b[i]!]);
  const s = Matrices.resolver(A, b);
  const [rA, rAb] = [Matrices.rango(A), Matrices.rango(Ab)];
  const grande = Math.max(A.length, n) > MAX_PASOS;
  // maxCol is n although Ab has n + 1 columns, because the last one holds b and belongs to no
  // unknown. For a system above MAX_PASOS no operations are asked for, but R is still shown.
  const { R, pasos } = Matrices.rref(Ab, { pivoteo: pivoteoDe(lab), maxCol: n, pasos: !grande });
  return {
    s,
    resultados: [
      { rot: 'ecuaciones · incógnitas', txt: `${A.length} · ${n}` },
      { rot: 'rango A · rango [A|b]', txt: `${rA} · ${rAb}` },
      ...solucion(s, nombres),
    ],
    aviso: grande ? SIN_PASOS : undefined,
    pasos: [
      {
        tex: `[A \\mid b] = ${mtex(Ab, true)}`,
        nota: 'La matriz ampliada: los coeficientes y, a la derecha, los términos independientes.',
      },
      ...forma(s, nombres),
      { txt: rouche(rA, rAb, n) },
      ...(lab.val('smet') === 'cramer' ? cramer(A, b, nombres, rA) : []),
      ...pasos.map((p, i) => ({ tex: opTex(i + 1, p) + mtex(p.matriz, true) })),
      {
        tex: `\\operatorname{rref}[A \\mid b] = ${mtex(R, true)}`,
        nota: comoSeLee(rA, rAb, n),
      },
    ],
  };
}

export function sistema(lab: AlgebraLab, T: Colores): ResultadoLab {
  const [A, b] = [leeMatriz(lab, 'SA'), leeVector(lab, 'Sb')];
  const { s, aviso, ...r } = resuelve(lab, A, b);
  const suyo = dibujo(A, b, s, T);
  // suyo may bring a notice of its own, so the joined one has to come after both spreads or it
  // would be overwritten.
  return {
    ...r,
    ...suyo,
    opcionesPlano: PLANO,
    aviso: junta(suyo.aviso, aviso) || undefined,
  };
}

export function sistema3(lab: AlgebraLab, T: Colores): ResultadoLab {
  const [A, b] = [leeMatriz(lab, 'S3A'), leeVector(lab, 'S3b')];
  // Only the columns are checked: any number of equations in three unknowns may pass.
  const n = A[0]!.length;
  if (n !== 3) {
    throw new Error(`Esta pestaña es para tres incógnitas (A con tres columnas); para ${n} usa «Sistema Ax = b».`);
  }
  const { s, ...r } = resuelve(lab, A, b);
  return { ...r, escena3d: planos(A, b, s, T) };
}
