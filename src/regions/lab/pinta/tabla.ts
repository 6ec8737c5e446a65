import { el, hazTabla } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import type { CeldaLab, TablaLab } from '../tipos';
import { clases } from './fichas';

/** Rows that are drawn: a truth table of 12 variables has 4096. */
const MAX_FILAS = 256;

type Formulas = Map<string, HTMLElement[]>;

/** The formulas typeset for a box's last table. A new one takes them over; the cells themselves are always new. */
const compuestas = new WeakMap<HTMLElement, Formulas>();

function formula(latex: string, antes: Formulas | undefined, ahora: Formulas): HTMLElement {
  const nodo = antes?.get(latex)?.pop() ?? el('span');
  tex(nodo, latex);
  const iguales = ahora.get(latex);
  if (iguales) iguales.push(nodo);
  else ahora.set(latex, [nodo]);
  return nodo;
}

export function pintaTabla(caja: HTMLElement, tabla: TablaLab | undefined): void {
  const filas = tabla?.filas ?? [];
  caja.hidden = filas.length === 0;
  if (!tabla || filas.length === 0) {
    caja.replaceChildren();
    compuestas.delete(caja);
    return;
  }
  const antes = compuestas.get(caja);
  const ahora: Formulas = new Map();
  const celda = (c: string | number | CeldaLab): HTMLElement => {
    if (typeof c !== 'object' || c === null) return el('td', null, String(c ?? ''));
    const dentro = c.tex ? formula(c.tex, antes, ahora) : String(c.txt ?? '');
    return el('td', { class: clases(c.clase) }, dentro);
  };
  const { cab } = tabla;
  const cortadas = filas.length > MAX_FILAS;
  const pie = `Se enseñan las primeras ${MAX_FILAS} filas de ${filas.length}. El veredicto de abajo está calculado con todas.`;
  caja.replaceChildren(
    hazTabla(
      null,
      cab?.map((t) => el('th', { scope: 'col' }, String(t ?? ''))) ?? null,
      filas.slice(0, MAX_FILAS).map((fila) => fila.map(celda)),
      cortadas ? [el('td', { colspan: cab?.length || filas[0]!.length || 1 }, pie)] : undefined,
    ),
  );
  compuestas.set(caja, ahora);
}
