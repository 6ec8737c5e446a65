/** What the letters of the keyboard usually mean on the sheet. */
export const LETRAS: Readonly<Record<string, string>> = {
  x: 'La variable de siempre. Es la que la hoja deriva e integra por omisión',
  y: 'La segunda variable, o la función y = f(x)',
  z: 'La tercera coordenada, o un número complejo',
  t: 'El tiempo',
  n: 'Un entero: el índice de una suma, el número de términos, el orden',
  a: 'Una constante cualquiera; en física, la aceleración',
  b: 'Una constante cualquiera; en una recta, la ordenada al origen',
  c: 'Una constante; en física, la rapidez de la luz (que también está en Constantes)',
  k: 'Una constante de proporcionalidad: la del resorte, la de Coulomb',
  v: 'La rapidez o la velocidad',
  F: 'La fuerza',
  m: 'La masa. Ojo: «m» a secas es la letra; el metro es la unidad del panel de Unidades',
  E: 'La energía, o el campo eléctrico',
  P: 'La potencia, la presión o la probabilidad',
  T: 'El período, la temperatura o la tensión',
  R: 'El radio o la resistencia',
  A: 'El área o la amplitud',
  V: 'El volumen, el voltaje o el potencial',
  r: 'El radio o la distancia al centro',
  h: 'La altura, o la constante de Planck (que también está en Constantes)',
  g: 'La gravedad. Ojo: escrita sola es el GRAMO; la gravedad es «g_0»',
};

/** Keys of the keyboard that are no symbol and no template of the catalogue, by their face. */
export const TABLA: Readonly<Record<string, readonly [nombre: string, descripcion: string]>> = {
  '\\div': ['Entre', 'Pone lo anterior sobre una raya de fracción y espera el divisor debajo'],
  '\\times': ['Por', 'El producto de dos números. Entre dos vectores, el producto escalar'],
  '.': ['Punto decimal', 'Los decimales van con punto: 3.14'],
  _: ['Subíndice', 'Lo que escribas después va abajo: v_0'],
  '\\times10^{#?}': ['Por una potencia de diez', 'Un número muy grande o muy pequeño: 3·10⁸'],
  piso: ['Parte entera por debajo', 'El mayor entero que no lo pasa: piso(2.7) = 2'],
  techo: ['Parte entera por arriba', 'El menor entero que no se queda corto: techo(2.1) = 3'],
  conj: ['Conjugado', 'Cambia el signo de la parte imaginaria'],
};
