interface Objeto<T extends string> {
  tipo: T;
  id?: string;
  grupo?: string;
}

/** What a palette styles at once: one object, or all of a group. */
export interface Entrada<T extends string> {
  clave: string;
  /** The first of its objects. */
  id: string;
  tipo: T;
  nombre: string;
  /** The name is the owner's, not a kind with a number. */
  propio: boolean;
  ids: string[];
}

/** What is chosen and styled together; null for what nobody can name. */
export const claveDe = (o: Pick<Objeto<string>, 'id' | 'grupo'> | undefined): string | null =>
  o?.grupo || o?.id || null;

/** The entries for some objects, in their order; unnamed ones are counted by kind. */
export function entradasDe<T extends string, O extends Objeto<T>>(
  objs: readonly O[],
  nombreDe: (o: O) => string | undefined,
  clase: (tipo: T) => string,
): Entrada<T>[] {
  const entradas = new Map<string, Entrada<T>>();
  const cuentas = new Map<T, number>();
  for (const o of objs) {
    const clave = claveDe(o);
    if (!clave) continue;
    const id = o.id ?? clave;
    const ya = entradas.get(clave);
    if (ya) {
      ya.ids.push(id);
      continue;
    }
    const propio = nombreDe(o);
    const n = (cuentas.get(o.tipo) ?? 0) + 1;
    if (!propio) cuentas.set(o.tipo, n);
    const nombre = propio || `${clase(o.tipo)} ${n}`;
    entradas.set(clave, { clave, id, tipo: o.tipo, nombre, propio: !!propio, ids: [id] });
  }
  return [...entradas.values()];
}

/** The user's styles by object id, and the look that each object brought when it last came. */
interface Estilos {
  estilos: Map<string, unknown>;
  firmas: Map<string, string>;
}

/** Other objects have come: the look that an owner declares anew wins over what the user chose, and ids are used again. */
export function revisaEstilos<O extends { id?: string }>(
  d: Estilos,
  objs: readonly O[],
  firmaDe: (o: O) => string,
): void {
  const firmas = new Map<string, string>();
  for (const o of objs) if (o.id !== undefined) firmas.set(o.id, firmaDe(o));
  for (const id of d.estilos.keys()) {
    const antes = d.firmas.get(id) ?? firmas.get(id);
    if (!firmas.has(id) || antes !== firmas.get(id)) d.estilos.delete(id);
  }
  d.firmas = firmas;
}
