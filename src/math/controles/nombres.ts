import { aliasGriego } from '../../core/lenguaje/griegas';

const LETRA = 'A-Za-z_\\u00C0-\\u024F\\u0370-\\u03FF';

/** What a control may call the value that it defines. */
export const RE_ID = new RegExp(`^[${LETRA}][${LETRA}\\d]*$`);

/** The name that somebody typed or a record holds; empty when it is none. Some keyboards send accents apart. */
export function nombreLimpio(texto: unknown): string {
  const nombre = String(texto ?? '')
    .trim()
    .normalize('NFC');
  return RE_ID.test(nombre) && nombre !== '__proto__' ? nombre : '';
}

/** A name and the one under which typed formulas read it: ω is also omega. */
export const conAlias = (nombre: string): string[] => [nombre, aliasGriego(nombre) ?? []].flat();

/** The first of some names that is not taken; then the first of them with a number behind. */
export function nombreLibre(candidatos: readonly string[], tomados: ReadonlySet<string>): string {
  const libre = candidatos.find((n) => !tomados.has(n));
  if (libre) return libre;
  let k = 2;
  while (tomados.has(`${candidatos[0]}${k}`)) k++;
  return `${candidatos[0]}${k}`;
}
