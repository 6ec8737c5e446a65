import { readFile } from 'node:fs/promises';
import { gunzipSync } from 'node:zlib';
import { loadPyodide } from 'pyodide';
import type { Fuente } from './fuente';

/** The runtime as tests in Node have it: its files are read from disk. */
export const fuenteDeDisco = (indexURL: string): Required<Fuente> => ({
  inicia: (opciones) =>
    loadPyodide({
      ...opciones,
      stdLibURL: `${indexURL}python_stdlib.zip`,
      lockFileURL: `${indexURL}pyodide-lock.json`,
    }),
  bibliotecas: async () => new Uint8Array(await readFile(`${indexURL}libs.zip`)).buffer,
  memoria: async () => new Uint8Array(gunzipSync(await readFile(`${indexURL}memoria.bin`))).buffer,
});
