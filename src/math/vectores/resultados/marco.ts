import { directores, hasta, largo } from '../base/cuentas';
import { direccion } from '../base/direccion';
import { grados } from '../base/escribe';
import type { OperacionVector, TipoOperacion } from '../base/modelo';
import { COLORES } from './colores';
import { Falla } from './falla';
import { operando, type Vectores } from './lee';
import { bonito, cif, conU } from './numeros';
import type { Datos, OpcionesResultados, Operando, PasoResultado, PrimitivaOperacion } from './tipos';

export const TITULO: Readonly<Record<TipoOperacion, string>> = {
  suma: 'Suma',
  resta: 'Resta',
  escalar: 'Producto por un escalar',
  equilibrante: 'Equilibrante',
  componentes: 'Componentes',
  punto: 'Producto punto',
  proyeccion: 'Proyección',
  angulo: 'Ángulo entre vectores',
  cruz: 'Producto cruz',
  mixto: 'Producto mixto',
  unitario: 'Vector unitario',
  ecuacion: 'Ecuación vectorial',
  independencia: 'Independencia lineal',
  cambioBase: 'Cambio de base',
  recta: 'Recta',
  plano: 'Plano',
  interseccion: 'Intersección de recta y plano',
  distancia: 'Distancia a un plano',
};

/** What an operation is asked with. */
export interface Encargo {
  o: OperacionVector;
  m: Vectores;
  op: OpcionesResultados;
}

/** What an operation answers; the rest of its result is the same for all. */
export interface Hecho<T extends TipoOperacion> {
  nombre?: string;
  unidad?: string;
  datos: Datos[T];
  geometria: PrimitivaOperacion[];
  pasos: PasoResultado[];
  avisos?: string[];
}

export interface Preparados {
  vectores: Operando[];
  /** 3 as soon as one of them is in space. */
  n: number;
  avisos: string[];
  /** Where the drawing begins: at the tail of the first one. */
  O: number[];
  /** Their names in steps. */
  N: string[];
}

const cuantos = (k: number): string => (k === 1 ? 'un vector' : `${k} vectores`);

/** Reads the vectors of an operation. A plane one among others of space gets z = 0, and says so. */
export function prepara({ o, m, op }: Encargo, minimo: number, maximo = Number.POSITIVE_INFINITY): Preparados {
  const ids = o.args.filter((a): a is string => m.vectores.some((v) => v.id === a));
  const leidos = ids.map((id) => operando(id, m, op));
  if (leidos.length < minimo)
    throw new Falla(`${TITULO[o.tipo]} necesita ${cuantos(minimo)} (tiene ${leidos.length}).`);
  if (leidos.length > maximo) throw new Falla(`${TITULO[o.tipo]} es con ${cuantos(maximo)} (tiene ${leidos.length}).`);
  const n = Math.max(...leidos.map((v) => v.n));
  const avisos = leidos
    .filter((v) => v.n < n)
    .map((v) => `«${bonito(v.nombre)}» es del plano y los otros del espacio: le puse z = 0.`);
  return {
    vectores: leidos.map((v) => ({ ...v, comps: hasta(v.comps, n) })),
    n,
    avisos,
    O: hasta(leidos[0]?.cola ?? [], n).slice(0, n),
    N: leidos.map((v) => bonito(v.nombre)),
  };
}

/** Modulus and direction of what comes out. */
export function medidas(comps: number[]): Pick<Datos['resta'], 'comps' | 'modulo' | 'direccion' | 'directores'> {
  const modulo = largo(comps);
  const enPlano = comps.length === 2 || comps[2] === 0;
  const angulos = comps.length === 3 ? (directores(comps)?.angulos ?? null) : null;
  return { comps, modulo, direccion: enPlano ? direccion(comps) : null, directores: angulos };
}

const CUADRANTES = ['', 'I', 'II', 'III', 'IV'] as const;

export const cuadranteDe = (d: { cuadrante: 0 | 1 | 2 | 3 | 4 }): string => CUADRANTES[d.cuadrante];

/** «Cuadrante II: α = … y θ = 180° − α = …», with a separator before it; nothing in space. */
export function textoDireccion(d: Datos['resta']['direccion']): string {
  if (!d) return '';
  if (!d.ok) return ' · El vector nulo no tiene dirección: su ángulo se escribe «—» (no es 0° ni 90°).';
  if (d.eje) return ` · Está sobre el semieje ${d.eje}: θ = ${grados(d.angulo)}`;
  return ` · Cuadrante ${cuadranteDe(d)}: α = tan⁻¹|y/x| = ${grados(d.alfa)} y ${d.regla} = ${grados(d.angulo)}`;
}

/** «|R| = 5 N». */
export const textoModulo = (nombre: string, modulo: number, unidad: string): string =>
  `|${nombre}| = ${conU(cif(modulo), unidad)}`;

export const paso0 = (texto: string): PasoResultado => ({
  clase: 'paso0',
  titulo: 'Paso 0 · antes de calcular nada',
  texto,
});
export const paso = (titulo: string, texto: string): PasoResultado => ({ clase: 'paso', titulo, texto });
export const comprobacion = (texto: string): PasoResultado => ({
  clase: 'comprobacion',
  titulo: 'Comprobación, por otro camino',
  texto,
});
export const sensatez = (texto: string): PasoResultado => ({
  clase: 'sensatez',
  titulo: 'Control final de sensatez',
  texto,
});
export const aviso = (titulo: string, texto: string): PasoResultado => ({ clase: 'aviso', titulo, texto });

/** The colour of a result. */
export const tinta = ({ o }: Encargo): string => o.color || COLORES.resultante;
