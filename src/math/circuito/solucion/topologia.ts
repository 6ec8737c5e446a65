/*
 * Builds the electrical network of a drawing out of its geometry. Joined elements are grouped into
 * nets; a net with a terminal or a ground becomes a node, and the others only give warnings. The
 * nodes must be numbered before the nets are walked again to note which node each end of a part
 * touches, and the checks on single parts read that record. Warnings and errors gather in copies
 * of the geometry's own lists, so those stay as they were.
 */
import { fichaOnada } from '../../../datos/piezas-circuito';
import { describe, lista, mayuscula, SIN_TIERRA } from '../comun/palabras';
import { clave, orden } from '../comun/puntos';
import type { Falta, NodoCircuito, P2, Pieza, Topologia } from '../comun/tipos';
import { type Elemento, type GeometriaCircuito, geometria, porDibujo } from './geometria';

type Red = Elemento[];

/** The elements that are joined, in the order of their first one. */
function redes({ elementos, busca }: GeometriaCircuito): Red[] {
  // Two elements are joined when `busca` gives the same number for their indices. A Map keeps the
  // order of insertion, and that puts the nets in order.
  const grupos = new Map<number, Red>();
  for (const [k, e] of elementos.entries()) {
    const grupo = grupos.get(busca(k));
    if (grupo) grupo.push(e);
    else grupos.set(busca(k), [e]);
  }
  return [...grupos.values()];
}

const esNodo = (red: Red): boolean => red.some((e) => e.tipo === 'borne' || e.tipo === 'tierra');

/** What a net that reaches no part and no ground has to be told. */
function avisosDeSuelta(red: Red): string[] {
  const cables = [...new Set(red.flatMap((e) => (e.tipo === 'cable' ? [e.id] : [])))];
  // Built even when the net has labels and no cable, where it would name `undefined`; the length
  // test in the return keeps it out.
  const nada =
    cables.length > 1
      ? `Los cables ${lista(cables)} no tocan ninguna pieza ni tierra: no hacen nada.`
      : `El cable ${cables[0]} no toca ninguna pieza ni tierra: no hace nada.`;
  return [
    ...(cables.length ? [nada] : []),
    ...red.flatMap((e) =>
      e.tipo === 'rotulo' && !e.perdido
        ? [`El rótulo «${e.texto}» no está sobre ningún cable ni borne: no nombra ningún nodo.`]
        : [],
    ),
  ];
}

function nodoDe(red: Red, avisos: string[]): NodoCircuito {
  // Keyed by text, since two arrays with equal coordinates are different keys: elements at the
  // same place leave one point.
  const puntos = new Map<string, P2>(red.map(({ p }) => [clave(p), p]));
  // Names are trimmed before the Set, so «A» and «A » are one, and blank ones drop out. The first
  // in the order of the net wins.
  const nombres = [...new Set(red.flatMap((e) => (e.tipo === 'rotulo' ? [e.texto!.trim()] : [])))].filter(Boolean);
  if (nombres.length > 1) {
    const todos = lista(nombres.map((n) => `«${n}»`));
    avisos.push(`Un mismo nodo tiene dos nombres: ${todos}. Se usa «${nombres[0]}».`);
  }
  return {
    n: 0,
    puntos: [...puntos.values()].map(([x, y]): P2 => [x, y]).sort(orden),
    tierra: red.some((e) => e.tipo === 'tierra'),
    rotulo: nombres[0] ?? null,
  };
}

/** The ground as node 0, the others numbered in the order of reading. */
function numera(nodos: NodoCircuito[]): NodoCircuito[] {
  // Ground nodes keep the 0 that `nodoDe` gave them and go first, so looking at `nodos[0]` is
  // enough to know whether there is a ground.
  const tierra = nodos.filter((n) => n.tierra);
  const otros = nodos.filter((n) => !n.tierra).sort((p, q) => orden(p.puntos[0]!, q.puntos[0]!));
  // Changes the nodes in place: `nodoDeRed` holds the same objects and sees their final numbers.
  for (const [k, nodo] of otros.entries()) nodo.n = k + 1;
  return [...tierra, ...otros];
}

function avisosDeNombres(nodos: readonly NodoCircuito[]): string[] {
  const vistos = new Map<string, number>();
  return nodos.flatMap(({ n, rotulo }) => {
    const otro = rotulo === null ? undefined : vistos.get(rotulo);
    if (rotulo !== null && otro === undefined) vistos.set(rotulo, n);
    // Compared with undefined because 0, the ground, is a valid earlier node. Only the first node
    // of a name is kept: if 1, 2 and 4 share it, the warnings say 1 and 2, then 1 and 4.
    if (otro === undefined) return [];
    return [
      `El nombre «${rotulo}» está en dos nodos distintos (${otro} y ${n}). Un rótulo no une nada: si son el mismo nodo, únalos con un cable.`,
    ];
  });
}

function faltaDeControl(p: Pieza, piezas: Topologia['piezas']): Falta[] {
  const mide = fichaOnada(p.tipo)?.mide;
  if (!mide || !piezas[p.id]) return [];
  const falta = (que: string): Falta[] => [{ error: `${mayuscula(describe(p))} ${que}`, donde: [p.id] }];
  if (!p.control || typeof p.control !== 'string') {
    const magnitud = mide === 'I' ? 'corriente' : 'tensión';
    return falta(`no dice qué pieza la controla. Elija la pieza cuya ${magnitud} la manda.`);
  }
  if (p.control === p.id) return falta('está controlada por sí misma. Elija otra pieza como control.');
  if (piezas[p.control]) return [];
  return falta(
    `está controlada por una pieza que ya no está en el circuito (${p.control}). Elija otra pieza como control.`,
  );
}

function avisosDePieza(p: Pieza, piezas: Topologia['piezas'], bornes: ReadonlyMap<number, number>): string[] {
  const suyos = piezas[p.id];
  if (!suyos) return [];
  const { na, nb } = suyos;
  if (na === nb) {
    return [`${mayuscula(describe(p))} tiene sus dos bornes en el mismo nodo: está en cortocircuito.`];
  }
  // A count of 1 means that this terminal is alone on its node. Node 0 is left out, so a lone
  // terminal on the ground gives no warning.
  return [['a', na] as const, ['b', nb] as const].flatMap(([borne, n]) =>
    n !== 0 && bornes.get(n) === 1
      ? [`El borne ${borne} de ${describe(p)} no está conectado a nada: por esa pieza no pasa corriente.`]
      : [],
  );
}

/** The network of a drawing: its nodes, what each part touches, and what is wrong or of no use, in words. */
export const topologia = porDibujo((m): Topologia => {
  const g = geometria(m);
  const avisos = [...g.avisos];
  const nodoDeRed = new Map<Red, NodoCircuito>();
  for (const red of redes(g)) {
    if (esNodo(red)) nodoDeRed.set(red, nodoDe(red, avisos));
    else avisos.push(...avisosDeSuelta(red));
  }
  const nodos = numera([...nodoDeRed.values()]);
  avisos.push(...avisosDeNombres(nodos));

  // Without a prototype, an id such as «constructor» finds nothing unless a part has put it there.
  const piezas: Topologia['piezas'] = Object.create(null);
  const bornes = new Map<number, number>();
  for (const [red, { n }] of nodoDeRed) {
    for (const { id, borne } of red) {
      if (!borne) continue;
      // The first terminal found fills both ends and the next line sets its own: `a` on node 1
      // gives 1 and 1, then `b` on node 2 leaves 1 and 2.
      piezas[id] ??= { na: n, nb: n };
      piezas[id][borne === 'a' ? 'na' : 'nb'] = n;
      bornes.set(n, (bornes.get(n) ?? 0) + 1);
    }
  }

  const errores = [...g.errores];
  const todas = Array.isArray(m.piezas) ? m.piezas.filter(Boolean) : [];
  // An empty drawing is not asked for a ground.
  if (todas.length && !nodos[0]?.tierra) {
    errores.push({
      error: SIN_TIERRA,
      donde: [],
    });
  }
  for (const p of todas) {
    errores.push(...faltaDeControl(p, piezas));
    avisos.push(...avisosDePieza(p, piezas, bornes));
  }
  return { nodos, piezas, avisos, errores: errores.map((e) => e.error), _errores: errores };
});
