import { el } from '../../../kits/dom';
import { partesRotulo } from '../../../math/vectores/base/nombre';

/** Stand around a name inside a text until it is shown. */
const [ABRE, CIERRA] = ['\u0001', '\u0002'];

export const marcado = (nombre: string): string => `${ABRE}${nombre}${CIERRA}`;

/** A text with its marked names as books print them: the letter in italics, the subscript lowered. */
export const conNombres = (texto: string): Node[] =>
  texto.split(ABRE).flatMap((trozo, i): Node[] => {
    if (!i) return [document.createTextNode(trozo)];
    const [nombre = '', resto = ''] = trozo.split(CIERRA);
    const { base, sub } = partesRotulo(nombre);
    return [el('i', null, base), ...(sub ? [el('sub', null, sub)] : []), document.createTextNode(resto)];
  });

/** A name where there is no markup: F_1 is F₁. */
export function nombreLlano(nombre: string): string {
  const { base, sub } = partesRotulo(nombre);
  const bajo = sub.replace(/\d/g, (d) => String.fromCharCode(0x2080 + Number(d)));
  return sub ? `${base}${/\D/.test(sub) ? `_${sub}` : bajo}` : base;
}

/** A text with its marked names where there is no markup. */
export const enLlano = (texto: string): string =>
  texto
    .split(ABRE)
    .map((trozo, i) => {
      const [nombre = '', resto = ''] = trozo.split(CIERRA);
      return i ? nombreLlano(nombre) + resto : trozo;
    })
    .join('');
