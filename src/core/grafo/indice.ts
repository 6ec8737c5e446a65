import { mismosDatos } from '../../kits/comun';
import { toText } from '../lenguaje/imprime';
import { letrasDe } from '../lenguaje/letras';
import { Filas } from './filas';
import type { Lecturas } from './lecturas';
import type { NodoGrafo, Resuelto } from './nodo';
import type { Posicion } from './tipos';

const iguales = (a: ReadonlySet<string>, b: ReadonlySet<string>): boolean =>
  a.size === b.size && [...a].every((n) => b.has(n));

/** What «IT = 50Q» says that IT is. */
const leyDe = ({ statement: s }: NodoGrafo): string | null => (s?.type === 'equation' ? toText(s.right) : null);

/** IT may be I·T, and v_0 is no product. */
const factoresDe = (nombre: string): readonly string[] => {
  const letras = letrasDe(nombre) ?? [];
  return letras.length > 1 ? letras : [];
};

const SIN_DEFINICION: Resuelto = { nodo: null, despues: null };

/**
 * Who writes and who reads each name, and where everything stands. A change touches only the names and rows
 * concerned, and remembers them until the nodes that may now see another definition are asked for.
 */
export class Indice {
  /** Grows with every change of place or of name. */
  version = 0;
  private readonly tocados = new Set<NodoGrafo>();
  private readonly nombresTocados = new Set<string>();
  private readonly filas = new Filas<NodoGrafo>();
  /** Name → the nodes that write it, in reading order. */
  private readonly escriben = new Map<string, NodoGrafo[]>();
  /** The same for names that a line has found. */
  private readonly hallan = new Map<string, NodoGrafo[]>();
  /** The same for letters of which a line speaks without a definition. */
  private readonly dicen = new Map<string, NodoGrafo[]>();
  private readonly leen = new Map<string, Set<NodoGrafo>>();

  /** Whether a line has found something for a name, `salvo` one of them. */
  esHallado(nombre: string, salvo?: string): boolean {
    return this.hallan.get(nombre)?.some((n) => n.id !== salvo) === true;
  }

  escritoresDe(nombre: string): readonly NodoGrafo[] {
    return this.escriben.get(nombre) ?? [];
  }

  lectoresDe(nombre: string): Iterable<NodoGrafo> {
    return this.leen.get(nombre) ?? [];
  }

  /** Whether anything on the sheet was found. */
  get hayHallazgos(): boolean {
    return this.hallan.size > 0;
  }

  /** Whether any other node has found something. */
  hayHallazgosFuera(de: NodoGrafo): boolean {
    for (const hallan of this.hallan.values()) if (hallan.some((n) => n !== de)) return true;
    return false;
  }

  /** The nodes that may see other definitions since the last time this was asked. */
  pendientes(): Set<NodoGrafo> {
    const nodos = new Set(this.tocados);
    // who says what IT is reads it as I·T once the sheet has an I
    if (this.nombresTocados.size > 0)
      for (const nombre of this.dicen.keys())
        if (factoresDe(nombre).some((l) => this.nombresTocados.has(l))) this.nombresTocados.add(nombre);
    for (const nombre of this.nombresTocados) for (const n of this.lectoresDe(nombre)) nodos.add(n);
    // who calls a function sees the letters that its rule leaves open
    for (const n of nodos) if (n.funciones.length > 0) for (const lector of n.lectores) nodos.add(lector);
    this.tocados.clear();
    this.nombresTocados.clear();
    return nodos;
  }

  /** Puts a node in its place and gives it its names. */
  pon(nodo: NodoGrafo): void {
    this.reordena(this.filas.pon(nodo.order[0], nodo));
    this.ponEscritos(nodo);
    this.ponLeidos(nodo);
  }

  quita(nodo: NodoGrafo): void {
    this.quitaEscritos(nodo);
    this.quitaLeidos(nodo);
    this.reordena(this.filas.quita(nodo.order[0], nodo));
    this.tocados.delete(nodo);
  }

  mueve(nodo: NodoGrafo, order: Posicion): void {
    this.quitaEscritos(nodo);
    if (order[0] !== nodo.order[0]) {
      const sueltos = this.filas.quita(nodo.order[0], nodo);
      nodo.order = order;
      this.reordena([...sueltos, ...this.filas.pon(order[0], nodo)].filter((n) => n !== nodo));
    } else nodo.order = order;
    this.ponEscritos(nodo);
    this.repasa(nodo);
  }

  /** Has a node look again at what it reads. */
  repasa(nodo: NodoGrafo): void {
    this.tocados.add(nodo);
    this.version++;
  }

  /** Gives a node other names. Nothing happens when they are the same. */
  renombra(nodo: NodoGrafo, leidos: Lecturas, writes: NodoGrafo['writes'], dichos = nodo.dichos): void {
    const mismos = (['reads', 'funcs', 'posibles'] as const).every((k) => iguales(nodo[k], leidos[k]));
    if (!mismos) {
      this.quitaLeidos(nodo);
      Object.assign(nodo, leidos);
      this.ponLeidos(nodo);
    }
    if (!mismosDatos([writes, dichos], [nodo.writes, nodo.dichos])) {
      this.quitaEscritos(nodo);
      Object.assign(nodo, { writes, dichos });
      this.ponEscritos(nodo);
    }
  }

  /** Gives a node what it has found. */
  halla(nodo: NodoGrafo, hallazgo: NodoGrafo['hallazgo']): void {
    const mismos = mismosDatos(nodo.hallazgo?.nombres, hallazgo?.nombres);
    if (!mismos) this.quitaEscritos(nodo);
    nodo.hallazgo = hallazgo;
    if (!mismos) this.ponEscritos(nodo);
  }

  private quitaEscritos(nodo: NodoGrafo): void {
    for (const [mapa, nombre] of this.suyos(nodo)) {
      const lista = mapa.get(nombre) ?? [];
      const i = lista.indexOf(nodo);
      if (i >= 0) lista.splice(i, 1);
      if (lista.length === 0) mapa.delete(nombre);
      this.toca(nombre);
    }
  }

  private ponEscritos(nodo: NodoGrafo): void {
    for (const [mapa, nombre] of this.suyos(nodo)) {
      const lista = mapa.get(nombre);
      if (lista) lista.splice(this.cuantosAntes(lista, nodo), 0, nodo);
      else mapa.set(nombre, [nodo]);
      this.toca(nombre);
    }
  }

  /** The names that a node defines and those that it has found, with the list in which each stands. */
  private suyos({ escritos, hallazgo, dichos }: NodoGrafo): [Map<string, NodoGrafo[]>, string][] {
    const en = (mapa: Map<string, NodoGrafo[]>) => (n: string) => [mapa, n] as [typeof mapa, string];
    const hallados = hallazgo?.nombres ?? [];
    return [...escritos.map(en(this.escriben)), ...hallados.map(en(this.hallan)), ...dichos.map(en(this.dicen))];
  }

  private quitaLeidos(nodo: NodoGrafo): void {
    for (const nombre of nodo.nombres()) {
      const lectores = this.leen.get(nombre);
      lectores?.delete(nodo);
      if (lectores?.size === 0) this.leen.delete(nombre);
      this.tocaDicho(nombre);
    }
  }

  private ponLeidos(nodo: NodoGrafo): void {
    for (const nombre of nodo.nombres()) {
      const lectores = this.leen.get(nombre);
      if (lectores) lectores.add(nodo);
      else this.leen.set(nombre, new Set([nodo]));
      this.tocaDicho(nombre);
    }
    this.repasa(nodo);
  }

  /** Whether «IT = 50Q» speaks of a name hangs on who else reads it. */
  private tocaDicho(nombre: string): void {
    if (this.dicen.has(nombre) && factoresDe(nombre).length > 0) this.toca(nombre);
  }

  /** The nearest definition of a name before a position, and the first one that is not before it. */
  resuelve(nombre: string, order: Posicion, id: string | null): Resuelto {
    const r = this.enLista(this.escriben.get(nombre), order, id);
    const hallado = this.enLista(this.hallan.get(nombre), order, id).nodo;
    // older than the definition that is seen from here, it does not count
    const vale =
      hallado &&
      (hallado === r.nodo || this.enLista(this.escriben.get(nombre), hallado.order, hallado.id).nodo === r.nodo);
    return vale ? { ...r, hallado } : r;
  }

  /** Another line that speaks of a letter without a definition; none where one above has given it already. */
  quienDice(nombre: string, order: Posicion, id: string | null): NodoGrafo | null {
    const { nodo, despues } = this.enLista(this.dicen.get(nombre), order, id);
    return nodo && !nodo.statement?.dichas?.includes(nombre) ? null : (nodo ?? despues);
  }

  /**
   * Where the sheet says what IT is, if another line has something else to say of it and nothing there is called I or T: else it
   * is their product. The Q of Qd may be found afterwards.
   */
  quienNombra(nombre: string): NodoGrafo | null {
    const definida = this.escriben.get(nombre)?.[0];
    if (definida) return definida;
    const leyes = new Map((this.dicen.get(nombre) ?? []).flatMap((n) => (leyDe(n) === null ? [] : [[n, leyDe(n)]])));
    const letras = letrasDe(nombre)?.slice(/^[A-Z][a-z]$/.test(nombre) ? 1 : 0) ?? [];
    if (leyes.size === 0 || letras.some((l) => this.escriben.has(l) || this.dicen.has(l))) return null;
    const hayOtra = new Set(leyes.values()).size > 1 || [...this.lectoresDe(nombre)].some((n) => !leyes.has(n));
    return hayOtra ? [...leyes.keys()][0]! : null;
  }

  private enLista(lista: readonly NodoGrafo[] | undefined, order: Posicion, id: string | null): Resuelto {
    if (!lista) return SIN_DEFINICION;
    const franja = this.filas.franja(order[0]);
    // A foreign position may unite two rows, and then the list is not in the order seen from there.
    const orden = franja.junta ? this.comoUnaFila(lista, franja) : lista;
    const antes = (n: NodoGrafo): boolean =>
      n.order[0] < franja.desde || (n.order[0] < franja.hasta && n.order[1] < order[1]);
    let [a, b] = [0, orden.length];
    while (a < b) {
      const m = (a + b) >> 1;
      if (antes(orden[m]!)) a = m + 1;
      else b = m;
    }
    if (orden[b]?.id === id) b++;
    return { nodo: orden[a - 1] ?? null, despues: orden[b] ?? null };
  }

  /** Whether a node stands in a row above a position. */
  vaAntes({ order: [y] }: NodoGrafo, [hasta]: Posicion): boolean {
    return y < this.filas.franja(hasta).desde;
  }

  /** Nodes in reading order. */
  ordena(nodos: readonly NodoGrafo[]): NodoGrafo[] {
    if (nodos.length < 2) return [...nodos];
    const fila = (n: NodoGrafo): number => {
      if (n.fila.version !== this.version)
        n.fila = { version: this.version, desde: this.filas.franja(n.order[0]).desde };
      return n.fila.desde;
    };
    return [...nodos].sort((p, q) => fila(p) - fila(q) || p.order[1] - q.order[1] || p.alta - q.alta);
  }

  private toca(nombre: string): void {
    this.nombresTocados.add(nombre);
    this.version++;
  }

  /** Where a node goes among the writers of a name. */
  private cuantosAntes(lista: readonly NodoGrafo[], nodo: NodoGrafo): number {
    const { desde, hasta } = this.filas.franja(nodo.order[0]);
    const [, x] = nodo.order;
    let [a, b] = [0, lista.length];
    while (a < b) {
      const m = (a + b) >> 1;
      const [y, otroX] = lista[m]!.order;
      const antes = y < desde || (y < hasta && (otroX < x || (otroX === x && lista[m]!.alta < nodo.alta)));
      if (antes) a = m + 1;
      else b = m;
    }
    return a;
  }

  private comoUnaFila(lista: readonly NodoGrafo[], { desde, hasta }: { desde: number; hasta: number }): NodoGrafo[] {
    const dentro = (n: NodoGrafo): boolean => n.order[0] >= desde && n.order[0] < hasta;
    const fila = lista.filter(dentro).sort((p, q) => p.order[1] - q.order[1] || p.alta - q.alta);
    return [...lista.filter((n) => n.order[0] < desde), ...fila, ...lista.filter((n) => n.order[0] >= hasta)];
  }

  /** Rows were united or fell apart: what stands in them changed its order. */
  private reordena(nodos: readonly NodoGrafo[]): void {
    this.version++;
    for (const [mapa, nombre] of nodos.flatMap((n) => this.suyos(n))) {
      const lista = mapa.get(nombre);
      if (lista) mapa.set(nombre, this.ordena(lista));
      this.toca(nombre);
    }
    for (const n of nodos) this.repasa(n);
  }
}
