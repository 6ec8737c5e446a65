/*
 * Builds the sheets that show the tools: spreadsheet, linked charts, programs, GeoGebra, control
 * panels and drawn figures. Small helpers turn plain numbers and tuples into the records those
 * regions need, and the entries of HERRAMIENTAS place them at fixed coordinates. Regions depend on
 * one another by name: a chart finds its spreadsheet by id, sheet and range, and formulas use the
 * names of controls and of linked ranges. Such a name has to be changed in all the places that use
 * it.
 */
import type { RegionRecord } from '../../../core/documento/tipos';
import { recalcula } from '../../../math/hojacalc/formulas/recalcula';
import { HojaCalc } from '../../../math/hojacalc/libro';
import { ProgramaEjemplos } from '../../../math/programa/ejemplos';
import type { Hojas } from '../tipos';
import { cabeza, columna, f, fx, grafica, gris, hoja } from './piezas';

/** A heading for sheets whose first region begins high. */
const alta = (titulo: string, parrafo: string): RegionRecord => ({ ...cabeza(titulo, parrafo), y: 30, w: 680 });

/**
 * Tags a value by its JavaScript type: 3.8 becomes ['n', 3.8] and '10A' becomes ['s', '10A'].
 * Formula cells have another shape and are written out where they are needed.
 */
const celda = (v: string | number): unknown[] => [typeof v === 'number' ? 'n' : 's', v];
/**
 * Wraps a single sheet in a workbook, validates it and then recalculates it, in that order, since
 * recalcula needs a valid book. One title row is the default; a sheet that gives its own titulos
 * replaces it, because it is spread afterwards. The "!" assumes that the literals written here
 * pass validation.
 */
const libro = (hoja: object) => recalcula(HojaCalc.valida({ hojas: [{ titulos: 1, ...hoja }] })!);

/**
 * Free fall from 0 to 1 s. With the title row the data fills A1:C12, and the linked ranges and the
 * chart of the spreadsheet sheet have those row numbers written in, so a different number of rows
 * means editing them as well.
 */
function caida() {
  const filas = Array.from({ length: 11 }, (_, i) => {
    // Dividing the index avoids the error that adding 0,1 repeatedly would build up: the fourth
    // row is 0.3 and not 0.30000000000000004.
    const t = i / 10;
    // Rounding to four decimals removes floating-point noise, and Number turns the text back into
    // a number so that celda tags it as one. The formula refers to row i + 2, because spreadsheet
    // rows start at 1 and the first holds the titles: i = 3 gives t = 0,3, y = 0,441 and 9.8*A5.
    // The formula cell starts with null in place of a result, and libro recalculates the book.
    return [...[t, Number((4.9 * t * t).toFixed(4))].map(celda), ['f', null, null, `9.8*A${i + 2}`]];
  });
  // These keys are "row,column" counted from 0, unlike the A1 style of the formulas. For i = 0
  // they are "1,1" and "1,2", the cells B2 and C2, so the title row and the time column keep their
  // default format. flatMap is needed because a row yields two entries.
  const fmt = Object.fromEntries(
    filas.flatMap((_, i) => [
      [`${i + 1},1`, { nf: 'num', d: 3 }],
      [`${i + 1},2`, { nf: 'num', d: 2 }],
    ]),
  );
  const nombre = (n: string): object => ({ n, b: 1, c: '#1f3a8a' });
  // The titles must come first in celdas, since the formulas, the formats and the linked ranges
  // all count on the data starting in the second row.
  return libro({
    nombre: 'Caída',
    celdas: [['t (s)', 'y (m)', 'v (m/s)'].map(celda), ...filas],
    fmt,
    nombresCol: { 0: nombre('tiempo'), 1: nombre('posición'), 2: nombre('velocidad') },
  });
}

/**
 * Titles and four courses, which fill A1:D5. The charts of this table name their ranges by hand,
 * so a new course or subject is not drawn until those ranges grow.
 */
const NOTAS = [
  ['curso', 'Física', 'Química', 'Matemáticas'],
  ['10A', 3.8, 3.5, 4.1],
  ['10B', 4.2, 3.9, 3.6],
  ['11A', 3.5, 4.4, 3.9],
  ['11B', 4.6, 4.0, 4.3],
];

type Cuatro = readonly [x: number, y: number, w: number, h: number];
/**
 * Ties a chart to the marks table. The source and the sheet name are fixed and must equal the id
 * and the nombre given to the spreadsheet in graficos. The range picks what is drawn: A1:B5 leaves
 * a single subject, and B1:D5 drops the column of course names, which the box plot does without.
 */
const deNotas = ([x, y, w, h]: Cuatro, rango: string, tipo: string, titulo: string): RegionRecord => ({
  type: 'grafico',
  x,
  y,
  w,
  h,
  fuente: 'hc_notas',
  hoja: 'Notas',
  rango,
  tipo,
  titulo,
});

/** A program of the catalogue, with the values that it is tried with. */
function programa(titulo: string, x: number, y: number): RegionRecord[] {
  // The title has to match the catalogue character for character, including the prime sign in y′.
  const hallado = ProgramaEjemplos.find((e) => e.titulo === titulo);
  // An unknown title gives no region at all, so the sheet still opens, only without that card.
  if (!hallado) return [];
  // The catalogue is shared, so the sheet gets a deep copy: editing the program or its test values
  // there must not alter the original. A program without test values gets an empty object.
  const { prog, prueba = {} } = structuredClone({ prog: hallado.prog, prueba: hallado.prueba });
  return [{ type: 'programa', x, y, prog, prueba, verTraza: true }];
}

/**
 * The tuple is the starting value, minimum, maximum and step, so [20, 1, 60, 1] starts at 20 and
 * moves by ones between 1 and 60. The name is the variable that the sheet's formulas use. It is a
 * slider unless clase says otherwise, as with the 'numero' of the RLC sheet.
 */
const control = (
  name: string,
  etiqueta: string,
  [valor, min, max, paso]: readonly [number, number, number, number],
  unidad: string,
  clase = 'deslizador',
): object => ({ clase, name, etiqueta, valor, min, max, paso, unidad });

/**
 * The position is fixed just below the heading, so a sheet has room for one panel made this way.
 * Its width decides where the formulas beside it can begin: 48 + 360 = 408 for the projectile,
 * whose column starts at 430.
 */
const panel = (titulo: string, w: number, items: object[]): RegionRecord => ({
  type: 'controles',
  x: 48,
  y: 190,
  w,
  titulo,
  columnas: 1,
  items,
});

type Punto = readonly [number, number];
/**
 * A closed shape filled with its own line colour. The extra properties are spread last so that
 * they can replace these defaults, which is how the shaft of the arrow becomes an open line, with
 * cerrado false and relleno null.
 */
const poli = (pts: Punto[], c: string, mas: object): object => ({
  t: 'poli',
  pts,
  cerrado: true,
  c,
  g: 2,
  d: 'solida',
  a: 1,
  relleno: c,
  ...mas,
});

export const HERRAMIENTAS: Hojas = {
  // The links publish the two data columns as t and y, and the formula for g reads them: 2·4,9/1²
  // = 9,8, the value used to make the data. The names leave out the title row, while the chart's
  // range A1:B12 includes it.
  hojacalc: () =>
    hoja(
      'Hoja de cálculo · caída libre',
      alta(
        'Una hoja de cálculo dentro de la hoja',
        'Las celdas se escriben como en cualquiera: =9,8*A2 es una fórmula. La fila 1 guarda los títulos y se queda arriba; las columnas tienen nombre y los números, formato. Las columnas t e y están enlazadas: la fórmula de la derecha las usa, y la gráfica se dibuja de nuevo al cambiar un valor. El botón derecho inserta, borra, ordena, da formato y hace gráficos.',
      ),
      {
        type: 'hojacalc',
        id: 'hc_plantilla',
        x: 48,
        y: 200,
        w: 560,
        h: 330,
        libro: caida(),
        activa: 0,
        enlaces: [
          { nombre: 't', rango: 'Caída!A2:A12', unidad: 's' },
          { nombre: 'y', rango: 'Caída!B2:B12', unidad: 'm' },
        ],
      },
      {
        type: 'grafico',
        x: 48,
        y: 550,
        w: 560,
        h: 330,
        fuente: 'hc_plantilla',
        hoja: 'Caída',
        rango: 'A1:B12',
        tipo: 'dispersion',
        tendencia: 'cuadratica',
        titulo: 'Caída libre: posición contra tiempo',
      },
      f(630, 220, 'g := {2*\\max(y)}/{\\max(t)^2}'),
      f(630, 290, 'g ='),
    ),

  // The four charts form a grid under the table: 48 + 360 plus a gap of 12 gives the second column
  // at 420, and its right edge, 740, lines up with that of the table. They are linked by source
  // and range, so they hold no copy of the marks.
  graficos: () =>
    hoja(
      'Gráficos de datos',
      alta(
        'Gráficos que siguen a sus datos',
        'Elige celdas, con Ctrl si no están juntas, y pulsa «gráfico»: dispersión, líneas, área, columnas, barras, circular, anillo, histograma, radar, burbujas o caja. Quedan enlazados: cambia una nota y cambian. ▶ los dibuja dato a dato.',
      ),
      {
        type: 'hojacalc',
        id: 'hc_notas',
        x: 48,
        y: 150,
        w: 692,
        h: 316,
        libro: libro({ nombre: 'Notas', celdas: NOTAS.map((fila) => fila.map(celda)) }),
        activa: 0,
      },
      deNotas([48, 490, 360, 226], 'A1:D5', 'columnas', 'Promedio por curso'),
      deNotas([420, 490, 320, 226], 'A1:B5', 'columnas', 'Física'),
      deNotas([48, 726, 360, 226], 'A1:D5', 'radar', 'Perfil de cada materia'),
      deNotas([420, 726, 320, 226], 'B1:D5', 'caja', 'Dispersión de las notas'),
    ),

  // The formula between the cards uses the function that the first program defines, and its result
  // should be close to sin(π/6) = 0,5. The name senMaclaurin must therefore agree with the one in
  // the catalogue.
  programas: () =>
    hoja(
      'Programas: series y métodos numéricos',
      alta(
        'Programas con ciclos y condicionales',
        'Cada tarjeta es un paso. Cambia el valor de prueba y mira la traza, que ▶ repite, y la tabla de cada ciclo. La función que hace un programa se usa en la hoja. Hay más en su botón «ejemplos»: Taylor, Fourier y Gibbs, el péndulo con RK4…',
      ),
      programa('sen x por su serie de Maclaurin', 48, 200),
      f(48, 660, 'senMaclaurin({\\pi}/{6}) ='),
      programa('Euler contra Runge-Kutta 4 (y′ = y)', 48, 730),
    ),

  // The heading is raised by alta, so the 520-high window can start at 180 and end at 700.
  geogebra: () =>
    hoja(
      'GeoGebra en la hoja',
      alta(
        'GeoGebra dentro de la hoja',
        'Construye como siempre: escribe f(x) = x^2 en la barra de entrada o usa las herramientas. El botón derecho sobre un objeto abre sus propiedades. La construcción se guarda con la hoja, y su imagen sale en el PDF. Necesita internet.',
      ),
      { type: 'geogebra', x: 48, y: 180, w: 720, h: 520, fuente: 'app', app: 'classic' },
    ),

  // The controls define v_0, ang and g, and the buttons act on them by name. At the starting
  // values v_x and v_y are both about 14,14 m/s, the flight lasts 2,88 s, the range is 40,8 m and
  // the height 10,2 m, which fits the view. X, Y and G are copies without units, because the
  // curve's parameter has none and mixing the two would not add up. The key panel does not hide
  // the helper of the same name that is called inside.
  panel: () =>
    hoja(
      'Panel de controles',
      cabeza(
        'Un panel de mandos',
        'Un solo panel define varias variables. Mueve un mando y se recalcula toda la hoja.',
      ),
      panel('Tiro parabólico', 360, [
        control('v_0', 'Rapidez inicial', [20, 1, 60, 1], 'm/s'),
        control('ang', 'Ángulo', [45, 5, 85, 1], 'deg'),
        {
          clase: 'lista',
          name: 'g',
          etiqueta: 'Astro',
          valor: '9.81',
          unidad: 'm/s^2',
          opciones: '9.81=Tierra; 1.62=Luna; 3.71=Marte; 24.79=Júpiter',
        },
        {
          clase: 'boton',
          etiqueta: 'Ángulo de alcance máximo (45°)',
          accion: 'poner',
          destino: 'ang',
          valorAccion: '45',
        },
        { clase: 'boton', etiqueta: 'Reiniciar', accion: 'reiniciar' },
      ]),
      columna(
        430,
        200,
        60,
        'v_x := v_0*\\cos(ang) =',
        'v_y := v_0*sen(ang) =',
        't_vuelo := {2*v_y}/{g} =',
        'alcance := v_x*t_vuelo =',
        'altura := {v_y^2}/{2*g} =',
      ),
      f(48, 540, 'X := valor(v_x)'),
      f(220, 540, 'Y := valor(v_y)'),
      f(390, 540, 'G := valor(g)'),
      grafica(
        [48, 600, 700, 300],
        [-2, 60, -2, 20],
        [
          {
            tipo: 'param',
            expr: 'X*t',
            expr2: 'Y*t - G*t^2/2',
            variable: 't',
            t0: 0,
            t1: 6,
            n: 300,
            label: 'trayectoria',
            grosor: 2.4,
          },
        ],
        { titulo: 'Trayectoria', leyenda: true, rejilla: true },
      ),
      gris(
        48,
        930,
        'La trayectoria se dibuja con números sin unidades, porque el parámetro t no las tiene: X, Y y G copian los valores con valor(…).',
      ),
    ),

  // With the starting values om ≈ 377 rad/s, X_L ≈ 56,5 Ω and X_C ≈ 53,1 Ω, so |Z| ≈ 30,2 Ω and
  // the phase is about 6,7°. Resonance is near 58,1 Hz, so the sheet opens close to it. The names
  // Lb, Cp and Res must not be shortened, for the reason given in the note at the foot.
  rlc: () =>
    hoja(
      'Circuito RLC en serie',
      cabeza(
        'RLC en serie',
        'La impedancia es un número complejo, Z = R + j(X<sub>L</sub> − X<sub>C</sub>). Mueve la frecuencia y busca la resonancia.',
      ),
      panel('Circuito', 340, [
        control('frec', 'Frecuencia', [60, 10, 400, 5], 'Hz'),
        control('Res', 'Resistencia', [30, 1, 200, 1], 'ohm'),
        control('Lb', 'Inductancia', [0.15, 0.01, 2, 0.01], 'H', 'numero'),
        control('Cp', 'Capacitancia', [50, 1, 500, 1], 'uF', 'numero'),
      ]),
      f(410, 200, 'om := 2*\\pi*frec ='),
      f(410, 256, 'X_L := om*Lb = "ohm"'),
      f(410, 312, 'X_C := {1}/{om*Cp} = "ohm"'),
      f(410, 380, 'Z := Res + (X_L - X_C)*i ='),
      f(410, 440, '\\left|Z\\right| ='),
      f(410, 496, 'arg(Z) = "deg"'),
      gris(
        48,
        480,
        'En la resonancia X<sub>L</sub> = X<sub>C</sub>, la fase es cero y |Z| baja hasta la resistencia. La inductancia, la capacitancia y la resistencia se llaman Lb, Cp y Res porque «L» es también el símbolo del litro, «C» el del culombio y «R» la constante de los gases.',
        340,
      ),
    ),

  // At the start om = √(20/0,5) ≈ 6,32 rad/s and Per ≈ 0,99 s, so the graph shows about four
  // periods. It reads the variables through valor, which removes their units, since x on the axis
  // is a bare number. The view goes to ±0,6 because the amplitude control stops at 0,5. The random
  // button finds its control by the name kres.
  resorte: () =>
    hoja(
      'Movimiento armónico simple',
      cabeza(
        'Movimiento armónico simple',
        'Una masa cuelga de un resorte. Mueve los mandos y mira cómo cambian el periodo y la gráfica.',
      ),
      panel('El resorte', 390, [
        control('masa', 'Masa', [0.5, 0.1, 5, 0.1], 'kg'),
        control('kres', 'Constante del resorte', [20, 1, 100, 1], 'N/m'),
        control('A_0', 'Amplitud', [0.1, 0.01, 0.5, 0.01], 'm'),
        { clase: 'boton', etiqueta: 'Constante al azar', accion: 'azar', destino: 'kres' },
      ]),
      columna(
        470,
        200,
        60,
        'om := \\sqrt{{kres}/{masa}} =',
        'Per := 2\\pi*om^-1 =',
        'frec := {1}/{Per} = "Hz"',
        'E := 0.5*kres*A_0^2 =',
        'v_max := A_0*om =',
      ),
      grafica([48, 520, 700, 300], [0, 4, -0.6, 0.6], [fx('valor(A_0)*cos(valor(om)*x)', { label: 'x(t)' })], {
        titulo: 'Elongación en el tiempo',
        leyenda: true,
        rejilla: true,
        xlab: 't (s)',
        ylab: 'x (m)',
      }),
      gris(
        48,
        840,
        'El periodo no depende de la amplitud: mueve A₀ y «Per» se queda quieto. Eso es lo que hace armónico al movimiento. Las variables no se llaman T, A ni m porque son también símbolos de unidades.',
      ),
    ),

  // The arrow is two shapes: an open line that ends at x = 630 and a filled triangle whose base is
  // at 625. The overlap of 5 hides the joint, so the two have to be moved together.
  figuras: () =>
    hoja(
      'Figuras',
      cabeza(
        'Dibujar figuras',
        'Abre el panel Instrumentos, a la derecha, elige una figura y arrastra sobre la hoja; con Mayús salen regulares. Al tocar una figura hecha se abren su borde, su relleno, su grosor y su trama.',
      ),
      {
        type: 'dibujo',
        x: 60,
        y: 230,
        trazos: [
          poli(
            [
              [10, 10],
              [150, 10],
              [150, 95],
              [10, 95],
            ],
            'acento',
            { tex: 'rayado', ra: 0.4 },
          ),
          {
            t: 'elipse',
            o: [260, 52],
            rx: 80,
            ry: 42,
            c: 'ok',
            g: 2,
            relleno: 'ok',
            tex: 'malla',
            ra: 0.35,
            d: 'trazos',
            a: 1,
          },
          poli(
            [
              [430, 10],
              [480, 95],
              [380, 95],
            ],
            'cobre',
            { g: 2.5, tex: 'puntos', ra: 0.4 },
          ),
          poli(
            [
              [520, 55],
              [630, 55],
            ],
            'malo',
            { g: 2.5, cerrado: false, relleno: null },
          ),
          poli(
            [
              [645, 55],
              [625, 46],
              [625, 64],
            ],
            'malo',
            { g: 2.5, ra: 1 },
          ),
          { t: 'emoji', ch: '⚛️', o: [60, 150], s: 56 },
          { t: 'emoji', ch: '🧲', o: [140, 150], s: 56, xf: { rot: -25, sx: 1, sy: 1 } },
          { t: 'emoji', ch: '🌎', o: [220, 150], s: 56 },
          poli(
            [
              [300, 125],
              [340, 125],
              [340, 175],
              [300, 175],
            ],
            'acento',
            { ra: 0.3, xf: { rot: 30, sx: -1.2, sy: 1 } },
          ),
        ],
      },
      gris(
        60,
        440,
        'Hay treinta figuras y sólidos, del polígono regular al engranaje, y más de cuatrocientos emojis ordenados para la clase. Una figura tocada se arrastra; sus asas la escalan y la giran, y ↔ ↕ la reflejan. La regla, el transportador, las escuadras y el compás siguen ahí.',
        660,
      ),
    ),
};
