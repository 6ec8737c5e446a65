import type { Firma, Parametro } from '../tipos';

export interface Enlazados<V> {
  args: Map<string, V | V[]>;
  /** What goes to the ** item. */
  extras: [nombre: string, valor: V][];
}

function demasiados(quien: string, caben: number, dados: number): Error {
  const cuantos = `${caben} argumento${caben === 1 ? '' : 's'}`;
  const vacios = caben ? '' : ' No lleva ninguno: se escribe con los paréntesis vacíos.';
  return new Error(`${quien} recibe como mucho ${cuantos} y le diste ${dados}.${vacios}`);
}

function sinParametro(quien: string, nombre: string, normales: Parametro[]): Error {
  const cuales = normales.length ? ` Sus parámetros con nombre son: ${normales.map((p) => p.nombre).join(', ')}.` : '';
  return new Error(`${quien} no tiene ningún parámetro llamado «${nombre}».${cuales}`);
}

function falta(quien: string, { nombre, soloNombre }: Parametro): Error {
  const como = soloNombre ? `lo pide por su nombre (${nombre} = …)` : 'lo necesita';
  return new Error(`Falta el valor de «${nombre}»: ${quien} ${como}.`);
}

/**
 * Binds the values of a call to a signature, by Python's rules. `defecto` is asked only for what the call does not give;
 * `quien` names the function in messages.
 */
export function enlaza<V>(
  firma: Firma,
  pos: readonly V[],
  nom: readonly (readonly [nombre: string, valor: V])[],
  quien: string,
  defecto: (item: Parametro) => V,
): Enlazados<V> {
  const normales = firma.lista.filter((p) => p.tipo === 'normal');
  const posicionales = normales.filter((p) => !p.soloNombre);
  if (firma.resto === null && pos.length > posicionales.length) {
    throw demasiados(quien, posicionales.length, pos.length);
  }
  const args = new Map<string, V | V[]>(posicionales.slice(0, pos.length).map((p, i) => [p.nombre, pos[i]!]));
  const extras: [string, V][] = [];
  for (const [nombre, valor] of nom) {
    if (args.has(nombre)) {
      throw new Error(`«${nombre}» recibió dos valores: uno por su posición y otro por su nombre.`);
    }
    if (normales.some((p) => p.nombre === nombre)) args.set(nombre, valor);
    else if (firma.clave !== null) extras.push([nombre, valor]);
    else throw sinParametro(quien, nombre, normales);
  }
  for (const item of normales) {
    if (args.has(item.nombre)) continue;
    if (item.defecto === null) throw falta(quien, item);
    args.set(item.nombre, defecto(item));
  }
  if (firma.resto !== null) args.set(firma.resto, pos.slice(posicionales.length));
  return { args, extras };
}
