/*
 * Holds the list of example sheets with what is needed to show them, apart from the code that
 * builds their regions. Most entries go through `e`, which completes the icon class and derives
 * the subject from the id; the sheets of worked examples are appended from `COMENTADAS` with a
 * fixed subject and the mark for new ones. The list is built once, when the module loads, and its
 * order is the order of display. An entry is only a description: `abre` takes its id to find the
 * function that builds the sheet.
 */
import { COMENTADAS } from './comentadas';

/** An example sheet as lists show it. Its regions come when it is opened. */
export interface Ejemplo {
  /**
   * Key of the sheet's builder: `abre` calls `HOJAS[id]` without a check, so an id that has no
   * builder there throws on opening. It also decides the subject through `materiaDe`, so renaming
   * an entry can change the colour of its icon. It has to be unique, or two entries would open the
   * same sheet.
   */
  id: string;
  /**
   * Text for people, never matched against anything here: the sheet `columnas` is shown as
   * «Vectores», while the ids that begin with `vectores-` are other sheets. `abre` puts it between
   * « » in its question, so it is written without quotes of its own.
   */
  nombre: string;
  /**
   * The complete class string, style included, such as `fa-solid fa-bolt`. Calls of `e` pass only
   * `fa-bolt` and get the style added; entries of `COMENTADAS` bring both words already, which is
   * why they are not sent through `e`: the style would be there twice.
   */
  icono: string;
  /**
   * Plain text written by hand. Some summaries quote results, such as the 41,32 km at 24,24° of
   * `vectores-caminata`; nothing computes them here, so a change to the data of such a sheet has
   * to be carried over to its summary as well.
   */
  resumen: string;
  /**
   * Present only when true: `e` leaves the key out for the others instead of storing false, so a
   * reader has to treat a missing value as not new.
   */
  nuevo?: boolean;
  /** What it is about: its icon has that subject's colour. */
  materia: Materia;
}

/**
 * `mates` has no line in `MATERIAS`, because it is what remains when no pattern matches. A subject
 * added here is given to no sheet until a pattern names it, and a new sheet of another subject
 * than mathematics needs its id in one of the patterns, or it silently counts as mathematics.
 */
type Materia = 'mates' | 'fisica' | 'quimica' | 'datos' | 'hoja';

/** Whatever is not here is mathematics. */
const MATERIAS: readonly (readonly [Materia, RegExp])[] = [
  [
    'fisica',
    /^(?:circuito|vectores)-|^(?:lab-(?:optica|ondas|electro|solar|fisica)|newton|unidades|panel|rlc|resorte)$/,
  ],
  ['quimica', /^lab-(?:termo|periodica)$/],
  ['datos', /^(?:lab-(?:regresion|incertidumbre|combinatoria)|hojacalc|graficos|notas|descriptiva|probabilidad)$/],
  ['hoja', /^(?:primera-hoja|guia|superpoderes|programas|geogebra|python|figuras)$/],
];
/**
 * The first pattern that matches wins, so an id should fit only one. `circuito-` and `vectores-`
 * are prefixes and take in later sheets of those families; the other ids must match whole. That
 * keeps `graficos` (datos) apart from `graficas`, which matches nothing and becomes `mates`. For
 * `circuito-nodos` the prefix gives `fisica`; `lab-gauss` is in no list and falls through to
 * `mates`. The patterns have no `g` flag, so `test` keeps no position between calls.
 */
const materiaDe = (id: string): Materia => MATERIAS.find(([, ids]) => ids.test(id))?.[0] ?? 'mates';

/**
 * Runs while `EJEMPLOS` is being built, so `MATERIAS` and `materiaDe` have to stand above that
 * list: a `const` cannot be read before its line has run. Spreading `false` adds no key, which is
 * how `nuevo` stays absent. For example, `e('newton', 'fa-apple-whole', …)` gives the icon
 * `fa-solid fa-apple-whole`, the subject `fisica` and no `nuevo`.
 */
const e = (id: string, icono: string, nombre: string, resumen: string, nuevo = false): Ejemplo => ({
  id,
  nombre,
  icono: `fa-solid ${icono}`,
  resumen,
  materia: materiaDe(id),
  ...(nuevo && { nuevo }),
});

/** The example sheets, in the order in which they are shown. */
export const EJEMPLOS: readonly Ejemplo[] = [
  e(
    'primera-hoja',
    'fa-seedling',
    'La primera hoja',
    'Un deslizador, tres fórmulas con unidades y una gráfica: cómo empieza todo',
  ),
  e('guia', 'fa-chalkboard-user', 'Guía de clase', 'Cuadros de colores, fórmulas y un ejercicio para entregar', true),
  e(
    'circuito-nodos',
    'fa-circle-nodes',
    'Circuito por nodos',
    'Las ecuaciones de cada nodo, escritas y resueltas en la hoja',
  ),
  e(
    'circuito-mallas',
    'fa-border-all',
    'Circuito por mallas',
    'Dos pilas y tres resistencias, con su matriz y su solución',
  ),
  e(
    'circuito-alterna',
    'fa-wave-square',
    'Circuito resuelto en alterna',
    'Impedancias, fasores y ondas, como en el libro',
    true,
  ),
  e(
    'circuito-valores',
    'fa-pen',
    'Valores de un circuito',
    'Las maneras de escribir 4,7 kΩ, y cómo las entiende la hoja',
  ),
  e(
    'superpoderes',
    'fa-bolt',
    'Superpoderes',
    'Todo lo que se resuelve solo: derivadas, integrales, series, ecuaciones, matrices',
  ),
  e('lab-triangulos', 'fa-shapes', 'Triángulos', 'Tres datos y sale todo lo demás, con sus pasos'),
  e('lab-conicas', 'fa-circle-notch', 'Cónicas', 'De la ecuación a los focos, y el cono de donde salen'),
  e('lab-optica', 'fa-magnifying-glass', 'Lentes', 'Los rayos notables mientras se arrastra el objeto'),
  e('lab-ondas', 'fa-water', 'Interferencia', 'Dos fuentes en una cubeta de agua'),
  e('lab-termo', 'fa-temperature-half', 'Gases', 'Moléculas, émbolo y las leyes que salen de ahí'),
  e(
    'lab-periodica',
    'fa-table-cells-large',
    'Tabla periódica',
    'La ficha de cada elemento y las propiedades dibujadas',
  ),
  e('lab-gauss', 'fa-table-list', 'Gauss-Jordan', 'Un sistema resuelto fila a fila, en un tablero'),
  e('lab-regresion', 'fa-chart-line', 'Regresión', 'La recta sigue a los puntos que arrastras'),
  e('lab-incertidumbre', 'fa-plus-minus', 'Incertidumbre', 'Cuánto pone cada medida en la duda del resultado'),
  e('hojacalc', 'fa-table', 'Hoja de cálculo', 'Fórmulas, formatos, un gráfico y columnas que usa la hoja'),
  e('graficos', 'fa-chart-pie', 'Gráficos de datos', 'Cuatro gráficos enlazados a una tabla de notas'),
  e(
    'conjuntos',
    'fa-circle-half-stroke',
    'Conjuntos, lógica y Venn',
    'Uniones, intersecciones, el diagrama y un programa que decide',
  ),
  e('programas', 'fa-diagram-project', 'Programas', 'Series y métodos numéricos con bloques, paso a paso'),
  e('geogebra', 'fa-compass-drafting', 'GeoGebra en la hoja', 'Una construcción dentro de la hoja (necesita internet)'),
  e('newton', 'fa-apple-whole', 'Segunda ley de Newton', 'Un deslizador mueve F = m·a'),
  e('unidades', 'fa-ruler', 'Unidades mezcladas', 'Metros con pulgadas, atmósferas a kilopascales, caballos a vatios'),
  e('transformadas', 'fa-right-left', 'Transformadas y series', 'Laplace de ida y vuelta, Taylor y Fourier'),
  e('calculo', 'fa-infinity', 'Cálculo', 'Derivadas, integrales, límites y sumas en una columna'),
  e('lab-calculo', 'fa-chart-area', 'Estudio de una función', 'Cortes, asíntotas, máximos e inflexiones con sus pasos'),
  e('lab-electro', 'fa-magnet', 'Campo eléctrico', 'Cargas que se arrastran y líneas de campo que las siguen'),
  e(
    'lab-algebra',
    'fa-up-right-and-down-left-from-center',
    'La matriz que deforma',
    'Qué le hace una matriz a una casita del plano',
  ),
  e('lab-solar', 'fa-sun', 'Sistema solar', 'Las órbitas a escala y la tercera ley de Kepler'),
  e(
    'lab-fisica',
    'fa-baseball',
    'Tiro parabólico con y sin aire',
    'El mismo lanzamiento, comparado instante a instante',
  ),
  e('lab-aritmetica', 'fa-divide', 'Aritmética y álgebra', 'Divisores, factores primos y criterios de divisibilidad'),
  e('lab-combinatoria', 'fa-dice', 'Contar sin contar', 'Variaciones, permutaciones y combinaciones con su árbol'),
  e(
    'especiales',
    'fa-stairs',
    'Funciones especiales',
    'Escalón, piso, techo, combinaciones, Fibonacci y el número áureo',
  ),
  e('graficas', 'fa-chart-simple', 'Gráficas', 'Cuatro clases de curva: función, polar, paramétrica e implícita'),
  e('escalon', 'fa-arrow-up-right-dots', 'Escalón y funciones a trozos', 'Escalón, pulso y rampa, ladrillo a ladrillo'),
  e('notas', 'fa-graduation-cap', 'Las notas de un curso', 'Centro, dispersión, posición y tabla de frecuencias'),
  e('edo', 'fa-arrow-trend-up', 'Ecuaciones diferenciales', 'Ocho tipos, cada uno con su método paso a paso'),
  e('tabla', 'fa-list-ol', 'Tabla de valores', 'Una función, su derivada y su gráfica'),
  e('python', 'fa-code', 'Python en la hoja', 'Una celda con NumPy y SciPy cuyo resultado usan las fórmulas'),
  e('matrices', 'fa-border-none', 'Álgebra lineal', 'Determinante, inversa, un sistema y productos de vectores'),
  e('derivadas', 'fa-slash', 'Cálculo diferencial', 'Una función, su derivada y sus puntos críticos'),
  e('integrales', 'fa-fill-drip', 'Cálculo integral', 'Primitivas, el área bajo una parábola y una integral impropia'),
  e('descriptiva', 'fa-chart-column', 'Estadística descriptiva', 'Medidas de una fila de datos, histograma y ojiva'),
  e('probabilidad', 'fa-coins', 'Probabilidad', 'Diez monedas, la binomial y la campana de Gauss'),
  e('complejos', 'fa-compass', 'Números complejos', 'Cuentas con i, fasores y el plano de Argand'),
  e('columnas', 'fa-arrows-up-down-left-right', 'Vectores', 'Columnas, producto escalar, vectorial y un momento'),
  e('riemann', 'fa-chart-gantt', 'Sumas de Riemann', 'Rectángulos que se acercan a un área'),
  e('revolucion', 'fa-wine-glass', 'Sólidos de revolución', 'Una curva que gira y su volumen'),
  e(
    'despejar',
    'fa-arrow-right-arrow-left',
    'Despejar fórmulas',
    'Paso a paso, con datos, o para todas las letras a la vez',
  ),
  e('panel', 'fa-sliders', 'Panel de controles', 'Un tiro parabólico que se maneja con mandos'),
  e('rlc', 'fa-tower-broadcast', 'Circuito RLC en serie', 'La impedancia compleja y la resonancia'),
  e('figuras', 'fa-draw-polygon', 'Figuras', 'Formas, tramas, emojis y transformaciones'),
  e('resorte', 'fa-weight-hanging', 'Movimiento armónico simple', 'Un resorte, su periodo y su gráfica'),
  e('resolver', 'fa-equals', 'Resolver ecuaciones', 'Con → en una línea, o con todos los pasos'),
  e(
    'vectores-caminata',
    'fa-person-hiking',
    'Suma de vectores como en el libro: la caminata',
    '25,0 km a 45° al S del E y 40,0 km a 60,0° al N del E: punta con cola, componentes con su fila Σ, cuadrante, rumbo, ley del coseno y sensatez. 41,32 km a 24,24°, no 24,1°',
    true,
  ),
  e(
    'vectores-cruz-momento',
    'fa-cube',
    'Producto cruz y momento en el espacio',
    'En 3D, A×B = 12 k̂ con su paralelogramo y la mano derecha, y el momento de r = (1, 2, −1) m y F = (2, −3, 4) N, M = 5î − 6ĵ − 7k̂ N·m, con el determinante desarrollado',
    true,
  ),
  e(
    'vectores-plano-equilibrio',
    'fa-weight-hanging',
    'Plano inclinado y equilibrio: la caja y el semáforo',
    'La caja de 25 kg en un plano de 20° con μs = 0,45 SE QUEDA (f = 83,79 N ≤ 103,6 N), y el semáforo de 122 N: T₁ = 73,42 N y T₂ = 97,43 N, con los cinco pasos y Lamy',
    true,
  ),
  e(
    'vectores-rumbos',
    'fa-compass',
    'Rumbos y azimut: la cuadrilla de rescate',
    '170 km a 22° al N del E y 230 km a 48° al S del E: 329,5 km a 19,0° al S del E, azimut 109,0°, con los rumbos escritos como en el enunciado',
    true,
  ),
  ...COMENTADAS.map(({ id, nombre, icono, resumen }) => ({
    id,
    nombre,
    icono,
    resumen,
    materia: 'mates' as const,
    nuevo: true,
  })),
];
