import type { Ambito } from '../../../../core/evaluador/contexto';
import { type Miden, queMiden, vale } from '../../../../core/evaluador/miden';
import { nombreTex } from '../../../../core/evaluador/muestra';
import { conArticulo } from '../../../../core/evaluador/unidad';
import { isQuantity } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { medidasDe } from '../../../../core/lenguaje/medidas';
import { cadenaNumerica } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCmp, NodoId } from '../../../../core/lenguaje/tipos';
import { mideComo } from '../../../../core/unidades/de-ley';
import { dimEq, dimIsZero, dimKey } from '../../../../core/unidades/dimension';
import { familias } from '../../../../core/unidades/familias';
import { format } from '../../../../core/unidades/formato';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { type Dim, I_ANG, Quantity } from '../../../../core/unidades/tipos';
import { pela } from '../tareas/derivadas';
import { CONSTANTES_PY, nombrePy } from '../texto/nombres';
import { SIN_DUDA } from '../texto/pegadas';
import { compuestasTras } from '../texto/tras-numero';
import type { Decision, Exito, Solucion, Tarea } from '../tipos';
import { enSI } from './conValores';
import { deNuevo } from './de-nuevo';
import { comoEscrita } from './incognita';
import { conSuUnidad, esAngulo, hayGrados } from './su-unidad';

/** The value of an unknown with what it measures in its equation. Null when that is a plain number, or when nothing says it. */
export function comoMagnitud(ecuacion: NodoCmp, letra: string, si: number, ambito: Ambito): Quantity | null {
  const miden = queMiden([ecuacion], [letra], ambito);
  const valor = miden && conSuUnidad(new Map([[letra, si]]), miden, [ecuacion], ambito).get(letra)!;
  return valor && (valor.unit || !dimIsZero(valor.dim, true)) ? valor : null;
}

/** Whether an equation with angles in degrees is solved for another one: what the letter was worth above is not asked. */
export function buscaAngulo(ecuacion: Nodo, letra: string, ambito: Ambito): boolean {
  const deOtros: Ambito = { get: (n) => (n === letra ? undefined : ambito.get(n)) };
  if (ecuacion.type !== 'cmp' || !hayGrados([ecuacion], deOtros)) return false;
  const mide = queMiden([ecuacion], [letra], ambito)?.get(letra);
  return !!mide && esAngulo(mide);
}

/** Letters of electricity and mechanics, which are units where several measures leave one other letter. */
const DE_CLASE = /^[AJNVW]$/;
const CON_ELLAS = /^(?:[AJKNVWms]|Omega)$/;

let conocidas: ReadonlySet<string> | null = null;

/** Whether every unknown is a number or a magnitude that has a family of units: nobody looks for kg·s/m. */
export function sonMagnitudes(miden: Miden | null): boolean {
  conocidas ??= new Set(familias().map(({ unidades }) => claveDe(parseUnit(unidades[0]!).dim)));
  return miden !== null && [...miden.values()].every(({ dim }) => dimIsZero(dim, true) || conocidas!.has(claveDe(dim)));
}

const claveDe = (dim: Dim): string => dimKey(dim.map((e, i) => (i === I_ANG ? 0 : e)));

/** The names in an equation that are not read as units. */
function letrasFuera(nodo: Nodo, detras: ReadonlySet<Nodo>): string[] {
  const otras = new Set<string>();
  recorre(nodo, (n) => void (n.type === 'id' && !detras.has(n) && otras.add(n.name)));
  return [...otras];
}

const nombresDe = (unidades: ReadonlySet<Nodo>): string[] =>
  [...unidades].flatMap((n) => (n.type === 'id' ? [n.name] : []));

const ecuacionesDe = (nodo: Nodo): NodoCmp[] =>
  (nodo.type === 'call' ? nodo.args.map(pela) : [nodo]).filter((n) => n.type === 'cmp' && n.op === '=') as NodoCmp[];

/**
 * The one question that tells letters from units: what the unknowns measure with these names as units. Null where there are
 * not as many of them as equations, or the sides measure something else.
 */
function loBuscado(nodo: Nodo, unidades: ReadonlySet<Nodo>, ambito: Ambito): Miden | null {
  const ecuaciones = ecuacionesDe(marca(nodo, unidades));
  const todas = letrasFuera(nodo, unidades).filter((n) => !CONSTANTES_PY.has(n));
  const abiertas = todas.filter((n) => ambito.get(n) === undefined);
  const conValor = todas.filter((n) => !abiertas.includes(n));
  const letras = [...abiertas, ...deNuevo(ecuaciones, abiertas.length, conValor)];
  if (letras.length === 0 || letras.length !== ecuaciones.length) return null;
  const miden = queMiden(ecuaciones, letras, ambito);
  return sonMagnitudes(miden) ? miden : null;
}

const cuadra = (nodo: Nodo, unidades: ReadonlySet<Nodo>, ambito: Ambito): boolean =>
  loBuscado(nodo, unidades, ambito) !== null;

/**
 * How well what is looked for fits its letter: 0 where there is no answer, or one that nobody calls so. V = 3 A·R below a
 * number A: with amperes R is a resistance, and with the number a voltage.
 */
function encaje(nodo: Nodo, unidades: ReadonlySet<Nodo>, ambito: Ambito): 0 | 1 | 2 {
  const seLlaman = [...(loBuscado(nodo, unidades, ambito) ?? [])].map(([letra, { dim }]) => mideComo(letra, dim));
  if (seLlaman.length === 0 || seLlaman.includes(false)) return 0;
  return seLlaman.includes(null) ? 1 : 2;
}

/** x² = 25 m²: all its units stand alone and apart behind their numbers, and another letter is looked for. */
function sonMedidasSueltas(nodo: Nodo, unidades: ReadonlySet<Nodo>, ambito: Ambito): boolean {
  const otras = letrasFuera(nodo, unidades).filter((n) => !CONSTANTES_PY.has(n));
  if (nodo.type !== 'cmp' || otras.length === 0 || nombresDe(unidades).some((n) => otras.includes(n))) return false;
  const base = (n: Nodo): Nodo => (n.type === 'pow' ? pela(n.base) : n);
  const sueltas = new Set(
    medidasDe({ type: 'equation', left: nodo.left, right: nodo.right })
      .map(({ aparte, producto, simbolos }) => (aparte && producto.length === simbolos.length + 1 ? simbolos : []))
      .filter((simbolos) => simbolos.every((s) => unidades.has(base(s.nodo))))
      .flatMap((simbolos) => simbolos.map((s) => base(s.nodo))),
  );
  return [...unidades].every((n) => sueltas.has(n)) && cuadra(nodo, unidades, ambito);
}

/** 12 V = 3 A·R and F·2 m = 10 J say it without a sheet. */
function enMedidas(nodo: Nodo, unidades: ReadonlySet<Nodo>): boolean {
  const nombres = nombresDe(unidades);
  const [otra, ...mas] = letrasFuera(nodo, unidades);
  return (
    otra !== undefined &&
    mas.length === 0 &&
    !nombres.includes(otra) &&
    new Set(nombres).size > 1 &&
    nombres.some((n) => DE_CLASE.test(n)) &&
    nombres.every((n) => CON_ELLAS.test(n) || SIN_DUDA.test(n))
  );
}

/**
 * Whether an equation speaks of magnitudes at all, as 10 N = m·a does below m := 2 kg; 5t = 20 + x does not. A speed and a
 * heat need nothing of the sheet, and neither do several equations.
 */
function hayMagnitudes(nodo: Nodo, unidades: ReadonlySet<Nodo>, ambito: Ambito): boolean {
  if (nodo.type === 'call') return ecuacionesDe(nodo).length > 1;
  const nombres = nombresDe(unidades);
  const otras = letrasFuera(nodo, unidades);
  if (otras.some((n) => nombres.includes(n) && ambito.get(n) === undefined)) return false;
  const conUnidad = otras.map((n) => ambito.get(n)).some((v) => v && isQuantity(v) && !dimIsZero(v.dim, true));
  return conUnidad || ['ms', 'JK'].some((par) => [...par].every((n) => nombres.includes(n)));
}

/** 50 m = v·t below a speed and a time: with metres both sides measure the same, and nobody looks for an m. */
function cuadraConTodo(nodo: Nodo, unidades: ReadonlySet<Nodo>, ambito: Ambito): boolean {
  const otras = letrasFuera(nodo, unidades);
  if (nodo.type !== 'cmp' || otras.length === 0 || nombresDe(unidades).some((n) => otras.includes(n))) return false;
  const { left, right } = marca(nodo, unidades) as NodoCmp;
  const [a, b] = [vale(left, ambito), vale(right, ambito)];
  return !!a && !!b && !dimIsZero(a.dim, true) && dimEq(a.dim, b.dim, true);
}

/** The number that a chain of factors begins with: the 9.8 of 9.8 m/s². */
function primero(n: Nodo): Nodo {
  if (n.type === 'group' || n.type === 'neg') return primero(n.arg);
  return n.type === 'bin' ? primero(n.left) : n;
}

/** The names that may be units, each with the number that it stands behind. */
export function trasNumeros(nodo: Nodo): Map<Nodo, Nodo> {
  const detras = new Map<Nodo, Nodo>([...compuestasTras(nodo)].map(([unidad, numero]) => [unidad, primero(numero)]));
  recorre(nodo, (n) => {
    if (n.type !== 'bin' || !(n.implicit || n.op === '/')) return undefined;
    const unidad = pela(n.right);
    const base = unidad.type === 'pow' ? pela(unidad.base) : unidad;
    if (base.type !== 'id' || base.unitHint === false || !isUnit(base.name) || detras.has(base)) return undefined;
    const de = primero(n.left);
    // π rad is an angle, and πr what books write before a radius
    const trasPi = de.type === 'id' && de.name === 'pi' && esInequivoca(base.name);
    if (trasPi || cadenaNumerica(n.left)) detras.set(base, de);
    return undefined;
  });
  return detras;
}

/** The same tree with those names as units. */
export const marca = (nodo: Nodo, detras: ReadonlySet<Nodo>): Nodo => {
  if (detras.size === 0) return nodo;
  const va = (n: Nodo): Nodo => (detras.has(n) && n.type === 'id' ? { ...n, unitHint: true } : conHijos(n, va));
  return va(nodo);
};

/**
 * The names that would be units. In m·9.8 m/s²·h = ½ m v² below m := 2 kg the last m is the mass: what stands behind a
 * number and is all known to the sheet is no unit where only so both sides measure the same.
 */
function posibles(nodo: Nodo, ambito: Ambito): ReadonlySet<Nodo> {
  const detras = trasNumeros(nodo);
  const todas = new Set(detras.keys());
  const esDeHoja = (n: Nodo): boolean => n.type === 'id' && !n.unitHint && ambito.get(n.name) !== undefined;
  const medidas = new Set([...detras].filter(([n]) => !esDeHoja(n)).map(([, numero]) => numero));
  const seguras = new Set([...todas].filter((n) => medidas.has(detras.get(n)!)));
  if (seguras.size === 0 || seguras.size === todas.size) return todas;
  // 2 m·a = 30 N: an a in N/m would be one as well, and nobody calls it so
  const cuadran = cuadra(nodo, seguras, ambito) && !cuadra(nodo, todas, ambito);
  return cuadran || encaje(nodo, seguras, ambito) > encaje(nodo, todas, ambito) ? seguras : todas;
}

/** What stands apart behind its number, each with those of its names that may be units. */
function apartadas(nodo: Nodo, unidades: ReadonlySet<Nodo>): { suyas: Nodo[]; divide: boolean }[] {
  const lados = nodo.type === 'cmp' ? [nodo.left, nodo.right] : [nodo];
  return lados
    .flatMap((expr) => medidasDe({ type: 'eval', expr, unit: null }))
    .filter(({ aparte }) => aparte)
    .map(({ simbolos }) => ({
      suyas: simbolos.map(({ nodo: n }) => (n.type === 'pow' ? pela(n.base) : n)).filter((n) => unidades.has(n)),
      divide: simbolos.some((s) => s.exponente < 0),
    }));
}

/** 20 m/s, written apart from its number: nobody divides metres by a letter there. */
const hayCompuestaAparte = (nodo: Nodo, unidades: ReadonlySet<Nodo>): boolean =>
  apartadas(nodo, unidades).some(({ suyas, divide }) => divide && suyas.length > 1);

/**
 * 20 m = 2t·v and ½mv² = F·4 m below a mass m: the blank tells the metre from the sheet's letter, where a letter without
 * value comes out as what it is called by. Null where all names, or none, fit as well.
 */
function soloApartadas(
  nodo: Nodo,
  unidades: ReadonlySet<Nodo>,
  ambito: Ambito,
  comoEstan: ReadonlySet<Nodo>,
): ReadonlySet<Nodo> | null {
  if (nodo.type !== 'cmp') return null;
  const suyas = new Set(apartadas(nodo, unidades).flatMap((m) => m.suyas));
  const vale = (n: string): boolean => ambito.get(n) !== undefined;
  if (suyas.size === comoEstan.size || !nombresDe(suyas).some(vale) || letrasFuera(nodo, suyas).every(vale))
    return null;
  const [encajan, otras] = [suyas, comoEstan].map((u) => encaje(nodo, u, ambito)) as [number, number];
  // x·4 V = 8 C: an x may be anything that has a name
  const es =
    encajan > 0 || otras > 0 ? encajan >= otras : cuadra(nodo, suyas, ambito) && !cuadra(nodo, comoEstan, ambito);
  return es ? suyas : null;
}

/** kg, min, año: behind a number nobody means a product of letters by them. */
export const esInequivoca = (unidad: string): boolean => SIN_DUDA.test(unidad) || unidad.length > 2;

const VACIO: Ambito = { get: () => undefined };
const NINGUNA: ReadonlySet<Nodo> = new Set();

/**
 * In 10 N = 2 kg·a the letters behind the numbers are units, once one of them can be nothing else or the equation holds
 * only with them; in 5t = 20 the t is a letter. The same tree when it has none. `ambito`: what the sheet has above.
 */
export function conUnidadesEscritas(nodo: Nodo, ambito: Ambito = VACIO): Nodo {
  const unidades = posibles(nodo, ambito);
  if (unidades.size === 0) return nodo;
  // below x := 5 m, the m of x + y = 10 m, x − y = 2 m is no third unknown
  const soloDetras =
    nodo.type === 'call' &&
    nombresDe(unidades).every((n) => ambito.get(n) === undefined && !letrasFuera(nodo, unidades).includes(n));
  // the Ω of 2R + Ω = 8, R − 2Ω = −1 stands alone too
  const sueltas = letrasFuera(nodo, unidades);
  const son =
    [...unidades].some((n) => n.type === 'id' && (n.unitHint || (esInequivoca(n.name) && !sueltas.includes(n.name)))) ||
    enMedidas(nodo, unidades) ||
    hayCompuestaAparte(nodo, unidades) ||
    cuadraConTodo(nodo, unidades, ambito) ||
    sonMedidasSueltas(nodo, unidades, ambito) ||
    (hayMagnitudes(nodo, unidades, ambito) &&
      (soloDetras ? cuadra(nodo, unidades, ambito) : encaje(nodo, unidades, ambito) > encaje(nodo, NINGUNA, ambito)));
  const leidas = son ? unidades : NINGUNA;
  return marca(nodo, soloApartadas(nodo, unidades, ambito, leidas) ?? leidas);
}

const nombresEnOrden = (nodo: Nodo): NodoId[] => {
  const nombres: NodoId[] = [];
  recorre(nodo, (n) => void (n.type === 'id' && nombres.push(n)));
  return nombres;
};

/**
 * Below m := 2 kg, 2m = v·t may have been read with metres: says so, and how to write the variable. Nobody doubts the m of
 * 9.8 m/s². `leido`: the tree of `escrito` with its units.
 */
export function avisoMedidas(escrito: Nodo, leido: Nodo, ambito: Ambito): string[] {
  const detras = trasNumeros(escrito);
  const numeros = [...detras.values()];
  const vaSolo = (n: Nodo): boolean => numeros.filter((x) => x === detras.get(n)).length === 1;
  const leidos = nombresEnOrden(leido);
  const unidades = nombresEnOrden(escrito).filter((n, i) => !n.unitHint && leidos[i]?.unitHint && vaSolo(n));
  return [...new Set(unidades.map((n) => n.name))]
    .filter((n) => ambito.get(n) !== undefined)
    .map(
      (n) =>
        `«${n}» detrás de un número se leyó como ${conArticulo(n)}, no como tu variable. Si querías la variable, escribe el punto: 2·${n}.`,
    );
}

/** Whether units stand in an expression. */
export function llevaUnidades(nodo: Nodo): boolean {
  let hay = false;
  recorre(nodo, (n) => void (hay ||= n.type === 'id' && n.unitHint === true && isUnit(n.name)));
  return hay;
}

/** The answers to an equation as they are written, and the values that each gives to its letters. */
export interface Medidas {
  latex: string;
  valores: Solucion[];
}

/**
 * The solutions of an equation with units written in it, each as the magnitude that makes both sides equal. `conUnidad`:
 * letters whose values have units too.
 */
export function conSusUnidades(
  r: Exito,
  ecuacion: Nodo,
  ambito: Ambito,
  conUnidad: readonly string[] = [],
  libres: readonly string[] = [],
): Medidas | null {
  if (ecuacion.type !== 'cmp' || !r.exactas?.length) return null;
  const escritas: string[] = [];
  const valores: Solucion[] = [];
  for (const [i, solucion] of r.exactas.entries()) {
    const [[letra, exacta] = [], ...otras] = Object.entries(solucion);
    if (!letra || otras.length > 0) return null;
    const si = r.soluciones?.[i]?.[letra] ?? enSI(String(exacta), conUnidad, ambito, libres);
    if (typeof si !== 'number') return null;
    const vuelta = r.vueltas?.[i];
    const nombre = comoEscrita(letra);
    const valor = comoMagnitud(ecuacion, nombre, si, ambito);
    if (!valor || (vuelta && !esAngulo(valor))) return null;
    const cada = vuelta ? ` + ${format(new Quantity(vuelta, valor.dim, valor.unit), { sig: 6 }).latex} \\cdot n` : '';
    escritas.push(`${nombreTex(nombre)} = ${format(valor, { sig: 6 }).latex}${cada}`);
    valores.push({ [nombre]: valor });
  }
  return { latex: escritas.join(',\\quad '), valores };
}

/** The solutions of a system between quantities; null when one has no number. */
export function sistemaConUnidades(
  r: Exito,
  { ecuaciones, miden }: NonNullable<Extract<Decision, { tarea: Tarea }>['sistema']>,
  ambito: Ambito,
): Medidas | null {
  const filas: string[] = [];
  const soluciones: Solucion[] = [];
  for (const solucion of r.soluciones ?? []) {
    const numeros = new Map<string, number>();
    for (const letra of miden.keys()) {
      const si = solucion[nombrePy(letra)];
      if (typeof si !== 'number') return null;
      numeros.set(letra, si);
    }
    const valores = conSuUnidad(numeros, miden, ecuaciones, ambito);
    soluciones.push(Object.fromEntries(valores));
    filas.push([...valores].map(([l, q]) => `${nombreTex(l)} = ${format(q, { sig: 6 }).latex}`).join(',\\quad '));
  }
  const [fila, otra] = filas;
  if (!fila) return null;
  const numeradas = filas.map((f, k) => `${k + 1})\\; ${f}`).join(' \\\\ ');
  return { latex: otra ? `\\begin{array}{l} ${numeradas} \\end{array}` : fila, valores: soluciones };
}
