import type { Nodo } from '../../../core/lenguaje/tipos';
import type { RacN } from '../../../core/numerico/racional';
import type { Aplanado } from './aplana';
import type { Entorno } from './evalua';
import { type Confirmacion, confirma } from './exactos';
import { coefTex, Ldec } from './tex';

export type TipoForma = 'gamma' | 'gauss' | 'log' | 'trig' | 'beta';

export interface Paso {
  tex: string;
  nota: string;
}

/** An integral that is one of the Euler forms, worked out. */
export interface Euleriana {
  tipo: TipoForma;
  titulo: string;
  sustitucion: { de: string; razon: string };
  pasos: Paso[];
  formula: { tex: string; nombre: string };
  parametros: Record<string, number>;
  valor: number;
  exacto: RacN;
  exactoTex: string | null;
}

/** Why an integral is none; `tipo` is the form that was being tried. */
export interface NoEuleriana {
  tipo: TipoForma | null;
  motivo: string;
}

export const motivo = (tipo: TipoForma | null, texto: string): NoEuleriana => ({ tipo, motivo: texto });

export interface Pedido {
  plano: Aplanado;
  ent: Entorno;
  arriba: number;
  nodo: Nodo;
}

export type Forma = (p: Pedido) => Euleriana | NoEuleriana;

/** The first condition that fails gives the answer. */
export const primera = (tipo: TipoForma, condiciones: [boolean, () => string][]): NoEuleriana | null => {
  const falla = condiciones.find(([falla_]) => falla_);
  return falla ? motivo(tipo, falla[1]()) : null;
};

/** The last step of every form, and what it shows of the value. */
export function cierra(
  datos: Omit<Euleriana, 'exacto' | 'exactoTex'>,
  coef: number,
  exacto: { r: RacN; e: number } | null,
  nota = 'El valor.',
): Euleriana {
  const { fr, tex }: Confirmacion = confirma(exacto?.r ?? null, exacto?.e ?? 0, datos.valor);
  const escritos = new Set([coefTex(coef) + datos.formula.tex, tex ?? '', Ldec(datos.valor)].filter(Boolean));
  const linea = `= ${[...escritos].join(' = ')}`;
  return { ...datos, pasos: [...datos.pasos, { tex: linea, nota }], exacto: fr, exactoTex: tex };
}
