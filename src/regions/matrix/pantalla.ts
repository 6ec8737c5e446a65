import { el } from '../../kits/dom';
import { enlaza } from '../base';
import { icono } from '../math/piezas';
import { acota, MAX } from './datos';
import { cambiaAmpliada, redimensiona } from './edita';
import { menuOperaciones } from './menus/operaciones';
import { menuRellenar } from './menus/rellenar';
import type { MatrixRegion } from './region';
import { abreTamano } from './tamano';

/** The elements of a matrix, made once; the grid's inside comes with each size. */
export interface PantallaMatriz {
  nombre: HTMLInputElement;
  filas: HTMLInputElement;
  columnas: HTMLInputElement;
  botones: Record<'masFila' | 'menosFila' | 'masColumna' | 'menosColumna' | 'ampliada', HTMLButtonElement>;
  rejilla: HTMLElement;
  campos: HTMLInputElement[][];
  /** The equals sign with the result: they go to the next line together. */
  da: HTMLElement;
  resultado: HTMLElement;
  pildora: HTMLElement;
  error: HTMLElement;
  aviso: HTMLElement;
}

const NOMBRE =
  'El nombre con el que las demás fórmulas usan esta matriz: det(A), A⁻¹, Aᵀ, A·B… Empieza por letra (A, B, M, A_1) y no puede llamarse como una función de la hoja.';

const SIN_AYUDAS = { spellcheck: 'false', autocomplete: 'off' };

function saleConIntro(ev: KeyboardEvent): void {
  if (ev.key !== 'Enter' || ev.isComposing) return;
  ev.preventDefault();
  ev.stopPropagation();
  (ev.currentTarget as HTMLElement).blur();
}

const boton = (clase: string, titulo: string, alPulsar: (ancla: HTMLElement) => void): HTMLButtonElement =>
  el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn is-sm',
      title: titulo,
      'aria-label': titulo,
      onclick: (ev) => alPulsar(ev.currentTarget as HTMLElement),
    },
    icono(clase),
  );

function medida(rotulo: string, cambia: (n: number) => void): HTMLInputElement {
  return el('input', {
    type: 'number',
    min: 1,
    max: MAX,
    step: 1,
    title: rotulo,
    'aria-label': rotulo,
    onkeydown: saleConIntro,
    onchange: (ev) => cambia(acota(Number((ev.target as HTMLInputElement).value))),
  });
}

/** Builds the whole screen inside the region's body; the cells come after, with their size. */
export function construye(r: MatrixRegion): PantallaMatriz {
  const mide = (df: number, dc: number) => (): void => redimensiona(r, r.ahora.rows + df, r.ahora.cols + dc);
  const nombre = enlaza(
    r,
    el('input', { type: 'text', maxlength: 24, title: NOMBRE, ...SIN_AYUDAS, onkeydown: saleConIntro }),
    { texto: () => r.ahora.name, toma: (texto) => ({ name: texto.trim() }) },
  );
  const filas = medida('Número de filas', (n) => redimensiona(r, n, r.ahora.cols));
  const columnas = medida('Número de columnas', (n) => redimensiona(r, r.ahora.rows, n));
  const botones = {
    masFila: boton('fa-plus', 'Añadir una fila abajo', mide(1, 0)),
    menosFila: boton('fa-minus', 'Quitar la última fila', mide(-1, 0)),
    masColumna: boton('fa-plus', 'Añadir una columna a la derecha', mide(0, 1)),
    menosColumna: boton('fa-minus', 'Quitar la última columna', mide(0, -1)),
    ampliada: boton('fa-table-columns', '', () => cambiaAmpliada(r)),
  };
  const barra = el(
    'div',
    { class: 'torv-mz-barra torv-no-imprime torv-util' },
    el('span', { class: 'torv-mz-par' }, botones.menosFila, filas, botones.masFila),
    '×',
    el('span', { class: 'torv-mz-par' }, botones.menosColumna, columnas, botones.masColumna),
    boton('fa-border-all', 'Elegir el tamaño con el ratón', (ancla) => abreTamano(r, ancla)),
    el('span', { class: 'torv-vsep', role: 'separator' }),
    boton('fa-wand-magic-sparkles', 'Rellenar: identidad, ceros, unos, al azar…', (ancla) => menuRellenar(r, ancla)),
    botones.ampliada,
    boton('fa-calculator', 'Calcular: determinante, inversa, valores propios, resolver…', (ancla) =>
      menuOperaciones(r, ancla),
    ),
  );
  const rejilla = el('div', { class: 'torv-mz-rejilla', role: 'group', 'aria-label': 'Celdas de la matriz' });
  const resultado = el('div', { class: 'torv-mz-resultado', role: 'img' });
  const da = el('div', { class: 'torv-mz-da', hidden: true }, el('span', { 'aria-hidden': 'true' }, '='), resultado);
  const pildora = el('div', { class: 'torv-mz-pildora', hidden: true });
  const error = el('div', { class: 'torv-mz-error torv-dice-fallo torv-no-imprime', role: 'status', hidden: true });
  const aviso = el('div', { class: 'torv-mz-aviso', hidden: true });
  r.body!.append(
    barra,
    el(
      'div',
      { class: 'torv-mz-cuerpo' },
      el('label', { class: 'torv-mz-nombre' }, el('span', { class: 'torv-oculto' }, 'Nombre'), nombre, ':='),
      rejilla,
      da,
    ),
    pildora,
    error,
    aviso,
  );
  return { nombre, filas, columnas, botones, rejilla, campos: [], da, resultado, pildora, error, aviso };
}

/** How wide a field has to be for its text, in characters. */
export function ajustaAncho({ style, value }: HTMLInputElement): void {
  const letras = String(value.length);
  if (style.getPropertyValue('--letras') !== letras) style.setProperty('--letras', letras);
}
