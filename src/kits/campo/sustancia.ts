import { esSustancia, esUnidadDeCantidad } from '../sustancias';
import { trasBlanco } from './atajos';
import { esHueco, esMasOMenos } from './atomos';
import { type Atomo, type Campo, nucleo } from './nucleo';
import { tieneValor } from './sabidas';
import { latexDe, reemplaza } from './trozos';
import { acabaNumero } from './unidades';

/** «1 mol CaCO3/100 g CaCO3»: the name of what is measured stays with its measure. */

/** Whether before the atom, or the blank behind it, so many grams, moles or litres of something end. */
function acabaCantidad(atomo: Atomo): boolean {
  let unidad = '';
  let a: Atomo | undefined = atomo;
  for (; /^\p{L}$/u.test(a?.value ?? ''); a = a!.leftSibling) unidad = a!.value + unidad;
  const previo = esHueco(a) ? a!.leftSibling! : a;
  // «100 g de HCl»
  return unidad === 'de' && previo !== a ? acabaCantidad(previo!) : esUnidadDeCantidad(unidad) && acabaNumero(previo);
}

/** Whether a blank parts a measure from the name behind it. */
export const deSustancia = (blanco: Atomo, detras: string): boolean => {
  const nombre = detras.replace(/^de\\,/, '');
  return esSustancia(nombre, !tieneValor(nombre)) && acabaCantidad(blanco.leftSibling!);
};

/** Before the first letter of «10 g CaCO3», which is no name «gCaCO». */
export function separaSustancia(mf: Campo): void {
  const atomo = nucleo(mf)?.model.at(mf.position);
  if (atomo && trasBlanco(mf) && acabaCantidad(atomo))
    mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
}

/** Before what no sign goes before: that of «Na+·» and «SO4^2-/» is the charge of an ion. */
export function alzaCarga(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const signo = modelo?.at(mf.position);
  if (!modelo || !mf.selectionIsCollapsed || !esMasOMenos(signo)) return;
  const fraccion = signo!.leftSibling!;
  if (fraccion.type === 'genfrac') {
    // the sign had ended «1 mol Na»
    const [arriba, abajo = ''] = ['above', 'below'].map((rama) => latexDe(modelo, fraccion.branch(rama)!));
    const ultimo = fraccion.branch('below')!.findLast(esHueco);
    if (!ultimo || !deSustancia(ultimo, abajo.slice(abajo.lastIndexOf('\\,') + 2))) return;
    reemplaza(
      mf,
      modelo.offsetOf(fraccion.leftSibling!),
      mf.position,
      `\\frac{${arriba}}{${abajo}^{${latexDe(modelo, [signo!])}}}`,
    );
    return;
  }
  let inicio = fraccion;
  while (/^(?:mord|subsup|leftright)$/.test(inicio.type)) inicio = inicio.leftSibling!;
  const [desde, hasta] = [modelo.offsetOf(inicio), mf.position];
  const ion = modelo.getValue([desde, hasta], 'latex').replace(/(?:\^(\d))?([+-])$/, '^{$1$2}');
  const nombre = /(?:^|\d|mol|g|L)([A-Z].*)$/.exec(ion)?.[1];
  if (nombre && esSustancia(nombre)) reemplaza(mf, desde, hasta, ion);
}
