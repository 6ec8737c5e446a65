import type { DisenoPagina, Hf, Lugar, Margenes, Zona } from '../../core/ajenos';
import type { Documento } from '../../core/documento/tipos';
import type { Punto, VistaHoja } from '../../core/servicios';
import { TORV } from '../../torv';

/** The row of texts is never cut by a narrow margin. */
export const ALTO_FILA = 28;

/** Without page design there is an inch on every side. */
const MARGEN = 96;

export const NOMBRE_ZONA: Record<Zona, string> = { izq: 'Izquierda', centro: 'Centro', der: 'Derecha' };
export const NOMBRE_LUGAR: Record<Lugar, string> = { enc: 'Encabezado', pie: 'Pie de página' };

/** The header and footer of a sheet, or null when it has none. */
export const hfDe = (doc: Documento): Hf | null => (doc.meta.pagina as DisenoPagina | undefined)?.hf ?? null;

export const margenes = (): Margenes =>
  TORV.Pagina?.margenesPx() ?? { arriba: MARGEN, abajo: MARGEN, izq: MARGEN, der: MARGEN };

export const altos = ({ arriba, abajo }: Pick<Margenes, 'arriba' | 'abajo'>): Record<Lugar, number> => ({
  enc: Math.max(ALTO_FILA, arriba),
  pie: Math.max(ALTO_FILA, abajo),
});

const altoPagina = (hoja: VistaHoja): number => hoja.pageSize().h;

export const paginaEn = (hoja: VistaHoja, { y }: Punto): number => Math.max(0, Math.floor(y / altoPagina(hoja)));

/** The band that lies under a point of the paper. */
export function zonaEn(hoja: VistaHoja, punto: Punto): Lugar | null {
  if (!TORV.Pagina || hoja.pageMode === 'libre' || !hfDe(hoja.doc)) return null;
  const ph = altoPagina(hoja);
  const y = punto.y - paginaEn(hoja, punto) * ph;
  const { enc, pie } = altos(margenes());
  return y < enc ? 'enc' : y > ph - pie ? 'pie' : null;
}
