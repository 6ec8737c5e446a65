import { prefs } from '../../kits/dom';

const CLAVE = 'torv-materiales';

export interface Estado {
  /** Key of the property on show. */
  prop: string;
  /** Empty: all. */
  cat: string;
  orden: 'nombre' | 'valor';
  asc: boolean;
  abiertos: Set<string>;
  /** Names marked to be compared, in the order of marking. */
  comparar: string[];
  vista: 'tabla' | 'comparar';
}

/** What was stored, over the defaults; what is damaged takes its default. */
function lee(crudo: unknown): Estado {
  const g = (typeof crudo === 'object' && crudo !== null ? crudo : {}) as Partial<Record<keyof Estado, unknown>>;
  return {
    prop: typeof g.prop === 'string' ? g.prop : 'rho',
    cat: typeof g.cat === 'string' ? g.cat : '',
    orden: g.orden === 'valor' ? 'valor' : 'nombre',
    asc: g.asc !== false,
    abiertos: new Set(),
    comparar: [],
    vista: 'tabla',
  };
}

export const estado: Estado = lee(prefs.leeDatos(CLAVE));

/** Changes what is remembered. */
export function pon(cambio: Partial<Pick<Estado, 'prop' | 'cat' | 'orden' | 'asc'>>): void {
  Object.assign(estado, cambio);
  const { prop, cat, orden, asc } = estado;
  prefs.guardaDatos(CLAVE, { prop, cat, orden, asc });
}
