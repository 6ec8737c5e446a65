/*
 * Declares the tab of a resistor, a coil and a capacitor on an alternating source, in series or in
 * parallel. The connection in con3 decides whether the resistance of the coil is asked for. The
 * button res3 has an id and no handler of its own here, so whoever answers the press has to know
 * that 'f' stands for it.
 */
import type { PestanaLab } from '../../../regions/lab/tipos';

/**
 * With the defaults, ωL ≈ 62,8 Ω and 1/(ωC) ≈ 31,8 Ω, so the reactance is 31 Ω and the series
 * impedance √(30² + 31²) ≈ 43,1 Ω: the coil prevails and the current lags.
 */
export const rlcac = {
  id: 'rlcac',
  nombre: 'RLC en alterna',
  ayuda:
    'Cada flecha (fasor) gira a la vez que la fuente, y su altura es el valor en ese instante. Las de R, L y C, una detrás de otra, suman la del total. La fuente es v(t) = V₀·sen ωt; las amplitudes son de pico.',
  busca:
    'alterna CA AC fasor fasores impedancia reactancia desfase factor de potencia triángulo de impedancias eficaz rms',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  alto: true,
  campos: [
    {
      k: 'con3',
      rot: 'conexión',
      tipo: 'sel',
      def: 'serie',
      opciones: [
        ['serie', 'en serie'],
        ['paralelo', 'en paralelo'],
      ],
    },
    {
      k: 'V3',
      rot: 'amplitud V₀ (V)',
      def: 10,
      ayuda: 'De pico. La eficaz es V₀/√2: los 230 V del enchufe son 325 V de pico.',
    },
    { k: 'f3', rot: 'frecuencia f (Hz)', def: 50 },
    { k: 'R3', rot: 'R (Ω)', def: 30 },
    { k: 'L3', rot: 'L (H)', def: 0.2 },
    { k: 'C3', rot: 'C (µF)', def: 100 },
    {
      k: 'RL3',
      rot: 'R de la bobina (Ω; vacío = 0)',
      ph: '0',
      ayuda: 'La del hilo de la bobina, en serie con ella.',
      // In series, the resistance of the wire would simply add to R.
      si: (lab) => lab.val('con3') === 'paralelo',
    },
    {
      k: 'g3',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'vi',
      opciones: [
        ['vi', 'v e i de la fuente'],
        ['partes', 'cada pieza'],
        ['potencia', 'potencia instantánea'],
      ],
    },
    {
      k: 'cad3',
      rot: 'fasores en cadena',
      tipo: 'chk',
      def: 1,
      ayuda: 'Los de R, L y C, uno detrás de otro: así se ve que suman el total. Sin marcar, todos salen del centro.',
    },
    {
      k: 'res3',
      rot: 'frecuencia',
      tipo: 'botones',
      sinRotulo: true,
      opciones: [['f', 'Llevar f a la resonancia', 'La frecuencia en la que la tensión y la corriente van a la par']],
    },
  ],
} as const satisfies PestanaLab;
