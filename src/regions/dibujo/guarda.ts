import type { AlgunTrazo } from '../../core/ajenos';
import { MAX_COORD } from '../../core/hoja/limites';
import type { P2 } from '../../kits/plano/tipos';
import { cajaDe, limpiaLista, MAX_TRAZOS, MIN_PAPEL, mueve, PAD } from '../../math/dibujo/trazos';
import type { DibujoRegion } from './region';
import { avisa, type DatosDibujo } from './tipos';

const NUEVO = { w: 420, h: 260 };
const lado = (largo: number): number => Math.min(MAX_COORD, Math.max(MIN_PAPEL, Math.round(largo) + 2 * PAD));

/** The paper that a list of strokes needs when nobody says how large it is. */
export function medidas(trazos: readonly AlgunTrazo[]): { w: number; h: number } {
  const caja = cajaDe(trazos);
  return caja ? { w: lado(caja[2] - caja[0]), h: lado(caja[3] - caja[1]) } : NUEVO;
}

/** From so many strokes on, a paper that grows to the left or upwards does it for good: each time all of them move. */
const MUCHOS = 300;

/** How far a paper must grow beyond an edge, in whole pixels, and no farther than the sheet reaches. */
function crece(falta: number, sitio: number, muchos: boolean): number {
  const pasos = Math.max(0, Math.ceil(falta));
  if (pasos === 0 || sitio <= 0) return 0;
  return Math.min(Math.floor(sitio), muchos ? Math.max(pasos, 400) : pasos);
}

/** By list, so that a step taken back takes this back too. */
const corridos = new WeakMap<readonly AlgunTrazo[], P2>();

/** How far the strokes of a paper have moved in it, where they stay on the sheet, because it grew to the left or upwards. */
export const corrido = (r: DibujoRegion): P2 => corridos.get(r.data.trazos) ?? [0, 0];

/** Changes the record of a paper as one step. The one place that all edits go through. */
export function fija(
  r: DibujoRegion,
  parche: Partial<DatosDibujo & Record<'x' | 'y' | 'w' | 'h', number>>,
  label: string,
  [dx, dy]: P2 = [0, 0],
): boolean {
  if (r.locked) {
    r.muestra(null);
    avisa('El dibujo está bloqueado. Desbloquéalo con Ctrl+L para cambiarlo.', 3200, 'warn');
    return false;
  }
  const [x, y] = corrido(r);
  r.commit(parche, label);
  corridos.set(r.data.trazos, [x + dx, y + dy]);
  return true;
}

/** Records a list of strokes. The paper grows to hold them, and nothing drawn moves on the sheet. It never shrinks. */
export function guarda(r: DibujoRegion, lista: readonly AlgunTrazo[], label: string): boolean {
  const trazos = limpiaLista(lista);
  if (trazos.length > MAX_TRAZOS) {
    avisa(`Un dibujo admite ${MAX_TRAZOS} trazos. Dibuja lo demás en otro papel.`, 5000, 'warn');
    return false;
  }
  const caja = cajaDe(trazos);
  if (!caja) return fija(r, { trazos }, label);
  const muchos = trazos.length > MUCHOS;
  const dx = crece(PAD - caja[0], r.x, muchos);
  const dy = crece(PAD - caja[1], r.y, muchos);
  const w = Math.max((r.w ?? 0) + dx, Math.round(caja[2] + dx) + PAD, MIN_PAPEL);
  const h = Math.max((r.h ?? 0) + dy, Math.round(caja[3] + dy) + PAD, MIN_PAPEL);
  return fija(
    r,
    {
      trazos: dx || dy ? limpiaLista(trazos.map((t) => mueve(t, dx, dy))) : trazos,
      ...(dx || dy ? { x: r.x - dx, y: r.y - dy } : {}),
      ...(w === r.w ? {} : { w: Math.min(MAX_COORD, w) }),
      ...(h === r.h ? {} : { h: Math.min(MAX_COORD, h) }),
    },
    label,
    [dx, dy],
  );
}
