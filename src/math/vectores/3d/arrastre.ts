import { sinRuido } from '../../../core/numerico/ruido';
import type { P3 } from '../../../kits/proyeccion3d/tipos';
import { dist, finito, punto, suma } from '../../../kits/proyeccion3d/vectores';

import type { Rayo } from './vista';

/** Why a point cannot be dragged, and what helps. */
export const MOTIVOS = {
  canto: 'El plano horizontal se ve de canto: gire la vista hacia arriba, o mueva la punta por el eje z (doble toque).',
  detras: 'Ese sitio queda detrás de quien mira: gire o aleje la vista.',
  vertical: 'Desde arriba no se ve la altura: gire la vista hacia un lado, o mueva la punta en su plano (doble toque).',
  lejos: 'Ese sitio queda demasiado lejos: aleje la vista y arrastre de nuevo.',
  nulo: 'Así el vector sería nulo y no tendría dirección: deje la punta lejos de la cola.',
} as const;

export type Motivo = keyof typeof MOTIVOS;
/** In its horizontal plane, or up and down. */
export type ModoArrastre = 'plano' | 'z';
type Falla = { ok: false; motivo: Motivo };

export interface EstadoArrastre {
  modo: ModoArrastre;
  p0: P3;
  /** From where the first ray read the point to the point itself: fingers never land exactly on it. */
  desfase: P3;
}

/** Seen flatter than this, one pixel would be a long way. */
const ANG_MIN = 4;
const DELANTE = 1e-9;

const seno = (grados: number): number => Math.sin((grados * Math.PI) / 180);
const falla = (motivo: Motivo): Falla => ({ ok: false, motivo });
const detras = ({ perspectiva }: Rayo, t: number): boolean => perspectiva && t <= DELANTE;

/** Where a ray cuts the plane z = h. */
export function cortaHorizontal(
  r: Rayo,
  h: number,
  { angMin = ANG_MIN }: { angMin?: number } = {},
): { ok: true; p: P3; t: number } | Falla {
  if (!(Math.abs(r.d[2]) >= seno(angMin))) return falla('canto');
  const t = (h - r.o[2]) / r.d[2];
  if (detras(r, t)) return falla('detras');
  return { ok: true, p: [r.o[0] + t * r.d[0], r.o[1] + t * r.d[1], h], t };
}

/** The height at which the vertical through (x, y) passes nearest to a ray. */
export function alturaEnVertical(
  r: Rayo,
  x: number,
  y: number,
  { angMin = ANG_MIN }: { angMin?: number } = {},
): { ok: true; z: number; distancia: number } | Falla {
  const { o, d } = r;
  const den = 1 - d[2] * d[2];
  if (!(den >= seno(angMin) ** 2)) return falla('vertical');
  const w: P3 = [o[0] - x, o[1] - y, o[2]];
  const k = punto(d, w);
  const t = (d[2] * w[2] - k) / den;
  if (detras(r, t)) return falla('detras');
  const z = (w[2] - d[2] * k) / den;
  return { ok: true, z, distancia: dist(suma(o, [t * d[0], t * d[1], t * d[2]]), [x, y, z]) };
}

/** What a ray says of the point that is dragged. */
function lee({ modo, p0 }: Pick<EstadoArrastre, 'modo' | 'p0'>, r: Rayo, op?: { angMin?: number }) {
  if (modo === 'plano') return cortaHorizontal(r, p0[2], op);
  const a = alturaEnVertical(r, p0[0], p0[1], op);
  return a.ok ? { ok: true as const, p: [p0[0], p0[1], a.z] as P3 } : a;
}

export function iniciaArrastre(
  p0: P3 | null | undefined,
  modo: ModoArrastre,
  r: Rayo,
  op?: { angMin?: number },
): { ok: true; estado: EstadoArrastre } | Falla {
  if (!finito(p0)) return falla('lejos');
  const leido = lee({ modo, p0 }, r, op);
  if (!leido.ok) return leido;
  const desfase = p0.map((c, i) => c - leido.p[i]!) as P3;
  return { ok: true, estado: { modo, p0: [...p0], desfase } };
}

export interface OpArrastre {
  /** The point falls on multiples of it, measured from `relativo`; 0 is free. */
  ajuste?: number;
  relativo?: P3;
  /** The farthest that it may go from where it began. */
  alcance?: number;
  angMin?: number;
}

/** One step: the point where the ray takes it. Refused, the last one holds. */
export function arrastra(
  estado: EstadoArrastre | null | undefined,
  r: Rayo,
  { ajuste = 0, relativo = [0, 0, 0], alcance = 0, angMin }: OpArrastre = {},
): { ok: true; p: P3 } | Falla {
  if (!estado) return falla('lejos');
  const { modo, p0, desfase } = estado;
  const leido = lee(estado, r, { angMin });
  if (!leido.ok) return leido;
  const libres = modo === 'z' ? [2] : [0, 1];
  const p = p0.map((fijo, i) => {
    if (!libres.includes(i)) return fijo;
    const d = leido.p[i]! + desfase[i]! - relativo[i]!;
    const puesto = ajuste > 0 ? Math.round(d / ajuste) * ajuste : d;
    return sinRuido(relativo[i]! + puesto, Math.max(Math.abs(relativo[i]!), Math.abs(puesto))) + 0;
  }) as P3;
  return alcance > 0 && dist(p, p0) > alcance ? falla('lejos') : { ok: true, p };
}
