import { bloqueDeNumeros } from '../../../core/comun/bloque';
import { coma } from '../../../core/comun/texto';
import { colorEn } from '../../../kits/color';
import { el, emerge, type Hijo, repliega } from '../../../kits/dom';
import { alSoltar } from '../../../kits/gestos';
import { enPorCien } from '../../../kits/paleta';
import { numero } from '../../../math/curvas/plot-comando/numero';
import { escribeNumero } from '../../../math/formulas/lectura-llana';
import { TORV } from '../../../torv';
import { type BaseRegion, type Enlace, enlaza, type RegionDe } from '../../base';
import { datosPegados } from '../../base/datos-pegados';
import { boton } from '../../base/piezas';
import { ponEnCampo } from '../../base/solo-datos';
import { enfocaClave } from '../../base/tarjeta';
import { colorDe, PALETA } from '../colores';

/** The small controls of the cards in which curves are written, in the plane and in space. */

/** A region that draws a list of traces. */
export type ConTrazos<T> = RegionDe<{ traces: T[] }>;

/** The record's key with one trace changed. */
export const conTrazo = <T>(r: ConTrazos<T>, i: number, cambios: Partial<NoInfer<T>>): { traces: T[] } => ({
  traces: r.ahora.traces.map((t, j) => (i === j ? { ...t, ...cambios } : t)),
});

/** The keys of a trace that take a value of some type. */
type ClaveDe<T, V> = { [K in keyof T]-?: V extends T[K] ? K : never }[keyof T] & string;

const con = <T>(clave: keyof T, valor: unknown): Partial<T> => ({ [clave]: valor }) as Partial<T>;

interface Entrada extends Enlace {
  clave: string;
  etiqueta: string;
  placeholder?: string;
  class?: string;
  maxlength?: number;
  /** In place of what Enter does by itself: it takes the text in and stays there. */
  onkeydown?(ev: KeyboardEvent): void;
  onfocus?(): void;
  /** Before the text is taken in. */
  onchange?(): void;
}

/** A text field of the record. */
export function entrada(r: Parameters<typeof enlaza>[0], o: Entrada): HTMLInputElement {
  const { clave, etiqueta, texto, toma, alDejar, class: clase, ...mas } = o;
  const campo = el('input', {
    type: 'text',
    // panels and the on-screen keyboard write their signs in such fields as text
    class: ['torv-lab-in', clase],
    title: etiqueta,
    'aria-label': etiqueta,
    spellcheck: 'false',
    autocomplete: 'off',
    dataset: { clave },
    onkeydown: (ev: KeyboardEvent) => {
      if (ev.key !== 'Enter' || ev.isComposing) return;
      ev.preventDefault();
      r._commitNow();
    },
    ...mas,
  });
  return enlaza(r, campo, { texto, toma, alDejar });
}

/** What a spreadsheet copied, in the form in which data are typed: "1.5,2; 2.5,3" or "1.5 2.5". */
export function pegaTabla(ev: ClipboardEvent): void {
  const campo = ev.currentTarget as HTMLInputElement;
  const { texto, deTabla } = datosPegados(ev);
  const filas = deTabla ? bloqueDeNumeros(texto) : null;
  const escrito = filas
    ? filas.map((f) => f.join(',')).join(filas[0]!.length > 1 ? '; ' : ' ')
    : texto.trim().split(/\r?\n/).length > 1
      ? texto.trim().replace(/\r?\n/g, '; ')
      : null;
  if (escrito === null) return;
  ev.preventDefault();
  ponEnCampo(campo, escrito);
}

export const rotulado = (texto: string, ...control: Hijo[]): HTMLElement =>
  el('label', { class: 'torv-plot-campo' }, el('span', { 'aria-hidden': 'true' }, texto), control);

/** A text of a trace. */
export const texto = <T>(
  r: ConTrazos<T>,
  i: number,
  clave: ClaveDe<NoInfer<T>, string>,
  etiqueta: string,
  placeholder = '',
): HTMLElement =>
  rotulado(
    etiqueta,
    entrada(r, {
      clave: `${clave}${i}`,
      etiqueta,
      placeholder,
      texto: () => String(r.ahora.traces[i]?.[clave] ?? ''),
      toma: (t) => conTrazo(r, i, con<T>(clave, t.trim())),
    }),
  );

export const comoCifra = (v: unknown): string => (typeof v === 'number' ? coma(escribeNumero(v, 6)) : String(v ?? ''));

/**
 * A number as people write it: 2pi, 3/4, 1,5. `vacio` is what an empty text means, and an endless one. Undefined: it can't
 * be taken.
 */
function deCifra<V>(texto: string, vacio: V): number | V | undefined {
  const n = texto.trim() ? numero(texto) : Number.POSITIVE_INFINITY;
  if (n === null) return undefined;
  return Number.isFinite(n) ? n : vacio;
}

interface EntradaDeCifra<V> extends Pick<Entrada, 'clave' | 'etiqueta'> {
  placeholder: string;
  /** What an empty text means; without it there has to be a number. */
  vacio: V;
  valor(): unknown;
  pon(valor: unknown): Record<string, unknown>;
}

/** A text field for a number. Of «500 ms», which is none, the 500 was drawn meanwhile: what stood there comes back. */
export function entradaDeCifra<V>(r: Parameters<typeof enlaza>[0], o: EntradaDeCifra<V>): HTMLInputElement {
  const { clave, etiqueta, placeholder, vacio, valor, pon } = o;
  const escrita = (v: unknown): string => (v === vacio ? '' : comoCifra(v));
  const toma = (t: string): Record<string, unknown> | null => {
    const n = deCifra(t, vacio);
    if (n === undefined) return null;
    tomado = t;
    return pon(n);
  };
  let tomado = '';
  let antes = valor();
  const campo = entrada(r, {
    clave,
    etiqueta,
    placeholder,
    class: 'es-corto',
    texto: () => escrita(valor()),
    toma,
    onfocus() {
      antes = valor();
      tomado = '';
    },
    onchange() {
      const escrito = campo.value.trim();
      if (toma(escrito)) return;
      if (tomado && escrito.startsWith(tomado.trim())) r.escribe(pon(antes));
      campo.value = escrita(valor());
      const sigue = campo.value || placeholder;
      if (escrito)
        TORV.App?.toast(`«${escrito}» no es un número para «${etiqueta}»: sigue en ${sigue}.`, { tipo: 'warn' });
    },
  });
  return campo;
}

/** A number of a trace. Without `vacio` there has to be one. */
export const cifra = <T>(
  r: ConTrazos<T>,
  i: number,
  clave: ClaveDe<NoInfer<T>, number>,
  etiqueta: string,
  vacio?: number | null,
  placeholder = '',
): HTMLElement =>
  rotulado(
    etiqueta,
    entradaDeCifra(r, {
      clave: `${clave}${i}`,
      etiqueta,
      placeholder,
      vacio,
      valor: () => r.ahora.traces[i]?.[clave],
      pon: (valor) => conTrazo(r, i, con<T>(clave, valor)),
    }),
  );

/** Width and height of a region, typed. */
export const medidas = (r: RegionDe<object>): HTMLElement[] =>
  (
    [
      ['w', 'Ancho'],
      ['h', 'Alto'],
    ] as const
  ).map(([clave, etiqueta]) => {
    const actual = (): string => String(Math.round(r[clave] ?? 0));
    const campo = el('input', {
      type: 'text',
      class: 'es-corto',
      inputmode: 'numeric',
      title: `${etiqueta} en píxeles`,
      'aria-label': etiqueta,
      value: actual(),
      dataset: { clave },
      // the handles may have changed it since
      onfocus: () => {
        campo.value = actual();
      },
    });
    campo.addEventListener('change', () => {
      const n = Math.round(numero(campo.value) ?? Number.NaN);
      const nuevo = Math.max(r.minSize?.()[clave] ?? 1, n);
      if (Number.isFinite(n) && nuevo !== r[clave]) r.commit({ [clave]: nuevo }, 'Cambiar tamaño');
      campo.value = actual();
    });
    return rotulado(etiqueta, campo);
  });

/** A slider for a part of a whole: it is seen while it moves, and is one step when it is let go. */
export function corredera<T>(
  r: ConTrazos<T>,
  i: number,
  clave: ClaveDe<NoInfer<T>, number>,
  etiqueta: string,
  [min, max, step]: readonly [number, number, number],
): HTMLElement {
  const cuanto = el('output');
  const barra = el('input', {
    type: 'range',
    min,
    max,
    step,
    value: String(r.ahora.traces[i]?.[clave]),
    'aria-label': etiqueta,
    dataset: { clave: `${clave}${i}` },
    oninput: () => {
      dice();
      r.escribe(conTrazo(r, i, con<T>(clave, Number(barra.value))), 0, true);
    },
  });
  const dice = (): void => {
    cuanto.value = enPorCien(Number(barra.value));
  };
  dice();
  alSoltar(barra, () => r._commitNow());
  return rotulado(etiqueta, barra, cuanto);
}

export function marca(etiqueta: string, clave: string, puesta: boolean, cambia: (si: boolean) => void): HTMLElement {
  const caja = el('input', { type: 'checkbox', checked: puesta, dataset: { clave } });
  caja.addEventListener('change', () => cambia(caja.checked));
  return el('label', { class: 'torv-plot-marca' }, caja, etiqueta);
}

export const marcaDeTrazo = <T>(
  r: ConTrazos<T>,
  i: number,
  clave: ClaveDe<NoInfer<T>, boolean>,
  etiqueta: string,
): HTMLElement =>
  marca(etiqueta, `${clave}${i}`, r.ahora.traces[i]?.[clave] === true, (si) =>
    r.commit(conTrazo(r, i, con<T>(clave, si)), etiqueta),
  );

/** A value and what it is called, or a heading and the values below it. */
export type Opcion = readonly [string, string | readonly Opcion[]];

const opcion = ([id, que]: Opcion): HTMLElement =>
  typeof que === 'string' ? el('option', { value: id }, que) : el('optgroup', { label: id }, que.map(opcion));

/** Letters that are typed in a menu with less between them are one word, in ms. */
const PAUSA_LETRAS = 700;

/** A menu of named values. */
export function menu(
  etiqueta: string,
  clave: string,
  valor: string,
  opciones: readonly Opcion[],
  cambia: (valor: string) => void,
): HTMLSelectElement {
  const nodo = el(
    'select',
    { title: etiqueta, 'aria-label': etiqueta, value: valor, dataset: { clave } },
    opciones.map(opcion),
  );
  let conLetra = false;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const hace = (): void => {
    clearTimeout(reloj);
    reloj = undefined;
    cambia(nodo.value);
  };
  nodo.addEventListener('keydown', (ev) => {
    conLetra = ev.key.length === 1;
    if (ev.key !== 'Tab' || reloj === undefined) return;
    // the way on leads through the fields of what was chosen
    hace();
    const foco = document.activeElement;
    const todos = [...(foco?.closest('.torv-flotante')?.querySelectorAll<HTMLElement>('button, input, select') ?? [])];
    const otro = todos[todos.indexOf(foco as HTMLElement) + (ev.shiftKey ? -1 : 1)];
    if (!otro) return;
    ev.preventDefault();
    otro.focus();
    if (otro instanceof HTMLInputElement) otro.select();
  });
  nodo.addEventListener('change', () => {
    clearTimeout(reloj);
    // a card that is made anew at the «d» would look for «istribución»
    if (conLetra) reloj = setTimeout(hace, PAUSA_LETRAS);
    else hace();
    conLetra = false;
  });
  return nodo;
}

interface ConColor {
  color: string | null;
}

/** The colours of the theme, the one that the trace's place gives it, and any other. `elegido`: one was chosen. */
export function colores<T extends ConColor>(r: ConTrazos<T>, i: number, t: T, elegido = (): void => {}): HTMLElement {
  const pinta = (color: string | null): { traces: T[] } => conTrazo(r, i, con<T>('color', color));
  const elige = (color: string | null): void => {
    r.commit(pinta(color), 'Color del trazo');
    elegido();
  };
  const otro = el('input', {
    type: 'color',
    title: 'Otro color',
    'aria-label': 'Elegir otro color',
    value: colorEn(r.el!, colorDe(t, i)).slice(0, 7) || '#1f4fb5',
    oninput: () => r.escribe(pinta(otro.value), 0),
    onchange: () => {
      r._commitNow();
      elegido();
    },
  });
  const muestras = PALETA.map((color, k) =>
    el('button', {
      type: 'button',
      title: `Color ${k + 1}`,
      'aria-label': `Color ${k + 1}`,
      'aria-pressed': String(t.color === color),
      style: { background: color },
      onclick: () => elige(color),
    }),
  );
  const suyo = boton('fa-solid fa-wand-magic-sparkles', 'Color automático', () => elige(null));
  suyo.ariaPressed = String(t.color === null);
  return el('div', { class: 'torv-plot-colores', role: 'group', 'aria-label': 'Color' }, muestras, suyo, otro);
}

/** The same below the mark of a row, which also closes them. */
export function abreColores<T extends ConColor>(
  r: ConTrazos<T> & Pick<BaseRegion, 'flotante'>,
  i: number,
  t: T,
  marca: HTMLElement,
): void {
  // the row may be another one by now
  const alaMarca = (): void => enfocaClave(document.body, marca.dataset.clave!);
  if (repliega(marca)) {
    alaMarca();
    return;
  }
  const dentro = colores(r, i, t, () => {
    cierra();
    alaMarca();
  });
  const caja = el('div', { class: 'torv-popover', role: 'dialog', 'aria-label': 'Color del trazo' }, dentro);
  const cierra = emerge(caja, { ancla: marca, hueco: 4, alCerrar: (conEscape) => conEscape && alaMarca() });
  r.flotante(caja, cierra);
  const puesto = caja.querySelector<HTMLElement>('[aria-pressed="true"]') ?? caja.querySelector('button');
  puesto?.focus({ preventScroll: true });
}
