/** A solved example: its elements, one in each line, and what they look at. Lengths in cm, as texts for the fields. */
export type PlantillaBanco = { nombre: string; montaje: string } & (
  | { obj: 'finito'; x: string; h: string }
  | { obj: 'infinito'; ang: string }
);

/**
 * Each argument becomes one line of the montaje, in the order in which it is given, with no
 * newline after the last. A template with a single element writes its text directly instead.
 */
const lineas = (...elementos: string[]): string => elementos.join('\n');
/**
 * Spread into a template to fill the half of PlantillaBanco that has x and h. The "as const" keeps
 * obj as the literal 'finito'; widened to string, it would no longer tell the two halves of the
 * union apart and the check on BANCO would fail.
 */
const finito = (x: string, h: string) => ({ obj: 'finito', x, h }) as const;
/**
 * The counterpart for an object very far away, with only the angle of its rays in degrees. These
 * templates have no x or h, so code that takes a template must look at obj before it reads either.
 */
const infinito = (ang: string) => ({ obj: 'infinito', ang }) as const;

/**
 * The keys serve as values of the template selector, in this order, so none may be called 'libre',
 * which that selector adds itself. Worked through for dos: p = 15 and f = 10 give q = 30, so the
 * first image is at x = 30; the lens at x = 40 has p = 10 and f = 15, which gives q = −30, a
 * virtual image at x = 10, between the lenses.
 */
export const BANCO = {
  dos: {
    nombre: 'dos lentes (imagen virtual entre ellas)',
    montaje: lineas('lente f=10 x=0', 'lente f=15 x=40'),
    ...finito('-15', '1'),
  },
  virtual: {
    nombre: 'objeto virtual (la 1.ª imagen cae detrás de la 2.ª lente)',
    montaje: lineas('lente f=10 x=0', 'lente f=10 x=5'),
    ...finito('-20', '1'),
  },
  espejo: {
    nombre: 'lente + espejo (la luz vuelve por la lente)',
    montaje: lineas('lente f=10 x=0', 'espejo R=10 x=40'),
    ...finito('-15', '1'),
  },
  concavo: { nombre: 'espejo cóncavo', montaje: 'espejo R=20 x=0', ...finito('-30', '3') },
  tele: {
    nombre: 'teleobjetivo (convergente + divergente)',
    montaje: lineas('lente f=20 x=0', 'lente f=-15 x=10'),
    ...finito('-30', '2'),
  },
  proyector: {
    nombre: 'proyector sobre una pantalla',
    montaje: lineas('lente f=10 x=0', 'pantalla x=60'),
    ...finito('-12', '1'),
  },
  lupa: {
    nombre: 'lupa (imagen en el punto próximo)',
    montaje: 'lente f=5 x=0 nombre=lupa',
    ...finito('-4.1667', '1'),
  },
  micro: {
    nombre: 'microscopio (objetivo 0,5 cm y ocular 2,5 cm)',
    montaje: lineas('lente f=0.5 x=0 nombre=objetivo', 'lente f=2.5 x=19 nombre=ocular'),
    ...finito('-0.515625', '0.05'),
  },
  kepler: {
    nombre: 'telescopio de Kepler (M = −20)',
    montaje: lineas('lente f=100 x=0 nombre=objetivo', 'lente f=5 x=105 nombre=ocular'),
    ...infinito('2'),
  },
  galileo: {
    nombre: 'anteojo de Galileo (M = +10)',
    montaje: lineas('lente f=50 x=0 nombre=objetivo', 'lente f=-5 x=45 nombre=ocular'),
    ...infinito('2'),
  },
  miope: {
    nombre: 'ojo miope con su lente (PR = 50 cm)',
    montaje: lineas(
      'lente f=-48 x=-2 nombre=gafa',
      'lente f=1.64410058 x=0 nombre=cristalino',
      'pantalla x=1.7 nombre=retina',
    ),
    ...infinito('1'),
  },
  gruesa: {
    nombre: 'lente gruesa: dos dioptrios',
    montaje: lineas('dioptrio R=20 n1=1 n2=1.5 x=0', 'dioptrio R=-20 n1=1.5 n2=1 x=4'),
    ...infinito('0'),
  },
  gota: {
    nombre: 'gota de agua como lente (esfera)',
    montaje: lineas('dioptrio R=1 n1=1 n2=1,333 x=-1', 'dioptrio R=-1 n1=1,333 n2=1 x=1'),
    ...infinito('0'),
  },
} as const satisfies Record<string, PlantillaBanco>;
