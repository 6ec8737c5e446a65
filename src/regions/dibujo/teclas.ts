import { agrupa, borraElegidos, desagrupa, desplaza, duplica, ordena, refleja } from './ediciones';
import type { DibujoRegion } from './region';

const FLECHAS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

const SUELTAS: Record<string, (r: DibujoRegion) => unknown> = {
  delete: borraElegidos,
  backspace: borraElegidos,
  escape: (r) => r.eligeVarios([]),
  h: (r) => refleja(r, 'h'),
  v: (r) => refleja(r, 'v'),
  '[': (r) => ordena(r, -1),
  ']': (r) => ordena(r, 1),
};

const eligeTodas = (r: DibujoRegion): void => r.eligeVarios(r.trazos.map((_, i) => i));

/** What a key does to the chosen strokes; null leaves it to the sheet. */
function accion(ev: KeyboardEvent): ((r: DibujoRegion) => unknown) | null {
  const tecla = ev.key.toLowerCase();
  // Brackets are typed with AltGr on a Spanish keyboard, which arrives as Ctrl and Alt.
  const suelta = !(ev.ctrlKey || ev.metaKey || ev.altKey) || (ev.getModifierState('AltGraph') && '[]'.includes(tecla));
  if (!suelta) {
    if (ev.altKey || !(ev.ctrlKey || ev.metaKey)) return null;
    if (tecla === 'd') return duplica;
    if (tecla === 'a') return eligeTodas;
    return tecla === 'g' ? (ev.shiftKey ? desagrupa : agrupa) : null;
  }
  const flecha = FLECHAS[ev.key];
  if (!flecha) return Object.hasOwn(SUELTAS, tecla) ? SUELTAS[tecla]! : null;
  const paso = ev.shiftKey ? 10 : 1;
  return (r) => desplaza(r, flecha[0] * paso, flecha[1] * paso);
}

/** The keys of a paper with chosen strokes. Without any they belong to the sheet, and mean the whole region. */
export function alTeclear(r: DibujoRegion, ev: KeyboardEvent): void {
  const n = r.elegidos().length;
  const hace = n > 0 && !ev.isComposing ? accion(ev) : null;
  // once all are chosen, the same keys choose the whole sheet
  if (!hace || (hace === eligeTodas && n === r.trazos.length)) return;
  ev.preventDefault();
  ev.stopPropagation();
  hace(r);
}
