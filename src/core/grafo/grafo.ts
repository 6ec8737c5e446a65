import { EvalError, NecesitaSimbolico, sinRastro } from '../comun/errores';
import { tomaPedido } from '../evaluador/a-peticion';
import type { Ambito, Contexto } from '../evaluador/contexto';
import type { Valor } from '../evaluador/valores';
import { parse } from '../lenguaje/sentencia';
import type { Medida, Nodo, Sentencia } from '../lenguaje/tipos';
import { isUnit } from '../unidades/registro';
import { conLocales, creaAmbito, errorDe } from './ambito';
import { calcula, resultadoCircular } from './calcula';
import { FuncionesHoja } from './funciones';
import { conNombre, mismoHallazgo, sinCumplir } from './hallados';
import { Indice } from './indice';
import { Lazos } from './lazos';
import { lecturas } from './lecturas';
import { unidadesDeNumeros } from './medidas';
import { NodoGrafo, type Resuelto } from './nodo';
import { nombresDefinidos, nombresDichos, nombreUnico } from './nombres';
import { resultaria, type Supuesto, supone } from './supuesto';
import type { Definicion, EspecGrafo, GraphNode, Hallazgo, Posicion, Resultado } from './tipos';

type Oyente = (id: string, resultado: Resultado) => void;

/** Reading a text again may change which functions there are, and so on, but not for ever. */
const RELECTURAS = 5;
/** Each answer that is known at once may lead to another question below it. */
const PASADAS = 100;
const AL_FINAL: Posicion = [Infinity, Infinity];

/** The dependency graph of one worksheet. A change costs what it touches, however large the sheet is. */
export class Graph {
  readonly nodes = new Map<string, NodoGrafo>();
  readonly subs: Oyente[] = [];
  /** Ids whose result must be computed again. */
  readonly dirty = new Set<string>();
  ctx: Contexto & Record<string, unknown> = { sig: 6 };
  /** Grows with whatever changes on the sheet, and once a region has heard of its result. */
  cambios = 0;

  private readonly indice = new Indice();
  private readonly lazos = new Lazos(this.indice);
  private readonly funciones = new FuncionesHoja();
  /** To read again whenever the set of functions changes: unreadable texts, and regions that read theirs themselves. */
  private readonly porReleer = new Set<NodoGrafo>();
  private altas = 0;
  private calculando = false;
  /** What waits until everybody has heard of the results that are being told. */
  private porOir: Set<() => void> | null = null;

  /** Registers or replaces the node of a region. */
  set(id: string, espec: EspecGrafo): NodoGrafo {
    const nodo = this.nodes.get(id) ?? this.alta(id, espec.order);
    if (espec.order) this.coloca(nodo, espec.order);
    if (espec.formato !== undefined) nodo.formato = espec.formato;
    nodo.busca = espec.busca ?? false;
    const { reads = [], funcs = [], posibles = [], writes } = espec;
    nodo.declarado = { reads: [...reads], funcs: [...funcs], posibles: [...posibles], writes };
    this.define(nodo, espec.esFuncion ?? false, () => {
      if (!espec.statement && !espec.evalFn) return;
      nodo.statement = espec.statement ?? null;
      nodo.evalFn = espec.statement ? null : (espec.evalFn ?? null);
      nodo.reanaliza = espec.reanaliza ?? null;
      nodo.relee = nodo.evalFn ? (espec.relee ?? null) : null;
      // The caller read the text with the functions of before this call.
      nodo.firmaFun = this.funciones.firma;
    });
    return nodo;
  }

  move(id: string, y: number, x: number): void {
    const nodo = this.nodes.get(id);
    if (!nodo) return;
    this.coloca(nodo, [y, x]);
    this.cambios++;
    this.dirty.add(id);
  }

  /** What a line has found, or looks for: the lines below count with it, though it is no definition. */
  halla(id: string, hallazgo: Hallazgo | null): void {
    const nodo = this.nodes.get(id);
    if (!nodo || mismoHallazgo(nodo.hallazgo, hallazgo)) return;
    this.cambios++;
    this.indice.halla(nodo, hallazgo);
    for (const n of nodo.lectores) this.dirty.add(n.id);
    if (!this.calculando) this.recompute();
  }

  remove(id: string): void {
    const nodo = this.nodes.get(id);
    if (!nodo) return;
    this.cambios++;
    this.nodes.delete(id);
    this.dirty.delete(id);
    this.porReleer.delete(nodo);
    this.funciones.cambia(nodo.funciones, []);
    this.indice.quita(nodo);
    this.lazos.suelta(nodo);
  }

  /** The listener hears of every node that a recomputation evaluated. */
  subscribe(oyente: Oyente): void {
    this.subs.push(oyente);
  }

  isFunction(nombre: string): boolean {
    return this.funciones.tiene(nombreUnico(nombre));
  }

  /**
   * Whether h(A) is what the sheet has called so above a place, and gives no function h its A: below «h(A) := 15 m», unless a
   * newer h and a newer A ask for more. `nombre`: the h_A that it is then.
   */
  esMedida({ nombre, f, de }: Medida, desde: Posicion = AL_FINAL): boolean {
    const arriba = (n: string): NodoGrafo | null => this.indice.resuelve(nombreUnico(n), desde, null).nodo;
    // «h(A) = 15 m» says what is called so, and gives it no value yet
    const igualada = [...this.indice.lectoresDe(nombreUnico(nombre))].find((n) => n.statement?.medida);
    const suya = arriba(nombre) ?? (igualada && this.indice.vaAntes(igualada, desde) ? igualada : null);
    if (!suya?.statement?.medida) return false;
    const esNueva = (n: NodoGrafo | null): boolean => !!n && this.indice.ordena([suya, n])[0] === suya;
    const regla = arriba(f);
    return !(regla?.funciones.includes(nombreUnico(f)) && esNueva(regla) && (/^\d/.test(de) || esNueva(arriba(de))));
  }

  /** Whether a letter that has no value above a place has one further down, or another line speaks of it. */
  seDice(letra: string, desde: Posicion = AL_FINAL): boolean {
    if (letra.length > 1) return this.indice.quienNombra(letra) !== null;
    const { nodo, despues } = this.indice.resuelve(letra, desde, null);
    return !nodo && !!(despues ?? this.indice.quienDice(letra, desde, null));
  }

  esVariable(nombre: string): boolean {
    const unico = nombreUnico(nombre);
    return this.indice.escritoresDe(unico).some((n) => !n.funciones.includes(unico));
  }

  /** Whether some line gives a name a value, by its definition or because it has found one: another one than `salvo`. */
  tieneValor(nombre: string, salvo?: string): boolean {
    return this.esVariable(nombre) || this.indice.esHallado(nombreUnico(nombre), salvo);
  }

  /** What a node, or any place of the page, sees. */
  scopeFor(donde: string | Posicion): Ambito {
    if (typeof donde !== 'string') return this.ambitoDelSitio(donde);
    const nodo = this.nodes.get(donde);
    return nodo ? this.ambitoDe(nodo) : creaAmbito(() => ({ nodo: null, despues: null }), null);
  }

  /** The definition of a name that a place sees, and the first later one. */
  _resuelve(nombre: string, order: Posicion, id: string | null = null): Resuelto {
    return this.indice.resuelve(nombreUnico(nombre), order, id);
  }

  /** What the formulas below a region would come to if other sentences stood in its place. Nothing changes. */
  supone(id: string, escritas: readonly Sentencia[], importa: (nodo: GraphNode) => boolean): Supuesto[] {
    const suyo = this.nodes.get(id);
    return suyo ? supone(this.hoja, suyo, escritas, importa) : [];
  }

  /** What a region would come to if another sentence stood in its place: what its button says before it is pressed. */
  resultaria(id: string, s: Sentencia): Resultado {
    return resultaria(this.hoja, this.nodes.get(id) ?? new NodoGrafo(id, this.altas), s);
  }

  /** Computes what changed and all that hangs on it. Returns the ids computed, in order. */
  recompute(): Set<string> {
    const hechos = new Set<NodoGrafo>();
    const antes = this.calculando;
    this.calculando = true;
    try {
      // what a line finds at once counts below it before anybody hears of an older result
      for (let k = 0; k === 0 || (k < PASADAS && (this.dirty.size > 0 || this.lazos.caducan)); k++) this.pasa(hechos);
    } finally {
      this.calculando = antes;
    }
    this.avisa([...hechos].filter((n) => !n.result!.needsSymbolic));
    return new Set([...hechos].map((n) => n.id));
  }

  private pasa(hechos: Set<NodoGrafo>): void {
    for (let k = 0; k === 0 || (k < RELECTURAS && this.lazos.caducan); k++) {
      this.relee();
      for (const n of this.lazos.actualiza()) {
        this.dirty.add(n.id);
        // the h_A that h(A) was may have gone, or come, and so may the t of v = 3t
        if (n.reanaliza && (n.statement?.hayMedidas || n.statement?.trasNumero)) this.vuelveALeer(n);
      }
    }
    const afectados = this.afectados();
    const circulares = afectados.filter((n) => n.circulo);
    // Definitions always stand before their readers, so reading order is an order of evaluation.
    const sueltos = this.indice.ordena(afectados.filter((n) => !n.circulo));
    for (const n of circulares) n.result = resultadoCircular(n);
    for (const n of sueltos) {
      this.dirty.delete(n.id);
      n.result = sinRastro(() => calcula(n, this.ambitoDe(n), this.ctx));
      void tomaPedido()?.then(() => this.otraVez(n));
      const busca = n.result.needsSymbolic || (n.hallazgo?.enSistema && sinCumplir(n.result));
      this.halla(n.id, busca ? n.hallazgo : conNombre(n));
      // its region asks the algebra engine, which may know the answer
      if (n.result.needsSymbolic) this.avisa([n]);
    }
    for (const n of [...sueltos, ...circulares]) hechos.add(n);
  }

  /** The engine that a formula asked for is there. */
  private otraVez({ id }: NodoGrafo): void {
    if (!this.nodes.has(id)) return;
    this.dirty.add(id);
    this.recompute();
  }

  /** Every defined name, in reading order. */
  definitions(): Definicion[] {
    const definen = [...this.nodes.values()].filter((n) => n.escritos.length > 0);
    return this.indice.ordena(definen).flatMap(({ id, order, result, escritos }) =>
      escritos.map((name) => {
        const valores = result?.valores;
        const value = valores && Object.hasOwn(valores, name) ? valores[name] : result?.value;
        return { name, id, value, order, error: result && (result.error ?? errorDe(result, name)) };
      }),
    );
  }

  /** The regions that define a name, in reading order. */
  quienesDefinen(nombre: string): string[] {
    return this.indice.escritoresDe(nombre).flatMap((n) => (n.escritos.includes(nombre) ? [n.id] : []));
  }

  /** The value of an expression as if it stood at a place; the extra names are local to it. */
  evalAt(posicion: Posicion, expr: string | Sentencia | Nodo, extra?: Record<string, Valor>): Valor {
    const leido = typeof expr === 'string' ? parse(expr, this.opcionesDeLectura) : expr;
    const s: Sentencia = { type: 'eval', expr: (('expr' in leido && leido.expr) || leido) as Nodo, unit: null };
    // it reads the sheet as a formula of that place would
    const n = Object.assign(new NodoGrafo('', this.altas), lecturas(s, {}), { order: posicion, statement: s });
    n.resuelto = this.lazos.queVe(n);
    const ambito = creaAmbito((nombre) => this.lazos.resuelve(n, nombre), n);
    const { value, error, motivo } = calcula(n, extra ? conLocales(ambito, extra) : ambito, this.ctx);
    if (value === undefined) throw error === null ? new NecesitaSimbolico() : new EvalError(error, undefined, motivo);
    return value;
  }

  private get hoja() {
    const { indice, lazos, ctx } = this;
    return { indice, lazos, ctx, isFunction: (n: string) => this.isFunction(n) };
  }

  private readonly opcionesDeLectura = {
    isFunction: (n: string) => this.isFunction(n),
    esVariable: (n: string) => this.esVariable(n),
    isUnit,
  };

  private alta(id: string, order: Posicion = [0, 0]): NodoGrafo {
    const nodo = new NodoGrafo(id, this.altas++);
    nodo.order = order;
    this.nodes.set(id, nodo);
    this.indice.pon(nodo);
    return nodo;
  }

  private coloca(nodo: NodoGrafo, [y, x]: Posicion): void {
    if (nodo.order[0] !== y || nodo.order[1] !== x) this.indice.mueve(nodo, [y, x]);
  }

  /** Gives a node what it computes, and with it the names it reads and writes. */
  private define(nodo: NodoGrafo, esFuncion: boolean, cambia: () => void): void {
    const antes = nodo.funciones;
    this.cambios++;
    cambia();
    nodo.esFuncion = esFuncion;
    const { statement: s, declarado } = nodo;
    nodo.unidades = unidadesDeNumeros(s);
    const escrito = s?.type === 'define' ? s.name : null;
    const writes = declarado.writes !== undefined ? declarado.writes : escrito;
    this.indice.renombra(nodo, lecturas(s, declarado), nombresDefinidos(writes), nombresDichos(s));
    nodo.funciones = nodo.definidas((n) => n !== escrito && this.isFunction(n));
    this.funciones.cambia(antes, nodo.funciones);
    // A function may call itself; a variable may not read itself.
    if (antes.length !== nodo.funciones.length) this.indice.repasa(nodo);
    if (nodo.relee || (nodo.reanaliza && (!s || s.type === 'empty'))) this.porReleer.add(nodo);
    else this.porReleer.delete(nodo);
    this.dirty.add(nodo.id);
    // The errors of the readers above it quote this definition.
    for (const n of nodo.lectoresArriba) this.dirty.add(n.id);
  }

  /** Reads again the texts that were read with another set of functions. */
  private relee(): void {
    for (let k = 0; k < RELECTURAS; k++) {
      const caducados = this.funciones.caducados(this.indice, this.porReleer);
      if (caducados.length === 0) return;
      for (const nodo of caducados) {
        const { relee } = nodo;
        if (relee) {
          const espec = relee();
          if (espec) this.set(nodo.id, { ...espec, relee });
          continue;
        }
        this.vuelveALeer(nodo);
      }
    }
  }

  private vuelveALeer(nodo: NodoGrafo): void {
    this.define(nodo, nodo.esFuncion, () => {
      nodo.firmaFun = this.funciones.firma;
      nodo.statement = lee(nodo);
    });
  }

  /** The changed nodes and everything that reads them, near or far. */
  private afectados(): NodoGrafo[] {
    const todos = new Set<NodoGrafo>();
    for (const id of this.dirty) {
      const nodo = this.nodes.get(id);
      if (nodo) todos.add(nodo);
    }
    this.dirty.clear();
    // A set goes on with what is added while it is walked.
    for (const n of todos) for (const lector of n.lectores) todos.add(lector);
    return [...todos];
  }

  private avisa(nodos: readonly NodoGrafo[]): void {
    const esperan = this.porOir ? null : new Set<() => void>();
    this.porOir ??= esperan;
    for (const n of nodos) {
      for (const oyente of this.subs) {
        try {
          oyente(n.id, n.result!);
        } catch (error) {
          console.error('grafo', n.id, error);
        }
      }
      this.cambios++;
    }
    if (!esperan) return;
    this.porOir = null;
    for (const hazlo of esperan) hazlo();
  }

  /** Does it once everybody has heard of the results that are being told, and at once when none are. */
  trasAvisar(hazlo: () => void): void {
    if (this.porOir) this.porOir.add(hazlo);
    else hazlo();
  }

  private ambitoDe(nodo: NodoGrafo): Ambito {
    nodo.ambito ??= creaAmbito(
      (nombre) => this.lazos.resuelve(nodo, nombre),
      nodo,
      () => this.indice.version,
    );
    return nodo.ambito;
  }

  private ambitoDelSitio(order: Posicion): Ambito {
    const sabidos = new Map<string, Resuelto>();
    let { version } = this.indice;
    return creaAmbito((nombre) => {
      if (version !== this.indice.version) {
        sabidos.clear();
        version = this.indice.version;
      }
      let r = sabidos.get(nombre);
      if (!r) sabidos.set(nombre, (r = this.indice.resuelve(nombre, order, null)));
      return r;
    }, null);
  }
}

function lee(nodo: NodoGrafo): Sentencia {
  try {
    return nodo.reanaliza?.() ?? { type: 'empty' };
  } catch {
    return { type: 'empty' };
  }
}
