/*
 * Describes two tabs, the vertical throw and the projectile, which share their questions about
 * gravity, mass and air. alAire builds those shared fields with a key prefix, so each tab keeps
 * its own values. Neither tab asks for a duration.
 */
import type { CampoLab, PestanaLab } from '../../../regions/lab/tipos';

/** What both throws ask of the body and of the air; `p` begins the keys of a tab's fields. */
const alAire = <P extends string>(p: P) =>
  [
    { k: `${p}G`, rot: 'gravedad g (m/s²)', def: 9.8 },
    { k: `${p}M`, rot: 'masa m (kg)', def: 1 },
    {
      k: `${p}Aire`,
      rot: 'aire',
      tipo: 'sel',
      def: 'no',
      opciones: [
        ['no', 'sin aire'],
        ['si', 'con aire'],
      ],
    },
    {
      k: `${p}B`,
      rot: 'resistencia b (kg/s)',
      def: 0.1,
      ayuda: 'El aire frena con una fuerza −b·v, proporcional a la velocidad.',
      // The condition closes over the prefix: vB watches vAire, and pbB watches pbAire.
      si: (lab) => lab.val(`${p}Aire`) === 'si',
    },
  ] as const satisfies readonly CampoLab[];

/**
 * The prefix 'v' yields vG, vM, vAire and vB, so the tab's own keys must avoid these names. Up is
 * positive: with the defaults and no air, the body rises to 20 + 10²/(2·9.8) ≈ 25.1 m before it
 * falls.
 */
export const vertical = {
  id: 'vertical',
  nombre: 'Caída y tiro vertical',
  ayuda:
    'Se suelta o se lanza hacia arriba o hacia abajo (velocidad negativa). Las marcas se dejan a tiempos iguales; el movimiento acaba en el suelo.',
  busca: 'caída libre lanzamiento vertical gravedad velocidad terminal paracaídas resistencia del aire',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  xlab: '',
  ylab: 'y (m)',
  campos: [
    { k: 'vY0', rot: 'altura inicial y₀ (m)', def: 20 },
    { k: 'vV0', rot: 'velocidad inicial v₀ (m/s)', def: 10 },
    ...alAire('v'),
    {
      k: 'vGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'y',
      opciones: [
        ['y', 'altura y(t)'],
        ['v', 'velocidad v(t)'],
        ['a', 'aceleración a(t)'],
        ['E', 'energía'],
      ],
    },
  ],
} as const satisfies PestanaLab;

/**
 * The shared fields here become pbG, pbM, pbAire and pbB. With the defaults and no air, the range
 * is 20²·sin 90°/9.8 ≈ 40.8 m.
 */
export const parabolico = {
  id: 'parabolico',
  nombre: 'Tiro parabólico',
  ayuda:
    'Un proyectil desde el suelo o desde una altura, con su velocidad descompuesta en v_x y v_y. Con aire se compara con el vuelo que tendría sin él.',
  busca: 'proyectil lanzamiento oblicuo alcance altura máxima trayectoria parábola resistencia del aire',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  xlab: 'x (m)',
  ylab: 'y (m)',
  campos: [
    { k: 'pbV0', rot: 'velocidad inicial v₀ (m/s)', def: 20 },
    { k: 'pbTh', rot: 'ángulo θ (°)', def: 45 },
    { k: 'pbY0', rot: 'altura inicial y₀ (m)', def: 0 },
    ...alAire('pb'),
    {
      k: 'pbGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'tray',
      opciones: [
        ['tray', 'trayectoria'],
        ['xy', 'x(t) e y(t)'],
        ['v', 'velocidades vₓ y v_y'],
        ['E', 'energía'],
      ],
    },
  ],
} as const satisfies PestanaLab;
