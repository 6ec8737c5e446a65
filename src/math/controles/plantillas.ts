/*
 * Holds ready-made sets of regions on physics topics: a panel of controls, a hint, formulas that
 * use the controls by name and, in most, a plot. Small builders fill in the fixed fields of each
 * kind of region, with positions counted from the panel's corner at 0, 0. `regionesDePlantilla`
 * calls the chosen template and shifts its regions to the wanted point. Names are what links the
 * parts, so renaming a control means changing the formulas and curve expressions that mention it.
 */
import type { RegionRecord } from '../../core/documento/tipos';

/** A prepared set of regions around a panel. */
export interface Plantilla {
  id: string;
  nombre: string;
  resumen: string;
  icono: string;
  /** What the panel is expected to take; what stands below makes room when it is taller. */
  altoPanel: number;
  /** New ones at each call, from the panel's corner. */
  regiones(): RegionRecord[];
}

/**
 * Takes the columns from 0 to 360; hints start at 370 and end at 750, which is also the width of
 * the wide plots.
 */
const panel = (titulo: string, items: object[]): RegionRecord => ({
  type: 'controles',
  x: 0,
  y: 0,
  w: 360,
  titulo,
  columnas: 1,
  items,
});
/**
 * The text is set in as HTML without escaping, since hints carry bold and subscript tags; a
 * literal less-than sign has to be written as an entity.
 */
const pista = (html: string): RegionRecord => ({
  type: 'text',
  x: 370,
  y: 0,
  w: 380,
  caja: 'libre',
  html: `<p><span class="torv-c-muted">${html}</span></p>`,
});
const formula = (x: number, y: number, latex: string): RegionRecord => ({ type: 'math', x, y, latex });

/**
 * Spread first in each trace, so that the keys written after it win: `curva` replaces `expr`,
 * `ahora` replaces `marcador` and `datos`. Spreading it last would blank them.
 */
const TRAZO = { expr: '', color: null, style: 'solid', alpha: 1, marcador: 'ninguno', visible: true, n: 0, datos: '' };
const curva = (expr: string, label: string): object => ({
  ...TRAZO,
  tipo: 'fx',
  expr,
  variable: 'x',
  label,
  grosor: 2.2,
});
/**
 * `P` is a matrix that the template itself must define: one row with the current time and the
 * current height or elongation.
 */
const ahora = (): object => ({
  ...TRAZO,
  tipo: 'puntos',
  variable: 'x',
  label: 'ahora',
  grosor: 2,
  marcador: 'circle',
  datos: 'P',
});

type Ventana = [x0: number, x1: number, y0: number, y1: number];

/**
 * The window has to hold what the controls can reach, as its limits are fixed numbers: heights up
 * to 100 in 110, amplitudes up to 0.5 in 0.6 and up to 2 in 2.5.
 */
function grafica(
  caja: { x: number; y: number; w: number; h: number },
  [x0, x1, y0, y1]: Ventana,
  [titulo, xlab, ylab]: [string, string, string],
  traces: object[],
  leyenda = true,
): RegionRecord {
  const opts = { titulo, leyenda, rejilla: true, xlab, ylab };
  return { type: 'plot', ...caja, traces, view: { x0, x1, y0, y1, auto: false }, opts };
}

const tiempo = (max: number, alFinal: string): object => ({
  clase: 'tiempo',
  name: 't',
  etiqueta: 'Tiempo',
  valor: 0,
  min: 0,
  max,
  paso: 0.02,
  unidad: 's',
  velocidad: 1,
  alFinal,
});
/**
 * The tuple begins with the starting value, not the minimum: `[45, 1, 100, 1]` starts at 45 and
 * runs from 1 to 100 in steps of 1.
 */
const deslizador = (
  name: string,
  etiqueta: string,
  [valor, min, max, paso]: [number, number, number, number],
  unidad = '',
): object => ({ clase: 'deslizador', name, etiqueta, valor, min, max, paso, unidad });

/**
 * Each entry holds a function instead of a list because button actions change controls in place:
 * with shared objects, a change in one panel would also show in the next one made from the same
 * template.
 */
export const PLANTILLAS: readonly Plantilla[] = [
  {
    id: 'caida',
    nombre: 'Caída libre',
    resumen: 'Una piedra que cae en cuatro planetas',
    icono: 'fa-solid fa-arrow-down',
    altoPanel: 300,
    // From 45 m on Earth the stone lands at √(2·45/9.81) ≈ 3.03 s, within the 6 s of the clock.
    // The curve repeats the formula of `y` with `x` as the time, so the two must be changed
    // together.
    regiones: () => [
      panel('Caída libre', [
        {
          clase: 'opciones',
          name: 'g',
          etiqueta: 'Planeta',
          opciones: '9.81=Tierra; 1.62=Luna; 3.71=Marte; 24.79=Júpiter',
          valor: '9.81',
          unidad: 'm/s^2',
          estilo: 'segmentado',
        },
        deslizador('h_0', 'Altura inicial', [45, 1, 100, 1], 'm'),
        tiempo(6, 'parar'),
      ]),
      pista(
        'Pulsa <b>▶</b>: t corre y todo se recalcula. La piedra toca el suelo en <b>t<sub>s</sub></b>; después y sale negativa (ya estaría bajo tierra). Cambia de planeta y vuelve a empezar.',
      ),
      formula(0, 320, String.raw`y\coloneq h_0-\frac{g\cdot t^{2}}{2}=`),
      formula(0, 384, String.raw`v\coloneq g\cdot t=\mathrm{m/s}`),
      formula(370, 320, String.raw`t_{s}\coloneq\sqrt{\frac{2\cdot h_0}{g}}=`),
      formula(
        370,
        400,
        String.raw`P\coloneq\begin{bmatrix}\operatorname{valor}\left(t\right)\\ \operatorname{valor}\left(y\right)\end{bmatrix}^{T}`,
      ),
      grafica(
        { x: 0, y: 470, w: 750, h: 300 },
        [0, 6, -10, 110],
        ['Altura en el tiempo', 't (s)', 'y (m)'],
        [curva('valor(h_0) - valor(g)*x^2/2', 'y(t)'), ahora()],
      ),
    ],
  },
  {
    id: 'oscilador',
    nombre: 'Oscilador',
    resumen: 'Amplitud, frecuencia y fase de un movimiento armónico',
    icono: 'fa-solid fa-wave-square',
    altoPanel: 380,
    // At ω = 2 rad/s the period is π ≈ 3.14 s, so the 10 s window shows about three. The curve
    // restates the formula of `x_t` with `x` in place of `t`; if they differ, the moving point
    // leaves the curve.
    regiones: () => [
      panel('Oscilador', [
        deslizador('A_0', 'Amplitud', [0.2, 0.01, 0.5, 0.01], 'm'),
        deslizador('ω', 'Frecuencia angular', [2, 0.5, 10, 0.1], 'rad/s'),
        {
          clase: 'perilla',
          name: 'φ_0',
          etiqueta: 'Fase inicial',
          valor: 0,
          unidad: 'deg',
          giro: 'vuelta',
          min: 0,
          paso: 1,
          marcas: 12,
        },
        tiempo(10, 'bucle'),
      ]),
      pista(
        'Gira la <b>perilla</b>: la fase corre la curva sin cambiar su forma. Con fase 90° el movimiento empieza en el centro, yendo hacia abajo. El periodo no depende de la amplitud.',
      ),
      formula(0, 400, String.raw`x_{t}\coloneq A_0\cdot\cos\left(\omega\cdot t+\varphi_0\right)=`),
      formula(
        0,
        464,
        String.raw`v_{t}\coloneq-A_0\cdot\omega\cdot\operatorname{sen}\left(\omega\cdot t+\varphi_0\right)=\mathrm{m/s}`,
      ),
      formula(0, 534, String.raw`Per\coloneq\frac{2\pi}{\omega}=\mathrm{s}`),
      formula(
        370,
        534,
        String.raw`P\coloneq\begin{bmatrix}\operatorname{valor}\left(t\right)\\ \operatorname{valor}\left(x_{t}\right)\end{bmatrix}^{T}`,
      ),
      grafica(
        { x: 0, y: 610, w: 750, h: 280 },
        [0, 10, -0.6, 0.6],
        ['Elongación en el tiempo', 't (s)', 'x (m)'],
        [curva('valor(A_0)*cos(valor(ω)*x + φ_0)', 'x(t)'), ahora()],
      ),
    ],
  },
  {
    id: 'onda',
    nombre: 'Onda viajera',
    resumen: 'Una cuerda que se mueve: longitud, frecuencia y velocidad',
    icono: 'fa-solid fa-water',
    altoPanel: 340,
    // Here `x` is position and the time enters the curve through `valor(t)`, so the whole rope
    // moves and no point is drawn. With 2 m and 0.5 Hz the wave runs at 1 m/s and covers 2 m in
    // its 2 s period. The 20 s of the clock hold a whole number of periods for each frequency on
    // the 0.1 grid (0.1 Hz gives 2, 0.5 Hz gives 10), so the wave at the end matches the one at
    // the start; another maximum could break that.
    regiones: () => [
      panel('Onda viajera', [
        deslizador('A_0', 'Amplitud', [1, 0.1, 2, 0.1], 'm'),
        deslizador('lam', 'Longitud de onda', [2, 0.5, 5, 0.1], 'm'),
        deslizador('f_0', 'Frecuencia', [0.5, 0.1, 2, 0.1], 'Hz'),
        tiempo(20, 'bucle'),
      ]),
      pista(
        'Pulsa <b>▶</b> y sigue una cresta: en un periodo avanza exactamente una longitud de onda. La distancia <b>d</b> es lo que ha recorrido la onda desde t = 0.',
      ),
      formula(0, 360, String.raw`v_{p}\coloneq lam\cdot f_0=\mathrm{m/s}`),
      formula(0, 430, String.raw`Per\coloneq\frac{1}{f_0}=\mathrm{s}`),
      formula(0, 510, String.raw`d\coloneq v_{p}\cdot t=`),
      grafica(
        { x: 0, y: 580, w: 750, h: 280 },
        [0, 10, -2.5, 2.5],
        ['La cuerda en cada instante', 'x (m)', 'y (m)'],
        [curva('valor(A_0)*sin(2*pi*(x/valor(lam) - valor(f_0)*valor(t)))', 'y(x, t)')],
      ),
    ],
  },
  {
    id: 'velocidad',
    nombre: 'Velocidad',
    resumen: 'Un vector que se arrastra: componentes, módulo y ángulo',
    icono: 'fa-solid fa-arrow-trend-up',
    altoPanel: 300,
    // The starting vector (3, 4) has length 5 and an angle of about 53.13°. The plot spans the
    // same -10 to 10 as the pad, so the arrow fits wherever it is dragged. `atan2` takes `v_y`
    // first; swapped, the angle would be measured from the y axis.
    regiones: () => [
      panel('Velocidad', [
        {
          clase: 'pad',
          name: 'v_x',
          name2: 'v_y',
          etiqueta: 'Vector velocidad',
          valor: 3,
          valor2: 4,
          xmin: -10,
          xmax: 10,
          ymin: -10,
          ymax: 10,
          paso: 0.5,
          unidad: 'm/s',
          rejilla: true,
          flecha: true,
        },
      ]),
      pista(
        'El módulo es la hipotenusa (Pitágoras) y el ángulo se mide desde el eje x positivo, en sentido antihorario. <b>atan2</b> acierta el cuadrante; arctan(v<sub>y</sub>/v<sub>x</sub>) no.',
      ),
      formula(
        0,
        320,
        String.raw`V\coloneq\begin{bmatrix}\operatorname{valor}\left(v_x\right)\\ \operatorname{valor}\left(v_y\right)\end{bmatrix}`,
      ),
      formula(0, 410, String.raw`v_{m}\coloneq\sqrt{v_x^{2}+v_y^{2}}=`),
      formula(0, 480, String.raw`ang\coloneq\operatorname{atan2}\left(v_y,v_x\right)=\mathrm{deg}`),
      grafica(
        { x: 390, y: 400, w: 360, h: 320 },
        [-10, 10, -10, 10],
        ['El vector', 'v_x (m/s)', 'v_y (m/s)'],
        [{ ...TRAZO, tipo: 'vector', variable: 'x', label: 'v', grosor: 2.4, datos: 'V' }],
        false,
      ),
    ],
  },
  {
    id: 'luz',
    nombre: 'Luz',
    resumen: 'Color, frecuencia y energía del fotón, también dentro del agua',
    icono: 'fa-regular fa-lightbulb',
    altoPanel: 190,
    // 550 nm gives about 545 THz and 2.25 eV; at n = 1.33 the wavelength drops to about 414 nm.
    // `f` divides by the wavelength in vacuum, so the index does not touch it. Neither `c` nor `h`
    // is defined by these regions: the sheet has to know them as constants.
    regiones: () => [
      panel('Luz', [
        { clase: 'onda', name: 'lam', etiqueta: 'Longitud de onda', valor: 550, min: 380, max: 780, paso: 1 },
        deslizador('n_i', 'Índice de refracción', [1.33, 1, 2.5, 0.01]),
      ]),
      formula(0, 200, String.raw`f\coloneq\frac{c}{lam}=\mathrm{THz}`),
      formula(0, 290, String.raw`E_{f}\coloneq h\cdot f=\mathrm{eV}`),
      formula(0, 380, String.raw`v_{m}\coloneq\frac{c}{n_i}=\mathrm{km/s}`),
      formula(0, 470, String.raw`lam_{m}\coloneq\frac{lam}{n_i}=\mathrm{nm}`),
      pista(
        'Al entrar en el agua (n = 1,33) la luz va más despacio y su longitud de onda se acorta, pero la frecuencia —y con ella el color y la energía del fotón— no cambia. El violeta lleva más energía que el rojo.',
      ),
    ],
  },
];

/** The regions of a template, with its panel at a point; none for one that is not there. */
export const regionesDePlantilla = (id: string, x: number, y: number): RegionRecord[] =>
  (PLANTILLAS.find((p) => p.id === id)?.regiones() ?? []).map((r) => ({ ...r, x: r.x! + x, y: r.y! + y }));
