import type { TrazoGrafica } from '../../../core/ajenos';
import { bloqueDeNumeros } from '../../../core/comun/bloque';
import { el, type Hijo } from '../../../kits/dom';
import { escribeNumero } from '../../../math/lectura-llana';
import { numero } from '../../../math/plot-comando/numero';
import { enlaza } from '../../base';
import type { DatosPlot, OpcionesPlot, RegionPlot } from '../tipos';

export const icono = (nombre: string): HTMLElement => el('i', { class: nombre, 'aria-hidden': 'true' });

export const boton = (nombre: string, titulo: string, run: () => void, clave?: string): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'torv-ibtn is-sm', title: titulo, 'aria-label': titulo, onclick: run, dataset: { clave } },
    icono(nombre),
  );

export const conTrazo = (r: RegionPlot, i: number, cambios: Partial<TrazoGrafica>): Partial<DatosPlot> => ({
  traces: r.ahora.traces.map((t, j) => (i === j ? { ...t, ...cambios } : t)),
});

interface Entrada {
  clave: string;
  etiqueta: string;
  texto(): string;
  toma(texto: string): Partial<DatosPlot> | null;
  placeholder?: string;
  class?: string;
}

/** A text field of the record. Enter takes it in and stays there. */
export function entrada(r: RegionPlot, { clave, etiqueta, texto, toma, ...mas }: Entrada): HTMLInputElement {
  const campo = el('input', {
    type: 'text',
    title: etiqueta,
    'aria-label': etiqueta,
    spellcheck: 'false',
    autocomplete: 'off',
    autocapitalize: 'off',
    autocorrect: 'off',
    dataset: { clave },
    onkeydown: (ev: KeyboardEvent) => {
      if (ev.key !== 'Enter' || ev.isComposing) return;
      ev.preventDefault();
      r._commitNow();
    },
    ...mas,
  });
  return enlaza(r, campo, { texto, toma });
}

/** What a spreadsheet copied, in the form in which data are typed: "1.5,2; 2.5,3" or "1.5 2.5". */
export function pegaTabla(ev: ClipboardEvent): void {
  const campo = ev.currentTarget as HTMLInputElement;
  const texto = ev.clipboardData?.getData('text/plain') ?? '';
  const deTabla = texto.includes('\t') || /<table/i.test(ev.clipboardData?.getData('text/html') ?? '');
  const filas = deTabla ? bloqueDeNumeros(texto) : null;
  const escrito = filas
    ? filas.map((f) => f.join(',')).join(filas[0]!.length > 1 ? '; ' : ' ')
    : texto.trim().split(/\r?\n/).length > 1
      ? texto.trim().replace(/\r?\n/g, '; ')
      : null;
  if (escrito === null) return;
  ev.preventDefault();
  campo.setRangeText(escrito, campo.selectionStart ?? 0, campo.selectionEnd ?? campo.value.length, 'end');
  campo.dispatchEvent(new Event('input', { bubbles: true }));
}

export const rotulado = (texto: string, ...control: Hijo[]): HTMLElement =>
  el('label', { class: 'torv-plot-campo' }, el('span', { 'aria-hidden': 'true' }, texto), control);

type Clave = keyof TrazoGrafica & string;

/** A text of a curve. */
export const texto = (r: RegionPlot, i: number, clave: Clave, etiqueta: string, placeholder = ''): HTMLElement =>
  rotulado(
    etiqueta,
    entrada(r, {
      clave: `${clave}${i}`,
      etiqueta,
      placeholder,
      texto: () => String(r.ahora.traces[i]?.[clave] ?? ''),
      toma: (t) => conTrazo(r, i, { [clave]: t.trim() }),
    }),
  );

/** A number of a curve, as people write it: 2pi, 3/4, 1,5. Empty leaves it to the kind. */
export const cifra = (
  r: RegionPlot,
  i: number,
  clave: Clave,
  etiqueta: string,
  vacio: number | null,
  ph = '',
): HTMLElement =>
  rotulado(
    etiqueta,
    entrada(r, {
      clave: `${clave}${i}`,
      etiqueta,
      placeholder: ph,
      class: 'es-corto',
      texto: () => {
        const v = r.ahora.traces[i]?.[clave];
        return typeof v !== 'number' || v === vacio ? '' : escribeNumero(v, 6);
      },
      toma: (t) => {
        const n = t.trim() ? numero(t) : vacio;
        return n === null && t.trim()
          ? null
          : conTrazo(r, i, { [clave]: n !== null && Number.isFinite(n) ? n : vacio });
      },
    }),
  );

export function marca(etiqueta: string, clave: string, puesta: boolean, cambia: (si: boolean) => void): HTMLElement {
  const caja = el('input', { type: 'checkbox', checked: puesta, dataset: { clave } });
  caja.addEventListener('change', () => cambia(caja.checked));
  return el('label', { class: 'torv-plot-marca' }, caja, etiqueta);
}

export const marcaDeTrazo = (r: RegionPlot, i: number, clave: Clave, etiqueta: string): HTMLElement =>
  marca(etiqueta, `${clave}${i}`, r.ahora.traces[i]?.[clave] === true, (si) =>
    r.commit(conTrazo(r, i, { [clave]: si }), etiqueta),
  );

export const marcaDeOpcion = (r: RegionPlot, clave: keyof OpcionesPlot, etiqueta: string): HTMLElement =>
  marca(etiqueta, clave, r.ahora.opts[clave] === true, (si) =>
    r.commit({ opts: { ...r.ahora.opts, [clave]: si } }, 'Opciones de la gráfica'),
  );

/** A menu of named values. */
export function menu(
  etiqueta: string,
  clave: string,
  valor: string,
  opciones: readonly (readonly [string, string])[],
  cambia: (valor: string) => void,
): HTMLSelectElement {
  const nodo = el(
    'select',
    { title: etiqueta, 'aria-label': etiqueta, value: valor, dataset: { clave } },
    opciones.map(([id, nombre]) => el('option', { value: id }, nombre)),
  );
  nodo.addEventListener('change', () => cambia(nodo.value));
  return nodo;
}
