import { deBase64 } from '../base64';

/**
 * A page opened from disk may run scripts but read no file, and its workers neither. Each file of the runtime has a
 * twin, a script that leaves the file's bytes as text.
 */
declare global {
  var TORV_GEMELOS: Record<string, string> | undefined;
}

/** The code, which goes in front of the worker's own, what the runtime reads to start, and what it reads later. */
const CODIGO = ['pyodide.asm.js', 'pyodide.js'];
const NUCLEO = ['pyodide.asm.wasm', 'python_stdlib.zip', 'pyodide-lock.json'];
const DESPUES = ['libs.zip'];

export interface Gemelos {
  codigo: Blob[];
  /** base64 texts, by name. The worker starts while they are read. */
  archivos: Record<string, Promise<Blob>>;
}

function corre(url: string): Promise<void> {
  return new Promise((carga, falla) => {
    const guion = document.createElement('script');
    guion.async = true;
    guion.src = url;
    guion.onload = () => {
      guion.remove();
      carga();
    };
    guion.onerror = () => falla(new Error(`falta un archivo del programa: ${url}`));
    document.head.append(guion);
  });
}

/** Taken out of the page's memory at once: a blob costs it nothing. */
async function toma(carpeta: string, nombre: string): Promise<string> {
  await corre(`${carpeta}${nombre}.js`);
  const texto = globalThis.TORV_GEMELOS?.[nombre];
  if (texto === undefined) throw new Error(`está dañado un archivo del programa: ${nombre}.js`);
  delete globalThis.TORV_GEMELOS?.[nombre];
  return texto;
}

async function lee(carpeta: string): Promise<Gemelos> {
  const codigo = await Promise.all(CODIGO.map(async (n) => new Blob([deBase64(await toma(carpeta, n)), '\n;\n'])));
  const dato = async (nombre: string): Promise<Blob> => new Blob([await toma(carpeta, nombre)]);
  const nucleo = NUCLEO.map(dato);
  const despues = DESPUES.map((nombre) => Promise.all(nucleo).then(() => dato(nombre)));
  const datos = [...nucleo, ...despues];
  return { codigo, archivos: Object.fromEntries([...NUCLEO, ...DESPUES].map((nombre, k) => [nombre, datos[k]!])) };
}

const leidos = new Map<string, Promise<Gemelos>>();

/** The files of a runtime folder, read once; a reading that failed is tried again. */
export function gemelos(carpeta: string): Promise<Gemelos> {
  let pedidos = leidos.get(carpeta);
  if (!pedidos) {
    leidos.set(carpeta, (pedidos = lee(carpeta)));
    pedidos.then(({ archivos }) => Promise.all(Object.values(archivos))).catch(() => leidos.delete(carpeta));
  }
  return pedidos;
}
