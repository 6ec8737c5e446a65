import type { Atomo, Campo, Nucleo } from './nucleo';

type Modelo = Nucleo['model'];

/** What some neighbours of a formula say in LaTeX; a whole branch begins with the atom before its first sign. */
export function latexDe(modelo: Modelo, atomos: readonly Atomo[]): string {
  const primero = atomos[0];
  if (!primero) return '';
  const [desde, hasta] = [primero.leftSibling ?? primero, atomos.at(-1)!].map((a) => modelo.offsetOf(a));
  return desde === hasta ? '' : modelo.getValue([desde, hasta], 'latex');
}

/** Writes something else between two places. The caret stands behind it, or in its first hole; nobody is told. */
export function reemplaza(
  mf: Campo,
  desde: number,
  hasta: number,
  latex: string,
  selectionMode: 'after' | 'placeholder' = 'after',
): boolean {
  mf.selection = { ranges: [[desde, hasta]] };
  return mf.insert(latex, { silenceNotifications: true, insertionMode: 'replaceSelection', selectionMode });
}

/** Writes something else in the place of one atom; the caret stays where it was. */
export function cambia(mf: Campo, modelo: Nucleo['model'], atomo: Atomo, latex: string): void {
  const hastaElFinal = mf.lastOffset - mf.position;
  reemplaza(mf, modelo.offsetOf(atomo.leftSibling!), modelo.offsetOf(atomo), latex);
  mf.position = mf.lastOffset - hastaElFinal;
}
