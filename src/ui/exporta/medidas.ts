import type { Documento } from '../../core/documento/tipos';
import { TAMANOS } from '../pagina/registro';

/** A page in millimetres, as it is printed. */
export interface MedidasPagina {
  w: number;
  h: number;
  apaisada: boolean;
  margenes: { arriba: number; abajo: number; izq: number; der: number };
}

interface Diseno {
  tamano?: unknown;
  size?: unknown;
  anchoCm?: number;
  altoCm?: number;
  orientacion?: string;
  landscape?: boolean;
  margenes?: MedidasPagina['margenes'];
}

const MARGEN = 25;
const MARGENES = { arriba: MARGEN, abajo: MARGEN, izq: MARGEN, der: MARGEN };

const entera = (x: number): number => Number((x * 10).toFixed(4));

export function medidasPagina(doc?: Documento | null): MedidasPagina {
  const meta = (doc?.meta ?? {}) as { pagina?: Diseno; page?: unknown };
  const p = meta.pagina ?? {};
  const clave = String(p.tamano ?? p.size ?? meta.page ?? 'carta').toLowerCase();
  const usual = Object.hasOwn(TAMANOS, clave) ? TAMANOS[clave]! : TAMANOS.carta!;
  const cm = p.anchoCm && p.altoCm ? { w: p.anchoCm, h: p.altoCm } : usual;
  const [ancho, alto] = [entera(cm.w), entera(cm.h)];
  const apaisada = p.orientacion === 'apaisada' || p.landscape === true;
  return {
    w: apaisada ? alto : ancho,
    h: apaisada ? ancho : alto,
    apaisada,
    margenes: p.margenes ?? MARGENES,
  };
}

/** The page for a style sheet; no printer reaches the very edge, so that a margin of 0 is the usual one. */
export function reglaDePagina({ w, h, margenes: m }: MedidasPagina): string {
  const lados = [m.arriba, m.der, m.abajo, m.izq].map((n) => `${n || MARGEN}mm`);
  return `@page{size:${w}mm ${h}mm;margin:${lados.join(' ')}}`;
}
