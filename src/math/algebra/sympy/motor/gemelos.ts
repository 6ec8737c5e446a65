import { gemelo } from '../../../../kits/gemelo';
import { deBase64 } from '../base64';

/** The code, which goes in front of the worker's own, what the runtime reads to start, and what it reads later. */
const CODIGO = ['pyodide.asm.js', 'pyodide.js'];
const NUCLEO = ['pyodide.asm.wasm', 'python_stdlib.zip', 'pyodide-lock.json'];
const DESPUES = ['libs.zip'];

export interface Gemelos {
  codigo: Blob[];
  /** base64 texts, by name, as blobs, which cost the page no memory. The worker starts while they are read. */
  archivos: Record<string, Promise<Blob>>;
}

async function lee(carpeta: string): Promise<Gemelos> {
  const codigo = await Promise.all(CODIGO.map(async (n) => new Blob([deBase64(await gemelo(carpeta + n)), '\n;\n'])));
  const dato = async (nombre: string): Promise<Blob> => new Blob([await gemelo(carpeta + nombre)]);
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
