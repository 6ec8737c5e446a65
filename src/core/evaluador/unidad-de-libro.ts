import type { Simbolo } from '../lenguaje/medidas';
import { PEGADAS, TRAS_NUMERO } from '../unidades/alias';
import { cocienteDe } from '../unidades/de-libro';
import { dimIsZero, dimKey, dimMul, dimPow, SIN_DIMENSION } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import { resolveSym } from '../unidades/lee';
import type { Dim } from '../unidades/tipos';

/** What units written one behind the other measure, and which of them books write so. */

type Escrito = Pick<Simbolo, 'nombre' | 'exponente'>;

/** The units in a symbol, each with its power: «Nm²» is N·m². */
function unidadesDe({ nombre, exponente }: Escrito): [unidad: string, exponente: number][] {
  const juntas = PEGADAS.get(nombre) ?? TRAS_NUMERO.get(nombre) ?? [nombre];
  return juntas.map((unidad, i) => [unidad, i < juntas.length - 1 ? Math.sign(exponente) : exponente]);
}

export const dimDeUnidad = (simbolo: Escrito): Dim =>
  unidadesDe(simbolo)
    .map(([unidad, exponente]) => dimPow(resolveSym(unidad)!.dim, exponente))
    .reduce(dimMul, SIN_DIMENSION);

/** What is measured in those symbols. */
export const dimDeUnidades = (simbolos: readonly Simbolo[]): Dim =>
  simbolos.map(dimDeUnidad).reduce(dimMul, SIN_DIMENSION);

/** Whether a class has a name for what measures so; null when that is not known. */
export const tieneNombre = (dim: Dim | null): boolean | null => dim && (dimIsZero(dim, true) || magnitudDe(dim) !== '');

/** What a law has the root of: 2 h/g and 2 E/m are squares of a time and of a speed. */
export const esCuadrado = (dim: Dim | null): boolean =>
  dim?.every((e) => e % 2 === 0) === true && tieneNombre(dimPow(dim, 1 / 2)) === true;

const esDeLibro = (simbolos: readonly Simbolo[]): boolean => {
  const [arriba, abajo] = [1, -1].map((lado) =>
    simbolos
      .flatMap(unidadesDe)
      .filter(([, exponente]) => exponente * lado > 0)
      .map(([unidad, exponente]) => `${unidad}^${exponente * lado}`),
  );
  return /^de-/.test(cocienteDe(arriba!, abajo!, []));
};

/** A unit as people write it on a line: m/s^2, J/(kg·K). */
export function textoDe(simbolos: readonly Escrito[]): string {
  const [arriba, abajo] = [1, -1].map((lado) =>
    simbolos.flatMap(({ nombre, exponente }) => {
      const veces = exponente * lado;
      return veces > 0 ? [veces === 1 ? nombre : `${nombre}^${veces}`] : [];
    }),
  );
  const debajo = abajo!.length > 1 ? `(${abajo!.join('·')})` : abajo!.join('');
  return arriba!.join('·') + (debajo && `/${debajo}`);
}

/** Whether something is measured in those symbols, where they are no unit of books: N, mg/kg. */
export const seMide = (simbolos: readonly Simbolo[]): boolean =>
  simbolos.length === 1 || dimIsZero(dimDeUnidades(simbolos), true);

/**
 * Products of units as books write them, by what stands first and how the last is written: kN·m is one as N·m is. Behind
 * another unit a letter that has a value is a factor: 5 N·h lifts something, as C·V² and m·g are products.
 */
const PRODUCTOS =
  'N·m N·s J·s W·h A·h A·s W·s V·A V·s C·m m·K K·m A·m^2 T·m T·m^2 N·m^2 kg·m^2 Pa·s Pa·L ohm·m V·A·h kg·K kg·m J·m V·m N·m·s m·s';

const claveDe = (simbolos: readonly Escrito[]): string => {
  const ultimo = simbolos.at(-1)!;
  return [...simbolos.slice(0, -1).map((s) => dimKey(dimDeUnidad(s))), ultimo.nombre, ultimo.exponente].join(' ');
};

let productos: ReadonlySet<string> | undefined;

export function esProductoDeLibro(simbolos: readonly Simbolo[]): boolean {
  productos ??= new Set(
    PRODUCTOS.split(' ').map((texto) =>
      claveDe(
        texto.split('·').map((factor) => {
          const [nombre = '', exponente = 1] = factor.split('^');
          return { nombre, exponente: Number(exponente) };
        }),
      ),
    ),
  );
  return productos.has(claveDe(simbolos));
}

/** Whether those symbols together are a unit that books write. `tapa`: the sheet has another meaning for a name. */
export function esCompuesta(simbolos: readonly Simbolo[], tapa: (nombre: string) => boolean): boolean {
  const sueltos = simbolos.every((s) => s.bajo === 0 && s.exponente > 0) && tapa(simbolos.at(-1)!.nombre);
  if (sueltos) return esProductoDeLibro(simbolos);
  return magnitudDe(dimDeUnidades(simbolos)) !== '' || esDeLibro(simbolos);
}
