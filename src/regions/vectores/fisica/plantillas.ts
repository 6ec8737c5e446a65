import type { P2 } from '../../../kits/plano/tipos';
import type { PlantillaFisica } from '../../../math/fisica/fuerzas/plantillas';
import type { Fisica } from '../../../math/fisica/fuerzas/tipos';
import type { Vista } from '../../../math/vectores/base/modelo';
import { COLOR } from './colores';

export interface FuerzaPlantilla {
  nombre: string;
  /** Of a known force. */
  valor?: string;
  /** Its modulus is looked for; `dir` is its direction in degrees. */
  incognita?: true;
  dir?: number;
  /** At the origin when absent; null: wherever the scene puts it. */
  desde?: P2 | null;
  color: string;
}

export interface PlantillaDeFisica {
  plantilla: PlantillaFisica;
  nombre: string;
  icono: string;
  titulo: string;
  fuerzas: readonly FuerzaPlantilla[];
  fisica: Omit<Fisica, 'plantilla' | 'vista' | 'iman'>;
  vista: Partial<Vista>;
}

const ventana = (xmin: number, xmax: number, ymin: number, ymax: number, unidadEje = ''): Partial<Vista> => ({
  ...{ xmin, xmax, ymin, ymax, unidadEje, ejes: true, rejilla: true },
});

/** Of scenes whose forces have a scale of their own: there the axes measure nothing. */
const SIN_EJES: Partial<Vista> = { unidadEje: '', ejes: false, rejilla: false };

/** What mechanics lessons begin with. */
export const PLANTILLAS: readonly PlantillaDeFisica[] = [
  {
    plantilla: 'semaforo',
    nombre: 'Semáforo colgado de dos cables',
    icono: 'traffic-light',
    titulo: 'Un peso y dos cables: sus tensiones se calculan para que haya equilibrio',
    fuerzas: [
      { nombre: 'w_1', valor: '[0; -122] N', color: COLOR.w },
      { nombre: 'T_1', incognita: true, dir: 143, color: COLOR.T },
      { nombre: 'T_2', incognita: true, dir: 53, color: COLOR.T2 },
    ],
    fisica: {},
    vista: ventana(-120, 120, -140, 140, 'N'),
  },
  {
    plantilla: 'nudo',
    nombre: 'Nudo de tres cuerdas',
    icono: 'circle-nodes',
    titulo: 'Un cuerpo cuelga de un nudo que sostienen dos cuerdas',
    fuerzas: [
      { nombre: 'T_3', valor: '[0; -200] N', color: COLOR.w },
      { nombre: 'T_1', incognita: true, dir: 150, color: COLOR.T },
      { nombre: 'T_2', incognita: true, dir: 45, color: COLOR.T2 },
    ],
    fisica: {},
    vista: ventana(-200, 200, -300, 210, 'N'),
  },
  {
    plantilla: 'libre',
    nombre: 'Fuerzas en un punto',
    icono: 'asterisk',
    titulo: 'Una fuerza conocida y dos que la equilibran, sin dibujo detrás',
    fuerzas: [
      { nombre: 'F_1', valor: '80 N∠210°', color: COLOR.w },
      { nombre: 'F_2', incognita: true, dir: 0, color: COLOR.T },
      { nombre: 'F_3', incognita: true, dir: 90, color: COLOR.T2 },
    ],
    fisica: {},
    vista: ventana(-90, 90, -60, 60, 'N'),
  },
  {
    plantilla: 'piso',
    nombre: 'Bloque en el piso, con rozamiento',
    icono: 'box',
    titulo: 'Un bloque de 10 kg del que se tira: ¿se queda o resbala?',
    fuerzas: [
      { nombre: 'w_1', valor: '[0; -98] N', color: COLOR.w },
      { nombre: 'F_1', valor: '40 N∠0°', color: COLOR.F },
    ],
    fisica: { mu: { s: 0.5, k: 0.4 } },
    vista: { ...ventana(-6, 6, -4.5, 4.5), ...SIN_EJES },
  },
  {
    plantilla: 'plano',
    nombre: 'Plano inclinado, con rozamiento',
    icono: 'mound',
    titulo: 'Un bloque de 25 kg en una rampa: arrastre la punta de la rampa para inclinarla',
    fuerzas: [{ nombre: 'w_1', valor: '[0; -245] N', color: COLOR.w }],
    fisica: { theta: 20, ejes: true, mu: { s: 0.45, k: 0.3 } },
    vista: { ...ventana(-9.4, 4.6, -5, 5), ...SIN_EJES },
  },
  {
    plantilla: 'barra',
    nombre: 'Barra con pivote (momentos)',
    icono: 'scale-balanced',
    titulo: 'Dos pesos en una barra: qué momento hace cada uno, con su brazo',
    fuerzas: [
      { nombre: 'w_1', valor: '[0; -300] N', desde: [-2, 0], color: COLOR.w },
      { nombre: 'w_2', valor: '[0; -200] N', desde: [3, 0], color: COLOR.T },
    ],
    fisica: { pivote: [0, 0], barra: [-3, 4], unidadPos: 'm' },
    vista: ventana(-4, 5, -4, 2.5, 'm'),
  },
  {
    plantilla: 'bote',
    nombre: 'Bote que cruza un río',
    icono: 'ship',
    titulo: 'La velocidad del bote en el agua y la del agua: la que lleva respecto a tierra',
    fuerzas: [
      { nombre: 'v_ba', valor: '[0; 4] m/s', color: COLOR.w },
      { nombre: 'v_at', valor: '[3; 0] m/s', desde: null, color: COLOR.T },
    ],
    fisica: { ancho: 6 },
    vista: ventana(-3, 8, -1, 7.5, 'm/s'),
  },
  {
    plantilla: 'cadena',
    nombre: 'Dos planos con polea',
    icono: 'mountain',
    titulo: 'Un bloque de 10 kg y otro de 5 kg atados por encima de una cumbre: ¿se mueven?',
    fuerzas: [
      { nombre: 'w_1', valor: '[0; -98] N', color: COLOR.w },
      { nombre: 'w_2', valor: '[0; -49] N', color: COLOR.w },
    ],
    fisica: { theta: 53, theta2: 37, mu: { s: 0.2, k: 0.15 } },
    vista: SIN_EJES,
  },
  {
    plantilla: 'polea',
    nombre: 'Plano con polea y masa que cuelga',
    icono: 'anchor',
    titulo: 'Un bloque de 5 kg en una rampa y otro de 3 kg que cuelga de la misma cuerda',
    fuerzas: [
      { nombre: 'w_1', valor: '[0; -49] N', color: COLOR.w },
      { nombre: 'w_2', valor: '[0; -29,4] N', color: COLOR.w },
    ],
    fisica: { theta: 30, mu: { s: 0.2, k: 0.15 } },
    vista: SIN_EJES,
  },
];
