import type { Toma } from '../coma-decimal';
import type { Atomo } from './nucleo';

let queToma = (_: string): Toma | undefined => undefined;
let deLaHoja = (_: string): boolean => false;

/** Tells the fields what each function takes, and which ones the sheet defines: this folder knows none. */
export function conoceFunciones(pregunta: typeof queToma, propia = deLaHoja): void {
  queToma = pregunta;
  deLaHoja = propia;
}

/** Whether the sheet defines a function called so. */
export const esFuncionPropia = (nombre: string): boolean => deLaHoja(nombre);

/** The word that ends at the atom. */
export function palabraHasta(atomo?: Atomo): string {
  let palabra = '';
  for (let a = atomo; a?.type === 'mord' && /^[a-zÀ-ÖØ-öø-ÿ]$/i.test(a.value ?? ''); a = a.leftSibling) {
    palabra = a.value + palabra;
  }
  return palabra;
}

/** The function that ends at the atom: «media» in letters, «sen» upright, or a command. */
function nombreHasta(atomo: Atomo): string {
  // «log₂» has its base already
  if (atomo.command === '\\log' && atomo.branch('subscript')) return 'ln';
  if (atomo.command !== '\\operatorname') return palabraHasta(atomo) || (atomo.command ?? '').slice(1);
  const letras = atomo.branch('body') ?? [];
  return letras.map((letra) => letra.value ?? '').join('');
}

/** What the function that ends at the atom takes; undefined when none ends there, or nobody knows it. */
export function tomaHasta(atomo?: Atomo): Toma | undefined {
  const nombre = atomo ? nombreHasta(atomo) : '';
  return nombre ? queToma(nombre) : undefined;
}
