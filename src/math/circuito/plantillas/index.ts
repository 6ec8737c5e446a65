import { registra } from '../../../torv';
import type { Analisis, ModeloCircuito, P2, Tierra } from '../comun/tipos';
import { baja, cruza, entre, monta, sube, type Trazo } from './trazos';

export interface Plantilla {
  id: string;
  nombre: string;
  /** What it shows, for who opens it. */
  descripcion: string;
  trazos: readonly Trazo[];
  rieles: readonly P2[][];
  /** Where the ground hangs. */
  tierra: P2;
  /** The centres of the mesh currents to draw. */
  mallas?: readonly P2[];
  analisis?: Partial<Analisis>;
}

/** The lower rail, through the feet of the standing parts. */
const riel = (...xs: number[]): P2[][] =>
  xs.slice(1).map((x, i) => [
    [xs[i]!, 8],
    [x, 8],
  ]);
/** A piece of the upper one, where no part lies. */
const arriba = (x1: number, x2: number): P2[] => [
  [x1, 0],
  [x2, 0],
];
const CA: Partial<Analisis> = { modo: 'ca', w: '1000 rad/s' };

export const PLANTILLAS: readonly Plantilla[] = [
  {
    id: 'escuela',
    nombre: 'Pila, interruptor y resistencia',
    descripcion: 'el circuito más sencillo, con su amperímetro y su voltímetro. Abra y cierre el interruptor.',
    trazos: [
      sube(0, 'V', 'E_1', '9 V'),
      cruza(0, 8, 'SW', 'S1', 'cerrado'),
      baja(8, 'R', 'R_1', '100 Ω', { lado: -1 }),
      baja(14, 'Vm', 'V1', ''),
      cruza(8, 0, 'A', 'A1', '', { y: 8 }),
    ],
    rieles: [arriba(8, 14), ...riel(8, 14)],
    tierra: [0, 8],
  },
  {
    id: 'divisor',
    nombre: 'Divisor de tensión',
    descripcion: 'dos resistencias en serie se reparten la tensión de la fuente.',
    trazos: [sube(0, 'V', 'E_1', '12 V'), cruza(0, 8, 'R', 'R_1', '1 kΩ'), baja(8, 'R', 'R_2', '2 kΩ')],
    rieles: riel(0, 8),
    tierra: [0, 8],
  },
  {
    id: 'paralelo',
    nombre: 'Resistencias en paralelo',
    descripcion: 'tres resistencias con la misma tensión; la corriente se reparte entre ellas.',
    trazos: [
      sube(0, 'V', 'E_1', '12 V'),
      baja(6, 'R', 'R_1', '100 Ω'),
      baja(12, 'R', 'R_2', '200 Ω'),
      baja(18, 'R', 'R_3', '300 Ω'),
    ],
    rieles: [...riel(0, 6, 12, 18), ...[0, 6, 12].map((x) => arriba(x, x + 6))],
    tierra: [0, 8],
  },
  {
    id: 'mixto',
    nombre: 'Serie y paralelo',
    descripcion: 'una resistencia en serie con dos en paralelo: la resistencia equivalente sale en dos pasos.',
    trazos: [
      sube(0, 'V', 'E_1', '12 V'),
      cruza(0, 8, 'R', 'R_1', '100 Ω'),
      baja(8, 'R', 'R_2', '200 Ω'),
      baja(14, 'R', 'R_3', '300 Ω'),
    ],
    rieles: [...riel(0, 8, 14), arriba(8, 14)],
    tierra: [0, 8],
  },
  {
    id: 'dos-mallas',
    nombre: 'Dos mallas con dos fuentes',
    descripcion: 'el ejercicio clásico de corrientes de malla.',
    trazos: [
      sube(0, 'V', 'E_1', '10 V'),
      cruza(0, 8, 'R', 'R_1', '2 Ω'),
      baja(8, 'R', 'R_3', '4 Ω', { lado: -1 }),
      cruza(8, 16, 'R', 'R_2', '3 Ω'),
      sube(16, 'V', 'E_2', '5 V', { lado: -1 }),
    ],
    rieles: riel(0, 8, 16),
    tierra: [8, 8],
    mallas: [
      [4, 6],
      [12, 6],
    ],
  },
  {
    id: 'tres-nodos',
    nombre: 'Nodos con fuentes de corriente',
    descripcion: 'dos nodos y la tierra, para escribir las corrientes de cada nodo.',
    trazos: [
      sube(0, 'I', 'J_1', '2 A'),
      baja(6, 'R', 'R_1', '5 Ω', { lado: -1 }),
      cruza(6, 14, 'R', 'R_2', '10 Ω'),
      baja(14, 'R', 'R_3', '4 Ω', { lado: -1 }),
      sube(20, 'I', 'J_2', '1 A', { lado: -1 }),
    ],
    rieles: [...riel(0, 6, 14, 20), arriba(0, 6), arriba(14, 20)],
    tierra: [6, 8],
  },
  {
    id: 'supernodo',
    nombre: 'Supernodo',
    descripcion: 'una fuente de tensión entre dos nodos: juntos forman un supernodo.',
    trazos: [
      sube(0, 'I', 'J_1', '3 A'),
      baja(6, 'R', 'R_1', '4 Ω', { lado: -1 }),
      cruza(6, 14, 'V', 'E_1', '6 V'),
      baja(14, 'R', 'R_2', '8 Ω', { lado: -1 }),
    ],
    rieles: [...riel(0, 6, 14), arriba(0, 6)],
    tierra: [6, 8],
  },
  {
    id: 'puente',
    nombre: 'Puente de Wheatstone',
    descripcion: 'con R₁·R₄ = R₂·R₃ no pasa corriente por el amperímetro. Cambie R₄ y mire.',
    trazos: [
      sube(0, 'V', 'E_1', '10 V'),
      entre([8, 0], [8, 4], 'R', 'R_1', '100 Ω', { lado: -1 }),
      entre([8, 4], [8, 8], 'R', 'R_2', '200 Ω', { lado: -1 }),
      entre([16, 0], [16, 4], 'R', 'R_3', '300 Ω'),
      entre([16, 4], [16, 8], 'R', 'R_4', '500 Ω'),
      cruza(8, 16, 'A', 'A1', '', { y: 4 }),
    ],
    rieles: [arriba(0, 8), arriba(8, 16), ...riel(0, 8, 16)],
    tierra: [0, 8],
  },
  {
    id: 'rl',
    nombre: 'RL serie en alterna',
    descripcion: 'la corriente se atrasa respecto de la tensión.',
    trazos: [sube(0, 'sV', 'E_1', '10 V'), cruza(0, 8, 'R', 'R_1', '30 Ω'), baja(8, 'L', 'L_1', '40 mH')],
    rieles: riel(0, 8),
    tierra: [0, 8],
    analisis: CA,
  },
  {
    id: 'rlc',
    nombre: 'RLC serie en alterna',
    descripcion: 'resistencia, bobina y condensador en serie. Cambie ω y busque la resonancia, en 2000 rad/s.',
    trazos: [
      sube(0, 'sV', 'E_1', '10 V'),
      cruza(0, 8, 'R', 'R_1', '20 Ω'),
      cruza(8, 14, 'L', 'L_1', '25 mH'),
      baja(14, 'C', 'C_1', '10 µF'),
    ],
    rieles: riel(0, 14),
    tierra: [0, 8],
    analisis: CA,
  },
  {
    id: 'dos-mallas-ca',
    nombre: 'Dos mallas en alterna',
    descripcion: 'corrientes de malla con fasores e impedancias.',
    trazos: [
      sube(0, 'sV', 'E_1', '40∠30° V'),
      cruza(0, 8, 'Z', 'Z_1', '(4+3i) Ω'),
      baja(8, 'C', 'C_1', '200 µF', { lado: -1 }),
      cruza(8, 16, 'L', 'L_1', '6 mH'),
      baja(16, 'R', 'R_1', '8 Ω'),
    ],
    rieles: riel(0, 8, 16),
    tierra: [8, 8],
    mallas: [
      [4, 6],
      [12, 6],
    ],
    analisis: CA,
  },
  {
    id: 'dependiente',
    nombre: 'Fuente dependiente',
    descripcion: 'una fuente de corriente mandada por la corriente de R₁, como en un transistor.',
    trazos: [
      sube(0, 'V', 'E_1', '1 V'),
      cruza(0, 8, 'R', 'R_1', '10 kΩ'),
      baja(8, 'R', 'R_2', '1 kΩ', { lado: -1 }),
      baja(14, 'CCCS', 'J_1', '50', { control: 'p2', lado: -1 }),
      baja(20, 'R', 'R_3', '2 kΩ'),
    ],
    rieles: [...riel(0, 8, 14, 20), arriba(14, 20)],
    tierra: [8, 8],
  },
];

/** A circuit of its own, which whoever gets it may change. */
export function modeloDe(id: string): ModeloCircuito | null {
  const t = PLANTILLAS.find((x) => x.id === id);
  if (!t) return null;
  const tierra: Tierra = { id: 't1', p: t.tierra };
  return structuredClone({
    ...monta(t.trazos, t.rieles, [t.tierra]),
    tierras: [tierra],
    rotulos: [],
    corrientes: [],
    lazos: (t.mallas ?? []).map((c, i) => ({
      id: `m${i + 1}`,
      c,
      r: 1.2,
      texto: `I_${i + 1}`,
      sentido: 'horario' as const,
    })),
    textos: [],
    tensiones: [],
    analisis: { modo: 'cc', w: 'ω', convenio: 'pico', ...t.analisis } satisfies Analisis,
    vista: { paso: 24, resultados: true },
  });
}

/** Ready-made circuits to begin with. */
export const PlantillasCircuito = { PLANTILLAS, modeloDe };

declare module '../../../torv' {
  interface Modulos {
    PlantillasCircuito: typeof PlantillasCircuito;
  }
}
registra('PlantillasCircuito', PlantillasCircuito);
