/** What the shells around the page may offer. Each operation is used only when it is there. */

export interface EstadoVentana {
  maximizada: boolean;
  pantalla: boolean;
}

export interface AvisoEscritorio {
  texto?: string;
  tipo?: 'ok' | 'warn' | 'bad' | 'info';
  ms?: number;
}

export interface RespuestaFichero {
  ok: boolean;
  ruta?: string;
  nombre?: string;
  texto?: string;
  cancelado?: boolean;
  error?: string;
  /** The file is no longer where it was. */
  noEsta?: boolean;
}

export interface Escritorio {
  alAviso?(fn: (aviso: AvisoEscritorio) => void): void;
  alRescate?(
    fn: (r: { recientes?: { title: string; nombre: string; ruta: string; saved: number }[]; hojas?: number }) => void,
  ): void;
  carpetaDatos?(carpeta: string): Promise<unknown>;
  ventana?(accion: 'estado' | 'minimizar' | 'maximizar' | 'pantalla' | 'cerrar'): Promise<EstadoVentana>;
  alCambiarVentana?(fn: (estado: EstadoVentana) => void): void;
  autoguardar?(hoja: { id: string; texto: string }): Promise<{ ok: boolean }>;
  autoguardados?(): Promise<{ id: string; titulo: string; fecha: number; regiones: number; origen?: string }[]>;
  leerAutoguardado?(que: { id: string; origen: 'recuperada' | 'auto' }): Promise<{ ok: boolean; texto?: string }>;
  guardarArchivo?(que: Record<string, unknown>): Promise<RespuestaFichero>;
  abrirArchivo?(que?: Record<string, unknown>): Promise<RespuestaFichero>;
  leerArchivo?(ruta: string): Promise<RespuestaFichero>;
  alAbrir?(fn: (fichero: RespuestaFichero) => void): void;
  alComando?(fn: (comando: string) => void): void;
}

/** The desktop shell's bridge, when the page runs inside it. */
export const escritorio = (): Escritorio | undefined =>
  (globalThis as { TORV_ESCRITORIO?: Escritorio }).TORV_ESCRITORIO;
