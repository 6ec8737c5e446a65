import { cifrasHabladas } from '../hablada';

/** Messages wait until keys and results rest this long. */
const CALMA = 400;
/** Long enough to be read out; a text left behind would be found by who reads the page line by line. */
const OLVIDO = 5000;

const pendientes = new Map<string, string>();
let reloj: ReturnType<typeof setTimeout> | undefined;

function di(): void {
  if (pendientes.size === 0) return;
  const voz = document.getElementById('torv-voz');
  if (voz) voz.textContent = cifrasHabladas([...pendientes.values()].join('. '));
  pendientes.clear();
  reloj = setTimeout(() => voz?.replaceChildren(), OLVIDO);
}

/**
 * Tells screen readers what others see. Of several messages about one thing in a row only the last is told; an empty one
 * takes back what was not told yet.
 */
export function anuncia(asunto: string, texto: string): void {
  pendientes.delete(asunto);
  if (texto) pendientes.set(asunto, texto);
  clearTimeout(reloj);
  reloj = setTimeout(di, CALMA);
}
