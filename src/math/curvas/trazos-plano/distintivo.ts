import { distSegmento, esPunto, recorta } from '../../../kits/plano/geometria';
import type { P2, Pts, Recuadro } from '../../../kits/plano/tipos';
import { positivo } from './medidas';

interface Sitio {
  x: number;
  y: number;
  r?: number;
}

/** What a distinctive number keeps away from. */
export interface Estorbos {
  distintivos?: readonly Sitio[];
  flechitas?: readonly Sitio[];
  puntos?: readonly Sitio[];
  cajas?: readonly Recuadro[];
  segmentos?: readonly (readonly [P2, P2])[];
}

const PASO = 14;
/** How much of the piece stays free before its other end. */
const RESERVA = 24;
const LEJOS = { distintivos: 64, flechitas: 15, puntos: 16 } as const;

function estorba(x: number, y: number, e: Estorbos): boolean {
  const cerca = (clase: keyof typeof LEJOS): boolean =>
    !!e[clase]?.some((s) => Math.hypot(s.x - x, s.y - y) < (s.r ?? LEJOS[clase]));
  return (
    cerca('distintivos') ||
    cerca('flechitas') ||
    cerca('puntos') ||
    !!e.cajas?.some((c) => x > c.x0 - 9 && x < c.x1 + 9 && y > c.y0 - 9 && y < c.y1 + 9) ||
    !!e.segmentos?.some(([a, b]) => distSegmento([x, y], a, b) < 12.5)
  );
}

/** Where a ray's number goes: near where the ray leaves the view, where it runs alone; null when there is no such place. */
export function sitioDistintivo(
  camino: Pts,
  caja: Recuadro,
  estorbos: Estorbos = {},
  o: { margen?: number; desde?: number } = {},
): { x: number; y: number } | null {
  const fin = camino.findLastIndex((p, i) => i > 0 && esPunto(p) && esPunto(camino[i - 1]));
  if (fin < 0) return null;
  const [a, b] = [camino[fin - 1]!, camino[fin]!];
  const m = o.margen !== undefined && o.margen >= 0 ? o.margen : 14;
  const corte = recorta(a[0], a[1], b[0], b[1], caja.x0 + m, caja.y0 + m, caja.x1 - m, caja.y1 - m);
  if (!corte) return null;
  const [ax, ay, bx, by] = corte;
  const largo = Math.hypot(bx - ax, by - ay);
  for (let d = positivo(o.desde, 44); d < largo - RESERVA; d += PASO) {
    const x = bx + ((ax - bx) * d) / largo;
    const y = by + ((ay - by) * d) / largo;
    if (!estorba(x, y, estorbos)) return { x, y };
  }
  return null;
}
