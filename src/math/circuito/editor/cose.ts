import type { ModeloCircuito, P2 } from '../comun/tipos';
import { arrastra, mesa } from './arrastra';
import { fondoDe } from './fondo';
import { type Indice, indice, type Ref, refBorne, refTierra } from './indice';
import { MAL } from './juicio';
import { nuevosIds } from './libre';
import { distancia } from './polilinea';

/** Routes tried for a joint, the shortest first. */
const INTENTOS = 8;

/** Two nets that were one: what they were called together, and each by itself. */
interface Corte {
  una: Ref;
  otra: Ref;
}

function cortada(m: ModeloCircuito, antes: Indice, ahora: Indice, vistas: ReadonlySet<string>): Corte | null {
  const era = new Map<Ref, Ref>();
  const fijos = [
    ...m.piezas.flatMap(({ id }) => [refBorne(id, 'a'), refBorne(id, 'b')]),
    ...m.tierras.map(({ id }) => refTierra(id)),
  ];
  for (const ref of fijos) {
    const otra = ahora.raiz(ref);
    const una = era.get(antes.raiz(ref)) ?? otra;
    era.set(antes.raiz(ref), una);
    if (una !== otra && !vistas.has(`${una} ${otra}`)) return { una, otra };
  }
  return null;
}

/** Where a wire can be tied to a net. */
const nudos = ({ puntos, raiz }: Indice, red: Ref): P2[] =>
  [...puntos.values()].flatMap(({ p, refs, pegan }) => (pegan.length > 0 && raiz(refs[0]!) === red ? [p] : []));

function hilo(m: ModeloCircuito, idx: Indice, { una, otra }: Corte): P2[] | null {
  const raiz = (ref: Ref): Ref => (idx.raiz(ref) === otra ? una : idx.raiz(ref));
  const destinos = nudos(idx, otra);
  const pares = nudos(idx, una)
    .flatMap((de) => destinos.map((a) => ({ de, a, largo: distancia(de, a) })))
    .sort((x, y) => x.largo - y.largo)
    .slice(0, INTENTOS);
  const en = mesa(
    fondoDe(m, raiz, new Set()),
    pares.flatMap(({ de, a }) => [de, a]),
  );
  const lineas = pares.map(({ de, a }) => arrastra([de], a, en, una, []));
  const mejor = lineas.sort((x, y) => x.puntos - y.puntos)[0];
  return mejor && mejor.puntos < MAL ? mejor.pts : null;
}

/** Ties with a new wire what a gesture parted since `antes`, wherever one can run without touching another net. */
export function cose(antes: Indice, m: ModeloCircuito): ModeloCircuito {
  const vistas = new Set<string>();
  let n = m;
  for (;;) {
    const idx = indice(n);
    const corte = cortada(n, antes, idx, vistas);
    if (!corte) return n;
    vistas.add(`${corte.una} ${corte.otra}`);
    const pts = hilo(n, idx, corte);
    if (!pts) continue;
    const id = nuevosIds(n)('c');
    n = { ...n, cables: [...n.cables, { id, pts }] };
  }
}
