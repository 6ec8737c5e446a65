import type { PestanaLab } from '../../../regions/lab/tipos';

export const doppler = {
  id: 'doppler',
  nombre: 'Doppler',
  ayuda:
    'Una fuente que se mueve aprieta sus ondas por delante y las separa por detrás. El observador oye lo que le llega, con el retraso que trae. Pon la fuente más rápida que el sonido y verás el cono de Mach.',
  busca: 'efecto doppler sonido ambulancia sirena frecuencia aparente frentes de onda cono de mach supersónico',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  xlab: 'x (m)',
  ylab: 'y (m)',
  campos: [
    { k: 'dC', rot: 'rapidez del sonido c (m/s)', def: 340 },
    { k: 'dF', rot: 'frecuencia de la fuente f (Hz)', def: 4 },
    { k: 'dVs', rot: 'v_s de la fuente (m/s)', def: 170 },
    { k: 'dVo', rot: 'v_o del observador (m/s)', def: 0 },
    { k: 'dXs', rot: 'la fuente sale de x (m)', def: 0 },
    { k: 'dXo', rot: 'el observador, de x (m)', def: 340 },
    { k: 'dYo', rot: 'y del observador (m)', def: 60, ayuda: 'La fuente va por y = 0' },
    { k: 'dTf', rot: 'duración (s)', def: 4 },
    {
      k: 'dGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'f',
      opciones: [
        ['f', 'frecuencia que oye'],
        ['senal', 'señal que oye'],
      ],
    },
  ],
} as const satisfies PestanaLab;
