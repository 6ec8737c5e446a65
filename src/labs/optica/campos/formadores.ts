/*
 * Declares the forms of three tabs that form images: spherical mirrors, thin lenses and a single
 * refracting surface. Small builders make the fields that recur, namely the object buttons, the
 * numbered rays and the choice between textbook rule and true path, and each tab spreads in the
 * same drawing options. No key is repeated among the three tabs. The data has one tie to live
 * state: the lit button is asked of the lab through casoDe.
 */
import type { LabRegion } from '../../../regions/lab';
import type { CampoLab, PestanaLab } from '../../../regions/lab/tipos';

/** Which button is lit is known by the class. */
type ConCaso = LabRegion & { casoDe(k: string): string | null };

/**
 * The values are object distances counted in focal lengths, so F is 1 and C, or 2F for a lens, is
 * 2. With R = 20 the focal length is 10, and '1.5' means p = 15.
 */
const casos = <K extends string>(k: K, C: string) =>
  ({
    k,
    rot: 'poner el objeto',
    tipo: 'botones',
    opciones: [
      ['3', `más allá de ${C}`],
      ['2', `en ${C}`],
      ['1.5', `entre ${C} y F`],
      ['1', 'en F'],
      ['0.5', 'más cerca que F'],
    ],
    // The cast hides a requirement from the compiler: the lab that shows these buttons must have
    // casoDe, or this call fails when it runs. A null lights no button.
    activo: (lab: LabRegion) => (lab as ConCaso).casoDe(k),
  }) as const satisfies CampoLab;

/**
 * The number does two jobs: it is the ray's label and it picks the theme colour --opt-rayo-N,
 * which coloresOptica reads as well, so the box matches the drawn ray. Rays start switched on
 * unless def says otherwise.
 */
const rayo = <K extends string>(k: K, num: string, rot: string, def = '1') =>
  ({ k, rot, tipo: 'chk', def, num, color: `--opt-rayo-${num}` }) as const satisfies CampoLab;

/**
 * Only the wording changes from tab to tab; the stored values stay 'ideal' and 'real', so code
 * that reads them can treat the tabs alike.
 */
const modo = <K extends string>(k: K, libro: string, verdad: string) =>
  ({
    k,
    rot: 'los rayos siguen',
    tipo: 'sel',
    def: 'ideal',
    opciones: [
      ['ideal', libro],
      ['real', verdad],
    ],
  }) as const satisfies CampoLab;

/**
 * Shared by the three tabs; a change here reaches them all.
 */
const plano = { dibujo: 'plano', dibujoAntes: true, alto: true, iguales: true } as const;

/**
 * The opening values give a tidy case: f = 10 and p = 30 make q = 15 and m = −0.5, a real inverted
 * image 2 cm high. The ray to the vertex is the only one that starts switched off.
 */
export const espejo = {
  id: 'espejo',
  nombre: 'Espejos',
  busca: 'espejo cóncavo convexo esférico foco centro de curvatura imagen real virtual aumento rayos notables',
  ayuda:
    'Arrastra el objeto por la punta (el aro) o por el pie. El radio es positivo en un espejo cóncavo y negativo en uno convexo. Los rayos numerados son los del libro: cada uno tiene su casilla.',
  ...plano,
  campos: [
    { k: 'R', rot: 'radio R (cm; negativo: convexo)', def: '20' },
    { k: 'p', rot: 'distancia del objeto p (cm)', def: '30' },
    { k: 'h', rot: 'altura del objeto h (cm)', def: '4' },
    casos('ecaso', 'C'),
    modo('emodo', 'la regla del libro', 'la reflexión de verdad'),
    rayo('ev1', '1', 'paralelo al eje'),
    rayo('ev2', '2', 'por el foco'),
    rayo('ev3', '3', 'por el centro'),
    rayo('ev4', '4', 'al vértice', '0'),
  ],
} as const satisfies PestanaLab;

/**
 * It opens with f = 10 and p = 15, so q = 30 and m = −2. The ray through the optical centre keeps
 * number 4, and with it the fourth colour; there is no ray 3 here.
 */
export const lente = {
  id: 'lente',
  nombre: 'Lentes',
  busca: 'lente delgada convergente divergente lupa proyector constructor dioptrías potencia foco imagen',
  ayuda:
    'Una lente delgada: convergente con f positiva, divergente con f negativa. Si escribes los radios de sus caras, f sale de ellos (ecuación del constructor). Arrastra el objeto por la punta o por el pie.',
  ...plano,
  campos: [
    { k: 'f', rot: 'distancia focal f (cm)', def: '10' },
    { k: 'lp', rot: 'distancia del objeto p (cm)', def: '15' },
    { k: 'lh', rot: 'altura del objeto h (cm)', def: '3' },
    {
      k: 'lr1',
      rot: 'radio de la 1.ª cara (cm)',
      def: '',
      ph: 'sin él, manda f',
      ayuda:
        'Positivo cuando su centro queda a la derecha: una lente biconvexa tiene r₁ > 0 y r₂ < 0. Vacío: cara plana.',
    },
    { k: 'lr2', rot: 'radio de la 2.ª cara (cm)', def: '', ph: 'sin él, manda f' },
    {
      k: 'lnv',
      rot: 'índice del vidrio n',
      def: '',
      ph: '1,5',
      // The index matters only when f comes from the radii, so one filled radius is enough to show
      // it. Trimming makes a field with nothing but spaces count as empty.
      si: (lab: Pick<LabRegion, 'val'>) => !!(lab.val('lr1').trim() || lab.val('lr2').trim()),
    },
    casos('lcaso', '2F'),
    rayo('lv1', '1', 'paralelo al eje'),
    rayo('lv2', '2', 'por el foco'),
    rayo('lv4', '4', 'por el centro óptico'),
  ],
} as const satisfies PestanaLab;

/**
 * With the opening values, 1.5/q = 0.5/10 − 1/40 = 0.025, so q = 60 and m = −60/(1.5 · 40) = −1:
 * an inverted image of the same size.
 */
export const dioptrio = {
  id: 'dioptrio',
  nombre: 'Dioptrio esférico',
  busca: 'dioptrio superficie refracción esférica plana pecera profundidad aparente índice',
  ayuda:
    'Una sola superficie entre dos medios, como la de una pecera o la córnea. R es positivo si abomba hacia el objeto; sin radio es plana, y se ve la profundidad aparente. Arrastra el objeto por la punta o por el pie.',
  ...plano,
  campos: [
    { k: 'dn1', rot: 'índice n₁ (donde está el objeto)', def: '1' },
    { k: 'dn2', rot: 'índice n₂ (al otro lado)', def: '1.5' },
    { k: 'dR', rot: 'radio R (cm)', def: '10', ph: 'vacío: plana' },
    { k: 'dp', rot: 'distancia del objeto p (cm)', def: '40' },
    { k: 'dh', rot: 'altura del objeto h (cm)', def: '3' },
    modo('dmodo', 'la fórmula del libro', 'la refracción de verdad'),
    rayo('dv1', '1', 'paralelo al eje'),
    rayo('dv2', '2', 'por el foco'),
    rayo('dv3', '3', 'por el centro'),
    rayo('dv4', '4', 'al vértice'),
  ],
} as const satisfies PestanaLab;
