import type { Caja } from '../../../core/documento/tipos';
import { el } from '../../../kits/dom';
import { GUIA } from '../constantes';
import type { Sheet } from '../sheet';

interface Enganche {
  /** Where the moving box starts, and the line it met. */
  ini: number;
  linea: number;
}

/** Only like edges meet: start with start, end with end, middle with middle. */
function engancha(ini: number, tam: number, oIni: number, oTam: number): Enganche | null {
  for (const parte of [0, 1, 0.5]) {
    const linea = oIni + oTam * parte;
    if (Math.abs(ini + tam * parte - linea) < GUIA) return { ini: linea - tam * parte, linea };
  }
  return null;
}

/** The box pulled to the edges and centres of others, and the lines it met. */
export function alinea(caja: Caja, otras: Caja[]): { x: number; y: number; v: number | null; h: number | null } {
  let [ex, ey]: (Enganche | null)[] = [null, null];
  for (const o of otras) {
    ex ??= engancha(caja.x, caja.w, o.x, o.w);
    ey ??= engancha(caja.y, caja.h, o.y, o.h);
    if (ex && ey) break;
  }
  return {
    x: Math.round(ex?.ini ?? caja.x),
    y: Math.round(ey?.ini ?? caja.y),
    v: ex ? Math.round(ex.linea) : null,
    h: ey ? Math.round(ey.linea) : null,
  };
}

export function pintaGuias(hoja: Sheet, v: number | null, h: number | null): void {
  hoja.els.guides.replaceChildren(
    ...(v === null ? [] : [el('div', { class: 'torv-guide is-v', style: { left: `${v}px` } })]),
    ...(h === null ? [] : [el('div', { class: 'torv-guide is-h', style: { top: `${h}px` } })]),
  );
}
