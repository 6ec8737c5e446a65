import { buscaEnTramos, clave, pega, sinRepetidos } from '../comun/puntos';
import type { ModeloCircuito, P2 } from '../comun/tipos';
import { UFmapa } from '../comun/uniones';
import { porDibujo } from '../solucion/geometria';

/** What joins of a drawing; the other notes take no part. */
export type Dibujo = Pick<ModeloCircuito, 'piezas' | 'cables' | 'tierras' | 'rotulos'>;

/** A wire («c:id»), a terminal («b:id:a»), a ground («t:id») or a node label («n:id»). */
export type Ref = string;

export const refCable = (id: string): Ref => `c:${id}`;
export const refBorne = (id: string, borne: 'a' | 'b'): Ref => `b:${id}:${borne}`;
export const refTierra = (id: string): Ref => `t:${id}`;
export const refRotulo = (id: string): Ref => `n:${id}`;

/** A point where something of the drawing begins, ends or turns. */
export interface Entrada {
  p: P2;
  /** All that lies here or passes. */
  refs: Ref[];
  /** Those that join all that lies here; without any, the others only cross. */
  pegan: Ref[];
  /** Wires that end here. */
  extremos: Ref[];
  rotulos: Ref[];
}

export interface Indice {
  puntos: ReadonlyMap<string, Entrada>;
  /** The points that a wire touches. */
  de(ref: Ref): readonly Entrada[];
  /** The net of something, to compare with others. */
  raiz(ref: Ref): Ref;
}

const anade = (lista: Ref[], ref: Ref): void => {
  if (!lista.includes(ref)) lista.push(ref);
};

function redes(puntos: ReadonlyMap<string, Entrada>, tierras: readonly Ref[]): (ref: Ref) => Ref {
  const { busca, une } = UFmapa<Ref>([]);
  for (const t of tierras) une(tierras[0]!, t);
  for (const { refs, pegan } of puntos.values()) if (pegan.length > 0) for (const r of refs) une(refs[0]!, r);
  return busca;
}

function hazIndice(m: Dibujo): Indice {
  const puntos = new Map<string, Entrada>();
  const en = (p: P2): Entrada => {
    const k = clave(p);
    let e = puntos.get(k);
    if (!e) puntos.set(k, (e = { p, refs: [], pegan: [], extremos: [], rotulos: [] }));
    return e;
  };
  const pon = (p: P2, ref: Ref, une: boolean): Entrada => {
    const e = en(p);
    anade(e.refs, ref);
    if (une) anade(e.pegan, ref);
    return e;
  };
  const tramos: { A: P2; B: P2; ref: Ref }[] = [];
  for (const { id, pts: crudos } of m.cables) {
    const pts = sinRepetidos(crudos);
    if (pts.length < 2) continue;
    const ref = refCable(id);
    for (const [k, p] of pts.entries()) {
      const e = pon(p, ref, pega(pts, k));
      if (k === 0 || k === pts.length - 1) anade(e.extremos, ref);
      if (k > 0) tramos.push({ A: pts[k - 1]!, B: p, ref });
    }
  }
  for (const { id, a, b } of m.piezas) {
    pon(a, refBorne(id, 'a'), true);
    pon(b, refBorne(id, 'b'), true);
  }
  for (const { id, p } of m.tierras) pon(p, refTierra(id), true);
  for (const { id, p } of m.rotulos) en(p).rotulos.push(refRotulo(id));

  const enTramo = buscaEnTramos([...puntos.values()]);
  for (const { A, B, ref } of tramos) for (const { refs } of enTramo(A, B)) anade(refs, ref);
  const porCable = new Map<Ref, Entrada[]>();
  for (const e of puntos.values()) {
    for (const r of e.refs) {
      const suyas = porCable.get(r);
      if (suyas) suyas.push(e);
      else porCable.set(r, [e]);
    }
  }
  const tierras = m.tierras.map((t) => refTierra(t.id));
  return { puntos, de: (ref) => porCable.get(ref) ?? [], raiz: redes(puntos, tierras) };
}

/** What lies at each point and which nets that makes. */
export const indice = porDibujo(({ piezas = [], cables = [], tierras = [], rotulos = [] }) =>
  hazIndice({ piezas, cables, tierras, rotulos }),
);

/** A text that is the same for two drawings that join the same terminals, grounds and names. */
export const firma = porDibujo((m): string => {
  const { puntos, raiz } = indice(m);
  const grupos = new Map<Ref, Ref[]>();
  const mete = (de: Ref, ref: Ref): void => {
    const grupo = grupos.get(raiz(de));
    if (grupo) grupo.push(ref);
    else grupos.set(raiz(de), [ref]);
  };
  for (const { id } of m.piezas ?? [])
    for (const borne of ['a', 'b'] as const) mete(refBorne(id, borne), refBorne(id, borne));
  for (const { id } of m.tierras ?? []) mete(refTierra(id), refTierra(id));
  for (const { refs, pegan, rotulos } of puntos.values()) {
    // on a plain crossing a label names nothing
    if (pegan.length > 0 || refs.length === 1) for (const r of rotulos) mete(refs[0]!, r);
  }
  return [...grupos.values()]
    .map((g) => g.sort().join(' '))
    .sort()
    .join(' | ');
});

/** A point that a wire must not let go of; `pega`: it has to end or turn there, or nothing else joins it. */
export interface Contacto {
  p: P2;
  pega: boolean;
}

/** Where a wire touches those of the others that count, their labels among them. */
export function contactosDe(idx: Indice, ref: Ref, cuenta: (otro: Ref) => boolean): Contacto[] {
  return idx.de(ref).flatMap(({ p, refs, pegan, rotulos }) => {
    const otros = refs.filter((r) => r !== ref && cuenta(r));
    const unido = pegan.length > 0 && otros.length > 0;
    if (!unido && !rotulos.some(cuenta)) return [];
    return [{ p, pega: unido && pegan.includes(ref) && !otros.some((r) => pegan.includes(r)) }];
  });
}

/** Nothing is at the point but the end of one wire. */
export function puntaSuelta(m: Dibujo, p: P2): boolean {
  const e = indice(m).puntos.get(clave(p));
  return e?.extremos.length === 1 && e.refs.length === 1;
}
