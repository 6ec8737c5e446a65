// The algebra engine's worker. It is built as text and started from memory, which also works on a page opened from disk.
import { fuenteDe } from './fuente';
import { creaAtencion } from './mensajes';

const atiende = creaAtencion(fuenteDe, (evento) => postMessage(evento));

addEventListener('message', async ({ data }) => postMessage(await atiende(data)));
