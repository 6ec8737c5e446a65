import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { type Complejo, complejo, modulo } from '../../../core/numerico/complejo';
import { cuadro } from '../../vectores/hoja/piezas';
import { type Expr, esNulo } from '../ecuaciones/expresion';
import type { Fila, Sistema } from '../ecuaciones/tipos';
import { type Contexto, exprTex, filaTex, matrizTex, productoTex } from './escribe';
import { con, escalar, leeNombre, type Nombre, tex } from './nombre';
import type { Nombres } from './nombres';
import { define, porFilas, unidadPara } from './piezas';

/** The words of each method. */
const METODO = {
  nodos: {
    titulo: 'Ecuaciones de nodos',
    regla:
      'En cada nodo, la suma de las corrientes que SALEN es cero (ley de corrientes de Kirchhoff, LCK); la corriente de cada impedancia es la tensión entre sus extremos dividida por ella.',
    letra: 'n',
    matriz: 'Y',
    solucion: 'V',
    datos: 'I',
    unidad: 'A',
  },
  mallas: {
    titulo: 'Ecuaciones de mallas',
    regla:
      'Al recorrer cada malla, la suma de las tensiones es cero (ley de tensiones de Kirchhoff, LTK); por una pieza entre dos mallas pasa la diferencia de sus corrientes.',
    letra: 'm',
    matriz: 'Z',
    solucion: 'I',
    datos: 'E',
    unidad: 'V',
  },
} as const;

/** A matrix of more unknowns would not fit the line: its sums get names first. */
const MAX_ANCHO = 8;

const NADA = complejo(Number.NaN);

/** What rows of another kind are multiplied by in the matrix: volts and amperes in one vector would be no vector. */
const factorDe = (unidad: 'A' | 'V'): string => `1\\,\\mathrm{${unidad === 'A' ? 'S' : 'Ω'}}`;

const porFactor = (factor: string, t: string): string =>
  t === '1' || t === '-1' ? t.replace('1', factor) : productoTex([factor, t]);

export interface ContextoSistema extends Contexto {
  incognitas: Nombre[];
  /** How a node voltage or mesh current of the system is called. */
  dicho(nombre: string): Nombre;
}

/** Names for what a system solves and for what it knows. When a part has one of them all say what they are: I_{m1}. */
export function contextoDe(eq: Sistema, N: Nombres): ContextoSistema {
  const crudos = new Map([...eq.incognitas, ...eq.conocidos].map(({ nombre }) => [nombre, leeNombre(nombre)!]));
  const marca = [...crudos.values()].some((n) => N.tomado(n)) ? METODO[eq.metodo].letra : '';
  const nombres = new Map<string, Nombre>();
  for (const [clave, { base, sub }] of crudos) {
    const n = escalar(base, marca + sub);
    const conocido = eq.conocidos.some((c) => c.nombre === clave);
    nombres.set(clave, conocido ? N.conSufijo(N.reserva(n)) : N.define(n));
  }
  const incognitas = eq.incognitas.map(({ nombre }) => nombres.get(nombre)!);
  return { incognitas, incognita: (k) => incognitas[k]!, nombre: (id) => N.de(id), dicho: (n) => nombres.get(n)! };
}

/** What the method says, what is known beforehand, and the equations. */
function explica(eq: Sistema, cx: ContextoSistema): Bloque {
  const { titulo, regla, unidad } = METODO[eq.metodo];
  const conocidos = eq.conocidos.map(({ nombre, expr }) => `$${tex(cx.dicho(nombre))}=${exprTex(expr, cx)}$`);
  const fijos = conocidos.length
    ? [`Las fuentes fijan ${eq.metodo === 'nodos' ? 'estas tensiones' : 'estas corrientes'}: ${conocidos.join('; ')}.`]
    : [];
  const leyes = eq.filas.map((f) => {
    const nota =
      f.unidad === unidad ? '' : ` (en la matriz, por $${factorDe(unidad)}$: así todas las filas miden lo mismo)`;
    const donde = f.donde.map((n) => `$${tex(cx.dicho(n))}$`).join(', ');
    return `${[f.ley, donde].filter(Boolean).join(' ')}: $${filaTex(f, cx)}$${nota}`;
  });
  return cuadro('paso', titulo, regla, ...fijos, ...leyes);
}

/** The definitions of the parts, ω first. */
export function definiciones(N: Nombres): FilasDeBloques {
  const filas = N.defs.map((d) => define(d.nombre, d.tex, d.enOhmios && '\\Omega'));
  if (N.defOmega) filas.unshift(define(N.defOmega.nombre, N.defOmega.tex));
  return porFilas(filas, 3);
}

/** The matrix, the vector, the solution and each unknown. */
export function escribeSistema(
  eq: Sistema,
  N: Nombres,
  cx: ContextoSistema,
  solucionNum: readonly Complejo[],
): FilasDeBloques {
  const { letra, matriz, solucion, datos, unidad } = METODO[eq.metodo];
  const suya = unidad === 'A' ? 'V' : 'A';
  const muestra = (k: number): string => unidadPara(suya, modulo(solucionNum[k] ?? NADA));
  const filas: FilasDeBloques = [[explica(eq, cx)]];
  const n = eq.filas.length;
  if (n === 0) return filas;
  if (n === 1) {
    const [{ coef, rhs }] = eq.filas as [Fila];
    const [x] = cx.incognitas as [Nombre];
    const cociente = `\\frac{${exprTex(rhs, cx, '/')}}{${exprTex(coef[0], cx, '/')}}`;
    filas.push([esNulo(rhs) ? define(x, `0\\,\\mathrm{${suya}}`) : define(x, cociente, muestra(0))]);
    return filas;
  }
  const [M, x, b] = [matriz, solucion, datos].map((base) => N.define(escalar(base, letra))) as [Nombre, Nombre, Nombre];
  const sumas: Bloque[] = [];
  const enFila = (f: Fila, e: Expr | null): string =>
    !e || f.unidad === unidad ? exprTex(e, cx) : porFactor(factorDe(unidad), exprTex(e, cx, '*'));
  // zeros carry the unit of the vector, or its other elements would not add up with them
  const dato = (f: Fila): string => (esNulo(f.rhs) ? `0\\,\\mathrm{${unidad}}` : enFila(f, f.rhs));
  const celda = (e: Expr | null, i: number, j: number): string => {
    if (n <= MAX_ANCHO || e?.t !== '+') return enFila(eq.filas[i]!, e);
    const s = N.define(con(escalar(matriz), i === j ? `s${i + 1}` : `s${i + 1}x${j + 1}`));
    sumas.push(define(s, enFila(eq.filas[i]!, e)));
    return tex(s);
  };
  const A = matrizTex(eq.filas.map((f, i) => f.coef.map((e, j) => celda(e, i, j))));
  const B = matrizTex(eq.filas.map((f) => [dato(f)]));
  filas.push(...porFilas(sumas, 3), [define(M, A), define(b, B)], [define(x, `${tex(M)}^{-1}\\cdot ${tex(b)}`, '')]);
  const entradas = cx.incognitas.map((v, k) => define(v, `${tex(x)}\\left[${k + 1}\\right]`, muestra(k)));
  filas.push(...porFilas(entradas, 3));
  return filas;
}
