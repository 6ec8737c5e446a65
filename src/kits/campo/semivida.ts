import { type Atomo, type Campo, nucleo } from './nucleo';
import { esNombre } from './sabidas';
import { latexDe, reemplaza } from './trozos';

/** A name with the index 1, right before the stroke. */
const CON_UNO = /([a-zA-Z])_(?:1|\{1\})(?=\}*$)/;

/** The fraction whose last sign was typed, inside or already left. */
const fraccionEscrita = (atomo: Atomo): Atomo | undefined =>
  atomo.parentBranch === 'below' && atomo.isLastSibling ? atomo.parent : atomo;

/**
 * Before the key behind «T_1/2»: the half is the index of a half-life wherever the sheet has that name, and where the formula
 * says what it is worth. With a T₁ on the sheet «T_1/2 = 150 K» is half of it, but nothing defines a half.
 */
export function escribeSemivida(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  const fraccion = modelo && mf.selectionIsCollapsed ? fraccionEscrita(modelo.at(mf.position)) : undefined;
  if (!modelo || fraccion?.type !== 'genfrac' || latexDe(modelo, fraccion.branch('below')!) !== '2') return;
  const arriba = latexDe(modelo, fraccion.branch('above')!);
  const [uno, letra = ''] = CON_UNO.exec(arriba) ?? [];
  if (!uno) return;
  const semivida = `${letra}_{\\frac12}`;
  const sola = arriba === uno && fraccion.parent?.type === 'root' && fraccion.leftSibling?.type === 'first';
  const define = sola && (tecla === ':' || (tecla === '=' && /t/i.test(letra) && !esNombre(`${letra}_1`)));
  if (!define && !esNombre(semivida)) return;
  const fin = modelo.offsetOf(fraccion);
  reemplaza(mf, modelo.offsetOf(fraccion.leftSibling!), fin, arriba.replace(CON_UNO, semivida));
}
