import { TORV } from '../../torv';
import { Graph } from '../grafo';
import type { EspecGrafo, Resultado } from '../grafo/tipos';
import { apartaDebajo, apartaJuntas } from './apartar';
import { crece } from './arrastre';
import { cajaGris } from './caja-gris';
import { escribeHoja } from './escribe';
import { History } from './historia';
import { recogeDebajo } from './hueco';
import { retomaSitio } from './hueco-guardado';
import { nuevoId, RE_NOMBRE } from './identidad';
import { asoma, muestra, muestraPorTurnos, muestraTodas, puedeEsperar } from './lejanas';
import { pasoDeSitios } from './lugar';
import { nombreTipo } from './nombres';
import { reordena } from './orden';
import { aplicaParche, BORRAR, type Parche, valoresAntes } from './parches';
import { llegan, pideCodigo, reemplazaPendientes } from './pendientes';
import { destinos, type Sitio } from './recoloca';
import * as registro from './registro';
import type { ClaseRegion, Documento, Empuje, Eventos, GrafoHoja, Hoja, Meta, Region, RegionRecord } from './tipos';

const TITULO = 'Hoja de trabajo';
const META: Meta = { grid: 'cuadricula', page: 'carta', zoom: 1 };
/** Merges the recomputations that a burst of changes asks for. */
const PAUSA_CALCULO = 30;
/** So long a region keeps what it shows while a line above looks for what it needs: below a slider nothing flickers. */
export const AGUANTA = 500;
/** Events after which the sheet has something to save. */
const CAMBIOS = new Set<keyof Eventos>(['add', 'remove', 'move', 'resize', 'update']);

type Oyente = (payload: never) => void;

// A pasted record may have any keys, but none that can be called.
const esRegion = (r: RegionRecord | Region): r is Region => typeof r.applyPatch === 'function';

/** So many regions are built before somebody feels it. */
const MUCHAS = 8;
/** For so long, in ms, an opened sheet of many builds what is seen; the rest of it follows in turns. */
const PRIMERO = 30;

/** The open worksheet: its regions, their graph, the undo history and the selection. */
export class Document implements Documento {
  static readonly BORRAR = BORRAR;
  static readonly register = registro.register;
  static readonly types = registro.types;
  static readonly hay = registro.hay;
  static readonly anuncia = registro.anuncia;
  static readonly tarjetaDe = registro.tarjetaDe;
  static readonly tarjetas = registro.tarjetas;
  static readonly laboratorios = registro.laboratorios;
  static readonly claseDe = registro.claseDe;
  static readonly registraPendiente = registro.registraPendiente;
  static readonly cargado = registro.cargado;
  static readonly pendiente = registro.pendiente;
  static readonly asegura = registro.asegura;

  regions = new Map<string, Region>();
  graph!: GrafoHoja;
  history = new History();
  layer: HTMLElement | null;
  title: string;
  meta: Meta = { ...META, created: new Date().toISOString() };
  selection = new Set<string>();
  cargando = false;
  apartando = false;
  readonly empujes = new Map<string, ReadonlySet<Empuje>>();
  empiezaPagina: (y: number) => boolean = () => false;
  _recomputeTimer: ReturnType<typeof setTimeout> | null = null;
  private readonly subs = new Map<keyof Eventos, Oyente[]>();

  constructor({ layer = null, title = TITULO }: { layer?: HTMLElement | null; title?: string } = {}) {
    this.layer = layer;
    this.title = title;
    this.history.antesDeRecorrer = () => this.asienta();
    this.nuevoGrafo();
  }

  // --- regions -------------------------------------------------------------------------------------------------

  /** A region for a record, not yet in the document. */
  create(datos: RegionRecord): Region {
    const Clase: ClaseRegion | null | undefined =
      registro.claseDe(datos.type) ?? (registro.pendiente(datos.type) ? TORV.RegionPendiente : null);
    if (Clase) return new Clase(this, datos);
    if (!RE_NOMBRE.test(datos.type)) throw new Error(`Tipo de región desconocido: ${datos.type}`);
    return cajaGris(this, datos);
  }

  add(r: RegionRecord | Region, { select = true, focus = false } = {}): Region {
    let region = esRegion(r) ? r : this.create(r);
    this.history.push({
      label: `Insertar ${nombreTipo(region.type)}`,
      do: () => {
        region = this._attach(region);
        if (select) this.select([region.id]);
        if (focus) setTimeout(() => region.focus());
      },
      undo: () => this._detach(region.id),
      de: [region.id],
    });
    return region;
  }

  addMuchas(registros: readonly RegionRecord[], label: string): string[] {
    const Espera = TORV.RegionPendiente;
    let ids: string[] = [];
    this.history.push({
      label,
      do: () => {
        const antes = this.cargando;
        this.cargando = true;
        try {
          const regiones = registros.map((datos, i) => {
            const registro = { ...datos, id: ids[i] };
            return this.salva(registro, () => (Espera ? new Espera(this, registro) : this.create(registro)));
          });
          ids = regiones.map((r) => r.id);
        } finally {
          this.cargando = antes;
        }
        this.emit('update', null);
      },
      undo: () => {
        for (const id of ids) this._detach(id);
      },
      de: ids,
    });
    return ids;
  }

  remove(ids: string | string[]): void {
    for (const r of this.presentes(ids)) r._commitNow?.();
    let regiones = this.presentes(ids);
    if (regiones.length === 0) return;
    let orden: string[] = [];
    this.history.push({
      label: 'Eliminar',
      do: () => {
        orden = [...this.regions.keys()];
        // A placeholder may have been replaced since.
        regiones = regiones.map((r) => this.regions.get(r.id) ?? r);
        for (const r of regiones) this._detach(r.id);
      },
      undo: () => {
        regiones = regiones.map((r) => this.salva(r.serialize(), () => r));
        reordena(this, orden, regiones);
        this.select(regiones.map((r) => r.id));
      },
    });
  }

  move(id: string, x: number, y: number, silent = false): void {
    const region = this.regions.get(id);
    const [nx, ny] = [Math.round(x), Math.round(y)];
    if (!region || (nx === region.x && ny === region.y)) return;
    const pon = (): void => this.pon(id, nx, ny);
    if (silent) pon();
    else this.history.push({ label: 'Mover', ...pasoDeSitios(this, [id], pon), mueve: [id] });
  }

  pon(id: string, x: number, y: number): void {
    const r = this.regions.get(id);
    if (!r || (x === r.x && y === r.y)) return;
    r.x = x;
    r.y = y;
    r.applyGeometry();
    const [oy, ox] = r.order();
    this.graph.move(id, oy, ox);
    this.emit('move', r);
    this.scheduleRecompute();
  }

  resize(id: string, w: number | null, h: number | null, silent = false): void {
    const region = this.regions.get(id);
    if (!region) return;
    const [aw, ah] = [region.w, region.h];
    const pon = (nw: number | null, nh: number | null): void => {
      const r = this.regions.get(id) ?? region;
      r.w = nw;
      r.h = nh;
      r.applyGeometry();
      this.emit('resize', r);
    };
    if (silent) pon(w, h);
    else if (w !== aw || h !== ah) {
      this.history.push({ label: 'Cambiar tamaño', do: () => pon(w, h), undo: () => pon(aw, ah), de: [id] });
    }
  }

  /** The one way a region's data changes. The patch is kept for redo: do not change it afterwards. */
  update(id: string, parche: Parche, label = 'Editar'): void {
    const region = this.regions.get(id);
    if (!region) return;
    const antes = valoresAntes(region, parche);
    const pon = (p: Parche): void => aplicaParche(this, this.regions.get(id) ?? region, p);
    const paso = { label, do: () => pon(parche), undo: () => pon(antes), de: [id] };
    const seMueve = 'x' in parche || 'y' in parche;
    this.history.push(seMueve ? { ...paso, ...pasoDeSitios(this, [id], () => undefined, paso) } : paso);
  }

  setLocked(ids: string | string[], on: boolean): void {
    const regiones = this.presentes(ids);
    if (regiones.length === 0) return;
    const antes = regiones.map((r) => r.locked);
    const pon = (valor: (i: number) => boolean): void => {
      regiones.forEach((antigua, i) => {
        const r = this.regions.get(antigua.id) ?? antigua;
        r.locked = valor(i);
        r.applyGeometry();
      });
      this.emit('update', null);
    };
    this.history.push({
      label: on ? 'Bloquear' : 'Desbloquear',
      do: () => pon(() => on),
      undo: () => pon((i) => antes[i]!),
    });
  }

  recoloca(lugares: readonly Sitio[], { label = 'Mover', callado = false } = {}): void {
    const nuevos = destinos(this, lugares);
    if (nuevos.length === 0) return;
    const mueve = (): void => {
      for (const { id, x, y } of nuevos) this.move(id, x, y, true);
    };
    const ids = nuevos.map((n) => n.id);
    if (callado) this.porSiSolo(mueve);
    else this.history.push({ label, ...pasoDeSitios(this, ids, mueve) });
  }

  apartaDebajo(crecidas: Region | Region[], margen?: number): number {
    if (this.history.recienRecorrido()) return 0;
    // While one is being resized nothing moves: only what the gesture leaves is a step, and can be undone.
    const quietas = [crecidas].flat().filter((r) => !r._gesto);
    return this.porSiSolo(() => apartaDebajo(this, quietas, margen));
  }

  apartaJuntas(juntas: readonly Region[]): number {
    return this.porSiSolo(() => apartaJuntas(this, juntas));
  }

  recogeDebajo(encogida: Region, momento?: number): number {
    return this.porSiSolo(() => recogeDebajo(this, encogida, momento));
  }

  /** What regions do by themselves leaves the sheet as saved as it was. */
  private porSiSolo<T>(fn: () => T): T {
    const antes = this.apartando;
    this.apartando = true;
    try {
      return fn();
    } finally {
      this.apartando = antes;
    }
  }

  crece(r: Region, alto: number): void {
    if (this.history.recienRecorrido()) return;
    this.porSiSolo(() => crece(this, r, alto));
    this.apartaDebajo(r);
  }

  reemplazaPendientes(tipo: string): number {
    return reemplazaPendientes(this, tipo);
  }

  llegan(): Promise<void> {
    return llegan(this);
  }

  asoma(): boolean {
    return asoma(this);
  }

  muestra(r: Region): Region {
    return muestra(this, r);
  }

  muestraTodas(): void {
    muestraTodas(this);
  }

  muestraPorTurnos(senal?: AbortSignal, cuales?: ReadonlySet<Region>): Promise<void> {
    return muestraPorTurnos(this, senal, cuales);
  }

  // --- selection -----------------------------------------------------------------------------------------------

  select(ids: string[], add = false): void {
    if (!add) {
      for (const r of this.selected()) r.setSelected(false);
      this.selection.clear();
    }
    for (const id of ids) {
      const region = this.regions.get(id);
      if (!region) continue;
      // what is chosen alone is about to be used
      (ids.length === 1 ? this.muestra(region) : region).setSelected(true);
      this.selection.add(id);
    }
    this.emit('select', [...this.selection]);
  }

  selected(): Region[] {
    return [...this.selection].flatMap((id) => this.regions.get(id) ?? []);
  }

  // --- the sheet as a whole ------------------------------------------------------------------------------------

  asienta(): void {
    for (const r of this.regions.values()) if (r.escribiendo || r.el?.matches(':focus-within')) r._commitNow?.();
  }

  serialize(): Hoja {
    return escribeHoja(this);
  }

  /**
   * Replaces the sheet. The record must have been checked already when it came from outside. `alto`: what begins below is
   * not seen yet, and when it is much it comes in turns with the page.
   */
  load(hoja: Hoja | null, { alto = Number.POSITIVE_INFINITY } = {}): void {
    const lejos = (r: RegionRecord | null): boolean => Number(r?.y) > alto;
    const espera = (hoja?.regions ?? []).filter(lejos).length > MUCHAS ? TORV.RegionPendiente : undefined;
    this.history.clear();
    this.empujes.clear();
    this.cargando = true;
    let hecho: Meta['sitio'];
    try {
      for (const id of [...this.regions.keys()]) this._detach(id);
      this.nuevoGrafo();
      this.title = hoja?.title || TITULO;
      const { sitio, ...meta } = hoja?.meta ?? {};
      hecho = sitio;
      this.meta = { ...META, ...meta };
      const fin = performance.now() + PRIMERO;
      for (const datos of hoja?.regions ?? []) {
        if (typeof datos !== 'object' || datos === null) continue;
        const luego = espera && registro.cargado(datos.type) && (lejos(datos) || performance.now() > fin);
        this.salva(datos, () => (luego ? new espera(this, datos) : this.create(datos)));
      }
    } finally {
      this.cargando = false;
    }
    this.select([]);
    this.recompute();
    this.emit('load', this);
    const empujan = retomaSitio(this, hecho);
    if (empujan.length > 0) this.emit('empuja', empujan);
  }

  /** Puts a region on the sheet. One that cannot be built or shown is a grey box that keeps its record. */
  private salva(datos: RegionRecord, region: () => Region): Region {
    try {
      return this._attach(region());
    } catch (error) {
      console.error('No se pudo cargar la región', datos, error);
      return this._attach(cajaGris(this, datos));
    }
  }

  // --- events --------------------------------------------------------------------------------------------------

  on<E extends keyof Eventos>(ev: E, fn: (payload: Eventos[E]) => void): () => void {
    const lista = this.subs.get(ev) ?? [];
    this.subs.set(ev, [...lista, fn as Oyente]);
    return () =>
      void this.subs.set(
        ev,
        (this.subs.get(ev) ?? []).filter((f) => f !== fn),
      );
  }

  emit<E extends keyof Eventos>(ev: E, payload: Eventos[E]): void {
    for (const fn of this.subs.get(ev) ?? []) {
      try {
        (fn as (p: Eventos[E]) => void)(payload);
      } catch (error) {
        console.error(ev, error);
      }
    }
    if (CAMBIOS.has(ev)) this.emit('change', { ev, payload });
  }

  // --- calculation ---------------------------------------------------------------------------------------------

  scheduleRecompute(): void {
    this._recomputeTimer ??= setTimeout(() => {
      this._recomputeTimer = null;
      this.recompute();
    }, PAUSA_CALCULO);
  }

  recompute(): void {
    this.graph.recompute();
  }

  /** Brings the region's node in the graph up to date with what it computes now. */
  _registra(region: Region): void {
    const relee = (): EspecGrafo | null => region.graphSpec?.() ?? null;
    const espec = relee();
    if (espec) this.graph.set(region.id, { relee, ...espec, order: region.order() });
    else this.graph.remove(region.id);
  }

  private nuevoGrafo(): void {
    const grafo = new Graph();
    this.graph = grafo;
    const llega = (id: string, result: Resultado): void => {
      const region = this.regions.get(id);
      if (region) {
        region.lastResult = result;
        region.onResult?.(result);
        region.el?.classList.toggle('en-espera', !!result.espera);
        if (region.selected) region.ponNombre?.();
      }
      this.emit('result', { id, result });
    };
    // a hand that goes on moving a slider does not begin the wait anew
    const esperan = new Map<string, number>();
    grafo.subscribe((id, result) => {
      if (!result.espera || !this.regions.get(id)?.lastResult) {
        esperan.delete(id);
        llega(id, result);
        return;
      }
      const ahora = performance.now();
      const desde = esperan.get(id) ?? ahora;
      esperan.set(id, desde);
      const sigue = (): boolean => grafo.nodes.get(id)?.result === result && this.graph === grafo;
      setTimeout(() => sigue() && llega(id, result), desde + AGUANTA - ahora);
    });
  }

  private presentes(ids: string | string[]): Region[] {
    return [ids].flat().flatMap((id) => this.regions.get(id) ?? []);
  }

  /** Puts a region into the document. A placeholder whose code has arrived comes back as the real region. */
  private _attach(entrante: Region): Region {
    const region = this.alDia(entrante);
    if (this.regions.has(region.id) && this.regions.get(region.id) !== region) this.reidentifica(region);
    this.regions.set(region.id, region);
    try {
      if (this.layer && !region.lejana) region.mount(this.layer);
      this._registra(region);
    } catch (error) {
      this.retira(region);
      throw error;
    }
    this.emit('add', region);
    this.scheduleRecompute();
    if (region.pendiente) pideCodigo(this, region.type);
    return region;
  }

  /** Takes out a region that failed half way, without asking anything of it. */
  private retira(region: Region): void {
    this.regions.delete(region.id);
    this.graph.remove(region.id);
    region.el?.remove();
  }

  private alDia(region: Region): Region {
    if (region._sustituta) return region._sustituta;
    if (!region.pendiente || this.cargando || !registro.cargado(region.type)) return region;
    try {
      const real = this.create({ ...region.serialize(), id: region.id });
      // thousands may come back with one step
      real.lejana = puedeEsperar(this, real);
      return real;
    } catch {
      return region;
    }
  }

  private reidentifica(region: Region): void {
    let id = nuevoId(region.type);
    while (this.regions.has(id)) id = nuevoId(region.type);
    region.data.id = id;
    region.el?.setAttribute('data-id', id);
  }

  private _detach(id: string): void {
    const region = this.regions.get(id);
    if (!region) return;
    this.regions.delete(id);
    if (this.selection.delete(id)) region.setSelected(false);
    this.graph.remove(id);
    region.unmount();
    this.emit('remove', region);
    this.scheduleRecompute();
  }
}
