export interface ParteVideo {
  readonly nombre: string;
  readonly capitulos: readonly string[];
}

/** The film's parts and their chapters, which are numbered from 1 across the parts; new ones come last. */
export const VIDEO_PARTES: readonly ParteVideo[] = [
  {
    nombre: 'Primeros pasos',
    capitulos: [
      'Bienvenida',
      'Instalar y abrir',
      'La pantalla',
      'Su primera fórmula',
      'La hoja es reactiva',
      'Unidades que se comprueban',
      'Constantes a la mano',
      'Funciones y gráficas',
      'Deslizadores y controles',
    ],
  },
  {
    nombre: 'Calcular de verdad',
    capitulos: [
      'Resolver ecuaciones',
      'Lo simbólico con →',
      'Despejar una fórmula',
      'Funciones a trozos',
      'Matrices y sistemas',
      'Tablas y hojas de cálculo',
      'Gráfica 3D',
      'Python y programas',
      'Paneles y buscador',
    ],
  },
  {
    nombre: 'Laboratorios de matemáticas',
    capitulos: [
      'Qué es un laboratorio',
      'Números',
      'Vectores y triángulos',
      'Cálculo',
      'Sólidos de revolución',
      'Ecuaciones diferenciales',
      'Álgebra, lógica y cónicas',
    ],
  },
  {
    nombre: 'Datos y mecánica',
    capitulos: [
      'Estadística y probabilidad',
      'Regresión y correlación',
      'Incertidumbre de medida',
      'Movimientos',
      'Plano inclinado y masa-resorte',
    ],
  },
  {
    nombre: 'Ondas, luz, electricidad y calor',
    capitulos: [
      'Oscilaciones, ondas y Doppler',
      'Óptica',
      'Cargas y campo',
      'Circuitos y electrónica',
      'Calor, gases, Sol y elementos',
    ],
  },
  {
    nombre: 'Escribir, enseñar y compartir',
    capitulos: [
      'Texto con fórmulas vivas',
      'Dibujo e instrumentos',
      'Traer lo que ya tiene',
      'En clase',
      'Guardar, exportar e imprimir',
      'A su manera',
    ],
  },
  {
    nombre: 'Lo que calcula de nuevo',
    capitulos: [
      'La EDO como en el cuaderno',
      'Derivadas e integrales honradas',
      'Avisos que lo cuidan',
      'Ejemplos para estrenar',
      'Clase sin conexión',
    ],
  },
  {
    nombre: 'Circuitos como en el libro',
    capitulos: [
      'Dibujar un circuito',
      'La tarjeta de la pieza',
      'Continua o alterna',
      'El circuito resuelto',
      'Nodos y mallas en la hoja',
      'Matrices con fasores',
    ],
  },
  {
    nombre: 'Vectores 2D y 3D',
    capitulos: [
      'Vectores que son variables',
      'La tarjeta y la tabla de vectores',
      'Sumar como en el cuaderno',
      'Vectores en el espacio',
      'Fuerzas y equilibrio',
    ],
  },
  {
    nombre: 'Guías y documentos bonitos',
    capitulos: [
      'Cuadros de colores',
      'Encabezado y pie como en Word',
      'Ochenta y una letras',
      'Cómo se arma una guía',
      'TikZ para sus guías',
      'Ayuda y despedida',
    ],
  },
];
