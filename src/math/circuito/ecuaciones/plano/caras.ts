import { clave } from '../../comun/puntos';
import type { P2 } from '../../comun/tipos';
import type { Arista } from './aristas';

export interface Cara {
  /** The half-edges of its border, clockwise on the drawing. */
  hs: number[];
  acotada: boolean;
  /** A point just inside its upper left corner: faces are put in order by it. */
  centro: P2;
}

export interface Medias {
  /** Half-edge 2i runs along edge i, which for a part is from a to b; 2i + 1 runs back. */
  desde(h: number): P2;
  hasta(h: number): P2;
}

export const mediasDe = (aristas: readonly Arista[]): Medias => {
  const desde = (h: number): P2 => (h % 2 ? aristas[h >> 1]!.B : aristas[h >> 1]!.A);
  return { desde, hasta: (h) => desde(h ^ 1) };
};

/** Edges that lie over each other keep one order seen from both ends. */
const desempate = (P: P2, Q: P2, h: number): number => ((P[0] - Q[0] || P[1] - Q[1]) < 0 ? h >> 1 : -(h >> 1));

/** The next half-edge of the face at a half-edge's right hand. */
function siguientes(aristas: readonly Arista[], { desde, hasta }: Medias): number[] {
  const salen = new Map<string, { h: number; angulo: number; orden: number }[]>();
  for (let h = 0; h < 2 * aristas.length; h++) {
    const [P, Q] = [desde(h), hasta(h)];
    const k = clave(P);
    if (!salen.has(k)) salen.set(k, []);
    salen.get(k)!.push({ h, angulo: Math.atan2(Q[1] - P[1], Q[0] - P[0]), orden: desempate(P, Q, h) });
  }
  const sigue: number[] = Array(2 * aristas.length);
  for (const rueda of salen.values()) {
    rueda.sort((p, q) => p.angulo - q.angulo || p.orden - q.orden);
    for (const [i, { h }] of rueda.entries()) sigue[h ^ 1] = rueda.at(i - 1)!.h;
  }
  return sigue;
}

/** Twice the area that a border encloses, positive when it runs clockwise on the drawing. */
const area = (hs: readonly number[], { desde, hasta }: Medias): number =>
  hs.reduce((s, h) => s + desde(h)[0] * hasta(h)[1] - hasta(h)[0] * desde(h)[1], 0);

function esquina(hs: readonly number[], { desde }: Medias): P2 {
  const [x, y] = hs.map(desde).reduce((p, q) => ((q[1] - p[1] || q[0] - p[0]) < 0 ? q : p));
  return [x + 0.5, y + 0.5];
}

/** The faces of a plane drawing. Each piece of it has one outside. */
export function carasDe(aristas: readonly Arista[], medias: Medias, trozoDe: (P: P2) => unknown): Cara[] {
  const sigue = siguientes(aristas, medias);
  const vistas = new Set<number>();
  const caras: (Cara & { area: number; trozo: unknown })[] = [];
  for (let primera = 0; primera < sigue.length; primera++) {
    const hs: number[] = [];
    for (let h = primera; !vistas.has(h); h = sigue[h]!) {
      vistas.add(h);
      hs.push(h);
    }
    if (hs.length === 0) continue;
    const trozo = trozoDe(medias.desde(primera));
    caras.push({ hs, acotada: true, centro: esquina(hs, medias), area: area(hs, medias), trozo });
  }
  const fuera = new Map<unknown, (typeof caras)[number]>();
  for (const c of caras) {
    const antes = fuera.get(c.trozo);
    if (!antes || c.area < antes.area) fuera.set(c.trozo, c);
  }
  return caras.map(({ hs, centro, ...c }) => ({ hs, centro, acotada: fuera.get(c.trozo)!.hs !== hs }));
}
