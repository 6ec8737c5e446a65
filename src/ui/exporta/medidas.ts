import type { Documento } from '../../core/documento/tipos';

/** A page in millimetres, as it is printed. */
export interface MedidasPagina {
  w: number;
  h: number;
  apaisada: boolean;
  margenes: { arriba: number; abajo: number; izq: number; der: number };
}

/** Upright: width and height. */
const TAMANOS: Readonly<Record<string, readonly [number, number]>> = {
  carta: [215.9, 279.4],
  oficio: [215.9, 355.6],
  a4: [210, 297],
  a3: [297, 420],
  a5: [148, 210],
  tabloide: [279.4, 431.8],
};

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
  const [ancho, alto] =
    p.anchoCm && p.altoCm
      ? [entera(p.anchoCm), entera(p.altoCm)]
      : Object.hasOwn(TAMANOS, clave)
        ? TAMANOS[clave]!
        : TAMANOS.carta!;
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
