/*
 * Declares the tab in which a capacitor or a coil is connected to a battery or discharged. The
 * field circ decides between C1 and L1, so one of the two shows at a time, and g1 decides whether
 * the tangent is offered. The conditions read other fields by their keys, so renaming a key means
 * changing them too.
 */
import type { PestanaLab } from '../../../regions/lab/tipos';

/**
 * With the defaults, τ = 1000 Ω · 470 µF = 0,47 s.
 */
export const rcrl = {
  id: 'rcrl',
  nombre: 'RC y RL',
  ayuda:
    'Un condensador o una bobina que se conecta a una pila, o que se descarga. Arrastra el anillo de la gráfica para parar en un instante y leerlo; ▶ sigue desde ahí.',
  busca:
    'carga descarga condensador bobina constante de tiempo tau exponencial transitorio régimen transitorio capacitor',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  campos: [
    {
      k: 'circ',
      rot: 'circuito',
      tipo: 'sel',
      def: 'rc',
      opciones: [
        ['rc', 'RC (condensador)'],
        ['rl', 'RL (bobina)'],
      ],
    },
    {
      k: 'acc1',
      rot: 'en t = 0',
      tipo: 'sel',
      def: 'cargar',
      opciones: [
        ['cargar', 'se conecta la pila'],
        ['descargar', 'se quita la pila: descarga'],
      ],
    },
    {
      k: 'V1',
      rot: 'tensión V (V)',
      def: 12,
      ayuda: 'La de la pila. En la descarga, la que había antes de quitarla.',
    },
    { k: 'R1', rot: 'R (Ω)', def: 1000 },
    { k: 'C1', rot: 'C (µF)', def: 470, si: (lab) => lab.val('circ') !== 'rl' },
    { k: 'L1', rot: 'L (H)', def: 0.5, si: (lab) => lab.val('circ') === 'rl' },
    {
      k: 'g1',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'tension',
      opciones: [
        ['tension', 'tensiones'],
        ['corriente', 'corriente'],
        ['energia', 'energías'],
      ],
    },
    {
      k: 'tau',
      rot: 'τ en la gráfica',
      tipo: 'chk',
      def: 1,
      ayuda: 'La tangente en el origen corta el valor final justo en t = τ.',
      // A stored energy goes with the square of a voltage or a current, so its tangent at the
      // origin does not meet the final value at τ.
      si: (lab) => lab.val('g1') !== 'energia',
    },
  ],
} as const satisfies PestanaLab;
