import type { RotuloOperacion } from '../../../../math/vectores/resultados/tipos';
import type { OpRotulo } from '../../pinta/trazos';
import { GROSOR, valorCorto } from '../../pinta/vector';
import { letra, medidaVector, mide, type Talla } from '../../rotulos/mide';
import type { Dibujado, PedidoTexto } from '../tipos';

export { GROSOR };

/** A label as it is painted: a name with what stands around it, or a plain note. */
export interface Letrero {
  nombre: string;
  cola: string;
  op: OpRotulo;
}

/** The name of a vector, its value, or both; empty when it shows neither. */
export function letreroVector({ v, r, nulo }: Dibujado): Letrero {
  const { rotulo, valor } = v.ver;
  const corto = valor ? valorCorto(r) : '';
  const cola = corto ? ` = ${corto}` : nulo && rotulo ? ' = 0' : '';
  return rotulo ? { nombre: v.nombre || '?', cola, op: {} } : { nombre: '', cola: corto, op: { sobre: '' } };
}

export function letreroOp({ base = '', sub, pre, texto, vec, sombrero }: RotuloOperacion): Letrero {
  if (!base) return { nombre: '', cola: texto ?? '', op: { sobre: '' } };
  const sobre = sombrero ? 'sombrero' : vec === false ? '' : 'flecha';
  return { nombre: sub ? `${base}_${sub}` : base, cola: '', op: { pre, sobre } };
}

export const tallaLetrero = ({ nombre, cola, op }: Letrero): Talla => medidaVector(nombre, cola, op.pre);

export const TAM = { nota: 11.5, fuerte: 12.5, escala: 11 };
export const tamDe = (t: PedidoTexto): number => (t.tipo === 'texto' && t.fuerte ? TAM.fuerte : TAM.nota);
export const tallaNota = (texto: string, tam: number): Talla => ({ w: mide(texto, letra(tam, true)) + 6, h: 18 });
