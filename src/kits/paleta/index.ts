import { coma } from '../comun';
import { diceTexto, el, type Hijo } from '../dom';

/** Colours that are told from white and from dark paper. */
const MUESTRAS: readonly [nombre: string, color: string][] = [
  ['azul', '#3b73d9'],
  ['celeste', '#1490b8'],
  ['verde', '#2f9152'],
  ['oliva', '#84861f'],
  ['ámbar', '#bf7a0a'],
  ['naranja', '#d9601a'],
  ['rojo', '#d6453d'],
  ['rosa', '#d04787'],
  ['morado', '#8f62d6'],
  ['marrón', '#a06a42'],
  ['gris', '#748294'],
];

const enNumero = (v: number): string => coma(String(v));
export const enPorCien = (v: number): string => `${Math.round(v * 100)} %`;

/** What a control of the palette says of itself. */
interface Ficha {
  rotulo: string;
  titulo: string;
  clase?: string;
}

export interface Deslizador extends Ficha {
  min: number;
  max: number;
  paso: number;
  muestra(v: number): string;
}

export interface Eleccion extends Ficha {
  opciones: readonly (readonly [valor: string, rotulo: string])[];
}

/** Rows that every drawing has. */
export const GROSOR = { rotulo: 'Grosor', titulo: 'Grosor del trazo', paso: 0.5, muestra: enNumero };
export const TAMANO = { rotulo: 'Tamaño', titulo: 'Tamaño del punto', paso: 0.5, muestra: enNumero };
export const LINEA: Eleccion = {
  ...{ rotulo: 'Línea', titulo: 'Tipo de línea' },
  opciones: [
    ['solid', 'Continua'],
    ['dash', 'A trazos'],
    ['dot', 'De puntos'],
    ['dashdot', 'Trazo y punto'],
  ],
};
export const SE_VE = { rotulo: 'Se ve', titulo: 'Ocultar o volver a enseñar este objeto' };

const fila = (rotulo: string, ...controles: Hijo[]): HTMLElement =>
  el('label', { class: 'torv-pal-fila' }, el('span', null, rotulo), controles);

/** A slider with its value beside it; it tells every value on its way. */
export function deslizador(d: Deslizador, v: number, aplica: (v: number) => void): HTMLElement {
  const dicho = el('output', null, d.muestra(v));
  const campo = el('input', {
    ...{
      type: 'range',
      class: d.clase ?? '',
      min: Math.min(d.min, v),
      max: Math.max(d.max, v),
      step: d.paso,
      value: v,
    },
    ...{ title: d.titulo, 'aria-label': d.titulo },
  });
  diceTexto(campo, d.muestra(v));
  campo.addEventListener('input', () => {
    const nuevo = Number(campo.value);
    dicho.textContent = d.muestra(nuevo);
    diceTexto(campo, d.muestra(nuevo));
    aplica(nuevo);
  });
  return fila(d.rotulo, campo, dicho);
}

/** A list to choose from. A value that it lacks stays in it until something else is taken. */
export function eleccion(d: Eleccion, actual: string, aplica: (v: string) => void): HTMLElement {
  const opciones = d.opciones.some(([v]) => v === actual) ? d.opciones : [[actual, 'Propio'] as const, ...d.opciones];
  const campo = el(
    'select',
    { class: d.clase ?? '', title: d.titulo, 'aria-label': d.titulo },
    opciones.map(([v, t]) => el('option', { value: v, selected: v === actual }, t)),
  );
  campo.addEventListener('change', () => aplica(campo.value));
  return fila(d.rotulo, campo);
}

/**
 * Swatches and the system's own chooser. `color` is written "#rrggbb", the only form that its field takes; `clases` are
 * what the drawing calls the swatches and the field.
 */
export function colores(
  color: string,
  aplica: (color: string) => void,
  clases: { muestra?: string; campo?: string } = {},
): HTMLElement {
  const muestras = MUESTRAS.map(([nombre, c]) =>
    el('button', {
      ...{
        type: 'button',
        class: ['torv-pal-sw', clases.muestra],
        title: nombre,
        'aria-label': `Color ${nombre}`,
        dataset: { color: c },
      },
      style: { '--color': c },
      onclick: () => pon(c),
    }),
  );
  const campo = el('input', {
    ...{ type: 'color', class: clases.campo ?? '', value: color, title: 'Otro color' },
    'aria-label': 'Elegir otro color',
  });
  // Building the palette anew would close the system's chooser in the middle of a drag: only the marks follow.
  const marca = (c: string): void => {
    campo.value = c;
    for (const m of muestras) {
      const on = m.dataset.color === c.toLowerCase();
      m.classList.toggle('on', on);
      m.setAttribute('aria-pressed', String(on));
    }
  };
  const pon = (c: string): void => {
    marca(c);
    aplica(c);
  };
  campo.addEventListener('input', () => pon(campo.value));
  marca(color);
  return el('div', { class: 'torv-pal-colores' }, muestras, campo);
}

export function casilla(
  { rotulo, titulo, clase }: Ficha,
  puesta: boolean,
  aplica: (v: boolean) => void,
  apagada = false,
): HTMLElement {
  const campo = el('input', { type: 'checkbox', class: clase ?? '', checked: puesta, disabled: apagada });
  campo.addEventListener('change', () => aplica(campo.checked));
  return el('label', { title: titulo }, campo, rotulo);
}

export const casillas = (...hijos: Hijo[]): HTMLElement => el('div', { class: 'torv-pal-casillas' }, hijos);
