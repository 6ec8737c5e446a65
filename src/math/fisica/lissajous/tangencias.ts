import { relacion } from './relacion';
import type { ParLissajous, Tangencia, TangenciasLissajous } from './tipos';

const VUELTA = 2 * Math.PI;
const gira = (th: number): number => ((th % VUELTA) + VUELTA) % VUELTA;

/** Whether a figure is drawn there and back on the same line. */
export function abierta(p: number, q: number, delta: number): boolean {
  if (!(p > 0 && q > 0 && Number.isFinite(delta))) return false;
  const N = (2 * p * gira(delta)) / Math.PI;
  const m = Math.round(N);
  return Math.abs(N - m) < 1e-7 && (m - p - q) % 2 === 0;
}

/** A corner belongs to two sides: half to each. */
const cuenta = (lista: readonly Tangencia[]): number => lista.reduce((s, t) => s + (t.esquina ? 0.5 : 1), 0);

/** Where a simple figure touches the rectangle of its amplitudes; null for any other. */
export function tangencias({ Ax, Ay, fx, fy, delta }: ParLissajous): TangenciasLissajous | null {
  const { p, q, s, sencilla } = relacion(fx, fy);
  if (!(sencilla && p && q && s && Ax > 0 && Ay > 0 && Number.isFinite(delta))) return null;
  const ida = abierta(p, q, delta);
  const lado = (vertical: boolean, fase: number): Tangencia[] => {
    const lista: (Tangencia & { o: number })[] = [];
    const veces = vertical ? p : q;
    for (let k = 0; k < veces; k++) {
      const th = gira((fase - (vertical ? 0 : delta) + VUELTA * k) / veces);
      const o = vertical ? Math.sin(q * th + delta) : Math.sin(p * th);
      // Only on the way back does it pass the same place again, and only there are corners.
      if (ida && lista.some((t) => Math.abs(t.o - o) < 1e-7)) continue;
      const borde = Math.sin(fase) > 0 ? 1 : -1;
      const [x, y] = vertical ? [borde * Ax, o * Ay] : [o * Ax, borde * Ay];
      lista.push({ o, x, y, t: th / (VUELTA * s), esquina: ida && 1 - Math.abs(o) < 1e-7 });
    }
    return lista.map(({ o: _, ...t }) => t).sort((a, b) => a.t - b.t);
  };
  const [uno, tres] = [Math.PI / 2, 1.5 * Math.PI];
  const [derecha, izquierda] = [lado(true, uno), lado(true, tres)];
  const [arriba, abajo] = [lado(false, uno), lado(false, tres)];
  return {
    derecha,
    izquierda,
    arriba,
    abajo,
    nVertical: cuenta(derecha),
    nHorizontal: cuenta(arriba),
    abierta: ida,
    p,
    q,
  };
}

const positivo = (n: number): boolean => Number.isInteger(n) && n > 0;

/** Half a turn later each coordinate is the same or the opposite. */
export function simetria(p: number, q: number): 'central' | 'ejeX' | 'ejeY' | null {
  if (!positivo(p) || !positivo(q)) return null;
  if (p % 2 && q % 2) return 'central';
  return p % 2 ? 'ejeY' : 'ejeX';
}
