import type { ImagenImportada } from '../../core/ajenos';
import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import { motivoDe } from '../../kits/comun';
import { el } from '../../kits/dom';
import { bordesUtiles, importa, MAX_LADO, recortaSrc } from '../../math/documentos/imagen';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { contenido } from './contenido';
import { cajaNueva, type DatosImagen, leeImagen, RELLENO } from './datos';

const PAGINA = { w: 816, h: 1056 };
const MARGEN = 24;
const MINIMO = 48;

const pagina = (): { w: number; h: number } => TORV.Sheet?.instancia?.pageSize() ?? PAGINA;

/** The sum of some lengths of a computed style. */
const suma = (estilo: CSSStyleDeclaration, ...claves: string[]): number =>
  claves.reduce((s, clave) => s + (Number.parseFloat(estilo.getPropertyValue(clave)) || 0), 0);

const avisaFallo = (error: unknown): void => void TORV.App?.toast(motivoDe(error), { tipo: 'bad' });

/** A picture on the paper. The sheet carries it inside, and its box keeps its proportion. */
export class ImageRegion extends BaseRegion<DatosImagen> {
  static validateData = leeImagen;
  static porReferencia = ['src'];
  static fromFile = importa;
  static recortaSrc = recortaSrc;
  static bordesUtiles = bordesUtiles;
  static MAX_LADO = MAX_LADO;

  private img: HTMLImageElement | null = null;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    if (!this.w) Object.assign(this, cajaNueva(this.data, pagina().h));
    else this.h ??= this.altoPara(this.w);
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    const { src, alt } = this.data;
    this.img = src ? el('img', { class: 'torv-img', alt, src, draggable: 'false' }) : null;
    this.img?.addEventListener('load', () => this.ajusta());
    this.body!.replaceChildren(this.img ?? this.hueco());
    this.el?.classList.toggle('es-vacia', this.vacia);
  }

  /** Takes what is dropped on it; what is pasted arrives through `llena`. */
  private hueco(): HTMLElement {
    const caja = el('div', { class: 'torv-img-vacia torv-no-imprime' }, 'Sin imagen: pega o suelta una aquí');
    caja.addEventListener('drop', (ev) => {
      const file = [...(ev.dataTransfer?.files ?? [])].find((f) => f.type.startsWith('image/'));
      if (!file) return;
      ev.preventDefault();
      ev.stopPropagation();
      void this.llena(file);
    });
    return caja;
  }

  get vacia(): boolean {
    return !this.data.src;
  }

  async llena(file: Blob): Promise<void> {
    try {
      this.pon(await importa(file), 'Cambiar imagen');
    } catch (error) {
      avisaFallo(error);
    }
  }

  protected override alCambiar(claves: ReadonlySet<string>): false {
    if (claves.has('src') || claves.has('alt')) this.render();
    this.ajusta();
    return false;
  }

  protected override mounted(): void {
    this.ajusta();
  }

  override onGeometry(): void {
    this.ajusta();
  }

  protected override onStyle(): void {
    this.ajusta();
  }

  /** Its size is written out: the picture of the page for a PDF knows no other way of fitting. */
  private ajusta(): void {
    const { img, body } = this;
    const { nw, nh } = this.data;
    if (!img || !body?.clientWidth || !body.clientHeight) return;
    const s = Math.min(body.clientWidth / nw, body.clientHeight / nh);
    const px = (n: number): string => `${n.toFixed(2)}px`;
    Object.assign(img.style, {
      width: px(nw * s),
      height: px(nh * s),
      marginLeft: px((body.clientWidth - nw * s) / 2),
      marginTop: px((body.clientHeight - nh * s) / 2),
    });
  }

  /** What air, frame and border take of the box in each direction. */
  private relleno(): { x: number; y: number } {
    if (!this.el?.isConnected) return { x: RELLENO, y: RELLENO };
    const [caja, cuerpo] = [getComputedStyle(this.el), getComputedStyle(this.body!)];
    const de = (a: string, b: string): number =>
      suma(caja, `padding-${a}`, `padding-${b}`, `border-${a}-width`, `border-${b}-width`) +
      suma(cuerpo, `padding-${a}`, `padding-${b}`, `border-${a}-width`, `border-${b}-width`);
    return { x: de('left', 'right'), y: de('top', 'bottom') };
  }

  // --- size ----------------------------------------------------------------------------------------------------

  override contenido(): Bloque[] {
    return contenido(this);
  }

  resizable(): boolean {
    return true;
  }

  keepAspect(): boolean {
    return true;
  }

  aspect(): number {
    return this.data.nw / this.data.nh;
  }

  altoPara(w: number): number {
    return this.altoDe(this.data, w);
  }

  private altoDe({ nw, nh }: Pick<DatosImagen, 'nw' | 'nh'>, w: number): number {
    const { x, y } = this.relleno();
    return Math.max(24, Math.round(((w - x) * nh) / nw + y));
  }

  /** As many pixels as it has, but never past the right margin. */
  private tamanoNatural(): void {
    const margen = TORV.Pagina?.margenesPx().der ?? MARGEN;
    const util = Math.max(MINIMO, pagina().w - margen - this.x);
    const w = Math.round(Math.min(this.data.nw + this.relleno().x, util));
    this.doc.resize(this.id, w, this.altoPara(w));
  }

  // --- actions -------------------------------------------------------------------------------------------------

  /** Another picture in the same width, whose height follows. */
  private pon({ src, w, h }: Pick<ImagenImportada, 'src' | 'w' | 'h'>, label: string): void {
    if (!this.viva) return;
    const nuevo = w && h ? { nw: w, nh: h, h: this.altoDe({ nw: w, nh: h }, this.w ?? cajaNueva(this.data, 0).w) } : {};
    this.commit({ src, ...nuevo }, label);
  }

  private async recorta(): Promise<void> {
    const { src } = this.data;
    if (!src) return;
    try {
      const recortada = await recortaSrc(src);
      if (!recortada) TORV.App?.toast('Esta imagen no tiene márgenes vacíos que quitar.', { tipo: 'info' });
      else if (this.data.src === src) {
        this.pon(recortada, 'Recortar márgenes');
        TORV.App?.toast('Márgenes vacíos quitados (Ctrl+Z lo deshace).', { tipo: 'ok', ms: 2200 });
      }
    } catch (error) {
      avisaFallo(error);
    }
  }

  private async describe(): Promise<void> {
    const alt = await TORV.App?.prompt({
      title: 'Texto alternativo',
      label: 'Describe la imagen',
      value: this.data.alt,
    });
    if (typeof alt === 'string' && alt !== this.data.alt) this.commit({ alt }, 'Texto alternativo');
  }

  override contextActions(): OpcionMenu[] {
    return [
      {
        label: 'Cambiar imagen…',
        icon: 'fa-regular fa-image',
        run: () => TORV.App?.pickImage((imagen) => this.pon(imagen, 'Cambiar imagen')),
      },
      { label: 'Recortar los márgenes vacíos', icon: 'fa-solid fa-crop-simple', run: () => void this.recorta() },
      { label: 'Texto alternativo…', icon: 'fa-solid fa-universal-access', run: () => void this.describe() },
      {
        label: 'Tamaño natural (sin salirse de la página)',
        icon: 'fa-solid fa-arrows-left-right-to-line',
        run: () => this.tamanoNatural(),
      },
    ];
  }

  protected override nombreHablado(): string {
    return this.data.alt ? `Imagen: ${this.data.alt}` : 'Imagen';
  }

  enClaro(): string {
    return this.data.alt;
  }
}
