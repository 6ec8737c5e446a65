import { valueText } from '../evaluador/muestra';
import { isComplex } from '../evaluador/valores';
import type { NodoGrafo } from './nodo';
import { bajoPrueba, nuevaPrueba, type Prueba } from './prueba';
import type { Resultado } from './tipos';
import { eligeEntre } from './varias';

/** What a formula came to, and what it took from above. */
export interface Ensayo extends Prueba {
  r: Resultado;
}

export type Calcula = () => Resultado;

/** So many ways of taking several answers are tried. */
const MAX_ENSAYOS = 12;

export function unEnsayo(calcula: Calcula, suelta: Prueba['suelta'], cual: Prueba['cual']): Ensayo {
  const suya = nuevaPrueba(suelta, cual);
  const r = bajoPrueba(suya, calcula);
  return { ...suya, r };
}

export const sale = ({ r, espera }: Ensayo): boolean => !r.error && !espera;

const enTexto = ({ value, needsSymbolic }: Resultado): string =>
  needsSymbolic || value === undefined ? '' : valueText(value, { sig: 10 });

/**
 * The formula with what was found, where a line has several answers with each of them. One that gives no real value cannot be
 * meant, as a negative x in log x; where more of them can, none is chosen.
 */
export function ensaya(calcula: Calcula, suelta: Prueba['suelta']): Ensayo {
  const hechos: Ensayo[] = [];
  const porHacer: ReadonlyMap<NodoGrafo, number>[] = [new Map()];
  for (let cual = porHacer.shift(); cual && hechos.length < MAX_ENSAYOS; cual = porHacer.shift()) {
    const hecho = unEnsayo(calcula, suelta, cual);
    const [otra] = [...hecho.varias].filter((n) => !cual!.has(n));
    if (otra) porHacer.push(...otra.hallazgo!.soluciones!.map((_, i) => new Map([...cual!, [otra, i] as const])));
    else hechos.push(hecho);
  }
  const [primero, ...mas] = hechos;
  if (mas.length === 0) return primero!;
  // an equation has no value that would tell them apart
  if (hechos.some(({ r }) => r.needsSymbolic)) return unEnsayo(calcula, suelta, null);
  const salen = hechos.filter(sale);
  const reales = salen.filter(({ r }) => !(r.value && isComplex(r.value)));
  const [unico = primero!, ...otros] = reales.length > 0 ? reales : salen;
  if (otros.length === 0)
    for (const [nombre, h] of unico.tomados)
      if ([...unico.varias].some((n) => n.id === h.de))
        unico.tomados.set(nombre, { ...h, porque: 'con el otro no hay resultado' });
  if (otros.every(({ r }) => enTexto(r) === enTexto(unico.r))) return unico;
  const varias = [unico, ...otros].map(({ tomados }) => [...tomados.values()].filter((h) => h.de));
  return { ...unico, r: eligeEntre(unico.r, varias) };
}

/** A letter without value was taken for a unit where nobody writes one. */
export const haySuelta = ({ r }: Ensayo): boolean => r.avisos?.some((a) => a.lectura?.suelta) === true;
