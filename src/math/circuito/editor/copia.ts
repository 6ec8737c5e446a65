import { clave, dentroDelTramo, mismo, sinRepetidos } from '../comun/puntos';
import type { Cable, Elegida, ListaCircuito, ModeloCircuito, P2 } from '../comun/tipos';
import { nuevosIds } from './libre';
import { tramosDe } from './polilinea';
import { type Clase, LISTA_DE, type Seleccion, seleccion } from './seleccion';

/** A part of a drawing on its way into another, or into the same. */
export type Recorte = Pick<ModeloCircuito, ListaCircuito>;

/** The chosen wires, and those that run between what is chosen or between such wires. */
function cablesEntre(m: ModeloCircuito, sel: Seleccion): Set<string> {
  const anclas = new Set([
    ...m.piezas.flatMap((p) => (sel.pieza.has(p.id) ? [clave(p.a), clave(p.b)] : [])),
    ...m.tierras.flatMap((t) => (sel.tierra.has(t.id) ? [clave(t.p)] : [])),
  ]);
  const dentro = new Map(m.cables.flatMap((c) => (sel.cable.has(c.id) ? [[c.id, c]] : [])));
  const toca = (p: P2): boolean =>
    anclas.has(clave(p)) ||
    [...dentro.values()].some(
      (c) => c.pts.some((q) => mismo(p, q)) || tramosDe(c.pts).some(([A, B]) => dentroDelTramo(p, A, B)),
    );
  const entra = (c: Cable): boolean => {
    const pts = sinRepetidos(c.pts);
    return !dentro.has(c.id) && pts.length > 1 && toca(pts[0]!) && toca(pts.at(-1)!);
  };
  for (let antes = -1; antes !== dentro.size; ) {
    antes = dentro.size;
    for (const c of m.cables) if (entra(c)) dentro.set(c.id, c);
  }
  return new Set(dentro.keys());
}

/** What is chosen, with the wires and marks that belong to it. */
export function copia(m: ModeloCircuito, elegidas: readonly Elegida[]): Recorte {
  const sel = seleccion(elegidas);
  const cables = cablesEntre(m, sel);
  return {
    piezas: m.piezas.filter((x) => sel.pieza.has(x.id)),
    cables: m.cables.filter((x) => cables.has(x.id)),
    tierras: m.tierras.filter((x) => sel.tierra.has(x.id)),
    rotulos: m.rotulos.filter((x) => sel.rotulo.has(x.id)),
    corrientes: m.corrientes.filter((x) => sel.corriente.has(x.id)),
    lazos: m.lazos.filter((x) => sel.lazo.has(x.id)),
    textos: m.textos.filter((x) => sel.texto.has(x.id)),
    tensiones: m.tensiones.filter((x) => sel.pieza.has(x.pieza)),
  };
}

interface Contactos {
  puntos: P2[];
  tramos: [P2, P2][];
}

function contactos({ piezas, cables, tierras }: Pick<Recorte, 'piezas' | 'cables' | 'tierras'>): Contactos {
  const tramos = cables.flatMap((c) => c.pts.slice(1).map((p, k): [P2, P2] => [c.pts[k]!, p]));
  const puntos = [...piezas.flatMap((p) => [p.a, p.b]), ...cables.flatMap((c) => c.pts), ...tierras.map((t) => t.p)];
  return { puntos, tramos };
}

const MAX_PASOS = 200;

/** Where a copy goes that was to be moved by d: on from there until it touches nothing, so that no contact joins them. */
export function aparte(m: ModeloCircuito, r: Recorte, [dx, dy]: P2): P2 {
  const [hay, nuevo] = [contactos(m), contactos(r)];
  const ocupados = new Set(hay.puntos.map(clave));
  const toca = (va: (p: P2) => P2): boolean =>
    nuevo.puntos.some((p) => ocupados.has(clave(va(p))) || hay.tramos.some(([a, b]) => dentroDelTramo(va(p), a, b))) ||
    nuevo.tramos.some(([a, b]) => hay.puntos.some((p) => dentroDelTramo(p, va(a), va(b))));
  for (let k = 0; k < MAX_PASOS; k++) {
    if (!toca(([x, y]) => [x + dx + k, y + dy + k])) return [dx + k, dy + k];
  }
  return [dx, dy];
}

/** Adds what was copied, moved by d, under ids of its own; answers what to select. */
export function pega(m: ModeloCircuito, r: Recorte, [dx, dy]: P2): { modelo: ModeloCircuito; sel: Elegida[] } {
  const id = nuevosIds(m);
  const va = ([x, y]: P2): P2 => [x + dx, y + dy];
  const suyas = new Map(r.piezas.map((p) => [p.id, id('p')]));
  const nuevo: Recorte = {
    piezas: r.piezas.map((p) => ({
      ...p,
      id: suyas.get(p.id)!,
      a: va(p.a),
      b: va(p.b),
      // driven by the part that it was copied from, two sources would obey one without it showing
      ...(p.control !== undefined && { control: suyas.get(p.control) ?? '' }),
    })),
    cables: r.cables.map((c) => ({ ...c, id: id('c'), pts: c.pts.map(va) })),
    tierras: r.tierras.map((t) => ({ ...t, id: id('t'), p: va(t.p) })),
    rotulos: r.rotulos.map((n) => ({ ...n, id: id('n'), p: va(n.p) })),
    corrientes: r.corrientes.map((c) => ({ ...c, id: id('i'), a: va(c.a), b: va(c.b) })),
    lazos: r.lazos.map((l) => ({ ...l, id: id('m'), c: va(l.c) })),
    textos: r.textos.map((t) => ({ ...t, id: id('x'), p: va(t.p) })),
    tensiones: r.tensiones.map((u) => ({ ...u, id: id('u'), pieza: suyas.get(u.pieza)! })),
  };
  const listas = Object.entries(LISTA_DE) as [Clase, ListaCircuito][];
  const juntas = Object.fromEntries(listas.map(([, l]) => [l, [...m[l], ...nuevo[l]]])) as unknown as Recorte;
  const sel = listas.flatMap(([k, l]) => (k === 'tension' ? [] : nuevo[l].map((x) => ({ k, id: x.id }))));
  return { modelo: { ...m, ...juntas }, sel };
}
