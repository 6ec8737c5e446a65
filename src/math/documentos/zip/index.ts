import { registra } from '../../../torv';
import { crc32 } from './crc';
import { empieza, LIM, leeDirectorio, type Parte, u16 } from './directorio';
import { infla } from './infla';

/** An archive in memory. Its parts are decompressed when they are asked for. */
export interface ZipAbierto {
  nombres: string[];
  /** As its index tells; -1 when there is no such part. */
  tamano(nombre: string): number;
  lee(nombre: string): Promise<Uint8Array | undefined>;
  /** The same as text in UTF-8. */
  texto(nombre: string): Promise<string | undefined>;
}

/** A part may grow so much beyond what it declares. */
const HOLGURA = 1024;

const danada = (nombre: string): Error => new Error(`La parte «${nombre}» está dañada.`);

function datosDe(bytes: Uint8Array, nombre: string, { cabecera, comprimido }: Parte): Uint8Array {
  const trasNombre = cabecera + 30 + u16(bytes, cabecera + 26);
  const suNombre = new TextDecoder().decode(bytes.subarray(cabecera + 30, trasNombre));
  if (!empieza(bytes, cabecera, 0x04034b50) || suNombre !== nombre) throw danada(nombre);
  const desde = trasNombre + u16(bytes, cabecera + 28);
  if (desde + comprimido > bytes.length) throw new Error(`La parte «${nombre}» está cortada.`);
  return bytes.subarray(desde, desde + comprimido);
}

function abre(entrada: Uint8Array | ArrayBuffer): ZipAbierto {
  const bytes = entrada instanceof Uint8Array ? entrada : new Uint8Array(entrada);
  const partes = leeDirectorio(bytes);
  const lee = async (nombre: string): Promise<Uint8Array | undefined> => {
    const parte = partes.get(nombre);
    if (!parte) return undefined;
    const datos = await desplegada(datosDe(bytes, nombre, parte), nombre, parte);
    if (parte.crc !== 0 && crc32(datos) !== parte.crc) throw danada(nombre);
    return datos;
  };
  const desplegada = async (datos: Uint8Array, nombre: string, parte: Parte): Promise<Uint8Array> => {
    if (parte.metodo === 0) return datos.slice();
    if (parte.metodo !== 8) throw new Error(`La parte «${nombre}» usa una compresión que no se conoce.`);
    return infla(datos, Math.min(LIM.entrada, parte.tamano + HOLGURA), {
      danado: danada(nombre).message,
      grande: `La parte «${nombre}» crece más de lo que declara: el archivo es sospechoso y no se abre.`,
    });
  };
  return {
    nombres: [...partes.keys()],
    tamano: (nombre) => partes.get(nombre)?.tamano ?? -1,
    lee,
    async texto(nombre) {
      const datos = await lee(nombre);
      return datos && new TextDecoder().decode(datos);
    },
  };
}

/** Reads ZIP archives, which office documents are, without ever trusting the sizes that they tell. */
export const ZipLector = { abre, LIM };

declare module '../../../torv' {
  interface Modulos {
    ZipLector: typeof ZipLector;
  }
}
registra('ZipLector', ZipLector);
