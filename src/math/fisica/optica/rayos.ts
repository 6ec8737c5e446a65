import type { P2 } from '../../../kits/plano/tipos';
import type { Cadena, PasoLuz } from './cadena';
import { enSuSentido } from './etapa';
import { type ElementoOptico, EPS, type ObjetoOptico, type Sentido } from './tipos';

/** Where a ray begins, and how it rises. */
export interface Rayo {
  x0: number;
  y0: number;
  u: number;
  nombre: string;
}

export interface RayoTrazado {
  /** The start, the point on each element, and where it leaves the drawing. */
  pts: P2[];
  /** It ended on a screen, or behind a mirror. */
  fin: boolean;
  s: Sentido | 0;
  u: number;
  /** The last element met. */
  xUlt?: number;
  yUlt?: number;
}

/** How the ray rises along its way behind an element that it meets at a height y. */
function trasElemento(e: ElementoOptico, s: Sentido, th: number, y: number): number {
  switch (e.tipo) {
    case 'lente':
      return th - y / e.f;
    case 'espejo':
      return th - (2 * y) / e.R;
    case 'dioptrio': {
      const { n1, n2, R } = enSuSentido(e, s);
      return (n1 * th - (y * (n2 - n1)) / R) / n2;
    }
    case 'pantalla':
      return th;
  }
}

/** A ray through the elements that the light meets, near the axis: it passes through every image of the chain. */
export function trazaRayos(
  elementos: readonly ElementoOptico[],
  secuencia: readonly PasoLuz[],
  rayo: Pick<Rayo, 'x0' | 'y0' | 'u'>,
  largo = 20,
): RayoTrazado {
  let { x0: x, y0: y, u } = rayo;
  let s: Sentido = 1;
  const pts: P2[] = [[x, y]];
  for (const paso of secuencia) {
    const e = elementos[paso.i]!;
    y += u * (e.x - x);
    x = e.x;
    pts.push([x, y]);
    if (e.tipo === 'pantalla' || paso.sSale === 0) return { pts, fin: true, s: 0, u };
    const th = trasElemento(e, paso.s, s * u, y);
    s = paso.sSale;
    u = s * th;
  }
  pts.push([x + s * largo, y + u * s * largo]);
  return { pts, fin: false, s, u, xUlt: x, yUlt: y };
}

/** From an element to the point that it makes parallel; null when it has none. */
function alPrimerFoco(e: ElementoOptico): number | null {
  if (e.tipo === 'lente') return -e.f;
  if (e.tipo === 'espejo') return Number.isFinite(e.R) ? -e.R / 2 : null;
  if (e.tipo !== 'dioptrio' || !Number.isFinite(e.R) || Math.abs(e.n2 - e.n1) <= 1e-12) return null;
  return (-e.n1 * e.R) / (e.n2 - e.n1);
}

/** Half of an element without a height of its own. */
const MEDIO_ALTO = 4;

function paralelos(e: ElementoOptico | undefined, angulo: number): Rayo[] {
  const u = -Math.tan((angulo * Math.PI) / 180);
  const alto = e ? 0.6 * (e.alto === undefined ? MEDIO_ALTO : e.alto / 2) : 1;
  const x = e?.x ?? 0;
  const focal = e?.tipo === 'lente' ? Math.abs(e.f) : 10;
  const x0 = x - Math.max(10, focal);
  return [
    ['rayo de abajo', -alto],
    ['rayo central', 0],
    ['rayo de arriba', alto],
  ].map(([nombre, llega]) => ({ x0, y0: Number(llega) - u * (x - x0), u, nombre: String(nombre) }));
}

/** The rays that one draws by hand, as they leave the object. */
export function rayosNotables(
  elementos: readonly ElementoOptico[],
  objeto: ObjetoOptico,
  cad: Pick<Cadena, 'secuencia'>,
): Rayo[] {
  const e = elementos[cad.secuencia[0]?.i ?? -1];
  if (objeto.infinito) return paralelos(e, objeto.angulo ?? 0);
  const { x: x0, h: y0 } = objeto;
  const rayos: Rayo[] = [{ x0, y0, u: 0, nombre: 'paralelo al eje' }];
  const hacia = (x: number, nombre: string): void => {
    if (Math.abs(x - x0) > EPS) rayos.push({ x0, y0, u: -y0 / (x - x0), nombre });
  };
  if (e) hacia(e.x, 'al centro del primer elemento');
  const foco = e && alPrimerFoco(e);
  if (e && typeof foco === 'number') hacia(e.x + foco, 'por el foco del primer elemento');
  return rayos;
}
