import { registra } from '../../../torv';
import { type Clase, EN_COMUN, FIRMAS, POR_EXT, TIPOS, type TipoArchivo } from './tablas';

/** What a file is, in words for the user. */
export interface FichaArchivo {
  tipo: Clase | 'desconocido';
  /** With its article. */
  que: string;
  abre: boolean;
  /** What to do with it; empty when it opens. */
  aviso: string;
}

const ext = (nombre?: string | null): string => /\.([a-z\d]+)$/i.exec(nombre ?? '')?.[1]?.toLowerCase() ?? '';

function ficha(tipo: Clase | undefined, nombre?: string | null): FichaArchivo {
  const corto = (nombre ?? '').replace(/^.*[/\\]/s, '') || 'El archivo';
  if (!tipo) {
    return {
      tipo: 'desconocido',
      que: 'un archivo',
      abre: false,
      aviso: `«${corto}» no es un archivo que esta aplicación abra. Se sueltan aquí hojas .torv, imágenes, hojas de cálculo (Excel, LibreOffice, CSV), documentos de Word (.docx), PDF y archivos de GeoGebra.`,
    };
  }
  const { que, abre = false, consejo }: TipoArchivo = TIPOS[tipo];
  return { tipo, que, abre, aviso: abre ? '' : `«${corto}» es ${que}. ${consejo}` };
}

const porNombre = (nombre?: string | null): FichaArchivo => ficha(POR_EXT.get(ext(nombre)), nombre);

/** The kind that the first bytes tell; `ole` for any old Office document. */
function porFirma(bytes?: Uint8Array | null): Clase | 'ole' | undefined {
  if (!bytes || bytes.length < 4) return undefined;
  const comienzo = String.fromCharCode(...bytes.subarray(0, 8));
  return FIRMAS.find(([firma]) => comienzo.startsWith(firma))?.[1];
}

/** What a file is. Its first bytes decide; its name, among the kinds that begin alike and where they tell nothing. */
function detecta(nombre?: string | null, bytes?: Uint8Array | null): FichaArchivo {
  const firma = porFirma(bytes);
  const comun = EN_COMUN.get(firma ?? '');
  if (!comun) return firma ? ficha(firma as Clase, nombre) : porNombre(nombre);
  const delNombre = POR_EXT.get(ext(nombre));
  return ficha(delNombre && comun.entre.includes(delNombre) ? delNombre : comun.otro, nombre);
}

export const ImportarDetecta = { porNombre, porFirma, detecta, ext, TIPOS };

declare module '../../../torv' {
  interface Modulos {
    ImportarDetecta: typeof ImportarDetecta;
  }
}
registra('ImportarDetecta', ImportarDetecta);
