import type { ClaseControl } from './tipos';

/** In the order of the gallery. Names that begin with «lista», «perilla», «casilla» and «longitud» are feminine. */
export const CLASES: readonly (readonly [id: ClaseControl, nombre: string, icono: string, descripcion: string])[] = [
  ['deslizador', 'Deslizador', 'fa-solid fa-sliders', 'Un número que se arrastra entre dos topes'],
  ['numero', 'Número', 'fa-solid fa-hashtag', 'Un número que se escribe, con botones − y +'],
  ['perilla', 'Perilla', 'fa-solid fa-circle-notch', 'Un ángulo que se gira, en grados o radianes'],
  ['rango', 'Rango doble', 'fa-solid fa-arrows-left-right', 'Dos números, desde y hasta, que no se cruzan'],
  ['pad', 'Pad XY', 'fa-solid fa-up-down-left-right', 'Un punto o un vector que se mueve en el plano'],
  ['tiempo', 'Reproductor de tiempo', 'fa-solid fa-play', 'Un tiempo que corre solo al pulsar ▶'],
  ['lista', 'Lista de opciones', 'fa-solid fa-list', 'Elegir un valor de una lista desplegable'],
  ['opciones', 'Botones de opción', 'fa-solid fa-table-list', 'De dos a seis opciones a la vista'],
  ['casilla', 'Casilla', 'fa-regular fa-square-check', 'Vale 1 marcada y 0 sin marcar'],
  ['interruptor', 'Interruptor', 'fa-solid fa-toggle-on', 'Vale 1 encendido y 0 apagado'],
  ['texto', 'Texto', 'fa-solid fa-font', 'Un texto que la hoja puede mostrar'],
  ['onda', 'Longitud de onda', 'fa-solid fa-rainbow', 'Luz en nanómetros, con su color'],
  ['boton', 'Botón', 'fa-solid fa-hand-pointer', 'Hace algo con otro control: reiniciar, sumar, reproducir…'],
];

const POR_ID = new Map(CLASES.map((fila) => [fila[0], fila]));

export const esClase = (v: unknown): v is ClaseControl => POR_ID.has(v as ClaseControl);
export const claseDe = (id: ClaseControl): (typeof CLASES)[number] => POR_ID.get(id)!;
/** Two names: a range and a pad. */
export const esDoble = (clase: ClaseControl): boolean => clase === 'rango' || clase === 'pad';

/** Most controls of a panel. */
export const MAX = 24;
/** Of a file so many are looked at, to say how many did not fit. */
export const TOPE_ITEMS = 200;
export const TOPE_TEXTO = 200;
export const TOPE_OPCIONES = 2000;
export const VELOCIDADES: readonly number[] = [0.1, 0.25, 0.5, 1, 2, 5, 10];
