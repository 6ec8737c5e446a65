import { isMatrix, type Valor } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { buscadaDeNuevo } from '../formula/incognita';
import { escribeNodo } from '../texto/aPython';
import { nombrePy } from '../texto/nombres';
import { type Lugar, miraHoja, preparaExpresion } from '../texto/prepara';
import type { Decision } from '../tipos';
import { pela } from './derivadas';

type Busca = (nombre: string) => Valor | undefined;
/** Rows and columns; a number has none. */
type Talla = readonly [filas: number, columnas: number] | 'numero';

const id = (name: string): Nodo => ({ type: 'id', name });
const esMatriz = (v: Valor | undefined): boolean => v !== undefined && isMatrix(v);

/** AX below a matrix A is A·X. */
function separa(n: Nodo, valorDe: Busca): Nodo {
  if (n.type !== 'id' || n.unitHint || valorDe(n.name) !== undefined) return conHijos(n, (h) => separa(h, valorDe));
  const letras = letrasDe(n.name);
  if (!letras?.some((l) => esMatriz(valorDe(l)))) return n;
  return letras.map(id).reduce((left, right) => ({ type: 'bin', op: '*', left, right, implicit: true }));
}

/** How large an expression is when its unknown is of that size; null when its parts don't fit. */
function tallaDe(nodo: Nodo, mide: (nombre: string) => Talla): Talla | null {
  const n = pela(nodo);
  if (n.type === 'num') return 'numero';
  if (n.type === 'id') return mide(n.name);
  if (n.type === 'neg') return tallaDe(n.arg, mide);
  if (n.type === 'matrix') return n.rows.length === 1 ? [n.rows[0]!.length, 1] : [n.rows.length, n.rows[0]!.length];
  if (n.type === 'pow') {
    const base = tallaDe(n.base, mide);
    return base && (base === 'numero' || base[0] === base[1]) ? base : null;
  }
  if (n.type !== 'bin') return null;
  const [a, b] = [tallaDe(n.left, mide), tallaDe(n.right, mide)];
  if (!a || !b) return null;
  if (n.op === '+' || n.op === '-') return String(a) === String(b) ? a : null;
  if (n.op === '/') return b === 'numero' ? a : null;
  if (n.op !== '*') return null;
  if (a === 'numero' || b === 'numero') return a === 'numero' ? b : a;
  return a[1] === b[0] ? [a[0], b[1]] : null;
}

/** The sizes of the matrices in an equation, and the names without a value outside of them: what is looked for. */
function piezas(ecuacion: Nodo, valorDe: Busca): { medidas: number[]; libres: string[] } {
  const medidas = new Set<number>();
  const libres = new Set<string>();
  recorre(ecuacion, (n) => {
    if (n.type === 'matrix') {
      for (const m of [n.rows.length, n.rows[0]!.length]) medidas.add(m);
      return [];
    }
    if (n.type !== 'id' || n.unitHint) return undefined;
    const v = valorDe(n.name);
    if (v === undefined) libres.add(n.name);
    else if (isMatrix(v)) for (const m of [v.rows, v.cols]) medidas.add(m);
    return undefined;
  });
  return { medidas: [...medidas], libres: [...libres] };
}

/** The X of AX = B where the sheet has a value for each letter: an older exercise had one too. */
function otraVez(ecuacion: Nodo, valorDe: Busca): string | undefined {
  const { libres } = piezas(ecuacion, valorDe);
  const [X, otra] = [...nombresLibres(ecuacion).letras].filter((n) => /^[XYZ]$/.test(n) && esMatriz(valorDe(n)));
  return libres.length === 0 && !otra ? X : undefined;
}

/**
 * A·X + B = C, with one unknown that has to be a matrix: its cells are the unknowns of a system. `pedida`: what stands
 * behind the arrow.
 */
export function tareaEcuacionMatricial(escrita: NodoCmp, sitio: Lugar, pedida?: string): Decision | null {
  const deLaHoja = miraHoja(sitio);
  const buscada = pedida ?? otraVez(separa(escrita, deLaHoja), deLaHoja);
  const valorDe: Busca = (n) => (n === buscada ? undefined : deLaHoja(n));
  const ecuacion = separa(escrita, valorDe) as NodoCmp;
  const { medidas, libres } = piezas(ecuacion, valorDe);
  const [X, otra] = libres;
  if (!X || otra || medidas.length === 0) return null;
  const tallas = medidas.flatMap((f) => medidas.map((c): Talla => [f, c]));
  const cuadra = (t: Talla): boolean => {
    const mide = (n: string): Talla => {
      const v = n === X ? undefined : valorDe(n);
      return n === X ? t : v && isMatrix(v) ? [v.rows, v.cols] : 'numero';
    };
    const lados = [ecuacion.left, ecuacion.right].map((l) => tallaDe(l, mide));
    return !!lados[0] && lados[0] !== 'numero' && String(lados[0]) === String(lados[1]);
  };
  // u = k·v: a small letter is a number where it can be one
  if (/^\p{Ll}/u.test(X) && cuadra('numero')) return null;
  const talla = tallas.find(cuadra);
  if (!talla || talla === 'numero' || talla[1] === 1) return null;
  const celda = (f: number, c: number): string => `${X}_${f + 1}${c + 1}`;
  const celdas = Array.from({ length: talla[0] }, (_, f) => Array.from({ length: talla[1] }, (_v, c) => celda(f, c)));
  const enCeldas = (n: Nodo): Nodo =>
    n.type === 'id' && n.name === X
      ? { type: 'matrix', rows: celdas.map((fila) => fila.map(id)) }
      : conHijos(n, enCeldas);
  const nodo = enCeldas(ecuacion);
  return {
    tarea: {
      operacion: 'ecuacion_matricial',
      expresion: escribeNodo(nodo, preparaExpresion(nodo, sitio)),
      variable: nombrePy(X),
      celdas: celdas.map((fila) => fila.map(nombrePy).join(' ')).join('\n'),
    },
    ...(!pedida && buscada && { lecturas: [buscadaDeNuevo(buscada)] }),
  };
}
