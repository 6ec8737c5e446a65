import { FORMATO } from '../documento';
import type { Objeto } from './copia';

/** From a format to the next: a step returns the new document, or changes the given one in place. */
export const MIGRACIONES = new Map<string, (hoja: Objeto) => Objeto | undefined>();

const MAX_PASOS = 20;

const formatoDe = ({ formato }: Objeto): string => (typeof formato === 'string' ? formato : '');

/** The document in the current format. */
export function migra(hoja: Objeto): Objeto {
  let actual = hoja;
  for (let paso = 0; paso < MAX_PASOS && formatoDe(actual) !== FORMATO; paso++) {
    const formato = formatoDe(actual);
    const convierte = MIGRACIONES.get(formato);
    if (!convierte) {
      throw new Error(
        `Esta hoja se guardó con un formato que este programa no conoce («${formato.slice(0, 60)}»). Suele significar que la hizo una versión más nueva: actualiza Torvaly y vuelve a abrirla.`,
      );
    }
    actual = convierte(actual) ?? actual;
  }
  return actual;
}
