import type { Documento, Region, RegionRecord } from './documento/tipos';
import type { ServiciosApp, TipoAviso, VistaHoja } from './servicios';

/** The small service object that a panel gets to read the sheet and write into it. */
export interface ApiPanel {
  pal: BarraLateral;
  app: ServiciosApp;
  doc: Documento;
  id: string;
  /** What stands in the panel's search box. */
  consulta(): string;
  insertar(latex: string, opciones?: { typed?: boolean; source?: string }): Region | null;
  formula(latex: string, nombre?: string): Region;
  region(tipo: string, extra?: Partial<RegionRecord>): Region | null;
  aviso(texto: string, opciones?: { tipo?: TipoAviso; ms?: number }): void;
}

/** A side panel, as its owner registers it. */
export interface DefinicionPanel {
  id: string;
  titulo?: string;
  icono?: string;
  orden?: number;
  /** The panel reads a search text. */
  buscar?: boolean;
  ayuda?: string;
  render(host: HTMLElement, api: ApiPanel): void;
  refrescar?(host: HTMLElement, api: ApiPanel): void;
  alAbrir?(): void;
  alCerrar?(): void;
}

/** The side bar, as the rest of the program uses it. */
export interface BarraLateral {
  toggleCollapsed(plegada: boolean, o?: { sinGuardar?: boolean }): void;
  /** Shows a panel wherever it is, and unfolds the side bar. */
  mostrar(id: string): BarraLateral;
  abreOperacion(id: string): Region | null;
}

export interface ClaseBarraLateral {
  new (o: { el: HTMLElement; doc: Documento; app: ServiciosApp }): BarraLateral;
  registrar(panel: DefinicionPanel): string | null;
}

/** The ribbon, as the application object uses it. */
export interface Cinta {
  /** The id of the tab on show. */
  tab?: string | null;
  showTab?(id: string): void;
  /** Shows the sheet view's state in the controls. */
  sync(): void;
}

export interface ClaseCinta {
  new (o: { el: HTMLElement; app: ServiciosApp; doc: Documento; sheet: VistaHoja }): Cinta;
}

declare module '../torv' {
  interface Modulos {
    Palettes: ClaseBarraLateral;
    Ribbon: ClaseCinta;
  }
}
