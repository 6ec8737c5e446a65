import { el, type Hijo } from '../../dom';
import { RANGOS } from '../pinta/estilo';
import { RELLENO } from '../pinta/objetos';
import type { ClaseObjeto, Estilo } from '../tipos';

export type Aplica = <K extends keyof Estilo>(clave: K, valor: Estilo[K]) => void;

/** Colours that are told from white and from dark paper. */
export const MUESTRAS: readonly [nombre: string, color: string][] = [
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

const numero = (v: number): string => String(v).replace('.', ',');
const porCien = (v: number): string => `${Math.round(v * 100)} %`;

type Opciones = readonly [valor: string, rotulo: string][];

interface Deslizador {
  rotulo: string;
  clase: string;
  clave: 'grosor' | 'radio' | 'alpha' | 'relleno';
  paso: number;
  titulo: string;
  muestra(v: number): string;
}

interface Eleccion {
  rotulo: string;
  clase: string;
  clave: 'estilo' | 'punta' | 'simbolo';
  titulo: string;
  opciones: Opciones;
}

const GROSOR: Deslizador = {
  ...{ rotulo: 'Grosor', clase: 'ggl-gr', clave: 'grosor', paso: 0.5 },
  ...{ titulo: 'Grosor del trazo', muestra: numero },
};
const TAMANO: Deslizador = {
  ...{ rotulo: 'Tamaño', clase: 'ggl-rad', clave: 'radio', paso: 0.5 },
  ...{ titulo: 'Tamaño del punto', muestra: numero },
};
const OPACIDAD: Deslizador = {
  ...{ rotulo: 'Opacidad', clase: 'ggl-alpha', clave: 'alpha', paso: 0.05 },
  ...{ titulo: 'Opacidad del trazo', muestra: porCien },
};
const RELLENOS: Deslizador = {
  ...{ rotulo: 'Relleno', clase: 'ggl-rell', clave: 'relleno', paso: 0.05 },
  ...{ titulo: 'Opacidad del relleno', muestra: porCien },
};

const LINEA: Eleccion = {
  ...{ rotulo: 'Línea', clase: 'ggl-est', clave: 'estilo', titulo: 'Tipo de línea' },
  opciones: [
    ['solid', 'Continua'],
    ['dash', 'A trazos'],
    ['dot', 'De puntos'],
    ['dashdot', 'Trazo y punto'],
  ],
};
const PUNTA: Eleccion = {
  ...{ rotulo: 'Punta', clase: 'ggl-punta', clave: 'punta', titulo: 'Punta del vector' },
  opciones: [
    ['flecha', 'Flecha'],
    ['tri', 'Triángulo'],
    ['dardo', 'Dardo'],
    ['ninguna', 'Sin punta'],
  ],
};
const SIMBOLO: Eleccion = {
  ...{ rotulo: 'Símbolo', clase: 'ggl-simb', clave: 'simbolo', titulo: 'Símbolo del punto' },
  opciones: [
    ['circle', 'Disco'],
    ['circle-open', 'Círculo hueco'],
    ['square', 'Cuadrado'],
    ['diamond', 'Rombo'],
    ['aro', 'Aro'],
  ],
};

type Control = Deslizador | Eleccion | 'color' | 'borde' | 'rotular';

/** What each kind lets be changed: exactly what its painting heeds. */
export const CONTROLES: Record<ClaseObjeto, readonly Control[]> = {
  linea: ['color', GROSOR, LINEA, OPACIDAD, 'rotular'],
  vector: ['color', GROSOR, LINEA, PUNTA, OPACIDAD],
  puntos: ['color', SIMBOLO, TAMANO, OPACIDAD],
  area: ['color', GROSOR, OPACIDAD, RELLENOS, 'borde'],
  texto: ['color', OPACIDAD],
  imagen: [OPACIDAD],
};

const fila = (rotulo: string, ...controles: Hijo[]): HTMLElement =>
  el('label', { class: 'ggl-fila' }, el('span', null, rotulo), controles);

function deslizador(d: Deslizador, e: Estilo, aplica: Aplica): HTMLElement {
  const v = e[d.clave] ?? RELLENO;
  const [min, max] = RANGOS[d.clave];
  const dicho = el('output', null, d.muestra(v));
  const campo = el('input', {
    ...{ type: 'range', class: d.clase, min: Math.min(min, v), max: Math.max(max, v), step: d.paso, value: v },
    ...{ title: d.titulo, 'aria-label': d.titulo, 'aria-valuetext': d.muestra(v) },
  });
  campo.addEventListener('input', () => {
    const nuevo = Number(campo.value);
    dicho.textContent = d.muestra(nuevo);
    campo.setAttribute('aria-valuetext', d.muestra(nuevo));
    aplica(d.clave, nuevo);
  });
  return fila(d.rotulo, campo, dicho);
}

function eleccion(d: Eleccion, e: Estilo, aplica: Aplica): HTMLElement {
  const campo = el(
    'select',
    { class: d.clase, title: d.titulo, 'aria-label': d.titulo },
    // What a host has chosen of its own stays in the list until something else is taken.
    (d.opciones.some(([v]) => v === e[d.clave]) ? d.opciones : [[e[d.clave], 'Propio'] as const, ...d.opciones]).map(
      ([v, t]) => el('option', { value: v, selected: v === e[d.clave] }, t),
    ),
  );
  campo.addEventListener('change', () => aplica(d.clave, campo.value));
  return fila(d.rotulo, campo);
}

/** Swatches and the system's own chooser. `color` is written "#rrggbb", the only form that its field takes. */
function colores(color: string, aplica: Aplica): HTMLElement {
  const muestras = MUESTRAS.map(([nombre, c]) =>
    el('button', {
      ...{ type: 'button', class: 'ggl-sw', title: nombre, 'aria-label': `Color ${nombre}`, dataset: { color: c } },
      style: { '--color': c },
      onclick: () => pon(c),
    }),
  );
  const campo = el('input', {
    ...{ type: 'color', class: 'ggl-color', value: color, title: 'Otro color', 'aria-label': 'Elegir otro color' },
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
    aplica('color', c);
  };
  campo.addEventListener('input', () => pon(campo.value));
  marca(color);
  return el('div', { class: 'ggl-colores' }, muestras, campo);
}

interface Casilla {
  rotulo: string;
  clase: string;
  clave: 'borde' | 'rotular' | 'visible';
  titulo: string;
}

const CASILLAS: readonly Casilla[] = [
  { rotulo: 'Borde', clase: 'ggl-borde', clave: 'borde', titulo: 'Dibujar el contorno del área' },
  { rotulo: 'Rótulo', clase: 'ggl-rot', clave: 'rotular', titulo: 'Escribir el nombre junto a la curva' },
  { rotulo: 'Se ve', clase: 'ggl-ver', clave: 'visible', titulo: 'Ocultar o volver a enseñar este objeto' },
];

/** The controls for a kind of object, showing a style. */
export function controles(
  { tipo, propio }: { tipo: ClaseObjeto; propio: boolean },
  e: Estilo,
  color: string,
  aplica: Aplica,
): HTMLElement[] {
  const suyos = CONTROLES[tipo];
  const filas = suyos.flatMap((c) => {
    if (c === 'color') return [colores(color, aplica)];
    if (typeof c === 'string') return [];
    return ['opciones' in c ? eleccion(c, e, aplica) : deslizador(c, e, aplica)];
  });
  const casillas = CASILLAS.filter(({ clave }) => clave === 'visible' || suyos.includes(clave)).map((c) => {
    const campo = el('input', { type: 'checkbox', class: c.clase, checked: e[c.clave] });
    campo.disabled = c.clave === 'rotular' && !propio;
    campo.addEventListener('change', () => aplica(c.clave, campo.checked));
    return el('label', { title: c.titulo }, campo, c.rotulo);
  });
  return [...filas, el('div', { class: 'ggl-chk' }, casillas)];
}
