/*
 * Describes the pendulum tab, which holds three set-ups in one: simple, double and coupled. Each
 * has its own group of fields and its own list of graphs, both picked by the value of peCaso. The
 * set-up selector, gravity and the graph selector stand outside the groups and are shared.
 */
import type { LabRegion } from '../../../regions/lab';
import type { CampoLab, Opcion, PestanaLab } from '../../../regions/lab/tipos';
import { soloSi } from './solo-si';

/**
 * These names are also the option values of peCaso and the keys of GRAF_PEN. The compiler asks for
 * a graph list when a name is added here, but not for an option in the selector.
 */
type Caso = 'simple' | 'doble' | 'acoplados';

/** What each set-up offers to plot. */
export const GRAF_PEN: Readonly<Record<Caso, readonly Opcion[]>> = {
  simple: [
    ['th', 'ángulo θ(t)'],
    ['w', 'velocidad angular ω(t)'],
    ['E', 'energías'],
    ['T', 'tensión'],
    ['fase', 'espacio de fases'],
    ['per', 'periodo y amplitud'],
  ],
  doble: [
    ['th', 'ángulos'],
    ['tray', 'trayectoria'],
    ['fase', 'espacio de fases'],
    ['E', 'energías'],
    ['sep', 'separación'],
  ],
  acoplados: [
    ['th', 'ángulos'],
    ['E', 'energía de cada uno'],
    ['modos', 'modos normales'],
  ],
};

/**
 * The cast checks nothing: val may return a text outside the three names, such as an empty one. No
 * group of fields would then match, and GRAF_PEN would give undefined.
 */
const casoDe = (lab: LabRegion): Caso => lab.val('peCaso') as Caso;

/** Fields that only one set-up has. */
const de = <const C extends readonly CampoLab[]>(caso: Caso, campos: C) =>
  soloSi((lab) => casoDe(lab) === caso, campos);

/**
 * Keys begin with pe, pd or pa according to the set-up, so similar quantities such as the lengths
 * peL, pdL1 and paL are separate fields. Switching set-up does not make one read another's value.
 * peG is the exception, one gravity for all three.
 */
export const pendulos = {
  id: 'pendulos',
  nombre: 'Péndulos',
  ayuda:
    'El péndulo simple sin la aproximación de los ángulos pequeños, el doble, que es caótico, y dos unidos por un resorte, que se pasan la energía.',
  busca: 'péndulo simple doble acoplados caos pulsaciones modos normales periodo tensión',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  xlab: 'x (m)',
  ylab: 'y (m)',
  campos: [
    {
      k: 'peCaso',
      rot: 'montaje',
      tipo: 'sel',
      def: 'simple',
      opciones: [
        ['simple', 'péndulo simple'],
        ['doble', 'péndulo doble'],
        ['acoplados', 'dos acoplados'],
      ],
    },
    ...de('simple', [
      { k: 'peL', rot: 'longitud L (m)', def: 1 },
      { k: 'peTh', rot: 'ángulo inicial θ₀ (°)', def: 30 },
      { k: 'peW', rot: 'ω inicial (rad/s)', def: 0 },
      { k: 'peM', rot: 'masa m (kg)', def: 1 },
      { k: 'peTf', rot: 'duración (s)', def: 10 },
      {
        k: 'peFan',
        rot: 'fantasma (sin θ ≈ θ)',
        deVista: true,
        tipo: 'sel',
        def: 'si',
        ayuda: 'El mismo péndulo con la fórmula de los ángulos pequeños',
        opciones: [
          ['si', 'se ve'],
          ['no', 'no se ve'],
        ],
      },
    ]),
    ...de('doble', [
      { k: 'pdM1', rot: 'masa de arriba m₁ (kg)', def: 1 },
      { k: 'pdM2', rot: 'masa de abajo m₂ (kg)', def: 1 },
      { k: 'pdL1', rot: 'varilla L₁ (m)', def: 1 },
      { k: 'pdL2', rot: 'varilla L₂ (m)', def: 1 },
      { k: 'pdTh1', rot: 'ángulo θ₁ (°)', def: 120 },
      { k: 'pdTh2', rot: 'ángulo θ₂ (°)', def: 0, ayuda: 'También desde la vertical' },
      { k: 'pdW1', rot: 'ω₁ inicial (rad/s)', def: 0 },
      { k: 'pdW2', rot: 'ω₂ inicial (rad/s)', def: 0 },
      { k: 'pdTf', rot: 'duración (s)', def: 20 },
      {
        k: 'pdGem',
        rot: 'gemelo',
        tipo: 'sel',
        def: 'si',
        opciones: [
          ['si', 'uno 0,001° distinto'],
          ['no', 'sin gemelo'],
        ],
      },
    ]),
    ...de('acoplados', [
      { k: 'paM', rot: 'masa de cada uno (kg)', def: 1 },
      { k: 'paL', rot: 'longitud L (m)', def: 1 },
      { k: 'paK', rot: 'constante k (N/m)', def: 2 },
      { k: 'paLk', rot: 'resorte a l del techo (m)', def: 0.5 },
      { k: 'paTh1', rot: 'ángulo θ₁ (°)', def: 15 },
      { k: 'paTh2', rot: 'ángulo θ₂ (°)', def: 0 },
      { k: 'paW1', rot: 'ω₁ inicial (rad/s)', def: 0 },
      { k: 'paW2', rot: 'ω₂ inicial (rad/s)', def: 0 },
      { k: 'paTf', rot: 'duración (s)', def: 60 },
    ]),
    { k: 'peG', rot: 'gravedad g (m/s²)', def: 9.8 },
    {
      k: 'peGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'th',
      opciones: GRAF_PEN.simple,
      // Offers the graphs of the current set-up, and those of the simple one when peCaso holds no
      // known name. The default 'th' opens each of the three lists, so it is valid in any set-up;
      // others are not, as 'T' exists for the simple pendulum alone.
      opcionesDin: (lab) => GRAF_PEN[casoDe(lab)] ?? GRAF_PEN.simple,
    },
  ],
} as const satisfies PestanaLab;
