import { circulos, describeCirculo } from './circulos';
import type { Indice } from './indice';
import type { Circulo, NodoGrafo, Resuelto } from './nodo';

const SIN_LAZO: Resuelto = { nodo: null, despues: null };

/** The links from each definition to what reads it, and the circles they make. */
export class Lazos {
  /** Nodes that surely read a name defined only further down: without them there are no circles. */
  private readonly haciaAbajo = new Set<NodoGrafo>();
  private enCirculo = new Map<NodoGrafo, Circulo>();
  private version = -1;

  constructor(private readonly indice: Indice) {}

  /** Something has changed its place or its names since the nodes were last looked at. */
  get caducan(): boolean {
    return this.version !== this.indice.version;
  }

  /** Looks again at what the touched nodes see. Returns the nodes that see something else now. */
  actualiza(): Set<NodoGrafo> {
    const cambian = new Set<NodoGrafo>();
    if (!this.caducan) return cambian;
    for (const n of this.indice.pendientes()) if (this.enlaza(n)) cambian.add(n);
    this.revisaCirculos(cambian);
    this.version = this.indice.version;
    return cambian;
  }

  /** What a name means for a node of the sheet. */
  resuelve(nodo: NodoGrafo, nombre: string): Resuelto {
    const sabido = this.version === this.indice.version ? nodo.resuelto.get(nombre) : undefined;
    return sabido ?? this.indice.resuelve(nombre, nodo.order, nodo.id);
  }

  suelta(nodo: NodoGrafo): void {
    for (const { nodo: visible, despues, hallado } of nodo.resuelto.values()) {
      visible?.lectores.delete(nodo);
      hallado?.lectores.delete(nodo);
      despues?.lectoresArriba.delete(nodo);
    }
    this.haciaAbajo.delete(nodo);
  }

  /** What each name means for a node, be it on the sheet or only supposed there. */
  queVe(nodo: NodoGrafo): Map<string, Resuelto> {
    const ahora = new Map([...nodo.nombres()].map((nombre) => [nombre, this.lazo(nodo, nombre)]));
    for (const nombre of nodo.statement?.trasNumero ?? [])
      ahora.set(nombre, {
        ...this.lazo(nodo, nombre),
        dicho: nombre.length > 1 ? this.indice.quienNombra(nombre) : this.indice.quienDice(nombre, nodo.order, nodo.id),
      });
    for (const { nombre, regla } of this.abiertas(nodo)) {
      const { nodo: visible, hallado } = this.indice.resuelve(nombre, nodo.order, nodo.id);
      // an older a gives way to the one found since, as it does in a line
      const desdeEntonces = visible && this.indice.resuelve(nombre, regla.order, regla.id).hallado !== hallado;
      const deRegla = !!hallado && (!!desdeEntonces || [...hallado.nombres()].some((n) => regla.funciones.includes(n)));
      if (!hallado || ahora.has(nombre) || (visible && !deRegla)) continue;
      ahora.set(nombre, { nodo: visible, despues: null, hallado, deRegla });
    }
    return ahora;
  }

  private enlaza(nodo: NodoGrafo): boolean {
    const antes = nodo.resuelto;
    const ahora = this.queVe(nodo);
    const igual = [...ahora].every(([nombre, r]) => {
      const previo = antes.get(nombre);
      return (
        !!previo &&
        (['nodo', 'despues', 'hallado', 'dicho'] as const).every((k) => (previo[k] ?? null) === (r[k] ?? null))
      );
    });
    this.suelta(nodo);
    nodo.resuelto = ahora;
    for (const [nombre, { nodo: visible, despues, hallado }] of ahora) {
      visible?.lectores.add(nodo);
      hallado?.lectores.add(nodo);
      despues?.lectoresArriba.add(nodo);
      if (despues && !nodo.posibles.has(nombre) && !nodo.unidades.has(nombre)) this.haciaAbajo.add(nodo);
    }
    return !igual || antes.size !== ahora.size;
  }

  /**
   * The letters in the rules that a node calls, each with its function: f(1) below «f(2) = 7», which has found the
   * a of f(x) = ax².
   */
  private abiertas(nodo: NodoGrafo, vistos = new Set<NodoGrafo>()): { nombre: string; regla: NodoGrafo }[] {
    if (!this.indice.hayHallazgos) return [];
    return [...nodo.nombres()].flatMap((nombre) => {
      const { nodo: f } = this.indice.resuelve(nombre, nodo.order, nodo.id);
      if (!f?.funciones.includes(nombre)) return vistos.size > 0 ? { nombre, regla: nodo } : [];
      return vistos.has(f) ? [] : this.abiertas(f, new Set(vistos).add(f));
    });
  }

  private lazo(nodo: NodoGrafo, nombre: string): Resuelto {
    const r = this.indice.resuelve(nombre, nodo.order, nodo.id);
    // What comes later matters only to who sees nothing before; a function may call itself.
    if (r.nodo) return r.despues ? { ...r, despues: null } : r;
    return r.despues && nodo.funciones.includes(nombre) ? SIN_LAZO : r;
  }

  private revisaCirculos(cambian: Set<NodoGrafo>): void {
    if (this.haciaAbajo.size === 0 && this.enCirculo.size === 0) return;
    const ahora = new Map<NodoGrafo, Circulo>();
    const desde = this.indice.ordena([...this.haciaAbajo]);
    for (const grupo of circulos(desde, (n) => this.lectoresSeguros(n))) {
      // All members share one record, the former one while the circle is the same.
      const nuevo = describeCirculo(grupo);
      const previo = grupo[0]!.circulo;
      const circulo = previo && mismo(previo, nuevo) ? previo : nuevo;
      for (const n of grupo) ahora.set(n, circulo);
    }
    for (const n of this.enCirculo.keys()) if (!ahora.has(n)) cambian.add(n);
    for (const [n, circulo] of ahora) if (n.circulo !== circulo) cambian.add(n);
    for (const n of this.enCirculo.keys()) n.circulo = null;
    for (const [n, circulo] of ahora) n.circulo = circulo;
    this.enCirculo = ahora;
  }

  /** Who needs a value of this node, in reading order. Possible reads make no circles. */
  private lectoresSeguros(n: NodoGrafo): NodoGrafo[] {
    const lee = (lector: NodoGrafo): boolean =>
      n.escritos.some((nombre) => {
        const r = lector.resuelto.get(nombre);
        const unidad = lector.unidades.get(nombre);
        if (lector.posibles.has(nombre) || unidad) return false;
        return r?.nodo === n || (r?.despues === n && unidad === undefined);
      });
    return this.indice.ordena([...n.lectores, ...n.lectoresArriba].filter(lee));
  }
}

const mismo = (a: Circulo, b: Circulo): boolean => a.error === b.error && a.ids.join() === b.ids.join();
