import type { Pieza } from '../comun/tipos';
import { LETRA } from './medidas';
import { posRotulo } from './pieza';
import { anchoTexto } from './texto';

/** Half of a symbol, and some air. */
const CUERPO = 0.8;

const deColumna = ({ a, b }: Pieza): boolean => a[0] === b[0];
const seVen = (p: Pieza, q: Pieza): boolean =>
  Math.min(p.a[1], p.b[1]) < Math.max(q.a[1], q.b[1]) && Math.min(q.a[1], q.b[1]) < Math.max(p.a[1], p.b[1]);

/** The upright parts whose label in one line would reach into the part beside them, or into its label. */
export function apilados(piezas: readonly Pieza[], rotulo: (p: Pieza) => string): ReadonlySet<string> {
  const columna = piezas.filter(deColumna).map((p) => {
    const x = p.a[0];
    const fuera = (posRotulo(p)?.x ?? x) - x;
    return { p, x, hacia: Math.sign(fuera), desde: Math.abs(fuera), largo: anchoTexto(rotulo(p)) * LETRA };
  });
  const aprieta = ({ p, x, hacia, desde, largo }: (typeof columna)[number]): boolean =>
    columna.some((q) => {
      const d = hacia * (q.x - x);
      if (!(d > 0 && d < 12) || !seVen(p, q.p)) return false;
      const suyo = q.hacia === -hacia ? q.largo + desde : CUERPO;
      return desde + largo + suyo > d;
    });
  return new Set(columna.filter((c) => c.hacia !== 0 && aprieta(c)).map(({ p }) => p.id));
}
