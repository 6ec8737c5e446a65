import { NOMBRE_PROPIO } from '../../../../core/evaluador/constantes';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { muestra } from '../../../../core/evaluador/muestra';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { puedeMedir } from '../../../../core/unidades/de-ley';
import { dimEq } from '../../../../core/unidades/dimension';
import { conNodos } from '../texto/pegadas';
import { sonMagnitudes } from './medida';
import { queMiden } from './miden';

const NUMEROS = new Set(['e', 'i', 'pi']);

/** Whether an equation can hold with the values of its letters: what it asks for measures what is called so. */
function tieneSentido(ecuacion: NodoCmp, buscadas: readonly string[], ambito: Pick<Ambito, 'get'>): boolean {
  const miden = queMiden([ecuacion], buscadas, ambito);
  return sonMagnitudes(miden) && [...miden!].every(([n, { dim }]) => puedeMedir(n, dim));
}

/**
 * P·V = n·R·T below a resistance R := 4 Ω speaks of the constant of gases: with the resistance nothing in it measures what it
 * should, and with the constant all does. The equation with the constant by its other name, and what is said of it.
 */
export function conConstantes(s: Sentencia, ambito: Ambito): { st: Sentencia; avisos: string[] } {
  const igual = { st: s, avisos: [] };
  const ecuacion = s.type === 'equation' ? s : s.type === 'eval' ? s.alt : undefined;
  if (!ecuacion) return igual;
  const { left, right, tail } = ecuacion;
  const cmp: NodoCmp = { type: 'cmp', op: '=', left, right };
  const vale = (n: string): Valor | undefined => {
    try {
      return ambito.get(n);
    } catch {
      return undefined;
    }
  };
  const pedida = tail?.trim();
  const letras = [...freeNames(cmp).vars].filter((n) => !NUMEROS.has(n));
  const tapadas = letras.filter((n) => {
    const [suya, fisica] = [vale(n), Object.hasOwn(NOMBRE_PROPIO, n) ? constanteFisica(n) : undefined];
    return n !== pedida && !!fisica && isQuantity(suya) && !dimEq(suya.dim, fisica.dim, true);
  });
  if (tapadas.length === 0) return igual;
  const abiertas = letras.filter((n) => n !== pedida && vale(n) === undefined);
  // beside another letter without a value the h of E = h·c/λ is a constant as well
  const otras = abiertas.filter((n) => !Object.hasOwn(NOMBRE_PROPIO, n));
  const buscadas = pedida ? [pedida] : otras.length > 0 ? otras : abiertas;
  const sueltas = abiertas.filter((n) => !otras.includes(n) && !buscadas.includes(n));
  const con = (tapan: readonly string[]): boolean =>
    tieneSentido(cmp, buscadas, { get: (n) => ([...tapan, ...sueltas].includes(n) ? constanteFisica(n) : vale(n)) });
  const cuales = con([]) ? undefined : [...tapadas.map((n) => [n]), tapadas].find(con);
  if (!cuales) return igual;
  const va = (n: Nodo): Nodo =>
    n.type === 'id' && !n.unitHint && cuales.includes(n.name)
      ? { ...n, name: NOMBRE_PROPIO[n.name]! }
      : conHijos(n, va);
  const avisos = cuales.map(
    (n) => `«${n}» es aquí la constante, y no tu variable, ${muestra(vale(n)!, { sig: 6 }).texto}.`,
  );
  return { st: conNodos(s, va), avisos };
}
