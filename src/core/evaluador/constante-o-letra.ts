import { contiene } from '../lenguaje/arbol';
import { seCancela } from '../lenguaje/cancela';
import { sinSubindice } from '../lenguaje/letras';
import { nombresLibres } from '../lenguaje/libres';
import type { NodoCmp } from '../lenguaje/tipos';
import { puedeMedir } from '../unidades/de-ley';
import { D, dimEq, dimIsZero } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import type { Dim, Quantity } from '../unidades/tipos';
import { NOMBRE_PROPIO } from './constantes';
import type { Ambito } from './contexto';
import { FIJOS } from './factores';
import { constanteFisica } from './fisicas';
import { queMiden } from './miden';
import { isQuantity, type Valor } from './valores';
import { loQueVale } from './variables';

/** What laws about light call by letters that elsewhere may be anything: λ = c/f. */
const DE_ONDAS: Readonly<Record<string, readonly Dim[]>> = {
  f: [D.frec, D.longitud],
  lambda: [D.longitud, D.frec],
  nu: [D.frec],
};

/** A number, or a magnitude that people have a name for, and which laws may call so. */
function seLlama(letra: string, dim: Dim): boolean {
  if (dimIsZero(dim, true)) return true;
  const base = sinSubindice(letra);
  const deOnda = Object.hasOwn(DE_ONDAS, base) && DE_ONDAS[base]!;
  return !!magnitudDe(dim) && (deOnda ? deOnda.some((d) => dimEq(d, dim)) : puedeMedir(letra, dim));
}

/**
 * Whether a formula speaks of the constants of physics and not of the letters that the sheet calls so: only with them it comes
 * to what has its name. Without a name c·t are c times that time, unless only the constants tell an energy, as in m·c² and
 * n·R·T. `suyo` is what it comes to with the sheet's letters, `fisico` with the constants.
 */
export function pideConstantes(
  nombre: string | undefined,
  suyo: Valor | undefined,
  fisico: Valor | undefined,
): boolean {
  if (!isQuantity(suyo) || !isQuantity(fisico) || suyo.isDimensionless()) return false;
  const tieneSentido = ({ dim }: Quantity): boolean =>
    nombre === undefined ? !!magnitudDe(dim) : seLlama(nombre, dim);
  const soloEnergia = nombre === undefined && dimEq(fisico.dim, D.energia) && !dimEq(suyo.dim, D.energia);
  return tieneSentido(fisico) && (soloEnergia || !tieneSentido(suyo));
}

/** k_B and N_A are nothing else, whatever stands beside them. */
export const esSoloConstante = (letra: string): boolean => letra.includes('_') && !!constanteFisica(letra);

/** What stands beside a letter where it is its constant, whatever is asked for: PV = nRT, but V = R·I. */
const JUNTO_A: Readonly<Record<string, readonly Dim[]>> = {
  R: [D.temperatura, D.cantidad],
  G: [D.masa],
};

/** Beside another concentration c_Cu is how much copper there is in a litre, and not what heats it. */
const esDisuelto = (letra: string, otras: readonly (Valor | undefined)[]): boolean =>
  letra.startsWith('c_') && otras.some((v) => isQuantity(v) && dimEq(v.dim, D.concentracion));

/** Whether a letter without a value is a constant of physics beside letters of these values. */
export function esConstanteJunto(letra: string, otras: readonly (Valor | undefined)[]): boolean {
  if (esDisuelto(letra, otras)) return false;
  const junto = Object.hasOwn(JUNTO_A, letra) ? JUNTO_A[letra]! : [];
  const loDice = (v: Valor | undefined): boolean => isQuantity(v) && junto.some((dim) => dimEq(v.dim, dim, true));
  return esSoloConstante(letra) || otras.some(loDice);
}

/** Whether somebody speaks of physics with letters of these values: between plain numbers the c of a parabola is no light. */
export const hablanDeFisica = (letras: Iterable<readonly [nombre: string, valor: Valor | undefined]>): boolean =>
  [...letras].some(([nombre, v]) => (v ? isQuantity(v) && !v.isDimensionless() : !!constanteFisica(nombre)));

/**
 * The letters of an equation that stand for their constants of physics, and neither for what the sheet calls so nor for what is
 * looked for. They are where only with them the equation asks for one letter, and that measures what is called so: the h of
 * E = h·f, also below a height h, and the R of P·V = n·R·T below a resistance. In E = m·g·h, V = I·R and a² + b² = c² they are
 * letters. `pedida`: what an arrow asks for. `mide`: whether a letter may measure something.
 */
export function constantesDe(
  { left, right }: Pick<NodoCmp, 'left' | 'right'>,
  ambito: Pick<Ambito, 'get'>,
  pedida?: string,
  mide = seLlama,
): string[] {
  const vale = loQueVale(ambito);
  const cmp: NodoCmp = { type: 'cmp', op: '=', left, right };
  const letras = [...nombresLibres(cmp).letras].filter((n) => !FIJOS.has(n) && n !== pedida);
  const abiertas = letras.filter((n) => vale(n) === undefined && !esSoloConstante(n));
  const posibles = letras.filter((n) => {
    const [suya, fisica] = [vale(n), Object.hasOwn(NOMBRE_PROPIO, n) && constanteFisica(n)];
    return fisica && (suya === undefined || (isQuantity(suya) && !dimEq(suya.dim, fisica.dim, true)));
  });
  // beside plain numbers nobody speaks of physics
  const hayMedida = contiene(cmp, (n) => {
    const v = n.type === 'id' && !n.unitHint ? vale(n.name) : undefined;
    return (n.type === 'id' && n.unitHint === true) || (isQuantity(v) && !v.isDimensionless());
  });
  if (posibles.length === 0 || !hayMedida) return [];
  const tieneSentido = (constantes: readonly string[]): boolean => {
    const buscadas = [...(pedida ? [pedida] : []), ...abiertas.filter((n) => !constantes.includes(n))];
    // nobody asks for the mass of m·g·sen α = m·a
    const quedan = buscadas.filter((n) => n === pedida || !seCancela({ left, right }, n));
    const get = (n: string): Valor | undefined => (constantes.includes(n) ? constanteFisica(n) : vale(n));
    const miden = queMiden([cmp], buscadas, { get }, quedan);
    return miden !== null && [...miden].every(([n, { dim }]) => mide(n, dim));
  };
  const sueltas = posibles.filter((n) => abiertas.includes(n));
  const tapadas = posibles.filter((n) => !abiertas.includes(n));
  const maneras = [[], sueltas, ...tapadas.map((n) => [n, ...sueltas]), posibles];
  return maneras.find(tieneSentido) ?? [];
}
