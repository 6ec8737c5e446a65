import { esDeAcidez } from '../../kits/sustancias';
import { aliasGriego, NOMBRE_GRIEGO } from './griegas';

/** As far as single variables are looked for under the name of a list: x_0, x_1… x_30. */
export const MAX_NUMERADA = 30;

/** Under a sum over i, x_i is one of the x: the name without its subscript. Null for any other name. */
export const sinIndice = (nombre: string, indice: string): string | null =>
  nombre.length > indice.length + 1 && nombre.endsWith(`_${indice}`) ? nombre.slice(0, -indice.length - 1) : null;

/**
 * The lists that a name under a sum without limits may be: x, and x too for x_i. ΣF comes as the name SigmaF, since the
 * sum of the forces is a thing of its own, as ΔT is.
 */
export const comoLista = (nombre: string): string[] => {
  const suelto = nombre.replace(/_[a-z]$/, '');
  return suelto === nombre ? [nombre] : [nombre, suelto];
};
export const trasSigma = (nombre: string): string | null => /^Sigma([A-Za-z]\w*)$/.exec(nombre)?.[1] ?? null;

// Δ belongs to the letter behind it.
const LETRA = '[A-Za-z\u0370-\u0393\u0395-\u03ff]';
export const sinSubindice = (nombre: string): string => nombre.replace(/_\w+$/, '');

/** η, ρ and φ come as eta, rho and phi, and are no products; mu may be m·u. */
const DE_GRIEGA = new Set([...NOMBRE_GRIEGO.values()].filter((n) => n.length > 2));
const PEGADAS = new RegExp(`^(pi|${LETRA}\\d*)(pi|${LETRA}\\d*)?(${LETRA}(?:\\d+|_\\w+)?)$`);

/**
 * The factors of a name that may be a product written without dots: gh is g·h, mv_0 is m·v_0, C1V1 is C1·V1 and ωt is
 * omega·t. Null for any other name.
 */
export function letrasDe(nombre: string): string[] | null {
  const partes = DE_GRIEGA.has(sinSubindice(nombre)) || esDeAcidez(nombre) ? null : PEGADAS.exec(nombre);
  return partes ? partes.slice(1).flatMap((letra) => (letra ? (aliasGriego(letra) ?? letra) : [])) : null;
}
