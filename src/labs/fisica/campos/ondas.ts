/*
 * Describes the waves tab, whose fields change with the kind of wave chosen in onCaso. A standing
 * wave is set by string length, harmonic and speed; the other two kinds by wavelength, frequency
 * and direction. soloSi puts one shared condition on every field of a group, and the two
 * conditions are exact opposites, so one group shows at a time.
 */
import type { LabRegion } from '../../../regions/lab';
import type { PestanaLab } from '../../../regions/lab/tipos';
import { soloSi } from './solo-si';

const estacionaria = (lab: LabRegion): boolean => lab.val('onCaso') === 'estacionaria';

/**
 * soloSi writes its condition last, over any si that a field already has. A field needing a
 * condition of its own must therefore stand outside the groups, as onGraf does.
 */
export const ondas = {
  id: 'ondas',
  nombre: 'Ondas',
  ayuda:
    'La onda avanza, pero la materia no: cada partícula solo va y viene alrededor de su sitio. Sigue la partícula marcada.',
  busca:
    'onda transversal longitudinal viajera estacionaria cuerda armónicos nodos vientres cresta compresión rarefacción sonido',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  // rows and letters stand at fixed heights, whatever the wavelength
  iguales: false,
  xlab: 'x (m)',
  ylab: 'y (m)',
  campos: [
    {
      k: 'onCaso',
      rot: 'onda',
      tipo: 'sel',
      def: 'viajera',
      opciones: [
        ['viajera', 'viajera en una cuerda'],
        ['estacionaria', 'estacionaria'],
        ['longitudinal', 'longitudinal (sonido)'],
      ],
    },
    { k: 'onA', rot: 'amplitud A (m)', def: 0.2 },
    ...soloSi(
      (lab) => !estacionaria(lab),
      [
        { k: 'onLam', rot: 'longitud de onda λ (m)', def: 2 },
        { k: 'onF', rot: 'frecuencia f (Hz)', def: 0.5 },
        {
          k: 'onSen',
          rot: 'avanza hacia',
          tipo: 'sel',
          def: 'der',
          opciones: [
            ['der', 'la derecha'],
            ['izq', 'la izquierda'],
          ],
        },
      ],
    ),
    ...soloSi(estacionaria, [
      { k: 'onL', rot: 'longitud de la cuerda L (m)', def: 4 },
      { k: 'onN', rot: 'armónico n', def: 3, ayuda: '1 es el fundamental' },
      { k: 'onV', rot: 'rapidez de la onda v (m/s)', def: 2 },
    ]),
    {
      k: 'onGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 's',
      opciones: [
        ['s', 'desplazamiento s(x)'],
        ['rho', 'exceso de densidad'],
      ],
      // The choice between displacement and excess density is offered for the longitudinal wave
      // alone.
      si: (lab) => lab.val('onCaso') === 'longitudinal',
    },
  ],
} as const satisfies PestanaLab;
