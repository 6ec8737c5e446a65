import { clave, mismo, vertice } from '../comun/puntos';
import type { Cable, P2, Pieza, TipoPieza } from '../comun/tipos';

/** Templates stand between two rails, this far apart; a part takes half of the way between two points. */
const ALTO = 8;
const LARGO = 4;

export interface Trazo {
  pieza: Omit<Pieza, 'id'>;
  cables: P2[][];
}

type Resto = Partial<Pick<Pieza, 'lado' | 'control'>>;

/** A part between two points, an even way apart, with the wires that lead to it. */
export function entre(desde: P2, hasta: P2, tipo: TipoPieza, rotulo: string, valor: string, resto: Resto = {}): Trazo {
  const eje = desde[0] === hasta[0] ? 1 : 0;
  const s = Math.sign(hasta[eje] - desde[eje]);
  const medio = (desde[eje] + hasta[eje]) / 2;
  const en = (x: number): P2 => (eje === 0 ? [x, desde[1]] : [desde[0], x]);
  const [a, b] = [en(medio - (s * LARGO) / 2), en(medio + (s * LARGO) / 2)];
  const cables = [
    [desde, a],
    [b, hasta],
  ].filter(([p, q]) => !mismo(p!, q!)) as P2[][];
  return { pieza: { tipo, a, b, valor, rotulo, lado: 1, ...resto }, cables };
}

/** Standing at x; a source has its + on top, and through the others the current is counted down. */
export const baja = (x: number, tipo: TipoPieza, rotulo: string, valor: string, resto: Resto = {}): Trazo =>
  entre([x, 0], [x, ALTO], tipo, rotulo, valor, resto);
export const sube = (x: number, tipo: TipoPieza, rotulo: string, valor: string, resto: Resto = {}): Trazo =>
  entre([x, ALTO], [x, 0], tipo, rotulo, valor, resto);

/** Lying from x1 to x2, on the upper rail or at another height. */
export const cruza = (
  x1: number,
  x2: number,
  tipo: TipoPieza,
  rotulo: string,
  valor: string,
  { y = 0, ...resto }: Resto & { y?: number } = {},
): Trazo => entre([x1, y], [x2, y], tipo, rotulo, valor, resto);

/** Makes one wire of two that meet where nothing else is. */
function junta(cables: readonly P2[][], ocupados: readonly P2[]): P2[][] {
  const puntas = new Map<string, P2[][]>();
  for (const c of cables) {
    for (const p of [c[0]!, c.at(-1)!]) puntas.set(clave(p), [...(puntas.get(clave(p)) ?? []), c]);
  }
  for (const p of ocupados) puntas.delete(clave(p));
  for (const [k, [una, otra, ...mas]] of puntas) {
    if (!una || !otra || una === otra || mas.length > 0) continue;
    const hacia = clave(una.at(-1)!) === k ? una : una.toReversed();
    const sigue = clave(otra[0]!) === k ? otra : otra.toReversed();
    const pts = [...hacia, ...sigue.slice(1)].filter((_, i, todos) => vertice(todos, i) !== 'recto');
    return junta([...cables.filter((c) => c !== una && c !== otra), pts], ocupados);
  }
  return [...cables];
}

/** The parts and wires of a template, with their ids. `rieles`: further wires, such as the lower rail. */
export function monta(
  trazos: readonly Trazo[],
  rieles: readonly P2[][],
  ocupados: readonly P2[],
): { piezas: Pieza[]; cables: Cable[] } {
  const todos = junta([...trazos.flatMap((t) => t.cables), ...rieles], ocupados);
  return {
    piezas: trazos.map(({ pieza }, i) => ({ id: `p${i + 1}`, ...pieza })),
    cables: todos.map((pts, i) => ({ id: `c${i + 1}`, pts })),
  };
}
