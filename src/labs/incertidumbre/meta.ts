import type { CampoLab, MetaLab } from '../../regions/lab/tipos';

const cobertura = [
  ['1', 'k = 1 · 68 %'],
  ['2', 'k = 2 · 95 %'],
  ['3', 'k = 3 · 99,7 %'],
] as const;

const cifras = [
  ['0', 'automático'],
  ['1', 'una'],
  ['2', 'dos'],
] as const;

/** How the result is called, wherever one is worked out. */
const nombre = {
  k: 'nomDeriv',
  rot: 'se llama',
  tipo: 'txt',
  def: 'g',
  ph: 'g',
  ancho: 'corto',
} as const satisfies CampoLab;

export const meta = {
  id: 'incertidumbre',
  titulo: 'Incertidumbre de medida',
  corto: 'Incertidumbre',
  desc: 'Propagación de errores (GUM), tipo A y tipo B, ajuste con u(m) y u(b), y cómo se escribe el resultado',
  icono: 'fa-solid fa-plus-minus',
  grupo: 'Datos',
  orden: 17,
  w: 640,
  pestanas: [
    {
      id: 'propaga',
      nombre: 'Propagación',
      ayuda:
        'Escribe la fórmula del resultado y, debajo, cada medida con su incertidumbre: una por línea, «nombre = valor ± u». La incertidumbre puede ir en porcentaje («± 2 %») y la unidad entre corchetes al final. Los valores pueden ser variables o deslizadores de la hoja. La tabla dice cuánto aporta cada medida: la que domina es la que hay que mejorar.',
      busca:
        'error de medida propagación de errores derivadas parciales coeficiente de sensibilidad laboratorio informe',
      campos: [
        { k: 'f', rot: 'resultado =', tipo: 'txt', def: '4*pi^2*L/T^2', ph: '4*pi^2*L/T^2', ancho: 'largo' },
        {
          k: 'vars',
          rot: 'medidas',
          tipo: 'area',
          def: 'L = 1,250 ± 0,002\nT = 2,243 ± 0,005',
          ph: 'L = 1,250 ± 0,002\nT = 2,243 ± 0,005',
        },
        nombre,
        { k: 'unidad', rot: 'unidad', tipo: 'txt', def: 'm/s^2', ph: 'm/s^2', ancho: 'corto' },
        { k: 'k', rot: 'factor k', tipo: 'sel', def: '1', opciones: cobertura },
        { k: 'sig', rot: 'cifras de u', tipo: 'sel', def: '0', opciones: cifras },
      ],
    },
    {
      id: 'serie',
      nombre: 'Serie de medidas',
      ayuda:
        'Las medidas repetidas de una misma magnitud, separadas por comas o espacios. Sale la media, la desviación estándar de la muestra, la incertidumbre de la MEDIA (que es la que se escribe) y el factor t de Student que corresponde al número de medidas. Con pocas medidas, usar 1,96 se queda corto.',
      busca: 'tipo A media desviación estándar repeticiones Chauvenet dato sospechoso',
      campos: [
        {
          k: 'datos',
          rot: 'medidas',
          tipo: 'area',
          def: '2.24 2.25 2.23 2.24 2.26 2.23 2.25',
          ph: '2.24 2.25 2.23 2.24 2.26',
        },
        { k: 'unidadS', rot: 'unidad', tipo: 'txt', def: 's', ph: 's', ancho: 'corto' },
        {
          k: 'nivel',
          rot: 'expresar con',
          tipo: 'sel',
          def: 't',
          opciones: [
            ['t', 't de Student · 95 %'],
            ['1', 'u estándar · k = 1'],
            ['2', 'k = 2 · 95 % (n grande)'],
          ],
        },
      ],
    },
    {
      id: 'ab',
      nombre: 'Tipo A + Tipo B',
      ayuda:
        'La incertidumbre de un laboratorio tiene dos mitades: la dispersión de lo que se repite (tipo A) y lo que aporta el instrumento aunque la medida no cambie (tipo B). La resolución de una escala digital entra como d/(2√3); la clase o exactitud del aparato, según su distribución. Se suman en cuadratura, nunca a secas.',
      busca: 'resolución exactitud instrumento presupuesto de incertidumbre combinada expandida',
      campos: [
        {
          k: 'datosB',
          rot: 'medidas (opcional)',
          tipo: 'area',
          def: '20.15 20.17 20.14 20.16',
          ph: 'deja vacío si solo hay una lectura',
        },
        { k: 'unica', rot: 'lectura única', ph: 'si no repetiste', ancho: 'corto' },
        { k: 'res', rot: 'resolución d', def: '0.01', ph: '0.01', ancho: 'corto' },
        { k: 'exac', rot: 'exactitud ±a', def: '0.02', ph: '0.02', ancho: 'corto' },
        {
          k: 'dist',
          rot: 'distribución de a',
          tipo: 'sel',
          def: 'rect',
          opciones: [
            ['rect', 'rectangular a/√3'],
            ['tri', 'triangular a/√6'],
            ['norm', 'normal a/2'],
          ],
        },
        { k: 'unidadB', rot: 'unidad', tipo: 'txt', def: 'mL', ph: 'mL', ancho: 'corto' },
        { k: 'kB', rot: 'factor k', tipo: 'sel', def: '2', opciones: cobertura },
      ],
    },
    {
      id: 'ajuste',
      nombre: 'Ajuste con incertidumbre',
      ayuda:
        'Pares x, y (uno por línea o separados por punto y coma). Sale la recta de mínimos cuadrados con la incertidumbre de la pendiente y del intercepto, que es lo que hay que poner en el informe. Y si escribes una magnitud derivada en función de m y b —por ejemplo g = 4*pi^2/m en un péndulo de T² frente a L— sale con su incertidumbre ya propagada.',
      busca: 'recta mínimos cuadrados error de la pendiente intercepto ordenada péndulo',
      dibujo: 'plano',
      xlab: 'x',
      ylab: 'y',
      iguales: false,
      campos: [
        {
          k: 'pares',
          rot: 'pares x, y',
          tipo: 'area',
          def: '0,20 0,81\n0,40 1,61\n0,60 2,40\n0,80 3,22\n1,00 4,02',
          ph: '0,20 0,81\n0,40 1,61',
        },
        { k: 'deriv', rot: 'magnitud de m', tipo: 'txt', def: '4*pi^2/m', ph: '4*pi^2/m', ancho: 'medio' },
        nombre,
        { k: 'unidadA', rot: 'unidad', tipo: 'txt', def: 'm/s^2', ph: 'm/s^2', ancho: 'corto' },
        {
          k: 'nivelA',
          rot: 'expresar con',
          tipo: 'sel',
          def: '1',
          opciones: [
            ['1', 'u estándar · k = 1 (≈ 68 %)'],
            ['t', 't de Student · 95 %'],
            ['2', 'k = 2 · 95 % (n grande)'],
          ],
        },
      ],
    },
    {
      id: 'escritura',
      nombre: 'Cómo se escribe',
      ayuda:
        'El paso que más nota cuesta. Se redondea primero la incertidumbre (una cifra significativa, o dos si empieza por 1 o 2) y después el valor a esa misma posición decimal. Ni una cifra más ni una menos.',
      busca: 'cifras significativas redondeo notación compacta decimales',
      campos: [
        { k: 'v', rot: 'valor', def: '9.7912345', ph: '9.7912345', ancho: 'medio' },
        { k: 'u', rot: 'incertidumbre', def: '0.0642', ph: '0.0642', ancho: 'medio' },
        { k: 'unidadE', rot: 'unidad', tipo: 'txt', def: 'm/s^2', ph: 'm/s^2', ancho: 'corto' },
        { k: 'sigE', rot: 'cifras de u', tipo: 'sel', def: '0', opciones: cifras },
      ],
    },
  ],
} as const satisfies MetaLab;
