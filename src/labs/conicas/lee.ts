import { type Coeficientes, Conicas } from '../../math/curvas/conicas';
import type { LabRegion } from '../../regions/lab';

type Lector = Pick<LabRegion, 'funcionTexto'>;

/** «xy», «2x y»: a product of the coordinates, not a name of the sheet. «xyz» and «exp» are names. */
const PRODUCTO = /(?<![\p{L}_])([xy])(?=\s*[xy](?![\p{L}_]))/gu;

/** The coefficients of an equation as somebody typed it. Without «=», it is equal to 0. */
export function leeEcuacion(texto: string, lab: Lector): Coeficientes {
  const partes = texto.replace(PRODUCTO, '$1*').split('=');
  if (partes.length > 2) throw new Error('La ecuación tiene más de un «=».');
  const [izq, der] = partes.map((lado) => lab.funcionTexto(lado, 'ecuación', ['x', 'y']));
  return Conicas.coefDe((x, y) => izq!(x, y) - (der?.(x, y) ?? 0));
}
