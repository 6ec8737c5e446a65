import type { SelectorUnidades } from '../../core/ajenos';
import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import { enFrase } from '../../core/evaluador/frase';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { conModulo } from '../../core/modulos';
import type { OpcionesAviso, TipoAviso } from '../../core/servicios';
import { bonito, format } from '../../core/unidades/formato';
import { isQuantity } from '../../core/unidades/magnitud';
import { el, type Oyentes, oyentes } from '../../kits/dom';
import { ejecutaAccion } from '../../math/controles/acciones';
import { MAX } from '../../math/controles/clases';
import { nombreLibre } from '../../math/controles/libre';
import { notasDeSaneo } from '../../math/controles/notas';
import { limpiaTexto, nombresDe, saneaDatos, saneaItem } from '../../math/controles/registro';
import type { DatosControles, ItemControl } from '../../math/controles/tipos';
import { nacimiento, nombresPropuestos, valoresDe } from '../../math/controles/valores';
import { alcanzable, TORV } from '../../torv';
import { BaseRegion, enlaza, type OrigenCambio } from '../base';
import { vigilaArriba } from '../base/arriba';
import { icono } from '../base/piezas';
import { sinEsperar } from '../base/turno';
import { contenido } from './contenido';
import * as editor from './editor';
import { abreGaleria } from './editor/galeria';
import { escritos, evalua, magnitud } from './evalua';
import { type ContextoMandos, type ItemVivo, pinta } from './mandos';
import { construyePanel } from './partes';
import { alVerse, paraTodo, pasoTiempo, reiniciaTiempo, reproduce } from './reproductor';
import type { PartesPanel } from './tipos';
import { pintaTomados } from './tomados';

const ANCHO = 360;
/** A press on these is for them, and not for the row around them. */
const SUYOS = 'input, select, button, output, svg, .torv-interactive';

function deEntrada(v: ReturnType<typeof valoresDe>[number]): string {
  if ('texto' in v) return `${v.name} = «${v.texto}»`;
  const valor = magnitud(v);
  return isQuantity(valor) ? `${v.name} = ${enFrase(format(valor, { sig: 6 }).texto)}` : v.name;
}

/** A panel of controls, each of which defines names of the sheet. */
export class ControlesRegion extends BaseRegion<DatosControles> {
  protected override readonly marco = 'tarjeta';
  /** A new panel has no list yet; an empty one was emptied by its user, and stays so. */
  static validateData = (r: RegionRecord, avisa?: (texto: string) => void): DatosControles => ({
    ...saneaDatos(r, avisa),
    ...(r.items === undefined && { items: undefined as never }),
  });

  items: ItemVivo[] = [];
  ui: PartesPanel | null = null;
  editando = false;
  abierto = -1;
  fichas = false;
  private virgen: boolean;
  private porDecir: string[] = [];
  private paso = 'Cambiar el panel';
  /** The record changes by the panel itself: what is on the screen is right already. */
  private vida: Oyentes | null = null;
  private dado = '';

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ??= ANCHO;
    const dados = this.data.items as ItemControl[] | undefined;
    const crudos = dados ?? [];
    this.virgen = crudos.length === 0;
    this.items = !dados ? [this.primero()] : crudos.slice(0, MAX).map(saneaItem);
    this.data.items = this.limpios();
    this.porDecir = this.notasDe(crudos);
  }

  private primero(): ItemControl {
    const [name] = nombresPropuestos('deslizador', this.usados(), () => nombreLibre(this.usados()));
    return saneaItem({ clase: 'deslizador', ...nacimiento('deslizador'), name });
  }

  private notasDe(crudos: readonly unknown[]): string[] {
    const notas = crudos.slice(0, MAX).flatMap(notasDeSaneo);
    const sobran = crudos.length - MAX;
    const cortados = `El panel traía ${crudos.length} controles y solo caben ${MAX}: los últimos ${sobran} no se han cargado. Repártelos en dos paneles.`;
    const mas = notas.length - 1;
    const resto = mas > 0 ? ` (y ${mas} ${mas === 1 ? 'cosa más' : 'cosas más'})` : '';
    return [
      ...(sobran > 0 ? [cortados] : []),
      ...(notas[0] ? [`Al abrir el panel «${this.data.titulo}» se corrigió: ${notas[0]}${resto}.`] : []),
    ];
  }

  get sinBarra(): boolean {
    return this.editando;
  }

  get enHoja(): boolean {
    return this.viva;
  }

  /** The controls as they are saved. */
  private limpios(): ItemControl[] {
    return this.items.map(saneaItem);
  }

  /** Names that a new control must not take. */
  usados(): Set<string> {
    return new Set([...this.items.flatMap(nombresDe), ...this.doc.graph.definitions().map((d) => d.name)]);
  }

  esVirgen(): boolean {
    return this.virgen;
  }

  // --- calculation ---------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    return {
      writes: escritos(this.items),
      evalFn: () => {
        this.dado = JSON.stringify(this.limpios());
        return evalua(this.items);
      },
    };
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    if (!this.ui) return;
    const problema = r.error ?? (r.extra as string | null) ?? '';
    this.ui.fallo.hidden = !problema;
    this.ui.fallo.textContent = problema;
    this.diceTomados();
  }

  private diceTomados(): void {
    if (this.ui) pintaTomados(this, this.ui.tomados);
  }

  override recalcula(): void {
    sinEsperar(this, () => super.recalcula());
  }

  /** While a clock runs, the sheet follows it, and the run's own step takes in what is moved meanwhile. */
  vivo(): void {
    if (!this.items.some((it) => it._juega)) this.escribe({ items: this.limpios() }, 0, true);
  }

  confirmar(etiqueta: string): void {
    if (!this.viva) return;
    this.paso = etiqueta;
    this.escribe({ items: this.limpios() }, 0, true);
    this._commitNow();
  }

  private confirmaLuego(etiqueta: string): void {
    this.paso = etiqueta;
    this.escribe({ items: this.limpios() }, 0);
  }

  protected override guarda(parche: Partial<DatosControles>): void {
    this.commit(parche, 'items' in parche ? this.paso : 'Título del panel');
  }

  protected override alCambiar(
    claves: ReadonlySet<string>,
    _antes: Readonly<DatosControles>,
    origen: OrigenCambio,
  ): boolean {
    this.virgen = false;
    if (!this.ui) return claves.has('items');
    if (claves.has('items') && origen === 'propio') {
      editor.refrescaTarjetas(this);
      this.sincroniza();
      // After a drag the sheet has these values already.
      return this.dado !== JSON.stringify(this.data.items);
    }
    if (claves.has('items')) {
      paraTodo(this);
      this.items = this.data.items.map(saneaItem);
      if (this.abierto >= this.items.length) this.abierto = -1;
    }
    if (claves.has('items') || claves.has('columnas')) {
      this.pinta();
      if (this.editando) this.pintaEditor();
    }
    return claves.has('items');
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    this.ui = construyePanel(this.body!, {
      galeria: () => abreGaleria(this),
      reinicia: () => this.reinicia(),
      edita: () => editor.alternaEdicion(this),
    });
    enlaza(this, this.ui.titulo, {
      texto: () => this.ahora.titulo,
      toma: (texto) => ({ titulo: limpiaTexto(texto).trim() || 'Controles' }),
    });
    // A burst of keys or notches ends with whatever is not part of it.
    for (const fin of ['pointerdown', 'focusout'] as const) {
      this.body!.addEventListener(fin, () => this.escribiendo && this._commitNow(), { capture: true });
    }
    this.pinta();
    this.aplicaEdicion();
    this.vigilaCrecimiento();
  }

  protected override mounted(): void {
    for (const nota of this.porDecir.splice(0)) this.avisa(nota);
    this.vida = oyentes();
    this.vida.en(document, 'visibilitychange', () => alVerse(this));
    this.vida.alAcabar(
      vigilaArriba(
        this,
        () => this.items.flatMap(nombresDe),
        () => this.diceTomados(),
      ),
    );
  }

  protected override beforeUnmount(): void {
    paraTodo(this);
    this.vida?.termina();
    if (this.editando) TORV.SelectorUnidades?.cierra();
  }

  /** The editor hangs over what stands below: it goes when one goes on elsewhere. */
  protected override onSelect(): void {
    // Chosen anew, a region is let go and taken again.
    queueMicrotask(() => {
      if (this.editando && !this.selected && this.viva) editor.alternaEdicion(this);
    });
  }

  pinta(): void {
    const { ui, items } = this;
    if (!ui) return;
    const ctx = this.contexto();
    const filas = items.map((it, i) => {
      const fila = pinta(ctx, it, i);
      fila.addEventListener('click', ({ target }) => {
        if (this.editando && !(target as Element).closest(SUYOS)) this.abreCard(i);
      });
      return fila;
    });
    const vacio = el(
      'p',
      { class: 'torv-vacio' },
      icono('fa-solid fa-circle-info'),
      ' Sin controles todavía. Pulsa «+ Añadir» y elige uno.',
    );
    ui.lista.style.setProperty('--columnas', String(this.data.columnas));
    ui.lista.replaceChildren(...(filas.length > 0 ? filas : [vacio]));
    const n = items.flatMap(nombresDe).length;
    ui.cuenta.textContent = n > 0 ? `define ${n} ${n === 1 ? 'nombre' : 'nombres'}` : '';
  }

  sincroniza(): void {
    for (const it of this.items) it._ui?.pon();
  }

  avisa(texto: string, tipo: TipoAviso = 'warn', accion?: OpcionesAviso['accion']): void {
    TORV.App?.toast(texto, { tipo, accion });
  }

  private contexto(): ContextoMandos {
    return {
      idRegion: this.id,
      items: () => this.items,
      vivo: () => this.vivo(),
      confirmar: (etiqueta) => this.confirmar(etiqueta),
      confirmaLuego: (etiqueta) => this.confirmaLuego(etiqueta),
      ambito: () => this.doc.graph.scopeFor(this.id),
      avisa: (texto, tipo, accion) => this.avisa(texto, tipo, accion),
      uniBtn: (it) => this.botonUnidad(it),
      nom: (it) => this.pastilla(it),
      reproduce: (it) => reproduce(this, it),
      reproduciendo: (it) => it._juega !== undefined,
      reiniciaTiempo: (it) => reiniciaTiempo(this, it),
      pasoTiempo: (it, n) => pasoTiempo(this, it, n),
      ejecuta: (b) => this.ejecuta(b),
    };
  }

  /** The names of a control; what the sheet has under them is told to who rests there. */
  private pastilla(it: ItemVivo): HTMLElement {
    const pill = el(
      'span',
      { class: ['torv-ct-nom torv-no-imprime', nombresDe(it).join() === (it.etiqueta || it.name) && 'es-rotulo'] },
      nombresDe(it).join(' · '),
    );
    pill.addEventListener('pointerenter', () => {
      pill.title = `En la hoja: ${valoresDe(it).map(deEntrada).join(' · ')}`;
    });
    return pill;
  }

  private botonUnidad(it: ItemVivo): HTMLElement {
    const title = `Cambiar la unidad de «${it.name || it.etiqueta}» (los límites y el paso se entienden en esta unidad)`;
    const boton = el(
      'button',
      { type: 'button', class: 'torv-ct-uni', title, onclick: () => this.eligeUnidad(it, boton) },
      bonito(it.unidad ?? ''),
    );
    return boton;
  }

  eligeUnidad(it: ItemVivo, ancla: HTMLElement, tras?: () => void): void {
    if (!alcanzable('SelectorUnidades')) {
      this.avisa('El selector de unidades no está cargado.');
      return;
    }
    conModulo('SelectorUnidades', (selector) => this.abreSelector(selector, it, ancla, tras));
  }

  private abreSelector(selector: SelectorUnidades, it: ItemVivo, ancla: HTMLElement, tras?: () => void): void {
    const abierto = selector.abre({
      ancla,
      valor: it.unidad ?? '',
      titulo: `Unidad de «${it.name || it.etiqueta || 'este control'}»`,
      alCerrar: () => ancla.setAttribute('aria-expanded', 'false'),
      onElige: (simbolo) => {
        it.unidad = simbolo;
        if (tras) {
          tras();
          return;
        }
        this.pinta();
        if (this.editando) this.pintaEditor();
        this.confirmar(simbolo ? 'Unidad de un control' : 'Quitar la unidad de un control');
      },
    });
    if (abierto) ancla.setAttribute('aria-expanded', 'true');
  }

  aplicaEdicion(): void {
    editor.aplicaEdicion(this);
  }

  pintaEditor(): void {
    editor.pintaEditor(this);
  }

  abreCard(i: number): void {
    editor.abreCard(this, i);
  }

  entraEnCard(): void {
    editor.entraEnCard(this);
  }

  // --- actions -------------------------------------------------------------------------------------------------

  private ejecuta(b: ItemVivo): void {
    const { efecto, destino, aviso } = ejecutaAccion(b, this.items);
    if (efecto === 'reiniciar') this.reinicia();
    else if (efecto === 'reproducir' && destino) reproduce(this, destino);
    else {
      if (aviso) this.avisa(aviso);
      if (!destino) return;
      this.sincroniza();
      this.confirmar(b.etiqueta || 'Acción del panel');
    }
  }

  reinicia(): void {
    paraTodo(this);
    for (const it of this.items) {
      if (it.inicial !== undefined) it.valor = it.inicial;
      if (it.inicial2 !== undefined) it.valor2 = it.inicial2;
    }
    this.sincroniza();
    this.confirmar('Reiniciar los controles');
  }

  override contextActions(): OpcionMenu[] {
    return [
      { label: 'Añadir un control…', icon: 'fa-solid fa-plus', run: () => abreGaleria(this) },
      {
        label: this.editando ? 'Cerrar el editor de controles' : 'Cambiar o quitar controles',
        icon: 'fa-solid fa-pen',
        run: () => {
          editor.alternaEdicion(this);
          // whoever is writing elsewhere would be chosen again, and the editor go
          if (this.editando && !this.el!.contains(document.activeElement))
            this.ui!.editar.focus({ preventScroll: true });
        },
      },
      { label: 'Reiniciar los controles', icon: 'fa-solid fa-rotate-left', run: () => this.reinicia() },
    ];
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  protected override nombreHablado(): string {
    return `Panel de controles: ${this.data.titulo}`;
  }

  enClaro(): string {
    return this.items.flatMap(valoresDe).map(deEntrada).join('\n');
  }

  override focus(): void {
    const primero = this.ui?.lista.querySelector<HTMLElement>('input, select, button, [tabindex="0"]');
    if (primero) primero.focus({ preventScroll: true });
    else super.focus();
  }

  override contenido(): Bloque[] {
    return contenido(this);
  }

  resizable(): boolean {
    return true;
  }

  resizeAxes(): 'x' {
    return 'x';
  }

  minSize(): { w: number; h: number } {
    return { w: 260, h: 60 };
  }
}
