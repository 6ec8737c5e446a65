import type { RegionRecord } from '../../core/documento/tipos';
import type { Ambito, Contexto } from '../../core/evaluador/contexto';
import type { Valor } from '../../core/evaluador/valores';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { mismosDatos } from '../../kits/comun';
import type { Camara, Lectura, Modelo, OperacionVector, Vector, Vista } from '../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../math/vectores/tarjeta';
import { BaseRegion } from '../base';
import type { DatosConCopias } from '../base/copias';
import { avisa } from './avisa';
import { especDe, responde } from './grafo';
import { type Evaluado, enComun, factorDe, interpretaEn, lectorDe, mapaVacio, textoDe } from './lecturas';
import { sanea } from './modelo/sanea';
import type { GestoVector, Leido, OpcionesVectores } from './tipos';

export const igual = (a: unknown, b: unknown): boolean => mismosDatos(a ?? null, b ?? null);

/** The model of a region of vectors and what its texts say; the region itself shows them. */
export abstract class DatosVectores extends BaseRegion<Modelo & DatosConCopias> {
  protected override readonly marco = 'lleno';
  gesto: GestoVector | null = null;
  _lect: Record<string, Lectura> = mapaVacio();
  _errores: Evaluado['errores'] = [];
  _previa: Modelo | null = null;
  _lectPrevia: Record<string, Lectura> | null = null;
  private paso = 'Editar los vectores';
  private readonly textos = new Map<string, string>();
  private leidosAhora: { de: Modelo['vectores']; previa: unknown; leidos: Leido[] } | null = null;

  abstract pintaLuego(): void;
  abstract _sincronizaUI(): void;
  /** What was asked for is not done: fields show what there is. */
  protected abstract alRechazar(): void;

  // --- the model ---------------------------------------------------------------------------------------------------

  get modelo(): Modelo {
    return this.data;
  }

  _vigente(): Modelo {
    return this._previa ?? this.ahora;
  }

  _copia(): Modelo {
    const { modo, vectores, operaciones, vista, vista3d, fisica, tabla } = this.data;
    return structuredClone({ modo, vectores, operaciones, vista, ...(vista3d && { vista3d }), fisica, tabla });
  }

  _vector(id: string): Vector | null {
    return this.data.vectores.find((v) => v.id === id) ?? null;
  }

  /** A locked region can be looked at, from anywhere; whoever wants more is told, and sees what there is. */
  private rechaza(m: Partial<Modelo>): boolean {
    const suyo = (['modo', 'vectores', 'operaciones', 'fisica'] as const).some(
      (k) => k in m && !igual(m[k], this.data[k]),
    );
    return suyo && this.avisaBloqueo();
  }

  /** Whether it is locked, which is told. */
  protected avisaBloqueo(): boolean {
    if (!this.locked) return false;
    avisa('Los vectores están bloqueados. Desbloquéalos con Ctrl+L para cambiarlos.', 'warn', 3200);
    this.alRechazar();
    return true;
  }

  _guarda(m: Modelo, etiqueta = 'Editar los vectores'): void {
    this._previa = null;
    this._lectPrevia = null;
    if (this.rechaza(m)) return;
    const { modo, vectores, operaciones, vista, fisica, tabla } = sanea({ ...m });
    // Where the user looks belongs to a step only when the edit itself changed it.
    const resto = Object.entries({ vista, fisica, tabla }).filter(([k, v]) => !igual(v, this.data[k]));
    this.commit({ modo, vectores, operaciones, ...Object.fromEntries(resto) }, etiqueta);
  }

  cambiaModelo(cambio: Partial<Modelo>, etiqueta?: string): void {
    this._guarda({ ...this._copia(), ...cambio }, etiqueta);
  }

  cambiaVista(cambio: Partial<Vista>, etiqueta?: string): void {
    const m = this._copia();
    this._guarda({ ...m, vista: { ...m.vista, ...cambio } }, etiqueta);
  }

  ponOperaciones(operaciones: OperacionVector[], etiqueta?: string): void {
    this.cambiaModelo({ operaciones }, etiqueta);
  }

  _guardaVista(cambio: Partial<Vista>): boolean {
    const { vista } = sanea({ vista: { ...this.data.vista, ...cambio } });
    if (igual(vista, this.data.vista)) return false;
    Object.assign(this.data, { vista });
    this.doc.emit('update', this);
    this._sincronizaUI();
    return true;
  }

  _guardaCamara(camara: Camara, calla = false): void {
    const { vista3d } = sanea({ vista3d: camara });
    if (igual(vista3d, this.data.vista3d)) return;
    Object.assign(this.data, { vista3d });
    if (!calla) this.doc.emit('update', this);
  }

  arrastra(cambio: Partial<Modelo>, etiqueta: string): void {
    if (this.rechaza(cambio)) return;
    this.paso = etiqueta;
    this.escribe(cambio, 0, true);
    if (cambio.vectores) this.releeCambiados();
    this.pintaLuego();
  }

  suelta(): void {
    this._commitNow();
  }

  deja(): void {
    const { vectores, operaciones, fisica, vista } = this.data;
    this.escribe({ vectores, operaciones, fisica, vista }, 0);
    this.releeCambiados();
    this.pintaLuego();
  }

  protected override guarda(parche: Partial<Modelo>): void {
    this.commit(parche, this.paso);
  }

  override serialize(): RegionRecord {
    const { fisica, tabla, ...resto } = super.serialize();
    return { ...resto, ...(fisica ? { fisica } : {}), ...(tabla ? { tabla } : {}) } as RegionRecord;
  }

  // --- readings ----------------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    return especDe(this.ahora, this.doc.graph, (ambito, ctx) => this.evaluar(ambito, ctx));
  }

  evaluar(ambito: Ambito, ctx?: Contexto): ReturnType<typeof responde> {
    return responde(this.ahora, { ambito, ctx, hoja: this.doc.graph });
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    const { lect, errores } = (r.extra ?? { lect: mapaVacio(), errores: [] }) as Evaluado;
    this._lect = lect;
    this._errores = r.error ? [{ texto: r.error }] : errores;
    this.leidosAhora = null;
  }

  /** Texts that changed are read at once: until the sheet has computed, the arrow would stand where it was. */
  protected releeCambiados(): void {
    const { modo, vectores } = this.ahora;
    for (const v of vectores) {
      const texto = `${modo} ${v.deHoja} ${textoDe(v)}`;
      if (this.textos.get(v.id) === texto && v.id in this._lect) continue;
      this.textos.set(v.id, texto);
      this._lect = Object.assign(mapaVacio<Lectura>(), this._lect, {
        [v.id]: this._interpreta(textoDe(v), { formula: v.deHoja }),
      });
    }
    this.leidosAhora = null;
  }

  lecturas(): Record<string, Lectura> {
    return this._lectPrevia ? Object.assign(mapaVacio<Lectura>(), this._lect, this._lectPrevia) : this._lect;
  }

  leidos(): Leido[] {
    const m = this._vigente();
    const sabido = this.leidosAhora;
    if (sabido?.de === m.vectores && sabido.previa === this._lectPrevia) return sabido.leidos;
    const leidos = enComun(m, this.lecturas());
    this.leidosAhora = { de: m.vectores, previa: this._lectPrevia, leidos };
    return leidos;
  }

  leidosSI(): OpcionesVectores['valores'] {
    const valores = mapaVacio<OpcionesVectores['valores'][string]>();
    for (const [id, r] of Object.entries(this.lecturas())) {
      if (!r.ok) continue;
      const f = factorDe(r.unidad);
      valores[id] = { comps: r.comps.map((c) => c * f), unidad: r.unidad, legible: r.legible };
    }
    return valores;
  }

  opcionesVectores(): OpcionesVectores {
    return {
      valores: this.leidosSI(),
      escalar: (nombre) => {
        try {
          const v = this._leeHoja(nombre);
          return 'si' in v ? v.si : Number.NaN;
        } catch {
          return Number.NaN;
        }
      },
    };
  }

  _leeHoja(texto: string, unidad?: string): Valor {
    const { graph } = this.doc;
    return lectorDe({ ambito: graph.scopeFor(this.id), ctx: graph.ctx as Contexto, hoja: graph })(texto, unidad);
  }

  _interpreta(texto: string, op: { lee?(texto: string, unidad?: string): Valor; formula?: boolean } = {}): Lectura {
    return interpretaEn(this.ahora.modo, texto, { lee: (t, unidad) => this._leeHoja(t, unidad), ...op });
  }

  nombresOcupados(): Record<string, true> {
    const otros = this.doc.graph.definitions().filter((d) => d.id !== this.id);
    return Object.assign(mapaVacio<true>(), Object.fromEntries(otros.map((d) => [d.name, true as const])));
  }

  _usados(menosId?: string): Record<string, true> {
    const otros = this.data.vectores.filter((v) => v.id !== menosId);
    return Object.assign(mapaVacio<true>(), Object.fromEntries(otros.map((v) => [T.plano(v.nombre), true as const])));
  }

  vistaPrevia(id: string, cambio: Partial<Vector> | null): void {
    if (this.gesto) return;
    const v = cambio && this._vector(id);
    this._previa = null;
    this._lectPrevia = null;
    if (v) {
      const nuevo = { ...v, ...cambio };
      this._previa = { ...this.data, vectores: this.data.vectores.map((x) => (x === v ? nuevo : x)) };
      const r = this._interpreta(textoDe(nuevo), { formula: nuevo.deHoja });
      this._lectPrevia = Object.assign(mapaVacio<Lectura>(), r.ok && { [id]: r });
    }
    this.pintaLuego();
  }
}
