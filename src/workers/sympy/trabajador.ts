// The algebra engine's worker. It is built as text and started from memory, which also works on a page opened from disk.
import { echaCerrojo } from './cerrojo';
import { creaBuzon, fuenteDe } from './fuente';
import { creaAtencion } from './mensajes';

echaCerrojo();

/** The browser's own: a cell may put something else in its place, and its page would wait for ever. */
const envia = postMessage.bind(globalThis);
const buzon = creaBuzon();
const atiende = creaAtencion((procedencia) => fuenteDe(procedencia, buzon), envia);

addEventListener('message', async ({ data }) => {
  if ('archivo' in data) buzon.deja(data);
  else envia(await atiende(data));
});
