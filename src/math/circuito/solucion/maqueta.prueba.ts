import type { ModeloCircuito, Pieza, Valores, ValorPieza } from '../comun/tipos';
import { sanea } from '../modelo';

type Valor = ValorPieza | number | null;

/** A part between two nodes, with what the sheet read for it. */
export type Rama = [tipo: Pieza['tipo'], na: number, nb: number, valor?: Valor, más?: Partial<Pieza>];

const PAPEL: Partial<Record<Pieza['tipo'], ValorPieza['papel']>> = {
  V: 'V',
  sV: 'V',
  I: 'I',
  R: 'R',
  L: 'L',
  C: 'C',
  Z: 'Z',
};

/** A drawn circuit from its network: each node a long wire, the parts standing between them. Node 0 is the ground. */
export function maqueta(ramas: readonly Rama[]): { m: ModeloCircuito; valores: Valores } {
  const valores: Valores = Object.create(null);
  const piezas = ramas.map(([tipo, na, nb, valor, más], k) => {
    const id = `p${k + 1}`;
    if (valor !== undefined && valor !== null) {
      valores[id] = typeof valor === 'number' ? { re: valor, im: 0, papel: PAPEL[tipo] ?? null } : valor;
    }
    return { id, tipo, a: [k, na], b: [k, nb], valor: '', rotulo: `${tipo}_${k + 1}`, ...más };
  });
  const cables = [...new Set(ramas.flatMap(([, na, nb]) => [na, nb]))].map((n) => ({
    pts: [
      [-1, n],
      [ramas.length, n],
    ],
  }));
  return { m: sanea({ piezas, cables, tierras: [{ p: [-1, 0] }] }), valores };
}
