import { redondo } from '../base/aritmetica';
import { hasta, porK } from '../base/cuentas';
import { lee } from '../base/lee';
import type { Modelo, PuntoOperacion } from '../base/modelo';
import { Falla } from './falla';
import { bonito, cif, numero } from './numeros';
import type { EscalarLeido, OpcionesResultados, Operando } from './tipos';
import { type UnidadLeida, unidad } from './unidades';

export type Vectores = Pick<Modelo, 'vectores'>;

const NOMBRE = /^[A-Za-z\u0370-\u03ff][\w{}\u0370-\u03ff]*$/;

/** What a text says by itself: components in SI, and the unit as written. */
function leeTexto(texto: string): UnidadLeida & { comps: number[] } {
  const r = lee(texto, { hasta3: true });
  if (r.ok) return { comps: r.comps, ...unidad(r.unidad) };
  const nombre = texto.trim();
  throw new Falla(NOMBRE.test(nombre) ? `«${nombre}» es un nombre de la hoja: su valor lo da la hoja.` : r.error);
}

/** One vector of the model. The caller's reading wins over its text. */
export function operando(id: string, { vectores }: Vectores, { valores }: OpcionesResultados): Operando {
  const v = vectores.find((x) => x.id === id);
  if (!v) throw new Falla(`No encuentro el vector «${id}» en el dibujo (¿lo borró?).`);
  const { nombre, color, desde } = v;
  const dado = valores?.[id];
  try {
    const leido = dado ? { comps: [...dado.comps], ...unidad(dado.unidad ?? '') } : leeTexto(v.valor);
    if (leido.comps.length < 2 || !leido.comps.every(Number.isFinite)) {
      throw new Falla('El vector no tiene un valor numérico.');
    }
    return { id, nombre, color, desde, cola: desde ?? v.pos ?? [], n: leido.comps.length, ...leido };
  } catch (error) {
    throw new Falla(`«${bonito(nombre || id)}»: ${(error as Error).message}`, { cause: error });
  }
}

/** Components in a unit; in the vector's own when none is given. */
export const enUnidad = ({ comps, factor }: Pick<Operando, 'comps' | 'factor'>, f = factor): number[] =>
  comps.map((c) => redondo(c / f));

/** A point of the plane or of space; null when it cannot be read. */
export function puntoDe(
  p: PuntoOperacion | undefined,
  m: Vectores,
  op: OpcionesResultados,
  n: number,
): number[] | null {
  if (p === undefined) return null;
  if (typeof p !== 'string') return p.every(Number.isFinite) ? hasta(p, n) : null;
  try {
    const leido = m.vectores.some((v) => v.id === p) ? operando(p, m, op) : leeTexto(p);
    return hasta(enUnidad(leido), n);
  } catch {
    return null;
  }
}

/** The factor of a vector: a number as typed, or a name whose value the sheet gives. */
export function escalarDe(escrito: string | number, { escalar }: OpcionesResultados): EscalarLeido {
  const texto = typeof escrito === 'number' ? cif(escrito) : escrito.trim();
  const k = numero(escrito);
  if (Number.isFinite(k)) return { k, texto };
  const suyo = escalar?.(texto) ?? Number.NaN;
  if (Number.isFinite(suyo)) return { k: suyo, texto, nombre: texto };
  throw new Falla(
    `No sé cuánto vale el escalar «${texto}»: escriba un número (−2,5) o el nombre de un deslizador de la hoja.`,
  );
}

export const multiplo = (k: number, op: Operando, factor?: number): number[] => porK(k, enUnidad(op, factor));
