import { Evaluator } from '../../../../core/evaluador';
import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { sinGrupo, soloUnidades } from '../../../../core/evaluador/corrientes';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { cientificaVolada } from '../../../../core/evaluador/frase';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { medidasDe } from '../../../../core/lenguaje/medidas';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoNum, Sentencia } from '../../../../core/lenguaje/tipos';
import { Units } from '../../../../core/unidades';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { D, dimDiv, dimEq, dimIsZero, dimPow } from '../../../../core/unidades/dimension';
import { familias } from '../../../../core/unidades/familias';
import { parseUnit } from '../../../../core/unidades/lee';
import { quantity } from '../../../../core/unidades/magnitud';
import { type Dim, Quantity, type Unit } from '../../../../core/unidades/tipos';
import { seDa } from '../../../../math/formulas/dato-llano';
import { comaEnTexto } from '../../../../math/formulas/texfmt/coma';
import { textoLlano } from '../../a-texto';
import { nombresDe } from '../../definiciones/incognitas';
import { ambitoAqui, medidaAqui, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { esDato, expresion, nombreDe } from '../con-sentido';
import type { Duda, Lee, Otra, Remedio } from '../lecturas';
import { comoSeDa, loMide, unidadesDeLibro } from '../letras/letras-de-libro';
import { conUnidadTras, enLatex } from './dato-sin-unidad';
import { ayudaDeUnidad, conUnidadEscrita, GRAVEDAD, unidadesDadas } from './sin-su-unidad';

/**
 * «340·t = m», «4180·m·ΔT = J»: a constant that everybody knows stands there without its unit. What the two sides measure
 * tells which one it lacks.
 */

/** What nothing on a sheet measures: how often a factor enters the result is seen by it. */
const APARTE = parseUnit('cd^7').dim;
const CANDELAS = APARTE.indexOf(7);

/** What classes know by its number, where that doesn't count in the SI or the other data may not. */
const SABIDAS: readonly (readonly [numero: number, unidad: string])[] = [
  [0.082, 'atm·L/(mol·K)'],
  [62.4, 'mmHg·L/(mol·K)'],
  [8.31, 'J/(mol·K)'],
  [1.987, 'cal/(mol·K)'],
  [4.18, 'J/(g·K)'],
  [4180, 'J/(kg·K)'],
  [1, 'cal/(g·K)'],
  // beside degrees that lack theirs
  [4.18, 'J/g'],
  [4180, 'J/kg'],
  [1, 'cal/g'],
  [334, 'kJ/kg'],
  [2260, 'kJ/kg'],
  [80, 'cal/g'],
  [540, 'cal/g'],
  [9.8, 'm/s^2'],
  [340, 'm/s'],
  [3e8, 'm/s'],
  [3e5, 'km/s'],
  [1000, 'kg/m^3'],
  [13600, 'kg/m^3'],
  [13.6, 'g/cm^3'],
  [1, 'g/cm^3'],
];

const sabida = (valor: number, dim: Dim): string | undefined =>
  SABIDAS.find(([n, u]) => Math.abs(valor / n - 1) < 0.015 && dimEq(parseUnit(u).dim, dim, true))?.[1];

/** How many deviations leave 5, 2,5 and 0,5 % outside. */
const DE_GAUSS = [1.645, 1.96, 2.576];

/** Numbers that nobody writes by chance: 340/0,5 m = Hz lacks no kilograms by second. */
const esOtraConstante = (valor: number, dim: Dim): boolean =>
  [340, 3e8, 3e5, 4180, 8.31, 0.082, 13600, ...DE_GAUSS].some((n) => Math.abs(valor / n - 1) < 0.015) &&
  !sabida(valor, dim);

/** What a factor has to measure for the whole to measure something; null where no unit does it. */
function queFalta(expr: Nodo, nombre: string, valor: number, pedida: Dim, ambito: Ambito): Dim | null {
  const con = capa(ambito, nombre, new Quantity(valor, APARTE));
  const value = valorCon(expr, con);
  const veces = isQuantity(value) ? value.dim[CANDELAS]! / 7 : 0;
  if (!isQuantity(value) || veces === 0) return null;
  const dim = dimPow(dimDiv(pedida, dimDiv(value.dim, dimPow(APARTE, veces))), 1 / veces);
  return dim.every(Number.isInteger) && !dimIsZero(dim, true) ? dim : null;
}

/** Constants that books write so, whatever else measures the same. */
const CONSTANTES = ['N*m^2/kg^2', 'N*m^2/C^2', 'C/mol'];

/** The unit as books write it; null for what nobody measures. */
function comoEnLibro(dim: Dim): string | null {
  const conocida = CONSTANTES.find((u) => dimEq(parseUnit(u).dim, dim, true));
  if (conocida) return conocida.replaceAll('*', '·');
  if (!seDa(dim)) return null;
  const suya = familias().find(({ unidades }) => dimEq(parseUnit(unidades[0]!).dim, dim, true))?.unidades[0];
  return (suya && /[/*]/.test(suya) ? suya : Units.format(new Quantity(1, dim)).unidadCruda).replaceAll('*', '·');
}

/** 0,5 and 2 are factors of laws, and 0,2 may be a friction; 0,082 is a constant. */
const esFactor = (n: number): boolean => (n < 1 && n === Number(n.toFixed(2))) || (n < 10 && Number.isInteger(n));

/** A count, a typified value, a friction, an efficiency and the γ of a gas are numbers; a rope has a μ in kg/m. */
const ES_NUMERO = /^(?:[nNz]|mu|eta|gamma|epsilon_r)(?:_|$)/;
const DE_CUERDA = parseUnit('kg/m').dim;

const DE_CIFRA = [
  ...[D.vel, D.acel, D.fuerza, D.longitud, D.tiempo, D.masa, D.potencia, D.temperatura],
  ...['V', 'ohm'].map((u) => parseUnit(u).dim),
];
const esDeCifra = (dim: Dim): boolean => DE_CIFRA.some((d) => dimEq(d, dim));

interface Suelto {
  nodo: NodoNum;
  /** The power of ten behind it: 3·10⁸ is one number. */
  diez?: number;
}

const valorDe = ({ nodo, diez = 0 }: Suelto): number => nodo.value * 10 ** diez;

/** What a chain of factors ends with. */
const ultimo = (n: Nodo): Nodo => (n.type === 'bin' && n.op === '*' ? ultimo(n.right) : n);

/** The exponent of a power of ten. */
function deDiez(n: Nodo): number | null {
  if (n.type !== 'pow' || n.base.type !== 'num' || n.base.value !== 10) return null;
  const exp = sinGrupo(n.exp);
  const cifra = exp.type === 'neg' ? sinGrupo(exp.arg) : exp;
  return cifra.type === 'num' ? (exp === cifra ? cifra.value : -cifra.value) : null;
}

/** The numbers of a formula that have no unit and are no exponents. In 30t below a time t the letter is none either. */
function numerosSueltos(s: Sentencia, expr: Nodo, { lastResult }: EstadoFormula): Suelto[] {
  const { value, unidades = [] } = lastResult ?? {};
  const medidas = medidasDe(s).filter((m) => !value || m.simbolos.some((x) => unidades.includes(x.nombre)));
  const conUnidad = new Set(medidas.map(({ producto, numero }) => producto[numero]!.nodo));
  const sueltos = new Map<Nodo, Suelto>();
  recorre(expr, (n) => {
    if (conUnidad.has(n)) return [];
    const diez = n.type === 'bin' && n.op === '*' ? deDiez(n.right) : null;
    const antes = diez === null || n.type !== 'bin' ? null : ultimo(n.left);
    if (antes?.type === 'num' && diez !== null) sueltos.set(antes, { nodo: antes, diez });
    if (n.type === 'num' && !sueltos.has(n)) sueltos.set(n, { nodo: n });
    return n.type === 'pow' ? (n.base.type === 'num' ? [] : [n.base]) : undefined;
  });
  const todos = [...sueltos.values()];
  const deLey = todos.filter((n) => !esFactor(valorDe(n)));
  return deLey.length > 0 ? deLey : todos;
}

/** The formula with the unit behind such a number. */
function conUnidad(latex: string, s: Sentencia, { nodo, diez }: Suelto, unidad: string): string | null {
  if (diez === undefined) return conUnidadTras(latex, s, nodo, unidad);
  const cifras = (nodo.text ?? `${nodo.value}`).replace('.', String.raw`(?:\{,\}|\.)`);
  const escrito = new RegExp(String.raw`(?<![\d,.}])${cifras}\\cdot\s*10\^(?:${diez}(?!\d)|\{${diez}\})`, 'g');
  return latex.match(escrito)?.length === 1 ? latex.replace(escrito, (n) => n + enLatex(unidad)) : null;
}

const PRUEBA = 'x_0';
const AYUDA = 'Pone la unidad en esta fórmula';

/**
 * 90·t = km below t := 2 h counts kilometres by hour: who asks for another unit than the SI's has calculated with the
 * numbers of the data.
 */
function enSusUnidades(expr: Nodo, dim: Dim, pedida: Unit, e: EstadoFormula): string | null {
  const medidas = [...freeNames(expr).vars].flatMap((n) => {
    const q = medidaAqui(n, e);
    return q ? [[n, q] as const] : [];
  });
  if (dimEq(dim, D.vel) && medidas.some(([, q]) => q.unit?.texto === 'h')) return 'km/h';
  if (dimEq(dim, D.tiempo) && /[hH]$/.test(pedida.texto)) return 'h';
  if (pedida.factor === 1) return comoEnLibro(dim);
  const [[, suyo] = [], ...otras] = medidas;
  const propia = suyo?.unit?.texto;
  const unidad = propia && otras.length === 0 ? `${pedida.texto}/${/[/·*]/.test(propia) ? `(${propia})` : propia}` : '';
  return unidad && dimEq(parseUnit(unidad).dim, dim, true) ? unidad : null;
}

/** The (100 − 80) of m·c·(100 − 80), which has no unit in any of its numbers. */
const CUENTA = /\\left\((?:\d|\{,\})+(?:[+-](?:\d|\{,\})+)+\\right\)(?!\^|\\,)/g;

function deParentesis(latex: string, e: EstadoFormula, lee: Lee, { dim: pedida }: Unit): Hallado | null {
  const [cuenta, otra] = latex.match(CUENTA) ?? [];
  const expr = cuenta && !otra ? expresion(lee(latex.replace(CUENTA, ` ${PRUEBA}`))) : null;
  const dim = expr ? queFalta(expr, PRUEBA, 1, pedida, ambitoAqui(e)) : null;
  const unidad = dim && comoEnLibro(dim);
  if (!unidad) return null;
  const que = comaEnTexto(textoLlano(cuenta!));
  const conEsa = latex.replace(CUENTA, (n) => n + enLatex(unidad));
  return { que, otra: { boton: `Son ${Units.bonito(unidad)}`, latex: conEsa, ayuda: AYUDA } };
}

function deNumero(latex: string, e: EstadoFormula, lee: Lee, pedida: Unit, conFactores: boolean): Hallado | null {
  const s = lee(latex);
  const expr = expresion(s);
  const sueltos = expr ? numerosSueltos(s!, expr, e) : [];
  for (const suelto of sueltos) {
    const { nodo, diez } = suelto;
    const valor = valorDe(suelto);
    if (esFactor(valor) && diez === undefined && (!conFactores || valor < 2 || sueltos.length > 1)) continue;
    const va = (n: Nodo): Nodo => (n === nodo ? { type: 'id', name: PRUEBA } : conHijos(n, va));
    const dim = queFalta(va(expr!), PRUEBA, 1, pedida.dim, ambitoAqui(e));
    // who multiplies by 3 rarely means kilograms by second
    if (dim && esFactor(valor) && !esDeCifra(dim)) continue;
    if (dim && esOtraConstante(valor, dim)) continue;
    const unidad = dim && (sabida(valor, dim) ?? enSusUnidades(expr!, dim, pedida, e));
    const otro = unidad ? conUnidad(latex, s!, suelto, unidad) : null;
    if (!otro) continue;
    const cifras = nodo.text ?? `${nodo.value}`;
    const que = cientificaVolada(comaEnTexto(diez === undefined ? cifras : `${cifras}×10^${diez}`));
    return {
      que,
      otra: { boton: `Son ${que} ${Units.bonito(unidad!)}`, latex: otro, ayuda: AYUDA },
      esRaro: !esDeCifra(dim!),
    };
  }
  return null;
}

interface Hallado {
  /** The number, or the name of the datum. */
  que: string;
  otra?: Otra;
  /** What the datum would be worth. */
  vale?: string;
  /** Few laws have such a number: 70 kg·m/s in P := 70·g, which is a weight and no power. */
  esRaro?: boolean;
}

/**
 * T := 300 in P = n·R·T/V: the other plain data count with the unit that laws give them. `soloDeLibro`: a letter that no book
 * gives a unit is a plain count.
 */
function deDato(expr: Nodo, e: EstadoFormula, pedida: Unit, soloDeLibro = false): Hallado | null {
  const ambito = ambitoAqui(e);
  // «μgR» is a product of three
  const llanos = [...new Set(nombresDe(expr, e))].flatMap((n) => {
    const q = valorAqui(n, e);
    return isQuantity(q) && q.isDimensionless() && !q.unit ? [[n, q.si] as const] : [];
  });
  for (const [nombre, si] of llanos) {
    const otros = llanos.reduce((a, [n, v]) => {
      const [unidad] = unidadesDeLibro(n);
      return n === nombre || !unidad ? a : capa(a, n, quantity(v, unidad));
    }, ambito);
    const sale = (unidad: string, en: Ambito): boolean => {
      const value = valorCon(expr, capa(en, nombre, quantity(si, unidad)));
      return isQuantity(value) && dimEq(value.dim, pedida.dim, true);
    };
    const deLibro = unidadesDeLibro(nombre).find((u) => sale(u, otros) || sale(u, ambito));
    const dim =
      deLibro || soloDeLibro || letraDeLey(nombre)
        ? null
        : [otros, ambito].map((a) => queFalta(expr, nombre, si, pedida.dim, a)).find((d) => d !== null);
    if (dim && ES_NUMERO.test(nombre) && !dimEq(dim, DE_CUERDA)) continue;
    const unidad = deLibro
      ? comoSeDa(nombre, deLibro, si, [
          ...unidadesDadas(nombresDe(expr, e), e),
          ...(/[AW]h$/.test(pedida.texto) ? ['h'] : []),
        ])
      : dim && comoEnLibro(dim);
    if (!unidad) continue;
    const vale = cientificaVolada(comaEnTexto(Units.format(quantity(si, unidad)).texto));
    const cambia = conUnidadEscrita(nombre, unidad, e);
    return {
      que: nombre,
      vale,
      ...(cambia && { otra: { boton: `Son ${vale}`, ayuda: ayudaDeUnidad(nombre), ...cambia } }),
    };
  }
  return null;
}

function hallado(e: EstadoFormula, lee: Lee, pedida: Unit): Hallado | null {
  const expr = expresion(e._st);
  // «V = m³» below V := 3 asks for another unit
  if (!expr || expr.type === 'id') return null;
  const conG = e.latex.replace(GRAVEDAD, (n) => `${n}\\,\\mathrm{m/s^2}`);
  return (
    deDato(expr, e, pedida) ??
    deParentesis(e.latex, e, lee, pedida) ??
    // p = 1000·9,8·h lacks both units
    (conG === e.latex ? null : deNumero(conG, e, lee, pedida, false)) ??
    deNumero(e.latex, e, lee, pedida, true)
  );
}

/** Beside «No se puede convertir»: the number or the datum that lacks its unit. */
export function constanteSinUnidad(e: EstadoFormula, lee: Lee): Remedio | null {
  const { _st: s, lastResult } = e;
  const unidad =
    lastResult?.errorName === 'ErrorDimensional' && s && 'unit' in s && s.unit ? soloUnidades(s.unit, []) : null;
  const { que, vale, otra } = (unidad && hallado(e, lee, parseUnit(unidad))) || {};
  if (!que) return null;
  if (!otra) return { explica: `A «${que}» le falta su unidad: aquí tendría que valer ${vale}. ${lastResult!.error}` };
  return { pide: `a «${que}» le falta su unidad`, ...otra };
}

const aviso = ({ que, otra }: Hallado): Duda[] => [
  {
    aviso: `A «${que}» le falta su unidad, y por eso el resultado tampoco tiene la suya.`,
    aLaVista: true,
    calla: ['variable'],
    ...(otra && { otra }),
  },
];

const N_A = constanteFisica('N_A')!;
const POR_MOL = '1/mol';
const MOLES = N_A.dim.findIndex((n) => n !== 0);

/** N := n·6,022·10^23 in moles, and M/N_A below N_A := 6,022·10^23: the number of Avogadro counts by the mole. */
export function avogadroSinUnidad(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { _st: s, latex, lastResult } = e;
  const valor = lastResult?.value;
  const expr = expresion(s);
  const enMoles = (v: Valor | undefined): boolean => isQuantity(v) && v.dim[MOLES] !== 0;
  if (!s || !expr || ('unit' in s && s.unit) || !enMoles(valor)) return null;
  const ambito = ambitoAqui(e);
  const esSuyo = (n: number): boolean => Math.abs(n / N_A.si - 1) < 0.005;
  const suelto = numerosSueltos(s, expr, e).find((n) => esSuyo(valorDe(n)));
  const otro = suelto && conUnidad(latex, s, suelto, POR_MOL);
  if (otro) {
    const que = `${comaEnTexto(suelto.nodo.text ?? '')}×10²³`;
    const { value } = Evaluator.runStatement(lee(otro), ambito);
    return value === undefined || enMoles(value)
      ? null
      : aviso({ que, otra: { boton: `Son ${que} mol⁻¹`, latex: otro, ayuda: AYUDA } });
  }
  const dado = nombresDe(expr, e).find((n) => {
    const q = valorAqui(n, e);
    return isQuantity(q) && q.isDimensionless() && esSuyo(q.si);
  });
  const { value } = dado ? Evaluator.runStatement(s, capa(ambito, dado, N_A)) : {};
  if (!dado || value === undefined || enMoles(value)) return null;
  const cambia = conUnidadEscrita(dado, POR_MOL, e);
  return aviso({
    que: dado,
    ...(cambia && { otra: { boton: `${dado} en mol⁻¹`, ayuda: ayudaDeUnidad(dado), ...cambia } }),
  });
}

/** Whether a datum without unit keeps a formula from being what it is asked for in. */
export const faltaAUnDato = (expr: Nodo, e: EstadoFormula, unidad: string): boolean =>
  deDato(expr, e, parseUnit(unidad), true) !== null;

/** M = P/ω in watts, E := F/q in 1/C: no book calls that so, and with the unit of a plain datum it is what its name says. */
export function datoConNombre(e: EstadoFormula): Duda[] | null {
  const valor = e.lastResult?.value;
  const nombre = nombreDe(e);
  const expr = expresion(e._st);
  if (nombre === undefined || !expr || !isQuantity(valor)) return null;
  if (valor.isDimensionless() || loMide(nombre, valor)) return null;
  for (const unidad of unidadesDeLibro(nombre)) {
    const dato = deDato(expr, e, parseUnit(unidad), true);
    if (dato) return aviso(dato);
  }
  return null;
}

/** R := 1,097·10⁷·1/m: one number and what it counts by, as a book gives it. */
export function esPorUnidad(expr: Nodo, e: EstadoFormula, { dim }: Quantity): boolean {
  let numeros = 0;
  recorre(expr, (n) => {
    if (deDiez(n) !== null) return [];
    if (n.type === 'num' && n.value !== 1) numeros++;
    return undefined;
  });
  return numeros === 1 && dim.every((n) => n <= 0) && nombresDe(expr, e).every((n) => valorAqui(n, e) === undefined);
}

/** Beside a value that is not what its name says: d := 340·t in seconds. */
export function constanteConNombre(e: EstadoFormula, lee: Lee): Duda[] | null {
  const valor = e.lastResult?.value;
  const nombre = nombreDe(e);
  // a distance between points of plain numbers, and the error E of a poll, have no unit at all
  if (nombre === undefined || !isQuantity(valor) || valor.isDimensionless() || loMide(nombre, valor) !== false)
    return null;
  const expr = expresion(e._st);
  if (esDato(e) || (expr && esPorUnidad(expr, e, valor))) return null;
  const hallados = unidadesDeLibro(nombre).flatMap((unidad) => hallado(e, lee, parseUnit(unidad)) ?? []);
  const falta = hallados.find((h) => !h.esRaro) ?? hallados[0];
  return falta ? aviso(falta) : null;
}
