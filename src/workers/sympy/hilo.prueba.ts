// The engine's worker as a thread of Node, for tests: the same code and the same Python, files read from disk.
import { parentPort } from 'node:worker_threads';
import { lentitud } from '../../../tools/calma.mjs';
import { fuenteDeDisco } from './fuente.prueba';
import { creaAtencion } from './mensajes';

// The engine ends what takes too many seconds. Beside other work the same takes longer, and its clock goes slower.
const reloj = performance.now.bind(performance);
let ritmo = 1;
let [desde, marcaba] = [reloj(), 0];
performance.now = () => marcaba + (reloj() - desde) / ritmo;

function ajustaElReloj(): void {
  if (marcaba && reloj() - desde < 2000) return;
  marcaba = performance.now();
  desde = reloj();
  ritmo = lentitud();
}

const atiende = creaAtencion(
  ({ indexURL }) => fuenteDeDisco(indexURL),
  () => {},
);

parentPort!.on('message', async (pedido) => {
  ajustaElReloj();
  parentPort!.postMessage(await atiende(pedido));
});
