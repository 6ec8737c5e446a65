import type { ClaseTrazo, PiezaGrafica, TrazoGrafica } from '../../core/ajenos';

/** What a kind of curve is, and an example of it that draws at once. */
export interface Ejemplo {
  nombre: string;
  /** Classes of the icon font. */
  icono: string;
  /** Under the row and on the card. */
  como: string;
  trazo: Partial<TrazoGrafica>;
  vista: readonly [x0: number, x1: number, y0: number, y1: number];
  iguales?: true;
  polar?: true;
}

const TAU = 2 * Math.PI;
const MEDIDAS = '12 15 11 18 14 15 20 13 15 17 16 14 19 12 15';
const PIEZAS: PiezaGrafica[] = [
  { expr: '-x', a: -3, b: 0, ia: true, ib: false },
  { expr: 'x^2', a: 0, b: 3, ia: true, ib: true },
];

export const EJEMPLOS: Readonly<Record<ClaseTrazo, Ejemplo>> = {
  fx: {
    nombre: 'y = f(x)',
    icono: 'fa-solid fa-chart-line',
    trazo: { expr: 'sin(x)' },
    vista: [-6, 6, -2, 2],
    como: 'Escribe la fórmula en x: sin(x), x^2 - 3x, exp(-x^2), sqrt(x). Sirven las variables de la hoja (a·x + b) y los deslizadores.',
  },
  gy: {
    nombre: 'x = g(y)',
    icono: 'fa-solid fa-chart-line fa-rotate-90',
    trazo: { expr: 'y^2 - 1' },
    vista: [-3, 9, -4, 4],
    como: 'Igual que f(x) pero con y como variable: la curva se dibuja tumbada. Ideal para parábolas horizontales.',
  },
  param: {
    nombre: 'paramétrica',
    icono: 'fa-solid fa-infinity',
    trazo: { expr: 'sin(3t)', expr2: 'cos(2t)', t0: 0, t1: TAU },
    vista: [-1.6, 1.6, -1.2, 1.2],
    como: 'Dos fórmulas con el parámetro t: x(t) e y(t). Abajo van «desde» y «hasta» de t. Prueba sin(3t) y cos(2t): una figura de Lissajous.',
  },
  polar: {
    nombre: 'polar r(θ)',
    icono: 'fa-solid fa-clover',
    trazo: { expr: 'cos(2θ)', t0: 0, t1: TAU },
    vista: [-1.8, 1.8, -1.3, 1.3],
    polar: true,
    como: 'La distancia r en función del ángulo θ. cos(2θ) es una rosa de cuatro pétalos; 1 + cos(θ) es una cardioide; θ/2 una espiral.',
  },
  implicita: {
    nombre: 'implícita F(x, y) = 0',
    icono: 'fa-regular fa-circle',
    trazo: { expr: 'x^2 + y^2 = 25' },
    vista: [-8, 8, -6, 6],
    iguales: true,
    como: 'Una ecuación con x e y, con «=» o igualada a cero: x^2 + y^2 = 25 (circunferencia), x^2/9 + y^2/4 = 1 (elipse), y^2 = x^3 - x.',
  },
  trozos: {
    nombre: 'a trozos',
    icono: 'fa-solid fa-stairs',
    trazo: { piezas: PIEZAS },
    vista: [-4, 4, -1, 9],
    como: 'Cada pieza lleva su fórmula y su intervalo; las casillas dicen si el extremo va incluido (●) o no (○). Se editan en «…».',
  },
  puntos: {
    nombre: 'nube de puntos',
    icono: 'fa-solid fa-braille',
    trazo: { datos: '0,0; 1,1; 2,4; 3,9; 4,16' },
    vista: [-1, 5, -2, 18],
    como: 'Pares x,y separados por «;» (o uno por renglón). También el nombre de una matriz de la hoja de dos columnas.',
  },
  campo: {
    nombre: 'campo (P, Q)',
    icono: 'fa-solid fa-wind',
    trazo: { expr: '-y', expr2: 'x' },
    vista: [-4, 4, -3, 3],
    como: 'Las dos componentes del vector en cada punto: P(x, y) y Q(x, y). Con -y y x sale un remolino; con x e y, una fuente.',
  },
  area: {
    nombre: 'área entre curvas',
    icono: 'fa-solid fa-fill-drip',
    trazo: { expr: 'x^2', expr2: '0', t0: 0, t1: 3 },
    vista: [-1, 4, -1, 10],
    como: 'La curva de arriba, la de abajo y el intervalo [desde, hasta]. Con la segunda en 0 sombrea el área bajo la primera; el valor de la integral sale en el trazo.',
  },
  vector: {
    nombre: 'vectores',
    icono: 'fa-solid fa-arrow-up-right-from-square',
    trazo: { datos: '3,4; -2,3' },
    vista: [-4, 5, -1, 5],
    iguales: true,
    como: 'Un vector por «;», cada uno por sus componentes x,y. Todos salen del origen; para sumarlos, dibuja el resultado como otro vector.',
  },
  argand: {
    nombre: 'plano de Argand',
    icono: 'fa-solid fa-i',
    trazo: { datos: '3+4i; -2+i; 2-3i' },
    vista: [-5, 5, -4, 5],
    iguales: true,
    como: 'Números complejos a+bi separados por «;». Cada uno se dibuja como un vector desde el origen, con su módulo y su argumento.',
  },
  riemann: {
    nombre: 'suma de Riemann',
    icono: 'fa-solid fa-chart-simple',
    trazo: { expr: 'x^2', t0: 0, t1: 3, n: 8 },
    vista: [-0.5, 3.5, -1, 10],
    como: 'La función, el intervalo y el número de rectángulos. El método (izquierda, derecha, punto medio, trapecios, Simpson) se cambia en «…». Sube n y mira cómo la suma se acerca a la integral.',
  },
  vline: {
    nombre: 'recta vertical',
    icono: 'fa-solid fa-grip-lines-vertical',
    trazo: { expr: '2' },
    vista: [-4, 6, -3, 3],
    como: 'Solo la abscisa: x = 2. Puede ser un nombre de la hoja (x = a) y moverse con un deslizador.',
  },
  hline: {
    nombre: 'recta horizontal',
    icono: 'fa-solid fa-grip-lines',
    trazo: { expr: '1' },
    vista: [-5, 5, -3, 3],
    como: 'Solo la ordenada: y = 1. Útil para marcar un valor límite o una asíntota horizontal.',
  },
  histograma: {
    nombre: 'histograma',
    icono: 'fa-solid fa-chart-column',
    trazo: { datos: MEDIDAS },
    vista: [9, 22, -0.5, 6],
    como: 'Los datos sueltos, separados por espacios o comas. Las clases se reparten con la regla de Sturges; en «…» puedes fijar cuántas.',
  },
  poligono: {
    nombre: 'polígono de frecuencias',
    icono: 'fa-solid fa-chart-area',
    trazo: { datos: MEDIDAS },
    vista: [9, 22, -0.5, 6],
    como: 'Los mismos datos del histograma: se unen las marcas de clase con segmentos.',
  },
  ojiva: {
    nombre: 'ojiva',
    icono: 'fa-solid fa-arrow-trend-up',
    trazo: { datos: MEDIDAS },
    vista: [9, 22, -1, 17],
    como: 'Frecuencias acumuladas: la curva sube hasta n. Sirve para leer medianas y percentiles.',
  },
  barras: {
    nombre: 'barras',
    icono: 'fa-solid fa-chart-bar',
    trazo: { datos: '1,4; 2,7; 3,3; 4,9; 5,6' },
    vista: [0, 6, -1, 10],
    como: 'Pares (posición, altura) separados por «;». La posición puede ser un número o una etiqueta corta.',
  },
  distribucion: {
    nombre: 'distribución',
    icono: 'fa-solid fa-bell',
    trazo: { expr: 'normal', dist: 'normal', par1: 0, par2: 1 },
    vista: [-4, 4, -0.05, 0.5],
    como: 'Elige la distribución en el menú y escribe sus parámetros (pueden ser nombres de la hoja). En «…» pones a y b para sombrear P(a ≤ X ≤ b) y arrastrar los límites, o pides la acumulada F(x).',
  },
};

export const ejemploDe = (tipo: string): Ejemplo | undefined =>
  Object.hasOwn(EJEMPLOS, tipo) ? EJEMPLOS[tipo as ClaseTrazo] : undefined;

/** The kinds as the menu of a row names them. */
export const TIPOS: readonly (readonly [ClaseTrazo, string])[] = [
  ['fx', 'y = f(x)'],
  ['gy', 'x = g(y)'],
  ['param', 'paramétrica'],
  ['polar', 'polar'],
  ['implicita', 'implícita'],
  ['trozos', 'a trozos'],
  ['puntos', 'puntos'],
  ['campo', 'campo'],
  ['area', 'área'],
  ['vector', 'vectores'],
  ['argand', 'Argand'],
  ['riemann', 'Riemann'],
  ['vline', 'recta x = a'],
  ['hline', 'recta y = b'],
  ['histograma', 'histograma'],
  ['poligono', 'polígono'],
  ['ojiva', 'ojiva'],
  ['barras', 'barras'],
  ['distribucion', 'distribución'],
];

export const nombreDeTipo = (tipo: string): string => TIPOS.find(([t]) => t === tipo)?.[1] ?? tipo;

/** What the fields of a row hold for each kind: example and words. */
export interface Plantilla {
  variable: string;
  variable2?: string;
  t0?: number;
  t1?: number;
  ph1: string;
  lab1: string;
  ph2?: string;
  lab2?: string;
}

const FX: Plantilla = { variable: 'x', ph1: 'x^2 - 3x', lab1: 'Fórmula en x' };
const datos = (ph1: string, lab1: string): Plantilla => ({ variable: 'x', ph1, lab1 });

const PLANTILLA: Partial<Record<string, Plantilla>> = {
  fx: FX,
  gy: { variable: 'y', ph1: 'y^2 - 1', lab1: 'Fórmula en y' },
  param: { variable: 't', t0: 0, t1: TAU, ph1: 'cos(t)', lab1: 'x(t)', ph2: 'sin(t)', lab2: 'y(t)' },
  polar: { variable: 'θ', t0: 0, t1: TAU, ph1: '1 + cos(θ)', lab1: 'r(θ)' },
  implicita: { variable: 'x', variable2: 'y', ph1: 'x^2 + y^2 = 25', lab1: 'Ecuación en x e y' },
  trozos: { variable: 'x', ph1: 'las piezas se editan en «…»', lab1: 'Pulsa «…» para editar las piezas' },
  puntos: datos('0,0; 1,1; 2,4', 'Pares x,y, o el nombre de una matriz'),
  campo: {
    variable: 'x',
    variable2: 'y',
    ph1: '-y',
    lab1: 'Componente P(x, y); sola, la pendiente en cada punto',
    ph2: 'x',
    lab2: 'Componente Q(x, y)',
  },
  area: { variable: 'x', t0: 0, t1: 1, ph1: 'x^2', lab1: 'Curva de arriba', ph2: '0', lab2: 'Curva de abajo' },
  vector: datos('3,4; -2,3', 'Componentes de cada vector, o el nombre de uno'),
  argand: datos('3+4i; -2+i', 'Números complejos, o nombres de la hoja'),
  riemann: { variable: 'x', t0: 0, t1: 1, ph1: 'x^2', lab1: 'Función que se suma' },
  vline: datos('2', 'Abscisa de la recta'),
  hline: datos('1', 'Ordenada de la recta'),
  histograma: datos('12 15 11 18', 'Datos, o el nombre de una lista'),
  poligono: datos('12 15 11 18', 'Datos, o el nombre de una lista'),
  ojiva: datos('12 15 11 18', 'Datos, o el nombre de una lista'),
  barras: datos('1,4; 2,7; 3,3', 'Pares posición,altura'),
};

export const plantillaDe = (tipo: string): Plantilla =>
  (Object.hasOwn(PLANTILLA, tipo) ? PLANTILLA[tipo] : undefined) ?? FX;
