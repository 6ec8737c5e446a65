import type { Sentencia } from '../../../core/lenguaje/tipos';
import { type NodoHoja, nombrePedido, type Sitio, ultimoAntes } from './sitio';

/** The formula that a name alone asks for: «h =» is as wrong as h := 20·tg α. */
export function preguntada(e: Sitio): { id: string; s: Sentencia | null } {
  const s = e.doc.graph.nodes.get(e.id)?.statement ?? null;
  const nombre = nombrePedido(s);
  const suya = nombre === null ? undefined : ultimoAntes(e, ({ writes }) => writes === nombre);
  return suya?.statement?.type === 'define' && !suya.statement.params
    ? { id: suya.id, s: suya.statement }
    : { id: e.id, s };
}

/** The equation among whose answers somebody chose the value that a region gives a name. */
export function dondeSeEligio(nombre: string, { id, doc }: Sitio): NodoHoja | undefined {
  const { data } = doc.regions?.get(id) ?? {};
  if (!data?.elegida || data.elegida !== data.latex) return undefined;
  return ultimoAntes({ id, doc }, ({ hallazgo }) => !!hallazgo?.nombres.includes(nombre));
}
