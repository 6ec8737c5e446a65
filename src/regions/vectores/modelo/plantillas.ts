import type { Vista } from '../../../math/vectores/base/modelo';

export interface Plantilla {
  id: string;
  nombre: string;
  /** `base`: the letter that its name is made of. */
  vectores: { base: string; valor: string; desde?: [number, number]; color?: string }[];
  vista: Partial<Vista>;
}

const ventana = (xmin: number, xmax: number, ymin: number, ymax: number): Partial<Vista> => ({
  xmin,
  xmax,
  ymin,
  ymax,
});

/** What lessons begin with. */
export const PLANTILLAS: readonly Plantilla[] = [
  {
    id: 'componentes',
    nombre: 'Un vector y sus componentes',
    vectores: [{ base: 'v', valor: '[4, 3]', desde: [0, 0] }],
    vista: ventana(-2, 7, -1.5, 4.5),
  },
  {
    id: 'suma',
    nombre: 'Dos vectores para sumar',
    vectores: [
      { base: 'a', valor: '[4, 1]' },
      { base: 'b', valor: '[1, 3]' },
    ],
    vista: ventana(-2, 8, -1, 5.5),
  },
  {
    id: 'fuerzas',
    nombre: 'Tres fuerzas en un punto',
    vectores: [
      { base: 'F', valor: '5 N∠30°', desde: [0, 0] },
      { base: 'F', valor: '4 N∠150°', desde: [0, 0] },
      { base: 'F', valor: '6 N∠270°', desde: [0, 0] },
    ],
    vista: { ...ventana(-7, 7, -7, 5), unidadEje: 'N' },
  },
  {
    id: 'desplazamientos',
    nombre: 'Un recorrido con rumbos',
    vectores: [
      { base: 'd', valor: 'N 30° E 12 km', desde: [0, 0] },
      { base: 'd', valor: 'S 45° E 8 km', desde: [6, 10.392305] },
    ],
    vista: { ...ventana(-4, 18, -2, 13), unidadEje: 'km' },
  },
  {
    id: 'velocidades',
    nombre: 'Un barco en la corriente',
    vectores: [
      { base: 'v', valor: '[0, 4] m/s', desde: [0, 0] },
      { base: 'v', valor: '[2, 0] m/s', desde: [0, 4] },
    ],
    vista: { ...ventana(-3, 6, -1, 5.5), unidadEje: 'm/s' },
  },
  {
    id: 'triangulo',
    nombre: 'Los lados de un triángulo',
    vectores: [
      { base: 'u', valor: '(0; 0) → (5; 0)', desde: [0, 0] },
      { base: 'u', valor: '(5; 0) → (2; 4)', desde: [5, 0] },
      { base: 'u', valor: '(2; 4) → (0; 0)', desde: [2, 4] },
    ],
    vista: ventana(-1.5, 7, -1.5, 5),
  },
];
