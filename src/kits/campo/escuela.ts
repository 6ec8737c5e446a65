import { trasBlanco, trasElBlanco } from './atajos';
import { type Atomo, type Campo, nucleo } from './nucleo';
import { reemplaza } from './trozos';

/** What schools write with letters and means no letter: «3 x 4», and the label of an exercise. */

/** Where an «x» between two blanks ends. */
const aspas = new WeakMap<Element, number>();
const conAspa = new WeakSet<Element>();

/** Whether one was typed in this field: before a letter it stays an «x». */
export const tuvoAspa = (mf: Campo): boolean => conAspa.has(mf);

/** Before a blank is noted: whether it closes an «x» that another one opened. */
export function anotaAspa(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const separada = trasElBlanco(mf) === mf.position - 1 || modelo?.at(mf.position - 1)?.type === 'spacing';
  if (separada && modelo?.at(mf.position).value === 'x') {
    aspas.set(mf, mf.position);
    conAspa.add(mf);
  } else aspas.delete(mf);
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

/** Before the second blank of «3 . 4»: the point between them is the sign of a product, and no label's. */
export function ponPunto(mf: Campo): void {
  const punto = nucleo(mf)?.model.at(mf.position);
  if (punto?.value === '.' && trasElBlanco(mf) === mf.position - 1)
    reemplaza(mf, mf.position - 1, mf.position, '\\cdot');
}

/** After «a)», «1.» or «Total:» at the beginning, a label, a blank is kept. The colon of «largo : 2» divides. */
export function separaRotulo(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const escrito =
    modelo
      ?.at(mf.position)
      .siblings.map((a) => a.value ?? a.command ?? '')
      .join('') ?? '';
  const esRotulo =
    /^(?:(?:[a-z]|\d{1,2})\)|\d{1,2}\.[-−]?)$/.test(escrito) ||
    (/^\p{L}{3,}:$/u.test(escrito) && trasElBlanco(mf) !== mf.position - 1);
  if (modelo?.at(mf.position).parent?.type === 'root' && esRotulo)
    mf.insert('\\;', { silenceNotifications: true, selectionMode: 'after' });
}

/** Where the blank before the name stands, in «x = 2 y =»: the one behind the name is noted last. */
const datos = new WeakMap<Element, number | undefined>();

/** The blank behind which the name before the caret began, when a datum ends there. */
function trasDato(mf: Campo): number | undefined {
  const modelo = nucleo(mf)!.model;
  const blanco = trasElBlanco(mf);
  if (!blanco || modelo.at(blanco).parent?.type !== 'root') return undefined;
  const [antes, nombre] = [modelo.getValue([0, blanco], 'latex'), modelo.getValue([blanco, mf.position], 'latex')];
  return /(?:=|coloneq).*[\w)}]$/.test(antes) && /^[a-z](?:_.+)?$/i.test(nombre) ? blanco : undefined;
}

/** Before a blank is noted: whether it stands behind the name of another datum. */
export const anotaDato = (mf: Campo): void => void datos.set(mf, trasDato(mf));

/** Before the second sign of «x = 2 y = 3»: the blank that parts two data stays. */
export function separaDato(mf: Campo): void {
  const fin = mf.position;
  const { model } = nucleo(mf)!;
  // «Total: =17» has no label
  if (model.at(fin).type === 'spacing' && model.at(fin - 1).value === ':') reemplaza(mf, fin - 1, fin, '');
  const blanco = trasElBlanco(mf) === fin ? datos.get(mf) : trasDato(mf);
  if (blanco === undefined) return;
  mf.position = blanco;
  mf.insert('\\,', { silenceNotifications: true, selectionMode: 'after' });
  mf.position = fin + 1;
}
