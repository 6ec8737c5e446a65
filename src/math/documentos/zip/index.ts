import { registra } from '../../../torv';
import { empieza, LIM, leeDirectorio, type Parte, u16 } from './directorio';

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
/** Handed over in one piece, a hostile part grows to hundreds of MB before the first of it can be counted. */
const TROZO = 4096;

const danada = (nombre: string): Error => new Error(`La parte «${nombre}» está dañada.`);

function datosDe(bytes: Uint8Array, nombre: string, { cabecera, comprimido }: Parte): Uint8Array {
  if (!empieza(bytes, cabecera, 0x04034b50)) throw danada(nombre);
  const desde = cabecera + 30 + u16(bytes, cabecera + 26) + u16(bytes, cabecera + 28);
  if (desde + comprimido > bytes.length) throw new Error(`La parte «${nombre}» está cortada.`);
  return bytes.subarray(desde, desde + comprimido);
}

function junta(trozos: readonly Uint8Array[], largo: number): Uint8Array {
  const todo = new Uint8Array(largo);
  let i = 0;
  for (const trozo of trozos) {
    todo.set(trozo, i);
    i += trozo.length;
  }
  return todo;
}

async function infla(datos: Uint8Array, nombre: string, tope: number): Promise<Uint8Array> {
  if (typeof DecompressionStream === 'undefined') {
    throw new Error('Este navegador no sabe descomprimir: actualízalo.');
  }
  let i = 0;
  const entrada = new ReadableStream<BufferSource>(
    {
      pull(control) {
        if (i >= datos.length) control.close();
        else control.enqueue(datos.slice(i, (i += TROZO)));
      },
    },
    { highWaterMark: 0 },
  );
  const lector = entrada.pipeThrough(new DecompressionStream('deflate-raw')).getReader();
  const trozos: Uint8Array[] = [];
  let largo = 0;
  for (;;) {
    const { done, value } = await lector.read().catch(() => {
      throw danada(nombre);
    });
    if (done) return junta(trozos, largo);
    largo += value.length;
    if (largo > tope) {
      void lector.cancel().catch(() => undefined);
      throw new Error(`La parte «${nombre}» crece más de lo que declara: el archivo es sospechoso y no se abre.`);
    }
    trozos.push(value);
  }
}

function abre(entrada: Uint8Array | ArrayBuffer): ZipAbierto {
  const bytes = entrada instanceof Uint8Array ? entrada : new Uint8Array(entrada);
  const partes = leeDirectorio(bytes);
  const lee = async (nombre: string): Promise<Uint8Array | undefined> => {
    const parte = partes.get(nombre);
    if (!parte) return undefined;
    const datos = datosDe(bytes, nombre, parte);
    if (parte.metodo === 0) return datos.slice();
    if (parte.metodo !== 8) throw new Error(`La parte «${nombre}» usa una compresión que no se conoce.`);
    return infla(datos, nombre, Math.min(LIM.entrada, parte.tamano + HOLGURA));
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
