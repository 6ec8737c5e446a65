import type { Ambito } from '../../core/evaluador/contexto';
import { muestra } from '../../core/evaluador/muestra';
import { isFn, isQuantity, type Valor } from '../../core/evaluador/valores';
import { toText } from '../../core/lenguaje/imprime';

/** A text that two equal values share. */
function huella(v: Valor | undefined): string {
  if (v === undefined) return '';
  if (isQuantity(v)) return `${v.si} ${v.dim}`;
  return isFn(v) ? `${v.params}: ${toText(v.body)}` : muestra(v, { sig: 15 }).texto;
}

export const valeAhora = (ambito: Ambito, nombre: string): string => {
  try {
    return huella(ambito.get(nombre));
  } catch {
    // defined and without a value: it may get one
    return '?';
  }
};

/** A scope that notes what is read through it. */
export function vigila(ambito: Ambito): { ambito: Ambito; leidos: Map<string, string> } {
  const leidos = new Map<string, string>();
  const get = (nombre: string): Valor | undefined => {
    leidos.set(nombre, valeAhora(ambito, nombre));
    return ambito.get(nombre);
  };
  return { ambito: { get, isLocal: (n) => ambito.isLocal?.(n) ?? false, hint: (n) => ambito.hint?.(n) }, leidos };
}
