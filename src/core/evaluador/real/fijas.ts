import { letrasDe } from '../../lenguaje/letras';
import type { Nodo } from '../../lenguaje/tipos';
import { scalar } from '../../unidades/magnitud';
import type { Quantity } from '../../unidades/tipos';
import { type Paso, trasFactor } from '../binarios';
import type { Ambito, Contexto } from '../contexto';
import { evaluate } from '../despacho';
import type { Cadena } from '../nombres';
import { escalaDe } from '../unidad';
import { isQuantity, type Valor } from '../valores';
import { fija, MasAlla, type Pieza } from './pieza';

/** The sheet with the local names in front, which tells whether one of them was read. */
export class Espia implements Ambito {
  visto = false;
  constructor(
    private readonly fondo: Ambito | null,
    private readonly locales: { has(nombre: string): boolean },
  ) {}
  get(nombre: string): Valor | undefined {
    if (!this.locales.has(nombre)) return this.fondo?.get(nombre);
    this.visto = true;
    return scalar(1);
  }
  isLocal(nombre: string): boolean {
    return this.locales.has(nombre) || (this.fondo?.isLocal?.(nombre) ?? false);
  }
  hint(nombre: string): string | undefined {
    return this.fondo?.hint?.(nombre);
  }
}

/** A number of the sheet as a part of the function. */
function piezaDe(v: Valor): Pieza {
  // a temperature in °C is more than its number, and so is the scale itself
  if (!isQuantity(v) || v.unit?.offset || escalaDe(v)) throw new MasAlla();
  return fija((v as Quantity).si, v.dim, v.unit === null);
}

/** What the sheet alone settles: a part, or the letters of a product such as "xy" that the local names enter. */
export function leeFija(
  nodo: Nodo,
  como: Paso['como'],
  cima: Cadena,
  espia: Espia,
  contexto: Contexto,
): Pieza | { letras: string[]; valores: Valor[] } {
  const ctx: Contexto = { ...contexto, depth: 0, avisos: undefined, _pegada: null };
  espia.visto = false;
  const donde = como === 'cadena' ? cima : 'factor';
  const valor = como === 'sola' || !donde ? evaluate(nodo, espia, ctx) : trasFactor(nodo, espia, ctx, donde);
  if (!espia.visto) return piezaDe(valor);
  const letras = nodo.type === 'id' ? letrasDe(nodo.name) : null;
  if (!letras || nodo.type !== 'id' || ctx._pegada?.name !== nodo.name) throw new MasAlla();
  return { letras, valores: ctx._pegada.trozos };
}

export { piezaDe };
