/*
 * Describes the tab for motion along a straight line, at constant velocity or constant
 * acceleration. The choice in rCaso relabels the velocity field and shows or hides the two fields
 * that need an acceleration.
 */
import type { PestanaLab } from '../../../regions/lab/tipos';

export const rectilineo = {
  id: 'rectilineo',
  nombre: 'Rectilíneo',
  ayuda:
    'Un móvil en línea recta, con velocidad constante (MRU) o aceleración constante (MRUA). Pulsa ▶: deja una marca cada vez que pasa el mismo tiempo.',
  busca: 'mru mrua cinemática velocidad aceleración frenado posición cinta',
  dibujo: 'plano',
  dibujoAntes: true,
  bajo: true,
  grafica: true,
  xlab: 'x (m)',
  ylab: '',
  campos: [
    {
      k: 'rCaso',
      rot: 'movimiento',
      tipo: 'sel',
      def: 'mrua',
      opciones: [
        ['mru', 'uniforme (MRU)'],
        ['mrua', 'acelerado (MRUA)'],
      ],
    },
    { k: 'rX0', rot: 'posición inicial x₀ (m)', def: 0 },
    {
      k: 'rV',
      rot: 'velocidad (m/s)',
      def: 2,
      // One key serves both motions, so a typed velocity survives the switch and just its label
      // changes.
      rotDin: (lab) => (lab.val('rCaso') === 'mrua' ? 'velocidad inicial v₀ (m/s)' : 'velocidad v (m/s)'),
    },
    { k: 'rA', rot: 'aceleración a (m/s²)', def: 1.5, si: (lab) => lab.val('rCaso') === 'mrua' },
    { k: 'rM', rot: 'masa m (kg)', def: 2 },
    { k: 'rTf', rot: 'duración (s)', def: 6 },
    {
      k: 'rParo',
      rot: 'si llega a v = 0',
      tipo: 'sel',
      def: 'sigue',
      opciones: [
        ['sigue', 'da la vuelta y sigue'],
        ['queda', 'se queda parado'],
      ],
      // A constant velocity never falls to zero on the way. An accelerated one can: from 2 m/s at
      // −1.5 m/s² it gets there after 2/1.5 ≈ 1.33 s.
      si: (lab) => lab.val('rCaso') === 'mrua',
    },
    {
      k: 'rGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'x',
      opciones: [
        ['x', 'posición x(t)'],
        ['v', 'velocidad v(t)'],
        ['a', 'aceleración a(t)'],
        ['E', 'energía y trabajo'],
      ],
    },
  ],
} as const satisfies PestanaLab;
