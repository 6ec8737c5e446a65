import { EvalError } from '../../comun/errores';
import type { Nodo } from '../../lenguaje/tipos';
import { div } from '../../unidades/aritmetica';
import { dimEq } from '../../unidades/dimension';
import type { Quantity } from '../../unidades/tipos';
import { type Ambito, type Contexto, capa } from '../contexto';
import { evaluate } from '../despacho';
import { isQuantity, type Valor } from '../valores';
import { derivadaNum } from './derivada';
import { derivadaNumN } from './orden';
import { type FuncionReal, lugar, tallas } from './punto';
import { derivaArbol } from './reglas';

/** A function of one letter whose formula is known, and what the formula sees. */
export interface Forma {
  cuerpo: Nodo;
  variable: string;
  ambito: Ambito | null;
}

/** A step so short that only the edge of where the function is defined lies in it. */
const CERCA = 1e-9;

const finita = (v: Valor): v is Quantity => isQuantity(v) && Number.isFinite(v.si);

/** The value, or null where there is none. */
function intenta(f: () => Valor): Quantity | null {
  try {
    const v = f();
    return finita(v) ? v : null;
  } catch (error) {
    if (error instanceof EvalError) return null;
    throw error;
  }
}

/** The derivative by rules; null where no rule applies, or where the function is not defined on both sides. */
function porReglas(f: FuncionReal, { cuerpo, variable, ambito }: Forma, x0: Quantity, orden: number, ctx: Contexto) {
  if (x0.unit?.offset) return null;
  let arbol: Nodo | null = cuerpo;
  for (let k = 0; k < orden && arbol; k++) arbol = derivaArbol(arbol, variable, ambito);
  if (!arbol) return null;
  const h = CERCA * tallas(x0).at(-1)!;
  const [f0, ...lados] = [0, -h, h].map((d) => intenta(() => f(lugar(x0, x0.si + d))));
  if (!f0 || lados.includes(null)) return null;
  const uno = lugar(x0, x0.unit?.factor ?? 1);
  let clase = f0;
  for (let k = 0; k < orden; k++) clase = div(clase, uno);
  if (arbol.type === 'num' && arbol.value === 0) return lugar(clase, 0);
  const d = intenta(() => evaluate(arbol, capa(ambito, variable, x0), { ...ctx, avisos: undefined }));
  if (!d || !dimEq(d.dim, clase.dim, true)) return null;
  // cos(π/2) is what the rounding of π leaves
  const ruido = 4 * Number.EPSILON * Math.abs(f0.si / uno.si ** orden);
  return lugar(clase, Math.abs(d.si) <= ruido ? 0 : d.si);
}

/** The derivative of an order at a point: by rules, and by numbers where no rule applies. */
export function derivadaEn(f: FuncionReal, forma: Forma | null, x0: Quantity, orden: number, ctx: Contexto): Quantity {
  const exacta = forma && porReglas(f, forma, x0, orden, ctx);
  if (exacta) return exacta;
  return orden === 1 ? derivadaNum(f, x0, ctx) : derivadaNumN(f, x0, orden, ctx);
}
