import type { PestanaLab } from '../../../regions/lab/tipos';

export const circular = {
  id: 'circular',
  nombre: 'Circular',
  ayuda:
    'Un móvil da vueltas con rapidez constante (MCU) o con aceleración angular constante (MCUV). La velocidad es tangente; la aceleración centrípeta apunta al centro.',
  busca: 'mcu mcuv velocidad angular periodo frecuencia rpm aceleración centrípeta tangencial fuerza centrípeta',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  xlab: 'x (m)',
  ylab: 'y (m)',
  campos: [
    {
      k: 'cCaso',
      rot: 'movimiento',
      tipo: 'sel',
      def: 'mcu',
      opciones: [
        ['mcu', 'uniforme (MCU)'],
        ['mcuv', 'acelerado (MCUV)'],
      ],
    },
    { k: 'cR', rot: 'radio R (m)', def: 2 },
    {
      k: 'cW',
      rot: 'velocidad angular ω (rad/s)',
      def: 1.5,
      ayuda: 'También con su unidad: 30 rpm',
      rotDin: (lab) => (lab.val('cCaso') === 'mcuv' ? 'ω inicial (rad/s)' : 'velocidad angular ω (rad/s)'),
    },
    { k: 'cAl', rot: 'aceleración angular α (rad/s²)', def: 0.4, si: (lab) => lab.val('cCaso') === 'mcuv' },
    { k: 'cTh', rot: 'ángulo inicial θ₀ (°)', def: 0 },
    { k: 'cM', rot: 'masa m (kg)', def: 0.5 },
    { k: 'cTf', rot: 'duración (s)', def: 10 },
    {
      k: 'cGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'th',
      opciones: [
        ['th', 'ángulo θ(t)'],
        ['w', 'velocidad angular ω(t)'],
        ['xy', 'proyecciones'],
        ['a', 'aceleraciones'],
        ['E', 'energía cinética'],
      ],
    },
  ],
} as const satisfies PestanaLab;
