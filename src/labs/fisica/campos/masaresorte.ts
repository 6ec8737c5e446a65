/*
 * Holds the settings of the mass-and-spring tab: its fields, its ready-made cases, and the helpers
 * that read the fields back. The cases serve twice, as buttons and as the patterns that
 * casoMRActivo compares with the current fields to find which one they match. dosMR and mesaMR
 * decide which fields show, and the same two tests decide which values count when the fields are
 * read. kDeMR and bDe reduce one or two springs to a single constant, the first from the fields,
 * the second from a stored case.
 */
import { MasaResorte } from '../../../math/fisica/masa-resorte';
import type { LabRegion } from '../../../regions/lab';
import type { Opcion, PestanaLab } from '../../../regions/lab/tipos';
import { numeroCampo } from './lee';

interface Base {
  mont: 'horizontal' | 'colgado';
  m: number;
  x0: number;
  v0: number;
  /** «bc»: what just keeps it from swinging. */
  b: number | 'bc';
  mus: number;
  muk: number;
}

/**
 * Testing res narrows the type: k exists with 'uno', k1 and k2 with the other two, so a case
 * cannot mix both forms.
 */
export type CasoMR = Base & ({ res: 'uno'; k: number } | { res: 'serie' | 'paralelo'; k1: number; k2: number });

/**
 * Spread first in each case, so that whatever is written after it wins. The const assertion keeps
 * mont as the literal 'horizontal', which Base requires.
 */
const SUELTA = { mont: 'horizontal', m: 0.5, x0: 0.1, v0: 0, b: 0, mus: 0, muk: 0 } as const;

/** Set-ups with a button each. */
export const CASOS_MR: readonly (readonly [valor: string, caso: CasoMR, texto: string, ayuda: string])[] = [
  ['libre', { ...SUELTA, res: 'uno', k: 20 }, 'Sin rozamiento', 'Oscila para siempre'],
  ['colgada', { ...SUELTA, mont: 'colgado', res: 'uno', k: 20 }, 'Colgada', 'El peso estira el resorte'],
  ['serie', { ...SUELTA, res: 'serie', k1: 20, k2: 20 }, 'En serie', 'Dos resortes, uno tras otro: más blando'],
  ['paralelo', { ...SUELTA, res: 'paralelo', k1: 20, k2: 20 }, 'En paralelo', 'Uno junto a otro: más duro'],
  ['amortiguada', { ...SUELTA, res: 'uno', k: 20, b: 0.4 }, 'Amortiguada', 'Se va apagando'],
  ['critica', { ...SUELTA, res: 'uno', k: 20, b: 'bc' }, 'Crítica', 'Vuelve lo antes posible, sin oscilar'],
  ['seca', { ...SUELTA, res: 'uno', k: 20, mus: 0.06, muk: 0.05 }, 'Mesa rugosa', 'Se para, y no justo en el centro'],
];

/**
 * Any value other than these two, an empty one included, counts as a single spring.
 */
export const dosMR = (lab: LabRegion): boolean => ['serie', 'paralelo'].includes(lab.val('mrRes'));
export const mesaMR = (lab: LabRegion): boolean => lab.val('mrMont') !== 'colgado';

/** The constant of all springs together; null while one of them has none. */
export function kDeMR(lab: LabRegion): number | null {
  // Zero, a negative number and NaN all fail x > 0 and become null like an unreadable field, so no
  // such constant reaches the formulas for two springs.
  const positiva = (k: string): number | null => {
    const x = numeroCampo(lab, k);
    return x !== null && x > 0 ? x : null;
  };
  // Reads the fields that are showing; what a hidden one still holds has no effect.
  if (!dosMR(lab)) return positiva('mrK');
  const [k1, k2] = [positiva('mrK1'), positiva('mrK2')];
  if (k1 === null || k2 === null) return null;
  return lab.val('mrRes') === 'serie' ? MasaResorte.kSerie(k1, k2) : MasaResorte.kParalelo(k1, k2);
}

/** The damper of a case. */
export function bDe(caso: CasoMR): number {
  if (caso.b !== 'bc') return caso.b;
  const { kSerie, kParalelo } = MasaResorte;
  // Both functions are called detached from MasaResorte, so they must not come to rely on this.
  const k = caso.res === 'uno' ? caso.k : (caso.res === 'serie' ? kSerie : kParalelo)(caso.k1, caso.k2);
  // Critical damping, 2√(k·m). With k = 20 and m = 0.5 it is 2·√10 ≈ 6.3246.
  return 2 * Math.sqrt(k * caso.m);
}

/** The case that the fields hold now, however they came to it. */
export function casoMRActivo(lab: LabRegion): string | null {
  // The names on the left follow the order of the keys; a key added in the middle would shift the
  // rest.
  const [m, x0, v0, b, k, k1, k2] = ['mrM', 'mrX0', 'mrV0', 'mrB', 'mrK', 'mrK1', 'mrK2'].map((c) =>
    numeroCampo(lab, c),
  );
  const [mus, muk] = ['mrMus', 'mrMuk'].map((c) => (mesaMR(lab) ? numeroCampo(lab, c) : 0));
  // The subtraction below needs a number. The other values may stay null, since they then equal
  // nothing in a case.
  if (b === null || b === undefined) return null;
  const esEste = (caso: CasoMR): boolean => {
    const suya = bDe(caso);
    const resortes = caso.res === 'uno' ? caso.k === k : caso.k1 === k1 && caso.k2 === k2;
    // A hanging mass hides both friction fields, so they do not count against a case.
    const mesa = !mesaMR(lab) || (caso.mus === mus && caso.muk === muk);
    const montaje = (lab.val('mrMont') || 'horizontal') === caso.mont && (lab.val('mrRes') || 'uno') === caso.res;
    const sale = caso.m === m && caso.x0 === x0 && caso.v0 === v0;
    // The critical damper is a computed root, so equality is too strict. The margin is 1e-9,
    // growing with values above 1: a typed 6.3246 differs from 6.32455532 by about 4.5e-5 and does
    // not match.
    return montaje && sale && resortes && mesa && Math.abs(b - suya) <= 1e-9 * Math.max(1, suya);
  };
  // Gravity, duration and the chosen graph are not compared, so changing them keeps the case.
  return CASOS_MR.find(([, caso]) => esEste(caso))?.[0] ?? null;
}

export const masaresorte = {
  id: 'masaresorte',
  nombre: 'Masa-resorte',
  ayuda:
    'Tira de la masa y suéltala. Con uno o dos resortes, sobre una mesa o colgada, con amortiguador o con rozamiento.',
  busca: 'muelle resorte serie paralelo constante elástica ley de hooke oscilación amortiguada crítica rozamiento seco',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  alto: true,
  xlab: '',
  ylab: '',
  campos: [
    {
      k: 'mrCaso',
      rot: 'casos',
      tipo: 'botones',
      sinRotulo: true,
      opciones: CASOS_MR.map(([valor, , texto, ayuda]): Opcion => [valor, texto, ayuda]),
      activo: casoMRActivo,
    },
    {
      k: 'mrMont',
      rot: 'montaje',
      tipo: 'sel',
      def: 'horizontal',
      opciones: [
        ['horizontal', 'sobre una mesa'],
        ['colgado', 'colgada del techo'],
      ],
    },
    {
      k: 'mrRes',
      rot: 'resortes',
      tipo: 'sel',
      def: 'uno',
      opciones: [
        ['uno', 'uno'],
        ['serie', 'dos en serie'],
        ['paralelo', 'dos en paralelo'],
      ],
    },
    { k: 'mrM', rot: 'masa m (kg)', def: 0.5 },
    { k: 'mrK', rot: 'constante k (N/m)', def: 20, si: (lab) => !dosMR(lab) },
    { k: 'mrK1', rot: 'constante k₁ (N/m)', def: 20, si: dosMR },
    { k: 'mrK2', rot: 'constante k₂ (N/m)', def: 20, si: dosMR },
    {
      k: 'mrX0',
      rot: 'alargamiento inicial x₀ (m)',
      def: 0.1,
      ayuda: 'Desde el equilibrio; positivo donde el resorte se estira',
    },
    { k: 'mrV0', rot: 'velocidad inicial v₀ (m/s)', def: 0 },
    { k: 'mrB', rot: 'amortiguamiento b (kg/s)', def: 0 },
    { k: 'mrMus', rot: 'roz. estático μ_s', def: 0, si: mesaMR },
    { k: 'mrMuk', rot: 'roz. cinético μ_k', def: 0, si: mesaMR },
    { k: 'mrG', rot: 'gravedad g (m/s²)', def: 9.8 },
    { k: 'mrTf', rot: 'duración (s)', def: 10 },
    {
      k: 'mrGraf',
      rot: 'gráfica',
      deVista: true,
      tipo: 'sel',
      def: 'x',
      opciones: [
        ['x', 'posición x(t)'],
        ['v', 'velocidad v(t)'],
        ['a', 'aceleración a(t)'],
        ['E', 'energías'],
      ],
    },
  ],
} as const satisfies PestanaLab;
