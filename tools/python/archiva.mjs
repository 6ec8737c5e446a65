// Compiles and packs the Python sources, several runtimes at a time: one alone takes half a minute.
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join, resolve } from 'node:path';
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads';
import { loadPyodide } from 'pyodide';

const motor = resolve(import.meta.dirname, '../../node_modules/pyodide');
/** Each takes a processor and some 200 MB. */
const PARTES = Math.max(1, Math.min(6, availableParallelism() - 1));

/** Calls a function of `archiva.py` in a thread of its own; its folders are seen as `/motor` and by the names given. */
function enHilo(carpetas, funcion, ...argumentos) {
  const hilo = new Worker(new URL(import.meta.url), { workerData: { carpetas, funcion, argumentos } });
  return new Promise((acaba, falla) => {
    hilo.on('message', acaba);
    hilo.on('error', falla);
  });
}

async function llama({ carpetas, funcion, argumentos }) {
  const python = await loadPyodide({ indexURL: motor });
  for (const [punto, carpeta] of Object.entries({ '/motor': motor, ...carpetas })) python.mountNodeFS(punto, carpeta);
  python.runPython(readFileSync(join(import.meta.dirname, 'archiva.py'), 'utf8'));
  python.globals.get(funcion)(...argumentos.map((dato) => python.toPy(dato)));
  return python._api.config.cdnUrl;
}

if (!isMainThread) parentPort.postMessage(await llama(workerData));

/** Packs the standard library; gives the public address that this runtime takes its optional packages from. */
export const archivaEstandar = (salida) =>
  enHilo({ '/salida': salida }, 'biblioteca_estandar', '/motor/python_stdlib.zip', '/salida/python_stdlib.zip');

const FIN = 22;

/** One archive with the files of several, in their order. None has a comment. */
function junta(archivos) {
  const cuerpos = [];
  const indices = [];
  let sitio = 0;
  let cuantos = 0;
  for (const archivo of archivos) {
    const fin = archivo.length - FIN;
    const indice = archivo.readUInt32LE(fin + 16);
    for (let i = indice; i < fin; i += 46 + [28, 30, 32].reduce((n, campo) => n + archivo.readUInt16LE(i + campo), 0)) {
      archivo.writeUInt32LE(archivo.readUInt32LE(i + 42) + sitio, i + 42);
      cuantos++;
    }
    cuerpos.push(archivo.subarray(0, indice));
    indices.push(archivo.subarray(indice, fin));
    sitio += indice;
  }
  const fin = Buffer.from(archivos[0].subarray(-FIN));
  for (const campo of [8, 10]) fin.writeUInt16LE(cuantos, campo);
  fin.writeUInt32LE(Buffer.concat(indices).length, 12);
  fin.writeUInt32LE(sitio, 16);
  return Buffer.concat([...cuerpos, ...indices, fin]);
}

/** Packs the libraries that stand in a folder. */
export async function archivaBibliotecas(sitio, nombres, destino) {
  const taller = mkdtempSync(join(sitio, '.partes-'));
  const partes = Array.from({ length: PARTES }, (_, i) => `${i}.zip`);
  await Promise.all(
    partes.map((parte, i) =>
      enHilo({ '/sitio': sitio, '/partes': taller }, 'bibliotecas', '/sitio', nombres, `/partes/${parte}`, i, PARTES),
    ),
  );
  writeFileSync(destino, junta(partes.map((parte) => readFileSync(join(taller, parte)))));
}
