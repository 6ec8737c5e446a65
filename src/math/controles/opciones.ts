import type { Opcion } from './tipos';

/** A second «=» belongs to the text; without one the value is read as it is written. */
export function leeOpciones(texto: unknown): Opcion[] {
  return String(texto ?? '')
    .split(';')
    .map((parte) => parte.trim())
    .filter(Boolean)
    .map((parte) => {
      const i = parte.indexOf('=');
      const v = (i < 0 ? parte : parte.slice(0, i)).trim();
      return { v, t: i < 0 ? v : parte.slice(i + 1).trim() || v };
    });
}

/** A «;» in a text would begin another option, and a «=» in a value would end it. */
export const escribeOpciones = (opciones: readonly Opcion[]): string =>
  opciones.map(({ v, t }) => `${v.replaceAll(';', ',').replaceAll('=', '')}=${t.replaceAll(';', ',')}`).join('; ');
