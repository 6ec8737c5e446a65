import type { LabRegion } from '../../../regions/lab';
import type { CampoLab, Opcion, PestanaLab } from '../../../regions/lab/tipos';
import { soloSi } from './solo-si';

type Caso = 'rueda' | 'braquistocrona' | 'tautocrona';

/** What each case offers to plot; the first one where another was chosen that it lacks. */
export const GRAF_CIC = {
  rueda: [
    ['tray', 'trayectoria y(x)'],
    ['v', 'rapidez'],
    ['xy', 'x(t) e y(t)'],
  ],
  braquistocrona: [
    ['v', 'rapideces'],
    ['y', 'alturas'],
  ],
  tautocrona: [
    ['s', 'distancia al fondo'],
    ['y', 'alturas'],
  ],
} as const satisfies Record<Caso, readonly Opcion[]>;

const casoDe = (lab: LabRegion): Caso => lab.val('ciCaso') as Caso;

const de = <const C extends readonly CampoLab[]>(caso: Caso, campos: C) =>
  soloSi((lab) => casoDe(lab) === caso, campos);

export const cicloide = {
  id: 'cicloide',
  nombre: 'Cicloide',
  ayuda:
    'La curva que dibuja un punto de una rueda, y sus dos sorpresas: es el camino más rápido para caer (braquistócrona) y el cuenco en el que todas las bolas llegan a la vez (tautócrona).',
  busca: 'rueda rodar sin deslizar trocoide braquistócrona tautócrona isócrona curva más rápida descenso',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  xlab: 'x (m)',
  ylab: 'y (m)',
  campos: [
    {
      k: 'ciCaso',
      rot: 'caso',
      tipo: 'sel',
      def: 'rueda',
      opciones: [
        ['rueda', 'una rueda'],
        ['braquistocrona', 'braquistócrona'],
        ['tautocrona', 'tautócrona'],
      ],
    },
    ...de('rueda', [
      { k: 'ciR', rot: 'radio de la rueda R (m)', def: 0.5 },
      {
        k: 'ciD',
        rot: 'del centro al punto d (m)',
        def: 0.5,
        ayuda: 'd = R: un punto del borde. Mayor que R: la pestaña de una rueda de tren',
      },
      { k: 'ciV', rot: 'velocidad del centro v (m/s)', def: 1 },
      { k: 'ciTf', rot: 'duración (s)', def: 6.5 },
    ]),
    ...de('braquistocrona', [
      { k: 'brX', rot: 'de A a B en horizontal x_B (m)', def: 3 },
      { k: 'brH', rot: 'desnivel h (m)', def: 1 },
    ]),
    ...de('tautocrona', [
      { k: 'taR', rot: 'radio generador r (m)', def: 0.5 },
      {
        k: 'taH',
        rot: 'alturas de salida (m)',
        tipo: 'lista',
        def: '1; 0.6; 0.2',
        ayuda: 'Sobre el fondo; de una a seis',
      },
    ]),
    { k: 'ciG', rot: 'gravedad g (m/s²)', def: 9.8, si: (lab) => casoDe(lab) !== 'rueda' },
    {
      k: 'ciGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'tray',
      opciones: GRAF_CIC.rueda,
      opcionesDin: (lab) => GRAF_CIC[casoDe(lab)] ?? GRAF_CIC.rueda,
    },
  ],
} as const satisfies PestanaLab;
