/*
 * Builds the controls with which the palette edits a style. A table gives each kind of object its
 * bars, lists and plain words; the bars, lists and colour become one row each, in table order, and
 * the checkboxes share a last row. Changes go out through the callback with their key, and no
 * style is kept or altered here.
 */
import {
  casilla,
  casillas,
  colores,
  type Deslizador,
  deslizador,
  type Eleccion,
  eleccion,
  enPorCien,
  GROSOR,
  LINEA,
  SE_VE,
  TAMANO,
} from '../../paleta';
import { RANGOS } from '../pinta/estilo';
import { RELLENO } from '../pinta/objetos';
import type { ClaseObjeto, Estilo } from '../tipos';

/**
 * The key decides the type of the value, so a value that does not fit its key fails to compile.
 */
export type Aplica = <K extends keyof Estilo>(clave: K, valor: Estilo[K]) => void;

/**
 * The limits are left out because controles takes them from RANGOS by key.
 */
type Barra = Omit<Deslizador, 'min' | 'max'> & { clave: 'grosor' | 'radio' | 'alpha' | 'relleno' };
type Lista = Eleccion & { clave: 'estilo' | 'punta' | 'simbolo' };

/**
 * clase and clave stand after the spread so that they win over anything of that name in GROSOR.
 */
const DE_GROSOR: Barra = { ...GROSOR, clase: 'ggl-gr', clave: 'grosor' };
const DE_TAMANO: Barra = { ...TAMANO, clase: 'ggl-rad', clave: 'radio' };
const OPACIDAD: Barra = {
  ...{ rotulo: 'Opacidad', clase: 'ggl-alpha', clave: 'alpha', paso: 0.05 },
  ...{ titulo: 'Opacidad del trazo', muestra: enPorCien },
};
const RELLENOS: Barra = {
  ...{ rotulo: 'Relleno', clase: 'ggl-rell', clave: 'relleno', paso: 0.05 },
  ...{ titulo: 'Opacidad del relleno', muestra: enPorCien },
};

const DE_LINEA: Lista = { ...LINEA, clase: 'ggl-est', clave: 'estilo' };
const PUNTA: Lista = {
  ...{ rotulo: 'Punta', clase: 'ggl-punta', clave: 'punta', titulo: 'Punta del vector' },
  opciones: [
    ['flecha', 'Flecha'],
    ['tri', 'Triángulo'],
    ['dardo', 'Dardo'],
    ['ninguna', 'Sin punta'],
  ],
};
const SIMBOLO: Lista = {
  ...{ rotulo: 'Símbolo', clase: 'ggl-simb', clave: 'simbolo', titulo: 'Símbolo del punto' },
  opciones: [
    ['circle', 'Disco'],
    ['circle-open', 'Círculo hueco'],
    ['square', 'Cuadrado'],
    ['diamond', 'Rombo'],
    ['triangle-down', 'Triángulo'],
    ['aro', 'Aro'],
  ],
};

/**
 * Bars and lists carry their own key; the three words are told apart by name in controles.
 */
type Control = Barra | Lista | 'color' | 'borde' | 'rotular';

/** What each kind lets be changed: exactly what its painting heeds. */
const CONTROLES: Record<ClaseObjeto, readonly Control[]> = {
  linea: ['color', DE_GROSOR, DE_LINEA, OPACIDAD, 'rotular'],
  vector: ['color', DE_GROSOR, DE_LINEA, PUNTA, OPACIDAD],
  puntos: ['color', SIMBOLO, DE_TAMANO, OPACIDAD],
  area: ['color', DE_GROSOR, OPACIDAD, RELLENOS, 'borde'],
  texto: ['color', OPACIDAD],
  imagen: [OPACIDAD],
};

interface Casilla {
  rotulo: string;
  clase: string;
  clave: 'borde' | 'rotular' | 'visible';
  titulo: string;
}

const CASILLAS: readonly Casilla[] = [
  { rotulo: 'Borde', clase: 'ggl-borde', clave: 'borde', titulo: 'Dibujar el contorno del área' },
  { rotulo: 'Rótulo', clase: 'ggl-rot', clave: 'rotular', titulo: 'Escribir el nombre junto a la curva' },
  { ...SE_VE, clase: 'ggl-ver', clave: 'visible' },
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
    if (c === 'color') return [colores(color, (v) => aplica('color', v), { muestra: 'ggl-sw', campo: 'ggl-color' })];
    // The words left are checkboxes, which are gathered below.
    if (typeof c === 'string') return [];
    // Only lists have opciones, which tells them from bars.
    if ('opciones' in c) return [eleccion(c, e[c.clave], (v) => aplica(c.clave, v))];
    const [min, max] = RANGOS[c.clave];
    // A value that is null or undefined is shown as RELLENO.
    return [deslizador({ ...c, min, max }, e[c.clave] ?? RELLENO, (v) => aplica(c.clave, v))];
  });
  // Every kind gets visible: an area ends with borde and visible, an image with visible alone.
  const marcas = CASILLAS.filter(({ clave }) => clave === 'visible' || suyos.includes(clave)).map((c) => {
    // Only the label box depends on propio; for the others this is false.
    const sinNombre = c.clave === 'rotular' && !propio;
    return casilla(c, e[c.clave], (v) => aplica(c.clave, v), sinNombre);
  });
  return [...filas, casillas(marcas)];
}
