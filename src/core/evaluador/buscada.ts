import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { conHijos, recorre } from '../lenguaje/arbol';
import { NOMBRE_GRIEGO } from '../lenguaje/griegas';
import { toText } from '../lenguaje/imprime';
import { sumaConE } from '../lenguaje/letra-e';
import { letrasDe } from '../lenguaje/letras';
import { conUnidades, type Medida, medidasDe, type Simbolo } from '../lenguaje/medidas';
import { freeNames } from '../lenguaje/nombres';
import type { Nodo, NodoCmp, NodoId, Sentencia } from '../lenguaje/tipos';
import { mideComo } from '../unidades/de-ley';
import { dimDiv, dimEq, dimIsZero, dimMul, dimPow } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import { esDeParticula, isUnit, parseUnit, resolveSym } from '../unidades/lee';
import { esRecuento } from '../unidades/recuento';
import { type Dim, Quantity } from '../unidades/tipos';
import { Consultas } from './consultas';
import { type Ambito, capa } from './contexto';
import { esCorriente, soloUnidades } from './corrientes';
import { evaluate } from './despacho';
import { FIJOS } from './factores';
import { conCorrientes } from './medidas';
import { dimDeUnidades } from './unidad-de-libro';
import { isQuantity } from './valores';
import { variableOFallo } from './variables';

/**
 * Books ask for a letter without saying so: 20 = 4m, P = 4l below the perimeter P, v = 100 m/t, 2t − 1 < 5. That a unit is
 * called like it changes nothing, as long as nothing is measured there.
 */

type Lados = Pick<NodoCmp, 'left' | 'right'>;

const GRIEGAS: ReadonlySet<string> = new Set(NOMBRE_GRIEGO.values());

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
const CANDELAS = APARTE.indexOf(7);

/** What both sides are worth; null where they have no value as quantities. */
function valores({ left, right }: Lados, ambito: Ambito | null): [Quantity, Quantity] | null {
  try {
    const [a, b] = [evaluate(left, ambito, {}), evaluate(right, ambito, {})];
    return isQuantity(a) && isQuantity(b) ? [a, b] : null;
  } catch {
    return null;
  }
}

/** Whether all that is compared measures the same when a letter measures so. */
function cuadra(lados: readonly Lados[], letra: string, dim: Dim, ambito: Ambito | null, factor = 1): boolean {
  const con = capa(ambito, letra, new Quantity(factor, dim));
  return lados.every((l) => {
    const suyos = valores(l, con);
    return suyos !== null && dimEq(suyos[0].dim, suyos[1].dim, true);
  });
}

/** With a value of m, the mm of tan 5° = mm/m would be m·m. */
const conPrefijadas = (n: Nodo): Nodo =>
  n.type === 'id' && esCorriente(n.name) ? { ...n, unitHint: true } : conHijos(n, conPrefijadas);

function cuadraComoUnidad(lados: readonly Lados[], letra: string, ambito: Ambito | null): boolean {
  const { dim, factor } = resolveSym(letra)!;
  const marcados = lados.map((l) => ({ ...l, left: conPrefijadas(l.left), right: conPrefijadas(l.right) }));
  return cuadra(marcados, letra, dimIsZero(dim, true) ? APARTE : dim, ambito, factor);
}

/** λ·T = 2,9·10⁻³ m·K below a mass m: whole, the measure is what the other side is, and no K is looked for. */
const cuadraSuMedida = (lados: readonly Lados[], letra: string, ambito: Ambito | null): boolean =>
  lados.some(({ left, right }) => {
    const s: Sentencia = { type: 'equation', left, right };
    const suyas = medidasDe(s).filter((m) => m.aparte && m.simbolos.some((x) => x.nombre === letra));
    const leida = conUnidades(
      s,
      suyas.flatMap((m) => m.simbolos),
    );
    const [a, b] = (suyas.length > 0 && leida.type === 'equation' && valores(leida, ambito)) || [];
    return !!a && !!b && dimEq(a.dim, b.dim, true);
  });

const mideAlgo = (dim: Dim): boolean => magnitudDe(dim) !== '';

/** «V = m^3» and «CV = σ/x = %» ask for another unit, and «A = l^2» for the side: nothing is measured in squared litres. */
function esUnidadPedida({ right }: Lados): boolean {
  if (esDeParticula(toText(right)) || (right.type === 'id' && (right.unitHint || esRecuento(right.name)))) return true;
  const unidad = soloUnidades(right, []);
  return unidad !== null && mideAlgo(parseUnit(unidad).dim);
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

/** What a letter must measure in an equation whose other letters are units; null where that has no name. */
function queMide(lados: readonly Lados[], letra: string, ambito: Ambito | null): Dim | null {
  const posibles: Dim[] = [];
  const suyos = valores(lados[0]!, capa(ambito, letra, new Quantity(1, APARTE)));
  if (suyos) {
    const veces = (suyos[1].dim[CANDELAS]! - suyos[0].dim[CANDELAS]!) / 7;
    const resto = dimMul(dimDiv(suyos[0].dim, suyos[1].dim), dimPow(APARTE, veces));
    if (veces !== 0) posibles.push(dimPow(resto, 1 / veces));
  } else {
    // P = 2h + 6 m: a sum measures what its other side does
    const { left } = lados[0]!;
    const entera = freeNames(left).vars.has(letra) ? null : valores({ left, right: left }, ambito);
    if (entera) posibles.push(entera[0].dim);
  }
  return posibles.find((dim) => !dimIsZero(dim, true) && mideAlgo(dim) && cuadra(lados, letra, dim, ambito)) ?? null;
}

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

/** F = 1000 kg/m³·V·g: what follows the density is a volume, as laws call it, and no volt. */
function sigueAMedida(lados: readonly Lados[], letra: string, ambito: Ambito | null): boolean {
  const sigue = lados
    .flatMap(({ left, right }) => medidasDe({ type: 'equation', left, right }))
    .some(({ simbolos, producto, numero }) => {
      const { lado } = producto[numero]!;
      const divide = simbolos.findIndex((s) => s.exponente * lado < 0);
      return divide > 0 && simbolos.some((s, i) => i > divide && s.nombre === letra && s.exponente * lado > 0);
    });
  const dim = sigue && !enAmbos(lados[0]!, letra) && queMide(lados, letra, ambito);
  return !!dim && mideComo(letra, dim) === true && !cuadraComoUnidad(lados, letra, ambito);
}

/** v = 100 m/t and P = 2h + 6 m: behind their numbers stand units, and the letter comes last. */
function entreUnidades(lados: readonly Lados[], letras: readonly string[], ambito: Ambito | null): string | null {
  if (lados.length > 1 || !letras.every(isUnit)) return null;
  const medidas = [lados[0]!.left, lados[0]!.right].flatMap((expr) => medidasDe({ type: 'eval', expr, unit: null }));
  if (medidas.some(({ simbolos }) => simbolos.length > 1 && sonMedida(simbolos))) return null;
  const estaEn = (letra: string, { simbolos }: Medida): boolean => simbolos.some((s) => s.nombre === letra);
  const halladas = letras.filter(
    (letra) =>
      letras.every((l) => l === letra || medidas.some((m) => estaEn(l, m))) &&
      medidas.every((m) => !estaEn(letra, m) || m.simbolos.at(-1)!.nombre === letra) &&
      queMide(lados, letra, ambito) !== null,
  );
  return halladas.length === 1 ? halladas[0]! : null;
}

/**
 * √(2h/g) + h/v = 3 s: what stands without a number too is no unit anywhere, and the others are. Null where that does not
 * leave one letter.
 */
function tambienSuelta(nodos: readonly Nodo[], letras: readonly string[]): string | null {
  const deMedidas = new Set(
    nodos
      .flatMap((expr) => medidasDe({ type: 'eval', expr, unit: null }))
      .flatMap((m) => m.simbolos.map((s) => s.nodo)),
  );
  const [sueltas, medidas] = [new Set<string>(), new Set<string>()];
  for (const n of nodos) {
    recorre(n, (x) => void (x.type === 'id' && !x.unitHint && (deMedidas.has(x) ? medidas : sueltas).add(x.name)));
  }
  const [letra, ...mas] = letras.filter((l) => sueltas.has(l));
  return letra !== undefined && mas.length === 0 && medidas.has(letra) && letras.every(isUnit) ? letra : null;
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
  const letra = buscaLetra(comparaciones(conCorrientes(s)), consultas);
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
  const [trasMedida, otra] = abiertas.filter((l) => sigueAMedida(lados, l, ambito));
  if (trasMedida !== undefined && otra === undefined) return trasMedida;
  if (mas.length > 0) return tambienSuelta(nodos, abiertas) ?? entreUnidades(lados, abiertas, ambito);
  const comoUnidad = [esDeMedida, cuadraComoUnidad, cuadraSuMedida];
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
  const va = (n: Nodo): Nodo => (n.type === 'id' && n.name === letra ? { ...n, unitHint: false } : conHijos(n, va));
  const lado = (n: Nodo): Nodo => (letra === 'E' ? sumaConE(n)?.suma : null) ?? va(n);
  if (s.type === 'equation') return { ...s, left: lado(s.left), right: lado(s.right) };
  if (s.type !== 'eval') return s;
  return { ...s, expr: va(s.expr), ...(s.alt && { alt: comoLetra(s.alt, letra) }) };
}
