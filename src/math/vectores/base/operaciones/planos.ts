/*
 * Answers four questions about vectors, points and planes: linear independence, coordinates in a
 * basis, the plane through three points, and where a line crosses a plane. The exported functions
 * share one path: check the argument count, read the arguments through comoVector, let an imported
 * helper decide the numerical question, then return the figures with a readable line and the steps
 * for the board. A degenerate case reaches them as null or as a string and is thrown as an Error,
 * except in independencia, where dependence is itself an answer. Notices about the input go into
 * the caller's avisos list.
 */
import { sinRuido } from '../../../../core/numerico/ruido';
import { mayor, modulo, R3 } from '../aritmetica';
import { coordenadas, dependencia, determinante } from '../combina';
import { punto as dot, porK, resta, suma } from '../cuentas';
import { sumaDim, unidadDe } from '../dimension';
import { conU, num, tex, vTex } from '../escribe';
import { nombreUnidad } from '../expresion/unidad';
import { rotuloTex } from '../nombre';
import { corta, enteros, normalDe } from '../planos';
import type { LecturaVector, PasoOperacion } from '../tipos';
import { type Argumento, comoEscalar, comoVector, igualaN, nombres, type OpcionesOperacion } from './argumentos';
import { enU, type Salida } from './resultado';

type Args = readonly Argumento[];

/**
 * Writes a linear combination in TeX. Zero coefficients drop out and 1 or −1 leaves only its sign;
 * coefficients 2, −1, 0 on a, b, c first join as "2\,a + -b", and the final replacement makes that
 * "2\,a - b".
 */
function sumaTex(coefs: readonly number[], noms: readonly string[]): string {
  const terminos = coefs.flatMap((c, i) => {
    if (c === 0) return [];
    const v = rotuloTex(noms[i]!);
    return Math.abs(c) === 1 ? `${c < 0 ? '-' : ''}${v}` : `${tex(c)}\\,${v}`;
  });
  return terminos.join(' + ').replaceAll('+ -', '- ');
}

export interface ResultadoIndependencia extends Salida {
  rango: number;
  independientes: boolean;
  resultado: boolean;
  /** Independent, and as many as components. */
  base: boolean;
  /**
   * Present only when dependencia gives a determinant; otherwise the steps speak of the rank
   * alone.
   */
  det?: number;
  /**
   * Coefficients of a combination that gives the null vector, in the order of the arguments.
   */
  relacion?: number[];
}

export function independencia(args: Args, op: OpcionesOperacion, avisos: string[]): ResultadoIndependencia {
  if (!args.length) throw new Error('La independencia lineal pide al menos un vector.');
  const k = args.length;
  const noms = nombres(op, k);
  const leidos = args.map((a, i) => comoVector(a, op, noms[i]));
  const vs = igualaN(leidos, noms, avisos);
  // The first vector's n stands for the whole list, which relies on igualaN having run first.
  const n = vs[0]!.n;
  const { rango, relacion, det: D } = dependencia(vs.map((v) => v.comps));
  // Three vectors of the plane have rank 2 at most, so k = 3 can't pass. Two independent vectors
  // in space do pass here, but with k = 2 and n = 3 they are no basis.
  const independientes = rango === k;
  const base = independientes && k === n;
  const verdad = independientes ? 'linealmente independientes' : 'linealmente dependientes';
  const pasos: PasoOperacion[] = [
    {
      titulo: 'Paso 0',
      txt: 'Son independientes si ninguno se puede escribir con los demás; con tantos vectores como componentes, eso es lo mismo que det ≠ 0.',
    },
    D === null
      ? { titulo: 'El rango', txt: `Rango ${rango} de ${k} vectores.` }
      : { titulo: 'El determinante', tex: `\\det = ${tex(D)}` },
  ];
  if (relacion) {
    pasos.push({
      titulo: 'La relación',
      tex: `${sumaTex(relacion, noms)} = \\vec{0}`,
      nota: 'La comprobación: sustituya las componentes y sume.',
    });
  }
  // D is compared with null and not tested for truth, because a determinant of 0 is a real answer
  // and must still reach det.
  return {
    rango,
    independientes,
    resultado: independientes,
    base,
    ...(D !== null && { det: D }),
    ...(relacion && { relacion }),
    legible: base ? `${verdad}: forman una base` : verdad,
    pasos,
  };
}

export interface ResultadoBase extends Salida {
  resultado: number[];
  /**
   * The same array as resultado, in SI; valores holds these numbers in the units of unidades.
   */
  coordenadas: number[];
  unidades: string[];
  valores: number[];
}

/** The coordinates of a vector in a basis. */
export function base(args: Args, op: OpcionesOperacion, avisos: string[]): ResultadoBase {
  if (args.length < 3) {
    throw new Error('El cambio de base necesita el vector y los vectores de la base: v, b₁, b₂ (y b₃ en el espacio).');
  }
  // Position 0 is the vector itself, so the index of each basis vector already matches its
  // subscript: b_1, b_2, b_3.
  const noms = args.map((_, i) => op.nombres?.[i] || (i ? `b_${i}` : 'v'));
  const leidos = args.map((a, i) => comoVector(a, op, noms[i]));
  const [v, ...bs] = igualaN(leidos, noms, avisos) as [LecturaVector, ...LecturaVector[]];
  // The count is checked against v.n after igualaN, so a vector of space with only two basis
  // vectors stops here and never reaches the linear system.
  if (bs.length !== v.n) {
    const donde = v.n === 2 ? 'plano' : 'espacio';
    throw new Error(`Una base del ${donde} tiene ${v.n} vectores, y llegaron ${bs.length}.`);
  }
  const columnas = bs.map((b) => b.comps);
  const coords = coordenadas(columnas, v.comps);
  if (!coords) {
    throw new Error(
      'Esos vectores no forman una base: su determinante es cero (son paralelos o coplanares), así que no todo vector se puede escribir con ellos.',
    );
  }
  // Each coordinate times its basis vector must give back v, so its dimension is that of v minus
  // that of b: newtons over a basis in metres give coordinates in N/m.
  const unidades = bs.map((b) => nombreUnidad(1, sumaDim(v.dim, b.dim, -1), null));
  const valores = coords.map((c, j) => enU(c, unidadDe(unidades[j]!)));
  const legible = `(${valores.map((x, j) => conU(x, unidades[j]!)).join('; ')})`;
  // One row per component, with the basis vectors in columns and v last, all as they were written
  // and not in SI.
  const filas = v.valores.map((x, i) => [...bs.map((b) => tex(b.valores[i])), tex(x)].join(' & '));
  // Rebuilds v from the SI coordinates and columns, then returns to v's own unit. For v = (5, 1)
  // on (1, 1) and (1, −1) the coordinates are 3 and 2, and 3 + 2 = 5, 3 − 2 = 1.
  const total = suma(...columnas.map((c, j) => porK(coords[j]!, c))).map((x) => enU(x, v.unit));
  return {
    resultado: coords,
    coordenadas: coords,
    unidades,
    valores,
    legible,
    pasos: [
      {
        titulo: 'Paso 0',
        txt: `Se buscan los números c que hacen ${noms[0]} = ${bs.map((_, j) => `c${j + 1}·${noms[j + 1]}`).join(' + ')}: un sistema de ${v.n} ecuaciones.`,
      },
      {
        titulo: 'El sistema',
        tex: `\\left(\\begin{array}{${'r'.repeat(v.n)}|r} ${filas.join(' \\\\ ')} \\end{array}\\right)`,
        nota: `Los vectores de la base van en columnas; det = ${num(determinante(columnas))} ≠ 0, así que la solución es única.`,
      },
      { titulo: 'Las coordenadas', txt: legible },
      {
        titulo: 'Comprobación',
        tex: `${bs.map((b, j) => `(${tex(valores[j])})\\,${vTex(b.valores)}`).join(' + ')} = ${vTex(total)}`,
      },
    ],
  };
}

/** "2x − 3y + z = 5". What is negligible beside the largest coefficient is left out. */
function ecuacionPlano(n: readonly number[], d: number): string {
  const poco = 1e-15 * mayor(n);
  let lado = '';
  for (const [i, c] of n.entries()) {
    const talla = Math.abs(c);
    if (talla <= poco) continue;
    // The first term that is written carries its sign without spaces, whichever axis it belongs
    // to: n = (0, −1, 2) with d = 4 gives "−y + 2z = 4".
    const signo = lado ? (c < 0 ? ' − ' : ' + ') : c < 0 ? '−' : '';
    lado += `${signo}${Math.abs(talla - 1) < 1e-15 ? '' : num(talla)}${'xyz'[i]}`;
  }
  return `${lado || '0'} = ${num(d)}`;
}

const punto3 = (a: Argumento | undefined, op: OpcionesOperacion, quien: string): number[] =>
  R3(comoVector(a, op, quien).comps);

export interface ResultadoPlano extends Salida {
  /**
   * The normal as the cross product gives it, with its matching d; normalSimple and dSimple
   * describe the same plane in whole numbers when enteros finds them.
   */
  resultado: { normal: number[]; d: number };
  normal: number[];
  d: number;
  normalSimple: number[];
  dSimple: number;
}

/** The plane through three points. */
export function plano(args: Args, op: OpcionesOperacion): ResultadoPlano {
  if (args.length !== 3) throw new Error('El plano se da con tres puntos.');
  const [p, q, r] = args.map((a, i) => punto3(a, op, `el punto ${i + 1}`)) as [number[], number[], number[]];
  const normal = normalDe([p, q, r]);
  if (!normal) {
    throw new Error('Los tres puntos están en una recta: por ellos pasan infinitos planos.');
  }
  // The product |n|·|p| is the largest value n·p can have, so it is the scale against which a
  // remainder counts as rounding. Adding 0 turns −0 into 0. For (1, 0, 0), (0, 1, 0), (0, 0, 1)
  // the normal is (1, 1, 1) and d = 1.
  const d = sinRuido(dot(normal, p), modulo(normal) * modulo(p)) + 0;
  // The normal and d are simplified together because only a common factor keeps the plane: 2x + 4y
  // + 6z = 8 is x + 2y + 3z = 4. Without a whole-number form the raw values stay.
  const cruda = [...normal, d];
  const [a, b, c, dSimple] = (enteros(cruda) ?? cruda) as [number, number, number, number];
  const ecuacion = ecuacionPlano([a, b, c], dSimple);
  return {
    resultado: { normal, d },
    normal,
    d,
    normalSimple: [a, b, c],
    dSimple,
    legible: ecuacion,
    pasos: [
      {
        titulo: 'Dos vectores del plano',
        tex: `\\vec{u} = ${vTex(resta(q, p))},\\quad \\vec{v} = ${vTex(resta(r, p))}`,
      },
      { titulo: 'La normal', tex: `\\vec{n} = \\vec{u} \\times \\vec{v} = ${vTex(normal)}` },
      { titulo: 'La ecuación', txt: ecuacion, nota: 'n·(r − P₁) = 0, simplificada.' },
    ],
  };
}

/** Where the line P₀ + t·d meets the plane n·r = D. */
export function rectaPlano(
  args: Args,
  op: OpcionesOperacion,
): Salida & { resultado: number[]; punto: number[]; t: number } {
  if (args.length !== 4) {
    throw new Error(
      'La intersección pide el punto y el director de la recta, la normal del plano y su término independiente: P₀, d, n, D.',
    );
  }
  const [p, d, n] = ['P₀', 'd', 'n'].map((quien, i) => punto3(args[i], op, quien)) as [number[], number[], number[]];
  const D = comoEscalar(args[3], op).si;
  // From P₀ = (0, 0, 1) along (1, 1, 1) to the plane with n = (0, 0, 1) and D = 3, t = (3 − 1)/1 =
  // 2 and the point is (2, 2, 3).
  const corte = corta(p, d, n, D);
  // A string means n·d = 0, so no single t exists; its value separates the line lying in the plane
  // from the one that never touches it.
  if (typeof corte === 'string') {
    throw new Error(
      corte === 'dentro'
        ? 'La recta está DENTRO del plano: lo corta en todos sus puntos.'
        : 'La recta es paralela al plano (n·d = 0) y no lo corta.',
    );
  }
  const { t, punto } = corte;
  return {
    resultado: punto,
    punto,
    t,
    legible: `t = ${num(t)}, punto (${punto.map((x) => num(x)).join('; ')})`,
    pasos: [
      {
        titulo: 'Sustituir la recta en el plano',
        tex: `\\vec{n} \\cdot \\left(\\vec{P}_0 + t\\,\\vec{d}\\right) = D \\;\\Rightarrow\\; t = \\frac{D - \\vec{n} \\cdot \\vec{P}_0}{\\vec{n} \\cdot \\vec{d}} = \\frac{${tex(D)} - (${tex(dot(n, p))})}{${tex(dot(n, d))}} = ${tex(t)}`,
      },
      { titulo: 'El punto', tex: `P = ${vTex(punto)}` },
    ],
  };
}
