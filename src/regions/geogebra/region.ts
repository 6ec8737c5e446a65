/*
 * Holds a GeoGebra construction in the sheet's data and runs it in a framed page that it talks to
 * by messages. Choosing a construction commits a patch; alCambiar then repaints and loads the
 * frame. The page says hola, receives the construction, and says listo; from then on changes are
 * asked for and linked values sent. A counter numbers the questions, so an answer about an earlier
 * construction is dropped. In the sheet's calculation, graphSpec publishes the values last
 * reported and onResult brings those to send.
 */
import type { FormatoTexto } from '../../core/documento/contenido';
import type { Comando, Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { GEOGEBRA } from '../../datos/sitios';
import { mismosDatos, motivoDe } from '../../kits/comun';
import { abreFuera, cuandoSeVea, descarga, el, eligeArchivo, type Oyentes, oyentes } from '../../kits/dom';
import { APPS, esApp } from '../../math/documentos/geogebra/apps';
import { leeArchivo } from '../../math/documentos/geogebra/archivo';
import { materialDe } from '../../math/documentos/geogebra/material';
import type { DelVisor, ValorGgb } from '../../math/documentos/geogebra/mensajes';
import { type DatosGeoGebra, esFoto, esGgb, PNG, valida } from '../../math/documentos/geogebra/registro';
import { visorUrl } from '../../math/documentos/geogebra/visor';
import { TORV } from '../../torv';
import { BaseRegion, type OrigenCambio } from '../base';
import { ponEncima } from '../base/encima';
import { icono } from '../base/piezas';
import { Conversa } from './conversa';
import { type Enlazado, especDe, pideEnlaces, publicados, textoPublica, textoRecibe } from './enlaces';
import { aHTML, aLatex, aMarkdown, paginaDe } from './exporta';
import { construyeVista, panelEleccion, type Vista } from './vista';

const TIPO = 'application/vnd.geogebra.file';
const PAUSA_TAMANO = 120;
const PAUSA_ENLACE = 1500;
/** In characters: constructions with photos in them have megabytes, and each step keeps one. */
const MAX_HISTORIA = 40e6;
const sitio = GEOGEBRA.nombre;

/**
 * Spread first in each patch that opens something, so no file name, address or picture of the
 * previous construction stays behind.
 */
const VACIO = { ggb: '', archivo: '', enlace: '', material: '', foto: '' };
/** A change of these is another construction. */
const CONTENIDO = ['fuente', 'app', 'ggb', 'material'];

const avisa = (texto: string, tipo: 'warn' | 'bad' | 'info', ms = 5000): void =>
  void TORV.App?.toast(texto, { tipo, ms });

/** A construction of GeoGebra: the sheet keeps it, and a page of its own runs it. */
export class GeoGebraRegion extends BaseRegion<DatosGeoGebra> {
  protected override readonly marco = 'lleno';
  static validateData = valida;
  static porReferencia = ['ggb', 'foto'];
  static leeArchivo = leeArchivo;

  private v: Vista | null = null;
  private conversa: Conversa | null = null;
  /**
   * What the page last reported, by object name. The calculation reads it through graphSpec.
   */
  private valores: Record<string, ValorGgb> = {};
  /**
   * True from the page's listo until the next load or change of construction. Sizes, linked values
   * and the questions about user changes wait for it.
   */
  private listo = false;
  /** Number of the last question; answers to earlier ones belong to another construction. */
  private n = 0;
  /**
   * Label of the pending question, which becomes the name of the history step; empty means the
   * answer makes no step.
   */
  private porque = '';
  /**
   * Key of the construction the frame was loaded with. Emptying it makes the next carga load
   * again.
   */
  private cargado = '';
  /** The region itself writes what its construction is now. */
  private libro = '';
  private enlazado: Enlazado = { envia: {}, avisos: [] };
  /**
   * The linked values last sent, so that unchanged ones are not sent again.
   */
  private enviado: Record<string, ValorGgb> = {};
  private vida: Oyentes | null = null;
  private seVe = false;
  /** What is being typed as the address of a material. */
  private enlace = '';
  private relojEnlace: ReturnType<typeof setTimeout> | undefined;
  private relojTam: ReturnType<typeof setTimeout> | undefined;
  /** Where GeoGebra could reach the sheet, the construction that came with it, which waits for a press. */
  private ajena = '';

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    // A missing or zero size takes the default.
    this.w ||= 720;
    this.h ||= 500;
    // Just what came in the record is held back. A construction chosen later differs from it and
    // loads without a press.
    if (!visorUrl(location).aislado) this.ajena = this.construccion;
  }

  private get hay(): boolean {
    const { fuente, ggb, material } = this.data;
    // A blank app counts as content before anything is saved; a file or a link needs its
    // construction or its material.
    return fuente !== '' && (ggb !== '' || material !== '' || fuente === 'app');
  }

  private get construccion(): string {
    // The saved construction goes before the material, since it holds the user's changes.
    return this.data.ggb || this.data.material;
  }

  nombreDe(): string {
    const { titulo, fuente, archivo, material, app } = this.data;
    if (titulo) return titulo;
    if (fuente === 'archivo') return archivo || 'Archivo de GeoGebra';
    if (fuente === 'enlace') return `Material de ${sitio} · ${material}`;
    return `GeoGebra · ${APPS.find((a) => a.id === app)?.nombre ?? 'Clásico'}`;
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    // The buttons get closures that read the state when pressed, so a change of data does not need
    // a new view.
    const v = construyeVista({
      enlaza: () => void this.dialogoEnlaces(),
      abreOtra: () => this.elige(),
      descarga: () => this.descarga(),
      abreAparte: () => this.abreAparte(),
      recarga: () => this.carga(true),
      elegida: () => this.selected,
    });
    this.v = v;
    this.body!.append(v.barra, v.cuerpo, v.pie);
  }

  protected override mounted(): void {
    const { v } = this;
    if (!v) return;
    // The line to the page starts here and not in render, and beforeUnmount closes it; each
    // mounting makes a new one.
    this.conversa = new Conversa(v.marco, {
      mensaje: (m) => this.atiende(m),
      callado: () => this.sinRed('No se pudo abrir el visor de GeoGebra (¿sin conexión a internet?).'),
    });
    // Nothing out of sight loads, nor is it missed.
    this.vida = oyentes();
    ponEncima(v.marco, v.cuerpo, this.vida);
    cuandoSeVea(v.cuerpo, this.vida, () => {
      // From here on carga(false) may load; before, it returns at once.
      this.seVe = true;
      this.carga(false);
    });
    // Back in the page, a frame loads its page again by itself.
    if (this.cargado) this.conversa.carga();
    this.pinta();
  }

  protected override beforeUnmount(): void {
    // The message listener hangs from the window, not from the region's elements, and would
    // outlive them.
    this.conversa?.termina();
    this.vida?.termina();
    clearTimeout(this.relojTam);
  }

  private pinta(): void {
    const { v, hay } = this;
    // The data can change before there is a view.
    if (!v) return;
    v.nombre.textContent = hay ? this.nombreDe() : 'GeoGebra';
    v.barra.classList.toggle('sin-contenido', !hay);
    this.el!.classList.toggle('tiene-url', hay);
    this.el!.classList.toggle('torv-no-imprime', !hay);
    v.elige.hidden = hay;
    v.marco.hidden = !hay;
    if (!hay) {
      // Without content the frame loses its page and its key, so whatever is chosen next loads
      // anew.
      v.marco.removeAttribute('src');
      this.cargado = '';
      this.aviso('');
      const eleccion = {
        archivo: () => this.eligeArchivo(),
        enlace: (texto: string) => this.abreEnlace(texto),
        // Each keystroke restarts the wait. After 1.5 seconds without typing, recoge opens the
        // text if it is already an address of a material.
        escribe: (texto: string) => {
          this.enlace = texto;
          clearTimeout(this.relojEnlace);
          this.relojEnlace = setTimeout(() => this.recoge(), PAUSA_ENLACE);
        },
        app: (id: string) => this.abreApp(id),
      };
      v.elige.replaceChildren(...panelEleccion(APPS, eleccion));
    }
    this.pintaCapa();
    this.pintaPapel();
    this.pintaPie();
    // Harmless to repeat: it returns when the frame already holds this construction, so pinta can
    // run after any change.
    this.carga(false);
  }

  private pintaCapa(): void {
    // Depends on the selection as well as on the content, hence the second call from onSelect.
    this.v?.capa.muestra(this.hay && !this.selected);
  }

  private pintaPapel(): void {
    const { foto } = this.data;
    const nombre = this.nombreDe();
    // Without a picture the name stands in for it, and without content the paragraph is empty.
    this.v?.papel.replaceChildren(
      foto
        ? el('img', { src: foto, alt: `GeoGebra: ${nombre}` })
        : el('p', { class: 'torv-ggb-papel-txt' }, this.hay ? `${nombre} (GeoGebra)` : ''),
    );
  }

  private pintaPie(): void {
    const { v, data } = this;
    if (!v) return;
    const [sale, entra] = [textoPublica(data), textoRecibe(data)];
    // An empty text gives null, which the filter removes, so a direction without links takes no
    // line.
    const linea = (clase: string, texto: string, mal = false): HTMLElement | null =>
      texto ? el('p', { class: mal ? 'es-aviso' : '' }, icono(clase), ` ${texto}`) : null;
    const lineas = [
      linea('fa-solid fa-circle-info', this.libro),
      linea('fa-solid fa-arrow-up-from-bracket', sale && `a la hoja: ${sale}`),
      linea('fa-solid fa-arrow-right-to-bracket', entra && `desde la hoja: ${entra}`),
      ...this.enlazado.avisos.map((a) => linea('fa-solid fa-triangle-exclamation', a, true)),
    ].filter((l) => l !== null);
    v.pie.hidden = !this.hay || lineas.length === 0;
    v.pie.replaceChildren(...lineas);
  }

  protected override onSelect(): void {
    this.pintaCapa();
  }

  override onGeometry(): void {
    if (!this.v) return;
    clearTimeout(this.relojTam);
    // A resize brings many calls, so just the size left after 120 ms of quiet is sent. Readiness
    // is looked at when the time is up, as the page may have been reloaded meanwhile.
    this.relojTam = setTimeout(() => {
      if (this.listo) this.conversa?.manda({ tipo: 'tam', ...this.tamano() });
    }, PAUSA_TAMANO);
  }

  private tamano(): { ancho: number; alto: number } {
    // A body without layout measures 0 and the region's own size is used instead, less 60 in
    // height: 720 by 500 gives 720 by 440. The result never goes below 200 by 150.
    const { clientWidth, clientHeight } = this.v!.cuerpo;
    return {
      ancho: Math.max(200, Math.floor(clientWidth || (this.w ?? 0))),
      alto: Math.max(150, Math.floor(clientHeight || (this.h ?? 0) - 60)),
    };
  }

  /** A line over the construction, with its last picture when it cannot be seen itself. */
  private aviso(texto: string, { foto = false, boton = 'Reintentar' } = {}): void {
    const { v, data } = this;
    if (!v) return;
    // An empty text hides the notice and clears its contents; by default foto is false, so that
    // also takes away the offline look.
    v.aviso.hidden = !texto;
    this.el!.classList.toggle('ggb-sin-red', foto);
    v.aviso.replaceChildren();
    if (!texto) return;
    if (foto && data.foto) v.aviso.append(el('img', { src: data.foto, alt: 'Última foto de la construcción' }));
    const reintenta = el(
      'button',
      {
        type: 'button',
        class: 'torv-btn is-sm',
        // Keeps the press on the button from reaching the elements around it.
        onpointerdown: (ev) => ev.stopPropagation(),
        onclick: () => {
          // Without this, carga would stop at the held construction and show the same notice
          // again, even when forced.
          this.ajena = '';
          this.carga(true);
        },
      },
      icono('fa-solid fa-rotate-right'),
      ` ${boton}`,
    );
    v.aviso.append(el('p', { role: 'status' }, icono('fa-solid fa-wifi'), el('span', null, texto), reintenta));
  }

  private sinRed(texto: string): void {
    // The wording depends on whether there is a picture to show under it.
    const queda = this.data.foto
      ? 'Se ve la última foto guardada; la construcción no se ha perdido.'
      : 'La construcción está guardada en la hoja y se verá al volver la conexión.';
    this.aviso(`${texto} ${queda}`, { foto: true });
  }

  // --- the viewer ----------------------------------------------------------------------------------------------

  /** What the frame shows, without comparing whole constructions. */
  private get clave(): string {
    const { fuente, app, material, ggb } = this.data;
    // Length and last 40 characters stand for the construction: one of 5000 characters adds 5000,
    // a colon and its ending.
    return [fuente, app, material, ggb && `${ggb.length}:${ggb.slice(-40)}`].join('|');
  }

  private carga(forzar: boolean): void {
    // Needs content, a mounted frame, and either having been seen or an explicit request.
    if (!this.hay || !this.conversa || !(this.seVe || forzar)) return;
    // Comes before forzar is looked at, so reloading from the menu does not skip the press either.
    if (this.ajena && this.ajena === this.construccion) {
      this.aviso('Esta construcción llegó con la hoja. Ábrela solo si confías en quien la hizo.', {
        foto: true,
        boton: 'Abrir la construcción',
      });
      return;
    }
    if (!forzar && this.clave === this.cargado) return;
    this.cargado = this.clave;
    this.listo = false;
    // Questions already sent to the old page lose their number here, and their answers will be
    // ignored.
    this.n++;
    this.aviso('');
    this.conversa.carga();
  }

  /**
   * The page leads the exchange: hola is answered with the construction, and listo opens the way
   * for values and questions.
   */
  private atiende(m: DelVisor): void {
    switch (m.tipo) {
      case 'hola':
        this.abre();
        break;
      case 'listo':
        this.alEstarListo();
        break;
      case 'valores':
        // The type of null is object too, so it is excluded apart.
        if (typeof m.v === 'object' && m.v !== null) this.recibe(m.v);
        break;
      case 'cambio':
        // While a construction is opening, changes are not taken as the user's and make no step.
        if (this.listo) this.pide('Cambio en GeoGebra');
        break;
      case 'estado':
        // A change does not bring the construction with it. It is asked for with a number, and
        // just the answer to the last question is kept.
        if (m.n === this.n) this.guardaEstado(m.ggb, m.png);
        break;
      case 'aviso':
        // The text comes from the page, so it is made a string and cut at 300 characters before it
        // reaches the foot.
        this.libro = String(m.msg ?? '').slice(0, 300);
        this.pintaPie();
        avisa(this.libro, 'info', 7000);
        break;
      case 'error':
        this.aviso(`GeoGebra no pudo abrir esto: ${String(m.msg ?? '').slice(0, 200)}`);
        break;
      case 'sin-red':
        this.sinRed(`Sin conexión a internet: GeoGebra se descarga de ${sitio}.`);
    }
  }

  private abre(): void {
    const { fuente, app, ggb, material } = this.data;
    this.listo = false;
    // A saved construction wins over its material: a link that already has one opens from the
    // sheet's copy, and the material is sent as null.
    this.conversa!.manda({
      tipo: 'abre',
      app: fuente === 'enlace' && !ggb ? 'material' : app,
      ggb: ggb || null,
      material: ggb ? null : material || null,
      ...this.tamano(),
    });
  }

  private alEstarListo(): void {
    const { ggb, foto } = this.data;
    this.listo = true;
    this.aviso('');
    // A page just loaded has none of the linked values, whatever was sent to the one before.
    this.empuja(true);
    // Asks when something is lacking. Without a construction the answer becomes a step; with just
    // the picture lacking, it is stored without one.
    if (!ggb || !foto) this.pide(ggb ? '' : 'Guardar el material de GeoGebra');
  }

  /** Asks for the construction as it is now. Without a label it makes no step. */
  private pide(etiqueta: string): void {
    this.porque = etiqueta;
    // If two changes come close together, the second raises the number and the first answer is
    // dropped; the second holds both changes.
    this.conversa?.manda({ tipo: 'pide', n: ++this.n });
  }

  /** The steps that hold a construction each. When they weigh too much together, the last two become one. */
  private pasos: readonly Comando[] = [];

  /**
   * Must run before the commit, while the step to give up is still the last one in the history.
   */
  private haceSitio(largo: number): void {
    const { history } = this.doc;
    // Steps that left the history, undone or forgotten, no longer weigh.
    this.pasos = this.pasos.filter((p) => history.pila.includes(p));
    const ultimo = this.pasos.at(-1);
    // The new length stands for the weight of each step. With 9 million characters, three steps
    // and a new one make 36 million and fit; four and a new one make 45, so the last is forgotten.
    // If another kind of change came after it, nothing is forgotten, as that change would be lost
    // instead.
    if (ultimo && ultimo === history.pila.at(-1) && (this.pasos.length + 1) * largo > MAX_HISTORIA) history.olvida();
  }

  private guardaPaso(parche: Partial<DatosGeoGebra>): void {
    this.commit(parche, this.porque);
    // Right after the commit, the last command in the history is the one just made.
    this.pasos = [...this.pasos, this.doc.history.pila.at(-1)!];
  }

  private guardaEstado(ggb: unknown, png: unknown): void {
    // Marks the write as the region's own. Otherwise alCambiar would take it for another
    // construction and reload the frame in the middle of the user's work.
    this.comoPropio(() => this.toma(ggb, png));
  }

  private toma(ggb: unknown, png: unknown): void {
    const { data } = this;
    // The page sends the picture without its prefix: AAAA is stored as data:image/png;base64,AAAA.
    const foto = typeof png === 'string' ? PNG + png : '';
    if (this.porque && ggb !== data.ggb && esGgb(ggb)) this.haceSitio(String(ggb).length);
    // Takes just what differs and is valid, so a bad construction does not keep a good picture
    // out.
    const parche: Partial<DatosGeoGebra> = {
      ...(ggb !== data.ggb && esGgb(ggb) && { ggb: String(ggb) }),
      ...(foto !== data.foto && esFoto(foto) && { foto }),
    };
    if (Object.keys(parche).length === 0) return;
    if (this.porque && parche.ggb) this.guardaPaso(parche);
    else {
      // A new picture alone, or an answer without a label, is no step to undo. It is applied
      // directly and the document is told of the change by hand.
      this.applyPatch(parche);
      this.doc.emit('change', { ev: 'geogebra-foto', payload: this.id });
    }
    // The key includes the construction. Left as it was, the next pinta would reload the page with
    // what it already shows.
    this.cargado = this.clave;
    this.pintaPapel();
  }

  // --- the sheet -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo | null {
    // A function and not the values themselves, so that an evaluation sees the latest ones even if
    // the spec was built earlier.
    return especDe(this.data, () => ({ valores: this.valores, listo: this.listo }));
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    const hecho = r.extra as Enlazado | undefined;
    // A result without extra did not come from evalFn's normal end, so the last links stay.
    if (!hecho) return;
    this.enlazado = hecho;
    this.empuja(false);
    this.pintaPie();
  }

  /** Moves the linked objects: all of them, or those whose value changed. */
  private empuja(todos: boolean): void {
    // Nothing is noted as sent, and alEstarListo will send it all.
    if (!this.listo) return;
    const { envia } = this.enlazado;
    for (const [nombre, valor] of Object.entries(envia)) {
      // Compared by content: a point arrives as a new array at each evaluation, even when it has
      // not moved.
      if (!todos && mismosDatos(valor, this.enviado[nombre])) continue;
      this.conversa?.manda({ tipo: 'fija', nombre, valor });
    }
    // Replaced whole, so a name that is no longer linked is forgotten and is sent again if it
    // returns.
    this.enviado = { ...envia };
  }

  private recibe(valores: Record<string, ValorGgb>): void {
    // Taken before the values are replaced. Moving an object that is not published leaves both
    // texts equal and the sheet does not recalculate; a sent value that changes nothing published
    // ends its round trip here too.
    const antes = JSON.stringify(publicados(this.data, this.valores));
    this.valores = valores;
    if (JSON.stringify(publicados(this.data, valores)) !== antes) this.recalcula();
  }

  private async dialogoEnlaces(): Promise<void> {
    // The dialog suggests the objects the page last reported, so it suggests none before the first
    // report.
    const parche = await pideEnlaces(this.data, Object.keys(this.valores));
    if (!parche) return;
    this.commit(parche, 'Enlaces de GeoGebra');
  }

  protected override alCambiar(
    claves: ReadonlySet<string>,
    _antes: Readonly<DatosGeoGebra>,
    origen: OrigenCambio,
  ): boolean {
    // Undo counts as well: a construction that returns from the history has to be loaded in the
    // frame.
    const otra = origen !== 'propio' && CONTENIDO.some((k) => claves.has(k));
    const enlaces = claves.has('publica') || claves.has('recibe');
    if (otra) {
      // The values of the old construction must not be published as if they were the new one's.
      this.valores = {};
      // What the old page still answers is about another construction.
      this.n++;
      this.listo = false;
      // two constructions can look alike by their key
      this.cargado = '';
      // Goes last because it ends in carga, which needs the key already empty.
      this.pinta();
    } else if (enlaces) {
      // The old warnings speak of links that may be gone; the next result brings the new ones.
      this.enlazado = { envia: {}, avisos: [] };
      this.pintaPie();
    }
    return otra || enlaces;
  }

  // --- what it holds -------------------------------------------------------------------------------------------

  private cambia(parche: Partial<DatosGeoGebra>, etiqueta: string): void {
    // Cleared before the commit, since the repaint that follows it reads both.
    this.libro = '';
    this.cargado = '';
    this.commit(parche, etiqueta);
  }

  /** A whole address is opened without waiting for its button. */
  protected override recoge(): void {
    clearTimeout(this.relojEnlace);
    const { enlace } = this;
    // Emptied before the checks, so one typed address is tried once, whether the clock or another
    // caller gets here first.
    this.enlace = '';
    if (enlace && !this.hay && this.viva && materialDe(enlace)) this.abreEnlace(enlace);
  }

  abreApp(id: string): void {
    // An unknown id falls back to classic.
    this.cambia({ ...VACIO, fuente: 'app', app: esApp(id) ? id : 'classic' }, 'GeoGebra en blanco');
  }

  abreEnlace(texto: string): void {
    const material = materialDe(texto);
    // A text that names no material leaves the current construction alone and just warns.
    if (material) {
      this.cambia({ ...VACIO, fuente: 'enlace', enlace: texto.trim(), material }, 'Material de GeoGebra');
    } else {
      const como = `Copia la dirección que empieza por ${sitio}/m/…`;
      avisa(`Ese enlace no es de un material de ${sitio}. ${como}`, 'warn');
    }
  }

  async abreArchivo(file: File): Promise<void> {
    try {
      // Read before anything changes: if the file cannot be read, the region keeps what it had and
      // the reason is shown.
      const ggb = await leeArchivo(file);
      this.cambia({ ...VACIO, fuente: 'archivo', ggb, archivo: file.name }, `Abrir ${file.name}`);
    } catch (error) {
      avisa(motivoDe(error), 'bad');
    }
  }

  private eligeArchivo(): void {
    eligeArchivo(`.ggb,${TIPO}`, (file) => this.abreArchivo(file));
  }

  private async pideEnlace(): Promise<void> {
    const texto = await TORV.App?.prompt({
      title: `Material de ${sitio}`,
      label: `Dirección (${sitio}/m/…):`,
      value: this.data.enlace,
    });
    // A cancelled or empty dialog changes nothing.
    if (texto) this.abreEnlace(texto);
  }

  private elige(): void {
    const caja = this.v!.barra.getBoundingClientRect();
    TORV.App?.menu(
      [
        { label: 'Abrir un archivo .ggb…', icon: 'fa-regular fa-folder-open', run: () => this.eligeArchivo() },
        { label: `Abrir un enlace de ${sitio}…`, icon: 'fa-solid fa-link', run: () => void this.pideEnlace() },
        ...APPS.map((a) => ({
          label: `GeoGebra en blanco: ${a.nombre}`,
          icon: a.icono,
          hint: a.desc,
          run: () => this.abreApp(a.id),
        })),
      ],
      caja.left + 40,
      caja.bottom + 2,
    );
  }

  descarga(): void {
    const { ggb, archivo } = this.data;
    // A construction opened from a link has nothing to save until the page answers with its state.
    if (!ggb) {
      avisa('Todavía no hay una construcción guardada: haz algún cambio en GeoGebra (o espera a que cargue).', 'info');
      return;
    }
    // The file keeps its own name. Otherwise the region's name is used with just word characters,
    // accented Latin letters, spaces and hyphens: Área: 1/2 gives Área 12. If nothing is left, it
    // is geogebra.
    const limpio =
      archivo ||
      this.nombreDe()
        .replace(/[^\w\u00c0-\u00ff -]/g, '')
        .trim() ||
      'geogebra';
    // The construction is kept in base64; atob gives one character per byte, and their codes make
    // the file.
    const bytes = Uint8Array.from(atob(ggb), (c) => c.charCodeAt(0));
    // The ending is removed before it is added, so mia.ggb does not become mia.ggb.ggb.
    descarga(`${limpio.replace(/\.ggb$/i, '')}.ggb`, new Blob([bytes], { type: TIPO }));
  }

  abreAparte(): void {
    const { material, app } = this.data;
    // Opens the public material or an empty app: changes kept in the sheet do not travel with the
    // address.
    abreFuera(material ? paginaDe(material) : `${GEOGEBRA.sitio}/${app}`);
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  override contextActions(): OpcionMenu[] {
    return [
      { label: 'Abrir otra cosa…', icon: 'fa-regular fa-folder-open', run: () => this.elige() },
      { label: 'Enlazar con la hoja…', icon: 'fa-solid fa-link', run: () => void this.dialogoEnlaces() },
      { label: 'Guardar como .ggb', icon: 'fa-solid fa-download', run: () => this.descarga() },
      { label: 'Recargar GeoGebra', icon: 'fa-solid fa-rotate-right', run: () => this.carga(true) },
    ];
  }

  quedaFuera(formato: FormatoTexto): string[] {
    // These two formats carry a line of text in place of the picture, while HTML includes it.
    return this.hay && (formato === 'latex' || formato === 'md') ? ['sin su imagen'] : [];
  }

  exportHTML(): string {
    // A region without content leaves no trace in the exports.
    return this.hay ? aHTML(this.data, this.nombreDe()) : '';
  }

  exportLatex(): string {
    return this.hay ? aLatex(this.data, this.nombreDe()) : '';
  }

  exportMarkdown(): string {
    return this.hay ? aMarkdown(this.data, this.nombreDe()) : '';
  }

  protected override nombreHablado(): string {
    return this.hay ? this.nombreDe() : 'GeoGebra, sin contenido';
  }

  enClaro(): string {
    const { material } = this.data;
    return material ? paginaDe(material) : this.nombreDe();
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    // Less the 60 that tamano takes off when it cannot measure, 240 leaves 180, still over its
    // floor of 150.
    return { w: 320, h: 240 };
  }
}
