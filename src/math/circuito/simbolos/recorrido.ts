import type { P2 } from '../../../kits/plano/tipos';

/** A way along wires, on which the dots of a current run. */
export interface Recorrido {
  largo: number;
  /** The point at a fraction of the way. It goes round: −0.25 is 0.75. */
  en(s: number): P2;
}

/** A closed way repeats its first point at the end. */
export function recorrido(pts: readonly P2[]): Recorrido {
  const hasta = [0];
  for (let k = 1; k < pts.length; k++) {
    hasta.push(hasta[k - 1]! + Math.hypot(pts[k]![0] - pts[k - 1]![0], pts[k]![1] - pts[k - 1]![1]));
  }
  const largo = hasta.at(-1)!;
  return {
    largo,
    en(s) {
      const d = (((s % 1) + 1) % 1) * largo;
      let k = 1;
      while (k < pts.length - 1 && hasta[k]! < d) k++;
      const [a, b] = [pts[k - 1]!, pts[k] ?? pts[k - 1]!];
      const t = (d - hasta[k - 1]!) / (hasta[k]! - hasta[k - 1]! || 1);
      return [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t];
    },
  };
}
