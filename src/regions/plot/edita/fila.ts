import { el, type Hijo } from '../../../kits/dom';
import { boton } from '../../base/piezas';
import { colorDe } from '../colores';
import { type ConTrazos, conTrazo, menu } from './campos';

export interface Fila {
  el: HTMLElement;
  avisa(texto: string, grave: boolean): void;
}

interface Trazo {
  tipo: string;
  color: string | null;
  visible: boolean;
}

type Duena<T> = ConTrazos<T> & { cambiaTipo(i: number, tipo: string): void; quitarTrazo(i: number): void };

interface Dentro {
  tipos: readonly (readonly [string, string])[];
  formulas: Hijo;
  parametros?: Hijo[];
  /** Everything else that the trace has; null while the row is closed. */
  detalle: HTMLElement | null;
  alterna(): void;
  /** What the mark of a trace whose colour can be chosen opens. */
  colores?(marca: HTMLElement): void;
}

/** One trace of a card: its colour, kind and formulas, and below, when it is open, all the rest. */
export function fila<T extends Trazo>(
  r: Duena<T>,
  i: number,
  t: T,
  { tipos, formulas, parametros = [], detalle, alterna, colores }: Dentro,
): Fila {
  const aviso = el('p', { class: 'torv-plot-aviso', role: 'status', hidden: true });
  const mas = boton('fa-solid fa-ellipsis', 'Más ajustes de este trazo', alterna, `mas${i}`);
  mas.ariaExpanded = String(detalle !== null);
  const ver = t.visible ? 'Ocultar trazo' : 'Mostrar trazo';
  const visible = { visible: !t.visible } as Partial<T>;
  const color = { class: 'torv-plot-color', style: { background: colorDe(t, i) } };
  const marca: HTMLElement = colores
    ? el('button', {
        ...color,
        type: 'button',
        title: 'Color del trazo',
        'aria-label': `Color del trazo ${i + 1}`,
        'aria-haspopup': 'dialog',
        dataset: { clave: `color${i}` },
        onclick: () => colores(marca),
      })
    : el('i', { ...color, 'aria-hidden': 'true' });
  const nodo = el(
    'div',
    { class: ['torv-plot-fila', !t.visible && 'es-oculta'] },
    el(
      'div',
      null,
      marca,
      menu(`Clase del trazo ${i + 1}`, `tipo${i}`, t.tipo, tipos, (tipo) => r.cambiaTipo(i, tipo)),
      el('div', { class: 'torv-plot-formulas' }, formulas),
      parametros.length > 0 && el('div', { class: 'torv-plot-parametros' }, parametros),
      boton(
        t.visible ? 'fa-regular fa-eye' : 'fa-regular fa-eye-slash',
        ver,
        () => r.commit(conTrazo(r, i, visible), ver),
        `ojo${i}`,
      ),
      mas,
      boton('fa-solid fa-xmark', 'Quitar este trazo', () => r.quitarTrazo(i)),
    ),
    aviso,
    detalle,
  );
  return {
    el: nodo,
    avisa(texto, grave) {
      aviso.hidden = !texto;
      if (aviso.textContent !== texto) aviso.textContent = texto;
      aviso.classList.toggle('es-grave', grave);
    },
  };
}
