// The algebra engine's worker. It is built as text and started from memory, which also works on a page opened from disk.
import { echaCerrojo } from './cerrojo';
import { creaBuzon, fuenteDe } from './fuente';
import { creaAtencion } from './mensajes';

echaCerrojo();

const buzon = creaBuzon();
const atiende = creaAtencion(
  (procedencia) => fuenteDe(procedencia, buzon),
  (evento) => postMessage(evento),
);

addEventListener('message', async ({ data }) => {
  if ('archivo' in data) buzon.deja(data);
  else postMessage(await atiende(data));
});
