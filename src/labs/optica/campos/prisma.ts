/*
 * Declares the forms of two tabs: a glass prism that splits light, and two flat mirrors that meet
 * at an angle. The prism takes its materials from VIDRIOS and adds a free choice, which opens
 * fields for an index and, with white light, for the dispersion. The mirrors need just an angle
 * and the position of the object.
 */
import type { LabRegion } from '../../../regions/lab';
import type { PestanaLab } from '../../../regions/lab/tipos';
import { VIDRIOS } from '../vidrios';

/**
 * 'otro' is the value that the conditions on pn and pB test, so no glass may use it as its key.
 */
const OPCIONES = [
  ...Object.entries(VIDRIOS).map(([id, { nombre }]) => [id, nombre] as const),
  ['otro', 'otro: escribe su índice'] as const,
];

export const prisma = {
  id: 'prisma',
  nombre: 'Prisma',
  busca: 'prisma dispersión arcoíris desviación mínima colores luz blanca Newton',
  ayuda:
    'Un rayo atraviesa un prisma de vidrio en el aire. Con la dispersión, cada color tiene su índice y se desvía distinto: el violeta más que el rojo.',
  dibujo: 'plano',
  dibujoAntes: true,
  alto: true,
  iguales: true,
  campos: [
    { k: 'A', rot: 'ángulo del prisma A (°)', def: '60' },
    { k: 'pth', rot: 'ángulo de incidencia θ₁ (°)', def: '60' },
    { k: 'pvid', rot: 'material', tipo: 'sel', def: 'flint', opciones: OPCIONES },
    {
      k: 'pn',
      rot: 'índice n (luz amarilla)',
      def: '1.5',
      si: (lab: Pick<LabRegion, 'val'>) => lab.val('pvid') === 'otro',
    },
    {
      k: 'pB',
      rot: 'dispersión B (µm²)',
      def: '0.008',
      ayuda:
        'Cuánto cambia el índice con el color: n(λ) = A + B/λ². El vidrio común tiene unos 0,004 µm²; el flint, 0,013.',
      // Needs both a material of one's own and white light, because a single index leaves no
      // colours to separate. With B = 0.008, n grows by 0.05 at 0.4 µm but by 0.016 at 0.7 µm, so
      // violet bends more. The A of the formula in the help is not the field A, which is the
      // prism's angle.
      si: (lab: Pick<LabRegion, 'val'>) => lab.val('pvid') === 'otro' && lab.val('pdisp') === '1',
    },
    { k: 'pdisp', deVista: false, rot: 'dispersión: luz blanca', tipo: 'chk', def: '1' },
  ],
} as const satisfies PestanaLab;

/**
 * At the opening 60° the usual formula gives 360/60 − 1 = 5 images.
 */
export const planos = {
  id: 'planos',
  nombre: 'Espejos en ángulo',
  busca: 'dos espejos planos ángulo imágenes múltiples caleidoscopio bisectriz',
  ayuda:
    'Dos espejos planos que se tocan por un borde. Arrastra el objeto entre ellos: las imágenes se hallan reflejándolo una y otra vez, y se comparan con la fórmula.',
  dibujo: 'plano',
  dibujoAntes: true,
  alto: true,
  iguales: true,
  campos: [
    { k: 'alfa', rot: 'ángulo entre los espejos α (°)', def: '60' },
    { k: 'ox', rot: 'objeto: x', def: '5' },
    { k: 'oy', rot: 'objeto: y', def: '2' },
  ],
} as const satisfies PestanaLab;
