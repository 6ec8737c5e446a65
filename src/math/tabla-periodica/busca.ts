/*
 * Resolves a typed text to one element by trying the strictest reading first: atomic number, then
 * exact symbol or name, then the beginning of a name. A beginning counts only when a single
 * element matches it.
 */
import { ELEMENTOS, porNombre, porSimbolo, porZ, quita } from './elementos';
import type { ElementoQuimico } from './tipos';

/** The element that a typed text names. Throws a sentence when it names none, or several. */
export function busca(texto: unknown): ElementoQuimico {
  const t = String(texto ?? '').trim();
  // An empty text has to stop here, because as a beginning it would match the whole list.
  if (!t) throw new Error('Escribe un elemento: su símbolo (Fe), su nombre (hierro) o su número atómico (26).');
  if (/^\d+$/.test(t)) {
    const el = porZ(Number(t));
    if (el) return el;
    throw new Error(`El número atómico va de 1 a 118, y has escrito ${t}.`);
  }
  // Goes before the search by beginnings, so a complete symbol or name is never reported as
  // ambiguous.
  const exacto = porSimbolo(t) ?? porNombre(t);
  if (exacto) return exacto;
  const principio = quita(t);
  const [uno, ...mas] = ELEMENTOS.filter((e) => quita(e.nombre).startsWith(principio));
  if (uno && !mas.length) return uno;
  if (uno) {
    const nombres = [uno, ...mas].map((e) => e.nombre).join(', ');
    throw new Error(`«${t}» puede ser ${nombres}. Escribe un poco más o usa el símbolo.`);
  }
  throw new Error(
    `No conozco ningún elemento que sea «${t}». Prueba con el símbolo (Fe), el nombre (hierro) o el número atómico (26).`,
  );
}
