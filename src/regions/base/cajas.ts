import { asegura, cargado, tarjetaDe } from '../../core/documento/registro';
import type { RegionRecord } from '../../core/documento/tipos';
import { motivoDe } from '../../kits/comun';
import { el } from '../../kits/dom';
import { BaseRegion } from './base';

function linea(documento: Document, clase: string, texto: string): HTMLElement {
  const nodo = documento.createElement('div');
  nodo.className = clase;
  nodo.textContent = texto;
  return nodo;
}

/** The grey box of a region that this version cannot show. Its record is kept and saved back whole. */
export class RegionDesconocida extends BaseRegion {
  protected _fallo: unknown = null;

  static validateData(registro: RegionRecord): RegionRecord {
    return registro;
  }

  override render(): void {
    const documento = this.body!.ownerDocument;
    this.el!.classList.add('torv-desconocida');
    this.body!.replaceChildren(
      linea(documento, 'torv-desconocida-t', `Región «${this.type}» que esta versión no sabe mostrar`),
      linea(
        documento,
        'torv-desconocida-d',
        'Se conserva intacta al guardar. Si es un laboratorio, puede que no haya cargado por falta de conexión: conéctate a internet y recarga (F5), o actualiza Torvaly.',
      ),
    );
    if (this._fallo) this._ponFallo();
  }

  protected _ponFallo(): void {
    const motivo = motivoDe(this._fallo);
    this.body!.append(linea(this.body!.ownerDocument, 'torv-desconocida-f', `Motivo: ${motivo}`));
  }

  /** Nobody changes what is in it. */
  override serialize(): RegionRecord {
    return { ...this.data };
  }
}

/** The box of a region whose code is on its way. */
export class RegionPendiente extends RegionDesconocida {
  override pendiente = true;
  readonly deHoja = this.doc.cargando;

  /** With its code at hand it has only to wait for its turn: until then the page lays out what is seen. */
  override mount(capa: HTMLElement, delante: Element | null = null): void {
    if (!this.doc.cargando || !cargado(this.type)) super.mount(capa, delante);
  }

  /** The look belongs to the region that comes. */
  override applyStyle(): void {}

  override render(): void {
    if (this._fallo) {
      this.el!.classList.remove('torv-pendiente');
      super.render();
      return;
    }
    const nombre = tarjetaDe(this.type)?.nombre;
    this.el!.classList.add('torv-desconocida', 'torv-pendiente');
    this.body!.replaceChildren(
      linea(
        this.body!.ownerDocument,
        'torv-desconocida-t',
        `Cargando ${nombre ? `«${nombre}»` : `la región «${this.type}»`}…`,
      ),
    );
  }

  /** The code did not come, or could not build the region. */
  falla(error: unknown): void {
    this._fallo = error ?? new Error('no se pudo cargar');
    if (!this.body) return;
    this.render();
    this.body.append(
      el(
        'button',
        { type: 'button', class: 'torv-btn is-sm', onclick: () => void this.reintenta() },
        'Volver a intentar',
      ),
    );
    addEventListener('online', () => void this.reintenta(), { once: true });
  }

  private async reintenta(): Promise<void> {
    if (!this._fallo || !this.viva) return;
    this._fallo = null;
    this.render();
    try {
      await asegura(this.type);
      this.doc.reemplazaPendientes(this.type);
    } catch (error) {
      this.falla(error);
    }
  }
}
