import { dentroDelTramo, mismo } from '../comun/puntos';
import type { P2 } from '../comun/tipos';
import { conCable, type Fondo } from './fondo';
import type { Contacto, Ref } from './indice';
import { MAL, puntua } from './juicio';
import { dePie, distancia, estadoEn, normaliza, tramosDe, tumbado } from './polilinea';
import { Tablero } from './ruta';

/** A background on which wires are laid; its grid is made when the first route is asked for. */
export interface Mesa {
  fondo: Fondo;
  tablero(): Tablero | null;
}

export function mesa(fondo: Fondo, puntos: readonly P2[] = []): Mesa {
  let hecho: Tablero | null | undefined;
  return { fondo, tablero: () => (hecho === undefined ? (hecho = Tablero.de(fondo, puntos)) : hecho) };
}

const VACIO: Fondo = { piezas: [], tierras: [], rotulos: [], bornes: [], codos: [], tramos: [] };

export interface Linea {
  pts: P2[];
  puntos: number;
}

const conserva = (q: readonly P2[], contactos: readonly Contacto[]): boolean =>
  contactos.every((c) => {
    const estado = estadoEn(q, c.p);
    return estado === 'pega' || (estado === 'pasa' && !c.pega);
  });

/** The best of several lines that keep their contacts; the earlier of two that are as good. */
function mejor(
  candidatas: Iterable<readonly P2[]>,
  { fondo }: Mesa,
  red: Ref,
  contactos: readonly Contacto[],
): Linea | null {
  const suyos = contactos.map((c) => c.p);
  let gana: Linea | null = null;
  for (const candidata of candidatas) {
    const pts = normaliza(candidata, true);
    if (pts.length < 2 || !conserva(pts, contactos)) continue;
    const puntos = puntua(pts, fondo, red, suyos);
    if (!gana || puntos < gana.puntos) gana = { pts, puntos };
  }
  return gana;
}

/** One bend from the new point to the old end, first along its column or first along its row. */
const codos = (pts: readonly P2[], nuevo: P2): P2[][] => [
  [nuevo, [nuevo[0], pts[0]![1]], ...pts],
  [nuevo, [pts[0]![0], nuevo[1]], ...pts],
];

/** The first leg slides sideways, and the next one gets longer or shorter. */
function desliza(pts: readonly P2[], nuevo: P2): P2[][] {
  const [p0, p1, ...resto] = pts as [P2, P2, ...P2[]];
  if (!p1) return [];
  if (resto.length === 0) return dePie(nuevo, p1) || tumbado(nuevo, p1) ? [[nuevo, p1]] : [];
  return [[nuevo, tumbado(p0, p1) ? [p1[0], nuevo[1]] : [nuevo[0], p1[1]], ...resto]];
}

/** A step in the first leg, so that both of its ends leave as they did. */
function escalones(pts: readonly P2[], nuevo: P2): P2[][] {
  const [p0, p1] = pts as [P2, P2];
  if (!p1) return [];
  const eje = tumbado(p0, p1) ? 0 : 1;
  const [lo, hi] = [nuevo[eje], p1[eje]];
  const s = hi >= lo ? 1 : -1;
  return [Math.round((lo + hi) / 2), lo + s, hi - s].map((m) => {
    const paso: P2[] =
      eje === 0
        ? [
            [m, nuevo[1]],
            [m, p0[1]],
          ]
        : [
            [nuevo[0], m],
            [p0[0], m],
          ];
    return [nuevo, ...paso, ...pts.slice(1)];
  });
}

/** The last three places where a route could meet the rest of the wire; beyond the first contact it would let go. */
function cortes(pts: readonly P2[], contactos: readonly Contacto[]): P2[][] {
  if (pts.length === 1 || contactos.some((c) => mismo(c.p, pts[0]!))) return [[...pts]];
  const restos: P2[][] = [];
  for (const [k, [A, B]] of tramosDe(pts).entries()) {
    const resto = pts.slice(k + 2);
    const dentro = contactos
      .filter((c) => dentroDelTramo(c.p, A, B))
      .sort((x, y) => distancia(A, x.p) - distancia(A, y.p));
    restos.push([dentro[0]?.p ?? B, ...(dentro[0] ? [B] : []), ...resto]);
    if (dentro[0] || restos.length === 6 || contactos.some((c) => mismo(c.p, B))) break;
  }
  return restos.slice(-3);
}

/** The ways from a point to where each rest of a wire begins, with that rest. */
function* rutas(restos: readonly P2[][], nuevo: P2, en: Mesa, red: Ref): Generator<P2[]> {
  const tablero = en.tablero();
  if (!tablero) return;
  for (const pts of restos) {
    // what remains of the wire is in the way too: the route must not arrive lying on it
    const libre = pts.length < 2 ? tablero : tablero.con(conCable(VACIO, { pts }, red));
    const camino = libre.busca(nuevo, pts[0]!);
    if (camino) yield [...camino, ...pts.slice(1)];
  }
}

const laMenor = (una: Linea | null, otra: Linea | null): Linea | null =>
  una && otra ? (otra.puntos < una.puntos ? otra : una) : (una ?? otra);

/**
 * Redraws a wire whose first point goes elsewhere: few bends, short, touching nothing of other nets, and keeping its
 * contacts and its other end.
 */
export function arrastra(pts: readonly P2[], nuevo: P2, en: Mesa, red: Ref, suyos: readonly Contacto[]): Linea {
  // back at its own other end, nothing of it is left
  if (mismo(nuevo, pts.at(-1)!) && suyos.every((c) => mismo(c.p, nuevo))) return { pts: [nuevo], puntos: 0 };
  const contactos = [...suyos, { p: pts.at(-1)!, pega: true }];
  const lineas = [...desliza(pts, nuevo), ...codos(pts, nuevo), ...escalones(pts, nuevo)];
  const llana = mejor(lineas, en, red, contactos);
  // A search takes a hundred times as long: only when the plain lines are wrong, or go a long way round.
  const directo = distancia(nuevo, pts.at(-1)!) + 8;
  if (llana && llana.puntos < MAL && (suyos.length > 0 || llana.puntos <= directo)) return llana;
  const buscada = mejor(rutas(cortes(pts, contactos), nuevo, en, red), en, red, contactos);
  return laMenor(llana, buscada) ?? { pts: normaliza(codos(pts, nuevo)[0]!), puntos: Number.POSITIVE_INFINITY };
}

/** Ties a wire that was moved as a whole back to where its first point hung. It stays where it was put. */
export function sujeta(pts: readonly P2[], donde: P2, en: Mesa, red: Ref, suyos: readonly Contacto[]): P2[] {
  const contactos = [...suyos, { p: pts.at(-1)!, pega: true }];
  const llana = mejor(codos(pts, donde), en, red, contactos);
  if (llana && llana.puntos < MAL) return llana.pts;
  const buscada = mejor(rutas([[...pts]], donde, en, red), en, red, contactos);
  return laMenor(llana, buscada)?.pts ?? normaliza(codos(pts, donde)[0]!);
}
