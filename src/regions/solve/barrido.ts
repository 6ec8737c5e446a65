import { type Ambito, capa } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { compilaReal } from '../../core/evaluador/real';
import { isQuantity } from '../../core/evaluador/valores';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { cerosJuntoACero, raizEntre } from '../../core/numerico/ceros';
import { scalar } from '../../core/unidades/magnitud';

export const [DESDE, HASTA] = [-50, 50];
const TRAMOS = 4000;

/** The difference of both sides; NaN where there is none. */
function diferencia({ left, right }: NodoCmp, letra: string, ambito: Ambito): (x: number) => number {
  const expr: Nodo = { type: 'bin', op: '-', left, right: { type: 'group', arg: right } };
  return (
    compilaReal(expr, [letra], ambito) ??
    ((x) => {
      try {
        const v = evaluate(expr, capa(ambito, letra, scalar(x)), {});
        return isQuantity(v) ? v.si : Number.NaN;
      } catch {
        return Number.NaN;
      }
    })
  );
}

/** Twelve digits, of a root of 4.7·10⁻¹² too. What is smaller than the rounding of the numbers around is 0. */
const redonda = (x: number): number => (Math.abs(x) < 1e-15 ? 0 : Number(x.toPrecision(12)));

/** The roots that a look at the whole interval finds, in order. */
export function barre(ecuacion: NodoCmp, letra: string, ambito: Ambito): number[] {
  const f = diferencia(ecuacion, letra, ambito);
  const raices: number[] = [];
  const apunta = (x: number | null): void => {
    if (x === null || raices.some((r) => Math.abs(r - x) < 1e-7 * Math.max(1e-4, Math.abs(x)))) return;
    raices.push(redonda(x));
  };
  let [x0, y0] = [DESDE, f(DESDE)];
  for (let i = 1; i <= TRAMOS; i++) {
    const x1 = DESDE + (i * (HASTA - DESDE)) / TRAMOS;
    const y1 = f(x1);
    if (y0 === 0) apunta(x0);
    else if (y0 * y1 < 0) apunta(raizEntre(f, x0, x1));
    [x0, y0] = [x1, y1];
  }
  if (y0 === 0) apunta(x0);
  for (const x of cerosJuntoACero(f, (HASTA - DESDE) / TRAMOS)) apunta(x);
  return raices.sort((a, b) => a - b);
}
