import { conPunto } from '../../core/comun/bloque';
import { calcula } from '../../core/evaluador/calcula';
import { conSusVueltas } from '../../core/evaluador/como-formula';
import { type Ambito, type Aviso, type Contexto, capa } from '../../core/evaluador/contexto';
import { evaluate, MAX_GASTO } from '../../core/evaluador/despacho';
import { aplicaUnidad } from '../../core/evaluador/destino';
import { cifrasDeMatriz, muestra } from '../../core/evaluador/muestra';
import { type Celda, isComplex, isFn, isMatrix, isQuantity, Matrix, type Valor } from '../../core/evaluador/valores';
import type { Respuesta } from '../../core/grafo/tipos';
import type { Nodo } from '../../core/lenguaje/tipos';
import {
  avisoDeEscritura,
  avisosDeLectura,
  compruebaLlamadas,
  type Hoja,
  lecturasDe,
  leeMedidas,
} from '../../math/formulas/lectura-llana';
import { coeficientes } from './datos';
import type { DatosMatriz, ExtraMatriz } from './tipos';

/** Node evaluations that one matrix may spend: it is computed again while somebody types. */
const PRESUPUESTO = 2e6;
const SIG = 6;

/** A cell's place, as messages name it. */
export const posicion = (i: number, j: number): string => `(${i + 1}, ${j + 1})`;

const motivo = (error: unknown): string => {
  if (!(error instanceof Error)) return String(error);
  if (error.name !== 'NecesitaSimbolico') return error.message;
  return 'esto lo responde el motor simbólico, y la matriz solo calcula con números.';
};

/** The value that a text has where the matrix stands. Throws a sentence when it has none. */
export function valorDe(texto: string, ambito: Ambito | null, ctx: Contexto, hoja: Hoja): Valor {
  const s = leeMedidas(texto, ambito, hoja);
  if (s.type !== 'eval') throw new Error('escribe solo un valor o una expresión, sin «:=».');
  compruebaLlamadas(texto, [], hoja);
  const valor = conSusVueltas(calcula(s.expr, ambito, ctx), s.expr, ambito, ctx, s.unit);
  return s.unit ? aplicaUnidad(valor, s.unit, ambito, ctx) : valor;
}

const clase = (v: Valor): string => (isMatrix(v) ? 'una matriz' : isFn(v) ? 'una función' : 'ese valor');

function celda(texto: string, ambito: Ambito | null, ctx: Contexto, hoja: Hoja): Celda {
  const v = valorDe(texto, ambito, ctx, hoja);
  if (isQuantity(v) || isComplex(v)) return v;
  throw new Error(`debe ser un número, una magnitud o un número complejo, no ${clase(v)}.`);
}

/** The names that the cells read of their sheet. */
export const lecturas = ({ cells }: Pick<DatosMatriz, 'cells'>, hoja: Hoja): ReturnType<typeof lecturasDe> =>
  lecturasDe(
    cells.flat().flatMap((t) => (t.trim() ? [[t, []] as const] : [])),
    hoja,
  );

function deVacias(vacias: readonly string[], total: number): string {
  if (vacias.length === total) {
    return 'Escribe los números de la matriz. Si prefieres, la varita la rellena de golpe: ceros, identidad, al azar…';
  }
  if (vacias.length === 1) return `La celda ${vacias[0]} está vacía: escribe un número o una expresión.`;
  return `Hay ${vacias.length} celdas vacías (la primera, la ${vacias[0]}). Escríbelas o usa la varita para rellenar de golpe: ceros, identidad, al azar…`;
}

const ABRE = '\\begin{bmatrix}';
const CIERRA = '\\end{bmatrix}';

/** A matrix with a bar behind its first k columns of n. One that carries more than its cells stays as it is. */
function latexAmpliada(latex: string, k: number, n: number): string {
  if (!(k < n) || !latex.startsWith(ABRE) || !latex.endsWith(CIERRA)) return latex;
  const filas = latex.slice(ABRE.length, -CIERRA.length);
  return `\\left[\\begin{array}{${'c'.repeat(k)}|${'c'.repeat(n - k)}}${filas}\\end{array}\\right]`;
}

/** Written numbers are shown with the digits that it takes to see which matrix it is. */
function cifras(m: Matrix, cells: readonly string[][], sig: number): number {
  const escritos = cells.every((f) => f.every((t) => conPunto([t.trim()])));
  return escritos ? cifrasDeMatriz(m, sig).sig : sig;
}

type DeRadianes = (expr: Nodo) => string | undefined;

/** What the first cell says that has an angle which may be meant in degrees. */
function enCeldas(cells: readonly string[][], ambito: Ambito | null, hoja: Hoja, dice: DeRadianes): string | undefined {
  for (const texto of cells.flat()) {
    try {
      const s = leeMedidas(texto, ambito, hoja);
      const suyo = s.type === 'eval' ? dice(s.expr) : undefined;
      if (suyo) return suyo;
    } catch {
      // the cell itself says what is wrong with it
    }
  }
  return undefined;
}

/** The matrix, or which cell fails and why. `enRadianes` tells of an angle that may be meant in degrees. */
export function evaluar(
  m: DatosMatriz,
  ambito: Ambito | null,
  contexto: Contexto,
  hoja: Hoja,
  enRadianes: DeRadianes = () => undefined,
): Respuesta {
  // One depth below the top, where the count of the work goes on from cell to cell.
  const avisos: Aviso[] = [];
  const ctx: Contexto = { ...contexto, depth: 1, textoEn: 2, gasto: { n: MAX_GASTO - PRESUPUESTO }, avisos };
  const vacias: string[] = [];
  let fallo: string | null = null;
  const celdas: (string | null)[][] = [];
  const datos = m.cells.map((fila, i) => {
    const suyas: (string | null)[] = [];
    celdas.push(suyas);
    return fila.map((texto, j) => {
      let mal: string | null = null;
      let valor: Celda | null = null;
      if (!texto.trim()) {
        vacias.push(posicion(i, j));
        mal = 'vacía';
      } else {
        try {
          valor = celda(texto, ambito, ctx, hoja);
        } catch (error) {
          mal = motivo(error);
          fallo ??= `Celda ${posicion(i, j)}: ${mal}`;
        }
      }
      suyas.push(mal);
      return valor;
    });
  });
  const unidades = avisosDeLectura(avisos, m.cells.flat().join(' ; '));
  // more often than the speed of light, a c in a matrix is a letter that lacks its value
  const constante = avisos.find(({ clave }) => clave.startsWith('constante:'))?.texto;
  const escrita = m.cells.flat().map(avisoDeEscritura).find(Boolean);
  const todas = [enCeldas(m.cells, ambito, hoja, enRadianes), ...unidades, constante, escrita].filter(Boolean);
  const lectura = todas.join(' ') || undefined;
  const extra: ExtraMatriz = { celdas, reciennacida: vacias.length === m.rows * m.cols, lectura };
  const error = fallo ?? (vacias.length > 0 ? deVacias(vacias, m.rows * m.cols) : null);
  if (error) return { error, extra };
  const value = new Matrix(datos as Celda[][]);
  const { latex, texto } = muestra(value, { ...contexto, sig: cifras(value, m.cells, contexto.sig ?? SIG) });
  return { value, display: { latex: latexAmpliada(latex, coeficientes(m), m.cols), texto }, extra };
}

const INTERNO = '__M';

/** What the sheet's own function gives for a matrix; null when it refuses. */
export function funcionDe(nombre: 'det' | 'tr' | 'rank', m: Matrix, sig = SIG): Valor | null {
  try {
    const llamada = { type: 'call', name: nombre, args: [{ type: 'id', name: INTERNO }] } as const;
    return evaluate({ ...llamada, args: [...llamada.args] }, capa(null, INTERNO, m), { sig });
  } catch {
    return null;
  }
}
