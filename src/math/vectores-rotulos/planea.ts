import type { Obstaculos, P2, PedidoRotulo, Recuadro } from '../../kits/plano/tipos';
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
  const libre = (c: P2): boolean => obst.libre(caja(c, w, h), suave);

  /** The best free place from `desde` up to `hasta`: where it was, else near there, else the first. */
  const busca = (desde: number, hasta: number): Eleccion | null => {
    if (antes && antes.i >= desde && antes.i < hasta) {
      const c = lista.en(antes.i);
      if (libre(c)) return { i: antes.i, c, libre: true };
    }
    const rel = antes?.rel;
    if (!rel) {
      for (let i = desde; i < hasta; i++) {
        const c = lista.en(i);
        if (libre(c)) return { i, c, libre: true };
      }
      return null;
    }
    const cercanos = Array.from({ length: hasta - desde }, (_, k) => {
      const i = desde + k;
      const c = lista.en(i);
      return { i, c, lejos: Math.hypot(c[0] - ancla[0] - rel[0], c[1] - ancla[1] - rel[1]) + i * 0.01 };
    });
    cercanos.sort((a, b) => a.lejos - b.lejos);
    const sitio = cercanos.find((s) => libre(s.c));
    return sitio ? { i: sitio.i, c: sitio.c, libre: true } : null;
  };

  const enBisectriz = lista.nBisectriz ?? 0;
  const hallado = (enBisectriz > 0 && busca(0, enBisectriz)) || busca(enBisectriz, lista.n);
  if (hallado || pedido.opcional) return hallado || { i: -1, c: lista.en(0), libre: false };
  let mejor: Eleccion = { i: 0, c: lista.en(0), libre: false };
  let menos = Number.POSITIVE_INFINITY;
  for (let i = 0; i < lista.n; i++) {
    const c = lista.en(i);
    const tapa = obst.tapa(caja(c, w, h), suave);
    if (tapa < menos - 1e-9) {
      menos = tapa;
      mejor = { i, c, libre: false };
    }
  }
  return mejor;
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
