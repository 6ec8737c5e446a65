import { conPunto } from '../../../core/comun/bloque';
import type { OpcionMenu } from '../../../core/documento/tipos';
import { leeNumero, partirLista } from '../../../math/formulas/lectura-llana';
import { TORV } from '../../../torv';
import { avisa } from '../edita';
import type { MatrixRegion } from '../region';
import type { DatosMatriz } from '../tipos';

export type Ancla = Element | null;

/** A menu below what opened it; below the region when nothing did. */
export function abre(r: MatrixRegion, ancla: Ancla, opciones: OpcionMenu[]): void {
  const caja = (ancla ?? r.el)?.getBoundingClientRect();
  if (caja) TORV.App?.menu(opciones, caja.left, caja.bottom + 4);
}

export const CUADRADAS = 'solo en matrices cuadradas';

export const esCuadrada = ({ rows, cols }: DatosMatriz): boolean => rows === cols;

/** The numbers of a typed list; NaN for what is none. */
export const listaDeNumeros = (texto: string): number[] =>
  partirLista(texto).map((t) => Number(conPunto([t])?.[0] ?? Number.NaN));

/** Asks for a number, which a comma may part from its decimals. Null when there is none. */
export async function pideNumero(title: string, label: string, defecto: number): Promise<number | null> {
  const escrito = (await TORV.App?.prompt({ title, label, value: String(defecto), mono: true }))?.trim();
  if (!escrito) return null;
  const n = leeNumero(escrito);
  if (n.ok) return n.n;
  avisa(`«${escrito}» no es un número.`);
  return null;
}

/** The same for a whole number between two. */
export async function pideEntero(
  title: string,
  label: string,
  defecto: number,
  [min, max] = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY],
): Promise<number | null> {
  const n = await pideNumero(title, label, defecto);
  if (n === null) return null;
  if (Number.isInteger(n) && n >= min && n <= max) return n;
  avisa(Number.isInteger(n) ? `Tiene que estar entre ${min} y ${max}.` : 'Hace falta un número entero.');
  return null;
}
