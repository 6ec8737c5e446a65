import { pela } from '../kits/dom';

/** What classrooms call otherwise than the catalogues: the other names, then those that they stand for. */
const FILAS: readonly (readonly [otros: string, ...nombres: string[]])[] = [
  [
    'fórmula general; chicharronera; bhaskara; baskara; resolvente; cuadrática',
    'Ecuación de segundo grado',
    'Fórmula de segundo grado',
  ],
  ['mru; movimiento rectilíneo uniforme; movimiento uniforme', 'Posición con velocidad constante'],
  [
    'mrua; mruv; muv; movimiento uniformemente acelerado; movimiento rectilíneo uniformemente acelerado; movimiento uniformemente variado',
    'Velocidad con aceleración constante',
    'Posición con aceleración constante',
    'Velocidad sin conocer el tiempo',
  ],
  ['mcu; movimiento circular uniforme', 'Velocidad en una circunferencia', 'Periodo del movimiento circular'],
  ['movimiento armónico simple', 'Posición de un oscilador'],
  [
    'lanzamiento de proyectil; proyectil; movimiento parabólico; lanzamiento oblicuo',
    'Tiro parabólico: altura',
    'Tiro parabólico: trayectoria',
    'Tiro parabólico: tiempo de vuelo',
    'Tiro parabólico: alcance',
    'Tiro parabólico: altura máxima',
  ],
  ['fricción; fuerza de fricción; roce', 'Fuerza de rozamiento'],
  ['fuerza del resorte; muelle; constante del resorte', 'Ley de Hooke'],
  ['torque; torca; par de fuerzas', 'Momento de una fuerza'],
  ['momentum; momento lineal', 'Cantidad de movimiento'],
  ['máquina de atwood', 'Polea con dos pesas: aceleración', 'Polea con dos pesas: tensión'],
  ['choque inelástico; colisión', 'Choque en que quedan unidos'],
  ['principio de arquímedes; flotación', 'Empuje de Arquímedes'],
  ['principio de pascal', 'Prensa hidráulica'],
  ['teorema de torricelli', 'Velocidad de salida de un depósito'],
  ['calor sensible; calor específico', 'Calor para cambiar la temperatura'],
  ['calor latente', 'Calor de un cambio de estado'],
  ['ecuación de estado', 'Ley de los gases ideales'],
  ['ley combinada de los gases', 'Dos estados de un gas'],
  ['molaridad', 'Concentración molar'],
  ['número de moles', 'Cantidad de sustancia', 'Moles de una masa'],
  ['vida media; periodo de semidesintegración', 'Semivida'],
  ['capacitor; capacitancia', 'Carga de un condensador', 'Condensador de placas'],
  ['capacitores en serie', 'Condensadores en serie'],
  ['capacitores en paralelo', 'Condensadores en paralelo'],
  ['longitud de onda de de broglie; de broglie', 'Longitud de onda de una partícula'],
  ['ley de refracción; refracción', 'Índice de refracción'],
  ['ley de senos; ley de los senos; ley del seno', 'Teorema del seno', 'Lado por el teorema del seno'],
  ['ley de cosenos; ley de los cosenos; ley del coseno', 'Teorema del coseno', 'Lado por el teorema del coseno'],
  ['hipotenusa; cateto', 'Teorema de Pitágoras'],
  ['fórmula de herón', 'Área del triángulo con sus lados'],
  ['perímetro del círculo; perímetro de la circunferencia', 'Longitud de la circunferencia'],
  ['superficie de la esfera', 'Área de la esfera'],
  ['ecuación de la recta', 'Recta por un punto', 'Recta con pendiente y ordenada'],
  [
    'productos notables; binomio al cuadrado; trinomio cuadrado perfecto',
    'Cuadrado de una suma',
    'Cuadrado de una diferencia',
    'Cuadrado de un binomio',
  ],
  ['productos notables; binomios conjugados', 'Diferencia de cuadrados', 'Suma por diferencia'],
  ['productos notables; binomio al cubo', 'Cubo de una suma', 'Cubo de un binomio'],
  ['derivada de un producto', 'Regla del producto'],
  ['derivada de un cociente', 'Regla del cociente'],
  ['integral por partes', 'Integración por partes'],
  ['teorema fundamental del cálculo', 'Regla de Barrow'],
  ['regresión lineal; recta de regresión; mínimos cuadrados', 'Pendiente de la recta de regresión'],
  ['valor z; tipificar; estandarizar', 'Puntuación típica'],
  ['campana de gauss; distribución normal; distribución binomial', 'Distribuciones de probabilidad', 'Curva normal'],
  ['masa molar; masa molecular; peso molecular; peso atómico; masa atómica', 'Tabla periódica'],
  ['valoración; titulación; neutralización; valoración ácido base', 'Dilución', 'pH de una disolución'],
  ['balancear; ajustar una reacción; estequiometría', 'Sistema de ecuaciones'],
  ['entregar; repartir; taller; examen; sin respuestas; hoja para los alumnos', 'Exportar', 'Imprimir'],
  ['marco; borde', 'Cuadro'],
  ['números primos; número primo', '¿Es primo?'],
  ['iva; impuesto; recargo', 'Subir un porcentaje'],
  ['descuento; rebaja; oferta', 'Rebajar un porcentaje'],
  ['grado centígrado; grados centígrados; centígrado', 'grado Celsius'],
  ['ampere; amper', 'amperio'],
  ['volt', 'voltio'],
  ['joule', 'julio'],
  ['watt', 'vatio'],
  ['hertz', 'hercio'],
  ['coulomb', 'culombio'],
  ['farad', 'faradio'],
  ['ohm', 'ohmio'],
  [
    'convertir unidades; conversión de unidades; cambiar de unidad',
    'km/h a m/s',
    'Celsius a kelvin',
    'Pulgadas a centímetros',
    'Horas a segundos',
    'Litros a metros cúbicos',
    'Calorías a julios',
  ],
  ['multiplicar; producto', 'Por'],
  ['me equivoqué; regresar', 'Deshacer'],
  ['sumar', 'Más'],
  ['restar', 'Menos'],
  ['letra griega; letras griegas; alfabeto griego', 'Símbolos'],
];

const NOMBRES = new Map<string, string[]>();
for (const [otros, ...nombres] of FILAS) {
  for (const nombre of nombres.map(pela)) {
    NOMBRES.set(nombre, [...(NOMBRES.get(nombre) ?? []), ...pela(otros).split('; ')]);
  }
}

const NINGUNO: readonly string[] = [];

/** The other names of something, all in lower case and without accents, as the name itself is given. */
export const otrosNombres = (pelado: string): readonly string[] => NOMBRES.get(pelado) ?? NINGUNO;

/** The names that have others. */
export const conOtrosNombres = (): string[] => [...NOMBRES.keys()];
