import { Document } from '../../core/documento';
import '../../regions/tarjetas';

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
        ['Programa', 'programa'],
        ['Cuadro', 'cuadro'],
      ],
    },
    {
      nombre: 'Dibujo y medios',
      items: [
        ['Dibujo', 'dibujo'],
        ['Circuito', 'circuito'],
        ['Vectores 2D y 3D', 'vectores'],
        [
          ['Imagen', 'imagen'],
          ['Web', 'web'],
        ],
        [
          ['GeoGebra', 'geometria'],
          ['PDF', 'pdf'],
        ],
        [
          ['Word', 'word'],
          ['Hoja de cálculo', 'hoja-calculo'],
        ],
        [
          ['Instrumentos', 'instrumentos'],
          ['Figuras y emojis', 'figuras'],
        ],
        [
          ['Láser', 'laser'],
          ['Resaltador', 'resaltador'],
        ],
      ],
    },
  ],
  Texto: [
    {
      nombre: 'Estilos',
      items: [
        ['Estilo…', solido('heading')],
        ['Panel completo', solido('sliders')],
      ],
    },
    {
      nombre: 'Buscar',
      items: [
        ['Buscar y reemplazar', 'lupa'],
        ['Ortografía', 'ortografia'],
      ],
    },
    {
      nombre: 'Letra',
      items: [
        ['Negrita', solido('bold')],
        ['Cursiva', solido('italic')],
        ['Color', 'color'],
        ['Resaltado', 'resaltador'],
      ],
    },
    {
      nombre: 'Párrafo',
      items: [
        ['Centrar', solido('align-center')],
        ['Listas', 'lista'],
        ['Caja didáctica', 'cuadro'],
      ],
    },
    {
      nombre: 'Insertar',
      items: [
        ['Fórmula', 'matematica'],
        ['Valor vivo', 'deslizador'],
        ['Tabla en el texto', 'tabla'],
        ['Símbolo', 'griego'],
      ],
    },
    { nombre: 'Caja', items: [['Columnas', 'columnas']] },
  ],
  Diseño: [
    {
      nombre: 'Página',
      items: [
        ['Diseño', 'hoja'],
        ['Fondo', 'fondo'],
        ['Vertical', 'hoja'],
        ['Horizontal', 'apaisada'],
      ],
    },
    {
      nombre: 'Encabezado y pie',
      items: [
        ['Encabezado', 'encabezado'],
        ['Pie de página', 'pie'],
        ['Encajar', 'encajar'],
        ['Numerar', 'numeros'],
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
    { nombre: 'Regla', items: [['Reglas', 'regla']] },
  ],
  Matemáticas: [
    {
      nombre: 'Bloques',
      items: [
        ['Resolver', 'resolver'],
        ['Matriz editable', 'matriz'],
        ['Sistema de ecuaciones', solido('equals')],
        ['A trozos', 'trozos'],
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
    { nombre: 'Hoja', items: [['Reglas', 'regla']] },
    {
      nombre: 'Paneles',
      items: [
        ['Paneles', 'paneles'],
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
        ['Video tutorial', 'video'],
        ['Atajos', 'teclado'],
      ],
    },
    { nombre: 'Sin conexión', items: [['Preparar para clase sin conexión', 'sin-red']] },
    {
      nombre: 'Ejemplos',
      items: [
        ['Recetario', 'recetario'],
        ['Ejemplos', 'ejemplos'],
      ],
    },
    { nombre: 'Hoja de ejemplo', items: [['Demostración', 'demo']] },
    { nombre: 'Acerca de', items: [['Torvaly', 'acerca']] },
  ],
};

/** The groups whose buttons put a region on the sheet. */
const DE_REGIONES = ['Insertar', 'Dibujo y medios', 'Bloques'];

/** The words on the buttons that region types bring with their cards, by the names that the scenes have for them. */
let deTarjetas: ReadonlyMap<string, string> | undefined;

function leeTarjetas(): ReadonlyMap<string, string> {
  const palabras = new Map(Document.tarjetas().flatMap(([, { cinta = [] }]) => cinta.map((b) => [b.svg, b.label])));
  const botones = [...GRUPOS.Inicio!, ...GRUPOS.Matemáticas!]
    .filter(({ nombre }) => DE_REGIONES.includes(nombre))
    .flatMap(({ items }) =>
      items.flatMap((item) => (typeof item[0] === 'string' ? [item as Boton] : [...(item as readonly [Boton, Boton])])),
    );
  return new Map(botones.map(([rotulo, icono]) => [rotulo, palabras.get(icono) ?? rotulo]));
}

/** The word that stands on the real button. */
export function rotuloReal(rotulo: string): string {
  deTarjetas ??= leeTarjetas();
  return deTarjetas.get(rotulo) ?? rotulo;
}
