/** A button of the ribbon: its label and its icon. */
export type Boton = readonly [rotulo: string, icono: string];
/** A large button, or two small ones, one over the other. */
export type Articulo = Boton | readonly [Boton, Boton];
export interface GrupoCinta {
  nombre: string;
  items: readonly Articulo[];
}

const solido = (nombre: string): string => `fa-solid fa-${nombre}`;

/** The drawn ribbon: for each tab its groups, as on the real one, but with as many buttons as the picture has room for. */
export const GRUPOS: Readonly<Record<string, readonly GrupoCinta[]>> = {
  Inicio: [
    { nombre: 'Selección', items: [['Puntero', 'puntero']] },
    {
      nombre: 'Insertar',
      items: [
        ['Matemática', 'matematica'],
        ['Texto', 'texto'],
        ['Gráfica', 'grafica'],
        ['Tabla', 'tabla'],
        [
          ['Controles', 'controles'],
          ['Deslizador', 'deslizador'],
        ],
        [
          ['Gráfica 3D', 'grafica3d'],
          ['Código', 'codigo'],
        ],
        ['Programa', solido('diagram-project')],
        ['Cuadro', solido('rectangle-list')],
      ],
    },
    {
      nombre: 'Dibujo y medios',
      items: [
        ['Dibujo', 'dibujo'],
        ['Circuito', solido('bolt')],
        ['Vectores 2D y 3D', solido('arrow-trend-up')],
        [
          ['Imagen', 'imagen'],
          ['Web', 'web'],
        ],
        [
          ['GeoGebra', solido('circle-nodes')],
          ['PDF', solido('file-pdf')],
        ],
        [
          ['Word', solido('file-word')],
          ['Hoja de cálculo', solido('table-cells')],
        ],
        [
          ['Instrumentos', 'instrumentos'],
          ['Figuras y emojis', solido('icons')],
        ],
        [
          ['Láser', solido('wand-magic-sparkles')],
          ['Resaltador', 'fondo'],
        ],
      ],
    },
  ],
  Diseño: [
    {
      nombre: 'Página',
      items: [
        ['Diseño', 'hoja'],
        ['Fondo', 'cuadricula'],
        ['Vertical', solido('file')],
        ['Horizontal', solido('file-lines')],
      ],
    },
    {
      nombre: 'Encabezado y pie',
      items: [
        ['Encabezado', solido('heading')],
        ['Pie de página', solido('grip-lines')],
        ['Encajar', solido('arrows-down-to-line')],
        ['Numerar', solido('list-ol')],
      ],
    },
    {
      nombre: 'Fondos rápidos',
      items: [
        ['Liso', solido('square')],
        ['Cuadriculado', 'cuadricula'],
        ['Rayado', solido('bars')],
        ['Puntos', solido('ellipsis')],
        ['Isométrico', 'grafica3d'],
        ['Milimetrado', 'matriz'],
        ['Ingeniería', solido('compass-drafting')],
        ['Polar', solido('compass')],
      ],
    },
    { nombre: 'Regla', items: [['Reglas', 'instrumentos']] },
  ],
  Matemáticas: [
    {
      nombre: 'Bloques',
      items: [
        ['Resolver', 'resolver'],
        ['Matriz editable', 'matriz'],
        ['Sistema de ecuaciones', solido('equals')],
        ['A trozos', solido('stairs')],
      ],
    },
    {
      nombre: 'Estructuras',
      items: [
        ['Fracción', solido('divide')],
        ['Raíz', solido('square-root-variable')],
        ['Matriz', 'matriz'],
      ],
    },
    {
      nombre: 'Cálculo',
      items: [
        ['Límite', solido('arrow-right-long')],
        ['Derivada', solido('d')],
        ['Integral', 'integral'],
        ['Suma', solido('plus')],
      ],
    },
    {
      nombre: 'Funciones',
      items: [
        ['Trigonometría', solido('wave-square')],
        ['Logaritmo', solido('l')],
      ],
    },
  ],
  Unidades: [
    { nombre: 'Catálogo', items: [['Buscar unidad', 'lupa']] },
    {
      nombre: 'Prefijo',
      items: [
        ['k', solido('k')],
        ['m', solido('m')],
        ['µ', solido('u')],
      ],
    },
    {
      nombre: 'Fundamentales',
      items: [
        ['m', 'regla'],
        ['kg', solido('weight-hanging')],
        ['s', solido('stopwatch')],
        ['A', solido('bolt')],
        ['K', solido('temperature-half')],
        ['mol', solido('atom')],
      ],
    },
    {
      nombre: 'Mecánica',
      items: [
        ['N', solido('arrow-right')],
        ['J', solido('fire')],
        ['W', solido('plug')],
        ['Pa', solido('gauge')],
      ],
    },
  ],
  Constantes: [
    { nombre: 'Catálogo', items: [['Buscar constante', 'lupa']] },
    { nombre: 'Símbolos', items: [['Símbolos Unicode', 'griego']] },
    {
      nombre: 'Universales',
      items: [
        ['c', solido('c')],
        ['G', solido('g')],
        ['h', solido('h')],
        ['k_B', solido('k')],
        ['N_A', solido('n')],
      ],
    },
    {
      nombre: 'Cinemática y gravitación',
      items: [
        ['g_0', solido('arrow-down')],
        ['M_T', solido('earth-americas')],
      ],
    },
    { nombre: 'Calor y termodinámica', items: [['c_agua', solido('droplet')]] },
    {
      nombre: 'Electricidad',
      items: [
        ['q_e', solido('bolt')],
        ['k_e', solido('k')],
      ],
    },
  ],
  Ver: [
    { nombre: 'Cuadrícula', items: [['Cuadrícula', 'cuadricula']] },
    {
      nombre: 'Zoom',
      items: [
        ['Alejar', 'menos'],
        ['100 %', 'lupa'],
        ['Acercar', 'mas'],
      ],
    },
    { nombre: 'Hoja', items: [['Reglas', 'instrumentos']] },
    {
      nombre: 'Paneles',
      items: [
        ['Paneles', solido('list-check')],
        ['Teclado', 'teclado'],
        ['Tema', 'tema'],
      ],
    },
    {
      nombre: 'Clase',
      items: [
        ['Modo clase', 'clase'],
        ['Compartir', 'compartir'],
        ['Cinta simple', 'cinta-simple'],
      ],
    },
  ],
  Ayuda: [
    {
      nombre: 'Manual',
      items: [
        ['Manual', 'manual'],
        ['Video tutorial', solido('clapperboard')],
        ['Atajos', 'teclado'],
      ],
    },
    { nombre: 'Sin conexión', items: [['Preparar para clase sin conexión', solido('plane-slash')]] },
    {
      nombre: 'Ejemplos',
      items: [
        ['Recetario', solido('book-bookmark')],
        ['Ejemplos', 'ejemplos'],
      ],
    },
    { nombre: 'Hoja de ejemplo', items: [['Demo', 'demo']] },
    { nombre: 'Acerca de', items: [['Torvaly', 'acerca']] },
  ],
};

/** What the program calls a button that the film's scenes know by another name. */
const EN_EL_PROGRAMA: Readonly<Record<string, string>> = {
  Matemática: 'Fórmula',
  'Vectores 2D y 3D': 'Vectores',
  Demo: 'Demostración',
};

/** The word that stands on the real button. */
export const rotuloReal = (rotulo: string): string => EN_EL_PROGRAMA[rotulo] ?? rotulo;
