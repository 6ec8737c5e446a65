import { comoTexto, corta, uno } from '../../../core/hoja/copia';
import { type DatosGrafico, TIPOS, type TipoGrafico } from './tipos';

const IDS = TIPOS.map((t) => t.id) as readonly TipoGrafico[];
const MAX_CLASES = 60;

/** A chart's own keys, complete and clean, out of any record. */
export function limpia(r: Record<string, unknown>): DatosGrafico {
  const clases = Math.round(Number(r.clases)) || 0;
  return {
    fuente: corta(comoTexto(r.fuente), 80),
    hoja: corta(comoTexto(r.hoja), 80),
    rango: corta(comoTexto(r.rango), 300),
    tipo: uno(r.tipo, IDS, 'dispersion'),
    titulo: corta(comoTexto(r.titulo), 200),
    leyenda: r.leyenda !== false,
    tendencia: uno(r.tendencia, ['', 'lineal', 'cuadratica'] as const, ''),
    clases: Math.min(MAX_CLASES, Math.max(0, clases)),
    animar: r.animar !== false,
  };
}
