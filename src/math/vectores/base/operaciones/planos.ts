import { cruz3, det, dot, mayor, modulo, R3, sinRuido } from '../aritmetica';
import { sumaDim, unidadDe } from '../dimension';
import { conU, num, tex, vTex } from '../escribe';
import { nombreUnidad } from '../expresion/unidad';
import { rotuloTex } from '../nombre';
import type { LecturaVector, PasoOperacion } from '../tipos';
import { type Argumento, comoEscalar, comoVector, igualaN, nombres, type OpcionesOperacion } from './argumentos';
import { enU, type Salida } from './resultado';

type Args = readonly Argumento[];
type Matriz = number[][];

/** The whole number that x all but is. A small x is no 0. */
const entero = (x: number, tol: number): number => {
  const r = Math.round(x);
  return r !== 0 && Math.abs(x - r) <= tol * Math.abs(x) ? r : x;
};
const traspuesta = (columnas: readonly (readonly number[])[]): Matriz =>
  columnas[0]!.map((_, i) => columnas.map((c) => c[i]!));

/** Reduced echelon form, with the largest pivot of each column. For columns of about one length. */
export function rref(A: readonly (readonly number[])[]): { M: Matriz; pivotes: number[] } {
  const M = A.map((f) => [...f]);
  const pivotes: number[] = [];
  for (let j = 0; j < (M[0]?.length ?? 0) && pivotes.length < M.length; j++) {
    const r = pivotes.length;
    const p = M.slice(r).reduce((mejor, f, i) => (Math.abs(f[j]!) > Math.abs(M[mejor]![j]!) ? r + i : mejor), r);
    const pivote = M[p]![j]!;
    if (Math.abs(pivote) < 1e-10) continue;
    const fila = M[p]!.map((x) => x / pivote);
    M[p] = M[r]!;
    M[r] = fila;
    for (const [i, f] of M.entries()) {
      const k = f[j]!;
      if (i !== r && k !== 0) M[i] = f.map((x, c) => x - k * fila[c]!);
    }
    pivotes.push(j);
  }
  return { M, pivotes };
}

/** Cramer's rule, by the columns of a matrix whose determinant is not zero. */
export function resuelve(columnas: readonly (readonly number[])[], b: readonly number[]): number[] {
  const D = det(columnas);
  return columnas.map((_, j) => {
    const otras = columnas.map((c, i) => (i === j ? b : c));
    const x = sinRuido(
      det(otras),
      otras.reduce((m, c) => m * modulo(c), 1),
    );
    return entero(x / D, 1e-12);
  });
}

/** One relation among dependent vectors: the first that takes part has the coefficient 1. */
function relacionDe({ M, pivotes }: ReturnType<typeof rref>, modulos: readonly number[]): number[] {
  const libre = modulos.findIndex((_, j) => !pivotes.includes(j));
  const c = modulos.map((_, j) => {
    const i = pivotes.indexOf(j);
    return j === libre ? 1 : i < 0 ? 0 : -M[i]![libre]!;
  });
  // Noise is judged while all vectors have one length.
  const limpios = c.map((x, j) => sinRuido(x, mayor(c)) / (modulos[j] || 1));
  const primero = limpios.find((x) => x !== 0)!;
  return limpios.map((x) => entero(x / primero, 1e-9));
}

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
  det?: number;
  relacion?: number[];
}

export function independencia(args: Args, op: OpcionesOperacion, avisos: string[]): ResultadoIndependencia {
  if (!args.length) throw new Error('La independencia lineal pide al menos un vector.');
  const k = args.length;
  const noms = nombres(op, k);
  const leidos = args.map((a, i) => comoVector(a, op, noms[i]));
  const vs = igualaN(leidos, noms, avisos);
  const n = vs[0]!.n;
  const modulos = vs.map((v) => modulo(v.comps));
  const forma = rref(traspuesta(vs.map((v, j) => v.comps.map((x) => x / (modulos[j] || 1)))));
  const rango = forma.pivotes.length;
  const independientes = rango === k;
  const base = independientes && k === n;
  const escala = modulos.reduce((a, b) => a * (b || 1), 1);
  const determinante = k === n ? sinRuido(det(vs.map((v) => v.comps)), escala) + 0 : undefined;
  const relacion = independientes ? undefined : relacionDe(forma, modulos);
  const verdad = independientes ? 'linealmente independientes' : 'linealmente dependientes';
  const pasos: PasoOperacion[] = [
    {
      titulo: 'Paso 0',
      txt: 'Son independientes si ninguno se puede escribir con los demás; con tantos vectores como componentes, eso es lo mismo que det ≠ 0.',
    },
    determinante === undefined
      ? { titulo: 'El rango', txt: `Rango ${rango} de ${k} vectores.` }
      : { titulo: 'El determinante', tex: `\\det = ${tex(determinante)}` },
  ];
  if (relacion) {
    pasos.push({
      titulo: 'La relación',
      tex: `${sumaTex(relacion, noms)} = \\vec{0}`,
      nota: 'La comprobación: sustituya las componentes y sume.',
    });
  }
  return {
    rango,
    independientes,
    resultado: independientes,
    base,
    ...(determinante !== undefined && { det: determinante }),
    ...(relacion && { relacion }),
    legible: base ? `${verdad}: forman una base` : verdad,
    pasos,
  };
}

export interface ResultadoBase extends Salida {
  resultado: number[];
  coordenadas: number[];
  unidades: string[];
  valores: number[];
}

/** The coordinates of a vector in a basis. */
export function base(args: Args, op: OpcionesOperacion, avisos: string[]): ResultadoBase {
  if (args.length < 3) {
    throw new Error('El cambio de base necesita el vector y los vectores de la base: v, b₁, b₂ (y b₃ en el espacio).');
  }
  const noms = args.map((_, i) => op.nombres?.[i] || (i ? `b_${i}` : 'v'));
  const leidos = args.map((a, i) => comoVector(a, op, noms[i]));
  const [v, ...bs] = igualaN(leidos, noms, avisos) as [LecturaVector, ...LecturaVector[]];
  if (bs.length !== v.n) {
    const donde = v.n === 2 ? 'plano' : 'espacio';
    throw new Error(`Una base del ${donde} tiene ${v.n} vectores, y llegaron ${bs.length}.`);
  }
  const columnas = bs.map((b) => b.comps);
  const escala = columnas.reduce((m, c) => m * (modulo(c) || 1), 1);
  const D = sinRuido(det(columnas), escala);
  if (D === 0) {
    throw new Error(
      'Esos vectores no forman una base: su determinante es cero (son paralelos o coplanares), así que no todo vector se puede escribir con ellos.',
    );
  }
  const coordenadas = resuelve(columnas, v.comps);
  const unidades = bs.map((b) => nombreUnidad(1, sumaDim(v.dim, b.dim, -1), null));
  const valores = coordenadas.map((c, j) => enU(c, unidadDe(unidades[j]!)));
  const legible = `(${valores.map((x, j) => conU(x, unidades[j]!)).join('; ')})`;
  const filas = v.valores.map((x, i) => [...bs.map((b) => tex(b.valores[i])), tex(x)].join(' & '));
  const total = v.comps.map((_, i) => {
    const terminos = columnas.map((c, j) => coordenadas[j]! * c[i]!);
    return enU(
      sinRuido(
        terminos.reduce((a, b) => a + b),
        mayor(terminos),
      ),
      v.unit,
    );
  });
  return {
    resultado: coordenadas,
    coordenadas,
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
        nota: `Los vectores de la base van en columnas; det = ${num(D)} ≠ 0, así que la solución es única.`,
      },
      { titulo: 'Las coordenadas', txt: legible },
      {
        titulo: 'Comprobación',
        tex: `${bs.map((b, j) => `(${tex(valores[j])})\\,${vTex(b.valores)}`).join(' + ')} = ${vTex(total)}`,
      },
    ],
  };
}

const mcd = (a: number, b: number): number => (b ? mcd(b, a % b) : a);

/** "2x − 3y + z = 5". What is negligible beside the largest coefficient is left out. */
export function ecuacionPlano(n: readonly number[], d: number): string {
  const poco = 1e-15 * mayor(n);
  let lado = '';
  for (const [i, c] of n.entries()) {
    const talla = Math.abs(c);
    if (talla <= poco) continue;
    const signo = lado ? (c < 0 ? ' − ' : ' + ') : c < 0 ? '−' : '';
    lado += `${signo}${Math.abs(talla - 1) < 1e-15 ? '' : num(talla)}${'xyz'[i]}`;
  }
  return `${lado || '0'} = ${num(d)}`;
}

const punto3 = (a: Argumento | undefined, op: OpcionesOperacion, quien: string): number[] =>
  R3(comoVector(a, op, quien).comps);

/** Whole coefficients without a common factor, where they are whole. */
function simplifica(coefs: readonly number[]): number[] {
  const enteros = coefs.map(Math.round);
  if (mayor(coefs) < 0.5 || coefs.some((c, i) => Math.abs(c - enteros[i]!) > 1e-9)) return [...coefs];
  const g = enteros.map(Math.abs).reduce(mcd) || 1;
  return enteros.map((c) => c / g + 0);
}

export interface ResultadoPlano extends Salida {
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
  const [u, v] = [q, r].map((x) => x.map((c, i) => c - p[i]!)) as [number[], number[]];
  const escala = modulo(u) * modulo(v);
  const normal = cruz3(u, v).map((x) => sinRuido(x, escala) + 0);
  if (modulo(normal) <= 1e-12 * escala) {
    throw new Error('Los tres puntos están en una recta: por ellos pasan infinitos planos.');
  }
  const d = sinRuido(dot(normal, p), modulo(normal) * modulo(p)) + 0;
  const [a, b, c, dSimple] = simplifica([...normal, d]) as [number, number, number, number];
  const ecuacion = ecuacionPlano([a, b, c], dSimple);
  return {
    resultado: { normal, d },
    normal,
    d,
    normalSimple: [a, b, c],
    dSimple,
    legible: ecuacion,
    pasos: [
      { titulo: 'Dos vectores del plano', tex: `\\vec{u} = ${vTex(u)},\\quad \\vec{v} = ${vTex(v)}` },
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
  const [nd, np] = [dot(n, d), dot(n, p)];
  if (Math.abs(nd) <= 1e-12 * modulo(n) * modulo(d)) {
    const dentro = Math.abs(np - D) <= 1e-12 * Math.max(Math.abs(D), modulo(n) * modulo(p));
    throw new Error(
      dentro
        ? 'La recta está DENTRO del plano: lo corta en todos sus puntos.'
        : 'La recta es paralela al plano (n·d = 0) y no lo corta.',
    );
  }
  const t = sinRuido(D - np, Math.max(Math.abs(D), Math.abs(np))) / nd + 0;
  const punto = p.map((x, i) => sinRuido(x + t * d[i]!, Math.max(Math.abs(x), Math.abs(t * d[i]!))) + 0);
  return {
    resultado: punto,
    punto,
    t,
    legible: `t = ${num(t)}, punto (${punto.map((x) => num(x)).join('; ')})`,
    pasos: [
      {
        titulo: 'Sustituir la recta en el plano',
        tex: `\\vec{n} \\cdot \\left(\\vec{P}_0 + t\\,\\vec{d}\\right) = D \\;\\Rightarrow\\; t = \\frac{D - \\vec{n} \\cdot \\vec{P}_0}{\\vec{n} \\cdot \\vec{d}} = \\frac{${tex(D)} - (${tex(np)})}{${tex(nd)}} = ${tex(t)}`,
      },
      { titulo: 'El punto', tex: `P = ${vTex(punto)}` },
    ],
  };
}
