import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { evaluate } from '../../../../core/evaluador/despacho';
import { isQuantity } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import * as P from '../../../../core/numerico/polinomio';
import * as Q from '../../../../core/numerico/racional';
import { scalar } from '../../../../core/unidades/magnitud';

/** Functions that jump or bend at a point. */
const ESCALONES = new Set(['heaviside', 'escalon', 'pulso', 'rampa']);
const DELTAS = new Set(['dirac', 'delta']);

const DELTA =
  'La delta de Dirac no tiene forma a trozos: es una distribución, no una función. Quítala o trabájala dentro de una integral.';

/** The value of an expression at a point; null where there is no real one. */
export type Vale = (nodo: Nodo, x: number) => number | null;

export const valorDe =
  (variable: string, ambito: Ambito | undefined): Vale =>
  (nodo, x) => {
    try {
      const v = evaluate(nodo, capa(ambito ?? null, variable, scalar(x)), {});
      return isQuantity(v) && Number.isFinite(v.si) ? v.si : null;
    } catch {
      return null;
    }
  };

const cerca = (a: number, b: number): boolean => Math.abs(a - b) <= 1e-7 * Math.max(Math.abs(a), Math.abs(b));

/** Where a straight line is zero; false when it does not depend on the variable, null when it is no line. */
function raizDeRecta(nodo: Nodo, vale: Vale): number | false | null {
  const en = (x: number): number | null => vale(nodo, x);
  const [y0, y1] = [en(0), en(1)];
  if (y0 === null || y1 === null) return null;
  const m = y1 - y0;
  const esRecta = [2.5, -3.25].every((t) => {
    const y = en(t);
    return y !== null && Math.abs(y - (y0 + m * t)) <= 1e-7 * Math.max(Math.abs(y0), Math.abs(m * t));
  });
  if (!esRecta) return null;
  return m === 0 ? false : -y0 / m + 0;
}

function cortesDe(nodo: Nodo & { type: 'call' }, variable: string, vale: Vale): number[] {
  if (nodo.name === 'pulso') {
    if (nodo.args.length < 3) throw new Error(`pulso(${variable}, desde, hasta) necesita las tres casillas.`);
    const extremos = nodo.args.slice(1, 3).map((a) => vale(a, 0));
    if (extremos.includes(null)) throw new Error('Los extremos de «pulso» tienen que ser números.');
    return extremos as number[];
  }
  const raiz = nodo.args[0] ? raizDeRecta(nodo.args[0], vale) : null;
  if (raiz === null) {
    throw new Error(
      `Solo sé deshacer escalones cuyo argumento sea de la forma ${variable} − a (una recta). Aquí hay uno que no lo es; escríbelo como ${variable} − a o usa la región «a trozos».`,
    );
  }
  return raiz === false ? [] : [raiz];
}

/** Every point where a step of the expression jumps, each once, in order. */
export function saltos(nodo: Nodo, variable: string, vale: Vale): number[] {
  const todos: number[] = [];
  recorre(nodo, (n) => {
    if (n.type === 'call' && DELTAS.has(n.name)) throw new Error(DELTA);
    if (n.type === 'call' && ESCALONES.has(n.name)) todos.push(...cortesDe(n, variable, vale));
    return undefined;
  });
  return todos.sort((a, b) => a - b).filter((x, i, xs) => i === 0 || !cerca(x, xs[i - 1]!));
}

export const numeral = (value: number): Nodo =>
  value < 0 ? { type: 'neg', arg: numeral(-value) } : { type: 'num', value };
const es = (n: Nodo, x: number): boolean => n.type === 'num' && n.value === x;

/** Only rules that change nothing: 0·a, a + 0, 1·a. */
function recorta(n: Nodo): Nodo {
  if (n.type === 'group' && (n.arg.type === 'num' || n.arg.type === 'id')) return n.arg;
  if (n.type === 'neg' && es(n.arg, 0)) return n.arg;
  if (n.type !== 'bin') return n;
  const { left, right, op } = n;
  if (op === '*') {
    if (es(left, 0) || es(right, 0)) return numeral(0);
    return es(left, 1) ? right : es(right, 1) ? left : n;
  }
  if (op === '+') return es(left, 0) ? right : es(right, 0) ? left : n;
  if (op === '-') return es(right, 0) ? left : es(left, 0) ? recorta({ type: 'neg', arg: right }) : n;
  return op === '/' && es(right, 1) ? left : n;
}

/** The expression on a stretch: each step is 0 or 1 there, and a ramp its own line. */
export function sinEscalones(nodo: Nodo, dentro: number, vale: Vale): Nodo {
  if (nodo.type === 'call' && ESCALONES.has(nodo.name)) {
    const v = vale(nodo, dentro);
    if (v === null) {
      throw new Error(
        `No puedo calcular «${toText(nodo)}». Revisa lo que hay entre los paréntesis, y escribe los decimales con punto: 0.5.`,
      );
    }
    if (nodo.name !== 'rampa') return numeral(v);
    return v > 0 ? { type: 'group', arg: sinEscalones(nodo.args[0]!, dentro, vale) } : numeral(0);
  }
  return recorta(conHijos(nodo, (h) => sinEscalones(h, dentro, vale)));
}

type Poli = Q.Rac[] | null;

/** A number as it was written: 0.125 is 1/8. Null when it is no short decimal. */
function fraccion(x: number): Q.RacN {
  const [mantisa = '', exponente = '0'] = x.toExponential().split('e');
  const decimales = (mantisa.split('.')[1]?.length ?? 0) - Number(exponente);
  if (decimales > 12) return null;
  const d = 10 ** Math.max(0, decimales);
  return Q.racional(Math.round(x * d), d);
}

function potencia(base: Poli, exp: Poli): Poli {
  const k = exp?.length === 1 ? Q.valor(exp[0]!) : Number.NaN;
  if (!base || !Number.isInteger(k) || k < 0 || k > 40) return null;
  let p: Poli = [{ n: 1, d: 1 }];
  for (let i = 0; i < k; i++) p = P.mulRac(p, base);
  return p;
}

/** An expression as a polynomial with exact coefficients, from the constant on; null when it is none. */
function polinomio(n: Nodo, variable: string): Poli {
  const de = (m: Nodo): Poli => polinomio(m, variable);
  const menos = (p: Poli): Poli => P.escalaRac(p, { n: -1, d: 1 });
  if (n.type === 'num') {
    const f = fraccion(n.value);
    return f && [f];
  }
  if (n.type === 'id') {
    return n.name === variable
      ? [
          { n: 0, d: 1 },
          { n: 1, d: 1 },
        ]
      : null;
  }
  if (n.type === 'group') return de(n.arg);
  if (n.type === 'neg') return menos(de(n.arg));
  if (n.type === 'pow') return potencia(de(n.base), de(n.exp));
  if (n.type !== 'bin') return null;
  const [a, b] = [de(n.left), de(n.right)];
  if (n.op === '+') return P.sumaRac(a, b);
  if (n.op === '-') return P.sumaRac(a, menos(b));
  if (n.op === '*') return P.mulRac(a, b);
  if (n.op !== '/' || b?.length !== 1 || b[0]!.n === 0) return null;
  return P.escalaRac(a, Q.div({ n: 1, d: 1 }, b[0]!));
}

function terminoDe({ n, d }: Q.Rac, k: number, variable: string): string {
  const coef = `${Math.abs(n)}${d === 1 ? '' : `/${d}`}`;
  if (k === 0) return coef;
  const x = `${variable}${k === 1 ? '' : `^${k}`}`;
  return coef === '1' ? x : `${coef}*${x}`;
}

/** An expression as it would be written by hand: «-x + 7». */
export function enLimpio(nodo: Nodo, variable: string): string {
  const p = polinomio(nodo, variable);
  if (!p) return toText(nodo);
  const terminos = p
    .flatMap((c, k) => (c.n === 0 ? [] : [{ menos: c.n < 0, txt: terminoDe(c, k, variable) }]))
    .reverse();
  const [primero, ...resto] = terminos;
  if (!primero) return '0';
  return (primero.menos ? '-' : '') + primero.txt + resto.map((t) => ` ${t.menos ? '-' : '+'} ${t.txt}`).join('');
}

/** Three points of a stretch, away from its ends. */
function muestras(desde: number | undefined, hasta: number | undefined): number[] {
  if (desde !== undefined && hasta !== undefined) return [0.25, 0.5, 0.75].map((t) => desde + t * (hasta - desde));
  // as far as the cuts are large, or the steps would be lost beside them
  const lejos = Math.max(1, Math.abs(desde ?? hasta ?? 0) * 1e-3);
  return [1, 3.7, 11.3].map((t) => (hasta === undefined ? (desde ?? 0) + t * lejos : hasta - t * lejos));
}

interface Discrepancia {
  /** Which piece, from 0. */
  i: number;
  x: number;
  esperado: number;
  dio: number;
}

/** The first point where an expression differs from its pieces; points outside a domain are not judged. */
export function discrepa(
  total: Nodo,
  piezas: readonly Nodo[],
  cortes: readonly number[],
  vale: Vale,
): Discrepancia | null {
  for (const [i, pieza] of piezas.entries()) {
    for (const x of muestras(cortes[i - 1], cortes[i])) {
      const [esperado, dio] = [vale(pieza, x), vale(total, x)];
      if (esperado === null || dio === null) continue;
      if (Math.abs(esperado - dio) > 1e-7 * Math.max(Math.abs(esperado), Math.abs(dio))) return { i, x, esperado, dio };
    }
  }
  return null;
}
