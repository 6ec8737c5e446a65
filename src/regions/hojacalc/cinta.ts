import { el } from '../../kits/dom';
import type { TipoNumero } from '../../math/hojacalc/libro/tipos';
import { boton } from '../base/piezas';
import { alternaTitulos } from './estructura';
import { alinea, alterna, borraFormato, decimales, fmtActivo, tipoNumero } from './formato';
import { abrePaleta } from './paleta';
import type { HojaCalcRegion } from './region';

const NUMEROS: readonly (readonly [valor: TipoNumero | '', texto: string])[] = [
  ['', 'General'],
  ['num', 'Número'],
  ['mil', 'Miles (1.234,56)'],
  ['pct', 'Porcentaje'],
  ['cien', 'Científica (1,2E+03)'],
];

const separador = (): HTMLElement => el('span', { class: 'torv-vsep', role: 'separator' });

/** The format ribbon. A press on it leaves the focus where it was. */
export function haceCinta(r: HojaCalcRegion): HTMLElement {
  const pulsa = (icono: string, titulo: string, run: (ancla: HTMLElement) => void, clave?: string, texto?: string) => {
    const nodo = boton(icono, titulo, (ev) => run(ev.currentTarget as HTMLElement), clave);
    if (texto) {
      nodo.classList.add('con-texto');
      if (!icono) nodo.replaceChildren();
      nodo.append(texto);
    }
    nodo.addEventListener('pointerdown', (ev) => {
      ev.stopPropagation();
      ev.preventDefault();
    });
    return nodo;
  };
  const color = (icono: string, titulo: string, k: 'c' | 'f'): HTMLElement => {
    const nodo = pulsa(icono, titulo, (ancla) => abrePaleta(r, ancla, k), k);
    nodo.classList.add('con-color');
    return nodo;
  };
  const numeros = el(
    'select',
    {
      'aria-label': 'Formato del número',
      title: 'Formato del número (solo cambia cómo se ve: las fórmulas usan el valor completo)',
      dataset: { clave: 'nf' },
      onpointerdown: (ev) => ev.stopPropagation(),
      onkeydown: (ev) => ev.stopPropagation(),
      onchange() {
        tipoNumero(r, numeros.value as TipoNumero | '');
        r.ui?.rejilla.focus({ preventScroll: true });
      },
    },
    NUMEROS.map(([value, texto]) => el('option', { value }, texto)),
  );
  return el(
    'div',
    { class: 'torv-hc-cinta torv-no-imprime torv-corredizo', role: 'toolbar', 'aria-label': 'Formato de celdas' },
    pulsa(
      'fa-solid fa-heading',
      'Fila 1 = títulos: fija arriba al bajar y destacada (los gráficos toman de ella el nombre de las series)',
      () => alternaTitulos(r),
      'tit',
      'títulos',
    ),
    separador(),
    pulsa('fa-solid fa-bold', 'Negrita (Ctrl+N o Ctrl+B)', () => alterna(r, 'b'), 'b'),
    pulsa('fa-solid fa-italic', 'Cursiva (Ctrl+K o Ctrl+I)', () => alterna(r, 'i'), 'i'),
    pulsa('fa-solid fa-underline', 'Subrayado (Ctrl+U)', () => alterna(r, 'u'), 'u'),
    separador(),
    color('fa-solid fa-font', 'Color de la letra', 'c'),
    color('fa-solid fa-fill-drip', 'Color de fondo (relleno)', 'f'),
    separador(),
    pulsa('fa-solid fa-align-left', 'Alinear a la izquierda', () => alinea(r, 'l'), 'l'),
    pulsa('fa-solid fa-align-center', 'Centrar', () => alinea(r, 'c'), 'ac'),
    pulsa('fa-solid fa-align-right', 'Alinear a la derecha', () => alinea(r, 'r'), 'r'),
    separador(),
    numeros,
    pulsa('', 'Menos decimales', () => decimales(r, -1), undefined, '←,0'),
    pulsa('', 'Más decimales', () => decimales(r, 1), undefined, ',00→'),
    separador(),
    pulsa('fa-solid fa-text-slash', 'Borrar el formato (deja el contenido)', () => borraFormato(r)),
  );
}

/** Shows the format of the active cell on the ribbon. */
export function pintaCinta(r: HojaCalcRegion): void {
  const { ui, data } = r;
  if (!ui) return;
  ui.cinta.hidden = !data.libro || !data.cinta;
  const pulsado = (caja: HTMLElement, clave: string, on: boolean): void => {
    const nodo = caja.querySelector<HTMLElement>(`[data-clave="${clave}"]`);
    nodo?.classList.toggle('is-on', on);
    nodo?.setAttribute('aria-pressed', String(on));
  };
  pulsado(ui.barra, 'cinta', !ui.cinta.hidden);
  if (ui.cinta.hidden) return;
  const fmt = fmtActivo(r);
  pulsado(ui.cinta, 'tit', !!r.hoja().titulos);
  for (const k of ['b', 'i', 'u'] as const) pulsado(ui.cinta, k, !!fmt[k]);
  pulsado(ui.cinta, 'l', fmt.a === 'l');
  pulsado(ui.cinta, 'ac', fmt.a === 'c');
  pulsado(ui.cinta, 'r', fmt.a === 'r');
  for (const k of ['c', 'f'] as const) {
    const nodo = ui.cinta.querySelector<HTMLElement>(`[data-clave="${k}"]`)!;
    nodo.style.setProperty('--torv-hc-color', fmt[k] ?? (k === 'c' ? 'var(--ink)' : 'transparent'));
  }
  const numeros = ui.cinta.querySelector('select')!;
  if (document.activeElement !== numeros) numeros.value = fmt.nf ?? '';
}
