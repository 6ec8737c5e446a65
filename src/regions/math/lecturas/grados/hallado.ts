import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { isQuantity } from '../../../../core/evaluador/valores';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { dimIsZero } from '../../../../core/unidades/dimension';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { seCuenta } from './cuenta';
import { definicion, HONDURA, type Lugar, lugarDe, valorEn } from './lugar';
import { esAngulo, factores, pasaAGrados } from './partes';

/** Ten turns: nobody asks for the sine of more degrees. */
export const MAXIMO = 3600;

/** Where a number stands that may lack its sign: a written one, or a name that no formula gives its value. */
export type Fuente = { id: string; nodo: Extract<Nodo, { type: 'num' }> } | { id: string; nombre: string };

/** The numbers that an angle is made of. */
export function fuentesDe(expr: Nodo, lugar: Lugar, hondura = 0): Fuente[] {
  const n = sinGrupo(expr);
  const v = valorEn(n, lugar);
  const conUnidad = isQuantity(v) && !dimIsZero(v.dim) && seCuenta(n, lugar) !== 'cambiados';
  if (hondura > HONDURA || conUnidad) return [];
  if (n.type === 'neg') return fuentesDe(n.arg, lugar, hondura);
  if (n.type === 'num') return n.value === 0 ? [] : [{ id: lugar.id, nodo: n }];
  if (n.type === 'id') {
    const atada = lugar.atadas.get(n.name);
    if (atada) return fuentesDe(atada.nodo, atada.lugar, hondura + 1);
    const nodo = definicion(n.name, lugar);
    const s = nodo?.statement;
    if (nodo && s?.type === 'define' && s.expr && !s.params && !pasaAGrados(s.expr))
      return fuentesDe(s.expr, lugarDe(lugar.graph, nodo.id), hondura + 1);
    return nodo ? [{ id: nodo.id, nombre: n.name }] : [];
  }
  if (n.type === 'bin' && (n.op === '+' || n.op === '-'))
    return sumandos(n).flatMap((t) => fuentesDe(t, lugar, hondura + 1));
  // 2·α, 360/n: of a product one factor is the angle
  if (n.type === 'bin' && (n.op === '*' || n.op === '/')) {
    const suyos = n.op === '/' ? factores(n.left) : factores(n);
    const peso = (f: Nodo): number => {
      const v = valorEn(f, lugar);
      const angulo = f.type === 'id' && esAngulo(f.name) ? 1e6 : 0;
      return angulo + (isQuantity(v) ? Math.abs(v.si) : 0);
    };
    const [mayor] = suyos.toSorted((a, b) => peso(b) - peso(a));
    return mayor ? fuentesDe(mayor, lugar, hondura + 1) : [];
  }
  return [];
}

/** An angle without unit, as large as only degrees are. */
export interface SinGrado {
  /** How the function is called in a message; empty for a sum with an angle in degrees. */
  funcion: string;
  /** The formula in which the function stands. */
  en: string;
  /** What was taken for radians. */
  valor: number;
  /** It stands beside an angle in degrees. */
  conGrados: boolean;
  /** It stands beside a letter that runs through values. */
  conLetra: boolean;
  fuentes: readonly Fuente[];
  /** The parts of the formula itself that the sign would make degrees. */
  partes: readonly Nodo[];
}

/** The parts of one sum or quotient that lack the sign. */
export interface Llanos {
  suyos: { termino: Nodo; valor: number }[];
  conGrados: boolean;
  conLetra?: boolean;
}

export function hallado(funcion: string, { suyos, conGrados, conLetra = false }: Llanos, lugar: Lugar): SinGrado {
  const valor = suyos.reduce((a, b) => (Math.abs(b.valor) > Math.abs(a.valor) ? b : a)).valor;
  return {
    funcion: funcion === 'sin' ? 'sen' : funcion,
    en: lugar.id,
    valor,
    conGrados,
    conLetra,
    fuentes: suyos.flatMap(({ termino }) => fuentesDe(termino, lugar)),
    partes: suyos.map(({ termino }) => termino),
  };
}
