// The engine's worker as a thread of Node, for tests: the same code and the same Python, files read from disk.
import { readFile } from 'node:fs/promises';
import { parentPort } from 'node:worker_threads';
import { loadPyodide } from 'pyodide';
import { creaAtencion } from './mensajes';

const atiende = creaAtencion(
  ({ indexURL }) => ({
    inicia: (opciones) =>
      loadPyodide({
        ...opciones,
        stdLibURL: `${indexURL}python_stdlib.zip`,
        lockFileURL: `${indexURL}pyodide-lock.json`,
      }),
    bibliotecas: async () => new Uint8Array(await readFile(`${indexURL}libs.zip`)).buffer,
  }),
  () => {},
);

parentPort!.on('message', async (pedido) => parentPort!.postMessage(await atiende(pedido)));
