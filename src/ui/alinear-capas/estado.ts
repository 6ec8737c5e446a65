import type { Referencia } from '../../core/servicios';
import { prefs } from '../../kits/dom';

const CLAVE = 'torv-alinear';
const REFERENCIAS: Referencia[] = ['seleccion', 'pagina', 'margenes'];

export interface Estado {
  /** What regions are aligned with, and what they are spread over. */
  ref: Referencia;
  a: Referencia;
  /** Fixed gap, in centimetres. */
  hueco: number;
}

/** The options as they were left last time; what is damaged or missing takes its default. */
export function lee(crudo: unknown): Estado {
  const g = (typeof crudo === 'object' && crudo !== null ? crudo : {}) as Partial<Estado>;
  const uno = (r: unknown): Referencia => REFERENCIAS.find((x) => x === r) ?? 'seleccion';
  const hueco = typeof g.hueco === 'number' && g.hueco >= 0 && Number.isFinite(g.hueco) ? g.hueco : 0.5;
  return { ref: uno(g.ref), a: uno(g.a), hueco };
}

export const estado: Estado = lee(prefs.leeDatos(CLAVE));

export function pon<K extends keyof Estado>(clave: K, valor: Estado[K]): void {
  estado[clave] = valor;
  prefs.guardaDatos(CLAVE, estado);
}
