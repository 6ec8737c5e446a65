import type { RegionRecord } from '../../core/documento/tipos';
import { Cuadros } from '../../math/textos/cuadros';
import { sanitizeHTML } from './limpia';
import type { DatosTexto, Lugar, Tamano } from './tipos';

/** A whole number within its bounds; `otro` when there is none. */
export function entero(v: unknown, min: number, max: number, otro: number): number {
  const n = Number.parseInt(String(v), 10);
  return Math.min(max, Math.max(min, Number.isNaN(n) ? otro : n));
}

function numeros<C extends string>(v: unknown, claves: readonly [C, C]): Record<C, number> | null {
  if (typeof v !== 'object' || v === null) return null;
  const pares = claves.map((c) => [c, Number((v as Record<string, unknown>)[c] ?? Number.NaN)] as const);
  return pares.every(([, n]) => Number.isFinite(n)) ? (Object.fromEntries(pares) as Record<C, number>) : null;
}

function tamano(v: unknown): Tamano | null {
  const t = numeros(v, ['w', 'h']);
  return t && t.w > 200 && t.h > 60 ? t : null;
}

const sinValor = (v: unknown): boolean => v === undefined || v === null || v === '';

/** The record of a text, complete and clean, from any record. */
export function leeTexto(r: RegionRecord, recorta?: (nota: string) => void): DatosTexto {
  const html = typeof r.html === 'string' || typeof r.html === 'number' ? String(r.html) : '';
  const cuadro = Cuadros.sanea(r.cuadro);
  return {
    html: sanitizeHTML(html, { recorta }),
    caja: r.caja === 'pagina' ? 'pagina' : 'libre',
    panel: Boolean(r.panel),
    panelPlegado: Boolean(r.panelPlegado),
    panelPos: numeros(r.panelPos, ['x', 'y']) as Lugar | null,
    panelTam: tamano(r.panelTam),
    altoFijo: Boolean(r.altoFijo && r.h),
    columnas: entero(r.columnas, 1, 4, 1),
    hueco: sinValor(r.hueco) ? null : entero(r.hueco, 0, 80, 0),
    rayaColumnas: Boolean(r.rayaColumnas),
    envolver: Boolean(r.envolver),
    ...(cuadro && { cuadro }),
  };
}
