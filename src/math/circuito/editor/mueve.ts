import { clave, mismo } from '../comun/puntos';
import type { Cable, ModeloCircuito, P2 } from '../comun/tipos';
import { arrastra, type Linea, type Mesa, mesa, sujeta } from './arrastra';
import { cose } from './cose';
import { conCable, type Fondo, fondoDe } from './fondo';
import {
  contactosDe,
  type Entrada,
  firma,
  type Indice,
  indice,
  type Ref,
  refBorne,
  refCable,
  refRotulo,
  refTierra,
} from './indice';
import { ajenos, MAL, puntua } from './juicio';
import { nuevosIds } from './libre';
import { estadoEn } from './polilinea';
import type { Seleccion } from './seleccion';

/** What a gesture takes along, and where each point goes. */
export interface Gesto {
  sel: Seleccion;
  /** Terminals, grounds and wires that go. */
  mueve: ReadonlySet<Ref>;
  lleva(p: P2): P2;
  /** Wires between two things that go are carried whole. */
  entero?: boolean;
}

export const movidosDe = (m: ModeloCircuito, sel: Seleccion): Set<Ref> =>
  new Set([
    ...m.piezas.flatMap(({ id }) => (sel.pieza.has(id) ? [refBorne(id, 'a'), refBorne(id, 'b')] : [])),
    ...m.tierras.flatMap(({ id }) => (sel.tierra.has(id) ? [refTierra(id)] : [])),
    ...m.cables.flatMap(({ id }) => (sel.cable.has(id) ? [refCable(id)] : [])),
  ]);

/** Adds the wires that hang from what goes with both ends and from nothing that stays. */
function conSusCables(m: ModeloCircuito, idx: Indice, mueve: Set<Ref>): void {
  for (let antes = -1; antes !== mueve.size; ) {
    antes = mueve.size;
    for (const { id } of m.cables) {
      const ref = refCable(id);
      if (mueve.has(ref)) continue;
      const cuelga = idx.de(ref).filter((e) => e.extremos.includes(ref) && e.refs.some((r) => mueve.has(r)));
      if (cuelga.length === 2 && contactosDe(idx, ref, (r) => !mueve.has(r)).length === 0) mueve.add(ref);
    }
  }
}

/** The drawing with what goes in its new place, and the other wires as they were. */
function llevado(m: ModeloCircuito, { sel, lleva }: Gesto, mueve: ReadonlySet<Ref>): ModeloCircuito {
  const si = <T>(cambia: boolean, x: T, cambio: () => Partial<T>): T => (cambia ? { ...x, ...cambio() } : x);
  return {
    ...m,
    piezas: m.piezas.map((p) => {
      const [a, b] = [mueve.has(refBorne(p.id, 'a')), mueve.has(refBorne(p.id, 'b'))];
      return si(a || b, p, () => ({ a: a ? lleva(p.a) : p.a, b: b ? lleva(p.b) : p.b }));
    }),
    cables: m.cables.map((c) => si(mueve.has(refCable(c.id)), c, () => ({ pts: c.pts.map(lleva) }))),
    tierras: m.tierras.map((t) => si(mueve.has(refTierra(t.id)), t, () => ({ p: lleva(t.p) }))),
    rotulos: m.rotulos.map((r) => si(mueve.has(refRotulo(r.id)), r, () => ({ p: lleva(r.p) }))),
    corrientes: m.corrientes.map((c) => si(sel.corriente.has(c.id), c, () => ({ a: lleva(c.a), b: lleva(c.b) }))),
    lazos: m.lazos.map((l) => si(sel.lazo.has(l.id), l, () => ({ c: lleva(l.c) }))),
    textos: m.textos.map((t) => si(sel.texto.has(t.id), t, () => ({ p: lleva(t.p) }))),
  };
}

/** A point where something that goes was joined with something that stays. */
interface Union {
  e: Entrada;
  p: P2;
  /** Where the point goes. */
  a: P2;
  van: Ref[];
  quedan: Ref[];
  /** Wires that stay and end here, when nothing else stays: they follow. */
  puntas: Ref[];
  /** A wire that goes and is tied to what stays. */
  hilo?: Ref;
}

const esCable = (ref: Ref): boolean => ref.startsWith('c:');

/** The wires that are laid anew for it. */
const cambian = ({ hilo, puntas }: Union): Ref[] => (hilo ? [hilo] : puntas);

function uniones(idx: Indice, mueve: ReadonlySet<Ref>, lleva: (p: P2) => P2): Union[] {
  return [...idx.puntos.values()].flatMap((e) => {
    if (e.pegan.length === 0 || e.refs.length < 2) return [];
    const van = e.refs.filter((r) => mueve.has(r));
    const a = lleva(e.p);
    if (van.length === 0 || van.length === e.refs.length || mismo(a, e.p)) return [];
    const quedan = e.refs.filter((r) => !mueve.has(r));
    // several wires that went away from a name could cross there, where it would name nothing
    const nombrado = quedan.length > 1 && e.rotulos.some((r) => !mueve.has(r));
    const puntas = !nombrado && quedan.every((r) => e.extremos.includes(r)) ? quedan : [];
    const hilo = puntas.length === 0 && van.every(esCable) ? van.find((r) => e.extremos.includes(r)) : undefined;
    return [{ e, p: e.p, a, van, quedan, puntas, ...(hilo && { hilo }) }];
  });
}

/** A drawing whose wires are laid anew one after the other, each with the earlier ones in sight. */
class Obra {
  private readonly cables: Map<Ref, Cable>;
  private readonly ids: (letra: string) => string;
  /** Joints that stay, from which a new wire runs when all others have found their place. */
  private readonly puentes: Union[] = [];
  /** In how many places each wire is still to be changed. */
  private readonly faltan = new Map<Ref, number>();
  /** Joints that went elsewhere with all their wires. */
  private readonly idos = new Set<string>();
  private fondo: Fondo;

  constructor(
    private readonly idx: Indice,
    private readonly m: ModeloCircuito,
    private readonly mueve: ReadonlySet<Ref>,
    private readonly lleva: (p: P2) => P2,
    private readonly todas: readonly Union[],
  ) {
    this.ids = nuevosIds(m);
    this.cables = new Map(m.cables.map((c) => [refCable(c.id), c]));
    for (const r of todas.flatMap(cambian)) this.faltan.set(r, (this.faltan.get(r) ?? 0) + 1);
    this.fondo = fondoDe(m, idx.raiz, new Set(this.faltan.keys()));
  }

  /** One grid for all routes of the gesture, unless a wire was laid since. */
  private tablero: { de: Fondo; mesa: Mesa } | null = null;
  private en(fondo: Fondo): Mesa {
    if (this.tablero?.de !== fondo) {
      this.tablero = {
        de: fondo,
        mesa: mesa(
          fondo,
          this.todas.flatMap((u) => [u.p, u.a]),
        ),
      };
    }
    return this.tablero.mesa;
  }

  private pts(ref: Ref, primero: P2): P2[] {
    const { pts } = this.cables.get(ref)!;
    return mismo(pts[0]!, primero) ? [...pts] : [...pts].reverse();
  }

  hecha(): ModeloCircuito {
    for (const u of this.todas) {
      this.arregla(u, this.fondoPara(u));
      for (const ref of cambian(u)) this.asienta(ref);
    }
    for (const u of this.puentes) if (!this.yaToca(u)) this.tiende(u);
    for (const ref of this.mezclados()) this.rehace(ref);
    return this.dibujo();
  }

  private dibujo(): ModeloCircuito {
    return { ...this.m, cables: [...this.cables.values()] };
  }

  /** Wires that touch another net after all: they were laid before that one had its place. */
  private mezclados(): Ref[] {
    return [...this.faltan.keys()].filter((r) => ajenos(this.cables.get(r)!.pts, this.fondo, this.idx.raiz(r)) > 0);
  }

  private rehace(ref: Ref): void {
    const en = mesa(fondoDe(this.dibujo(), this.idx.raiz, new Set([ref])));
    const fijos = contactosDe(this.idx, ref, (r) => !this.mueve.has(r)).filter((c) => !this.idos.has(clave(c.p)));
    const { pts } = this.cables.get(ref)!;
    const contactos = fijos.filter((c) => estadoEn(pts, c.p) !== 'no');
    const lineas = [pts, pts.toReversed()].map((l) => arrastra(l, l[0]!, en, this.idx.raiz(ref), contactos));
    this.redibuja(ref, (lineas[1]!.puntos < lineas[0]!.puntos ? lineas[1]! : lineas[0]!).pts);
  }

  /** Wires that go as a whole are in sight from the start: only their ends are still to be tied. */
  private fondoPara({ hilo }: Union): Fondo {
    const otros = this.todas.flatMap((u) =>
      u.hilo && u.hilo !== hilo && this.faltan.get(u.hilo)! > 0 ? [u.hilo] : [],
    );
    return [...new Set(otros)].reduce((f, r) => conCable(f, this.cables.get(r)!, this.idx.raiz(r)), this.fondo);
  }

  private asienta(ref: Ref): void {
    const quedan = this.faltan.get(ref)! - 1;
    this.faltan.set(ref, quedan);
    if (quedan === 0) this.fondo = conCable(this.fondo, this.cables.get(ref)!, this.idx.raiz(ref));
  }

  private redibuja(ref: Ref, pts: P2[]): void {
    this.cables.set(ref, { ...this.cables.get(ref)!, pts });
  }

  private arregla(u: Union, fondo: Fondo): void {
    const { hilo, puntas } = u;
    if (hilo) {
      const contactos = contactosDe(this.idx, hilo, (r) => this.mueve.has(r));
      const llevados = contactos.map((c) => ({ ...c, p: this.lleva(c.p) }));
      this.redibuja(hilo, sujeta(this.pts(hilo, u.a), u.p, this.en(fondo), this.idx.raiz(hilo), llevados));
    } else if (puntas.length === 1) {
      this.redibuja(puntas[0]!, this.corre(puntas[0]!, u, fondo) ?? this.sigue(puntas[0]!, u, fondo).pts);
    } else if (puntas.length === 0) {
      this.puentes.push(u);
    } else {
      this.elige(u, fondo);
    }
  }

  /** A branch that hangs from a rail slides along it with its part, and keeps its form. */
  private corre(ref: Ref, u: Union, fondo: Fondo): P2[] | null {
    const pts = this.pts(ref, u.p);
    const fin = pts.at(-1)!;
    const va = ([x, y]: P2): P2 => [x + u.a[0] - u.p[0], y + u.a[1] - u.p[1]];
    const e = this.idx.puntos.get(clave(fin));
    // its other end has gone elsewhere already
    if (!e) return null;
    const otros = e.refs.filter((r) => r !== ref);
    const sueltos = otros.length > 1 && !e.pegan.some((r) => r !== ref);
    const contactos = contactosDe(this.idx, ref, (r) => !this.mueve.has(r));
    if (sueltos || e.rotulos.length > 0 || contactos.some((c) => !mismo(c.p, fin))) return null;
    if (!otros.some((r) => esCable(r) && !this.faltan.has(r) && estadoEn(this.cables.get(r)!.pts, va(fin)) !== 'no')) {
      return null;
    }
    const corrida = pts.map(va);
    return puntua(corrida, fondo, this.idx.raiz(ref)) < MAL ? corrida : null;
  }

  /** How a wire follows its end, together with those of `juntas`. */
  private sigue(ref: Ref, u: Union, fondo: Fondo, juntas: readonly Ref[] = []): Linea {
    const suyos = contactosDe(this.idx, ref, (r) => !this.mueve.has(r) && !juntas.includes(r));
    const contactos = suyos.filter((c) => !this.idos.has(clave(c.p)));
    return arrastra(this.pts(ref, u.p), u.a, this.en(fondo), this.idx.raiz(ref), contactos);
  }

  private tiende(u: Union): void {
    const linea = this.puente(u, this.fondo);
    const id = this.ids('c');
    this.cables.set(refCable(id), { id, pts: linea.pts });
    this.fondo = conCable(this.fondo, linea, this.idx.raiz(u.quedan[0]!));
  }

  private puente(u: Union, fondo: Fondo): Linea {
    return arrastra([u.p], u.a, this.en(fondo), this.idx.raiz(u.quedan[0]!), []);
  }

  private pasa(ref: Ref, p: P2): boolean {
    return esCable(ref) && estadoEn(this.cables.get(ref)!.pts, p) !== 'no';
  }

  /** What stays reaches the new place by itself, as when a part slides along its wire. */
  private yaToca({ a, p, van, quedan, e }: Union): boolean {
    // a wire whose other end went may have left since, and ties nothing of what is here
    const aqui = quedan.filter((r) => !esCable(r) || this.pasa(r, p));
    const une = van.some((r) => e.pegan.includes(r));
    return aqui.length === 0 || (une && aqui.some((r) => this.pasa(r, a)));
  }

  /** Several wires end at the joint: all go with it, or it stays and one new wire runs from there. */
  private elige(u: Union, fondo: Fondo): void {
    const { puntas } = u;
    const red = this.idx.raiz(puntas[0]!);
    let quieto = { fondo, puntos: 0 };
    let junto = quieto;
    const lineas: Linea[] = [];
    for (const ref of puntas) {
      const { pts } = this.cables.get(ref)!;
      quieto = { fondo: conCable(quieto.fondo, { pts }, red), puntos: quieto.puntos + puntua(pts, quieto.fondo, red) };
      const linea = this.sigue(ref, u, junto.fondo, puntas);
      lineas.push(linea);
      junto = { fondo: conCable(junto.fondo, linea, red), puntos: junto.puntos + linea.puntos };
    }
    const puente = this.yaToca(u) ? null : this.puente(u, quieto.fondo);
    if (junto.puntos < quieto.puntos + (puente?.puntos ?? 0)) {
      for (const [i, ref] of puntas.entries()) this.redibuja(ref, lineas[i]!.pts);
      this.idos.add(clave(u.p));
    } else {
      this.puentes.push(u);
    }
  }
}

/** One way to do it: `mueve` goes as it is, and the joints with what stays are mended in their order or from the last on. */
function intenta(
  m: ModeloCircuito,
  gesto: Gesto,
  idx: Indice,
  mueve: ReadonlySet<Ref>,
  alReves = false,
): ModeloCircuito {
  const van = new Set(mueve);
  for (const id of gesto.sel.rotulo) van.add(refRotulo(id));
  // a name goes with its node when nothing of the node stays there
  for (const { refs, rotulos } of idx.puntos.values()) {
    if (refs.length > 0 && refs.every((r) => van.has(r))) for (const r of rotulos) van.add(r);
  }
  const n = llevado(m, gesto, van);
  // what may stay as it is comes first: the wires that follow for certain then see it
  const turno = (u: Union): number => (u.hilo ? 0 : u.puntas.length === 1 ? 2 : 1);
  const todas = uniones(idx, van, gesto.lleva).sort((u, v) => turno(u) - turno(v));
  if (todas.length === 0) return n;
  return new Obra(idx, n, van, gesto.lleva, alReves ? todas.reverse() : todas).hecha();
}

/**
 * Carries a part of the drawing elsewhere. The wires that hang from it follow, keep all that they touched and join
 * nothing new; only what is put on something else is joined with it.
 */
export function mover(m: ModeloCircuito, gesto: Gesto): ModeloCircuito {
  const idx = indice(m);
  const juntas = new Set(gesto.mueve);
  if (gesto.entero) conSusCables(m, idx, juntas);
  const hecho = intenta(m, gesto, idx, juntas);
  if (firma(hecho) === firma(m)) return hecho;
  if (gesto.mueve.size < 3) return cose(idx, hecho);
  // with several things on their way, the first wires did not know where the last would go, and one that was carried
  // whole may lie on something now
  const otros = [
    () => intenta(m, gesto, idx, juntas, true),
    ...(juntas.size > gesto.mueve.size ? [() => intenta(m, gesto, idx, gesto.mueve)] : []),
  ];
  for (const otro of otros) {
    const n = otro();
    if (firma(n) === firma(m)) return n;
  }
  return cose(idx, hecho);
}
