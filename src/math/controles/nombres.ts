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
