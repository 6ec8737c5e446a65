import type { Obstaculos, P2, PedidoRotulo, Recuadro } from '../../../kits/plano/tipos';
import { caja } from './cajas';
import { alto, ancho, anclaDe, type Sitios, sitios } from './candidatos';
import { type Celdas, celdas } from './celdas';

/** Where labels were, by key. Its owner keeps one for each drawing; planning writes into it. */
export type MemoriaRotulos = Record<string, { i: number; rel?: P2 } | undefined>;

export interface SitioRotulo {
  clave: string;
  /** Centre and box; null when the label was dropped. */
  c: P2 | null;
  caja: Recuadro | null;
  /** The default place, whatever stands there. */
  base: P2;
  /** Placed by the user's hand. */
  manual: boolean;
  omitido: boolean;
  /** It lies over something. */
  choca: boolean;
  /** Which of its places it took; −1 for none of them. */
  i: number;
  fueraDeBisectriz: boolean;
}

/** What a pixel away from its place counts for a label that has to move, beside one away from where it was. */
const CERCANIA = 1.5;

interface Eleccion {
  i: number;
  c: P2;
  libre: boolean;
}

/** Picks a place for one label among those that are free, or the one that covers least. */
function elige(
  pedido: PedidoRotulo,
  lista: Sitios,
  ancla: P2,
  obst: Celdas,
  antes?: { i: number; rel?: P2 },
): Eleccion {
  const suave = pedido.tipo === 'angulo';
  const [w, h] = [ancho(pedido), alto(pedido)];
  // A label without room asks for each of its places twice.
  const centros: P2[] = [];
  const en = (i: number): P2 => (centros[i] ??= lista.en(i));
  const libre = (i: number): boolean => obst.libre(caja(en(i), w, h), suave);

  /** The best free place from `desde` up to `hasta`: where it was, else near there, else the first; −1 for none. */
  const busca = (desde: number, hasta: number): number => {
    if (antes && antes.i >= desde && antes.i < hasta && libre(antes.i)) return antes.i;
    const rel = antes?.rel;
    let mejor = -1;
    let cerca = Infinity;
    for (let i = desde; i < hasta; i++) {
      const c = en(i);
      const [x, y] = [c[0] - ancla[0], c[1] - ancla[1]];
      // the nearest alone would drive it further out with every step, and never back
      const lejos = rel ? Math.hypot(x - rel[0], y - rel[1]) + CERCANIA * Math.hypot(x, y) + i * 0.01 : i;
      if (lejos >= cerca || !libre(i)) continue;
      mejor = i;
      cerca = lejos;
      if (!rel) break;
    }
    return mejor;
  };

  const enBisectriz = lista.nBisectriz ?? 0;
  let i = enBisectriz > 0 ? busca(0, enBisectriz) : -1;
  if (i < 0) i = busca(enBisectriz, lista.n);
  if (i >= 0 || pedido.opcional) return { i, c: en(Math.max(0, i)), libre: i >= 0 };
  let menos = Infinity;
  for (let k = 0; k < lista.n; k++) {
    const tapa = obst.tapa(caja(en(k), w, h), suave, menos);
    if (tapa >= menos - 1e-9) continue;
    menos = tapa;
    i = k;
  }
  return { i: Math.max(0, i), c: en(Math.max(0, i)), libre: false };
}

function coloca(pedido: PedidoRotulo, obst: Celdas, memoria?: MemoriaRotulos): SitioRotulo {
  const lista = sitios(pedido);
  const base = lista.en(0);
  const { clave, manual } = pedido;
  const [w, h] = [ancho(pedido), alto(pedido)];
  const puesto = { clave, base, manual: false, omitido: false, choca: false, fueraDeBisectriz: false };
  if (manual && (manual.dx || manual.dy)) {
    const c: P2 = [base[0] + (manual.dx || 0), base[1] + (manual.dy || 0)];
    const q = caja(c, w, h);
    return { ...puesto, c, caja: q, manual: true, choca: !obst.libre(q, pedido.tipo === 'angulo'), i: -1 };
  }
  const ancla = anclaDe(pedido);
  const { i, c, libre } = elige(pedido, lista, ancla, obst, memoria?.[clave]);
  if (i < 0) return { ...puesto, c: null, caja: null, omitido: true, i };
  if (memoria) memoria[clave] = { i, rel: [c[0] - ancla[0], c[1] - ancla[1]] };
  const fueraDeBisectriz = lista.nBisectriz !== undefined && i >= lista.nBisectriz;
  return { ...puesto, c, caja: caja(c, w, h), choca: !libre, i, fueraDeBisectriz };
}

/**
 * Finds a place for every label of a drawing; the answer is in the order of the requests. The boxes of the placed labels
 * are added to `obst.cajas`.
 */
export function planea(
  pedidos: readonly PedidoRotulo[] | null | undefined,
  obst: Obstaculos | null | undefined,
  { memoria }: { memoria?: MemoriaRotulos } = {},
): SitioRotulo[] {
  if (!pedidos?.length) return [];
  const ocupado = obst ?? {};
  const [x, y] = anclaDe(pedidos[0]!);
  const cerca = celdas(ocupado, [x - 1000, y - 1000], pedidos.length);
  ocupado.cajas ??= [];
  const orden = pedidos.map((_, k) => k);
  const turno = (k: number): number => (pedidos[k]!.manual ? Number.NEGATIVE_INFINITY : (pedidos[k]!.prio ?? 0));
  orden.sort((a, b) => (turno(a) === turno(b) ? a - b : turno(a) - turno(b)));
  const plan = new Array<SitioRotulo>(pedidos.length);
  for (const k of orden) {
    const sitio = coloca(pedidos[k]!, cerca, memoria);
    plan[k] = sitio;
    if (!sitio.caja) continue;
    cerca.mete(sitio.caja);
    ocupado.cajas.push(sitio.caja);
  }
  return plan;
}
