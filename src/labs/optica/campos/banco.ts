/*
 * Describes the form of the optical bench as plain data: a template, the text of the setup, the
 * object and a switch for intermediate images. The template list is built from BANCO, and the
 * starting values come from its entry dos, so the form opens on a solved example. Which object
 * fields show depends on bobj, which is read through the lab each time a condition runs.
 */
import type { LabRegion } from '../../../regions/lab';
import type { PestanaLab } from '../../../regions/lab/tipos';
import { BANCO } from '../banco/plantillas';

/**
 * Must stay the same template as the default of bplant, or the form would open with one name
 * selected and the setup of another.
 */
const { dos } = BANCO;
/**
 * Anything other than 'infinito' counts as a near object, an empty value included.
 */
const finito = (lab: Pick<LabRegion, 'val'>): boolean => lab.val('bobj') !== 'infinito';

/**
 * The option 'libre' comes before those from BANCO, and a new entry there appears in the selector
 * without a change here.
 */
export const banco = {
  id: 'banco',
  nombre: 'Banco óptico',
  busca: 'banco óptico microscopio telescopio lupa proyector anteojo ojo miope lente equivalente combinación de lentes',
  ayuda:
    'Escribe un elemento en cada renglón: «lente f=10 x=0», «espejo R=20 en 40», «dioptrio R=20 n2=1,5 x=0», «pantalla x=60». La imagen de cada uno es el objeto del siguiente. Distancias en cm.',
  dibujo: 'plano',
  dibujoAntes: true,
  alto: true,
  iguales: true,
  campos: [
    {
      k: 'bplant',
      rot: 'plantilla',
      tipo: 'sel',
      ancho: 'ancho',
      def: 'dos',
      opciones: [
        ['libre', 'libre: escribe tu montaje'],
        ...Object.entries(BANCO).map(([clave, { nombre }]) => [clave, nombre] as const),
      ],
      ayuda: 'Elegir una ESCRIBE su montaje y su objeto; luego puedes cambiarlos a mano o arrastrar el objeto.',
    },
    {
      k: 'bmont',
      rot: 'montaje: un elemento por renglón',
      tipo: 'area',
      ancho: 'ancho',
      def: dos.montaje,
      ph: 'lente f=10 x=0\npantalla x=60',
      ayuda:
        'Lente: f, o r1, r2 y n. Espejo: R (positivo cóncavo; sin R, plano) y hacia=izq o hacia=der. Dioptrio: R, n1 y n2. Todos: x, nombre y alto.',
    },
    {
      k: 'bobj',
      rot: 'el objeto está',
      tipo: 'sel',
      def: dos.obj,
      opciones: [
        ['finito', 'cerca: en un sitio del eje'],
        ['infinito', 'muy lejos: sus rayos llegan paralelos'],
      ],
    },
    { k: 'bx', rot: 'objeto: x (cm)', def: dos.x, si: finito },
    { k: 'bh', rot: 'altura del objeto (cm)', def: dos.h, si: finito },
    {
      k: 'bang',
      rot: 'ángulo sobre el eje (°)',
      def: '2',
      // The exact opposite of the condition on bx and bh, so either position and height are shown
      // or the angle, never both. Its default is written out because dos has no angle.
      si: (lab: Pick<LabRegion, 'val'>) => !finito(lab),
    },
    { k: 'binter', rot: 'imágenes intermedias', tipo: 'chk', def: '1' },
  ],
} as const satisfies PestanaLab;
