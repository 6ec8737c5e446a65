// The engine's worker as a thread of Node, for tests: the same code and the same Python, files read from disk.
import { parentPort } from 'node:worker_threads';
import { fuenteDeDisco } from './fuente.prueba';
import { creaAtencion } from './mensajes';

const atiende = creaAtencion(
  ({ indexURL }) => fuenteDeDisco(indexURL),
  () => {},
);

parentPort!.on('message', async (pedido) => parentPort!.postMessage(await atiende(pedido)));
