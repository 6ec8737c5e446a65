/*
 * Describes the oscillator tab: one mass and spring, shown in four set-ups chosen in oCuadro.
 * Mass, spring constant, starting state and duration are asked in all of them, while damper, force
 * and gravity appear according to the set-up. The conditions read the current field texts.
 */
import type { LabRegion } from '../../../regions/lab';
import type { PestanaLab } from '../../../regions/lab/tipos';

/** Damping and a force act where they can be seen. */
const conAmortiguador = (lab: LabRegion): boolean => ['colg', 'amor'].includes(lab.val('oCuadro'));

/**
 * With the default mass and spring the natural frequency is √(20/0.5) ≈ 6.32 rad/s, so the default
 * driving frequency of 5 lies a little below resonance.
 */
export const oscilador = {
  id: 'oscilador',
  nombre: 'Oscilador',
  ayuda:
    'Una masa y un resorte: el movimiento armónico simple como la sombra de un giro, colgado o sobre una mesa; y con amortiguador y una fuerza que lo empuja, hasta la resonancia.',
  busca: 'resorte muelle movimiento armónico simple mas ley de hooke amortiguado forzado resonancia fase',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  xlab: 'x (m)',
  ylab: '',
  campos: [
    {
      k: 'oCuadro',
      rot: 'montaje',
      tipo: 'sel',
      def: 'circ',
      opciones: [
        ['circ', 'círculo de referencia'],
        ['mesa', 'resorte en una mesa'],
        ['colg', 'resorte colgado'],
        ['amor', 'con amortiguador'],
      ],
    },
    { k: 'oM', rot: 'masa m (kg)', def: 0.5 },
    { k: 'oK', rot: 'constante k (N/m)', def: 20 },
    { k: 'oX0', rot: 'posición inicial x₀ (m)', def: 0.1, ayuda: 'Desde el equilibrio' },
    { k: 'oV0', rot: 'velocidad inicial v₀ (m/s)', def: 0 },
    { k: 'oB', rot: 'amortiguamiento b (kg/s)', def: 0.2, si: conAmortiguador },
    { k: 'oF0', rot: 'fuerza externa F₀ (N)', def: 0, si: conAmortiguador },
    {
      k: 'oWf',
      rot: 'su frecuencia ω_f (rad/s)',
      def: 5,
      // Hides the frequency while there is no force. The raw text is tested, not a parsed number,
      // so half-typed input cannot throw: an empty field, '0' and '0,00' hide it, '0.5' shows it.
      si: (lab) => conAmortiguador(lab) && !/^[\s0.,]*$/.test(lab.val('oF0')),
    },
    { k: 'oG', rot: 'gravedad g (m/s²)', def: 9.8, si: (lab) => lab.val('oCuadro') === 'colg' },
    { k: 'oTf', rot: 'duración (s)', def: 6 },
    {
      k: 'oGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'x',
      opciones: [
        ['x', 'posición'],
        ['v', 'velocidad'],
        ['a', 'aceleración'],
        ['E', 'energías'],
        ['fase', 'espacio de fases'],
        ['res', 'curva de resonancia'],
      ],
    },
  ],
} as const satisfies PestanaLab;
