import type { InfoSitio } from '../../core/ajenos';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import { escritorio } from '../../core/puentes';
import { EJEMPLOS_WEB, type EjemploWeb } from '../../datos/ejemplos-web';
import { abreFuera, cuandoSeVea, el, type Oyentes, oyentes } from '../../kits/dom';
import { analiza, etiquetaDe, srcDeIframe, urlSuelta } from '../../math/documentos/direccion-web';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { ponEncima } from '../base/encima';
import { icono } from '../base/piezas';
import { alternativa } from './alternativa';
import { casa, type DatosWeb, leeWeb, type Tarjeta, tarjetaDe } from './datos';
import { type Cartel, cartelHTML, cartelLatex, cartelMarkdown, cartelPapel } from './exporta';
import { construyeVista, type Vista } from './vista';

const EN_LA_HOJA =
  'Esa dirección no es de una página web (http o https). Una imagen o un archivo del equipo se inserta arrastrándolo a la hoja.';
const TARJETA = 'Ese sitio no se deja ver dentro de la hoja: queda como tarjeta con su enlace.';
const DRIVE =
  'En Drive: compartir → «cualquier persona con el enlace» → copiar el enlace, y pegarlo aquí. Se abre en vista previa.';

/** An address typed as «www.…» leads nowhere outside this page. */
const conEsquema = (url: string, info: InfoSitio): string => urlSuelta(url) ?? info.url;

function consejo({ tipo }: InfoSitio): string {
  if (tipo === 'video') return 'Si el vídeo no arranca, míralo aparte.';
  return escritorio()
    ? 'Si la página pide iniciar sesión o se ve en blanco, ábrela aparte.'
    : '¿Se ve en blanco o dice que no se puede abrir? Ese sitio prohíbe incrustarse (campus virtuales, bancos, redes sociales): ábrelo aparte.';
}

/** Somebody else's page inside the sheet: apart from it, and only an address when printed. */
export class WebRegion extends BaseRegion<DatosWeb> {
  protected override readonly marco = 'lleno';
  static validateData = leeWeb;
  static analiza = analiza;

  protected override readonly alEscribir = 'Dirección de la página';
  private info: InfoSitio | null = null;
  private v: Vista | null = null;
  private medio: HTMLMediaElement | null = null;
  private vida: Oyentes | null = null;
  private seVe = false;
  /** What the card and the paper show now. */
  private enTarjeta = '';
  private enPapel = '';

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ??= 560;
    this.h ??= 380;
    this.info = analiza(this.data.url);
  }

  // --- what it shows -------------------------------------------------------------------------------------------

  private get cartel(): Cartel | null {
    const { url, titulo } = this.data;
    return this.info && { nombre: etiquetaDe(this.info, titulo), url: conEsquema(url, this.info) };
  }

  override render(): void {
    const v = construyeVista({
      toma: (texto) => this.ponUrl(texto),
      recarga: () => this.recarga(),
      abreAparte: () => this.abreAparte(),
      ejemplos: (boton) => this.menuEjemplos(boton),
      elegida: () => this.selected,
    });
    this.v = v;
    this.body!.append(v.barra, v.cuerpo, v.pie);
    v.campo.value = this.data.url;
    v.campo.addEventListener('keydown', (ev) => this.alTeclear(ev));
    v.campo.addEventListener('change', () => {
      if (v.campo.value.trim() !== this.data.url) this.ponUrl(v.campo.value);
    });
    v.campo.addEventListener('paste', (ev) => {
      const url = urlSuelta(ev.clipboardData?.getData('text/plain') ?? '');
      if (!url) return;
      ev.preventDefault();
      // the sheet would make another region of it
      ev.stopPropagation();
      this.ponUrl(url);
      v.campo.blur();
    });
    this.pinta();
  }

  protected override mounted(): void {
    this.vida = oyentes();
    this.vida.en(window, 'online', () => this.pinta());
    ponEncima(this.v!.marco, this.v!.cuerpo, this.vida);
    this.elevaPelicula();
    cuandoSeVea(this.v!.cuerpo, this.vida, () => {
      this.seVe = true;
      this.pinta();
    });
  }

  protected override beforeUnmount(): void {
    this.vida?.termina();
  }

  private alTeclear(ev: KeyboardEvent): void {
    const { campo } = this.v!;
    if (ev.isComposing || (ev.key !== 'Enter' && ev.key !== 'Escape')) return;
    ev.preventDefault();
    ev.stopPropagation();
    if (ev.key === 'Enter') this.ponUrl(campo.value);
    else campo.value = this.data.url;
    campo.blur();
  }

  private pinta(): void {
    const { v, info } = this;
    if (!v) return;
    const enMarco = v.marco.getAttribute('src') ?? '';
    const tarjeta = info && tarjetaDe(info, enMarco === info.url || this.medio !== null, casa());
    const media = info !== null && !tarjeta && info.tipo === 'media';
    const pagina = info !== null && !tarjeta && !media;
    v.vacia.hidden = info !== null;
    this.el?.classList.toggle('torv-no-imprime', info === null);
    v.marco.hidden = !pagina;
    v.marco.title = etiquetaDe(info, this.data.titulo);
    if (pagina && enMarco !== info.url && this.seVe) v.marco.src = info.url;
    // Nothing hidden goes on playing.
    else if (!pagina && enMarco) v.marco.removeAttribute('src');
    this.pintaTarjeta(tarjeta);
    this.pintaMedio(media ? info : null);
    this.pintaPapel();
    this.el!.classList.toggle('tiene-url', info !== null);
    this.pintaEleccion();
  }

  private pintaTarjeta(clase: Tarjeta | null): void {
    const { alternativa: hueco } = this.v!;
    const { cartel, info } = this;
    hueco.hidden = !clase;
    const clave = clase && cartel ? JSON.stringify([clase, cartel]) : '';
    if (clave === this.enTarjeta) return;
    this.enTarjeta = clave;
    hueco.replaceChildren(
      ...(clase && cartel && info ? [alternativa(clase, { info, ...cartel, abre: () => this.abreAparte() })] : []),
    );
  }

  private pintaMedio(info: InfoSitio | null): void {
    if (this.medio?.getAttribute('src') === info?.url) return;
    this.medio?.remove();
    this.medio = null;
    if (!info) return;
    const props = { class: 'torv-web-medio', src: info.url, controls: true, preload: 'metadata', playsinline: true };
    this.medio = el(info.medio === 'audio' ? 'audio' : 'video', { ...props, title: this.cartel?.nombre });
    this.v!.capa.el.before(this.medio);
    this.elevaPelicula();
  }

  private elevaPelicula(): void {
    if (this.vida && this.medio?.tagName === 'VIDEO') ponEncima(this.medio, this.v!.cuerpo, this.vida);
  }

  private pintaPapel(): void {
    const { cartel } = this;
    const clave = JSON.stringify(cartel);
    if (clave === this.enPapel) return;
    this.enPapel = clave;
    this.v!.papel.replaceChildren(...(cartel ? cartelPapel(cartel).filter((n) => n !== null) : []));
  }

  /** The page answers the pointer only while its region is chosen. */
  private pintaEleccion(): void {
    const { v, info } = this;
    if (!v) return;
    v.capa.muestra(!this.selected);
    v.pie.hidden = !this.selected || !info || !v.alternativa.hidden;
    if (v.pie.hidden || !info) return;
    v.pie.replaceChildren(
      icono('fa-solid fa-circle-info'),
      el('span', null, consejo(info)),
      el('button', { type: 'button', class: 'torv-btn is-sm', onclick: () => this.abreAparte() }, 'Abrir aparte'),
    );
  }

  protected override onSelect(): void {
    this.pintaEleccion();
  }

  protected override alCambiar(claves: ReadonlySet<string>): false {
    if (claves.has('url')) {
      this.info = analiza(this.data.url);
      if (this.v) this.v.campo.value = this.data.url;
    }
    if (claves.has('url') || claves.has('titulo')) this.pinta();
    return false;
  }

  // --- the address ---------------------------------------------------------------------------------------------

  ponUrl(texto: string): void {
    const t = srcDeIframe(texto) || (urlSuelta(texto) ?? texto.trim());
    const info = analiza(t);
    if (t && !info) {
      TORV.App?.toast(EN_LA_HOJA, { tipo: 'warn', ms: 5000 });
      return;
    }
    if (info?.url === this.info?.url) {
      this.v!.campo.value = this.data.url;
      this.recarga();
      return;
    }
    this.commit({ url: t }, this.alEscribir);
    if (!info) return;
    if (info.tipo === 'enlace' || info.tipo === 'pdf') TORV.App?.toast(TARJETA, { tipo: 'info', ms: 2600 });
    else if (info.url !== t) {
      TORV.App?.toast('Dirección convertida a su forma incrustable.', { tipo: 'ok', ms: 1800 });
    }
  }

  /** Saved while an address is being typed, the sheet has it. */
  protected override recoge(): void {
    const url = this.v?.campo.value.trim() ?? '';
    if (url !== this.data.url && analiza(url)) this.escribe({ url });
  }

  recarga(): void {
    const { v, info } = this;
    if (!v || !info || v.marco.hidden) return;
    v.marco.removeAttribute('src');
    setTimeout(() => this.pinta(), 30);
  }

  abreAparte(): void {
    const { url } = this.data;
    if (this.info) abreFuera(conEsquema(url, this.info));
  }

  menuEjemplos(boton: HTMLElement): void {
    const abre = ({ url }: EjemploWeb): void => {
      if (url) this.ponUrl(url);
      else TORV.App?.toast(DRIVE, { tipo: 'info', ms: 6000 });
    };
    const { left, bottom } = boton.getBoundingClientRect();
    const opciones = EJEMPLOS_WEB.map((e) => ({ icon: e.icono, label: e.label, hint: e.hint, run: () => abre(e) }));
    TORV.App?.menu(opciones, left, bottom + 4);
  }

  private async cambia(): Promise<void> {
    const url = await TORV.App?.prompt({
      title: 'Página web',
      label: 'Dirección (https://…):',
      value: this.data.url,
    });
    if (typeof url === 'string') this.ponUrl(url);
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  override contextActions(): OpcionMenu[] {
    return [
      {
        label: 'Abrir la página aparte',
        icon: 'fa-solid fa-arrow-up-right-from-square',
        run: () => this.abreAparte(),
      },
      { label: 'Recargar', icon: 'fa-solid fa-rotate-right', run: () => this.recarga() },
      { label: 'Cambiar la dirección…', icon: 'fa-solid fa-link', run: () => void this.cambia() },
      {
        label: 'Ejemplos que se dejan incrustar…',
        icon: 'fa-solid fa-wand-magic-sparkles',
        run: () => this.v && this.menuEjemplos(this.v.ejemplos),
      },
    ];
  }

  exportHTML(): string {
    return this.cartel ? cartelHTML(this.cartel) : '';
  }

  exportLatex(): string {
    return this.cartel ? cartelLatex(this.cartel) : '';
  }

  exportMarkdown(): string {
    return this.cartel ? cartelMarkdown(this.cartel) : '';
  }

  enClaro(): string {
    return this.data.url;
  }

  protected override nombreHablado(): string {
    return this.info ? `Página web: ${etiquetaDe(this.info, this.data.titulo)}` : 'Página web';
  }

  override focus(): void {
    if (this.info) super.focus();
    else setTimeout(() => this.v?.campo.focus({ preventScroll: true }));
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 240, h: 160 };
  }
}
