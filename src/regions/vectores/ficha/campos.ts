import { el, type Hijo } from '../../../kits/dom';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { casilla, llena, type OpcionesCasilla } from '../../base/tarjeta';

/** A text box that knows the exact number behind the rounded one that it shows, until somebody types in it. */
export interface CampoNumero {
  el: HTMLInputElement;
  /** NaN when it holds no number. */
  valor(): number;
  /** The number behind what it shows; null once somebody typed in it. */
  exacto(): number | null;
  pon(x: number | null, decimales: number): void;
}

export function campoNumero(o: Omit<OpcionesCasilla, 'texto'>): CampoNumero {
  let puesto: { texto: string; x: number } | null = null;
  const caja = casilla({ ...o, texto: '' });
  caja.classList.add('es-corto');
  const exacto = (): number | null => (puesto?.texto === caja.value ? puesto.x : null);
  return {
    el: caja,
    exacto,
    valor: () => exacto() ?? T.num(caja.value),
    pon(x, decimales) {
      const texto = x === null ? '—' : T.coma(x, decimales);
      llena(caja, texto);
      if (caja.value === texto && x !== null) puesto = { texto, x };
    },
  };
}

/** A list of two letters. */
export function letras(clave: string, etiqueta: string, opciones: string, alCambiar: () => void): HTMLSelectElement {
  return el(
    'select',
    { title: etiqueta, 'aria-label': etiqueta, dataset: { clave }, onchange: alCambiar },
    [...opciones].map((l) => el('option', { value: l }, l)),
  );
}

export const fila = (titulo: string, ...hijos: Hijo[]): HTMLElement =>
  el('div', { class: 'torv-vf-fila' }, el('span', { class: 'torv-vf-que' }, titulo), hijos);

/** Buttons of which one is on. */
export function opciones<V extends string | number>(
  titulo: string,
  lista: readonly (readonly [valor: V, nombre: string, dibujo: Hijo])[],
  elige: (valor: V) => void,
): { el: HTMLElement; alDia(valor: V): void } {
  const botones = lista.map(([valor, nombre, dibujo]) => ({
    valor,
    nodo: el('button', { type: 'button', title: nombre, 'aria-label': nombre, onclick: () => elige(valor) }, dibujo),
  }));
  return {
    el: el(
      'div',
      { class: 'torv-segmento', role: 'group', 'aria-label': titulo },
      botones.map((b) => b.nodo),
    ),
    alDia(valor) {
      for (const b of botones) b.nodo.setAttribute('aria-pressed', String(b.valor === valor));
    },
  };
}
