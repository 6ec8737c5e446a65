/*
 * Opens a compound file from its bytes and hands out its streams by name. Opening reads the sector
 * table and the directory at once, while the content of a stream is read anew on each request:
 * from whole sectors when its size reaches the cutoff of the file, from the mini stream below it.
 * Importing the module registers the reader.
 */
import { registra } from '../../../torv';
import { cadena, Disco, danado, LIM } from './lee';

/** A compound file, as old office programs store what they embed. */
export interface OleAbierto {
  nombres: string[];
  flujo(nombre: string): Uint8Array | undefined;
}

const MINI = 64;
const FLUJO = 2;

function abre(entrada: Uint8Array | ArrayBuffer): OleAbierto {
  const disco = new Disco(entrada instanceof Uint8Array ? entrada : new Uint8Array(entrada));
  const entradas = disco.entradas();
  const raiz = entradas[0]!;
  const flujos = entradas.filter((e) => e.tipo === FLUJO);
  let mini: { bytes: Uint8Array; tabla: number[] } | null = null;

  const deMini = (ini: number, tam: number): Uint8Array => {
    // Loaded at the first small stream and kept, so files without one never pay for it.
    mini ??= {
      bytes: raiz.tam === 0 ? new Uint8Array() : disco.flujo(raiz.ini, Math.min(raiz.tam, LIM.flujo)),
      tabla: disco.miniTabla(),
    };
    const { bytes, tabla } = mini;
    const sectores = cadena(tabla, ini, Math.floor(bytes.length / MINI) + 1);
    const todo = new Uint8Array(tam);
    sectores.forEach((s, k) => {
      if (k * MINI >= tam) return;
      if ((s + 1) * MINI > bytes.length) throw danado('minisector fuera del miniflujo');
      // The last piece is cut to the size: 300 bytes take five minisectors, and the fifth gives
      // 300 - 256 = 44.
      todo.set(bytes.subarray(s * MINI, s * MINI + Math.min(MINI, tam - k * MINI)), k * MINI);
    });
    // A chain that ends early would leave zeros at the end of the result.
    if (sectores.length * MINI < tam) throw danado('flujo cortado');
    return todo;
  };

  return {
    nombres: flujos.map((e) => e.nombre),
    flujo(nombre) {
      const e = flujos.find((f) => f.nombre === nombre);
      if (!e) return undefined;
      if (e.tam > LIM.flujo) throw new Error('Una parte del objeto incrustado es demasiado grande.');
      return e.tam >= disco.corte ? disco.flujo(e.ini, e.tam) : deMini(e.ini, e.tam);
    },
  };
}

/** Reads the streams of compound files. Nothing in them is run or written. */
export const OleLector = { abre, LIM };

declare module '../../../torv' {
  interface Modulos {
    OleLector: typeof OleLector;
  }
}
registra('OleLector', OleLector);
