/** One part in a branch; LC is a coil and a capacitor one behind the other. */
export type ElementoFiltro = 'R' | 'L' | 'C' | 'LC';
/** In the line from the input to the output, or from the line to the common return. */
export type RamaFiltro = readonly [como: 'serie' | 'deriva', que: ElementoFiltro];
export type TipoFiltro = 'pasa bajos' | 'pasa altos' | 'pasa banda' | 'rechaza banda';
export type ClaveFiltro = 'R' | 'L' | 'C' | 'K';

export interface RedFiltro {
  nombre: string;
  grupo: string;
  tipo: TipoFiltro;
  /** What must be above 0. */
  usa: readonly ClaveFiltro[];
  /** From the input to the output; only of ladders. */
  ramas?: readonly RamaFiltro[];
}

export interface ValoresFiltro extends Partial<Record<ClaveFiltro, number>> {
  /** Of the source; none is an ideal one. */
  Rs?: number;
  /** Of the load; none is infinite. */
  RL?: number;
}

const PRIMERO = 'Primer orden';
const LC = 'Bobina y condensador';
const RLC = 'RLC';
const OTROS = 'Con más piezas';

/** The networks in the order in which they are offered. */
export const REDES: Readonly<Record<string, RedFiltro>> = {
  rcLP: {
    nombre: 'RC pasa bajos',
    grupo: PRIMERO,
    tipo: 'pasa bajos',
    usa: ['R', 'C'],
    ramas: [
      ['serie', 'R'],
      ['deriva', 'C'],
    ],
  },
  rcHP: {
    nombre: 'RC pasa altos',
    grupo: PRIMERO,
    tipo: 'pasa altos',
    usa: ['R', 'C'],
    ramas: [
      ['serie', 'C'],
      ['deriva', 'R'],
    ],
  },
  rlLP: {
    nombre: 'RL pasa bajos',
    grupo: PRIMERO,
    tipo: 'pasa bajos',
    usa: ['R', 'L'],
    ramas: [
      ['serie', 'L'],
      ['deriva', 'R'],
    ],
  },
  rlHP: {
    nombre: 'RL pasa altos',
    grupo: PRIMERO,
    tipo: 'pasa altos',
    usa: ['R', 'L'],
    ramas: [
      ['serie', 'R'],
      ['deriva', 'L'],
    ],
  },
  lcLP: {
    nombre: 'LC pasa bajos',
    grupo: LC,
    tipo: 'pasa bajos',
    usa: ['L', 'C'],
    ramas: [
      ['serie', 'L'],
      ['deriva', 'C'],
    ],
  },
  lcHP: {
    nombre: 'LC pasa altos',
    grupo: LC,
    tipo: 'pasa altos',
    usa: ['L', 'C'],
    ramas: [
      ['serie', 'C'],
      ['deriva', 'L'],
    ],
  },
  piLP: {
    nombre: 'LC pasa bajos en π',
    grupo: LC,
    tipo: 'pasa bajos',
    usa: ['L', 'C'],
    ramas: [
      ['deriva', 'C'],
      ['serie', 'L'],
      ['deriva', 'C'],
    ],
  },
  rlcBP: {
    nombre: 'RLC pasa banda',
    grupo: RLC,
    tipo: 'pasa banda',
    usa: ['R', 'L', 'C'],
    ramas: [
      ['serie', 'LC'],
      ['deriva', 'R'],
    ],
  },
  rlcBR: {
    nombre: 'RLC rechaza banda',
    grupo: RLC,
    tipo: 'rechaza banda',
    usa: ['R', 'L', 'C'],
    ramas: [
      ['serie', 'R'],
      ['deriva', 'LC'],
    ],
  },
  twinT: { nombre: 'Doble T (rechaza banda)', grupo: OTROS, tipo: 'rechaza banda', usa: ['R', 'C'] },
  sallen: { nombre: 'Sallen-Key pasa bajos (activo)', grupo: OTROS, tipo: 'pasa bajos', usa: ['R', 'C', 'K'] },
};

export const redDe = (id: string): RedFiltro | undefined => (Object.hasOwn(REDES, id) ? REDES[id] : undefined);

const NOMBRES: Readonly<Record<ClaveFiltro, string>> = {
  R: 'La resistencia R',
  L: 'La inductancia L',
  C: 'La capacidad C',
  K: 'La ganancia K',
};

/** The first impossible value, in words; null when there is none. */
export function valida(id: string, v: ValoresFiltro): string | null {
  const red = redDe(id);
  if (!red) return 'Elige una red.';
  const mala = red.usa.find((k) => !(v[k]! > 0 && Number.isFinite(v[k])));
  if (mala) return `${NOMBRES[mala]} tiene que ser positiva.`;
  if (id === 'sallen') {
    return v.K! < 1 ? 'En el Sallen-Key no inversor la ganancia K = 1 + R_b/R_a es como poco 1.' : null;
  }
  const { Rs = 0, RL = Number.POSITIVE_INFINITY } = v;
  if (!(Rs >= 0 && Number.isFinite(Rs))) {
    return 'La resistencia de la fuente R_s no puede ser negativa (0 = fuente ideal).';
  }
  return RL > 0 ? null : 'La resistencia de carga R_L tiene que ser positiva (o «sin carga»).';
}

export interface FormulasFiltro {
  /** Of the first order. */
  fc?: number;
  f0?: number;
  Q?: number | null;
  /** The width of the band. */
  B?: number;
}

/** What the textbook says of the network, with an ideal source and no load; in Hz. */
export function formulas(id: string, v: ValoresFiltro): FormulasFiltro {
  const { R = Number.NaN, L = Number.NaN, C = Number.NaN, K = Number.NaN } = v;
  const deRC = 1 / (2 * Math.PI * R * C);
  const deLC = 1 / (2 * Math.PI * Math.sqrt(L * C));
  switch (id) {
    case 'rcLP':
    case 'rcHP':
      return { fc: deRC };
    case 'rlLP':
    case 'rlHP':
      return { fc: R / (2 * Math.PI * L) };
    case 'rlcBP':
    case 'rlcBR': {
      const Q = Math.sqrt(L / C) / R;
      return { f0: deLC, Q, B: deLC / Q };
    }
    case 'twinT':
      return { f0: deRC, Q: 0.25 };
    case 'sallen':
      return { f0: deRC, Q: K < 3 ? 1 / (3 - K) : null };
    default:
      return { f0: deLC, Q: null };
  }
}
