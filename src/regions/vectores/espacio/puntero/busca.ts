import type { Camara } from '../../../../kits/proyeccion3d/tipos';
import { bajo } from '../../rotulos/corrimientos';
import type { PlanRotulos } from '../../rotulos/plan';
import type { Asa, Dibujado, P3 } from '../tipos';

interface Cerca extends Asa {
  /** Tips come before tails. */
  nivel: number;
  fondo: number;
  d: number;
}

/** Points nearer together than this are seen as one: the front one is meant. */
const EMPATE = 3;

/** Tips before tails, then what lies nearest to the pointer. */
function elegido(cerca: readonly Cerca[]): Cerca | undefined {
  const nivel = Math.min(...cerca.map((c) => c.nivel));
  const suyos = cerca.filter((c) => c.nivel === nivel);
  const menor = Math.min(...suyos.map((c) => c.d));
  return suyos.filter((c) => c.d <= menor + EMPATE).toSorted((a, b) => a.fondo - b.fondo || a.d - b.d)[0];
}

/** What lies under a point of the canvas: tips and tails, then labels, then bodies; of several the nearest. */
export function busca(
  geo: readonly Dibujado[],
  cam: Camara,
  plan: PlanRotulos | null,
  [x, y]: readonly [number, number],
  radio: number,
): Asa | null {
  const en = (p: P3): { x: number; y: number; z: number } | null => {
    const q = cam.proyecta(p);
    return q.detras || !Number.isFinite(q.x + q.y) ? null : q;
  };
  const puntos = geo.flatMap(({ id, v, cola, punta }): Cerca[] => {
    const asas = [['punta', punta] as const, ...(v.desde ? [['cola', cola] as const] : [])];
    return asas.flatMap(([asa, p], nivel) => {
      const q = en(p);
      const d = q ? Math.hypot(q.x - x, q.y - y) : Infinity;
      return d <= radio ? [{ id, asa, clave: `v:${id}`, nivel, fondo: q!.z, d }] : [];
    });
  });
  const punto = elegido(puntos);
  if (punto) return punto;
  const rotulo = bajo(plan, [x, y]);
  if (rotulo) {
    const { clave, tipo, id, sub } = rotulo;
    return { id: tipo === 'v' && sub === undefined ? id : clave, asa: 'rotulo', clave };
  }
  const cuerpos = geo.flatMap(({ id, cola, punta }): Cerca[] => {
    const [a, b] = [en(cola), en(punta)];
    if (!a || !b) return [];
    const [dx, dy] = [b.x - a.x, b.y - a.y];
    const t = Math.max(0, Math.min(1, ((x - a.x) * dx + (y - a.y) * dy) / (dx * dx + dy * dy || 1)));
    const d = Math.hypot(a.x + t * dx - x, a.y + t * dy - y);
    return d <= 0.7 * radio ? [{ id, asa: 'cuerpo', clave: `v:${id}`, nivel: 0, fondo: a.z + t * (b.z - a.z), d }] : [];
  });
  return elegido(cuerpos) ?? null;
}
