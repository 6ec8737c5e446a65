import { el } from '../../kits/dom';
import { menuDeDedo, pulsacionLarga } from '../../kits/gestos';
import { enlaza } from '../base';
import { coeficientes, MAX } from './datos';
import { menuCelda, menuColumna, menuFila } from './menus/filas';
import { ajustaAncho, type PantallaMatriz } from './pantalla';
import { pegar } from './pega';
import type { MatrixRegion } from './region';
import { teclado } from './teclado';

const en = (fila: string | number, columna: string | number): Record<string, string | number> => ({
  gridRow: fila,
  gridColumn: columna,
});

function cabecera(texto: string, titulo: string, sitio: object, abre: (ancla: HTMLElement) => void): HTMLElement {
  return el(
    'button',
    {
      type: 'button',
      class: 'torv-mz-cab torv-no-imprime torv-util',
      // Tab goes from cell to cell.
      tabindex: -1,
      title: titulo,
      'aria-label': titulo,
      style: { ...sitio },
      onclick: (ev) => abre(ev.currentTarget as HTMLElement),
    },
    texto,
  );
}

function celda(r: MatrixRegion, i: number, j: number, sitio: object): HTMLInputElement {
  const campo = el('input', {
    type: 'text',
    'aria-label': `Celda ${i + 1},${j + 1}`,
    spellcheck: 'false',
    autocomplete: 'off',
    enterkeyhint: 'next',
    style: { ...sitio },
    oninput: () => ajustaAncho(campo),
    onkeydown: (ev) => teclado(r, ev, { i, j }),
    onpaste: (ev) => pegar(r, ev, { i, j }),
    onfocus: () => {
      r.activa = { i, j };
      campo.select();
    },
    oncontextmenu: (ev) => {
      ev.preventDefault();
      ev.stopPropagation();
      // a finger that taps what is written chooses it, which some browsers tell as a wish for the menu
      if (!menuDeDedo(ev)) menuCelda(r, { i, j }, campo);
    },
  });
  pulsacionLarga(campo, () => menuCelda(r, { i, j }, campo), undefined, { soloToque: true });
  enlaza(r, campo, {
    texto: () => r.ahora.cells[i]?.[j] ?? '',
    toma: (texto) => ({ cells: r.ahora.cells.map((f, a) => (a === i ? f.with(j, texto) : f)) }),
  });
  ajustaAncho(campo);
  return campo;
}

/** Makes the cells anew for the size that the matrix has; the caret goes on in the active one. */
export function construyeRejilla(r: MatrixRegion, p: PantallaMatriz): void {
  const { rows, cols, aug } = r.ahora;
  const escribiendo = p.rejilla.contains(document.activeElement);
  r.activa = { i: Math.min(r.activa.i, rows - 1), j: Math.min(r.activa.j, cols - 1) };
  const k = coeficientes(r.ahora);
  // Headings, bracket, cells; the bar of an augmented matrix has a column of its own.
  const pista = (j: number): number => 3 + j + (j >= k ? 1 : 0);
  const alto = `2 / ${rows + 2}`;
  const columnas = Array.from({ length: cols }, (_, j) => {
    const titulo =
      j < k
        ? `Columna ${j + 1}: insertar, quitar, mover, intercambiar…`
        : 'Términos independientes. Clic para las operaciones de columna';
    const cab = cabecera(j < k ? String(j + 1) : 'b', titulo, en(1, pista(j)), (a) => menuColumna(r, j, a));
    cab.classList.toggle('es-b', j >= k);
    return cab;
  });
  const filas = Array.from({ length: rows }, (_, i) =>
    cabecera(String(i + 1), `Fila ${i + 1}: insertar, quitar, mover, intercambiar, k·F, F + k·F…`, en(i + 2, 1), (a) =>
      menuFila(r, i, a),
    ),
  );
  p.campos = r.ahora.cells.map((f, i) => f.map((_, j) => celda(r, i, j, en(i + 2, pista(j)))));
  const numericas = (n: number): string => `repeat(${n}, minmax(52px, auto))`;
  p.rejilla.style.gridTemplateColumns = `auto 8px ${numericas(k)}${aug ? ` 1px ${numericas(1)}` : ''} 8px`;
  p.rejilla.replaceChildren(
    ...columnas,
    el('span', { class: 'torv-mz-corchete', style: en(alto, 2) }),
    ...(aug ? [el('span', { class: 'torv-mz-raya', style: en(alto, 3 + k) })] : []),
    ...filas.flatMap((cab, i) => [cab, ...p.campos[i]!]),
    el('span', { class: 'torv-mz-corchete es-fin', style: en(alto, pista(cols - 1) + 1) }),
  );
  alDiaBotones(r, p);
  if (escribiendo) r.enfocaCelda(r.activa.i, r.activa.j);
}

const AMPLIADA = [
  'Convertir en matriz ampliada [A|b]: la última columna pasa a ser la de los términos independientes del sistema',
  'Matriz ampliada [A|b]: la última columna son los términos independientes. Pulsa para volver a una matriz normal',
] as const;

function alDiaBotones(r: MatrixRegion, { filas, columnas, botones }: PantallaMatriz): void {
  const { rows, cols, aug } = r.ahora;
  if (document.activeElement !== filas) filas.value = String(rows);
  if (document.activeElement !== columnas) columnas.value = String(cols);
  botones.menosFila.disabled = rows <= 1;
  botones.masFila.disabled = rows >= MAX;
  botones.menosColumna.disabled = cols <= 1;
  botones.masColumna.disabled = cols >= MAX;
  botones.ampliada.disabled = cols < 2;
  botones.ampliada.ariaPressed = String(aug === 1);
  botones.ampliada.title = AMPLIADA[aug];
  botones.ampliada.ariaLabel = AMPLIADA[aug];
}
