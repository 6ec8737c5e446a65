import type { P3 } from '../../../kits/proyeccion3d/tipos';
import { cruz, modulo, normaliza, por, suma } from '../../../kits/proyeccion3d/vectores';
import { anguloEntre } from '../base/aritmetica';
import { grados } from '../base/escribe';
import { pareja } from '../base/pareja';
import type { Eje } from './caja';
import { directores } from './directores';

const GR = 180 / Math.PI;
const PARALELAS = 1e-9;

/** The direction a share `t` of the way from one to another. Null between opposite ones, where every way is the shortest. */
export function slerp(u: P3, v: P3, t: number): P3 | null {
  const [a, b] = [normaliza(u), normaliza(v)];
  if (!modulo(a) || !modulo(b)) return null;
  const ang = anguloEntre(a, b) / GR;
  const s = Math.sin(ang);
  if (s < PARALELAS) return ang < 1 ? a : null;
  return suma(por(a, Math.sin((1 - t) * ang) / s), por(b, Math.sin(t * ang) / s));
}

export interface Arco {
  ok: true;
  pts: P3[];
  /** On the bisector, where the angle's label goes. */
  medio: P3;
  /** Degrees. */
  angulo: number;
  /** Between opposite directions: its plane was chosen. */
  ambiguo: boolean;
}

/** The arc between two directions, in their own plane. */
export function arco(centro: P3, u: P3, v: P3, radio: number, n = 32): Arco | { ok: false; motivo: 'nulo' } {
  const a = normaliza(u);
  if (!modulo(a) || !modulo(normaliza(v))) return { ok: false, motivo: 'nulo' };
  const angulo = anguloEntre(a, v);
  const ambiguo = !slerp(a, v, 0.5);
  let dir = (t: number): P3 => slerp(a, v, t)!;
  if (ambiguo) {
    // The plane that holds z, when there is one.
    const w = cruz(a, [0, 0, 1]);
    const p = normaliza(cruz(modulo(w) < PARALELAS ? cruz(a, [1, 0, 0]) : w, a));
    dir = (t) => suma(por(a, Math.cos(Math.PI * t)), por(p, Math.sin(Math.PI * t)));
  }
  const pasos = Math.max(2, n);
  const pts = Array.from({ length: pasos + 1 }, (_, i) => suma(centro, por(dir(i / pasos), radio)));
  return { ok: true, pts, medio: pts[Math.floor(pasos / 2)]!, angulo, ambiguo };
}

const DE_EJES = [
  { eje: 'x', letra: 'α', clave: 'alfa', u: [1, 0, 0] },
  { eje: 'y', letra: 'β', clave: 'beta', u: [0, 1, 0] },
  { eje: 'z', letra: 'γ', clave: 'gamma', u: [0, 0, 1] },
] satisfies { eje: Eje; letra: string; clave: string; u: P3 }[];

/** The arcs from the axes to a vector; an axis along which it lies has none. */
export function arcosDirectores(cola: P3, v: P3, radio: number, n?: number) {
  const d = directores(v);
  if (!d.ok) return [];
  return DE_EJES.flatMap(({ eje, letra, clave, u }, i) => {
    const angulo = d.angulos[i]!;
    const a = angulo < PARALELAS ? null : arco(cola, u, v, radio, n);
    return a?.ok ? [{ eje, letra, clave, grados: angulo, pts: a.pts, medio: a.medio, ambiguo: a.ambiguo }] : [];
  });
}

/** The right hand: its fingers go from one vector to the other, and the thumb shows their product. */
export function manoDerecha(O: P3, a: P3, b: P3, radio: number, fraccion = 1) {
  const [ua, ub] = [normaliza(a), normaliza(b)];
  if (!modulo(ua) || !modulo(ub)) {
    return { ok: false as const, motivo: 'Un vector nulo no tiene dirección: no hay regla de la mano derecha.' };
  }
  const n = cruz(ua, ub);
  if (modulo(n) < PARALELAS) {
    return { ok: false as const, motivo: 'A y B son paralelos: A×B = 0 y no hay giro que dibujar.' };
  }
  const pulgar = normaliza(n);
  const centro = suma(O, por(pulgar, 0.35 * radio));
  const { pts, angulo } = arco(centro, ua, ub, radio, 28) as Arco;
  const f = Math.max(0, Math.min(1, fraccion));
  return {
    ok: true as const,
    pts: pts.slice(0, Math.max(2, Math.round(pts.length * f))),
    pulgar,
    centro,
    angulo,
    texto: 'Mano derecha: los dedos van de A hacia B (por el lado corto) y el pulgar señala A×B.',
  };
}

const DICHA = {
  nulo: { simbolo: '', texto: 'un vector nulo no tiene dirección' },
  perpendiculares: { simbolo: '⊥', texto: 'perpendiculares (el producto punto da 0)' },
  paralelos: { simbolo: '∥', texto: 'paralelos (el producto cruz da 0)' },
  antiparalelos: { simbolo: '∥', texto: 'antiparalelos: paralelos y de sentido contrario' },
};

/** How two vectors lie to each other. */
export function relacion(a: P3, b: P3) {
  const { relacion: tipo, angulo } = pareja(a, b);
  if (tipo === 'oblicuos') return { tipo, simbolo: '∠', texto: `forman ${grados(angulo)}`, angulo };
  return { tipo, ...DICHA[tipo], angulo };
}
