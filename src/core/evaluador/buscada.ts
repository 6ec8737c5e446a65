import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { conHijos, contiene, recorre } from '../lenguaje/arbol';
import { NOMBRE_GRIEGO } from '../lenguaje/griegas';
import { toText } from '../lenguaje/imprime';
import { sumaConE } from '../lenguaje/letra-e';
import { letrasDe } from '../lenguaje/letras';
import { conUnidades, medidasDe, nombresSueltos, type Simbolo } from '../lenguaje/medidas';
import { freeNames } from '../lenguaje/nombres';
import type { Nodo, NodoCmp, NodoId, Sentencia, SentenciaEquation } from '../lenguaje/tipos';
import { mideComo } from '../unidades/de-ley';
import { dimEq, dimIsZero } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import { esDeParticula, isUnit, parseUnit, resolveSym } from '../unidades/lee';
import { esRecuento } from '../unidades/recuento';
import { type Dim, Quantity } from '../unidades/tipos';
import { Consultas } from './consultas';
import { type Ambito, capa } from './contexto';
import { esCorriente, soloUnidades } from './corrientes';
import { evaluate } from './despacho';
import { FIJOS } from './factores';
import { conCorrientes, conMedidas } from './medidas';
import { queMiden } from './miden';
import { dimDeUnidades } from './unidad-de-libro';
import { isMatrix, isQuantity } from './valores';
import { variableOFallo } from './variables';

/**
 * Books ask for a letter without saying so: 20 = 4m, P = 4l below the perimeter P, v = 100 m/t, 2t − 1 < 5. That a unit is
 * called like it changes nothing, as long as nothing is measured there.
 */

type Lados = Pick<NodoCmp, 'left' | 'right'>;

const GRIEGAS: ReadonlySet<string> = new Set(NOMBRE_GRIEGO.values());

const VACIO: Ambito = { get: () => undefined };

/** One letter, with its index if it has one. */
const esLetra = (nombre: string): boolean => {
  const sola = nombre.replace(/(?:_\w+|\d+)$/, '');
  return sola.length === 1 || GRIEGAS.has(sola);
};

/** The «alumnos» of N = 25 alumnos and the «anual» of r = 5 % anual: a word behind a number is no letter to look for. */
export function palabraTrasNumero({ left, right }: Lados): NodoId | null {
  if (left.type !== 'id' || right.type !== 'bin' || right.op !== '*' || right.right.type !== 'id') return null;
  const { left: cuantos, right: palabra } = right;
  const numero =
    cuantos.type === 'bin' && cuantos.right.type === 'id' && cuantos.right.unitHint ? cuantos.left : cuantos;
  const esPalabra = /^\p{Ll}{4,}$/u.test(palabra.name) && !esLetra(palabra.name) && !isUnit(palabra.name);
  return numero.type === 'num' && esPalabra && !palabra.unitHint ? palabra : null;
}

/** What is compared in an equation or an inequality; nothing in any other statement. */
function comparaciones(s: Sentencia): Lados[] {
  if (s.type === 'equation') return s.tail ? [] : [s];
  if (s.type !== 'eval') return [];
  if (s.alt) return [s.alt];
  const halladas: NodoCmp[] = [];
  if (!s.unit && /^(?:cmp|logic|group)$/.test(s.expr.type))
    recorre(s.expr, (n) => void (n.type === 'cmp' && halladas.push(n)));
  return halladas;
}

/** In other expressions a letter may be bound, or stand for a whole list. */
const ELEMENTAL = /^(?:num|id|group|neg|bin|pow|cmp|logic|call)$/;
const LIGA = /^(?:Integral|Derivative|Limit|Sum|Product|deriv|integ)$/;

function esElemental(n: Nodo): boolean {
  let es = true;
  recorre(n, (x) => {
    es &&= ELEMENTAL.test(x.type) && !(x.type === 'call' && LIGA.test(x.name));
    return es ? undefined : [];
  });
  return es;
}

/** What nothing else measures: of a unit that is a plain number, as the bel, nobody adds two and three. */
const APARTE: Dim = parseUnit('cd^7').dim;

/** What both sides are worth; null where they have no value as quantities. */
function valores({ left, right }: Lados, ambito: Ambito | null): [Quantity, Quantity] | null {
  try {
    const [a, b] = [evaluate(left, ambito, {}), evaluate(right, ambito, {})];
    return isQuantity(a) && isQuantity(b) ? [a, b] : null;
  } catch {
    return null;
  }
}

/** What a quantity measures, or the parts of a vector. */
function loQueMide(nodo: Nodo, ambito: Ambito | null): Dim | null {
  const valor = evaluate(nodo, ambito, {});
  const parte = isMatrix(valor) ? valor.data[0]?.[0] : valor;
  return parte && isQuantity(parte) ? parte.dim : null;
}

/** Whether all that is compared measures the same when a letter measures so. */
function cuadra(lados: readonly Lados[], letra: string, dim: Dim, ambito: Ambito | null, factor = 1): boolean {
  const con = capa(ambito, letra, new Quantity(factor, dim));
  try {
    return lados.every(({ left, right }) => {
      const [a, b] = [loQueMide(left, con), loQueMide(right, con)];
      return a !== null && b !== null && dimEq(a, b, true);
    });
  } catch {
    return false;
  }
}

/** With a value of m, the mm of tan 5° = mm/m would be m·m. */
const conPrefijadas = (n: Nodo): Nodo =>
  n.type === 'id' && esCorriente(n.name) ? { ...n, unitHint: true } : conHijos(n, conPrefijadas);

function cuadraComoUnidad(lados: readonly Lados[], letra: string, ambito: Ambito | null): boolean {
  const { dim, factor } = resolveSym(letra)!;
  const marcados = lados.map((l) => ({ ...l, left: conPrefijadas(l.left), right: conPrefijadas(l.right) }));
  return cuadra(marcados, letra, dimIsZero(dim, true) ? APARTE : dim, ambito, factor);
}

const mideAlgo = (dim: Dim): boolean => magnitudDe(dim) !== '';

/** «V = m^3» and «CV = σ/x = %» ask for another unit, and «A = l^2» for the side: nothing is measured in squared litres. */
function esUnidadPedida({ right }: Lados): boolean {
  if (esDeParticula(toText(right)) || (right.type === 'id' && (right.unitHint || esRecuento(right.name)))) return true;
  const unidad = soloUnidades(right, []);
  return unidad !== null && mideAlgo(parseUnit(unidad).dim);
}

/** The upright m of x ≥ 5 m is no letter to look for. But 2x = 20 m is solved, also below an older x. */
function esSoloUnidad(lados: readonly Lados[], letra: string): boolean {
  if (!lados.every((l) => 'op' in l || soloUnidades(l.right, []) !== null)) return false;
  const estan = (comoUnidad: boolean): boolean =>
    lados.some(({ left, right }) =>
      [left, right].some((lado) =>
        contiene(lado, (n) => n.type === 'id' && n.name === letra && !!n.unitHint === comoUnidad),
      ),
    );
  return estan(true) && !estan(false);
}

/** 2 − m = m */
const enAmbos = ({ left, right }: Lados, letra: string): boolean =>
  [left, right].every((lado) => {
    let hay = false;
    // the seconds of 9,8 m/s² are none
    recorre(lado, (n) => void (hay ||= n.type === 'id' && n.name === letra && !n.unitHint));
    return hay;
  });

/** b = 2a says what b is. */
const dice = ({ left, right, ...resto }: Lados, letra: string): boolean =>
  !('op' in resto) && left.type === 'id' && left.name === letra && !freeNames(right).vars.has(letra);

/** Whether units written one behind the other measure something: 20 m/s, but not 10 C/t, where few mean the tonne. */
export const sonMedida = (simbolos: readonly Simbolo[]): boolean => {
  const { nombre, exponente } = simbolos.at(-1)!;
  const esDivisor = simbolos.length > 1 && exponente < 0 && nombre.length === 1 && !UNIDADES_DE_LETRA.has(nombre);
  return !esDivisor && mideAlgo(dimDeUnidades(simbolos));
};

/** The s of 60 N = m·4 m/s² and the g of 98 g/mol: in a measure with a stroke there is no letter to look for. */
const esDeMedida = (lados: readonly Lados[], letra: string): boolean =>
  UNIDADES_DE_LETRA.has(letra) &&
  lados
    .flatMap(({ left, right }) => [left, right].flatMap((expr) => medidasDe({ type: 'eval', expr, unit: null })))
    .some(({ aparte, simbolos, producto, numero }) => {
      const divide = simbolos.findIndex((s) => s.exponente * producto[numero]!.lado < 0);
      const cual = simbolos.findIndex((s) => s.nombre === letra);
      return aparte && divide > 0 && (cual >= divide || (cual === 0 && simbolos[divide]!.nombre.length > 1));
    });

const esSuma = (n: Nodo): boolean => n.type === 'bin' && '+-'.includes(n.op);

const tieneValor = (nombre: string, ambito: Ambito | null): boolean =>
  variableOFallo(nombre, ambito, undefined) !== undefined;

/**
 * An equation with units behind its numbers, but for the letter that it may look for: of that name only what stands apart right
 * behind a number is one, as in 2V + 4 V = 24 V.
 */
function conSusUnidades(s: SentenciaEquation, letra: string, ambito: Ambito | null): SentenciaEquation {
  const esUnidad = ({ nombre }: Simbolo): boolean => nombre !== letra && !tieneValor(nombre, ambito);
  const unidades = medidasDe(s).flatMap((m) => m.simbolos.filter((x, i) => (m.aparte && i === 0) || esUnidad(x)));
  return conMedidas(comoLetra(conUnidades(s, unidades), letra), ambito) as SentenciaEquation;
}

/** Whether a letter measures something in an equation with units behind its other numbers, and is no unit itself. */
function esEntreMedidas(s: SentenciaEquation, letra: string, ambito: Ambito | null): boolean {
  const leida = conSusUnidades(s, letra, ambito);
  const valor = variableOFallo(letra, ambito, undefined);
  const otras = nombresSueltos(s).filter((n) => n.name !== letra && !FIJOS.has(n.name));
  // the law d = 60t was written for numbers
  if (!medidasDe(s).some((m) => m.aparte || m.simbolos.some((x) => x.nombre !== letra))) return false;
  // below a T in kelvins 2T = 60 N asks for another one
  if (otras.some((n) => valor !== undefined || !tieneValor(n.name, ambito))) return false;
  const { left, right } = leida;
  const dim = queMiden([{ type: 'cmp', op: '=', left, right }], [letra], ambito ?? VACIO)?.get(letra)?.dim;
  if (!dim || dimIsZero(dim, true) || !mideAlgo(dim) || (isQuantity(valor) && dimEq(valor.dim, dim, true)))
    return false;
  const seLlama = mideComo(letra, dim) === true;
  // the blanks of 2T = 60 N tell T from N; 2h = 10m and 5 kg·a = 20 N leave it open, and 2m + 3s = 5m is a slip
  const seVe =
    nombresSueltos(s, { aparte: true }).some((n) => n.name === letra) &&
    medidasDe(s).every((m) => m.aparte || m.simbolos.some((x) => x.nombre === letra || tieneValor(x.nombre, ambito)));
  if (!isUnit(letra) || !cuadraComoUnidad([leida], letra, ambito))
    return seVe || (seLlama && !esSuma(left) && !esSuma(right));
  // 2h = 120 min is told to be true, and 2h = 100 min to be false; but V = 12 V in 2V = 24 V, and N = 30 N in N - 20 N = 10 N
  const esLibre = seLlama || nombresSueltos(s).some((n) => n.name === letra);
  const [a, b] = (seVe && esLibre && valores(leida, ambito)) || [];
  return !!a && !!b && Math.abs(a.si - b.si) > 1e-9 * Math.abs(b.si);
}

/**
 * The letter that an equation between measures looks for, though a unit or a number is called like it: 2T = 60 N, 3g = 15 m/s²,
 * 0,5 V + e = 1,5 V.
 */
function entreMedidas([lados, otros]: readonly Lados[], ambito: Ambito | null): string | null {
  if (!lados || otros || 'op' in lados || esUnidadPedida(lados)) return null;
  const { left, right } = lados;
  const s: SentenciaEquation = { type: 'equation', left, right };
  const letras = [...new Set([left, right].flatMap((lado) => [...freeNames(lado).vars]))].filter(
    (n) =>
      esLetra(n) &&
      (isUnit(n) || (FIJOS.has(n) && n !== 'pi')) &&
      ![left, right].some((lado) => lado.type === 'id' && lado.name === n) &&
      esEntreMedidas(s, n, ambito),
  );
  const sinValor = letras.filter((n) => variableOFallo(n, ambito, null) === undefined);
  const [letra, ...mas] = sinValor.length > 0 ? sinValor : letras;
  return mas.length === 0 ? (letra ?? null) : null;
}

/** 20 = 4m below an older m, which can't be meant: it is looked for again. */
function deNuevo(lados: readonly Lados[], letra: string, ambito: Ambito | null): boolean {
  const valor = variableOFallo(letra, ambito, null);
  if (!isQuantity(valor) || !(isUnit(letra) || valor.unit)) return false;
  const nodos = lados.flatMap(({ left, right }) => [left, right]);
  // 20g + 30g = g below a gravity: nobody looks for its 0
  const daCero = !enAmbos(lados[0]!, letra) || (isUnit(letra) && cuadraComoUnidad(lados, letra, ambito));
  if (
    (nodos.some((n) => n.type === 'id') && daCero) ||
    nodos.some((expr) => medidasDe({ type: 'eval', expr, unit: null }).some((m) => m.aparte))
  )
    return false;
  return !('op' in lados[0]!) || !cuadra(lados, letra, valor.dim, ambito);
}

/** C = 1000(1 + i)²: no capital has an imaginary part, and z is none. */
function esInteres([lados]: readonly Lados[], ambito: Ambito | null): boolean {
  if (!lados || 'op' in lados || variableOFallo('i', ambito, null) !== undefined) return false;
  const { left, right } = lados;
  if (
    left.type !== 'num' &&
    !(left.type === 'id' && !/^[zw]/.test(left.name) && isQuantity(variableOFallo(left.name, ambito, null)))
  )
    return false;
  let hay = false;
  recorre(right, (n) => {
    const suma = n.type === 'group' ? n.arg : null;
    hay ||=
      suma?.type === 'bin' &&
      suma.op === '+' &&
      suma.left.type === 'num' &&
      suma.left.value === 1 &&
      freeNames(suma.right).vars.has('i');
    return undefined;
  });
  return hay;
}

/**
 * P = 2E+10 below P := 20, where no other letter is left: E = 5. It stays a power of ten where it may be the next value of
 * that name, as in q = 2E-6 and in F = 2E+3 below F := 500 N.
 */
function esSumaConE(lados: readonly Lados[], ambito: Ambito | null): boolean {
  const [{ left, right }] = lados as [Lados];
  if ('op' in lados[0]!) return false;
  const [escrito, otro] = sumaConE(right) ? [right, left] : [left, right];
  const partes = sumaConE(escrito);
  const [valor, potencia] = (partes && valores({ left: otro, right: escrito }, ambito)) ?? [];
  if (!partes || !valor || !potencia) return false;
  const { veces, resto } = partes;
  const diez = (10 * (valor.value() - resto)) / veces;
  const sale = diez > 0 && diez < 1e4 && Math.abs(diez - Math.round(diez)) < 1e-9;
  return sale && resto > -3 && (resto < 3 || Math.abs(Math.log10(potencia.value() / valor.value())) > 3);
}

const buscadas = new WeakMap<Sentencia, { consultas: Consultas; letra: string | null }>();

/** The letter that an equation or an inequality asks for: the only one without a value, or the only one that there is. */
export function letraBuscada(s: Sentencia | null | undefined, ambito: Ambito | null): string | null {
  const lados = s ? comparaciones(s) : [];
  if (!s || lados.length === 0) return null;
  const antes = buscadas.get(s);
  if (antes?.consultas.siguen(ambito)) return antes.letra;
  const consultas = new Consultas(ambito);
  // an exponent changes what is measured
  consultas.exactas = true;
  // 20 m/s = 72 km/h below an m and an s
  const leidos = comparaciones(conCorrientes(s));
  const hallada = buscaLetra(leidos, consultas);
  const letra = hallada !== null && esSoloUnidad(leidos, hallada) ? null : hallada;
  consultas.acaba();
  // whether an E is one hangs on the very numbers
  if (!lados.some(({ left, right }) => sumaConE(left) || sumaConE(right))) buscadas.set(s, { consultas, letra });
  return letra;
}

function buscaLetra(lados: readonly Lados[], ambito: Ambito): string | null {
  const nodos = lados.flatMap(({ left, right }) => [left, right]);
  if (!nodos.every(esElemental)) return null;
  const vale = (n: string): boolean => variableOFallo(n, ambito, null) !== undefined;
  // i := 4 % is a letter like any other
  const todas = [...new Set(nodos.flatMap((n) => [...freeNames(n).vars]))].filter((n) => !FIJOS.has(n) || vale(n));
  const sinValor = todas.filter((n) => !vale(n));
  const cortas = sinValor.filter((n) => !(n.length > 1 && isUnit(n)));
  // 20 = 4Ω, but R = 4Ω is so many ohms
  const deOhmio = cortas.length === 0 && nodos.every((n) => n.type !== 'id');
  const abiertas = deOhmio ? sinValor.filter((n) => GRIEGAS.has(n)) : cortas;
  if (abiertas.length === 0 && esInteres(lados, ambito)) return 'i';
  if (abiertas.length === 0 && todas.length > 0 && esSumaConE(lados, ambito)) return 'E';
  const [letra = todas[0], ...mas] = abiertas;
  if (letra === undefined || !esLetra(letra)) return null;
  if (abiertas.length === 0) return todas.length === 1 && deNuevo(lados, letra, ambito) ? letra : null;
  const pideUnidad = (l: Lados): boolean => (mas.length > 0 || !enAmbos(l, letra)) && esUnidadPedida(l);
  if (lados.some((l) => abiertas.some((n) => dice(l, n)) || pideUnidad(l))) return null;
  const hallada = entreMedidas(lados, ambito);
  if (hallada !== null) return hallada;
  if (mas.length > 0) return null;
  const comoUnidad = [esDeMedida, cuadraComoUnidad];
  return isUnit(letra) && comoUnidad.some((es) => es(lados, letra, ambito)) ? null : letra;
}

/** The μ·m of F = μm·g: the friction and the mass. */
const sonFactores = (nombre: string): boolean => letrasDe(nombre)?.some((l) => GRIEGAS.has(l)) === true;

/** Whether what stands behind «=» is a unit of nothing, made of letters: m·a, d/t. */
export function esDeLetras(unidad: Nodo): boolean {
  const ids: NodoId[] = [];
  const texto = soloUnidades(unidad, ids);
  return (
    texto !== null &&
    ids.length > 1 &&
    ids.every((n) => !n.unitHint && (esLetra(n.name) || sonFactores(n.name))) &&
    !mideAlgo(parseUnit(texto).dim)
  );
}

/** The same statement, where a name is a letter and no unit. */
export function comoLetra<S extends Sentencia>(s: S, letra: string): S {
  const va = (n: Nodo): Nodo =>
    n.type === 'id' && n.name === letra && !n.unitHint ? { ...n, unitHint: false } : conHijos(n, va);
  const lado = (n: Nodo): Nodo => (letra === 'E' ? sumaConE(n)?.suma : null) ?? va(n);
  if (s.type === 'equation') return { ...s, left: lado(s.left), right: lado(s.right) };
  if (s.type !== 'eval') return s;
  return { ...s, expr: va(s.expr), ...(s.alt && { alt: comoLetra(s.alt, letra) }) };
}

/** An equation between measures that looks for a letter, with its units marked; null where it does not. */
export function conSusMedidas(escrita: Sentencia, letra: string, ambito: Ambito | null): Sentencia | null {
  const lados = comparaciones(conCorrientes(escrita.type === 'equation' ? { ...escrita, tail: null } : escrita));
  if (entreMedidas(lados, ambito) !== letra) return null;
  const { left, right } = lados[0]!;
  return conSusUnidades({ type: 'equation', left, right }, letra, ambito);
}
