import { pela } from '../kits/dom';

/** What classrooms call otherwise than the catalogues: the other words, then the names that they stand for. */
const FILAS: readonly (readonly [otros: string, ...nombres: string[]])[] = [
  [
    'formula general chicharronera bhaskara baskara resolvente cuadratica',
    'Ecuación de segundo grado',
    'Fórmula de segundo grado',
  ],
  ['mru movimiento rectilineo uniforme', 'Posición con velocidad constante'],
  [
    'mrua mruv muv movimiento rectilineo uniformemente acelerado variado',
    'Velocidad con aceleración constante',
    'Posición con aceleración constante',
    'Velocidad sin conocer el tiempo',
  ],
  ['mcu movimiento circular uniforme', 'Velocidad en una circunferencia', 'Periodo del movimiento circular'],
  ['movimiento armonico simple', 'Posición de un oscilador'],
  [
    'lanzamiento de proyectil proyectiles movimiento oblicuo',
    'Tiro parabólico: altura',
    'Tiro parabólico: trayectoria',
    'Tiro parabólico: tiempo de vuelo',
    'Tiro parabólico: alcance',
    'Tiro parabólico: altura máxima',
  ],
  ['friccion fuerza de friccion roce', 'Fuerza de rozamiento'],
  ['fuerza del resorte muelle constante del resorte', 'Ley de Hooke'],
  ['torque torca par de fuerzas', 'Momento de una fuerza'],
  ['momentum momento lineal', 'Cantidad de movimiento'],
  ['maquina de atwood', 'Polea con dos pesas: aceleración', 'Polea con dos pesas: tensión'],
  ['choque inelastico colision', 'Choque en que quedan unidos'],
  ['principio de arquimedes flotacion', 'Empuje de Arquímedes'],
  ['principio de pascal', 'Prensa hidráulica'],
  ['teorema de torricelli', 'Velocidad de salida de un depósito'],
  ['calor sensible calor especifico', 'Calor para cambiar la temperatura'],
  ['calor latente', 'Calor de un cambio de estado'],
  ['ecuacion de estado', 'Ley de los gases ideales'],
  ['ley combinada de los gases', 'Dos estados de un gas'],
  ['molaridad', 'Concentración molar'],
  ['numero de moles', 'Cantidad de sustancia', 'Moles de una masa'],
  ['vida media periodo de semidesintegracion', 'Semivida'],
  ['capacitor capacitancia', 'Carga de un condensador', 'Condensador de placas'],
  ['capacitores en serie', 'Condensadores en serie'],
  ['capacitores en paralelo', 'Condensadores en paralelo'],
  ['longitud de onda de de broglie', 'Longitud de onda de una partícula'],
  ['ley de snell refraccion', 'Índice de refracción'],
  ['ley de senos ley del seno', 'Teorema del seno', 'Lado por el teorema del seno'],
  ['ley de cosenos ley del coseno', 'Teorema del coseno', 'Lado por el teorema del coseno'],
  ['hipotenusa cateto', 'Teorema de Pitágoras'],
  ['formula de heron', 'Área del triángulo con sus lados'],
  ['perimetro del circulo', 'Longitud de la circunferencia'],
  ['superficie de la esfera', 'Área de la esfera'],
  ['ecuacion de la recta', 'Recta por un punto', 'Recta con pendiente y ordenada'],
  [
    'productos notables binomio al cuadrado trinomio cuadrado perfecto',
    'Cuadrado de una suma',
    'Cuadrado de una diferencia',
    'Cuadrado de un binomio',
  ],
  ['productos notables binomios conjugados', 'Diferencia de cuadrados', 'Suma por diferencia'],
  ['productos notables binomio al cubo', 'Cubo de una suma', 'Cubo de un binomio'],
  ['derivada de un producto', 'Regla del producto'],
  ['derivada de un cociente', 'Regla del cociente'],
  ['integral por partes', 'Integración por partes'],
  ['teorema fundamental del calculo', 'Regla de Barrow'],
  ['regresion lineal recta de regresion minimos cuadrados', 'Pendiente de la recta de regresión'],
  ['valor z tipificar estandarizar', 'Puntuación típica'],
  ['campana de gauss distribucion normal', 'Curva normal'],
  ['numeros primos', '¿Es primo?'],
  ['iva impuesto recargo', 'Subir un porcentaje'],
  ['descuento rebaja oferta', 'Rebajar un porcentaje'],
  ['centigrado grados centigrados', 'grado Celsius'],
  ['ampere amper', 'amperio'],
  ['volt', 'voltio'],
  ['joule', 'julio'],
  ['watt', 'vatio'],
  ['hertz', 'hercio'],
  ['coulomb', 'culombio'],
  ['farad', 'faradio'],
  ['ohm', 'ohmio'],
  [
    'convertir unidades conversion de unidades cambiar de unidad',
    'km/h a m/s',
    'Celsius a kelvin',
    'Pulgadas a centímetros',
    'Horas a segundos',
    'Litros a metros cúbicos',
    'Calorías a julios',
  ],
  ['multiplicar producto', 'Por'],
  ['sumar', 'Más'],
  ['restar', 'Menos'],
  ['letra griega letras griegas alfabeto griego', 'Símbolos'],
];

const PALABRAS = new Map<string, string>();
for (const [otros, ...nombres] of FILAS) {
  for (const nombre of nombres.map(pela)) PALABRAS.set(nombre, `${PALABRAS.get(nombre) ?? ''} ${otros}`.trim());
}

/** Other words for a name, which is given in lower case and without accents; empty when there are none. */
export const otrosNombres = (pelado: string): string => PALABRAS.get(pelado) ?? '';

/** The names that have other words. */
export const conOtrosNombres = (): string[] => [...PALABRAS.keys()];
