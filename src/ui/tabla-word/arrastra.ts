import { sigue } from '../../kits/gestos';
import { ANCHO_MIN, TablaRejilla } from '../../math/textos/tabla-rejilla';
import { comoPaso, escala, ponAnchos } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import { etiqueta, lineaDeFrontera, ocultaEtiqueta } from './capas';
import { estado, ocultaLineas } from './estado';
import { type FronteraBajo, geometria, olvidaGeometria, type Texto } from './geometria';
import { tras } from './guias';
import { anchosDe } from './pasa';

const { cm, porcentajes } = TablaRejilla;
const suma = (v: readonly number[]): number => v.reduce((a, b) => a + b, 0);
const ciento = (parte: number): string => `${Math.round(parte * 100)} %`;
const ALTO_MIN = 20;

/** The width that a table of 100 % has, in pixels of the text. */
function anchoDisponible(tabla: HTMLTableElement): number {
  const marco = tabla.parentElement!;
  const { paddingLeft, paddingRight } = getComputedStyle(marco);
  return marco.clientWidth - (Number.parseFloat(paddingLeft) || 0) - (Number.parseFloat(paddingRight) || 0);
}

/** A table as wide as its room has no width of its own. */
function ponAncho(tabla: HTMLTableElement, ancho: number, disponible: number): void {
  tabla.style.width = ancho >= disponible - 0.05 ? '' : `${((ancho / disponible) * 100).toFixed(2)}%`;
}

function sinEstilosVacios(tabla: HTMLTableElement): void {
  for (const nodo of [tabla, ...tabla.rows]) if (!nodo.getAttribute('style')) nodo.removeAttribute('style');
}

/**
 * Follows a drag that changes a table. Its steps are one undo step; a press that does not move changes nothing, and Escape
 * puts back what was there.
 */
function arrastraTabla(
  r: Texto,
  tabla: HTMLTableElement,
  ini: PointerEvent,
  muestra: (ev: { clientX: number; clientY: number }, cambia: boolean) => void,
): void {
  const nodos = [tabla, ...tabla.rows];
  const antes = nodos.map((nodo) => nodo.getAttribute('style'));
  const grupo = tabla.querySelector(':scope > colgroup')?.cloneNode(true) as Element | undefined;
  const vuelve = (): void => {
    nodos.forEach((nodo, i) => {
      if (antes[i] === null) nodo.removeAttribute('style');
      else nodo.setAttribute('style', antes[i]!);
    });
    const ahora = tabla.querySelector(':scope > colgroup');
    if (ahora && grupo) ahora.replaceWith(grupo);
    else ahora?.remove();
  };
  r.commitNow();
  let movido = false;
  estado.arrastre = true;
  muestra(ini, false);
  sigue(ini, null, {
    mueve(ev) {
      movido = true;
      muestra(ev, true);
    },
    acaba(_ev, anula) {
      estado.arrastre = false;
      olvidaGeometria();
      ocultaEtiqueta();
      ocultaLineas();
      if (anula) vuelve();
      sinEstilosVacios(tabla);
      if (movido && !anula) comoPaso(r, () => undefined);
      TORV.TablaDisenno?.coloca();
      tras(r);
    },
  });
}

/** Drags the line between two columns, or the right edge with the whole table. */
export function arrastraColumna(r: Texto, { tabla, g, fr }: FronteraBajo, ini: PointerEvent): void {
  if (fr.tipo !== 'col') return;
  const { j } = fr;
  const k = escala(r);
  const de = anchosDe(g, k);
  const disponible = Math.max(anchoDisponible(tabla), 1);
  const ultima = j === de.length;
  arrastraTabla(r, tabla, ini, (ev, cambia) => {
    const d = (ev.clientX - ini.clientX) / k;
    const anchos = cambia ? TablaRejilla.arrastraColumna(de, j, d, ANCHO_MIN, disponible) : de;
    const total = suma(anchos);
    if (cambia) {
      ponAnchos(tabla, porcentajes(anchos));
      if (ultima) ponAncho(tabla, total, disponible);
    }
    lineaDeFrontera(g, fr, 'is-arrastre', g.X[0]! + suma(anchos.slice(0, j)) * k);
    const mide = (w: number): string => `${cm(w)} cm (${ciento(w / total)})`;
    const texto = ultima
      ? `columna ${cm(anchos[j - 1]!)} cm · tabla ${cm(total)} cm (${ciento(total / disponible)} del ancho)`
      : `${mide(anchos[j - 1]!)}  |  ${mide(anchos[j]!)}`;
    etiqueta(ev.clientX, ev.clientY, texto);
  });
}

/** Drags the lower edge of a row. */
export function arrastraFila(r: Texto, { tabla, g, fr }: FronteraBajo, ini: PointerEvent): void {
  const tr = fr.tipo === 'fila' ? g.m.trs[fr.i - 1] : undefined;
  if (fr.tipo !== 'fila' || !tr) return;
  const k = escala(r);
  const alto = (g.Y[fr.i]! - g.Y[fr.i - 1]!) / k;
  arrastraTabla(r, tabla, ini, (ev, cambia) => {
    if (cambia) tr.style.height = `${Math.max(ALTO_MIN, Math.round(alto + (ev.clientY - ini.clientY) / k))}px`;
    const { bottom, height } = tr.getBoundingClientRect();
    lineaDeFrontera(g, fr, 'is-arrastre', bottom);
    etiqueta(ev.clientX, ev.clientY, `alto de la fila ${cm(height / k)} cm`);
  });
}

/** Drags the corner of a table: its width, and the height of all rows alike. */
export function arrastraEsquina(r: Texto, tabla: HTMLTableElement, ini: PointerEvent): void {
  const g = geometria(tabla);
  if (!g) return;
  const k = escala(r);
  const disponible = Math.max(anchoDisponible(tabla), 1);
  const ancho = (g.X.at(-1)! - g.X[0]!) / k;
  const minimo = Math.max(ANCHO_MIN * g.m.cols, 0.1 * disponible);
  const altos = g.m.trs.map((tr) => tr.getBoundingClientRect().height / k);
  const escritos = g.m.trs.map((tr) => tr.style.height);
  const total = suma(altos) || 1;
  arrastraTabla(r, tabla, ini, (ev, cambia) => {
    const nuevo = Math.min(disponible, Math.max(minimo, ancho + (ev.clientX - ini.clientX) / k));
    const dy = (ev.clientY - ini.clientY) / k;
    if (cambia) {
      ponAncho(tabla, nuevo, disponible);
      const factor = Math.max(0.2, (total + dy) / total);
      g.m.trs.forEach((tr, i) => {
        tr.style.height = Math.abs(dy) > 2 ? `${Math.max(ALTO_MIN, Math.round(altos[i]! * factor))}px` : escritos[i]!;
      });
    }
    const { width, height } = tabla.getBoundingClientRect();
    const medidas = `${cm(width / k)} × ${cm(height / k)} cm`;
    etiqueta(ev.clientX, ev.clientY, `tabla ${medidas} (${ciento(nuevo / disponible)} del ancho)`);
  });
}
