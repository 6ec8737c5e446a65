/*
 * Declares the tab of the filters. The list of networks comes from Filtros.REDES, so a network
 * added there appears in the selector under its group. The chosen network in red5 decides through
 * usa which components are asked for, and whether the source and the load have a resistance. The
 * graph chosen in g5 decides whether the shape of the signal is asked for; its frequency and
 * amplitude stay on view with any graph.
 */
import { type ClaveFiltro, Filtros } from '../../../math/circuito/filtros';
import type { LabRegion } from '../../../regions/lab';
import type { Grupo, PestanaLab } from '../../../regions/lab/tipos';

/** The networks by their groups, for the selector. */
const REDES = Object.entries(Filtros.REDES);
/**
 * The Set keeps the first appearance of each group, so groups and the networks within them follow
 * the order of REDES, even where the networks of a group are not next to each other.
 */
const GRUPOS: readonly Grupo[] = [...new Set(REDES.map(([, red]) => red.grupo))].map((rot) => ({
  rot,
  opciones: REDES.filter(([, red]) => red.grupo === rot).map(([id, { nombre }]) => [id, nombre] as const),
}));

type Lab = Pick<LabRegion, 'val'>;
/**
 * An id that REDES does not know uses nothing, so the fields of the components hide instead of
 * failing.
 */
const usa =
  (k: ClaveFiltro) =>
  (lab: Lab): boolean =>
    Filtros.REDES[lab.val('red5')]?.usa.includes(k) ?? false;
/**
 * Any network but 'sallen' counts as passive, a new one included.
 */
const pasivo = (lab: Lab): boolean => lab.val('red5') !== 'sallen';
const enTiempo = (lab: Lab): boolean => lab.val('g5') === 'senal';

export const filtros = {
  id: 'filtros',
  nombre: 'Filtros',
  ayuda:
    'Lo que un filtro deja pasar a cada frecuencia (diagrama de Bode). Arrastra el punto para elegir la frecuencia de la señal, y mira en «gráfica» qué sale.',
  busca:
    'filtro pasa bajos pasa altos pasa banda rechaza banda bode decibelios corte función de transferencia Sallen-Key doble T',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  iguales: false,
  leyenda: true,
  campos: [
    { k: 'red5', rot: 'red', tipo: 'sel', def: 'rcLP', grupos: GRUPOS },
    { k: 'R5', rot: 'R (Ω)', def: 100, si: usa('R') },
    { k: 'L5', rot: 'L (H)', def: 0.01, si: usa('L') },
    { k: 'C5', rot: 'C (µF)', def: 1, si: usa('C') },
    {
      k: 'K5',
      rot: 'ganancia K',
      def: 1.6,
      ayuda: 'K = 1 + R_b/R_a. Con 1,586 la curva es la más plana.',
      si: usa('K'),
    },
    { k: 'Rs5', rot: 'R de la fuente (Ω)', def: 0, ayuda: '0 es una fuente ideal.', si: pasivo },
    { k: 'RL5', rot: 'R de la carga (Ω)', ph: 'sin carga', ayuda: 'Vacío: sin carga.', si: pasivo },
    {
      k: 'g5',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'ganancia',
      opciones: [
        ['ganancia', 'ganancia (Bode)'],
        ['fase', 'fase (Bode)'],
        ['senal', 'señal que entra y que sale'],
      ],
    },
    { k: 'fs5', rot: 'frecuencia de la señal (Hz)', def: 3000 },
    {
      k: 'forma5',
      rot: 'señal',
      tipo: 'sel',
      def: 'seno',
      opciones: [
        ['seno', 'seno'],
        ['cuadrada', 'cuadrada'],
      ],
      si: enTiempo,
    },
    { k: 'A5', rot: 'amplitud (V)', def: 1 },
  ],
} as const satisfies PestanaLab;
