import { comillasATexto } from '../comillas';
import { separaAntesDe } from './atajos';
import { haceSitioAUnidad } from './denominador';
import { type Campo, nucleo } from './nucleo';

const puesto = new WeakMap<Campo, { latex: string; leido: string }>();

/** Before its package has come, a field is a plain element whose text it will take as its formula. */
const sinPaquete = (mf: Campo): boolean => !customElements.get(mf.localName);

const REDONDA = /\\mathrm\{((?:[^{}]|\{[^{}]*\})*)\}/g;
/** One unit of a compound, as «mΩ» in «mΩ·m²». */
const UNIDAD = /(?:[a-zA-Z°ΩµμÅ]|\\(?:Omega|mu)(?![a-zA-Z])\s*)+|\\[a-zA-Z]+\s*/g;
const esOrden = (t: string): boolean => /^\\(?!Omega|mu)/.test(t);

/**
 * The formula as the field can keep it. Of an upright unit such as «m/s²» the first edit would take the exponent out:
 * (m/s)². So each of its parts is upright by itself.
 */
export const paraCampo = (latex: string): string =>
  comillasATexto(latex).replace(REDONDA, (todo, dentro: string) =>
    /\^/.test(dentro) && /[/*()]|\\cdot/.test(dentro)
      ? dentro.replace(UNIDAD, (t) => (esOrden(t) ? t : `\\mathrm{${t}}`))
      : todo,
  );

/** Remembers what the field made of the formula it was given. */
export function apuntaValor(mf: Campo, latex: string): string {
  const leido = mf.value;
  puesto.set(mf, { latex, leido });
  return leido;
}

/** Puts a formula into the field without telling anybody; the answer is what the field reads back. */
export function ponValor(mf: Campo, latex: string): string {
  if (sinPaquete(mf)) {
    mf.textContent = paraCampo(latex);
    return latex;
  }
  mf.setValue(paraCampo(latex), { silenceNotifications: true, mode: 'math' });
  nucleo(mf)?.flushInlineShortcutBuffer();
  return apuntaValor(mf, latex);
}

/** Whether the field shows this formula. It rewrites what it is given («\coloneq 3» reads back «\coloneq3»). */
export function muestra(mf: Campo, latex: string): boolean {
  if (sinPaquete(mf)) return mf.textContent === paraCampo(latex);
  const valor = mf.value;
  const ultimo = puesto.get(mf);
  return valor === latex || (ultimo?.latex === latex && ultimo.leido === valor);
}

/**
 * Inserts a template at the caret, over what is selected, and selects its first hole. «#?» is a hole, «#0» what was
 * selected, «#@» what stands before the caret. No input event follows: the caller tells once. False when refused.
 */
export function inserta(mf: Campo, latex: string): boolean {
  if (sinPaquete(mf)) return false;
  separaAntesDe(mf, latex);
  haceSitioAUnidad(mf, latex);
  return mf.insert(latex, {
    format: 'latex',
    insertionMode: 'replaceSelection',
    selectionMode: 'placeholder',
    silenceNotifications: true,
    focus: false,
    feedback: false,
  });
}
