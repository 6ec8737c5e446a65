import { contiene } from '../lenguaje/arbol';
import { seCancela } from '../lenguaje/cancela';
import { nombresLibres } from '../lenguaje/libres';
import type { NodoCmp } from '../lenguaje/tipos';
import { puedeMedir } from '../unidades/de-ley';
import { dimEq, dimIsZero } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import type { Dim } from '../unidades/tipos';
import { NOMBRE_PROPIO } from './constantes';
import type { Ambito } from './contexto';
import { FIJOS } from './factores';
import { constanteFisica } from './fisicas';
import { queMiden } from './miden';
import { isQuantity, type Valor } from './valores';
import { loQueVale } from './variables';

/** A number, or a magnitude that people have a name for, and which laws may call so. */
const seLlama = (letra: string, dim: Dim): boolean =>
  dimIsZero(dim, true) || (!!magnitudDe(dim) && puedeMedir(letra, dim));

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
  // N_A and c_0 are nothing else
  const abiertas = letras.filter((n) => vale(n) === undefined && !(n.includes('_') && constanteFisica(n)));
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
