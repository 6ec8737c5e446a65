import { abrevia } from '../../core/comun/texto';
import type { Documento } from '../../core/documento/tipos';
import { nameToLatex } from '../../core/escritura';
import { Evaluator } from '../../core/evaluador';
import type { Definicion } from '../../core/grafo/tipos';
import type { Tecla } from '../../datos/teclado';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';

const LARGO = 14;
const ESPERA = 250;

function valorDe({ error, value }: Definicion): string {
  if (error) return '⚠';
  if (!value) return '';
  if (Evaluator.isFn(value)) return `f(${value.params.join(',')})`;
  try {
    return comaEnTexto(Evaluator.valueText(value));
  } catch {
    return '';
  }
}

function tecla(def: Definicion): Tecla {
  const esFuncion = Boolean(def.value) && Evaluator.isFn(def.value);
  const sub = abrevia(valorDe(def), LARGO);
  const cara = nameToLatex(def.name);
  const pista = `${esFuncion ? 'Función' : 'Variable'} ${def.name}${sub && ` = ${sub}`}. Pulsa para escribirla.`;
  // a letter written next does not join the name
  return { l: cara, i: esFuncion ? `${cara}\\left(#?\\right)` : `${cara} `, o: { variable: true, sub, pista } };
}

/** A key for each name defined on the sheet, in reading order. */
export function teclasDeLaHoja(doc: Documento): Tecla[] {
  try {
    const primeras = new Map<string, Definicion>();
    for (const def of doc.graph.definitions()) if (def.name && !primeras.has(def.name)) primeras.set(def.name, def);
    return [...primeras.values()].map(tecla);
  } catch (error) {
    console.error('Teclado', error);
    return [];
  }
}

/** Calls once for each burst of changes of the sheet. */
export function sigueLaHoja(doc: Documento, pinta: () => void): void {
  let ultimo = 0;
  let espera = false;
  const mira = (): void => {
    const falta = ultimo + ESPERA - performance.now();
    espera = falta > 0;
    if (espera) setTimeout(mira, falta);
    else pinta();
  };
  // One change of the sheet may give hundreds of results.
  const pide = (): void => {
    ultimo = performance.now();
    if (espera) return;
    espera = true;
    setTimeout(mira, ESPERA);
  };
  for (const ev of ['result', 'remove', 'load', 'update'] as const) doc.on(ev, pide);
}
