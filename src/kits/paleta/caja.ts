import { el, type Oyentes } from '../dom';
import { eleccion } from '.';
import type { Entrada } from './entradas';

/** A drawing whose objects are chosen and styled. */
interface Dibujo {
  sel: string | null;
  readonly canvas: HTMLElement;
  readonly vida: Oyentes;
  /** Shows on the buttons of the drawing how things stand. */
  sincroniza(): void;
}

interface Contenido<T extends string> {
  clase: string;
  /** Of the row that says which object is styled. */
  titulo: string;
  /** What the drawing calls that row's list, and the button that gives an object its own style back. */
  clases?: { cual: string; original: string };
  /** What stands before it. */
  cabeza?: readonly HTMLElement[];
  entradas(): Entrada<T>[];
  /** How the chosen object looks. */
  estilo(): unknown;
  /**
   * The rows for an entry. They call `hecho` after a change, which the control that was moved shows already, and before
   * they tell the host, which may answer with new objects.
   */
  controles(entrada: Entrada<T>, hecho: () => void): HTMLElement[];
  /** Takes back what the user chose for an entry. */
  original(entrada: Entrada<T>): void;
  /** Paints the drawing: another object is chosen. */
  pide(): void;
}

export interface Paleta {
  el: HTMLElement;
  abierta(): boolean;
  muestra(si: boolean): void;
  /** Builds it again for the objects and the selection as they are, when it is open. */
  pinta(): void;
}

/** The palette of a drawing: what is chosen gets another colour, width, size… and can go back to its own. */
export function hacePaleta<T extends string>(d: Dibujo, c: Contenido<T>): Paleta {
  const cabeza = c.cabeza ?? [];
  const caja = el('div', {
    ...{ class: ['torv-pal', c.clase], role: 'group', aria: { label: 'Colores y trazos' } },
    hidden: true,
  });
  const enfoca = (que: string): void => caja.querySelector<HTMLElement>(que)?.focus();

  // Hosts give new objects at every frame of an animation, and a palette that is built anew lets go of its slider and
  // closes its chooser.
  let mostrado = '';
  const estado = (): string => JSON.stringify([c.entradas(), d.sel, c.estilo()]);

  const elige = (id: string): void => {
    d.sel = id;
    c.pide();
  };

  const pinta = (): void => {
    if (caja.hidden) return;
    const entradas = c.entradas();
    const actual = entradas.find(({ ids }) => d.sel !== null && ids.includes(d.sel)) ?? entradas[0];
    if (!actual) {
      mostrado = '';
      caja.replaceChildren(...cabeza, el('p', null, 'No hay objetos que estilizar'));
      return;
    }
    if (d.sel === null || !actual.ids.includes(d.sel)) elige(actual.id);
    const ahora = estado();
    if (ahora === mostrado) return;
    mostrado = ahora;
    const opciones = entradas.map(({ id, nombre }) => [id, nombre] as const);
    const cual = eleccion({ rotulo: 'Objeto', titulo: c.titulo, clase: c.clases?.cual, opciones }, actual.id, (id) => {
      elige(id);
      pinta();
      enfoca('select');
    });
    const devuelve = el(
      'button',
      {
        ...{ type: 'button', class: ['torv-btn is-sm', c.clases?.original] },
        title: 'Devolver este objeto al color y al trazo que le puso el laboratorio',
        onclick: () => {
          c.original(actual);
          pinta();
          enfoca('.torv-btn');
        },
      },
      'Estilo original',
    );
    const hecho = (): void => {
      mostrado = estado();
    };
    caja.replaceChildren(...cabeza, cual, ...c.controles(actual, hecho), devuelve);
  };

  const muestra = (si: boolean): void => {
    const dentro = caja.contains(document.activeElement);
    caja.hidden = !si;
    if (si) pinta();
    else {
      mostrado = '';
      caja.replaceChildren();
      if (dentro) d.canvas.focus({ preventScroll: true });
    }
    d.sincroniza();
  };
  d.vida.en(caja, 'keydown', (ev) => {
    if (ev.key !== 'Escape') return;
    ev.stopPropagation();
    muestra(false);
  });

  return { el: caja, abierta: () => !caja.hidden, muestra, pinta };
}
