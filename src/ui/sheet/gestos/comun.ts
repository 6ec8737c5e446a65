import { sitioDe } from '../../../core/documento/ocupado';
import type { Caja, Region } from '../../../core/documento/tipos';
import { focoHondo } from '../../../kits/dom';
import { INTERACTIVOS } from '../constantes';
import type { Sheet } from '../sheet';

/** The region that an element belongs to. */
export function regionDe(hoja: Sheet, nodo: Element | null): Region | null {
  const id = nodo?.closest<HTMLElement>('.torv-region')?.dataset.id;
  return (id && hoja.doc.regions.get(id)) || null;
}

const contiene = (b: Caja, p: { x: number; y: number }): boolean =>
  p.x >= b.x && p.x <= b.x + b.w && p.y >= b.y && p.y <= b.y + b.h;

/** The region that takes a point of the paper. One that lies over the others like tracing paper takes no place. */
export function regionEn(hoja: Sheet, p: { x: number; y: number }): Region | null {
  for (const r of hoja.doc.regions.values()) {
    // Most lie elsewhere: their size is not asked for.
    if (r.calco || r.x > p.x || r.y > p.y) continue;
    if (contiene(r.bounds(), p) && contiene(sitioDe(r), p)) return r;
  }
  return null;
}

/** Boxes that share more than an edge. */
export const solapan = (a: Caja, b: Caja): boolean =>
  a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;

/** Whether a part of a region answers the pointer by itself. */
export function esInteractivo(nodo: Element, r: Region): boolean {
  const parte = nodo.closest(INTERACTIVOS);
  return parte !== null && parte !== r.el && Boolean(r.el?.contains(parte));
}

/** The drawing that an element belongs to: fingers on it pan and zoom what it shows. */
export const dibujoDe = (nodo: EventTarget | null): Element | null =>
  nodo instanceof Element ? nodo.closest('.ggl, .gg3-wrap, [data-dedos]') : null;

/** Takes the focus from whatever has it outside an element. */
export function sueltaFoco(salvo: Element | null = null): void {
  const activo = document.activeElement;
  if (activo === null || activo === document.body || salvo?.contains(activo)) return;
  const hondo = focoHondo();
  if (hondo instanceof HTMLElement) hondo.blur();
}

/**
 * A region that a hand moves, in silence. Others may grow meanwhile and make room below them: what this adds to its place
 * stays when the hand gives it back, so that taking back their step later finds it where that step left it.
 */
export function enMano({ doc }: Sheet, r: Region) {
  const corrida = { x: 0, y: 0 };
  const [x0, y0] = [r.x, r.y];
  let vista = { x: r.x, y: r.y };
  /** How far it has been moved by somebody else since it was taken. */
  const empujada = (): Readonly<typeof corrida> => {
    corrida.x += r.x - vista.x;
    corrida.y += r.y - vista.y;
    vista = { x: r.x, y: r.y };
    return corrida;
  };
  const pon = (x: number, y: number): void => {
    empujada();
    doc.move(r.id, x, y, true);
    vista = { x: r.x, y: r.y };
  };
  return {
    empujada,
    pon,
    devuelve: (): void => {
      const { x, y } = empujada();
      pon(x0 + x, y0 + y);
    },
  };
}

/** Something is being dragged over the sheet. */
export const enGesto = (on: boolean): void => void document.body.classList.toggle('torv-gesto', on);
export const hayGesto = (): boolean => document.body.classList.contains('torv-gesto');
