import { el, enIndices, hazTabla } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import type { CeldaLab, TablaLab } from '../tipos';
import { clases } from './fichas';

/** Rows that are drawn: a truth table of 12 variables has 4096. */
const MAX_FILAS = 256;

/** A cell that says how much: 12,5 or −3·10⁻⁴ or 8 m, as text or as a formula. */
const CIFRAS = /^(?:\\text\{−\}|[-−+])?\s*(?:\\d?frac\{-?)?\d/;
/** So long, a number with its unit stays on one line: «384 400 km» in two would be two numbers. */
const JUNTA = 16;
const esJunta = (texto: string): boolean => texto.length <= JUNTA && CIFRAS.test(texto);
/** One that says nothing. */
const NADA = /^[—–-]?$/;

type Celda = TablaLab['filas'][number][number];

const comoCelda = (c: Celda): CeldaLab => (typeof c === 'object' && c !== null ? c : { txt: c });
const textoDe = ({ tex, txt }: CeldaLab): string => tex ?? String(txt ?? '');

/** Which columns hold numbers: these stand one below the other. The first one tells what its row is about. */
function columnasDeCifras(filas: TablaLab['filas']): boolean[] {
  const columnas = Math.max(...filas.map((fila) => fila.length));
  return Array.from({ length: columnas }, (_, i) => {
    const dicen = filas.map((fila) => textoDe(comoCelda(fila[i] ?? '')).trim()).filter((t) => !NADA.test(t));
    return i > 0 && dicen.length > 0 && dicen.every((t) => CIFRAS.test(t));
  });
}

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
  const vistas = filas.slice(0, MAX_FILAS);
  const deCifras = columnasDeCifras(vistas);
  const celda = (c: Celda, i: number): HTMLElement => {
    const { tex, txt, clase } = comoCelda(c);
    return el(
      'td',
      { class: [...clases(clase), deCifras[i] && 'es-cifra', !tex && esJunta(String(txt ?? '')) && 'es-junta'] },
      tex ? formula(tex, antes, ahora) : enIndices(String(txt ?? '')),
    );
  };
  const { cab } = tabla;
  const cortadas = filas.length > MAX_FILAS;
  const pie = `Se enseñan las primeras ${MAX_FILAS} filas de ${filas.length}. El veredicto de abajo está calculado con todas.`;
  caja.replaceChildren(
    hazTabla(
      null,
      cab?.map((t, i) => el('th', { scope: 'col', class: [deCifras[i] && 'es-cifra'] }, enIndices(String(t ?? '')))) ??
        null,
      vistas.map((fila) => fila.map(celda)),
      cortadas ? [el('td', { colspan: cab?.length || filas[0]!.length || 1 }, pie)] : undefined,
    ),
  );
  compuestas.set(caja, ahora);
}
