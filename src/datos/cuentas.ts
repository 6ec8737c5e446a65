/** A sum with "#?" slots; behind it, what goes into each slot of an example, separated by " | ", and the result. */
export type Cuenta = readonly [nombre: string, latex: string, paraQue: string, casillas: string, resultado: string];

/** A topic of ready sums. */
export interface GrupoCuentas {
  t: string;
  filas: readonly Cuenta[];
}

/** Whole sums with slots: filled in, the sheet answers. */
export const CUENTAS: readonly GrupoCuentas[] = [
  {
    t: 'Proporciones y porcentajes',
    filas: [
      [
        'Regla de tres',
        '\\frac{#?\\cdot #?}{#?}=',
        'Si 3 cuestan 12, ¿cuánto cuestan 5? Es 12 · 5 / 3.',
        '12 | 5 | 3',
        '20',
      ],
      [
        'Tanto por ciento de una cantidad',
        '\\frac{#?}{100}\\cdot #?=',
        'El porcentaje y la cantidad.',
        '15 | 80',
        '12',
      ],
      ['¿Qué porcentaje es?', '\\frac{#?}{#?}\\cdot 100=', 'La parte y el total.', '12 | 80', '15'],
      [
        'Aumento en porcentaje',
        '#?\\cdot\\left(1+\\frac{#?}{100}\\right)=',
        'El precio y lo que sube.',
        '80 | 15',
        '92',
      ],
      [
        'Rebaja en porcentaje',
        '#?\\cdot\\left(1-\\frac{#?}{100}\\right)=',
        'El precio y lo que baja.',
        '80 | 15',
        '68',
      ],
      [
        'Cuánto ha cambiado, en porcentaje',
        '\\left(\\frac{#?}{#?}-1\\right)\\cdot 100=',
        'El valor nuevo y el de antes.',
        '92 | 80',
        '15',
      ],
      [
        'Reparto proporcional',
        '\\frac{#?}{#?}\\cdot #?=',
        'Las partes de uno, todas las partes y lo que se reparte.',
        '3 | 12 | 600',
        '150',
      ],
    ],
  },
  {
    t: 'Dinero',
    filas: [
      [
        'Interés simple',
        '#?\\cdot\\frac{#?}{100}\\cdot #?=',
        'El capital, el tanto por ciento al año y los años.',
        '1000 | 3 | 2',
        '60',
      ],
      [
        'Capital con interés compuesto',
        '#?\\cdot\\left(1+\\frac{#?}{100}\\right)^{#?}=',
        'El capital, el tanto por ciento al año y los años.',
        '1000 | 3 | 2',
        '1060.9',
      ],
      [
        'Precio con impuesto',
        '#?\\cdot\\left(1+\\frac{#?}{100}\\right)=',
        'El precio sin impuesto y el impuesto.',
        '50 | 16',
        '58',
      ],
      ['Precio sin impuesto', '\\frac{#?}{1+\\frac{#?}{100}}=', 'El precio final y el impuesto.', '58 | 16', '50'],
    ],
  },
  {
    t: 'Longitudes, áreas y volúmenes',
    filas: [
      ['Hipotenusa', '\\sqrt{#?^{2}+#?^{2}}=', 'Los dos catetos.', '3 | 4', '5'],
      ['Cateto', '\\sqrt{#?^{2}-#?^{2}}=', 'La hipotenusa y el otro cateto.', '5 | 3', '4'],
      ['Área de un triángulo', '\\frac{#?\\cdot #?}{2}=', 'La base y la altura.', '6 | 4', '12'],
      [
        'Área de un trapecio',
        '\\frac{\\left(#?+#?\\right)\\cdot #?}{2}=',
        'Las dos bases y la altura.',
        '5 | 3 | 2',
        '8',
      ],
      ['Área de un círculo', '\\pi\\cdot #?^{2}=', 'El radio.', '2', '12.5664'],
      ['Longitud de una circunferencia', '2\\cdot\\pi\\cdot #?=', 'El radio.', '2', '12.5664'],
      [
        'Área de un sector circular',
        '\\frac{#?}{360}\\cdot\\pi\\cdot #?^{2}=',
        'El ángulo en grados y el radio.',
        '90 | 2',
        '3.14159',
      ],
      ['Volumen de una caja', '#?\\cdot #?\\cdot #?=', 'Largo, ancho y alto.', '2 | 3 | 4', '24'],
      ['Volumen de un cilindro', '\\pi\\cdot #?^{2}\\cdot #?=', 'El radio y la altura.', '1 | 2', '6.28319'],
      ['Volumen de un cono', '\\frac{\\pi\\cdot #?^{2}\\cdot #?}{3}=', 'El radio y la altura.', '1 | 3', '3.14159'],
      ['Volumen de una esfera', '\\frac{4}{3}\\cdot\\pi\\cdot #?^{3}=', 'El radio.', '1', '4.18879'],
    ],
  },
  {
    t: 'Triángulos y rectas',
    filas: [
      [
        'Cateto opuesto a un ángulo',
        '#?\\cdot\\sin\\left(#?^{\\circ}\\right)=',
        'La hipotenusa y el ángulo.',
        '10 | 30',
        '5',
      ],
      [
        'Cateto contiguo a un ángulo',
        '#?\\cdot\\cos\\left(#?^{\\circ}\\right)=',
        'La hipotenusa y el ángulo.',
        '10 | 60',
        '5',
      ],
      [
        'Altura de lo que no se alcanza',
        '#?\\cdot\\tan\\left(#?^{\\circ}\\right)=',
        'La distancia hasta el pie y el ángulo con que se ve.',
        '10 | 45',
        '10',
      ],
      [
        'Ángulo de una cuesta, en grados',
        '\\operatorname{grados}\\left(\\arctan\\left(\\frac{#?}{#?}\\right)\\right)=',
        'Lo que sube y lo que avanza.',
        '1 | 1',
        '45°',
      ],
      [
        'Pendiente de una recta',
        '\\frac{#?-#?}{#?-#?}=',
        'Las dos alturas y, en el mismo orden, las dos x.',
        '7 | 1 | 3 | 0',
        '2',
      ],
      [
        'Distancia entre dos puntos',
        '\\sqrt{\\left(#?-#?\\right)^{2}+\\left(#?-#?\\right)^{2}}=',
        'Las dos x y las dos y.',
        '4 | 1 | 5 | 1',
        '5',
      ],
      ['Punto medio', '\\frac{#?+#?}{2}=', 'Las dos x, o las dos y.', '2 | 6', '4'],
    ],
  },
  {
    t: 'Números',
    filas: [
      ['Máximo común divisor', '\\operatorname{mcd}\\left(#?,#?\\right)=', 'Dos números enteros.', '12 | 18', '6'],
      ['Mínimo común múltiplo', '\\operatorname{mcm}\\left(#?,#?\\right)=', 'Dos números enteros.', '12 | 18', '36'],
      [
        'Divisores de un número',
        '\\operatorname{divisores}\\left(#?\\right)=',
        'Un número entero.',
        '12',
        '[1; 2; 3; 4; 6; 12]',
      ],
      [
        'Discriminante',
        '#?^{2}-4\\cdot #?\\cdot #?=',
        'De ax² + bx + c: b, a y c. Si es negativo, no hay raíces reales.',
        '5 | 1 | 6',
        '1',
      ],
      ['Número en notación científica', '#?\\cdot 10^{#?}=', 'La cifra y el exponente.', '3 | 4', '30000'],
    ],
  },
  {
    t: 'Cálculo',
    filas: [
      ['Área bajo una curva', '\\int_{#?}^{#?}#?\\,dx=', 'De dónde a dónde, y la función de x.', '0 | 3 | x^{2}', '9'],
      [
        'Área entre dos curvas',
        '\\int_{#?}^{#?}\\left(#?-#?\\right)\\,dx=',
        'De dónde a dónde, la de arriba y la de abajo.',
        '0 | 2 | 2x | x^{2}',
        '1.33333',
      ],
      [
        'Valor medio de una función',
        '\\frac{1}{#?-#?}\\cdot\\int_{#?}^{#?}#?\\,dx=',
        'El final y el principio; después, de dónde a dónde y la función de x.',
        '3 | 0 | 0 | 3 | x^{2}',
        '3',
      ],
      ['Suma de una sucesión', '\\sum_{n=#?}^{#?}#?=', 'Del primer n al último, y el término.', '1 | 10 | n', '55'],
    ],
  },
  {
    t: 'Estadística y probabilidad',
    filas: [
      [
        'Media de unos datos',
        '\\operatorname{media}\\left(#?\\right)=',
        'Los datos, separados por comas.',
        '2,4,9',
        '5',
      ],
      [
        'Desviación estándar de unos datos',
        '\\operatorname{desv}\\left(#?\\right)=',
        'Los datos, separados por comas.',
        '2,4,6',
        '2',
      ],
      [
        'Nota con pesos',
        '#?\\cdot\\frac{#?}{100}+#?\\cdot\\frac{#?}{100}=',
        'Cada nota con el tanto por ciento que vale.',
        '8 | 40 | 6 | 60',
        '6.8',
      ],
      [
        'Casos favorables entre posibles',
        '\\frac{#?}{#?}=',
        'La probabilidad cuando todos valen igual.',
        '3 | 12',
        '0.25',
      ],
      ['Grupos que se pueden formar', '\\binom{#?}{#?}=', 'Cuántos hay y cuántos se eligen, sin orden.', '5 | 2', '10'],
      ['Maneras de ordenar', '#?!=', 'Cuántos se ponen en fila.', '5', '120'],
      ['Valor tipificado', '\\frac{#?-#?}{#?}=', 'El valor, la media y la desviación.', '12 | 10 | 2', '1'],
    ],
  },
  {
    t: 'Con unidades',
    filas: [
      [
        'Velocidad media',
        '\\frac{#?\\,\\mathrm{km}}{#?\\,\\mathrm{h}}=',
        'La distancia y el tiempo.',
        '180 | 2',
        '90 km/h',
      ],
      [
        'Densidad de un objeto',
        '\\frac{#?\\,\\mathrm{g}}{#?\\,\\mathrm{cm^{3}}}=',
        'La masa y el volumen.',
        '54 | 20',
        '2.7 g/cm³',
      ],
      ['Peso en la Tierra', '#?\\,\\mathrm{kg}\\cdot 9.8\\,\\mathrm{m/s^{2}}=\\,\\mathrm{N}', 'La masa.', '5', '49 N'],
      [
        'Energía de lo que se mueve',
        '\\frac{1}{2}\\cdot #?\\,\\mathrm{kg}\\cdot\\left(#?\\,\\mathrm{m/s}\\right)^{2}=',
        'La masa y la velocidad.',
        '2 | 3',
        '9 J',
      ],
      [
        'Presión sobre una superficie',
        '\\frac{#?\\,\\mathrm{N}}{#?\\,\\mathrm{m^{2}}}=',
        'La fuerza y el área.',
        '10 | 2',
        '5 Pa',
      ],
      [
        'Corriente en una resistencia',
        '\\frac{#?\\,\\mathrm{V}}{#?\\,\\mathrm{\\Omega}}=',
        'La tensión y la resistencia.',
        '12 | 4',
        '3 A',
      ],
      [
        'Potencia eléctrica',
        '#?\\,\\mathrm{V}\\cdot #?\\,\\mathrm{A}=\\,\\mathrm{W}',
        'La tensión y la corriente.',
        '12 | 2',
        '24 W',
      ],
    ],
  },
];
