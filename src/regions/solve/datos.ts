import type { RegionRecord } from '../../core/documento/tipos';
import { TOPE_FORMULA } from '../../core/hoja/limites';
import { TORV } from '../../torv';
import type { DatosResolver } from './tipos';

/** The operation of a block that does not say which. */
export const PRIMERA = 'triangulo';

/** Far more than a class solves together; thousands would stop the page. */
const ECUACIONES_MAX = 60;
const CAMPOS_MAX = 40;

const texto = (v: unknown): string => (typeof v === 'string' ? v.slice(0, TOPE_FORMULA) : '');

function ecuaciones(v: unknown, avisa: (texto: string) => void): string[] {
  const lista = (Array.isArray(v) ? v : []).map(texto);
  if (lista.length > ECUACIONES_MAX) {
    avisa(`un bloque Resolver tenía ${lista.length} ecuaciones y se admiten ${ECUACIONES_MAX}`);
  }
  return lista.length > 0 ? lista.slice(0, ECUACIONES_MAX) : [''];
}

function campos(v: unknown): Record<string, string> | undefined {
  if (typeof v !== 'object' || v === null || Array.isArray(v)) return undefined;
  const pares = Object.entries(v).filter(([k]) => /^\w{1,40}$/.test(k) && k !== '__proto__');
  return Object.fromEntries(pares.slice(0, CAMPOS_MAX).map(([k, valor]) => [k, texto(valor)]));
}

/** A Resolver's own keys, complete and of the right kinds, from any record. */
export function normaliza(r: RegionRecord, avisa: (texto: string) => void = () => {}): DatosResolver {
  const datos = campos(r.datos);
  return {
    ...(r.modo === 'operacion' && { modo: 'operacion' as const }),
    given: ecuaciones(r.given, avisa),
    find: typeof r.find === 'string' ? texto(r.find) : 'x',
    method: texto(r.method) || 'auto',
    ...(texto(r.op) && { op: texto(r.op) }),
    ...(datos && { datos }),
    ...(texto(r.name).trim() && { name: texto(r.name).trim() }),
  };
}

/**
 * What an operation's fields hold: its example until one of them has been filled. From then on a field that is not there
 * has what it begins with: x for a variable, nothing for the side of a triangle.
 */
export function camposDe({ op = PRIMERA, datos }: DatosResolver): Record<string, string> {
  const { Operaciones } = TORV;
  if (!datos || Object.keys(datos).length === 0) return Operaciones?.valoresPorDefecto(op) ?? {};
  const campos = Operaciones?.get(op)?.campos ?? [];
  return { ...Object.fromEntries(campos.map((c) => [c.nombre, c.valor])), ...datos };
}
