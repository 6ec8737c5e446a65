import { type AlVisor, type DelVisor, MARCA } from '../../math/documentos/geogebra/mensajes';
import { visorUrl } from '../../math/documentos/geogebra/visor';

/** How long the viewer's page may take to say a word, in ms. */
const SIN_RESPUESTA = 12_000;

export interface AlConversar {
  mensaje(m: DelVisor): void;
  /** The page did not come. */
  callado(): void;
}

/** The line between a region and the page in its frame, where GeoGebra runs. */
export class Conversa {
  private origen = '*';
  private reloj: ReturnType<typeof setTimeout> | undefined;
  private readonly fin = new AbortController();

  constructor(
    private readonly marco: HTMLIFrameElement,
    private readonly al: AlConversar,
  ) {
    window.addEventListener('message', (ev) => this.oye(ev), { signal: this.fin.signal });
  }

  /** Only this frame's own page is heard, whatever others say. */
  private oye({ source, data }: MessageEvent): void {
    if (!source || source !== this.marco.contentWindow || data?.torv !== MARCA) return;
    if (data.tipo === 'hola') clearTimeout(this.reloj);
    this.al.mensaje(data as DelVisor);
  }

  manda(mensaje: AlVisor): void {
    try {
      this.marco.contentWindow?.postMessage({ torv: MARCA, ...mensaje }, this.origen);
    } catch {
      // the page is on its way
    }
  }

  /** Loads the viewer anew. */
  carga(): void {
    const { url, origen } = visorUrl(location);
    const u = new URL(url);
    u.searchParams.set('r', String(Date.now()));
    this.origen = origen;
    this.marco.src = u.href;
    this.espera();
  }

  espera(): void {
    clearTimeout(this.reloj);
    this.reloj = setTimeout(() => this.al.callado(), SIN_RESPUESTA);
  }

  termina(): void {
    clearTimeout(this.reloj);
    this.fin.abort();
  }
}
