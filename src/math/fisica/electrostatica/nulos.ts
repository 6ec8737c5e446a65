import type { P2, Ventana } from '../../../kits/plano/tipos';
import { type Carga, campo, escalaDe } from './campo';

const SEMILLAS = 15;
const VUELTAS = 60;

/** Newton on both parts of the field, whose derivatives are known; null when it leads nowhere. */
function newton(cargas: readonly Carga[], x0: number, y0: number, fino: number): P2 | null {
  let [x, y] = [x0, y0];
  for (let k = 0; k < VUELTAS; k++) {
    let [ex, ey, xx, yy, xy] = [0, 0, 0, 0, 0];
    for (let i = 0; i < cargas.length; i++) {
      const c = cargas[i]!;
      const dx = x - c.x;
      const dy = y - c.y;
      const r2 = dx * dx + dy * dy;
      const q3 = c.q / (r2 * Math.sqrt(r2));
      const q5 = q3 / r2;
      ex += q3 * dx;
      ey += q3 * dy;
      xx += q5 * (r2 - 3 * dx * dx);
      yy += q5 * (r2 - 3 * dy * dy);
      xy -= 3 * q5 * dx * dy;
    }
    const det = xx * yy - xy * xy;
    if (!Number.isFinite(det) || Math.abs(det) < 1e-300) return null;
    const px = (ey * xy - ex * yy) / det;
    const py = (ex * xy - ey * xx) / det;
    x += px;
    y += py;
    if (Math.abs(px) + Math.abs(py) < fino) return [x, y];
  }
  return null;
}

/** Where the fields of two charges alone would cancel. */
function entreDos(a: Carga, b: Carga): P2[] {
  const razon = Math.sqrt(Math.abs(b.q / a.q)) * Math.sign(a.q * b.q);
  const parte = 1 / (1 + razon);
  return Number.isFinite(parte) ? [[a.x + (b.x - a.x) * parte, a.y + (b.y - a.y) * parte]] : [];
}

/** The points of the box where the charges leave no field. */
export function puntosNulos(cargas: readonly Carga[], caja: Ventana): P2[] {
  const mayor = Math.max(0, ...cargas.map((c) => Math.abs(c.q)));
  // in units of the largest charge, so that no set is too weak to be told from nothing
  const activas = cargas.flatMap((c) => (c.q ? [{ ...c, q: c.q / mayor }] : []));
  if (activas.length < 2) return [];
  const escala = escalaDe(activas);
  const en = (desde: number, hasta: number, k: number): number => desde + ((hasta - desde) * k) / (SEMILLAS - 1);
  const semillas: P2[] = activas.flatMap((a, i) => activas.slice(i + 1).flatMap((b) => entreDos(a, b)));
  for (let a = 0; a < SEMILLAS; a++) {
    for (let b = 0; b < SEMILLAS; b++) semillas.push([en(caja.x0, caja.x1, a), en(caja.y0, caja.y1, b)]);
  }
  const hallados: P2[] = [];
  for (const [x0, y0] of semillas) {
    const p = newton(activas, x0, y0, 1e-12 * escala);
    if (!p) continue;
    const [x, y] = p.map((v) => (Math.abs(v) < 1e-9 * escala ? 0 : v)) as P2;
    if (x < caja.x0 || x > caja.x1 || y < caja.y0 || y > caja.y1) continue;
    if (hallados.some((h) => Math.hypot(h[0] - x, h[1] - y) < 1e-6 * escala)) continue;
    const c = campo(activas, x, y, { escala });
    if (c.encima < 0 && c.E <= 1e-8 * c.partes.reduce((s, q) => s + q.E, 0)) hallados.push([x, y]);
  }
  return hallados;
}
