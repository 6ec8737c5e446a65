import type { Documento } from '../../../core/documento/tipos';
import { PX_CM } from '../../../core/medidas';
import { TORV } from '../../../torv';

/** Width of the page when nothing tells it: a letter. */
const ANCHO = 816;
const MARGEN = 48;
const ENTRE_TABS = 48;

function lee<T>(fn: () => T): T | undefined {
  try {
    return fn();
  } catch {
    // a ruler or page that cannot tell gives way to the next source
    return undefined;
  }
}

const esObjeto = (v: unknown): v is Record<string, unknown> => typeof v === 'object' && v !== null;

/** Width of the page in paper pixels. */
export function anchoPagina(doc: Documento): number {
  const { pagina } = doc.meta;
  const medido = lee(() => TORV.Pagina?.medidas().wpx) ?? 0;
  if (medido > 100) return medido;
  return (esObjeto(pagina) && Number(pagina.w)) || ANCHO;
}

type Lados = { izq: number; der: number };

function lados(de: unknown, porUnidad = 1): Lados | null {
  if (!esObjeto(de)) return null;
  const [izq, der] = [de.izq, de.der].map((v) => (typeof v === 'number' ? Math.max(0, v * porUnidad) : Number.NaN));
  return Number.isFinite(izq) && Number.isFinite(der) ? { izq: izq!, der: der! } : null;
}

/** The margins left and right, in paper pixels: the ruler's, the page's, or what the sheet itself tells. */
export function margenes(doc: Documento): Lados {
  const { meta } = doc;
  const deRegla = lee(() => TORV.Regla?.margenes());
  const enMm = esObjeto(meta.pagina) ? lados(meta.pagina.margenes, PX_CM / 10) : null;
  return (
    lados(deRegla && { izq: deRegla.izqPx, der: deRegla.derPx }) ??
    lados(lee(() => TORV.Pagina?.margenesPx())) ??
    lados(meta.margenes) ??
    (enMm && { izq: Math.round(enMm.izq), der: Math.round(enMm.der) }) ?? { izq: MARGEN, der: MARGEN }
  );
}

/** Between the margins. */
export function anchoUtil(doc: Documento): number {
  const { izq, der } = margenes(doc);
  return Math.max(120, anchoPagina(doc) - izq - der);
}

/** Tab stops in paper pixels from the left margin, ascending. */
export function tabs(): number[] {
  const suyos = (lee(() => TORV.Regla?.tabs()) ?? []).filter((x) => Number.isFinite(x) && x > 0);
  if (suyos.length > 0) return suyos.toSorted((a, b) => a - b);
  return Array.from({ length: 30 }, (_, i) => (i + 1) * ENTRE_TABS);
}

/** First line, from the left indent, and left indent, in paper pixels. */
export function sangrias(): { primera: number; izquierda: number } {
  const s = lee(() => TORV.Regla?.sangrias());
  return { primera: s?.primeraPx || 0, izquierda: s?.izquierdaPx || 0 };
}
