import type { Bloque, Escritor } from '../../core/documento/contenido';
import type { Documento, Region } from '../../core/documento/tipos';
import { enOrdenDeLectura } from '../../core/grafo/filas';
import { RegionDesconocida } from '../../regions/base';
import { apunta, apuntaParte, nuevoInforme } from './informe';
import { rotuloDe } from './rotulos';
import { TOPE_FILAS } from './topes';

/** Every region in reading order. */
export const ordenadas = (doc: Documento): Region[] => enOrdenDeLectura([...doc.regions.values()], (r) => [r.y, r.x]);

const GANCHOS = {
  latex: 'exportLatex',
  html: 'exportHTML',
  taller: 'exportHTML',
  md: 'exportMarkdown',
} as const;

/** What a region cannot give is passed over: the export goes on without it. */
function intenta<T>(fn: () => T, si: T): T {
  try {
    return fn();
  } catch (error) {
    console.error('TORV export', error);
    return si;
  }
}

type Figura = Extract<Bloque, { es: 'figura' }>;

/** The picture as this format takes it; null when it stays behind. */
function queViaja(f: Figura, { formato }: Escritor): Figura | null {
  if (formato === 'latex') {
    const tex = f.tex ? intenta(f.tex, '') : '';
    return tex ? { ...f, tex: () => tex } : null;
  }
  if (formato === 'md') return null;
  const svg = f.svg ? intenta(f.svg, '') : '';
  if (svg) return { ...f, svg: () => svg };
  return f.src?.length ? f : null;
}

function escribeFigura(f: Figura, r: Region, e: Escritor, sola: boolean): string {
  const viaja = queViaja(f, e);
  if (viaja) {
    const tex = e.formato === 'latex' ? (viaja.tex?.() ?? '') : '';
    for (const [, falta = ''] of tex.matchAll(/^\s*% ojo: (.*)$/gm)) apuntaParte(r, falta);
    return e.bloque(viaja, r);
  }
  if (f.vacia && e.formato !== 'latex') return '';
  // an answer that a handout keeps back is none that is missing
  if (e.formato === 'taller' && !sola) return '';
  apunta(sola ? 'omitidas' : 'sinDibujo', r);
  return e.rotulo(rotuloDe(r, f, e.formato));
}

/** What a block loses in a format that has no room for all of it. */
function queFalta(b: Bloque, formato: Escritor['formato']): string {
  if (formato === 'taller') return '';
  if (b.es === 'tabla' && !b.numeros && b.filas.length > TOPE_FILAS) return `${TOPE_FILAS} de ${b.filas.length} filas`;
  return b.es === 'formula' && b.responde && formato === 'md' ? 'sin lo que respondió el motor de álgebra' : '';
}

/** One label is enough for a region whose pictures all stay behind. */
function escribeBloques(r: Region, e: Escritor): string[] {
  const bloques: Bloque[] = r.contenido?.({ taller: e.formato === 'taller' }) ?? [{ es: 'figura' }];
  let conRotulo = false;
  return bloques.map((b) => {
    const falta = queFalta(b, e.formato);
    if (falta) apuntaParte(r, falta);
    if (b.es !== 'figura') return e.bloque(b, r);
    if (conRotulo && !queViaja(b, e)) return '';
    conRotulo ||= !queViaja(b, e);
    return escribeFigura(b, r, e, bloques.length === 1);
  });
}

function escribe(r: Region, e: Escritor): string[] {
  if (r instanceof RegionDesconocida) return [escribeFigura({ es: 'figura' }, r, e, true)];
  const fuera = r.quedaFuera?.(e.formato) ?? [];
  if (fuera.length > 0) apuntaParte(r, fuera.join(' y '));
  const propio = r[GANCHOS[e.formato]]?.({ taller: e.formato === 'taller' }) ?? '';
  if (propio.trim()) return [e.suyo?.(propio, r) ?? propio];
  const partes = intenta(() => (r.type === 'text' ? [e.texto(r)] : escribeBloques(r, e)), null);
  return partes ?? [escribeFigura({ es: 'figura' }, r, e, true)];
}

/** The texts of each region that has any, in reading order. The report tells what could not travel. */
export function recorre(doc: Documento, e: Escritor): { r: Region; partes: string[] }[] {
  nuevoInforme(e.formato);
  return ordenadas(doc)
    .map((r) => ({ r, partes: escribe(r, e).filter(Boolean) }))
    .filter(({ partes }) => partes.length > 0);
}
