/*
 * Declares the tab that draws a series RLC against frequency, with a marked frequency f4 that is
 * also a field. The curve chosen in g4 decides whether the comparison with other resistances is
 * offered.
 */
import type { PestanaLab } from '../../../regions/lab/tipos';

/**
 * With the defaults, f₀ = 1/(2π√(0,1 H · 10 µF)) ≈ 159 Hz, so the mark at 120 Hz starts below the
 * peak, and Q = √(L/C)/R = 100/20 = 5.
 */
export const resonancia = {
  id: 'resonancia',
  nombre: 'Resonancia y potencia',
  ayuda:
    'Un RLC en serie a todas las frecuencias. Arrastra el punto por la curva: en f₀ la bobina y el condensador se anulan. Cuanto menor es R, más alto y más estrecho es el pico.',
  busca: 'resonancia factor de calidad Q ancho de banda frecuencia de corte sintonizar radio selectividad curva',
  dibujo: 'plano',
  dibujoAntes: true,
  iguales: false,
  leyenda: true,
  campos: [
    { k: 'V4', rot: 'amplitud V₀ (V)', def: 10 },
    { k: 'R4', rot: 'R (Ω)', def: 20 },
    { k: 'L4', rot: 'L (H)', def: 0.1 },
    { k: 'C4', rot: 'C (µF)', def: 10 },
    { k: 'f4', rot: 'frecuencia marcada f (Hz)', def: 120 },
    {
      k: 'g4',
      rot: 'curva',
      tipo: 'sel',
      def: 'corriente',
      opciones: [
        ['corriente', 'corriente'],
        ['potencia', 'potencia'],
        ['impedancia', 'impedancia'],
        ['tensiones', 'tensiones en L y C'],
      ],
    },
    {
      k: 'mas4',
      rot: 'comparar con otras R',
      tipo: 'chk',
      def: 1,
      ayuda: 'La misma curva con la mitad y con el doble de la resistencia.',
      // With R = 20 the comparison adds the curves of 10 and 40 Ω.
      si: (lab) => lab.val('g4') !== 'tensiones',
    },
  ],
} as const satisfies PestanaLab;
