import { ponVista, sueltaIguales } from '../acciones';
import { pide } from '../ciclo';
import type { P2 } from '../tipos';
import { desplaza, escala, mapas } from '../vista';
import { cajaVista, type Gesto, mapasDe, objetoDe, type Vivo } from '../vivo';

type De<T extends Gesto['tipo']> = Extract<Gesto, { tipo: T }>;

/** Pixels that a pressed pointer may wander and still be a click. */
const TEMBLOR = { raton: 3, dedo: 8 };

const lejos = (a: P2, b: P2): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

function pan(p: Vivo, g: De<'pan'>, en: P2): void {
  if (!g.movio && lejos(g.en, en) < (g.dedo ? TEMBLOR.dedo : TEMBLOR.raton)) return;
  const { mundo } = mapas(g.v, cajaVista(p));
  const [desde, hasta] = [mundo(...g.en), mundo(...en)];
  if (ponVista(p, desplaza(g.v, desde[0] - hasta[0], desde[1] - hasta[1]))) g.movio = true;
}

/** Pixels that stretch an axis by e. */
const ESTIRON = 160;

function regla(p: Vivo, g: De<'reglaX' | 'reglaY'>, en: P2): void {
  const enX = g.tipo === 'reglaX';
  const viaje = enX ? en[0] - g.en[0] : g.en[1] - en[1];
  if (!viaje && !g.movio) return;
  const f = Math.exp(-viaje / ESTIRON);
  const [x, y] = mapas(g.v, cajaVista(p)).mundo(...g.en);
  const { x0, x1, y0, y1 } = g.v;
  // About 0 where it is in view: an axis that starts there goes on starting there.
  const sobre: P2 = [x0 <= 0 && x1 >= 0 ? 0 : x, y0 <= 0 && y1 >= 0 ? 0 : y];
  if (!ponVista(p, escala(g.v, sobre, enX ? f : 1, enX ? 1 : f))) return;
  g.movio = true;
  sueltaIguales(p);
}

/** Fingers that lie flatter than this scale x by how far apart they are sideways; steeper than the other, y by height. */
const PLANO = 20;
const EMPINADO = 70;

function pinza(p: Vivo, g: De<'pinza'>, [a, b]: [P2, P2]): void {
  const antes: P2 = [Math.abs(g.a[0] - g.b[0]), Math.abs(g.a[1] - g.b[1])];
  const ahora: P2 = [Math.abs(a[0] - b[0]), Math.abs(a[1] - b[1])];
  const angulo = (Math.atan2(antes[1], antes[0]) * 180) / Math.PI;
  const f = (Math.hypot(...antes) || 1) / (Math.hypot(...ahora) || 1);
  const enteros = p.cfg.conAngulos && p.op.iguales;
  const [tumbados, dePie] = [!enteros && angulo < PLANO, !enteros && angulo > EMPINADO];
  const fx = tumbados ? antes[0] / Math.max(6, ahora[0]) : f;
  const fy = dePie ? antes[1] / Math.max(6, ahora[1]) : f;
  const medio = (u: P2, v: P2): P2 => [(u[0] + v[0]) / 2, (u[1] + v[1]) / 2];
  const caja = cajaVista(p);
  const escalada = escala(g.v, mapas(g.v, caja).mundo(...medio(g.a, g.b)), fx, fy);
  const { mundo } = mapas(escalada, caja);
  const [desde, hasta] = [mundo(...medio(g.a, g.b)), mundo(...medio(a, b))];
  if (!ponVista(p, desplaza(escalada, desde[0] - hasta[0], desde[1] - hasta[1]))) return;
  if (tumbados || dePie) sueltaIguales(p);
}

/** Takes a draggable point to a place of the world; one that lives on a curve follows in x only. False when it cannot. */
export function llevaPunto(p: Vivo, id: string, k: number, x: number, y: number): boolean {
  const o = objetoDe(p, id);
  if (o?.tipo !== 'puntos') return false;
  o.pts[k] = [x, o.sobreCurva ? (o.pts[k]?.[1] ?? y) : y];
  pide(p);
  return p.cfg.onDrag?.(id, k, x, o.sobreCurva ? null : y) !== false;
}

function punto(p: Vivo, g: De<'punto'>, en: P2): void {
  if (!g.movio && lejos(g.en, en) < TEMBLOR.raton) return;
  g.movio = true;
  llevaPunto(p, g.id, g.k, ...mapasDe(p).mundo(...en));
}

/** Carries on with the gesture that is under way. */
export function mueve(p: Vivo, g: Gesto, en: P2, dedos: P2[]): void {
  if (g.tipo === 'pinza') {
    if (dedos.length > 1) pinza(p, g, [dedos[0]!, dedos[1]!]);
  } else if (g.tipo === 'pan') pan(p, g, en);
  else if (g.tipo === 'punto') punto(p, g, en);
  else if (g.tipo === 'reglaX' || g.tipo === 'reglaY') regla(p, g, en);
  else if (g.tipo === 'rect') {
    g.hasta = en;
    pide(p);
  }
}
