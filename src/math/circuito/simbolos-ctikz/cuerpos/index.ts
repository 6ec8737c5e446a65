import { fichaOnada, type TipoPieza } from '../../../../datos/piezas-circuito';
import type { Pieza } from '../../comun/tipos';
import { geometria, type MarcoPieza } from '../marco';
import {
  cuerpoAlterna,
  cuerpoCorriente,
  cuerpoCorrienteMandada,
  cuerpoMedidor,
  cuerpoTension,
  cuerpoTensionMandada,
} from './fuentes';
import { cuerpoInterruptor } from './interruptor';
import { cuerpoBobina, cuerpoCondensador, cuerpoImpedancia, cuerpoResistencia } from './pasivas';
import type { CuerpoPieza, PrimitivaCuerpo } from './tipos';

export type { CuerpoPieza, PrimitivaCuerpo } from './tipos';

/** What its symbol depends on. */
export type PiezaDibujada = Pick<Pieza, 'tipo' | 'a' | 'b'> & Partial<Pieza>;

const cerrado = (p: Partial<Pieza>): boolean => p.valor?.trim().toLowerCase() === 'cerrado';

/** The name of its symbol, as LaTeX and the classes of drawings have it. */
export function ctikzDe(p: Pick<Pieza, 'tipo'> & Partial<Pieza>): string {
  return p.tipo === 'SW' && cerrado(p) ? 'ncs' : (fichaOnada(p.tipo)?.bipolo ?? '');
}

export const tipoCuerpo = (p: PiezaDibujada): string => ctikzDe(p).replace(/,.*/, '');

const CUERPOS: Readonly<Record<TipoPieza, (R: number, p: PiezaDibujada) => CuerpoPieza>> = {
  R: cuerpoResistencia,
  L: cuerpoBobina,
  C: cuerpoCondensador,
  Z: cuerpoImpedancia,
  V: cuerpoTension,
  sV: (R, p) => cuerpoAlterna(R, p.lado === -1 ? 1 : -1),
  I: cuerpoCorriente,
  VCVS: cuerpoTensionMandada,
  VCCS: cuerpoCorrienteMandada,
  CCVS: cuerpoTensionMandada,
  CCCS: cuerpoCorrienteMandada,
  A: (R) => cuerpoMedidor(R, 'A'),
  Vm: (R) => cuerpoMedidor(R, 'V'),
  SW: (R, p) => cuerpoInterruptor(R, cerrado(p)),
};

/** The other side of the axis. */
function refleja(pr: PrimitivaCuerpo): PrimitivaCuerpo {
  return 'p' in pr ? { ...pr, p: pr.p.map(([u, v]) => [u, 0 - v]) } : { ...pr, v: 0 - pr.v };
}

const reflejado = ({ prims, ancho, fuera, arriba, abajo }: CuerpoPieza): CuerpoPieza => ({
  prims: prims.map(refleja),
  ancho,
  fuera: [fuera[1], fuera[0]],
  arriba: abajo,
  abajo: arriba,
});

/** The symbol of a part in its frame; null for a type without one. */
export function cuerpoDe(p: PiezaDibujada, g: MarcoPieza | null = geometria(p)): CuerpoPieza | null {
  if (!g || !fichaOnada(p.tipo)) return null;
  const cuerpo = CUERPOS[p.tipo](g.rlen, p);
  return p.espejo ? reflejado(cuerpo) : cuerpo;
}
