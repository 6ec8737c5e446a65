import { comoSeTecleo } from '../../core/escritura';
import { type Ambito, type Contexto, capa } from '../../core/evaluador/contexto';
import { sinGrupo } from '../../core/evaluador/corrientes';
import { evaluate } from '../../core/evaluador/despacho';
import { isQuantity } from '../../core/evaluador/valores';
import { funcionDeLaHoja, variableOFallo } from '../../core/evaluador/variables';
import { conHijos, hijos, recorre } from '../../core/lenguaje/arbol';
import { freeNames } from '../../core/lenguaje/nombres';
import { parse } from '../../core/lenguaje/sentencia';
import type { Nodo } from '../../core/lenguaje/tipos';
import { letraDeLey } from '../../core/unidades/de-ley';
import { D, dimDiv, dimEq, dimIsZero } from '../../core/unidades/dimension';
import { magnitudDe } from '../../core/unidades/familias';
import { bonito, format } from '../../core/unidades/formato';
import { quantity } from '../../core/unidades/magnitud';
import { type Dim, Quantity } from '../../core/unidades/tipos';
import { comaEnTexto } from './texfmt/coma';

/** A plain number among measures, with the unit that it lacks: the 4.9 of v·t − 4.9·t². */
export interface DatoEscrito {
  /** As it stands there: a number, or a name that has a plain one. */
  escrito: string;
  unidad: string;
}

interface DatoLlano extends DatoEscrito {
  /** The node, where a number was written. */
  numero: Nodo | null;
}

const esSuma = (n: Nodo): n is Extract<Nodo, { type: 'bin' }> => n.type === 'bin' && (n.op === '+' || n.op === '-');

export const sumandos = (n: Nodo): Nodo[] => {
  const s = sinGrupo(n);
  if (s.type === 'neg') return sumandos(s.arg);
  return esSuma(s) ? [...sumandos(s.left), ...sumandos(s.right)] : [s];
};

/** Every sum of an expression, each as its terms. `salta`: what is not looked into. */
export function sumas(expr: Nodo, salta: (n: Nodo) => boolean = () => false): Nodo[][] {
  const todas: Nodo[][] = [];
  recorre(expr, (n) => {
    if (salta(n)) return [];
    if (!esSuma(n)) return undefined;
    const suyos = sumandos(n);
    todas.push(suyos);
    return suyos.flatMap((t) => hijos(t));
  });
  return todas;
}

/** What stands above the stroke of a product. */
const arriba = (n: Nodo): Nodo[] => {
  const s = sinGrupo(n);
  if (s.type === 'neg') return arriba(s.arg);
  if (s.type !== 'bin' || (s.op !== '*' && s.op !== '/')) return [s];
  // the half of ½·a·t²
  if (s.op === '/' && [s.left, s.right].every((x) => sinGrupo(x).type === 'num')) return [];
  return s.op === '/' ? arriba(s.left) : [...arriba(s.left), ...arriba(s.right)];
};

/** What has a name, and that yet nobody gives in class: a number among other quantities lacks no kilograms by second. */
const NO_SE_DA = /^$|^(?:rapidez|viscosidad|gradiente|flujo|relación|sobre)|másico|densidad superficial/;

/** Whether a plain number among quantities may measure this; beside one that measures the same it always may. */
export const seDa = (dim: Dim, junto?: Dim): boolean =>
  (junto !== undefined && dimEq(dim, junto)) || !NO_SE_DA.test(magnitudDe(dim));

/** What a plain number in a law may measure. */
const SUYAS: readonly Dim[] = [D.acel, D.vel, D.longitud, D.fuerza, D.masa, D.tensionSup, D.temperatura, D.volt];

/** The gravity, and its half. */
const esGravedad = (v: number): boolean => [9.8, 9.81, 9.80665, 10].some((g) => v === g || Math.abs(v - g / 2) < 1e-9);

interface Termino {
  dim: Dim;
  /** The unit in which it was given; none on a scale with a zero of its own. */
  unidad?: string;
  llanos: { escrito: string; numero: Nodo | null; valor: number }[];
}

function terminoDe(n: Nodo, variable: string, ambito: Ambito, ctx: Contexto): Termino | null {
  const valor = evaluate(n, ambito, ctx);
  if (!isQuantity(valor)) return null;
  const unidad = valor.unit?.offset ? undefined : valor.unit?.texto;
  // 5 s has its unit
  const conLetra = [...freeNames(n).vars].some((l) => l === variable || variableOFallo(l, ambito, null));
  if (!conLetra && !dimIsZero(valor.dim)) return { dim: valor.dim, unidad, llanos: [] };
  const llanos = arriba(n).flatMap((f): Termino['llanos'] => {
    if (f.type === 'num') return [{ escrito: f.text ?? String(f.value), numero: f, valor: f.value }];
    const q = f.type === 'id' && f.name !== variable ? variableOFallo(f.name, ambito, null) : null;
    if (f.type !== 'id' || !q || !isQuantity(q) || q.unit || !dimIsZero(q.dim)) return [];
    return [{ escrito: f.name, numero: null, valor: q.si }];
  });
  return { dim: valor.dim, unidad, llanos };
}

function enSuma(suma: readonly Nodo[], variable: string, ambito: Ambito, ctx: Contexto): DatoLlano[] {
  const terminos = suma.map((n) => terminoDe(n, variable, ambito, ctx));
  // 20 °C + 5·t grows by so much each second, and P₀ + 9800·h in each metre
  const corre = letraDeLey(variable)?.corre === 'siempre' ? variableOFallo(variable, ambito, null) : null;
  if (!terminos.every((t) => t !== null)) return [];
  for (const { dim: junto, unidad: suya } of terminos) {
    const otros = terminos.filter((t) => !dimEq(t.dim, junto, true));
    // 60 km/h + 10
    const unidadDe = (d: Dim): string => (dimEq(d, junto) && suya) || format(new Quantity(1, d)).unidadCruda;
    const datos = otros.flatMap((suyo) => {
      const dim = dimDiv(junto, suyo.dim);
      // where all names have their values, what one number lacks is no question: R + 30, v·t + ½·2·t²
      const [solo, mas] = variable === '' ? suyo.llanos : [];
      if (solo?.numero && !mas && seDa(dim, junto))
        return [{ escrito: solo.escrito, numero: solo.numero, unidad: unidadDe(dim) }];
      const esAceleracion = dimEq(dim, D.acel);
      const suyos = suyo.llanos.filter((l) => l.valor !== 0 && (!esAceleracion || esGravedad(l.valor)));
      const [{ escrito, numero } = {}, otro] = suyos;
      const crece = !!corre && isQuantity(corre) && dimEq(dim, dimDiv(junto, corre.dim));
      const sabe = escrito !== undefined && !otro && (crece || SUYAS.some((d) => dimEq(d, dim)));
      if (!sabe) return [];
      const unidad =
        crece && !SUYAS.some((d) => dimEq(d, dim)) ? `${unidadDe(junto)}/${unidadDe(corre.dim)}` : unidadDe(dim);
      return [{ escrito, numero: numero!, unidad }];
    });
    if (!dimIsZero(junto, true) && datos.length > 0 && datos.length === otros.length) return datos;
  }
  return [];
}

/** The same of an expression whose names all have their values. */
function datosDe(expr: Nodo, ambito: Ambito, ctx: Contexto, variable = ''): DatoLlano[] {
  try {
    return sumas(expr).flatMap((suma) => enSuma(suma, variable, ambito, ctx));
  } catch {
    // there is more wrong with it than some units
    return [];
  }
}

function tieneValor(expr: Nodo, ambito: Ambito, ctx: Contexto): boolean {
  try {
    evaluate(expr, ambito, ctx);
    return true;
  } catch {
    return false;
  }
}

/** What a law needs besides the unit of its variable. */
export interface DatosLlanos {
  /** The unit that the variable counts. */
  variable: string;
  datos: readonly DatoLlano[];
  /** The function of the sheet in whose rule they stand. */
  funcion?: string;
}

/**
 * A law that has no value for plain numbers may lack units of its own: below v := 20 m/s, v·t − 4.9·t² has a value once t
 * counts seconds and 4.9 is an acceleration. Null where it needs no such thing.
 */
export function datosLlanos(
  expr: Nodo,
  variable: string,
  ambito: Ambito | null,
  ctx: Contexto,
  hondura = 0,
): DatosLlanos | null {
  const raiz = sinGrupo(expr);
  const f = raiz.type === 'call' && hondura < 4 ? funcionDeLaHoja(raiz.name, ambito) : null;
  const [arg, otro] = raiz.type === 'call' ? raiz.args.map(sinGrupo) : [];
  if (f?.body && raiz.type === 'call' && !otro && arg?.type === 'id' && arg.name === variable) {
    const suyos = datosLlanos(f.body, f.params[0]!, f.scope ?? ambito, ctx, hondura + 1);
    return suyos && { ...suyos, funcion: suyos.funcion ?? raiz.name };
  }
  const letra = letraDeLey(variable);
  const propia = letra?.corre ? letra.mide.slice(0, 1) : [];
  for (const unidad of new Set([...propia, ...(letra?.corre === 'siempre' ? [] : ['s'])])) {
    const con = capa(ambito, variable, quantity(1.5, unidad));
    if (tieneValor(expr, con, ctx)) return null;
    const datos = datosDe(expr, con, ctx, variable);
    if (datos.length > 0) return { variable: unidad, datos };
  }
  return null;
}

/** The law with those units. */
export function conSusUnidades(expr: Nodo, { datos }: Pick<DatosLlanos, 'datos'>): Nodo {
  const va = (n: Nodo): Nodo => {
    const dato = datos.find(({ numero }) => numero === n);
    if (!dato) return conHijos(n, va);
    const unidad = parse(dato.unidad.replace(/[a-zA-Z]+/g, 'unidad_$&'));
    return unidad.type === 'eval' ? { type: 'group', arg: { type: 'bin', op: '*', left: n, right: unidad.expr } } : n;
  };
  return va(expr);
}

/** The same text with the unit behind its number: v·t − 4,9 m/s²·t². */
export function conUnidadEnNumero(texto: string, { escrito, unidad }: DatoEscrito): string {
  const numero = `(?<![\\p{L}\\d.,_^])${escrito.replace('.', '[.,]')}(?![.,]?\\d)`;
  return texto.replace(
    new RegExp(`(${numero})(\\s*[*·]?\\s*)(?=(.?))`, 'u'),
    (_, n: string, entre: string, sigue: string) =>
      /[\p{L}(]/u.test(sigue) ? `${n} ${bonito(unidad)}·` : `${n} ${bonito(unidad)}${entre}`,
  );
}

/** What is said of them: «a 4,9 le falta su unidad, m/s²». */
export function avisoDeDatos({ datos, funcion }: DatosLlanos): string {
  const suyos = datos.map(({ escrito, unidad }) => `a «${escrito}» le falta su unidad, ${bonito(unidad)}`).join(', y ');
  const dicho = comoSeTecleo(comaEnTexto(suyos));
  return funcion ? `En «${funcion}» ${dicho}: pónsela en su fórmula.` : `${dicho[0]!.toUpperCase()}${dicho.slice(1)}.`;
}
