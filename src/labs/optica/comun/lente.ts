import type { P2 } from '../../../kits/plano/tipos';

/** Points down one side of a lens. */
const PARTES = 30;

/** The outline of a thin lens: its thickness is a sign and depends on the scene alone. Almond, or hourglass. */
export function formaLente(x: number, H: number, conv: boolean, span: number): P2[] {
  const w = Math.min(0.018 * span, 0.22 * H) + 0.004 * span;
  const medio = (t: number): number => (conv ? w * (1 - t * t) + 0.002 * span : 0.25 * w + w * t * t);
  const lado = (hacia: 1 | -1): P2[] =>
    Array.from({ length: PARTES + 1 }, (_, i): P2 => {
      const t = hacia * (1 - (2 * i) / PARTES);
      return [x + hacia * medio(t), t * H];
    });
  return [...lado(1), ...lado(-1)];
}

/** The focal length that two faces give, by the lensmaker's equation; null when they give none. */
export function focalDeCaras(r1: number | null, r2: number | null, n: number): number | null {
  const malo = (r: number | null): boolean => r !== null && Math.abs(r) < 1e-9;
  if (!(n > 1) || malo(r1) || malo(r2)) return null;
  const P = (n - 1) * ((r1 === null ? 0 : 1 / r1) - (r2 === null ? 0 : 1 / r2));
  return Math.abs(P) < 1e-12 ? null : 1 / P;
}
