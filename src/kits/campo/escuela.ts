import { trasBlanco, trasElBlanco } from './atajos';
import { type Atomo, type Campo, nucleo } from './nucleo';
import { reemplaza } from './trozos';

/** What schools write with letters and means no letter: «3 x 4», and the label of an exercise. */

/** Where an «x» between two blanks ends. */
const aspas = new WeakMap<Element, number>();

/** Before a blank is noted: whether it closes an «x» that another one opened. */
export function anotaAspa(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const separada = trasElBlanco(mf) === mf.position - 1 || modelo?.at(mf.position - 1)?.type === 'spacing';
  if (separada && modelo?.at(mf.position).value === 'x') aspas.set(mf, mf.position);
  else aspas.delete(mf);
}

/** Where what stands before the «x» of «3 x 4» ends, when both blanks were typed; else nothing. */
export function trasAspa(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  if (!modelo || aspas.get(mf) !== mf.position || !trasBlanco(mf) || modelo.at(mf.position).value !== 'x')
    return undefined;
  const fin = mf.position - (modelo.at(mf.position - 1).type === 'spacing' ? 2 : 1);
  const antes: Atomo & { isFunction?: boolean } = modelo.at(fin);
  return antes.isFunction || /^(?:first|mbin|mrel|mopen|mpunct)$/.test(antes.type) ? undefined : fin;
}

/** Before a digit: the «x» of «3 x 4» is the sign. The answer is whether there was one. */
export function ponAspa(mf: Campo): boolean {
  const desde = trasAspa(mf);
  return desde !== undefined && reemplaza(mf, desde, mf.position, '\\times');
}

/** After «a)» or «1.» at the beginning, the label of an exercise, a blank is kept. */
export function separaRotulo(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const escrito =
    modelo
      ?.at(mf.position)
      .siblings.map((a) => a.value ?? '')
      .join('') ?? '';
  if (modelo?.at(mf.position).parent?.type === 'root' && /^(?:(?:[a-z]|\d{1,2})\)|\d{1,2}\.[-−]?)$/.test(escrito))
    mf.insert('\\;', { silenceNotifications: true, selectionMode: 'after' });
}
