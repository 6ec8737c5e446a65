import { cine, comoPropuesta, el } from '../../kits/dom';
import { boton, terminaConTecla } from '../base/piezas';

/** The row of a slider, from left to right. */
export interface Fila {
  nombre: HTMLInputElement;
  /** The name as formulas show it, until somebody writes in it. */
  compuesto: HTMLElement;
  pista: HTMLInputElement;
  numero: HTMLInputElement;
  unidad: HTMLInputElement;
  fallo: HTMLElement;
  /** It takes a name from a line above. */
  aviso: HTMLElement;
}

const campo = (clase: string, rotulo: string, props: Record<string, string> = {}): HTMLInputElement =>
  el('input', {
    type: 'text',
    class: clase,
    'aria-label': rotulo,
    spellcheck: 'false',
    autocomplete: 'off',
    onkeydown: terminaConTecla,
    oninput: (ev) => cine(ev.currentTarget as HTMLInputElement),
    ...props,
  });

export function construyeFila(cuerpo: HTMLElement, configura: () => void): Fila {
  const fila: Fila = {
    nombre: comoPropuesta(campo('torv-desl-nombre', 'Nombre de la variable')),
    compuesto: el('span', { class: 'torv-desl-compuesto', 'aria-hidden': 'true' }),
    pista: el('input', { type: 'range', class: 'torv-desl-pista', 'aria-label': 'Valor del deslizador' }),
    numero: comoPropuesta(campo('torv-desl-numero', 'Valor numérico')),
    unidad: campo('torv-desl-unidad', 'Unidad', { placeholder: 'unidad' }),
    fallo: el('div', { class: 'torv-desl-fallo', role: 'status', hidden: true }),
    aviso: el('div', { class: 'torv-desl-aviso torv-no-imprime', role: 'status', hidden: true }),
  };
  const ajustes = boton('fa-solid fa-gear', 'Configurar el deslizador', configura);
  ajustes.title = 'Mínimo, máximo y paso';
  ajustes.classList.add('torv-no-imprime', 'torv-util');
  cuerpo.append(
    el(
      'div',
      { class: 'torv-desl-fila' },
      el('span', { class: 'torv-desl-id' }, fila.nombre, fila.compuesto),
      el('span', { class: 'torv-desl-signo' }, ':='),
      fila.pista,
      fila.numero,
      fila.unidad,
      ajustes,
    ),
    fila.fallo,
    fila.aviso,
  );
  return fila;
}
