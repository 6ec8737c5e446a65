import type { Autoguardada, Documento, Enlazado, HojaLimpia } from '../documento/tipos';
import type { CapaInstrumentos } from './dibujo';

/** The file the sheet is linked to, and everything that reads or writes files. */
export interface Archivo {
  readonly actual: Enlazado | null;
  init(app: unknown): unknown;
  vincula(origen: Enlazado | null): void;
  archivoDe(item: Autoguardada, hoja: HojaLimpia): Promise<{ origen: Enlazado; entera: boolean } | null>;
  guardar(): Promise<boolean>;
  guardarComo(): Promise<boolean>;
  abrir(): Promise<unknown>;
  abrirArchivo(): Promise<boolean>;
  abreFile(file: File, handle?: FileSystemFileHandle): Promise<boolean>;
  abrirReciente(entrada: { id: string; title: string }): Promise<boolean>;
  bienvenida(caja: HTMLElement | null, cierra: (alMenos: number) => Promise<void>): unknown;
  exportar(): Promise<unknown>;
  imprimir(): Promise<unknown>;
  /**
   * What printing and every export wait for: what is still being typed is taken in, and each region is there and ready
   * for white paper.
   */
  preparaExporta(doc: Documento): Promise<void>;
}

/** What an export to text could not carry. */
export interface InformeExport {
  formato: string;
  /** Names of the regions left out. */
  omitidas: string[];
  /** Names of those that went without their picture. */
  sinDibujo: string[];
  /** What went only in part, and what of it. */
  partes?: string[];
}

/** Writes the sheet in other formats. `nombre` is a file name without its extension. */
export interface Exportador {
  /** "fiel": a picture of every page, downloaded. "texto": a window to print from. `avisos`: what does not look the same. */
  toPDF(
    doc: Documento,
    o: { modo: 'fiel' | 'texto'; nombre: string; avanza?(hechas: number, todas: number): void; senal?: AbortSignal },
  ): Promise<{ modo: 'fiel' | 'texto' | 'html'; avisos?: string[] }>;
  toPNG(doc: Documento, o: { nombre: string; senal?: AbortSignal }): Promise<{ avisos?: string[] }>;
  /** Prints pictures of the pages, where the sheet's own window cannot be printed. */
  imprimeHojas(doc: Documento, o: { senal?: AbortSignal }): Promise<{ avisos?: string[] }>;
  /** `taller`: a handout, with questions and without results. */
  toHTML(doc: Documento, o?: { taller?: boolean; autoprint?: boolean }): string;
  /** The page with the fonts that its texts were given. */
  conLetras(html: string): Promise<string>;
  toLatex(doc: Documento): string;
  toMarkdown(doc: Documento): string;
  download(nombre: string, texto: string, tipo?: string): void;
  /** Of the last export to text. */
  ultimoInforme(): InformeExport;
  /** The report in words; empty when nothing is missing. */
  avisoOmitidas(informe: InformeExport, donde: string): string;
}

/** The bridge of the Android shell; `activo` only inside it. */
export interface PuenteAndroid {
  activo: boolean;
  /** Immersive full screen is on. */
  inmersiva: boolean;
  pantalla(on?: boolean): Promise<unknown>;
  guarda(nombre: string, datos: Blob): Promise<{ ok: boolean; nombre?: string }>;
  guardaTexto(nombre: string, texto: string, mime: string): Promise<{ ok: boolean; nombre?: string }>;
  /** Prints a whole page; tells the user when it cannot. */
  imprimeHtml(html: string): Promise<void>;
  /** The address of the copy of a library file that the shell carries. */
  local(url: string): string;
}

/** A picture as it goes into a sheet, with its size in px. */
export interface ImagenImportada {
  src: string;
  w: number;
  h: number;
  /** Empty margins were taken away. */
  recortada: boolean;
  reducida: boolean;
}

/** What an address is for the sheet: a page, a video, a file of sound… */
export interface InfoSitio {
  tipo: 'pagina' | 'video' | 'media' | 'enlace' | 'pdf';
  /** Ready to be opened or put in a frame. */
  url: string;
  /** The service it belongs to. */
  sitio?: string;
  medio?: 'audio' | 'video';
  id?: string;
  miniatura?: string;
}

/** What pasting and dropping use of modules that read foreign content. */
export interface LectoresAjenos {
  ImageRegion: { fromFile(file: Blob): Promise<ImagenImportada> };
  WebRegion: { analiza(direccion: string): InfoSitio | null };
  GeoGebraRegion: { leeArchivo(file: File): Promise<string> };
  DibujoRegion: {
    papelConFiguras(doc: Documento): { copiaFiguras(cortar: boolean): { texto: string; n: number } | null } | null;
    hayFiguras(): boolean;
    paqueteFiguras(): string;
    fijaPortapapeles(figuras: unknown[], texto: string, origen: string | null): void;
    desempaqueta(texto: string): unknown[] | null;
    pegaFigurasEnHoja(app: unknown): boolean;
    abreSelectorEmojis(ancla?: HTMLElement): void;
    /** Puts an emoji in the middle of what is seen of the paper. */
    ponEmoji(capa: CapaInstrumentos | null, emoji: string): boolean;
    /** Takes in the label that is being written. */
    asientaTexto(): void;
  };
}

declare module '../../torv' {
  interface Modulos extends LectoresAjenos {
    Archivo: Archivo;
    Export: Exportador;
    Android: PuenteAndroid;
    /** A sheet as a link that holds it whole. */
    Compartir: { abre(app: unknown): unknown };
  }
}
