import { ErrorDimensional, EvalError } from '../comun/errores';
import { recorre } from '../lenguaje/arbol';
import { freeNames } from '../lenguaje/nombres';
import type { Nodo, NodoCall, NodoPow } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';
import { CONSTANTES } from './constantes';
import type { Ambito, Contexto } from './contexto';
import { sinGrupo } from './corrientes';
import { esProducto } from './factores';
import { conArticulo } from './unidad';
import { tieneNombre } from './unidad-de-libro';
import { isQuantity, type Valor } from './valores';
import { funcionDeLaHoja, soloAbajo, variableOFallo } from './variables';

/** What the message of a name without a value always says. */
export const SIN_VALOR = 'todavía no tiene un valor definido';

/** The notices of a single letter that no variable has. */
const LEIDA = /^(suelta|constante):(.)$/u;

/** "2c + 3" is algebra; beside units and values c is the speed of light. */
const soloLetras = (expr: Nodo, ambito: Ambito | null): boolean =>
  [...freeNames(expr).vars].every((n) => n.length === 1 && variableOFallo(n, ambito, null) === undefined);

interface Factor {
  nodo: Nodo;
  arriba: boolean;
}

const esRaiz = (n: Nodo): n is NodoCall => n.type === 'call' && (n.name === 'sqrt' || n.name === 'cbrt');

/** The factors of a product as they are written, over its bar and under it. */
function factores(n: Nodo, arriba = true): Factor[] {
  if (n.type === 'group' || n.type === 'neg') return factores(n.arg, arriba);
  if (n.type === 'pow') return factores(n.base, arriba);
  if (esRaiz(n)) return factores(n.args[0]!, arriba);
  if (n.type !== 'bin') return [{ nodo: n, arriba }];
  return [...factores(n.left, arriba), ...factores(n.right, arriba === (n.op !== '/'))];
}

/** Constants whose letters laws use for other things too: heat, resistance and height. */
const DE_DOS_USOS = new Set(['c', 'R', 'h']);

/**
 * E := m g h with a mass and a height but no g: nobody means grams there. The letter that was taken for a unit or a
 * constant beside quantities, and has no value; null where the reading makes sense.
 */
export function letraSinValor(expr: Nodo, valor: Valor, ambito: Ambito | null, { avisos }: Contexto): string | null {
  const leidas = avisos?.map(({ clave }) => LEIDA.exec(clave)).filter((m) => m !== null) ?? [];
  if (leidas.length === 0 || !isQuantity(valor)) return null;
  // h/s with a height alone may well be metres by second, but v²/g no metres by gram
  const { type } = sinGrupo(expr);
  if (expr.type !== 'bin' && ((type !== 'bin' && type !== 'call') || tieneNombre(valor.dim))) return null;
  const todos = factores(expr);
  const variable = ({ nodo }: Factor): Valor | undefined =>
    nodo.type === 'id' && !nodo.unitHint ? variableOFallo(nodo.name, ambito, undefined) : undefined;
  const conMagnitud = todos.some((f) => {
    const v = variable(f);
    return v !== undefined && isQuantity(v) && !v.isDimensionless();
  });
  const son = (como: string): string[] => leidas.filter((m) => m[1] === como).map((m) => m[2]!);
  const constantes = son('constante');
  /** In m·9.8 m/s² the seconds belong to the number, but neither the grams of ½ m g nor the t of 20 m/s·t. */
  const deMedida = (i: number): boolean => {
    const n = todos.findLastIndex(({ nodo }, k) => k < i && nodo.type === 'num');
    const entre = todos.slice(n + 1, i);
    const trasRaya = todos[i]!.arriba === todos[n]?.arriba && entre.some((f) => f.arriba !== todos[i]!.arriba);
    return (
      n >= 0 && !trasRaya && entre.every((f) => f.nodo.type === 'id' && isUnit(f.nodo.name) && (n > 0 || !variable(f)))
    );
  };
  const conMedida = todos.some((f, i) => f.nodo.type === 'id' && isUnit(f.nodo.name) && !variable(f) && deMedida(i));
  const unidad = son('suelta').find((n) =>
    todos.some(({ nodo }, i) => nodo.type === 'id' && nodo.name === n && !deMedida(i)),
  );
  if (unidad && (conMagnitud || conMedida || constantes.length > 0)) return unidad;
  // 5 kg·9.8 m/s²·h is so many N·J·s: Q = m·c·ΔT has no speed of light in it, V = R·I no constant of gases
  const mide = tieneNombre(valor.dim) || !(conMagnitud || conMedida);
  const dudosa = !mide && constantes.find((n) => DE_DOS_USOS.has(n));
  // RT/2F has no farads
  const esFaraday = dudosa === 'R' && todos.some((f) => f.nodo.type === 'id' && f.nodo.name === 'F' && !variable(f));
  return esFaraday ? 'F' : dudosa || null;
}

/** e^(-t/τ): its e is no factor. */
const esExponencial = ({ base, exp }: NodoPow): boolean =>
  base.type === 'id' && base.name === 'e' && sinGrupo(exp).type !== 'num';

/** The names that are multiplied and divided in one product. */
function nombresDe(n: Nodo): string[] {
  if (n.type === 'group') return nombresDe(n.arg);
  if (n.type === 'pow' && !esExponencial(n)) return nombresDe(n.base);
  if (esProducto(n)) return [...nombresDe(n.left), ...nombresDe(n.right)];
  return n.type === 'id' && !n.unitHint ? [n.name] : [];
}

/**
 * q·e/k and R·i above a thickness and a current: beside letters of the sheet nobody means the number e, nor i where it
 * multiplies a quantity and nothing is added.
 */
export function numeroDeLey(expr: Nodo, ambito: Ambito | null): string | null {
  let hallado: string | undefined;
  recorre(expr, (n) => {
    if (!esProducto(n)) return undefined;
    const nombres = nombresDe(n);
    const valores = nombres.map((x) => variableOFallo(x, ambito, undefined)).filter((v) => v !== undefined);
    const conMagnitud = n === sinGrupo(expr) && valores.some((v) => isQuantity(v) && !v.isDimensionless());
    const [deE, deI] = [valores.length > 0 && 'e', conMagnitud && 'i'];
    hallado ??= nombres.find((x) => (x === deE || x === deI) && soloAbajo(x, ambito));
    return undefined;
  });
  return hallado ?? null;
}

/** 2·h below h(t) := …, beside plain numbers: nobody doubles Planck's constant. The function that stands there without its argument. */
export function funcionSinArgumento(expr: Nodo, ambito: Ambito | null, { avisos }: Contexto): string | null {
  if (expr.type === 'id') return null;
  const leida = avisos?.map(({ clave }) => LEIDA.exec(clave)?.[2]).find((n) => n && funcionDeLaHoja(n, ambito));
  if (!leida) return null;
  const conUnidad = [...freeNames(expr).vars].some((n) => {
    const v = n === leida ? undefined : variableOFallo(n, ambito, undefined);
    return v !== undefined && isQuantity(v) && !v.isDimensionless();
  });
  return conUnidad ? null : leida;
}

export const pideArgumento = (nombre: string): string =>
  `«${nombre}» es una función: escribe su argumento entre paréntesis, ${nombre}(…).`;

/**
 * "t² − 4 > 0" on a sheet without a t: nobody takes four from a squared tonne. Where the classes of a calculation do not
 * fit and a letter was taken for a unit or a constant, what is missing is its value.
 */
export function conLetraSuelta(error: unknown, expr: Nodo, ambito: Ambito | null, { avisos = [] }: Contexto): unknown {
  if (!(error instanceof ErrorDimensional)) return error;
  const i = avisos.findIndex((a) => LEIDA.test(a.clave));
  const [, como, nombre] = LEIDA.exec(avisos[i]?.clave ?? '') ?? [];
  if (!nombre || (como === 'constante' && !soloLetras(expr, ambito))) return error;
  // The message says it already.
  avisos.splice(i, 1);
  if (funcionDeLaHoja(nombre, ambito)) return new EvalError(pideArgumento(nombre));
  const leida = como === 'suelta' ? conArticulo(nombre) : `una constante (${CONSTANTES[nombre]?.desc})`;
  return new ErrorDimensional(
    `«${nombre}» ${SIN_VALOR}. Dáselo más arriba, por ejemplo ${nombre} := 2. Sin él se leyó como ${leida}, y así la cuenta no sale: ${error.message}`,
    undefined,
    { clase: 'sin-valor', nombre },
  );
}
