import { acota } from '../../comun';
import { finito, normal, punto } from '../../proyeccion3d/vectores';
import type { Cuadro3D, De, P3 } from '../tipos';
import { AMB, DIF } from './solidos';
import { css, type Px } from './trazos';

/** Something to paint at its depth; larger is farther. */
export interface Pieza {
  z: number;
  dibuja(): void;
}

interface Vertice {
  p: P3;
  x: number;
  y: number;
  z: number;
}

/** Neighbours leave a hair of light between them: solid cells reach a little farther than they are. */
const SOLAPE = 0.3;

function camino(ctx: CanvasRenderingContext2D, v: readonly Vertice[], solape: number): void {
  const mx = (v[0]!.x + v[1]!.x + v[2]!.x + v[3]!.x) / 4;
  const my = (v[0]!.y + v[1]!.y + v[2]!.y + v[3]!.y) / 4;
  const en = ({ x, y }: Vertice): Px => {
    const lejos = Math.hypot(x - mx, y - my);
    const f = lejos > 0 ? solape / lejos : 0;
    return [x + (x - mx) * f, y + (y - my) * f];
  };
  ctx.beginPath();
  ctx.moveTo(...en(v[0]!));
  for (let i = 1; i < 4; i++) ctx.lineTo(...en(v[i]!));
  ctx.closePath();
}

/** One piece for each cell of the mesh, so that what pierces a surface shows in front only where it is. */
export function piezasSuperficie(c: Cuadro3D, o: De<'superficie'>): Pieza[] {
  const { ctx, cam, luz } = c;
  const estilo = c.estiloDe(o);
  const rgb = c.rgba(estilo.color);
  const elegida = c.esSel(o);
  const conMalla = elegida || (estilo.alambre && !c.rapido);
  const raya = elegida ? css(c.rgba(c.tema.acento), 0.85) : css(rgb, 0.3);
  const solape = estilo.opacidad >= 1 ? SOLAPE : 0;
  const vista = cam.mira();
  // Each corner belongs to four cells and is projected once.
  const filas = (o.malla ?? []).map((fila) =>
    fila.map((p): Vertice | null => {
      if (!finito(p)) return null;
      const { x, y, z, detras } = cam.proyecta(p);
      return detras ? null : { p, x, y, z };
    }),
  );
  const piezas: Pieza[] = [];
  for (let i = 0; i < filas.length - 1; i++) {
    const [esta, otra] = [filas[i]!, filas[i + 1]!];
    for (let j = 0; j < esta.length - 1; j++) {
      const [a, b, d, e] = [esta[j], otra[j], otra[j + 1], esta[j + 1]];
      if (!a || !b || !d || !e) continue;
      const N = normal(a.p, b.p, d.p);
      // Both sides are lit.
      const lam = Math.max(0, punto(N, luz) * (punto(N, vista) < 0 ? -1 : 1));
      const k = AMB + DIF * lam;
      const color = css(
        [acota(rgb[0] * k, 0, 255), acota(rgb[1] * k, 0, 255), acota(rgb[2] * k, 0, 255)],
        estilo.opacidad,
      );
      const esquinas = [a, b, d, e];
      piezas.push({
        z: (a.z + b.z + d.z + e.z) / 4,
        dibuja: () => {
          camino(ctx, esquinas, solape);
          ctx.fillStyle = color;
          ctx.fill();
          if (!conMalla) return;
          ctx.strokeStyle = raya;
          ctx.lineWidth = elegida ? 1.1 : 0.6;
          ctx.stroke();
        },
      });
    }
  }
  return piezas;
}
