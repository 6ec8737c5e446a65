import type { FamiliaPlantillas } from '../tipos';
import { FUENTES_PLANTILLAS } from './fuentes';

export const TEMPLATE_FAMILIES: readonly FamiliaPlantillas[] = FUENTES_PLANTILLAS.map(({ filas, ...familia }) => ({
  ...familia,
  items: filas.map(([nombre, latex]) => [nombre, latex] as const),
}));

const filas = FUENTES_PLANTILLAS.flatMap((familia) => familia.filas);
/** A template asked for with other marks for its slots is the same template. */
const clave = (latex: string): string => latex.replace(/#[@0]/g, '#?');
/** Results are read with a decimal comma; what is typed has a point. */
function receta(latex: string, casillas: string, resultado: string): string {
  const valores = casillas.split(' | ');
  const lista = [valores.slice(0, -1).join(', '), valores.at(-1)].filter(Boolean).join(' y ');
  const pide = latex.includes('=') ? '' : ', y «=» al final,';
  return `Con ${lista}${pide} da ${resultado.replace(/(\d)\.(?=\d)/g, '$1,')}.`;
}
const descripciones = new Map(filas.map(([, latex, paraQue]) => [clave(latex), paraQue]));
const recetas = new Map(
  filas.flatMap(([, latex, , casillas, resultado]) =>
    casillas && resultado ? [[clave(latex), receta(latex, casillas, resultado)] as const] : [],
  ),
);

/** What each template is for, and how to ask the sheet for its number. */
export const NombresPlantillas = {
  tabla: descripciones as ReadonlyMap<string, string>,
  cuantos: descripciones.size,
  cuantasRecetas: recetas.size,
  de: (latex: string): string | null => descripciones.get(clave(latex)) ?? null,
  comoCalcular: (latex: string): string | null => recetas.get(clave(latex)) ?? null,
  faltan: (lista: readonly string[]): string[] => lista.filter((latex) => !descripciones.has(clave(latex))),
};
