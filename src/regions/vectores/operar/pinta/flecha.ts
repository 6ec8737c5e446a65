import type { P2 } from '../../../../kits/plano/tipos';
import type { Estilo, Pluma } from './pluma';

const CABEZA = 12;
const APERTURA = Math.PI / 6;

/** An arrow in pixels. `corta` ends it before its tip, where another one has its head. */
export function pintaFlecha(P: Pluma, a: P2, fin: P2, e: Estilo, corta = 0): void {
  const entero = Math.hypot(fin[0] - a[0], fin[1] - a[1]);
  if (entero <= 0.5) return;
  const [ux, uy] = [(fin[0] - a[0]) / entero, (fin[1] - a[1]) / entero];
  const menos = entero > 2 * corta ? corta : 0;
  const [bx, by] = [fin[0] - menos * ux, fin[1] - menos * uy];
  const h = Math.min(menos ? 8 : CABEZA, 0.45 * (entero - menos));
  const base = h * Math.cos(APERTURA);
  const ala = h * Math.sin(APERTURA);
  P.linea([a, [bx - base * ux, by - base * uy]], e);
  P.rellena(
    [
      [bx, by],
      [bx - base * ux - ala * uy, by - base * uy + ala * ux],
      [bx - base * ux + ala * uy, by - base * uy - ala * ux],
    ],
    { ...e, alfa: Math.max(e.alfa ?? 1, 0.75) },
  );
}
