import { el, type Propiedades } from '../../kits/dom';
import { terminaConTecla } from '../base/piezas';

const alDejar = new WeakMap<Element, () => void>();

/** Takes in what stands in the small field that has the focus. */
export function recogeCorto(): void {
  const foco = document.activeElement;
  if (foco) alDejar.get(foco)?.();
}

/** As wide as what stands in it; an empty one has room for its hint. */
const ancho = (campo: HTMLInputElement, { min, max, aire }: Ancho): void => {
  const letras = Math.max(campo.value ? 1 : min, (campo.value || campo.placeholder).length);
  campo.style.width = `${Math.min(max, letras + aire)}ch`;
};

interface Ancho {
  min: number;
  max: number;
  aire: number;
}

export interface Corto {
  el: HTMLInputElement;
  /** Shows what the program holds, unless somebody is writing in it. */
  pinta(): void;
}

/**
 * A small field for names and the like, which counts when it is left. `toma` says whether the text could be taken: if
 * not, the old one comes back.
 */
export function campoCorto(
  props: Propiedades,
  texto: () => string,
  toma: (texto: string) => boolean,
  medida: Ancho = { min: 3, max: 24, aire: 1 },
): Corto {
  const campo = el('input', {
    type: 'text',
    spellcheck: 'false',
    autocomplete: 'off',
    onkeydown: terminaConTecla,
    ...props,
  });
  const pon = (): void => {
    campo.value = texto();
    ancho(campo, medida);
  };
  const recoge = (): void => {
    if (campo.value !== texto() && !toma(campo.value)) pon();
  };
  alDejar.set(campo, recoge);
  campo.addEventListener('change', () => {
    recoge();
    pon();
  });
  campo.addEventListener('input', () => ancho(campo, medida));
  pon();
  return { el: campo, pinta: () => void (document.activeElement === campo || pon()) };
}
